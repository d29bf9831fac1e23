#include "engine/data/AssetStore.h"
#include "engine/data/Files.h"
#include "tools/pack/Packer.h"
#include "tools/shared/Commands.h"

using namespace tools;

namespace {

void Pack(const Words& words) {
    AssetStore::SetBuiltIn(AssetStore::ForIndex({}));  // assets packed earlier must not be found instead of the present ones
    pack::Packer packer({words.begin() + 2, words.end()}, words[0], Files::Read(words[1]).value_or(""));
    packer.Run();
    std::printf("content: %s\n", packer.Summary().c_str());
    Refuse(packer.Faults());
}

}  // namespace

// The font library keeps its data until the end. Only leak sanitizers call this.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }

int main(int count, char** arguments) {
    return RunCommand(
        {{"", "OUTPUT CONVERTERS ROOT...", "the packed content of all roots; CONVERTERS is a file that identifies the converters' version", Pack}},
        count, arguments);
}
