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

// The names of the folders below this one that become bundles, without their ending. Folders without a file to pack don't: they may stay behind
// when a bundle's files are deleted.
std::set<std::string> BundlesIn(const std::string& folder) {
    const auto isPacked = [](const auto& entry) {  // as Packer::Scan decides
        const std::string name = entry.path().filename();
        return entry.is_regular_file() && !name.starts_with('.') && !name.starts_with("README");
    };
    std::set<std::string> names;
    std::error_code error;  // set if the folder is missing
    for (std::filesystem::recursive_directory_iterator it(folder, error), end; it != end; it.increment(error)) {
        const std::string name = it->path().filename();
        if (!it->is_directory() || !name.ends_with(Bundle::Extension)) continue;
        it.disable_recursion_pending();
        if (!std::ranges::any_of(std::filesystem::recursive_directory_iterator(it->path()), isPacked)) continue;
        names.insert(name.substr(0, name.size() - Bundle::Extension.size()));
    }
    return names;
}

void CheckAllNames(const std::string& pictures, const Words& roots) {
    std::map<std::string, std::set<std::string>> known;
    for (const std::string& root : roots) known["bundle"].merge(BundlesIn(Files::Join(root, "Bundles")));
    for (const std::string& file : Files::List(pictures)) known["picture"].insert(std::filesystem::path(file).filename());
    const names::NamesFound found = names::CheckNames(roots, known);
    for (const auto& [kind, unused] : found.unused)
        for (const std::string& key : unused) std::fprintf(stderr, "warning: nothing uses the %s \"%s\"\n", kind.c_str(), key.c_str());
    Refuse(found.faults);
}

}  // namespace

int main(int count, char** arguments) {
    return RunCommand({{"", "CONTENT", "checks whether new idols, songs and the like are complete",
                        [](const Words& words) { CheckNewThings(words[0]); }},
                       {"", "PICTURES CONTENT ROOT...", "checks names in content and in the code beside it; PICTURES is the folder of the game server's pictures",
                        [](const Words& words) { CheckAllNames(words[0], {words.begin() + 1, words.end()}); }}}, count, arguments);
}
