/*
 * Turns written text into notes with simple syllables and lets the singer speak them. Babble()
 * makes notes at a common pitch and pace, with spoken and sung stretches taking turns; Say() then
 * fits them to one speaker, while SayTogether() keeps them as they are for several. The voices
 * come from a text with one line for each, and the result is a compressed mono wave.
 */
#include "tools/synth/Speech.h"

#include <algorithm>
#include <map>

#include "engine/core/Strings.h"
#include "tools/shared/Lines.h"
#include "tools/synth/Effects.h"

namespace tools::synth {

namespace {

bool IsVowel(char c) { return std::string_view("aeiouy").find(c) != std::string_view::npos; }

// Returns the consonant that sounds most like these letters, among those that voices can speak.
std::string ConsonantOf(std::string_view letters, char vowel) {
    static const std::map<std::string, std::string, std::less<>> pairs = {
        {"th", "d"}, {"sh", "sh"}, {"ch", "ch"}, {"ph", "f"}, {"wh", "w"}, {"qu", "k"}, {"ts", "ts"},
    };
    if (letters.empty()) return "";
    // The last two letters decide, as they stand next to the vowel: "tch" becomes "ch". If they
    // are no pair, the last letter alone counts, so "str" becomes "r".
    if (letters.size() > 1)
        if (const auto pair = pairs.find(letters.substr(letters.size() - 2)); pair != pairs.end()) return pair->second;
    switch (const char last = letters.back()) {
        case 'c': return vowel == 'e' || vowel == 'i' ? "s" : "k";
        case 'q':
        case 'x': return "k";
        case 'v': return "b";
        default: return std::string(1, last);
    }
}

// Makes one syllable of each run of vowels, with the consonant before it and the run's first
// vowel. Consonants at the word's end are dropped: "singing" gives "si" and "gi".
std::vector<std::string> Syllables(std::string_view word) {
    std::vector<std::string> syllables;
    size_t from = 0;
    for (size_t i = 0; i < word.size(); ++i) {
        // A 'y' that begins a longer word is a consonant, so "yes" gives "ye". Elsewhere it is a
        // vowel and is sung as 'i'.
        if (!IsVowel(word[i]) || (word[i] == 'y' && i == 0 && word.size() > 1)) continue;
        size_t end = i + 1;
        while (end < word.size() && IsVowel(word[end])) ++end;
        // A lone 'e' at the end is silent if the word has another syllable: "name" gives "na", but
        // "the" gives "de".
        const bool isSilent = end == word.size() && word.substr(i) == "e" && !syllables.empty();
        if (!isSilent) syllables.push_back(ConsonantOf(word.substr(from, i - from), word[i]) + (word[i] == 'y' ? 'i' : word[i]));
        from = end;
        i = end - 1;
    }
    // A word without vowels, such as "hmm", is hummed, so that it still takes time.
    if (syllables.empty() && !word.empty()) syllables = {"n"};
    return syllables;
}

// Collects the notes of a whole text. `at` is where the next note begins, and it runs on through
// spoken and sung parts, as do the place in the tune and the number of phrases.
struct Melody {
    float lilt = 1;
    Notes notes{};
    double at = 0.05;
    bool isSung = false;
    int tone = 0;  // the next one of the tune that is sung
    size_t phrases = 0;

    static constexpr float UsualPitch = 61;

    void AddText(const std::string& text) {
        size_t phrase = notes.size();
        std::string word;
        const auto endWord = [&] {
            if (!word.empty()) Add(word, phrase);
            word.clear();
        };
        // The added space ends the last word. Bytes outside ASCII end a word as well; the cast to
        // unsigned is needed because tolower() isn't defined for negative values.
        for (const char raw : text + " ") {
            const char c = char(std::tolower(uint8_t(raw)));
            if ((c >= 'a' && c <= 'z') || (c == '\'' && !word.empty())) {
                if (c != '\'') word += c;
            } else if (c >= '0' && c <= '9') {
                // Each digit is spoken as one syllable: "42" becomes "nana".
                word += "na";
            } else {
                endWord();
                // Signs without new notes before them don't count, so "..." ends one phrase and
                // makes one pause.
                if (std::string_view(".,!?;:").find(c) == std::string_view::npos || notes.size() == phrase) continue;
                EndPhrase(c, phrase);
                phrase = notes.size();
            }
        }
    }

    void Add(std::string_view word, size_t phraseFrom) {
        if (isSung) Sing(word);
        else Speak(word, phraseFrom);
    }

    // Takes one tone of the tune for each syllable and starts again after the last. Each word's
    // last syllable is held longer, to set words apart.
    void Sing(std::string_view word) {
        static constexpr int tune[] = {0, 2, 4, 7, 4, 9, 7, 4, 2, 4, 0, -3};
        const auto syllables = Syllables(word);
        for (size_t i = 0; i < syllables.size(); ++i) {
            const double held = i + 1 == syllables.size() ? 0.46 : 0.3;
            notes.push_back({at, held * 0.95, UsualPitch + 3 + float(tune[size_t(tone++) % std::size(tune)]), 0.8f, syllables[i]});
            at += held;
        }
    }

    void Speak(std::string_view word, size_t phraseFrom) {
        constexpr double length = 0.098;
        constexpr float fall = 0.22f;
        static constexpr float begins[] = {1.5f, 0.4f, 2.2f, 0.9f};  // no two phrases in a row begin alike
        const float begin = begins[phrases % std::size(begins)];
        const auto syllables = Syllables(word);
        for (size_t i = 0; i < syllables.size(); ++i) {
            const bool isStressed = i == 0 && word.size() > 3;
            // The voice sinks by 0.22 semitones with every note of the phrase, but by no more than
            // 4, which the 20th note reaches.
            const float sunk = std::min(4.0f, float(notes.size() - phraseFrom) * fall);
            const double held = length * (isStressed ? 1.2 : 0.95);
            // At a lilt of 1, "hello" at the start of the first phrase begins at 61 + 1.5 + 2.2 +
            // 1 = 65.7. The word's length adds some variety that stays the same in each run.
            const float pitch = UsualPitch + lilt * (begin - sunk + (isStressed ? 2.2f : 0) + float(word.size() % 3) * 0.5f);
            notes.push_back({at, held * 0.94, pitch, isStressed ? 0.9f : 0.76f, syllables[i]});
            at += held;
        }
        at += 0.012;
    }

    void EndPhrase(char sign, size_t from) {
        if (notes.size() > from && !isSung) {
            Note& last = notes.back();
            // The last syllable is drawn out. The time added next keeps it from running into the
            // following note.
            last.length *= 1.7;
            at += 0.07;
            if (sign == '.') last.pitch -= lilt;
            if (sign == ',') last.pitch += lilt;  // the sentence goes on
            if (sign == '?') {
                last.pitch += 5 * lilt;
                last.glide = 2;
            }
            // An exclamation lifts the whole phrase, not just its end, hence the index of its
            // first note.
            for (size_t i = from; sign == '!' && i < notes.size(); ++i) {
                notes[i].pitch += 1.6f * lilt;
                notes[i].velocity = std::min(1.0f, notes[i].velocity + 0.1f);
            }
        }
        at += sign == ',' || sign == ';' || sign == ':' ? 0.1 : 0.2;
        // Chooses the height at which the next phrase begins, in Speak().
        ++phrases;
    }
};

CueSheetFile::NewWave Record(std::vector<float> said) {
    // The elements are initialised from left to right, so the copy is made before the original is
    // moved.
    Stereo sound{said, std::move(said)};
    effects::Reverberate(sound, 0.8f, 0.5f, sound, 0.12f);
    effects::Limit(sound, Db(-13 - effects::Loudness(sound)), -3);
    effects::Trim(sound);
    effects::FadeEnd(sound, 0.05);
    CueSheetFile::NewWave wave{.channels = 1, .compressed = true, .quality = 0.15};
    wave.samples.resize(sound.Size());
    for (size_t i = 0; i < sound.Size(); ++i) wave.samples[i] = (sound.left[i] + sound.right[i]) / 2;
    return wave;
}

// The singer's delay must be near 0 here, as the buffer has little to spare; ReadVoices() leaves
// it at 0.
std::vector<float> Spoken(const Notes& notes, const Singer& throat) {
    std::vector<float> sound(SungLength(notes));
    Sing({&throat, 1}, notes, [&](size_t, size_t at, std::span<const float> piece) { std::ranges::copy(piece, &sound[at]); });
    return sound;
}

}  // namespace

std::vector<Speaker> ReadVoices(const std::string& voices) {
    std::vector<Speaker> speakers;
    for (const TextLine& line : ReadLines(voices)) {
        if (line.words[0] != "voice") line.Fail("\"" + line.words[0] + "\" is unknown here");
        Speaker& speaker = speakers.emplace_back(line.Word(1, "the idol"));
        // The line's place among the voices gives the seed, so moving a line changes how that
        // voice's noise sounds.
        speaker.throat.seed = uint32_t(speakers.size());
        ReadOptions(line, 2,
                    {{"pitch", &speaker.pitch},
                     {"pace", &speaker.syllableLength},
                     {"lilt", &speaker.lilt},
                     {"mouth", &speaker.throat.size},
                     {"shine", &speaker.throat.edge},
                     {"breath", &speaker.throat.breath}});
        // All times are multiplied by the pace, so 0 would pile up the notes and a huge value
        // would need endless memory.
        if (speaker.syllableLength < 0.1f || speaker.syllableLength > 10) line.Fail("the pace is from 0.1 to 10");
    }
    return speakers;
}

// The text starts as speech, and each mark switches between speech and song. One Melody takes all
// parts, so that they follow each other in time.
Notes Babble(std::string_view text, float lilt) {
    Melody melody{lilt};
    for (const std::string& part : Strings::Split(text, SungMark)) {
        melody.AddText(part);
        melody.isSung = !melody.isSung;
    }
    return melody.notes;
}

// The notes are taken by value, since they are changed for this speaker. At a pace of 1.2, a note
// at 0.5 seconds moves to 0.6; consonants keep their own length.
CueSheetFile::NewWave Say(Notes notes, const Speaker& speaker) {
    for (Note& note : notes) {
        note.pitch += speaker.pitch;
        note.at *= speaker.syllableLength;
        note.length *= speaker.syllableLength;
    }
    return Record(Spoken(notes, speaker.throat));
}

// Pitch and pace of the speakers are left out, so that all syllables coincide and every sound has
// the length of `all`. The sum may get loud; Record() brings it back to the usual level.
CueSheetFile::NewWave SayTogether(const Notes& notes, const std::vector<Speaker>& speakers) {
    std::vector<float> all(SungLength(notes));
    for (const Speaker& speaker : speakers) {
        const std::vector<float> one = Spoken(notes, speaker.throat);
        for (size_t i = 0; i < one.size(); ++i) all[i] += one[i];
    }
    return Record(std::move(all));
}

}  // namespace tools::synth
