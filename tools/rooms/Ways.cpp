// The places where idols stand and sit in a room, and the ways between them: declared in Room.h and RoomFiles.h.
#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "engine/motion/Path.h"
#include "tools/rooms/RoomFiles.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"

namespace tools::rooms {
namespace {

const std::map<std::string_view, std::string> PointTypes{
    {"stand", "Stand"},           {"sit", "Sit"},           {"door", "RoomEntry"}, {"front", "Attract"}, {"story", "Commu"},
    {"curtain", "CostumeChange"}, {"through", "GoThrough"},
};
// Where a way to a seat ends, by the side from which an idol sits down; as seen from the seat.
const std::map<std::string, Vector3> Entries{{"L", {0.49f, 0, 0.34f}}, {"R", {-0.49f, 0, 0.34f}}};

Vector3 EntryOf(const Point& point) { return point.entry.empty() ? point.at : point.at + Maths::Euler(0, point.turn, 0) * Entries.at(point.entry); }

// All in metres.
constexpr float CellSize = 0.05f;
constexpr float PlaceDistance = 0.6f, SeatDistance = 0.4f;       // least distance between two places, and between two seats
constexpr float WayDistance = 0.4f;                              // least distance between a way and an idol who stands or sits beside it
constexpr float BodyRadius = 0.1f;                               // least distance between a thing and the middle of an idol who stands or walks
constexpr float LowestObstacle = 0.12f, HighestObstacle = 1.3f;  // heights between which things block the way
constexpr int LongestWay = 100;
constexpr float EndLength = 0.7f;  // at both ends of a way, things don't count, such as doors and seats

float FloorDistance(Vector3 a, Vector3 b) { return std::hypot(a.x - b.x, a.z - b.z); }

// The cells of the floor where something blocks the way. Paints with "leaf 1" don't count: they are for thin things.
using Cells = std::set<std::pair<int, int>>;
Cells Covered(std::vector<Face> faces, const std::vector<Paint>& paints) {
    std::erase_if(faces, [&](const Face& face) { return paints[size_t(face.paint)].isLeaf; });
    Divide(faces, 2 * CellSize);
    Cells cells;
    for (const Face& face : faces)
        for (const Corner& corner : face.corners)
            if (corner.at.y > LowestObstacle && corner.at.y < HighestObstacle)
                cells.emplace(std::lround(corner.at.x / CellSize), std::lround(corner.at.z / CellSize));
    return cells;
}

bool Touches(const Cells& cells, Vector3 at) {
    for (float x = -BodyRadius; x <= BodyRadius; x += CellSize)
        for (float z = -BodyRadius; z <= BodyRadius; z += CellSize)
            if (cells.contains({int(std::lround((at.x + x) / CellSize)), int(std::lround((at.z + z) / CellSize))})) return true;
    return false;
}

// Idols stay at these places. Places of other types may be close to any place.
bool IsTaken(const Point& point) { return point.type == "Stand" || point.type == "Sit"; }

void CheckPoint(const Point& point, const Room& room, const Cells& covered) {
    if (point.type == "Stand" && Touches(covered, point.at)) point.line.Fail("something stands there already");
    for (const Point& other : room.points) {
        if (&other == &point || !IsTaken(point) || !IsTaken(other)) continue;
        const float least = point.type == "Sit" && other.type == "Sit" ? SeatDistance : PlaceDistance;
        if (FloorDistance(point.at, other.at) < least) point.line.Fail("\"" + other.name + "\" is too close");
    }
}

void CheckWay(const Way& way, const Room& room, const Cells& covered) {
    const ::Path path(way.nodes);  // the same as that on which the game moves idols
    const float length = path.Length();
    if (length > LongestWay) way.line.Fail("the way is longer than " + std::to_string(LongestWay) + " metres");
    for (float distance = 0; distance < length; distance += CellSize) {
        const Vector3 at = path.At(distance / length);
        for (const Point& point : room.points) {
            const bool isEnd = point.name == way.from.name || point.name == way.to.name;
            const bool isClose = IsTaken(point) && FloorDistance(at, point.at) < WayDistance;
            if (isClose && !isEnd) way.line.Fail("the way passes too close to \"" + point.name + "\"");
        }
        if (distance > EndLength && distance < length - EndLength && Touches(covered, at))
            way.line.Fail("something stands in the way at " + std::to_string(at.x) + "," + std::to_string(at.z));
    }
}

}  // namespace

Point ReadPoint(const TextLine& line, const std::string& name) {
    Point point{line, name};
    point.type = FindNamed(PointTypes, "kind of place", line.Word(2, "its kind"));
    point.at = ParseVector(line, line.Word(3, "where it is"));
    point.turn = float(line.Number(4, "whither she looks"));
    if (point.type == "Sit") point.entry = "R";
    ReadOptions(line, 5, {{"group", &point.group}, {"from", &point.entry}});
    if (!point.entry.empty() && !Entries.contains(point.entry)) line.Fail("\"from\" can be L or R");
    return point;
}

Way ReadWay(const TextLine& line, const std::vector<Point>& points) {
    const auto find = [&](size_t word) -> const Point& {
        const auto found = std::ranges::find(points, line.Word(word, "a place"), &Point::name);
        if (found == points.end()) line.Fail(NoSuch("place", line.words[word], points, &Point::name));
        return *found;
    };
    Way way{line, find(1), find(2), {}};
    way.nodes.push_back(EntryOf(way.from));
    for (size_t i = 3; i < line.words.size(); ++i) {
        const auto n = ParseNumbers(line, line.words[i]);
        if (n.size() != 2) line.Fail("each point of a way needs x,z");
        way.nodes.push_back({n[0], 0, n[1]});
    }
    way.nodes.push_back(EntryOf(way.to));
    return way;
}

void CheckWays(const Room& room) {
    const Cells covered = room.ways.empty() ? Cells() : Covered(room.WithPieces(room.form).faces, room.paints);
    for (const Point& point : room.points) CheckPoint(point, room, covered);
    for (const Way& way : room.ways) CheckWay(way, room, covered);
}

void WriteWays(const Room& room, const std::string& bundles) {
    JsonList objects;
    const auto add = [&](const std::string& name, const std::string& type, const std::string& linked, Vector3 at, float turn, int group) {
        objects.Add({{"name", name},
                     {"position", Rounded(at)},
                     {"rotation", Rounded(Vector3(0, turn, 0))},
                     {"LumethActPointData", {{"actPointName", name}, {"linkedActPointName", linked}, {"pointType", type}, {"groupId", group}}}});
    };
    for (const Point& point : room.points) {
        const bool hasEntry = !point.entry.empty();
        add(point.name, point.type, hasEntry ? point.EntryName() : "", point.at, point.turn, point.group);
        if (hasEntry) add(point.EntryName(), "SitEntry_" + point.entry, point.name, EntryOf(point), point.turn, 0);
    }
    for (const Way& way : room.ways) {
        JsonList nodes;
        for (const Vector3& node : way.nodes) nodes.Add(Rounded(node));
        const std::string name = way.from.name + "_" + way.to.name;
        objects.Add({{"name", name},
                     {"LumethPathData",
                      {{"pathName", name}, {"startActPointName", way.from.EntryName()}, {"endActPointName", way.to.EntryName()}, {"nodes", nodes}}}});
    }
    const std::string name = room.name + "_data";
    const JsonPart root{{"name", name}, {"children", objects}};
    WriteFile(bundles + "/" + name + ".engine3d/" + name + ".scene.json", JsonPart{{"roots", JsonList{root}}});
}

}  // namespace tools::rooms
