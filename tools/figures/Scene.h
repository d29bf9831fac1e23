// Pictures of a setting with figures in it. The settings are drawings in content/figures/cards; settings.txt there says how each is lit.
#pragma once
#include <map>
#include <string>

#include "tools/Lines.h"
#include "tools/figures/Light.h"
#include "tools/figures/PosedFigure.h"
#include "tools/figures/SvgTemplate.h"

namespace Figures {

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
    Picture lit;
    FacePlace face;
};
// Draws a figure who leans in the wind, with the camera that leans with her.
Portrait Portray(Raster& raster, const PosedFigure& figure, const View& upright, const Quaternion& lean, int width, int height);

class Scene {
public:
    struct Part {  // of the drawing
        float left, top, wide;
        float turn = 0;    // clockwise, in degrees
        int blur = 2;      // 2 for a far setting; 4 or 8 if the camera is near
    };
    Scene(const std::string& folder, const std::string& drawing, const Setting& setting, const SvgTemplate::Words& colors, const Part& part, int width, int height);
    void Add(const Portrait& portrait, int x = 0);  // in front of those who are there already
    Picture Finish();

private:
    const Setting& setting_;
    float scale_;
    Picture art_, front_;
};

}  // namespace Figures
