// Makes one picture of a setting and the figures in it, all lit by the same light.
#pragma once
#include "tools/figures/painting/PictureLight.h"

namespace tools::figures {

Picture Enlarged(const Picture& small, int width, int height);  // smoothly, which blurs it
Picture Softened(const Picture& small);                         // blurs the edges of what is there, without darkening them

// left: where her picture begins. face: its place in `art`; it keeps its colours. light: see PictureLight. The light shines on the edges that are
// turned to it.
void AddFigure(Picture& art, const Picture& figure, int left, const FacePlace& face, Vector3 light, const Color& glow);

void ShadeBelow(Picture& art, const Picture& figure, int left);  // her shadow on what she lies on

// The last step: the light reaches what it shines on, all else lies in the shade; bright places shine into their surroundings, and colours
// get stronger.
void Develop(Picture& art, const PictureLight& light = {});

}  // namespace tools::figures
