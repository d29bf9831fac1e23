#include "tools/synth/Speech.h"

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <thread>

#include "engine/audio/CueSheetFile.h"
#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "sound/IdolCodes.h"
#include "tools/synth/Effects.h"
#include "tools/synth/Instruments.h"
#include "tools/synth/StoryVoices.h"
#include "tools/synth/Text.h"

namespace synth {

std::vector<Speaker> ReadSpeakers(const std::string& idols) {
    std::vector<Speaker> speakers;
    for (const JsonValue& idol : JsonValue::Parse(Files::Read(idols).value_or(""))["idol_list"]) {
        const int number = int(idol["mst_idol_id"].Int());
        Speaker& speaker = speakers.emplace_back(std::string(idol["resource_id"].Text()));
        speaker.pitch = float(number * 7 % 12) - 6;
        speaker.pace = 0.85f + 0.03f * float(number * 5 % 11);
        for (const JsonValue& rarity : idol["cards"]) {
            constexpr std::string_view rarities[] = {"", "N", "R", "SR", "SSR"};
            const auto place = std::ranges::find(rarities, rarity.Text()) - std::begin(rarities);
            speaker.cards.push_back(Format("{0}{1:D3}{2}", speaker.code, speaker.cards.size() + 1, place));
        }
    }
    return speakers;
}

Speaker Navigator() { return {.code = std::string(Ovra::NaviIdolCode), .pitch = -4, .pace = 1.05f}; }

CueSheetFile::NewWave Say(Line notes, const Speaker& speaker) {
    for (Note& note : notes) {
        note.pitch += speaker.pitch;
        note.at *= speaker.pace;
        note.length *= speaker.pace;
    }
    Stereo sound = tones::Voice(notes);
    effects::Room(sound, 0.8f, 0.5f, sound, 0.12f);
    effects::Master(sound, Db(-17 - effects::Loudness(sound)), -3);
    effects::Trim(sound);
    effects::FadeEnd(sound, 0.05);
    CueSheetFile::NewWave wave{.channels = 1, .compressed = true, .quality = 0.15};
    wave.samples.resize(sound.Size());
    for (size_t i = 0; i < sound.Size(); ++i) wave.samples[i] = (sound.left[i] + sound.right[i]) / 2;
    return wave;
}

namespace {

// Several at once.
CueSheetFile::NewWave Together(const std::vector<const CueSheetFile::NewWave*>& waves) {
    CueSheetFile::NewWave all{.channels = 1, .compressed = true, .quality = 0.15};
    for (const auto* wave : waves) {
        all.samples.resize(std::max(all.samples.size(), wave->samples.size()));
        for (size_t i = 0; i < wave->samples.size(); ++i) all.samples[i] += wave->samples[i] / std::sqrt(float(waves.size())) * 0.7f;
    }
    return all;
}

struct SheetText {
    std::string name, cueName;  // with places
    std::vector<std::pair<std::string, std::string>> cues;  // label, line
    bool isWritten = false;  // its cues are texts

    bool IsOf(std::string_view place) const { return name.ends_with(place); }
    std::string CueName(const std::string& sheet, const std::string& label, const std::string& idol) const {
        return Strings::Replace(Strings::Replace(Strings::Replace(cueName, "{sheet}", sheet), "{label}", label), "{idol}", idol);
    }
};

// Of one file: its cues and, once each, the lines that they need.
class SheetMaker {
public:
    void Add(const std::string& cue, const std::string& line, const CueSheetFile::NewWave& wave) {
        const auto [place, isNew] = places_.try_emplace(line, int(waves_.size()));
        if (isNew) waves_.push_back(wave);
        cues_.push_back({.id = int(cues_.size()), .name = cue, .categories = {"voice_option"}, .bus = 2, .tracks = {{.wave = place->second}}});
    }
    void Write(const std::string& folder, const std::string& name) const {
        const std::filesystem::path bundle = std::filesystem::path(folder) / (name + ".cue.engine3d");
        std::filesystem::create_directories(bundle);
        const std::vector<uint8_t> bytes = CueSheetFile::Write(cues_, waves_).sheet;
        std::ofstream(bundle / (name + ".cue.bytes"), std::ios::binary).write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    }

private:
    std::vector<Cue> cues_;
    std::vector<CueSheetFile::NewWave> waves_;
    std::map<std::string, int> places_;
};

// Texts by the names of their cues.
std::map<std::string, std::string> ReadWritten(const std::string& file) {
    std::map<std::string, std::string> texts;
    const auto lines = Files::Read(file);
    if (!lines) throw std::runtime_error(file + ": cannot be read");
    for (const std::string& line : Strings::Split(*lines, "\n"))
        if (const size_t split = line.find(" = "); split != line.npos) texts[line.substr(0, split)] = Strings::Replace(line.substr(split + 3), "{$P$}", "producer");
    return texts;
}

// What somebody says who babbles. Lines that are about as long and end alike sound the same: that tells them apart well
// enough, and there are thousands. A cue lasts as long as its text takes to read.
class Babbler {
public:
    explicit Babbler(Speaker speaker) : speaker_(std::move(speaker)) { speaker_.pace *= 1.2f; }

    const CueSheetFile::NewWave& Say(const std::string& text, std::string& line) {
        constexpr size_t Step = 4;
        constexpr double SecondsPerSyllable = 0.17, Pause = 0.3;
        constexpr size_t Rate = 48000;
        const Line notes = Babble(text);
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

private:
    Speaker speaker_;
    std::map<std::string, CueSheetFile::NewWave> said_;
};

}  // namespace

void WriteSpeech(const std::string& text, const std::string& idols, const std::string& written, const std::string& folder) {
    const std::map<std::string, std::string> texts = ReadWritten(written);
    std::map<std::string, Line> lines;
    std::vector<SheetText> sheets;
    for (const TextLine& line : ReadLines(text)) {
        if (line.isIndented) {
            if (sheets.empty()) line.Fail("there is no sheet");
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
                notes.push_back({at, length * 0.92, 69 + float(line.Number(i + 1, "the pitch")), 0.85f, line.words[i]});
                at += length;
            }
        } else line.Fail("\"" + line.words[0] + "\" means nothing here");
    }

    std::vector<Speaker> speakers = ReadSpeakers(idols);
    const size_t idolCount = speakers.size();
    speakers.push_back(Navigator());
    std::vector<std::map<std::string, CueSheetFile::NewWave>> said(speakers.size());  // by line

    const auto speak = [&](size_t who) {
        const Speaker& speaker = speakers[who];
        for (const auto& [name, line] : lines) {
            said[who][name] = Say(line, speaker);
            said[who][name].Pack();
        }
        Babbler babbler(speaker);
        const auto write = [&](const SheetText& sheet, std::string_view place, const std::string& with) {
            if (!sheet.IsOf(place)) return;
            const std::string name = Strings::Replace(sheet.name, place, with);
            SheetMaker maker;
            for (const auto& [label, line] : sheet.cues) maker.Add(sheet.CueName(name, label, speaker.code), line, said[who][line]);
            for (auto cue = texts.lower_bound(name + "_"); sheet.isWritten && cue != texts.end() && cue->first.starts_with(name + "_"); ++cue) {
                std::string line;
                const CueSheetFile::NewWave& wave = babbler.Say(cue->second, line);
                maker.Add(cue->first, line, wave);
            }
            maker.Write(folder, name);
        };
        for (const SheetText& sheet : sheets) {
            write(sheet, who < idolCount ? "{idol}" : "{navi}", speaker.code);
            for (const std::string& card : speaker.cards) write(sheet, "{card}", card);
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
        for (const auto& [label, line] : sheet.cues) {
            if (sheet.cueName.find("{idol}") == std::string::npos) {
                const size_t at = label.find('@');
                const auto who = at == label.npos ? speakers.end() : std::ranges::find(speakers, label.substr(at + 1), &Speaker::code);
                const size_t speaker = who == speakers.end() ? idolCount : size_t(who - speakers.begin());
                maker.Add(sheet.CueName(sheet.name, label.substr(0, at), ""), line + speakers[speaker].code, said[speaker][line]);
                continue;
            }
            std::vector<const CueSheetFile::NewWave*> some;
            for (size_t who = 0; who < idolCount; ++who) {
                maker.Add(sheet.CueName(sheet.name, label, speakers[who].code), line + speakers[who].code, said[who][line]);
                if (who % 8 == 0) some.push_back(&said[who][line]);
            }
            maker.Add(sheet.CueName(sheet.name, label, "all"), line, Together(some));
        }
        maker.Write(folder, sheet.name);
    }
}

}  // namespace synth
