// Draws pictures from SVG files, in which it replaces words such as "$light" and these elements:
//
//   <shared/>                                   the pieces of shared.svg, in its folder or one above
//   <scatter of="petal" count="20" in="x y width height" size="0.5 1.5" alpha="0.5 1" turn="180" colors="#FFF $light"/>
//
// <scatter> puts copies of "petal" at random places, or with row="20" 20 units apart. "alpha" needs "colors". Layers are groups with an id.
#pragma once
#include <map>
#include <string>

#include "tools/shared/Picture.h"

struct _RsvgHandle;

namespace tools {

// The drawing with shared pieces in place of <shared/>. Raises an error if it uses a shape or a class that doesn't exist: it would be drawn without.
std::string WithShared(const std::string& drawing, const std::string& shared);

class SvgTemplate {
public:
    using Words = std::map<std::string, std::string>;  // what replaces "$light" and the like in the drawing

    // Both raise an error if the drawing is missing or invalid.
    SvgTemplate(const std::string& folder, const std::string& name, const Words& words);
    SvgTemplate(const std::string& text, const std::string& name);  // text: a whole SVG file; name: for errors
    ~SvgTemplate();
    SvgTemplate(const SvgTemplate&) = delete;

    // Draws the part of a layer that begins at x, y and is `unitsWide` wide, in units of the drawing. Width and height are in pixels.
    // `turn` turns the drawing clockwise around the part's middle, in degrees.
    Picture Draw(const std::string& layer, float x, float y, float unitsWide, int width, int height, float turn = 0) const;
    Picture Draw(float scale = 1) const;  // all of it; scale: pixels for each unit

private:
    std::string name_;
    _RsvgHandle* drawing_;
    float width_ = 0, height_ = 0;
};

}  // namespace tools
