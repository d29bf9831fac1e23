// acts FOLDER IDOLS OUTPUT   writes the act scripts, their tables and what idols say
#include <cstdio>
#include <stdexcept>

#include "tools/acts/Acts.h"

int main(int count, char** arguments) try {
    if (count != 4) return std::fprintf(stderr, "usage: acts FOLDER IDOLS OUTPUT\n"), 2;
    tools::acts::WriteActs(arguments[1], arguments[2], arguments[3]);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
