#include "tools/synth/ScoreText.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Strings.h"

namespace tools::synth {

namespace {

// What a part plays in one bar of a section.
struct Use {
    const Pattern* pattern = nullptr;  // null: nothing
    int bar = 0;                       // of the pattern
    float level = 1;
    int shift = 0;  // steps of the key's scale by which a tune is moved to make it a second voice
};

// A bar while it is played.
struct Moment {
    const Score& score;
    const std::vector<Chord>& chords;
    int followingBass;  // the next bar's first bass tone
    int transpose;
    double begin;  // seconds
};

struct Step {  // of a bar that is divided into `steps` equal ones
    size_t at, steps;
    int length = 1;
};

// How many steps a token lasts, with the "-" that follow it.
int Held(const Bar& bar, size_t at) {
    int length = 1;
    while (at + length < bar.size() && bar[at + length] == "-") ++length;
    return length;
}

void AddNote(Score::Part& part, const Moment& now, const Step& step, float pitch, float velocity, std::string word = {}, double delay = 0) {
    const double one = now.score.BarSeconds() / int(step.steps);
    double at = now.begin + delay + int(step.at) * one;
    // Swing delays every second eighth.
    const double eighths = double(step.at) * now.score.beats * 2 / int(step.steps);
    if (part.swing > 0 && std::fabs(std::fmod(eighths, 2) - 1) < 0.01) at += part.swing;
    part.notes.push_back({at, step.length * one, pitch, std::min(velocity, 1.0f), std::move(word)});
}

// A second voice that is a semitone off the chord moves to a nearby tone of the chord, if one is at least a third from the tune.
float Blended(float second, float tune, const Chord& chord, int transpose) {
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

// How many semitones a note such as "#4'" is above the tonic. shift: the steps of the scale by which it is moved
float AboveTonic(const std::string& note, int shift, const ScoreText& text, const TextLine& head) {
    static constexpr int major[] = {0, 2, 4, 5, 7, 9, 11}, minor[] = {0, 2, 3, 5, 7, 8, 10};
    float semitones = 0;
    bool hasDegree = false;
    for (const char c : note) {
        if (c >= '1' && c <= '7') {
            const int degree = c - '1' + shift + 14;  // counted from two octaves below, as it mustn't be below 0
            semitones += (text.isMinor ? minor : major)[degree % 7] + 12.0f * (degree / 7 - 2);
            hasDegree = true;
        } else if (c == '#') semitones += 1;
        else if (c == 'b') semitones -= 1;
        else if (c == '\'') semitones += 12;
        else if (c == ',') semitones -= 12;
        else head.Fail("\"" + note + "\" is not a note");
    }
    if (!hasDegree) head.Fail("\"" + note + "\" is not a note");
    return semitones;
}

void PlayTune(Score::Part& part, const ScoreText& text, const Use& use, const Moment& now, size_t& word) {
    const Bar& bar = use.pattern->bars[use.bar];
    const float tonic = part.at + float((text.key - int(part.at) % 12 + 12) % 12) + now.transpose;
    for (size_t i = 0; i < bar.size(); ++i) {
        const std::string& token = bar[i];
        if (token == "-" && i == 0 && !part.notes.empty() && part.notes.back().at < now.begin) {
            // The note of the previous bar is held.
            part.notes.back().length += now.score.BarSeconds() / bar.size() * Held(bar, 0);
            continue;
        }
        if (IsRest(token)) continue;
        float pitch = tonic + AboveTonic(token, use.shift, text, use.pattern->head);
        const float tune = tonic + AboveTonic(token, 0, text, use.pattern->head);  // of the first voice
        if (use.shift != 0) pitch = Blended(pitch, tune, now.chords[i * now.chords.size() / bar.size()], now.transpose);
        const std::vector<std::string>& words = use.pattern->words;
        const float accent = i * 2 % bar.size() == 0 ? 0.86f : 0.78f;
        AddNote(part, now, {i, bar.size(), Held(bar, i)}, pitch, accent * use.level, words.empty() ? "" : words[word++ % words.size()]);
    }
}

// Strokes are "X", "x" and "o", from loud to soft. Other tokens name tones.
bool IsStroke(const std::string& token) { return token == "x" || token == "X" || token == "o"; }
float VelocityOf(const std::string& token) { return token == "X" ? 1.0f : token == "o" ? 0.45f : 0.75f; }

void PlayDrums(Score::Part& part, const Use& use, const Moment& now) {
    for (const auto& [drum, bars] : use.pattern->drums) {
        const Bar& hits = bars[use.bar % bars.size()];
        for (size_t i = 0; i < hits.size(); ++i)
            if (!IsRest(hits[i])) AddNote(part, now, {i, hits.size()}, 60, VelocityOf(hits[i]) * use.level, drum);
    }
}

// The tone that alternates with the bass, in semitones above it: a tone of the chord at or near the fifth or, if there is none, the fifth.
int Fifth(const Chord& chord) {
    for (const int step : {7, 8, 9, 6, 5})
        if (std::ranges::any_of(chord.tones, [&](int tone) { return (chord.root + tone - chord.bass - step) % 12 == 0; })) return step;
    return 7;
}

// A bass plays the chord's root, or a tone above it: the number of a step, or "n".
float BassPitch(const std::string& token, float at, const Chord& chord, const Use& use, const Moment& now) {
    const int low = int(at) - 5;
    const auto pitchOf = [&](int bass) { return float(low + (((bass + now.transpose - low) % 12) + 12) % 12); };
    const float root = pitchOf(chord.bass);
    if (IsStroke(token) || token == "1") return root;
    switch (token.size() == 1 ? token[0] : 0) {
        case '3': return root + float(chord.tones[1] % 12);
        case '4': return root + 5;
        case '5': return root + float(Fifth(chord));
        case '6': return root + 9;
        case '7': return root + 10;
        case '8': return root + 12;
        case 'n': {  // a semitone below the next bar's bass, or above it if the bass falls by one or two semitones
            const float step = pitchOf(now.followingBass) - root;
            return root + (step == -1 || step == -2 ? step + 1 : step - 1);
        }
        default: use.pattern->head.Fail("a bass can't play \"" + token + "\"");
    }
}

// The chord's tones, all in the octave around the part's pitch, so that they move little from chord to chord.
std::vector<float> Voicing(float at, const Chord& chord, int transpose) {
    std::vector<float> pitches;
    const int low = int(at) - 5;
    for (const int tone : chord.tones) {
        const int pitch = (chord.root + tone + transpose) % 12;
        pitches.push_back(float(low + ((pitch - low) % 12 + 12) % 12));
    }
    std::ranges::sort(pitches);
    return pitches;
}

// Strikes the chord, or plays one of its tones: "1" is the lowest; after the highest, they go on an octave higher.
void PlayChord(Score::Part& part, const std::string& token, const Chord& chord, const Use& use, const Moment& now, const Step& step) {
    const std::vector<float> voicing = Voicing(part.at, chord, now.transpose);
    if (!IsStroke(token)) {
        const int index = token[0] - '1', count = int(voicing.size());
        if (index < 0 || index > 8 || token.size() > 1) use.pattern->head.Fail("\"" + token + "\" is not a tone of a chord");
        return AddNote(part, now, step, voicing[index % count] + 12.0f * (index / count), 0.75f * use.level);
    }
    double delay = 0;
    for (const float pitch : voicing) {
        AddNote(part, now, step, pitch, VelocityOf(token) * use.level, {}, delay);
        delay += part.strum;
    }
}

void PlayPattern(Score::Part& part, const Use& use, const Moment& now) {
    Bar bar = use.pattern->bars[use.bar];
    // When the chord changes during a held stroke, the stroke is repeated with the new chord.
    for (size_t k = 1; k < now.chords.size(); ++k) {
        const size_t change = k * bar.size() / now.chords.size();
        if (bar[change] != "-") continue;
        size_t from = change;
        while (from > 0 && bar[from] == "-") --from;
        if (IsStroke(bar[from])) bar[change] = bar[from];
    }
    for (size_t i = 0; i < bar.size(); ++i) {
        if (IsRest(bar[i])) continue;
        const Chord& chord = now.chords[i * now.chords.size() / bar.size()];
        const Step step{i, bar.size(), Held(bar, i)};
        if (part.isBass)
            AddNote(part, now, step, BassPitch(bar[i], part.at, chord, use, now), (IsStroke(bar[i]) ? VelocityOf(bar[i]) : 0.75f) * use.level);
        else PlayChord(part, bar[i], chord, use, now, step);
    }
}

// "verse*3 fill@0.8 verse~-2": plays "verse" three times, "fill" once and more softly, then "verse" as a second voice two steps lower.
std::vector<Use> ReadUses(const TextLine& line, const std::map<std::string, Pattern>& patterns) {
    std::vector<Use> uses;
    for (size_t i = 1; i < line.words.size(); ++i) {
        const std::vector<std::string> shifted = Strings::Split(line.words[i], "~"), leveled = Strings::Split(shifted[0], "@"),
                                       counted = Strings::Split(leveled[0], "*");
        const auto number = [&](const std::vector<std::string>& words, double usual) {
            return words.size() > 1 ? ParseNumber(line, words[1]) : usual;
        };
        const auto pattern = patterns.find(counted[0]);
        if (pattern == patterns.end() && counted[0] != ".") line.Fail(NoSuch("pattern", counted[0], patterns));
        const int shift = int(number(shifted, 0));
        if (std::abs(shift) > 14) line.Fail("a second voice is two octaves away at most");
        const int count = counted.size() > 1 ? ParseCount(line, counted[1]) : 1;
        for (int k = 0; k < count; ++k)
            if (counted[0] == ".") uses.push_back({});
            else
                for (int bar = 0; bar < std::ssize(pattern->second.bars); ++bar)
                    uses.push_back({&pattern->second, bar, float(number(leveled, 1)), shift});
    }
    if (uses.empty()) line.Fail("it plays nothing");
    return uses;
}

void PlaySection(Score& score, const ScoreText& text, const SectionText& section, int followingBass, int transpose, double begin) {
    const size_t bars = section.chords.size();
    for (const TextLine& line : section.plays) {
        // The sections of an included file may name parts that only other scores have.
        const bool isKnown = std::ranges::count(score.parts, line.words[0], &Score::Part::name);
        if (!isKnown && line.file == text.files.front()) line.Fail(NoSuch("part", line.words[0], score.parts, &Score::Part::name));
        const std::vector<Use> uses = ReadUses(line, text.patterns);  // repeated up to the section's end
        if (bars % uses.size() != 0)
            line.Fail("its " + std::to_string(uses.size()) + " bars can't be repeated to fill the section's " + std::to_string(bars));
        for (Score::Part& part : score.parts) {
            if (part.name != line.words[0]) continue;
            size_t word = 0;
            for (size_t bar = 0; bar < bars; ++bar) {
                const Use& use = uses[bar % uses.size()];
                if (!use.pattern) continue;
                if (use.bar == 0) word = 0;
                const Moment now{score, section.chords[bar], bar + 1 < bars ? section.chords[bar + 1][0].bass : followingBass, transpose,
                                 begin + int(bar) * score.BarSeconds()};
                if (part.isDrums == use.pattern->drums.empty())
                    line.Fail(part.isDrums ? "drums need a pattern that names them" : "only drums can play this");
                if (use.pattern->isTune) PlayTune(part, text, use, now, word);
                else if (part.isDrums) PlayDrums(part, use, now);
                else PlayPattern(part, use, now);
            }
        }
    }
}

}  // namespace

Score::Score(const std::string& path) {
    ScoreText text;
    ReadScore(path, *this, text);
    if (text.form.empty()) throw std::runtime_error(path + ": the score needs a line \"form\"");
    const auto enter = [&](const std::string& entry) {  // "chorus+2": two semitones up
        const std::vector<std::string> words = Strings::Split(entry, "+");
        auto found = text.sections.find(words[0]);
        if (found == text.sections.end()) text.formLine.Fail(NoSuch("section", words[0], text.sections));
        return std::pair(found, words.size() > 1 ? int(ParseNumber(text.formLine, words[1])) : 0);
    };
    double at = 0;
    for (size_t i = 0; i < text.form.size(); ++i) {
        const std::string& entry = text.form[i];
        const auto [found, transpose] = enter(entry);
        SectionText section = found->second;
        // "chorus+1" may also be a section of its own; its parts are added to the chorus.
        if (const auto more = text.sections.find(entry); more != text.sections.end() && more != found)
            section.plays.insert(section.plays.end(), more->second.plays.begin(), more->second.plays.end());
        const bool isLast = i + 1 == text.form.size();
        const auto [next, nextTranspose] = enter(!isLast ? text.form[i + 1] : loopFrom.empty() ? entry : loopFrom);
        const int bars = int(section.chords.size());
        sections.push_back({entry, at, at + bars * BarSeconds(), Bars(), bars});
        PlaySection(*this, text, section, next->second.chords[0][0].bass + nextTranspose - transpose, text.transpose + transpose, at);
        at = sections.back().end;
    }
    for (const auto& [name, section] : text.sections) {
        // An included file may have additions, such as "chorus+1", that only the forms of other scores use.
        const bool isOwn = section.head.file == text.formLine.file || section.head.file == text.files.front();
        if (isOwn && section.chords.empty() && !std::ranges::count(text.form, name)) section.head.Fail("the form has no \"" + name + "\"");
    }
    for (Part& part : parts) std::ranges::sort(part.notes, {}, &Note::at);
    if (!loopFrom.empty() && !Find(loopFrom)) text.formLine.Fail("there is no section \"" + loopFrom + "\" to repeat from");
}

const Score::Section* Score::Find(const std::string& name) const {
    auto found = std::ranges::find(sections, name, &Section::name);
    return found == sections.end() ? nullptr : &*found;
}

}  // namespace tools::synth
