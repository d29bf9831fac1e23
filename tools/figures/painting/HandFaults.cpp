/*
 * Tests both hands of a posed figure against its surfaces and against the view from the eye, and
 * returns weighted, worded faults, the heaviest first. One Checker serves one call: it sorts the
 * figure's patches once, then takes each hand in turn and skips one that the picture doesn't show.
 * The touch test runs first, as its result decides whether the forearm is judged. Each test turns
 * a measurement into a weight, and Add drops the light ones.
 */
#include "tools/figures/painting/HandFaults.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/core/Format.h"
#include "tools/figures/painting/Touch.h"

namespace tools::figures {

namespace {

std::string NameOf(Patch::Owner owner) {
    switch (owner) {
        case Patch::LeftArm: return "the left arm";
        case Patch::RightArm: return "the right arm";
        case Patch::Trunk: return "clothes";
        case Patch::Face: return "the face";
        case Patch::Hair: return "hair";
        case Patch::Prop: return "the thing";
        case Patch::Seat: return "the seat";
    }
    return "";
}

int Percent(float share) { return int(std::lround(share * 100)); }
int Millimetres(float metres) { return int(std::lround(metres * 1000)); }

// A fault's weight: 0 if the value is still usual, 1 if a viewer probably sees it.
float Weight(float value, float usual, float seen) { return (value - usual) / (seen - usual); }

class Checker {
public:
    explicit Checker(const ShownFigure& shown) : shown_(shown), patches_(shown.figure.Patches()) {
        // things_ and face_ point into patches_, so patches_ has to be filled before this loop and
        // must not change afterwards.
        for (const Patch& patch : patches_) {
            if (patch.owner == Patch::Prop) things_.push_back(&patch);
            if (patch.owner == Patch::Face && Maths::Dot(patch.normal, shown.eye - patch.corners[0]) > 0) face_.push_back(&patch);
        }
    }

    std::vector<HandFault> Find() {
        for (const int side : {0, 1}) {
            const HandShape hand(shown_.figure, side);
            Patches others;  // all but her arm and what she holds
            // The other arm stays among the others, so one hand sunk into the other arm is found
            // too.
            for (const Patch& patch : patches_)
                if (patch.owner != (side ? Patch::RightArm : Patch::LeftArm) && patch.owner != Patch::Prop) others.push_back(&patch);
            if (!IsSeen(hand, others)) continue;
            name_ = side ? "right" : "left";
            const bool holdsThing = CheckTouch(hand, others);
            if (!holdsThing) CheckForearm(hand);  // viewers look at the thing, not at the forearm
            CheckPicture(hand);
            CheckJoints(hand);
        }
        // Works once per Checker, as the list is moved out at the end.
        std::ranges::sort(faults_, std::greater(), &HandFault::weight);
        return std::move(faults_);
    }

private:
    void Add(float weight, const std::string& what) {
        constexpr float least = 0.3f;
        // With the usual 55 and 75 degrees of a wrist, a bend of 60 weighs 0.25 and is dropped,
        // one of 65 weighs 0.5 and is kept.
        if (weight > least) faults_.push_back({weight, name_ + " " + what});
    }

    // Whether the picture shows something of the hand or the forearm.
    bool IsSeen(const HandShape& hand, const Patches& others) const {
        // What she holds isn't in `others`, so a hand behind it still counts as seen, and
        // CheckPicture can report that it is hidden.
        const auto isShown = [&](Vector3 at) {
            const Vector2 pixel = shown_.raster.PixelAt(at);
            return pixel.x > shown_.left && pixel.x < shown_.right && pixel.y > 0 && pixel.y < shown_.bottom && !IsBetween(others, at, shown_.eye);
        };
        return isShown(hand.wrist) || isShown(Maths::Lerp(hand.elbow, hand.wrist, 0.6f)) || std::ranges::any_of(hand.balls, isShown, &HandBall::at);
    }

    // Whether it is sunk into something, or hovers near what it should lie on. Returns whether it holds a thing.
    bool CheckTouch(const HandShape& hand, const Patches& others) {
        constexpr float near = 0.04f, loose = 0.006f;
        const Patches around = Around(hand, others);
        const Enclosure inThings(hand, things_), inOthers(hand, others);
        struct Sunk {
            int balls = 0;
            float depth = 0;
        };
        std::map<Patch::Owner, Sunk> sunk;
        Contact nearest;
        Vector3 toward;
        bool holds = false;
        const auto sink = [&](const Contact& contact) {
            auto& [balls, depth] = sunk[contact.patch->owner];
            ++balls;
            depth = std::max(depth, std::abs(contact.distance));
        };
        for (const HandBall& ball : hand.balls) {
            const Contact thing = NearestTo(things_, ball.at), other = NearestTo(around, ball.at);
            holds |= std::abs(thing.distance) < ball.radius + loose;
            if (std::abs(thing.distance) < near && inThings.IsAround(ball.at, 0)) sink(thing);
            if (other.distance < 0 && inOthers.IsAround(ball.at, 1)) sink(other);  // clothes are open below
            // The gap is measured from the ball's surface, not from its middle. Hair is left out,
            // so a hand close above it isn't reported as hovering.
            if (other.patch && other.patch->owner != Patch::Hair && other.distance - ball.radius < nearest.distance) {
                nearest = {other.distance - ball.radius, other.patch};
                toward = UnitVector(other.at - ball.at);
            }
        }
        for (const auto& [owner, in] : sunk) {
            const float share = float(in.balls) / float(hand.balls.size());
            // Depth counts by how much of the hand is in: a fifth of the balls, the deepest by 12
            // mm, gives 0.2 * 0.012 / 0.002 = 1.2. Half of them 1 mm deep gives 0.25, which is
            // dropped.
            Add(Weight(share * in.depth, 0, 0.002f),
                Format("hand {0} mm inside {1} ({2}% of it)", Millimetres(in.depth), NameOf(owner), Percent(share)));
        }
        // A gap of up to 6 mm counts as lying on it, and from 40 mm on the hand is simply
        // elsewhere. The palm must also face the surface, or the back of a hand near something
        // would be reported.
        if (!holds && nearest.distance > loose && nearest.distance < near && Maths::Dot(toward, hand.palm) > 0.5f)
            Add(0.8f, Format("palm {0} mm above {1}", Millimetres(nearest.distance), NameOf(nearest.patch->owner)));
        return holds;
    }

    // Whether one sees the forearm from its end: then the hand seems to grow out of the elbow.
    void CheckForearm(const HandShape& hand) {
        const Vector3 forearm = hand.wrist - hand.elbow, toViewer = shown_.eye - Maths::Lerp(hand.elbow, hand.wrist, 0.5f);
        // The sine of the angle between forearm and line of sight: 1 from the side, 0 from the
        // end. Less is worse here, so 0.325 weighs 0.5 and 0 weighs 1.8.
        const float seen = Maths::Length(Maths::Cross(UnitVector(forearm), UnitVector(toViewer)));
        Add(Weight(seen, 0.45f, 0.2f), Format("forearm seen from its end ({0}% of its length)", Percent(seen)));
    }

    // Whether what she holds hides it, it hides her face, or the picture's edge cuts off its elbow.
    void CheckPicture(const HandShape& hand) {
        const auto shareOf = [](const auto& all, const auto& isOne) {
            // The divisor is at least 1, so the share is 0 when no part of the face looks toward
            // the viewer.
            return float(std::ranges::count_if(all, isOne)) / float(std::max<size_t>(all.size(), 1));
        };
        const float hidden = shareOf(hand.balls, [&](const HandBall& ball) { return IsBetween(things_, ball.at, shown_.eye); });
        Add(Weight(hidden, 0.8f, 1), "hand hidden by the thing");
        const float covered = shareOf(face_, [&](const Patch* patch) {
            const Vector3 from = patch->corners[0], way = UnitVector(shown_.eye - from);
            return std::ranges::any_of(hand.balls, [&](const HandBall& ball) {
                const Vector3 offset = ball.at - from;
                // The ball must lie on the viewer's side of the face, and close to the line from
                // there to the eye.
                return Maths::Dot(offset, way) > 0 && Maths::Length(Maths::Cross(offset, way)) < ball.radius * 1.3f;
            });
        });
        Add(Weight(covered, 0.1f, 0.2f), Format("hand covers {0}% of the face", Percent(covered)));
        const float elbow = shown_.raster.PixelAt(hand.elbow).x,
                    outside = std::max(shown_.left - elbow, elbow - shown_.right) * shown_.raster.PixelSize();
        // `outside` is negative while the elbow is between the two sides. Beyond them the weight
        // starts at 0.5, so even a small cut is reported, and 100 mm gives 1.
        Add(outside > 0 ? 0.5f + outside * 5 : 0, Format("elbow {0} mm outside the picture", Millimetres(outside)));
    }

    void CheckJoints(const HandShape& hand) {
        const Vector3 forearm = UnitVector(hand.wrist - hand.elbow), upper = UnitVector(hand.elbow - hand.shoulder);
        const float bend = Maths::Angle(forearm, hand.fingers), fold = Maths::Angle(upper, forearm);
        // 0 when the thumb stands at a right angle to the forearm, negative when it leans back
        // toward the elbow.
        const float sideways = 90 - Maths::Angle(forearm, hand.thumb);
        // Between the elbow's inner side and the thumb. It can't be told while the arm is straight.
        const Vector3 inner = UnitVector(forearm * Maths::Dot(upper, forearm) - upper),
                      thumb = UnitVector(hand.thumb - forearm * Maths::Dot(hand.thumb, forearm));
        const float twist = fold > 20 ? Maths::Angle(inner, thumb) : 0;
        Add(Weight(bend, 55, 75), Format("wrist bent by {0} degrees", int(bend)));
        Add(Weight(std::abs(sideways), 25, 40), Format("wrist bent sideways by {0} degrees", int(std::abs(sideways))));
        Add(Weight(twist, 115, 155), Format("forearm twisted by {0} degrees", int(twist)));
        Add(Weight(fold, 145, 155), Format("elbow folded by {0} degrees", int(fold)));
    }

    const ShownFigure& shown_;
    // Declared before the lists that point into it.
    const std::vector<Patch> patches_;
    Patches things_, face_;  // face_: the part of it that looks toward the viewer
    std::string name_;       // of the hand that is checked
    std::vector<HandFault> faults_;
};

}  // namespace

std::vector<HandFault> FindHandFaults(const ShownFigure& shown) { return Checker(shown).Find(); }

}  // namespace tools::figures
