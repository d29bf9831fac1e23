// tables CONTENT OUTPUT makes the stored tables; see Tables.h.
#include <cstdio>

#include "engine/data/Settings.h"
#include "tools/tables/Tables.h"

int main(int count, char** arguments) {
    const std::vector<std::string> folders = Settings::Read(count, arguments);
    if (folders.size() != 2) {
        std::fprintf(stderr, "tables CONTENT OUTPUT\n");
        return 2;
    }
    Tables tables;
    const bool isFine = tables.Make(folders[0], folders[1]);
    for (const std::string& fault : tables.Faults()) std::fprintf(stderr, "%s\n", fault.c_str());
    return isFine ? 0 : 1;
}
