/*
 * Turns a stage's text file into a Stage. StageReader passes each line on by its first word, and
 * the functions behind it fill the stage's lists, helped by one ShapeReader that serves the whole
 * file. Only after the last line are scenery and deck flattened, faces that play a picture moved
 * to the panels, a lack of deck, screen or seats reported and the seats sorted. ReadStage then
 * hands the result over.
 */
#include "tools/stages/Stage.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/shapes/ShapeReader.h"
#include "tools/shared/BuildRecord.h"
#include "tools/shared/ReadText.h"

namespace tools::stages {

// The groups that a "lamps" line can name, each with the source its light belongs to. Groups may
// share a source: "back" and "rise" both have Back.
const std::map<std::string, LampGroup> LampGroups{
    {"back", {"lt_spot_01", Back}},   {"sides", {"lt_spot_02", Sides}}, {"rise", {"lt_spot_03", Back}},
    {"search", {"lt_search", Sides}}, {"gobo", {"lt_gobo", Floor}},
};

// The options point into `shares`, so it must stay in place until they have been read.
Options SharesOf(Shares& shares) {
    return {{"screen", &shares[Screen]}, {"back", &shares[Back]}, {"sides", &shares[Sides]}, {"floor", &shares[Floor]}};
}

namespace {

// Raises an error if content/Bundles lacks a file that the stage uses.
void MustExist(const TextLine& line, const std::string& part, const char* ending) {
    const std::filesystem::path bundles = std::filesystem::path(line.file).parent_path() / "../Bundles";
    const std::string file = bundles / (part + ending);
    if (!Files::Exists(file)) line.Fail("there is no \"" + part + "\"");
    BuildRecord::AddRead(file);  // so that the build checks the stage again when the file is gone
}

Paint ReadPaint(const TextLine& line) {
    Paint paint;
    paint.color = ParseColor(line, line.Word(2, "its colour"));
    Options options = SharesOf(paint.follows);
    // The names of sources are options like the rest, so a paint can follow several sources at
    // once, with a share for each.
    options.merge(Options{{"glow", &paint.glow}, {"soaks", &paint.soaks}, {"leaf", &paint.isLeaf}, {"plays", &paint.plays}, {"times", &paint.times}});
    ReadOptions(line, 3, options);
    if (!paint.plays.empty()) MustExist(line, "stage_parts/" + paint.plays, ".material.json");
    return paint;
}

std::vector<Beam> ReadBeams(const TextLine& line) {
    Beam beam;
    beam.group = line.Word(1, "the group");
    if (!LampGroups.contains(beam.group)) line.Fail("there are no lamps \"" + beam.group + "\"");
    beam.isMoving = beam.group == "search" || beam.group == "gobo";
    beam.at = ParseVector(line, line.Word(2, "its place"));
    beam.aim = ParseVector(line, line.Word(3, "what it aims at"));
    Vector3 step, aimStep;
    int copies = 1;
    std::vector<float> widths{beam.startWidth, beam.endWidth};
    std::string mirror;
    ReadOptions(line, 4,
                {{"long", &beam.length},
                 {"wide", &widths},
                 {"rays", &beam.hasRays},
                 {"copies", &copies},
                 {"step", &step},
                 {"aimstep", &aimStep},
                 {"mirror", &mirror}});
    if (!mirror.empty() && mirror != "x") line.Fail("\"mirror\" can only be x");
    // A single width serves for both ends, as it is the first and the last of the list.
    beam.startWidth = widths[0];
    beam.endWidth = widths.back();
    std::vector<Beam> beams;
    for (int i = 0; i < copies; ++i) {
        beams.push_back(beam);
        // A beam at x 0 would get a twin in its own place, so it stays single. Only the twin is
        // turned over, and the next copy goes on from the original: x 3, step 2 and two copies
        // give 3, -3, 5, -5.
        if (!mirror.empty() && beam.at.x != 0) {
            beams.push_back(beam);
            beams.back().at.x *= -1;
            beams.back().aim.x *= -1;
        }
        beam.at += step;
        beam.aim += aimStep;
    }
    return beams;
}

// Stairs that carry the rows. A rail in front of each row hides the lower end of the people: they have no legs.
void AddStand(shapes::Form& form, int paint, const Seats& seats, int rows) {
    constexpr float Margin = 0.8f, Below = 4;  // how far it reaches beyond the seats on both sides, and below the first row
    constexpr float RailHeight = 0.32f, RailWidth = 0.08f;
    const float half = seats.width / 2 + Margin, depth = seats.depth / float(rows), bottom = seats.at.y - Below;
    // p holds z and y, as in the outline; side is -1 or 1 for the stand's two ends along x.
    const auto at = [&](float side, Vector2 p) { return Vector3(seats.at.x + half * side, p.y, p.x); };
    std::vector<Vector2> outline{{seats.at.z, bottom}};  // seen from the side: z and y
    for (int row = 0; row < rows; ++row) {
        // Each step is as high as an even slope would be in the middle of its row. With a rise of
        // 2 and 4 rows, the steps lie 0.25, 0.75, 1.25 and 1.75 above the first row's place.
        const float front = seats.at.z + depth * float(row), back = front + depth, top = seats.at.y + seats.rise * (float(row) + 0.5f) / float(rows);
        // The rail's front edge, its rear edge, down behind it, and on to the back of the step.
        // The next row starts at that same z, which makes the upright piece between two steps.
        outline.insert(outline.end(), {{front, top + RailHeight}, {front + RailWidth, top + RailHeight}, {front + RailWidth, top}, {back, top}});
        form.Polygon(paint, {at(-1, {back, bottom}), at(-1, {back, top}), at(-1, {front, top}), at(-1, {front, bottom})});
        form.Polygon(paint, {at(1, {front, bottom}), at(1, {front, top}), at(1, {back, top}), at(1, {back, bottom})});
    }
    outline.push_back({seats.at.z + seats.depth, bottom});
    // Each pair of neighbouring points becomes a strip across the whole width: a single row has
    // six points, thus five strips, the last of them the rear wall.
    for (size_t i = 1; i < outline.size(); ++i)
        form.Polygon(paint, {at(-1, outline[i - 1]), at(-1, outline[i]), at(1, outline[i]), at(1, outline[i - 1])});
}

// Those of StageMgr.
constexpr std::string_view TemplateGroups[]{"ltmap_center", "ltmap_floor", "eff_pfall", "eff_lazer", "eff_canon", "eff_burst", "eff_savon"};

Template ReadTemplate(const TextLine& line) {
    Template one{line.Word(1, "the group"), line.Word(2, "its name"), line.Word(3, "the template"), {}, {}, 1};
    // Only the check uses the shortened name: "eff_burst_01" is looked up as "eff_burst". Without
    // "_01", rfind returns npos and substr keeps the whole name.
    const std::string group = one.group.substr(0, one.group.rfind("_01"));
    if (!std::ranges::count(TemplateGroups, group)) line.Fail("there is no group \"" + one.group + "\"");
    MustExist(line, one.use, ".blueprint.json");
    ReadOptions(line, 4, {{"at", &one.at}, {"turn", &one.turn}, {"size", &one.size}});
    return one;
}

class StageReader {
public:
    explicit StageReader(const std::string& path) {
        stage.name = std::filesystem::path(path).stem();
        EachLine(path, [this](const TextLine& line) { Read(line); });
        stage.scenery.Flatten();
        stage.deck.Flatten();
        // The test also copies: a face with a picture goes into that picture's panel before
        // erase_if removes it from the scenery. Otherwise it would be in both.
        std::erase_if(stage.scenery.faces, [this](const shapes::Face& face) {
            const std::string& picture = stage.paints[size_t(face.paint)].plays;
            if (!picture.empty()) stage.panels[picture].push_back(face);
            return !picture.empty();
        });
        if (stage.film.pixels.empty()) stage.film = DrawFilm("rings");
        if (stage.deck.faces.empty() || stage.screen.faces.empty() || stage.seats.empty())
            throw std::runtime_error(path + ": a stage needs a deck, a screen and seats");
        std::ranges::sort(stage.seats, std::greater(), [](const Seats& seats) { return seats.at.z; });  // CyaGen needs the farthest seats first
    }

    Stage stage;

private:
    // ReadPart sees each line first and may keep it; then the first word decides. A word that
    // isn't listed here is taken for a shape of the scenery, so the last branch gets misspelt ones
    // too.
    void Read(const TextLine& line) {
        const std::string& what = line.words[0];
        CheckLength(line, {{"part", 2}, {"air", 3}, {"grain", 2}, {"sheet", 2}});
        if (shapes_.ReadPart(line)) return;
        if (what == "paint") {
            // The paint is stored first, so that its number is the index at which faces find it:
            // the first paint gets 0.
            stage.paints.push_back(ReadPaint(line));
            shapes_.AddPaint(line, stage.paints.size() - 1);
        } else if (what == "air") {
            stage.air = ParseColor(line, line.Word(1, "the light from above"));
            stage.ground = ParseColor(line, line.Word(2, "the light from below"));
        } else if (what == "grain") stage.grain = float(line.Number(1, "the longest edge", 0.2));
        else if (what == "sheet") stage.film = DrawFilm(line.Word(1, "the picture on the screen"));
        else if (what == "sky") AddSky(stage.far, line);
        else if (what == "lights") AddLights(stage.far, line, shapes_.chance);
        else if (what == "ridge") AddRidge(stage.far, line, shapes_.chance);
        else if (what == "screen") ReadScreen(line);
        else if (what == "lamps") std::ranges::copy(ReadBeams(line), std::back_inserter(stage.beams));
        else if (what == "moving") ReadMovingPart(line);
        else if (what == "seats") ReadSeats(line);
        else if (what == "place") stage.templates.push_back(ReadTemplate(line));
        else if (what == "deck") shapes_.Add(stage.deck, line.From(1));
        else shapes_.Add(stage.scenery, line);
    }

    void ReadSeats(const TextLine& line) {
        Seats seats{ParseVector(line, line.Word(1, "where the first row is"))};
        std::string stand;
        ReadOptions(line, 2,
                    {{"wide", &seats.width},
                     {"deep", &seats.depth},
                     {"rise", &seats.rise},
                     {"across", &seats.across},
                     {"along", &seats.along},
                     {"stand", &stand}});
        shapes::CheckIsNear(seats.at + Vector3(seats.width, seats.rise, seats.depth));
        if (seats.across.empty() || seats.along.empty()) line.Fail("write how many seats there are \"across\" and \"along\"");
        // Several counts may stand between commas. Each is checked, then the list is kept with
        // spaces: "12,14" becomes "12 14".
        for (std::string* const counts : {&seats.across, &seats.along}) {
            for (const std::string& count : Strings::Split(*counts, ",")) ParseCount(line, count);
            *counts = Strings::Replace(*counts, ",", " ");
        }
        // With a stand, `along` is read as one count, which gives the number of steps. A rise of
        // up to 1 is allowed without a stand.
        if (!stand.empty()) AddStand(stage.scenery, shapes_.PaintOf(stand), seats, ParseCount(line, seats.along));
        else if (seats.rise > 1) line.Fail("rows that rise need a \"stand\" with a paint, or the audience floats in the air");
        stage.seats.push_back(seats);
    }

    void ReadScreen(const TextLine& line) {
        const bool isFlat = line.Word(1, "its width and height") == "flat";
        // After "flat" the measures stand one word later, and the places begin right behind them
        // in both cases.
        const size_t measures = isFlat ? 2 : 1;
        const std::vector<float> n = ParseNumbers(line, line.Word(measures, "its width and height"));
        if (n.size() < (isFlat ? 2 : 4)) line.Fail(isFlat ? "write it as flat WIDTH,HEIGHT" : "write it as RADIUS,HEIGHT,FROM,TO");
        std::vector<float> share{0, 1, 0, 1};  // the shown part of the picture: left, right, bottom, top
        const std::vector<Matrix> places = shapes_.PlacesOf(line, measures + 1, {{"share", &share}});
        if (share.size() != 4) line.Fail("\"share\" is LEFT,RIGHT,BOTTOM,TOP");
        shapes::Form screen;
        if (isFlat) {
            const float x = n[0] / 2, y = n[1];
            const Vector3 front(0, 0, 1);
            screen.Quad(0, {{x, 0, 0}, front, {1, 0}}, {{x, y, 0}, front, {1, 1}}, {{-x, y, 0}, front, {0, 1}}, {{-x, 0, 0}, front, {0, 0}});
        } else shapes::AddWall(screen, 0, n[0], n[1], {n[2], n[3], 24}, shapes::Side::Inside);
        // The picture's left edge is where x is greatest: on the audience's left.
        for (shapes::Face& face : screen.faces)
            for (shapes::Corner& corner : face.corners) {
                // Turns the picture's direction round before the share is cut out. With share
                // 0,0.5,0,1 a corner with uv.x 1 gets 0 and one with uv.x 0 gets 0.5, so the left
                // half is shown.
                const float across = 1 - corner.uv.x;
                corner.uv = {share[0] + (share[1] - share[0]) * across, share[2] + (share[3] - share[2]) * corner.uv.y};
            }
        for (const Matrix& place : places) stage.screen.Append(screen, place);
    }

    void ReadMovingPart(const TextLine& line) {
        const shapes::Form part = shapes_.MakePart(line, line.Word(1, "the part"));
        MustExist(line, "stage_parts/" + line.Word(2, "how it moves"), ".controller.json");
        for (const Matrix& place : shapes_.PlacesOf(line, 3)) {
            shapes::Form placed;
            placed.Append(part, place);
            placed.Flatten();
            // The faces stay where the place has put them, and the point at which the part's own
            // origin landed is kept with them. Each place has faces of its own, so each can be lit
            // separately.
            stage.movingParts.push_back({line.words[2], Maths::Point(place, {}), std::move(placed.faces)});
        }
    }

    shapes::ShapeReader shapes_{7};
};

}  // namespace

// The reader is temporary, so its stage is moved out and not copied.
Stage ReadStage(const std::string& path) { return std::move(StageReader(path).stage); }

}  // namespace tools::stages
