#include "tools/synth/Effects.h"

namespace tools::synth::effects {

namespace {
// Sample `i` of each quarter of the sound, both channels: some functions process the four quarters at once.
Lanes Quarters(const Stereo& sound, size_t step, size_t i) {
    const size_t size = sound.Size();
    const auto at = [size](const std::vector<float>& side, size_t place) { return place < size ? side[place] : 0; };
    return {at(sound.left, i),
            at(sound.right, i),
            at(sound.left, i + step),
            at(sound.right, i + step),
            at(sound.left, i + 2 * step),
            at(sound.right, i + 2 * step),
            at(sound.left, i + 3 * step),
            at(sound.right, i + 3 * step)};
}

// Those with filters start this many samples before each quarter, so that the filters have the right state at its beginning.
constexpr size_t RunUp = Rate / 10;

// Applies an effect that treats both channels alike and has a short memory.
template <class F> void Each(Stereo& sound, F&& change) {
    const size_t size = sound.Size(), step = (size + 3) / 4;
    for (size_t i = 0 - RunUp; i != 0; ++i) change(Quarters(sound, step, i));
    for (size_t i = 0; i < step; ++i) {
        const Lanes changed = change(Quarters(sound, step, i));
        for (size_t k = 0; k < 4 && i + k * step < size; ++k) {
            sound.left[i + k * step] = changed[k * 2];
            sound.right[i + k * step] = changed[k * 2 + 1];
        }
    }
}

class DelayLine {
public:
    explicit DelayLine(size_t length) : ring_(length) {}
    float Read() const { return ring_[at_]; }
    float Read(float back) const {
        const float place = float(at_) + float(ring_.size()) - back;
        const int whole = int(place), size = int(ring_.size());
        const int first = whole < size ? whole : whole - size, second = first + 1 < size ? first + 1 : 0;
        return Mix(ring_[first], ring_[second], place - float(whole));
    }
    void Write(float value) {
        ring_[at_] = value;
        if (++at_ == ring_.size()) at_ = 0;
    }

private:
    std::vector<float> ring_;
    size_t at_ = 0;
};

// A delay line that is read and written in blocks. Each delay must be longer than a block.
class Delay {
public:
    static constexpr int Block = 64;
    explicit Delay(int size) : ring_(size + Block), size_(size) {}  // size: a power of two
    const float* Back(int samples) const { return &ring_[(at_ - samples) & (size_ - 1)]; }
    float* Now() { return &ring_[at_]; }
    void Turn() {
        if (at_ == 0) std::copy_n(ring_.begin(), Block, &ring_[size_]);  // so that a block which begins near the ring's end can be read in one piece
        at_ = (at_ + Block) & (size_ - 1);
    }

private:
    std::vector<float> ring_;
    int size_, at_ = 0;
};
}  // namespace

void Cut(Stereo& sound, float lowHertz, float highHertz) {
    Filters<Lanes> low(lowHertz > 0 ? lowHertz : 20, 0.7f), high(highHertz > 0 ? highHertz : 20000, 0.7f);
    Each(sound, [&](Lanes s) {
        if (lowHertz > 0) s = low.High(s);
        if (highHertz > 0) s = high.Low(s);
        return s;
    });
}

void Shelf(Stereo& sound, float hertz, float db) {
    const float gain = Db(db) - 1;
    Filters<Lanes> split(hertz, 0.6f);
    Each(sound, [&](Lanes s) { return s + split.High(s) * gain; });
}

void Distort(Stereo& sound, float amount) {
    const float push = Db(12 + 34 * amount) * 0.5f;
    Filters<Lanes> tight(130, 0.7f), smooth(7000, 0.7f), box(4600, 0.9f), boxAgain(5200, 0.7f), low(85, 0.8f), wood(420, 0.9f);
    Lanes last{};
    Each(sound, [&](Lanes s) {
        const Lanes in = tight.High(s) * push;
        // Oversampling by two, to avoid aliasing by the new overtones.
        const Lanes between = Soften((last + in) * 0.5f + 0.12f), now = Soften(in + 0.12f);
        last = in;
        const Lanes boxed = boxAgain.Low(box.Low(smooth.Low((between + now) * 0.5f - 0.119f)));
        return low.High(boxed - wood.Band(boxed) * 0.25f) * 0.5f;
    });
}

void Chorus(Stereo& sound, float amount) {
    for (const int which : {0, 1}) {
        DelayLine line(4096);
        SlowSine first(0.63f, which * 0.27f), second(0.41f, which * 0.46f);
        for (float& s : which ? sound.right : sound.left) {
            line.Write(s);
            s = s * (1 - 0.3f * amount) + amount * 0.5f * (line.Read(620 + 190 * first.Next()) + line.Read(910 + 240 * second.Next()));
        }
    }
}

void Tremolo(Stereo& sound, float amount, float hertz) {
    SlowSine side(hertz, 0);
    for (size_t i = 0; i < sound.Size(); ++i) {
        const float sway = amount * side.Next();
        sound.Set(i, sound.At(i) * Both{1 + sway, 1 - sway});
    }
}

void Compress(Stereo& sound, float amount) {
    const float loud = Db(Loudness(sound));
    if (loud <= 0) return;
    constexpr int Step = 16;  // samples during which the gain changes evenly
    float envelope = loud, gain = 1, slope = 0;
    for (size_t i = 0; i < sound.Size(); ++i) {
        const float now = std::max(std::fabs(sound.left[i]), std::fabs(sound.right[i]));
        const float rise = now - envelope;
        envelope += std::max(rise * 0.006f, rise * 0.0002f);  // up fast, down slowly
        if (i % Step == 0) {
            const float over = envelope / (loud * 1.4f);
            slope = ((over > 1 ? std::pow(over, -amount) : 1) - gain) / Step;
        }
        gain += slope;
        sound.Scale(i, gain);
    }
}

void Echo(const Stereo& send, double seconds, float feedback, Stereo& heard, float level) {
    const size_t size = send.Size(), length = size + Samples(seconds * 6);
    if (heard.Size() < length) heard.Resize(length);
    DelayLine left(Samples(seconds)), right(Samples(seconds));
    Filter thin(260, 0.7f);
    Filters<Both> dark;
    dark.Set({3800, 3400}, {0.6f, 0.6f});
    for (size_t i = 0; i < length; ++i) {
        const float in = i < size ? thin.High((send.left[i] + send.right[i]) * 0.5f) : 0;
        const float l = left.Read(), r = right.Read();
        const Both crossed = dark.Low(Both{r, l}) * Both{feedback, feedback + 0.2f};  // each echo changes sides and is darker
        left.Write(in + crossed[0]);
        right.Write(crossed[1]);
        heard.Set(i, heard.At(i) + Both{l, r} * level);
    }
}

namespace {

// Eight delay lines that feed each other, as the walls of a room reflect sound.
class Room {
public:
    using Sides = float[2][Delay::Block];

    Room(float seconds, float bright) : open_(0.25f + 0.6f * bright) {
        for (int k = 0; k < Lines; ++k) fade_[k] = std::pow(10.0f, -3.0f * Lengths[k] / (seconds * Rate));
    }

    // Replaces a block of sound by its reverberation. end: where the block ends, in samples.
    void Reverberate(Sides& sides, size_t end) {
        Diffuse(sides);
        float out[Lines][Delay::Block], sums[Delay::Block];
        Read(out, end);
        Absorb(out);
        const auto sum = [&](int line, int i) { return out[line][i] + out[line + 4][i]; };
        for (int i = 0; i < Delay::Block; ++i) sums[i] = (sum(0, i) + sum(1, i) + sum(2, i) + sum(3, i)) * (2.0f / Lines);
        for (int k = 0; k < Lines; ++k) {
            float* now = lines_[k].Now();
            for (int i = 0; i < Delay::Block; ++i) now[i] = out[k][i] + sides[k % 2][i] * 0.35f - sums[i];
            lines_[k].Turn();
        }
        for (int side = 0; side < 2; ++side)
            for (int i = 0; i < Delay::Block; ++i) sides[side][i] = sum(side, i) - sum(side + 2, i) + 0.15f * sides[side][i];
    }

private:
    static constexpr int Lines = 8;
    static constexpr int Lengths[Lines] = {1447, 1783, 2137, 2503, 2887, 3331, 3779, 4273};

    // Blurs the sound of both sides, so that the echoes that follow aren't heard one by one.
    void Diffuse(Sides& sides) {
        static constexpr int lengths[4] = {142, 379, 107, 277};
        for (int k = 0; k < 8; ++k) {
            const float* old = diffuse_[k].Back(lengths[k % 4] + (k / 4) * 23);
            float *now = diffuse_[k].Now(), *x = sides[k / 4];
            for (int i = 0; i < Delay::Block; ++i) {
                now[i] = x[i] - 0.62f * old[i];
                x[i] = old[i] + 0.62f * now[i];
            }
            diffuse_[k].Turn();
        }
    }

    // The delays vary slowly, every second one in the opposite direction.
    void Read(float (&out)[Lines][Delay::Block], size_t end) {
        const float drift = 12 * std::sin(2 * Pi * std::fmod(0.7f / Rate * float(end), 1.0f));
        for (int k = 0; k < Lines; ++k) {
            const float delay = Lengths[k] + (k % 2 ? drift_ : -drift_), slope = (k % 2 ? drift - drift_ : drift_ - drift) / Delay::Block;
            const int whole = int(delay);
            const float* old = lines_[k].Back(whole + 1);
            for (int i = 0; i < Delay::Block; ++i) out[k][i] = old[i + 1] + (old[i] - old[i + 1]) * (delay - whole + slope * i);
        }
        drift_ = drift;
    }

    // At each reflection the sound becomes softer, the treble most.
    void Absorb(float (&out)[Lines][Delay::Block]) {
        for (int i = 0; i < Delay::Block; ++i) {
            damp_ += (Lanes{out[0][i], out[1][i], out[2][i], out[3][i], out[4][i], out[5][i], out[6][i], out[7][i]} - damp_) * open_;
            const Lanes faded = damp_ * fade_;
            for (int k = 0; k < Lines; ++k) out[k][i] = faded[k];
        }
    }

    std::vector<Delay> diffuse_ = std::vector<Delay>(8, Delay(512)), lines_ = std::vector<Delay>(Lines, Delay(8192));
    Lanes fade_, damp_{};
    float open_, drift_ = 0;
};

}  // namespace

void Reverberate(const Stereo& send, float seconds, float bright, Stereo& heard, float level) {
    const size_t size = send.Size(), length = size + Samples(seconds * 1.1);
    if (heard.Size() < length) heard.Resize(length);
    Room room(seconds, bright);
    Filters<Both> thin(180, 0.7f);
    for (size_t from = 0; from < length; from += Delay::Block) {
        Room::Sides sides{};
        for (size_t i = 0; i < Delay::Block && from + i < size; ++i) {
            const Both sample = thin.High(send.At(from + i));
            sides[0][i] = sample[0];
            sides[1][i] = sample[1];
        }
        room.Reverberate(sides, from + Delay::Block);
        for (size_t i = 0; i < std::min<size_t>(Delay::Block, length - from); ++i)
            heard.Set(from + i, heard.At(from + i) + Both{sides[0][i], sides[1][i]} * level);
    }
}

float Peak(const Stereo& sound) {
    Lanes peaks{};
    const size_t quarter = (sound.Size() + 3) / 4;
    for (size_t i = 0; i < quarter; ++i) peaks = __builtin_elementwise_max(peaks, __builtin_elementwise_abs(Quarters(sound, quarter, i)));
    float peak = 0;
    for (int k = 0; k < 8; ++k) peak = std::max(peak, peaks[k]);
    return peak;
}

float Loudness(const Stereo& sound) {
    constexpr size_t Step = Rate / 10;
    std::vector<float> powers;
    Filters<Lanes> rumble(60, 0.5f), ear(1700, 0.7f);
    const size_t quarter = (sound.Size() / 4 / Step + 1) * Step;
    const auto hear = [&](size_t i) {
        const Lanes x = rumble.High(Quarters(sound, quarter, i));
        return x + ear.High(x) * 0.58f;
    };
    for (size_t i = 0 - RunUp; i != 0; ++i) hear(i);
    for (size_t from = 0; from < quarter; from += Step) {
        Lanes sum{};
        for (size_t i = from; i < from + Step; ++i) {
            const Lanes x = hear(i);
            sum += x * x;
        }
        for (int k = 0; k < 8; k += 2) powers.push_back((sum[k] + sum[k + 1]) / Step);
    }
    const auto meanFrom = [&](double floor) {  // of the parts that are not below it
        double total = 0;
        int count = 0;
        for (const float power : powers) {
            if (power < floor) continue;
            total += power;
            ++count;
        }
        return count ? total / count : 0;
    };
    const double mean = meanFrom(1e-7);
    // Pauses are left out: what has less than a tenth of the mean power.
    return mean > 0 ? float(-0.7 + 10 * std::log10(meanFrom(mean * 0.1))) : -120;
}

// A limiter: looks 3 ms ahead, reduces the gain smoothly, and recovers in about a tenth of a second.
void Limit(Stereo& sound, float gain, float peakDb) {
    constexpr size_t Ahead = Rate * 3 / 1000, Ring = 256;
    const float ceiling = Db(peakDb);
    if (Peak(sound) * gain <= ceiling) return sound.Scale(gain);
    float needed[Ring], window[Ahead];  // needed: the gain that keeps each sample below the ceiling; window: the latest values of `limit`
    std::ranges::fill(needed, 1.0f);
    std::ranges::fill(window, 1.0f);
    float limit = 1, sum = Ahead;  // limit: the gain, which recovers slowly; sum: of the window
    float least = 1;               // the smallest gain that is needed in the next 3 ms, and where
    size_t leastAt = 0;
    for (size_t next = 0; next < sound.Size() + Ahead; ++next) {
        const float peak = next < sound.Size() ? std::max(std::fabs(sound.left[next]), std::fabs(sound.right[next])) * gain : 0;
        const float need = needed[next % Ring] = peak > ceiling ? ceiling / peak : 1;
        if (next < Ahead) continue;  // peaks in the first 3 ms are cut without lowering what follows
        const size_t i = next - Ahead;
        if (need <= least) {
            least = need;
            leastAt = next;
        } else if (leastAt < i) {
            least = need;
            leastAt = next;
            for (size_t k = i; k < next; ++k) {
                if (needed[k % Ring] >= least) continue;
                least = needed[k % Ring];
                leastAt = k;
            }
        }
        limit = std::min(least, limit + (1 - limit) * 0.0004f);
        float& oldest = window[i % Ahead];
        sum += limit - oldest;
        oldest = limit;
        sound.Scale(i, std::min(sum / Ahead, needed[i % Ring]) * gain);
    }
}

void FadeEnd(Stereo& sound, double seconds) {
    const size_t count = std::min<size_t>(Samples(seconds), sound.Size());
    for (size_t i = 0; i < count; ++i) sound.Scale(sound.Size() - 1 - i, float(i) / count);
}

void Crossfade(Stereo& sound, int64_t begin, int64_t end) {
    const int64_t blend = std::min<int64_t>(Rate / 12, begin);
    for (std::vector<float>* side : {&sound.left, &sound.right})
        for (int64_t i = 1; i <= blend; ++i) {
            const float share = 1 - float(i) / blend;
            float& last = (*side)[end - i];
            last =
                last * std::cos(share * Pi / 2) * std::cos(share * Pi / 2) + (*side)[begin - i] * std::sin(share * Pi / 2) * std::sin(share * Pi / 2);
        }
}

void Trim(Stereo& sound) {
    size_t end = sound.Size();
    const float floor = Peak(sound) * 0.003f;
    while (end > 0 && std::fabs(sound.left[end - 1]) < floor && std::fabs(sound.right[end - 1]) < floor) --end;
    sound.Resize(end);
}

}  // namespace tools::synth::effects
