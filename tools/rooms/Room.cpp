#include "tools/rooms/Room.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>

#include "engine/core/Strings.h"
#include "tools/rooms/Patterns.h"
#include "tools/shapes/Shapes.h"

namespace tools::rooms {
namespace {

const std::map<std::string, Source> SourceNames{{"sky", Sky}, {"sun", Sun}, {"ceiling", Ceiling}, {"lamps", Lamps}};

Source SourceOf(const TextLine& line, size_t word) {
    const auto source = SourceNames.find(line.Word(word, "its light"));
    if (source == SourceNames.end()) line.Fail("there is no light \"" + line.words[word] + "\"");
    return source->second;
}

// From word `from` on: its place, the point that it looks at, its field of view.
Camera ReadCamera(const TextLine& line, size_t from) {
    return {ParseVector(line, line.Word(from, "its place")), ParseVector(line, line.Word(from + 1, "where it looks")), float(line.Number(from + 2, "its field"))};
}

class RoomReader {
public:
    explicit RoomReader(const std::string& path);

    Room room;

private:
    using Line = TextLine;
    using Names = std::map<std::string, std::string>;  // from the name of a part's paint to that of the paint to use instead

    struct Wall {
        std::string side;
        Plane plane;
    };

    void Read(const std::string& path);
    void ReadSide(const Line& line);
    void ReadPaint(const Line& line);
    void ReadWindow(const Line& line);
    void ReadLighting(const Line& line);
    void ReadLamp(const Line& line);
    void ReadPanel(const Line& line);
    void ReadPiece(const Line& line);
    void ReadItem(const Line& line);
    void ReadBackdrop(const Line& line);
    void AddLine(Form& form, const Line& line, const Names& names);
    Form Build(const Line& line, const std::string& part, const Names& names);
    bool AddShape(Form& form, const Line& line, size_t& rest, const Names& names);
    std::vector<Matrix> PlacesOf(const Line& line, size_t from);
    const Paint& PaintOf(const Line& line, const std::string& name, const Names& names) const;

    std::map<std::string, const Paint*> paintOf_;
    std::map<std::string, std::vector<Line>> parts_;
    std::vector<Wall> walls_;
    Vector3 size_{7, 3, 6};
    Chance chance_{1};
};

RoomReader::RoomReader(const std::string& path) {
    const std::filesystem::path file(path);
    room.name = file.stem();
    room.folder = file.parent_path();
    Read(path);
    for (const Wall& wall : walls_) room.form.planes.push_back(wall.plane);
}

// ---- paints and places ----

const Paint& RoomReader::PaintOf(const Line& line, const std::string& name, const Names& names) const {
    const auto other = names.find(name);
    const auto found = paintOf_.find(other == names.end() ? name : other->second);
    if (found == paintOf_.end()) line.Fail("there is no paint \"" + name + "\"");
    return *found->second;
}

void RoomReader::ReadPaint(const Line& line) {
    Paint& paint = room.paints.emplace_back();
    paint.color = ParseColor(line, line.Word(2, "its colour"));
    EachOption(line, 3, [&](const std::string& option, const std::string& value) {
        if (option == "pattern") paint.pattern = value;
        else if (option == "tiles") paint.tiles = float(ParseNumber(line, value));
        else if (option == "gloss") paint.gloss = float(ParseNumber(line, value));
        else if (option == "glow") paint.glow = float(ParseNumber(line, value));
        else if (option == "leaf") paint.isLeaf = ParseNumber(line, value) != 0;
        else if (option == "follows" && SourceNames.contains(value)) paint.follows = SourceNames.at(value);
        else return false;
        return true;
    });
    const std::vector<std::string> patterns = PatternNames();
    if (std::islower(uint8_t(paint.pattern[0])) && paint.pattern != "view" && !std::ranges::count(patterns, paint.pattern)) line.Fail("there is no pattern \"" + paint.pattern + "\"");
    paintOf_[line.words[1]] = &paint;
}

// Reads the options that place a shape, such as "at x,y,z" or "copies n". Returns a matrix for each copy, also for the mirrored ones.
std::vector<Matrix> RoomReader::PlacesOf(const Line& line, size_t from) {
    Vector3 at, turn, step, size(1, 1, 1);
    int copies = 1;
    float loose = 0;
    bool isMirrored = false;
    EachOption(line, from, [&](const std::string& option, const std::string& value) {
        if (option == "at") at = ParseVector(line, value);
        else if (option == "turn") turn = value.find(',') == value.npos ? Vector3(0, float(ParseNumber(line, value)), 0) : ParseVector(line, value);
        else if (option == "size") size = value.find(',') == value.npos ? Vector3(1, 1, 1) * float(ParseNumber(line, value)) : ParseVector(line, value);
        else if (option == "copies") copies = ParseCount(line, value);
        else if (option == "step") step = ParseVector(line, value);
        else if (option == "loose") loose = float(ParseNumber(line, value));  // the largest random turn about the up axis, in degrees
        else if (option == "mirror" && value == "x") isMirrored = true;
        else return false;
        return true;
    });
    std::vector<Matrix> places;
    for (int i = 0; i < copies; ++i) {
        const Vector3 tilt(0, loose ? chance_(-loose, loose) : 0, 0);
        const Matrix place = Maths::Transform(at + step * float(i), Maths::Euler(turn + tilt), size);
        places.push_back(place);
        if (isMirrored) places.push_back(Maths::Scaling({-1, 1, 1}) * place);
    }
    return places;
}

// ---- shapes ----

bool RoomReader::AddShape(Form& form, const Line& line, size_t& rest, const Names& names) {
    const std::string& what = line.words[0];
    const auto paint = [&](size_t word) -> const Paint& { return PaintOf(line, line.Word(word, "the paint"), names); };
    const auto numbers = [&](size_t word, size_t least) {
        std::vector<float> n = ParseNumbers(line, line.Word(word, "its measures"));
        if (n.size() < least) line.Fail("\"" + line.words[word] + "\" should be " + std::to_string(least) + " numbers");
        return n;
    };
    const auto pointsOf = [&](size_t word) {
        std::vector<Vector3> points;
        for (const std::string& point : Strings::Split(line.Word(word, "its points"), "/")) points.push_back(ParseVector(line, point));
        return points;
    };
    rest = 3;
    if (what == "box") {  // w,h,d[,round]
        const auto n = numbers(2, 3);
        AddBox(form, paint(1), {n[0], n[1], n[2]}, n.size() > 3 ? n[3] : std::min({n[0], n[1], n[2]}) * 0.08f);
    } else if (what == "turned") {  // r,h/r,h/...
        std::vector<Vector2> rings;
        for (const std::string& ring : Strings::Split(line.Word(2, "its rings"), "/")) {
            const auto n = ParseNumbers(line, ring);
            if (n.size() != 2) line.Fail("a ring needs RADIUS,HEIGHT");
            rings.push_back({n[0], n[1]});
        }
        float widest = 0;
        for (const Vector2 ring : rings) widest = std::max(widest, ring.x);
        AddTurned(form, paint(1), rings, widest > 0.25f ? 28 : widest > 0.12f ? 18 : widest > 0.04f ? 12 : 8);
    } else if (what == "pipe" || what == "bent") {  // radius x,y,z/x,y,z/...
        const std::vector<Vector3> points = pointsOf(3);
        const float radius = numbers(2, 1)[0];
        AddPipe(form, paint(1), points, radius, radius > 0.03f ? 10 : radius > 0.012f ? 7 : radius > 0.006f ? 5 : 3, what == "bent");
        rest = 4;
    } else if (what == "sheet" || what == "strip") {  // x,y,z/x,y,z/... x,y,z/x,y,z/...
        AddSheet(form, paint(1), pointsOf(2), pointsOf(3), what == "sheet" ? 0.12f : 0);
        rest = 4;
    } else if (what == "pillow") {  // w,h,d[,puff]
        const auto n = numbers(2, 3);
        AddPillow(form, paint(1), {n[0], n[1], n[2]}, n.size() > 3 ? n[3] : 0.6f);
    } else if (what == "cloth") {  // w,h,folds,depth
        const auto n = numbers(2, 4);
        AddCloth(form, paint(1), {n[0], n[1]}, n[2], n[3]);
    } else if (what == "blob") {
        const auto n = numbers(2, 3);
        const float widest = std::max({n[0], n[1], n[2]});
        AddBlob(form, paint(1), {n[0], n[1], n[2]}, widest > 0.2f ? 18 : widest > 0.09f ? 12 : widest > 0.04f ? 8 : 6);
    } else if (what == "plate") {  // w,d: lies flat
        const auto n = numbers(2, 2);
        AddPlate(form, paint(1), n[0], n[1]);
    } else if (what == "picture") {  // w,h left,bottom,width,height: the part of the paint's picture, in sixteenths
        const auto n = numbers(2, 2), cell = numbers(3, 4);
        AddCard(form, paint(1), {n[0], n[1]}, {cell[0] / 16, cell[1] / 16, (cell[0] + cell[2]) / 16, (cell[1] + cell[3]) / 16});
        rest = 4;
    } else if (what == "disc") {  // radius left,bottom,width,height
        const auto cell = numbers(3, 4);
        AddDisc(form, paint(1), numbers(2, 1)[0], {cell[0] / 16, cell[1] / 16, (cell[0] + cell[2]) / 16, (cell[1] + cell[3]) / 16});
        rest = 4;
    } else if (what == "prism") {  // depth x,y/x,y/...
        std::vector<Vector2> outline;
        for (const std::string& point : Strings::Split(line.Word(3, "its outline"), "/")) {
            const auto n = ParseNumbers(line, point);
            if (n.size() != 2) line.Fail("a point needs x,y");
            outline.push_back({n[0], n[1]});
        }
        AddPrism(form, paint(1), outline, numbers(2, 1)[0]);
        rest = 4;
    } else if (what == "books") {  // paint,paint,... w,h,d
        std::vector<const Paint*> covers;
        for (const std::string& name : Strings::Split(line.Word(1, "their paints"), ",")) covers.push_back(&PaintOf(line, name, names));
        const auto n = numbers(2, 3);
        AddBooks(form, [&](float part) -> const Paint& { return *covers[std::min(size_t(part * float(covers.size())), covers.size() - 1)]; }, {n[0], n[1], n[2]}, chance_);
    } else if (what == "plant") {  // KIND LEAVES OTHER w,h,count: LEAVES and OTHER are paints
        const auto n = numbers(4, 3);
        if (!AddPlant(form, line.Word(1, "its kind"), paint(2), paint(3), {n[0], n[1]}, int(n[2]), chance_)) line.Fail("there is no plant \"" + line.words[1] + "\"");
        rest = 5;
    } else return false;
    return true;
}

Form RoomReader::Build(const Line& line, const std::string& part, const Names& names) {
    const auto found = parts_.find(part);
    if (found == parts_.end()) line.Fail("there is no part \"" + part + "\"");
    Form form;
    for (const Line& own : found->second) AddLine(form, own, names);
    return form;
}

// Adds a shape or a part, with its paints and places. "wood=dark" uses the paint "dark" where the part names "wood".
void RoomReader::AddLine(Form& form, const Line& whole, const Names& outer) {
    Line line = whole;
    Names names = outer;
    std::erase_if(line.words, [&](const std::string& word) {
        const size_t sign = word.find('=');
        if (sign == word.npos) return false;
        const std::string to = word.substr(sign + 1);
        const auto known = outer.find(to);
        names[word.substr(0, sign)] = known == outer.end() ? to : known->second;
        return true;
    });
    Form one;
    size_t rest = 2;
    if (line.Word(0, "the shape") == "use") one = Build(line, line.Word(1, "the part"), names);
    else if (!AddShape(one, line, rest, names)) line.Fail("\"" + line.words[0] + "\" is unknown here");
    for (const Matrix& place : PlacesOf(line, rest)) form.Append(one, place);
}

// ---- the room itself ----

// side back|left|right|front|floor|ceiling PAINT [from,to]: from and to are heights.
void RoomReader::ReadSide(const Line& line) {
    const std::string& side = line.Word(1, "which one");
    const Paint& paint = PaintOf(line, line.Word(2, "its paint"), {});
    const std::vector<float> n = line.words.size() > 3 ? ParseNumbers(line, line.words[3]) : std::vector<float>{0, size_.y};
    const float x = size_.x / 2, z = size_.z / 2, low = n[0], high = n.size() > 1 ? n[1] : size_.y;
    Plane plane;
    const auto put = [&](Vector3 corner, Vector3 across, Vector3 up, float width, float height) {
        plane = {corner, across, up, width, height, &paint, {{0, 0, width, height}}};
    };
    // Seen from inside the room, `across` points to the right along a wall.
    if (side == "back") put({-x, low, z}, {1, 0, 0}, {0, 1, 0}, size_.x, high - low);
    else if (side == "front") put({x, low, -z}, {-1, 0, 0}, {0, 1, 0}, size_.x, high - low);
    else if (side == "left") put({-x, low, -z}, {0, 0, 1}, {0, 1, 0}, size_.z, high - low);
    else if (side == "right") put({x, low, z}, {0, 0, -1}, {0, 1, 0}, size_.z, high - low);
    else if (side == "floor") put({-x, 0, -z}, {1, 0, 0}, {0, 0, 1}, size_.x, size_.z);
    else if (side == "ceiling") put({-x, size_.y, z}, {1, 0, 0}, {0, 0, -1}, size_.x, size_.z);
    else line.Fail("\"" + side + "\" is not a side of a room");
    const Vector3 inside = Vector3(0, size_.y / 2, 0) - plane.At(plane.width / 2, plane.height / 2);
    if (Maths::Dot(plane.Normal(), inside) < 0) line.Fail("this side faces outwards");
    walls_.push_back({side, plane});
}

// window SIDE middle,sill,width,height [light s]: an opening, through which the sky shines with strength s.
void RoomReader::ReadWindow(const Line& line) {
    const std::string& side = line.Word(1, "in which wall");
    const auto n = ParseNumbers(line, line.Word(2, "middle, sill, width and height"));
    if (n.size() != 4) line.Fail("a window needs MIDDLE,SILL,WIDTH,HEIGHT");
    float strength = 1;
    EachOption(line, 3, [&](const std::string& option, const std::string& value) {
        if (option != "light") return false;
        strength = float(ParseNumber(line, value));
        return true;
    });
    const bool isSide = side == "left" || side == "right";
    bool isFound = false;
    for (Wall& wall : walls_) {
        if (wall.side != side) continue;
        isFound = true;
        Plane& plane = wall.plane;
        // Converts from the room's coordinates to the wall's.
        const float start = isSide ? plane.corner.z : plane.corner.x, sign = isSide ? plane.across.z : plane.across.x;
        const float middle = (n[0] - start) * sign, low = n[1] - plane.corner.y;
        plane.Cut({middle - n[2] / 2, low, middle + n[2] / 2, low + n[3]});
    }
    if (!isFound) line.Fail("the window's wall must be defined before it");
    const Plane& plane = std::ranges::find(walls_, side, &Wall::side)->plane;
    const Vector3 middle = isSide ? Vector3(plane.corner.x, n[1] + n[3] / 2, n[0]) : Vector3(n[0], n[1] + n[3] / 2, plane.corner.z);
    if (strength > 0) room.sources.openings.push_back({Sky, middle, plane.across * (n[2] / 2), plane.up * (n[3] / 2), strength});
}

// light day sky #DDEEFF,3 sun #FFEECC,4 ceiling #FFEECC,0.3 lamps #FFDDAA,0.5 idols #808080 view NAME
void RoomReader::ReadLighting(const Line& line) {
    Lighting& lighting = room.lightings.emplace_back(line);
    lighting.name = line.Word(1, "the time of day");
    EachOption(line, 2, [&](const std::string& option, const std::string& value) {
        if (option == "view") return lighting.view = value, true;
        if (option == "idols") return lighting.idols = ParseColor(line, value), true;
        const auto source = SourceNames.find(option);
        const auto parts = Strings::Split(value, ",");
        if (source == SourceNames.end() || parts.size() != 2) return false;
        const Color color = ParseColor(line, parts[0]);
        const float strength = float(ParseNumber(line, parts[1]));
        // Converts the sRGB colour to linear light, which can be added up.
        const auto even = [&](float v) { return std::pow(v, 2.2f) * strength; };
        lighting.strengths[size_t(source->second)] = {even(color.r), even(color.g), even(color.b)};
        return true;
    });
}

// piece NAME PART [tag T] ...: a part that is an object of its own in the scene. thing NAME PART ...: a part that gets a bundle of its own.
void RoomReader::ReadPiece(const Line& line) {
    Piece& piece = room.pieces.emplace_back();
    piece.isApart = line.words[0] == "thing";
    piece.name = line.Word(1, "its name");
    Line rest = line;
    rest.words.clear();
    Names names;
    for (size_t i = 3; i < line.words.size(); ++i) {
        const std::string& word = line.words[i];
        if (const size_t sign = word.find('='); sign != word.npos) names[word.substr(0, sign)] = word.substr(sign + 1);
        else if (word == "tag" && i + 1 < line.words.size()) piece.tag = line.words[++i];
        else rest.words.push_back(word);
    }
    piece.form = Build(line, line.Word(2, "its part"), names);
    piece.place = PlacesOf(rest, 0)[0];
}

// item NAME PART JOINT x,y,z up x,y,z front x,y,z: up and front are the directions of its upper side and its front in the joint's space.
// "tips x,y,z" gives it a motion, "tip", that turns it by these angles and back.
void RoomReader::ReadItem(const Line& line) {
    Item& item = room.items.emplace_back();
    item.name = line.Word(1, "its name");
    item.form = Build(line, line.Word(2, "its part"), {});
    item.joint = line.Word(3, "where it hangs");
    item.at = ParseVector(line, line.Word(4, "where its middle is"));
    EachOption(line, 5, [&](const std::string& option, const std::string& value) {
        if (option == "up") item.up = ParseVector(line, value);
        else if (option == "front") item.front = ParseVector(line, value);
        else if (option == "tips") item.tips = ParseVector(line, value);
        else return false;
        return true;
    });
}

// lamp SOURCE x,y,z strength [radius]
void RoomReader::ReadLamp(const Line& line) {
    room.sources.bulbs.push_back({SourceOf(line, 1), ParseVector(line, line.Word(2, "its place")), line.words.size() > 4 ? float(line.Number(4, "its radius")) : 0.12f, float(line.Number(3, "its strength"))});
}

// panel SOURCE x,y,z w,h strength [x,y,z]: the last are its angles; without them it shines down
void RoomReader::ReadPanel(const Line& line) {
    const auto n = ParseNumbers(line, line.Word(3, "width and height"));
    if (n.size() != 2) line.Fail("a panel needs WIDTH,HEIGHT");
    const Quaternion turn = Maths::Euler(line.words.size() > 5 ? ParseVector(line, line.words[5]) : Vector3(90, 0, 0));
    room.sources.openings.push_back({SourceOf(line, 1), ParseVector(line, line.words[2]), turn * Vector3(-n[0] / 2, 0, 0), turn * Vector3(0, n[1] / 2, 0), float(line.Number(4, "its strength"))});
}

// backdrop NAME LIGHT CAMERA [sharp]
void RoomReader::ReadBackdrop(const Line& line) {
    const Camera camera = ReadCamera(line, 3);
    const auto lighting = std::ranges::find(room.lightings, line.words[2], &Lighting::name);
    if (lighting == room.lightings.end()) line.Fail("there is no light \"" + line.words[2] + "\" above");
    const bool isSharp = line.words.size() > 6;
    if (isSharp && line.words[6] != "sharp") line.Fail("\"" + line.words[6] + "\" is unknown here");
    room.backdrops.push_back({line.words[1], *lighting, camera, isSharp});
}

void RoomReader::Read(const std::string& path) {
    std::vector<Line>* part = nullptr;
    EachLine(path, [&](const Line& line) {
        const std::string& what = line.words[0];
        if (line.isIndented && part) {
            part->push_back(line);
            return;
        }
        part = nullptr;
        if (what == "include") Read(path.substr(0, path.rfind('/') + 1) + line.Word(1, "the file"));
        else if (what == "part") part = &(parts_[line.Word(1, "its name")] = {});
        else if (what == "paint") ReadPaint(line);
        else if (what == "size") size_ = ParseVector(line, line.Word(1, "width, height and depth"));
        else if (what == "side") ReadSide(line);
        else if (what == "window") ReadWindow(line);
        else if (what == "light") ReadLighting(line);
        else if (what == "dome") room.sources.dome = float(line.Number(1, "how strongly it shines"));
        else if (what == "sun") room.sources.toSun = ParseVector(line, line.Word(1, "where it stands"));
        else if (what == "lamp") ReadLamp(line);
        else if (what == "panel") ReadPanel(line);
        else if (what == "camera") room.camera = ReadCamera(line, 1);
        else if (what == "still") room.stills.push_back({line.Word(1, "its name"), ReadCamera(line, 2)});
        else if (what == "backdrop") ReadBackdrop(line);
        else if (what == "mirror") room.mirror = float(line.Number(1, "its z"));
        else if (what == "animator") room.animator = line.Word(1, "the controller");
        else if (what == "point") room.points.push_back(ReadPoint(line));
        else if (what == "way") room.ways.push_back(ReadWay(line, room.points));
        else if (what == "piece" || what == "thing") ReadPiece(line);
        else if (what == "item") ReadItem(line);
        else if (what == "unseen") {
            Line shape = line;
            shape.words.erase(shape.words.begin());
            AddLine(room.unseen, shape, {});
        } else {
            AddLine(room.form, line, {});
        }
    });
}

}  // namespace

Room ReadRoom(const std::string& path) {
    Room room = std::move(RoomReader(path).room);
    if (room.lightings.empty()) throw std::runtime_error(path + ": a room needs a light for the day");
    if (!room.backdrops.empty()) return room;  // its lights have any names, and nobody walks there
    for (const Lighting& one : room.lightings)
        if (one.name != "day" && one.name != "evening" && one.name != "night") one.line.Fail("a light must be \"day\", \"evening\" or \"night\", except where there is a backdrop");
    CheckWays(room.points, room.ways, WithPieces(room.form, room).faces);
    return room;
}

Form WithPieces(Form form, const Room& room) {
    for (const Piece& piece : room.pieces)
        if (!piece.isApart) form.Append(piece.form, piece.place);
    return form;
}

Light LightIn(const Room& room, const Fineness& fineness) {
    Form form = room.form;
    form.Append(room.unseen, Maths::Translation({}));
    return Light(WithPieces(std::move(form), room), room.sources, fineness);
}

}  // namespace tools::rooms
