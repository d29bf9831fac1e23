// The shapes of which things are built. Each is a line of a text, such as "box red 0.1,0.2,0.1 at 0,0.3,0"; content/figures/things/README.md lists
// them. Lengths are metres. To add a shape, write a function in ComputedShapes.cpp, and name it in the table there.
#pragma once
#include <map>

#include "tools/figures/form/Ornaments.h"
#include "tools/figures/things/Things.h"

namespace tools::figures {

// What a line says about a shape.
struct ShapeLine : TextLine {
    Vector3 at, turn;                     // turn: degrees
    Vector3 front{0, 0, 1}, up{0, 1, 0};  // where a flower, a star or a hoop looks
    float gloss = 0, flat = 1;            // flat: how thick a pipe is, as a share of its width
    int sides = 0, rings = 0;             // how fine a round shape is; 0: as usual
    Vector3 mirror{1, 1, 1};              // -1 for each axis along which it is mirrored
    Hands hands;
    std::function<Color(const std::string& paint)> colorOf;

    Color Paint(size_t word = 1) const { return colorOf(Word(word, "its paint")); }
    std::vector<Color> Paints(size_t count, size_t word = 1) const;  // "red,white"; count: 0 for any number of them
    std::vector<float> Numbers(size_t word, size_t count) const;     // "0.1,0.2"
    float Size(size_t word = 2) const { return Numbers(word, 1)[0]; }
    // "x,y,z/x,y,z"; "left:x,y,z" and "right:x,y,z" are measured from that hand. count: 0 for two or more
    std::vector<Vector3> Points(const std::string& text, size_t count = 0) const;
    std::vector<Vector3> Points(size_t word, size_t count = 0) const { return Points(Word(word, "a list of points"), count); }

    int Sides(int usual) const { return sides ? sides : usual; }
    int Rings(int usual) const { return rings ? rings : usual; }
    int Material() const { return gloss > 0; }
    Spot ToSpot() const { return {at, front, up, {}}; }
};

struct Shape {
    size_t words;                          // how many words stand before its options
    Solid (*make)(const ShapeLine& line);  // at ShapeLine::at
    bool isTurned = false;                 // `make` also turns it
};
using ShapeTable = std::map<std::string, Shape, std::less<>>;
const Shape& ShapeNamed(const std::string& name);  // raises an error if there is none
ShapeTable ComputedShapes();

// ---- what shapes are made of ----

using CornerAt = std::function<Vertex(int row, float around)>;
inline Vertex Painted(Vector3 at, const Color& color) { return Vertex(at).Paint(color, 1); }
Solid Tube(int rings, int sides, int material, const CornerAt& corner);     // closed at its ends; around: the angle
Solid Sheet(int rows, int columns, bool isInside, const CornerAt& corner);  // around: from 0 to 1
Solid BoxAt(Vector3 middle, Vector3 half, const Color& color, int material);
Solid PipeAlong(const std::vector<Vector3>& path, const std::vector<float>& radii, const Color& color, float flat, int material);
Solid Folded(const std::vector<Vector3>& corners, const Color& color);     // paper, folded between the second and the fourth corner
Solid LeafAt(Vector3 at, float around, float length, const Color& color);  // points outward and hangs a little

}  // namespace tools::figures
