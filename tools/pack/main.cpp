// pack OUTPUT CONVERTERS ROOT...   packs what lies below the roots; see Packer.h. CONVERTERS is a file that identifies the converters' version.
#include <cstdio>

#include "engine/data/AssetStore.h"
#include "engine/data/Files.h"
#include "tools/pack/Packer.h"

// The font library keeps its data until the end. Only leak sanitizers call this.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }

int main(int count, char** arguments) {
    if (count < 4) {
        std::fprintf(stderr, "pack OUTPUT CONVERTERS ROOT...\n");
        return 2;
    }
    AssetStore::SetBuiltIn(AssetStore::ForIndex({}));  // assets packed earlier must not be found instead of the present ones
    Packer packer({arguments + 3, arguments + count}, arguments[1], Files::Read(arguments[2]).value_or(""));
    const bool isFine = packer.Run();
    for (const std::string& fault : packer.Faults()) std::fprintf(stderr, "%s\n", fault.c_str());
    std::printf("content: %s\n", packer.Summary().c_str());
    return isFine ? 0 : 1;
}
