/*
 * Lets a skirt fall over the legs of a pose. The constructor makes a net of rest points, closed
 * around the hips, from the chains of skirt bones. Fall pulls the net towards where the bones
 * carry it, holds neighbours together, pushes points out of the legs, and stores a matrix for each
 * point. MoveOf blends these matrices for a point of the skirt at rest, so Fall has to come first.
 * Without skirt bones the net stays empty and Fall does nothing.
 */
#include "tools/figures/Drape.h"

#include "tools/figures/Curve.h"

namespace Figures {

// Panels count from 1 up to the first one missing, and each must have all three bones. The net is
// filled column by column, which has to match Index, where the row above is at i - 1.
Drape::Drape(const Skeleton& skeleton) {
    for (int panel = 1; skeleton.Find("SKIRT_" + std::to_string(panel) + "_1") >= 0; ++panel) {
        chains_.emplace_back(), places_.emplace_back();
        for (int i = 1; i <= 3; ++i) {
            chains_.back().push_back(skeleton.Find("SKIRT_" + std::to_string(panel) + "_" + std::to_string(i)));
            places_.back().push_back(skeleton.bones[chains_.back().back()].at);
        }
    }
    if (chains_.empty()) return;
    for (int column = 0; column < Columns; ++column)
        for (int row = 0; row < Rows; ++row) rest_.push_back(RestAt(float(column) / Columns, float(row) / (Rows - 1)));
}

// turn: 0 in front, 0.25 at her left; down: from 0, where the skirt leaves the hips, to 1 at the hem
Vector3 Drape::RestAt(float turn, float down) const {
    const int count = int(places_.size());
    // Panels have their middles half a step from the front, and adding count keeps the value
    // positive, so that int() rounds down. With 8 panels, turn 0 gives 7.5: halfway between index
    // 7 and, after the wrap, index 0.
    const float place = turn * count - 0.5f + count;
    const int panel = int(place);
    const auto at = [&](int i) { return Along(places_[i % count], down); };
    return Along({at(panel - 1 + count), at(panel), at(panel + 1), at(panel + 2)}, (1 + place - float(panel)) / 3);
}

// The cloth keeps its shape as long as the bones hang straight down.
std::vector<Drape::Pull> Drape::Pulls(const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds) const {
    const int count = int(chains_.size());
    std::vector<Pull> pulls;
    for (int column = 0; column < Columns; ++column)
        for (int row = 0; row < Rows; ++row) {
            const float place = float(column) / Columns * count - 0.5f + count, down = float(row) / (Rows - 1);
            // The hips carry the top alone and let go at 0.3 of the length; the chain's first bone
            // hands over to its second between 0.35 and 0.7. All shares add up to 1, so a point
            // stays in place if no bone moves.
            const float share = Smooth(place - std::floor(place)), hips = 1 - SmoothStep(0, 0.3f, down), lower = SmoothStep(0.35f, 0.7f, down);
            const auto moved = [&](int bone, Vector3 at) { return Maths::Point(worlds[bone] * binds[bone], at); };
            const auto carried = [&](Vector3 at) {
                Vector3 sum = moved(Bones::Koshi, at) * hips;
                for (const auto& [panel, part] : {std::pair(int(place), 1 - share), std::pair(int(place) + 1, share)}) {
                    const std::vector<int>& bones = chains_[panel % count];
                    sum += (moved(bones[0], at) * (1 - lower) + moved(bones[1], at) * lower) * (part * (1 - hips));
                }
                return sum;
            };
            const Vector3 rest = rest_[Index(column, row)], straight(0, -1, 0), aim = carried(rest);
            pulls.push_back({aim, (straight - (carried(rest + straight) - aim)) * 0.0012f});
        }
    return pulls;
}

std::vector<Drape::Leg> Drape::LegsBelow(int column, const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds) {
    const float angle = 2 * Maths::Pi * column / Columns;
    const auto ofHips = [&](Vector3 way) { return Maths::Normalize(Maths::Direction(worlds[Bones::Koshi] * binds[Bones::Koshi], way) * 100); };
    const Vector3 down = ofHips({0, -1, 0}), ahead = ofHips({0, 0, 1}), outward = ofHips({std::sin(angle), 0, std::cos(angle)});
    std::vector<Leg> legs;
    for (int side = 0; side < 2; ++side)
        for (const bool isThigh : {true, false}) {
            const int joint = Bones::Side(isThigh ? Bones::MomoL : Bones::HizaL, side);
            const Vector3 from = Maths::Point(worlds[joint], {}), to = Maths::Point(worlds[joint + 1], {}), along = Maths::Normalize((to - from) * 100);
            if (!isThigh && along.y > -0.5f) continue;  // kicked up behind her, it is outside of the skirt
            // The way out of the hips, swung along with the leg: a kicked leg's own turn says nothing about the skirt.
            const Vector3 swung = Maths::Arc(down, along) * outward, out = Maths::Normalize((swung - along * Maths::Dot(swung, along)) * 100);
            Leg& leg = legs.emplace_back(Leg{from, along, out, Maths::Cross(along, out), Maths::Distance(from, to)});
            // `first` grows from 0.074 on a hanging thigh to 0.104 on one raised by 60 degrees or
            // more, where along.y reaches -0.5. A shin has its `last` radius from the middle on,
            // as `narrows` doubles the share.
            if (isThigh) leg.first = 0.074f + 0.030f * SmoothStep(-0.85f, -0.5f, along.y), leg.last = 0.078f;  // it spreads when it is raised
            else leg.first = 0.078f, leg.last = 0.060f, leg.narrows = 2, leg.isBentBack = Maths::Dot(along, ahead) < -0.45f;
        }
    return legs;
}

// Keeps neighbours about as far apart as they are at rest.
void Drape::HoldTogether() {
    const auto hold = [this](int a, int b, float least, float most, float shareOfA) {
        const Vector3 way = net_[b] - net_[a];
        const float length = Maths::Distance(rest_[a], rest_[b]), now = Maths::Length(way), wanted = std::clamp(now, length * least, length * most);
        if (now < 1e-6f) return;
        const Vector3 change = way * ((now - wanted) / now);
        net_[a] += change * shareOfA, net_[b] -= change * (1 - shareOfA);
    };
    for (int column = 0; column < Columns; ++column)
        for (int row = 1; row < Rows; ++row) {
            const int own = Index(column, row);
            // Row 0 is fixed to the hips, so in row 1 the lower point takes the whole correction.
            hold(own - 1, own, 0.95f, 1.0f, row == 1 ? 0.0f : 0.4f);
            hold(own, Index(column + 1, row), 0.7f, 1.06f, 0.5f);
            // Thick cloth has no sharp folds.
            hold(Index(column - 1, row), Index(column + 1, row), 0.8f, 1.2f, 0.5f);
            // From row 3 on, because at row 2 the upper point would be in row 0, which must not
            // move.
            if (row > 2) hold(own - 2, own, 0.72f, 1.1f, 0.4f);
        }
}

void Drape::KeepOutside(int column, const Leg& leg) {
    for (int row = 1; row < Rows; ++row) {
        Vector3& at = net_[Index(column, row)];
        const float share = Maths::Dot(at - leg.from, leg.along) / leg.length;
        if (share < -0.1f || share > 1.08f) continue;
        const float radius = Maths::Lerp(leg.first, leg.last, Maths::Clamp01(share * leg.narrows));
        const float aside = Maths::Dot(at - leg.from, leg.across), high = Maths::Dot(at - leg.from, leg.out);
        if (std::abs(aside) >= radius || (leg.isBentBack && high < -radius)) continue;
        // With a radius of 0.075 and 0.045 aside, the leg's surface is 0.06 out; a point at 0.02
        // moves out by 0.04.
        const float least = std::sqrt(radius * radius - aside * aside);
        if (high < least) at += leg.out * (least - high);
    }
}

void Drape::Fall(const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds) {
    if (chains_.empty()) return;
    const std::vector<Pull> pulls = Pulls(worlds, binds);
    std::vector<std::vector<Leg>> legs;
    for (int column = 0; column < Columns; ++column) legs.push_back(LegsBelow(column, worlds, binds));
    net_.clear();
    for (const Pull& pull : pulls) net_.push_back(pull.aim);
    // Equal to net_, so the cloth starts without speed, and anew at each call: the result depends
    // on this pose alone.
    std::vector<Vector3> before = net_;
    for (int step = 0; step < 160; ++step) {
        for (int column = 0; column < Columns; ++column)
            for (int row = 1; row < Rows; ++row) {
                const int i = Index(column, row);
                const Vector3 speed = (net_[i] - before[i]) * 0.9f;
                before[i] = net_[i];
                // Left alone, a point settles where force and pull balance, at force / 0.02 from
                // its aim. That is 0.0012 / 0.02 = 0.06 for each unit by which the carried "down"
                // differs from straight down.
                net_[i] += speed + pulls[i].force + (pulls[i].aim - net_[i]) * 0.02f;
            }
        // Each correction disturbs the others, hence several passes. The legs come last in each,
        // so that they win over the cloth's lengths.
        for (int pass = 0; pass < 3; ++pass) {
            HoldTogether();
            for (int column = 0; column < Columns; ++column)
                for (const Leg& leg : legs[column]) KeepOutside(column, leg);
        }
    }
    const std::vector<Matrix> from = Frames(rest_), to = Frames(net_);
    moves_.clear();
    for (size_t i = 0; i < from.size(); ++i) moves_.push_back(to[i] * Maths::Inverse(from[i]));
    // The top row moves with the hips alone, turn included, so that the skirt doesn't come off the
    // body there.
    for (int column = 0; column < Columns; ++column) moves_[Index(column, 0)] = worlds[Bones::Koshi] * binds[Bones::Koshi];
}

// Where each point is, and how the cloth lies there. Neighbours lie nearly alike, so that the layers of a skirt don't cut into each other.
std::vector<Matrix> Drape::Frames(const std::vector<Vector3>& net) const {
    const auto index = [](int column, int row) { return Index(column, std::clamp(row, 0, Rows - 1)); };
    std::vector<Vector3> out(net.size()), down(net.size());
    for (int column = 0; column < Columns; ++column)
        for (int row = 0; row < Rows; ++row) {
            const int i = index(column, row);
            down[i] = Maths::Normalize((net[index(column, row + 1)] - net[index(column, row - 1)]) * 100);
            out[i] = Maths::Normalize(Maths::Cross(net[index(column + 1, row)] - net[index(column - 1, row)], down[i]) * 1000);
        }
    for (int pass = 0; pass < 4; ++pass)
        for (std::vector<Vector3>* ways : {&out, &down}) {
            const std::vector<Vector3> before = *ways;
            for (int column = 0; column < Columns; ++column)
                for (int row = 0; row < Rows; ++row)
                    (*ways)[index(column, row)] = Maths::Normalize(before[index(column, row)] * 2 + before[index(column - 1, row)] + before[index(column + 1, row)] + before[index(column, row - 1)] + before[index(column, row + 1)]);
        }
    std::vector<Matrix> frames;
    for (size_t i = 0; i < net.size(); ++i) frames.push_back(Maths::Transform(net[i], Frame(down[i], out[i]), {1, 1, 1}));
    return frames;
}

Matrix Drape::MoveOf(Vector3 at) const {
    const float angle = std::atan2(at.x, at.z) / (2 * Maths::Pi), turn = angle < 0 ? angle + 1 : angle;
    const float column = turn * Columns;
    const int c = int(column);
    const auto rest = [&](int row) { return Maths::Lerp(rest_[Index(c, row)], rest_[Index(c + 1, row)], column - c); };
    float row = 0, least = 1e9f;
    Vector3 near;  // on the net
    for (int r = 0; r + 1 < Rows; ++r) {
        const Vector3 from = rest(r), way = rest(r + 1) - from;
        const float share = Maths::Clamp01(Maths::Dot(at - from, way) / Maths::Dot(way, way)), far = Maths::Distance(at, from + way * share);
        if (far < least) least = far, row = r + share, near = from + way * share;
    }
    // A point at the hem has the row Rows - 1; staying one lower keeps r + 1 on the net, with the
    // whole weight on it.
    const int r = std::min(int(row), Rows - 2);
    Matrix sum{{}};
    // Bit 0 of i chooses the column, bit 1 the row. At 0.25 between columns and 0.5 between rows
    // the weights are 0.375, 0.125, 0.375 and 0.125.
    for (int i = 0; i < 4; ++i) {
        const float share = (i & 1 ? column - c : 1 - column + c) * (i & 2 ? row - r : 1 - row + r);
        for (int n = 0; n < 16; ++n) sum.m[n] += moves_[Index(c + (i & 1), r + (i >> 1))].m[n] * share;
    }
    // Outer layers stand off the legs as long as they hang, but lie down on raised ones.
    const Vector3 off = at - near, turned = Maths::Direction(sum, off);
    // Compares how high the offset from the net points with how high the hips alone would turn it;
    // moves_[0] is the hips' matrix. Dividing by the offset's length makes this independent of the
    // layer's distance, and the lower bound avoids a division by zero.
    const float raised = Maths::Clamp01((turned.y - Maths::Direction(moves_[0], off).y) / std::max(least, 0.001f)), lower = 0.85f * Smooth(raised * 1.5f);
    // Only the translation changes: the layer slides towards the net without turning.
    sum.m[12] -= turned.x * lower, sum.m[13] -= turned.y * lower, sum.m[14] -= turned.z * lower;
    return sum;
}

}  // namespace Figures
