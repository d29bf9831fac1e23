#include "tools/figures/painting/HandFaults.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Format.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

constexpr std::string_view Owners[] = {"the left arm", "the right arm", "clothes", "the face", "hair", "the thing", "the seat"};  // as Patch::Owner

// A hand as balls along its bones: fingers first, then the palm.
struct Ball {
    Vector3 at;
    float radius;
};

struct Hand {
    Vector3 shoulder, elbow, wrist, middle;  // middle: of the palm
    Vector3 fingers, palm, thumb;            // where they point
    std::vector<Ball> balls;

    Hand(const PosedFigure& figure, int side) {
        const auto at = [&](int left) { return figure.PositionOf(Bones::Side(left, side)); };
        shoulder = at(Bones::UpperArmL);
        elbow = at(Bones::ForearmL);
        wrist = at(Bones::HandL);
        const auto joint = [&](int number) { return at(Bones::FingersL + number); };
        const Vector3 knuckles = joint(Bones::Middle), across = joint(Bones::Index) - joint(Bones::Little);
        fingers = UnitVector(knuckles - wrist);
        thumb = UnitVector(across - fingers * Maths::Dot(across, fingers));
        palm = UnitVector(side ? Maths::Cross(thumb, fingers) : Maths::Cross(fingers, thumb));
        middle = Maths::Lerp(wrist, knuckles, 0.6f);
        for (const int finger : {Bones::Thumb, Bones::Index, Bones::Middle, Bones::Ring, Bones::Little}) {
            const Vector3 a = joint(finger), b = joint(finger + 1), c = joint(finger + 2);
            AddBalls(a, b, 0.0055f);
            AddBalls(b, c, 0.0052f);
            AddBalls(c, c + UnitVector(c - b) * 0.016f, 0.0045f);
            if (finger != Bones::Thumb) AddBalls(Maths::Lerp(wrist, a, 0.3f), a, 0.0095f);
        }
    }

private:
    void AddBalls(Vector3 from, Vector3 to, float radius) {
        constexpr int count = 3;
        for (int i = 0; i < count; ++i) balls.push_back({Maths::Lerp(from, to, (i + 0.5f) / count), radius});
    }
};

Vector3 NearestOn(const Patch& patch, Vector3 p) {
    const auto& [a, b, c] = patch.corners;
    const Vector3 ab = b - a, ac = c - a, ap = p - a;
    const float d1 = Maths::Dot(ab, ap), d2 = Maths::Dot(ac, ap);
    if (d1 <= 0 && d2 <= 0) return a;
    const Vector3 bp = p - b;
    const float d3 = Maths::Dot(ab, bp), d4 = Maths::Dot(ac, bp);
    if (d3 >= 0 && d4 <= d3) return b;
    if (const float vc = d1 * d4 - d3 * d2; vc <= 0 && d1 >= 0 && d3 <= 0) return a + ab * (d1 / (d1 - d3));
    const Vector3 cp = p - c;
    const float d5 = Maths::Dot(ab, cp), d6 = Maths::Dot(ac, cp);
    if (d6 >= 0 && d5 <= d6) return c;
    const float vb = d5 * d2 - d1 * d6, va = d3 * d6 - d5 * d4;
    if (vb <= 0 && d2 >= 0 && d6 <= 0) return a + ac * (d2 / (d2 - d6));
    if (va <= 0 && d4 - d3 >= 0 && d5 - d6 >= 0) return b + (c - b) * ((d4 - d3) / ((d4 - d3) + (d5 - d6)));
    const float whole = va + vb + (d1 * d4 - d3 * d2);
    return whole > 0 ? a + ab * (vb / whole) + ac * ((d1 * d4 - d3 * d2) / whole) : a;
}

// Whether the line between two places crosses a triangle.
bool Crosses(const Patch& patch, Vector3 from, Vector3 to) {
    const auto& [a, b, c] = patch.corners;
    const Vector3 way = to - from, ab = b - a, ac = c - a, p = Maths::Cross(way, ac);
    const float det = Maths::Dot(ab, p);
    if (std::abs(det) < 1e-12f) return false;
    const Vector3 t = from - a, q = Maths::Cross(t, ab);
    const float u = Maths::Dot(t, p) / det, v = Maths::Dot(way, q) / det, along = Maths::Dot(ac, q) / det;
    return u >= 0 && v >= 0 && u + v <= 1 && along > 0.002f && along < 1;
}

using Patches = std::vector<const Patch*>;

struct Contact {
    float distance = 1;  // from the surface; below 0 inside
    const Patch* patch = nullptr;
};
Contact NearestTo(const Patches& patches, Vector3 at) {
    Contact nearest;
    float least = 1;
    for (const Patch* patch : patches) {
        const Vector3 offset = at - NearestOn(*patch, at);
        const float distance = Maths::Length(offset), signedOne = Maths::Dot(offset, patch->normal) < 0 ? -distance : distance;
        // At an edge, several triangles are equally near: the one that the place lies above or below most tells its side.
        const float slant = distance > 1e-5f ? std::abs(Maths::Dot(offset, patch->normal)) / distance : 1;
        if (const float judged = distance + (1 - slant) * 1e-4f; judged < least) least = judged, nearest = {signedOne, patch};
    }
    return nearest;
}

bool IsBetween(const Patches& patches, Vector3 from, Vector3 to) {
    return std::ranges::any_of(patches, [&](const Patch* patch) { return Crosses(*patch, from, to); });
}

// Whether a place is inside something closed. Leaves and petals, which are open, are never around it on all sides. missing: how many sides may be open
bool IsInside(const Patches& patches, Vector3 at, int missing) {
    for (const Vector3 way : {Vector3(1, 0.1f, 0.05f), {-1, 0.06f, 0.1f}, {0.07f, 1, 0.1f}, {0.1f, -1, 0.04f}, {0.05f, 0.1f, 1}, {0.1f, 0.03f, -1}}) {
        int outward = 0;
        for (const Patch* patch : patches)
            if (Crosses(*patch, at, at + way)) outward += Maths::Dot(patch->normal, way) > 0 ? 1 : -1;
        if (outward <= 0 && missing-- == 0) return false;
    }
    return true;
}

int Percent(float share) { return int(std::lround(share * 100)); }
int Millimetres(float metres) { return int(std::lround(metres * 1000)); }

class Checker {
public:
    explicit Checker(const ShownFigure& shown) : shown_(shown), patches_(shown.figure.Patches()) {
        for (const Patch& patch : patches_) {
            if (patch.owner == Patch::Prop) things_.push_back(&patch);
            if (patch.owner == Patch::Face && Maths::Dot(patch.normal, shown.eye - patch.corners[0]) > 0) face_.push_back(&patch);
        }
    }

    std::vector<HandFault> Find() {
        for (const int side : {0, 1}) {
            const Hand hand(shown_.figure, side);
            Patches others;  // all but her arm and what she holds
            for (const Patch& patch : patches_)
                if (patch.owner != (side ? Patch::RightArm : Patch::LeftArm) && patch.owner != Patch::Prop) others.push_back(&patch);
            if (!IsSeen(hand, others)) continue;
            name_ = side ? "right" : "left";
            CheckTouch(hand, others);
            CheckPicture(hand);
            CheckJoints(hand);
        }
        std::ranges::sort(faults_, std::greater(), &HandFault::weight);
        return std::move(faults_);
    }

private:
    void Add(float weight, const std::string& what) {
        constexpr float least = 0.3f;
        if (weight > least) faults_.push_back({weight, name_ + " " + what});
    }

    // Whether the picture shows something of the hand or the forearm.
    bool IsSeen(const Hand& hand, const Patches& others) const {
        const auto isShown = [&](Vector3 at) {
            const Vector2 pixel = shown_.raster.PixelAt(at);
            return pixel.x > shown_.left && pixel.x < shown_.right && pixel.y > 0 && pixel.y < shown_.bottom && !IsBetween(others, at, shown_.eye);
        };
        return isShown(hand.wrist) || isShown(Maths::Lerp(hand.elbow, hand.wrist, 0.6f)) || std::ranges::any_of(hand.balls, isShown, &Ball::at);
    }

    // Whether it is sunk into something, or hovers near what it should lie on.
    void CheckTouch(const Hand& hand, const Patches& others) {
        constexpr float reach = 0.2f, near = 0.04f, loose = 0.006f;
        Patches around;
        for (const Patch* patch : others)
            if (Maths::Distance(patch->corners[0], hand.middle) < reach) around.push_back(patch);
        struct Sunk {
            int balls = 0;
            float depth = 0;
        } sunk[std::size(Owners)];
        Contact nearest;
        Vector3 toward;
        bool holds = false;
        const auto sink = [&](const Contact& contact) {
            ++sunk[contact.patch->owner].balls;
            sunk[contact.patch->owner].depth = std::max(sunk[contact.patch->owner].depth, std::abs(contact.distance));
        };
        for (const Ball& ball : hand.balls) {
            const Contact thing = NearestTo(things_, ball.at), other = NearestTo(around, ball.at);
            holds |= std::abs(thing.distance) < ball.radius + loose;
            if (std::abs(thing.distance) < near && IsInside(things_, ball.at, 0)) sink(thing);
            if (other.distance < 0 && IsInside(others, ball.at, 1)) sink(other);  // clothes are open below
            if (other.patch && other.distance - ball.radius < nearest.distance) {
                nearest = {other.distance - ball.radius, other.patch};
                toward = UnitVector(NearestOn(*other.patch, ball.at) - ball.at);
            }
        }
        for (size_t i = 0; i < std::size(Owners); ++i) {
            const float share = float(sunk[i].balls) / float(hand.balls.size());
            Add(share * sunk[i].depth * 500, Format("hand {0} mm inside {1} ({2}% of it)", Millimetres(sunk[i].depth), std::string(Owners[i]), Percent(share)));
        }
        if (!holds && nearest.distance > loose && nearest.distance < near && Maths::Dot(toward, hand.palm) > 0.5f)
            Add(0.8f, Format("palm {0} mm above {1}", Millimetres(nearest.distance), std::string(Owners[nearest.patch->owner])));
    }

    // Whether what she holds hides it, it hides her face, or the picture's edge cuts off its elbow.
    void CheckPicture(const Hand& hand) {
        const auto shareOf = [](const auto& all, const auto& isOne) { return float(std::ranges::count_if(all, isOne)) / float(std::max<size_t>(all.size(), 1)); };
        const float hidden = shareOf(hand.balls, [&](const Ball& ball) { return IsBetween(things_, ball.at, shown_.eye); });
        Add((hidden - 0.8f) * 5, "hand hidden by the thing");
        const float covered = shareOf(face_, [&](const Patch* patch) {
            const Vector3 from = patch->corners[0], way = UnitVector(shown_.eye - from);
            return std::ranges::any_of(hand.balls, [&](const Ball& ball) {
                const Vector3 offset = ball.at - from;
                return Maths::Dot(offset, way) > 0 && Maths::Length(Maths::Cross(offset, way)) < ball.radius * 1.3f;
            });
        });
        Add(covered * 10 - 1, Format("hand covers {0}% of the face", Percent(covered)));
        const float elbow = shown_.raster.PixelAt(hand.elbow).x, outside = std::max(shown_.left - elbow, elbow - shown_.right) * shown_.raster.PixelSize() / 2;
        Add(outside > 0 ? 0.5f + outside * 10 : 0, Format("elbow {0} mm outside the picture", Millimetres(outside)));
    }

    void CheckJoints(const Hand& hand) {
        const Vector3 forearm = UnitVector(hand.wrist - hand.elbow), upper = UnitVector(hand.elbow - hand.shoulder);
        const float bend = Maths::Angle(forearm, hand.fingers), fold = Maths::Angle(upper, forearm);
        const float sideways = 90 - Maths::Angle(forearm, hand.thumb);
        // Between the elbow's inner side and the thumb. It can't be told while the arm is straight.
        const Vector3 inner = UnitVector(forearm * Maths::Dot(upper, forearm) - upper), thumb = UnitVector(hand.thumb - forearm * Maths::Dot(hand.thumb, forearm));
        const float twist = fold > 20 ? Maths::Angle(inner, thumb) : 0;
        Add((bend - 55) / 20, Format("wrist bent by {0} degrees", int(bend)));
        Add((std::abs(sideways) - 25) / 15, Format("wrist bent sideways by {0} degrees", int(std::abs(sideways))));
        Add((twist - 115) / 40, Format("forearm twisted by {0} degrees", int(twist)));
        Add((fold - 145) / 10, Format("elbow folded by {0} degrees", int(fold)));
    }

    const ShownFigure& shown_;
    const std::vector<Patch> patches_;
    Patches things_, face_;  // face_: the part of it that looks toward the viewer
    std::string name_;       // of the hand that is checked
    std::vector<HandFault> faults_;
};

}  // namespace

std::vector<HandFault> FindHandFaults(const ShownFigure& shown) { return Checker(shown).Find(); }

}  // namespace tools::figures
