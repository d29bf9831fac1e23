#include "tools/concerts/CameraPath.h"

namespace tools::concerts {

namespace {

constexpr int Samples = 24;  // of a shot, in which it is checked
constexpr float AspectRatio = 16 / 9.0f;
constexpr float HalfFilm = 11.43f;  // half the film's height, in millimetres like the focal length
// In the middle of the picture 0, at its edge 1: between these two, the edge cuts a head.
constexpr float HeadCutFrom = 0.93f, HeadCutTo = 1.08f;

// Dancers.
constexpr float HeadHeight = 1.42f, HairHeight = 1.75f;  // above the floor
constexpr float HalfShoulders = 0.34f, HalfFace = 0.09f;
constexpr float HalfCover = 0.2f;       // half the width in which a dancer's head and shoulders hide a face behind her
constexpr float ArmsLength = 0.75f;     // beside the head
constexpr float DancerDistance = 0.6f;  // that dancers keep from each other
constexpr float WaitingDistance = 3;    // from the camera to the dancers who wait behind it
constexpr float FarBelow = -7;          // degrees; from there, those behind the dancer shown look as small as children beside her
// Whoever is nearer to the camera than this share of the shown dancer's distance looks larger than she does.
constexpr float LargerFrom = 0.9f;
constexpr float ChildFrom = 1.25f;  // whoever is so many times as far from the camera as another one looks like a child beside her

// The camera.
constexpr float SpaceRadius = 0.95f, SpaceHeight = 2.3f;  // of the space around a dancer that the camera mustn't enter
constexpr float SeesOver = 0.25f;                         // how steeply it looks down at a dancer whose face is seen above whoever stands before her
constexpr float LowestCamera = 0.12f, HallRadius = 24, StageRadius = 6.8f;

// The big screen shows the first dancer twice, on both sides of herself.
constexpr float ScreenHeadAside = 3.3f, ScreenHeadHeight = 3.2f, ScreenZ = -7;  // where her heads are
constexpr float HalfScreenHead = 0.5f;                                          // half their width, with the hair

Vector2 Flat(Vector3 v) { return {v.x, v.z}; }

// Whether, in the picture, a part of the dancer in front covers a part of the one behind. halfFront, halfBack: half the widths of these parts
bool Covers(Vector3 front, float halfFront, Vector3 back, float halfBack, Vector3 camera) {
    const Vector2 eye = Flat(camera), toFront = Flat(front) - eye, toBack = Flat(back) - eye;
    const float frontDistance = Maths::Length(toFront), backDistance = Maths::Length(toBack);
    if (frontDistance >= backDistance || Maths::Dot(toFront, toBack) <= 0) return false;
    const float angle = std::atan2(std::abs(toFront.x * toBack.y - toFront.y * toBack.x), Maths::Dot(toFront, toBack));
    return angle < halfFront / frontDistance + halfBack / backDistance;
}
// Whether another dancer is partly visible behind the one whom the camera shows.
bool LooksOut(Vector3 other, Vector3 shown, Vector3 camera) { return Covers(shown, HalfShoulders, other, HalfShoulders, camera); }
// Whether a dancer who is nearer to the camera covers the other one's face, with her head or a shoulder.
bool Hides(Vector3 nearer, Vector3 other, Vector3 camera) { return Covers(nearer, HalfCover, other, HalfFace, camera); }

bool LooksLikeChild(Vector3 dancer, Vector3 nearer, Vector3 camera) {
    return Maths::Distance(dancer, camera) > Maths::Distance(nearer, camera) * ChildFrom;
}

std::string NameOf(int dancer) { return "dancer " + std::to_string(dancer + 1); }

std::string FaultOfPlace(Vector3 camera) {
    if (camera.y < LowestCamera) return "the camera is in the floor";
    if (camera.z < 0 && Maths::Length(camera) > StageRadius) return "the camera is behind the screen";
    if (Maths::Length(camera) > HallRadius) return "the camera is outside";
    return "";
}

// Whether a dancer stands between the camera and the one whom it shows.
bool IsBefore(Vector3 dancer, const CameraPlace& camera, Vector3 shown) {
    const Vector2 from = Flat(camera.at), line = Flat(shown) - from;
    const float share = Maths::Clamp01(Maths::Dot(Flat(dancer) - from, line) / std::max(Maths::Dot(line, line), 1e-6f));
    const float height = camera.at.y + (camera.aim.y - camera.at.y) * share;  // of the camera's line of sight at her place
    return share > 0.02f && share < 0.98f && Maths::Distance(Flat(dancer), from + line * share) < HalfShoulders && height < HairHeight;
}

// Where the camera sees a point: how far from the middle of the picture, and half the picture's size at the point's distance. The size is
// negative if the point is behind the camera.
struct Seen {
    float aside, above, halfWidth, halfHeight;
};
Seen SeenBy(const CameraPlace& camera, Vector3 point) {
    const Vector3 ahead = Maths::Normalize(camera.aim - camera.at), right = Maths::Normalize(Maths::Cross({0, 1, 0}, ahead)),
                  up = Maths::Cross(ahead, right);
    const Vector3 way = point - camera.at;
    const float halfHeight = Maths::Dot(way, ahead) * HalfFilm / camera.lens;
    return {std::abs(Maths::Dot(way, right)), std::abs(Maths::Dot(way, up)), halfHeight * AspectRatio, halfHeight};
}

// Whether the left or right edge of the picture cuts off the head of a dancer whom the camera shows. Of another, it mustn't cut through a
// shoulder or an arm either, but she may be outside.
bool IsCutByEdge(Vector3 dancer, const CameraPlace& camera, bool isShown) {
    const Seen head = SeenBy(camera, dancer + Vector3(0, HeadHeight, 0));
    if (head.above >= head.halfHeight) return false;  // she is behind the camera, or above or below the picture
    if (isShown) return head.aside > head.halfWidth * HeadCutFrom;
    return head.aside > head.halfWidth * HeadCutFrom - HalfShoulders && head.aside < head.halfWidth * HeadCutTo + ArmsLength;
}

// Whether both of the first dancer's heads on the big screen are wholly in the picture.
bool ShowsScreenHeads(const CameraPlace& camera) {
    return std::ranges::all_of(std::array{-ScreenHeadAside, ScreenHeadAside}, [&](float x) {
        const Seen head = SeenBy(camera, {x, ScreenHeadHeight, ScreenZ});
        return head.aside + HalfScreenHead < head.halfWidth && head.above + HalfScreenHead < head.halfHeight;
    });
}

}  // namespace

CameraPath::CameraPath(const Shot& shot, const Formation& from, const Formation& to, Group shown, bool isMirrored)
    : shot_(shot), from_(from), to_(to), shown_(std::move(shown)), side_(isMirrored ? -1 : 1) {}

Places CameraPath::Standing(float share) const {
    Places places;
    for (size_t dancer = 0; dancer < places.size(); ++dancer) places[dancer] = Maths::Lerp(from_.at[dancer], to_.at[dancer], share);
    return places;
}

Vector3 CameraPath::Middle(float share) const {
    const auto standing = Standing(share);
    Vector3 middle;
    for (int dancer = 0; dancer < Dancers; ++dancer)
        if (Shows(dancer)) middle += standing[size_t(dancer)] / float(shown_.empty() ? Dancers : shown_.size());
    return middle;
}

CameraPlace CameraPath::At(float share) const {
    const float soft = share * share * (3 - 2 * share), t = Maths::Lerp(share, soft, shot_.glide);
    const auto mix = [&](float from, float to) { return Maths::Lerp(from, to, t); };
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

Places CameraPath::PlacesAt(float share) const {
    Places places = Standing(share);
    if (shown_.empty() || shot_.follow) return places;
    const bool isFromBelow = std::max(shot_.from.rise, shot_.to.rise) < FarBelow, isAlone = isFromBelow && !Shows(0);
    const Vector3 camera = At(0.5f).at * Vector3(1, 0, 1), behind = camera + Maths::Normalize(camera - Middle(0.5f)) * WaitingDistance;
    for (int dancer = 0; dancer < Dancers; ++dancer)
        if (!Shows(dancer) && (isAlone || Disturbs(dancer))) places[size_t(dancer)] = behind;
    return places;
}

// Whether, for more than half of the time, only a part of this dancer is seen beside those shown, or she is larger than they are.
bool CameraPath::Disturbs(int dancer) const {
    int disturbs = 0;  // samples
    for (int i = 0; i <= Samples; ++i) {
        const float time = float(i) / Samples;
        const CameraPlace camera = At(time);
        const Places standing = Standing(time);
        const Vector3 at = standing[size_t(dancer)];
        const bool isLarger = Maths::Distance(at, camera.at) < Maths::Distance(Middle(time), camera.at) * LargerFrom;
        const bool looksOut = std::ranges::any_of(shown_, [&](int shown) { return LooksOut(at, standing[size_t(shown)], camera.at); });
        disturbs += isLarger || looksOut || IsCutByEdge(at, camera, false);
    }
    return disturbs > Samples / 2;
}

bool CameraPath::SuitsScreen() const {
    if (shown_ != Group{0}) return false;  // others would stand before her heads on the screen
    for (int i = 0; i <= Samples; ++i)
        if (!ShowsScreenHeads(At(float(i) / Samples))) return false;
    return true;
}

std::string CameraPath::Fault(bool isAlone) const {
    std::array<Counts, Dancers> counts;
    for (int i = 0; i <= Samples; ++i) {
        const float share = float(i) / Samples;
        std::string fault = FaultOfPlace(At(share).at);
        for (int dancer = 0; dancer < Dancers && fault.empty(); ++dancer)
            if (!isAlone || Shows(dancer)) fault = FaultOf(dancer, share, counts[size_t(dancer)]);
        if (!fault.empty()) return fault;
    }
    return "";
}

// The first fault that concerns this dancer at this time of the shot. counts: hers, up to now
std::string CameraPath::FaultOf(int dancer, float share, Counts& counts) const {
    const CameraPlace camera = At(share);
    const Places standing = Standing(share);
    const Vector3 at = standing[size_t(dancer)];
    for (int other = 0; other < dancer; ++other)
        if (Maths::Distance(at, standing[size_t(other)]) < DancerDistance) return NameOf(dancer) + " runs into " + NameOf(other);
    if (camera.at.y < SpaceHeight && Maths::Distance(Flat(camera.at), Flat(at)) < SpaceRadius) return "the camera runs into " + NameOf(dancer);
    if (Shows(dancer)) {
        if (shown_.size() == 1 || shot_.follow) return "";
        const int hider = HiderOf(dancer, standing, camera.at);
        counts.cut += IsCutByEdge(at, camera, true);
        counts.hidden += hider >= 0;
        counts.small += std::ranges::any_of(shown_, [&](int other) { return LooksLikeChild(at, standing[size_t(other)], camera.at); });
        if (counts.cut > Samples / 2) return "the picture's edge runs through the head of " + NameOf(dancer);
        if (counts.hidden > Samples / 5) return NameOf(hider) + " hides " + NameOf(dancer);
        if (counts.small > Samples / 2) return NameOf(dancer) + " looks like a child beside another";
        return "";
    }
    for (const int shown : shown_) {
        const Vector3 place = standing[size_t(shown)];
        counts.looksOut += shot_.follow && LooksOut(at, place, camera.at);
        if (counts.looksOut > Samples / 2) return NameOf(dancer) + " looks out from behind " + NameOf(shown);
        if (IsBefore(at, camera, place)) return NameOf(dancer) + " stands before " + NameOf(shown);
    }
    return "";
}

// Who of those shown hides a dancer's face; -1: nobody does.
int CameraPath::HiderOf(int dancer, const Places& standing, Vector3 camera) const {
    const Vector3 at = standing[size_t(dancer)];
    if (camera.y - HeadHeight > SeesOver * Maths::Distance(Flat(camera), Flat(at))) return -1;  // it looks down at her, over the others
    for (int other = 0; other < Dancers; ++other)
        if (Shows(other) && Hides(standing[size_t(other)], at, camera)) return other;
    return -1;
}

}  // namespace tools::concerts
