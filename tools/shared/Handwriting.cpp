/*
 * Turns words into the path of a pen, from letters that a text file describes as strokes. The
 * constructor parses the file once; afterwards the letters don't change. PathOf takes one word at
 * a time: StrokesOf puts its letters side by side and joins them, then PathOf slants the points
 * and draws curves through them.
 */
#include "tools/shared/Handwriting.h"

#include <algorithm>
#include <sstream>

#include "engine/core/Strings.h"
#include "tools/shared/Lines.h"

namespace tools {

static constexpr float Gap = 0.55f;  // between words

// For example, "i 0.4 0,0 0.2,1 / 0.3,0 ; 0.2,1.5" is 0.4 wide. Its first part has two strokes
// that meet in a corner, its second part is a dot. A later line for the same letter replaces the
// earlier one.
Handwriting::Handwriting(const std::string& file) : file_(file) {
    for (const TextLine& line : ReadLines(file)) {
        if (line.words[0].size() != 1) line.Fail("\"" + line.words[0] + "\" is not a letter");
        Letter letter;
        letter.width = float(line.Number(1, "where the next letter begins"));
        letter.parts.push_back({Stroke()});
        for (size_t i = 2; i < line.words.size(); ++i) {
            const std::string& word = line.words[i];
            if (word == "|") letter.joins = false;
            else if (word == "/") letter.parts.back().emplace_back();
            else if (word == ";") letter.parts.push_back({Stroke()});
            else if (const std::vector<float> at = ParseNumbers(line, word); at.size() == 2) letter.parts.back().back().push_back({at[0], at[1]});
            else line.Fail("\"" + word + "\" is not a point");
        }
        // StrokesOf and PathOf take the first or last point of a stroke without asking whether
        // there is one.
        for (const std::vector<Stroke>& part : letter.parts)
            if (std::ranges::any_of(part, &Stroke::empty)) line.Fail("there is no point between two signs");
        letters_[line.words[0][0]] = std::move(letter);
    }
}

const Handwriting::Letter& Handwriting::LetterOf(char letter) const {
    const auto found = letters_.find(letter);
    if (found == letters_.end()) throw std::runtime_error(file_ + " has no " + std::string(1, letter));
    return found->second;
}

float Handwriting::WidthOf(const std::string& words) const {
    float width = 0;
    for (const char c : words) width += c == ' ' ? Gap : LetterOf(c).width;
    return width;
}

// In the letters' units: first the strokes without lifting the pen, then dots and dashes.
std::vector<Handwriting::Stroke> Handwriting::StrokesOf(const std::string& name) const {
    std::vector<Stroke> word, dots;
    float x = 0;
    for (const char c : name) {
        const Letter& letter = LetterOf(c);
        const bool isGreat = x == 0;
        for (const std::vector<Stroke>& part : letter.parts) {
            // From the second letter on, the first part continues the last stroke of the word,
            // unless the letter has a "|". Its other parts wait in `dots` until the word is
            // written. All parts of the first letter go straight into the word.
            const bool isFirst = &part == &letter.parts[0], joins = isFirst && !isGreat && letter.joins && !word.empty();
            std::vector<Stroke>& to = isFirst || isGreat ? word : dots;
            for (const Stroke& stroke : part) {
                // The new stroke starts where the last one ended, so the line stays connected but
                // isn't smoothed across this point.
                if (&stroke != &part[0]) to.push_back({to.back().back()});  // a corner
                else if (!joins) to.emplace_back();
                for (const Vector2 point : stroke) to.back().push_back({point.x + x, point.y});
            }
        }
        x += letter.width;
    }
    word.insert(word.end(), dots.begin(), dots.end());
    return word;
}

std::string Handwriting::PathOf(const std::string& words) const {
    constexpr float slant = 0.28f;
    std::ostringstream path;
    float left = 0;
    // The higher a point, the further it moves to the right: in the first word, (0.5, 1) becomes
    // (0.78, -1).
    const auto put = [&](Vector2 point) { path << left + point.x + point.y * slant << ' ' << -point.y << ' '; };
    for (const std::string& word : Strings::Split(words, " ")) {
        for (const Stroke& stroke : StrokesOf(word)) {
            path << 'M';
            put(stroke[0]);
            for (size_t i = 0; i + 1 < stroke.size(); ++i) {  // smooth through all points
                // At the ends of a stroke, the end point stands in for the missing neighbour. With
                // points at x = 0, 1 and 2, the first curve has its control points at 0 + 1/6 and
                // 1 - 2/6.
                const Vector2 from = stroke[i], to = stroke[i + 1], before = stroke[i ? i - 1 : 0],
                              after = stroke[std::min(i + 2, stroke.size() - 1)];
                path << 'C';
                put(from + (to - before) * (1 / 6.0f));
                put(to - (after - from) * (1 / 6.0f));
                put(to);
            }
        }
        left += WidthOf(word) + Gap;
    }
    return path.str();
}

}  // namespace tools
