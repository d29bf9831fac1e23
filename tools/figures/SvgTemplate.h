// Backgrounds of cards' pictures: drawings with the idol's colours and scattered details.
//
//   <shared/>                                   the common pieces
//   <scatter of="petal" count="20" in="x y width height" size="0.5 1.5" alpha="0.5 1" turn="180" colors="#FFF $light"/>
//
// With row="20" they stand side by side, that far apart. Layers are groups with an id.
#pragma once
#include <map>
#include <string>

#include "tools/figures/Picture.h"

struct _RsvgHandle;

namespace Figures {

class SvgTemplate {
public:
    using Words = std::map<std::string, std::string>;  // "$light" and the like

    SvgTemplate(const std::string& folder, const std::string& name, const Words& words);  // raises an error for a wrong drawing
    ~SvgTemplate();
    SvgTemplate(const SvgTemplate&) = delete;

    // What shows of a layer from x, y on, in the drawing's own units, as large as asked for.
    Picture Draw(const std::string& layer, float x, float y, float unitsWide, int width, int height) const;

private:
    _RsvgHandle* drawing_;
    float width_ = 0, height_ = 0;
};

}  // namespace Figures
