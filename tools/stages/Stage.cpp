#include "tools/stages/Stage.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <optional>
#include <tuple>

#include "tools/shared/WriteFile.h"
#include "tools/stages/Sheet.h"

namespace tools::stages {

namespace {

const std::map<std::string, Source> SourceNames{{"screen", Screen}, {"back", Back}, {"sides", Sides}, {"floor", Floor}};
// Lamp groups by name: the object that contains the lamps, and the Source to which their light is added.
struct Group {
    const char* object;
    Source source;
};
const std::map<std::string, Group> Groups{{"back", {"lt_spot_01", Back}}, {"sides", {"lt_spot_02", Sides}}, {"rise", {"lt_spot_03", Back}}, {"search", {"lt_search", Sides}}, {"gobo", {"lt_gobo", Floor}}};

constexpr Shares Soaked{0.30f, 0.42f, 0.30f, 0.10f};  // for a paint with `soaks` 1: how much light of each source is added to the computed light

// Raises an error if content/Bundles lacks a file that the stage uses.
void MustExist(const TextLine& line, const std::string& part, const char* ending) {
    if (!std::filesystem::exists(std::filesystem::path(line.file).parent_path() / "../Bundles" / (part + ending))) line.Fail("there is no \"" + part + "\"");
}

JsonPart& Place(JsonPart& object, Vector3 at, const Quaternion& turn = {}) {
    object.Add("position", Rounded(at));
    return turn == Quaternion() ? object : object.Add("rotation", Rounded(Maths::EulerAngles(turn)));
}
JsonPart Shape(const std::string& mesh, const std::string& material) { return {{"mesh", mesh}, {"materials", JsonList{material}}}; }
JsonPart Drawn(const std::string& name, const std::string& mesh, const std::string& material) { return {{"name", name}, {"MeshShape", Shape(mesh, material)}}; }

}  // namespace

Stage::Stage(const std::string& path) {
    const size_t slash = path.rfind('/') + 1;
    number_ = path.substr(slash, path.rfind('.') - slash);
    Read(path);
}

float Stage::Chance() {
    chance_ = chance_ * 1664525u + 1013904223u;
    return float(chance_ >> 8) / float(1 << 24);
}

// ---- reading ----

const Paint& Stage::PaintOf(const Line& line, size_t word) const {
    const auto found = paintOf_.find(line.Word(word, "the paint"));
    if (found == paintOf_.end()) line.Fail("there is no paint \"" + line.words[word] + "\"");
    return *found->second;
}

void Stage::ReadPaint(const Line& line) {
    Paint& paint = paints_.emplace_back();
    paint.color = ParseColor(line, line.Word(2, "its colour"));
    EachOption(line, 3, [&](const std::string& option, const std::string& value) {
        if (option == "glow") return paint.glow = float(ParseNumber(line, value)), true;
        if (option == "soaks") return paint.soaks = float(ParseNumber(line, value)), true;
        if (option == "plays") return MustExist(line, "stage_parts/" + value, ".material.json"), paint.plays = value, true;
        if (option == "times") return paint.times = ParseCount(line, value), true;
        const auto source = SourceNames.find(option);
        if (source == SourceNames.end()) return false;
        paint.follows[size_t(source->second)] = float(ParseNumber(line, value));
        return true;
    });
    paintOf_[line.words[1]] = &paint;
}

// Reads the options that place a shape, such as "at x,y,z" or "copies n". Returns a matrix for each copy, also for the mirrored ones.
std::vector<Matrix> Stage::PlacesOf(const Line& line, size_t from) {
    Vector3 at, turn, step, size(1, 1, 1), grow(1, 1, 1);
    int copies = 1;
    float around = 0, sway = 0;
    bool isMirrored = false;
    EachOption(line, from, [&](const std::string& option, const std::string& value) {
        if (option == "at") at = ParseVector(line, value);
        else if (option == "turn") turn = ParseVector(line, value);
        else if (option == "size") size = value.find(',') == std::string::npos ? Vector3(1, 1, 1) * float(ParseNumber(line, value)) : ParseVector(line, value);
        else if (option == "copies") copies = ParseCount(line, value);
        else if (option == "step") step = ParseVector(line, value);
        else if (option == "around") around = float(ParseNumber(line, value));
        else if (option == "grow") grow = Vector3(1, 1, 1) * float(ParseNumber(line, value));
        else if (option == "loose") sway = float(ParseNumber(line, value));  // random shifts of up to this many metres, and random turns
        else if (option == "mirror" && value == "x") isMirrored = true;
        else return false;
        return true;
    });
    std::vector<Matrix> places;
    for (int i = 0; i < copies; ++i) {
        const auto chance = [&] { return sway > 0 ? (Chance() - 0.5f) * 2 * sway : 0.0f; };
        const Vector3 off(chance(), chance(), chance()), tilt(chance() * 10, chance() * 60, chance() * 10);
        const Matrix own = Maths::Transform(at + step * float(i) + off, Maths::Euler(turn + tilt), size);
        const Matrix place = Maths::Rotation(Maths::Euler(0, around * float(i), 0)) * own;
        places.push_back(place);
        if (isMirrored) places.push_back(Maths::Scaling({-1, 1, 1}) * place);
        size = size * grow;
    }
    return places;
}

bool Stage::ReadShape(const Line& line, size_t from, Build& build, size_t& rest) {
    Faces& faces = build.faces;
    const std::string& what = line.Word(from, "the shape");
    const auto list = [&](size_t word, size_t least, const char* name) {
        std::vector<float> numbers = ParseNumbers(line, line.Word(from + word, name));
        if (numbers.size() < least) line.Fail(std::string(name) + " has " + std::to_string(least) + " numbers");
        return numbers;
    };
    rest = from + 3;
    if (what == "box") {
        const auto n = list(2, 3, "the size");
        AddBox(faces, PaintOf(line, from + 1), {n[0], n[1], n[2]});
    } else if (what == "disc") {  // radius, inner radius, from, to, steps
        auto n = list(2, 1, "the radius");
        n.resize(5, -1);
        AddDisc(faces, PaintOf(line, from + 1), n[0], std::max(n[1], 0.0f), n[2] == n[3] ? 0 : n[2], n[2] == n[3] ? 360 : n[3], n[4] > 0 ? int(n[4]) : 40);
    } else if (what == "wall" || what == "ring") {  // radius, height, from, to, steps, lean: a wall is seen from inside, a ring from outside
        auto n = list(2, 2, "radius and height");
        const bool isOpen = n.size() > 3;
        n.resize(6, 0);
        AddWall(faces, PaintOf(line, from + 1), n[0], n[1], isOpen ? n[2] : 0, isOpen ? n[3] : 360, n[4] > 0 ? int(n[4]) : 40, what == "wall", n[5]);
    } else if (what == "tube") {  // x,y,z x,y,z radius[,radius at the end[,sides]]
        auto n = list(4, 1, "the radius");
        AddTube(faces, PaintOf(line, from + 1), ParseVector(line, line.words[from + 2]), ParseVector(line, line.words[from + 3]), n[0], n.size() > 1 ? n[1] : n[0], n.size() > 2 ? int(n[2]) : 6);
        rest = from + 5;
    } else if (what == "truss") {
        AddTruss(faces, PaintOf(line, from + 1), ParseVector(line, line.Word(from + 2, "its begin")), ParseVector(line, line.Word(from + 3, "its end")), list(4, 1, "its size")[0]);
        rest = from + 5;
    } else if (what == "turned") {  // SIDES RADIUS,HEIGHT RADIUS,HEIGHT ...
        std::vector<Vector2> rings;
        size_t word = from + 3;
        for (; word < line.words.size() && line.words[word].find(',') != std::string::npos; ++word) {
            const auto n = ParseNumbers(line, line.words[word]);
            rings.push_back({n[0], n[1]});
        }
        AddTurned(faces, PaintOf(line, from + 1), rings, int(list(2, 1, "the sides")[0]));
        rest = word;
    } else if (what == "facet") {  // its corners, one after the other along its edge; it is visible from both sides
        std::vector<Vector3> corners;
        size_t word = from + 2;
        for (; word < line.words.size() && line.words[word].find(',') != std::string::npos; ++word) corners.push_back(ParseVector(line, line.words[word]));
        for (size_t i = 1; i + 1 < corners.size(); ++i) {
            AddTriangle(faces, PaintOf(line, from + 1), corners[0], corners[i], corners[i + 1]);
            AddTriangle(faces, PaintOf(line, from + 1), corners[0], corners[i + 1], corners[i]);
        }
        rest = word;
    } else if (what == "halo") {
        build.halos.push_back({{}, list(2, 1, "the size")[0], &PaintOf(line, from + 1)});
    } else if (const auto part = parts_.find(what); part != parts_.end()) {
        build = part->second;
        rest = from + 1;
    } else return false;
    return true;
}

void Stage::ReadBeam(const Line& line) {
    const auto group = Groups.find(line.Word(1, "the group"));
    if (group == Groups.end()) line.Fail("there are no lamps \"" + line.words[1] + "\"");
    Beam beam;
    beam.group = group->first;
    beam.isMoving = group->first == "search" || group->first == "gobo";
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
    for (int i = 0; i < copies; ++i, beam.at += step, beam.aim += aimStep) {
        beams_.push_back(beam);
        if (!isMirrored || beam.at.x == 0) continue;
        beams_.push_back(beam);
        beams_.back().at.x *= -1, beams_.back().aim.x *= -1;
    }
}

void Stage::ReadSeats(const Line& line) {
    Seats& seats = seats_.emplace_back();
    const Paint* stand = nullptr;
    seats.at = ParseVector(line, line.Word(1, "where the first row is"));
    EachOption(line, 2, [&](const std::string& option, const std::string& value) {
        if (option == "wide") seats.width = float(ParseNumber(line, value));
        else if (option == "deep") seats.depth = float(ParseNumber(line, value));
        else if (option == "rise") seats.rise = float(ParseNumber(line, value));
        else if (option == "across" || option == "along") {
            if (std::ranges::any_of(ParseNumbers(line, value), [](float count) { return count < 1 || count != std::floor(count); })) line.Fail("numbers of seats must be whole and at least 1");
            std::string text = value;
            std::ranges::replace(text, ',', ' ');
            (option == "across" ? seats.across : seats.along) = text;
        } else if (option == "stand" && paintOf_.contains(value)) stand = paintOf_.at(value);
        else return false;
        return true;
    });
    if (stand) AddStand(seats, *stand);
    else if (seats.rise > 1) line.Fail("rows that rise need a \"stand\" with a paint, or the audience floats in the air");
}

// A step for each row, with a rail in front of it that hides the lower end of the people: they have no legs.
void Stage::AddStand(const Seats& seats, const Paint& paint) {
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
            AddQuad(scenery_.faces, paint, at(side, {from, low}), at(side, {from, high}), at(side, {to, high}), at(side, {to, low}));
        }
    }
    outline.push_back({back, low});
    for (size_t i = 1; i < outline.size(); ++i) AddQuad(scenery_.faces, paint, at(-1, outline[i - 1]), at(-1, outline[i]), at(1, outline[i]), at(1, outline[i - 1]));
}

// ---- what lies far away ----

// sky RADIUS #bottom ... #top [from DEGREES screen s back s ...]: a dome. The sources light it near the horizon behind the stage.
void Stage::ReadSky(const Line& line) {
    const float radius = float(line.Number(1, "the radius"));
    std::vector<Color> colors;
    size_t word = 2;
    for (; word < line.words.size() && line.words[word][0] == '#'; ++word) colors.push_back(ParseColor(line, line.words[word]));
    if (colors.size() < 2) line.Fail("a sky needs at least two colours, from bottom to top");
    Shares shares{};
    float begin = -12;  // where the dome begins, in degrees above the horizon
    EachOption(line, word, [&](const std::string& option, const std::string& value) {
        if (option == "from") return begin = float(ParseNumber(line, value)), true;
        const auto source = SourceNames.find(option);
        if (source == SourceNames.end()) return false;
        shares[size_t(source->second)] = float(ParseNumber(line, value));
        return true;
    });
    constexpr int Rings = 14, Steps = 28;
    std::vector<uint32_t> before, now;
    for (int ring = 0; ring <= Rings; ++ring) {
        const float share = float(ring) / Rings, rise = begin + (90 - begin) * share * share * 0.55f + (90 - begin) * share * 0.45f;
        const float up = Maths::Clamp01((rise - begin) / (90 - begin)) * float(colors.size() - 1);
        const size_t i = std::min(size_t(up), colors.size() - 2);
        const Color color = Maths::Lerp(colors[i], colors[i + 1], up - float(i));
        now.clear();
        for (int step = 0; step <= Steps; ++step) {
            const float turn = float(step) / Steps * 360;
            const Vector3 along = Maths::Euler(-rise, turn + 180, 0) * Vector3(0, 0, 1);  // step 0 is behind the stage
            const float behind = std::exp(-std::pow(Maths::DeltaAngle(0, turn) / 55, 2.0f)), low = std::exp(-std::pow(rise / 26, 2.0f));
            Shares own = shares;
            for (float& one : own) one *= behind * low;
            now.push_back(far_.Add(along * radius, {1, 1, 1}, {color.r, color.g, color.b}, own));
        }
        for (size_t k = 0; ring > 0 && k < size_t(Steps); ++k) far_.AddQuad(before[k], now[k], now[k + 1], before[k + 1]);
        before = now;
    }
}

// lights COUNT #color ... [radius a,b height a,b turn a,b size s glow g]
void Stage::ReadLights(const Line& line) {
    const int count = ParseCount(line, line.Word(1, "how many there are"));
    std::vector<Color> colors;
    size_t word = 2;
    for (; word < line.words.size() && line.words[word][0] == '#'; ++word) colors.push_back(ParseColor(line, line.words[word]));
    if (colors.empty()) line.Fail("the lights' colour is missing");
    std::vector<float> radius{40, 60}, height{2, 30}, turn{-180, 180};
    float size = 0.2f, glow = 1;
    EachOption(line, word, [&](const std::string& option, const std::string& value) {
        if (option == "radius") radius = ParseNumbers(line, value);
        else if (option == "height") height = ParseNumbers(line, value);
        else if (option == "turn") turn = ParseNumbers(line, value);
        else if (option == "size") size = float(ParseNumber(line, value));
        else if (option == "glow") glow = float(ParseNumber(line, value));
        else return false;
        return true;
    });
    for (int i = 0; i < count; ++i) {
        const float r = Maths::Lerp(radius[0], radius.back(), Chance()), angle = Maths::Lerp(turn[0], turn.back(), Chance()) * Maths::ToRadians;
        const Vector3 at(r * std::sin(angle), Maths::Lerp(height[0], height.back(), Chance()), -r * std::cos(angle));
        const float strength = glow * (0.5f + 0.7f * Chance() * Chance()), half = size * (0.4f + 0.6f * Chance()) / 2;
        const Color color = colors[size_t(Chance() * float(colors.size())) % colors.size()] * strength;
        const Vector3 across = Maths::Normalize(Maths::Cross({0, 1, 0}, at)) * half, up = Maths::Normalize(Maths::Cross(at, across)) * half;
        uint32_t corners[4];
        const Vector3 places[] = {at - across, at + up, at + across, at - up};
        for (int k = 0; k < 4; ++k) corners[k] = far_.Add(places[k], {1, 1, 1}, {color.r, color.g, color.b}, {});
        far_.AddQuad(corners[0], corners[1], corners[2], corners[3]);
    }
}

// ridge RADIUS #foot #top [height a,b steps n turn a,b ...]: hills. "blocks 1" makes houses.
void Stage::ReadRidge(const Line& line) {
    const float radius = float(line.Number(1, "the radius"));
    const Color foot = ParseColor(line, line.Word(2, "the colour of its foot")), top = ParseColor(line, line.Word(3, "the colour of its top"));
    std::vector<float> height{2, 5}, turn{-180, 180};
    int steps = 60;
    float base = -3;
    bool isBlocks = false;
    Shares shares{};
    EachOption(line, 4, [&](const std::string& option, const std::string& value) {
        if (option == "height") height = ParseNumbers(line, value);
        else if (option == "turn") turn = ParseNumbers(line, value);
        else if (option == "steps") steps = ParseCount(line, value);
        else if (option == "base") base = float(ParseNumber(line, value));
        else if (option == "blocks") isBlocks = ParseNumber(line, value) != 0;
        else if (const auto source = SourceNames.find(option); source != SourceNames.end()) shares[size_t(source->second)] = float(ParseNumber(line, value));
        else return false;
        return true;
    });
    const auto put = [&](float angle, float h, const Color& color, float share) {
        Shares own = shares;
        for (float& one : own) one *= share;
        return far_.Add({radius * std::sin(angle), h, -radius * std::cos(angle)}, {1, 1, 1}, {color.r, color.g, color.b}, own);
    };
    const float phase = Chance() * 9, around = float(steps) * 0.21f;
    const auto wave = [](float x) { return 0.5f + 0.28f * std::sin(x) + 0.16f * std::sin(x * 2.7f + 1) + 0.06f * std::sin(x * 7.1f); };
    const auto rise = [&](int step) {
        if (isBlocks) return Maths::Lerp(height[0], height.back(), Chance());
        const float x = float(step) * 0.21f + phase, share = float(step) / float(steps);
        if (turn.back() - turn[0] > 359) return Maths::Lerp(height[0], height.back(), Maths::Lerp(wave(x), wave(x - around), Maths::Clamp01(share * 4 - 3)));  // a full circle ends at the height at which it began
        return Maths::Lerp(base, Maths::Lerp(height[0], height.back(), wave(x)), Maths::Clamp01(std::min(share, 1 - share) * 12));  // both ends come down to `base`
    };
    float last = rise(0);
    for (int step = 0; step < steps; ++step) {
        const auto angle = [&](int at) { return Maths::Lerp(turn[0], turn.back(), float(at) / float(steps)) * Maths::ToRadians; };
        const float next = rise(step + 1), a = last, b = isBlocks ? last : next;
        far_.AddQuad(put(angle(step), base, foot, 1), put(angle(step), a, top, 0.35f), put(angle(step + 1), b, top, 0.35f), put(angle(step + 1), base, foot, 1));
        last = next;
    }
}

// screen RADIUS,HEIGHT,FROM,TO [share left,right,bottom,top] at x,y,z: a curved one. screen flat WIDTH,HEIGHT ...: a flat one.
void Stage::ReadScreen(const Line& line) {
    static const Paint shown{{1, 1, 1}, 0, {1, 0, 0, 0}};
    const bool isFlat = line.Word(1, "its measures") == "flat";
    const auto n = ParseNumbers(line, line.Word(isFlat ? 2 : 1, "its measures"));
    if (n.size() < (isFlat ? 2 : 4)) line.Fail(std::string("write it as ") + (isFlat ? "flat WIDTH,HEIGHT" : "RADIUS,HEIGHT,FROM,TO"));
    std::vector<float> share{0, 1, 0, 1};  // the shown part of the picture: left, right, bottom, top
    Line rest = line;
    rest.words.clear();
    for (size_t i = isFlat ? 3 : 2; i < line.words.size(); ++i) {
        if (line.words[i] == "share") share = ParseNumbers(line, line.Word(++i, "its share of the picture"));
        else rest.words.push_back(line.words[i]);
    }
    share.resize(4, 1);
    Faces faces;
    if (isFlat) {
        const float x = n[0] / 2, h = n[1];
        const Vector3 ahead(0, 0, 1);
        AddSmooth(faces, shown, {{x, 0, 0}, ahead, {1, 0}}, {{x, h, 0}, ahead, {1, 1}}, {{-x, h, 0}, ahead, {0, 1}}, {{-x, 0, 0}, ahead, {0, 0}});
    } else AddWall(faces, shown, n[0], n[1], n[2], n[3], 24, true);
    // The picture's left edge is where x is greatest: on the audience's left.
    for (Face& face : faces)
        for (Corner& corner : face.corners) {
            const float across = 1 - corner.place.x;
            corner.place = {share[0] + (share[1] - share[0]) * across, share[2] + (share[3] - share[2]) * corner.place.y};
        }
    for (const Matrix& place : PlacesOf(rest, 0)) {
        Faces copy = faces;
        Move(copy, place);
        screen_.insert(screen_.end(), copy.begin(), copy.end());
    }
}

// moving PART CONTROLLER at x,y,z ...
void Stage::ReadPiece(const Line& line) {
    const auto part = parts_.find(line.Word(1, "the part"));
    if (part == parts_.end()) line.Fail("there is no part \"" + line.words[1] + "\"");
    MustExist(line, "stage_parts/" + line.Word(2, "how it moves"), ".controller.json");
    for (const Matrix& place : PlacesOf(line, 3)) {
        Build build;
        build.Add(part->second, place);
        pieces_.push_back({line.words[2], Maths::Point(place, {}), std::move(build.faces)});
    }
}

void Stage::Read(const std::string& path) {
    Build* part = nullptr;
    EachLine(path, [&](const Line& line) {
        const std::string& what = line.words[0];
        if (!line.isIndented) part = nullptr;
        size_t rest = 0;
        Build build;
        if (part) {
            if (!ReadShape(line, 0, build, rest)) line.Fail("\"" + what + "\" is not a shape");
        } else if (what == "part") part = &parts_[line.Word(1, "its name")];
        else if (what == "paint") ReadPaint(line);
        else if (what == "air") air_ = ParseColor(line, line.Word(1, "the light from above")), ground_ = ParseColor(line, line.Word(2, "the light from below"));
        else if (what == "grain") grain_ = float(line.Number(1, "the longest edge", 0.2));
        else if (what == "sheet") sheet_ = DrawSheet(line.Word(1, "the picture on the screen"));
        else if (what == "sky") ReadSky(line);
        else if (what == "lights") ReadLights(line);
        else if (what == "ridge") ReadRidge(line);
        else if (what == "screen") ReadScreen(line);
        else if (what == "lamps") ReadBeam(line);
        else if (what == "moving") ReadPiece(line);
        else if (what == "seats") ReadSeats(line);
        else if (what == "place") {
            Placed& placed = placed_.emplace_back(Placed{line.Word(1, "the group"), line.Word(2, "its name"), line.Word(3, "the template"), {}, {}, 1});
            MustExist(line, placed.use, ".blueprint.json");
            EachOption(line, 4, [&](const std::string& option, const std::string& value) {
                if (option == "at") placed.at = ParseVector(line, value);
                else if (option == "turn") placed.turn = ParseVector(line, value);
                else if (option == "size") placed.size = float(ParseNumber(line, value));
                else return false;
                return true;
            });
        } else if (what == "deck") {
            if (!ReadShape(line, 1, build, rest)) line.Fail("a deck needs a shape");
        } else if (!ReadShape(line, 0, build, rest)) line.Fail("\"" + what + "\" is unknown here");
        if (build.IsEmpty()) return;
        Build& into = part ? *part : what == "deck" ? deck_ : scenery_;
        for (const Matrix& place : PlacesOf(line, rest)) into.Add(build, place);
    });
    std::erase_if(scenery_.faces, [this](const Face& face) {
        if (!face.paint->plays.empty()) panels_[face.paint->plays].push_back(face);
        return !face.paint->plays.empty();
    });
    if (sheet_.pixels.empty()) sheet_ = DrawSheet("rings");
    if (deck_.IsEmpty() || screen_.empty() || seats_.empty()) throw std::runtime_error(path + ": a stage needs a deck, a screen and seats");
    std::ranges::sort(seats_, std::greater(), [](const Seats& seats) { return seats.at.z; });  // CyaGen needs the farthest seats first
}

// ---- lighting ----

LitMesh Stage::Lit(const Faces& faces, const StageLight& stageLight, float grain, Vector3 origin) const {
    Faces dull, glowing;
    for (const Face& face : faces) (face.paint->IsLit() ? dull : glowing).push_back(face);
    Divide(dull, grain);
    LitMesh mesh;
    std::map<std::tuple<int, int, int, int, int, int, const Paint*>, uint32_t> known;
    for (const Face& face : dull) {
        uint32_t corners[3];
        for (size_t i = 0; i < 3; ++i) {
            const Corner& c = face.corners[i];
            const auto round = [](float v, float steps) { return int(std::lround(v * steps)); };
            const auto key = std::make_tuple(round(c.at.x, 500), round(c.at.y, 500), round(c.at.z, 500), round(c.normal.x, 20), round(c.normal.y, 20), round(c.normal.z, 20), face.paint);
            auto [place, isNew] = known.try_emplace(key, 0);
            if (isNew) {
                auto light = stageLight.LightAt(c.at, c.normal);
                const float soaks = face.paint->soaks;
                light.own += Vector3(air_.r, air_.g, air_.b) * soaks;
                for (size_t source = 0; source < Sources; ++source) light.shares[source] += soaks * Soaked[source];
                place->second = mesh.Add(c.at - origin, face.paint->color, light.own, light.shares, {c.at.x, c.at.z});
            }
            corners[i] = place->second;
        }
        mesh.AddTriangle(corners[0], corners[1], corners[2]);
    }
    for (const Face& face : glowing) {
        uint32_t corners[3];
        for (size_t i = 0; i < 3; ++i) corners[i] = mesh.Add(face.corners[i].at - origin, face.paint->color, Vector3(1, 1, 1) * (face.paint->glow * face.corners[i].shines), face.paint->follows);
        mesh.AddTriangle(corners[0], corners[1], corners[2]);
    }
    return mesh;
}

// An upright, flat face that isn't too narrow is half of a pane. Returns the pane's middle. `edge` gets the index of the face's longest edge.
static std::optional<Vector3> MiddleOfPane(const Face& face, size_t& edge) {
    const auto& c = face.corners;
    std::array<float, 3> lengths;
    for (size_t i = 0; i < 3; ++i) lengths[i] = Maths::Distance(c[i].at, c[(i + 1) % 3].at);
    edge = size_t(std::ranges::max_element(lengths) - lengths.begin());
    const float a = lengths[(edge + 1) % 3], b = lengths[(edge + 2) % 3];
    const bool isFlat = c[0].normal == c[1].normal && c[1].normal == c[2].normal, isUpright = std::abs(c[0].normal.y) < 0.5f;
    if (!isFlat || !isUpright || std::min(a, b) < 0.03f * std::max(a, b)) return {};
    return (c[edge].at + c[(edge + 1) % 3].at) * 0.5f;
}

// The deck's reflection of shining things. Panes get soft edges. Small lamps have none: it would float apart from them.
LitMesh Stage::Mirrored() const {
    constexpr float Rim = 0.1f, Middle = 1.3f, Small = 0.75f;
    LitMesh mesh;
    for (const Face& face : scenery_.faces) {
        if (face.paint->IsLit()) continue;
        const auto& c = face.corners;
        if (std::min({c[0].at.y, c[1].at.y, c[2].at.y}) < 0.005f) continue;
        if (std::max({Maths::Distance(c[0].at, c[1].at), Maths::Distance(c[1].at, c[2].at), Maths::Distance(c[2].at, c[0].at)}) < Small) continue;
        const auto add = [&](Vector3 at, float shines) {
            const float fades = std::exp(-at.y * 0.18f) * shines;
            Shares follows = face.paint->follows;
            for (float& one : follows) one *= fades;
            return mesh.Add(at * Vector3(1, -1, 1), face.paint->color, Vector3(1, 1, 1) * (face.paint->glow * fades), follows);
        };
        size_t edge = 0;
        const auto middle = MiddleOfPane(face, edge);
        uint32_t corners[3];
        for (size_t i = 0; i < 3; ++i) corners[i] = add(c[i].at, c[i].shines * (middle ? Rim : 1));
        if (!middle) {
            mesh.AddTriangle(corners[0], corners[2], corners[1]);
            continue;
        }
        const uint32_t from = corners[edge], to = corners[(edge + 1) % 3], aside = corners[(edge + 2) % 3], bright = add(*middle, Middle);
        mesh.AddTriangle(from, aside, bright);
        mesh.AddTriangle(bright, aside, to);
    }
    return mesh;
}

// Halos are quads that the shader turns toward the camera. Their vertices have the halo's size in place of the constant light.
LitMesh Stage::Halos() const {
    LitMesh mesh;
    for (const Halo& halo : scenery_.halos) {
        uint32_t corners[4];
        int i = 0;
        for (const Vector2 c : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)})
            corners[i++] = mesh.Add(halo.at, halo.paint->color * std::max(halo.paint->glow, 1.0f), {halo.size, 0, 0}, halo.paint->follows, c);
        mesh.AddQuad(corners[0], corners[1], corners[2], corners[3]);
        // Only the shader gives the quad its size, so these two vertices enlarge the mesh's bounding box: a mesh is drawn only while that is visible.
        for (const float reach : {-1.4f, 1.4f}) mesh.Add(halo.at + Vector3(1, 1, 1) * (reach * halo.size), {}, {}, {});
    }
    return mesh;
}

// The picture is repeated along the panel. Each face counts its texture coordinates from the copy in which it begins.
LitMesh Stage::Panel(const std::string& picture, bool isMirrored) const {
    LitMesh mesh;
    const Vector3 side(1, isMirrored ? -1.0f : 1.0f, 1);
    for (const Face& face : panels_.at(picture)) {
        if (isMirrored && face.corners[0].at.y < 0) continue;
        const auto across = [&](const Corner& corner) { return corner.place.x * float(face.paint->times); };
        const float first = std::floor(std::min({across(face.corners[0]), across(face.corners[1]), across(face.corners[2])}) + 0.001f);
        uint32_t corners[3];
        for (size_t i = 0; i < 3; ++i) {
            const Corner& c = face.corners[i];
            corners[i] = mesh.Add(c.at * side, face.paint->color, Vector3(1, 1, 1) * face.paint->glow, face.paint->follows, {across(c) - first, c.place.y});
        }
        mesh.AddTriangle(corners[0], corners[isMirrored ? 2 : 1], corners[isMirrored ? 1 : 2]);
    }
    return mesh;
}

// ---- writing ----

JsonPart Stage::Used(const Placed& one) {
    JsonPart object{{"name", one.name}, {"use", one.use}};
    return Place(object, one.at, Maths::Euler(one.turn)).Add("scale", Rounded(one.size));
}

JsonPart Stage::StageScene() const {
    JsonList hall;
    for (size_t i = 0; i < seats_.size(); ++i) {
        const std::string number = std::to_string(i);
        hall.Add(Drawn("Floor" + number, "seats" + number, "stage_parts/scenery").Add("SeatPlan", {{"nYokos", seats_[i].across}, {"nTates", seats_[i].along}}));
    }
    JsonList children{Drawn("Far", "far", "stage_parts/far"), Drawn("Scenery", "scenery", "stage_parts/scenery"),
                      Drawn("Mirrored", "mirrored", "stage_parts/mirrored"), Drawn("Deck", "deck", "deck")};
    if (!scenery_.halos.empty()) children.Add(Drawn("Halos", "halos", "stage_parts/halo"));
    children.Add(Drawn("monitor_vj", "screen", "screen"));
    children.Add(Drawn("Marks", "screen", "stage_parts/mark"));
    children.Add(Drawn("monitor_vj_mirrored", "screen", "screen").Add("scale", JsonList{1, -1, 1}));
    for (const auto& [picture, faces] : panels_)
        for (const std::string& name : {"panel_" + picture, "mirrored_" + picture}) children.Add(Drawn(name, name, "stage_parts/" + picture));
    for (const Placed& one : placed_)
        if (one.group == "stage") children.Add(Used(one));
    children.Add({{"name", "BGBake"}, {"BGBake", JsonPart()}, {"children", JsonList{JsonPart{{"name", "Zaseki"}, {"children", hall}}}}});
    children.Add({{"name", "Audience"}, {"use", "stage_parts/Audience"}});
    const JsonPart root{{"name", "Stage"}, {"use", "stage_parts/Stage"}, {"StageShine", {{"marks", "Marks"}}}, {"children", children}};
    return {{"roots", JsonList{root}}};
}

// Each lamp group becomes an object. Beams of equal size share a mesh, a flat strip along -x.
JsonPart Stage::ControlScene(const std::string& folder) const {
    std::vector<Vector3> measures;
    const auto meshOf = [&](const Beam& beam) {
        const Vector3 own(beam.length, beam.from, beam.to);
        const auto found = std::ranges::find(measures, own);
        const std::string name = "beam" + std::to_string(found - measures.begin());
        if (found != measures.end()) return name;
        measures.push_back(own);
        LitMesh card;
        constexpr int Steps = 8;
        for (int i = 0; i <= Steps; ++i) {
            const float share = float(i) / Steps, half = Maths::Lerp(beam.from, beam.to, share) / 2;
            for (const float side : {-1.0f, 1.0f}) card.Add({-beam.length * share, half * side, 0}, {1, 1, 1}, {}, {}, {side, share});
            if (const auto at = uint32_t(i) * 2; i > 0) card.AddQuad(at - 2, at - 1, at + 1, at);
        }
        card.Write(folder + name + ".mesh", name);
        return name;
    };

    const Quaternion down = Maths::Arc({-1, 0, 0}, {0, -1, 0});
    const auto part = [&](const char* name, const Beam& beam, const std::string& mesh, const std::string& material) {
        JsonPart object{{"name", name}};
        return (beam.isMoving ? Place(object, {}, down) : object).Add("MeshShape", Shape(mesh, material));
    };
    JsonList all;
    for (const auto& [word, group] : Groups) {
        JsonList lamps;
        int count = 0;
        for (const Beam& beam : beams_) {
            if (beam.group != word) continue;
            const bool isGobo = word == "gobo";
            const Vector3 along = Maths::Normalize(beam.aim - beam.at);
            const JsonList parts{part(isGobo ? "lt_glow_gobo" : "lt_glow_beam", beam, meshOf(beam), beam.rays > 0 ? "stage_parts/rays" : "stage_parts/beam"),
                                 part("lt_glow_center", beam, "stage_parts/lens", "stage_parts/lens")};
            JsonPart lamp{{"name", "Lamp" + std::to_string(count++)}};
            Place(lamp, beam.at, Maths::Arc(beam.isMoving ? Vector3(0, -1, 0) : Vector3(-1, 0, 0), along));
            if (beam.isMoving) lamp.Add("StateController", {{"controller", isGobo ? "stage_parts/Gobo" : "stage_parts/Search"}});
            if (beam.isMoving && beam.at.x < 0) lamp.Add("scale", JsonList{-1, 1, 1});
            lamps.Add(lamp.Add("children", beam.isMoving ? JsonList{JsonPart{{"name", "Head"}, {"children", parts}}} : parts));
        }
        all.Add({{"name", group.object}, {"children", lamps}});
    }
    std::map<std::string, JsonList> groups;
    for (size_t i = 0; i < pieces_.size(); ++i) {
        const std::string number = std::to_string(i);
        const JsonPart move{{"name", "Move"}, {"children", JsonList{Drawn("Shape", "piece" + number, "stage_parts/scenery")}}};
        JsonPart piece{{"name", "Piece" + number}};
        groups["stage_obj"].Add(Place(piece, pieces_[i].at).Add("StateController", {{"controller", "stage_parts/" + pieces_[i].controller}}).Add("children", JsonList{move}));
    }
    for (const Placed& one : placed_)
        if (one.group != "stage") groups[one.group].Add(Used(one));
    for (const auto& [group, children] : groups) all.Add({{"name", group}, {"children", children}});
    return {{"roots", JsonList{JsonPart{{"name", "Ts_Controll"}, {"children", all}}}}};
}

void Stage::Write(const std::string& folder) const {
    const std::string stage = folder + "/" + number_ + ".engine3d/", control = folder + "/" + number_ + "_ts01.engine3d/";
    std::vector<Lamp> lamps;
    for (const Beam& beam : beams_)
        lamps.push_back({Groups.at(beam.group).source, beam.at, Maths::Normalize(beam.aim - beam.at), std::atan2(beam.to, beam.length) * Maths::ToDegrees * 1.4f + 4, beam.isMoving ? 0.12f : 0.5f});
    Faces all = scenery_.faces;
    all.insert(all.end(), deck_.faces.begin(), deck_.faces.end());
    for (const auto& [picture, faces] : panels_) all.insert(all.end(), faces.begin(), faces.end());
    Faces lit = screen_;
    Divide(lit, 1.5f);
    all.insert(all.end(), lit.begin(), lit.end());
    const StageLight stageLight(all, std::move(lamps), air_, ground_);
    Lit(scenery_.faces, stageLight, grain_).Write(stage + "scenery.mesh", "scenery");
    Lit(deck_.faces, stageLight, 0.7f).Write(stage + "deck.mesh", "deck");
    for (size_t i = 0; i < pieces_.size(); ++i) Lit(pieces_[i].faces, stageLight, grain_, pieces_[i].at).Write(control + "piece" + std::to_string(i) + ".mesh", "piece" + std::to_string(i));
    for (const auto& [picture, faces] : panels_) {
        Panel(picture, false).Write(stage + "panel_" + picture + ".mesh", "panel_" + picture);
        Panel(picture, true).Write(stage + "mirrored_" + picture + ".mesh", "mirrored_" + picture);
    }
    Mirrored().Write(stage + "mirrored.mesh", "mirrored");
    far_.Write(stage + "far.mesh", "far");
    if (!scenery_.halos.empty()) Halos().Write(stage + "halos.mesh", "halos");

    LitMesh screen;
    for (const Face& face : screen_) {
        uint32_t corners[3];
        for (size_t i = 0; i < 3; ++i) corners[i] = screen.Add(face.corners[i].at, {1, 1, 1}, {}, {}, face.corners[i].place);
        screen.AddTriangle(corners[0], corners[1], corners[2]);
    }
    screen.Write(stage + "screen.mesh", "screen");
    WriteFile(stage + "screen.material.json", JsonPart{{"shader", "Custom/Bg_Led"}, {"values", {{"_MainTex", "sheet"}}}});
    WriteFile(stage + "sheet.png", sheet_.Png());

    for (size_t i = 0; i < seats_.size(); ++i) {
        const Seats& s = seats_[i];
        LitMesh seats;  // four corners: both ends of the first row, then both ends of the last one
        for (const float row : {0.0f, 1.0f})
            for (const float side : {-0.5f, 0.5f}) seats.Add(s.at + Vector3(side * s.width, row * s.rise, row * s.depth), {0, 0, 0}, {}, {});
        seats.AddQuad(0, 2, 3, 1);
        seats.Write(stage + "seats" + std::to_string(i) + ".mesh", "seats");
    }
    WriteFile(control + number_ + "_ts01.scene.json", ControlScene(control));
    WriteFile(stage + number_ + ".scene.json", StageScene());
}

}  // namespace tools::stages
