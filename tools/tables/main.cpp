// tables CONTENT OUTPUT makes the stored tables; see Tables.h.
#include <cstdio>
#include <exception>

#include "engine/data/Settings.h"
#include "tools/tables/Tables.h"

int main(int count, char** arguments) try {
    const std::vector<std::string> folders = Settings::Read(count, arguments);
    if (folders.size() != 2) {
        std::fprintf(stderr, "tables CONTENT OUTPUT\n");
        return 2;
    }
    Tables tables;
    const bool isFine = tables.Make(folders[0], folders[1]);
    for (const std::string& fault : tables.Faults()) std::fprintf(stderr, "%s\n", fault.c_str());
    return isFine ? 0 : 1;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
