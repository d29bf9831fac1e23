// Synthesises the sounds of the game from their texts.
#include <sndfile.h>

#include <cstdio>
#include <filesystem>

#include "engine/audio/WaveFile.h"
#include "tools/shared/Commands.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"
#include "tools/synth/Effects.h"
#include "tools/synth/Prepare.h"
#include "tools/synth/Score.h"
#include "tools/synth/Sheet.h"
#include "tools/synth/Speech.h"
#include "tools/synth/Voices.h"

using namespace tools;
using namespace tools::synth;

namespace {
void WriteWav(const std::string& path, const CueSheetFile::NewWave& wave) {
    SF_INFO info{};
    info.samplerate = Rate;
    info.channels = wave.channels;
    info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file) throw std::runtime_error(path + ": cannot be written");
    sf_write_float(file, wave.samples.data(), sf_count_t(wave.samples.size()));
    sf_close(file);
}

// Prints seconds, loudness, peak, longest silence, correlation of the two channels, and the power in each frequency band.
void Measure(const std::string& name, const CueSheetFile::NewWave& wave) {
    Stereo sound;
    for (size_t i = 0; i < wave.samples.size(); i += wave.channels) {
        sound.left.push_back(wave.samples[i]);
        sound.right.push_back(wave.samples[i + wave.channels - 1]);
    }
    double both = 0, left = 1e-12, right = 1e-12;
    int silent = 0, longest = 0;
    for (size_t i = 0; i < sound.Size(); ++i) {
        const float l = sound.left[i], r = sound.right[i];
        both += l * r;
        left += l * l;
        right += r * r;
        silent = std::max(std::fabs(l), std::fabs(r)) < 0.001f ? silent + 1 : 0;
        longest = std::max(longest, silent);
    }
    std::printf("%-28s %6.2f s  loud %6.1f  peak %5.1f  silent %.2f  sides %4.2f  bands", name.c_str(), double(sound.Size()) / Rate,
                effects::Loudness(sound), 20 * std::log10(effects::Peak(sound) + 1e-9), double(longest) / Rate, both / std::sqrt(left * right));
    for (const float hertz : {60.0f, 125.0f, 250.0f, 500.0f, 1000.0f, 2000.0f, 4000.0f, 8000.0f, 14000.0f}) {
        Filter band(hertz, 1.2f);
        double power = 0;
        for (size_t i = 0; i < sound.Size(); ++i) {
            const double x = band.Band((sound.left[i] + sound.right[i]) / 2);
            power += x * x;
        }
        std::printf(" %4.0f", 10 * std::log10(power / sound.Size() + 1e-12));
    }
    std::printf("\n");
}

void Listen(const std::filesystem::path& folder, const std::string& name, const CueSheetFile::NewWave& wave) {
    std::filesystem::create_directories(folder);
    WriteWav(folder / (name + ".wav"), wave);
    Measure(name, wave);
}

void PrintTimes(const std::string& path) {
    const Score score(path);
    std::printf("tempo %g\nbeats %d\n", score.tempo, score.beats);
    for (const Score::Section& section : score.sections)
        std::printf("section %.4f %.4f %d %s\n", section.begin, section.end, section.bars, section.name.c_str());
    for (const Score::Part& part : score.parts)
        for (const Note& note : part.notes)
            std::printf("note %.4f %.4f %s %g %.2f %s\n", note.at, note.length, part.name.c_str(), note.pitch, note.velocity, note.word.c_str());
}

void EachSound(const Sheet& sheet, const std::function<void(const std::string& name, const CueSheetFile::NewWave&)>& use) {
    for (const Cue& cue : sheet.cues)
        for (const CueTrack& track : cue.tracks) {
            CueSheetFile::NewWave wave = sheet.waves[track.wave];
            for (float& sample : wave.samples) sample *= cue.volume;
            use(cue.name + (&track == &cue.tracks[0] ? "" : "." + track.in.front()), wave);
        }
}

void WriteTouches(const std::string& text, const std::string& folder) {
    EachSound(Sheet(text), [&](const std::string& name, const CueSheetFile::NewWave& wave) {
        WriteFile(folder + "/" + name + ".flac", AsText(WaveFile::Pack(wave.samples, wave.channels)));
    });
}

void ListenToSheet(const std::string& text, const std::string& folder) {
    EachSound(Sheet(text), [&](const std::string& name, const CueSheetFile::NewWave& wave) { Listen(folder, name, wave); });
}

void ListenToSpeech(const std::string& text, const std::string& voices, const std::string& folder) {
    for (const Speaker& speaker : ReadVoices(voices)) Listen(folder, speaker.code, Say(Babble(text, speaker.lilt), speaker));
}

void WriteSheet(const std::string& text, const std::string& file) {
    const Sheet sheet(text);
    const CueSheetFile::Written files = CueSheetFile::Write(sheet.cues, sheet.waves);
    WriteFile(file, AsText(files.sheet));
    if (!files.bank.empty()) {
        std::string bank = file;
        bank.replace(bank.rfind(CueSheet::Extension), CueSheet::Extension.size(), CueSheet::BankExtension);
        WriteFile(bank, AsText(files.bank));
    }
}

// A mix is used as it is written.
void WriteBuiltIn(const std::string& texts, const std::filesystem::path& output) {
    for (const std::filesystem::path text : ListFolder(texts))
        if (text.extension() == ".mix") WriteFile(output / text.filename(), ReadText(text));
        else if (text.extension() == ".sheet") WriteSheet(text, output / text.stem().concat(".cue"));
}

const std::vector<Command> Commands{
    {"--times", "SONG.score", "prints sections and notes with their seconds, for charts", [](auto& words) { PrintTimes(words[0]); }},
    {"--listen", "SHEET.sheet FOLDER", "each cue as a WAV file, with measurements", [](auto& words) { ListenToSheet(words[0], words[1]); }},
    {"--say", "TEXT VOICES.txt FOLDER", "TEXT as each idol says it, as WAV files with measurements",
     [](auto& words) { ListenToSpeech(words[0], words[1], words[2]); }},
    {"--builtin", "FOLDER OUTPUT", "the cue sheets and the mix that ship with the program", [](auto& words) { WriteBuiltIn(words[0], words[1]); }},
    {"--touch", "SHEET.sheet FOLDER", "each cue as a file of its own, for the touch sounds", [](auto& words) { WriteTouches(words[0], words[1]); }},
    {"--speech", "SPEECH.txt VOICES.txt IDOLS.json BUNDLES TEXTS.txt...", "what the idols say outside of stories",
     [](auto& words) { WriteIdolVoices(words[0], words[1], words[2], words[3], {words.begin() + 4, words.end()}); }},
    {"--sing", "SONG.score VOICES.txt BUNDLES", "the song's part \"voice\" as each idol sings it",
     [](auto& words) { WriteSongVoices(words[0], words[1], words[2]); }},
    {"", "SHEET.sheet FILE", "the cue sheet, and its wave bank if it has one", [](auto& words) { WriteSheet(words[0], words[1]); }}};

}  // namespace

int main(int count, char** arguments) {
    Prepare();
    return RunCommand(Commands, count, arguments);
}
