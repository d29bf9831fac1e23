// Makes a picture of a setting with figures in it. The settings are in content/figures/settings.
#pragma once
#include <string>
#include <vector>

#include "tools/figures/painting/Portrait.h"
#include "tools/shared/SvgTemplate.h"

namespace tools::figures {

// What is around figures: a drawing in posters, or a place. Of a place, what flies through its air is a drawing.
struct Backdrop {
    std::string set;              // the name of either
    Setting setting;              // its light; a drawing can have that of a place
    int width, height;            // of the picture, in pixels
    SvgTemplate::Words colors;    // those of the drawing: see Tinted
    float left, top, shownWidth;  // the part of the drawing that is shown, in its units
    float turn = 0;               // clockwise, in degrees
};

// The words for colours in drawings: $main, $light and $deep are the idol's, the others those of her type.
SvgTemplate::Words Tinted(Color own, Color type);

// Later figures stand before the earlier ones.
Picture PaintScene(const PictureTexts& texts, const Backdrop& backdrop, const std::vector<Portrait>& figures);

// A place where nobody is. It isn't developed yet: see Painting.h.
Picture PaintEmpty(const PictureTexts& texts, const std::string& place, int width, int height);

}  // namespace tools::figures
