/*
 * Reads the texts of props, seats, parts and paints, and builds one thing of them as a solid.
 * Build goes through a thing's lines and their copies, MakeCopy reads a line for one copy and
 * places it, and Make makes the shape. A line "use" leads from Make back into Build, for the part
 * that it names. Context is handed down by value and carries the colours, the hands and the
 * mirroring. The numbers that ThingTexts gives out in reading order end this recursion, since a
 * thing can use only what has a lower number.
 */
#include "tools/figures/things/Things.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "tools/figures/things/Shapes.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

const ThingTexts::Thing& ThingTexts::Thing::Used() const {
    Use(head);
    return *this;
}

ThingTexts::ThingTexts(const std::string& folder) {
    int count = 0;
    for (const char* file : {"/props.txt", "/seats.txt"}) {
        // Null again for each file, so an indented line at its top isn't added to the last thing
        // of the file before.
        Thing* thing = nullptr;
        for (const TextLine& line : ReadEntries(folder + file)) {
            if (line.isIndented && thing) {
                thing->shapes.push_back(line);
                continue;
            }
            const std::string &kind = line.words[0], &name = line.Word(1, "its name");
            if (kind != "prop" && kind != "seat" && kind != "part" && kind != "paint") line.Fail("\"" + kind + "\" is unknown here");
            const bool isPaint = kind == "paint";
            if (kind != "prop") EachOption(line, isPaint ? 3 : 2, [](const auto&...) { return false; });  // only props have options
            // The count runs on through both files, so seats can use the parts and paints of
            // props.txt, but not the other way round. Props, seats and parts share one map and
            // thus their names; a paint may be called like a thing.
            const auto [entry, isNew] = (isPaint ? paints : things).insert({name, {line, ++count, {}}});
            if (!isNew) line.Fail("there is another \"" + name + "\" above");
            thing = isPaint ? nullptr : &entry->second;
        }
    }
}

// A thing of this name but of another kind counts as not found, and the error lists the names of
// the kind that was asked for.
const ThingTexts::Thing& ThingTexts::Of(std::string_view kind, std::string_view name) const {
    const auto found = things.find(name);
    if (found != things.end() && found->second.head.words[0] == kind) return found->second;
    std::vector<std::string_view> known;
    for (const auto& [other, thing] : things)
        if (thing.head.words[0] == kind) known.emplace_back(other);
    throw std::runtime_error(NoSuch(kind, name, known, std::identity()));
}

namespace {

// For whom a thing is built, and how another thing uses it as a part
struct Context {
    const ThingTexts& texts;
    Color own;
    Hands hands;
    int number;  // of the thing that uses it, in the order of the texts
    // Paints that a "use" line gives to its part under other names. ColorOf looks here before it
    // looks in the texts.
    PaintNames names = {};
    Vector3 mirror{1, 1, 1};  // -1 for each axis along which it is mirrored
};

// Finds the paint or the part that a line names. kind: one of these two words
const ThingTexts::Thing& FindAbove(const Context& context, const TextLine& line, const std::string& kind, const std::string& name) {
    const auto& all = kind == "paint" ? context.texts.paints : context.texts.things;
    const auto found = all.find(name);
    if (found == all.end()) line.Fail(NoSuch(kind, name, all));
    // The thing itself is refused too, as its number is equal. Without this, a part that uses
    // itself would be built without end.
    if (found->second.number >= context.number) line.Fail("the " + kind + " \"" + name + "\" must stand above");
    return found->second.Used();
}

// Reads a paint: NAME, #RRGGBB, either of them with *FACTOR, or COLOUR:COLOUR:SHARE
Color ColorOf(const Context& context, const TextLine& line, const std::string& paint) {
    // Split before the factor is looked for, so each side may have its own: "red*0.5:white:0.25"
    // goes a quarter of the way from the halved red to white.
    if (const std::vector<std::string> mixed = Strings::Split(paint, ":"); mixed.size() == 3)
        return Maths::Lerp(ColorOf(context, line, mixed[0]), ColorOf(context, line, mixed[1]), float(ParseNumber(line, mixed[2])));
    if (const size_t times = paint.find('*'); times != paint.npos)
        return ColorOf(context, line, paint.substr(0, times)) * float(ParseNumber(line, paint.substr(times + 1)));
    // Stands before the given names, so no "use" line can put another paint in place of "own".
    if (paint == "own") return context.own;
    if (paint[0] == '#') {
        const Color color = ParseColor(line, paint);
        const auto rounded = [](float part) { return std::round(part * 100) / 100; };  // the cards' colours were chosen in hundredths
        return {rounded(color.r), rounded(color.g), rounded(color.b)};
    }
    const auto given = context.names.find(paint);
    // Read without the names, so a paint that is given under its own name is looked up in the
    // texts instead of here again and again.
    if (given != context.names.end()) return ColorOf({context.texts, context.own, {}, context.number}, line, given->second);
    const auto& [told, number, ignored] = FindAbove(context, line, "paint", paint);
    // A paint's colour is read with the paint's own number and line: it can build on paints above
    // it, and errors point to where it is told.
    return ColorOf({context.texts, context.own, {}, number}, told, told.Word(2, "its colour"));
}

Solid Build(const ThingTexts::Thing& thing, Context context);

// Makes a shape or a part where the line says.
Solid Make(const Shape* shape, ShapeLine line, Context context) {
    // Without a turn, or if it turns by itself, the shape is made right at its place.
    if (shape && (shape->isTurned || line.turn == Vector3())) return shape->make(line);
    // Made around the origin first and moved after the turn. With `at` still in the line, the turn
    // would swing the shape around the origin.
    const Vector3 at = std::exchange(line.at, {});
    const Quaternion turn = Maths::Euler(line.turn);
    Solid solid;
    if (shape) solid = shape->make(line);
    else {
        const ThingTexts::Thing& part = FindAbove(context, line, "part", line.Word(1, "the part"));
        // The part's own lines multiply their places by this, so mirroring reaches down through
        // parts within parts.
        context.mirror = line.mirror;
        solid = Build(part, context);
    }
    for (Vertex& vertex : solid.vertices) vertex.at = turn * vertex.at + at;
    return solid;
}

// How the copies of a shape are placed.
struct Copies {
    int count = 1;
    float from = 0, around = 0;
    Vector3 at, step, circle;
    std::vector<float> turn{0}, spin{0};
    std::string along, mirror;
};

// Places a shape as one of its copies. number: how many steps it is away from "at"
void PutCopy(ShapeLine& line, const Copies& copies, float number) {
    const auto angles = [&](const std::vector<float>& told) {
        if (told.size() != 1 && told.size() != 3) line.Fail("a turn is one angle or three");
        return told.size() == 1 ? Vector3(0, told[0], 0) : Vector3(told[0], told[1], told[2]);
    };
    // The circle is its radius, its first angle and the angle of each step: with 0.5,0,90 the copy
    // at number 2 stands at 180 degrees, 0.5 from its place.
    const Vector3 around(0, copies.around * number, 0), &circle = copies.circle;
    line.at = Maths::AngleAxis(around.y, {0, 1, 0}) * copies.at + copies.step * number;
    line.at += DirectionAt(circle.y + circle.z * number, 0) * circle.x;
    // What is carried around the y axis also turns with it: turn 10 and around 90 give 190 degrees
    // at number 2.
    line.turn = angles(copies.turn) + angles(copies.spin) * number + around;
    if (copies.along.empty()) return;
    const Path path(line.Points(copies.along));
    // The middle of each copy's share of the path: four copies stand at 0.125, 0.375, 0.625 and
    // 0.875, none at an end.
    const float t = (number + 0.5f) / copies.count;
    const Vector3 direction = path(t + 0.02f) - path(t - 0.02f);
    // Replaces the place from `at`, `step` and `circle`. Of the turn, only x is replaced, by the
    // path's slope between y and z.
    line.at = path(t);
    line.turn.x = -std::atan2(direction.y, direction.z) * Maths::ToDegrees;
}

// "x" or "z" adds a mirrored side to the usual one.
std::vector<Vector3> SidesOf(const TextLine& line, const std::string& mirror) {
    if (mirror.empty()) return {{1, 1, 1}};
    if (mirror != "x" && mirror != "z") line.Fail("things are mirrored along x or z");
    return {{1, 1, 1}, mirror == "x" ? Vector3(-1, 1, 1) : Vector3(1, 1, -1)};
}

// Reads the words after a shape's measures. count: of the words before them
Copies ReadShape(ShapeLine& line, size_t count) {
    Copies copies;
    const Options options{{"at", &copies.at},         {"turn", &copies.turn},   {"mirror", &copies.mirror}, {"copies", &copies.count},
                          {"from", &copies.from},     {"step", &copies.step},   {"around", &copies.around}, {"spin", &copies.spin},
                          {"circle", &copies.circle}, {"along", &copies.along}, {"front", &line.front},     {"up", &line.up},
                          {"gloss", &line.gloss},     {"flat", &line.flat},     {"sides", &line.sides},     {"rings", &line.rings}};
    // Catches a forgotten measure, as in "box red at 0,0.3,0", where "at" would be taken for the
    // size.
    for (size_t i = 2; i < std::min(count, line.words.size()); ++i)
        if (options.contains(line.words[i])) line.Fail("\"" + line.words[0] + "\" needs a paint and its measures before \"" + line.words[i] + "\"");
    ReadOptions(line, count, options);
    return copies;
}

// "red|white": the copies take turns
void ChooseWords(TextLine& line, int copy) {
    // Any word can have choices, the shape's name too, so this must come before the line is read.
    // With two choices, copies 0 and 2 get the first.
    for (std::string& word : line.words) {
        const std::vector<std::string> choices = Strings::Split(word, "|");
        word = choices[copy % choices.size()];
    }
}

// Makes what a line says, as one of its copies.
Solid MakeCopy(const TextLine& told, int copy, Context context) {
    ShapeLine line{told};
    ChooseWords(line, copy);
    const std::string& kind = line.words[0];
    const Shape* const shape = kind == "use" ? nullptr : &ShapeNamed(kind);
    if (!shape) context.names = TakeNames(line, context.names);
    const Copies copies = ReadShape(line, shape ? shape->words : 2);
    // Set before PutCopy, which may measure the points of `along` from a hand.
    line.hands = context.hands;
    // Refers to this call's context and line, so it must not be used after MakeCopy returns.
    line.colorOf = [&](const std::string& paint) { return ColorOf(context, line, paint); };
    // With from -1, three copies and a step of 0.1 stand at -0.1, 0 and 0.1 from `at`.
    PutCopy(line, copies, float(copy) + copies.from);
    Solid solid;
    for (const Vector3& side : SidesOf(line, copies.mirror)) {
        ShapeLine one = line;
        // Signs multiply: the mirrored side of a mirrored part is the usual one again.
        one.mirror = context.mirror * side;
        one.at = one.at * one.mirror;
        one.front = one.front * one.mirror;
        // The turn isn't mirrored with the place. It also counts if it came from `around`, `spin`
        // or `along`.
        if (one.mirror != Vector3(1, 1, 1) && one.turn != Vector3()) line.Fail("what is turned can't be mirrored");
        solid.Append(Make(shape, one, context));
    }
    return solid;
}

Solid Build(const ThingTexts::Thing& thing, Context context) {
    context.number = thing.number;
    Solid solid;
    for (const TextLine& line : thing.shapes) {
        const auto copies = std::ranges::find(line.words, "copies");
        // Needed here for the loop, before the line's options are read. MakeCopy reads it again
        // for `along`.
        const int count = copies == line.words.end() ? 1 : ParseCount(line, line.Word(copies - line.words.begin() + 1, "their number"));
        for (int copy = 0; copy < count; ++copy) line.Run([&] { solid.Append(MakeCopy(line, copy, context)); });
    }
    return solid;
}

}  // namespace

Solid MakeThing(const ThingTexts& texts, const ThingTexts::Thing& thing, const Color& own, const Hands& hands) {
    // The 0 only fills the place: Build sets the thing's own number first.
    return Build(thing, {texts, own, hands, 0});
}

}  // namespace tools::figures
