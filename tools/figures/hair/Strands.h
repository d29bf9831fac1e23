// What light shows on a strand of hair: glints, the side in shade and fine lines.
#pragma once
#include "tools/shared/Picture.h"

namespace tools::figures {

float Random(int salt);  // -1..1, the same for the same salt: locks and strands differ a little

// A picture of all strands, side by side. It repeats to the sides. Red: glints; green: what lies in shade; blue: dark lines.
// Each look has strands of its own.
enum class Gloss { Comb, Silk, Feather, Mist };
constexpr int StrandsOfGloss = 4, StrandCount = 4 * StrandsOfGloss;
const Picture& StrandPicture();

// The colour of that picture. across: the number of a strand, and the place across it as the fraction; above: as in
// HairShape::AboveBand. content/Shaders/Custom/Figure/Body.glsl computes the same place.
Color StrandAt(float across, float above);

}  // namespace tools::figures
