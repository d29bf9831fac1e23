// worldcheck CONTENT: see WorldCheck.h.
#include <cstdio>

#include "standin/check/WorldCheck.h"

// Runs the strict check on one content folder and prints the findings to stderr; the exit code is
// 0 for none, 1 for some, 2 for wrong usage.
int main(int count, char** arguments) {
    if (count != 2) return 2;
    StandIn::WorldCheck check(arguments[1]);
    // Faults has to come first, since MissingMembers relies on what it has read.
    const auto faults = check.Faults(), missing = check.MissingMembers();
    for (const std::string& fault : faults) std::fprintf(stderr, "%s\n", fault.c_str());
    for (const std::string& member : missing) std::fprintf(stderr, "%s/server: add \"%s\" to one of the files\n", arguments[1], member.c_str());
    return faults.empty() && missing.empty() ? 0 : 1;
}
