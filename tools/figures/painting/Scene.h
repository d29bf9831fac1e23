// Pictures of a setting with figures in it. The settings are drawings in content/figures/cards; settings.txt there says how each is lit.
#pragma once
#include <map>
#include <string>

#include "tools/figures/painting/Painting.h"
#include "tools/figures/painting/PosedFigure.h"
#include "tools/shared/Lines.h"
#include "tools/shared/SvgTemplate.h"

namespace tools::figures {

struct Setting {
    Vector3 light{-0.4f, 0.6f, 0.7f}, wind;
    Color rim{1, 1, 1, 0.35f}, shade{0.94f, 0.925f, 1};
    std::string near;
    bool isGround = false;  // figures lie on it
};
class Settings {
public:
    explicit Settings(const std::string& folder);
    const Setting& Of(const std::string& name) const;  // of a drawing that isn't listed: the usual one

private:
    std::map<std::string, Setting, std::less<>> all_;
};

struct Portrait {
    Picture figure;
    FacePlace face;
    std::vector<Glow> glows;  // of what shines in her hand
};

// A camera before a posed figure. Hair and skirts fall straight down; to let them fly in the wind, the figure leans aside, and the
// camera leans with her. All places and directions here are those of the upright figure.
class Shot {
public:
    // way: turns the camera around her; at first it looks from the front. wind: the way that it pushes, to the picture's right, up and
    // away from the viewer, in shares of the weight of what flies.
    Shot(PosedFigure& figure, const Skeleton& skeleton, const PoseValues& pose, const Setting& setting, const Quaternion& way, Vector3 wind);

    Vector3 PlaceOf(int bone) const { return Maths::Inverse(lean_) * figure_.PlaceOf(bone); }
    void Aim(Vector3 target, float away);  // away: from the camera to the target
    void Move(float right, float up);      // on the picture, in metres
    View Seen() const;                     // what the camera sees, in the leaning figure's space
    Vector3 OnPicture(Vector3 way) const { return lean_ * way_ * way; }  // to the right, up or toward the viewer, in that space
    Portrait Take(Raster& raster, int width, int height);  // she looks at the camera

    View view;

private:
    PosedFigure& figure_;
    Quaternion way_, lean_;
};

class Scene {
public:
    struct Part {  // of the drawing
        float left, top, wide;
        float turn = 0;    // clockwise, in degrees
        int blur = 4;      // 8 if the camera is near her
    };
    Scene(const std::string& folder, const std::string& drawing, const Setting& setting, const SvgTemplate::Words& colors, const Part& part, int width,
          int height);
    void ShadeFloor(Vector2 at, Vector2 radii);     // the shadow of a foot, in pixels; call it before Add
    void Add(const Portrait& portrait, int x = 0);  // in front of those who are there already
    Picture Finish();

private:
    const Setting& setting_;
    float scale_;
    Picture art_, front_;
    std::vector<FacePlace> faces_;
    std::vector<Glow> glows_;
};

}  // namespace tools::figures
