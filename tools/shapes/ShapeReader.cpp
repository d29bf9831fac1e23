#include "tools/shapes/ShapeReader.h"

#include <algorithm>

#include "engine/core/Strings.h"

namespace tools::shapes {

namespace {

// What a line tells of a shape: one or more paints, then lists of numbers.
struct Told {
    const TextLine& line;
    const ShapeReader& reader;
    const PaintNames& names;
    Chance& chance;
    std::vector<std::vector<std::vector<float>>> lists = {};  // each has one or more points, and a point its numbers

    int Paint(size_t word = 1) const { return reader.PaintOf(line, line.Word(word, "the paint"), names); }
    std::vector<int> Paints() const {
        std::vector<int> paints;
        for (const std::string& name : Strings::Split(line.words[1], ",")) paints.push_back(reader.PaintOf(line, name, names));
        return paints;
    }
    float Number(size_t index, float usual = 0) const { return index < lists[0][0].size() ? lists[0][0][index] : usual; }
    Vector3 Size() const {
        if (std::min({Number(0), Number(1), Number(2)}) < 0) line.Fail("a size can't be below 0");
        return {Number(0), Number(1), Number(2)};
    }
    Arc PartOfCircle() const { return {Number(2), Number(3, 360), int(Number(4, 40))}; }
    std::array<float, 4> PartOfPicture() const {  // left, bottom, width and height in sixteenths of the picture
        const std::vector<float>& n = lists[1][0];
        return {n[0] / 16, n[1] / 16, (n[0] + n[2]) / 16, (n[1] + n[3]) / 16};
    }
    std::vector<Vector3> Points(size_t list) const {
        std::vector<Vector3> points;
        for (const std::vector<float>& n : lists[list]) points.push_back({n[0], n[1], n[2]});
        return points;
    }
    std::vector<Vector2> FlatPoints(size_t list) const {
        std::vector<Vector2> points;
        for (const std::vector<float>& n : lists[list]) points.push_back({n[0], n[1]});
        return points;
    }
};

// How many sides a round shape needs.
int SidesOf(float size, std::initializer_list<std::pair<float, int>> steps, int least) {
    for (const auto& [above, sides] : steps)
        if (size > above) return sides;
    return least;
}

void ReadBox(Form& form, const Told& told) {
    const Vector3 size = told.Size();
    AddBox(form, told.Paint(), size, told.Number(3, std::min({size.x, size.y, size.z}) * 0.08f));
}
void ReadTurned(Form& form, const Told& told) {
    const std::vector<Vector2> rings = told.FlatPoints(0);
    AddTurned(form, told.Paint(), rings, SidesOf(std::ranges::max(rings, {}, &Vector2::x).x, {{0.25f, 28}, {0.12f, 18}, {0.04f, 12}}, 8));
}
void ReadBlob(Form& form, const Told& told) {
    const Vector3 size = told.Size();
    AddBlob(form, told.Paint(), size, SidesOf(std::max({size.x, size.y, size.z}), {{0.2f, 18}, {0.09f, 12}, {0.04f, 8}}, 6));
}
void ReadPipe(Form& form, const Told& told) {
    const float radius = told.Number(0);
    AddPipe(form, told.Paint(), told.Points(1), radius, SidesOf(radius, {{0.03f, 10}, {0.012f, 7}, {0.006f, 5}}, 3), told.line.words[0] == "bent");
}
void ReadPlant(Form& form, const Told& told) {
    const bool isKnown = AddPlant(form, told.line.words[1], told.Paint(2), told.Paint(3), {told.Number(0), told.Number(1)}, int(told.Number(2)), told.chance);
    if (!isKnown) told.line.Fail("there is no plant \"" + told.line.words[1] + "\"");
}
void ReadTube(Form& form, const Told& told) {
    AddTube(form, told.Paint(), told.Points(1)[0], told.Points(1)[1], told.Number(0), told.Number(1, told.Number(0)), int(told.Number(2, 6)));
}
void ReadFacet(Form& form, const Told& told) {  // seen from both sides
    const std::vector<Vector3> corners = told.Points(0);
    for (size_t i = 2; i < corners.size(); ++i) {
        form.Polygon(told.Paint(), {corners[0], corners[i - 1], corners[i]});
        form.Polygon(told.Paint(), {corners[0], corners[i], corners[i - 1]});
    }
}

struct List {
    size_t least, most;  // how many numbers each point has
    size_t points = 1;   // how many points it has at least; 1: it has only one
};
constexpr List Line{3, 3, 2}, Outline{2, 2, 2};

struct Shape {
    std::vector<List> lists;
    void (*add)(Form& form, const Told& told);
    size_t names = 1;  // how many words stand between the shape and its lists

    size_t Length() const { return 1 + names + lists.size(); }  // in words; those that place it follow
};
const std::map<std::string_view, Shape> Shapes{
    {"box", {{{3, 4}}, ReadBox}},
    {"turned", {{Outline}, ReadTurned}},
    {"pipe", {{{1, 1}, Line}, ReadPipe}},
    {"bent", {{{1, 1}, Line}, ReadPipe}},
    {"sheet", {{Line, Line}, [](Form& form, const Told& told) { AddSheet(form, told.Paint(), told.Points(0), told.Points(1), 0.12f); }}},
    {"strip", {{Line, Line}, [](Form& form, const Told& told) { AddSheet(form, told.Paint(), told.Points(0), told.Points(1), 0); }}},
    {"pillow", {{{3, 4}}, [](Form& form, const Told& told) { AddPillow(form, told.Paint(), told.Size(), told.Number(3, 0.6f)); }}},
    {"cloth", {{{4, 4}}, [](Form& form, const Told& told) { AddCloth(form, told.Paint(), {told.Number(0), told.Number(1)}, told.Number(2), told.Number(3)); }}},
    {"blob", {{{3, 3}}, ReadBlob}},
    {"plate", {{{2, 2}}, [](Form& form, const Told& told) { AddPlate(form, told.Paint(), told.Number(0), told.Number(1)); }}},
    {"picture", {{{2, 2}, {4, 4}}, [](Form& form, const Told& told) { AddPicture(form, told.Paint(), {told.Number(0), told.Number(1)}, told.PartOfPicture()); }}},
    {"roundpicture", {{{1, 1}, {4, 4}}, [](Form& form, const Told& told) { AddRoundPicture(form, told.Paint(), told.Number(0), told.PartOfPicture()); }}},
    {"prism", {{{1, 1}, {2, 2, 3}}, [](Form& form, const Told& told) { AddPrism(form, told.Paint(), told.FlatPoints(1), told.Number(0)); }}},
    {"books", {{{3, 3}}, [](Form& form, const Told& told) { AddBooks(form, told.Paints(), told.Size(), told.chance); }}},
    {"plant", {{{3, 3}}, ReadPlant, 3}},
    {"block", {{{3, 3}}, [](Form& form, const Told& told) { AddBlock(form, told.Paint(), told.Size()); }}},
    {"edged", {{{1, 1}, Outline}, [](Form& form, const Told& told) { AddEdged(form, told.Paint(), told.FlatPoints(1), int(told.Number(0))); }}},
    {"disc", {{{1, 5}}, [](Form& form, const Told& told) { AddDisc(form, told.Paint(), told.Number(0), told.Number(1), told.PartOfCircle()); }}},
    {"wall", {{{2, 5}}, [](Form& form, const Told& told) { AddWall(form, told.Paint(), told.Number(0), told.Number(1), told.PartOfCircle(), true); }}},
    {"ring", {{{2, 5}}, [](Form& form, const Told& told) { AddWall(form, told.Paint(), told.Number(0), told.Number(1), told.PartOfCircle(), false); }}},
    {"tube", {{{1, 3}, Line}, ReadTube}},
    {"truss", {{{1, 1}, Line}, [](Form& form, const Told& told) { AddTruss(form, told.Paint(), told.Points(1)[0], told.Points(1)[1], told.Number(0)); }}},
    {"facet", {{{3, 3, 3}}, ReadFacet}},
    {"halo", {{{1, 1}}, [](Form& form, const Told& told) { form.halos.push_back({{}, told.Number(0), told.Paint()}); }}},
};

std::vector<std::vector<float>> ReadList(const TextLine& line, const std::string& text, const List& list) {
    constexpr float Most = 1000;  // higher numbers are mistakes, and could fill the memory
    std::vector<std::vector<float>> points;
    for (const std::string& point : Strings::Split(text, "/")) {
        const std::vector<float>& numbers = points.emplace_back(ParseNumbers(line, point));
        if (numbers.size() < list.least || numbers.size() > list.most) line.Fail("\"" + point + "\" has too " + (numbers.size() < list.least ? "few" : "many") + " numbers");
        if (std::ranges::any_of(numbers, [](float number) { return std::abs(number) > Most; })) line.Fail("\"" + point + "\" has too high a number");
    }
    if (list.points == 1 ? points.size() > 1 : points.size() < list.points) line.Fail("\"" + text + "\" has too " + (list.points == 1 ? "many" : "few") + " points");
    return points;
}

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
        CheckIsNear(Maths::Point(places.back(), {}));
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
    if (shape) {
        Told told{line, *this, names, chance};
        for (const List& list : shape->lists) told.lists.push_back(ReadList(line, line.Word(1 + shape->names + told.lists.size(), "its size"), list));
        shape->add(one, told);
    } else one = MakePart(line, line.Word(1, "the part"), names);
    for (const Matrix& place : PlacesOf(line, shape ? shape->Length() : 2)) form.Append(one, place);
}

}  // namespace tools::shapes
