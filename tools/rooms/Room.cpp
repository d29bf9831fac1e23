/*
 * Turns a room's text, with the files that it includes, into one Room value. The reader does all
 * its work while it is constructed: the first word of a line selects a method, which appends to a
 * list of the room or sets one of its values, and words that no method claims are taken as shapes.
 * Lines build on earlier ones, so their order counts: a size comes before the sides that use it,
 * sides before windows, points before ways and lights before backdrops. Rules that concern the
 * room as a whole are checked last.
 */
#include "tools/rooms/Room.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <set>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/shapes/ShapeReader.h"
#include "tools/shared/ReadText.h"

namespace tools::rooms {
namespace {

// Sources, the number of lights, has no word here, so a text can't name it.
const std::map<std::string_view, Source> SourceNames{{"sky", Sky}, {"sun", Sun}, {"ceiling", Ceiling}, {"lamps", Lamps}};

// From word `from` on: its place, the point that it looks at, its field of view.
Camera ReadCamera(const TextLine& line, size_t from) {
    // The caller says where the three words begin: at 1 for "camera", at 2 for stills and tiles,
    // at 3 for backdrops. The camera's tilt can't be written in a text and keeps its default of 0.
    const Vector3 at = ParseVector(line, line.Word(from, "its place")), look = ParseVector(line, line.Word(from + 1, "where it looks"));
    return {at, look, float(line.Number(from + 2, "its field of view", 1))};
}

// text: "COLOUR,STRENGTH"
Vector3 ReadLight(const TextLine& line, const std::string& text) {
    const std::vector<std::string> parts = Strings::Split(text, ",");
    if (parts.size() != 2) line.Fail("write a light as COLOUR,STRENGTH");
    const Color color = ParseColor(line, parts[0]);
    const auto strength = float(ParseNumber(line, parts[1]));
    // The strength multiplies after the conversion, so doubling it doubles the light. For example,
    // a component of 0.5 with strength 2 becomes 0.218 * 2 = 0.435.
    const auto linear = [&](float v) { return std::pow(v, 2.2f) * strength; };  // sRGB colours can't be added up
    return {linear(color.r), linear(color.g), linear(color.b)};
}

// The name that a line gives. Copied lines often keep the name of another.
template <class T>
std::string NewName(const TextLine& line, const std::vector<T>& others) {
    // Some callers have already appended the new element to `others`. Its name is still empty at
    // that time, so it isn't mistaken for a second one.
    const std::string& name = line.Word(1, "its name");
    if (std::ranges::count(others, name, &T::name)) line.Fail("there are two with the name \"" + name + "\"");
    return name;
}

// The folder `content`, in which a room's text lies.
std::string ContentAbove(const std::filesystem::path& text) {
    // Climbs from the text's folder and takes the nearest one that contains places/far. The root
    // is its own parent, which ends the loop; then the text's own folder must do.
    for (auto folder = std::filesystem::absolute(text).parent_path(); folder != folder.parent_path(); folder = folder.parent_path())
        if (std::filesystem::exists(folder / "places/far")) return std::filesystem::proximate(folder);
    return text.parent_path();
}

class RoomReader {
public:
    RoomReader(const std::string& path, bool isCoarse) : shapes_(2654435762, isCoarse) {
        const std::filesystem::path file(path);
        // The name and the content folder are set before Read, because the lines are checked
        // against both: a backdrop's name must begin with the room's, and drawings are looked for
        // below the content folder.
        room.name = file.stem();
        room.content = ContentAbove(file);
        Read(path);
        // The planes are copied only after the last line, since any window line may still cut a
        // wall. A copy made in ReadSide would keep its wall whole.
        for (const Wall& wall : walls_) room.form.planes.push_back(wall.plane);
    }

    Room room;

private:
    struct Wall {
        std::string side;
        Plane plane;
    };

    void CheckDrawing(const TextLine& line, const std::string& name) {
        // `name` is relative to the content folder and has no ending. A missing drawing is
        // reported here, with the line that asks for it, and not later when it is to be drawn.
        const std::string file = (std::filesystem::path(room.content) / (name + ".svg")).lexically_normal();
        if (!Files::Exists(file)) line.Fail("there is no drawing " + file);
    }

    void ReadPaint(const TextLine& line) {
        // The paint's place in room.paints is what the shape reader is given below, so paints must
        // stay in the order in which they were read.
        Paint& paint = room.paints.emplace_back();
        paint.color = ParseColor(line, line.Word(2, "its colour"));
        std::string light;
        ReadOptions(line, 3,
                    {{"pattern", &paint.pattern},
                     {"tiles", &paint.tiles},
                     {"gloss", &paint.gloss},
                     {"glow", &paint.glow},
                     {"leaf", &paint.isLeaf},
                     {"follows", &light}});
        // Without this option `follows` remains Sources, which stands for a constant glow.
        if (!light.empty()) paint.follows = FindNamed(SourceNames, "light", light);
        // Texture coordinates are divided by this value, so it must not come near 0.
        if (paint.tiles < 0.01f) line.Fail("\"tiles\" is 0.01 at least");
        const std::string& pattern = paint.pattern;
        // "view" passes both checks, because the picture outside is named by each light and
        // checked there. Of the others, "Rug" needs the drawing Rooms/Rug.svg, while "rug" must be
        // a known pattern.
        if (paint.IsPicture() && !paint.IsView()) CheckDrawing(line, "Rooms/" + pattern);
        else if (!pattern.empty() && !paint.IsView() && !IsPattern(pattern)) line.Fail("there is no pattern \"" + pattern + "\"");
        shapes_.AddPaint(line, room.paints.size() - 1);
    }

    void ReadSide(const TextLine& line) {
        const std::string& side = line.Word(1, "which one");
        const int paint = shapes_.PaintOf(line.Word(2, "its paint"));
        const std::vector<float> heights = line.words.size() > 3 ? ParseNumbers(line, line.words[3]) : std::vector<float>{0, size_.y};
        if (heights.size() != 2) line.Fail("write its lowest and highest point as LOW,HIGH");
        // The room's middle is at x = 0 and z = 0, and its floor at y = 0. With the size 7,3,6 the
        // walls are at x = -3.5 and 3.5 and at z = -3 and 3. A later "size" line doesn't move
        // sides that have been read. LOW and HIGH shape only walls: "0,1" and "1,3" make two parts
        // of one wall, which can have different paints.
        const float x = size_.x / 2, y = size_.y, z = size_.z / 2, low = heights[0], height = heights[1] - low;
        const std::map<std::string_view, Plane> sides{
            // seen from inside the room, `across` points to the right along a wall
            {"back", {{-x, low, z}, {1, 0, 0}, {0, 1, 0}, size_.x, height}},  {"front", {{x, low, -z}, {-1, 0, 0}, {0, 1, 0}, size_.x, height}},
            {"left", {{-x, low, -z}, {0, 0, 1}, {0, 1, 0}, size_.z, height}}, {"right", {{x, low, z}, {0, 0, -1}, {0, 1, 0}, size_.z, height}},
            {"floor", {{-x, 0, -z}, {1, 0, 0}, {0, 0, 1}, size_.x, size_.z}}, {"ceiling", {{-x, y, z}, {1, 0, 0}, {0, 0, -1}, size_.x, size_.z}}};
        Plane plane = FindNamed(sides, "side", side);
        // This also refuses heights in the wrong order: "2,1" gives a height of -1.
        if (plane.width <= 0 || plane.height <= 0) line.Fail("a side's height and width are above 0");
        shapes::CheckIsNear(plane.At(plane.width, plane.height));
        plane.paint = paint;
        // A side begins as one part that covers all of it, measured from its corner. Windows
        // divide it later.
        plane.parts = {{0, 0, plane.width, plane.height}};
        walls_.push_back({side, plane});
    }

    void ReadWindow(const TextLine& line) {
        const std::string& side = line.Word(1, "in which wall");
        if (side == "floor" || side == "ceiling") line.Fail("only walls can have windows");
        const std::vector<float> measures = ParseNumbers(line, line.Word(2, "middle, sill, width and height"));
        if (measures.size() != 4) line.Fail("a window needs MIDDLE,SILL,WIDTH,HEIGHT");
        const float sill = measures[1], width = measures[2], height = measures[3];
        float strength = 1;
        ReadOptions(line, 3, {{"light", &strength}});
        const bool isSide = side == "left" || side == "right";
        const Vector3 place = isSide ? Vector3(0, sill, measures[0]) : Vector3(measures[0], sill, 0);  // if the wall went through the room's middle
        // All parts of a wall lie in the same plane and share their directions, so the first can
        // stand for all when the opening is placed.
        const Plane* first = nullptr;  // a wall can have several parts, one above the other
        bool isCut = false;
        for (Wall& wall : walls_) {
            if (wall.side != side) continue;
            Plane& plane = wall.plane;
            if (!first) first = &plane;
            // Converts the window to the wall's own measures. For MIDDLE 1 and WIDTH 2 in a room
            // of 7,3,6, the left wall begins at z = -3 and runs toward +z, so the middle is at 4
            // and the hole goes from 3 to 5. The right wall begins at z = 3 and runs the other
            // way: the middle is at 2, the hole from 1 to 3.
            const float middle = Maths::Dot(place - plane.corner, plane.across), low = sill - plane.corner.y;
            // There is no early exit, as a window may reach across several parts of the wall, and
            // each must be cut.
            isCut |= plane.Cut({middle - width / 2, low, middle + width / 2, low + height});
        }
        if (!isCut) line.Fail("no wall above has room for this window");
        // A cut means that a wall has matched, so `first` isn't null from here on.
        const Vector3 middle(isSide ? first->corner.x : place.x, sill + height / 2, isSide ? place.z : first->corner.z);
        // An opening's vectors go from its middle to its edges, hence the halves. With the
        // strength 0 the hole is cut, but no light comes from it.
        if (strength > 0) room.openings.push_back({Sky, middle, first->across * (width / 2), first->up * (height / 2), strength});
    }

    void ReadLighting(const TextLine& line) {
        Lighting& lighting = room.lightings.emplace_back(line);
        lighting.name = NewName(line, room.lightings);
        Options options{{"view", &lighting.view}, {"idols", &lighting.idols}};
        // Each source's name becomes an option that writes into its own element of `strengths`.
        // Sources that the line doesn't mention keep their initial value.
        for (const auto& [name, source] : SourceNames)
            options[name] = [&line, &light = lighting.strengths[source]](const std::string& value) { light = ReadLight(line, value); };
        ReadOptions(line, 2, options);
        const std::string& view = lighting.view;
        // The prefix selects the folder and is cut off: "View_Sea" is backgrounds/views/Sea.svg,
        // and "hills" is places/far/hills.svg.
        if (!view.empty()) CheckDrawing(line, view.starts_with("View_") ? "backgrounds/views/" + view.substr(5) : "places/far/" + view);
    }

    void ReadPiece(const TextLine& line) {
        Piece& piece = room.pieces.emplace_back();
        piece.isApart = line.words[0] == "thing";
        piece.name = NewName(line, room.pieces);
        TextLine rest = line;
        const PaintNames names = TakeNames(rest);
        piece.form = shapes_.MakePart(rest, rest.Word(2, "its part"), names);
        const std::vector<Matrix> places = shapes_.PlacesOf(rest, 3, {{"tag", &piece.tag}});
        if (places.size() > 1) line.Fail("this is one object, which can't have copies");
        piece.place = places[0];
    }

    void ReadItem(const TextLine& line) {
        Item& item = room.items.emplace_back();
        item.name = NewName(line, room.items);
        item.form = shapes_.MakePart(line, line.Word(2, "its part"));
        item.joint = line.Word(3, "where it hangs");
        item.at = ParseVector(line, line.Word(4, "where its middle is"));
        ReadOptions(line, 5, {{"up", &item.up}, {"front", &item.front}, {"tips", &item.tips}});
    }

    void ReadLamp(const TextLine& line) {
        const Source source = FindNamed(SourceNames, "light", line.Word(1, "its light"));
        // The radius is optional and therefore comes last, after the strength.
        const float radius = line.words.size() > 4 ? float(line.Number(4, "its radius")) : 0.12f;
        room.bulbs.push_back({source, ParseVector(line, line.Word(2, "its place")), radius, float(line.Number(3, "its strength"))});
    }

    void ReadBeam(const TextLine& line) {
        const Vector3 from = ParseVector(line, line.Word(2, "where it begins")), to = ParseVector(line, line.Word(3, "where it ends"));
        const float radius = float(line.Number(4, "its radius at the end")), strength = float(line.Number(5, "its strength"));
        if (radius < 0.01f) line.Fail("a beam's radius is 0.01 at least");
        room.beams.push_back({ParseColor(line, line.Word(1, "its colour")), from, to, radius, strength});
    }

    void ReadAir(const TextLine& line) {
        if (room.air) line.Fail("there is a line \"air\" already; write all in one");
        Air& air = room.air.emplace();
        // A function instead of a variable, so that `dusk` stays empty unless the line gives a
        // colour.
        const auto readDusk = [&](const std::string& color) { air.dusk = ParseColor(line, color); };
        ReadOptions(line, 1, {{"wind", &air.wind}, {"near", &air.near}, {"ground", &air.isGround}, {"dusk", readDusk}});
    }

    void ReadPanel(const TextLine& line) {
        const auto n = ParseNumbers(line, line.Word(3, "width and height"));
        if (n.size() != 2) line.Fail("a panel needs WIDTH,HEIGHT");
        // Without a turn, the 90 degrees around x lay the panel flat, so that it shines down like
        // a ceiling lamp. With 0,0,0 it would stand upright and shine toward +z.
        const Quaternion turn = Maths::Euler(line.words.size() > 5 ? ParseVector(line, line.words[5]) : Vector3(90, 0, 0));
        const Vector3 middle = ParseVector(line, line.words[2]), across = turn * Vector3(-n[0] / 2, 0, 0), up = turn * Vector3(0, n[1] / 2, 0);
        room.openings.push_back({FindNamed(SourceNames, "light", line.words[1]), middle, across, up, float(line.Number(4, "its strength"))});
    }

    void ReadBackdrop(const TextLine& line) {
        // The camera is read first because it needs words 3 to 5; after that, words 1 and 2 surely
        // exist and can be used directly.
        const Camera camera = ReadCamera(line, 3);
        if (!line.words[1].starts_with(room.name)) line.Fail("the names of this place's backdrops must begin with \"" + room.name + "\"");
        const auto lighting = std::ranges::find(room.lightings, line.words[2], &Lighting::name);
        if (lighting == room.lightings.end()) line.Fail("there is no light \"" + line.words[2] + "\" above");
        const bool isSharp = line.words.size() > 6;
        if (isSharp && line.words[6] != "sharp") line.Fail("\"" + line.words[6] + "\" is unknown here");
        // The backdrop gets a copy of the light's values, not a reference into the room's list.
        room.backdrops.push_back({NewName(line, room.backdrops), *lighting, camera, isSharp});
    }

    void Read(const std::string& path) {
        // The path is noted before its lines are read, so files that include each other don't
        // loop.
        if (!read_.insert(path).second) return;  // it has been included already
        EachLine(path, [&](const TextLine& line) {
            const std::string& what = line.words[0];
            // The numbers count the first word and the optional ones: "side" may have 4 words,
            // though ReadSide does without the last.
            CheckLength(line, {{"part", 2},
                               {"include", 2},
                               {"size", 2},
                               {"side", 4},
                               {"dome", 2},
                               {"sun", 2},
                               {"lamp", 5},
                               {"beam", 6},
                               {"panel", 6},
                               {"camera", 4},
                               {"still", 5},
                               {"tile", 5},
                               {"backdrop", 7},
                               {"mirror", 2},
                               {"animator", 2}});
            if (shapes_.ReadPart(line)) return;
            // The path is relative to the file that contains this line. The included lines share
            // all state with the rest: they see its paints and its size, and what they add
            // remains.
            if (what == "include") Read((std::filesystem::path(path).parent_path() / line.Word(1, "the file")).lexically_normal());
            else if (what == "paint") ReadPaint(line);
            else if (what == "size") size_ = ParseVector(line, line.Word(1, "width, height and depth"));
            else if (what == "side") ReadSide(line);
            else if (what == "window") ReadWindow(line);
            else if (what == "light") ReadLighting(line);
            else if (what == "dome") room.dome = float(line.Number(1, "how strongly it shines"));
            else if (what == "sun") room.toSun = Maths::Normalize(ParseVector(line, line.Word(1, "where it stands")));
            else if (what == "lamp") ReadLamp(line);
            else if (what == "beam") ReadBeam(line);
            else if (what == "air") ReadAir(line);
            else if (what == "panel") ReadPanel(line);
            else if (what == "camera") room.camera = ReadCamera(line, 1);
            else if (what == "still" || what == "tile") room.stills.push_back({NewName(line, room.stills), ReadCamera(line, 2), what == "tile"});
            else if (what == "backdrop") ReadBackdrop(line);
            else if (what == "mirror") room.mirror = float(line.Number(1, "its z"));
            else if (what == "animator") room.animator = line.Word(1, "the controller");
            else if (what == "point") room.points.push_back(ReadPoint(line, NewName(line, room.points)));
            else if (what == "way") room.ways.push_back(ReadWay(line, room.points));
            else if (what == "piece" || what == "thing") ReadPiece(line);
            else if (what == "item") ReadItem(line);
            else if (what == "unseen") shapes_.Add(room.unseen, line.From(1));
            else {
                shapes_.Add(room.form, line);
                // This is checked after each such line, so that the error names the one that has
                // brought the halo.
                if (!room.form.halos.empty()) line.Fail("only stages have halos");
            }
        });
    }

    std::set<std::string> read_;
    shapes::ShapeReader shapes_;
    std::vector<Wall> walls_;
    Vector3 size_{7, 3, 6};
};

}  // namespace

Room ReadRoom(const std::string& path, bool isForCards) {
    Room room = std::move(RoomReader(path, isForCards).room);
    // Places for cards skip all the rules below, including the one about the names of lights.
    if (isForCards) return room;
    if (!room.beams.empty() || room.air) throw std::runtime_error(path + ": only the places of cards have beams and air");
    if (!room.backdrops.empty()) return room;  // its lights have any names, and nobody walks there
    // Only "day" is required here; "evening" and "night" may be missing.
    if (!std::ranges::count(room.lightings, "day", &Lighting::name))
        throw std::runtime_error(path + ": a room needs a light \"day\", and a story's place a backdrop");
    for (const Lighting& one : room.lightings)
        if (one.name != "day" && one.name != "evening" && one.name != "night")
            one.line.Fail("a light must be \"day\", \"evening\" or \"night\", except where there is a backdrop");
    CheckWays(room);
    return room;
}

Form Room::WithPieces(Form form) const {
    // `form` is a copy, so the caller's own form stays as it is.
    for (const Piece& piece : pieces)
        if (!piece.isApart) form.Append(piece.form, piece.place);
    return form;
}

}  // namespace tools::rooms
