/*
 * Turns the text of a song's dance into a SongDance that points to the moves the book finds. The
 * first word of a line picks a setting or names a section, and each further word of a section
 * becomes one Danced. ReadDance hands its finder down through ReadDanced to ReadRings, so a wrong
 * name is reported with the line it stands in.
 */
#include "tools/figures/motions/DanceText.h"

#include <sstream>
#include <stdexcept>

namespace tools::figures {

namespace {

using MoveFinder = std::function<const Motion*(const std::string& name)>;

// Reads "A", "FIRST/OTHERS" or "FIRST/INNER/OUTER".
ForRings ReadRings(const TextLine& line, const std::string& word, const MoveFinder& find) {
    ForRings moves{};
    if (word.empty()) line.Fail("a move is missing beside \"+\"");
    std::istringstream names(word);
    std::string name;
    for (size_t i = 0; std::getline(names, name, '/'); ++i) {
        if (i == moves.size()) line.Fail("\"" + word + "\" names more than three moves");
        // Fills up to the end, so the last name given holds for the rings after it: "A/B" first
        // gives A, A, A, then A, B, B.
        std::fill(moves.begin() + std::ptrdiff_t(i), moves.end(), find(name));
    }
    return moves;
}

Danced ReadDanced(const TextLine& line, std::string word, const MoveFinder& find) {
    Danced danced;
    // Marks come off the end in any order, and repeated ones add up: "A>>!" is mirrored, with
    // `across` at 1 beat. One character always stays.
    for (; word.size() > 1 && std::string_view("!~>^").find(word.back()) != std::string_view::npos; word.pop_back()) {
        if (word.back() == '!') danced.isMirrored = true;
        else if (word.back() == '~') danced.isMirroredLeft = true;
        else (word.back() == '>' ? danced.across : danced.outward) += 0.5f;
    }
    // Without "+", `plus` is npos: the second substr then takes the whole word, and the steps stay
    // null.
    const size_t plus = word.find('+');
    if (plus != word.npos) danced.steps = ReadRings(line, word.substr(plus + 1), find);
    danced.moves = ReadRings(line, word.substr(0, plus), find);
    return danced;
}

}  // namespace

SongDance ReadDance(const MotionBook& moves, const std::string& file) {
    SongDance dance;
    for (const TextLine& line : ReadLines(file)) {
        const MoveFinder find = [&](const std::string& name) {
            const Motion* move = moves.Find(name);
            if (!move) line.Fail("there is no move \"" + name + "\"");
            return move;
        };
        const std::string& name = line.words[0];
        if (name == "score") dance.score = line.Word(1, "the score's file");
        else if (name == "groove") dance.groove = float(line.Number(1, "how deep they sink with the beat"));
        else if (name == "pace") dance.pace = float(line.Number(1, "how many beats of the score one beat of a move lasts", 0.25));
        else if (name == "flow") dance.flow = float(line.Number(1, "how many beats a movement lasts at most", 0.5));
        else if (name == "appeal") dance.appeal = find(line.Word(1, "the move of the special appeal"));
        else if (name.find('+') != name.npos) line.Fail("write the section without \"+\": all its rounds have the same dance");
        else for (size_t i = 1; i < line.words.size(); ++i) {
            // Several lines with the same name add to one list, in the order of the text.
            if (name == "steps") dance.steps.push_back(find(line.words[i]));
            else dance.sections[name].push_back(ReadDanced(line, line.words[i], find));
        }
    }
    // Lines may come in any order, so only now is it certain that these are absent.
    if (!dance.appeal) throw std::runtime_error(file + ": no move is written for the special appeal");
    if (dance.steps.empty()) throw std::runtime_error(file + ": no steps are written");
    return dance;
}

}  // namespace tools::figures
