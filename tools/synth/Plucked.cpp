#include "tools/synth/Instruments.h"
#include "tools/synth/Modes.h"

namespace tools::synth {

namespace {

// A plucked string: a delay line that loses some treble at each round.
struct String {
    float ring = 4;       // seconds until it has faded, at middle c
    float bright = 0.5f;  // how much treble the pick makes, 0 to 1
    float damp = 0.25f;   // how much treble the string loses at each round, 0 to 0.5
    float place = 0.18f;  // where it is picked, as a share of its length
};

// How the string moves when it is picked: noise, without the overtones that rest at the place of the pick. delay: samples of one round
std::vector<float> Picked(const String& string, const Note& note, float hertz, int delay, uint32_t seed) {
    Noise noise(seed);
    std::vector<float> line(delay + 2);
    Filter pick(300 + 9000 * string.bright * (0.25f + 0.75f * note.velocity) + hertz, 0.6f);
    for (float& s : line) s = pick.Low(noise.Next());
    const int comb = std::max(1, int(delay * string.place));
    std::vector<float> excited(line);
    for (size_t i = 0; i < line.size(); ++i) excited[i] = line[i] - 0.8f * line[(i + line.size() - comb) % line.size()];
    float mean = 0;
    for (float s : excited) mean += s / excited.size();
    for (float& s : excited) s -= mean;
    return excited;
}

std::vector<float> PluckString(const String& string, const Note& note, double seconds, float cents, uint32_t seed) {
    const float hertz = Hertz(note.pitch + cents / 100);
    const float round = Rate / hertz - string.damp;  // in samples; the damping itself delays by that much
    const int delay = int(round);
    const float share = round - delay;
    const float ring = string.ring * std::exp2(-(note.pitch - 60) / 30);  // until the string has faded by 60 dB; high ones fade faster
    const float loss = std::exp(-6.9f / (ring * hertz));
    std::vector<float> line = Picked(string, note, hertz, delay, seed);
    std::vector<float> out(Samples(seconds));
    size_t at = 0;
    float last = 0;
    for (float& sample : out) {
        const float a = line[at], b = line[(at + 1) % line.size()];
        const float now = Mix(b, a, share);
        sample = now;
        const float lost = Mix(now, last, string.damp) * loss;
        last = now;
        line[at] = lost;
        at = (at + 1) % line.size();
    }
    return out;
}

// release: the seconds in which it fades after the note; body: how much its wood sounds along
Stereo Guitarlike(const String& string, const Note& note, int take, float release, float level, float body) {
    const double seconds = std::min(note.length + release * 1.5, 4.0);
    Stereo sound;
    const uint32_t seed = uint32_t(note.pitch * 31) + take * 977;
    sound.left = PluckString(string, note, seconds, -1.5f, seed);
    sound.right = PluckString(string, note, seconds, 1.5f, seed + 5);
    Filters<Both> air(105, 4), top(230, 3), high(70, 0.7f);
    for (size_t i = 0; i < sound.Size(); ++i) {
        const Both s = sound.At(i);
        sound.Set(i, high.High(s + body * (air.Band(s) + 0.7f * top.Band(s))));
    }
    Shape(sound, note.length, release, 0.0004f);
    sound.Scale(level * std::pow(note.velocity, 1.2f));
    return sound;
}

Stereo Guitar(const Note& note, int take) {
    return Guitarlike({.ring = 2.6f, .bright = 0.3f, .damp = 0.42f, .place = 0.27f}, note, take, 0.14f, 0.7f, 0.9f);
}
Stereo SteelGuitar(const Note& note, int take) {
    return Guitarlike({.ring = 3.6f, .bright = 0.75f, .damp = 0.28f, .place = 0.13f}, note, take, 0.12f, 0.55f, 0.7f);
}
Stereo Harp(const Note& note, int take) {
    return Guitarlike({.ring = 4.5f, .bright = 0.28f, .damp = 0.3f, .place = 0.45f}, note, take, 0.9f, 0.75f, 0.4f);
}

// The plain string; the part's option `drive` distorts it.
Stereo DriveGuitar(const Note& note, int take) {
    return Guitarlike({.ring = 7, .bright = 0.55f, .damp = 0.3f, .place = 0.12f}, note, take, 0.05f, 0.6f, 0.1f);
}

Stereo Bass(const Note& note, int take) {
    Stereo sound = Guitarlike({.ring = 5, .bright = 0.4f, .damp = 0.4f, .place = 0.2f}, note, take, 0.06f, 0.75f, 0);
    Oscillator deep;
    Envelope envelope(0.006f, 0.8f, 0.55f, 0.05f, note.length);
    for (size_t i = 0; i < sound.Size(); ++i) {
        const float body = deep.Sine(Hertz(note.pitch)) * envelope.Next() * 0.3f * note.velocity;
        const float middle = (sound.left[i] + sound.right[i]) * 0.5f;
        sound.left[i] = sound.right[i] = Soften(2.2f * (middle + body)) * 0.7f;
    }
    return sound;
}

Stereo SynthBass(const Note& note, int) {
    Stereo sound = Silence(note.length + 0.1);
    Oscillator saw, square(0.25f), sub;
    Filter low;
    Envelope level(0.003f, 0.5f, 0.75f, 0.04f, note.length), open(0.002f, 0.18f, 0.18f, 0.05f, note.length);
    const float hertz = Hertz(note.pitch);
    for (size_t i = 0; i < sound.Size(); ++i) {
        const float opened = open.Next();
        if (i % 8 == 0) low.Set(120 + hertz * 1.5f + 2600 * opened * note.velocity, 1.3f);
        const float raw = saw.Saw(hertz) * 0.6f + square.Pulse(hertz * 1.003f, 0.4f) * 0.35f;
        sound.left[i] = sound.right[i] = Soften((low.Low(raw) + sub.Sine(hertz) * 0.55f) * 1.3f) * level.Next() * 0.6f * note.velocity;
    }
    return sound;
}

// A short bright synthesiser tone.
Stereo Pluck(const Note& note, int take) {
    Stereo sound = Silence(std::min<double>(note.length, 0.5) + 0.45);
    for (int side = 0; side < 2; ++side) {
        Noise noise(take * 5 + side + 3);
        Oscillator a(noise.Between(0, 1)), b(noise.Between(0, 1)), c(noise.Between(0, 1));
        Filter low;
        Envelope level(0.002f, 0.4f, 0.12f, 0.3f, note.length), open(0.001f, 0.14f, 0.05f, 0.2f, note.length);
        const float hertz = Hertz(note.pitch);
        std::vector<float>& out = side ? sound.right : sound.left;
        for (size_t i = 0; i < out.size(); ++i) {
            const float opened = open.Next();
            if (i % 8 == 0) low.Set(300 + hertz + 6500 * opened * note.velocity, 1.1f);
            out[i] = low.Low(a.Saw(hertz * 1.004f) + b.Saw(hertz * 0.9965f) + 0.6f * c.Pulse(hertz, 0.3f)) * level.Next() * 0.22f * note.velocity;
        }
    }
    return sound;
}

constexpr Instrument plucked[] = {{"guitar", Guitar}, {"steel", SteelGuitar},   {"drive", DriveGuitar}, {"harp", Harp},
                                  {"bass", Bass},     {"synthbass", SynthBass}, {"pluck", Pluck}};

}  // namespace

const std::span<const Instrument> Plucked(plucked);

}  // namespace tools::synth
