// Smooth functions through given points.
#pragma once
#include <algorithm>
#include <initializer_list>
#include <vector>

#include "engine/core/Maths.h"

namespace tools {

// Goes smoothly from one value to another while t goes from 0 to 1. leaving, arriving: how fast it changes at both ends
constexpr float Curved(float from, float leaving, float to, float arriving, float t) {
    const float u = 1 - t;
    return from * (1 + 2 * t) * u * u + leaving * t * u * u + to * t * t * (3 - 2 * t) - arriving * t * t * u;
}

// Monotonic between its points, constant outside of them.
class Curve {
public:
    Curve() = default;
    Curve(std::initializer_list<Vector2> points) : Curve(std::vector<Vector2>(points)) {}
    explicit Curve(std::vector<Vector2> points) : points_(std::move(points)), slopes_(points_.size()) {
        const auto slope = [&](size_t i) { return (points_[i + 1].y - points_[i].y) / (points_[i + 1].x - points_[i].x); };
        for (size_t i = 0; i < points_.size(); ++i) {
            if (points_.size() < 2) break;
            if (i == 0 || i + 1 == points_.size()) {
                slopes_[i] = slope(i == 0 ? 0 : i - 1);
                continue;
            }
            const float before = slope(i - 1), after = slope(i);
            slopes_[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }
    }
    float operator()(float x) const {
        if (points_.empty()) return 0;
        if (x <= points_.front().x) return points_.front().y;
        if (!(x < points_.back().x)) return points_.back().y;  // also if x isn't a number
        const size_t i = std::upper_bound(points_.begin(), points_.end(), x, [](float v, Vector2 p) { return v < p.x; }) - points_.begin() - 1;
        const float width = points_[i + 1].x - points_[i].x;
        return Curved(points_[i].y, slopes_[i] * width, points_[i + 1].y, slopes_[i + 1] * width, (x - points_[i].x) / width);
    }

private:
    std::vector<Vector2> points_;
    std::vector<float> slopes_;
};

constexpr float Smooth(float t) {
    t = Maths::Clamp01(t);
    return t * t * (3 - 2 * t);
}
constexpr float SmoothStep(float from, float to, float value) { return Smooth((value - from) / (to - from)); }

// A smooth curve through all points: the place between point `i` and the next one, for u from 0 to 1.
inline Vector3 BetweenPoints(const std::vector<Vector3>& points, int i, float u) {
    const auto at = [&](int k) {
        if (k < 0) return points[0] * 2 - points[1];
        if (k >= int(points.size())) return points.back() * 2 - points[points.size() - 2];
        return points[k];
    };
    const Vector3 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
    return (b * 2 + (c - a) * u + (a * 2 - b * 5 + c * 4 - d) * (u * u) + (b * 3 - a - c * 3 + d) * (u * u * u)) * 0.5f;
}

// The same curve. Each stretch between two points takes the same part of t, which goes from 0 to 1.
inline Vector3 Along(const std::vector<Vector3>& points, float t) {
    if (points.size() == 1) return points[0];
    const float place = Maths::Clamp01(t) * (points.size() - 1);
    const int i = std::min(int(place), int(points.size()) - 2);
    return BetweenPoints(points, i, place - i);
}

// The curve of Along, but t is the share of its length.
class Path {
public:
    explicit Path(const std::vector<Vector3>& points) : places_(Steps + 1), lengths_(Steps + 1) {
        for (int i = 0; i <= Steps; ++i) {
            places_[i] = Along(points, float(i) / Steps);
            lengths_[i] = i ? lengths_[i - 1] + Maths::Distance(places_[i], places_[i - 1]) : 0;
        }
    }
    float Length() const { return lengths_.back(); }
    Vector3 operator()(float t) const {
        const float wanted = Maths::Clamp01(t) * Length();
        const int i = std::clamp(int(std::upper_bound(lengths_.begin(), lengths_.end(), wanted) - lengths_.begin()), 1, Steps);
        const float span = lengths_[i] - lengths_[i - 1];
        return Maths::Lerp(places_[i - 1], places_[i], span > 0 ? (wanted - lengths_[i - 1]) / span : 0);
    }

private:
    static constexpr int Steps = 96;
    std::vector<Vector3> places_;
    std::vector<float> lengths_;
};

}  // namespace tools
