// The places where idols stand and sit in a room, and the ways between them.
#pragma once
#include <string>
#include <vector>

#include "tools/rooms/Paint.h"
#include "tools/shared/Lines.h"
#include "tools/shared/WriteJson.h"

namespace tools::rooms {

struct Point {
    TextLine line;
    std::string name, type;
    std::string entry;  // the side from which an idol sits down, as seen from the front: L or R; "" where she stands
    Vector3 at;
    float turn = 0;
    int group = 0;
};
struct Way {
    TextLine line;
    std::string name, from, to;
    std::vector<Vector3> nodes;
};

Point ReadPoint(const TextLine& line);
Way ReadWay(const TextLine& line, const std::vector<Point>& points);

// Refuses points and ways where things or other idols' places are in the way.
void CheckWays(const std::vector<Point>& points, const std::vector<Way>& ways, const std::vector<Face>& things, const std::vector<Paint>& paints);

JsonPart WaysScene(const std::string& name, const std::vector<Point>& points, const std::vector<Way>& ways);

}  // namespace tools::rooms
