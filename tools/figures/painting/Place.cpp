#include "tools/figures/painting/Place.h"

#include <cmath>

#include "engine/data/Files.h"
#include "tools/figures/painting/Painting.h"
#include "tools/rooms/Scenery.h"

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

Picture PhotoOf(const std::string& drawings, const std::string& setting, const rooms::Camera& camera, int width, int height) {
    const rooms::Photo photo = SceneryOf(FileOf(drawings, setting)).Take(camera, width / 2, height / 2);
    return Enlarged(photo.picture.Blurred(1), width, height);
}

}  // namespace tools::figures
