#include "tools/synth/Effects.h"

#include <array>
#include <numeric>

namespace synth {

namespace effects {

namespace {
template <class F> void Sides(Stereo& sound, F&& change) {
    change(sound.left, 0);
    change(sound.right, 1);
}

class Line {
public:
    explicit Line(size_t length) : ring_(length) {}
    float Read() const { return ring_[at_]; }
    float Read(float back) const {
        const float place = static_cast<float>(at_) + static_cast<float>(ring_.size()) - back;
        const size_t whole = static_cast<size_t>(place);
        return Mix(ring_[whole % ring_.size()], ring_[(whole + 1) % ring_.size()], place - static_cast<float>(whole));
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
    Sides(sound, [&](std::vector<float>& side, int) {
        Filter low(lowHertz > 0 ? lowHertz : 20, 0.7f), high(highHertz > 0 ? highHertz : 20000, 0.7f);
        for (float& s : side) {
            if (lowHertz > 0) s = low.High(s);
            if (highHertz > 0) s = high.Low(s);
        }
    });
}

void Shelf(Stereo& sound, float hertz, float db) {
    const float gain = Db(db) - 1;
    Sides(sound, [&](std::vector<float>& side, int) {
        Filter split(hertz, 0.6f);
        for (float& s : side) s += gain * split.High(s);
    });
}

void Drive(Stereo& sound, float amount) {
    const float push = Db(12 + 34 * amount) * 0.5f;
    Sides(sound, [&](std::vector<float>& side, int) {
        Filter tight(130, 0.7f), smooth(7000, 0.7f), box(4600, 0.9f), boxAgain(5200, 0.7f), low(85, 0.8f), wood(420, 0.9f);
        float last = 0;
        for (float& s : side) {
            const float in = tight.High(s) * push;
            // Twice the steps, so that the new overtones do not fold back.
            const float between = Soften((last + in) * 0.5f + 0.12f), now = Soften(in + 0.12f);
            last = in;
            const float boxed = boxAgain.Low(box.Low(smooth.Low((between + now) * 0.5f - 0.119f)));
            s = low.High(boxed - 0.25f * wood.Band(boxed)) * 0.5f;
        }
    });
}

void Swirl(Stereo& sound, float amount) {
    Sides(sound, [&](std::vector<float>& side, int which) {
        Line line(4096);
        Sway first(0.63f, which * 0.27f), second(0.41f, which * 0.46f);
        for (float& s : side) {
            line.Write(s);
            s = s * (1 - 0.3f * amount) + amount * 0.5f * (line.Read(620 + 190 * first.Next()) + line.Read(910 + 240 * second.Next()));
        }
    });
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
    constexpr int Lines = 8;
    static constexpr int lengths[Lines] = {1447, 1783, 2137, 2503, 2887, 3331, 3779, 4273};
    static constexpr int spread[4] = {142, 379, 107, 277};
    Stereo back;
    back.Resize(send.Size() + Samples(seconds * 1.1));
    std::vector<Line> lines;
    std::array<float, Lines> fade;
    std::array<float, Lines> damp{};
    for (int k = 0; k < Lines; ++k) {
        lines.emplace_back(lengths[k] + 40);
        fade[k] = std::pow(10.0f, -3.0f * lengths[k] / (seconds * Rate));
    }
    std::vector<Line> diffuse;
    for (int k = 0; k < 8; ++k) diffuse.emplace_back(spread[k % 4] + (k / 4) * 23);
    Line early(Samples(0.022));
    Filter thin[2] = {Filter(180, 0.7f), Filter(180, 0.7f)};
    const float open = 0.25f + 0.6f * bright;
    Sway drift(0.7f, 0);
    for (size_t i = 0; i < back.Size(); ++i) {
        float in[2] = {0, 0};
        if (i < send.Size()) {
            in[0] = thin[0].High(send.left[i]);
            in[1] = thin[1].High(send.right[i]);
        }
        for (int k = 0; k < 8; ++k) {
            float& x = in[k / 4];
            const float old = diffuse[k].Read(), now = x - 0.62f * old;
            diffuse[k].Write(now);
            x = old + 0.62f * now;
        }
        std::array<float, Lines> out;
        float sum = 0;
        const float sway = drift.Next();
        for (int k = 0; k < Lines; ++k) {
            out[k] = lines[k].Read(lengths[k] + 12 * (k % 2 ? sway : -sway));
            damp[k] += (out[k] - damp[k]) * open;
            out[k] = damp[k] * fade[k];
            sum += out[k];
        }
        for (int k = 0; k < Lines; ++k) lines[k].Write(out[k] - sum * (2.0f / Lines) + in[k % 2] * 0.35f);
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
    Filter rumble[2] = {Filter(60, 0.5f), Filter(60, 0.5f)}, ear[2] = {Filter(1700, 0.7f), Filter(1700, 0.7f)};
    double sum = 0;
    for (size_t i = 0; i < sound.Size(); ++i) {
        for (int side = 0; side < 2; ++side) {
            float x = rumble[side].High(side ? sound.right[i] : sound.left[i]);
            x += 0.58f * ear[side].High(x);
            sum += static_cast<double>(x) * x;
        }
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
