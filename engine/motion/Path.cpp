#include "engine/motion/Path.h"

#include <algorithm>

#include "engine/core/Maths.h"

static constexpr size_t Chords = 10;  // number of chords for each segment, the piece of the curve between two neighbouring points

Path::Path(std::span<const Vector3> points) {
    if (points.empty()) return;
    const size_t last = points.size() - 1;
    points_.push_back(last ? points[0] * 2 - points[1] : points[0]);
    points_.insert(points_.end(), points.begin(), points.end());
    points_.push_back(last ? points[last] * 2 - points[last - 1] : points[0]);

    float length = 0;
    Vector3 before = points[0];
    for (size_t i = 1; i <= last * Chords; ++i) {
        const Vector3 now = OnSegment((i - 1) / Chords, float((i - 1) % Chords + 1) / Chords);
        lengths_.push_back(length += Maths::Distance(before, now));
        before = now;
    }
}

// A Catmull-Rom curve from the second of four points to the third. The slope at each comes from its two neighbours.
Vector3 Path::OnSegment(size_t segment, float t) const {
    const Vector3 a = points_[segment], b = points_[segment + 1], c = points_[segment + 2], d = points_[segment + 3];
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

Vector3 Path::At(float share) const {
    if (points_.empty()) return {};
    if (Length() == 0) return points_[1];
    const float wanted = Maths::Clamp01(share) * Length();
    const size_t chord = std::min<size_t>(std::ranges::lower_bound(lengths_, wanted) - lengths_.begin(), lengths_.size() - 1);
    const float begin = chord ? lengths_[chord - 1] : 0;
    const float inChord = lengths_[chord] > begin ? (wanted - begin) / (lengths_[chord] - begin) : 0;
    return OnSegment(chord / Chords, (float(chord % Chords) + inChord) / Chords);
}
