/*
 * Turns lines of text into forms: a line names a shape or a part, its paints, its lists of
 * numbers, and then how copies of it are placed. AddPaint and ReadPart must first collect what
 * later lines refer to; a part is kept as lines and only made when it is used. Add does the main
 * work: it finds the shape in a table, checks the lists, fills a form and appends it once for each
 * place. For "use" it calls MakePart, which calls Add for each line of the part.
 */
#include "tools/shapes/ShapeReader.h"

#include <algorithm>

#include "engine/core/Strings.h"

namespace tools::shapes {

namespace {

// A line that describes a shape: its paints, then lists of numbers such as "0,1,0/1,1,0".
struct ShapeLine {
    // The references must outlive this object, which exists only during one call of
    // ShapeReader::Add. That call fills lists before the shape's function sees them.
    Form& form;  // gets the shape
    const TextLine& line;
    const ShapeReader& reader;
    const PaintNames& names;
    Chance& chance;
    std::vector<std::vector<std::vector<float>>> lists = {};  // each has one or more points, and a point its numbers

    int Paint(size_t word = 1) const { return reader.PaintOf(line.Word(word, "the paint"), names); }
    std::vector<int> Paints() const {
        std::vector<int> paints;
        for (const std::string& name : Strings::Split(line.words[1], ",")) paints.push_back(reader.PaintOf(name, names));
        return paints;
    }
    // Those of the first list, whose last numbers may be left out.
    float Number(size_t index, float usual = 0) const { return index < lists[0][0].size() ? lists[0][0][index] : usual; }
    int Whole(size_t index, int usual = 0) const { return int(Number(index, float(usual))); }
    Vector2 FlatSize() const { return {Number(0), Number(1)}; }
    Vector3 Size() const {
        // The smallest of the three is below 0 if any is. Numbers left out count as 0.
        if (std::min({Number(0), Number(1), Number(2)}) < 0) line.Fail("a size can't be below 0");
        return {Number(0), Number(1), Number(2)};
    }
    // These follow two numbers that the shape itself uses. Left out, they are 0, 360 and 40.
    Arc PartOfCircle() const { return {Number(2), Number(3, 360), Whole(4, 40)}; }
    Area PartOfPicture() const {  // the text has its left, bottom, width and height, in sixteenths of the picture
        // "4,0,8,16" becomes 0.25, 0, 0.75 and 1: the width and height are turned into the right
        // and top edges.
        const std::vector<float>& n = lists[1][0];
        return {n[0] / 16, n[1] / 16, (n[0] + n[2]) / 16, (n[1] + n[3]) / 16};
    }
    template <class Vector = Vector3>
    std::vector<Vector> Points(size_t list) const {
        // Points of two numbers get a z of 0, and Vector2 drops z again.
        std::vector<Vector> points;
        for (const std::vector<float>& n : lists[list]) points.push_back(Vector(Vector3(n[0], n[1], n.size() > 2 ? n[2] : 0)));
        return points;
    }
};

void ReadBox(const ShapeLine& shape) {
    const Vector3 size = shape.Size();
    // Without a fourth number, 8% of the smallest side is used: a box of 0.2 by 0.5 by 1 gets
    // 0.016.
    AddBox(shape.form, shape.Paint(), size, shape.Number(3, std::min({size.x, size.y, size.z}) * 0.08f));
}
void ReadTube(const ShapeLine& shape) {
    const float radius = shape.Number(0);
    // The second radius is the same as the first if left out. Two points can be read without a
    // check because the rule for this list demands them.
    AddTube(shape.form, shape.Paint(), shape.Points(1)[0], shape.Points(1)[1], radius, shape.Number(1, radius), shape.Whole(2, 6));
}
void ReadGlobe(const ShapeLine& shape) {
    constexpr int Sides = 16, Rings = 10;
    const std::vector<Vector3> points = shape.Points(0);
    // The number of stretches between points, at least 1 because an outline has two points or
    // more. The division below rounds up, so that there are no fewer than ten rings: three
    // stretches get 4 steps each.
    const int pieces = int(points.size()) - 1;
    std::vector<Vector2> outline;
    for (const Vector3 point : Smoothed(points, (Rings + pieces - 1) / pieces)) outline.push_back(Vector2(point));
    AddEdged(shape.form, shape.Paint(), outline, Sides);
}
void ReadFacet(const ShapeLine& shape) {  // seen from both sides
    const std::vector<Vector3> corners = shape.Points(0);
    // A fan of triangles around the first corner: four corners give 0, 1, 2 and 0, 2, 3. It fills
    // the outline correctly if that is convex. The second polygon has the opposite order, so it
    // faces the other way.
    for (size_t i = 2; i < corners.size(); ++i) {
        shape.form.Polygon(shape.Paint(), {corners[0], corners[i - 1], corners[i]});
        shape.form.Polygon(shape.Paint(), {corners[0], corners[i], corners[i - 1]});
    }
}

// What a list of numbers may have.
struct ListRule {
    size_t least, most;  // how many numbers each point has
    size_t points = 1;   // how many points it has at least; 1: it has only one
};
// The first four demand a single point with exactly that many numbers. The others demand at least
// two or three points and set no upper limit.
constexpr ListRule One{1, 1}, Two{2, 2}, Three{3, 3}, Four{4, 4}, Line{3, 3, 2}, Outline{2, 2, 2}, Polygon{3, 3, 3};

struct Shape {
    std::vector<ListRule> lists;
    void (*add)(const ShapeLine& shape);
    size_t names = 1;  // how many words stand between the shape's name and its lists

    // A box has its options from word 3 on, a plant from word 5, as three words stand before its
    // list.
    size_t Length() const { return 1 + names + lists.size(); }  // in words; those that place it follow
};
// The functions read their lists by index without a check, so the rules here must promise at least
// what they read. A number that a rule makes optional has to be read with Number or Whole, which
// have a default.
const std::map<std::string_view, Shape> Shapes{
    {"box", {{{3, 4}}, ReadBox}},
    {"turned", {{Outline}, [](const ShapeLine& s) { AddTurned(s.form, s.Paint(), s.Points<Vector2>(0)); }}},
    {"pipe", {{One, Line}, [](const ShapeLine& s) { AddPipe(s.form, s.Paint(), s.Points(1), s.Number(0)); }}},
    {"bent", {{One, Line}, [](const ShapeLine& s) { AddPipe(s.form, s.Paint(), Smoothed(s.Points(1), s.form.Steps(SmoothSteps, 2)), s.Number(0)); }}},
    {"sheet", {{Line, Line}, [](const ShapeLine& s) { AddSheet(s.form, s.Paint(), s.Points(0), s.Points(1), 0.12f); }}},
    {"strip", {{Line, Line}, [](const ShapeLine& s) { AddSheet(s.form, s.Paint(), s.Points(0), s.Points(1), 0); }}},
    {"pillow", {{{3, 4}}, [](const ShapeLine& s) { AddPillow(s.form, s.Paint(), s.Size(), s.Number(3, 0.6f)); }}},
    {"cloth", {{Four}, [](const ShapeLine& s) { AddCloth(s.form, s.Paint(), s.FlatSize(), s.Number(2), s.Number(3)); }}},
    {"blob", {{Three}, [](const ShapeLine& s) { AddBlob(s.form, s.Paint(), s.Size()); }}},
    {"plate", {{Two}, [](const ShapeLine& s) { AddPlate(s.form, s.Paint(), s.Number(0), s.Number(1)); }}},
    {"picture", {{Two, Four}, [](const ShapeLine& s) { AddPicture(s.form, s.Paint(), s.FlatSize(), s.PartOfPicture()); }}},
    {"roundpicture", {{One, Four}, [](const ShapeLine& s) { AddRoundPicture(s.form, s.Paint(), s.Number(0), s.PartOfPicture()); }}},
    {"prism", {{One, {2, 2, 3}}, [](const ShapeLine& s) { AddPrism(s.form, s.Paint(), s.Points<Vector2>(1), s.Number(0)); }}},
    {"books", {{Three}, [](const ShapeLine& s) { AddBooks(s.form, s.Paints(), s.Size(), s.chance); }}},
    {"plant",
     {{Three}, [](const ShapeLine& s) { AddPlant(s.form, s.line.words[1], s.Paint(2), s.Paint(3), s.FlatSize(), s.Whole(2), s.chance); }, 3}},
    {"block", {{Three}, [](const ShapeLine& s) { AddBlock(s.form, s.Paint(), s.Size()); }}},
    {"edged", {{One, Outline}, [](const ShapeLine& s) { AddEdged(s.form, s.Paint(), s.Points<Vector2>(1), s.Whole(0)); }}},
    {"globe", {{Outline}, ReadGlobe}},
    {"disc", {{{1, 5}}, [](const ShapeLine& s) { AddDisc(s.form, s.Paint(), s.Number(0), s.Number(1), s.PartOfCircle()); }}},
    {"wall", {{{2, 5}}, [](const ShapeLine& s) { AddWall(s.form, s.Paint(), s.Number(0), s.Number(1), s.PartOfCircle(), Side::Inside); }}},
    {"ring", {{{2, 5}}, [](const ShapeLine& s) { AddWall(s.form, s.Paint(), s.Number(0), s.Number(1), s.PartOfCircle(), Side::Outside); }}},
    {"tube", {{{1, 3}, Line}, ReadTube}},
    {"truss", {{One, Line}, [](const ShapeLine& s) { AddTruss(s.form, s.Paint(), s.Points(1)[0], s.Points(1)[1], s.Number(0)); }}},
    {"facet", {{Polygon}, ReadFacet}},
    {"halo", {{One}, [](const ShapeLine& s) { s.form.halos.push_back({{}, s.Number(0), s.Paint()}); }}},
};

// Splits the text at "/" into points and checks each against the rule. "0,1,0/1,1,0" has two
// points of three numbers: it fits Line, but Three refuses it as too many points.
std::vector<std::vector<float>> ReadList(const TextLine& line, const std::string& text, const ListRule& rule) {
    constexpr float Most = 1000;  // higher numbers are mistakes, and could fill the memory
    const auto refuse = [&line](const std::string& part, const char* what) { line.Fail("\"" + part + "\" has too " + what); };
    std::vector<std::vector<float>> points;
    for (const std::string& point : Strings::Split(text, "/")) {
        const std::vector<float>& numbers = points.emplace_back(ParseNumbers(line, point));
        if (numbers.size() < rule.least) refuse(point, "few numbers");
        if (numbers.size() > rule.most) refuse(point, "many numbers");
        // The sign doesn't matter: -1001 is refused as well.
        if (std::ranges::any_of(numbers, [](float number) { return std::abs(number) > Most; })) refuse(point, "high a number");
    }
    if (points.size() < rule.points) refuse(text, "few points");
    if (points.size() > 1 && rule.points == 1) refuse(text, "many points");
    return points;
}

// Null for "use PART".
const Shape* ShapeOf(const TextLine& line) {
    // "use" isn't in the table, because it needs the parts that the reader keeps. Any other
    // unknown name raises an error, so null can mean only "use".
    const std::string& name = line.Word(0, "the shape");
    const auto shape = Shapes.find(name);
    if (shape == Shapes.end() && name != "use") line.Fail(NoSuch("shape", name, Shapes));
    return shape == Shapes.end() ? nullptr : &shape->second;
}

}  // namespace

// The file and the first word are part of the key. So a paint and a part may share a name, and so
// may two files. But paints_ and parts_ know only the name, so the later one then replaces the
// earlier.
void ShapeReader::CheckIsNew(const TextLine& line) {
    const std::string& name = line.Word(1, "its name");
    if (!names_.insert({line.file, line.words[0], name}).second) line.Fail("there are two with the name \"" + name + "\"");
}

// number is what PaintOf later returns for this name.
void ShapeReader::AddPaint(const TextLine& line, size_t number) {
    CheckIsNew(line);
    paints_[line.words[1]] = int(number);
}

// Returns whether the line belonged to a part; if not, it is left to the caller. Indented lines
// are collected until one that isn't indented closes the part.
bool ShapeReader::ReadPart(const TextLine& line) {
    if (line.isIndented && part_) {
        ShapeOf(line);  // raises an error if there is no such shape
        part_->push_back(line);
        return true;
    }
    part_ = nullptr;
    if (line.words[0] != "part") return false;
    CheckIsNew(line);
    // The pointer stays valid while other parts are added, as the map doesn't move its elements.
    // Assigning an empty list drops the lines of an earlier part with the same name.
    part_ = &(parts_[line.words[1]] = {});
    return true;
}

// A name is replaced only once: if names has "wood" for "oak" and "oak" for "pine", "wood" gives
// the number of "oak". Names without a replacement stand for themselves.
int ShapeReader::PaintOf(const std::string& name, const PaintNames& names) const {
    const auto other = names.find(name);
    return FindNamed(paints_, "paint", other == names.end() ? name : other->second);
}

// Gives one matrix for each copy, or two if it is mirrored. from is the first word after the
// shape's own. The caller can pass further options, which are read from the same words.
std::vector<Matrix> ShapeReader::PlacesOf(const TextLine& line, size_t from, Options options) {
    Vector3 at, step;
    std::string turned = "0", sized = "1", mirror;  // one number or three
    int copies = 1;
    float around = 0, loose = 0, scatter = 0;
    // The options point to the variables above, and those not on the line keep their defaults.
    // merge doesn't overwrite, so an option of the caller with the same name wins.
    options.merge(Options{{"at", &at},
                          {"turn", &turned},
                          {"size", &sized},
                          {"copies", &copies},
                          {"step", &step},
                          {"around", &around},
                          {"loose", &loose},
                          {"scatter", &scatter},
                          {"mirror", &mirror}});
    ReadOptions(line, from, options);
    const auto isOne = [](const std::string& text) { return text.find(',') == text.npos; };
    // A single number turns around the vertical axis: "90" means 0, 90, 0. A single size counts
    // for all three axes.
    const Vector3 turn = isOne(turned) ? Vector3(0, float(ParseNumber(line, turned)), 0) : ParseVector(line, turned);
    const Vector3 size = isOne(sized) ? Vector3(1, 1, 1) * float(ParseNumber(line, sized)) : ParseVector(line, sized);
    // The product is 0 if one of them is, which would flatten the shape.
    if (size.x * size.y * size.z == 0) line.Fail("\"size\" can't be 0");
    if (!mirror.empty() && mirror != "x") line.Fail("\"mirror\" can only be x");
    std::vector<Matrix> places;
    // Draws nothing without scatter, so lines that don't use it leave the sequence of random
    // numbers as it was.
    const auto random = [&] { return scatter > 0 ? (chance() - 0.5f) * 2 * scatter : 0.0f; };
    for (int i = 0; i < copies; ++i) {
        const Vector3 shift(random(), random(), random());
        // A scatter of 0.1 moves a copy by up to 0.1, tilts it by up to 1 degree and turns it by
        // up to 6. loose only turns it.
        const Vector3 tilt(random() * 10, random() * 60 + (loose ? chance(-loose, loose) : 0), random() * 10);
        const Matrix place = Maths::Transform(at + step * float(i) + shift, Maths::Euler(turn + tilt), size);
        // around turns the copy after it was placed, so it moves on a circle about the origin:
        // with "at" 1,0,0, four copies and 90 degrees, they form a ring. The first one stays where
        // it is.
        places.push_back(around ? Maths::Rotation(Maths::Euler(0, around * float(i), 0)) * place : place);
        // Checked for each copy, as a step can carry the later ones far away although the first is
        // near.
        CheckIsNear(Maths::Point(places.back(), {}));
        if (!mirror.empty()) places.push_back(Maths::Scaling({-1, 1, 1}) * places.back());
    }
    return places;
}

// Makes the part anew for each use, so its paints and random numbers can differ from one use to
// the next.
Form ShapeReader::MakePart(const TextLine& line, const std::string& name, const PaintNames& names) {
    // Indirect use is caught too: if two parts use each other, the inner search fails and raises
    // the error for an unknown part instead of going on without end.
    auto part = parts_.extract(name);  // it isn't there meanwhile, as it can't be a part of itself
    if (!part) line.Fail(NoSuch("part", name, parts_));
    if (part.mapped().empty()) line.Fail("the part \"" + name + "\" is empty: its lines must be indented");
    // Both names of each replacement must exist, so a misspelt one is noticed even if no line of
    // the part has that paint.
    for (const auto& [own, other] : names)
        for (const std::string& paint : {own, other})
            if (!paints_.contains(paint)) line.Fail(NoSuch("paint", paint, paints_));
    Form form;
    for (const TextLine& own : part.mapped()) own.Run([&] { Add(form, own, names); });
    // Puts the same lines back, so that the next line can use the part.
    parts_.insert(std::move(part));
    return form;
}

void ShapeReader::Add(Form& form, const TextLine& whole, const PaintNames& outer) {
    // TakeNames works on a copy, as the line may belong to a part and be needed again.
    TextLine line = whole;
    const PaintNames names = TakeNames(line, outer);
    const Shape* const shape = ShapeOf(line);
    // Made once and appended for each place, so copies on one line are the same but for where they
    // stand. For a part this form is replaced, and the lines within it have set isCoarse for
    // themselves.
    Form one{.isCoarse = isCoarse_};
    if (shape) {
        ShapeLine read{one, line, *this, names, chance};
        // The lists follow the names: a pipe has them in words 2 and 3. The number of lists
        // already read selects the next word.
        for (const ListRule& rule : shape->lists)
            read.lists.push_back(ReadList(line, line.Word(1 + shape->names + read.lists.size(), "its size"), rule));
        shape->add(read);
    } else one = MakePart(line, line.Word(1, "the part"), names);
    // Places are worked out after the shape is made, so their random numbers are drawn after its
    // own. With "use", two words come before the options: "use" and the part's name.
    for (const Matrix& place : PlacesOf(line, shape ? shape->Length() : 2)) form.Append(one, place);
}

}  // namespace tools::shapes
