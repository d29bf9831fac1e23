// The handwriting of the idols' autographs. content/figures/letters.txt has its letters.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/Maths.h"

namespace tools {

class Handwriting {
public:
    explicit Handwriting(const std::string& file);  // letters.txt

    // Words as a path for a drawing, with y downward. Small letters are 1 high.
    std::string PathOf(const std::string& words) const;
    float WidthOf(const std::string& words) const;

private:
    using Stroke = std::vector<Vector2>;  // a smooth line
    struct Letter {
        float width = 0;
        bool joins = true;
        std::vector<std::vector<Stroke>> parts;  // each is written without lifting the pen; its strokes meet in corners
    };
    const Letter& LetterOf(char letter) const;
    std::vector<Stroke> StrokesOf(const std::string& word) const;

    std::string file_;
    std::map<char, Letter> letters_;
};

}  // namespace tools
