// Makes one picture of a setting and the figures in it: painted with one brush, and lit by the same light.
#pragma once
#include "tools/shared/Picture.h"

namespace tools::figures {

Picture Enlarged(const Picture& small, int width, int height);  // smoothly, which blurs it
Picture Softened(const Picture& small);  // blurs the edges of what is there, without darkening them
// Gives a drawing the strokes of a broad brush. `scale`: pixels per unit of the drawing.
Picture Painted(Picture drawing, float scale);

// Paints a setting, too, and gives it depth: bright where the light comes from, with rays, and darker on the other side and in its corners, so
// that the figures in it are the brightest. `light` points to the picture's right, up and to the viewer.
void Deepen(Picture& art, Vector3 light, const Color& glow, float scale);

// left: where her picture begins. face: its place in `art`; it keeps its colours. The light, as above, shines on the edges that are turned to it.
void AddFigure(Picture& art, const Picture& figure, int left, const FacePlace& face, Vector3 light, const Color& glow);

void AddHalos(Picture& art);  // around lamps

void ShadeBelow(Picture& art, const Picture& figure, int left);  // her shadow on what she lies on

// A warm light within the picture; in pixels.
struct Glow {
    Vector2 middle;
    float reach;
};
// The light that falls through a whole picture. `from` points to the picture's right, up and to the viewer; alpha is its strength.
struct Beam {
    Vector3 from{0, 1, 0};
    Color color{1, 1, 1, 0};
    std::vector<FacePlace> faces;  // they are never dark
    std::vector<Glow> glows;
};
// The last step: the light reaches what it shines on, all else lies in the shade; bright places shine into their surroundings, and colours
// get stronger.
void Develop(Picture& art, const Beam& beam = {});

}  // namespace tools::figures
