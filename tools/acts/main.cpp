#include "tools/acts/Acts.h"
#include "tools/shared/Commands.h"

using namespace tools;

int main(int count, char** arguments) {
    return RunCommand({{"", "FOLDER IDOLS.json OUTPUT", "the act scripts, their tables and what idols say",
                        [](const Words& told) { acts::WriteActs(told[0], told[1], told[2]); }}}, count, arguments);
}
