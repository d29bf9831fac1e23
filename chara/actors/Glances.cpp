#include "chara/actors/Glances.h"

#include <algorithm>

namespace Ovra {

float Glances::Random() {
    random_ = random_ * 1664525u + 1013904223u;
    return float(random_ >> 8) / float(1 << 24);
}

Vector2 Glances::After(float seconds) {
    constexpr float quickness = 22;  // the higher, the faster the eyes reach a new goal; at 22, in about 0.1 seconds
    left_ -= seconds;
    if (left_ <= 0) {
        isAside_ = !isAside_;
        left_ = isAside_ ? 0.5f + 0.9f * Random() : 1.8f + 3.4f * Random();
        const float side = Random() < 0.5f ? -1.0f : 1.0f;
        goal_ = isAside_ ? Vector2(side * (1.4f + 2.2f * Random()), 1.4f * Random() - 0.9f) : Vector2();
    }
    now_ += (goal_ - now_) * std::min(1.0f, seconds * quickness);
    return now_;
}

}  // namespace Ovra
