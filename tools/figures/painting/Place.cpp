#include "tools/figures/painting/Place.h"

#include <cmath>

#include "engine/data/Files.h"
#include "tools/figures/painting/Lens.h"
#include "tools/figures/painting/Painting.h"
#include "tools/rooms/Tone.h"
#include "tools/shared/Curve.h"
#include "tools/shared/ReadText.h"

namespace tools::figures {

namespace {

// What stands behind idols on cards is blurred more than what stands behind those of stories.
constexpr rooms::Fineness OfCards{.faceSteps = 1,
                                  .faceRays = 5,
                                  .texelSteps = 2,
                                  .texelRays = 12,
                                  .vertexSteps = 2,
                                  .vertexRays = 6,
                                  .texels = 0.4f,
                                  .faceGrain = 1.1f,
                                  .vertexGrain = 0.5f,
                                  .isForPictures = true,
                                  .isRough = true};

std::string FileOf(const std::string& settings, const std::string& setting) { return settings + "/" + setting + ".room"; }

rooms::Scenery& SceneryOf(const std::string& file) {
    constexpr size_t most = 8;  // each takes some 10 MB
    static std::map<std::string, rooms::Scenery> known;
    if (known.size() >= most && !known.contains(file)) known.clear();
    return known.try_emplace(file, file, "card", OfCards).first->second;
}

}  // namespace

rooms::Camera CameraFor(const View& view) {
    const float field = 2 * std::atan(view.height / 2 / Maths::Distance(view.eye, view.target));
    return {TurnedAround(view.eye), TurnedAround(view.target), field * Maths::ToDegrees, view.tilt};
}

namespace {

float Brightness(Vector3 light) { return light.x * 0.3f + light.y * 0.55f + light.z * 0.15f; }

// A light's colour in sRGB, as bright as possible.
Color HueOf(Vector3 light) {
    const float most = std::max({light.x, light.y, light.z, 0.001f});
    const auto tone = [&](float part) { return std::pow(part / most, 1 / 2.2f); };
    return {tone(light.x), tone(light.y), tone(light.z)};
}

// Where she sees the light, as the camera sees it. Some always comes from before her, so that her face isn't dark.
Vector3 OnPicture(Vector3 toLight, float around, float above) {
    const Quaternion toCamera = Maths::AngleAxis(around, {0, 1, 0}) * Maths::AngleAxis(-above, {1, 0, 0});
    const Vector3 seen = Maths::Inverse(toCamera) * TurnedAround(toLight);
    return {-seen.x, std::clamp(seen.y, 0.25f, 0.75f), std::max(seen.z, 0.8f)};
}

// What the main light doesn't reach is violet; where the sky's light is coloured, it has some of that.
Color DuskIn(const rooms::Scenery& place) {
    const Color sky = HueOf(place.StrengthOf(rooms::Sky));
    const float least = std::min({sky.r, sky.g, sky.b});
    const auto pure = [&](float part) { return 0.2f + 0.7f * (part - least) / (1.001f - least); };
    return Maths::Lerp(Color(0.50f, 0.30f, 0.90f), Color(pure(sky.r), pure(sky.g), pure(sky.b)), 0.65f * SmoothStep(0.97f, 0.72f, least));
}

// The light on her shoulders: linear colours.
struct LightOnHer {
    Vector3 from;              // where most of it comes from
    Vector3 most, side, back;  // from there, from the other side, and on what is turned away from it
};
LightOnHer LightOnHerIn(const rooms::Scenery& place) {
    const auto lightFrom = [&](Vector3 side) { return place.LightOn({0, 1.35f, 0}, side); };
    Vector3 from;
    for (const Vector3 side : {Vector3(1, 0, 0), Vector3(0, 1, 0), Vector3(0, 0, 1)})
        from += side * (Brightness(lightFrom(side)) - Brightness(lightFrom(side * -1)));
    from = Maths::Normalize(from);
    return {from, lightFrom(from), lightFrom(Maths::Normalize(Vector3(-from.x, 0.2f, -from.z))), lightFrom(from * -1)};
}

// The colour of her shade. The eye gets used to the light's colour, so that shade looks blue in the evening.
Color ShadeOf(const LightOnHer& light) {
    constexpr float strength = 0.36f, least = 0.70f;  // least: of each part; else pink clothes would turn violet before a blue sky
    const float darker = Brightness(light.side) / Brightness(light.most);
    const auto share = [&](float Vector3::* part) { return light.most.*part > 0 ? light.side.*part / light.most.*part : darker; };
    const Color hue = HueOf({share(&Vector3::x), share(&Vector3::y), share(&Vector3::z)});
    const auto tone = [&](float part) { return Maths::Lerp(1.0f, std::max(part, least), strength); };
    return {tone(hue.r), tone(hue.g), tone(hue.b)};
}

}  // namespace

Setting SettingIn(const std::string& settings, const std::string& setting, float around, float above) {
    const rooms::Scenery& place = SceneryOf(FileOf(settings, setting));
    const LightOnHer light = LightOnHerIn(place);
    if (Brightness(light.most) < 0.01f) throw std::runtime_error(FileOf(settings, setting) + ": no light reaches her");
    Color rim = HueOf(light.most);
    rim.a = 1 - Brightness(light.back) / Brightness(light.most);
    const rooms::Air air = place.room.air.value_or(rooms::Air());
    return {.light = OnPicture(light.from, around, above),
            .wind = air.wind,
            .rim = rim,
            .shade = ShadeOf(light),
            .dusk = air.dusk.value_or(DuskIn(place)),
            .near = air.near,
            .isGround = air.isGround,
            .isPlace = true};
}

bool HasPlace(const std::string& settings, const std::string& setting) { return Files::Exists(FileOf(settings, setting)); }

Vector3 FloorShadow::PositionOf(int column, int row) {
    const auto metres = [](int cell) { return ((float(cell) + 0.5f) / Cells * 2 - 1) * Reach; };
    return {metres(column), 0, metres(row)};
}

float FloorShadow::At(Vector3 place) const {
    const auto cell = [](float metres) { return (metres / Reach + 1) / 2 * Cells - 0.5f; };
    const float x = cell(place.x - from.x), z = cell(place.z - from.z);
    if (darkness.empty() || x < 0 || z < 0 || x >= Cells - 1 || z >= Cells - 1) return 0;
    const float* const first = &darkness[size_t(z) * Cells + size_t(x)];
    const float right = x - std::floor(x), back = z - std::floor(z);
    return Maths::Lerp(Maths::Lerp(first[0], first[1], right), Maths::Lerp(first[Cells], first[Cells + 1], right), back);
}

void FloorShadow::Soften() {
    constexpr float metresPerRound = 0.10f;
    static const std::vector<float> rounds = [] {  // how often each cell is mixed with its neighbours
        std::vector<float> all;
        for (int i = 0; i < Cells * Cells; ++i) all.push_back(Maths::Length(PositionOf(i % Cells, i / Cells)) / metresPerRound);
        return all;
    }();
    const auto three = [](const float* middle) { return middle[-1] + middle[0] + middle[1]; };
    for (int round = 0; round < 16; ++round) {
        const std::vector<float> before = darkness;
        for (size_t i = Cells + 1; i + Cells + 1 < before.size(); ++i) {
            const float* const own = &before[i];
            const float mean = (three(own - Cells) + three(own) + three(own + Cells)) / 9;
            darkness[i] = round == 0 || rounds[i] >= float(round) ? mean : *own;
        }
    }
}

static Lens LensOf(const rooms::Camera& camera) {
    const float focus = Maths::Distance(camera.at, camera.look);
    return {focus, 2 * focus * std::tan(camera.field / 2 * Maths::ToRadians)};
}

static void Shade(rooms::Photo& photo, const std::vector<FloorShadow>& shadows) {
    constexpr float floorHeight = 0.04f;
    constexpr Tone shade{0.72f, 0.66f, 0.77f, 1};
    Picture& picture = photo.picture;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const Vector3 place = photo.PlaceOf(x, y);
            if (std::abs(place.y) >= floorHeight) continue;
            float darkest = 0;
            for (const FloorShadow& shadow : shadows) darkest = std::max(darkest, shadow.At(place));
            if (darkest > 0) picture.At(x, y) = ToPixel(ToneOf(picture.At(x, y)) * Blend(Tone(1), shade, darkest));
        }
}

PlacePicture PhotoOf(const std::string& settings, const std::string& setting, const PlaceShot& shot) {
    constexpr int smaller = 4;  // what stands before her is blurred, so it is drawn so many times smaller
    const auto& [camera, width, height, shadows, hidden] = shot;
    const Lens lens = LensOf(camera);
    const float border = lens.focus - 0.4f;  // what is nearer stands before her
    rooms::Scenery& scenery = SceneryOf(FileOf(settings, setting));
    rooms::Photo far = scenery.Take(camera, width, height, {.from = border}, hidden);
    if (far.picture.pixels.empty())
        throw std::runtime_error(FileOf(settings, setting) + ": nothing is behind her; she looks toward -z, or the camera is too far away");
    Shade(far, shadows);
    const Picture near = scenery.Take(camera, width / smaller, height / smaller, {.to = border}).picture;
    return {lens.Focused(far), near.pixels.empty() ? Picture(width, height) : Enlarged(Softened(Softened(near)), width, height)};
}

}  // namespace tools::figures
