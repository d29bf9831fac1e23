/*
 * Sorts the lines of a score into data that the constructor of Score later turns into notes.
 * ReadScore walks through the lines: settings and parts go into the Score, while patterns,
 * sections, the key and the form are gathered in the ScoreText. A pattern or section also takes
 * the indented lines below its head, and moves the shared index past them. What a section plays
 * stays text until everything is read, so patterns and parts may be defined after it. Bad input
 * ends in the line's Fail, and the code after such a call relies on not being reached.
 */
#include "tools/synth/ScoreText.h"

#include <algorithm>
#include <filesystem>
#include <span>
#include <utility>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace tools::synth {

namespace {

// Removes a tone such as "f#" from the front of the text and returns it; 0 is c.
int ParseTone(const TextLine& line, std::string_view& text) {
    // From a to g, in semitones above c.
    static constexpr int tones[] = {9, 11, 0, 2, 4, 5, 7};
    if (text.empty() || (text[0] | 32) < 'a' || (text[0] | 32) > 'g') line.Fail("\"" + std::string(text) + "\" is not a tone");
    int tone = tones[(text[0] | 32) - 'a'];
    text.remove_prefix(1);
    // Only the first letter names the tone, so "bb7" is b (11) lowered to 10, and leaves "7" in
    // the text.
    while (!text.empty() && (text[0] == '#' || text[0] == 'b')) {
        tone += text[0] == '#' ? 1 : -1;
        text.remove_prefix(1);
    }
    // "cb" is -1 here and wraps to 11.
    return (tone + 12) % 12;
}
Chord ParseChord(const TextLine& line, const std::string& text) {
    // Semitones above the root. A kind needs at least two tones, as BassPitch takes the second one
    // for "3".
    static const std::map<std::string_view, std::vector<int>> kinds{
        {"", {0, 4, 7}},       {"m", {0, 3, 7}},      {"7", {0, 4, 7, 10}},     {"M7", {0, 4, 7, 11}},   {"m7", {0, 3, 7, 10}},
        {"sus4", {0, 5, 7}},   {"sus2", {0, 2, 7}},   {"7sus4", {0, 5, 7, 10}}, {"add9", {0, 4, 7, 14}}, {"madd9", {0, 3, 7, 14}},
        {"6", {0, 4, 7, 9}},   {"m6", {0, 3, 7, 9}},  {"dim", {0, 3, 6}},       {"dim7", {0, 3, 6, 9}},  {"m7b5", {0, 3, 6, 10}},
        {"aug", {0, 4, 8}},    {"9", {0, 4, 10, 14}}, {"M9", {0, 4, 11, 14}},   {"m9", {0, 3, 10, 14}},  {"5", {0, 7}},
        {"mM7", {0, 3, 7, 11}}};
    std::string_view rest = text;
    Chord chord;
    chord.root = chord.bass = ParseTone(line, rest);
    // "am7/g" has root 9, kind "m7" and bass 7. Without a slash, the whole rest is the kind and
    // the bass stays the root.
    const size_t slash = rest.find('/');
    auto found = kinds.find(rest.substr(0, slash));
    if (found == kinds.end()) line.Fail("\"" + text + "\" is not a chord");
    chord.tones = found->second;
    if (slash != std::string_view::npos) {
        rest.remove_prefix(slash + 1);
        chord.bass = ParseTone(line, rest);
    }
    return chord;
}

// part NAME INSTRUMENT option value ...
Score::Part ReadPart(const TextLine& line) {
    Score::Part part;
    part.name = line.Word(1, "the part's name");
    const std::string& instrument = line.Word(2, "its instrument");
    part.instrument = FindInstrument(instrument);
    if (!part.instrument) line.Fail("there is no instrument \"" + instrument + "\"");
    part.isDrums = instrument == "drums";
    part.isBass = instrument.ends_with("bass");
    // This has to precede the options, so that "at" can still change it. BassPitch puts roots from
    // 5 semitones below to 6 above: 28 to 39 for 33.
    if (part.isBass) part.at = 33;
    const auto setPitch = [&](const std::string& pitch) { part.at = ParsePitch(line, pitch); };
    ReadOptions(line, 3,
                {{"at", setPitch},
                 {"in", &part.layers},
                 {"loud", &part.loud},
                 {"pan", &part.pan},
                 {"room", &part.room},
                 {"echo", &part.echo},
                 {"swirl", &part.swirl},
                 {"drive", &part.drive},
                 {"even", &part.even},
                 {"tremolo", &part.tremolo},
                 {"bright", &part.bright},
                 {"low", &part.lowCut},
                 {"high", &part.highCut},
                 {"swing", &part.swing},
                 {"strum", &part.strum}});
    return part;
}

// Adds the bars that are written in some words. "x..5" is four tokens, "4'" and "#4" are one each.
void ReadBars(std::vector<Bar>& bars, std::span<const std::string> words) {
    // A bar ends with its call, so it can't go on in the next line of the text.
    Bar bar;
    for (const std::string& word : words) {
        if (word == "|") {
            // Empty bars are dropped, so a "|" at the start or a doubled one adds nothing. A
            // silent bar needs a rest.
            if (!bar.empty()) bars.push_back(std::exchange(bar, {}));
            continue;
        }
        const bool isRow = word.size() > 1 && word.find_first_not_of("xXo.-12345678n") == std::string::npos;
        if (!isRow) bar.push_back(word);
        else
            for (const char c : word) bar.emplace_back(1, c);
    }
    if (!bar.empty()) bars.push_back(std::move(bar));
}

// The notes may be a multiple of the syllables, since PlayTune starts over with the words when
// they run out: 4 syllables fit 8 notes, but not 6. Rests are left out here as they are there, or
// the words would drift from the notes.
void CheckSyllables(const Pattern& pattern) {
    size_t notes = 0;
    for (const Bar& bar : pattern.bars) notes += size_t(std::ranges::count_if(bar, [](const std::string& token) { return !IsRest(token); }));
    const size_t syllables = pattern.words.size();
    if (syllables > 0 && notes % syllables != 0) pattern.head.Fail(std::to_string(syllables) + " syllables for " + std::to_string(notes) + " notes");
}

void ReadPattern(const std::vector<TextLine>& lines, size_t& at, ScoreText& text) {
    const TextLine& head = lines[at++];
    Pattern& pattern = text.patterns[head.Word(1, "the pattern's name")];
    pattern = {head};  // a later pattern replaces one of the same name
    pattern.isTune = head.words[0] == "tune";
    // The head needs its name for this, as the span begins after two words. Bars may follow the
    // name directly.
    ReadBars(pattern.bars, std::span(head.words).subspan(2));
    for (; at < lines.size() && lines[at].isIndented; ++at) {
        const std::vector<std::string>& words = lines[at].words;
        if (words[0] == ">") pattern.words.insert(pattern.words.end(), words.begin() + 1, words.end());
        else if (words[0] == "|") ReadBars(pattern.bars, words);
        else {
            // A drum that is named on several lines gets their bars one after another.
            std::vector<Bar>& drum = pattern.drums[words[0]];
            ReadBars(drum, std::span(words).subspan(1));
            if (!IsDrum(words[0])) lines[at].Fail("there is no drum \"" + words[0] + "\"");
            // PlayDrums takes the bar's number modulo this size, which therefore can't be 0.
            if (drum.empty()) lines[at].Fail("\"" + words[0] + "\" has no bar");
        }
    }
    // ReadUses takes the pattern's length from its bars, so they must be as many as those of the
    // longest drum. With drums of 1 and 2 bars the pattern has 2, and PlayDrums repeats the
    // shorter one.
    for (auto& [drum, bars] : pattern.drums)
        if (pattern.bars.size() < bars.size()) pattern.bars.resize(bars.size());
    if (pattern.bars.empty()) head.Fail("the pattern is empty");
    // Has to wait for all lines, as words and bars may come in any order.
    CheckSyllables(pattern);
}

void ReadSection(const std::vector<TextLine>& lines, size_t& at, ScoreText& text) {
    const TextLine& head = lines[at++];
    SectionText& section = text.sections[head.Word(1, "the section's name")];
    // Discards an earlier section of the same name, for example one from a used file.
    section = {head};
    for (; at < lines.size() && lines[at].isIndented; ++at) {
        const TextLine& line = lines[at];
        if (line.words[0] != "chords") {
            section.plays.push_back(line);
            continue;
        }
        for (size_t i = 1; i < line.words.size(); ++i) {
            if (line.words[i] == "|") continue;
            std::vector<Chord> bar;
            // Chords joined by commas share one bar equally: with "c,g" and 8 steps, PlayPattern
            // gives 4 steps to each.
            for (const std::string& written : Strings::Split(line.words[i], ",")) bar.push_back(ParseChord(line, written));
            section.chords.push_back(std::move(bar));
        }
    }
    // "chorus+1" only holds lines that are added to those of "chorus", whose chords it shares.
    const bool isAddition = head.words[1].find('+') != std::string::npos;
    if (section.chords.empty() != isAddition)
        head.Fail(isAddition ? "a section with \"+\" can't have chords of its own" : "the section has no chords");
}

}  // namespace

// "a1" is 9 + 12 * (1 + 1) = 33. Without a valid octave, -99 puts the pitch far below 0, so that
// the range check rejects it.
float ParsePitch(const TextLine& line, const std::string& text) {
    std::string_view octave = text;
    float pitch = Numbers::ParseFloat(text).value_or(-1);
    if (pitch < 0) {
        const int tone = ParseTone(line, octave);  // leaves the number in `octave`
        pitch = float(tone) + 12 * float(Numbers::ParseInt(octave).value_or(-99) + 1);
    }
    // Written with "!" so that NaN fails too.
    if (!(pitch >= 0 && pitch <= 127)) line.Fail("\"" + text + "\" is not a pitch");
    return pitch;
}

void ReadScore(const std::filesystem::path& file, Score& score, ScoreText& text) {
    const std::string path = file.lexically_normal();
    // Each file is read once, so files that use each other don't recurse for ever.
    if (std::ranges::count(text.files, path)) return;
    // Has to precede the recursion: the first entry must be the main score, by which PlaySection
    // and Score tell its own lines from used ones.
    text.files.push_back(path);
    const std::vector<TextLine> lines = ReadLines(path);
    for (size_t i = 0; i < lines.size();) {
        const TextLine& line = lines[i];
        const std::string& word = line.words[0];
        if (word == "pattern" || word == "tune") {
            ReadPattern(lines, i, text);
            continue;
        }
        if (word == "section") {
            ReadSection(lines, i, text);
            continue;
        }
        // Only for single lines; the readers above have already moved the index.
        ++i;
        // The path is relative to the file that uses it. Being read right here, the used file
        // overrides settings above this line, and those below override it, while parts add up.
        if (word == "use") line.Run([&] { ReadScore(file.parent_path() / line.Word(1, "the file"), score, text); });
        else if (word == "tempo") score.tempo = line.Number(1, "the tempo", 20);
        else if (word == "beats") score.beats = line.Whole(1, "the number of beats", 1, 32);
        else if (word == "transpose") text.transpose = int(line.Number(1, "the number of semitones"));
        else if (word == "loop") score.loopFrom = line.Word(1, "the section");
        else if (word == "echo") score.echoBeats = line.Number(1, "the number of beats", 0.1);
        else if (word == "room") {
            score.roomSeconds = float(line.Number(1, "its length", 0.1));
            if (line.words.size() > 2) score.roomBright = float(line.Number(2, "its brightness"));
        } else if (word == "key") {
            std::string_view key = line.Word(1, "the key");
            text.key = ParseTone(line, key);
            // After the tone, "f#m" leaves "m".
            text.isMinor = key == "m";
        } else if (word == "part") score.parts.push_back(ReadPart(line));
        else if (word == "form") {
            text.form.assign(line.words.begin() + 1, line.words.end());
            // Kept for error messages about the form and the loop, and for its file.
            text.formLine = line;
        } else if (word != "title" && word != "about") line.Fail("\"" + word + "\" is unknown here");
    }
}

}  // namespace tools::synth
