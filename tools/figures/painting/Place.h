// The places where idols stand in pictures: content/figures/settings/NAME.room. They stand at 0,0,0 and look toward -z.
#pragma once
#include "tools/figures/painting/Raster.h"
#include "tools/rooms/Room.h"

namespace tools::figures {

constexpr rooms::Camera UsualCamera{{0.3f, 1.35f, -2.4f}, {0, 1.2f, 0}, 40};  // for pictures without idols

rooms::Camera CameraFor(const View& view);                                // the place's camera that sees it as this view sees her
inline Vector3 TurnedAround(Vector3 at) { return {-at.x, at.y, -at.z}; }  // from the figure's space to the place's, or back

// How a setting changes the idols in it. `light` and `wind` point to the picture's right and up; light to the viewer, wind away from her.
struct Setting {
    Vector3 light{-0.4f, 0.6f, 0.7f}, wind;
    Color rim{1, 1, 1, 0.35f}, shade{0.94f, 0.925f, 1};  // the light on edges, whose alpha is its strength; the colour of shadows
    Color dusk{0.50f, 0.30f, 0.90f};                     // the hue of surroundings that the light doesn't reach
    std::string near = "";                               // the blurred things at the lower edges: a layer of shared/near.svg
    bool isGround = false;                               // figures lie on it
    bool isPlace = false;                                // they cast shadows on its floor
};
// That of a place, for a camera so many degrees around and above her.
Setting SettingIn(const std::string& settings, const std::string& setting, float around, float above);

bool HasPlace(const std::string& settings, const std::string& setting);

// The shadow that she casts on the floor.
struct FloorShadow {
    static constexpr int Cells = 160;     // along each side of the square around her
    static constexpr float Reach = 2.4f;  // from her to its sides, in metres
    std::vector<float> darkness;          // 0 to 1, row by row, from the nearest ones on the left; empty: she casts none
    Vector3 from{};                       // where she stands

    static Vector3 PositionOf(int column, int row);
    float At(Vector3 place) const;
    void Soften();  // more, the farther it is from her
};

// How a picture shows a place.
struct PlaceShot {
    rooms::Camera camera;
    int width, height;  // of the picture, in pixels
    std::vector<FloorShadow> shadows{};
    std::vector<bool> hidden{};  // the pixels that figures cover, row by row
};

struct PlacePicture {
    Picture behind, before;  // before: what stands between the camera and her, on a transparent ground
};
PlacePicture PhotoOf(const std::string& settings, const std::string& setting, const PlaceShot& shot);

}  // namespace tools::figures
