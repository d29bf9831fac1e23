// names CONTENT                  tells what new things lack, and which poses and the like don't exist; see Needs.h and Looks.h.
// names PACKED CONTENT ROOT...   finds names of things that don't exist, in content and the code beside it; see Names.h. PACKED is what tools/pack wrote.
#include <cstdio>
#include <exception>

#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "tools/names/Looks.h"
#include "tools/names/Names.h"
#include "tools/names/Needs.h"

template <class T>
static int Tell(const T& faults) {
    for (const std::string& fault : faults) std::fprintf(stderr, "%s\n", fault.c_str());
    return faults.empty() ? 0 : 1;
}

int main(int count, char** arguments) try {
    if (count < 2) {
        std::fprintf(stderr, "names CONTENT\nnames PACKED CONTENT ROOT...\n");
        return 2;
    }
    if (count == 2) {
        std::set<std::string> faults = Needs(arguments[1]).Faults();
        faults.merge(MissingLooks(arguments[1]));
        return Tell(faults);
    }
    Names names({arguments + 2, arguments + count});
    for (const char* kind : {"bundle", "picture"})
        for (const std::string& file : Files::List(Files::Join(arguments[1], std::string(kind) + "s"))) {
            std::string name = file.substr(file.rfind('/') + 1);
            if (name.ends_with(Bundle::Extension)) name.resize(name.size() - Bundle::Extension.size());
            names.Know(kind, std::move(name));
        }
    const int result = Tell(names.Faults());
    for (const char* kind : {"text", "value"})
        for (const std::string& key : names.Unused(kind)) std::fprintf(stderr, "warning: nothing uses the %s \"%s\"\n", kind, key.c_str());
    return result;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
