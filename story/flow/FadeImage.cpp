/*
 * Stores the fade's range and writes it as the alpha of the Image on the same object; SetColor
 * therefore ignores the alpha it is given.
 */
#include "story/flow/FadeImage.h"

#include <algorithm>

#include "engine/toolkit/Image.h"

namespace Ovra {

void FadeImage::SetRange(float range) {
    cutoutRange_ = std::clamp(range, 0.0f, 1.0f);
    Image& picture = *Host()->Get<Image>();
    picture.color.a = cutoutRange_;
    picture.takesTouches = false;
}

void FadeImage::SetColor(Color color) { Host()->Get<Image>()->color = {color.r, color.g, color.b, cutoutRange_}; }

}  // namespace Ovra

DESCRIBE(Ovra::FadeImage)
