#include "tools/figures/painting/Drape.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

constexpr int Columns = 48, Rows = 12;
using Net = std::vector<Vector3>;
int Index(int column, int row) { return (column + Columns) % Columns * Rows + row; }
Vector3 OutwardAt(int column) {
    const float angle = 2 * Maths::Pi * column / Columns;
    return {std::sin(angle), 0, std::cos(angle)};
}

struct PosedBones {
    const std::vector<Matrix>&worlds, &binds;
    Vector3 PositionOf(int bone) const { return Maths::Point(worlds[bone], {}); }
    Matrix MoveOf(int bone) const { return worlds[bone] * binds[bone]; }  // from where it is at rest
};

// 0: she stands; 1: she sits. In the wind, the whole figure leans, so this is measured from her root.
float SitsBy(const PosedBones& bones) {
    const Vector3 up = UnitVector(Maths::Direction(bones.MoveOf(Bones::Root), {0, 1, 0}));
    const auto raised = [&](int thigh) { return Maths::Dot(UnitVector(bones.PositionOf(thigh + 1) - bones.PositionOf(thigh)), up); };
    const float upright = Maths::Dot(Maths::Direction(bones.MoveOf(Bones::Hips), {0, 1, 0}), up);
    return SmoothStep(-0.55f, -0.35f, std::min(raised(Bones::ThighL), raised(Bones::ThighR))) * SmoothStep(0.5f, 0.7f, upright);
}

// What the cloth lies on when she sits: her hips, both thighs, and the gap between these, over which it is stretched.
class Lap {
public:
    explicit Lap(const PosedBones& bones) {
        const Vector3 left = bones.PositionOf(Bones::ThighL), right = bones.PositionOf(Bones::ThighR);
        const Vector3 leftKnee = bones.PositionOf(Bones::ShinL), rightKnee = bones.PositionOf(Bones::ShinR);
        const Matrix hips = bones.MoveOf(Bones::Hips);
        ahead_ = Level(Maths::Normalize(leftKnee - left) + Maths::Normalize(rightKnee - right));
        constexpr int columns = 6, rows = 14;
        constexpr float thigh = 0.094f, knee = 0.070f, sagging = 0.020f;  // radii with cloth around them, and how deep cloth sags between the legs
        for (int column = 0; column <= columns; ++column)
            for (int row = 0; row <= rows; ++row) {
                const float across = float(column) / columns, down = float(row) / rows;
                const Vector3 middle = Maths::Lerp(Maths::Lerp(left, leftKnee, down), Maths::Lerp(right, rightKnee, down), across);
                balls_.push_back({middle, Maths::Lerp(thigh, knee, down) - sagging * std::sin(Maths::Pi * across)});
            }
        for (const float x : {-0.045f, 0.0f, 0.045f}) balls_.push_back({Maths::Point(hips, {x, 0.865f, -0.01f}), 0.104f});
    }

    // A line of the cloth from the belt to the hem: over the lap, and straight down where that ends. outward: the direction in which it leaves the
    // hips; spread: how many metres it stands out for each that it falls; lengths: the distances between its points
    std::vector<Vector3> LineFrom(Vector3 belt, Vector3 outward, float spread, const std::vector<float>& lengths) const {
        constexpr float step = 0.004f;
        outward = Level(outward);
        const float front = SmoothStep(0.1f, 0.8f, Maths::Dot(outward, ahead_));
        const Vector3 onward = Maths::Normalize(outward * (1 - 0.8f * front) + ahead_ * (0.8f * front)) * step;
        const float longer = 1 + 0.4f * front;  // a short skirt would show too much of who sits
        std::vector<Vector3> points{belt};
        Vector3 at = belt;
        float left = lengths[0] * longer;  // until the next point
        for (size_t next = 0; next < lengths.size();) {
            const Vector3 ahead = at + onward;
            const float height = HeightAt(ahead);
            Vector3 moved = at + Maths::Normalize(outward * spread - Vector3(0, 1, 0)) * step;
            if (height > at.y - 2.5f * step) moved = {ahead.x, height, ahead.z};
            else spread *= 0.985f;  // it droops
            if (moved.y < Floor) moved = {ahead.x, Floor, ahead.z};
            left -= std::min(Maths::Distance(at, moved), 0.02f);
            at = moved;
            if (left > 0) continue;
            points.push_back(at);
            if (++next < lengths.size()) left += lengths[next] * longer;
        }
        return points;
    }

    // Lifts a point out of what it lies on.
    void Lift(Vector3& at) const { at.y = std::max({at.y, HeightAt(at), Floor}); }

private:
    static constexpr float Floor = 0.012f;
    static Vector3 Level(Vector3 direction) { return Maths::Normalize(Vector3(direction.x, 0, direction.z) * 100 + Vector3(0, 0, 1e-4f)); }
    float HeightAt(Vector3 at) const {
        float height = -1;
        for (const auto& [middle, radius] : balls_) {
            const float x = at.x - middle.x, z = at.z - middle.z, rest = radius * radius - x * x - z * z;
            if (rest > 0) height = std::max(height, middle.y + std::sqrt(rest));
        }
        return height;
    }

    struct Ball {
        Vector3 middle;
        float radius;
    };
    std::vector<Ball> balls_;
    Vector3 ahead_;
};

// A point of the resting cloth. panels: the positions of their bones; turn: 0 in front, 0.25 at her left; down: from 0, where the skirt leaves the
// hips, to 1 at the hem
Vector3 RestAt(const std::vector<Net>& panels, float turn, float down) {
    const int count = int(panels.size());
    const float around = turn * count - 0.5f + count;
    const int panel = int(around);
    const auto at = [&](int i) { return Along(panels[i % count], down); };
    return Along({at(panel - 1 + count), at(panel), at(panel + 1), at(panel + 2)}, (1 + around - float(panel)) / 3);
}

struct Pull {
    Vector3 aim, force;  // aim: where the swaying bones carry a point
};

// Where the swaying bones carry a point of the resting cloth.
Vector3 Carried(const std::vector<SwayChain>& panels, const PosedBones& bones, int column, int row, Vector3 at) {
    const int count = int(panels.size());
    const float around = float(column) / Columns * count - 0.5f + count, down = float(row) / (Rows - 1);
    const float share = Smooth(around - std::floor(around)), hips = 1 - SmoothStep(0, 0.3f, down), lower = SmoothStep(0.35f, 0.7f, down);
    const auto moved = [&](int bone) { return Maths::Point(bones.MoveOf(bone), at); };
    Vector3 sum = moved(Bones::Hips) * hips;
    for (const auto& [panel, part] : {std::pair(int(around), 1 - share), std::pair(int(around) + 1, share)}) {
        const std::vector<int>& chain = panels[panel % count].bones;
        sum += (moved(chain[0]) * (1 - lower) + moved(chain[1]) * lower) * (part * (1 - hips));
    }
    return sum;
}

// The cloth keeps its shape as long as the bones hang straight down.
std::vector<Pull> PullsOf(const std::vector<SwayChain>& panels, const Net& resting, const PosedBones& bones) {
    constexpr Vector3 straight(0, -1, 0);
    std::vector<Pull> pulls;
    for (int column = 0; column < Columns; ++column)
        for (int row = 0; row < Rows; ++row) {
            const Vector3 rest = resting[Index(column, row)], aim = Carried(panels, bones, column, row, rest);
            pulls.push_back({aim, (straight - (Carried(panels, bones, column, row, rest + straight) - aim)) * 0.0012f});
        }
    return pulls;
}

// A thigh or a lower leg. The cloth of one column stays on its side `outward`.
struct Leg {
    Vector3 root, direction, outward, across;
    float length;
    float radius = 0, lowerRadius = 0, narrows = 1;  // the radius becomes the lower one after 1 / narrows of its length
    bool isBentBack = false;                         // the cloth may be far above such a shin
};
std::vector<Leg> LegsBelow(int column, const PosedBones& bones) {
    const auto ofHips = [move = bones.MoveOf(Bones::Hips)](Vector3 direction) { return UnitVector(Maths::Direction(move, direction)); };
    const Vector3 down = ofHips({0, -1, 0}), ahead = ofHips({0, 0, 1}), outward = ofHips(OutwardAt(column));
    std::vector<Leg> legs;
    for (const int thigh : {Bones::ThighL, Bones::ThighR})
        for (const int joint : {thigh, thigh + 1}) {
            const bool isThigh = joint == thigh;
            const Vector3 root = bones.PositionOf(joint), end = bones.PositionOf(joint + 1), direction = UnitVector(end - root);
            if (!isThigh && direction.y > -0.5f) continue;  // kicked up behind her, it is outside of the skirt
            // The direction out of the hips, swung along with the leg: a kicked leg's own turn says nothing about the skirt.
            const Vector3 swung = Maths::Arc(down, direction) * outward, side = UnitVector(swung - direction * Maths::Dot(swung, direction));
            Leg& leg = legs.emplace_back(root, direction, side, Maths::Cross(direction, side), Maths::Distance(root, end));
            leg.radius = isThigh ? 0.074f + 0.030f * SmoothStep(-0.85f, -0.5f, direction.y) : 0.078f;  // a thigh spreads when it is raised
            leg.lowerRadius = isThigh ? 0.078f : 0.060f;
            leg.narrows = isThigh ? 1 : 2;
            leg.isBentBack = !isThigh && Maths::Dot(direction, ahead) < -0.45f;
        }
    return legs;
}

// Keeps two points about as far apart as they are at rest.
struct Hold {
    int a, b;
    float least, most;  // distances, squared
    float shareOfA;     // how much of the way `a` moves

    void Apply(Net& net) const {
        const Vector3 apart = net[size_t(b)] - net[size_t(a)];
        const float now = Maths::Dot(apart, apart), wanted = std::clamp(now, least, most);
        if (now == wanted || now < 1e-12f) return;
        const Vector3 change = apart * (1 - std::sqrt(wanted / now));
        net[size_t(a)] += change * shareOfA;
        net[size_t(b)] -= change * (1 - shareOfA);
    }
};
std::vector<Hold> HoldsOf(const Net& resting) {
    std::vector<Hold> holds;
    const auto hold = [&](int a, int b, float least, float most, float shareOfA) {
        const Vector3 rest = resting[b] - resting[a];
        const float length = Maths::Dot(rest, rest);
        holds.push_back({a, b, length * least * least, length * most * most, shareOfA});
    };
    // Each column is three rows behind the one before. So most neighbours in this list have no common points, and the processor computes several at
    // the same time. Holds with common points are in the same order as if whole columns followed each other, so the result is the same, too.
    for (int step = 1; step < Rows + 3 * (Columns - 1); ++step)
        for (int column = 0; column < Columns; ++column) {
            const int row = step - 3 * column;
            if (row < 1 || row >= Rows) continue;
            const int own = Index(column, row);
            hold(own - 1, own, 0.95f, 1.0f, row == 1 ? 0.0f : 0.4f);
            hold(own, Index(column + 1, row), 0.7f, 1.06f, 0.5f);
            // Thick cloth has no sharp folds.
            hold(Index(column - 1, row), Index(column + 1, row), 0.8f, 1.2f, 0.5f);
            if (row > 2) hold(own - 2, own, 0.72f, 1.1f, 0.4f);
        }
    return holds;
}

// more: by how much the leg is wider than usual
void KeepOutside(Net& net, int column, const Leg& leg, float more) {
    const float widest = std::max(leg.radius, leg.lowerRadius) + more;
    for (int row = 1; row < Rows; ++row) {
        Vector3& at = net[Index(column, row)];
        const Vector3 from = at - leg.root;
        const float across = Maths::Dot(from, leg.across), height = Maths::Dot(from, leg.outward);
        if (std::abs(across) >= widest || height >= widest) continue;  // true for most, so this saves time
        const float down = Maths::Dot(from, leg.direction) / leg.length;
        if (down < -0.1f || down > 1.08f) continue;
        const float radius = Maths::Lerp(leg.radius, leg.lowerRadius, Maths::Clamp01(down * leg.narrows)) + more;
        if (std::abs(across) >= radius || (leg.isBentBack && height < -radius)) continue;
        const float least = std::sqrt(radius * radius - across * across);
        if (height < least) at += leg.outward * (least - height);
    }
}

using Legs = std::vector<std::vector<Leg>>;  // those below each column of the net

void KeepOutside(Net& net, const Legs& legs, float more = 0) {
    for (int column = 0; column < Columns; ++column)
        for (const Leg& leg : legs[column]) KeepOutside(net, column, leg, more);
}

// Over the hips the cloth hardly moves: else it would fold up over the belt, and its layers would cross there. onHips: where it is at rest
// freeAt: how far below the belt it is free
void KeepOnHips(Net& net, const Net& onHips, float freeAt) {
    constexpr float fixed = 0.3f, freeFrom = 0.03f;  // how far it moves for each metre below the belt; where that begins to grow
    for (int column = 0; column < Columns; ++column)
        for (int row = 1; row < Rows; ++row) {
            const Vector3 rest = onHips[Index(column, row)];
            const float below = Maths::Distance(rest, onHips[Index(column, 0)]), free = SmoothStep(freeFrom, freeAt, below);
            if (free >= 1) break;
            Vector3& at = net[Index(column, row)];
            const float moved = Maths::Distance(at, rest), most = below * (fixed + 1.5f * free);
            if (moved > most) at = Maths::Lerp(rest, at, most / moved);
        }
}

// Smooths how the cloth has moved, from the belt to the hem: else all folds of a skirt would bend sharply at the same height.
void SmoothBends(Net& net, const Net& onHips, int passes) {
    for (int pass = 0; pass < passes; ++pass)
        for (int column = 0; column < Columns; ++column) {
            const auto moved = [&](int row) { return net[Index(column, row)] - onHips[Index(column, row)]; };
            Vector3 above = moved(0);
            for (int row = 1; row + 1 < Rows; ++row) {
                const Vector3 own = moved(row);
                net[Index(column, row)] += (above + moved(row + 1) - own * 2) / 4;
                above = own;
            }
        }
}

// Smooths the cloth that hangs still, without pulling it into the hips or the legs.
void Soften(Net& net, const Net& onHips, const Legs& legs) {
    constexpr float room = 0.005f;  // around the legs: MoveOf makes the net still softer
    SmoothBends(net, onHips, 8);
    KeepOnHips(net, onHips, 0.24f);
    SmoothBends(net, onHips, 4);
    for (int pass = 0; pass < 3; ++pass) {
        KeepOutside(net, legs, room);
        SmoothBends(net, onHips, 2);
    }
}

// Lets the cloth fall from where the swaying bones carry it.
Net Hung(const std::vector<SwayChain>& panels, const Net& rest, const PosedBones& bones) {
    constexpr int steps = 160, passes = 3;
    constexpr float slowest = 0.0004f;  // metres in a step; then the cloth hangs still
    // shares: of the speed that is left after a step, and of the distance to where the bones carry a point
    constexpr float kept = 0.9f, carried = 0.02f;
    const std::vector<Pull> pulls = PullsOf(panels, rest, bones);
    const std::vector<Hold> holds = HoldsOf(rest);
    Legs legs;
    for (int column = 0; column < Columns; ++column) legs.push_back(LegsBelow(column, bones));
    Net net, onHips;
    for (const Pull& pull : pulls) net.push_back(pull.aim);
    for (const Vector3 at : rest) onHips.push_back(Maths::Point(bones.MoveOf(Bones::Hips), at));
    Net before = net;
    for (int step = 0; step < steps; ++step) {
        float fastest = 0;
        for (int column = 0; column < Columns; ++column)
            for (int row = 1; row < Rows; ++row) {
                const int i = Index(column, row);
                const Vector3 speed = (net[i] - before[i]) * kept;
                fastest = std::max(fastest, Maths::Dot(speed, speed));
                before[i] = net[i];
                net[i] += speed + pulls[i].force + (pulls[i].aim - net[i]) * carried;
            }
        for (int pass = 0; pass < passes; ++pass) {
            for (const Hold& hold : holds) hold.Apply(net);
            KeepOutside(net, legs);
            KeepOnHips(net, onHips, 0.12f);
        }
        if (step > 20 && fastest < slowest * slowest) break;
    }
    Soften(net, onHips, legs);
    return net;
}

// Lays the cloth over the lap of who sits. There it doesn't crumple, as it would if it just fell.
Net LaidOverLap(const PosedBones& bones, const Net& rest) {
    const Lap lap(bones);
    const Matrix hips = bones.MoveOf(Bones::Hips);
    Net lying(rest.size());
    for (int column = 0; column < Columns; ++column) {
        std::vector<float> lengths;
        for (int row = 1; row < Rows; ++row) lengths.push_back(Maths::Distance(rest[Index(column, row)], rest[Index(column, row - 1)]));
        const Vector3 first = rest[Index(column, 0)], last = rest[Index(column, Rows - 1)], outward = OutwardAt(column);
        const float spread = 0.65f * Maths::Dot(last - first, outward) / std::max(first.y - last.y, 0.02f);
        std::ranges::copy(lap.LineFrom(Maths::Point(hips, first), Maths::Direction(hips, outward), spread, lengths), &lying[Index(column, 0)]);
    }
    for (int pass = 0; pass < 6; ++pass) {
        const Net before = lying;
        for (int column = 0; column < Columns; ++column)
            for (int row = 1; row < Rows; ++row) {
                const auto at = [&](int right, int down) { return before[Index(column + right, std::min(row + down, Rows - 1))]; };
                Vector3& point = lying[Index(column, row)];
                point = (at(0, 0) * 2 + at(-1, 0) + at(1, 0) + (row + 1 < Rows ? at(0, -1) + at(0, 1) : at(0, 0) * 2)) / 6;
                lap.Lift(point);
            }
    }
    return lying;
}

// The same for a figure that leans in the wind. A lap is sheltered, so the cloth is laid while she leans half as much; or not at all if she sits on
// the floor, which must be level.
Net LaidInWind(const PosedBones& bones, const Net& rest) {
    const Vector3 up = UnitVector(Maths::Direction(bones.MoveOf(Bones::Root), {0, 1, 0}));
    const bool isOnFloor = Maths::Dot(bones.PositionOf(Bones::Hips), up) < 0.4f;
    const Quaternion straighten = Maths::Slerp(Quaternion(), Maths::Arc(up, {0, 1, 0}), isOnFloor ? 1 : 0.5f);
    std::vector<Matrix> worlds;
    for (const Matrix& world : bones.worlds) worlds.push_back(Maths::Rotation(straighten) * world);
    Net lying = LaidOverLap({worlds, bones.binds}, rest);
    for (Vector3& at : lying) at = Maths::Inverse(straighten) * at;
    return lying;
}

// Where each point is, and how the cloth lies there. Neighbours lie nearly alike, so that the layers of a skirt don't cut into each other.
std::vector<Matrix> FramesOf(const Net& net) {
    const auto index = [](int column, int row) { return Index(column, std::clamp(row, 0, Rows - 1)); };
    Net outward(net.size()), down(net.size());
    for (int column = 0; column < Columns; ++column)
        for (int row = 0; row < Rows; ++row) {
            const int i = index(column, row);
            down[i] = UnitVector(net[index(column, row + 1)] - net[index(column, row - 1)]);
            outward[i] = Maths::Normalize(Maths::Cross(net[index(column + 1, row)] - net[index(column - 1, row)], down[i]) * 1000);  // see UnitVector
        }
    for (int pass = 0; pass < 12; ++pass)
        for (Net* directions : {&outward, &down}) {
            const Net before = *directions;
            for (int column = 0; column < Columns; ++column)
                for (int row = 0; row < Rows; ++row) {
                    const auto at = [&](int right, int below) { return before[index(column + right, row + below)]; };
                    (*directions)[index(column, row)] = Maths::Normalize(at(0, 0) * 2 + at(-1, 0) + at(1, 0) + at(0, -1) + at(0, 1));
                }
        }
    std::vector<Matrix> frames;
    for (size_t i = 0; i < net.size(); ++i) frames.push_back(Maths::Transform(net[i], Frame(down[i], outward[i]), {1, 1, 1}));
    return frames;
}

}  // namespace

Drape::Drape(const Skeleton& skeleton, const std::vector<SwayChain>& skirt) : panels_(skirt) {
    if (skirt.empty()) return;
    std::vector<Net> panels;
    for (const SwayChain& panel : skirt) {
        panels.emplace_back();
        for (const int bone : panel.bones) panels.back().push_back(skeleton.bones[bone].at);
    }
    for (int column = 0; column < Columns; ++column)
        for (int row = 0; row < Rows; ++row) rest_.push_back(RestAt(panels, float(column) / Columns, float(row) / (Rows - 1)));
    for (const Matrix& frame : FramesOf(rest_)) toRest_.push_back(Maths::Inverse(frame));
    bones_ = {Bones::Root, Bones::Hips};
    for (const int thigh : {Bones::ThighL, Bones::ThighR})
        for (const int joint : {thigh, thigh + 1, thigh + 2}) bones_.push_back(joint);
    for (const SwayChain& panel : skirt) bones_.insert(bones_.end(), panel.bones.begin(), panel.bones.end());
}

void Drape::Fall(const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds) {
    if (panels_.empty()) return;
    std::vector<Matrix> places;
    for (const int bone : bones_) places.push_back(worlds[bone]);
    if (places == places_) return;  // nothing that carries the cloth has moved
    places_ = std::move(places);
    const PosedBones bones{worlds, binds};
    const Matrix hips = bones.MoveOf(Bones::Hips);
    const float sits = SitsBy(bones);
    isOnLap_ = sits > 0.5f;
    Net net = sits < 1 ? Hung(panels_, rest_, bones) : Net(rest_.size());
    if (sits > 0) {
        const Net lying = LaidInWind(bones, rest_);
        for (size_t i = 0; i < net.size(); ++i) net[i] = Maths::Lerp(net[i], lying[i], sits);
    }
    const std::vector<Matrix> to = FramesOf(net);
    moves_.clear();
    for (size_t i = 0; i < to.size(); ++i) moves_.push_back(to[i] * toRest_[i]);
    for (int column = 0; column < Columns; ++column) moves_[Index(column, 0)] = hips;
}

// The place on the resting net that is nearest to a point at the same angle.
Drape::NetPoint Drape::NearestTo(Vector3 at) const {
    const float angle = std::atan2(at.x, at.z) / (2 * Maths::Pi), turn = angle < 0 ? angle + 1 : angle;
    NetPoint nearest{.column = turn * Columns};
    const int left = int(nearest.column);
    const auto rest = [&](int row) { return Maths::Lerp(rest_[Index(left, row)], rest_[Index(left + 1, row)], nearest.column - left); };
    float least = 1e9f;
    for (int row = 0; row + 1 < Rows; ++row) {
        const Vector3 from = rest(row), down = rest(row + 1) - from;
        const float share = Maths::Clamp01(Maths::Dot(at - from, down) / Maths::Dot(down, down)), distance = Maths::Distance(at, from + down * share);
        if (distance >= least) continue;
        least = distance;
        nearest.row = row + share;
        nearest.at = from + down * share;
    }
    return nearest;
}

Matrix Drape::MoveOf(Vector3 at) const {
    const auto [column, row, near] = NearestTo(at);
    // A soft curve through the net: straight lines between its points would break pleats and hems.
    const auto shares = [](float position) {  // of the four points around it
        const float t = position - std::floor(position), s = 1 - t;
        return std::array{s * s * s / 6, (4 - 6 * t * t + 3 * t * t * t) / 6, (4 - 6 * s * s + 3 * s * s * s) / 6, t * t * t / 6};
    };
    const std::array<float, 4> across = shares(column), down = shares(row);
    Matrix sum{{}};
    const auto add = [&](int beside, int below, float share) {
        for (int n = 0; n < 16; ++n) sum.m[n] += moves_[Index(beside, below)].m[n] * share;
    };
    for (int i = 0; i < 16; ++i) {
        const int beside = int(column) + i % 4 - 1, below = int(row) + i / 4 - 1, end = std::clamp(below, 0, Rows - 1);
        const float share = across[i % 4] * down[i / 4], beyond = float(std::abs(below - end));  // beyond both ends, it goes straight on
        add(beside, end, share * (1 + beyond));
        if (beyond > 0) add(beside, below < 0 ? 1 : Rows - 2, -share * beyond);
    }
    // Outer layers stand off the legs as long as they hang, but lie down on raised ones. At their upper end they stand off the hips, or they would
    // fold over the belt.
    const Vector3 offset = at - near, turned = Maths::Direction(sum, offset), held = Maths::Direction(moves_[0], offset);
    const float raised = Maths::Clamp01((turned.y - held.y) / std::max(Maths::Length(offset), 0.001f)), free = SmoothStep(0, 5, row);
    const Vector3 change = (held - turned) * (1 - free) - turned * (0.50f * Smooth(raised * 1.5f) * free);
    sum.m[12] += change.x;
    sum.m[13] += change.y;
    sum.m[14] += change.z;
    return sum;
}

}  // namespace tools::figures
