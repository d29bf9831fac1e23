#include "tools/stages/Stage.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <optional>

#include "engine/core/Strings.h"
#include "tools/shapes/ShapeReader.h"
#include "tools/shapes/Shapes.h"
#include "tools/stages/Far.h"
#include "tools/stages/Films.h"

namespace tools::stages {

const std::map<std::string, LampGroup> LampGroups{
    {"back", {"lt_spot_01", Back}}, {"sides", {"lt_spot_02", Sides}}, {"rise", {"lt_spot_03", Back}}, {"search", {"lt_search", Sides}}, {"gobo", {"lt_gobo", Floor}}};

namespace {

// Raises an error if content/Bundles lacks a file that the stage uses.
void MustExist(const TextLine& line, const std::string& part, const char* ending) {
    if (!std::filesystem::exists(std::filesystem::path(line.file).parent_path() / "../Bundles" / (part + ending))) line.Fail("there is no \"" + part + "\"");
}

Paint ReadPaint(const TextLine& line) {
    Paint paint;
    paint.color = ParseColor(line, line.Word(2, "its colour"));
    EachOption(line, 3, [&](const std::string& option, const std::string& value) {
        if (option == "glow") paint.glow = float(ParseNumber(line, value));
        else if (option == "soaks") paint.soaks = float(ParseNumber(line, value));
        else if (option == "leaf") paint.isLeaf = ParseNumber(line, value) != 0;
        else if (option == "plays") MustExist(line, "stage_parts/" + value, ".material.json"), paint.plays = value;
        else if (option == "times") paint.times = ParseCount(line, value);
        else return ReadShare(line, option, value, paint.follows);
        return true;
    });
    return paint;
}

// lamps GROUP x,y,z x,y,z ...: where they are, and what they aim at
std::vector<Beam> ReadBeams(const TextLine& line) {
    Beam beam;
    beam.group = line.Word(1, "the group");
    if (!LampGroups.contains(beam.group)) line.Fail("there are no lamps \"" + beam.group + "\"");
    beam.isMoving = beam.group == "search" || beam.group == "gobo";
    beam.at = ParseVector(line, line.Word(2, "its place"));
    beam.aim = ParseVector(line, line.Word(3, "what it aims at"));
    Vector3 step, aimStep;
    int copies = 1;
    bool isMirrored = false;
    EachOption(line, 4, [&](const std::string& option, const std::string& value) {
        if (option == "long") beam.length = float(ParseNumber(line, value));
        else if (option == "wide") {
            const auto n = ParseNumbers(line, value);
            beam.from = n[0], beam.to = n.back();
        } else if (option == "rays") beam.rays = float(ParseNumber(line, value));
        else if (option == "copies") copies = ParseCount(line, value);
        else if (option == "step") step = ParseVector(line, value);
        else if (option == "aimstep") aimStep = ParseVector(line, value);
        else if (option == "mirror" && value == "x") isMirrored = true;
        else return false;
        return true;
    });
    std::vector<Beam> beams;
    for (int i = 0; i < copies; ++i, beam.at += step, beam.aim += aimStep) {
        beams.push_back(beam);
        if (!isMirrored || beam.at.x == 0) continue;
        beams.push_back(beam);
        beams.back().at.x *= -1, beams.back().aim.x *= -1;
    }
    return beams;
}

// A step for each row, with a rail in front of it that hides the lower end of the people: they have no legs.
void AddStand(shapes::Form& form, int paint, const Seats& seats) {
    constexpr float Aside = 0.8f, Down = 4, Rail = 0.32f, Thick = 0.08f;
    const int rows = std::stoi(seats.along);
    const float half = seats.width / 2 + Aside, pitch = seats.depth / float(rows), low = seats.at.y - Down, back = seats.at.z + seats.depth;
    const auto at = [&](float side, Vector2 p) { return Vector3(seats.at.x + half * side, p.y, p.x); };
    std::vector<Vector2> outline{{seats.at.z, low}};  // the stand seen from the side
    for (int row = 0; row < rows; ++row) {
        const float front = seats.at.z + pitch * float(row), high = seats.at.y + seats.rise * (float(row) + 0.5f) / float(rows);
        outline.insert(outline.end(), {{front, high + Rail}, {front + Thick, high + Rail}, {front + Thick, high}, {front + pitch, high}});
        for (const float side : {-1.0f, 1.0f}) {
            const float from = side < 0 ? front + pitch : front, to = side < 0 ? front : front + pitch;
            form.Polygon(paint, {at(side, {from, low}), at(side, {from, high}), at(side, {to, high}), at(side, {to, low})});
        }
    }
    outline.push_back({back, low});
    for (size_t i = 1; i < outline.size(); ++i) form.Polygon(paint, {at(-1, outline[i - 1]), at(-1, outline[i]), at(1, outline[i]), at(1, outline[i - 1])});
}

// place GROUP NAME TEMPLATE ...
Template ReadTemplate(const TextLine& line) {
    Template one{line.Word(1, "the group"), line.Word(2, "its name"), line.Word(3, "the template"), {}, {}, 1};
    MustExist(line, one.use, ".blueprint.json");
    EachOption(line, 4, [&](const std::string& option, const std::string& value) {
        if (option == "at") one.at = ParseVector(line, value);
        else if (option == "turn") one.turn = ParseVector(line, value);
        else if (option == "size") one.size = float(ParseNumber(line, value));
        else return false;
        return true;
    });
    return one;
}

class StageReader {
public:
    Stage Read(const std::string& path);

private:
    void ReadLine(const TextLine& line);
    void ReadSeats(const TextLine& line);
    void ReadScreen(const TextLine& line);
    void ReadMovingPart(const TextLine& line);

    Stage stage_;
    shapes::ShapeReader shapes_{7};
};

// seats x,y,z ...: the middle of the first row
void StageReader::ReadSeats(const TextLine& line) {
    Seats seats;
    std::optional<int> stand;
    seats.at = ParseVector(line, line.Word(1, "where the first row is"));
    EachOption(line, 2, [&](const std::string& option, const std::string& value) {
        if (option == "wide") seats.width = float(ParseNumber(line, value));
        else if (option == "deep") seats.depth = float(ParseNumber(line, value));
        else if (option == "rise") seats.rise = float(ParseNumber(line, value));
        else if (option == "stand") stand = shapes_.PaintOf(line, value);
        else if (option == "across" || option == "along") {
            if (std::ranges::any_of(ParseNumbers(line, value), [](float count) { return count < 1 || count != std::floor(count); })) line.Fail("numbers of seats must be whole and at least 1");
            (option == "across" ? seats.across : seats.along) = Strings::Replace(value, ",", " ");
        } else return false;
        return true;
    });
    if (seats.across.empty() || seats.along.empty()) line.Fail("write how many seats there are \"across\" and \"along\"");
    if (stand) AddStand(stage_.scenery, *stand, seats);
    else if (seats.rise > 1) line.Fail("rows that rise need a \"stand\" with a paint, or the audience floats in the air");
    stage_.seats.push_back(seats);
}

// screen RADIUS,HEIGHT,FROM,TO [share left,right,bottom,top] at x,y,z: a curved one. screen flat WIDTH,HEIGHT ...: a flat one.
void StageReader::ReadScreen(const TextLine& line) {
    const bool isFlat = line.Word(1, "its measures") == "flat";
    const auto n = ParseNumbers(line, line.Word(isFlat ? 2 : 1, "its measures"));
    if (n.size() < (isFlat ? 2 : 4)) line.Fail(std::string("write it as ") + (isFlat ? "flat WIDTH,HEIGHT" : "RADIUS,HEIGHT,FROM,TO"));
    std::vector<float> share{0, 1, 0, 1};  // the shown part of the picture: left, right, bottom, top
    TextLine rest = line;
    rest.words.clear();
    for (size_t i = isFlat ? 3 : 2; i < line.words.size(); ++i) {
        if (line.words[i] == "share") share = ParseNumbers(line, line.Word(++i, "its share of the picture"));
        else rest.words.push_back(line.words[i]);
    }
    share.resize(4, 1);
    shapes::Form screen;
    if (isFlat) {
        const float x = n[0] / 2, h = n[1];
        const Vector3 ahead(0, 0, 1);
        screen.Quad(0, {{x, 0, 0}, ahead, {1, 0}}, {{x, h, 0}, ahead, {1, 1}}, {{-x, h, 0}, ahead, {0, 1}}, {{-x, 0, 0}, ahead, {0, 0}});
    } else shapes::AddWall(screen, 0, n[0], n[1], {n[2], n[3], 24}, true);
    // The picture's left edge is where x is greatest: on the audience's left.
    for (shapes::Face& face : screen.faces)
        for (shapes::Corner& corner : face.corners) {
            const float across = 1 - corner.place.x;
            corner.place = {share[0] + (share[1] - share[0]) * across, share[2] + (share[3] - share[2]) * corner.place.y};
        }
    for (const Matrix& place : shapes_.PlacesOf(rest, 0)) stage_.screen.Append(screen, place);
}

// moving PART CONTROLLER at x,y,z ...
void StageReader::ReadMovingPart(const TextLine& line) {
    const shapes::Form part = shapes_.MakePart(line, line.Word(1, "the part"));
    MustExist(line, "stage_parts/" + line.Word(2, "how it moves"), ".controller.json");
    for (const Matrix& place : shapes_.PlacesOf(line, 3)) {
        shapes::Form placed;
        placed.Append(part, place);
        placed.Flatten();
        stage_.movingParts.push_back({line.words[2], Maths::Point(place, {}), std::move(placed.faces)});
    }
}

void StageReader::ReadLine(const TextLine& line) {
    const std::string& what = line.words[0];
    if (shapes_.ReadPart(line)) return;
    if (what == "paint") {
        stage_.paints.push_back(ReadPaint(line));
        shapes_.paints[line.words[1]] = int(stage_.paints.size()) - 1;
    } else if (what == "air") {
        stage_.air = ParseColor(line, line.Word(1, "the light from above"));
        stage_.ground = ParseColor(line, line.Word(2, "the light from below"));
    } else if (what == "grain") stage_.grain = float(line.Number(1, "the longest edge", 0.2));
    else if (what == "sheet") stage_.film = DrawSheet(line.Word(1, "the picture on the screen"));
    else if (what == "sky") AddSky(stage_.far, line);
    else if (what == "lights") AddLights(stage_.far, line, shapes_.chance);
    else if (what == "ridge") AddRidge(stage_.far, line, shapes_.chance);
    else if (what == "screen") ReadScreen(line);
    else if (what == "lamps") std::ranges::copy(ReadBeams(line), std::back_inserter(stage_.beams));
    else if (what == "moving") ReadMovingPart(line);
    else if (what == "seats") ReadSeats(line);
    else if (what == "place") stage_.templates.push_back(ReadTemplate(line));
    else if (what == "deck") shapes_.Add(stage_.deck, line.From(1));
    else shapes_.Add(stage_.scenery, line);
}

Stage StageReader::Read(const std::string& path) {
    stage_.name = std::filesystem::path(path).stem();
    EachLine(path, [this](const TextLine& line) { ReadLine(line); });
    stage_.scenery.Flatten(), stage_.deck.Flatten();
    std::erase_if(stage_.scenery.faces, [this](const shapes::Face& face) {
        const std::string& picture = stage_.paints[size_t(face.paint)].plays;
        if (!picture.empty()) stage_.panels[picture].push_back(face);
        return !picture.empty();
    });
    if (stage_.film.pixels.empty()) stage_.film = DrawSheet("rings");
    if (stage_.deck.faces.empty() || stage_.screen.faces.empty() || stage_.seats.empty()) throw std::runtime_error(path + ": a stage needs a deck, a screen and seats");
    std::ranges::sort(stage_.seats, std::greater(), [](const Seats& seats) { return seats.at.z; });  // CyaGen needs the farthest seats first
    return std::move(stage_);
}

}  // namespace

Stage ReadStage(const std::string& path) { return StageReader().Read(path); }

}  // namespace tools::stages
