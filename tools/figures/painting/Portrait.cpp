#include "tools/figures/painting/Portrait.h"

#include <cmath>

#include "tools/figures/body/Body.h"
#include "tools/figures/idols/IdolModels.h"
#include "tools/figures/painting/Fingers.h"
#include "tools/figures/painting/Touch.h"
#include "tools/figures/things/Props.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// Turns her head a little toward what she looks at. Else those who are seen from above or below would have slanting eyes.
void TurnHead(Pose& pose, const Skeleton& skeleton, Vector3 toward) {
    constexpr float most = 14, share = 0.55f;  // degrees; the part of the angle that her head turns
    const std::vector<Matrix> worlds = skeleton.ToWorld(pose);
    const Matrix toNeck = Maths::Inverse(worlds[Bones::Neck]);
    const Vector3 ahead = Maths::Direction(worlds[Bones::Head], Maths::Inverse(skeleton.bones[Bones::Head].turn) * Vector3(0, 0, 1));
    const float angle = std::acos(std::clamp(Maths::Dot(Maths::Normalize(ahead), toward), -1.0f, 1.0f)) * Maths::ToDegrees;
    const Quaternion whole = Maths::Arc(Maths::Direction(toNeck, ahead), Maths::Direction(toNeck, toward));
    pose.turns[Bones::Head] = Maths::Slerp({}, whole, std::min(share, most / std::max(angle, 1.0f))) * pose.turns[Bones::Head];
}

// A posed figure and the camera before her. Hair and skirts fall straight down; to let them fly in the wind, the figure leans aside, and
// the camera leans with her. `view` is that of the upright figure.
struct PosedShot {
    PosedFigure figure;
    std::optional<int> seenHand;  // the bone of the hand that she looks at, instead of at the viewer
    Quaternion toCamera, lean;    // toCamera: from the direction that she faces to the camera's
    View view;

    PosedShot(const PortraitRequest& wanted, const Model& body, const PoseValues& dials);
    // What lies to the right, up or toward the viewer, in the leaning figure's space.
    Vector3 OnPicture(Vector3 offset) const { return lean * toCamera * offset; }
    float PixelsOf(float metres, Vector3 at, const Raster& raster) const {  // how long this is on the picture
        return Maths::Length(raster.PixelAt(at + OnPicture({0, metres, 0})) - raster.PixelAt(at));
    }
    View LeaningView() const;
    void Keep(const Margins& margins, Raster& raster, int width, int height);
    Picture Take(Raster& raster, int width, int height);
    Vector3 Ground() const;
    View RaisedView(const Raster& raster, int height) const;
};

PosedShot::PosedShot(const PortraitRequest& wanted, const Model& body, const PoseValues& dials)
    : figure(wanted.idol, HeadOf(wanted.idol, wanted.costume), body),
      toCamera(Maths::AngleAxis(wanted.shot.around, {0, 1, 0}) * Maths::AngleAxis(-wanted.shot.up, {1, 0, 0})) {
    constexpr float falling = 1.3f;  // seconds
    const Shot& shot = wanted.shot;
    const Vector3 wind = shot.wind.value_or(wanted.setting.wind);
    lean = Maths::Arc(Vector3(0, -1, 0) + toCamera * Vector3(-wind.x, wind.y, -wind.z), {0, -1, 0});
    Pose pose = MakePose(body.skeleton, Settled(figure, body.skeleton, dials));
    if (body.parts.size() > 1) FreeFingers(figure, body.skeleton, dials, pose);  // all parts but the first are things around her
    pose.turns[Bones::Root] = lean * pose.turns[Bones::Root];
    pose.moves[Bones::Root] = lean * pose.moves[Bones::Root];
    Vector3 toward = OnPicture({0, 0, 1});
    if (wanted.looksAtHand) {
        seenHand = Bones::Side(Bones::HandL, !wanted.isMirrored);
        const std::vector<Matrix> worlds = body.skeleton.ToWorld(pose);
        toward = Maths::Normalize(Maths::Point(worlds[*seenHand], {}) - Maths::Point(worlds[Bones::Head], {}));
    }
    TurnHead(pose, body.skeleton, toward);
    figure.SetPose(pose, falling);
    figure.SetFace(wanted.face);

    const Vector3 target = Maths::Inverse(lean) * figure.PositionOf(shot.from) + Vector3(0, shot.at.y, 0) + toCamera * Vector3(shot.at.x, 0, 0);
    view = {.eye = target + toCamera * Vector3(0, 0, shot.distance),
            .target = target,
            .height = shot.height,
            .light = toCamera * (wanted.setting.light * Vector3(-1, 1, 1)),
            .rim = wanted.setting.rim,
            .shade = wanted.setting.shade,
            .tilt = shot.tilt};
}

// The view of the camera that leans with her. A view's tilt is measured from a level camera, so the part of the lean that turns it around its line of
// sight is added there.
View PosedShot::LeaningView() const {
    View leaning = view;
    for (Vector3 View::* part : {&View::eye, &View::target, &View::light}) leaning.*part = lean * view.*part;
    const auto sideways = [](const View& of) { return Maths::Normalize(Maths::Cross({0, 1, 0}, of.target - of.eye)); };
    const Vector3 ahead = Maths::Normalize(leaning.target - leaning.eye), level = sideways(leaning), leant = lean * sideways(view);
    leaning.tilt += std::atan2(Maths::Dot(Maths::Cross(level, leant), ahead), Maths::Dot(level, leant)) * Maths::ToDegrees;
    return leaning;
}

// How much of her the picture cuts off, in metres.
class Framing {
public:
    Framing(const PosedShot& her, const Margins& margins, const Raster& raster, int height)
        : her_(her), view_(her.LeaningView()), raster_(raster), metre_(her.view.height / float(height)),
          corner_(Vector2(float(margins.left), float(margins.top)) * metre_), width_(float(margins.width) * metre_),
          farOutside_(margins.left > 0 ? 0.04f : 0.3f) {}

    // room: the least distance to the picture's edge. What is far beside the picture may be cut off.
    void Include(Vector3 at, float room) {
        const Vector2 place = PlaceOf(at);
        outside_.above = std::max(outside_.above, room - place.y);
        if (!IsNear(place)) return;
        outside_.left = std::max(outside_.left, room - place.x);
        outside_.right = std::max(outside_.right, room + place.x - width_);
        // If the camera moves aside, what is near moves farther on the picture than what is distant.
        const Vector3 ahead = view_.target - view_.eye;
        const float distance = Maths::Dot(at - view_.eye, ahead) / Maths::Dot(ahead, ahead);  // 1: as far as the target
        outside_.moveLeft = std::max(outside_.moveLeft, (room - place.x) * distance);
        outside_.moveRight = std::max(outside_.moveRight, (room + place.x - width_) * distance);
    }
    // An arm whose elbow is cut off looks like two stumps.
    void IncludeElbows() {
        constexpr float room = 0.045f, farthest = 0.08f;  // room: for the sleeve, too
        for (const int side : {0, 1}) {
            const Vector3 elbow = her_.figure.PositionOf(Bones::Side(Bones::ForearmL, side));
            const Vector3 hand = her_.figure.PositionOf(Bones::Side(Bones::HandL, side));
            if (IsWithin(PlaceOf(hand), 0) && IsWithin(PlaceOf(elbow), farthest)) Include(elbow, room);
        }
    }
    // The picture moves aside for what she holds, as far as there is room on the other side. It doesn't get wider, so that she stays as large.
    // Long things, such as poles, are cut off anyway.
    void IncludeHeldThings() {
        constexpr float room = 0.01f, sleeve = 0.02f;  // sleeves and hair reach farther than what is kept
        const std::vector<Vector3> points = her_.figure.HeldPoints();
        if (!std::ranges::all_of(points, [&](Vector3 at) { return IsNear(PlaceOf(at)); })) return;
        const Outside her = outside_;
        for (const Vector3 at : points) Include(at, room);
        const auto limit = [](float& side, float hers, float opposite) { side = std::min(side, std::max(hers, -opposite - sleeve)); };
        limit(outside_.left, her.left, her.right);
        limit(outside_.right, her.right, her.left);
        limit(outside_.moveLeft, her.moveLeft, her.moveRight);
        limit(outside_.moveRight, her.moveRight, her.moveLeft);
        outside_.above = her.above;
    }
    float Across() const { return std::max(0.0f, outside_.left + outside_.right); }  // what the picture lacks in width
    // Where the picture's middle should be, seen from where it is. more: by how much the picture gets higher
    Vector2 Shift(float more) const {
        const auto& [above, left, right, moveLeft, moveRight] = outside_;
        return {left + right > 0 ? (left - right) / 2 : left > 0 ? moveLeft : right > 0 ? -moveRight : 0, std::max(0.0f, above - more / 2)};
    }

private:
    struct Outside {
        float above = -1, left = -1, right = -1;
        float moveLeft = -1, moveRight = -1;  // how far the camera must move aside until nothing is outside there
    };
    Vector2 PlaceOf(Vector3 at) const { return raster_.PixelAt(at) * metre_ - corner_; }
    bool IsWithin(Vector2 place, float farther) const { return place.x >= -farther && place.x <= width_ + farther; }
    bool IsNear(Vector2 place) const { return IsWithin(place, farOutside_) && place.y <= her_.view.height - corner_.y; }

    const PosedShot& her_;
    const View view_;
    const Raster& raster_;
    const float metre_;       // metres in a pixel
    const Vector2 corner_;    // where what everybody sees begins
    const float width_;       // of what everybody sees
    const float farOutside_;  // a picture that goes on beside its main part shows hands there, too
    Outside outside_;
};

// Moves the visible area, and enlarges it if that isn't enough, so that nothing that matters is cut off.
void PosedShot::Keep(const Margins& margins, Raster& raster, int width, int height) {
    raster.Begin(width, height, LeaningView());
    Framing framing(*this, margins, raster, height);
    for (const int first : {Bones::FingersL, Bones::FingersR})
        for (int i = 0; i < 16; ++i) framing.Include(figure.PositionOf(first + i), margins.hand);
    const Vector3 head = figure.PositionOf(Bones::Head), up = OnPicture({0, 1, 0});
    framing.Include(head + up * std::max(margins.crown, figure.CrownHeight() - 0.02f), 0.02f);
    framing.Include(head + up * 0.09f, 0.13f);  // her cheeks
    framing.IncludeHeldThings();
    framing.IncludeElbows();  // after the things, which get only free room

    const float more = framing.Across() * float(height) / float(margins.width);
    const Vector2 shift = framing.Shift(more);
    const Vector3 by = toCamera * (Maths::AngleAxis(-view.tilt, {0, 0, 1}) * Vector3(shift.x, shift.y, 0));
    view.target += by;
    view.eye += by;
    view.height += more;
}

Picture PosedShot::Take(Raster& raster, int width, int height) {
    const View leaning = LeaningView();
    figure.LookAt(seenHand ? figure.PositionOf(*seenHand) : leaning.eye);
    raster.Begin(width, height, leaning);
    figure.Draw(raster);
    return raster.Finish();
}

// Where she stands: between her feet, or on one of them.
Vector3 PosedShot::Ground() const {
    constexpr float lifted = 0.1f;  // metres
    const Vector3 left = Maths::Inverse(lean) * figure.PositionOf(Bones::ToesL), right = Maths::Inverse(lean) * figure.PositionOf(Bones::ToesR);
    return left.y > right.y + lifted ? right : right.y > left.y + lifted ? left : (left + right) / 2;
}

// Cameras that look down on her would show little but the floor. So the place's camera is lower: its picture has a horizon. It is turned around
// her feet, which stay where they are on the picture, unless it is tilted by more than `mostTilt`.
View PosedShot::RaisedView(const Raster& raster, int height) const {
    constexpr float mostTilt = 9;  // degrees
    const Vector3 feet = Ground();
    // share: of the angle that stays; more if one sees her feet
    const float share = Maths::Lerp(0.55f, 0.3f, SmoothStep(1.0f, 1.4f, raster.PixelAt(lean * feet).y / float(height)));
    const Vector3 from = view.eye - view.target;
    const float up = std::asin(from.y / Maths::Length(from)) * Maths::ToDegrees;
    const Quaternion turn = Maths::AngleAxis(up * (1 - share), Maths::Normalize(Maths::Cross({0, 1, 0}, from)));
    View raised = view;
    raised.eye = feet + turn * (view.eye - feet);
    raised.target = feet + turn * (view.target - feet);
    raised.tilt = std::clamp(view.tilt, -mostTilt, mostTilt);
    return raised;
}

constexpr int Magnified = 2;  // how many times larger things are in a magnifying glass

// Draws what a magnifying glass shows, a little paler. `larger` is the same picture, `Magnified` times as large.
void Magnify(Picture& picture, const Picture& larger, Vector2 middle, float radius) {
    for (int y = std::max(0, int(middle.y - radius)); y < std::min(picture.height, int(middle.y + radius) + 1); ++y)
        for (int x = std::max(0, int(middle.x - radius)); x < std::min(picture.width, int(middle.x + radius) + 1); ++x) {
            const Vector2 from = Vector2(float(x), float(y)) - middle, at = middle * float(Magnified) + from;
            const float distance = Maths::Length(from);
            if (distance > radius) continue;
            Color32 seen = larger.At(std::clamp(int(at.x), 0, larger.width - 1), std::clamp(int(at.y), 0, larger.height - 1));
            const float glint = SmoothStep(0.08f, 0.04f, std::abs(distance / radius - 0.82f)) * SmoothStep(0.2f, 0.6f, -(from.x + from.y) / radius);
            for (uint8_t* part : {&seen.r, &seen.g, &seen.b}) *part = uint8_t(*part + (255 - *part) * (0.08f + 0.8f * glint));
            picture.At(x, y) = seen;
        }
}

FloorShadow FloorShadowOf(const PosedShot& her, const Raster& raster) {
    FloorShadow shadow;
    for (int row = 0; row < FloorShadow::Cells; ++row)
        for (int column = 0; column < FloorShadow::Cells; ++column)
            shadow.darkness.push_back(raster.IsShaded(her.lean * TurnedAround(FloorShadow::PositionOf(column, row))) ? 1 : 0);
    shadow.Soften();
    return shadow;
}

// If the camera looks down on feet that stand. above: the sine of its angle
std::vector<FootShadow> FootShadowsOf(const PosedShot& her, const PoseValues& dials, const Raster& raster, float above) {
    std::vector<FootShadow> shadows;
    const bool isSeated = dials[Dials::SeatY] > 0, isInAir = dials[Dials::HipY] > 4;
    if (above < 0.2f || isSeated || isInAir) return shadows;
    for (const int side : Dials::Sides) {
        if (dials[side + Dials::FootUp] > 8) continue;
        const Vector3 toes = her.figure.PositionOf(Dials::BoneOf(Bones::ToesL, side));
        const float radius = her.PixelsOf(0.17f, toes, raster);
        shadows.push_back({raster.PixelAt(toes), {radius, radius * above}});
    }
    return shadows;
}

// Her body with what she holds and sits on, and her pose with her hands around it.
struct Equipped {
    PoseValues dials;
    Model body;

    Equipped(const PictureTexts& texts, const PortraitRequest& wanted)
        : dials(texts.poses.GetPose(wanted.pose)), body(BodyOf(wanted.idol, wanted.costume, texts.costumes, texts.idols)) {
        if (wanted.isMirrored) dials = Mirrored(dials);
        if (!wanted.prop.empty()) body = Holding(texts.things.get(), body, dials, wanted.prop, wanted.idol.color, wanted.isMirrored);
        if (!wanted.seat.empty()) SetOn(texts.things.get(), body, wanted.seat, dials, wanted.idol.color);
    }
};

}  // namespace

std::vector<HandFault> HandFaultsOf(const PictureTexts& texts, const PortraitRequest& wanted) {
    static Raster raster;
    const auto [dials, body] = Equipped(texts, wanted);
    PosedShot her(wanted, body, dials);
    if (wanted.margins) her.Keep(*wanted.margins, raster, wanted.width, wanted.height);
    raster.Begin(wanted.width, wanted.height, her.LeaningView());
    const float left = wanted.margins ? float(wanted.margins->left) : 0;
    return FindHandFaults({her.figure, raster, her.LeaningView().eye, left, float(wanted.width) - left, float(wanted.height)});
}

Portrait DrawPortrait(const PictureTexts& texts, const PortraitRequest& wanted) {
    static Raster raster;  // it keeps its memory for the next picture
    const auto [dials, body] = Equipped(texts, wanted);
    PosedShot her(wanted, body, dials);
    if (wanted.margins) her.Keep(*wanted.margins, raster, wanted.width, wanted.height);
    Portrait portrait{her.Take(raster, wanted.width, wanted.height)};

    portrait.face = raster.FaceOf(her.figure.PositionOf(Bones::Head) + her.lean * FaceMiddle - FaceMiddle);
    if (wanted.setting.isPlace) portrait.floorShadow = FloorShadowOf(her, raster);
    portrait.aside = wanted.shot.at.x;
    portrait.camera = CameraFor(her.RaisedView(raster, wanted.height));
    portrait.footShadows = FootShadowsOf(her, dials, raster, std::sin(wanted.shot.up * Maths::ToRadians));
    if (const int lamp = body.skeleton.Find(LampBone); lamp >= 0) {
        const Vector3 middle = her.figure.PositionOf(lamp);
        portrait.glows.push_back({raster.PixelAt(middle), her.PixelsOf(0.42f, middle, raster)});
    }
    if (const int glass = body.skeleton.Find(GlassBone); glass >= 0) {
        const Vector3 middle = her.figure.PositionOf(glass);
        const Vector2 at = raster.PixelAt(middle);
        const float radius = her.PixelsOf(GlassRadius, middle, raster);
        Magnify(portrait.figure, her.Take(raster, wanted.width * Magnified, wanted.height * Magnified), at, radius);
    }
    return portrait;
}

}  // namespace tools::figures
