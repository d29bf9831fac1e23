#include "tools/figures/painting/Scene.h"

#include <cmath>

#include "tools/shared/Curve.h"

namespace tools::figures {

Settings::Settings(const std::string& folder) {
    const Keys keys{{"set", {"light", "rim", "shade", "wind", "near", "ground"}}};
    for (const TextLine& told : ReadLines(folder + "/settings.txt")) {
        const NamedLine line(told, keys);
        Setting& set = all_[line.Word(1, "its name")];
        const auto vector = [&](const char* key, Vector3 usual) {
            const std::vector<float> numbers = line.NumbersOf(key, {usual.x, usual.y, usual.z});
            return Vector3(numbers[0], numbers[1], numbers[2]);
        };
        set.light = vector("light", set.light), set.wind = vector("wind", set.wind);
        const std::string rim = line.Text("rim", "#FFFFFF,0.35");
        set.rim = ParseColor(line, rim.substr(0, 7));
        set.rim.a = float(ParseNumber(line, rim.substr(std::min<size_t>(8, rim.size()))));
        set.shade = ParseColor(line, line.Text("shade", "#F0ECFF"));
        set.near = line.Text("near"), set.isGround = line.NumberOf("ground", 0) != 0;
    }
}

const Setting& Settings::Of(const std::string& name) const {
    static const Setting usual;
    const auto found = all_.find(name);
    return found == all_.end() ? usual : found->second;
}

// Turns her head a little toward the viewer. Else those who are seen from above or below would look past the camera, with slanting eyes.
static void FaceViewer(Pose& pose, const Skeleton& skeleton, Vector3 viewer) {
    constexpr float most = 14, share = 0.55f;  // degrees; the part of the way that her head goes
    const std::vector<Matrix> worlds = skeleton.ToWorld(pose);
    const Matrix toNeck = Maths::Inverse(worlds[Bones::Kubi]);
    const Vector3 ahead = Maths::Direction(worlds[Bones::Atama], Maths::Inverse(skeleton.bones[Bones::Atama].turn) * Vector3(0, 0, 1));
    const float angle = std::acos(std::clamp(Maths::Dot(Maths::Normalize(ahead), viewer), -1.0f, 1.0f)) * Maths::ToDegrees;
    const Quaternion whole = Maths::Arc(Maths::Direction(toNeck, ahead), Maths::Direction(toNeck, viewer));
    pose.turns[Bones::Atama] = Maths::Slerp({}, whole, std::min(share, most / std::max(angle, 1.0f))) * pose.turns[Bones::Atama];
}

Shot::Shot(PosedFigure& figure, const Skeleton& skeleton, const PoseValues& dials, const Setting& setting, const Quaternion& way, Vector3 wind)
    : figure_(figure), way_(way), lean_(Maths::Arc(Vector3(0, -1, 0) + way * Vector3(-wind.x, wind.y, -wind.z), {0, -1, 0})) {
    constexpr float falling = 1.3f;  // seconds
    Pose pose = MakePose(skeleton, dials);
    pose.turns[Bones::Root] = lean_ * pose.turns[Bones::Root];
    pose.moves[Bones::Root] = lean_ * pose.moves[Bones::Root];
    FaceViewer(pose, skeleton, lean_ * way * Vector3(0, 0, 1));
    const Asset<Clip> clip = Clip::Make("leaning", 1);
    for (int bone = 0; bone < Bones::Helpers; ++bone) {
        const Quaternion& q = pose.turns[bone];
        const Vector3& at = pose.moves[bone];
        clip->AddTrack({skeleton.bones[bone].name, Clip::Drive::Rotation, {}, {}, Clip::Shape::Linear, {0, q.x, q.y, q.z, q.w}});
        clip->AddTrack({skeleton.bones[bone].name, Clip::Drive::Position, {}, {}, Clip::Shape::Linear, {0, at.x, at.y, at.z}});
    }
    figure.SetPose(*clip, 0, falling);
    view.light = way * setting.light, view.rim = setting.rim, view.shade = setting.shade;
}

void Shot::Aim(Vector3 target, float away) { view.target = target, view.eye = target + way_ * Vector3(0, 0, away); }

void Shot::Move(float right, float up) {
    const Vector3 by = way_ * Vector3(right, up, 0);
    view.target += by, view.eye += by;
}

View Shot::Seen() const {
    View leaning = view;
    leaning.eye = lean_ * view.eye, leaning.target = lean_ * view.target, leaning.light = lean_ * view.light;
    const auto sideways = [](const View& of) { return Maths::Normalize(Maths::Cross({0, 1, 0}, of.target - of.eye)); };
    const Vector3 ahead = Maths::Normalize(leaning.target - leaning.eye), level = sideways(leaning), leant = lean_ * sideways(view);
    leaning.tilt += std::atan2(Maths::Dot(Maths::Cross(level, leant), ahead), Maths::Dot(level, leant)) * Maths::ToDegrees;
    return leaning;
}

Portrait Shot::Take(Raster& raster, int width, int height) {
    const View seen = Seen();
    figure_.LookAt(seen.eye);
    raster.Begin(width, height, seen);
    figure_.Draw(raster);
    const Vector3 middle(0, 0.072f, 0.04f);  // of the face, from the head
    const FacePlace face = raster.FaceOf(figure_.PlaceOf(Bones::Atama) + lean_ * middle - middle);
    return {raster.Finish(), face, {}};
}

Scene::Scene(const std::string& folder, const std::string& drawing, const Setting& setting, const SvgTemplate::Words& colors, const Part& part, int width,
             int height)
    : setting_(setting), scale_(float(width) / part.wide) {
    const SvgTemplate backdrop(folder, drawing, colors);
    const auto layer = [&](const SvgTemplate& of, const std::string& name, int blur) {  // blurred because it is drawn small, then enlarged in steps
        Picture drawn = of.Draw(name, part.left, part.top, part.wide, width / blur, height / blur, part.turn);
        if (name == setting.near) drawn = Softened(drawn);
        while ((blur /= 2) > 0) drawn = Enlarged(drawn, width / blur, height / blur);
        return drawn;
    };
    art_ = layer(backdrop, "back", part.blur);
    Deepen(art_, setting.light, setting.rim, scale_);
    front_ = Painted(layer(backdrop, "front", 1), scale_);
    if (!setting.near.empty()) front_.Cover(layer(SvgTemplate(folder, "near", colors), setting.near, 8));
}

void Scene::ShadeFloor(Vector2 at, Vector2 radii) {
    const Color shade(0.52f, 0.40f, 0.62f);
    for (int y = std::max(0, int(at.y - radii.y)); y < std::min(art_.height, int(at.y + radii.y) + 1); ++y)
        for (int x = std::max(0, int(at.x - radii.x)); x < std::min(art_.width, int(at.x + radii.x) + 1); ++x) {
            const float share = Smooth(1 - std::hypot((float(x) - at.x) / radii.x, (float(y) - at.y) / radii.y)) * 0.8f;
            Color32& pixel = art_.At(x, y);
            pixel.r = uint8_t(pixel.r * Maths::Lerp(1.0f, shade.r, share)), pixel.g = uint8_t(pixel.g * Maths::Lerp(1.0f, shade.g, share)),
            pixel.b = uint8_t(pixel.b * Maths::Lerp(1.0f, shade.b, share));
        }
}

void Scene::Add(const Portrait& portrait, int x) {
    if (setting_.isGround) ShadeBelow(art_, portrait.figure, x);
    AddFigure(art_, portrait.figure, x, setting_.light, setting_.rim);
    FacePlace face = portrait.face;
    face.middle.x += float(x);
    front_.Uncover(face);
    faces_.push_back(face);
    for (const Glow& glow : portrait.glows) glows_.push_back({glow.middle + Vector2(float(x), 0), glow.reach});
}

Picture Scene::Finish() {
    art_.Cover(front_);
    Develop(art_, {setting_.light, setting_.rim, std::move(faces_), std::move(glows_)});
    return std::move(art_);
}

}  // namespace tools::figures
