// Paints the texture of eyes.
#pragma once
#include "tools/figures/body/Face.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

// The iris in the middle, white around it.
Picture PaintIris(const IrisLook& look, int size, int fine = 3);  // fine: samples along each side of a pixel

}  // namespace tools::figures
