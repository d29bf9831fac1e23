/*
 * Computes drum sounds sample by sample, from sines, filtered noise and ringing modes. Each
 * function returns a whole stereo sound for one hit; Kit finds it by the note's word, and Drum
 * passes on the velocity and the take. The take only changes the noise, so sounds without random
 * parts that depend on it, such as the kick and the toms, are the same in every take. Other code
 * gets at the kit through Drums and IsDrum.
 */
#include <map>

#include "tools/synth/Instruments.h"
#include "tools/synth/Modes.h"

namespace tools::synth {

namespace {

// Falls to about a hundredth after `seconds`, as exp(-4.6) is 0.01. The index has no sign: a
// negative one would wrap to a huge number and give silence, so callers check before they
// subtract.
float Fade(size_t i, float seconds) { return std::exp(-4.6f * float(i) / (seconds * Rate)); }

Stereo Kick(float v, int) {
    Stereo s = Silence(0.42);
    Oscillator body;
    Filter click(3200, 1);
    Noise noise(3);
    for (size_t i = 0; i < s.Size(); ++i) {
        // The pitch drops from 417 Hz at the first sample to about 93 Hz after 12 ms, and then
        // settles at 47 Hz. The fast drop gives the knock, the slower one the thump.
        const float hertz = 47 + 110 * Fade(i, 0.06f) + 260 * Fade(i, 0.012f);
        const float tone = Soften(1.9f * body.Sine(hertz) * Fade(i, 0.36f));
        s.left[i] = s.right[i] = (tone * 0.85f + click.Band(noise.Next()) * Fade(i, 0.009f) * 0.5f) * v;
    }
    return s;
}

Stereo Snare(float v, int take) {
    Stereo s = Silence(0.38);
    Oscillator low, high;
    // Each side has its own filters, since a filter carries its state from sample to sample. The
    // noise differs between the sides, while the skin is shared and stays in the middle.
    Filter wires[2] = {Filter(5200, 0.5f), Filter(5000, 0.5f)}, cut[2] = {Filter(900, 0.7f), Filter(900, 0.7f)};
    Noise noise(11 + take);
    for (size_t i = 0; i < s.Size(); ++i) {
        const float skin = low.Sine(178 + 60 * Fade(i, 0.02f)) * Fade(i, 0.14f) * 0.7f + high.Sine(331) * Fade(i, 0.09f) * 0.35f;
        // Velocity also scales the long part of the rattle, so a harder hit rings on longer and
        // isn't just louder.
        const float rattle = Fade(i, 0.05f) * 0.7f + Fade(i, 0.26f) * 0.5f * v;
        s.left[i] = Soften(1.3f * (skin + cut[0].High(wires[0].Band(noise.Next()) + 0.4f * noise.Next()) * rattle)) * v * 0.8f;
        s.right[i] = Soften(1.3f * (skin + cut[1].High(wires[1].Band(noise.Next()) + 0.4f * noise.Next()) * rattle)) * v * 0.8f;
    }
    return s;
}

Stereo Clap(float v, int take) {
    Stereo s = Silence(0.32);
    for (std::vector<float>* side : {&s.left, &s.right}) {
        Noise noise(take * 3 + (side == &s.left) + 21);
        Filter hands(1350, 1.2f), edge(2600, 0.8f);
        for (size_t i = 0; i < side->size(); ++i) {
            float level = 0;
            // Three short bursts, then a longer tail from 30 ms on. Taking the maximum instead of
            // the sum keeps the level from exceeding 1 where they overlap.
            for (const float at : {0.0f, 0.011f, 0.021f}) {
                const int past = int(i) - Samples(at + 0.002 * noise.Between(0, 0.01f));
                if (past >= 0) level = std::max(level, Fade(past, 0.012f));
            }
            const int past = int(i) - Samples(0.03);
            if (past >= 0) level = std::max(level, 0.8f * Fade(past, 0.17f));
            const float raw = noise.Next();
            (*side)[i] = (hands.Band(raw) + 0.45f * edge.Band(raw)) * level * v * 1.1f;
        }
    }
    return s;
}

// Cymbals: eight pulse waves without a common pitch. tight: the share of the seconds in which most of the sound fades; middle, lowCut: of the sound,
// in hertz; wash: how much it hisses
Stereo Metal(float v, int take, float seconds, float tight, float middle, float lowCut, float wash) {
    // The extra 15 percent lets the slow part of the sound fade to about 0.002 before the end, so
    // it doesn't click.
    Stereo s = Silence(seconds * 1.15);
    for (std::vector<float>* side : {&s.left, &s.right}) {
        const bool isLeft = side == &s.left;
        constexpr Lanes pitches{263, 400, 421, 474, 587, 845, 1013, 1321};
        Noise noise(take * 11 + isLeft + 40);
        Lanes phases, later;
        for (int k = 0; k < 8; ++k) {
            phases[k] = noise.Between(0, 1);
            // Starts half a cycle later, so that the difference of the two saws is a pulse of
            // equal halves. Both must be tuned alike at each sample to keep that distance.
            later[k] = std::fmod(phases[k] + 0.5f, 1.0f);
        }
        Saws<Lanes> down(phases), up(later);  // a pulse is the difference of two saws
        Filter band(middle, 0.6f), high(lowCut, 0.9f);
        for (size_t i = 0; i < side->size(); ++i) {
            // Random changes of pitch make the metal hiss instead of ring.
            const float hiss = noise.Next(), shaken = (isLeft ? 4.1f : 4.153f) * (1 + 0.35f * noise.Next());
            float sum = wash * 2.4f * hiss;
            up.Tune(pitches * shaken);
            down.Tune(pitches * shaken);
            const Lanes pulses = up.Next() - down.Next();
            for (int k = 0; k < 8; ++k) sum += pulses[k] * 0.35f;
            // For the hat, 60 percent of the level fades within 0.036 s and the rest within 0.06
            // s; for the crash, it is 0.69 s and 2.3 s.
            const float level = 0.6f * Fade(i, seconds * tight) + 0.4f * Fade(i, seconds);
            (*side)[i] = high.High(band.Band(sum)) * level * v * 0.55f;
        }
    }
    return s;
}

Stereo Tom(float v, float hertz, float pan) {
    Modes modes;
    // A drum skin's overtones aren't whole multiples of its pitch: for 196 Hz, they lie at about
    // 298 and 412 Hz.
    modes.Add(hertz, 1, 0.5f, pan);
    modes.Add(hertz * 1.52f, 0.4f, 0.25f, pan);
    modes.Add(hertz * 2.1f, 0.2f, 0.12f, pan);
    Stereo s = modes.Ring(0.6);
    Noise noise(5);
    Filter skin(hertz * 6, 0.8f);
    for (size_t i = 0; i < s.Size(); ++i) {
        const float hit = skin.Band(noise.Next()) * Fade(i, 0.025f) * 0.5f;
        s.left[i] = (s.left[i] + hit) * v * 0.75f;
        s.right[i] = (s.right[i] + hit) * v * 0.75f;
    }
    return s;
}

Stereo Shaker(float v, int take, float attack, float length, float hertz) {
    Stereo s = Silence(length * 1.5);
    Noise noise(take + 60);
    Filter left(hertz, 1.4f), right(hertz * 1.07f, 1.4f);
    for (size_t i = 0; i < s.Size(); ++i) {
        const float t = float(i) / Rate;
        // Rises in a straight line during the attack, then fades. The sound lasts 1.5 times
        // `length`, so the attack must stay below half of `length` for the fade to finish.
        const float level = (t < attack ? t / attack : Fade(i - Samples(attack), length)) * v * 0.5f;
        s.left[i] = left.Band(noise.Next()) * level;
        s.right[i] = right.Band(noise.Next()) * level;
    }
    return s;
}

Stereo Tambourine(float v, int take) {
    Modes modes;
    Noise noise(take + 70);
    // The take chooses the 24 jingles, so takes differ in pitch, level, length and place.
    for (int i = 0; i < 24; ++i) modes.Add(noise.Between(4200, 13500), noise.Between(0.02f, 0.12f), noise.Between(0.08f, 0.28f), noise.Next() * 0.6f);
    Stereo s = modes.Ring(0.3);
    s.Scale(v * 1.3f);
    return s;
}

Stereo Stick(float v) {
    Modes modes;
    for (auto [hertz, level] : {std::pair{1680.0f, 0.7f}, {2480, 0.5f}, {390, 0.35f}, {4100, 0.2f}}) modes.Add(hertz, level, 0.05f);
    Stereo s = modes.Ring(0.09);
    s.Scale(v * 0.7f);
    return s;
}

const std::map<std::string_view, Stereo (*)(float velocity, int take)> Kit{
    {"kick", Kick},
    {"snare", Snare},
    {"clap", Clap},
    {"hat", [](float v, int t) { return Metal(v, t, 0.06f, 0.6f, 9500, 6500, 0.35f); }},
    {"open", [](float v, int t) { return Metal(v, t, 0.36f, 0.5f, 9000, 6000, 0.4f); }},
    {"ride", [](float v, int t) { return Metal(v * 0.7f, t, 1.1f, 0.12f, 7200, 4200, 0.15f); }},
    {"crash", [](float v, int t) { return Metal(v, t, 2.3f, 0.3f, 6500, 2600, 0.6f); }},
    {"tomh", [](float v, int) { return Tom(v, 196, -0.4f); }},
    {"tomm", [](float v, int) { return Tom(v, 142, 0); }},
    {"toml", [](float v, int) { return Tom(v, 98, 0.4f); }},
    {"shaker", [](float v, int t) { return Shaker(v, t, 0.018f, 0.05f, 7000); }},
    {"tamb", Tambourine},
    {"stick", [](float v, int) { return Stick(v); }},
    {"snap", [](float v, int t) { return Shaker(v * 1.6f, t, 0.001f, 0.045f, 2300); }},
    {"brush", [](float v, int t) { return Shaker(v, t, 0.03f, 0.14f, 4200); }},
};

// A word that isn't in the kit makes at() throw; IsDrum tells beforehand.
Stereo Drum(const Note& note, int take) { return Kit.at(note.word)(note.velocity, take); }

constexpr Instrument drums[] = {{"drums", Drum}};

}  // namespace

const std::span<const Instrument> Drums(drums);
bool IsDrum(std::string_view name) { return Kit.contains(name); }

}  // namespace tools::synth
