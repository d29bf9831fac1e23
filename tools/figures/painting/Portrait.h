// Draws one idol in a pose, without surroundings. All pictures of idols in the game are made of these.
#pragma once
#include <optional>

#include "tools/figures/painting/HandFaults.h"
#include "tools/figures/painting/Painting.h"
#include "tools/figures/painting/PictureTexts.h"
#include "tools/figures/painting/Place.h"
#include "tools/figures/painting/PosedFigure.h"

namespace tools::figures {

// Where the camera is. Angles are in degrees, lengths in metres.
struct Shot {
    float around = 0, up = 0, tilt = 0;  // the camera's place around her and above her, and its turn around its line of sight
    float distance = 1.7f;               // from the picture's middle
    float height = 0.8f;                 // how much fits into the picture there
    Vector2 at;                          // where the picture's middle is: to the right and up from the bone `from`
    int from = Bones::Head;
    std::optional<Vector3> wind{};  // instead of the setting's
};

// What mustn't be cut off: her head, and her hands unless they are far outside. What she holds is kept if there is room.
struct Margins {
    int left, top, width;  // the part of the picture that everybody sees, in pixels
    float hand, crown;     // the room around each finger's last joint, and the least height of the head above its joint, in metres
};

struct PortraitRequest {
    const Idol& idol;
    std::string costume, pose;
    FaceWeights face;
    Shot shot;
    Setting setting;                   // its light and its wind
    int width, height;                 // in pixels
    bool isMirrored = false;           // the pose, and the hand that holds the prop
    std::string prop = "", seat = "";  // as content/figures/things names them
    bool looksAtHand = false;          // at the one that holds the prop, instead of at the viewer
    std::optional<Margins> margins{};  // if given, the shot is moved and widened to keep them
};

struct FootShadow {
    Vector2 at, radii;
};

// Places and lengths are in pixels of the picture.
struct Portrait {
    Picture figure;
    FacePlace face;
    std::vector<Glow> glows;              // of what shines in her hand
    std::vector<FootShadow> footShadows;  // if the camera looks down on feet that stand
    int left = 0;                         // where it begins in a scene
    float aside = 0;                      // how far she is to the right of the picture's middle, in metres
    rooms::Camera camera;                 // sees the place around her
    FloorShadow floorShadow;              // of her whole figure, if the setting is a place
};

Portrait DrawPortrait(const PictureTexts& texts, const PortraitRequest& wanted);
std::vector<HandFault> HandFaultsOf(const PictureTexts& texts, const PortraitRequest& wanted);  // of the same portrait, which isn't drawn

}  // namespace tools::figures
