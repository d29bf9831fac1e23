#include "tools/figures/poses/MotionBook.h"

#include <filesystem>
#include <sstream>
#include <stdexcept>

#include "engine/data/Files.h"
#include "tools/shared/Lines.h"

namespace tools::figures {

using namespace Dials;

namespace {

const std::map<std::string_view, int> middleDials = {
    {"hip.x", HipX}, {"hip.y", HipY}, {"hip.z", HipZ}, {"hip.turn", HipTurn}, {"hip.tilt", HipTilt}, {"hip.lean", HipLean},
    {"chest.turn", ChestTurn}, {"chest.tilt", ChestTilt}, {"chest.lean", ChestLean}, {"head.turn", HeadTurn}, {"head.tilt", HeadTilt},
    {"head.nod", HeadNod}, {"travel.x", TravelX}, {"travel.z", TravelZ}, {"travel.turn", TravelTurn}, {"seat", SeatY}};
const std::map<std::string_view, int> sideDials = {{"elbow", Elbow}, {"wrist", WristBend}, {"shoulder", Shoulder}, {"toe", Toe}, {"heel", Heel}, {"knee", Knee},
                                                   {"hand.out", HandOut}, {"hand.up", HandUp}, {"hand.ahead", HandAhead}, {"foot.out", FootOut},
                                                   {"foot.ahead", FootAhead}, {"foot.up", FootUp}, {"aim", Aim}, {"rest", Resting}, {"thumb", Thumb}};
// How far index, middle and outer fingers and the thumb are bent, and how far the fingers are spread.
const std::map<std::string_view, std::array<float, 5>> grips = {
    {"loose", {0.16f, 0.27f, 0.36f, 0.25f, 0.15f}}, {"open", {0.02f, 0.05f, 0.09f, 0.05f, 0.85f}}, {"flat", {0.06f, 0.1f, 0.15f, 0.3f, 0.1f}},
    {"fist", {1, 1, 1, 0.85f, 0}}, {"point", {0, 0.95f, 1, 0.8f, 0}}, {"peace", {0, 0, 1, 0.95f, 1.4f}}, {"thumb", {1, 1, 1, -0.25f, 0}},
    {"hold", {0.72f, 0.75f, 0.78f, 0.62f, 0}}, {"heart", {0.45f, 0.5f, 0.55f, 0.25f, 0}}, {"pinch", {0.5f, 0.35f, 0.25f, 0.6f, 0.3f}}};

float Number(const TextLine& line, const std::string& text) { return float(ParseNumber(line, text)); }

Vector3 WayOf(const TextLine& line, const std::string& text) {
    if (text.find(',') != text.npos) return ParseVector(line, text);
    Vector3 way;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, '+');) {
        if (part == "in") way.x -= 1;
        else if (part == "out") way.x += 1;
        else if (part == "up") way.y += 1;
        else if (part == "down") way.y -= 1;
        else if (part == "ahead") way.z += 1;
        else if (part == "back") way.z -= 1;
        else line.Fail("\"" + part + "\" is not a way");
    }
    return Maths::Normalize(way);
}

// Calls `set` for each dial that "NAME=VALUE" sets.
void Tell(const TextLine& line, const std::string& name, const std::string& value, const std::function<void(int, float)>& set) {
    if (const auto middle = middleDials.find(name); middle != middleDials.end()) return set(middle->second, Number(line, value));
    const size_t dot = name.find('.');
    const std::string side = name.substr(0, dot), what = dot == name.npos ? "" : name.substr(dot + 1);
    if (side != "l" && side != "r" && side != "both") line.Fail("there is no \"" + name + "\"");
    const auto both = [&](int dial, float number) {
        if (side != "r") set(Left + dial, number);
        if (side != "l") set(Right + dial, number);
    };
    if (what == "hand" || what == "foot") {
        const Vector3 at = ParseVector(line, value);
        const int first = what == "hand" ? int(HandOut) : int(FootOut);
        both(first, at.x), both(first + 1, at.y), both(first + 2, at.z);
        if (what == "hand") both(Resting, 0);
    } else if (what == "palm" || what == "fingers") {
        if (value == "loose") return both(Aim, 0);
        const Vector3 way = WayOf(line, value);
        const int first = what == "palm" ? int(PalmOut) : int(FingersOut);
        both(first, way.x), both(first + 1, way.y), both(first + 2, way.z), both(Aim, 1);
    } else if (what == "grip") {
        const auto grip = grips.find(value);
        if (grip == grips.end()) line.Fail("there is no grip \"" + value + "\"");
        for (int i = 0; i < 5; ++i) both(Index + i, grip->second[i]);
    } else if (const auto dial = sideDials.find(what); dial != sideDials.end()) both(dial->second, Number(line, value));
    else line.Fail("there is no \"" + name + "\"");
}

using NamedPose = MotionBook::NamedPose;
const NamedPose& PoseNamed(const MotionBook& book, std::string_view name) {
    const auto pose = book.poses.find(name);
    if (pose == book.poses.end()) throw std::runtime_error("there is no pose \"" + std::string(name) + "\"");
    return pose->second;
}

void ReadPose(MotionBook& book, const TextLine& line) {
    std::string name = line.Word(1, "the pose's name");
    if (name.ends_with(':')) name.pop_back();
    NamedPose pose{Standing(), std::vector<bool>(Count)};
    for (size_t at = 2; at < line.words.size(); ++at) {
        const std::string& word = line.words[at];
        const size_t equals = word.find('=');
        if (equals != word.npos) {
            Tell(line, word.substr(0, equals), word.substr(equals + 1), [&](int dial, float value) { pose.dials[dial] = value, pose.isSet[dial] = true; });
        } else if (word == "mirrored") {
            NamedPose other = pose;
            other.dials = Mirrored(pose.dials);
            for (int i = 0; i < Count; ++i) other.isSet[MirroredDial(i)] = pose.isSet[i];
            pose = other;
        } else {
            const NamedPose& base = PoseNamed(book, word);
            for (int i = 0; i < Count; ++i)
                if (base.isSet[i]) pose.dials[i] = base.dials[i], pose.isSet[i] = true;
        }
    }
    if (name.starts_with("stand"))
        for (int i = 0; i < Count; ++i) pose.isSet[i] = i < TravelX || i >= SeatY;
    for (int side : Sides)
        if (BesideHead(pose.dials, side) > 3) line.Fail("a hand of " + name + " is in her face");
    if (!book.poses.try_emplace(name, std::move(pose)).second) line.Fail("there is already a pose \"" + name + "\"");
}

Motion& ReadMotion(MotionBook& book, const TextLine& line, float& beat) {
    Motion made;
    made.name = line.Word(1, "the motion's name");
    const std::string pose = made.name.substr(0, made.name.rfind('_'));  // "own_001mir_lop" belongs to a pose
    if ((pose.starts_with("own_") || pose.starts_with("hold_")) && !book.poses.contains(pose)) line.Fail("there is no pose \"" + pose + "\"");
    const auto length = float(line.Number(2, "its length"));
    beat = 1;
    for (size_t at = 3; at < line.words.size(); ++at) {
        const std::string& word = line.words[at];
        if (word == "loop") made.loops = true;
        else if (word == "beats") beat = 60 / float(line.Number(++at, "how many beats a minute has", 1));
        else if (word == "from") {
            const NamedPose& pose = PoseNamed(book, line.Word(++at, "the pose from which it begins"));
            for (int i = 0; i < Count; ++i)
                if (pose.isSet[i]) made.start[i] = pose.dials[i];
        } else if (word.starts_with("speed=")) made.speed = Number(line, word.substr(6));
        else line.Fail("unknown word \"" + word + "\"");
    }
    made.length = length * beat;
    if (made.length < 0.1f || made.length > 100) line.Fail("a motion lasts from 0.1 to 100 seconds");
    if (made.speed < 0.1f) line.Fail("\"speed\" is 0.1 at least");
    const auto [place, isNew] = book.motions.try_emplace(made.name, made);
    if (!isNew) line.Fail("there is already a motion \"" + made.name + "\"");
    return place->second;
}

void ReadKeys(const MotionBook& book, const TextLine& line, Motion& motion, float beat) {
    const float time = float(line.Number(0, "the time", 0)) * beat;
    if (!motion.keys.empty() && time < motion.keys.back().time) line.Fail("this time is earlier than the one above");
    std::vector<std::pair<int, float>> values;
    auto ease = MotionKey::Ease::Smooth;
    const auto set = [&](int dial, float value) {
        for (auto& [known, old] : values)
            if (known == dial) return void(old = value);
        values.emplace_back(dial, value);
    };
    for (size_t at = 1; at < line.words.size(); ++at) {
        const std::string& word = line.words[at];
        const size_t equals = word.find('=');
        if (word == "mirrored") {
            for (auto& [dial, value] : values) {
                if (dial < Left && IsMirroredNegative(dial)) value = -value;
                dial = MirroredDial(dial);
            }
        } else if (equals == word.npos) {
            const size_t star = word.find('*');
            const float share = star == word.npos ? 1 : Number(line, word.substr(star + 1));
            const NamedPose& pose = PoseNamed(book, word.substr(0, star));
            for (int i = 0; i < Count; ++i)
                if (pose.isSet[i]) set(i, motion.start[i] + (pose.dials[i] - motion.start[i]) * share);
        } else {
            const std::string name = word.substr(0, equals), value = word.substr(equals + 1);
            if (name == "breathe") motion.breathe = Number(line, value);
            else if (name == "sway") motion.sway = Number(line, value);
            else if (name != "ease") Tell(line, name, value, set);
            else if (value == "hold") ease = MotionKey::Ease::Hold;
            else if (value == "snap") ease = MotionKey::Ease::Snap;
            else line.Fail("there is no ease \"" + value + "\"");
        }
    }
    for (const auto& [dial, value] : values) {
        std::erase_if(motion.keys, [&](const MotionKey& key) { return key.time == time && key.dial == dial; });
        motion.keys.push_back({time, dial, value, ease});
    }
}

}  // namespace

void MotionBook::Read(const std::string& file) {
    Motion* motion = nullptr;
    float beat = 1;  // seconds
    EachLine(file, [&](const TextLine& line) {
        if (line.words[0] == "pose") {
            ReadPose(*this, line);
            motion = nullptr;
        } else if (line.words[0] == "motion") motion = &ReadMotion(*this, line, beat);
        else if (motion) ReadKeys(*this, line, *motion, beat);
        else line.Fail("a line \"motion\" must come first");
    });
}

const Motion* MotionBook::Find(std::string_view name) const {
    const auto found = motions.find(name);
    return found == motions.end() ? nullptr : &found->second;
}

const Motion& MotionBook::Get(std::string_view name) const {
    if (const Motion* found = Find(name)) return *found;
    throw std::runtime_error("there is no motion \"" + std::string(name) + "\"");
}

const PoseValues& MotionBook::GetPose(std::string_view name) const { return PoseNamed(*this, name).dials; }

MotionBook ReadMotions(const std::string& folder, const std::string& stance) {
    MotionBook book;
    book.Read(folder + "/poses.txt");
    if (!stance.empty()) book.poses["stand"] = PoseNamed(book, "stand_" + stance);
    for (const std::string& file : Files::List(folder)) {
        const std::string name = std::filesystem::path(file).filename();
        if (name != "poses.txt" && name.ends_with(".txt") && name[0] != '#' && name[0] != '.') book.Read(file);  // editors keep copies beside a text
    }
    return book;
}

}  // namespace tools::figures
