#include "engine/data/Settings.h"
#include "tools/shared/Commands.h"
#include "tools/tables/Tables.h"

using namespace tools;

int main(int count, char** arguments) {
    Settings::Read(count, arguments);  // they contain the key of the tables
    return RunCommand(
        {{"", "CONTENT OUTPUT", "the tables of texts and values", [](const Words& words) { Refuse(tables::MakeTables(words[0], words[1])); }}}, count,
        arguments);
}
