// Paints eyes: what moves behind the lids.
#pragma once
#include "tools/figures/Face.h"
#include "tools/figures/Picture.h"

namespace Figures {

// The white of the eye all around, the middle of the picture is the pupil's.
Picture PaintIris(const IrisLook& look, int size = 256, int fine = 3);  // fine: samples across a pixel

}  // namespace Figures
