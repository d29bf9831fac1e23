#include "tools/figures/painting/Fingers.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <tuple>
#include <vector>

#include "tools/figures/painting/Touch.h"

namespace tools::figures {

namespace {

// The connected pieces of things, such as a stick and the ball on it
class Pieces {
public:
    explicit Pieces(const std::vector<Patch>& patches) {
        for (const Patch& patch : patches)
            if (patch.owner == Patch::Prop || patch.owner == Patch::Seat) things_.push_back(&patch);
        std::map<std::tuple<float, float, float>, size_t> at;  // the first patch at each corner
        for (size_t i = 0; i < things_.size(); ++i) first_.push_back(i);
        for (size_t i = 0; i < things_.size(); ++i)
            for (const Vector3& corner : things_[i]->corners) first_[First(at.insert({{corner.x, corner.y, corner.z}, i}).first->second)] = First(i);
        for (size_t i = 0; i < things_.size(); ++i) sizes_[First(i)].Add(things_[i]->corners);
    }

    enum Kind { Sheet, Flat, Thick };  // such as paper, which has only one side; a card; a cup
    Patches Of(std::initializer_list<Kind> kinds) {
        Patches found;
        for (size_t i = 0; i < things_.size(); ++i)
            if (std::ranges::count(kinds, sizes_.at(First(i)).KindOf())) found.push_back(things_[i]);
        return found;
    }

private:
    struct Size {
        float area = 0, volume = 0;
        Vector3 origin, least, most;  // least, most: from the origin
        Vector3 facing;               // what is closed faces all sides alike

        void Add(const std::array<Vector3, 3>& corners) {
            if (area == 0) origin = corners[0], least = most = {};
            const Vector3 a = corners[0] - origin, b = corners[1] - origin, c = corners[2] - origin;
            const Vector3 face = Maths::Cross(b - a, c - a) / 2;
            area += Maths::Length(face);
            facing += face;
            volume += Maths::Dot(a, Maths::Cross(b, c)) / 6;
            for (const Vector3& corner : {a, b, c})
                for (float Vector3::* axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
                    least.*axis = std::min(least.*axis, corner.*axis);
                    most.*axis = std::max(most.*axis, corner.*axis);
                }
        }
        Kind KindOf() const {
            constexpr float flat = 12, open = 0.15f;  // flat: how many times wider than thick
            const float thickness = 2 * std::abs(volume) / area, width = area / (2 * Maths::Distance(least, most));
            return Maths::Length(facing) > area * open ? Sheet : width > thickness * flat ? Flat : Thick;
        }
    };

    size_t First(size_t i) {  // of its piece
        while (first_[i] != i) i = first_[i] = first_[first_[i]];
        return i;
    }

    Patches things_;
    std::vector<size_t> first_;     // for each patch, another one of the same piece, or itself
    std::map<size_t, Size> sizes_;  // of the pieces, by their first patch
};

// A finger near what she holds
class HoldingFinger {
public:
    // finger: the first of its three bones. parent: the matrix of the bone that carries it
    HoldingFinger(const Skeleton& skeleton, Pose& pose, int finger, const Matrix& parent, const Patches& things)
        : skeleton_(skeleton), pose_(pose), finger_(finger), parent_(parent),
          given_{pose.turns[finger], pose.turns[finger + 1], pose.turns[finger + 2]},
          near_(Near(Maths::Point(parent, skeleton.LocalAt(finger)), 0.085f, things)) {}

    // Bends it as little as possible, until it isn't in the things. If that doesn't help, it stays as it is. isThumb: it also moves sideways
    void Free(bool isThumb) {
        constexpr float enough = 1e-6f, better = 0.3f, step = 6;  // step: degrees
        const float before = near_.empty() ? 0 : Sunk(0);
        if (before < enough) return;
        float least = 1, bestRoot = 0, bestEnd = 0;
        for (int root = -5; root <= 4; ++root)
            for (int end = -9; end <= 5; ++end) {  // of the other two joints
                Bend(float(root) * step, float(end) * step, isThumb);
                const float judged = Sunk(0.03f) + float(root * root + end * end) * 1.5e-7f;
                if (judged < least) least = judged, bestRoot = float(root) * step, bestEnd = float(end) * step;
            }
        Bend(bestRoot, bestEnd, isThumb);
        if (Sunk(0) > before * better) Bend(0, 0, isThumb);
    }

private:
    void Bend(float root, float end, bool isThumb) {
        const auto bent = [](float angle, Vector3 axis) { return Maths::AngleAxis(angle, axis); };
        pose_.turns[finger_] = given_[0] * bent(root, {0, 0, 1});
        pose_.turns[finger_ + 1] = given_[1] * bent(end, isThumb ? Vector3(0, 1, 0) : Vector3(0, 0, 1));
        pose_.turns[finger_ + 2] = given_[2] * bent(isThumb ? 0 : end * 0.4f, {0, 0, 1});
    }

    // How much of it is in the things: the sum of the squares of depths, in metres. loose: how much it matters that its end is away from them
    float Sunk(float loose) const {
        constexpr float soft = 0.0015f;
        constexpr int count = 3;
        std::array<Vector3, 4> joints;
        Matrix world = parent_;
        for (int i = 0; i < 3; ++i) {
            world = world * Maths::Transform(skeleton_.LocalAt(finger_ + i), pose_.turns[finger_ + i], {1, 1, 1});
            joints[i] = Maths::Point(world, {});
        }
        joints[3] = Maths::Point(world, {FingerTip, 0, 0});
        float sum = 0;
        for (int i = 0; i < 3; ++i)
            for (int k = 0; k < count; ++k) {
                const float gap = NearestTo(near_, Maths::Lerp(joints[i], joints[i + 1], (float(k) + 0.7f) / count)).distance - FingerRadii[i];
                if (gap < -soft) sum += (gap + soft) * (gap + soft);
                else if (i == 2 && gap > 0) sum += std::min(gap * gap, 0.0004f) * loose;
            }
        return sum;
    }

    const Skeleton& skeleton_;
    Pose& pose_;
    const int finger_;
    const Matrix parent_;
    const std::array<Quaternion, 3> given_;
    const Patches near_;  // what it can reach
};

}  // namespace

void FreeFingers(PosedFigure& figure, const Skeleton& skeleton, const PoseValues& dials, Pose& pose) {
    figure.SetPose(pose, 0);
    const std::vector<Patch> patches = figure.Patches();
    Pieces pieces(patches);
    const Patches flat = pieces.Of({Pieces::Flat}), thick = pieces.Of({Pieces::Thick}), both = pieces.Of({Pieces::Flat, Pieces::Thick});
    if (both.empty()) return;
    const std::vector<Matrix> worlds = skeleton.ToWorld(pose);
    for (const int side : {0, 1}) {
        if (dials[Dials::Sides[side] + Dials::Spread] > 0) continue;  // free, or it takes a stem with two fingertips
        // A fist holds flat things, such as cards, at their edge: its fingers may go through them. On a palm, nothing lies between thumb and fingers.
        const bool isPalmUp = Maths::Direction(worlds[Bones::Side(Bones::HandL, side)], {0, 1, 0}).y > 0.6f;
        for (const int finger : {Bones::Thumb, Bones::Index, Bones::Middle, Bones::Ring, Bones::Little}) {
            const int bone = Bones::Side(Bones::FingersL, side) + finger;
            const bool isThumb = finger == Bones::Thumb;
            const Patches& things = !isPalmUp ? thick : isThumb ? flat : both;
            HoldingFinger(skeleton, pose, bone, worlds[skeleton.bones[bone].parent], things).Free(isThumb);
        }
    }
}

}  // namespace tools::figures
