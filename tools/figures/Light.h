// Makes one picture of a setting and the figures in it: painted with one brush, and lit by the same light.
#pragma once
#include "tools/figures/Picture.h"

namespace Figures {

Picture Enlarged(const Picture& small, int width, int height);  // smoothly, which blurs it
// Gives a drawing the edges and strokes of a broad brush. `scale`: pixels per unit of the drawing.
Picture Painted(const Picture& smooth, float scale);

void Deepen(Picture& art);  // makes a setting darker, most of all in its corners, so that the figures in it are the brightest

// Adds a figure, whose picture begins at `left`. `unlit` shows the same figure without light: where both pictures are equal, she lies in
// shadow, and `shade` colours it.
void AddFigure(Picture& art, const Picture& figure, const Picture& unlit, const Color& shade, int left);

void ShadeBelow(Picture& art, const Picture& figure, int left);  // her shadow on what she lies on

// Lets a figure's parts cast shadows on those behind them. `away` has each pixel's distance in metres, `light` points to the picture's
// right, up and to the viewer, and `scale` is the size in pixels of a thing of one metre, one metre away. Her face stays clear.
void CastShadows(Picture& figure, const Picture& unlit, const std::vector<float>& away, Vector3 light, float scale, const FacePlace& face);
void WarmSkin(Picture& figure, const FacePlace& face);  // rosier skin outside her face, so that pale hands don't look like gloves
void LightFace(Picture& figure, const Picture& bright, const FacePlace& face);  // takes her face from a picture with light from the viewer

void Shine(Picture& art, float strength);  // bright places shine into their surroundings

}  // namespace Figures
