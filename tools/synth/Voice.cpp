// A singer: a throat that hums, a mouth that shapes it, and consonants before the beat.
#include <array>
#include <map>

#include "tools/synth/Singer.h"

namespace synth {

namespace {
constexpr int Formants = 5;
// Resonances of the mouth: centre and width in hertz, with a relative level.
struct Mouth {
    std::array<float, Formants> hertz, level, width;
};

// An unknown vowel counts as 'a'. The table is static, so the reference stays valid.
const Mouth& Vowel(char vowel) {
    static const std::map<char, Mouth> all{
        {'a', {{880, 1380, 2900, 3900, 5100}, {1, 0.85f, 0.62f, 0.50f, 0.30f}, {110, 120, 170, 220, 350}}},
        {'e', {{520, 2080, 2900, 3800, 5100}, {1, 0.80f, 0.70f, 0.50f, 0.30f}, {95, 140, 180, 230, 350}}},
        {'i', {{330, 2450, 3150, 3950, 5100}, {1, 0.75f, 0.75f, 0.55f, 0.30f}, {85, 140, 180, 230, 350}}},
        {'o', {{540, 920, 2850, 3800, 5000}, {1, 0.85f, 0.42f, 0.36f, 0.18f}, {95, 110, 170, 220, 350}}},
        {'u', {{390, 1350, 2600, 3700, 5000}, {1, 0.62f, 0.40f, 0.34f, 0.18f}, {90, 130, 180, 220, 350}}},
        {'n', {{270, 1150, 2300, 3500, 5000}, {0.8f, 0.14f, 0.10f, 0.06f, 0.02f}, {100, 200, 300, 300, 350}}},
    };
    auto found = all.find(vowel);
    return found == all.end() ? all.at('a') : found->second;
}

// How a consonant is made: noise of a colour, a closed mouth that hums, or both.
struct Consonant {
    float seconds = 0;    // before the vowel
    float gap = 0;        // of these, silent ones at first
    float noise = 0, hertz = 3000, q = 1;
    float hum = 0;        // the voice goes on through it
    // 0 means that the mouth already has the shape of the vowel that follows.
    char from = 0;        // the mouth's shape it comes from
};
// An unknown consonant gets the empty entry, which takes no time and makes no sound. Syllables
// keep pointers into this table, so it must outlive them.
const Consonant& Before(const std::string& word) {
    static const std::map<std::string, Consonant> all{
        {"", {}},
        {"k", {0.055f, 0.032f, 0.9f, 2100, 1.2f}},   {"g", {0.045f, 0.015f, 0.4f, 1900, 1.2f, 0.25f}},
        {"s", {0.095f, 0, 0.55f, 7200, 1.1f}},       {"z", {0.07f, 0, 0.35f, 6800, 1.1f, 0.35f}},
        {"sh", {0.095f, 0, 0.7f, 3600, 1.0f}},       {"j", {0.06f, 0.012f, 0.45f, 3300, 1.0f, 0.25f}},
        {"ch", {0.075f, 0.028f, 0.8f, 3900, 1.0f}},  {"t", {0.045f, 0.03f, 0.9f, 4800, 0.8f}},
        {"ts", {0.08f, 0.028f, 0.6f, 7000, 1.0f}},   {"d", {0.035f, 0.01f, 0.3f, 3800, 0.9f, 0.25f, 'e'}},
        {"n", {0.06f, 0, 0, 3000, 1, 0.7f, 'n'}},    {"m", {0.065f, 0, 0, 3000, 1, 0.6f, 'n'}},
        {"h", {0.06f, 0, 0.3f, 1500, 0.6f}},         {"f", {0.07f, 0, 0.3f, 5200, 0.5f}},
        {"b", {0.035f, 0.012f, 0.25f, 700, 0.8f, 0.25f, 'u'}}, {"p", {0.045f, 0.032f, 0.6f, 900, 0.7f}},
        {"r", {0.03f, 0, 0, 3000, 1, 0.35f, 'e'}},   {"l", {0.045f, 0, 0, 3000, 1, 0.5f, 'u'}},
        {"y", {0.05f, 0, 0, 3000, 1, 0.7f, 'i'}},    {"w", {0.055f, 0, 0, 3000, 1, 0.65f, 'u'}},
    };
    auto found = all.find(word);
    return found == all.end() ? all.at("") : found->second;
}

struct Syllable {
    const Consonant* before;
    char vowel;
};
Syllable Read(const std::string& word) {
    // Only the first vowel counts, and what stands before it is the consonant. "kya" gives "ky",
    // which becomes "k" with the vowel 'a'; the "y" of "ya" stands alone and is kept.
    const size_t at = word.find_first_of("aeiou");
    // Without a vowel, "n" is hummed and anything else is sung as 'a', both without a consonant.
    if (at == std::string::npos) return {&Before(""), word == "n" ? 'n' : 'a'};
    std::string consonant = word.substr(0, at);
    if (consonant.size() > 1 && consonant.back() == 'y') consonant.pop_back();
    return {&Before(consonant), word[at]};
}

}  // namespace

std::vector<float> Sing(const Singer& singer, const Line& notes) {
    if (notes.empty()) return {};
    std::vector<float> out(Samples(notes.back().at + notes.back().length + 0.6));
    Noise noise(singer.seed);
    Oscillator throat;
    Filters<Lanes> tract;
    Lanes loud{};
    Filter soft(6500, 0.6f), edge(1500, 0.5f), hiss;
    Mouth mouth = Vowel('a');
    float pitch = notes.front().pitch, fresh = 1, level = 0, drift = 0, spoken = 0, spokenWanted = 0, sway = 0, hertz = 440;
    size_t index = 0;
    std::vector<Syllable> syllables;
    // Read in advance, because the length of the next note's consonant decides when the current
    // note has to give way.
    for (const Note& note : notes) syllables.push_back(Read(note.word));
    Syllable syllable = syllables.front();
    for (size_t i = 0; i < out.size(); ++i) {
        // A late singer's clock runs behind, which shifts all her notes, consonants included.
        const double time = static_cast<double>(i) / Rate - singer.late;
        // A note begins with its consonant, so that the vowel falls on the beat.
        while (index + 1 < notes.size()) {
            // A "k" takes 0.055 seconds, so a "ka" at 2.0 takes over at 1.945, even if the note
            // before it is still sounding.
            if (time < notes[index + 1].at - syllables[index + 1].before->seconds) break;
            syllable = syllables[++index];
            hiss.Set(syllable.before->hertz, syllable.before->q);
            // After a pause she starts 1.2 semitones too low and slides up. Otherwise the pitch
            // glides over from the last note.
            if (notes[index].at > notes[index - 1].at + notes[index - 1].length + 0.05) pitch = notes[index].pitch - 1.2f;
        }
        const Note& note = notes[index];
        const Consonant* before = syllable.before;
        const float sung = static_cast<float>(time - note.at);  // negative during the consonant
        const bool isBefore = sung < 0 && sung >= -before->seconds;
        float wanted = 0, noisy = 0;
        if (isBefore) {
            wanted = before->hum * note.velocity;
            // A "k" is silent for the first 0.032 of its 0.055 seconds; the noise bursts out in
            // the last 0.023.
            noisy = sung > before->gap - before->seconds ? before->noise : 0;
        } else if (sung >= 0 && sung < note.length) {
            // The vowel starts at full strength and settles towards 0.82 of it.
            if (i % 16 == 0) fresh = 0.82f + 0.18f * std::exp(-sung * 6);
            wanted = note.velocity * fresh;
        }
        // Nothing to hear until the next note.
        if (wanted == 0 && noisy == 0 && level < 1e-4f && spoken < 1e-4f) {
            // The output is already zero here, so skipping the sample saves the work of throat and
            // filters.
            level = spoken = spokenWanted = 0;
            continue;
        }
        // The voice rises faster than it fades, and during a consonant it fades five times as fast
        // as at a note's end, so that the last vowel doesn't cover the consonant.
        level += (wanted - level) * (wanted > level ? 0.0016f : isBefore ? 0.004f : 0.0008f);
        // Two smoothing steps in a row let the noise start and stop without a click.
        spokenWanted += (noisy - spokenWanted) * 0.01f;
        spoken += (spokenWanted - spoken) * 0.01f;

        pitch += (note.pitch - pitch) * 0.0013f;
        // A random walk that is pulled back to zero: the pitch wanders a little but never runs
        // away.
        drift += noise.Next() * 0.0009f - drift * 0.0004f;
        // The vibrato starts 0.26 seconds into the vowel and is full at 0.66, so short notes have
        // none.
        const float deep = singer.vibrato * std::clamp((sung - 0.26f) * 2.5f, 0.0f, 1.0f);
        if (i % 16 == 0) {
            // Only the fraction of the cycle goes into the sine, which keeps it exact late in a
            // song. The seed gives each singer a phase of her own.
            sway = std::sin(2 * Pi * static_cast<float>(std::fmod(time * singer.vibratoHertz + singer.seed * 0.37, 1.0)));
            hertz = Hertz(pitch + singer.detune + drift + deep * sway);
            const Mouth& shape = Vowel(isBefore && before->from ? before->from : syllable.vowel);
            // The mouth moves more than twice as fast during a consonant, as it has little time to
            // take its shape.
            const float quick = isBefore ? 0.05f : 0.022f;
            for (int k = 0; k < Formants; ++k) {
                // High notes are sung with an open mouth: its first colour rises to the second overtone, which makes
                // them ring rather than whistle.
                const float open = shape.hertz[0] > 450 ? std::min(hertz * 1.85f, 1250.0f) : hertz * 1.25f;
                // The first resonance is only ever raised. For 'a', a tone of 440 hertz asks for
                // 814 and leaves it at 880; one of 600 lifts it to 1110. The size of the singer
                // scales the others.
                const float target = k == 0 ? std::max(shape.hertz[0], open) : shape.hertz[k] * singer.size;
                mouth.hertz[k] += (target - mouth.hertz[k]) * quick;
                mouth.level[k] += (shape.level[k] - mouth.level[k]) * quick;
                tract.SetOne(k, mouth.hertz[k], mouth.hertz[k] / shape.width[k]);
                // Between two neighbouring resonances their filters are nearly opposite in phase.
                // The alternating sign makes them add up there instead of cancelling out.
                loud[k] = mouth.level[k] * (k % 2 ? -1 : 1);
            }
        }
        const float raw = throat.Saw(hertz);
        // Breath joins before the mouth, so it takes on the colour of the vowel. The vibrato also
        // sways the loudness a little.
        const float flow = soft.Low(raw + singer.edge * edge.High(raw)) * (1 + 0.06f * deep * sway) + singer.breath * noise.Next();
        const Lanes shaped = tract.Band(Lanes{} + flow) * loud;
        float sound = 0.06f * flow;
        for (int k = 0; k < Formants; ++k) sound += shaped[k];
        // The consonant's noise bypasses the mouth and the voice's level, so it is heard even
        // while the voice is silent.
        out[i] = sound * level + hiss.Band(noise.Next()) * spoken * note.velocity * 0.16f;
    }
    return out;
}

namespace tones {

namespace {
void Place(Stereo& all, const std::vector<float>& voice, float pan, float level) {
    if (all.Size() < voice.size()) all.Resize(voice.size());
    // Keeps the power equal across the pan: the middle gives 1 on both sides, and -0.55 gives
    // about 1.24 left and 0.67 right.
    const float left = std::sqrt((1 - pan) / 2) * 1.414f * level, right = std::sqrt((1 + pan) / 2) * 1.414f * level;
    for (size_t i = 0; i < voice.size(); ++i) {
        all.left[i] += voice[i] * left;
        all.right[i] += voice[i] * right;
    }
}
}  // namespace

// One in the middle, and the same singer twice more, quietly, at the sides.
Stereo Voice(const Line& notes) {
    Stereo all;
    // Different seeds, delays and sizes keep the three from merging into one voice.
    Place(all, Sing({.size = 1.04f, .seed = 3}, notes), 0, 0.6f);
    Place(all, Sing({.detune = 0.07f, .late = 0.012f, .breath = 0.1f, .size = 1.06f, .seed = 8}, notes), -0.55f, 0.2f);
    Place(all, Sing({.detune = -0.06f, .late = 0.017f, .breath = 0.1f, .size = 1.02f, .seed = 14}, notes), 0.55f, 0.2f);
    return all;
}

// Several singers of one line, spread out.
Stereo Chorus(const Line& notes) {
    Stereo all;
    // The four stand at -0.8, -0.27, 0.26 and 0.79.
    float pan = -0.8f;
    for (uint32_t i = 0; i < 4; ++i, pan += 0.53f)
        Place(all, Sing({.detune = 0.05f * (int(i % 3) - 1), .late = 0.006f * i, .breath = 0.14f, .vibrato = 0.2f, .size = 0.96f + 0.04f * i, .seed = 20 + i * 5}, notes), pan, 0.3f);
    return all;
}

}  // namespace tones

}  // namespace synth
