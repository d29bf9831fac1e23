#include "tools/shapes/ShapeReader.h"

#include <algorithm>
#include <optional>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace tools::shapes {

namespace {

// A shape's line. Word 0 is its kind, and usually word 1 is its paint. Most others are lists of numbers or points.
struct Words {
    const TextLine& line;
    const ShapeReader& reader;
    const PaintNames& names;
    Chance& chance;

    int Paint(size_t word = 1) const { return reader.PaintOf(line, line.Word(word, "the paint"), names); }
    std::vector<int> Paints() const {
        std::vector<int> paints;
        for (const std::string& name : Strings::Split(line.Word(1, "the paints"), ",")) paints.push_back(reader.PaintOf(line, name, names));
        return paints;
    }
    // Returns `usual` if the list is shorter; without it, that is an error.
    float Number(size_t word, size_t index, std::optional<float> usual = {}) const {
        const std::vector<float> numbers = ParseNumbers(line, line.Word(word, "its measures"));
        if (index >= numbers.size() && !usual) line.Fail("\"" + line.words[word] + "\" lacks a number");
        return index < numbers.size() ? numbers[index] : *usual;
    }
    int Count(size_t word, size_t index, std::optional<float> usual = {}) const { return ParseCount(line, Numbers::ToText(Number(word, index, usual))); }
    Vector2 Flat(size_t word) const { return {Number(word, 0), Number(word, 1)}; }
    Vector3 Size() const { return {Number(2, 0), Number(2, 1), Number(2, 2)}; }
    std::array<float, 4> PartOfPicture() const {  // left, bottom, width and height in sixteenths of the picture
        const float left = Number(3, 0) / 16, bottom = Number(3, 1) / 16;
        return {left, bottom, (Number(3, 0) + Number(3, 2)) / 16, (Number(3, 1) + Number(3, 3)) / 16};
    }
    Arc PartOfCircle() const { return {Number(2, 2, 0), Number(2, 3, 360), Count(2, 4, 40)}; }
    std::vector<std::string> Split(size_t word, size_t least) const {
        std::vector<std::string> points = Strings::Split(line.Word(word, "its points"), "/");
        if (points.size() < least) line.Fail("\"" + line.words[word] + "\" should be " + std::to_string(least) + " points or more");
        return points;
    }
    std::vector<Vector3> Points(size_t word, size_t least = 2) const {
        std::vector<Vector3> points;
        for (const std::string& point : Split(word, least)) points.push_back(ParseVector(line, point));
        return points;
    }
    std::vector<Vector2> FlatPoints(size_t word, size_t least = 2) const {
        std::vector<Vector2> points;
        for (const std::string& point : Split(word, least)) {
            const std::vector<float> n = ParseNumbers(line, point);
            if (n.size() != 2) line.Fail("\"" + point + "\" should be two numbers");
            points.push_back({n[0], n[1]});
        }
        return points;
    }
};

// How many sides a round shape needs.
int SidesOf(float size, std::initializer_list<std::pair<float, int>> steps, int least) {
    for (const auto& [above, sides] : steps)
        if (size > above) return sides;
    return least;
}

void ReadBox(Form& form, const Words& told) {
    const Vector3 size = told.Size();
    AddBox(form, told.Paint(), size, told.Number(2, 3, std::min({size.x, size.y, size.z}) * 0.08f));
}
void ReadTurned(Form& form, const Words& told) {
    const std::vector<Vector2> rings = told.FlatPoints(2);
    AddTurned(form, told.Paint(), rings, SidesOf(std::ranges::max(rings, {}, &Vector2::x).x, {{0.25f, 28}, {0.12f, 18}, {0.04f, 12}}, 8));
}
void ReadBlob(Form& form, const Words& told) {
    const Vector3 size = told.Size();
    AddBlob(form, told.Paint(), size, SidesOf(std::max({size.x, size.y, size.z}), {{0.2f, 18}, {0.09f, 12}, {0.04f, 8}}, 6));
}
void ReadPipe(Form& form, const Words& told) {
    const float radius = told.Number(2, 0);
    AddPipe(form, told.Paint(), told.Points(3), radius, SidesOf(radius, {{0.03f, 10}, {0.012f, 7}, {0.006f, 5}}, 3), told.line.words[0] == "bent");
}
void ReadPlant(Form& form, const Words& told) {
    const bool isKnown = AddPlant(form, told.line.Word(1, "its kind"), told.Paint(2), told.Paint(3), told.Flat(4), told.Count(4, 2), told.chance);
    if (!isKnown) told.line.Fail("there is no plant \"" + told.line.words[1] + "\"");
}
void ReadTube(Form& form, const Words& told) {
    const std::vector<Vector3> ends = told.Points(3);
    AddTube(form, told.Paint(), ends[0], ends[1], told.Number(2, 0), told.Number(2, 1, told.Number(2, 0)), told.Count(2, 2, 6));
}
void ReadFacet(Form& form, const Words& told) {  // seen from both sides
    const std::vector<Vector3> corners = told.Points(2, 3);
    for (size_t i = 2; i < corners.size(); ++i) {
        form.Polygon(told.Paint(), {corners[0], corners[i - 1], corners[i]});
        form.Polygon(told.Paint(), {corners[0], corners[i], corners[i - 1]});
    }
}

// False also for measures that lead to infinite numbers.
bool IsNear(Vector3 at) {
    constexpr float Farthest = 200;  // metres: cameras see no farther
    return Maths::Length(at) < Farthest;
}

struct Shape {
    size_t length;  // how many words belong to it; those that place it follow
    void (*add)(Form& form, const Words& told);
};
const std::map<std::string_view, Shape> Shapes{
    {"box", {3, ReadBox}},
    {"turned", {3, ReadTurned}},
    {"pipe", {4, ReadPipe}},
    {"bent", {4, ReadPipe}},
    {"sheet", {4, [](Form& form, const Words& told) { AddSheet(form, told.Paint(), told.Points(2), told.Points(3), 0.12f); }}},
    {"strip", {4, [](Form& form, const Words& told) { AddSheet(form, told.Paint(), told.Points(2), told.Points(3), 0); }}},
    {"pillow", {3, [](Form& form, const Words& told) { AddPillow(form, told.Paint(), told.Size(), told.Number(2, 3, 0.6f)); }}},
    {"cloth", {3, [](Form& form, const Words& told) { AddCloth(form, told.Paint(), told.Flat(2), told.Number(2, 2), told.Number(2, 3)); }}},
    {"blob", {3, ReadBlob}},
    {"plate", {3, [](Form& form, const Words& told) { AddPlate(form, told.Paint(), told.Number(2, 0), told.Number(2, 1)); }}},
    {"picture", {4, [](Form& form, const Words& told) { AddPicture(form, told.Paint(), told.Flat(2), told.PartOfPicture()); }}},
    {"roundpicture", {4, [](Form& form, const Words& told) { AddRoundPicture(form, told.Paint(), told.Number(2, 0), told.PartOfPicture()); }}},
    {"prism", {4, [](Form& form, const Words& told) { AddPrism(form, told.Paint(), told.FlatPoints(3, 3), told.Number(2, 0)); }}},
    {"books", {3, [](Form& form, const Words& told) { AddBooks(form, told.Paints(), told.Size(), told.chance); }}},
    {"plant", {5, ReadPlant}},
    {"block", {3, [](Form& form, const Words& told) { AddBlock(form, told.Paint(), told.Size()); }}},
    {"edged", {4, [](Form& form, const Words& told) { AddEdged(form, told.Paint(), told.FlatPoints(3), told.Count(2, 0)); }}},
    {"disc", {3, [](Form& form, const Words& told) { AddDisc(form, told.Paint(), told.Number(2, 0), told.Number(2, 1, 0), told.PartOfCircle()); }}},
    {"wall", {3, [](Form& form, const Words& told) { AddWall(form, told.Paint(), told.Number(2, 0), told.Number(2, 1), told.PartOfCircle(), true); }}},
    {"ring", {3, [](Form& form, const Words& told) { AddWall(form, told.Paint(), told.Number(2, 0), told.Number(2, 1), told.PartOfCircle(), false); }}},
    {"tube", {4, ReadTube}},
    {"truss", {4, [](Form& form, const Words& told) { AddTruss(form, told.Paint(), told.Points(3)[0], told.Points(3)[1], told.Number(2, 0)); }}},
    {"facet", {3, ReadFacet}},
    {"halo", {3, [](Form& form, const Words& told) { form.halos.push_back({{}, told.Number(2, 0), told.Paint()}); }}},
};

// Null for "use PART".
const Shape* ShapeOf(const TextLine& line) {
    const std::string& name = line.Word(0, "the shape");
    const auto shape = Shapes.find(name);
    if (shape == Shapes.end() && name != "use") line.Fail("\"" + name + "\" is unknown here");
    return shape == Shapes.end() ? nullptr : &shape->second;
}

}  // namespace

void ShapeReader::CheckIsNew(const TextLine& line) {
    const std::string& name = line.Word(1, "its name");
    if (!names_.insert({line.file, line.words[0], name}).second) line.Fail("there are two with the name \"" + name + "\"");
}

void ShapeReader::AddPaint(const TextLine& line, size_t number) {
    CheckIsNew(line);
    paints_[line.words[1]] = int(number);
}

bool ShapeReader::ReadPart(const TextLine& line) {
    if (line.isIndented && part_) {
        ShapeOf(line);  // raises an error if there is no such shape
        part_->push_back(line);
        return true;
    }
    part_ = nullptr;
    if (line.words[0] != "part") return false;
    CheckIsNew(line);
    part_ = &(parts_[line.words[1]] = {});
    return true;
}

int ShapeReader::PaintOf(const TextLine& line, const std::string& name, const PaintNames& names) const {
    const auto other = names.find(name);
    const auto found = paints_.find(other == names.end() ? name : other->second);
    if (found == paints_.end()) line.Fail("there is no paint \"" + name + "\"");
    return found->second;
}

std::vector<Matrix> ShapeReader::PlacesOf(const TextLine& line, size_t from, Options options) {
    Vector3 at, step;
    std::string turned = "0", sized = "1", mirror;  // one number or three
    int copies = 1;
    float around = 0, loose = 0, scatter = 0;
    options.merge(Options{{"at", &at}, {"turn", &turned}, {"size", &sized}, {"copies", &copies}, {"step", &step}, {"around", &around},
                          {"loose", &loose}, {"scatter", &scatter}, {"mirror", &mirror}});
    ReadOptions(line, from, options);
    const auto isOne = [](const std::string& text) { return text.find(',') == text.npos; };
    const Vector3 turn = isOne(turned) ? Vector3(0, float(ParseNumber(line, turned)), 0) : ParseVector(line, turned);
    const Vector3 size = isOne(sized) ? Vector3(1, 1, 1) * float(ParseNumber(line, sized)) : ParseVector(line, sized);
    if (size.x * size.y * size.z == 0) line.Fail("\"size\" can't be 0");
    if (!mirror.empty() && mirror != "x") line.Fail("\"mirror\" can only be x");
    std::vector<Matrix> places;
    for (int i = 0; i < copies; ++i) {
        const auto off = [&] { return scatter > 0 ? (chance() - 0.5f) * 2 * scatter : 0.0f; };
        const Vector3 shift(off(), off(), off()), tilt(off() * 10, off() * 60 + (loose ? chance(-loose, loose) : 0), off() * 10);
        const Matrix own = Maths::Transform(at + step * float(i) + shift, Maths::Euler(turn + tilt), size);
        places.push_back(around ? Maths::Rotation(Maths::Euler(0, around * float(i), 0)) * own : own);
        if (!mirror.empty()) places.push_back(Maths::Scaling({-1, 1, 1}) * places.back());
    }
    return places;
}

Form ShapeReader::MakePart(const TextLine& line, const std::string& name, const PaintNames& names) {
    auto part = parts_.extract(name);  // it isn't there meanwhile, as it can't be a part of itself
    if (!part) line.Fail("there is no part \"" + name + "\"");
    if (part.mapped().empty()) line.Fail("the part \"" + name + "\" is empty: its lines must be indented");
    for (const auto& [own, other] : names)
        for (const std::string& paint : {own, other})
            if (!paints_.contains(paint)) line.Fail("there is no paint \"" + paint + "\"");
    Form form;
    for (const TextLine& own : part.mapped()) Add(form, own, names);
    parts_.insert(std::move(part));
    return form;
}

void ShapeReader::Add(Form& form, const TextLine& whole, const PaintNames& outer) {
    TextLine line = whole;
    const PaintNames names = TakeNames(line, outer);
    const Shape* const shape = ShapeOf(line);
    Form one;
    if (shape) shape->add(one, {line, *this, names, chance});
    else one = MakePart(line, line.Word(1, "the part"), names);
    const auto faces = std::ssize(form.faces), planes = std::ssize(form.planes);
    for (const Matrix& place : PlacesOf(line, shape ? shape->length : 2)) form.Append(one, place);
    const bool isPossible = std::all_of(form.faces.begin() + faces, form.faces.end(), [](const Face& face) { return std::ranges::all_of(face.corners, IsNear, &Corner::at); }) &&
                            std::all_of(form.planes.begin() + planes, form.planes.end(), [](const Plane& plane) { return IsNear(plane.corner); });
    if (!isPossible) line.Fail("this is too large, or too far away to be seen");
}

}  // namespace tools::shapes
