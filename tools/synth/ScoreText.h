// A score as it is written: patterns, tunes and sections, before they become notes.
#pragma once
#include <filesystem>
#include <map>

#include "tools/synth/Score.h"

namespace tools::synth {

struct Chord {
    int root = 0, bass = 0;
    std::vector<int> tones;  // semitones above the root
};

using Bar = std::vector<std::string>;  // tokens, which share the bar's time evenly
constexpr bool IsRest(const std::string& token) { return token == "." || token == "-"; }

struct Pattern {
    TextLine head;
    std::vector<Bar> bars;
    std::vector<std::string> words;                 // the sung syllables, one for each note
    std::map<std::string, std::vector<Bar>> drums;  // what each drum plays; empty for other instruments
    bool isTune = false;
};

struct SectionText {
    TextLine head;
    std::vector<std::vector<Chord>> chords;  // the chords of each bar
    std::vector<TextLine> plays;             // what each part plays
};

struct ScoreText {
    std::vector<std::string> files;  // those read so far; the first one is the score itself
    int key = 0, transpose = 0;      // semitones above c, and by which all notes are moved
    bool isMinor = false;
    std::vector<std::string> form;  // the sections in the order in which they are played
    TextLine formLine;
    std::map<std::string, Pattern> patterns;
    std::map<std::string, SectionText> sections;
};

// Reads the file and those that it uses, each once. The parts, the tempo and the like go into `score`.
void ReadScore(const std::filesystem::path& file, Score& score, ScoreText& text);

}  // namespace tools::synth
