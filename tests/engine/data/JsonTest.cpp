/*
 * Checks how described records become JSON or MessagePack and come back. Everything has fields of
 * many kinds, and Full fills it with awkward values that several tests write and read again.
 * Json::Read starts from empty values, while Json::ReadOver changes an existing record and keeps
 * what the text doesn't mention. JsonValue holds a parsed text as a tree, from which records can
 * be read as well. Damaged input has to end in an error or an empty result, not in a crash.
 */
#include "engine/data/Json.h"

#include <gtest/gtest.h>

#include <random>

#include "engine/core/DateTime.h"
#include "engine/core/OrderedMap.h"
#include "engine/data/MessagePack.h"

namespace {

// The gap between 0 and 5 shows whether the value is stored or only its place in the list, which
// would be 1.
enum class Mode { Off, On = 5 };
ENUM_NAMES(Mode)
DESCRIBE_ENUM(Mode, Off, On)

struct Inner {
    RECORD(Inner)
    int depth = 7;
    std::string word = "initial";
    std::shared_ptr<Inner> next;
    // Compares only depth and word. Two records that differ in next count as equal.
    bool operator==(const Inner& o) const { return depth == o.depth && word == o.word; }
};

struct Polygon {
    // A variant writes its class name as "type", so that a list of Polygon pointers can get its
    // Circles back.
    VARIANT_RECORD(Polygon, void)
    virtual ~Polygon() = default;
    int sides = 0;
};
struct Circle : Polygon {
    VARIANT_RECORD(Circle, Polygon)
    float radius = 1;
};

// Most initial values differ from zero or empty, so that the tests can tell a field that was
// cleared from one that was left alone.
struct Everything {
    RECORD(Everything)
    bool flag = true;
    int number = 3;
    uint64_t large = 1;
    int8_t tiny = 1;
    float real = 1.5f;
    double precise = 2.5;
    std::string text = "initial";
    std::optional<std::string> maybe = "initial";
    Mode mode = Mode::On;
    Vector3 place{1, 2, 3};
    Quaternion turn;
    Color colour{1, 1, 1, 1};
    Inner inner;
    std::shared_ptr<Inner> shared;
    std::vector<int> numbers{1, 2};
    std::vector<std::shared_ptr<Inner>> records;
    std::vector<std::shared_ptr<Polygon>> shapes;
    OrderedMap<std::string, float> map;
    std::string params2 = "initial";
    DateTime date{2020, 1, 1};
    // Described as UNSTORED: it doesn't appear in the written text, and reading over a record
    // leaves it as it was.
    int hidden = 9;
};

// Only the text is stored. BeforeWrite makes it from the number of values, and AfterRead makes
// that many values again: three values give "n3", and "n4" gives four.
struct Hooked {
    RECORD(Hooked)
    std::vector<int> values;
    std::string stored;
    void BeforeWrite() { stored = "n" + std::to_string(values.size()); }
    // Reads a single digit, so this works for up to nine values.
    void AfterRead() { values.assign(size_t(stored.at(1) - '0'), 1); }
};

}  // namespace
// The order in these lists is the order in the written text, and FIELD_AS gives a field another
// name there: params2 is stored as "params".
DESCRIBE(Inner, FIELDS(depth, word, next))
DESCRIBE(Polygon, FIELDS(sides))
DESCRIBE(Circle, FIELDS(radius))
DESCRIBE(Everything, FIELDS(flag, number, large, tiny, real, precise, text, maybe, mode, place, turn, colour, inner, shared,
                            numbers, records, shapes, map), FIELD_AS(params2, "params"), FIELDS(date), UNSTORED(hidden))
DESCRIBE(Hooked, FIELDS(stored), UNSTORED(values))

namespace {

Everything Full() {
    Everything all;
    all.large = UINT64_MAX;
    all.tiny = -128;
    // No binary fraction is exactly 0.1. The writer has to find the short text 0.1 and not print
    // the digits of the nearest float.
    all.real = 0.1f;
    all.precise = 1e300;
    all.text = "\"quoted\"\n\xE6\x98\x9F/";
    all.shared = std::make_shared<Inner>();
    all.records = {std::make_shared<Inner>(), std::make_shared<Inner>()};
    all.records[1]->word = "second";
    auto circle = std::make_shared<Circle>();
    circle->radius = 4;
    all.shapes = {circle, std::make_shared<Polygon>()};
    // Added before "a" to show that the map keeps the order of insertion and doesn't sort its
    // keys.
    all.map["b"] = -1;
    all.map["a"] = 2;
    return all;
}

}  // namespace

TEST(Json, WritesPlainTextInTheOrderOfTheList) {
    // The slash and the star character are written as they are, without escapes, and enums as
    // their numbers. The records of type Inner have no next, and the text leaves the field out.
    EXPECT_EQ(
        Json::Write(Full()),
        R"({"flag":true,"number":3,"large":18446744073709551615,"tiny":-128,"real":0.1,"precise":1e+300,)"
        R"("text":"\"quoted\"\n星/","maybe":"initial","mode":5,"place":{"x":1,"y":2,"z":3},)"
        R"("turn":{"x":0,"y":0,"z":0,"w":1},"colour":{"r":1,"g":1,"b":1,"a":1},)"
        R"("inner":{"depth":7,"word":"initial"},)"
        R"("shared":{"depth":7,"word":"initial"},"numbers":[1,2],)"
        R"("records":[{"depth":7,"word":"initial"},{"depth":7,"word":"second"}],)"
        R"("shapes":[{"type":"Circle","sides":0,"radius":4},{"type":"Polygon","sides":0}],"map":{"b":-1,"a":2},"params":"initial","date":"2020-01-01T00:00:00Z"})");
    EXPECT_EQ(Json::Write(std::vector<Mode>{Mode::On}, Json::Style::Indented), "[\n    5\n]");
    // An optional without a value is written as "", 0 or the like, not as null.
    Everything none;
    none.maybe.reset();
    EXPECT_EQ(Json::Write(none).find("null"), std::string::npos);
}

TEST(Json, ReadsWhatPeopleAndServersWrite) {
    struct Case {
        const char* text;
        std::function<bool(const Everything&)> holds;
    };
    // Reading is lenient about content. Missing fields become zero or empty, not their initial
    // values, so even turn.w is 0. A byte order mark, commas before a closing bracket and unknown
    // fields are accepted. Numbers and flags may stand in quotes, and enums may be given by name
    // in any case. A value of the wrong kind or out of range, such as 300 for an int8_t, counts as
    // zero or empty. A null in place of a shared record still gives a record, so the pointer can
    // be used.
    const Case cases[] = {
        {"{}", [](auto& r) { return !r.flag && !r.number && r.text.empty() && !r.maybe && r.mode == Mode::Off && r.numbers.empty(); }},
        {"{}", [](auto& r) { return r.place == Vector3() && r.turn.w == 0 && r.inner.depth == 0 && r.inner.word.empty(); }},
        {"{}", [](auto& r) { return r.shared && r.shared->depth == 0 && r.shared->word.empty(); }},
        {"\xEF\xBB\xBF{\"number\": 4,}", [](auto& r) { return r.number == 4; }},
        {"{\"numbers\": [1, 2,], \"unknown\": {\"number\": [5, {}]}, \"number\": 6}", [](auto& r) { return r.numbers.size() == 2 && r.number == 6; }},
        {R"({"number": "12", "flag": "True", "real": "0.5", "mode": "on", "text": 5})",
         [](auto& r) { return r.number == 12 && r.flag && r.real == 0.5f && r.mode == Mode::On && r.text == "5"; }},
        {R"({"mode": 5, "tiny": 300, "number": {}, "text": [], "numbers": 4, "inner": "x", "maybe": {}})",
         [](auto& r) { return r.mode == Mode::On && !r.tiny && !r.number && r.text.empty() && r.numbers.empty() && !r.maybe; }},
        {R"({"maybe": "", "text": null, "shared": null, "records": [null, 5, {"depth": 2}]})",
         [](auto& r) { return r.maybe == "" && r.shared && r.records.size() == 3 && r.records[0] && r.records[1] && r.records[2]->depth == 2; }},
        {R"({"text": "\u661f\ud83c\udf1f\/", "large": 18446744073709551615, "params": "p"})",
         [](auto& r) { return r.text == "星🌟/" && r.large == UINT64_MAX && r.params2 == "p"; }},
        {R"({"date": "2021-03-04T15:00:00.5+0900"})", [](auto& r) { return r.date == DateTime(2021, 3, 4, 6) + TimeSpan::FromSeconds(0.5); }},
        {R"({"date": "soon"})", [](auto& r) { return r.date == DateTime(); }},
        {R"({"map": {"z": 1, "a": "2"}, "place": {"y": 2}, "shapes": [{"type": "Circle", "radius": 2}, {"sides": 3}, {"type": "Inner"}, {}]})",
         [](auto& r) {
             // The cast succeeds only if "type" really chose the class of the new object.
             auto* circle = dynamic_cast<Circle*>(r.shapes[0].get());
             // Each of the four entries gives a shape, even the one whose type is no Polygon and
             // the one without fields. The "2" in quotes is read as a number, and the parts of
             // place that are absent become 0.
             return r.map.KeyText(0) == "z" && r.map.At(1).second == 2 && r.place == Vector3(0, 2, 0) && circle && circle->radius == 2 &&
                    r.shapes[1]->sides == 3 && r.shapes.size() == 4 && r.shapes[2] && r.shapes[3];
         }},
    };
    for (const Case& c : cases) {
        EXPECT_TRUE(c.holds(Json::Read<Everything>(c.text))) << c.text;
        // Reading by way of a tree must give the same as reading the text directly.
        EXPECT_TRUE(c.holds(JsonValue::Parse(c.text).Read<Everything>())) << c.text;
    }
    // Zero bytes after the end are ignored, but other text there is an error, as "[1] 2" shows
    // below.
    EXPECT_EQ(Json::Read<std::vector<int>>(std::string("[3]\0\0\0", 6)), std::vector<int>{3});
    for (const char* malformed : {"", "{", "{\"number\" 4}", "[1] 2", "{\"text\": \"a}", "nul"})
        EXPECT_THROW(Json::Read<Everything>(malformed), JsonError) << malformed;
    // Depth has to be limited: a reader that calls itself for each bracket would run out of stack
    // here.
    EXPECT_THROW(Json::Read<Everything>(std::string(100000, '[')), JsonError);
}

TEST(Json, ReadingOverARecordKeepsWhatIsAbsent) {
    Everything record = Full();
    // A second holder of the same record, to see whether reading changes it in place.
    std::shared_ptr<Inner> reader = record.shared;
    // Nested records are merged field by field: place has only y and becomes (1, 9, 3). Lists are
    // replaced as a whole, so numbers becomes {4} and not {1, 2, 4}. A null empties the text,
    // whereas an absent field stays.
    Json::ReadOver(R"({"number": 8, "place": {"y": 9}, "inner": {"depth": 1}, "shared": {"depth": 2}, "text": null, "numbers": [4]})", record);
    EXPECT_EQ(record.number, 8);
    EXPECT_EQ(record.place, Vector3(1, 9, 3));
    EXPECT_EQ(record.inner, (Inner{1, "initial", nullptr}));
    // The new record starts as a copy of the old one, so the word, which the text doesn't mention,
    // is still there.
    EXPECT_EQ(*record.shared, (Inner{2, "initial", nullptr}));
    EXPECT_EQ(reader->depth, 7);  // other holders of a shared record keep the old values
    EXPECT_EQ(record.text, "");
    EXPECT_EQ(record.numbers, std::vector<int>{4});
    EXPECT_EQ(record.records.size(), 2u);
    EXPECT_EQ(record.hidden, 9);
    // New entries start with their class's default values.
    std::vector<Inner> list;
    Json::ReadOver(R"([{"depth": 1}, {"word": "second"}])", list);
    EXPECT_EQ(list, (std::vector<Inner>{{1, "initial", nullptr}, {7, "second", nullptr}}));
    Json::ReadOver(R"({"records": [{"word": "new"}]})", record);
    EXPECT_EQ(*record.records.at(0), (Inner{7, "new", nullptr}));
}

TEST(Json, RecordsMayPrepareThemselves) {
    Hooked hooked;
    hooked.values = {1, 2, 3};
    EXPECT_EQ(Json::Write(hooked), R"({"stored":"n3"})");
    EXPECT_EQ(Json::Read<Hooked>(R"({"stored":"n4"})").values.size(), 4u);
}

TEST(Json, TreesKeepOrderAndLoseNothing) {
    // Numbers keep their spelling in a tree: 1.50 doesn't become 1.5, and -0 keeps its sign. Only
    // the blanks and line breaks between the values are lost.
    const JsonValue tree = JsonValue::Parse("{\"b\": 1.50,\n \"a\": [true, null, \"x\\n\", {}],\n \"c\":\n {\"d\": -0}}");
    EXPECT_EQ(tree.Write(), R"({"b":1.50,"a":[true,null,"x\n",{}],"c":{"d":-0}})");
    EXPECT_EQ(tree["a"].Write(), R"([true,null,"x\n",{}])");
    EXPECT_EQ(tree["b"].Text(), "1.50");
    EXPECT_EQ(tree["a"][0].Text(), "true");
    EXPECT_EQ(tree["a"][1].Text("none"), "none");
    // A null is there but counts as false. Only a value that is absent fails Exists.
    EXPECT_TRUE(tree["a"][1].Exists() && !tree["a"][1]);
    // A missing member gives an absent value that can be asked again, so a whole path needs only
    // one check at its end.
    EXPECT_FALSE(tree["x"]["y"][4].Exists());
    // Lines count from 1. Three line breaks come before this value, and the \n inside the string
    // "x\n" is an escape and doesn't count.
    EXPECT_EQ(tree["c"]["d"].Line(), 4);
    std::string keys;
    for (JsonValue member : tree) keys += member.Key();
    EXPECT_EQ(keys, "bac");
}

TEST(MessagePack, ReadsArraysAndMapsAndSurvivesDamage) {
    const Everything full = Full();
    for (MessagePack::Form form : {MessagePack::Form::Arrays, MessagePack::Form::Maps}) {
        std::string bytes = MessagePack::Write(full, form);
        auto copy = MessagePack::Read<Everything>(bytes);
        ASSERT_TRUE(copy);
        // Everything has no comparison of its own, so the two records are compared by their JSON
        // text.
        EXPECT_EQ(Json::Write(*copy), Json::Write(full));
        std::mt19937 random(1);
        for (size_t length = 0; length < bytes.size(); ++length) {
            EXPECT_FALSE(MessagePack::Read<Everything>(std::string_view(bytes).substr(0, length)));
            std::string altered = bytes;
            altered[length] = char(random());
            // The altered bytes may still be a valid record, so the result isn't checked. The call
            // just has to return.
            MessagePack::Read<Everything>(altered);
        }
    }
    // A length greater than the input is refused before any memory is allocated for it.
    EXPECT_FALSE(MessagePack::Read<std::vector<std::string>>("\xDD\xFF\xFF\xFF\xFF\xA0"));
    EXPECT_FALSE(MessagePack::Read<std::string>("\xDB\xFF\xFF\xFF\xFF"));
    // 92 begins a list of two. CD 01 00 is 1 * 256 + 0 = 256, and D0 FF is a signed byte, -1. The
    // length of 6 is given because of the zero byte in the middle.
    EXPECT_EQ(MessagePack::Read<std::vector<int>>(std::string("\x92\xCD\x01\x00\xD0\xFF", 6)), (std::vector<int>{256, -1}));
}

TEST(Json, DamagedTextNeverCrashes) {
    const std::string text = Json::Write(Full());
    std::mt19937 random(2);
    for (int i = 0; i < 3000; ++i) {
        std::string altered = text.substr(0, random() % text.size());
        altered[random() % (altered.size() + 1)] = "{}[]\",:0e-\\\0"[random() % 12];
        // JsonError is the one exception allowed here. Any other would leave the test body and
        // fail the test.
        try {
            Json::Read<Everything>(altered);
        } catch (const JsonError&) {}
    }
}
