// The places where idols stand in pictures: content/figures/cards/NAME.room. They stand at 0,0,0 and look toward -z.
#pragma once
#include "tools/figures/painting/Raster.h"
#include "tools/rooms/Room.h"

namespace tools::figures {

constexpr rooms::Camera UsualCamera{{0.3f, 1.35f, -2.4f}, {0, 1.2f, 0}, 40};  // for pictures without idols

rooms::Camera CameraFor(const View& view);  // the place's camera that sees it as this view sees her

bool HasPlace(const std::string& drawings, const std::string& setting);
struct PlacePicture {
    Picture behind, before;  // before: what stands between the camera and her, on a transparent ground
};
PlacePicture PhotoOf(const std::string& drawings, const std::string& setting, const rooms::Camera& camera, int width, int height);

}  // namespace tools::figures
