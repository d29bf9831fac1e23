// What idols do in stories: see MotionBundles.h.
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
    // A loop from the texts may begin elsewhere than in the pose of that name. The clips around it
    // therefore start from or lead to the loop's first frame, so that she doesn't jump between
    // them.
    const Motion staying = Staying(book, name);
    const PoseValues pose = PlayedPlain(staying)[0];
    bundle.AddForAll(stem + "_lop", staying);
    bundle.AddForAll(stem + "_yes", Nod(pose));
    bundle.AddForAll(stem + "_noo", ShakeHead(pose));
    // Only the way in can come from the texts; the way out is computed in any case.
    const Motion* coming = book.Find(name + "_str");
    bundle.Add(stem + "_str", coming ? *coming : Between(book.GetPose("stand"), pose, 0.7f));
    bundle.Add(stem + "_end", Between(pose, book.GetPose("stand"), 0.75f));
}

// Adds to each frame what distinguishes a pose from plain standing.
std::vector<PoseValues> With(const PoseValues& own, std::vector<PoseValues> frames) {
    // Only the difference from plain standing is added, so the movement in the frames is kept: if
    // a dial is 5 in standing and 8 in the own pose, each frame gets 3 more. The frames are a
    // copy, which lets the caller use the same ones for several idols.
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
    // The first two values of a row are the set's name and category. Each further one is a
    // variation, and the entry of "means" at the same index tells for which pose. An assignment
    // names an idol, then her set.
    const JsonValue table = ReadJson(texts + "/../Bundles/chara_commu_pose_set.engine3d/chara_commu_pose_set.json");
    std::vector<PoseSet> sets;
    for (const JsonValue& row : table["sets"]["sets"]) {
        // The reference stays valid since nothing else is added to the sets until the row is done.
        PoseSet& set = sets.emplace_back(std::string(row["vals"][0].Text()), std::string(row["vals"][1].Text()));
        for (size_t i = 2; i < row["vals"].Size(); ++i) set.variations[std::string(table["sets"]["means"][i].Text())] = row["vals"][i].Text();
        for (const JsonValue& assign : table["assigns"]["assigns"])
            if (assign["vals"][1].Text() == set.name) set.idols.emplace_back(assign["vals"][0].Text());
    }
    return sets;
}

// Writes the motions of one set. Those of a kind's first set serve all of its idols, unless another set has its own.
class SetWriter {
public:
    // Every kind other than cool and passion gets the stem "com_cut_".
    SetWriter(const MotionBook& book, const PoseSet& set, const std::string& kind, bool isFirst, const std::string& folder)
        : book_(book), set_(set), manner_(MannerOf(kind)), isFirst_(isFirst), folder_(folder), stem_(kind == "cool"      ? "com_col_"
                                                                                                     : kind == "passion" ? "com_pas_"
                                                                                                                         : "com_cut_") {}

    void Write() const {
        WriteRest();
        // A first set goes through all variations, a later one keeps only its own. If "p05" is
        // "b", a first set still writes 05a to 05d, but a later one just 05b.
        for (const std::string variation : {"a", "b", "c", "d"}) {
            for (const std::string number : {"02", "03", "04", "05", "06", "07", "08", "09"})
                if (IsUsed("p" + number, variation)) WritePose(number, variation);
            // Actions are optional, so the book is asked before the set's table is.
            for (const int number : {10, 12, 14, 16, 21})
                if (book_.Find(std::to_string(number) + variation + "_act") && IsUsed("a" + std::to_string(number), variation))
                    WriteAction(number, variation);
        }
        for (const std::string& name : HoldingPoses(book_)) {
            const bool isDrawn = name.starts_with("hold_ssr_");  // only the idol whom it names appears in this way
            // The prefix has nine characters, and the idol's id follows it. A set without her
            // leaves the pose out.
            if (isDrawn && !std::ranges::count(set_.idols, name.substr(9))) continue;
            ClipBundle bundle = isDrawn ? SharedBundle(name) : Bundle(name);
            AddPose(bundle, book_, name, stem_ + name);
        }
        // No Find guards these: a first set needs all six in the book.
        for (const std::string variation : {"1", "2", "3", "4", "5", "6"})
            if (IsUsed("a19", variation)) Bundle("19" + variation).Add(stem_ + "19" + variation + "_act", book_.Get("19" + variation + "_act"));
    }

private:
    ClipBundle SharedBundle(const std::string& name) const { return ClipBundle(folder_, "chr_anim_" + stem_ + name, manner_); }
    ClipBundle Bundle(const std::string& name) const { return ClipBundle(folder_, "chr_anim_" + stem_ + name, manner_, isFirst_ ? "" : set_.name); }
    // For a later set, at() throws if the table has no column for the pose.
    bool IsUsed(const std::string& pose, const std::string& variation) const { return isFirst_ || set_.variations.at(pose) == variation; }

    // How she stands, comes and goes.
    void WriteRest() const {
        ClipBundle bundle = Bundle("z");
        const Motion& staying = book_.Get("01z_" + set_.name + "_lop");
        // Nod and ShakeHead make motions that are still to be played, so they get the plain pose.
        // Finished frames, such as an idol's own loop or a passage, need the standing as played in
        // the set's manner, or they wouldn't fit it.
        const PoseValues pose = PlayedPlain(staying)[0];
        const std::vector<PoseValues> standing = Played(staying, manner_);
        bundle.Add(stem_ + "01z_lop", staying);
        for (const std::string& idol : set_.idols)
            if (book_.poses.contains("like_" + idol))
                SharedBundle("z").Add(stem_ + "01z_lop_" + idol, Frames{.poses = With(book_.GetPose("like_" + idol), standing), .loops = true});
        bundle.Add(stem_ + "01z_yes", Nod(pose));
        bundle.Add(stem_ + "01z_noo", ShakeHead(pose));
        constexpr std::pair<char, Passage> passages[] = {
            {'i', {.isIn = true, .isRight = true}},
            {'n', {.isIn = true, .isRight = false}},
            {'t', {.isIn = false, .isRight = true}},
            {'o', {.isIn = false, .isRight = false}},
        };
        // The passage is a copy, so it can be switched from walking (20) to running (23) without
        // changing the table.
        for (auto [letter, passage] : passages) {
            bundle.Add(stem_ + "20" + letter + "_act", Passing(passage, manner_, standing[0]));
            passage.runs = true;
            bundle.Add(stem_ + "23" + letter + "_act", Passing(passage, manner_, standing[0]));
        }
    }

    void WritePose(const std::string& number, const std::string& variation) const {
        const std::string name = number + variation;
        ClipBundle bundle = Bundle(variation + "_" + number);
        if (book_.poses.contains(name)) AddPose(bundle, book_, name, stem_ + name);
        // This doesn't depend on the test above: Visit takes "02a_act" from the texts, or else
        // builds it from the loop or pose of that name, so one of them has to exist.
        if (number == "02") bundle.Add(stem_ + name + "_act", Visit(book_, name));
    }

    // The pose in which an action can end has the next number.
    void WriteAction(int number, const std::string& variation) const {
        // Action 10a, for example, can end in pose 11a: the bundle then holds 10a_act, the clips
        // of 11a, and 10a_swt, which leads from the one to the other. Without such a pose, she
        // only returns to rest.
        const std::string action = std::to_string(number) + variation, pose = std::to_string(number + 1) + variation;
        ClipBundle bundle = Bundle(variation + "_" + std::to_string(number));
        bundle.Add(stem_ + action + "_act", Visit(book_, action));
        if (!book_.poses.contains(pose)) return;
        AddPose(bundle, book_, pose, stem_ + pose);
        bundle.Add(stem_ + action + "_swt", Into(book_, action, pose));
    }

    // The book and the set are only referred to, so both must outlive the writer.
    const MotionBook& book_;
    const PoseSet& set_;
    Manner manner_;
    bool isFirst_;
    std::string folder_, stem_;
};

}  // namespace

// Reads the table anew in each call. The first set that lists the idol counts.
std::string StanceOf(const std::string& texts, const std::string& idol) {
    for (const PoseSet& set : PoseSets(texts))
        if (std::ranges::count(set.idols, idol)) return set.name;
    throw std::runtime_error("chara_commu_pose_set.json: there is no idol " + idol);
}

void WriteStoryMotions(const std::string& texts, const std::string& kind, const std::string& folder) {
    bool isFirst = true;
    for (const PoseSet& set : PoseSets(texts)) {
        // The kind has to be given in lower case. Sets that are skipped leave isFirst alone, so it
        // marks the first set of this kind, not of the table.
        if (Strings::Lower(set.category) != kind) continue;
        SetWriter(ReadMotions(texts + "/motions", set.name), set, kind, isFirst, folder).Write();
        isFirst = false;
    }
}

void WritePrivateMotions(const std::string& texts, const std::string& folder) {
    std::map<std::string, MotionBook> books;
    std::set<std::string> done;
    for (const Idol& idol : ReadIdols(texts + "/idols.json")) {
        std::string id = idol.id;
        // An idol and her "_v2" share one bundle. Whichever comes first in the list decides the
        // manner and the stance, which is looked up with her full id.
        if (id.ends_with("_v2")) id.resize(id.size() - 3);
        if (!done.insert(id).second) continue;
        const std::string own = "own_" + id, stem = "com_" + id + "_18", stance = StanceOf(texts, idol.id);
        // Idols with the same stance share a book. An entry that was just created has no poses
        // yet, which shows that its texts must still be read.
        MotionBook& book = books[stance];
        if (book.poses.empty()) book = ReadMotions(texts + "/motions", stance);
        ClipBundle bundle(folder, "chr_anim_com_" + id, MannerOf(idol.manner));
        // All three letters get the same motions, made from her one own pose.
        for (const char* variation : {"y", "a", "b"}) {
            AddPose(bundle, book, own, stem + variation);
            bundle.Add(stem + variation + "_act", Visit(book, own));
        }
        bundle.Add(stem + "y_swt", Into(book, own, own));
    }
    // A misspelled id in a pose's name would otherwise go unnoticed, as nobody would ask for that
    // pose. This has to wait until all idols are done. The ids are compared without "_v2", so
    // names of poses must not have it either.
    for (const auto& [name, pose] : books.begin()->second.poses)
        for (const std::string_view kind : {"own_", "like_", "hold_ssr_"})
            if (name.starts_with(kind) && !done.contains(name.substr(kind.size())))
                throw std::runtime_error("there is no idol for the pose \"" + name + "\"");
}

}  // namespace tools::figures
