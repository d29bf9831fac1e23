#include "tools/concerts/CameraPath.h"

namespace tools::concerts {

namespace {

constexpr int Samples = 24;
constexpr float ArmsLength = 0.95f, Tall = 2.3f;      // metres; radius and height of the space around a dancer that the camera mustn't enter
constexpr float Shoulders = 0.34f;                    // half the width of a body, to check who hides whom
constexpr float Elbowroom = 0.6f;                     // metres that dancers keep between each other on their way
constexpr float Covers = 0.2f, FaceHalf = 0.09f;      // metres to each side: what hides a face behind her, and a face
constexpr float HalfFilm = 11.43f;                    // half the film's height, in millimetres like the focal length
constexpr float Wide = 16 / 9.0f;
// Heads: metres above the floor. With 0 in the picture's middle and 1 at its edge, the edge cuts heads between EdgeBegins and EdgeEnds.
constexpr float Heads = 1.42f, EdgeBegins = 0.93f, EdgeEnds = 1.08f;
constexpr float Arm = 0.75f;                             // metres that an arm reaches beside the head
constexpr float Nearer = 0.9f;                           // share of the shown dancer's distance to the camera; whoever is nearer looks larger than she does
constexpr float Waiting = 3;                             // metres from the camera to the dancers who wait behind it
constexpr float BigScreen = -7.9f, ScreensHeads = 4.1f;  // metres. BigScreen: its z; ScreensHeads: the height that heads shown on it reach
constexpr float FarFromScreen = 14;                      // metres from the camera to its aim; beyond that, faces on the screen are too small
constexpr float ScreenRadius = 6.8f, LowestEye = 0.12f, Hall = 24;

Vector2 Flat(Vector3 v) { return {v.x, v.z}; }

// The distance from a point to the nearest place between `from` and `to`, and where that place is: 0 at `from`, 1 at `to`.
std::pair<float, float> NearLine(Vector2 point, Vector2 from, Vector2 to) {
    const Vector2 way = to - from;
    const float along = Maths::Clamp01(Maths::Dot(point - from, way) / std::max(Maths::Dot(way, way), 1e-6f));
    return {Maths::Distance(point, from + way * along), along};
}

// Whether two dancers overlap in the picture: what is so wide to each side of the nearer one, and of the one behind her.
bool Overlap(Vector3 nearer, float wide, Vector3 behind, float wideBehind, Vector3 camera) {
    const Vector2 eye = Flat(camera), first = Flat(nearer) - eye, second = Flat(behind) - eye;
    const float near = Maths::Length(first), far = Maths::Length(second);
    if (near >= far || Maths::Dot(first, second) <= 0) return false;
    return std::atan2(std::abs(first.x * second.y - first.y * second.x), Maths::Dot(first, second)) < wide / near + wideBehind / far;
}
// Whether another dancer looks out from behind the one whom the camera shows.
bool LooksOut(Vector3 other, Vector3 one, Vector3 camera) { return Overlap(one, Shoulders, other, Shoulders, camera); }
// Whether a dancer who is nearer to the camera covers the other one's face, with her head or a shoulder.
bool Hides(Vector3 nearer, Vector3 one, Vector3 camera) { return Overlap(nearer, Covers, one, FaceHalf, camera); }

}  // namespace

CameraPath::CameraPath(const Shot& shot, const Formation& from, const Formation& to, int dancer, bool isMirrored)
    : shot_(shot), from_(from), to_(to), dancer_(dancer), side_(isMirrored ? -1 : 1) {}

std::array<Vector3, Dancers> CameraPath::Standing(float share) const {
    std::array<Vector3, Dancers> at;
    for (size_t dancer = 0; dancer < at.size(); ++dancer) at[dancer] = Maths::Lerp(from_.at[dancer], to_.at[dancer], share);
    return at;
}

Vector3 CameraPath::Middle(float share) const {
    const auto standing = Standing(share);
    if (dancer_ >= 0) return standing[size_t(dancer_)];
    Vector3 middle;
    for (const Vector3& at : standing) middle += at / float(Dancers);
    return middle;
}

CameraPlace CameraPath::At(float share) const {
    const float soft = share * share * (3 - 2 * share), t = share + (soft - share) * shot_.glide;
    const auto mix = [&](float a, float b) { return a + (b - a) * t; };
    const float turn = mix(shot_.from.turn, shot_.to.turn) * side_ * Maths::ToRadians, rise = mix(shot_.from.rise, shot_.to.rise) * Maths::ToRadians;
    const float distance = mix(shot_.from.distance, shot_.to.distance);
    CameraPlace place;
    place.aim = Middle(share) + Vector3(0, mix(shot_.aimFrom, shot_.aimTo), 0);
    // The audience's right is -x.
    place.at = place.aim + Vector3(-std::sin(turn) * std::cos(rise), std::sin(rise), std::cos(turn) * std::cos(rise)) * distance;
    place.aim += Vector3(std::cos(turn), 0, std::sin(turn)) * (shot_.right * side_);
    place.roll = shot_.roll * side_ * t;
    place.lens = mix(shot_.lensFrom, shot_.lensTo);
    return place;
}

// Whether the left or right edge of the picture cuts through a dancer's head or, in a shot of one dancer, a shoulder or an arm.
bool CameraPath::IsHalved(Vector3 dancer, const CameraPlace& place) const {
    const Vector3 ahead = Maths::Normalize(place.aim - place.at), right = Maths::Normalize(Maths::Cross({0, 1, 0}, ahead)), up = Maths::Cross(ahead, right);
    const Vector3 head = dancer + Vector3(0, Heads, 0) - place.at;
    const float reach = Maths::Dot(head, ahead) * HalfFilm / place.lens, aside = std::abs(Maths::Dot(head, right)) / Wide;
    const float shoulder = dancer_ < 0 ? 0 : Shoulders / Wide, arm = dancer_ < 0 ? 0 : Arm / Wide;
    return reach > 0 && std::abs(Maths::Dot(head, up)) < reach && aside > reach * EdgeBegins - shoulder && aside < reach * EdgeEnds + arm;
}

std::array<Vector3, Dancers> CameraPath::Places(float share) const {
    std::array<Vector3, Dancers> places = Standing(share);
    if (dancer_ < 0 || shot_.follow) return places;
    Vector3 camera = At(0.5f).at;
    camera.y = 0;
    const Vector3 behind = camera + Maths::Normalize(camera - Middle(0.5f)) * Waiting;
    std::array<int, Dancers> parts{};  // samples in which only a part of her is seen, or in which she is the larger one
    for (int i = 0; i <= Samples; ++i) {
        const float part = float(i) / Samples;
        const CameraPlace place = At(part);
        const auto standing = Standing(part);
        const float near = Maths::Distance(Middle(part), place.at) * Nearer;
        for (size_t dancer = 0; dancer < parts.size(); ++dancer)
            parts[dancer] += IsHalved(standing[dancer], place) || LooksOut(standing[dancer], Middle(part), place.at) ||
                             Maths::Distance(standing[dancer], place.at) < near;
    }
    for (int dancer = 0; dancer < Dancers; ++dancer)
        if (dancer != dancer_ && parts[size_t(dancer)] > Samples / 2) places[size_t(dancer)] = behind;
    return places;
}

bool CameraPath::SuitsScreen() const {
    for (int i = 0; i <= Samples; ++i) {
        const CameraPlace place = At(float(i) / Samples);
        const Vector3 way = place.aim - place.at;
        if (way.z >= 0) continue;  // the camera doesn't look toward the big screen
        if (Maths::Length(way) > FarFromScreen) return false;
        const float rise = std::atan2(way.y, Maths::Length(Flat(way))) + std::atan(HalfFilm / place.lens);
        if (place.at.y + std::tan(rise) * (place.at.z - BigScreen) < ScreensHeads) return false;
    }
    return true;
}

std::optional<std::string> CameraPath::Fault(bool isAlone) const {
    std::array<int, Dancers> lookOuts{}, halves{}, hidden{};
    for (int i = 0; i <= Samples; ++i) {
        const float share = float(i) / Samples;
        const CameraPlace place = At(share);
        const auto standing = Standing(share);
        const Vector3 middle = Middle(share);
        if (place.at.y < LowestEye) return "the camera is in the floor";
        if (place.at.z < 0 && Maths::Length(place.at) > ScreenRadius) return "the camera is behind the screen";
        if (Maths::Length(place.at) > Hall) return "the camera is outside";
        for (int dancer = 0; dancer < Dancers; ++dancer) {
            if (isAlone && dancer != dancer_) continue;
            const Vector3 at = standing[size_t(dancer)];
            const std::string who = "dancer " + std::to_string(dancer + 1);
            if (dancer_ < 0 && !shot_.follow && IsHalved(at, place) && ++halves[size_t(dancer)] > Samples / 2)
                return "the picture's edge runs through the head of " + who;
            int hider = -1;
            for (int other = 0; other < Dancers; ++other) {
                const Vector3 its = standing[size_t(other)];
                if (other < dancer && Maths::Distance(at, its) < Elbowroom) return who + " runs into dancer " + std::to_string(other + 1);
                if (Hides(its, at, place.at)) hider = other;
            }
            const bool showsAll = dancer_ < 0 && !shot_.follow && place.at.y < Tall;  // from above, one sees those behind, too
            if (showsAll && hider >= 0 && ++hidden[size_t(dancer)] > Samples / 5) return "dancer " + std::to_string(hider + 1) + " hides " + who;
            if (place.at.y < Tall && Maths::Distance(Flat(place.at), Flat(at)) < ArmsLength) return "the camera runs into " + who;
            if (dancer_ < 0 || dancer == dancer_) continue;
            if (shot_.follow && LooksOut(at, middle, place.at) && ++lookOuts[size_t(dancer)] > Samples / 2)
                return who + " looks out from behind dancer " + std::to_string(dancer_ + 1);
            const auto [distance, along] = NearLine(Flat(at), Flat(place.at), Flat(middle));
            const float height = place.at.y + (place.aim.y - place.at.y) * along;
            if (along > 0.02f && along < 0.98f && distance < Shoulders && height < 1.75f) return who + " stands before dancer " + std::to_string(dancer_ + 1);
        }
    }
    return {};
}

}  // namespace tools::concerts
