#include "tools/figures/motions/MotionBundles.h"

#include <set>
#include <stdexcept>

#include "engine/core/Strings.h"
#include "tools/figures/idols/Idol.h"
#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/Transitions.h"
#include "tools/figures/motions/Walk.h"
#include "tools/shared/ReadText.h"

namespace tools::figures {

using namespace Dials;

namespace {

// Adds clips that go into a pose, stay in it, leave it, and nod or shake the head in it: STEM_str, _lop, _end, _yes and _noo.
void AddPose(ClipBundle& bundle, const MotionBook& book, const std::string& name, const std::string& stem) {
    const Motion staying = Staying(book, name);
    const PoseValues pose = PlayedPlain(staying)[0];
    bundle.AddForAll(stem + "_lop", staying);
    bundle.AddForAll(stem + "_yes", Nod(pose, true));
    bundle.AddForAll(stem + "_noo", Nod(pose, false));
    const Motion* coming = book.Find(name + "_str");
    bundle.Add(stem + "_str", coming ? *coming : Between(book.GetPose("stand"), pose, 0.7f));
    bundle.Add(stem + "_end", Between(pose, book.GetPose("stand"), 0.75f));
}

// Adds to each frame what distinguishes a pose from plain standing.
std::vector<PoseValues> With(const PoseValues& own, std::vector<PoseValues> frames) {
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

// The motions of a kind's first set serve all of its idols, unless another set has its own.
void WriteSet(const MotionBook& book, const std::string& way, const PoseSet& set, bool isFirst, const std::string& folder) {
    const Manner manner = MannerOf(way);
    const std::string kind = way == "cool" ? "col" : way == "passion" ? "pas" : "cut", base = "com_" + kind;
    const auto make = [&](const std::string& name) { return ClipBundle(folder, "chr_anim_" + base + "_" + name, manner, isFirst ? "" : set.name); };
    const auto isUsed = [&](const std::string& pose, const std::string& variation) { return isFirst || set.variations.at(pose) == variation; };
    {
        ClipBundle rest = make("z");
        const Motion& staying = book.Get("01z_" + set.name + "_lop");
        const PoseValues pose = PlayedPlain(staying)[0], stance = Played(staying, manner)[0];
        rest.Add(base + "_01z_lop", staying);
        for (const std::string& idol : set.idols)
            if (book.poses.contains("like_" + idol))
                ClipBundle(folder, "chr_anim_" + base + "_z", manner).Add(base + "_01z_lop_" + idol, Frames{.poses = With(book.GetPose("like_" + idol), Played(staying, manner)), .loops = true});
        rest.Add(base + "_01z_yes", Nod(pose, true));
        rest.Add(base + "_01z_noo", Nod(pose, false));
        constexpr struct {
            char letter;
            bool isIn, isRight;
        } ways[] = {{'i', true, true}, {'n', true, false}, {'t', false, true}, {'o', false, false}};
        for (const bool runs : {false, true})
            for (const auto& [letter, isIn, isRight] : ways)
                rest.Add(base + (runs ? "_23" : "_20") + letter + "_act", Passing({isIn, isRight, runs}, manner, stance));
    }
    for (const std::string variation : {"a", "b", "c", "d"}) {
        for (const std::string number : {"02", "03", "04", "05", "06", "07", "08", "09"}) {
            const std::string name = number + variation;
            if (!isUsed("p" + number, variation)) continue;
            ClipBundle bundle = make(variation + "_" + number);
            if (book.poses.contains(name)) AddPose(bundle, book, name, base + "_" + name);
            if (number == "02") bundle.Add(base + "_" + name + "_act", Visit(book, name));
        }
        for (const int number : {10, 12, 14, 16, 21}) {  // the pose in which an action can end has the next number
            const std::string action = std::to_string(number) + variation, pose = std::to_string(number + 1) + variation;
            if (!book.Find(action + "_act") || !isUsed("a" + std::to_string(number), variation)) continue;
            ClipBundle bundle = make(variation + "_" + std::to_string(number));
            bundle.Add(base + "_" + action + "_act", Visit(book, action));
            if (!book.poses.contains(pose)) continue;
            AddPose(bundle, book, pose, base + "_" + pose);
            bundle.Add(base + "_" + action + "_swt", Into(book, action, pose));
        }
    }
    for (const std::string& name : HoldingPoses(book)) {
        const bool isDrawn = name.starts_with("hold_ssr_");  // only the idol whom it names appears in this way
        if (isDrawn && !std::ranges::count(set.idols, name.substr(9))) continue;
        ClipBundle bundle = isDrawn ? ClipBundle(folder, "chr_anim_" + base + "_" + name, manner) : make(name);
        AddPose(bundle, book, name, base + "_" + name);
    }
    for (const std::string variation : {"1", "2", "3", "4", "5", "6"})
        if (isUsed("a19", variation)) make("19" + variation).Add(base + "_19" + variation + "_act", book.Get("19" + variation + "_act"));
}

}  // namespace

std::string StanceOf(const std::string& texts, const std::string& idol) {
    for (const PoseSet& set : PoseSets(texts))
        if (std::ranges::count(set.idols, idol)) return set.name;
    throw std::runtime_error("chara_commu_pose_set.json: there is no idol " + idol);
}

void WriteStoryMotions(const std::string& texts, const std::string& way, const std::string& folder) {
    bool isFirst = true;
    for (const PoseSet& set : PoseSets(texts)) {
        if (Strings::Lower(set.category) != way) continue;
        WriteSet(ReadMotions(texts + "/motions", set.name), way, set, std::exchange(isFirst, false), folder);
    }
}

void WritePrivateMotions(const std::string& texts, const std::string& folder) {
    std::map<std::string, MotionBook> books;
    std::set<std::string> done;
    for (const Idol& idol : ReadIdols(texts + "/idols.json")) {
        std::string id = idol.id;
        if (id.ends_with("_v2")) id.resize(id.size() - 3);
        if (!done.insert(id).second) continue;
        const std::string own = "own_" + id, stem = "com_" + id + "_18", stance = StanceOf(texts, idol.id);
        MotionBook& book = books[stance];
        if (book.poses.empty()) book = ReadMotions(texts + "/motions", stance);
        ClipBundle bundle(folder, "chr_anim_com_" + id, MannerOf(idol.manner));
        for (const char* variation : {"y", "a", "b"}) {
            AddPose(bundle, book, own, stem + variation);
            bundle.Add(stem + variation + "_act", Visit(book, own));
        }
        bundle.Add(stem + "y_swt", Into(book, own, own));
    }
    for (const auto& [name, pose] : books.begin()->second.poses)
        for (const std::string_view kind : {"own_", "like_", "hold_ssr_"})
            if (name.starts_with(kind) && !done.contains(name.substr(kind.size()))) throw std::runtime_error("there is no idol for the pose \"" + name + "\"");
}

}  // namespace tools::figures
