/*
 * Passes the command line's three words, in the order folder, idols' file, output, to the one
 * function that does everything.
 */
#include "tools/acts/Acts.h"
#include "tools/shared/Commands.h"

using namespace tools;

int main(int count, char** arguments) {
    return RunCommand({{"", "FOLDER IDOLS.json OUTPUT", "the act scripts, their tables and what idols say",
                        [](const Words& words) { acts::WriteActs(words[0], words[1], words[2]); }}},
                      count, arguments);
}
