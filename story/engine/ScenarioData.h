// A story as it is stored: the cuts with their actors, and the rows of commands.
//
// The build makes it from a text that people write; content/stories/README.md describes the format of that text.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Fields.h"

namespace Ovra {

// A row. What its arguments mean depends on its command.
struct Sequences {
    RECORD(Sequences)
    int seq_id = 0;
    std::string command;
    std::string arg1, arg2, arg3, arg4, arg5, arg6, arg7, arg8, arg9, arg10, arg11, arg12, arg13, arg14, arg15;

    // Arguments by number, from 1. An argument of another type raises an error.
    std::string& Text(int number);
    const std::string& Text(int number) const { return const_cast<Sequences*>(this)->Text(number); }
    int Int(int number) const;
    float Float(int number) const;
    bool Flag(int number) const;      // "true" or "false"
    Vector3 Vector(int first) const;  // three arguments from this one on

    std::string Place() const;  // "row 12 play_cut", for messages

private:
    [[noreturn]] void Refuse(int number, const char* what) const;
};

struct ScenarioHeader {
    RECORD(ScenarioHeader)
    std::string title;  // the story's name
};

struct ScenarioDataBody {
    RECORD(ScenarioDataBody)
    std::vector<Sequences> CutRecord, Scenario;
};

struct ScenarioData {
    RECORD(ScenarioData)
    ScenarioHeader header;
    ScenarioDataBody datas;
};

}  // namespace Ovra
