#include "tools/synth/StoryVoices.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/core/Strings.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"
#include "tools/synth/Speech.h"

namespace tools::synth {
namespace {

bool IsVowel(char c) { return std::string_view("aeiouy").find(c) != std::string_view::npos; }

// Returns the consonant that sounds most like these letters, among those that voices can speak.
std::string ConsonantOf(std::string_view letters, char vowel) {
    static const std::map<std::string, std::string, std::less<>> pairs = {{"th", "d"}, {"sh", "sh"}, {"ch", "ch"}, {"ph", "f"}, {"wh", "w"}, {"qu", "k"}, {"ts", "ts"}};
    if (letters.empty()) return "";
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

std::vector<std::string> Syllables(std::string_view word) {
    std::vector<std::string> syllables;
    size_t from = 0;
    for (size_t i = 0; i < word.size(); ++i) {
        if (!IsVowel(word[i]) || (word[i] == 'y' && i == 0 && word.size() > 1)) continue;
        size_t end = i + 1;
        while (end < word.size() && IsVowel(word[end])) ++end;
        const bool isSilent = end == word.size() && word.substr(i) == "e" && !syllables.empty();
        if (!isSilent) syllables.push_back(ConsonantOf(word.substr(from, i - from), word[i]) + (word[i] == 'y' ? 'i' : word[i]));
        from = end;
        i = end - 1;
    }
    if (syllables.empty() && !word.empty()) syllables = {"n"};
    return syllables;
}

struct Voice {
    float lilt = 1;
    Line notes{};
    double at = 0.05;
    bool isSung = false;
    int tone = 0;
    size_t phrases = 0;

    void Speak(std::string_view word, size_t phraseFrom) {
        constexpr double length = 0.098;
        constexpr float usual = 61, fall = 0.22f;
        static constexpr int tune[] = {0, 2, 4, 7, 4, 9, 7, 4, 2, 4, 0, -3};
        static constexpr float begins[] = {1.5f, 0.4f, 2.2f, 0.9f};  // no two phrases in a row begin alike
        const float begin = begins[phrases % std::size(begins)];
        const auto syllables = Syllables(word);
        for (size_t i = 0; i < syllables.size(); ++i) {
            const bool isStressed = i == 0 && word.size() > 3;
            if (isSung) {
                const double held = i + 1 == syllables.size() ? 0.46 : 0.3;
                notes.push_back({at, held * 0.95, usual + 3 + float(tune[size_t(tone++) % std::size(tune)]), 0.8f, syllables[i]});
                at += held;
                continue;
            }
            const float sunk = std::min(4.0f, float(notes.size() - phraseFrom) * fall);
            const double held = length * (isStressed ? 1.2 : 0.95);
            notes.push_back({at, held * 0.94, usual + lilt * (begin - sunk + (isStressed ? 2.2f : 0) + float(word.size() % 3) * 0.5f), isStressed ? 0.9f : 0.76f, syllables[i]});
            at += held;
        }
        at += isSung ? 0 : 0.012;
    }

    void EndPhrase(char sign, size_t from) {
        if (notes.size() > from && !isSung) {
            Note& last = notes.back();
            last.length *= 1.7;
            at += 0.07;
            if (sign == '.') last.pitch -= lilt;
            if (sign == ',') last.pitch += lilt;  // the sentence goes on
            if (sign == '?') last.pitch += 5 * lilt, last.glide = 2;
            if (sign == '!')
                for (size_t i = from; i < notes.size(); ++i) notes[i].pitch += 1.6f * lilt, notes[i].velocity = std::min(1.0f, notes[i].velocity + 0.1f);
        }
        at += sign == ',' || sign == ';' || sign == ':' ? 0.1 : 0.2;
        ++phrases;
    }
};

// How far the mouth is open, 60 times a second: it follows her loudness, compared with what is usual in the line.
JsonList Lips(const CueSheetFile::NewWave& wave) {
    constexpr int frame = 800;  // samples
    std::vector<float> loudness;
    for (size_t from = 0; from < wave.samples.size(); from += frame) {
        const size_t end = std::min(from + frame, wave.samples.size());
        double power = 0;
        for (size_t i = from; i < end; ++i) power += double(wave.samples[i]) * wave.samples[i];
        loudness.push_back(float(std::sqrt(power / double(end - from))));
    }
    float sum = 1e-5f, squares = 1e-10f;
    for (float one : loudness) sum += one, squares += one * one;
    const float usual = squares / sum;  // the mean, weighted by loudness so that pauses hardly count
    JsonList list;
    for (size_t i = 0; i < loudness.size(); ++i) list.Add({{"t", i}, {"v", Rounded(0.55f * std::clamp(loudness[i] / usual * 1.35f - 0.4f, 0.0f, 1.0f), 100.0f)}});
    return list;
}

}  // namespace

Line Babble(std::string_view text, float lilt) {
    Voice voice{lilt};
    size_t phrase = 0;
    std::string word;
    const auto endWord = [&] {
        if (!word.empty()) voice.Speak(word, phrase);
        word.clear();
    };
    for (const char raw : std::string(text) + " ") {
        const char c = char(std::tolower(uint8_t(raw)));
        if ((c >= 'a' && c <= 'z') || (c == '\'' && !word.empty())) {
            if (c != '\'') word += c;
        } else if (c >= '0' && c <= '9') {
            word += "na";
        } else {
            endWord();
            if (c == '"') voice.isSung = !voice.isSung && voice.notes.empty();
            if (std::string_view(".,!?;:").find(c) == std::string_view::npos || voice.notes.size() == phrase) continue;
            voice.EndPhrase(c, phrase);
            phrase = voice.notes.size();
        }
    }
    return voice.notes;
}

void WriteStoryVoices(const std::string& name, const std::string& voices, const std::string& folder, const std::vector<std::string>& files) {
    const std::vector<Speaker> speakers = ReadVoices(voices);
    std::string lines;
    JsonList lips;
    for (const std::string& file : files) lines += ReadText(file);
    std::vector<Cue> cues;
    std::vector<CueSheetFile::NewWave> waves;
    for (const std::string& line : Strings::Split(lines, "\n")) {
        const auto words = Strings::Split(line, "\t");
        if (words.size() != 3) continue;
        const auto speaker = std::ranges::find(speakers, words[1], &Speaker::code);
        const Speaker who = speaker == speakers.end() ? Speaker{.code = words[1]} : *speaker;
        const Line notes = Babble(words[2], who.lilt);
        if (notes.empty()) continue;
        waves.push_back(Say(notes, who));
        cues.push_back({.id = int(cues.size()), .name = words[0], .categories = {"voice_option"}, .bus = 2, .tracks = {{.wave = int(waves.size()) - 1}}});
        lips.Add({{"TextId", words[0]}, {"List", Lips(waves.back())}});
    }
    WriteFile(folder + "/" + name + ".cue.engine3d/" + name + ".cue.bytes", AsText(CueSheetFile::Write(cues, waves).sheet));
    WriteFile(folder + "/cvault_" + name + ".json.engine3d/cvault_" + name + ".json", JsonPart{{"Header", name}, {"Body", lips}});
}

}  // namespace tools::synth
