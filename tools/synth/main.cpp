// Makes the sounds of the game from their texts.
//
//   synth SHEET.sheet FILE.cue        writes the sheet, and its wave bank if it has one
//   synth --touch SHEET.sheet FOLDER  writes each cue as a file of its own, for the touch sounds
//   synth --listen SHEET.sheet FOLDER writes each cue as a WAV file, and prints measurements
//   synth --speech SPEECH.txt VOICES.txt IDOLS.json FOLDER TEXTS.txt...   writes what the idols say, a bundle folder for each sheet
//   synth --story NAME VOICES.txt FOLDER LINES.txt...   writes the voices of a story, and the movements of the lips
//   synth --sing SONG.score VOICES.txt FOLDER      writes the song's part "voice" as each idol sings it
//   synth --say TEXT VOICES.txt FOLDER             writes TEXT as each idol says it, as WAV files, and prints measurements
//   synth --times SONG.score          prints sections and notes with their seconds, for charts
#include <malloc.h>
#include <sndfile.h>
#ifdef __SSE__
#include <xmmintrin.h>
#endif

#include <cstdio>
#include <cstring>
#include <filesystem>

#include "engine/audio/WaveFile.h"
#include "tools/shared/WriteFile.h"
#include "tools/synth/Effects.h"
#include "tools/synth/Sheet.h"
#include "tools/synth/SongVoices.h"
#include "tools/synth/Speech.h"
#include "tools/synth/StoryVoices.h"

using namespace tools;

using namespace synth;

namespace {
void WriteWav(const std::string& path, const CueSheetFile::NewWave& wave) {
    SF_INFO info{};
    info.samplerate = Rate;
    info.channels = wave.channels;
    info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file) throw std::runtime_error(path + ": cannot be written");
    sf_write_float(file, wave.samples.data(), static_cast<sf_count_t>(wave.samples.size()));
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
    WriteWav(folder / (name + ".wav"), wave);
    Measure(name, wave);
}

void PrintTimes(const std::string& path) {
    const Score score(path);
    std::printf("tempo %g\nbeats %d\n", score.tempo, score.beats);
    for (const Score::Section& section : score.sections)
        std::printf("section %.4f %.4f %d %s\n", section.begin, section.end, section.bars, section.name.c_str());
    for (const Score::Player& player : score.players)
        for (const Note& note : player.notes)
            std::printf("note %.4f %.4f %s %g %.2f %s\n", note.at, note.length, player.name.c_str(), note.pitch, note.velocity, note.word.c_str());
}
}  // namespace

int main(int count, char** arguments) {
    // Keeps freed memory for reuse, as large sound buffers are allocated all the time.
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
#ifdef __SSE__
    _mm_setcsr(_mm_getcsr() | 0x8040);  // flush denormals to zero: they would make fading sounds slow to compute
#endif

    const std::vector<std::string> words(arguments + 1, arguments + count);
    try {
        if (words.size() == 2 && words[0] == "--times") {
            PrintTimes(words[1]);
        } else if (words.size() == 3 && (words[0] == "--touch" || words[0] == "--listen")) {
            const std::filesystem::path folder = words[2];
            std::filesystem::create_directories(folder);
            const Sheet sheet(words[1]);
            for (const Sheet::Sound& sound : sheet.Sounds()) {
                if (words[0] == "--touch") {
                    WriteFile(folder / (sound.name + ".flac"), AsText(WaveFile::Pack(sound.wave->samples, sound.wave->channels)));
                } else {
                    Listen(folder, sound.name, *sound.wave);
                }
            }
        } else if (words.size() > 5 && words[0] == "--speech") {
            WriteSpeech(words[1], words[2], words[3], words[4], {words.begin() + 5, words.end()});
        } else if (words.size() == 4 && words[0] == "--say") {
            std::filesystem::create_directories(words[3]);
            for (const Speaker& speaker : ReadVoices(words[2])) Listen(words[3], speaker.code, Say(Babble(words[1], speaker.lilt), speaker));
        } else if (words.size() == 4 && words[0] == "--sing") {
            WriteSongVoices(words[1], words[2], words[3]);
        } else if (words.size() > 4 && words[0] == "--story") {
            WriteStoryVoices(words[1], words[2], words[3], {words.begin() + 4, words.end()});
        } else if (words.size() == 2) {
            const Sheet sheet(words[0]);
            const CueSheetFile::Written files = sheet.Write();
            WriteFile(words[1], AsText(files.sheet));
            if (!files.bank.empty()) {
                std::string bank = words[1];
                bank.replace(bank.rfind(CueSheet::Extension), CueSheet::Extension.size(), CueSheet::BankExtension);
                WriteFile(bank, AsText(files.bank));
            }
            WriteDependencies(sheet.Files());
        } else {
            std::fprintf(stderr, "usage: synth SHEET.sheet FILE.cue\n"
                                 "       synth --touch | --listen SHEET.sheet FOLDER\n"
                                 "       synth --speech SPEECH.txt VOICES.txt IDOLS.json FOLDER TEXTS.txt...\n"
                                 "       synth --story NAME VOICES.txt FOLDER LINES.txt...\n"
                                 "       synth --sing SONG.score VOICES.txt FOLDER\n"
                                 "       synth --say TEXT VOICES.txt FOLDER\n"
                                 "       synth --times SONG.score\n");
            return 2;
        }
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
