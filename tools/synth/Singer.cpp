// Synthesises singing: a saw wave (the throat) passes filters (the mouth's resonances). Consonants come before the beat.
#include <array>
#include <map>
#include <optional>

#include "tools/synth/Singer.h"

namespace tools::synth {

namespace {
constexpr int Formants = 5;
// One shape of the mouth. The arrays belong together by index: resonance k has a centre, a
// strength and a width, and centre / width gives the filter's sharpness, such as 880 / 110 = 8.
struct Mouth {
    std::array<float, Formants> hertz, level, width;
};

// A letter without an entry is sung as 'a'. The table lives until the program ends, so the
// reference stays valid.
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

// How a consonant is made: of filtered noise, of the voice, or of both.
struct Consonant {
    float seconds = 0;  // how long it lasts before the vowel begins
    float gap = 0;      // seconds from the consonant's start until its noise begins
    // The noise's loudness, and the centre and sharpness of the band filter through which it
    // passes.
    float noise = 0, hertz = 3000, q = 1;
    float hum = 0;  // how loud the voice is during it
    char from = 0;  // the mouth's shape during it, as a letter for Vowel(); 0: the shape of the vowel that follows
};
// "k" lasts 0.055 seconds, of which the first 0.032 are silent and the rest is a burst of noise.
// Unknown consonants get the empty entry, so the vowel begins without any.
const Consonant& Before(const std::string& word) {
    static const std::map<std::string, Consonant> all{
        {"", {}},
        {"k", {0.055f, 0.032f, 0.9f, 2100, 1.2f}},
        {"g", {0.045f, 0.015f, 0.4f, 1900, 1.2f, 0.25f}},
        {"s", {0.095f, 0, 0.55f, 7200, 1.1f}},
        {"z", {0.07f, 0, 0.35f, 6800, 1.1f, 0.35f}},
        {"sh", {0.095f, 0, 0.7f, 3600, 1.0f}},
        {"j", {0.06f, 0.012f, 0.45f, 3300, 1.0f, 0.25f}},
        {"ch", {0.075f, 0.028f, 0.8f, 3900, 1.0f}},
        {"t", {0.045f, 0.03f, 0.9f, 4800, 0.8f}},
        {"ts", {0.08f, 0.028f, 0.6f, 7000, 1.0f}},
        {"d", {0.035f, 0.01f, 0.3f, 3800, 0.9f, 0.25f, 'e'}},
        {"n", {0.06f, 0, 0, 3000, 1, 0.7f, 'n'}},
        {"m", {0.065f, 0, 0, 3000, 1, 0.6f, 'n'}},
        {"h", {0.06f, 0, 0.3f, 1500, 0.6f}},
        {"f", {0.07f, 0, 0.3f, 5200, 0.5f}},
        {"b", {0.035f, 0.012f, 0.25f, 700, 0.8f, 0.25f, 'u'}},
        {"p", {0.045f, 0.032f, 0.6f, 900, 0.7f}},
        {"r", {0.03f, 0, 0, 3000, 1, 0.35f, 'e'}},
        {"l", {0.045f, 0, 0, 3000, 1, 0.5f, 'u'}},
        {"y", {0.05f, 0, 0, 3000, 1, 0.7f, 'i'}},
        {"w", {0.055f, 0, 0, 3000, 1, 0.65f, 'u'}},
    };
    auto found = all.find(word);
    return found == all.end() ? all.at("") : found->second;
}

// `before` points into the static table of Before(), so syllables can be copied freely and own
// nothing.
struct Syllable {
    const Consonant* before;
    char vowel;
};
// Splits at the first vowel and ignores what follows it: "shi" is "sh" and 'i'. Without a vowel,
// "n" is hummed with its own mouth shape, and anything else becomes an 'a'.
Syllable Read(const std::string& word) {
    const size_t at = word.find_first_of("aeiou");
    if (at == std::string::npos) return {&Before(""), word == "n" ? 'n' : 'a'};
    std::string consonant = word.substr(0, at);
    // A 'y' after another consonant is dropped, as the table has no such pairs: "kyo" is sung as
    // "k" and 'o'. A lone 'y' stays.
    if (consonant.size() > 1 && consonant.back() == 'y') consonant.pop_back();
    return {&Before(consonant), word[at]};
}

// Four xorshift generators side by side, one for each singer, so that their breath and drift
// differ.
class FourNoises {
public:
    explicit FourNoises(const std::array<Singer, MostSingers>& singers) {
        // The multiplication sets neighbouring seeds far apart. The added number keeps seed 0 from
        // giving state 0, in which a generator would remain for ever.
        for (size_t k = 0; k < singers.size(); ++k) state_[k] = singers[k].seed * 2654435761u + 12345;
    }
    Four Next() {
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        // The same bits are read as signed numbers here, which spreads the result from -1 to 1.
        return __builtin_convertvector(reinterpret_cast<Numbers&>(state_), Four) * (1.0f / 2147483648.0f);
    }

private:
    using Numbers = int32_t __attribute__((vector_size(16)));
    using Bits = uint32_t __attribute__((vector_size(16)));
    // Unsigned, because the shift to the right must bring in zeros rather than copies of the sign.
    Bits state_{};
};

// Approximates a sine by a parabola for each half turn and then corrects its curve. An eighth of a
// turn gives 0.75 and after the correction 0.708, where the true sine is 0.707. Conversion to
// whole numbers cuts towards zero, so negative turns would give a wrong share.
Four SineOfTurns(Four turns) {  // turns: not below 0
    using Whole = int32_t __attribute__((vector_size(16)));
    const Four share = turns - __builtin_convertvector(__builtin_convertvector(turns, Whole), Four) - 0.5f;
    const Four arc = 16 * share * __builtin_elementwise_abs(share) - 8 * share;
    return arc + 0.225f * (arc * __builtin_elementwise_abs(arc) - arc);
}

// Gathers one field of all four singers into a vector, in which lane k belongs to singer k.
Four OfEach(const std::array<Singer, MostSingers>& singers, float Singer::* value) {
    return {singers[0].*value, singers[1].*value, singers[2].*value, singers[3].*value};
}

// The mouths of four singers, which sing the same syllables.
struct Mouths {
    Filters<Four> filters[Formants];
    Four formants[Formants];
    std::array<float, Formants> levels;

    // Starts in the given shape, so that the first syllable doesn't slide in from zero.
    explicit Mouths(const Mouth& shape) : levels(shape.level) {
        for (int k = 0; k < Formants; ++k) formants[k] = Four{} + shape.hertz[k];
    }
    // Moves the mouth by the share `quick` of the remaining way; at 0.022 most of the way takes
    // some 45 steps. Sung at 800 hertz, the first resonance of 'a' goes to 1250, the upper bound
    // of 1480; at 200 hertz it stays at 880. `size` affects only the resonances above the first.
    void Move(const Mouth& shape, Four hertz, Four size, float quick) {
        for (int k = 0; k < Formants; ++k) {
            // High notes are sung with an open mouth: its first resonance rises with the pitch, so that they sound full instead of whistling.
            const Four opened = shape.hertz[0] > 450 ? __builtin_elementwise_min(hertz * 1.85f, Four{} + 1250) : hertz * 1.25f;
            const Four target = k == 0 ? __builtin_elementwise_max(Four{} + shape.hertz[0], opened) : shape.hertz[k] * size;
            formants[k] += (target - formants[k]) * quick;
            levels[k] += (shape.level[k] - levels[k]) * quick;
            filters[k].Set(formants[k], formants[k] / shape.width[k]);
        }
    }
    Four Sound(Four flow) {
        Four sound = 0.06f * flow;
        // Between two neighbouring resonances their band filters are in opposite phase. The
        // alternating sign keeps them from cancelling each other there.
        for (int k = 0; k < Formants; ++k) sound += filters[k].Band(flow) * (k % 2 ? -levels[k] : levels[k]);
        return sound;
    }
};

struct Loudness {
    float since = 0;        // seconds since the vowel began; negative during the consonant
    bool isBefore = false;  // the consonant is heard
    float voice = 0, noise = 0;
};
// Says how loud voice and noise should be at this time; the Quartet smooths the steps between the
// values. For "k" the noise starts 0.023 seconds before the beat. A vowel starts at full velocity
// and sinks towards 82% of it; once the note has ended, both are 0.
Loudness LoudnessAt(double time, const Note& note, const Consonant& before) {
    Loudness now{float(time - note.at)};
    now.isBefore = now.since < 0 && now.since >= -before.seconds;
    if (now.isBefore) {
        now.voice = before.hum * note.velocity;
        now.noise = now.since > before.gap - before.seconds ? before.noise : 0;
    } else if (now.since >= 0 && now.since < note.length) {
        now.voice = note.velocity * (0.82f + 0.18f * std::exp(-now.since * 6));
    }
    return now;
}

constexpr int Step = 16;  // samples; throat and mouth change only once in each step
using Piece = std::array<Four, Step>;

// Four singers of the same notes. They share one timing, so that what depends only on the notes is computed once.
class Quartet {
public:
    // Keeps a reference to the notes, which must outlive this object, and needs at least one of
    // them for the first pitch.
    Quartet(const std::array<Singer, MostSingers>& singers, const Notes& notes)
        : notes_(notes), noise_(singers), vibrato_(OfEach(singers, &Singer::vibrato)), vibratoHertz_(OfEach(singers, &Singer::vibratoHertz)),
          size_(OfEach(singers, &Singer::size)), edge_(OfEach(singers, &Singer::edge)), breath_(OfEach(singers, &Singer::breath)),
          detune_(OfEach(singers, &Singer::detune)), pitch_(notes.front().pitch) {
        // Different seeds begin their vibrato at different points, so the singers don't sway in
        // step. The result isn't negative, as SineOfTurns() demands.
        for (size_t k = 0; k < singers.size(); ++k) swayBegin_[k] = singers[k].seed * 0.37f;
        for (const Note& note : notes) syllables_.push_back(Read(note.word));
    }

    // Computes the sound from `time` on. Returns none for silence.
    std::optional<Piece> Sing(double time) {
        // Time must not go backwards between calls, since the search for the syllable only moves
        // on.
        FindSyllable(time);
        const Note& note = notes_[index_];
        const Syllable& syllable = syllables_[index_];
        const Loudness now = LoudnessAt(time, note, *syllable.before);
        if (now.voice == 0 && now.noise == 0 && level_ < 1e-4f && spoken_ < 1e-4f) {
            // All smoothed levels return to exactly 0, so the next sound rises from silence and
            // not from a tiny rest.
            level_ = spoken_ = spokenWanted_ = 0;
            return {};
        }
        // Nothing until 0.26 seconds after the vowel began, and full strength 0.4 seconds later,
        // so short notes stay plain.
        const Four vibrato = vibrato_ * std::clamp((now.since - 0.26f) * 2.5f, 0.0f, 1.0f);  // begins a while after the vowel
        const Four sway = SineOfTurns(float(time) * vibratoHertz_ + swayBegin_), hertz = HertzNow(vibrato * sway);
        throat_.Tune(hertz);
        // Some consonants have a mouth shape of their own; the others already take that of their
        // vowel. The mouth moves about twice as fast during a consonant, which is short.
        mouths_.Move(Vowel(now.isBefore && syllable.before->from ? syllable.before->from : syllable.vowel), hertz, size_,
                     now.isBefore ? 0.05f : 0.022f);
        Piece piece = Voice(now, note.pitch, 1 + 0.06f * vibrato * sway);
        // The noise goes on after the consonant until its smoothed level has died away; cutting it
        // off at the beat would click.
        if (spoken_ > 1e-5f || now.noise > 0) AddConsonant(piece, now.noise, note.velocity);
        return piece;
    }

private:
    // A consonant comes before the beat, so that the vowel is on the beat.
    void FindSyllable(double time) {
        // The next syllable takes over as soon as its consonant begins, even if the last note
        // isn't over: an "s" for a note at 1.0 starts at 0.905. Notes must therefore be in order
        // of time.
        while (index_ + 1 < notes_.size() && time >= notes_[index_ + 1].at - syllables_[index_ + 1].before->seconds) {
            const Note& last = notes_[index_++];
            const Consonant& before = *syllables_[index_].before;
            hiss_.Set(Four{} + before.hertz, Four{} + before.q);
            // After a pause the voice starts 1.2 semitones too low and slides up. Notes that
            // follow closely glide from the last pitch instead.
            if (notes_[index_].at > last.at + last.length + 0.05) pitch_ = notes_[index_].pitch - 1.2f;
        }
    }

    // bend: semitones by which the vibrato moves the pitch.
    Four HertzNow(Four bend) {
        // A random walk that is pulled back to 0, separate for each singer. It can't leave 0.0036
        // / 0.0064, or about 0.56 semitones, on either side.
        drift_ += noise_.Next() * 0.0036f - drift_ * 0.0064f;
        const Four apart = (detune_ + drift_ + bend) * (std::numbers::ln2_v<float> / 12);  // so small that the next line can approximate exp(apart)
        return Hertz(pitch_) * (1 + apart * (1 + apart * (0.5f + apart * (1 / 6.0f))));
    }

    // Level and pitch follow their targets with each sample, while the throat's frequency was set
    // for the whole piece. The voice rises twice as fast as it dies away, and it makes way fastest
    // for a consonant.
    Piece Voice(const Loudness& now, float pitch, Four tremble) {
        const float swell = now.voice > level_ ? 0.0016f : now.isBefore ? 0.004f : 0.0008f;
        Piece piece;
        for (Four& sound : piece) {
            level_ += (now.voice - level_) * swell;
            pitch_ += (pitch - pitch_) * 0.0013f;
            const Four raw = throat_.Next();
            // The treble is added before the low filter softens everything. Breath comes after the
            // tremble, so the vibrato doesn't modulate it.
            const Four flow = soft_.Low(raw + edge_ * bright_.High(raw)) * tremble + breath_ * noise_.Next();
            sound = mouths_.Sound(flow) * level_;
        }
        return piece;
    }

    // Two smoothings in a row let the noise start gently: with 0.9 wanted, the first sample
    // reaches only 0.00009. The velocity is applied here, since LoudnessAt() leaves it out of the
    // noise.
    void AddConsonant(Piece& piece, float wanted, float velocity) {
        for (Four& sound : piece) {
            spokenWanted_ += (wanted - spokenWanted_) * 0.01f;
            spoken_ += (spokenWanted_ - spoken_) * 0.01f;
            sound += hiss_.Band(noise_.Next()) * (spoken_ * velocity * 0.16f);
        }
    }

    const Notes& notes_;
    std::vector<Syllable> syllables_;
    size_t index_ = 0;  // of the present note

    FourNoises noise_;
    Saws<Four> throat_;
    Filters<Four> soft_{6500, 0.6f}, bright_{1500, 0.5f}, hiss_;
    Mouths mouths_{Vowel('a')};
    const Four vibrato_, vibratoHertz_, size_, edge_, breath_, detune_;
    Four swayBegin_{}, drift_{};
    float pitch_, level_ = 0, spoken_ = 0, spokenWanted_ = 0;
};

}  // namespace

// This is 0.05 seconds more than Sing() computes. The rest takes in the singers' delays and the
// last, rounded-up piece, so `late` must stay below it: callers write pieces into buffers of this
// length.
size_t SungLength(const Notes& notes) { return notes.empty() ? 0 : Samples(notes.back().at + notes.back().length + 0.65); }

void Sing(std::span<const Singer> some, const Notes& notes, const Sung& sung) {
    if (notes.empty()) return;
    // Takes at most MostSingers. Lanes without a singer are computed with the default one, but
    // never passed on.
    std::array<Singer, MostSingers> singers{};
    std::ranges::copy(some, singers.begin());
    Quartet quartet(singers, notes);
    const size_t length = Samples(notes.back().at + notes.back().length + 0.6);
    for (size_t from = 0; from < length; from += Step) {
        const std::optional<Piece> all = quartet.Sing(double(from) / Rate);
        // Nothing is passed on for silence, so a caller's buffer must be zero beforehand.
        for (size_t k = 0; all && k < some.size(); ++k) {
            float piece[Step];
            // Lanes hold singers and the piece's elements hold samples; this picks one singer's
            // samples out.
            for (size_t i = 0; i < Step; ++i) piece[i] = (*all)[i][k];
            sung(k, from + Samples(some[k].late), piece);
        }
    }
}

namespace {

struct Place {
    float pan, level;
};
// Adds all singers into one stereo sound. `places` must have an entry for each singer, at the same
// index.
Stereo Mixed(std::span<const Singer> singers, std::span<const Place> places, const Notes& notes) {
    Stereo all;
    all.Reserve(double(SungLength(notes)) / Rate + 2);
    all.Resize(SungLength(notes));
    Sing(singers, notes, [&](size_t who, size_t at, std::span<const float> piece) {
        const Both sides = Panned(places[who].pan, 1.414f) * places[who].level;
        for (size_t i = 0; i < piece.size(); ++i) all.Set(at + i, all.At(at + i) + piece[i] * sides);
    });
    return all;
}

// One voice in the middle, and two similar but quieter ones at the sides.
Stereo Voice(const Notes& notes) {
    // Small differences in tuning, delay and size make the side voices sound like other people
    // rather than like echoes of the middle one.
    static constexpr Singer singers[] = {{.size = 1.04f, .seed = 3},
                                         {.detune = 0.07f, .late = 0.012f, .breath = 0.1f, .size = 1.06f, .seed = 8},
                                         {.detune = -0.06f, .late = 0.017f, .breath = 0.1f, .size = 1.02f, .seed = 14}};
    static constexpr Place places[] = {{0, 0.6f}, {-0.55f, 0.2f}, {0.55f, 0.2f}};
    return Mixed(singers, places, notes);
}

// Several singers of the same notes, spread from left to right.
Stereo Chorus(const Notes& notes) {
    std::vector<Singer> singers;
    std::vector<Place> places;
    // The four are detuned by -0.05, 0, 0.05 and -0.05 semitones and stand at -0.8, -0.27, 0.26
    // and 0.79. The cast to int comes before the subtraction, as unsigned numbers would wrap.
    for (uint32_t i = 0; i < MostSingers; ++i) {
        singers.push_back({.detune = 0.05f * (int(i % 3) - 1),
                           .late = 0.006f * i,
                           .breath = 0.14f,
                           .vibrato = 0.2f,
                           .size = 0.96f + 0.04f * i,
                           .seed = 20 + i * 5});
        places.push_back({-0.8f + 0.53f * i, 0.3f});
    }
    return Mixed(singers, places, notes);
}

constexpr Instrument singers[] = {{"voice", nullptr, Voice}, {"chorus", nullptr, Chorus}};

}  // namespace

const std::span<const Instrument> Singers(singers);

}  // namespace tools::synth
