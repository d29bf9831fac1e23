/*
 * Turns the motions of a MotionBook into clip files, grouped in bundle folders, and writes the
 * state graphs that name such clips. ReadMotions() fills a book; Between(), Nod(), Visit() and
 * Into() derive further motions from its poses, while Passing() and the walks yield finished
 * frames. ClipBundle::Add() takes either kind, plays motions with the bundle's manner and writes
 * the file at once. Manner must be applied exactly once, so motions are built from PlayedPlain()
 * poses, and frames are joined to a rest that has already been Played(). WriteControllers() writes
 * no clips; it shares pose names with the clip writers through the book and naming conventions.
 */
#include "tools/figures/motions/MotionBundles.h"

#include <filesystem>
#include <set>
#include <stdexcept>

#include "engine/data/Files.h"
#include "engine/motion/ClipFile.h"
#include "tools/figures/motions/Walk.h"
#include "tools/figures/form/Model.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

namespace {

// Writes as it goes: there is no closing step, so a temporary bundle works too. The object itself
// only remembers its manner, its path and the clip names that Line() needs.
class ClipBundle {
public:
    // Idols of a pose set have clips of their own, whose names end with the set's, where the usual ones begin or end at rest.
    ClipBundle(std::string folder, std::string name, const Manner& manner, std::string set = "")
        : folder_(std::move(folder)), name_(std::move(name)), set_(std::move(set)), manner_(manner) {}

    // Takes frames as they are, without applying the manner. With the set "Cute2", clip "x_end"
    // becomes "x_end_Cute2", but the bundle's folder keeps its name, so the sets of a kind share
    // folders and are told apart by the clips' endings alone.
    void Add(std::string clip, const std::vector<PoseValues>& frames, bool loops, float framesPerSecond = FramesPerSecond) {
        if (!set_.empty()) clip += "_" + set_;
        const Asset<Clip> made = MakeClip(clip, frames, framesPerSecond, loops);
        WriteFile(folder_ + "/" + name_ + ".engine3d/" + clip + ".clip", ClipFile::PackSmall(*made, 1 / framesPerSecond));
        clips.push_back(clip);
    }
    void Add(const std::string& clip, const Motion& motion) { Add(clip, Played(motion, manner_), motion.loops); }
    // Clips that stay within a pose don't pass through the resting stance, so the bundle without a
    // set name writes them on behalf of the others. With a set name this does nothing, and the
    // clip isn't listed in `clips` either.
    void AddForAll(const std::string& clip, const Motion& motion) {
        if (set_.empty()) Add(clip, motion);
    }

    // A line for the lists that name each bundle's clips.
    std::string Line() const {
        std::string line = name_ + ".engine3d";
        for (const std::string& clip : clips) line += " " + clip;
        return line + "\n";
    }
    const Manner& Way() const { return manner_; }
    std::vector<std::string> clips;

private:
    std::string folder_, name_, set_;
    Manner manner_;
};

const PoseValues& Rest(const MotionBook& book) { return book.GetPose("stand"); }

// The head goes first, then the body; the hands follow.
Motion Between(const PoseValues& from, const PoseValues& to, float seconds) {
    Motion motion;
    motion.length = seconds;
    motion.start = from;
    // Dials that don't change get no key; Track then holds them at motion.start. The last keys
    // come before the end, which leaves the springs time to settle: in 0.7 s the head arrives at
    // 0.504, the body at 0.574 and the arms, which set out at 0.049, at 0.63.
    for (int dial = 0; dial < Count; ++dial) {
        if (from[dial] == to[dial]) continue;
        // The dials from Left on come in one group of PerSide for each side, so the remainder
        // gives the place within a side. Places before FootOut count as arm; feet move with the
        // body.
        const bool isHead = dial >= HeadTurn && dial < TravelX, isArm = dial >= Left && (dial - Left) % PerSide < FootOut;
        motion.keys.push_back({isArm ? seconds * 0.07f : 0, dial, from[dial]});
        motion.keys.push_back({seconds * (isHead ? 0.72f : isArm ? 0.9f : 0.82f), dial, to[dial]});
    }
    // Breathe() fits at least one whole breath and one sway into a motion, however short, which
    // would look hurried in a transition of 0.7 s. Motions that Visit() and Into() derive from
    // this one inherit the zeros.
    motion.breathe = motion.sway = 0;
    return motion;
}

// Swings one dial around the value it has in the pose and returns to it at 0.95 s, so the clip can
// be followed by the pose's loop. The last 0.25 s let the head settle.
Motion Nod(const PoseValues& from, bool isYes) {
    Motion motion;
    motion.length = 1.2f;
    motion.start = from;
    const int dial = isYes ? HeadNod : HeadTurn;
    // Offsets from the pose, dying away. A pose with HeadNod 5 nods through 5, 18, 3, 14 and back
    // to 5.
    const float amounts[] = {0, isYes ? 13.0f : -14.0f, isYes ? -2.0f : 13.0f, isYes ? 9.0f : -9.0f, 0}, times[] = {0, 0.24f, 0.48f, 0.7f, 0.95f};
    for (int i = 0; i < 5; ++i) motion.keys.push_back({times[i], dial, from[dial] + amounts[i]});
    // The chest joins in the first nod. It needs no key at 0, because Track puts the start value
    // there if the first key comes later.
    if (isYes) motion.keys.push_back({0.24f, ChestLean, from[ChestLean] + 2}), motion.keys.push_back({0.95f, ChestLean, from[ChestLean]});
    return motion;
}

// A loop from the texts, NAME_lop, wins over the pose NAME. Otherwise the pose itself becomes a
// loop of 4 s in which the head tilts a little.
Motion Staying(const MotionBook& book, const std::string& name) {
    if (const Motion* told = book.Find(name + "_lop")) return *told;
    if (!book.FindPose(name)) throw std::runtime_error("there is no pose " + name);
    Motion motion;
    motion.length = 4;
    motion.loops = true;
    motion.start = book.GetPose(name);
    // No key closes the loop at 4 s: Track repeats the keys every `length` seconds, so the head is
    // on its way back from 2 s on and reaches its first value as the loop starts again.
    motion.keys = {{0, HeadTilt, motion.start[HeadTilt]}, {2, HeadTilt, motion.start[HeadTilt] + 2.5f}};
    return motion;
}

// Adds clips that go into a pose, stay in it, leave it, and nod or shake the head in it: STEM_str, _lop, _end, _yes and _noo.
void AddPose(ClipBundle& bundle, const MotionBook& book, const std::string& name, const std::string& stem) {
    const Motion staying = Staying(book, name);
    // The transitions and nods start from the loop's first frame, not from the pose in the book,
    // as a loop from the texts may begin elsewhere. It must be the plain frame: Add() plays the
    // new motions with the manner, which would otherwise be added twice.
    const PoseValues pose = PlayedPlain(staying)[0];
    bundle.AddForAll(stem + "_lop", staying);
    bundle.AddForAll(stem + "_yes", Nod(pose, true));
    bundle.AddForAll(stem + "_noo", Nod(pose, false));
    // The way into a pose can come from the texts; the way out is always built here.
    const Motion* coming = book.Find(name + "_str");
    bundle.Add(stem + "_str", coming ? *coming : Between(Rest(book), pose, 0.7f));
    bundle.Add(stem + "_end", Between(pose, Rest(book), 0.75f));
}

// The poses in which something is held, such as "hold_cup".
std::vector<std::string> Holding(const MotionBook& book) {
    std::vector<std::string> names;
    for (const auto& [name, pose] : book.Poses())
        if (name.starts_with("hold_")) names.push_back(name);
    return names;
}

// The motion NAME_act from the texts. If there is none, a motion that goes into the pose and, after a moment, back to rest.
Motion Visit(const MotionBook& book, const std::string& name) {
    if (const Motion* told = book.Find(name + "_act")) return *told;
    const PoseValues pose = PlayedPlain(Staying(book, name))[0];
    // Built for 0.7 s and then lengthened. The keys hold absolute times, so she still arrives by
    // 0.63 s.
    Motion motion = Between(Rest(book), pose, 0.7f);
    motion.length = 2.6f;
    // Repeating the pose's value at 1.7 s makes the dial stand still from its arrival until then;
    // without that key it would drift back to rest at once. She is back at 2.4 s, 0.2 s before the
    // end.
    for (int dial = 0; dial < Count; ++dial)
        if (pose[dial] != Rest(book)[dial]) motion.keys.push_back({1.7f, dial, pose[dial]}), motion.keys.push_back({2.4f, dial, Rest(book)[dial]});
    return motion;
}

// An action that ends in a pose instead of at rest.
Motion Into(const MotionBook& book, const std::string& action, const std::string& pose) {
    Motion motion = Visit(book, action);
    const PoseValues last = PlayedPlain(Staying(book, pose))[0];
    // Finds the last key that isn't part of the ending, here the last 3% of the length. In a
    // motion built by Visit(), 2.6 s long, the limit is 2.522 s and `begin` becomes 2.4 s, the
    // time of the keys that lead back to rest.
    float begin = 0;
    for (const MotionKey& key : motion.keys)
        if (key.time < motion.length * 0.97f) begin = std::max(begin, key.time);
    // Drops those keys and whatever follows, so the movement that led to rest leads to the pose
    // instead: from the hold at 1.7 s to new keys at 2.5 s, in a motion of 2.7 s. This must come
    // before the length changes, as the limit is computed from it.
    std::erase_if(motion.keys, [&](const MotionKey& key) { return key.time >= motion.length * 0.97f || key.time >= begin; });
    motion.length = begin + 0.3f;
    for (int dial = 0; dial < Count; ++dial) {
        // A dial that still has keys needs a last one even if the pose has its start value, or it
        // would stay where the action left it. An untouched dial needs one only if the pose
        // differs, and then moves there over the whole action.
        const bool isTouched = std::any_of(motion.keys.begin(), motion.keys.end(), [&](const MotionKey& key) { return key.dial == dial; });
        if (isTouched || last[dial] != motion.start[dial]) motion.keys.push_back({begin + 0.1f, dial, last[dial]});
    }
    return motion;
}

// A point of a smooth path, in seconds, centimetres and centimetres a second. Through() returns the place at any time.
struct Place {
    float time, at, speed;
};
// Expects at least one place, in order of time. Before the first and after the last, the path goes
// on straight at that place's speed.
float Through(const std::vector<Place>& places, float time) {
    if (time <= places.front().time) return places.front().at + (time - places.front().time) * places.front().speed;
    if (time >= places.back().time) return places.back().at + (time - places.back().time) * places.back().speed;
    // The search needs no bound, because times at or beyond the last place have already returned.
    size_t i = 0;
    while (time > places[i + 1].time) ++i;
    const Place &from = places[i], &to = places[i + 1];
    // Curved() works on a share from 0 to 1, so speeds are turned into centimetres per span: 100
    // cm/s over 0.5 s becomes 50.
    const float span = to.time - from.time;
    return Curved(from.at, from.speed * span, to.at, to.speed * span, (time - from.time) / span);
}

// Lets a walk begin or end in the pose `rest`.
std::vector<PoseValues> JoinedToRest(std::vector<PoseValues> frames, const PoseValues& rest, bool isEnd, float framesPerSecond = FramesPerSecond) {
    // A copy, because the frame it comes from is itself changed in the loop below. There must be
    // at least one frame.
    const PoseValues plain = isEnd ? frames.back() : frames.front();
    for (size_t i = 0; i < frames.size(); ++i) {
        // The whole difference is added at the joined end and fades out within 0.6 s: at 60 frames
        // a second, frame 0 gets all of it, frame 18 half and frame 36 nothing. The walk beyond
        // that stays as it was.
        const float share = 1 - SmoothStep(0, 0.6f, (isEnd ? frames.size() - 1 - i : i) / framesPerSecond);
        // The dials from TravelX up to SeatY say where she has walked. Shifting them toward the
        // rest pose would pull her off the path.
        for (int dial = 0; dial < Count; ++dial)
            if (dial < TravelX || dial >= SeatY) frames[i][dial] += (rest[dial] - plain[dial]) * share;
    }
    return frames;
}

// She comes in from the side and turns to the front, or turns to the side and goes out. `rest`: how she stands then, or stood before.
std::vector<PoseValues> Passing(const Manner& manner, const PoseValues& rest, bool isIn, bool isRight, bool runs) {
    const float side = isRight ? -1.0f : 1.0f, far = 170;  // isRight: on the viewer's right, which is at -x
    const float speed = runs ? 260.0f : 115.0f, pace = runs ? 0.31f : 0.5f;
    Walk walk;
    walk.runs = runs;
    // At 115 cm/s the 170 cm take about 1.48 s, and at 260 cm/s about 0.65 s. With the turn and a
    // moment of standing, rounded up to whole thirtieths of a second, that makes clips of 2.333 s
    // and 1.533 s.
    const float turn = 0.5f, going = far / speed;
    walk.length = std::ceil((going + turn + 0.35f) * 30) / 30;
    walk.framesPerSecond = FramesPerSecond;
    const float length = walk.length;
    // A way returns the sideways place, the heading in degrees and the forward place, in that
    // order.
    walk.way = [=](float time) {
        const float t = isIn ? time : length - time;  // she goes out on the path on which she comes in, backwards in time
        // Coming in, she keeps her speed for most of the way, is 40.8 cm from the middle after 80%
        // of `going`, and then slows down until she stops at going + turn.
        const float x = side * Through({{0, far, -speed}, {going * 0.8f, far * 0.24f, -speed * 0.8f}, {going + turn, 0, 0}, {length, 0, 0}}, t);
        // As the way out runs backwards in time, the heading has the opposite sign; otherwise she
        // would leave walking backwards.
        const float heading = isIn ? -90 * side : 90 * side;
        return Vector3(x, heading * (1 - SmoothStep(going * 0.75f, going + turn, t)), 0);
    };
    // Feet land in turn, `pace` seconds apart. A walking foot lifts 0.78 of a pace before it
    // lands, so both are on the ground for a while; a running one lifts 1.05 paces before, so for
    // a moment neither is. Coming in, the first lift time is negative: the step is already under
    // way in the first frame. Going out, she first stands.
    int foot = 1;
    for (float land = isIn ? pace * 0.4f : 0.2f + pace * 0.7f; land < length - 0.05f; land += pace, foot = 1 - foot)
        walk.steps.push_back({foot, land - pace * (runs ? 1.05f : 0.78f), land});
    return JoinedToRest(Walked(walk, manner), rest, isIn);
}

// Adds to each frame what distinguishes a pose from plain standing.
std::vector<PoseValues> With(const PoseValues& own, std::vector<PoseValues> frames) {
    // The same offset goes to all frames, so breathing stays and a closed loop remains closed. A
    // dial with 5 in the pose and 2 in plain standing rises by 3 throughout.
    const PoseValues plain = Standing();
    for (PoseValues& frame : frames)
        for (int dial = 0; dial < Count; ++dial) frame[dial] += own[dial] - plain[dial];
    return frames;
}

// How idols of a set stand ("stand_NAME" in the motions' texts), and which variation of each pose they use.
struct PoseSet {
    std::string name, category;
    std::map<std::string, std::string> variations;  // "p05": "b"
    std::vector<std::string> idols;
};
// Sets keep the table's order, which decides the set that WriteStoryMotions() takes as a kind's
// first. A row holds the name, the category and then one variation for each heading at the same
// index in "means": "p05" there and "b" in the row give variations["p05"] = "b".
std::vector<PoseSet> PoseSets(const std::string& texts) {
    const JsonValue table = ReadJson(texts + "/../Bundles/chara_commu_pose_set.engine3d/chara_commu_pose_set.json");
    std::vector<PoseSet> sets;
    for (const JsonValue& row : table["sets"]["sets"]) {
        PoseSet& set = sets.emplace_back(std::string(row["vals"][0].Text()), std::string(row["vals"][1].Text()));
        for (size_t i = 2; i < row["vals"].Size(); ++i) set.variations[std::string(table["sets"]["means"][i].Text())] = row["vals"][i].Text();
        for (const JsonValue& assign : table["assigns"]["assigns"])
            if (assign["vals"][1].Text() == set.name) set.idols.emplace_back(assign["vals"][0].Text());
    }
    return sets;
}

}  // namespace

// Reads the table anew at each call and returns the first set that lists the idol. An idol without
// a set stops the run, rather than getting some default stance.
std::string StanceOf(const std::string& texts, const std::string& idol) {
    for (const PoseSet& set : PoseSets(texts))
        if (std::ranges::count(set.idols, idol)) return set.name;
    throw std::runtime_error("chara_commu_pose_set.json: there is no idol " + idol);
}

// Given a single file, reads just that and ignores `stance`. In a folder the order is fixed
// whatever the listing's order is: poses first, then the choice of stance, then the other texts.
// An empty stance leaves the book's own "stand".
void ReadMotions(MotionBook& book, const std::string& place, const std::string& stance) {
    if (!Files::FolderExists(place)) return book.Read(place);
    book.Read(place + "/poses.txt");
    if (!stance.empty()) book.StandAs("stand_" + stance);
    for (const std::string& file : Files::List(place)) {
        const std::string name = std::filesystem::path(file).filename();
        if (name != "poses.txt" && name.ends_with(".txt") && name[0] != '#' && name[0] != '.') book.Read(file);  // editors keep copies beside a text
    }
}

// The motions of a kind's first set serve all of its idols, unless another set has its own.
static void WriteSet(const MotionBook& book, const std::string& way, const PoseSet& set, bool isFirst, const std::string& folder) {
    const Manner manner = MannerOf(way);
    const std::string kind = way == "cool" ? "col" : way == "passion" ? "pas" : "cut", base = "com_" + kind;
    // The first set writes names without an ending, which are the ones that serve the other sets
    // as well.
    const auto make = [&](const std::string& name) { return ClipBundle(folder, "chr_anim_" + base + "_" + name, manner, isFirst ? "" : set.name); };
    // The first set writes all variations that the book has, as the others rely on them. A later
    // set writes only those its row names: with "p05" as "b", it gets 05b but not 05a. A pose
    // without a column makes at() throw.
    const auto isUsed = [&](const std::string& pose, const std::string& variation) { return isFirst || set.variations.at(pose) == variation; };
    {
        ClipBundle rest = make("z");
        const Motion& staying = book.Get("01z_" + set.name + "_lop");
        // Two forms of the same first frame. `pose` is plain, since Add() will apply the manner to
        // the nods; `stance` already has it, since Passing() returns frames that are written as
        // they are.
        const PoseValues pose = PlayedPlain(staying)[0], stance = Played(staying, manner)[0];
        rest.Add(base + "_01z_lop", staying);
        // Idols with a pose "like_ID" get a standing loop of their own. The bundle here has no
        // set, so that the clip's name ends with the idol and not with the set.
        for (const std::string& idol : set.idols)
            if (const PoseValues* own = book.FindPose("like_" + idol))
                ClipBundle(folder, "chr_anim_" + base + "_z", manner).Add(base + "_01z_lop_" + idol, With(*own, Played(staying, manner)), true);
        rest.Add(base + "_01z_yes", Nod(pose, true));
        rest.Add(base + "_01z_noo", Nod(pose, false));
        for (const char* pace : {"_20", "_23"}) {
            // The third character tells the two apart: "_20" walks, "_23" runs. The letters that
            // follow mean in from the right (i), in from the left (n), out to the right (t) and
            // out to the left (o), as the viewer sees it.
            const bool runs = pace[2] == '3';
            rest.Add(base + pace + "i_act", Passing(manner, stance, true, true, runs), false);
            rest.Add(base + pace + "n_act", Passing(manner, stance, true, false, runs), false);
            rest.Add(base + pace + "t_act", Passing(manner, stance, false, true, runs), false);
            rest.Add(base + pace + "o_act", Passing(manner, stance, false, false, runs), false);
        }
    }
    constexpr std::string_view states[] = {"02", "03", "04", "05", "06", "07", "08", "09"}, actions[] = {"10", "12", "14", "16", "21"};
    for (char letter : {'a', 'b', 'c', 'd'}) {
        const std::string variation(1, letter);
        for (std::string_view number : states) {
            const std::string name = std::string(number) + variation;
            if (!isUsed("p" + std::string(number), variation)) continue;
            ClipBundle bundle = make(variation + "_" + std::string(number));
            if (book.FindPose(name)) AddPose(bundle, book, name, base + "_" + name);
            if (number == "02") bundle.Add(base + "_" + name + "_act", Visit(book, name));
        }
        for (std::string_view number : actions) {
            // An action leads to the pose with the next number: "10" and 'a' give the action 10a
            // and the pose 11a.
            const std::string action = std::string(number) + variation, pose = std::to_string(std::atoi(number.data()) + 1) + variation;
            if (!book.Find(action + "_act") || !isUsed("a" + std::string(number), variation)) continue;
            ClipBundle bundle = make(variation + "_" + std::string(number));
            bundle.Add(base + "_" + action + "_act", Visit(book, action));
            // Without a following pose, the bundle ends with the action that returns to rest.
            if (!book.FindPose(pose)) continue;
            AddPose(bundle, book, pose, base + "_" + pose);
            bundle.Add(base + "_" + action + "_swt", Into(book, action, pose));
        }
    }
    for (const std::string& name : Holding(book)) {
        // The prefix has nine characters; the rest of the name is the idol's id. The set that
        // lists her writes the bundle, so its transitions fit her stance, and the clips carry no
        // set name.
        const bool isDrawn = name.starts_with("hold_ssr_");  // only the idol whom it names appears in this way
        if (isDrawn && !std::ranges::count(set.idols, name.substr(9))) continue;
        ClipBundle bundle = isDrawn ? ClipBundle(folder, "chr_anim_" + base + "_" + name, manner) : make(name);
        AddPose(bundle, book, name, base + "_" + name);
    }
    for (char number = '1'; number <= '6'; ++number) {
        if (!isUsed("a19", std::string(1, number))) continue;
        ClipBundle bundle = make(std::string("19") + number);
        bundle.Add(base + "_19" + number + "_act", book.Get(std::string("19") + number + "_act"));
    }
}

// Each set gets a fresh book, because the stance is chosen while the book is read. isFirst is
// cleared only after the category check, so it marks the first set of this kind, not of the table.
void WriteStoryMotions(const std::string& texts, const std::string& way, const std::string& folder) {
    bool isFirst = true;
    for (const PoseSet& set : PoseSets(texts)) {
        if (Strings::Lower(set.category) != way) continue;
        MotionBook book;
        ReadMotions(book, texts + "/motions", set.name);
        WriteSet(book, way, set, std::exchange(isFirst, false), folder);
    }
}

// An id and the same id with "_v2" share one bundle, written for whichever comes first in `idols`.
// The books are kept by stance, so idols who stand alike don't cause the texts to be read again.
void WritePrivateMotions(const std::string& texts, const std::vector<Idol>& idols, const std::string& folder) {
    std::map<std::string, MotionBook> books;
    std::set<std::string> done;
    for (const Idol& idol : idols) {
        std::string id = idol.id;
        if (id.ends_with("_v2")) id.resize(id.size() - 3);
        if (!done.insert(id).second) continue;
        const std::string stem = "com_" + id + "_18y";
        const std::string stance = StanceOf(texts, idol.id);
        MotionBook& book = books[stance];
        // operator[] has just made an empty book if this stance is new; having no poses is the
        // sign that it must be read.
        if (book.Poses().empty()) ReadMotions(book, texts + "/motions", stance);
        // A pose of her own, named after her code. If there is none, a pose that several idols can share.
        const std::string own = book.FindPose("own_" + id) ? "own_" + id : idol.habit;
        ClipBundle bundle(folder, "chr_anim_com_" + id, MannerOf(idol.manner));
        AddPose(bundle, book, own, stem);
        bundle.Add(stem + "_act", Visit(book, own));
        // The action and the pose are the same here: she performs it and ends in her pose instead
        // of at rest.
        bundle.Add(stem + "_swt", Into(book, own, own));
        for (const char* extra : {"a", "b"}) {
            const std::string other = "com_" + id + "_18" + extra;
            AddPose(bundle, book, own, other);
            bundle.Add(other + "_act", Visit(book, own));
        }
    }
}

namespace {

// A quarter turn on the spot to either side, in two small steps.
void AddTurns(ClipBundle& bundle, const std::string& stance, const Manner& manner, Walk turn) {
    // Side 0 turns by -90 degrees and starts with foot 0, side 1 by 90 and starts with foot 1. The
    // second foot lifts as the first lands at 0.42 s and lands at 0.76 s, just before the heading
    // stops changing at 0.78 s.
    for (int side = 0; side < 2; ++side) {
        const float way = side ? 90.0f : -90.0f;
        turn.length = 0.9f;
        turn.framesPerSecond = FramesPerSecond;
        turn.way = [=](float time) { return Vector3(0, way * SmoothStep(0.08f, 0.78f, time), 0); };
        turn.steps = {{side, 0.1f, 0.42f}, {1 - side, 0.42f, 0.76f}};
        bundle.Add(stance + (side ? "_trnr90_act_ver02" : "_trnl90_act_ver02"), JoinedToRest(Walked(turn, manner), turn.start, true), false);
    }
}

// How idols walk: distances in centimetres, and `seconds`, the loop's length in 1/60 s. CharacterManager_Lumeth has the same distances in metres.
struct Gait {
    const char *ending, *name, *manner;
    float start, loop, end, seconds, first, last;
};
constexpr Gait gaits[] = {{"cut01", "walk", "cute", 94.00239f, 127.274f, 75.70891f, 67, 34.56805f, 52.60301f},
                          {"col01", "walk", "cool", 87.91016f, 113.061f, 76.34907f, 71, 36.71535f, 42.67448f},
                          {"pas01", "walk", "passion", 79.63356f, 128.073f, 84.7441f, 61, 34.56805f, 52.60301f},
                          {"ver01", "carry", "cute", 87.45848f, 118.1f, 226.7387f, 76, 26.8231f, 43.94264f}};

// Returns the bundle's line for the lists.
std::string WriteGait(const MotionBook& book, const Gait& gait, const std::string& folder) {
    const bool carries = gait.name == std::string_view("carry");
    const std::string stem = carries ? "zoq_stdcry_walk_" : "zoq_standd_walk_", ending = std::string("_") + gait.ending;
    ClipBundle bundle(folder, (carries ? "chr_anim_zoq_stdcry_walk_" : "chr_anim_zoq_standd_walk_") + std::string(gait.ending), MannerOf(gait.manner));
    // For cut01: a cycle of 67/60 = 1.117 s, 127.274 cm in it, so about 114 cm/s, with a landing
    // every 0.558 s. A foot is in the air for 78% of that time.
    const float cycle = gait.seconds / 60, speed = gait.loop / cycle, half = cycle / 2, air = half * 0.78f;
    Walk walk;
    if (carries) walk.start = book.GetPose("carry"), walk.carries = true;
    // From standing, she steps with the left foot, then with the right one. The loop begins when the right foot lands.
    const float first = 0.5833333f;
    walk.length = std::round((first + half) * 60) / 60;
    // She reaches 90% of the speed at the first landing and all of it at the end, where the loop
    // takes over at the same speed.
    const std::vector<Place> start{{0, 0, 0}, {first, gait.first, speed * 0.9f}, {walk.length, gait.start, speed}};
    walk.way = [&](float time) { return Vector3(0, 0, Through(start, time)); };
    walk.steps = {{0, first - 0.36f, first}, {1, walk.length - air, walk.length}};
    // Plain, whatever the walk's manner: WriteHomeMotions() also writes the standing loop plain,
    // and a walk without a load has to begin and end in that loop's first frame.
    const PoseValues rest = Played(carries ? Staying(book, "carry") : book.Get("01z_lop"), Manner{"plain"})[0];
    bundle.Add(stem + "str" + ending, JoinedToRest(Walked(walk, bundle.Way()), rest, false, 60), false, 60);
    walk.length = cycle;
    walk.loops = true;
    walk.way = [&](float time) { return Vector3(0, 0, speed * time); };
    // Time 0 is the right foot's landing, which closes the starting clip and recurs at the end of
    // the cycle.
    walk.steps = {{0, half - air, half}, {1, cycle - air, cycle}};
    bundle.Add(stem + "lop" + ending, Walked(walk, bundle.Way()), true, 60);
    walk.loops = false;
    // `stop` is the last landing before the feet come together. With a load there are three steps,
    // 0.633 s apart, so it is at 1.767 s and the clip lasts 151/60 s; otherwise it is at 0.5 s in
    // a clip of 1.25 s.
    const float steps = carries ? 3 : 1, stop = 0.5f + half * (steps - 1);
    walk.length = std::round((stop + 0.75f) * 60) / 60;
    // For cut01 she has covered 52.6 of 75.7 cm at `stop`, still with 55% of the speed, and stands
    // for the last 0.12 s.
    const std::vector<Place> end{{0, 0, speed}, {stop, gait.end - (gait.loop > 0 ? gait.end * 0.305f / steps : 0), speed * 0.55f},
                                 {walk.length - 0.12f, gait.end, 0}, {walk.length, gait.end, 0}};
    walk.way = [&](float time) { return Vector3(0, 0, Through(end, time)); };
    // The right foot has just landed.
    walk.steps = {{1, -air, 0}};
    int side = 0;
    // The margin of 0.01 s keeps rounding from losing the landing at `stop` itself. Afterwards
    // `side` is the foot left behind, which the next line brings up beside the other.
    for (float land = 0.5f; land < stop + 0.01f; land += half, side = 1 - side) walk.steps.push_back({side, land - air, land});
    walk.steps.push_back({side, stop + 0.08f, stop + 0.5f});
    bundle.Add(stem + "end" + ending, JoinedToRest(Walked(walk, bundle.Way()), rest, true, 60), false, 60);
    if (carries) {  // she also carries things while she stands and turns
        bundle.Add("zoq_stdcry_base_lop_ver01", Staying(book, "carry"));
        AddTurns(bundle, "zoq_stdcry", Manner{"plain"}, {.start = walk.start, .carries = true});
    }
    return bundle.Line();
}

}  // namespace

// Besides the clips, gathers one line for each bundle in `stand` or `sit` and writes both lists at
// the end. A new bundle must add its Line() to one of them to be listed.
void WriteHomeMotions(const MotionBook& book, const std::string& folder) {
    const Manner plain{"plain"};
    std::string stand, sit;
    for (const Gait& gait : gaits) stand += WriteGait(book, gait, folder);
    {
        ClipBundle base(folder, "chr_anim_zoq_standd_base_ver01", plain);
        base.Add("zoq_standd_base_lop_ver01", book.Get("01z_lop"));
        AddTurns(base, "zoq_standd", plain, {.start = Rest(book), .carries = true});
        stand += base.Line();
    }
    {
        ClipBundle sitting(folder, "chr_anim_zoq_sitchr_base_ver01", plain);
        sitting.Add("zoq_sitchr_base_lop_ver01", book.Get("sit_lop"));
        for (const char* side : {"l", "r"})
            for (const char* part : {"str", "end"}) {
                const std::string name = std::string("sit") + side + "_" + part;
                sitting.Add("zoq_standd_" + name + "_ver01", book.Get(name));
            }
        sit += sitting.Line();
    }
    // What idols do at home: each act has a start, a loop and an end.
    std::set<std::string> acts;
    // The "_lop" part is what makes an act known. Prefix and ending take 8 characters:
    // "act_wave_lop" gives "wave".
    for (const auto& [name, motion] : book.All())
        if (name.starts_with("act_") && name.ends_with("_lop")) acts.insert(name.substr(4, name.size() - 8));
    for (const std::string& act : acts) {
        // The name alone decides: an act that starts with "sit" goes from and to the sitting pose,
        // and into the other list.
        const bool sits = act.starts_with("sit");
        const std::string stem = (sits ? "zoq_sitchr_" : "zoq_standd_") + act;
        ClipBundle bundle(folder, "chr_anim_" + stem + "_ver01", plain);
        const Motion& staying = book.Get("act_" + act + "_lop");
        const PoseValues pose = PlayedPlain(staying)[0], rest = sits ? book.Get("sit_lop").start : Rest(book);
        // A part found in the texts replaces the one built here.
        const auto put = [&](const char* part, const Motion& motion) {
            const Motion* told = book.Find("act_" + act + "_" + part);
            bundle.Add(stem + "_" + part + "_ver01", told ? *told : motion);
        };
        put("str", Between(rest, pose, 0.8f));
        put("lop", staying);
        put("end", Between(pose, rest, 0.8f));
        (sits ? sit : stand) += bundle.Line();
    }
    {
        // She walks from the side to a place in front of the camera.
        ClipBundle coming(folder, "chr_anim_zoq_standd_comein_ver01", plain);
        coming.Add("zoq_standd_comein_act_ver01", Passing(plain, Played(book.Get("01z_lop"), plain)[0], true, false, false), false);
        stand += coming.Line();
    }
    const std::string lists = folder + "/chr_anim_ctrl_zoq.engine3d/";
    WriteFile(lists + "chr_anim_zoq_stand.bundle_contents.txt", stand);
    WriteFile(lists + "chr_anim_zoq_sit.bundle_contents.txt", sit);
}

void WriteOtherMotions(const MotionBook& book, const std::string& folder) {
    const Manner plain{"plain"};
    ClipBundle login(folder, "chr_anim_test_login", plain);
    const auto add = [&](const char* clip, const char* motion) { login.Add(clip, book.Get(motion)); };
    add("zoq_std_cut_01z_all", "01z_lop");
    Walk walk;
    walk.length = 1.1166667f;
    walk.loops = true;
    walk.way = [](float time) { return Vector3(0, 0, 114 * time); };
    walk.steps = {{0, 0.12f, 0.5583f}, {1, 0.68f, 1.1166667f}};
    login.Add("zoq_walk_aisatu", Walked(walk, plain), true, 60);
    add("zoq_talk_r_aisatu", "talk_r"), add("zoq_talk_l_aisatu", "talk_l"), add("zoq_talk_r_aisatu2", "talk_r2"), add("zoq_talk_l_aisatu2", "talk_l2");
    add("zoq_log_std_wnd_all_srt", "window_str"), add("zoq_log_std_wnd_all_lop", "window_lop"), add("zoq_log_std_wnd_all_end", "window_end");
    Walk turn;
    turn.length = 1.2f;
    turn.framesPerSecond = FramesPerSecond;
    turn.way = [](float time) { return Vector3(0, 180 * SmoothStep(0.08f, 1.0f, time), 0); };
    turn.steps = {{1, 0.1f, 0.45f}, {0, 0.45f, 0.8f}, {1, 0.8f, 1.05f}};
    login.Add("zoq_turn180_r", Walked(turn, plain), false);
    Walk run;
    run.runs = true;
    run.length = 0.62f;
    run.way = [](float time) { return Vector3(0, 0, 260 * time); };
    run.steps = {{0, -0.02f, 0.31f}, {1, 0.29f, 0.62f}};
    login.Add("zoq_run_aisatu_srt", Walked(run, plain), false, 60);
    login.Add("zoq_run_aisatu_lop", Walked(run, plain), false, 60);

    // These two clips lie outside the bundles. The state "result" in WriteControllers() refers to
    // one of them by path, so the names must change together.
    const std::string own = folder + "/../Motion/Etc/";
    const auto built = [&](const std::string& name, const char* told) {
        const Motion& motion = book.Get(told);
        const Asset<Clip> clip = MakeClip(name, Played(motion, MannerOf("cute")), FramesPerSecond, motion.loops);
        WriteFile(own + name + ".clip", ClipFile::PackSmall(*clip, 1 / FramesPerSecond));
    };
    built("com_cut_01z_lop", "shown_lop");
    built("res_grd_gut_1_srt", "guts");
}

namespace {

// An animation controller. Most of its clips are placeholders, which the program replaces.
class Graph {
public:
    // Names aren't checked against each other: a move is stored even if no state has its name, so
    // both must be spelled alike.
    void State(const std::string& name, const std::string& clip) { states_.Add(JsonList{name, clip}); }
    void Move(const std::string& from, const std::string& to, float blend = 0.15f) { moves_.Add({{"from", from}, {"to", to}, {"blend", blend}}); }
    JsonPart Written(const std::string& start) const { return {{"start", start}, {"states", states_}, {"moves", moves_}}; }

private:
    JsonList states_, moves_;
};

}  // namespace

void WriteControllers(const MotionBook& book, const std::string& folder) {
    const auto write = [&](const char* bundle, const char* name, const JsonPart& controller) {
        WriteFile(folder + "/" + bundle + ".engine3d/" + name + ".controller.json", controller);
    };
    {
        Graph story;
        // State names have a dot before the part, clip names an underscore: "p02.start" plays
        // "dmy_com_p02_start".
        const auto put = [&](const std::string& state, const std::string& clip) { story.State(state, "dmy_com_" + clip); };
        put("p01", "p01"), put("p01_yes", "p01_yes"), put("p01_no", "p01_no");
        story.Move("p01_yes", "p01"), story.Move("p01_no", "p01");
        // Entering, nodding and shaking the head lead on to the loop, and leaving leads to
        // standing, "p01". No move starts from a loop or from "p01" in this graph.
        const auto pose = [&](const std::string& name) {
            for (const char* part : {"start", "loop", "end", "yes", "no"}) put(name + "." + part, name + "_" + part);
            story.Move(name + ".start", name + ".loop", 0.1f);
            story.Move(name + ".end", "p01");
            story.Move(name + ".yes", name + ".loop"), story.Move(name + ".no", name + ".loop");
        };
        const auto action = [&](const std::string& name) { put(name + ".action", name + "_action"), story.Move(name + ".action", "p01"); };
        for (const char* name : {"p02", "p03", "p04", "p05", "p06", "p07", "p08", "p09", "p11", "p13", "p15", "p17", "p22", "priv00"}) pose(name);
        for (const std::string& name : Holding(book)) pose(name);
        for (const char* name : {"p02", "a10", "a12", "a14", "a16", "a19", "a21", "priv00"}) action(name);
        // These clips end in a pose, as Into() makes them, so they go on to its loop and not to
        // "p01".
        for (const std::string name : {"p11", "p13", "p15", "p17", "p22", "priv00"})
            put(name + ".switch", name + "_switch"), story.Move(name + ".switch", name + ".loop", 0.1f);
        for (const char* extra : {"01", "02", "03", "04"}) {
            const std::string name = std::string("priv_etc") + extra;
            for (const char* part : {"start", "loop", "end", "action"}) put(name + "." + part, name + "_" + part);
            story.Move(name + ".start", name + ".loop", 0.1f), story.Move(name + ".end", "p01"), story.Move(name + ".action", "p01");
        }
        // After coming in she stands. The ways out have no move, as nothing follows them here.
        for (const std::string way : {"in", "out", "run_in", "run_out"})
            for (const char* side : {"right", "left"}) {
                put(way + "." + side, way + "_" + side);
                if (way.ends_with("in")) story.Move(way + "." + side, "p01");
            }
        write("chr_anim_ctrl_com", "AnimCtrl_Commu", story.Written("p01"));
    }
    {
        Graph home;
        const auto put = [&](const std::string& state, const std::string& clip) { home.State(state, "dmy_zoq_" + clip); };
        for (const char* name : {"idle", "idle_sit", "reac", "come_in", "greeting"}) put(name, name);
        for (const char* name : {"sitdown", "standup", "turn"})
            for (const char* side : {"left", "right"}) put(std::string(name) + "." + side, std::string(name) + "_" + side);
        for (const char* part : {"start", "loop", "end"}) put(std::string("walk00.") + part, std::string("walk00_") + part);
        home.Move("reac", "idle");
        for (int slot = 0; slot < 4; ++slot) {
            const std::string act = "act0" + std::to_string(slot), touch = "t_react0" + std::to_string(slot);
            for (const char* part : {"come_in", "start", "loop_0", "loop_1", "loop_2", "loop_3", "loop_4", "loop_5", "end"})
                put(act + "." + part, act + "_" + part);
            for (const char* part : {"start", "loop", "end"}) put(touch + "." + part, touch + "_" + part);
            home.Move(touch + ".start", touch + ".loop", 0.1f);
        }
        write("chr_anim_ctrl_zoq", "AnimCtrl_Lumeth", home.Written("idle"));
    }
    {
        Graph login;
        for (const char* name : {"idle", "walk", "talk_r", "talk_l", "stand_st", "stand_lp", "stand_ed", "turn", "aisatsu_st", "aisatsu_lp",
                                 "talk2_r", "talk2_l"})
            login.State(name, std::string("dmy_log_") + name);
        write("chr_anim_ctrl_login", "AnimCtrl_Login", login.Written("idle"));
    }
    Graph test;
    test.State("anim00", "dmy_test_anim00"), test.State("idle", "dmy_test_anim00"), test.State("result", "Motion/Etc/res_grd_gut_1_srt");
    test.Move("result", "idle", 0.3f);
    write("chr_anim_ctrl_test", "AnimCtrl_Test", test.Written("anim00"));
    Graph dance;
    dance.State("Normal", "dance_normal"), dance.State("Appeal", "dance_appeal");
    write("dance_base", "Motion/Dance/Controller/dance_base", dance.Written("Normal"));
}

}  // namespace tools::figures
