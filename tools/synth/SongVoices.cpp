/*
 * Renders a score's part "voice" once for each idol and stores every recording as a sheet with a
 * single cue. The idols are sung in groups that fill the singer's lanes, and groups run in
 * parallel; each voice then passes the part's effects and is written as mono. The voices of the
 * twins are also kept aside, and their duet is mixed after all groups are done.
 */
#include <algorithm>
#include <array>
#include <filesystem>

#include "sound/IdolCodes.h"
#include "tools/shared/Parallel.h"
#include "tools/synth/Effects.h"
#include "tools/synth/Score.h"
#include "tools/synth/Singer.h"
#include "tools/synth/Speech.h"
#include "tools/synth/Voices.h"

namespace tools::synth {

using Ovra::TwinA, Ovra::TwinB;

namespace {

constexpr float Loud = -16, Peak = -8;

// An idol sings with her speaking voice. Detuning, delay and vibrato are spread evenly, so that neighbours in the list differ in all three.
Singer SingerOf(Singer throat, size_t number) {
    // The fractional part of multiples of a fixed step: 0.303, 0.606, 0.908, 0.211 and so on. Each
    // property has its own step, so the values don't rise and fall together.
    const auto share = [&](double step) { return float(std::fmod(double(number + 1) * step, 1.0)); };
    throat.detune = (share(0.302776) - 0.5f) * 0.08f;
    // Below 0.014 seconds, which fits into the spare time that SungLength() leaves.
    throat.late = share(0.541381) * 0.014f;
    throat.vibrato = 0.1f + 0.4f * share(0.236068);
    throat.vibratoHertz = 4.9f + 1.5f * share(0.872983);
    throat.seed = uint32_t(100 + number * 7);
    return throat;
}

// Adds the part's filters, compression, echo and room. The voice stays in the middle.
std::vector<float> Record(const Score& score, const Score::Part& part, const std::vector<float>& sung) {
    Stereo sound;
    sound.Reserve(double(sung.size()) / Rate + 10);
    sound.left.assign(sung.begin(), sung.end());
    sound.right.assign(sung.begin(), sung.end());
    effects::Cut(sound, part.lowCut, part.highCut);
    effects::Shelf(sound, 3500, part.bright + 2);
    effects::Compress(sound, part.even);
    // Echo and room both read this copy. Otherwise the room would also reverberate the echoes.
    const Stereo dry = sound;
    effects::Echo(dry, 60 / score.tempo * score.echoBeats, 0.32f, sound, part.echo);
    effects::Reverberate(dry, score.roomSeconds, score.roomBright, sound, part.room);
    effects::Limit(sound, Db(Loud - effects::Loudness(sound)), Peak);
    effects::Trim(sound);
    effects::FadeEnd(sound, 0.2);
    // The effects work in stereo, so both sides are averaged into the left one, which is then
    // returned.
    for (size_t i = 0; i < sound.Size(); ++i) sound.left[i] = (sound.left[i] + sound.right[i]) / 2;
    return std::move(sound.left);
}

void Write(const std::string& bundles, const std::string& name, std::vector<float> sung) {
    const Cue cue{.id = 0, .name = name, .categories = {"vocal_option", "vocal_prog"}, .tracks = {{.wave = 0}}};
    const CueSheetFile::NewWave wave{.samples = std::move(sung), .channels = 1, .compressed = true, .quality = 0.28};
    WriteCues(bundles, name, {cue}, {&wave, 1});
}

}  // namespace

void WriteSongVoices(const std::string& file, const std::string& voices, const std::string& bundles) {
    const Score score(file);
    const auto part = std::ranges::find(score.parts, "voice", &Score::Part::name);
    if (part == score.parts.end()) throw std::runtime_error(file + ": no part \"voice\" to sing, which kind 3 in server/songs.json asks for");
    const std::string song = "song3_" + std::filesystem::path(file).stem().string() + "_";

    std::vector<Speaker> speakers = ReadVoices(voices);
    // This must come before the grouping, since an idol's place in the list decides both her lane
    // and her detuning.
    std::erase_if(speakers, [](const Speaker& speaker) { return speaker.code == Ovra::NaviIdolCode; });
    std::array<std::vector<float>, 2> twins;
    // Rounded up, so that a last group may be smaller: 9 speakers make 3 groups.
    InParallel((speakers.size() + MostSingers - 1) / MostSingers, 4, [&](size_t group) {
        const size_t first = group * MostSingers;
        std::vector<Singer> singers;
        for (size_t who = first; who < std::min(first + MostSingers, speakers.size()); ++who) singers.push_back(SingerOf(speakers[who].throat, who));
        // Zeros, because Sing() skips silent pieces.
        std::vector<std::vector<float>> sung(singers.size(), std::vector<float>(SungLength(part->notes)));
        Sing(singers, part->notes, [&](size_t who, size_t place, std::span<const float> piece) { std::ranges::copy(piece, &sung[who][place]); });
        for (size_t k = 0; k < sung.size(); ++k) {
            const std::string& code = speakers[first + k].code;
            // The twins may be in different groups, but each has her own element, so no lock is
            // needed. TwinA is heard only in the duet.
            if (code == TwinA || code == TwinB) twins[code == TwinB] = sung[k];
            if (code != TwinA) Write(bundles, song + code, Record(score, *part, sung[k]));
        }
    });
    // Makes room for the second voice in case the list has no first one.
    twins[0].resize(std::max(twins[0].size(), twins[1].size()));
    for (size_t i = 0; i < twins[1].size(); ++i) twins[0][i] += twins[1][i];
    Write(bundles, song + std::string(Ovra::TwinDuet), Record(score, *part, twins[0]));
}

}  // namespace tools::synth
