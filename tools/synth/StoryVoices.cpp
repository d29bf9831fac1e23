/*
 * Turns the written lines of a story into babbled speech and writes two bundles: a cue sheet with
 * the sounds and a JSON part with the mouth movements. WriteStoryVoices takes each line through
 * Babble and Say, and the one wave feeds both the sheet and Lips, so that mouth and sound agree.
 */
#include <algorithm>
#include <cmath>

#include "tools/shared/WriteJson.h"
#include "tools/synth/Speech.h"
#include "tools/synth/Voices.h"

namespace tools::synth {

// How far the mouth is open, 60 times a second: it follows her loudness, compared with what is usual in the line.
static JsonList Lips(const CueSheetFile::NewWave& wave) {
    constexpr int frame = 800;  // samples
    std::vector<float> loudness;
    for (size_t from = 0; from < wave.samples.size(); from += frame) {
        const size_t end = std::min(from + frame, wave.samples.size());
        double power = 0;
        for (size_t i = from; i < end; ++i) power += double(wave.samples[i]) * wave.samples[i];
        loudness.push_back(float(std::sqrt(power / double(end - from))));
    }
    // The tiny start values keep the division below defined for an empty or silent wave.
    float sum = 1e-5f, squares = 1e-10f;
    for (const float one : loudness) {
        sum += one;
        squares += one * one;
    }
    const float usual = squares / sum;  // the mean, weighted by loudness so that pauses hardly count
    JsonList list;
    // The mouth stays shut below about 0.3 of the usual loudness. At the usual loudness it gets
    // 0.55 * 0.95 = 0.5225, before rounding.
    for (size_t i = 0; i < loudness.size(); ++i)
        list.Add({{"t", i}, {"v", Rounded(0.55f * std::clamp(loudness[i] / usual * 1.35f - 0.4f, 0.0f, 1.0f), 100.0f)}});
    return list;
}

void WriteStoryVoices(const std::string& name, const std::string& voices, const std::string& bundles, const std::vector<SpokenLine>& lines) {
    const std::vector<Speaker> speakers = ReadVoices(voices);
    VoiceSheet sheet;
    JsonList lips;
    for (const SpokenLine& line : lines) {
        const auto speaker = std::ranges::find(speakers, line.speaker, &Speaker::code);
        // A speaker without an entry gets the default voice.
        const Speaker who = speaker == speakers.end() ? Speaker{.code = line.speaker} : *speaker;
        const Notes notes = Babble(line.text, who.lilt);
        // A text without syllables gets neither a cue nor lips.
        if (notes.empty()) continue;
        const CueSheetFile::NewWave wave = Say(notes, who);
        sheet.Add(line.cue, line.cue, wave);
        lips.Add({{"TextId", line.cue}, {"List", Lips(wave)}});
    }
    sheet.Write(bundles, name);
    WriteFile(bundles + "/cvault_" + name + ".json.engine3d/cvault_" + name + ".json", JsonPart{{"Header", name}, {"Body", lips}});
}

}  // namespace tools::synth
