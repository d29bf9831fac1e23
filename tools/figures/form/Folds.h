// Folds, seams and shadows that are painted on plain cloth. They share one picture, which has a panel for each kind of piece.
#pragma once
#include "tools/shared/Picture.h"

namespace tools::figures {

enum class Panel { Plain, Shirt, Bodice, Sleeve, Puff, Leg, Skirt, Pleats, Bow };

// The place on the picture. Angles are in degrees from the front, heights and lengths in metres.
//   Shirt, Bodice   the angle from her right side over the front and the back, 0 .. 360; and the height
//   Sleeve          the angle, and how far it is from the shoulder
//   Puff            the angle, and 0 at the shoulder .. 1 at the cuff
//   Leg             the angle from the inner side, and the height
//   Skirt, Pleats   0 in a valley .. 1 on the back of a fold, and 0 at the top .. 1 at the hem
//   Bow             0 at the lower edge of a loop .. 1 at the upper one, and 0 at the knot .. 1 at its end
// Nothing is painted on plain pieces.
Vector2 OnPanel(Panel panel, float across, float down);

const Picture& FoldsPicture();

}  // namespace tools::figures
