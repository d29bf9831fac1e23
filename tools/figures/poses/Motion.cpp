/*
 * Reads poses and motions from text, plays a motion as one set of dial values for each frame, and
 * packs such frames into an animation clip. MotionBook stores what the lines tell: a motion is a
 * list of keys, each for one dial at one time. PlayedPlain makes a track of each dial's keys, lets
 * most dials follow it like springs, and then turns changes of the feet's places into steps.
 * Played adds breathing and the idol's manner, and only then moves hands clear of head and body.
 * MakeClip turns frames into joints, calms arms and knees, and drops keys that interpolation can
 * replace.
 */
#include "tools/figures/poses/Motion.h"

#include <sstream>
#include <stdexcept>

#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;
using tools::TextLine;

namespace {

// These names are looked up whole, before Tell splits a name at its first dot. Otherwise "hip.x"
// would be taken for a side called "hip".
const std::map<std::string_view, int> middleDials = {
    {"hip.x", HipX}, {"hip.y", HipY}, {"hip.z", HipZ}, {"hip.turn", HipTurn}, {"hip.tilt", HipTilt}, {"hip.lean", HipLean},
    {"chest.turn", ChestTurn}, {"chest.tilt", ChestTilt}, {"chest.lean", ChestLean}, {"head.turn", HeadTurn}, {"head.tilt", HeadTilt},
    {"head.nod", HeadNod}, {"travel.x", TravelX}, {"travel.z", TravelZ}, {"travel.turn", TravelTurn}, {"seat", SeatY}};
// These follow a side and a dot. Only the first dot splits, so "l.hand.out" means side "l" and
// dial "hand.out".
const std::map<std::string_view, int> sideDials = {{"elbow", Elbow}, {"wrist", WristBend}, {"shoulder", Shoulder}, {"toe", Toe}, {"heel", Heel}, {"knee", Knee},
                                                   {"hand.out", HandOut}, {"hand.up", HandUp}, {"hand.ahead", HandAhead}, {"foot.out", FootOut},
                                                   {"foot.ahead", FootAhead}, {"foot.up", FootUp}, {"aim", Aim}, {"rest", Resting}, {"thumb", Thumb}};
// How far index, middle and outer fingers and the thumb are bent, and how far the fingers are spread.
const std::map<std::string_view, std::array<float, 5>> grips = {
    {"loose", {0.16f, 0.27f, 0.36f, 0.25f, 0.15f}}, {"open", {0.02f, 0.05f, 0.09f, 0.05f, 0.85f}}, {"flat", {0.06f, 0.1f, 0.15f, 0.3f, 0.1f}},
    {"fist", {1, 1, 1, 0.85f, 0}}, {"point", {0, 0.95f, 1, 0.8f, 0}}, {"peace", {0, 0, 1, 0.95f, 1.4f}}, {"thumb", {1, 1, 1, -0.25f, 0}},
    {"hold", {0.72f, 0.75f, 0.78f, 0.62f, 0}}, {"heart", {0.45f, 0.5f, 0.55f, 0.25f, 0}}, {"pinch", {0.5f, 0.35f, 0.25f, 0.6f, 0.3f}}};

float Number(const TextLine& line, const std::string& text) { return float(ParseNumber(line, text)); }

// Reads a direction either as three numbers, which are kept as they are, or as words joined by
// "+", which give a vector of length 1: "out+up" becomes about (0.71, 0.71, 0). x counts outward
// from the body, so the same words suit both hands.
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
    // Without a dot, the whole name becomes the side and `what` is empty. So "l" alone passes the
    // check of the side, but fails at the end as an unknown name.
    const size_t dot = name.find('.');
    const std::string side = name.substr(0, dot), what = dot == name.npos ? "" : name.substr(dot + 1);
    if (side != "l" && side != "r" && side != "both") line.Fail("there is no \"" + name + "\"");
    // "both" gives the two sides the same number. That is symmetric, since sideways values count
    // outward on each side.
    const auto both = [&](int dial, float number) {
        if (side != "r") set(Left + dial, number);
        if (side != "l") set(Right + dial, number);
    };
    if (what == "hand" || what == "foot") {
        const Vector3 at = ParseVector(line, value);
        // The three numbers go to three dials in a row, so this depends on the order of the dials:
        // outward first.
        const int first = what == "hand" ? int(HandOut) : int(FootOut);
        both(first, at.x), both(first + 1, at.y), both(first + 2, at.z);
        // A newly placed hand no longer lies on her clothes, even if an earlier pose said so. To
        // place it and let it rest, "rest" must come after "hand" in the line.
        if (what == "hand") both(Resting, 0);
    } else if (what == "palm" || what == "fingers") {
        // Only the aim is switched off, and it is shared: "palm=loose" frees the fingers'
        // direction too. The old directions stay in their dials.
        if (value == "loose") return both(Aim, 0);
        const Vector3 way = WayOf(line, value);
        const int first = what == "palm" ? int(PalmOut) : int(FingersOut);
        both(first, way.x), both(first + 1, way.y), both(first + 2, way.z), both(Aim, 1);
    } else if (what == "grip") {
        const auto grip = grips.find(value);
        if (grip == grips.end()) line.Fail("there is no grip \"" + value + "\"");
        // The values must stand in the order of the dials from Index on: index, middle and outer
        // fingers, thumb, spread.
        for (int i = 0; i < 5; ++i) both(Index + i, grip->second[i]);
    } else if (const auto dial = sideDials.find(what); dial != sideDials.end()) both(dial->second, Number(line, value));
    else line.Fail("there is no \"" + name + "\"");
}

// How far a hand must move outward so that it neither touches the head nor hides the face.
float BesideHead(const PoseValues& dials, int side, float size = 1) {
    // Around the head lies an ellipsoid: 13.5 to the side, 15 up and down, 20 ahead and 14 back,
    // in centimetres, all multiplied by `size`. A hand at its centre must move 13.5; one that is
    // 7.5 higher and 4 outward must move 13.5 * 0.866 - 4 = 7.7. Outside its height or depth, the
    // result is 0. Hands count outward, so the head's x is negated for the left side.
    Vector3 head = HeadPlace(dials);
    if (side == Left) head.x = -head.x;
    const Vector3 from = (Vector3(dials[side + HandOut], dials[side + HandUp], dials[side + HandAhead]) - head) / size;
    const float up = from.y / 15, ahead = from.z / (from.z > 0 ? 20 : 14), wide = 1 - up * up - ahead * ahead;
    return wide > 0 ? std::max(0.0f, 13.5f * std::sqrt(wide) - from.x) * size : 0;
}

// How far a hand must move outward to pass beside the body instead of through it.
float BesideBody(const PoseValues& dials, int side) {
    // Below the shoulders, the body is an ellipse, 13 deep and 16 wide to each side, growing to 21
    // at the skirt. A hand at height -20, 10 outward and 0 ahead must move 6. At height 0 or
    // above, nothing is asked.
    const float up = dials[side + HandUp], ahead = dials[side + HandAhead] / 13, wide = 1 - ahead * ahead;
    const float half = 16 + 5 * SmoothStep(-22, -36, up);  // skirts are wider than waists
    return wide > 0 && up < 0 ? std::max(0.0f, half * std::sqrt(wide) - dials[side + HandOut]) : 0;
}

}  // namespace

// Names other than "cool" and "passion" give "cute" instead of an error.
Manner MannerOf(std::string_view name) {
    if (name == "cool") return {"cool", 0.94f, 1.2f, -3, 0, -1.5f};
    if (name == "passion") return {"passion", 1.08f, 2.2f, -5, 0, -2.5f};
    return {"cute", 0.97f, -1.4f, 9, 2.5f, 0.5f};
}

void MotionBook::Read(const std::string& file) {
    // Points to the motion to which the next lines add keys. A line "pose" ends it, so keys after
    // a pose fail until another line "motion" comes. `beat` is set by that line too, and is used
    // for the times of its keys.
    Motion* motion = nullptr;
    float beat = 1;  // seconds
    for (const TextLine& line : ReadLines(file)) {
        if (line.words[0] == "pose") {
            ReadPose(line);
            motion = nullptr;
        } else if (line.words[0] == "motion") {
            motion = &ReadMotion(line, beat);
        } else if (motion) {
            ReadKeys(line, *motion, beat);
        } else {
            line.Fail("a line \"motion\" must come first");
        }
    }
}

// Finds only poses that have been read already, so a pose must stand above the lines that use it.
// Fail must not return here: the code after it uses the entry that was found.
const MotionBook::NamedPose& MotionBook::PoseOf(const TextLine& line, const std::string& name) const {
    const auto pose = poses_.find(name);
    if (pose == poses_.end()) line.Fail("there is no pose \"" + name + "\"");
    return pose->second;
}

// Builds a pose from left to right, and later words replace earlier ones. It starts from
// Standing(), but `told` marks only the dials that the line or its base poses set. Only these
// carry over when another pose, a motion's start or a key uses this one.
void MotionBook::ReadPose(const TextLine& line) {
    std::string name = line.Word(1, "the pose's name");
    if (name.ends_with(':')) name.pop_back();
    NamedPose pose{Standing(), std::vector<bool>(Count)};
    for (size_t at = 2; at < line.words.size(); ++at) {
        const std::string& word = line.words[at];
        const size_t equals = word.find('=');
        if (equals != word.npos) {
            Tell(line, word.substr(0, equals), word.substr(equals + 1), [&](int dial, float value) { pose.dials[dial] = value, pose.told[dial] = true; });
        } else if (word == "mirrored") {
            // Works on a copy, as each dial trades places with that of the other side: in place,
            // marks would be overwritten before they are read. It mirrors what stands before it in
            // the line, not what follows.
            NamedPose other = pose;
            other.dials = Mirrored(pose.dials);
            for (int i = 0; i < Count; ++i) other.told[MirroredDial(i)] = pose.told[i];
            pose = other;
        } else {
            const NamedPose& base = PoseOf(line, word);
            for (int i = 0; i < Count; ++i)
                if (base.told[i]) pose.dials[i] = base.dials[i], pose.told[i] = true;
        }
    }
    // A pose whose name begins with "stand" tells all dials except those from TravelX up to SeatY.
    // So it brings back the whole body, but leaves her place on the stage alone, even if the line
    // has set it.
    if (name.starts_with("stand"))
        for (int i = 0; i < Count; ++i) pose.told[i] = i < TravelX || i >= SeatY;
    // Up to 3 centimetres of overlap with the space around the head are allowed. It is checked
    // after all words, as only the finished pose counts.
    for (int side : {int(Left), int(Right)})
        if (BesideHead(pose.dials, side) > 3) line.Fail("a hand of " + name + " is in her face");
    if (!poses_.try_emplace(name, std::move(pose)).second) line.Fail("there is already a pose \"" + name + "\"");
}

// Reads a motion's first line and stores the motion, still without keys. Times are in seconds
// unless "beats" follows: with "beats 120", a beat is 0.5 s, and a length of 8 means 4 s. The
// caller keeps `beat` for the lines with keys.
Motion& MotionBook::ReadMotion(const TextLine& line, float& beat) {
    Motion made;
    made.name = line.Word(1, "the motion's name");
    const auto length = float(line.Number(2, "its length"));
    beat = 1;
    for (size_t at = 3; at < line.words.size(); ++at) {
        const std::string& word = line.words[at];
        if (word == "loop") made.loops = true;
        else if (word == "beats") beat = 60 / float(line.Number(++at, "how many beats a minute has", 1));
        else if (word == "from") {
            // These values hold until a dial's first key, and poses with a share in ReadKeys are
            // blended from them.
            const NamedPose& pose = PoseOf(line, line.Word(++at, "the pose from which it begins"));
            for (int i = 0; i < Count; ++i)
                if (pose.told[i]) made.start[i] = pose.dials[i];
        } else if (word.starts_with("speed=")) made.speed = Number(line, word.substr(6));
        else line.Fail("unknown word \"" + word + "\"");
    }
    // Converted only now, since "beats" stands after the length in the line.
    made.length = length * beat;
    if (made.length < 0.1f) line.Fail("a motion must last at least 0.1 s");
    // The reference must lead to the stored motion, not to `made`: ReadKeys adds keys through it.
    const auto [place, isNew] = motions_.try_emplace(made.name, made);
    if (!isNew) line.Fail("there is already a motion \"" + made.name + "\"");
    return place->second;
}

// Collects the values of one line first, because later words may replace or mirror them, and then
// makes a key of each. The ease counts for the whole line, wherever it stands in it.
void MotionBook::ReadKeys(const TextLine& line, Motion& motion, float beat) {
    const float time = float(line.Number(0, "the time")) * beat;
    // Equal times are allowed, so a moment can be described in several lines.
    if (!motion.keys.empty() && time < motion.keys.back().time) line.Fail("this time is earlier than the one above");
    std::vector<std::pair<int, float>> told;
    auto ease = MotionKey::Ease::Smooth;
    // Each dial is kept once, with its latest value. So a line can name a pose first and then
    // change some of its dials.
    const auto set = [&](int dial, float value) {
        for (auto& [known, old] : told)
            if (known == dial) return void(old = value);
        told.emplace_back(dial, value);
    };
    for (size_t at = 1; at < line.words.size(); ++at) {
        const std::string& word = line.words[at];
        const size_t equals = word.find('=');
        if (word == "mirrored") {
            // Dials of a side change sides and keep their value, as they count outward; some
            // middle dials change their sign instead. "l.elbow=30 mirrored l.elbow=10" gives 30 on
            // the right and 10 on the left.
            for (auto& [dial, value] : told) {
                if (dial < Left && IsMirroredNegative(dial)) value = -value;
                dial = MirroredDial(dial);
            }
        } else if (equals == word.npos) {
            const size_t star = word.find('*');
            // "wave*0.5" goes half of the way from the motion's start to the pose, not from the
            // key before: with 10 at the start and 30 in the pose, the key is 20.
            const float share = star == word.npos ? 1 : Number(line, word.substr(star + 1));
            const NamedPose& pose = PoseOf(line, word.substr(0, star));
            for (int i = 0; i < Count; ++i)
                if (pose.told[i]) set(i, motion.start[i] + (pose.dials[i] - motion.start[i]) * share);
        } else {
            const std::string name = word.substr(0, equals), value = word.substr(equals + 1);
            // Breathing and swaying belong to the whole motion, though they are told in a line
            // with a time. The last value wins.
            if (name == "breathe") motion.breathe = Number(line, value);
            else if (name == "sway") motion.sway = Number(line, value);
            else if (name != "ease") Tell(line, name, value, set);
            else if (value == "hold") ease = MotionKey::Ease::Hold;
            else if (value == "snap") ease = MotionKey::Ease::Snap;
            else line.Fail("there is no ease \"" + value + "\"");
        }
    }
    for (const auto& [dial, value] : told) {
        // A later line for the same time replaces the dial's key, so a dial has one value at a
        // time. The times are compared exactly, which works when they come from the same number
        // and beat.
        std::erase_if(motion.keys, [&](const MotionKey& key) { return key.time == time && key.dial == dial; });
        motion.keys.push_back({time, dial, value, ease});
    }
}

// Returns null for an unknown name, where Get throws. FindPose and GetPose differ in the same way.
const Motion* MotionBook::Find(std::string_view name) const {
    const auto found = motions_.find(name);
    return found == motions_.end() ? nullptr : &found->second;
}

const Motion& MotionBook::Get(std::string_view name) const {
    if (const Motion* found = Find(name)) return *found;
    throw std::runtime_error("there is no motion \"" + std::string(name) + "\"");
}

void MotionBook::StandAs(const std::string& name) {
    // Called only for its error if the pose is missing. Lines that were read before keep the old
    // "stand", since they have copied its values.
    GetPose(name);
    poses_["stand"] = poses_.at(name);
}

const PoseValues* MotionBook::FindPose(std::string_view name) const {
    const auto found = poses_.find(name);
    return found == poses_.end() ? nullptr : &found->second.dials;
}

const PoseValues& MotionBook::GetPose(std::string_view name) const {
    if (const PoseValues* found = FindPose(name)) return *found;
    throw std::runtime_error("there is no pose \"" + std::string(name) + "\"");
}

namespace {

// The course of one dial over time: smooth through its keys, constant between two equal keys.
class Track {
public:
    // Prepares the keys so that At needn't treat special cases. There is at least one key, because
    // the start value is put at time 0 if no key is there. The sort is stable, so keys of equal
    // time keep their order.
    Track(std::vector<MotionKey> keys, float start, float length, bool loops) : keys_(std::move(keys)) {
        std::stable_sort(keys_.begin(), keys_.end(), [](const MotionKey& a, const MotionKey& b) { return a.time < b.time; });
        if (keys_.empty() || keys_[0].time > 1e-4f) keys_.insert(keys_.begin(), {0, 0, start});
        // A key at the end of a loop is dropped, as the first key of the next turn takes its
        // place: the loop ends where it begins. With a length of 4, a key at 1 then stands at -7,
        // -3, 1, 5 and 9. This covers the turn before the loop that PlayedPlain needs, and its
        // look ahead.
        if (loops) {
            // Repeats the loop's keys before and after it.
            while (keys_.size() > 1 && keys_.back().time >= length - 1e-4f) keys_.pop_back();
            const std::vector<MotionKey> once = keys_;
            std::vector<MotionKey> all;
            for (int turn = -2; turn <= 2; ++turn)
                for (MotionKey key : once) key.time += turn * length, all.push_back(key);
            keys_ = std::move(all);
        }
        // The slope at a key is the harmonic mean of the slopes beside it: 10 and 30 give 2 * 300
        // / 40 = 15. Where the course turns or becomes flat, and at both ends, it is 0, so that
        // the curve doesn't swing beyond its keys.
        slopes_.resize(keys_.size());
        for (size_t i = 1; i + 1 < keys_.size(); ++i) {
            const float before = (keys_[i].value - keys_[i - 1].value) / std::max(keys_[i].time - keys_[i - 1].time, 1e-4f);
            const float after = (keys_[i + 1].value - keys_[i].value) / std::max(keys_[i + 1].time - keys_[i].time, 1e-4f);
            slopes_[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }
    }
    float At(float time) const {
        if (time <= keys_.front().time) return keys_.front().value;
        if (time >= keys_.back().time) return keys_.back().value;
        // The two lines above leave only times between the first and the last key, so there is a
        // key on either side.
        const size_t next = size_t(std::ranges::upper_bound(keys_, time, {}, &MotionKey::time) - keys_.begin()), i = next - 1;
        const float span = std::max(keys_[next].time - keys_[i].time, 1e-4f);
        float t = (time - keys_[i].time) / span, a = slopes_[i], b = slopes_[next];
        // The ease belongs to the key that is being approached. Hold stays at the old value until
        // the last 0.32 s: over a span of 1 s, it leaves at 0.68 s and is halfway in time at 0.84
        // s.
        if (keys_[next].ease == MotionKey::Ease::Hold) t = Maths::Clamp01((t * span - std::max(span - 0.32f, 0.0f)) / std::min(span, 0.32f)), a = b = 0;
        // Snap moves in the first 0.22 s and then waits at the new value. Both eases drop the
        // slopes, so that they start and end at rest.
        if (keys_[next].ease == MotionKey::Ease::Snap) t = Maths::Clamp01(t * span / std::min(span, 0.22f)), a = b = 0;
        return Curved(keys_[i].value, a * span, keys_[next].value, b * span, t);
    }
    // Tells PlayedPlain that a dial needs no spring, as it has nothing to follow.
    bool IsStill() const {
        for (const MotionKey& key : keys_)
            if (key.value != keys_[0].value) return false;
        return true;
    }

private:
    std::vector<MotionKey> keys_;
    std::vector<float> slopes_;
};

// How a dial follows its target, like a spring: speed in radians a second (0: at once), and damping (1: it doesn't overshoot).
struct Follow {
    float speed, damping;
};
// Depends on the order of the dials: hips, chest, head, travel and seat, then one block of PerSide
// dials for each side. Hips follow fastest and the head later, so a movement runs up through the
// body. Check the limits here when a dial is added.
Follow FollowOf(int dial) {
    if (dial < ChestTurn) return {34, 1.0f};
    if (dial < HeadTurn) return {26, 0.82f};
    if (dial < TravelX) return {17, 0.72f};
    if (dial < Left) return {0, 1};
    const int side = (dial - Left) % PerSide;
    if (side <= HandAhead) return {20, 0.74f};
    if (side <= Aim) return {16, 0.7f};
    if (side <= Shoulder) return {20, 0.9f};
    if (side <= Spread) return {26, 0.9f};
    return {0, 1};  // feet follow their keys at once; MakeStep then adds steps
}

// A foot on the floor goes from one place to another between two keys. Times are in seconds, lengths in centimetres.
struct FootStep {
    // `from` and `to` are copies, because MakeStep overwrites the frames from which they come.
    float begin, end, far;
    PoseValues from, to;
};
// Finds where a foot must change its place between two of its keys. Feet follow their keys without
// a spring, so the frames at those times hold the places that the text tells.
std::vector<FootStep> StepsOf(int side, const std::vector<PoseValues>& frames, const Motion& motion) {
    std::vector<float> times{0};
    for (const MotionKey& key : motion.keys)
        if (key.dial == side + FootOut || key.dial == side + FootAhead || key.dial == side + FootUp) times.push_back(key.time);
    std::sort(times.begin(), times.end());
    times.erase(std::unique(times.begin(), times.end(), [](float a, float b) { return b - a < 0.01f; }), times.end());
    const auto at = [&](float time) -> const PoseValues& { return frames[std::min(size_t(std::lround(time * FramesPerSecond)), frames.size() - 1)]; };
    std::vector<FootStep> steps;
    for (size_t i = 0; i + 1 < times.size(); ++i) {
        const PoseValues &from = at(times[i]), &to = at(times[i + 1]);
        const float far = std::hypot(to[side + FootOut] - from[side + FootOut], to[side + FootAhead] - from[side + FootAhead]);
        // Shifts below 0.4 centimetres aren't worth a step. If the foot is raised at either end,
        // the text itself leads it through the air.
        if (far >= 0.4f && from[side + FootUp] <= 1 && to[side + FootUp] <= 1) steps.push_back({times[i], times[i + 1], far, from, to});
    }
    return steps;
}

// Feet don't slide: a foot stands still, and steps to its next place shortly before it is needed there. If both are needed at the same
// time, the one that carries less goes first, or the one with the shorter way. Hips follow the feet.
void MakeStep(std::vector<PoseValues>& frames, const Motion& motion) {
    // The steps of both feet are found before any frame changes: a step of the first foot would
    // otherwise alter what is read for the second.
    const std::array<std::vector<FootStep>, 2> steps{StepsOf(Left, frames, motion), StepsOf(Right, frames, motion)};
    for (size_t foot : {0, 1}) {
        const int side = foot ? Right : Left, otherSide = foot ? Left : Right;
        for (const FootStep& step : steps[foot]) {
            float land = step.end, takes = std::min(step.end - step.begin, 0.36f);
            const auto other = std::ranges::find_if(steps[1 - foot], [&](const FootStep& its) { return std::abs(its.end - step.end) < 0.02f; });
            if (other != steps[1 - foot].end()) {
                // Both feet share the time that is left: if they begin at 0 and must arrive at 0.5
                // s, each takes 0.25 s, one landing at 0.25 s and the other at 0.5 s.
                takes = std::min(takes, (step.end - std::max(step.begin, other->begin)) / 2);
                // Negative if this foot's heel is higher, so that it carries less. If way and
                // heels are equal, the left foot goes first; so exactly one of the two does.
                const float carries = other->from[otherSide + Heel] - step.from[side + Heel];
                if (carries < 0 || (carries == 0 && (step.far < other->far || (step.far == other->far && side == Left)))) land -= takes;
            }
            for (size_t frame = size_t(std::ceil(step.begin * FramesPerSecond)); frame < frames.size() && frame / FramesPerSecond < step.end; ++frame) {
                // Is 0 until the step starts and 1 from its landing: with a landing at 1 s and
                // 0.36 s for the step, it starts at 0.64 s. Before and after, the foot is held at
                // its place, instead of sliding along the track.
                const float t = Maths::Clamp01((frame / FramesPerSecond - land) / takes + 1), s = Smooth(t);
                PoseValues& d = frames[frame];
                for (int dial : {side + FootOut, side + FootAhead}) d[dial] = step.from[dial] + (step.to[dial] - step.from[dial]) * s;
                // The foot rises and comes down within the step: 10 centimetres of way lift it by
                // 4.3, and 8 is the highest.
                d[side + FootUp] = std::sin(t * Maths::Pi) * std::min(8.0f, 1.5f + step.far * 0.28f);
                // The heel leads: it is highest at t = 0.31 and down again at 0.625, before the
                // foot lands. It is added, so a heel that the text has raised stays raised.
                d[side + Heel] += std::sin(std::min(1.0f, t * 1.6f) * Maths::Pi) * std::min(30.0f, step.far * 1.4f);
            }
        }
    }
    // The hips stay between the feet. A raised foot counts less, and so does one of which only the toes are on the floor.
    float x = 0, z = 0;
    // A loop runs twice. The first pass changes no frame and only finds where the hips are at the
    // loop's end, so that the second starts from there without a jump.
    for (int pass = motion.loops ? 0 : 1; pass < 2; ++pass)
        for (size_t i = 0; i < frames.size(); ++i) {
            PoseValues& d = frames[i];
            const auto weight = [&](int side) { return 1 / (1 + d[side + FootUp] * 0.35f + 6 * SmoothStep(15, 45, d[side + Heel])); };
            const float left = weight(Left), right = weight(Right);
            const float held = d[SeatY] > 0 ? 0 : 0.8f;  // hips on a seat stay there
            const float share = held / (left + right);
            // The left foot counts outward to the other side, hence the minus. With equal weights,
            // 20 on the right and 10 on the left give (20 - 10) * 0.4 = 4, a little short of the
            // middle at 5.
            const float wantedX = (d[Right + FootOut] * right - d[Left + FootOut] * left) * share;
            const float wantedZ = (d[Right + FootAhead] * right + d[Left + FootAhead] * left) * share;
            // The first pass that runs starts at its goal; otherwise the hips would glide in from
            // 0. After that, they cover 30% of the rest in each frame.
            if (i == 0 && pass == !motion.loops) x = wantedX, z = wantedZ;
            x += (wantedX - x) * 0.30f, z += (wantedZ - z) * 0.30f;
            if (pass == 1) d[HipX] += x, d[HipZ] += z;
        }
}

}  // namespace

// Gives one frame more than the motion has intervals, so that both its beginning and its end are
// there: at least two. Dials are computed one by one, and the steps come last.
std::vector<PoseValues> PlayedPlain(const Motion& motion) {
    constexpr float framesPerSecond = FramesPerSecond;
    const int count = std::max(1, int(std::lround(motion.length * framesPerSecond)));
    std::vector<PoseValues> frames(count + 1);
    for (int dial = 0; dial < Count; ++dial) {
        std::vector<MotionKey> keys;
        for (const MotionKey& key : motion.keys)
            if (key.dial == dial) keys.push_back(key);
        const Track track(std::move(keys), motion.start[dial], motion.length, motion.loops);
        const Follow follow = FollowOf(dial);
        if (follow.speed == 0 || track.IsStill()) {
            for (int i = 0; i <= count; ++i) frames[i][dial] = track.At(i / framesPerSecond);
            continue;
        }
        // The dial follows its target like a spring. It aims at where the target will be a moment later, so that it arrives on time.
        const float speed = follow.speed * motion.speed, lead = 1.7f * follow.damping / speed;
        // Several small steps for each frame keep the spring accurate when it is fast.
        constexpr int steps = 8;
        const float step = 1 / (framesPerSecond * steps);
        // In a loop, the spring runs for a whole turn before frame 0, and those values are thrown
        // away. By then it moves as it will at the loop's end, so the seam doesn't show.
        float time = motion.loops ? -motion.length : 0, value = track.At(time + (motion.loops ? lead : 0)), rate = 0;
        int frame = motion.loops ? -count : 0;
        for (int i = 0; frame <= count; ++i) {
            if (i % steps == 0) {
                if (frame >= 0) frames[frame][dial] = value;
                ++frame;
            }
            // In motions without a loop, the dial starts and ends exactly at its given values.
            const float ahead = motion.loops ? lead : lead * SmoothStep(0, 0.3f, time);
            const float wanted = track.At(std::min(time + ahead, motion.loops ? 1e9f : motion.length));
            // The rate changes first, and the value then moves with the new rate. This order keeps
            // such a spring steadier than the reverse.
            rate += (speed * speed * (wanted - value) - 2 * follow.damping * speed * rate) * step;
            value += rate * step;
            time += step;
        }
        // What the spring still lacks at the end is spread over the last 0.35 s: the last frame
        // gets all of it, and earlier ones less and less.
        if (!motion.loops) {
            const float rest = track.At(motion.length) - frames[count][dial];
            const int tail = std::min(count, int(0.35f * framesPerSecond));
            for (int i = 0; i <= tail; ++i) frames[count - i][dial] += rest * Smooth(1 - float(i) / std::max(tail, 1));
        }
    }

    // Needs all dials finished: it reads feet, heels and seat, and adds to the hips.
    MakeStep(frames, motion);
    return frames;
}

namespace {

// Moves hands outward where they would come too near the head, or pass through the body, in an arc that begins early enough.
void PassAround(std::vector<PoseValues>& frames, bool loops) {
    constexpr int reach = 4;
    const int count = int(frames.size());
    // In a loop, the last frame repeats the first, so only count - 1 frames differ. With 61
    // frames, -2 becomes 118 % 60 = 58. There must be at least two frames.
    const auto place = [&](int i) { return loops ? (i + 2 * (count - 1)) % (count - 1) : std::clamp(i, 0, count - 1); };
    for (int side : {int(Left), int(Right)}) {
        std::vector<float> aside(frames.size()), next(frames.size());
        for (int i = 0; i < count; ++i) {
            // A moving hand keeps a larger distance from the head than a resting one, which the text has placed there.
            const PoseValues &before = frames[place(i - 2)], &after = frames[place(i + 2)];
            const auto moved = [&](int dial) { return after[side + dial] - before[side + dial]; };
            // The two frames are four apart, unless the ends of a motion cut this short.
            const float speed = Maths::Length(Vector3(moved(HandOut), moved(HandUp), moved(HandAhead))) / 4 * FramesPerSecond;  // centimetres a second
            // The body pushes only moving hands aside, from 25 centimetres a second on and fully
            // at 60. A resting hand may lie on it.
            aside[i] = std::max(BesideHead(frames[i], side, 1 + 0.5f * SmoothStep(25, 90, speed)), BesideBody(frames[i], side) * SmoothStep(25, 60, speed));
        }
        if (std::all_of(aside.begin(), aside.end(), [](float far) { return far == 0; })) continue;
        // The first pass spreads the largest need over four frames to each side, and two more
        // smooth it. Averaging alone would flatten a short peak and let the hand through. Together
        // they begin up to 12 frames ahead.
        for (int pass = 0; pass < 3; ++pass) {
            for (int i = 0; i < count; ++i) {
                float most = 0, sum = 0;
                for (int k = -reach; k <= reach; ++k) most = std::max(most, aside[place(i + k)]), sum += aside[place(i + k)];
                next[i] = pass == 0 ? most : sum / (2 * reach + 1);
            }
            std::swap(aside, next);
        }
        for (int i = 0; i < count; ++i) frames[i][side + HandOut] += aside[i];
    }
}

}  // namespace

// The order matters: the manner moves hands too, so their distance from head and body is checked
// after Enliven.
std::vector<PoseValues> Played(const Motion& motion, const Manner& manner) {
    std::vector<PoseValues> frames = PlayedPlain(motion);
    Enliven(frames, motion, manner);
    if (frames.size() > 1) PassAround(frames, motion.loops);
    return frames;
}

// Changes the frames in place and needs at least two of them, as it divides by the number of
// intervals.
void Enliven(std::vector<PoseValues>& frames, const Motion& motion, const Manner& manner) {
    const int count = int(frames.size()) - 1;
    // Adds breathing and shifts of weight. In a loop they end as they begin; otherwise they are 0 at both ends.
    const float breaths = std::max(1.0f, std::round(motion.length / 3.6f)), sways = std::max(1.0f, std::round(motion.length / 5.2f));
    for (int i = 0; i <= count; ++i) {
        PoseValues& d = frames[i];
        // The number of waves is whole, which closes a loop: 7.5 s hold round(2.08) = 2 breaths
        // and round(1.44) = 1 sway.
        const float t = float(i) / count, wave = std::sin(t * breaths * 2 * Maths::Pi);
        const float slow = std::sin(t * sways * 2 * Maths::Pi), slower = std::cos(t * sways * 2 * Maths::Pi);
        const float fade = motion.loops ? 1 : std::sin(t * Maths::Pi);
        const float breath = motion.breathe * fade, sway = motion.sway * fade;
        d[ChestLean] += -1.2f * wave * breath;
        d[HeadNod] += 0.9f * wave * breath;
        d[HipX] += slow * sway;
        d[HipTilt] += 1.1f * slow * sway;
        d[ChestTilt] += -0.9f * slow * sway;
        d[HeadTilt] += 0.8f * slower * sway;
        d[HipY] += -0.12f * (1 - wave) * breath;
        for (int side : {int(Left), int(Right)}) {
            d[side + Shoulder] += 1.7f * wave * breath;
            d[side + HandUp] += 0.45f * wave * breath;
            // Stance, knees and the size of gestures follow the manner.
            const float still = 1 - Maths::Clamp01(d[side + FootUp] / 5);
            // Only a foot near the floor is moved for the stance; from a height of 5 centimetres
            // on, it keeps its place.
            d[side + FootOut] += manner.stance * still;
            d[side + Toe] -= manner.inward * 0.9f;
            d[side + Knee] -= manner.inward * 0.6f;
            const float raised = d[side + HandUp] + 42;  // centimetres above the lowest place of a hand
            // Hands near the body stay where they are, as they may touch it.
            const float free = Maths::Clamp01(std::max({std::abs(d[side + HandOut]) - 13, d[side + HandAhead] - 21, d[side + HandUp] - 28}) / 7);
            // With size 1.08, a free hand 30 centimetres above its lowest place rises by 2.4 and
            // goes 0.64 outward. With a size below 1, gestures shrink instead.
            const float more = (manner.size - 1) * free;
            d[side + HandUp] += std::max(raised, 0.0f) * more;
            d[side + HandOut] += 8 * more * Maths::Clamp01(raised / 30);
        }
        d[HeadTilt] += manner.tilt;
        d[ChestLean] += manner.chest;
        // The head makes up for a part of the chest's lean, so that her face doesn't tip with it.
        d[HeadNod] -= manner.chest * 0.6f;
    }
    // Makes the seam exact. The travel dials are set after this, or the copy would undo them; they
    // come from the motion's keys, as a loop's track has dropped those at its end.
    if (motion.loops) frames[count] = frames[0];
    // A loop in which she walks doesn't end where it began.
    if (motion.loops)
        for (int dial : {TravelX, TravelZ, TravelTurn})
            for (const MotionKey& key : motion.keys)
                if (key.dial == dial && key.time >= motion.length - 1e-3f) frames[count][dial] = key.value;
}

namespace {

// Where a palm changes from one side to the other, or a hand passes near the shoulder, the arm turns over several frames instead of one.
void TurnArmsSlowly(std::vector<Pose>& poses, float framesPerSecond, bool loops) {
    // The dot product of two rotations is the cosine of half the angle between them. At 60 frames
    // a second, 12 degrees a frame are allowed, so the limit is cos 6 = 0.9945.
    const float most = std::cos(720 / framesPerSecond / 2 * Maths::ToRadians);  // 720 degrees a second
    const int last = int(poses.size()) - 1;
    for (int bone : {int(Bones::KataL), int(Bones::UdeL), int(Bones::TeL), int(Bones::KataR), int(Bones::UdeR), int(Bones::TeR)}) {
        // In a loop, the last pose stands for the first, so indices wrap before it: -1 is the pose
        // before the last, and `last` is 0.
        const auto at = [&](int i) -> Quaternion& { return poses[loops ? (i + last) % last : std::clamp(i, 0, last)].turns[bone]; };
        // The absolute value is needed because a quaternion and its negative are the same turn.
        const auto isFast = [&](int i) { return std::abs(Maths::Dot(at(i), at(i + 1))) < most; };
        bool isCalm = false;
        // Each pass moves the poses beside a quick change to the middle between their neighbours,
        // which spreads the turn over more frames. It stops when nothing is quick, or after 40
        // passes with what is reached. Without a loop, both ends stay as they are.
        for (int pass = 0; pass < 40 && !isCalm; ++pass) {
            isCalm = true;
            for (int i = loops ? 0 : 1; i < last; ++i)
                if (isFast(i - 1) || isFast(i)) at(i) = Maths::Slerp(at(i - 1), at(i + 1), 0.5f), isCalm = false;
        }
        // The passes don't touch the last pose of a loop, so it must be set to the first again.
        if (loops) poses[last].turns[bone] = poses[0].turns[bone];
    }
}

// A straight knee begins to bend a little before a landing or a lift needs it: otherwise it would snap within one frame.
void BendKneesEarly(std::vector<Pose>& poses, float framesPerSecond, bool loops) {
    const int last = int(poses.size()) - 1, reach = std::max(1, int(std::lround(0.1f * framesPerSecond)));
    for (int side : {0, 1}) {
        const int thigh = Bones::Side(Bones::MomoL, side), knee = Bones::Side(Bones::HizaL, side), foot = Bones::Side(Bones::AshiL, side);
        std::vector<float> bends;
        // Reads the bend from the knee's turn around z, in degrees from -180 to 180. This takes
        // for granted that a knee turns around that axis alone.
        for (const Pose& pose : poses) bends.push_back(std::remainder(-2 * std::atan2(pose.turns[knee].z, pose.turns[knee].w) * Maths::ToDegrees, 360.0f));
        for (int i = 0; i <= last; ++i) {
            // An average of the bends nearby, in which closer frames count more.
            float sum = 0, shares = 0;
            for (int off = -reach; off <= reach; ++off) {
                const float share = 1 - std::abs(off) / (reach + 1.0f);
                sum += bends[loops ? (i + off + 2 * last) % last : std::clamp(i + off, 0, last)] * share, shares += share;
            }
            // Only adds to a bend: a knee that is bent more than the average isn't straightened.
            const float more = sum / shares - bends[i];
            if (more <= 0) continue;
            std::vector<Quaternion>& turns = poses[i].turns;
            // Half on the thigh, all of it back on the knee and half on the foot add up to 0, so
            // the foot keeps its direction in space.
            const Quaternion half = Maths::AngleAxis(more / 2, {0, 0, 1});
            turns[thigh] = turns[thigh] * half;
            turns[knee] = turns[knee] * Maths::AngleAxis(-more, {0, 0, 1});
            turns[foot] = half * turns[foot];
        }
    }
}

}  // namespace

// Needs at least one frame. The clip lasts one interval less than there are frames, and the two
// corrections of the poses need three or more.
Asset<Clip> MakeClip(const std::string& name, const std::vector<PoseValues>& frames, float framesPerSecond, bool loops) {
    const Skeleton& s = Skeleton::Standard();
    std::vector<Pose> poses;
    for (const PoseValues& frame : frames) poses.push_back(MakePose(s, frame));
    if (poses.size() > 2) TurnArmsSlowly(poses, framesPerSecond, loops), BendKneesEarly(poses, framesPerSecond, loops);
    const Asset<Clip> clip = Clip::Make(name, (frames.size() - 1) / framesPerSecond, loops);
    const auto path = [&](int bone) {
        // Puts a node above the base: "MODEL_00/BASE/X" becomes "MODEL_00/BODY_SCALE/BASE/X". The
        // 5 is the length of "/BASE", which must stay in the path.
        const std::string plain = s.PathOf(bone);
        constexpr std::string_view root = "MODEL_00/BASE";
        return plain.starts_with(root) ? "MODEL_00/BODY_SCALE" + plain.substr(root.size() - 5) : plain;
    };
    // Returns the frames that must become keys: interpolation gives the others.
    const auto keep = [&](auto&& isNear) {
        // Goes from one key as far as all frames between can be interpolated, but at most 24
        // frames, and puts the next key there. The first and the last frame are always kept, and a
        // step of one frame always fits, so it ends.
        std::vector<int> kept{0};
        const int last = int(frames.size()) - 1;
        while (kept.back() < last) {
            const int from = kept.back();
            int best = from + 1;
            for (int to = from + 2; to <= std::min(last, from + 24); ++to) {
                bool fits = true;
                for (int i = from + 1; i < to && fits; ++i) fits = isNear(from, to, i);
                if (!fits) break;
                best = to;
            }
            kept.push_back(best);
        }
        return kept;
    };
    for (int bone = 0; bone < Bones::Helpers; ++bone) {
        // Other bones only turn, so they need no track for their position.
        const bool moves = bone <= Bones::Root || bone == Bones::Base;
        const auto turnAt = [&](int i) { return poses[i].turns[bone]; };
        if (bone != Bones::ScalePoint) {
            Clip::Track track{path(bone), Clip::Drive::Rotation, {}, {}, Clip::Shape::Linear, {}};
            const std::vector<int> kept = keep([&](int from, int to, int i) {
                const Quaternion between = Maths::Lerp(turnAt(from), turnAt(to), float(i - from) / (to - from));
                return std::abs(Maths::Dot(between, turnAt(i))) > 0.9999976f;  // a quarter of a degree
            });
            for (int i : kept) {
                const Quaternion q = turnAt(i);
                for (float number : {i / framesPerSecond, q.x, q.y, q.z, q.w}) track.keys.push_back(number);
            }
            // If just two keys are left and they are equal, one is enough: its time and the four
            // numbers of its turn.
            if (kept.size() == 2 && std::abs(Maths::Dot(turnAt(0), turnAt(kept[1]))) > 0.9999999f) track.keys.resize(5);
            clip->AddTrack(std::move(track));
        }
        if (moves) {
            Clip::Track track{path(bone), Clip::Drive::Position, {}, {}, Clip::Shape::Linear, {}};
            const std::vector<int> kept = keep([&](int from, int to, int i) {
                const Vector3 between = Maths::Lerp(poses[from].moves[bone], poses[to].moves[bone], float(i - from) / (to - from));
                return Maths::Distance(between, poses[i].moves[bone]) < 0.0006f;
            });
            for (int i : kept) {
                const Vector3 p = poses[i].moves[bone];
                for (float number : {i / framesPerSecond, p.x, p.y, p.z}) track.keys.push_back(number);
            }
            // Here a single key has four numbers: its time and the position.
            if (kept.size() == 2 && Maths::Distance(poses[0].moves[bone], poses[kept[1]].moves[bone]) < 1e-5f) track.keys.resize(4);
            clip->AddTrack(std::move(track));
        }
    }
    return clip;
}

}  // namespace tools::figures
