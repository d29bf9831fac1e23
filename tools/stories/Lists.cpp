/*
 * Collects stories and places one by one, then orders and numbers the stories. A story's name
 * decides which list it joins, and both lists get the same basic fields. Sort gives out the ids by
 * position, so it must come after the last Add. Places keep the order in which they were added and
 * get no number here.
 */
#include "tools/stories/Lists.h"

#include <algorithm>
#include <array>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"

namespace tools::stories {

// Describes a story: "34 lines: Mirea, Tovane".
std::string Lists::About(const Story& story) const {
    // The names of speakers have other keys.
    const auto isSaid = [&](const auto& text) { return text.first.starts_with(story.scenario.header.title); };
    std::string about = Format("{0} lines", std::ranges::count_if(story.lines, isSaid));
    std::set<std::string> speakers;
    for (const Story::SpokenLine& line : story.voices) speakers.insert(line.idol);
    // The first name follows ": " and later ones ", ", so a story without voices ends after
    // "lines". Names come in the order of `idols_`, not of speaking.
    const char* before = ": ";
    for (const auto& [name, code] : idols_)
        if (speakers.contains(code)) about += std::exchange(before, ", ") + name;
    return about;
}

void Lists::Add(const Story& story, std::string source, bool isForDevelopers) {
    const std::string& name = story.scenario.header.title;
    const auto fill = [&](auto& option) {  // both lists have these fields
        option.script_id = name;
        option.spec = About(story);
        option.is_complete = !isForDevelopers;
        // "job_text_mirea_2" gets the voices of "job_text_mirea".
        if (!isForDevelopers) option.voice_from = name.starts_with("job_text_") ? name.substr(0, name.rfind('_')) : name;
        option.script_from = std::move(source);
        for (const auto& [key, title] : story.titles)
            if (key == name + "_title") option.comment = title;
    };
    constexpr std::string_view memory = "memory_";
    if (!name.starts_with(memory)) return fill(scripts.List.emplace_back());
    Ovra::MemorialScriptOption& option = memories.List.emplace_back();
    fill(option);
    const size_t end = name.rfind('_');  // "memory_IDOL_NUMBER"
    option.idle6id = name.substr(memory.size(), end - memory.size());
    option.script_num = name.substr(end + 1);
}

void Lists::AddPlace(const std::string& name, std::string_view drawing, std::string_view localData) {
    constexpr std::string_view open = "<!-- ", close = " -->";
    const std::string id = "bg2d_" + name;
    Ovra::CommuBG2DRecord place{.id = id, .assetname_main = id + ".jpg", .assetname_sub = id + ".jpg"};
    if (drawing.starts_with(open)) place.name = drawing.substr(open.size(), drawing.find(close) - open.size());
    std::ranges::replace(place.name, '\n', ' ');
    const std::array<std::pair<std::string, std::string*>, 3> values = {
        {{"light_", &place.chara_light}, {"amb_cuesheet_", &place.ambient_cuesheet}, {"amb_cue_", &place.ambient_cuename}}};
    // The key includes " = ", so "light_bg2d_roof = " doesn't match a line for "bg2d_roof2". If a
    // key is there twice, the last line counts.
    for (const std::string& line : Strings::Split(localData, "\n"))
        for (const auto& [key, value] : values)
            if (const std::string begin = key + id + " = "; line.starts_with(begin)) *value = line.substr(begin.size());
    if (!place.chara_light.empty()) places.List.push_back(std::move(place));
}

void Lists::Sort() {
    // "main_befo_002" becomes (0, "002", 1): after "main_intro_002", before "main_after_002". The
    // middle value is compared as text, so numbers need the same width. An unknown part gets 5 and
    // comes last within its number. Other stories tie within their group, and the stable sort
    // keeps them as added.
    const auto order = [](const Ovra::MainScriptOption& option) {
        static constexpr std::string_view parts[] = {"intro", "befo", "after", "blst", "chat"};
        const std::vector<std::string> words = Strings::Split(option.script_id, "_");  // "main_befo_002"
        if (words[0] != "main" || words.size() < 3) return std::tuple(option.is_complete ? 1 : 2, std::string(), ptrdiff_t(0));
        return std::tuple(0, words[2], std::ranges::find(parts, words[1]) - parts);
    };
    std::ranges::stable_sort(scripts.List, {}, order);
    const auto number = [](auto& list) {
        for (size_t i = 0; i < list.size(); ++i) list[i].id = std::to_string(i + 1);
    };
    number(scripts.List);
    number(memories.List);
}

}  // namespace tools::stories
