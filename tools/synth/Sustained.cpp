/*
 * Renders instruments that hold their notes: saws rich in overtones go through a low-pass filter
 * that an envelope opens, then through a high-pass. Pad, Strings, Brass, Flute and Choir each
 * describe their sound as an Ensemble and let Play render one note; Choir then adds the resonances
 * of a vowel. Lead takes the whole melody instead, because its pitch, loudness and filter carry
 * over from note to note. The table at the end ties the names to these functions.
 */
#include "tools/synth/Instruments.h"

namespace tools::synth {

namespace {

// Several slightly detuned saws, through a filter that opens and closes with the note.
struct Ensemble {
    int voices = 3;        // on each side, four at most
    float detune = 0.11f;  // semitones, roughly: how far the outer voices are off the note's pitch
    float attack = 0.2f, decay = 0.5f, sustain = 0.85f, release = 0.5f;
    float dark = 700, bright = 3000, openIn = 0.4f;  // dark, bright: the filter's hertz when closed and when fully open, near middle c
    // Hertz of the high-pass. Unlike dark and bright, it does not move with the note's pitch.
    float lowCut = 90;
    // Depth in semitones, rate in hertz, and the seconds before the vibrato starts to fade in.
    float vibrato = 0, vibratoRate = 5.4f, vibratoAfter = 0.3f;
    float width = 0;  // above 0: a pulse of this width in place of the saw; only for a single voice
    float air = 0;    // breath noise
};

// In each Lanes, the first four values are for the left channel, the others for the right one.
struct EnsembleVoices {
    // One generator per side. It first draws the start phases and detunings, then goes on as
    // breath noise.
    Noise noises[2];
    // Lanes that no voice uses keep a share of 0 and stay silent.
    Lanes phases{}, hertz = Lanes{} + 440, share{};

    EnsembleVoices(const Ensemble& e, const Note& note, int take) {
        // The seed depends on pitch, side and take, so the same note and take sound the same
        // again. A single voice uses one seed for both sides, which makes left and right equal.
        for (int side = 0; side < 2; ++side) {
            // A single voice sounds from the middle.
            Noise& noise = noises[side] = Noise(uint32_t(note.pitch * 13 + (e.voices == 1 ? 0 : side * 101) + take * 7));
            const int first = side * 4;
            for (int i = 0; i < e.voices; ++i) {
                phases[first + i] = noise.Between(0, 1);
                // Spreads the voices evenly from -1 to 1: four of them stand at -1, -1/3, 1/3 and
                // 1. The single voice is a case of its own because the formula would divide by
                // zero.
                const float place = e.voices == 1 ? 0 : 2.0f * i / (e.voices - 1) - 1;
                hertz[first + i] = Hertz(note.pitch + e.detune * (place + 0.15f * noise.Next()));
                // With random phases the powers add up, not the amplitudes, so the root keeps the
                // loudness about equal for any number of voices: four get 0.5 each.
                share[first + i] = 1 / std::sqrt(float(e.voices));
            }
            if (e.width <= 0) continue;
            // A pulse is the difference of two saws.
            phases[first + 1] = std::fmod(phases[first] + 1 - e.width, 1.0f);
            // Both saws need exactly the same pitch, or the distance between them, and with it the
            // pulse's width, would drift.
            hertz[first + 1] = hertz[first];
            share[first] = -1;
            share[first + 1] = 1;
        }
    }
};

Stereo Play(const Ensemble& e, const Note& note, int take) {
    // The sound runs on after the note to leave room for the release: 1.44 seconds more for a
    // release of 0.9.
    Stereo sound = Silence(note.length + e.release * 1.6);
    // The filter follows the pitch, so that high notes don't turn dull: an octave above middle c
    // doubles its hertz. The limits hold it in check for very low and very high notes.
    const float tracked = std::clamp(Hertz(note.pitch) / 262, 0.6f, 2.5f);
    EnsembleVoices voices(e, note, take);
    Saws<Lanes> saws(voices.phases);
    Envelope level(e.attack, e.decay, e.sustain, e.release, note.length);
    Envelope open(e.openIn, e.decay, 0.6f, e.release, note.length);
    Filters<Both> low, high(e.lowCut, 0.7f), breath(2500, 0.8f);
    for (size_t i = 0; i < sound.Size(); ++i) {
        // Taken for every sample, though used only for each 16th, because the envelope advances by
        // one sample per call.
        const float opened = open.Next();
        if (i % 16 == 0) {
            // Soft notes open the filter less. With dark 420, bright 2300, a velocity of 0.5 and a
            // fully open envelope, it reaches 420 + 1880 * 0.7 = 1736 hertz before tracking.
            low.Set(Both{} + (e.dark + (e.bright - e.dark) * opened * (0.4f + 0.6f * note.velocity)) * tracked, Both{} + 0.8f);
            const float deep = e.vibrato * std::clamp((float(i) / Rate - e.vibratoAfter) * 3, 0.0f, 1.0f);
            // Turns semitones into a factor for the frequency. The glide grows steadily and
            // reaches its full value at the note's end: 12 semitones double the frequency there.
            // It keeps going through the release.
            const auto bend = [&](float phase) {
                return std::exp2((deep * std::sin(2 * Pi * e.vibratoRate * i / Rate + phase) + note.glide * i / (note.length * Rate)) / 12);
            };
            // The right side's vibrato runs 0.7 radians ahead, which widens the sound. A single
            // voice must bend both sides alike to stay in the middle.
            const float left = bend(0), right = e.voices == 1 ? left : bend(0.7f);
            saws.Tune(voices.hertz * Lanes{left, left, left, left, right, right, right, right});
        }
        const Lanes played = saws.Next() * voices.share;
        Both sum{played[0] + played[1] + played[2] + played[3], played[4] + played[5] + played[6] + played[7]};
        // Added before the filters, so the breath darkens and fades with the tone.
        if (e.air > 0) sum += e.air * breath.Band(Both{voices.noises[0].Next(), voices.noises[1].Next()});
        const Both out = high.High(low.Low(sum)) * (level.Next() * note.velocity * 0.3f);
        sound.Set(i, 0.85f * out + 0.3f * Both{out[1], out[0]});  // each side hears a little of the other
    }
    return sound;
}

Stereo Pad(const Note& note, int take) {
    return Play({.voices = 4, .detune = 0.14f, .attack = 0.28f, .release = 0.9f, .dark = 420, .bright = 2300, .openIn = 0.9f, .lowCut = 140}, note,
                take);
}

Stereo Strings(const Note& note, int take) {
    // A short note would be half over before a slow attack had reached full loudness.
    const float attack = note.length < 0.3 ? 0.025f : 0.09f;
    return Play({.voices = 4,
                 .detune = 0.09f,
                 .attack = attack,
                 .decay = 0.6f,
                 .sustain = 0.8f,
                 .release = 0.28f,
                 .dark = 1500,
                 .bright = 4800,
                 .openIn = 0.12f,
                 .lowCut = 200,
                 .vibrato = 0.13f,
                 .vibratoAfter = 0.18f},
                note, take);
}

// The filter opens more slowly than the loudness rises, 0.055 against 0.03 seconds, so the
// brightness swells in just after the start.
Stereo Brass(const Note& note, int take) {
    return Play({.voices = 3,
                 .detune = 0.07f,
                 .attack = 0.03f,
                 .decay = 0.25f,
                 .sustain = 0.75f,
                 .release = 0.12f,
                 .dark = 500,
                 .bright = 5200,
                 .openIn = 0.055f,
                 .lowCut = 150,
                 .vibrato = 0.08f,
                 .vibratoAfter = 0.35f},
                note, take);
}

Stereo Flute(const Note& note, int take) {
    return Play({.voices = 1,
                 .detune = 0.02f,
                 .attack = 0.05f,
                 .decay = 0.4f,
                 .sustain = 0.85f,
                 .release = 0.13f,
                 .dark = 500,
                 .bright = 1500,
                 .openIn = 0.06f,
                 .lowCut = 250,
                 .vibrato = 0.2f,
                 .vibratoRate = 5,
                 .vibratoAfter = 0.2f,
                 .width = 0.42f,
                 .air = 0.12f},
                note, take);
}

Stereo Choir(const Note& note, int take) {
    Stereo sound = Play({.voices = 4,
                         .detune = 0.16f,
                         .attack = 0.16f,
                         .release = 0.5f,
                         .dark = 2500,
                         .bright = 4500,
                         .lowCut = 150,
                         .vibrato = 0.14f,
                         .vibratoRate = 4.9f,
                         .vibratoAfter = 0.1f,
                         .air = 0.15f},
                        note, take);
    // The formants of an open vowel.
    Filters<Both> first(820, 7), second(1250, 9), third(2850, 12);
    // The three bands replace the plain sound; none of it is mixed back in.
    for (size_t i = 0; i < sound.Size(); ++i) {
        const Both s = sound.At(i);
        sound.Set(i, first.Band(s) * 2.6f + second.Band(s) * 1.6f + third.Band(s) * 0.7f);
    }
    return sound;
}

// A single melody, played legato: the pitch slides to the next note, unless a pause comes first.
Stereo Lead(const Notes& notes) {
    Stereo sound;
    if (notes.empty()) return sound;
    // Takes the last note as the end of the melody, so the notes must be in order of time.
    sound.Resize(Samples(notes.back().at + notes.back().length + 0.5));
    Oscillator saws[4] = {Oscillator(0.1f), Oscillator(0.4f), Oscillator(0.6f), Oscillator(0.9f)}, pulse;
    Filter low[2], high[2] = {Filter(180, 0.7f), Filter(180, 0.7f)};
    float pitch = notes.front().pitch, level = 0, open = 0;
    size_t index = 0;
    for (size_t i = 0; i < sound.Size(); ++i) {
        const double time = double(i) / Rate;
        // The first note is current from the start and doesn't pass through here, so it gets no
        // extra opening of the filter.
        while (index + 1 < notes.size() && time >= notes[index + 1].at) {
            ++index;
            if (notes[index].at > notes[index - 1].at + notes[index - 1].length + 0.02) pitch = notes[index].pitch;
            open = 1;
        }
        const Note& note = notes[index];
        const bool sounds = time >= note.at && time < note.at + note.length;
        // Closes 0.0011 of the distance per sample, a time constant of about 900 samples. This is
        // the slide between tied notes.
        pitch += (note.pitch - pitch) * 0.0011f;
        const float wanted = sounds ? note.velocity : 0;
        level += (wanted - level) * (wanted > level ? 0.004f : 0.0009f);
        open *= 0.99995f;
        const float deep = 0.22f * std::clamp(float(time - note.at - 0.22) * 4, 0.0f, 1.0f);
        // The wrap at 100 seconds keeps the sine's argument small enough for a float. It makes no
        // jump, as 5.7 * 100 is a whole number of cycles.
        const float base = Hertz(pitch + deep * std::sin(2 * Pi * 5.7f * float(std::fmod(time, 100.0))));
        const float edge = pulse.Pulse(base, 0.32f) * 0.5f;
        if (i % 16 == 0)
            for (Filter& f : low) f.Set(900 + 3400 * level + 1800 * open, 0.9f);
        const float left = saws[0].Saw(base * 1.003f) + saws[1].Saw(base * 0.9985f) + edge;
        const float right = saws[2].Saw(base * 0.997f) + saws[3].Saw(base * 1.0015f) + edge;
        sound.left[i] = high[0].High(low[0].Low(left)) * level * 0.22f;
        sound.right[i] = high[1].High(low[1].Low(right)) * level * 0.22f;
    }
    return sound;
}

// The second place holds a function for single notes, the third one for a whole melody.
constexpr Instrument sustained[] = {{"pad", Pad},     {"strings", Strings}, {"brass", Brass},
                                    {"choir", Choir}, {"flute", Flute},     {"lead", nullptr, Lead}};

}  // namespace

const std::span<const Instrument> Sustained(sustained);

}  // namespace tools::synth
