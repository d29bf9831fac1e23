#include <filesystem>

#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "tools/names/Looks.h"
#include "tools/names/Names.h"
#include "tools/names/Needs.h"
#include "tools/shared/Commands.h"

using namespace tools;

namespace {

void CheckNewThings(const std::string& content) {
    std::set<std::string> faults = Needs(content).Faults();
    faults.merge(MissingLooks(content));
    Refuse(faults);
}

void CheckNames(const std::string& packed, const Words& roots) {
    Names names(roots);
    for (const char* kind : {"bundle", "picture"})
        for (const std::string& file : Files::List(Files::Join(packed, std::string(kind) + "s"))) {
            std::string name = std::filesystem::path(file).filename();
            if (name.ends_with(Bundle::Extension)) name.resize(name.size() - Bundle::Extension.size());
            names.Know(kind, std::move(name));
        }
    const std::set<std::string> faults = names.Faults();
    for (const char* kind : {"text", "value"})
        for (const std::string& key : names.Unused(kind)) std::fprintf(stderr, "warning: nothing uses the %s \"%s\"\n", kind, key.c_str());
    Refuse(faults);
}

}  // namespace

int main(int count, char** arguments) {
    return RunCommand({{"", "CONTENT", "checks whether new idols, songs and the like are complete, and whether the poses that pictures name exist",
                        [](const Words& told) { CheckNewThings(told[0]); }},
                       {"", "PACKED CONTENT ROOT...", "checks names in content and in the code beside it; PACKED is what tools/pack has written",
                        [](const Words& told) { CheckNames(told[0], {told.begin() + 1, told.end()}); }}}, count, arguments);
}
