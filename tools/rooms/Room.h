// A room, as its text describes it. content/rooms/README.md tells how the text is written.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "tools/shapes/Form.h"
#include "tools/shared/Lines.h"

namespace tools::rooms {

using shapes::Corner, shapes::Face, shapes::Form, shapes::Plane;

// Lights that are stored separately, so that each time of day can mix them.
enum Source { Sky, Sun, Ceiling, Lamps, Sources };
using Lit = std::array<Vector3, Sources>;  // the light of each source; reflected light has the colour of what reflects it

struct Paint {
    Color color{1, 1, 1};
    std::string pattern;  // a pattern of Patterns.cpp; with a capital letter: a picture of content/Rooms; "view": what is outside; "": plain
    float tiles = 1;      // metres after which the pattern repeats
    float gloss = 0;
    Source follows = Sources;  // its glow varies with that light; Sources: it is constant
    float glow = 0;
    bool isLeaf = false;  // thin: lit and visible from both sides

    bool Shines() const { return glow > 0; }
    bool IsView() const { return pattern == "view"; }
    bool IsPicture() const { return IsView() || std::isupper(uint8_t(pattern[0])); }
};

// A window or a flat lamp: light comes evenly from all of a rectangle, toward its front.
struct Opening {
    Source source = Sky;
    Vector3 middle, across, up;  // across and up: from the middle to its edges
    float strength = 1;
};
struct Bulb {
    Source source = Lamps;
    Vector3 at;
    float radius = 0.1f, strength = 1;
};
struct Beam {  // light that one sees in the air
    Color color;
    Vector3 from, to;
    float radius = 1, strength = 0.5f;  // radius: at its end; if it ends where it begins, that of a glow
};

// How idols look who stand there in pictures.
struct Air {
    Vector3 wind;               // to the picture's right, up and away from the viewer, in shares of the weight of hair
    std::string near;           // the blurred things at the lower edges: a layer of content/figures/settings/shared/near.svg
    bool isGround = false;      // they lie on the ground
    std::optional<Color> dusk;  // the hue of what the main light doesn't reach
};

struct Lighting {  // how strong each source of light is, such as in the evening
    TextLine line;
    std::string name;
    Lit strengths{};
    std::string view;  // the picture of what is outside
    Color idols{0.5f, 0.5f, 0.5f};
};

struct Piece {  // furniture that is an object of its own in the scene
    std::string name, tag;
    Matrix place;
    Form form;
    bool isApart = false;  // it gets a bundle of its own instead
};

struct Item {  // what idols hold in their hands or wear on their faces
    std::string name, joint;
    Vector3 at, up, front;  // in the joint's space
    Vector3 tips;           // degrees by which its motion "tip" turns it; 0,0,0: it has no motion
    Form form;
};

struct Point {  // where an idol stands or sits
    TextLine line;
    std::string name, type;
    std::string entry;  // the side from which an idol sits down, as seen from the front: L or R; "" where she stands
    Vector3 at;
    float turn = 0;
    int group = 0;

    std::string EntryName() const { return entry.empty() ? name : name + "_in"; }  // that of the point where ways to it end
};
struct Way {
    TextLine line;
    Point from, to;
    std::vector<Vector3> nodes;
};

struct Camera {
    Vector3 at{0, 1.4f, -5}, look{0, 1, 0};
    float field = 38;  // its vertical field of view, in degrees
    float tilt = 0;    // its turn around the line of sight
    bool operator==(const Camera&) const = default;
};
struct Still {  // a picture for menus
    std::string name;
    Camera camera;
    bool isTile = false;  // only for a button: small, and in focus
};
struct Backdrop {  // a picture behind a story's idols
    std::string name;
    Lighting lighting;
    Camera camera;
    bool isSharp = false;  // nobody stands before it
};

struct Room {
    std::string name, content;  // that of its text; the folder with all texts
    std::vector<Paint> paints;
    Form form, unseen;  // unseen: affects the light, but isn't drawn
    std::vector<Piece> pieces;
    std::vector<Opening> openings;
    std::vector<Bulb> bulbs;
    std::vector<Beam> beams;  // only cards show them
    std::optional<Air> air;   // only cards have it
    Vector3 toSun{0, 1, 0};
    float dome = 0;  // how strongly the open sky shines, from everywhere above; 0 indoors
    std::vector<Lighting> lightings;
    std::vector<Point> points;
    std::vector<Way> ways;
    std::vector<Item> items;
    Camera camera;
    std::vector<Still> stills;
    std::vector<Backdrop> backdrops;
    std::string animator;
    float mirror = 0;  // the z of a wall of mirror; 0: there is none

    Form WithPieces(Form form) const;  // adds all pieces, except for those that have a bundle of their own
};

// Errors name the file and, if a line is wrong, its number. isForCards: round things are coarser, and its lights are not those of a home
Room ReadRoom(const std::string& path, bool isForCards = false);

Point ReadPoint(const TextLine& line, const std::string& name);
Way ReadWay(const TextLine& line, const std::vector<Point>& points);
void CheckWays(const Room& room);  // refuses points and ways that things or other idols' places block

bool IsPattern(const std::string& name);

}  // namespace tools::rooms
