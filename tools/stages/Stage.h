// A stage, as its text describes it. content/stages/README.md tells how the text is written.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "tools/shapes/Shapes.h"
#include "tools/shared/Lines.h"
#include "tools/shared/Picture.h"
#include "tools/stages/LitMesh.h"

namespace tools::stages {

struct Paint {
    Color color{0.5f, 0.5f, 0.5f};
    float glow = 0;       // how much it always shines
    Shares follows{};     // for each source: how much it shines while that source is on
    float soaks = 0;      // how much light it takes from all around, as thin cloth and paper do
    bool isLeaf = false;  // thin: seen from both sides
    std::string plays;    // it is made of small lamps that show this picture
    int times = 1;        // how many copies of the picture are side by side
    bool IsLit() const { return glow == 0 && follows == Shares{}; }
};

struct LampGroup {
    const char* object;  // the one in the scene that contains the group's lamps
    Source source;       // to which their light is added
};
extern const std::map<std::string, LampGroup> LampGroups;  // back, sides, rise, search and gobo

struct Beam {  // a lamp and its visible light
    std::string group;
    Vector3 at, aim;
    float length = 9, startWidth = 0.2f, endWidth = 2.2f;
    bool hasRays = false, isMoving = false;
};

struct Seats {
    Vector3 at;  // the middle of the first row
    float width = 16, depth = 10, rise = 0;
    std::string across, along;
};

struct Template {  // one of content/Bundles that the scene uses, such as an effect
    std::string group, name, use;
    Vector3 at, turn;
    float size = 1;
};

struct MovingPart {  // a part of the scenery that its controller moves
    std::string controller;
    Vector3 at;
    std::vector<shapes::Face> faces;
};

struct Stage {
    std::string name;
    std::vector<Paint> paints{{{1, 1, 1}, 0, {1, 0, 0, 0}}};  // the first is that of the screen, which shines while the source `Screen` is on
    shapes::Form scenery, deck, screen;
    std::map<std::string, std::vector<shapes::Face>> panels;  // made of small lamps; key: the picture that they show
    LitMesh far;
    std::vector<Beam> beams;
    std::vector<Seats> seats;
    std::vector<Template> templates;
    std::vector<MovingPart> movingParts;
    Picture film;  // on the screen until a song shows its own
    // Light from above and from below.
    Color air{0.10f, 0.10f, 0.15f}, ground{0.02f, 0.02f, 0.03f};
    // The longest edge of lit faces near the middle, in metres; the deck has its own value.
    float grain = 1.1f;
};

Stage ReadStage(const std::string& path);  // errors name the file and, if a line is wrong, that line

Options SharesOf(Shares& shares);  // options that tell the share of each source, such as "back 0.5"

// What lies far away. Each function reads a line of the text.
void AddSky(LitMesh& far, const TextLine& line);
void AddLights(LitMesh& far, const TextLine& line, shapes::Chance& chance);
void AddRidge(LitMesh& far, const TextLine& line, shapes::Chance& chance);

Picture DrawFilm(std::string_view name);  // for screens. It is a single picture that holds 32 frames, in four rows of eight.

}  // namespace tools::stages
