#include "tools/synth/Speech.h"

#include <algorithm>
#include <atomic>
#include <future>
#include <map>
#include <thread>

#include "engine/audio/CueSheetFile.h"
#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Json.h"
#include "sound/IdolCodes.h"
#include "tools/shared/Lines.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"
#include "tools/synth/Effects.h"
#include "tools/synth/Instruments.h"
#include "tools/synth/StoryVoices.h"

namespace tools::synth {

std::vector<Speaker> ReadVoices(const std::string& voices) {
    std::vector<Speaker> speakers;
    for (const TextLine& line : ReadLines(voices)) {
        if (line.words[0] != "voice") line.Fail("\"" + line.words[0] + "\" is unknown here");
        Speaker& speaker = speakers.emplace_back(line.Word(1, "the idol"));
        speaker.throat.seed = uint32_t(speakers.size());
        EachOption(line, 2, [&](const std::string& name, const std::string& value) {
            const auto number = [&] { return float(ParseNumber(line, value)); };
            if (name == "pitch") speaker.pitch = number();
            else if (name == "pace") speaker.syllableLength = number();
            else if (name == "lilt") speaker.lilt = number();
            else if (name == "mouth") speaker.throat.size = number();
            else if (name == "shine") speaker.throat.edge = number();
            else if (name == "breath") speaker.throat.breath = number();
            else return false;
            return true;
        });
    }
    return speakers;
}

namespace {

CueSheetFile::NewWave Record(std::vector<float> said) {
    Stereo sound{said, std::move(said)};
    effects::Room(sound, 0.8f, 0.5f, sound, 0.12f);
    effects::Master(sound, Db(-13 - effects::Loudness(sound)), -3);
    effects::Trim(sound);
    effects::FadeEnd(sound, 0.05);
    CueSheetFile::NewWave wave{.channels = 1, .compressed = true, .quality = 0.15};
    wave.samples.resize(sound.Size());
    for (size_t i = 0; i < sound.Size(); ++i) wave.samples[i] = (sound.left[i] + sound.right[i]) / 2;
    return wave;
}

std::vector<float> Spoken(const Line& notes, const Singer& throat) {
    std::vector<float> sound(SungLength(notes));
    Sing({&throat, 1}, notes, [&](size_t, size_t at, std::span<const float> piece) { std::ranges::copy(piece, &sound[at]); });
    return sound;
}

// Several speakers at once, on the same tones.
CueSheetFile::NewWave Together(const Line& notes, const std::vector<Speaker>& speakers) {
    std::vector<float> all(SungLength(notes));
    for (const Speaker& speaker : speakers) {
        const std::vector<float> one = Spoken(notes, speaker.throat);
        for (size_t i = 0; i < one.size(); ++i) all[i] += one[i];
    }
    return Record(std::move(all));
}

}  // namespace

CueSheetFile::NewWave Say(Line notes, const Speaker& speaker) {
    for (Note& note : notes) {
        note.pitch += speaker.pitch;
        note.at *= speaker.syllableLength;
        note.length *= speaker.syllableLength;
    }
    return Record(Spoken(notes, speaker.throat));
}

namespace {

struct SheetText {
    std::string name, cueName;  // with placeholders such as {idol}
    std::vector<std::pair<std::string, std::string>> cues;  // each cue's label, and the name of its line
    bool isWritten = false;  // the sheet also has a cue for each written text whose name begins with the sheet's name

    bool IsOf(std::string_view place) const { return name.ends_with(place); }
    std::string CueName(const std::string& sheet, const std::string& label, const std::string& idol) const {
        return Strings::Replace(Strings::Replace(Strings::Replace(cueName, "{sheet}", sheet), "{label}", label), "{idol}", idol);
    }
};

// One cue sheet. Cues with the same line share its sound.
class SheetMaker {
public:
    void Add(const std::string& cue, const std::string& line, const CueSheetFile::NewWave& wave) {
        const auto [place, isNew] = places_.try_emplace(line, int(waves_.size()));
        if (isNew) waves_.push_back(wave);
        cues_.push_back({.id = int(cues_.size()), .name = cue, .categories = {"voice_option"}, .bus = 2, .tracks = {{.wave = place->second}}});
    }
    void Write(const std::string& folder, const std::string& name) const {
        WriteFile(folder + "/" + name + ".cue.engine3d/" + name + ".cue.bytes", AsText(CueSheetFile::Write(cues_, waves_).sheet));
    }

private:
    std::vector<Cue> cues_;
    std::vector<CueSheetFile::NewWave> waves_;
    std::map<std::string, int> places_;
};

// Returns the text of each cue; the keys are the cues' names.
std::map<std::string, std::string> ReadWritten(const std::vector<std::string>& files) {
    std::map<std::string, std::string> texts;
    for (const std::string& file : files) {
        for (const std::string& line : Strings::Split(ReadText(file), "\n"))
            if (const size_t split = line.find(" = "); split != line.npos) texts[line.substr(0, split)] = Strings::Replace(line.substr(split + 3), "{$P$}", "producer");
    }
    return texts;
}

constexpr char SSR = '4';  // the last character of a card's file name is its rarity

// File names of each idol's cards.
std::map<std::string, std::vector<std::string>> ReadCards(const std::string& idols) {
    std::map<std::string, std::vector<std::string>> all;
    for (const JsonValue& idol : ReadJson(idols)["idol_list"]) {
        const std::string code(idol["resource_id"].Text());
        std::vector<std::string>& cards = all[code];
        for (const JsonValue& rarity : idol["cards"]) {
            constexpr std::string_view rarities[] = {"", "N", "R", "SR", "SSR"};
            const auto place = std::ranges::find(rarities, rarity.Text()) - std::begin(rarities);
            cards.push_back(Format("{0}{1:D3}{2}", code, cards.size() + 1, place));
        }
    }
    return all;
}

// Adds cues in one idol's voice: she babbles or sings the cue's text; a cue without a text plays a call. There are thousands of texts,
// so babbled ones of similar length with the same last character share a sound. It lasts at least as long as the text takes to read.
class Talker {
public:
    using Texts = std::map<std::string, std::string>;
    using Calls = std::map<std::string, CueSheetFile::NewWave>;

    Talker(Speaker speaker, const Texts& texts, const Calls& calls) : speaker_(std::move(speaker)), texts_(texts), calls_(calls) { speaker_.syllableLength *= 1.2f; }

    void Add(SheetMaker& maker, const std::string& cue, const std::string& call = {}) {
        const auto text = texts_.find(cue);
        if (text == texts_.end()) return maker.Add(cue, call + speaker_.code, calls_.at(call));
        std::string line;
        const CueSheetFile::NewWave& wave = Say(text->second, line);
        maker.Add(cue, line + speaker_.code, wave);
    }

private:
    const CueSheetFile::NewWave& Say(const std::string& text, std::string& line) {
        constexpr size_t Step = 4;
        constexpr double SecondsPerSyllable = 0.17, Pause = 0.3;
        constexpr size_t Rate = 48000;
        const Line notes = Babble(text, speaker_.lilt);
        const size_t syllables = (notes.size() + Step - 1) / Step * Step;
        line = text.starts_with('"') ? text : Format("{0}{1}", syllables, text.back());
        const auto [said, isNew] = said_.try_emplace(line);
        if (isNew) {
            said->second = synth::Say(notes, speaker_);
            said->second.samples.resize(std::max(said->second.samples.size(), size_t((double(syllables) * SecondsPerSyllable + Pause) * Rate)));
            said->second.Pack();
        }
        return said->second;
    }

    Speaker speaker_;
    const Texts& texts_;
    const Calls& calls_;
    std::map<std::string, CueSheetFile::NewWave> said_;
};

}  // namespace

void WriteSpeech(const std::string& text, const std::string& voices, const std::string& idols, const std::string& folder,
                 const std::vector<std::string>& written) {
    const std::map<std::string, std::string> texts = ReadWritten(written);
    std::map<std::string, Line> lines;
    std::vector<SheetText> sheets;
    for (const TextLine& line : ReadLines(text)) {
        if (line.isIndented) {
            if (sheets.empty()) line.Fail("a line \"sheet\" must come first");
            if (line.words[0] == "written") {
                sheets.back().isWritten = true;
                continue;
            }
            if (!lines.contains(line.words[0])) line.Fail("there is no line \"" + line.words[0] + "\"");
            for (size_t i = 1; i < line.words.size(); ++i) sheets.back().cues.emplace_back(line.words[i], line.words[0]);
        } else if (line.words[0] == "sheet") {
            sheets.push_back({line.Word(1, "the sheet's name"), line.Word(2, "the cues' names"), {}});
        } else if (line.words[0] == "line") {
            Line& notes = lines[line.Word(1, "the line's name")];
            double at = 0.1;
            for (size_t i = 2; i < line.words.size(); i += 3) {
                const double length = line.Number(i + 2, "the length");
                notes.push_back({at, length * 0.92, 64 + float(line.Number(i + 1, "the pitch")), 0.85f, line.words[i]});
                at += length;
            }
        } else line.Fail("\"" + line.words[0] + "\" is unknown here");
    }

    const std::vector<Speaker> speakers = ReadVoices(voices);
    const std::map<std::string, std::vector<std::string>> cards = ReadCards(idols);
    for (const auto& [code, _] : cards)
        if (!std::ranges::count(speakers, code, &Speaker::code)) throw std::runtime_error(voices + ": " + code + " has no voice");
    const auto navigator = std::ranges::find(speakers, Ovra::NaviIdolCode, &Speaker::code);
    if (navigator == speakers.end()) throw std::runtime_error(voices + ": the navigator has no voice");
    std::vector<Talker::Calls> calls(speakers.size());

    const auto speak = [&](size_t who) {
        const Speaker& speaker = speakers[who];
        for (const auto& [name, line] : lines) {
            calls[who][name] = Say(line, speaker);
            calls[who][name].Pack();
        }
        Talker talker(speaker, texts, calls[who]);
        const auto write = [&](const SheetText& sheet, std::string_view place, const std::string& with) {
            if (!sheet.IsOf(place)) return;
            const std::string name = Strings::Replace(sheet.name, place, with);
            SheetMaker maker;
            for (const auto& [label, line] : sheet.cues) talker.Add(maker, sheet.CueName(name, label, speaker.code), line);
            for (auto cue = texts.lower_bound(name + "_"); sheet.isWritten && cue != texts.end() && cue->first.starts_with(name + "_"); ++cue)
                talker.Add(maker, cue->first);
            maker.Write(folder, name);
        };
        for (const SheetText& sheet : sheets) {
            write(sheet, speakers.begin() + who == navigator ? "{navi}" : "{idol}", speaker.code);
            if (const auto own = cards.find(speaker.code); own != cards.end())
                for (const std::string& card : own->second) write(sheet, card.ends_with(SSR) ? "{ssr}" : "{card}", card);
        }
    };
    std::atomic<size_t> next = 0;
    std::vector<std::future<void>> workers;
    for (int i = 0; i < 4; ++i)
        workers.push_back(std::async(std::launch::async, [&] {
            for (size_t who; (who = next++) < speakers.size();) speak(who);
        }));
    for (auto& worker : workers) worker.get();

    for (const SheetText& sheet : sheets) {
        if (sheet.name.ends_with("}")) continue;
        SheetMaker maker;
        const auto add = [&](std::vector<Speaker>::const_iterator who, const std::string& cue, const std::string& call) {
            Talker(*who, texts, calls[size_t(who - speakers.begin())]).Add(maker, cue, call);
        };
        for (const auto& [label, line] : sheet.cues) {
            if (sheet.cueName.find("{idol}") == std::string::npos) {
                const size_t at = label.find('@');
                const auto named = at == label.npos ? speakers.end() : std::ranges::find(speakers, label.substr(at + 1), &Speaker::code);
                add(named == speakers.end() ? navigator : named, sheet.CueName(sheet.name, label.substr(0, at), ""), line);
                continue;
            }
            std::vector<Speaker> some;
            for (auto who = speakers.begin(); who != speakers.end(); ++who) {
                if (who == navigator) continue;
                add(who, sheet.CueName(sheet.name, label, who->code), line);
                if ((who - speakers.begin()) % 8 == 0) some.push_back(*who);
            }
            maker.Add(sheet.CueName(sheet.name, label, "all"), line, Together(lines.at(line), some));
        }
        maker.Write(folder, sheet.name);
    }
}

}  // namespace tools::synth
