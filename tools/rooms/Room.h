// A room, as its text describes it. content/rooms/README.md tells how the text is written.
#pragma once
#include <string>
#include <vector>

#include "tools/rooms/Camera.h"
#include "tools/rooms/Ways.h"
#include "tools/shared/Lines.h"

namespace tools::rooms {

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

struct Still {  // a picture for menus
    std::string name;
    Camera camera;
};

struct Backdrop {  // a picture behind a story's idols
    std::string name;
    Lighting lighting;
    Camera camera;
    bool isSharp = false;  // nobody stands before it
};

struct Room {
    std::string name, folder;  // those of its text
    std::vector<Paint> paints;
    Form form, unseen;         // unseen: affects the light, but isn't drawn
    std::vector<Piece> pieces;
    LightSources sources;
    std::vector<Lighting> lightings;
    std::vector<Point> points;
    std::vector<Way> ways;
    std::vector<Item> items;
    Camera camera;
    std::vector<Still> stills;
    std::vector<Backdrop> backdrops;
    std::string animator;
    float mirror = 0;  // the z of a wall of mirror; 0: there is none
};

Room ReadRoom(const std::string& path);  // errors name the file and, if a line is wrong, its number

Form WithPieces(Form form, const Room& room);  // adds all pieces to it, except for those that have a bundle of their own
Light LightIn(const Room& room, const Fineness& fineness);

}  // namespace tools::rooms
