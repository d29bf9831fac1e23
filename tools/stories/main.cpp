// Compiles stories. Those in a folder "debug" are for developers: they share a bundle and have no voices, and their texts are in the table
// "md", which is always loaded.
#include <filesystem>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "tools/shared/Commands.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"
#include "tools/stories/Lists.h"
#include "tools/stories/Story.h"
#include "tools/synth/Prepare.h"
#include "tools/synth/Voices.h"

using namespace tools;

namespace {

namespace fs = std::filesystem;

// The form that tools/tables reads.
std::string TableLines(const stories::Story::Texts& texts) {
    std::string lines;
    // Each text takes one line: its key, " = " and the text.
    for (const auto& [key, text] : texts) lines += key + " = " + text + "\n";
    return lines;
}

// The game asks for job texts by another name than their story's.
std::string ScenarioName(const std::string& story) {
    constexpr std::string_view jobText = "job_text_";
    // "job_text_a_1" becomes "job_text3d_a_1"; other names stay as they are.
    return story.starts_with(jobText) ? "job_text3d_" + story.substr(jobText.size()) : story;
}

// What all stories need of content/.
struct Company {
    // Read once per run and then shared by all stories, as these files are the same for each of
    // them.
    explicit Company(const fs::path& content)
        : idols(stories::ReadIdols(ReadJson(content / "server/idols.json"))),
          staging(ReadJson(content / "Bundles/commu_params.engine3d/commu_preset_transform.json"),
                  ReadJson(content / "Bundles/chara_soul.engine3d/chara_soul.json")) {}

    stories::Idols idols;
    stories::Staging staging;
};

// Only the folder directly above the file counts, not one further up.
bool IsForDevelopers(const fs::path& text) { return text.parent_path().filename() == "debug"; }

stories::Story ReadStory(const fs::path& text, const Company& company) {
    // The path loses its ending, as Story expects: "stories/a.story" becomes "stories/a", and
    // errors put the ending back. Idols and staging are passed by value, so each story changes its
    // own copy and none begins with the cast of another. The text may be temporary, because Story
    // reads it only in its constructor.
    return {text.parent_path() / text.stem(), ReadText(text), company.idols, company.staging};
}

void WriteStory(const fs::path& text, const stories::Story& story, const fs::path& output) {
    // The texts go by the story's name, but the scenario by the name that the game asks for. So
    // "job_text_a_1" has its texts in "texts/job_text_a_1" and its scenario in the bundle
    // "job_text3d_a_1".
    const std::string name = text.stem(), scenario = ScenarioName(name), bundle = IsForDevelopers(text) ? "commu_debug_scripts" : scenario;
    if (!IsForDevelopers(text)) WriteFile(output / "texts" / name / (name + ".txt"), TableLines(story.lines));
    // Titles go to "md" for every story. For developers, the lines join them in the same file, as
    // they get no file of their own above.
    WriteFile(output / "texts/md/stories" / (name + ".txt"), TableLines(story.titles) + (IsForDevelopers(text) ? TableLines(story.lines) : ""));
    WriteFile(output / "Bundles" / (bundle + ".engine3d") / (scenario + ".json"), Json::Write(story.scenario));
}

void MakeStories(const fs::path& content, const fs::path& output, const std::string& sheet, const Words& texts) {
    const Company company(content);
    // Collects the voices of all stories, because they share one sheet, which is written once at
    // the end. If a story has an error, the files of those before it are already written, but the
    // sheet isn't.
    std::vector<synth::SpokenLine> lines;
    for (const std::string& text : texts) {
        const stories::Story story = ReadStory(text, company);
        WriteStory(text, story, output);
        for (const auto& line : story.voices) lines.push_back({line.cue, line.idol, line.text});
    }
    synth::WriteStoryVoices(sheet, content / "sound/voices.txt", output / "Bundles", lines);
}

// Writes what DebugCommuTop lists: stories by kind, and the stories of cards.
void WriteNames(const std::vector<std::string>& names, const fs::path& output) {
    static constexpr std::pair<std::string_view, std::string_view> lists[] = {
        {"memory_", "MemorialScenario"}, {"job_text_", "JobText"}, {"job_story_", "JobStory"}};
    std::string byKind, ofCards;
    for (const std::string& name : names) {
        // The prefixes exclude one another, so a name gets one entry at most: "memory_a" gives
        // "MemorialScenario += memory_a". Names with none of these prefixes, nor that of cards,
        // are left out.
        for (const auto& [kind, list] : lists)
            if (name.starts_with(kind)) byKind.append(list).append(" += ").append(name).append("\n");
        if (name.starts_with("card_")) ofCards += name + "\n";
    }
    WriteFile(output / "localdata/md/stories.txt", byKind);
    WriteFile(output / "Text/CardScenario.txt", ofCards);
}

// Makes the stories for developers, too.
void MakeLists(const fs::path& content, const fs::path& output, const fs::path& config) {
    const Company company(content);
    stories::Lists lists(company.idols);
    std::vector<std::string> names;
    for (const char* folder : {"stories", "stories/debug"})
        for (const fs::path text : ListFolder(content / folder)) {
            // The folder can hold other files than stories.
            if (text.extension() != ".story") continue;
            // Every story is read, since the lists need its contents, but only those for
            // developers are written here. An error in any of them ends the command before a list
            // is written.
            const stories::Story story = ReadStory(text, company);
            if (IsForDevelopers(text)) WriteStory(text, story, output);
            lists.Add(story, text.lexically_relative(content / "stories"), IsForDevelopers(text));
            names.push_back(text.stem());
        }
    WriteNames(names, output);
    const std::string localData = ReadText(content / "localdata/md/backgrounds.txt");
    for (const std::string& drawing : ListFolder(content / "backgrounds")) lists.AddPlace(fs::path(drawing).stem(), ReadText(drawing), localData);
    // Must come after the last story and place has been added, and before the lists are written.
    lists.Sort();
    WriteFile(config / "main_commu_scripts.json", Json::Write(lists.scripts));
    WriteFile(config / "commu_bg2d.json", Json::Write(lists.places));
    WriteFile(output / "Bundles/commu_memorialcommu_list.json.engine3d/commu_memorialcommu_list.json", Json::Write(lists.memories));
    // The heights come from the same staging that the stories begin with.
    WriteFile(output / "Bundles/commu_params.engine3d/commu_chara_height.json", company.staging.Heights());
}

}  // namespace

int main(int count, char** arguments) {
    // Stands before the choice of command, so it also runs when only lists are made.
    synth::Prepare();
    return RunCommand(
        {{"--lists", "CONTENT OUTPUT CONFIG", "lists of all stories, and the stories for developers; lists that only developers see go to CONFIG",
          [](const Words& words) { MakeLists(words[0], words[1], words[2]); }},
         {"", "CONTENT OUTPUT SHEET STORY.story...", "scenarios and texts below OUTPUT, and the cue sheet SHEET with the voices of all these stories",
          [](const Words& words) { MakeStories(words[0], words[1], words[2], {words.begin() + 3, words.end()}); }}},
        count, arguments);
}
