/*
 * Gives access to a row's arguments by number and turns their text into numbers, flags or vectors.
 * Text picks the member, the typed getters parse it, and Refuse raises an error that names the
 * row, the argument and its text.
 */
#include "story/engine/ScenarioData.h"

#include <stdexcept>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace Ovra {

std::string& Sequences::Text(int number) {
    static constexpr std::string Sequences::* arguments[] = {
        &Sequences::arg1,  &Sequences::arg2,  &Sequences::arg3,  &Sequences::arg4,  &Sequences::arg5,
        &Sequences::arg6,  &Sequences::arg7,  &Sequences::arg8,  &Sequences::arg9,  &Sequences::arg10,
        &Sequences::arg11, &Sequences::arg12, &Sequences::arg13, &Sequences::arg14, &Sequences::arg15,
    };
    // Argument 1 is at index 0. The number must be from 1 to 15; it isn't checked here.
    return this->*arguments[number - 1];
}

int Sequences::Int(int number) const {
    if (const auto value = Numbers::ParseInt(Text(number))) return *value;
    Refuse(number, "a whole number");
}
float Sequences::Float(int number) const {
    if (const auto value = Numbers::ParseFloat(Text(number))) return *value;
    Refuse(number, "a number");
}
bool Sequences::Flag(int number) const {
    // Capitals and surrounding spaces don't matter: " True " gives true.
    const std::string text = Strings::Lower(Strings::Trim(Text(number)));
    if (text == "true") return true;
    if (text == "false") return false;
    Refuse(number, "true or false");
}
// first can be 13 at most. The braces evaluate from left to right, so the first bad argument is
// the one reported.
Vector3 Sequences::Vector(int first) const { return {Float(first), Float(first + 1), Float(first + 2)}; }

std::string Sequences::Place() const { return "row " + std::to_string(seq_id) + " " + command; }

void Sequences::Refuse(int number, const char* what) const {
    // Gives, for example: row 12 play_cut: argument 2 "x" isn't a whole number.
    throw std::invalid_argument(Place() + ": argument " + std::to_string(number) + " \"" + Text(number) + "\" isn't " + what);
}

}  // namespace Ovra

DESCRIBE(Ovra::Sequences,
         FIELDS(seq_id, command, arg1, arg2, arg3, arg4, arg5, arg6, arg7, arg8, arg9, arg10, arg11, arg12, arg13, arg14, arg15))
DESCRIBE(Ovra::ScenarioHeader, FIELDS(title))
DESCRIBE(Ovra::ScenarioDataBody, FIELDS(CutRecord, Scenario))
DESCRIBE(Ovra::ScenarioData, FIELDS(header, datas))
