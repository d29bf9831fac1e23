// Checks the ways through a story: labels, jumps, choices and their points.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "story/engine/ScenarioData.h"

namespace tools::stories {

struct Jump {  // a label to which a row can jump; if an answer leads there, also its points, its line, and whether it is marked as wrong
    std::string label;
    int points = 0, line = 0;
    bool isWrong = false;
};

struct Flow {
    std::map<size_t, std::vector<Jump>> jumps;  // by the row's index; a row without jumps leads to the next one
    std::vector<int> lines;                     // for each row, the line of the text at which it was added
};

// `fail` raises an error that names the line; line 0 is the story's last one. needsResult: on every way, the answers must bring points
// enough for a result, and it can't be the best one after a wrong answer.
void CheckFlow(const std::vector<Ovra::Sequences>& rows, const Flow& flow, bool needsResult,
               const std::function<void(const std::string& what, int line)>& fail);

}  // namespace tools::stories
