// worldcheck CONTENT: see WorldCheck.h.
#include <cstdio>

#include "standin/check/WorldCheck.h"

int main(int count, char** arguments) {
    if (count != 2) return 2;
    const auto faults = StandIn::WorldCheck(arguments[1]).Faults();
    for (const std::string& fault : faults) std::fprintf(stderr, "%s\n", fault.c_str());
    return faults.empty() ? 0 : 1;
}
