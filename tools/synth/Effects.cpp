#include "tools/synth/Effects.h"

#include <array>
#include <numeric>

namespace synth {

namespace effects {

namespace {
// Both sides at once, for what treats them alike.
template <class F> void Each(Stereo& sound, F&& change) {
    for (size_t i = 0; i < sound.Size(); ++i) {
        const Both changed = change(Both{sound.left[i], sound.right[i]});
        sound.left[i] = changed[0];
        sound.right[i] = changed[1];
    }
}

class Line {
public:
    explicit Line(size_t length) : ring_(length) {}
    float Read() const { return ring_[at_]; }
    float Read(float back) const {
        const float place = static_cast<float>(at_) + static_cast<float>(ring_.size()) - back;
        const int whole = static_cast<int>(place), size = static_cast<int>(ring_.size());
        const int first = whole < size ? whole : whole - size, second = first + 1 < size ? first + 1 : 0;
        return Mix(ring_[first], ring_[second], place - static_cast<float>(whole));
    }
    void Write(float value) {
        ring_[at_] = value;
        if (++at_ == ring_.size()) at_ = 0;
    }

private:
    std::vector<float> ring_;
    size_t at_ = 0;
};
}  // namespace

void Cut(Stereo& sound, float lowHertz, float highHertz) {
    Filters<Both> low(lowHertz > 0 ? lowHertz : 20, 0.7f), high(highHertz > 0 ? highHertz : 20000, 0.7f);
    Each(sound, [&](Both s) {
        if (lowHertz > 0) s = low.High(s);
        if (highHertz > 0) s = high.Low(s);
        return s;
    });
}

void Shelf(Stereo& sound, float hertz, float db) {
    const float gain = Db(db) - 1;
    Filters<Both> split(hertz, 0.6f);
    Each(sound, [&](Both s) { return s + split.High(s) * gain; });
}

void Drive(Stereo& sound, float amount) {
    const float push = Db(12 + 34 * amount) * 0.5f;
    Filters<Both> tight(130, 0.7f), smooth(7000, 0.7f), box(4600, 0.9f), boxAgain(5200, 0.7f), low(85, 0.8f), wood(420, 0.9f);
    Both last{};
    Each(sound, [&](Both s) {
        const Both in = tight.High(s) * push;
        // Twice the steps, so that the new overtones do not fold back.
        const Both between = Soften((last + in) * 0.5f + 0.12f), now = Soften(in + 0.12f);
        last = in;
        const Both boxed = boxAgain.Low(box.Low(smooth.Low((between + now) * 0.5f - 0.119f)));
        return low.High(boxed - wood.Band(boxed) * 0.25f) * 0.5f;
    });
}

void Swirl(Stereo& sound, float amount) {
    for (const int which : {0, 1}) {
        Line line(4096);
        Sway first(0.63f, which * 0.27f), second(0.41f, which * 0.46f);
        for (float& s : which ? sound.right : sound.left) {
            line.Write(s);
            s = s * (1 - 0.3f * amount) + amount * 0.5f * (line.Read(620 + 190 * first.Next()) + line.Read(910 + 240 * second.Next()));
        }
    }
}

void Tremolo(Stereo& sound, float amount, float hertz) {
    Sway side(hertz, 0);
    for (size_t i = 0; i < sound.Size(); ++i) {
        const float sway = amount * side.Next();
        sound.left[i] *= 1 + sway;
        sound.right[i] *= 1 - sway;
    }
}

void Level(Stereo& sound, float amount) {
    const float loud = Db(Loudness(sound));
    if (loud <= 0) return;
    float envelope = loud;
    for (size_t i = 0; i < sound.Size(); ++i) {
        const float now = std::max(std::fabs(sound.left[i]), std::fabs(sound.right[i]));
        envelope += (now - envelope) * (now > envelope ? 0.006f : 0.0002f);
        const float over = envelope / (loud * 1.4f);
        const float gain = over > 1 ? std::pow(over, -amount) : 1;
        sound.left[i] *= gain;
        sound.right[i] *= gain;
    }
}

Stereo Echo(const Stereo& send, double seconds, float feedback) {
    Stereo back;
    back.Resize(send.Size() + Samples(seconds * 6));
    Line left(Samples(seconds)), right(Samples(seconds));
    Filter dark(3800, 0.6f), darkToo(3400, 0.6f), thin(260, 0.7f);
    for (size_t i = 0; i < back.Size(); ++i) {
        const float in = i < send.Size() ? thin.High((send.left[i] + send.right[i]) * 0.5f) : 0;
        const float l = left.Read(), r = right.Read();
        left.Write(in + dark.Low(r) * feedback);  // they cross over at each turn
        right.Write(darkToo.Low(l) * (feedback + 0.2f));
        back.left[i] = l;
        back.right[i] = r;
    }
    return back;
}

Stereo Room(const Stereo& send, float seconds, float bright) {
    constexpr int Lines = 8, Ring = 8192;
    static constexpr int lengths[Lines] = {1447, 1783, 2137, 2503, 2887, 3331, 3779, 4273};
    static constexpr int spread[4] = {142, 379, 107, 277};
    Stereo back;
    back.Resize(send.Size() + Samples(seconds * 1.1));
    // All lines turn together, each in its part of one ring; a bit more than the ring apart, they don't crowd the same cache.
    constexpr int Apart = Ring + 48;
    std::vector<float> rings(size_t(Apart) * Lines);
    Lanes fade, damp{}, length, swing;
    for (int k = 0; k < Lines; ++k) {
        length[k] = static_cast<float>(lengths[k]);
        swing[k] = k % 2 ? 12 : -12;
        fade[k] = std::pow(10.0f, -3.0f * lengths[k] / (seconds * Rate));
    }
    std::vector<Line> diffuse;
    for (int k = 0; k < 8; ++k) diffuse.emplace_back(spread[k % 4] + (k / 4) * 23);
    Filters<Both> thin(180, 0.7f);
    const float open = 0.25f + 0.6f * bright;
    Sway drift(0.7f, 0);
    for (size_t i = 0; i < back.Size(); ++i) {
        Both in{};
        if (i < send.Size()) in = thin.High(Both{send.left[i], send.right[i]});
        for (int k = 0; k < 8; ++k) {
            const float x = in[k / 4], old = diffuse[k].Read(), now = x - 0.62f * old;
            diffuse[k].Write(now);
            in[k / 4] = old + 0.62f * now;
        }
        const Lanes way = length + swing * drift.Next();
        Lanes near, far, share;
        for (int k = 0; k < Lines; ++k) {
            const int whole = static_cast<int>(way[k]), at = static_cast<int>(i) - whole;
            share[k] = way[k] - static_cast<float>(whole);
            near[k] = rings[k * Apart + (at & (Ring - 1))];
            far[k] = rings[k * Apart + ((at - 1) & (Ring - 1))];
        }
        damp += (near + (far - near) * share - damp) * open;
        const Lanes out = damp * fade;
        const float sum = (out[0] + out[1]) + (out[2] + out[3]) + (out[4] + out[5]) + (out[6] + out[7]);
        const Both fresh = in * 0.35f - sum * (2.0f / Lines);
        for (int k = 0; k < Lines; ++k) rings[k * Apart + (i & (Ring - 1))] = out[k] + fresh[k % 2];
        back.left[i] = out[0] - out[2] + out[4] - out[6] + 0.15f * in[0];
        back.right[i] = out[1] - out[3] + out[5] - out[7] + 0.15f * in[1];
    }
    return back;
}

float Peak(const Stereo& sound) {
    float peak = 0;
    for (const std::vector<float>* side : {&sound.left, &sound.right})
        for (const float s : *side) peak = std::max(peak, std::fabs(s));
    return peak;
}

float Loudness(const Stereo& sound) {
    constexpr size_t Step = Rate / 10;
    std::vector<double> powers;
    Filters<Both> rumble(60, 0.5f), ear(1700, 0.7f);
    double sum = 0;
    for (size_t i = 0; i < sound.Size(); ++i) {
        Both x = rumble.High(Both{sound.left[i], sound.right[i]});
        x += ear.High(x) * 0.58f;
        x *= x;
        sum += x[0] + x[1];
        if (i % Step == Step - 1 || i + 1 == sound.Size()) {
            powers.push_back(sum / Step);
            sum = 0;
        }
    }
    // Twice: what lies far below the mean of the rest is a pause.
    double floor = 1e-7;
    for (int pass = 0; pass < 2; ++pass) {
        double total = 0;
        int count = 0;
        for (const double power : powers) {
            if (power < floor) continue;
            total += power;
            ++count;
        }
        if (!count) return -120;
        const double mean = total / count;
        if (pass) return static_cast<float>(-0.7 + 10 * std::log10(mean));
        floor = mean * 0.1;
    }
    return -120;
}

// Looks 3 ms ahead, gives way smoothly, comes back in a tenth of a second.
void Limit(Stereo& sound, float peakDb) {
    constexpr int Ahead = Rate * 3 / 1000;
    const float ceiling = Db(peakDb);
    std::vector<float> needed(sound.Size() + Ahead + 1, 1);
    for (size_t i = 0; i < sound.Size(); ++i) {
        const float peak = std::max(std::fabs(sound.left[i]), std::fabs(sound.right[i]));
        needed[i] = peak > ceiling ? ceiling / peak : 1;
    }
    float limit = 1, sum = Ahead, least = 1;
    size_t leastAt = 0;
    std::vector<float> window(Ahead, 1.0f);
    for (size_t i = 0; i < sound.Size(); ++i) {
        if (needed[i + Ahead] <= least) {
            least = needed[i + Ahead];
            leastAt = i + Ahead;
        } else if (leastAt < i) {
            const auto from = needed.begin() + static_cast<int64_t>(i);
            const auto lowest = std::min_element(from, from + Ahead + 1);
            least = *lowest;
            leastAt = static_cast<size_t>(lowest - needed.begin());
        }
        limit = std::min(least, limit + (1 - limit) * 0.0004f);
        float& oldest = window[i % Ahead];
        sum += limit - oldest;
        oldest = limit;
        const float level = std::min(sum / Ahead, needed[i]);
        sound.left[i] *= level;
        sound.right[i] *= level;
    }
}

void FadeEnd(Stereo& sound, double seconds) {
    const size_t count = std::min<size_t>(Samples(seconds), sound.Size());
    for (size_t i = 0; i < count; ++i) {
        const float level = static_cast<float>(i) / count;
        sound.left[sound.Size() - 1 - i] *= level;
        sound.right[sound.Size() - 1 - i] *= level;
    }
}

void Trim(Stereo& sound) {
    size_t end = sound.Size();
    const float floor = Peak(sound) * 0.003f;
    while (end > 0 && std::fabs(sound.left[end - 1]) < floor && std::fabs(sound.right[end - 1]) < floor) --end;
    sound.Resize(end);
}

}  // namespace effects

}  // namespace synth
