// A sum of many decaying partials: the sound of struck and plucked things.
#pragma once
#include <vector>

#include "tools/synth/Dsp.h"

namespace tools::synth {

class Modes {
public:
    // Adds a partial. `seconds`: the time in which it fades by 60 dB. `pan`: from -1 (left) to 1 (right).
    void Add(float hertz, float level, float seconds, float pan = 0) {
        if (hertz >= Rate * 0.45f || level < 1e-6f) return;
        if (count_ % Width == 0) groups_.push_back({});
        Group& group = groups_.back();
        const int i = count_++ % Width;
        const float shrink = std::exp(-6.9078f / std::max(1.0f, seconds * Rate));
        group.turnCos[i] = std::cos(2 * Pi * hertz / Rate) * shrink;
        group.turnSin[i] = std::sin(2 * Pi * hertz / Rate) * shrink;
        group.x[i] = 1;
        group.y[i] = 0;
        const Both sides = Panned(pan, level) * 1.414f;
        group.left[i] = sides[0];
        group.right[i] = sides[1];
    }

    Stereo Ring(double seconds) {
        Stereo sound = Silence(seconds);
        for (size_t i = 0; i < sound.Size(); ++i) {
            Lanes left{}, right{};
            for (Group& group : groups_) {
                const Lanes x = group.x * group.turnCos - group.y * group.turnSin;
                group.y = group.x * group.turnSin + group.y * group.turnCos;
                group.x = x;
                left += group.y * group.left;
                right += group.y * group.right;
            }
            for (int k = 0; k < Width; ++k) sound.Set(i, sound.At(i) + Both{left[k], right[k]});
        }
        return sound;
    }

private:
    static constexpr int Width = 8;
    struct Group {
        Lanes x, y, turnCos, turnSin, left, right;
    };
    std::vector<Group> groups_;
    int count_ = 0;
};

// Softens the attack, and fades the sound when its note ends.
inline void Shape(Stereo& sound, double length, float release, float attack = 0.0015f) {
    Envelope envelope(attack, 1, 1, release, length);
    for (size_t i = 0; i < sound.Size(); ++i) sound.Scale(i, envelope.Next());
}

}  // namespace tools::synth
