// Checks whether things or other idols' places are in the way of idols who stand or walk.
#include <algorithm>
#include <cmath>
#include <set>

#include "engine/motion/Path.h"
#include "tools/rooms/Room.h"

namespace tools::rooms {
namespace {

// Metres.
constexpr float Cell = 0.05f;
constexpr float Apart = 0.6f, Seats = 0.4f;        // least distance between two places; Seats: if both are seats
constexpr float Beside = 0.4f;                     // least distance between a way and an idol who stands or sits beside it
constexpr float Body = 0.1f;                       // least distance between a thing and the middle of an idol who stands or walks
constexpr float Lowest = 0.12f, Highest = 1.3f;    // heights between which things block the way; lower and higher ones don't
constexpr float AtEnds = 0.7f;                     // length at both ends of a way where things don't count, such as doors and seats

float Away(Vector3 a, Vector3 b) { return std::hypot(a.x - b.x, a.z - b.z); }

// The cells of the floor where something blocks the way. Paints with "leaf 1" don't count: they are for thin things.
using Cells = std::set<std::pair<int, int>>;
Cells Covered(std::vector<Face> faces) {
    std::erase_if(faces, [](const Face& face) { return face.paint->isLeaf; });
    Divide(faces, 2 * Cell);
    Cells cells;
    for (const Face& face : faces)
        for (const Corner& corner : face.corners)
            if (corner.at.y > Lowest && corner.at.y < Highest) cells.emplace(std::lround(corner.at.x / Cell), std::lround(corner.at.z / Cell));
    return cells;
}

bool Touches(const Cells& cells, Vector3 at) {
    for (float x = -Body; x <= Body; x += Cell)
        for (float z = -Body; z <= Body; z += Cell)
            if (cells.contains({int(std::lround((at.x + x) / Cell)), int(std::lround((at.z + z) / Cell))})) return true;
    return false;
}

}  // namespace

void Room::CheckWays() const {
    Form all = room_;
    for (const Piece& piece : pieces_)
        if (!piece.isApart) all.Append(piece.form, piece.place);
    const Cells covered = ways_.empty() ? Cells() : Covered(all.faces);

    const auto isTaken = [](const Point& point) { return point.type == "Stand" || point.type == "Sit"; };  // places of other types may be close to any place
    for (const Point& point : points_) {
        if (point.type == "Stand" && Touches(covered, point.at)) point.line.Fail("something stands there already");
        for (const Point& other : points_)
            if (&other != &point && isTaken(point) && isTaken(other) && Away(point.at, other.at) < (point.type == "Sit" && other.type == "Sit" ? Seats : Apart))
                point.line.Fail("\"" + other.name + "\" is too close");
    }
    for (const Way& way : ways_) {
        const Path path(way.nodes);
        for (float on = 0; on < path.Length(); on += Cell) {
            const Vector3 at = path.At(on / path.Length());
            for (const Point& point : points_)
                if (isTaken(point) && point.name != way.line.words[1] && point.name != way.line.words[2] && Away(at, point.at) < Beside) way.line.Fail("the way passes too close to \"" + point.name + "\"");
            if (on > AtEnds && on < path.Length() - AtEnds && Touches(covered, at)) way.line.Fail("something stands in the way at " + std::to_string(at.x) + "," + std::to_string(at.z));
        }
    }
}

}  // namespace tools::rooms
