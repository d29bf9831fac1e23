#include <filesystem>

#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "tools/names/Names.h"
#include "tools/shared/Commands.h"

using namespace tools;

namespace {

void CheckNewThings(const std::string& content) {
    Refuse(names::FindNeeds(content));
}

void CheckAllNames(const std::string& packed, const Words& roots) {
    std::map<std::string, std::set<std::string>> known;
    for (const char* kind : {"bundle", "picture"})
        for (const std::string& file : Files::List(Files::Join(packed, std::string(kind) + "s"))) {
            std::string name = std::filesystem::path(file).filename();
            if (name.ends_with(Bundle::Extension)) name.resize(name.size() - Bundle::Extension.size());
            known[kind].insert(name);
        }
    const names::NamesFound found = names::CheckNames(roots, known);
    for (const auto& [kind, unused] : found.unused)
        for (const std::string& key : unused) std::fprintf(stderr, "warning: nothing uses the %s \"%s\"\n", kind.c_str(), key.c_str());
    Refuse(found.faults);
}

}  // namespace

int main(int count, char** arguments) {
    return RunCommand({{"", "CONTENT", "checks whether new idols, songs and the like are complete",
                        [](const Words& words) { CheckNewThings(words[0]); }},
                       {"", "PACKED CONTENT ROOT...", "checks names in content and in the code beside it; PACKED is what tools/pack has written",
                        [](const Words& words) { CheckAllNames(words[0], {words.begin() + 1, words.end()}); }}}, count, arguments);
}
