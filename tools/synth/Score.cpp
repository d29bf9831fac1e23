#include "tools/synth/Score.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <utility>

#include "engine/core/Strings.h"

namespace tools::synth {

namespace {
constexpr bool IsRest(const std::string& token) { return token == "." || token == "-"; }

// How many steps a token lasts, with the "-" that follow it.
int Held(const std::vector<std::string>& bar, size_t at) {
    int length = 1;
    while (at + length < bar.size() && bar[at + length] == "-") ++length;
    return length;
}

// Removes a tone such as "f#" from the front of the text and returns it; 0 is c.
int ParseTone(const TextLine& line, std::string_view& text) {
    static constexpr int tones[] = {9, 11, 0, 2, 4, 5, 7};
    if (text.empty() || (text[0] | 32) < 'a' || (text[0] | 32) > 'g') line.Fail("\"" + std::string(text) + "\" is not a tone");
    int tone = tones[(text[0] | 32) - 'a'];
    text.remove_prefix(1);
    while (!text.empty() && (text[0] == '#' || text[0] == 'b')) {
        tone += text[0] == '#' ? 1 : -1;
        text.remove_prefix(1);
    }
    return (tone + 12) % 12;
}
}  // namespace

float ParsePitch(const TextLine& line, const std::string& text) {
    if (text[0] == '-' || (text[0] >= '0' && text[0] <= '9')) return float(ParseNumber(line, text));
    std::string_view rest = text;
    const int tone = ParseTone(line, rest);
    return float(tone + 12 * (ParseNumber(line, std::string(rest)) + 1));
}

Score::Score(const std::string& path) {
    Read(path);
    const auto enter = [&](const std::string& entry) {  // "chorus+2": two semitones up
        const std::vector<std::string> parts = Strings::Split(entry, "+");
        auto found = written_.find(parts[0]);
        if (found == written_.end()) formLine_.Fail("there is no section \"" + parts[0] + "\"");
        return std::pair(found, parts.size() > 1 ? int(ParseNumber(formLine_, parts[1])) : 0);
    };
    double at = 0;
    for (size_t i = 0; i < form_.size(); ++i) {
        const std::string& entry = form_[i];
        const auto [found, transpose] = enter(entry);
        Written section = found->second;
        if (const auto more = written_.find(entry); more != written_.end() && more != found)  // "chorus+1" may also be a section of its own; its parts are added to the chorus
            section.plays.insert(section.plays.end(), more->second.plays.begin(), more->second.plays.end());
        const bool isLast = i + 1 == form_.size();
        const auto [next, nextTranspose] = enter(!isLast ? form_[i + 1] : loopFrom.empty() ? entry : loopFrom);
        section.followingBass = next->second.chords[0][0].bass + nextTranspose - transpose;
        const int bars = int(section.chords.size());
        sections.push_back({entry, at, at + bars * BarSeconds(), bars});
        Play(section, transpose_ + transpose, at);
        at = sections.back().end;
    }
    for (const auto& [name, section] : written_) {
        // An included file may have additions, such as "chorus+1", that only the forms of other scores use.
        const bool isOwn = section.head.file == formLine_.file || section.head.file == files.front();
        if (isOwn && section.chords.empty() && !std::ranges::count(form_, name)) section.head.Fail("the form has no \"" + name + "\"");
    }
    for (Player& player : players) std::ranges::sort(player.notes, {}, &Note::at);
    if (!loopFrom.empty() && !Find(loopFrom)) formLine_.Fail("there is no section \"" + loopFrom + "\" to repeat from");
}

void Score::Read(const std::string& path) {
    files.push_back(path);
    const std::vector<TextLine> lines = ReadLines(path);
    for (size_t i = 0; i < lines.size();) {
        const TextLine& line = lines[i];
        const std::string& word = line.words[0];
        if (word == "pattern" || word == "tune") {
            ReadPattern(lines, i);
            continue;
        }
        if (word == "section") {
            ReadSection(lines, i);
            continue;
        }
        ++i;
        if (word == "use") Read(std::filesystem::path(path).parent_path() / line.Word(1, "the file"));
        else if (word == "tempo") tempo = line.Number(1, "the tempo", 20);
        else if (word == "beats") beats = line.Whole(1, "the number of beats", 1, 32);
        else if (word == "transpose") transpose_ = int(line.Number(1, "the number of semitones"));
        else if (word == "loop") loopFrom = line.Word(1, "the section");
        else if (word == "echo") echoBeats = line.Number(1, "the number of beats");
        else if (word == "room") {
            roomSeconds = float(line.Number(1, "its length"));
            if (line.words.size() > 2) roomBright = float(line.Number(2, "its brightness"));
        } else if (word == "key") {
            std::string_view text = line.Word(1, "the key");
            key_ = ParseTone(line, text);
            isMinor_ = text == "m";
        } else if (word == "part") ReadPlayer(line);
        else if (word == "form") {
            form_.assign(line.words.begin() + 1, line.words.end());
            formLine_ = line;
        } else if (word != "title" && word != "about") line.Fail("\"" + word + "\" is unknown here");
    }
}

const Score::Section* Score::Find(const std::string& name) const {
    auto found = std::ranges::find(sections, name, &Section::name);
    return found == sections.end() ? nullptr : &*found;
}

// part NAME INSTRUMENT option value ...
void Score::ReadPlayer(const TextLine& line) {
    Player player;
    player.name = line.Word(1, "the part's name");
    const std::string& instrument = line.Word(2, "its instrument");
    player.instrument = FindInstrument(instrument);
    if (!player.instrument) line.Fail("there is no instrument \"" + instrument + "\"");
    player.isDrums = instrument == "drums";
    player.isBass = instrument.ends_with("bass");
    if (player.isBass) player.at = 33;
    EachOption(line, 3, [&](const std::string& name, const std::string& value) {
        if (name == "at") return player.at = ParsePitch(line, value), true;
        if (name == "in") return player.layers = Strings::Split(value, ","), true;
        static const std::map<std::string, float Player::*> options{
            {"loud", &Player::loud},   {"pan", &Player::pan},       {"room", &Player::room},     {"echo", &Player::echo},
            {"swirl", &Player::swirl}, {"drive", &Player::drive},   {"even", &Player::even},     {"tremolo", &Player::tremolo},
            {"bright", &Player::bright}, {"low", &Player::lowCut},  {"high", &Player::highCut},  {"swing", &Player::swing},
            {"strum", &Player::strum}};
        auto found = options.find(name);
        if (found == options.end()) return false;
        player.*found->second = float(ParseNumber(line, value));
        return true;
    });
    players.push_back(std::move(player));
}

void Score::ReadPattern(const std::vector<TextLine>& lines, size_t& at) {
    const TextLine& head = lines[at++];
    Pattern& pattern = patterns_[head.Word(1, "the pattern's name")];
    pattern = {};  // a later pattern replaces one of the same name
    pattern.isTune = head.words[0] == "tune";
    auto read = [](std::vector<Bar>& bars, auto begin, auto end) {
        Bar bar;
        for (; begin != end; ++begin) {
            if (*begin != "|") {
                // "x..5" is four tokens, "4'" and "#4" are one each.
                const bool isRow = begin->size() > 1 && begin->find_first_not_of("xXo.-12345678n") == std::string::npos;
                if (isRow) for (const char c : *begin) bar.emplace_back(1, c);
                else bar.push_back(*begin);
            } else if (!bar.empty()) {
                bars.push_back(std::exchange(bar, {}));
            }
        }
        if (!bar.empty()) bars.push_back(std::move(bar));
    };
    read(pattern.bars, head.words.begin() + 2, head.words.end());
    for (; at < lines.size() && lines[at].isIndented; ++at) {
        const std::vector<std::string>& words = lines[at].words;
        if (words[0] == ">") pattern.words.insert(pattern.words.end(), words.begin() + 1, words.end());
        else if (words[0] == "|") read(pattern.bars, words.begin(), words.end());
        else {
            std::vector<Bar>& drum = pattern.drums[words[0]];
            read(drum, words.begin() + 1, words.end());
            if (!IsDrum(words[0])) lines[at].Fail("there is no drum \"" + words[0] + "\"");
            if (drum.empty()) lines[at].Fail("\"" + words[0] + "\" has no bar");
        }
    }
    for (auto& [drum, bars] : pattern.drums)
        if (pattern.bars.size() < bars.size()) pattern.bars.resize(bars.size());
    if (pattern.bars.empty()) head.Fail("the pattern is empty");
    size_t notes = 0;
    for (const Bar& bar : pattern.bars) notes += size_t(std::ranges::count_if(bar, [](const std::string& token) { return !IsRest(token); }));
    const size_t syllables = pattern.words.size();
    if (syllables > 0 && notes % syllables != 0) head.Fail(std::to_string(syllables) + " syllables for " + std::to_string(notes) + " notes");
}

void Score::ReadSection(const std::vector<TextLine>& lines, size_t& at) {
    const TextLine& head = lines[at++];
    Written& section = written_[head.Word(1, "the section's name")];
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
            for (const std::string& text : Strings::Split(line.words[i], ",")) bar.push_back(ParseChord(line, text));
            section.chords.push_back(std::move(bar));
        }
    }
    const bool isAddition = head.words[1].find('+') != std::string::npos;
    if (section.chords.empty() != isAddition) head.Fail(isAddition ? "a section with \"+\" can't have chords of its own" : "the section has no chords");
}

Score::Chord Score::ParseChord(const TextLine& line, const std::string& text) const {
    static const std::map<std::string_view, std::vector<int>> kinds{
        {"", {0, 4, 7}},          {"m", {0, 3, 7}},         {"7", {0, 4, 7, 10}},     {"M7", {0, 4, 7, 11}},   {"m7", {0, 3, 7, 10}},
        {"sus4", {0, 5, 7}},      {"sus2", {0, 2, 7}},      {"7sus4", {0, 5, 7, 10}}, {"add9", {0, 4, 7, 14}}, {"madd9", {0, 3, 7, 14}},
        {"6", {0, 4, 7, 9}},      {"m6", {0, 3, 7, 9}},     {"dim", {0, 3, 6}},       {"dim7", {0, 3, 6, 9}},  {"m7b5", {0, 3, 6, 10}},
        {"aug", {0, 4, 8}},       {"9", {0, 4, 10, 14}},    {"M9", {0, 4, 11, 14}},   {"m9", {0, 3, 10, 14}},  {"5", {0, 7}},
        {"mM7", {0, 3, 7, 11}}};
    std::string_view rest = text;
    Chord chord;
    chord.root = chord.bass = ParseTone(line, rest);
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

void Score::Play(const Written& section, int transpose, double begin) {
    const int bars = int(section.chords.size());
    for (const TextLine& line : section.plays) {
        // The sections of an included file may name parts that only other scores have.
        const bool isKnown = std::ranges::find(players, line.words[0], &Player::name) != players.end();
        if (!isKnown && line.file == files.front()) line.Fail("there is no part \"" + line.words[0] + "\"");
        // "verse*3 fill@0.8 verse~-2": plays "verse" three times, "fill" once and more softly, then "verse" as a second voice two steps
        // lower. The whole list is repeated up to the section's end.
        std::vector<Use> uses;
        for (size_t i = 1; i < line.words.size(); ++i) {
            const std::vector<std::string> shifted = Strings::Split(line.words[i], "~");
            const int shift = shifted.size() > 1 ? int(ParseNumber(line, shifted[1])) : 0;
            const std::vector<std::string> leveled = Strings::Split(shifted[0], "@");
            const std::vector<std::string> counted = Strings::Split(leveled[0], "*");
            const float level = leveled.size() > 1 ? float(ParseNumber(line, leveled[1])) : 1;
            const int count = counted.size() > 1 ? int(ParseNumber(line, counted[1])) : 1;
            if (counted[0] == ".") {
                for (int k = 0; k < count; ++k) uses.push_back({nullptr, 0, 0});
                continue;
            }
            auto pattern = patterns_.find(counted[0]);
            if (pattern == patterns_.end()) line.Fail("there is no pattern \"" + counted[0] + "\"");
            for (int k = 0; k < count; ++k)
                for (int bar = 0; bar < int(pattern->second.bars.size()); ++bar)
                    uses.push_back({&pattern->second, bar, level, shift});
        }
        if (uses.empty()) line.Fail("it plays nothing");
        const int count = int(uses.size());
        if (bars % count != 0) line.Fail("its " + std::to_string(count) + " bars can't be repeated to fill the section's " + std::to_string(bars));
        for (Player& player : players) {
            if (player.name != line.words[0]) continue;
            size_t word = 0;
            for (int bar = 0; bar < bars; ++bar) {
                const Use& use = uses[bar % uses.size()];
                const double at = begin + bar * BarSeconds();
                if (!use.pattern) continue;
                if (player.isDrums && use.pattern->drums.empty()) line.Fail("drums can't play a tune");
                if (use.bar == 0) word = 0;
                if (use.pattern->isTune) PlayTune(player, use, section.chords[bar], transpose, at, word, line);
                else PlayBar(player, use, section, bar, transpose, at, line);
            }
        }
    }
}

// The tone that alternates with the bass, in semitones above it: a tone of the chord at or near the fifth or, if there is none, the fifth.
int Score::Fifth(const Chord& chord) {
    for (const int step : {7, 8, 9, 6, 5})
        if (std::ranges::any_of(chord.tones, [&](int tone) { return (chord.root + tone - chord.bass - step) % 12 == 0; })) return step;
    return 7;
}

void Score::AddNote(Player& player, double begin, int step, int steps, int length, float pitch, float velocity, std::string word) {
    const double one = BarSeconds() / steps;
    double at = begin + step * one;
    // Swing delays every second eighth.
    const double eighths = double(step) * beats * 2 / steps;
    if (player.swing > 0 && std::fabs(std::fmod(eighths, 2) - 1) < 0.01) at += player.swing;
    player.notes.push_back({at, length * one, pitch, std::min(velocity, 1.0f), std::move(word)});
}

// A second voice that is a semitone off the chord moves to a nearby tone of the chord, if one is at least a third from the tune.
float Score::Blended(float second, float tune, const Chord& chord, int transpose) {
    const auto isHeard = [&](int pitch) {
        return std::ranges::any_of(chord.tones, [&](int tone) { return (pitch - chord.root - tone - transpose) % 12 == 0; });
    };
    const int pitch = int(second), away = second < tune ? -1 : 1;
    if (isHeard(pitch) || (!isHeard(pitch - 1) && !isHeard(pitch + 1))) return second;
    constexpr int Third = 3;
    for (const int step : {away, -away, 2 * away, -2 * away, 3 * away})
        if (isHeard(pitch + step) && (float(pitch + step) - tune) * float(away) >= Third) return float(pitch + step);
    return second;
}

void Score::PlayTune(Player& player, const Use& use, const std::vector<Chord>& chords, int transpose, double begin, size_t& word, const TextLine& line) {
    static constexpr int major[] = {0, 2, 4, 5, 7, 9, 11}, minor[] = {0, 2, 3, 5, 7, 8, 10};
    const Bar& bar = use.pattern->bars[use.bar];
    const float tonic = player.at + float((key_ - int(player.at) % 12 + 12) % 12);
    for (size_t i = 0; i < bar.size(); ++i) {
        const std::string& token = bar[i];
        if (token == "-" && i == 0 && !player.notes.empty() && player.notes.back().at < begin) {
            // The note of the previous bar is held.
            player.notes.back().length += BarSeconds() / bar.size() * Held(bar, 0);
            continue;
        }
        if (IsRest(token)) continue;
        float pitch = tonic + transpose, tune = pitch;  // pitch: with the shift of a second voice; tune: without it
        bool hasDegree = false;
        const auto move = [&](float semitones) { pitch += semitones, tune += semitones; };
        for (const char c : token) {
            if (c >= '1' && c <= '7') {
                const auto above = [&](int degree) { return (isMinor_ ? minor : major)[degree % 7] + 12.0f * (degree / 7 - 2); };
                pitch += above(c - '1' + use.shift + 14);
                tune += above(c - '1' + 14);
                hasDegree = true;
            }
            else if (c == '#') move(1);
            else if (c == 'b') move(-1);
            else if (c == '\'') move(12);
            else if (c == ',') move(-12);
            else line.Fail("\"" + token + "\" is not a note");
        }
        if (!hasDegree) line.Fail("\"" + token + "\" is not a note");
        if (use.shift != 0) pitch = Blended(pitch, tune, chords[i * chords.size() / bar.size()], transpose);
        const std::vector<std::string>& words = use.pattern->words;
        std::string sung = words.empty() ? "" : words[word++ % words.size()];
        const float accent = i * 2 % bar.size() == 0 ? 0.86f : 0.78f;
        AddNote(player, begin, int(i), int(bar.size()), Held(bar, i), pitch, accent * use.level, std::move(sung));
    }
}

// The chord's tones, all in the octave around the part's pitch, so that they move little from chord to chord.
std::vector<float> Score::Voicing(const Player& player, const Chord& chord, int transpose) const {
    std::vector<float> pitches;
    const int low = int(player.at) - 5;
    for (const int tone : chord.tones) {
        const int pitch = (chord.root + tone + transpose) % 12;
        pitches.push_back(float(low + ((pitch - low) % 12 + 12) % 12));
    }
    std::ranges::sort(pitches);
    return pitches;
}

void Score::PlayBar(Player& player, const Use& use, const Written& section, int bar, int transpose, double begin, const TextLine& line) {
    const std::vector<Chord>& chords = section.chords[bar];
    auto velocityOf = [&](const std::string& token) { return (token == "X" ? 1.0f : token == "o" ? 0.45f : 0.75f) * use.level; };
    if (player.isDrums) {
        for (auto& [drum, bars] : use.pattern->drums) {
            const Bar& hits = bars[use.bar % bars.size()];
            for (size_t i = 0; i < hits.size(); ++i)
                if (!IsRest(hits[i])) AddNote(player, begin, int(i), int(hits.size()), 1, 60, velocityOf(hits[i]), drum);
        }
        return;
    }
    Bar tokens = use.pattern->bars[use.bar];
    const int steps = int(tokens.size());
    // When the chord changes during a held stroke, the stroke is repeated with the new chord.
    for (size_t k = 1; k < chords.size(); ++k) {
        const size_t change = k * steps / chords.size();
        if (tokens[change] != "-") continue;
        size_t from = change;
        while (from > 0 && tokens[from] == "-") --from;
        if (tokens[from].find_first_of("xXo") == 0) tokens[change] = tokens[from];
    }
    for (int i = 0; i < steps; ++i) {
        const std::string& token = tokens[i];
        if (IsRest(token)) continue;
        const Chord& chord = chords[i * chords.size() / steps];
        const int length = Held(tokens, i);
        const bool isStroke = token == "x" || token == "X" || token == "o";
        if (player.isBass) {
            const int low = int(player.at) - 5;
            const float root = float(low + (((chord.bass + transpose - low) % 12) + 12) % 12);
            float above = 0;
            if (!isStroke) {
                const char c = token[0];
                above = c == '8' ? 12 : c == '5' ? float(Fifth(chord)) : c == '3' ? float(chord.tones[1] % 12) : c == '7' ? 10 : c == '4' ? 5 : c == '6' ? 9 : 0;
                if (c == 'n') {  // a semitone below the next bar's bass, or above it if the bass falls by one or two semitones
                    const bool isLast = bar + 1 == int(section.chords.size());
                    const int next = isLast ? section.followingBass : section.chords[bar + 1][0].bass;
                    const float way = float(low + (((next + transpose - low) % 12) + 12) % 12) - root;
                    above = way == -1 || way == -2 ? way + 1 : way - 1;
                }
            }
            AddNote(player, begin, i, steps, length, root + above, isStroke ? velocityOf(token) : 0.75f * use.level);
            continue;
        }
        const std::vector<float> voicing = Voicing(player, chord, transpose);
        if (isStroke) {
            double delay = 0;
            for (const float pitch : voicing) {
                AddNote(player, begin + delay, i, steps, length, pitch, velocityOf(token));
                delay += player.strum;
            }
            continue;
        }
        const int index = token[0] - '1';  // 0 is the chord's lowest tone; after the highest, the tones go on an octave higher
        if (index < 0 || index > 8) line.Fail("\"" + token + "\" is not a tone of a chord");
        const int count = int(voicing.size());
        AddNote(player, begin, i, steps, length, voicing[index % count] + 12.0f * (index / count), 0.75f * use.level);
    }
}

}  // namespace tools::synth
