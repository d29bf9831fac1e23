// The shapes of which things are built. Each is a line of a text, such as "box red 0.1,0.2,0.1 at 0,0.3,0"; content/figures/README.txt lists them.
// Lengths are metres.
#pragma once
#include <map>

#include "tools/figures/form/Ornaments.h"
#include "tools/figures/things/Things.h"

namespace tools::figures {

// What a line says about a shape.
struct ShapeLine : TextLine {
    std::map<std::string, std::string, std::less<>> options;
    Vector3 at, turn, front;  // turn: degrees; front: where a flower, a star or a hoop looks
    Vector3 mirror{1, 1, 1};  // -1 for each axis along which it is mirrored
    Hands hands;
    std::function<Color(const std::string& paint)> colorOf;

    Color Paint(size_t word = 1) const { return colorOf(Word(word, "its paint")); }
    std::vector<Color> Paints(size_t least, size_t word = 1) const;  // "red,white"
    std::vector<float> Numbers(size_t word, size_t count) const;     // "0.1,0.2"
    float Size(size_t word = 2) const { return Numbers(word, 1)[0]; }
    // "x,y,z/x,y,z"; "left:x,y,z" and "right:x,y,z" are seen from that hand.
    std::vector<Vector3> Points(const std::string& text, size_t least = 2) const;
    std::vector<Vector3> Points(size_t word, size_t least = 2) const { return Points(Word(word, "its points"), least); }

    const std::string* Told(std::string_view option) const;  // null if the line doesn't have it
    float Option(std::string_view name, float usual) const { return Told(name) ? float(ParseNumber(*this, *Told(name))) : usual; }
    int Count(std::string_view name, int usual) const { return Told(name) ? ParseCount(*this, *Told(name)) : usual; }
    Vector3 Vector(std::string_view name, Vector3 usual = {}) const { return Told(name) ? ParseVector(*this, *Told(name)) : usual; }
    int Material() const { return Option("gloss", 0) > 0; }
    Spot Place() const { return {at, front, Vector("up", {0, 1, 0}), {}}; }
};

struct Shape {
    size_t words;                          // that belong to the shape; options follow
    Solid (*make)(const ShapeLine& line);  // at `at`
    bool isTurned = false;                 // `make` also turns it
};
using ShapeTable = std::map<std::string, Shape, std::less<>>;
const Shape* FindShape(const std::string& name);
const ShapeTable& ComputedShapes();

// ---- what shapes are made of ----

using CornerAt = std::function<Vertex(int row, float place)>;
Vertex Painted(Vector3 at, const Color& color);
Solid Tube(int rings, int sides, int material, const CornerAt& corner);     // closed at its ends; place: the angle
Solid Sheet(int rows, int columns, bool isInside, const CornerAt& corner);  // place: from 0 to 1
Solid BoxAt(Vector3 middle, Vector3 half, const Color& color, int material);
Solid PipeAlong(const std::vector<Vector3>& path, const std::vector<float>& radii, const Color& color, float flat, int material);
Solid Folded(const std::vector<Vector3>& corners, const Color& color);     // paper, folded between the second and the fourth corner
Solid LeafAt(Vector3 at, float around, float length, const Color& color);  // points outward and hangs a little

}  // namespace tools::figures
