/*
 * Of the two commands here, one takes a content folder and refuses what FindNeeds reports. The
 * other first gathers the names of the bundles and pictures that exist, then has CheckNames
 * compare the roots with them. Names that nothing uses only cause warnings on stderr; faults go to
 * Refuse, after the warnings have been printed.
 */
#include <filesystem>

#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "tools/names/Names.h"
#include "tools/shared/Commands.h"
#include "tools/shared/PackedFiles.h"

using namespace tools;

namespace {

void CheckNewThings(const std::string& content) { Refuse(names::FindNeeds(content)); }

// The names, without their ending, of the bundles that are packed from this folder.
std::set<std::string> BundlesIn(const std::string& folder) {
    std::set<std::string> names;
    std::error_code error;  // set if the folder is missing
    for (std::filesystem::recursive_directory_iterator it(folder, error), end; it != end; it.increment(error)) {
        const std::string file = it->path();
        // The search starts behind the folder's own path, so an ending within that path doesn't
        // count. With the ending ".engine3d", FOLDER/ui/home.engine3d/a.png gives "home"; further
        // files of that bundle give the same name, which the set keeps once.
        const size_t ending = file.find(std::string(Bundle::Extension) + "/", folder.size());
        if (ending == file.npos || !IsPacked(*it)) continue;
        const size_t begin = file.rfind('/', ending) + 1;
        names.insert(file.substr(begin, ending - begin));
    }
    return names;
}

void CheckAllNames(const std::string& pictures, const Words& roots) {
    std::map<std::string, std::set<std::string>> known;
    // The roots share one set, so a name is known if the bundle is in any of them.
    for (const std::string& root : roots) known["bundle"].merge(BundlesIn(Files::Join(root, "Bundles")));
    for (const std::string& file : Files::List(pictures)) known["picture"].insert(std::filesystem::path(file).filename());
    const names::NamesFound found = names::CheckNames(roots, known);
    for (const auto& [kind, unused] : found.unused)
        for (const std::string& key : unused) std::fprintf(stderr, "warning: nothing uses the %s \"%s\"\n", kind.c_str(), key.c_str());
    Refuse(found.faults);
}

}  // namespace

int main(int count, char** arguments) {
    return RunCommand(
        {{"", "CONTENT", "checks whether new idols, songs and the like are complete", [](const Words& words) { CheckNewThings(words[0]); }},
         {"", "PICTURES CONTENT ROOT...", "checks names in content and in the code beside it; PICTURES is the folder of the game server's pictures",
          [](const Words& words) { CheckAllNames(words[0], {words.begin() + 1, words.end()}); }}},
        count, arguments);
}
