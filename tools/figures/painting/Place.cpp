#include "tools/figures/painting/Place.h"

#include <cmath>

#include "engine/data/Files.h"
#include "tools/figures/painting/Painting.h"
#include "tools/figures/painting/Lens.h"

namespace tools::figures {

namespace {

constexpr rooms::Fineness OfCards{1, 6, 2, 24, 1, 12, 0.5f, true};

std::string FileOf(const std::string& drawings, const std::string& setting) { return drawings + "/" + setting + ".room"; }

rooms::Scenery& SceneryOf(const std::string& file) {
    static std::map<std::string, rooms::Scenery> known;
    return known.try_emplace(file, file, "card", OfCards).first->second;
}

}  // namespace

rooms::Camera CameraFor(const View& view) {
    const auto inPlace = [](Vector3 at) { return Vector3(-at.x, at.y, -at.z); };
    const float field = 2 * std::atan(view.height / 2 / Maths::Distance(view.eye, view.target));
    return {inPlace(view.eye), inPlace(view.target), field * Maths::ToDegrees, view.tilt};
}

bool HasPlace(const std::string& drawings, const std::string& setting) { return Files::Exists(FileOf(drawings, setting)); }

PlacePicture PhotoOf(const std::string& drawings, const std::string& setting, const rooms::Camera& camera, int width, int height) {
    const float focus = Maths::Distance(camera.at, camera.look);
    const Lens lens{focus, 2 * focus * std::tan(camera.field / 2 * Maths::ToRadians)};
    const float border = focus - 0.4f;  // what is nearer stands before her
    rooms::Scenery& scenery = SceneryOf(FileOf(drawings, setting));
    const rooms::Photo far = scenery.Take(camera, width / 2, height / 2, {.from = border}), near = scenery.Take(camera, width / 4, height / 4, {.to = border});
    return {Enlarged(lens.Focused(far), width, height),
            near.picture.pixels.empty() ? Picture(width, height) : Enlarged(lens.FocusedNear(near), width, height)};
}

}  // namespace tools::figures
