// stories STORY IDOLS OUTPUT DEPS   makes the scenario's bundle and its texts below OUTPUT; DEPS tells the build from what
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

void Make(const std::string& source, const std::string& idols, const std::filesystem::path& output, const std::string& deps) {
    const std::string name = std::filesystem::path(source).stem();
    const stories::Story story(name, Files::Read(source).value(), stories::ReadIdols(Files::Read(idols).value()));
    Write(output / "texts" / name / (name + ".txt"), List(story.lines));
    Write(output / "texts/md/stories" / (name + ".txt"), List(story.titles));
    const std::filesystem::path file = output / "Bundles" / (name + ".engine3d") / (name + ".json");
    Write(file, Json::Write(story.scenario));
    Write(deps, file.string() + ": " + source + " " + idols + "\n");
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 5) return std::fprintf(stderr, "usage: stories STORY IDOLS OUTPUT DEPS\n"), 2;
    try {
        Make(arguments[1], arguments[2], arguments[3], arguments[4]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
