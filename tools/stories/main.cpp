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

using namespace tools;

namespace {

struct Folders {
    std::filesystem::path content, output;
    std::filesystem::path config;  // lists for developers
    std::filesystem::path lines;   // what idols say
};

// The form that tools/tables reads.
std::string TableLines(const stories::Story::Texts& texts) {
    std::string lines;
    for (const auto& [key, text] : texts) lines += key + " = " + text + "\n";
    return lines;
}

// The form that the synthesiser reads.
std::string SpokenLines(const stories::Story& story) {
    std::string lines;
    for (const auto& line : story.voices) lines += line.cue + "\t" + line.idol + "\t" + line.text + "\n";
    return lines;
}

// The game asks for job texts by another name than their story's.
std::string ScenarioName(const std::string& story) {
    constexpr std::string_view jobText = "job_text_";
    return story.starts_with(jobText) ? "job_text3d_" + story.substr(jobText.size()) : story;
}

void Make(const std::filesystem::path& source, const stories::Idols& idols, const stories::Staging& staging, const Folders& folders, stories::Lists& lists) {
    const std::string name = source.stem();
    const bool isForDevelopers = source.parent_path().filename() == "debug";
    const stories::Story story(source.parent_path() / name, ReadText(source), idols, staging);
    if (!isForDevelopers) {
        WriteFile(folders.lines / (name + ".txt"), SpokenLines(story));
        WriteFile(folders.output / "texts" / name / (name + ".txt"), TableLines(story.lines));
    }
    WriteFile(folders.output / "texts/md/stories" / (name + ".txt"), TableLines(story.titles) + (isForDevelopers ? TableLines(story.lines) : ""));
    const std::string scenario = ScenarioName(name), bundle = isForDevelopers ? "commu_debug_scripts" : scenario;
    WriteFile(folders.output / "Bundles" / (bundle + ".engine3d") / (scenario + ".json"), Json::Write(story.scenario));
    lists.Add(story, isForDevelopers ? "debug/" + name + ".story" : name + ".story", isForDevelopers);
}

// Writes what DebugCommuTop lists: stories by kind, and the stories of cards.
void WriteNames(const std::vector<std::string>& names, const std::filesystem::path& output) {
    static constexpr std::pair<std::string_view, std::string_view> lists[] = {{"memory_", "MemorialScenario"}, {"job_text_", "JobText"}, {"job_story_", "JobStory"}};
    std::string byKind, ofCards;
    for (const std::string& name : names) {
        for (const auto& [kind, list] : lists)
            if (name.starts_with(kind)) byKind.append(list).append(" += ").append(name).append("\n");
        if (name.starts_with("card_")) ofCards += name + "\n";
    }
    WriteFile(output / "localdata/md/stories.txt", byKind);
    WriteFile(output / "Text/CardScenario.txt", ofCards);
}

void WriteLists(stories::Lists& lists, const Folders& folders) {
    const std::string localData = ReadText(folders.content / "localdata/md/backgrounds.txt");
    for (const std::string& drawing : Files::List(folders.content / "backgrounds"))
        lists.AddPlace(std::filesystem::path(drawing).stem(), ReadText(drawing), localData);
    lists.Sort();
    WriteFile(folders.config / "main_commu_scripts.json", Json::Write(lists.scripts));
    WriteFile(folders.config / "commu_bg2d.json", Json::Write(lists.places));
    WriteFile(folders.output / "Bundles/commu_memorialcommu_list.json.engine3d/commu_memorialcommu_list.json", Json::Write(lists.memories));
}

// list: a file with the stories' paths
void MakeAll(const Folders& folders, const std::string& list) {
    const stories::Idols idols = stories::ReadIdols(ReadJson(folders.content / "server/idols.json"));
    const stories::Staging staging(ReadJson(folders.content / "Bundles/commu_params.engine3d/commu_preset_transform.json"),
                                   ReadJson(folders.content / "Bundles/chara_soul.engine3d/chara_soul.json"));
    WriteFile(folders.output / "Bundles/commu_params.engine3d/commu_chara_height.json", staging.Heights());
    stories::Lists lists(idols);
    std::vector<std::string> names;
    for (const std::string& story : Strings::Split(ReadText(list), "\n")) {
        Make(story, idols, staging, folders, lists);
        names.push_back(std::filesystem::path(story).stem());
    }
    WriteNames(names, folders.output);
    WriteLists(lists, folders);
}

}  // namespace

int main(int count, char** arguments) {
    return RunCommand({{"", "CONTENT OUTPUT CONFIG LINES LIST",
                        "scenarios, texts and lists below OUTPUT, lists for developers in CONFIG, and what idols say in LINES; LIST is a file with the stories' paths",
                        [](const Words& words) { MakeAll({words[0], words[1], words[2], words[3]}, words[4]); }}}, count, arguments);
}
