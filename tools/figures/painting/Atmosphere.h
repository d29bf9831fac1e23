// What makes a place or a drawing the surroundings of idols: they are deep and colourful, light falls through their air, and lamps glow.
#pragma once
#include "tools/figures/painting/PictureLight.h"

namespace tools::figures {

// Paints the surroundings. They are bright where the light comes from, with rays, and behind faces. Elsewhere they are darker and have the
// colour of dusk, so that the figures before them are the brightest. lightness: that of all surroundings, of which `art` may be a part
void Deepen(Picture& art, float lightness, const PictureLight& light);
float MeanLightness(const Picture& art);

void AddHalos(Picture& art);                              // around lamps
void AddSparks(Picture& art, const PictureLight& light);  // fine dust that glitters where the light falls

}  // namespace tools::figures
