/*
 * Renders single notes of keyboard and mallet instruments. Piano, bell, music box and marimba add
 * up decaying partials in a Modes object and ring it; electric piano and organ run oscillators
 * sample by sample. Each sound then goes through Shape, which fades it after the note's length,
 * and is scaled by velocity. The table at the end gives Perform these functions under their score
 * names.
 */
#include "tools/synth/Instruments.h"
#include "tools/synth/Modes.h"

namespace tools::synth {

namespace {

Stereo Piano(const Note& note, int take) {
    const float base = Hertz(note.pitch);
    // Stiffness pushes high partials sharp, more so on high notes. At pitch 48, partial 10 lies at
    // 10 * sqrt(1.012), about 10.06 times the base.
    const float stiff = 0.00012f * std::exp2((note.pitch - 48) / 14);
    const float ring = std::clamp(11 * std::exp2(-(note.pitch - 40) / 17), 0.9f, 14.0f);
    // Partials fall off exponentially with their frequency, and this is the scale of that fall.
    // Velocity 1 gives 3100 plus the base, velocity 0.4 only 916 plus the base, so soft notes are
    // duller, not just quieter.
    const float bright = 500 + 2600 * note.velocity * note.velocity + base;
    const double length = std::min(note.length + 0.5, 5.0);
    Noise noise(uint32_t(note.pitch * 7) + take);
    Modes modes;
    for (int n = 1; n <= 22; ++n) {
        const float hertz = n * base * std::sqrt(1 + stiff * n * n);
        if (hertz > 11000) break;
        // The place of the hammer weakens partials near multiples of 7.4: n = 4 gets about 1.19, n
        // = 7 about 0.37. The 0.2 keeps them from vanishing.
        const float struck = 0.2f + std::fabs(std::sin(Pi * n / 7.4f));
        const float level = struck * std::exp(-hertz / bright) / std::pow(float(n), 0.45f);
        const float fade = ring / (1 + 0.22f * (n - 1));
        const float pan = std::clamp((note.pitch - 64) / 60 + 0.35f * noise.Next(), -0.7f, 0.7f);
        // Two slightly detuned strings: one fades fast, the other slowly.
        modes.Add(hertz * 0.99985f, level * 0.75f, fade * 0.4f, pan);
        modes.Add(hertz * 1.00022f, level * 0.4f, fade, -pan * 0.6f);
    }
    Stereo sound = modes.Ring(length);
    Filter knock(180 + base * 0.7f, 1.2f);
    // The knock of the hammer, mixed into the first 30 ms. It stays inside the sound, which lasts
    // at least half a second.
    for (int i = 0; i < Samples(0.03); ++i) {
        const float thump = knock.Band(noise.Next()) * std::exp(-i / 260.0f) * 0.35f * (0.3f + note.velocity);
        sound.Set(i, sound.At(i) + Both{thump, thump * 0.9f});
    }
    Shape(sound, note.length, note.pitch > 88 ? 1.0f : 0.22f, 0.001f);
    sound.Scale(0.5f * std::pow(note.velocity, 1.3f));
    return sound;
}

Stereo ElectricPiano(const Note& note, int) {
    const float base = Hertz(note.pitch);
    const float ring = std::clamp(5 * std::exp2(-(note.pitch - 48) / 22), 0.7f, 6.0f);
    Stereo sound = Silence(std::min(note.length + 0.35, 5.0));
    // Depth of the phase modulation, and so the brightness. It grows with the square of velocity
    // and shrinks from 1.6 times at pitch 48 to 0.6 times at pitch 96.
    const float punch = (0.5f + 2.2f * note.velocity * note.velocity) * std::clamp(1.6f - (note.pitch - 48) / 48, 0.35f, 1.6f);
    for (int side = 0; side < 2; ++side) {
        Oscillator carrier, modulator, tine;
        const float tuned = base * (side ? 1.0007f : 0.9993f);
        std::vector<float>& out = side ? sound.right : sound.left;
        float body = 1, bark = 1, ting = 1;
        // Factors per sample: after the given time a level has fallen to exp(-3), about 5%. The
        // bark fades in 28% of the body's time, so the tone starts rich and ends almost pure.
        const float bodyFade = std::exp(-3 / (ring * Rate)), barkFade = std::exp(-3 / (ring * 0.28f * Rate)),
                    tingFade = std::exp(-3 / (0.25f * Rate));
        for (float& sample : out) {
            const float bend = modulator.Sine(tuned) * punch * bark * 0.5f + 0.12f * body;
            const float phase = carrier.Phase();
            // Called only to move the phase on; the bent sine below is computed from the phase
            // read before.
            carrier.Sine(tuned);
            sample = std::sin(2 * Pi * phase + bend) * body + tine.Sine(std::min(tuned * 14.02f, 9000.0f)) * ting * 0.05f * note.velocity;
            body *= bodyFade;
            bark *= barkFade;
            ting *= tingFade;
        }
    }
    Shape(sound, note.length, 0.16f, 0.0015f);
    sound.Scale(0.42f * std::pow(note.velocity, 1.2f));
    return sound;
}

struct Partial {
    float ratio, level, seconds;
};
Stereo Struck(const Note& note, std::initializer_list<Partial> partials, float ring, float release, float level) {
    Modes modes;
    float pan = 0.25f;
    for (const Partial& partial : partials) {
        // The exponent grows with the ratio, so soft strokes lose their high partials first: at
        // velocity 0.5, ratio 1 keeps 76% and ratio 5.4 only 22%.
        modes.Add(Hertz(note.pitch) * partial.ratio, partial.level * std::pow(note.velocity, 0.4f * partial.ratio), partial.seconds * ring, pan);
        pan = -pan * 1.1f;
    }
    // The length comes from the ring, not from the note; the note's length only decides when Shape
    // starts to fade it.
    Stereo sound = modes.Ring(std::min<double>(ring * 1.1, 4));
    Shape(sound, note.length, release, 0.0006f);
    sound.Scale(level * std::pow(note.velocity, 1.2f));
    return sound;
}

Stereo Bell(const Note& note, int) {
    const float ring = std::clamp(2.6f * std::exp2(-(note.pitch - 72) / 30), 0.8f, 4.0f);
    return Struck(note, {{1, 1, 1}, {1.002f, 0.5f, 0.9f}, {2.76f, 0.45f, 0.45f}, {5.4f, 0.22f, 0.22f}, {8.93f, 0.12f, 0.1f}}, ring, 1.5f, 0.4f);
}

Stereo MusicBox(const Note& note, int) {
    return Struck(note, {{1, 1, 1}, {2.003f, 0.18f, 0.7f}, {3.01f, 0.3f, 0.4f}, {6.27f, 0.16f, 0.16f}, {9.7f, 0.1f, 0.06f}}, 1.8f, 0.9f, 0.4f);
}

Stereo Marimba(const Note& note, int) {
    const float ring = std::clamp(1.1f * std::exp2(-(note.pitch - 60) / 20), 0.25f, 1.8f);
    return Struck(note, {{1, 1, 1}, {3.94f, 0.32f, 0.3f}, {9.6f, 0.16f, 0.12f}, {0.997f, 0.3f, 0.8f}}, ring, 0.5f, 0.5f);
}

Stereo Organ(const Note& note, int) {
    static constexpr float bars[][2] = {{0.5f, 0.5f}, {1, 1}, {1.5f, 0.35f}, {2, 0.6f}, {3, 0.3f}, {4, 0.25f}, {6, 0.1f}, {8, 0.12f}};
    Stereo sound = Silence(note.length + 0.12);
    Oscillator wheel[8], lfo;
    for (size_t i = 0; i < sound.Size(); ++i) {
        const float sway = lfo.Sine(6.1f);
        float sum = 0;
        for (int k = 0; k < 8; ++k) sum += wheel[k].Sine(Hertz(note.pitch) * bars[k][0] * (1 + 0.0025f * sway)) * bars[k][1];
        // The same sway bends the pitch by 0.25% and moves the sound between the sides, as one
        // side gains what the other loses.
        sound.Set(i, sum * Both{1 + 0.25f * sway, 1 - 0.25f * sway} * 0.14f);
    }
    Shape(sound, note.length, 0.05f, 0.006f);
    sound.Scale(note.velocity);
    return sound;
}

constexpr Instrument keys[] = {{"piano", Piano},       {"epiano", ElectricPiano}, {"bell", Bell},
                               {"musicbox", MusicBox}, {"marimba", Marimba},      {"organ", Organ}};

}  // namespace

const std::span<const Instrument> Keys(keys);

}  // namespace tools::synth
