/*
 * Parses the text that describes a figure's poses and motions, and answers lookups by name. A pose
 * line becomes a set of dial values built from words read left to right, and a motion line opens a
 * motion to which the time lines below it add keys. Names are looked up while a line is being
 * read, so a pose must stand before whatever uses it. ReadMotions therefore reads poses.txt before
 * the other texts of the folder. Pose lines and key lines share ReadDials and Mirrored, so
 * NAME=VALUE and "mirrored" work alike in both.
 */
#include "tools/figures/poses/MotionBook.h"

#include <filesystem>
#include <stdexcept>

#include "engine/core/Strings.h"
#include "tools/shared/ReadText.h"

namespace tools::figures {

using namespace Dials;

namespace {

using NamedPose = MotionBook::NamedPose;

const std::map<std::string_view, int> middleDials = {
    {"hip.x", HipX},         {"hip.y", HipY},           {"hip.z", HipZ},           {"hip.turn", HipTurn},     {"hip.tilt", HipTilt},
    {"hip.lean", HipLean},   {"chest.turn", ChestTurn}, {"chest.tilt", ChestTilt}, {"chest.lean", ChestLean}, {"head.turn", HeadTurn},
    {"head.tilt", HeadTilt}, {"head.nod", HeadNod},     {"travel.x", TravelX},     {"travel.z", TravelZ},     {"travel.turn", TravelTurn},
    {"seat", SeatY}};
// These follow "l.", "r." or "both.".
const std::map<std::string_view, int> sideDials = {
    {"elbow", Elbow}, {"wrist", WristBend}, {"shoulder", Shoulder}, {"thumb", Thumb}, {"toe", Toe}, {"heel", Heel}, {"knee", Knee}, {"rest", Resting},
};
// How far index, middle and outer fingers and the thumb are bent, and how far the fingers are spread.
const std::map<std::string_view, std::vector<float>> grips = {
    {"loose", {0.16f, 0.27f, 0.36f, 0.25f, 0.15f}},
    {"open", {0.02f, 0.06f, 0.1f, 0.05f, 0.85f}},
    {"flat", {0.05f, 0.12f, 0.2f, 0.25f, 0.3f}},
    {"fist", {1, 1, 1, 0.85f, 0}},
    {"point", {0, 1, 1, 0.8f, 0}},
    {"peace", {0, 0, 1, 0.95f, 1.4f}},
    {"thumb", {1, 1, 1, -0.25f, 0}},
    {"hold", {0.72f, 0.75f, 0.78f, 0.62f, 0}},
    {"heart", {0.45f, 0.5f, 0.55f, 0.25f, 0}},
    {"pinch", {0.5f, 0.35f, 0.25f, 0.6f, 0.3f}},
};
// x is outward.
const std::map<std::string_view, Vector3> directions = {
    {"in", {-1, 0, 0}}, {"out", {1, 0, 0}}, {"up", {0, 1, 0}}, {"down", {0, -1, 0}}, {"ahead", {0, 0, 1}}, {"back", {0, 0, -1}},
};

float Number(const TextLine& line, const std::string& text) { return float(ParseNumber(line, text)); }

// Reads "in+up", or three numbers.
Vector3 ReadDirection(const TextLine& line, const std::string& text) {
    // A comma marks plain numbers, which keep their length. Named directions are added and then
    // scaled to length 1: "in+up" sums to (-1, 1, 0) and gives about (-0.71, 0.71, 0).
    if (text.find(',') != text.npos) return ParseVector(line, text);
    Vector3 sum;
    for (const std::string& part : Strings::Split(text, "+")) sum += FindNamed(directions, "direction", part);
    return Maths::Normalize(sum);
}

// Gathers every word that ReadDials understands, with each side prefix, so that the message can
// draw on them. A new dial word handled directly in ReadDials must be added to the list here too;
// those in the two tables are picked up by themselves.
[[noreturn]] void RefuseDial(const TextLine& line, const std::string& name) {
    std::vector<std::string> known;
    for (const auto& [dial, ignored] : middleDials) known.emplace_back(dial);
    for (const std::string side : {"l.", "r.", "both."}) {
        for (const char* dial : {"hand", "palm", "fingers", "grip", "foot"}) known.push_back(side + dial);
        for (const auto& [dial, ignored] : sideDials) known.push_back(side + std::string(dial));
    }
    line.Fail(NoSuch("word", name, known, std::identity()));
}

// Reads "NAME=VALUE", which sets one or more dials.
void ReadDials(const TextLine& line, const std::string& name, const std::string& value, DialValues& dials) {
    const auto checked = [&](float number) {
        constexpr float most = 1000;  // centimetres or degrees
        if (std::abs(number) > most) line.Fail("\"" + name + "=" + value + "\" is too large");
        return number;
    };
    // Middle dials go first and are matched whole, because most of their names hold a dot as well:
    // "hip.x" would otherwise be split and refused for its side "hip".
    if (const auto middle = middleDials.find(name); middle != middleDials.end()) {
        dials[middle->second] = checked(Number(line, value));
        return;
    }
    // "l.elbow" splits into "l" and "elbow". Without a dot the whole name lands in sides and what
    // stays empty, so "elbow" is refused here and a bare "l" at the end of the chain.
    const size_t dot = name.find('.');
    const std::string sides = name.substr(0, dot), what = dot == name.npos ? "" : name.substr(dot + 1);
    if (sides != "l" && sides != "r" && sides != "both") RefuseDial(line, name);
    // Relies on the order of the dials: a vector fills three neighbours from first on, and a grip
    // fills five from Index on. "both" writes the same numbers left and right, which suits an x
    // that points outward on either side.
    const auto set = [&](int first, const std::vector<float>& values) {  // sets this dial and the next ones
        for (size_t i = 0; i < values.size(); ++i) {
            if (sides != "r") dials[Left + first + int(i)] = checked(values[i]);
            if (sides != "l") dials[Right + first + int(i)] = checked(values[i]);
        }
    };
    const auto setVector = [&](int first, Vector3 v) { set(first, {v.x, v.y, v.z}); };
    if (what == "foot") setVector(FootOut, ParseVector(line, value));
    else if (what == "hand") {
        // Placing a hand also clears its Resting dial, so a "rest" meant to hold together with
        // "hand" has to come after it.
        setVector(HandOut, ParseVector(line, value));
        set(Resting, {0});
    } else if (what == "palm" || what == "fingers") {
        // "loose" only switches Aim off and leaves the stored direction as it was. Palm and
        // fingers share the one Aim dial of their side, so the later word decides for both.
        const bool isAimed = value != "loose";
        if (isAimed) setVector(what == "palm" ? PalmOut : FingersOut, ReadDirection(line, value));
        set(Aim, {float(isAimed)});
    } else if (what == "grip") set(Index, FindNamed(grips, "grip", value));
    else if (const auto dial = sideDials.find(what); dial != sideDials.end()) set(dial->second, {Number(line, value)});
    else RefuseDial(line, name);
}

// Fills a new map because left and right trade places; writing into the same one would overwrite a
// partner's value before it was read.
DialValues Mirrored(const DialValues& dials) {
    DialValues other;
    for (const auto& [dial, value] : dials) other[MirroredDial(dial)] = IsMirroredNegative(dial) ? -value : value;
    return other;
}

// own collects just the dials that the words set, and it is what other poses and keys copy. dials
// is the full figure, with own laid over Standing(). Later words win over earlier ones, and
// "mirrored" flips only what stands before it.
void ReadPose(MotionBook& book, const TextLine& line) {
    std::string name = line.Word(1, "the pose's name");
    if (name.ends_with(':')) name.pop_back();
    NamedPose pose{Standing(), {}, {line}};
    for (size_t at = 2; at < line.words.size(); ++at) {
        const std::string& word = line.words[at];
        const size_t equals = word.find('=');
        if (equals != word.npos) ReadDials(line, word.substr(0, equals), word.substr(equals + 1), pose.own);
        else if (word == "mirrored") pose.own = Mirrored(pose.own);
        else {
            const NamedPose& base = FindNamed(book.poses, "pose", word);
            for (const auto& [dial, value] : base.own) pose.own[dial] = value;
            // The lines of the base come along, so GetPose can pass every line that shaped the
            // pose to Use, through any depth of bases.
            pose.lines.insert(pose.lines.end(), base.lines.begin(), base.lines.end());
        }
    }
    for (const auto& [dial, value] : pose.own) pose.dials[dial] = value;
    // With a full own, naming such a pose resets whatever came before it, instead of changing a
    // few dials. Leaving out the travel dials lets a key return to standing without touching where
    // the figure has got to.
    if (name.starts_with("stand")) {  // it sets all dials but those for walking
        for (int dial = 0; dial < Count; ++dial) pose.own[dial] = pose.dials[dial];
        for (const int dial : {TravelX, TravelZ, TravelTurn}) pose.own.erase(dial);
    }
    for (const int side : Sides)
        if (BesideHead(pose.dials, side) > 3) line.Fail("a hand of " + name + " is in her face");
    if (!book.poses.try_emplace(name, std::move(pose)).second) line.Fail("there is already a pose \"" + name + "\"");
}

// The motion whose keys are being read.
struct OpenMotion {
    // Null until a motion line has been read, and again after a pose line.
    Motion* motion = nullptr;
    float beat = 1;  // the unit of its times, in seconds
};

OpenMotion ReadMotion(MotionBook& book, const TextLine& line) {
    Motion made;
    made.name = line.Word(1, "the motion's name");
    const std::string pose = made.name.substr(0, made.name.rfind('_'));  // "own_001mir_lop" belongs to a pose
    if ((pose.starts_with("own_") || pose.starts_with("hold_")) && !book.poses.contains(pose)) line.Fail("there is no pose \"" + pose + "\"");
    const auto length = float(line.Number(2, "its length"));
    float beat = 1;
    // The words may come in any order, since the length is turned into seconds only after the
    // loop. With "beats 120" a beat is 0.5 seconds, so a length of 8 becomes 4 seconds.
    for (size_t at = 3; at < line.words.size(); ++at) {
        const std::string& word = line.words[at];
        if (word == "loop") made.loops = true;
        else if (word == "beats") beat = 60 / float(line.Number(++at, "how many beats a minute has", 1));
        else if (word == "from") {
            for (const auto& [dial, value] : FindNamed(book.poses, "pose", line.Word(++at, "the pose from which it begins")).own)
                made.start[dial] = value;
        } else if (word.starts_with("speed=")) made.speed = Number(line, word.substr(6));
        else line.Fail("unknown word \"" + word + "\"");
    }
    made.length = length * beat;
    if (made.length < 0.1f || made.length > 100) line.Fail("a motion lasts from 0.1 to 100 seconds");
    if (made.speed < 0.1f || made.speed > 5) line.Fail("\"speed\" is a number from 0.1 to 5");
    // The returned pointer leads to the entry in the book, not to made, so the keys read later
    // reach the stored motion.
    const auto [entry, isNew] = book.motions.try_emplace(made.name, made);
    if (!isNew) line.Fail("there is already a motion \"" + made.name + "\"");
    return {&entry->second, beat};
}

// Reads a time, and the poses and dials that the figure has then.
void ReadKeys(const MotionBook& book, const TextLine& line, const OpenMotion& open) {
    Motion& motion = *open.motion;
    const float time = float(line.Number(0, "the time", 0)) * open.beat;
    // Keeps the keys sorted by time. An equal time is allowed, so the dials of one moment can be
    // spread over several lines.
    if (!motion.keys.empty() && time < motion.keys.back().time) line.Fail("this time is earlier than the one above");
    // A key may lie up to one beat past the end: at 0.5 seconds a beat, a motion of 4 seconds
    // takes keys up to 4.5.
    if (time > motion.length + open.beat) line.Fail("the motion is over before this time");
    DialValues dials;
    // One ease serves all dials of the line, wherever the word stands in it, because the keys are
    // made after the loop.
    auto ease = MotionKey::Ease::Smooth;
    for (size_t at = 1; at < line.words.size(); ++at) {
        const std::string& word = line.words[at];
        const size_t equals = word.find('='), star = word.find('*');
        const std::string name = word.substr(0, std::min(equals, star)), value = equals == word.npos ? "" : word.substr(equals + 1);
        if (word == "mirrored") dials = Mirrored(dials);
        else if (equals == word.npos) {  // "POSE*0.5" is half of the way there
            // The share counts from the motion's start, not from the previous key: with a start of
            // 10 and a pose value of 30, "*0.5" gives 20 and "*1.5" gives 40.
            const float share = star == word.npos ? 1 : Number(line, word.substr(star + 1));
            for (const auto& [dial, wanted] : FindNamed(book.poses, "pose", name).own)
                dials[dial] = motion.start[dial] + (wanted - motion.start[dial]) * share;
        } else if (name != "ease") ReadDials(line, name, value, dials);
        else if (value == "hold") ease = MotionKey::Ease::Hold;
        else if (value == "snap") ease = MotionKey::Ease::Snap;
        else line.Fail(NoSuch("ease", value, std::array{"hold", "snap"}, std::identity()));
    }
    for (const auto& [dial, value] : dials) {
        // A later line for the same time and dial replaces the earlier key, so no dial has two
        // keys at one moment.
        std::erase_if(motion.keys, [&](const MotionKey& key) { return key.time == time && key.dial == dial; });
        motion.keys.push_back({time, dial, value, ease});
    }
}

}  // namespace

// Each line needs at least one word, as the first one decides its kind. A pose line closes the
// open motion, so a time line right after it is refused.
void MotionBook::Read(const std::vector<TextLine>& lines) {
    OpenMotion open;
    EachLine(lines, [&](const TextLine& line) {
        if (line.words[0] == "pose") {
            ReadPose(*this, line);
            open = {};
        } else if (line.words[0] == "motion") open = ReadMotion(*this, line);
        else if (open.motion) ReadKeys(*this, line, open);
        else line.Fail("this must begin with \"pose\" or \"motion\"");
    });
}

// Gives null for an unknown name, for callers that can do without the motion; Get looks the name
// up through FindNamed instead.
const Motion* MotionBook::Find(std::string_view name) const {
    const auto found = motions.find(name);
    return found == motions.end() ? nullptr : &found->second;
}

const Motion& MotionBook::Get(std::string_view name) const { return FindNamed(motions, "motion", name); }

const PoseValues& MotionBook::GetPose(std::string_view name) const {
    const NamedPose& pose = FindNamed(poses, "pose", name);
    for (const TextLine& line : pose.lines) Use(line);
    return pose.dials;
}

MotionBook ReadMotions(const std::string& folder, const std::string& stance) {
    MotionBook book;
    book.Read(folder + "/poses.txt");
    // Replaces "stand" only after poses.txt has been read: poses there that were built on "stand"
    // keep the values they copied, while the motions read below get the chosen stance.
    if (!stance.empty()) book.poses["stand"] = FindNamed(book.poses, "pose", "stand_" + stance);
    for (const std::string& file : ListFolder(folder)) {
        const std::string name = std::filesystem::path(file).filename();
        if (name != "poses.txt" && name.ends_with(".txt") && name[0] != '#' && name[0] != '.') book.Read(file);  // editors keep copies beside a text
    }
    return book;
}

}  // namespace tools::figures
