/*
 * Works out which story poses an idol has, and translates each into the bundle and the clip names
 * that show it. The constructor fills the table from the common list of poses and the idol's own
 * motions, then settles the bundle and variation of the poses that were asked for. The bundle and
 * clip queries build their names from what those two steps have stored. A pose that was not asked
 * for therefore stays in the table with is_valid false and no bundle.
 */
#include "chara/actors/CommuPoseTable.h"

#include <algorithm>

#include "chara/runtime/CharacterID.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"

namespace Ovra {
namespace {

using Tables = CharacterManager_Commu;

// In these variations, "p02" is played once; in the others it is held.
bool IsIdlingAction(CharacterCommuMotionCategory category, std::string_view variation) {
    switch (category) {
        case CharacterCommuMotionCategory::Cute: return variation == "c";
        case CharacterCommuMotionCategory::Cool: return variation == "a" || variation == "c";
        case CharacterCommuMotionCategory::Passion: return variation == "a" || variation == "b" || variation == "d";
        default: return false;
    }
}

std::string VariationOf(const CommuPoseSet& set, const std::string& pose) {
    const std::string* variation = set.variations.Find(pose);
    return variation ? *variation : std::string();
}

// Collects a pose's clips. `state` is the controller's state that plays them.
struct ClipList {
    bool hasNods;
    CommuPoseTable::Clips clips;

    // Pairs a placeholder's name with its replacement: state "p05" and part "start" give
    // "dmy_com_p05_start". An empty part leaves out the underscore too, as in "dmy_com_p01".
    void Take(std::string_view state, std::string_view part, std::string clip) {
        clips.emplace_back(Format("dmy_com_{0}{1}{2}", state, part.empty() ? "" : "_", part), std::move(clip));
    }
    void TakeHeld(std::string_view state, const std::string& clip) {
        Take(state, "start", clip + "_str");
        Take(state, "end", clip + "_end");
        Take(state, "loop", clip + "_lop");
    }
    void TakeNods(std::string_view state, const std::string& clip) {
        if (!hasNods) return;
        Take(state, "yes", clip + "_yes");
        Take(state, "no", clip + "_noo");
    }
};

// `own`: the beginning of the names of the idol's own clips.
CommuPoseTable::Clips PrivateClips(const CommuPose& pose, const std::string& own) {
    ClipList list{pose.has_yes_no};
    // The action, the switch and the held pose share the stem "priv00" and the letter "y", so only
    // their endings tell the clips apart. An Etc motion brings its own clip name.
    const std::string state = pose.Stem(), clip = own + (pose.private_pose == CommuPose::Private::Etc ? pose.etc.anim_name : "y");
    switch (pose.private_pose) {
        case CommuPose::Private::Action: list.Take(state, "action", clip + "_act"); break;
        case CommuPose::Private::Switch: list.Take(state, "switch", clip + "_swt"); break;
        case CommuPose::Private::Pose:
            list.TakeHeld(state, clip);
            list.TakeNods(state, clip);
            break;
        default:
            // A OneShot motion is a single clip without an ending, put in the loop state. One of
            // type Pose has the three clips of a held pose and an action as well; any other type
            // adds nothing.
            if (pose.etc.type == PrivatePoseEtcInfo::Type::OneShot) list.Take(state, "loop", clip);
            if (pose.etc.type != PrivatePoseEtcInfo::Type::Pose) break;
            list.TakeHeld(state, clip);
            list.Take(state, "action", clip + "_act");
    }
    return list.clips;
}

}  // namespace

std::string CommuPose::Stem() const {
    // Etc has to be tested before IsPrivate, which is true for it too, and both before IsSwitch,
    // because the idol's own switch also has a switch_to. A common switch takes the name of its
    // goal, so "a10_p11" gives "p11".
    if (private_pose == Private::Etc) return "priv_etc" + etc.state_name;
    if (IsPrivate()) return "priv00";
    return IsSwitch() ? switch_to : id;
}

CommuPoseTable::Poses CommuPoseTable::WithTargets(const Poses& use_poses) {
    if (!use_poses) return use_poses;
    std::vector<std::string> all;
    const auto add = [&](std::string pose) {
        if (!std::ranges::count(*use_poses, pose)) all.push_back(std::move(pose));
    };
    for (const std::string& pose : *use_poses) {
        all.push_back(pose);
        if (pose == "p18_s") add("p18_p");
        else if (pose.size() == 7 && pose[3] == '_') add(pose.substr(4));  // "a10_p11"
    }
    return all;
}

CommuPoseTable::CommuPoseTable(std::string id, const CommuPoseSet& pose_set, const Poses& use_poses)
    : chrId_(std::move(id)), category_(pose_set.category) {
    Fill(pose_set);
    // Holding poses come in only when they are asked for by name, and must be there before the
    // loop below looks for bundles. The whole name serves as the number, so it goes into the clip
    // names unchanged.
    if (use_poses)
        for (const std::string& name : *use_poses)
            if (name.starts_with(Holding)) poses_[name] = {.id = name, .number = name, .has_loop = true, .has_yes_no = true};
    // The idle pose is loaded whatever the list says. A listed name that the table lacks is passed
    // over silently.
    for (auto& [name, pose] : poses_)
        if (!use_poses || name == Idle || std::ranges::count(*use_poses, name)) {
            required_.push_back(name);
            FindBundle(pose, pose_set);
        }
}

void CommuPoseTable::Fill(const CommuPoseSet& pose_set) {
    const auto add = [&](std::string name, CommuPose pose) {
        pose.id = name;
        if (pose.number.empty()) pose.number = name.substr(1);
        poses_[name] = std::move(pose);
    };
    for (const CommuPoseName& pose : CommuPoseNames) {
        if (pose.IsOwn()) continue;
        const std::string name(pose.name);
        if (pose.IsSwitch()) {
            const std::string from(pose.From()), to(pose.To());
            add(name, {.number = to.substr(1), .switch_from = from, .switch_to = to});
        } else if (pose.IsAction() || (name == "p02" && IsIdlingAction(category_, VariationOf(pose_set, name)))) add(name, {.is_action = true});
        else add(name, {.has_loop = true, .has_yes_no = name != "p02" && name != "p04"});
    }

    const PrivatePoseInfo own = Tables::GetPrivatePoseInfo(chrId_);
    if (own.is_has_action) add("p18_a", {.is_action = true, .private_pose = CommuPose::Private::Action});
    if (own.is_has_pose) add("p18_p", {.has_loop = true, .has_yes_no = own.is_has_yes_no, .private_pose = CommuPose::Private::Pose});
    if (own.is_has_switch) add("p18_s", {.number = "18", .switch_from = "p18_a", .switch_to = "p18_p", .private_pose = CommuPose::Private::Switch});
    for (size_t i = 0; i < own.etcs.size(); ++i)
        add(Format("p18_e{0:00}", i + 1), {.is_action = true, .private_pose = CommuPose::Private::Etc, .etc = own.etcs[i]});
}

// Sets which bundle has the pose's clips, and whether it really has them.
void CommuPoseTable::FindBundle(CommuPose& pose, const CommuPoseSet& pose_set) {
    pose.bundle_pose = pose.id;
    // The early returns below keep this true, so the idle pose, the idol's own motions, holding
    // poses and the costume pose are accepted without a look at the list of valid variations.
    pose.is_valid = true;
    if (pose.id == Idle) pose.bundle_vari = "z";
    if (pose.id == Idle || pose.IsPrivate() || pose.id.starts_with(Holding)) return;
    if (pose.id == Costume) {
        pose.bundle_vari = VariationOf(pose_set, pose.id);
        return;
    }
    // A switch is stored with the action it starts from: "a10_p11" uses the bundle and the
    // variation of "a10".
    if (pose.IsSwitch()) pose.bundle_pose = pose.switch_from;
    pose.bundle_vari = VariationOf(pose_set, pose.bundle_pose);
    if (pose.bundle_vari.empty() && !pose.IsSwitch()) {
        // The clips of a pose that follows an action are in the action's bundle.
        const std::string before = Format("a{0:00}", Numbers::ParseInt(pose.number).value_or(0) - 1);
        // "p11" without a variation looks at "a10"; if that has "b", the pose takes bundle pose
        // "a10" and variation "b".
        if (pose.bundle_vari = VariationOf(pose_set, before); !pose.bundle_vari.empty()) pose.bundle_pose = before;
    }
    // The check uses the pose's own id, not bundle_pose: a borrowed variation counts only if this
    // pose exists in it.
    pose.is_valid = !pose.bundle_vari.empty() && std::ranges::count(Tables::ListValidVariation(category_, pose.id), pose.bundle_vari);
}

std::string CommuPoseTable::BundleOf(const CommuPose& pose) const {
    if (pose.IsPrivate()) return Tables::GetBundleNamePrivate(chrId_);
    if (pose.id == Idle) return Tables::GetBundleName(category_, "z", "");
    if (pose.id == Costume) return Tables::GetBundleNameCostume(category_, pose.bundle_vari);
    return Tables::GetBundleName(category_, pose.bundle_vari, pose.bundle_pose);
}

std::vector<std::string> CommuPoseTable::RequiredBundles() const {
    std::vector<std::string> bundles;
    for (const std::string& name : required_) {
        const CommuPose& pose = *poses_.Find(name);
        std::string bundle = pose.is_valid ? BundleOf(pose) : std::string();
        // Poses can share a bundle, as "a10" and "a10_p11" do, so each bundle is listed once, at
        // its first use.
        if (!bundle.empty() && !std::ranges::count(bundles, bundle)) bundles.push_back(std::move(bundle));
    }
    return bundles;
}

CommuPoseTable::Clips CommuPoseTable::ClipsOf(const CommuPose& pose) const {
    if (pose.IsPrivate()) return PrivateClips(pose, Format("com_{0}_18", RemoveV2FromCharacterID(chrId_)));
    ClipList list{pose.has_yes_no};
    const std::string temper = Format("com_{0}_", Tables::GetCategoryShortName(category_));
    if (pose.id == Idle) {
        list.Take(Idle, "", temper + "01z_lop");
        list.TakeNods(Idle, temper + "01z");
    } else if (pose.IsSwitch()) {
        // The clip carries the action's number but goes into the goal's state: "a10_p11" with
        // variation "b" puts the clip ending in "10b_swt" into "dmy_com_p11_switch".
        list.Take(pose.Stem(), "switch", temper + pose.switch_from.substr(1) + pose.bundle_vari + "_swt");
    } else {
        // A pose that borrows an action's bundle keeps its own number, so "p11" with variation "b"
        // still asks for "11b_str" and not "10b_str".
        const std::string clip = temper + pose.number + pose.bundle_vari;
        if (pose.is_action) list.Take(pose.id, "action", clip + "_act");
        else list.TakeHeld(pose.id, clip);
        list.TakeNods(pose.id, clip);
    }
    return list.clips;
}

CommuPoseTable::Clips CommuPoseTable::WaysInAndOut() const {
    Clips clips;
    for (const auto& [way, clip] : {std::pair("in_right", "20i"),
                                    {"in_left", "20n"},
                                    {"out_right", "20t"},
                                    {"out_left", "20o"},
                                    {"run_in_right", "23i"},
                                    {"run_in_left", "23n"},
                                    {"run_out_right", "23t"},
                                    {"run_out_left", "23o"}})
        clips.emplace_back(Format("dmy_com_{0}", way), Format("com_{0}_{1}_act", Tables::GetCategoryShortName(category_), clip));
    return clips;
}

}  // namespace Ovra
