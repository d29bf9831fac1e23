// stories STORY IDOLS STAGE OUTPUT DEPS LINES   makes the scenario's bundle and its texts below OUTPUT. STAGE is the folder of
// the stage's tables; DEPS tells the build from what; LINES gets what the idols say, and changes only with that. Stories in a
// folder "debug" share a bundle and are mute; their lines are among the texts that are always there.
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "tools/stories/Story.h"

namespace {

void Write(const std::filesystem::path& path, const std::string& text) {
    std::filesystem::create_directories(path.parent_path());
    if (!Files::Replace(path, text)) throw std::runtime_error(path.string() + " can't be written");
}

std::string List(const stories::Story::Texts& texts) {
    std::string list;
    for (const auto& [key, text] : texts) list += key + " = " + text + "\n";
    return list;
}

std::string Spoken(const stories::Story& story) {
    std::string lines;
    for (const auto& line : story.voices) lines += line.cue + "\t" + line.idol + "\t" + line.text + "\n";
    return lines;
}

void Make(const std::string& source, const std::string& idols, const std::string& stage, const std::filesystem::path& output, const std::string& deps,
          const std::string& lines) {
    const std::string name = std::filesystem::path(source).stem();
    const bool isForDevelopers = std::filesystem::path(source).parent_path().filename() == "debug";
    const std::string places = stage + "/commu_preset_transform.json", heights = stage + "/commu_chara_height.json";
    const stories::Story story(name, Files::Read(source).value(), stories::ReadIdols(Files::Read(idols).value()),
                               stories::Staging(Files::Read(places).value(), Files::Read(heights).value()));
    if (const std::string spoken = Spoken(story); Files::Read(lines) != spoken) Write(lines, spoken);
    if (!isForDevelopers) Write(output / "texts" / name / (name + ".txt"), List(story.lines));
    Write(output / "texts/md/stories" / (name + ".txt"), List(story.titles) + (isForDevelopers ? List(story.lines) : ""));
    const std::string text = name.starts_with("job_text_") ? "job_text3d_" + name.substr(9) : name, bundle = isForDevelopers ? "commu_debug_scripts" : text;
    const std::filesystem::path file = output / "Bundles" / (bundle + ".engine3d") / (text + ".json");
    Write(file, Json::Write(story.scenario));
    Write(deps, file.string() + ": " + source + " " + idols + " " + places + " " + heights + "\n");
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 7) return std::fprintf(stderr, "usage: stories STORY IDOLS STAGE OUTPUT DEPS LINES\n"), 2;
    try {
        Make(arguments[1], arguments[2], arguments[3], arguments[4], arguments[5], arguments[6]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
