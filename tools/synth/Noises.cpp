// Sound effects, and the sounds of places and crowds.
#include "tools/synth/Instruments.h"
#include "tools/synth/Modes.h"

namespace tools::synth {

namespace {

// Position within the sound, from 0 to just below 1.
float Share(size_t i, const Stereo& s) { return float(i) / s.Size(); }

// Air that rushes past. The note's pitch sets the frequency of the noise, its glide how far this frequency moves.
Stereo Swish(const Note& note, int take) {
    Stereo s = Silence(note.length);
    for (std::vector<float>* side : {&s.left, &s.right}) {
        // Two seeds per take, one for each side: take 0 uses 90 and 91, take 1 uses 92 and 93.
        // Different noise on the two sides makes the sound wide.
        Noise noise(take * 2 + (side == &s.left) + 90);
        Filter band;
        for (size_t i = 0; i < side->size(); ++i) {
            const float share = Share(i, s);
            // Retuning every 16th sample saves work and is still smooth to the ear. Index 0 is
            // among them, so the filter is tuned before its first use.
            if (i % 16 == 0) band.Set(Hertz(note.pitch + 24 + note.glide * share), 1.6f);
            // Zero at the start and near zero at the end. The peak comes where share^0.6 is 0.5,
            // at about 31% of the length.
            const float swell = std::sin(Pi * std::pow(share, 0.6f));
            (*side)[i] = band.Band(noise.Next()) * swell * swell * note.velocity * 0.9f;
        }
    }
    return s;
}

Stereo Riser(const Note& note, int take) {
    // The glide is fixed at 30 semitones here; the note's own glide has no effect on a riser.
    Stereo s = Swish({.length = note.length, .pitch = note.pitch, .velocity = note.velocity * 0.6f, .glide = 30}, take);
    Oscillator a, b(0.5f);
    for (size_t i = 0; i < s.Size(); ++i) {
        const float share = Share(i, s), hertz = Hertz(note.pitch + 24 * share);
        // Grows with the square of the time, then drops to zero within the last sixtieth of the
        // length, so that the saws don't end in a click.
        const float level = share * share * note.velocity * 0.12f * std::min(1.0f, (1 - share) * 60);
        s.Set(i, s.At(i) * share + Both{a.Saw(hertz), b.Saw(hertz * 1.006f)} * level);
    }
    return s;
}

// Tiny bells in quick succession.
Stereo Spark(const Note& note, int take) {
    // Starts empty: Add lengthens it as needed, so the last bells can ring on beyond the note's
    // length.
    Stereo s;
    Noise noise(take + 7);
    // A major chord over two octaves, so that random picks still sound in tune together. The `% 7`
    // below must match the number of entries.
    static constexpr int steps[] = {0, 4, 7, 12, 16, 19, 24};
    // About 22 bells a second, but at least 3: a note of 0.5 seconds gets 11, one of 0.1 seconds
    // gets 3.
    const int count = std::max(3, int(note.length * 22));
    for (int i = 0; i < count; ++i) {
        Modes modes;
        const float hertz = Hertz(note.pitch + 12 + steps[noise.Bits() % 7] + note.glide * i / count);
        modes.Add(hertz, 1, 0.5f, noise.Next() * 0.8f);
        modes.Add(hertz * 2.76f, 0.3f, 0.2f, noise.Next() * 0.8f);
        Stereo one = modes.Ring(0.5);
        const float level = note.velocity * noise.Between(0.06f, 0.2f);
        s.Add(one, Samples(note.length * i / count + noise.Between(0, 0.02f)), Both{level, level});
    }
    return s;
}

// A soft electronic tone.
Stereo Blip(const Note& note, int) {
    Stereo s = Silence(note.length + 0.06);
    Oscillator tone, over;
    for (size_t i = 0; i < s.Size(); ++i) {
        // Stays at 1 in the 0.06 seconds after the note, so pitch and level hold still there while
        // Shape fades the tone.
        const float share = std::min(1.0f, float(i / (note.length * Rate)));
        const float hertz = Hertz(note.pitch + note.glide * share);
        s.left[i] = s.right[i] = (tone.Sine(hertz) + 0.22f * over.Sine(hertz * 2) + 0.08f * over.Sine(0)) * std::exp(-3.2f * share);
    }
    Shape(s, note.length, 0.04f, 0.0015f);
    s.Scale(note.velocity * 0.5f);
    return s;
}

Stereo Buzz(const Note& note, int) {
    Stereo s = Silence(note.length + 0.05);
    Oscillator a, b(0.3f);
    Filters<Both> low(1500, 0.8f);
    for (size_t i = 0; i < s.Size(); ++i) {
        const float hertz = Hertz(note.pitch + note.glide * std::min(1.0f, float(i / (note.length * Rate))));
        // The second pulse is 1.1% higher, which makes the two beat against each other: at 200 Hz
        // about 2.2 times a second.
        const float raw = a.Pulse(hertz, 0.4f) + b.Pulse(hertz * 1.011f, 0.5f);
        s.Set(i, low.Low(Both{raw, raw}) * 0.25f);
    }
    Shape(s, note.length, 0.03f, 0.003f);
    s.Scale(note.velocity);
    return s;
}

// A short call on a vowel, by one of many people.
void Call(Stereo& all, Noise& noise, double at, float length, float pitch, float rise, float level) {
    // Every random property comes from the caller's generator, so successive calls differ, while
    // the same seed gives the same crowd again. An added or removed draw changes all the calls
    // after it.
    Oscillator throat(noise.Between(0, 1));
    const bool isOpen = noise.Bits() & 1;
    // Three resonances turn the saw into a vowel. The second one decides which: low for an open
    // vowel, high for a closed one.
    Filter first(noise.Between(600, 950), 5), second(isOpen ? noise.Between(1150, 1500) : noise.Between(1900, 2400), 7), third(2900, 6);
    const Both sides = Panned(noise.Next() * 0.9f, level);
    const float bend = noise.Between(-1, 2);
    // `at` must not be negative, because the position is unsigned.
    const size_t begin = Samples(at), count = Samples(length);
    // A call that runs past the end of `all` is cut off; one that begins behind it adds nothing.
    for (size_t i = 0; i < count && begin + i < all.Size(); ++i) {
        const float share = float(i) / count;
        // The pitch rises by `rise` until a quarter of the call, where sqrt(share) is 0.5, and
        // then falls back. `bend` adds a steady drift on top, up or down.
        const float hertz = Hertz(pitch + rise * std::sin(Pi * std::sqrt(share)) + bend * share);
        const float raw = throat.Saw(hertz) + 0.25f * noise.Next();
        // Full after a ninth of the call, and fading over its last quarter.
        const float swell = std::min(1.0f, share * 9) * std::min(1.0f, (1 - share) * 4);
        const float sound = (first.Band(raw) + 0.7f * second.Band(raw) + 0.35f * third.Band(raw)) * swell;
        all.Set(begin + i, all.At(begin + i) + sound * sides);
    }
}

// Adds the blurred noise of a crowd to what is already in `s`. Crowd and Shout lay it under their
// single calls.
void Murmur(Stereo& s, uint32_t seed, float level) {
    for (std::vector<float>* side : {&s.left, &s.right}) {
        Noise noise(seed + (side == &s.left));
        Filter body(850, 0.7f), air(2700, 0.6f);
        float swell = 1;
        for (float& x : *side) {
            // The loudness wanders at random. The small pull towards 1 keeps it from drifting away
            // over a long sound.
            swell += noise.Next() * 0.002f + (1 - swell) * 0.00005f;
            const float raw = noise.Next();
            x += (body.Band(raw) + 0.45f * air.Band(raw)) * level * swell;
        }
    }
}

// A cheering hall. It grows louder with a positive glide, softer with a negative one.
Stereo Crowd(const Note& note, int take) {
    Stereo s = Silence(note.length);
    Murmur(s, 300 + take, 0.2f);
    Noise noise(400 + take);
    const int calls = int(note.length * 46);
    for (int i = 0; i < calls; ++i) {
        const float length = noise.Between(0.35f, 1.3f);
        // Adding 0.2 to a range that begins at -0.2 keeps the start from being negative, as Call
        // needs.
        Call(s, noise, noise.Between(-0.2f, float(note.length)) + 0.2, length, note.pitch + noise.Between(-9, 12), noise.Between(1, 7), 0.09f);
    }
    for (size_t i = 0; i < s.Size(); ++i) {
        const float share = Share(i, s);
        // Only the sign of the glide counts: any positive value goes from 25% to 100%, any
        // negative one from 100% to 25%.
        s.Scale(i, note.velocity * (note.glide > 0 ? 0.25f + 0.75f * share : note.glide < 0 ? 1 - 0.75f * share : 1));
    }
    return s;
}

// A short shout of many people at once.
Stereo Shout(const Note& note, int take) {
    Stereo s = Silence(note.length + 0.5);
    Noise noise(500 + take);
    // 60 voices start within 70 ms of each other, close enough to be heard as one shout. The
    // note's glide is the rise of each voice.
    for (int i = 0; i < 60; ++i)
        Call(s, noise, noise.Between(0, 0.07f), float(note.length) * noise.Between(0.8f, 1.15f), note.pitch + noise.Between(-7, 10), note.glide,
             0.1f);
    Murmur(s, 520 + take, 0.1f);
    for (size_t i = 0; i < s.Size(); ++i) {
        const float t = float(i) / Rate;
        // Opens within a sixtieth of a second. Until the note's end the exponential is above 1 and
        // is capped; in the half second after it, it falls to exp(-4.5), about 1%.
        s.Scale(i, note.velocity * std::min(1.0f, t * 60) * std::min(1.0f, std::exp(-(t - float(note.length)) * 9)));
    }
    return s;
}

Stereo Applause(const Note& note, int take) {
    Stereo s = Silence(note.length);
    Noise noise(600 + take);
    // Each person's clap has its own sound, place and speed.
    for (int person = 0; person < 70; ++person) {
        const float pan = noise.Next() * 0.95f, level = noise.Between(0.06f, 0.22f) * note.velocity;
        Stereo clap = Silence(0.03);
        Filter hands(noise.Between(900, 2300), 1.5f);
        // One clap is rendered per person and then repeated. It fades by a factor of e every 5 ms,
        // so at its end after 30 ms about 0.25% is left.
        for (size_t i = 0; i < clap.Size(); ++i) clap.left[i] = clap.right[i] = hands.Band(noise.Next()) * std::exp(-float(i) / (0.005f * Rate)) * 2;
        const float pace = noise.Between(0.17f, 0.27f);
        // Each gap varies by up to 10%, so nobody claps like a machine: a pace of 0.2 gives gaps
        // from 0.18 to 0.22 seconds. The last clap starts early enough to fit.
        for (double at = noise.Between(0, 0.3f); at < note.length - 0.03; at += pace * noise.Between(0.9f, 1.1f))
            s.Add(clap, Samples(at), Panned(pan, level));
    }
    s.Resize(Samples(note.length));
    return s;
}

// This sound can be looped: a whole number of gusts fits into its length, and the filters start in the state that they have at its end.
Stereo Wind(const Note& note, int take) {
    Stereo s = Silence(note.length);
    for (std::vector<float>* side : {&s.left, &s.right}) {
        const float phase = side == &s.left ? 0.0f : 0.4f;
        Noise noise(700 + take + uint32_t(phase * 10));
        // The raw noise is stored first, because the filters must hear the end of it before the
        // beginning is computed.
        for (float& x : *side) x = noise.Next();
        Filter band, low(1800, 0.6f);
        const auto blow = [&](size_t i) {
            const float share = Share(i, s);
            // 2 and 5 whole cycles fit into the length, so the gust has the same value at both
            // ends. It ranges from 0 to 1. A factor that isn't whole would make the loop jump.
            const float gust = 0.5f + 0.3f * std::sin(2 * Pi * (2 * share + phase)) + 0.2f * std::sin(2 * Pi * (5 * share + phase));
            if (i % 64 == 0) band.Set(Hertz(note.pitch) * (0.7f + 0.9f * gust), 0.9f);
            return low.Low(band.Band((*side)[i])) * (0.25f + 0.75f * gust) * note.velocity * 0.5f;
        };
        // Runs the last fifth of a second only to bring the filters into their state at the end;
        // the results are dropped. The `min` keeps the start from going below zero in shorter
        // sounds.
        for (size_t i = s.Size() - std::min(s.Size(), size_t(Rate / 5)); i < s.Size(); ++i) blow(i);
        // Overwriting in place works because each noise sample is read just once, right before its
        // result replaces it.
        for (size_t i = 0; i < s.Size(); ++i) (*side)[i] = blow(i);
    }
    return s;
}

Stereo Birds(const Note& note, int take) {
    Stereo s = Silence(note.length);
    Noise noise(800 + take);
    // Stopping 0.8 seconds before the end leaves room for the longest group: the fifth chirp
    // starts after 0.44 seconds and lasts up to 0.16. Notes of 0.8 seconds or less stay silent.
    for (double at = noise.Between(0, 1.2f); at < note.length - 0.8; at += noise.Between(0.7f, 2.6f)) {
        const float pan = noise.Next() * 0.9f, level = noise.Between(0.05f, 0.16f) * note.velocity;
        const float base = note.pitch + noise.Between(24, 36);
        const int chirps = 2 + noise.Bits() % 4;
        for (int k = 0; k < chirps; ++k) {
            // Velocity is 1 because the loudness is applied when the chirp is added. Blip ignores
            // its take, so 0 will do.
            Stereo chirp =
                Blip({.length = noise.Between(0.05f, 0.1f), .pitch = base + noise.Between(-1, 1), .velocity = 1, .glide = noise.Between(-7, 9)}, 0);
            s.Add(chirp, Samples(at + k * 0.11), Panned(pan, level));
        }
    }
    s.Resize(Samples(note.length));
    return s;
}

constexpr Instrument noises[] = {{"swish", Swish}, {"riser", Riser}, {"spark", Spark},       {"blip", Blip}, {"buzz", Buzz},
                                 {"crowd", Crowd}, {"shout", Shout}, {"applause", Applause}, {"wind", Wind}, {"birds", Birds}};

}  // namespace

// The header's `extern` declaration gives this constant external linkage; without it, a const at
// namespace scope would be visible in this file only.
const std::span<const Instrument> Noises(noises);

}  // namespace tools::synth
