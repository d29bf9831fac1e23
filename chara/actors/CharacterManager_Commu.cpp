/*
 * Answers which poses and variations a category has, which pose set belongs to an idol, and which
 * bundle holds a clip. The pose sets come from downloaded JSON and are kept in the object, so
 * LoadPoseSets or SetPoseSets must run before GetPoseSet can find anything. Everything else is
 * static and works from fixed tables. A category without a table gives empty lists throughout.
 */
#include "chara/actors/CharacterManager_Commu.h"

#include <algorithm>

#include "chara/runtime/BundleBatch.h"
#include "chara/runtime/CharacterID.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/data/AssetKinds.h"

namespace Ovra {

using CharaInternal::BundleBatch;

namespace {

constexpr const char* PoseSetName = "chara_commu_pose_set";
// Kept out of the tables below because its variations are the digits 1 to 6, not the letters a to
// d. The list methods add it separately.
constexpr std::string_view CostumePose = "a19";

// The poses that each variation of a category has. Those that follow an action, such as p11 after a10, aren't listed.
struct Made {
    std::string_view variation;
    std::initializer_list<std::string_view> poses;
};
const Made MadeCute[] = {
    {"a", {"p02", "p03", "p06", "p07", "p08", "a10", "a12", "a14", "a16", "a21"}},
    {"b", {"p02", "p04", "p05", "p06", "p07", "p08", "p09", "a10", "a12", "a14", "a16"}},
    {"c", {"p02", "p03", "p04", "p05", "p07", "p08", "p09", "a10", "a12", "a14"}},
    {"d", {"p04", "p05", "a10", "a16"}},
};
const Made MadeCool[] = {
    {"a", {"p02", "p03", "p05", "p06", "p07", "p08", "p09", "a12", "a14", "a16"}},
    {"b", {"p03", "p04", "p07", "p08", "p09", "a10", "a14", "a16"}},
    {"c", {"p02", "p04", "p05", "p06", "p09", "a10", "a12", "a16"}},
    {"d", {"p04", "p05", "p06", "p07", "p08", "a10", "a12", "a14"}},
};
const Made MadePassion[] = {
    {"a", {"p02", "p03", "p04", "p07", "p09", "a10", "a12", "a21"}},
    {"b", {"p02", "p03", "p04", "p05", "p06", "p07", "p08", "a10", "a12", "a14", "a16"}},
    {"c", {"p04", "p05", "p06", "p08", "p09", "a14", "a16"}},
    {"d", {"p02", "p05", "p06", "p07", "p08", "p09", "a10", "a12", "a14", "a16"}},
};
constexpr std::string_view CostumeVariations[] = {"1", "2", "3", "4", "5", "6"};

// The empty span also serves callers as the test for a category that has no motions.
std::span<const Made> MadeFor(CharacterCommuMotionCategory category) {
    switch (category) {
        case CharacterCommuMotionCategory::Cute: return MadeCute;
        case CharacterCommuMotionCategory::Cool: return MadeCool;
        case CharacterCommuMotionCategory::Passion: return MadePassion;
        default: return {};
    }
}

// The two digits of "p05"; "" for shorter names.
std::string_view NumberOf(std::string_view pose) { return pose.size() >= 3 ? pose.substr(1, 2) : std::string_view(); }

}  // namespace

// ---- pose sets ----

Routine CharacterManager_Commu::LoadPoseSets() {
    const auto downloader = BundleBatch::Make({PoseSetName}, AssetBundles::AssetBundleTag::Chara_Resident, true);
    co_await downloader->Run();
    // If the bundle or its text is missing, the sets and the flag stay as they were.
    const Asset<Bundle> bundle = BundleBatch::Get(*downloader, PoseSetName);
    const Asset<TextAsset> text = bundle ? bundle->Get<TextAsset>(PoseSetName) : nullptr;
    if (text) try {
            SetPoseSets(text->Text());
        } catch (const JsonError& error) {
            Log::Warning(std::string(PoseSetName) + ": " + error.what());
        }
}

void CharacterManager_Commu::SetPoseSets(std::string_view json) {
    // Read throws JsonError on bad text before anything is assigned, so a failed load keeps the
    // earlier sets and doesn't raise the flag.
    poseSetData_ = Json::Read<CharaCommuPoseSet::Internal::Data>(json);
    hasPoseSets_ = true;
}

// Goes from the idol to the name of her set, then from that name to the set. Rows can be read only
// with the means of their own table, so assignMeans and means must not be swapped. Null if either
// step finds no row.
std::shared_ptr<CommuPoseSet> CharacterManager_Commu::GetPoseSet(std::string_view character_id) const {
    const auto& [assignMeans, assigns] = poseSetData_.assigns;
    const auto& [means, sets] = poseSetData_.sets;
    const auto assign = std::ranges::find_if(assigns, [&](const auto& row) { return row.GetCharacterID(assignMeans) == character_id; });
    if (assign == assigns.end()) return nullptr;
    const std::string name = assign->GetSetName(assignMeans);
    const auto set = std::ranges::find_if(sets, [&](const auto& row) { return row.GetSetName(means) == name; });
    if (set == sets.end()) return nullptr;

    auto result = std::make_shared<CommuPoseSet>(CommuPoseSet{set->GetCategory(means), name, {}});
    // Poses with an empty variation are left out, so a missing key means that the set lacks the
    // pose.
    for (const CommuPoseName& pose : CommuPoseNames)
        if (std::string variation = set->GetPoseVariation(means, pose.name); !variation.empty())
            result->variations[std::string(pose.name)] = std::move(variation);
    return result;
}

// ---- poses ----

std::span<const CommuPoseName> CharacterManager_Commu::GetPoses() { return CommuPoseNames; }

// Without '_' the first pose with this number wins, so the order of CommuPoseNames matters: "10"
// gives "a10", though "a10_p11" also begins with 10. With '_' both halves must match: "10_11"
// gives "a10_p11", and "18_01" gives "p18_e01".
std::string_view CharacterManager_Commu::GetPoseNameFromPoseNumber(std::string_view number) {
    const size_t split = number.find('_');
    for (const CommuPoseName& pose : CommuPoseNames) {
        if (split == number.npos) {
            if (NumberOf(pose.name) == number) return pose.name;
            continue;
        }
        const size_t second = pose.name.find('_');
        if (second != pose.name.npos && NumberOf(pose.name) == number.substr(0, split) &&
            NumberOf(pose.name.substr(second + 1)) == number.substr(split + 1))
            return pose.name;
    }
    return {};
}

// Letters and digits never overlap: "a" gives the poses of that table row, "3" gives only the
// costume pose. Poses that follow an action aren't included.
std::vector<std::string> CharacterManager_Commu::ListValidPoses(Category category, std::string_view variation) {
    std::vector<std::string> poses;
    for (const Made& made : MadeFor(category))
        if (made.variation == variation) poses.assign(made.poses.begin(), made.poses.end());
    if (!MadeFor(category).empty() && std::ranges::count(CostumeVariations, variation)) poses.emplace_back(CostumePose);
    return poses;
}

std::vector<CommuPoseSet> CharacterManager_Commu::GetDefaultPoseSets(Category category) {
    std::vector<CommuPoseSet> sets;
    const std::string costume(CostumePose);
    for (const Made& made : MadeFor(category)) {
        CommuPoseSet& set = sets.emplace_back(category, "all_" + std::string(made.variation));
        for (std::string_view pose : made.poses) set.variations[std::string(pose)] = made.variation;
        // The size already counts the new set, so "all_a" to "all_d" get the costume variations
        // "1" to "4". The loop below covers "5" and "6", for which no letter is left.
        set.variations[costume] = std::to_string(sets.size());
    }
    if (!sets.empty())
        for (const char* number : {"5", "6"}) sets.emplace_back(category, costume + "_" + number).variations[costume] = number;
    return sets;
}

std::vector<std::string> CharacterManager_Commu::ListValidVariation(Category category, std::string_view pose) {
    // A switch is looked up by its first half: "a10_p11" becomes "a10".
    std::string key(pose.substr(0, pose.find('_')));
    // A pose that follows an action has that action's variations.
    const int number = Numbers::ParseInt(NumberOf(key)).value_or(-1);
    // Turns p11, p13, p15 and p17 into a10, a12, a14 and a16, and p22 into a21. Without this they
    // would find nothing, as the tables list only the actions.
    if (number == 22 || (number % 2 == 1 && number >= 11 && number <= 17)) key = "a" + std::to_string(number - 1);

    std::vector<std::string> variations;
    if (MadeFor(category).empty()) return variations;
    if (key == CostumePose) return {std::begin(CostumeVariations), std::end(CostumeVariations)};
    for (const Made& made : MadeFor(category))
        if (std::ranges::count(made.poses, key)) variations.emplace_back(made.variation);
    // Variation "a" of Passion has the action a21, but neither the held pose p22 nor the switch to
    // it. So "a21" gives "a", while "p22" and "a21_p22" give an empty list.
    if (category == Category::Passion && (pose == "a21_p22" || number == 22))
        if (const auto first = std::ranges::find(variations, "a"); first != variations.end()) variations.erase(first);
    return variations;
}

PrivatePoseInfo CharacterManager_Commu::GetPrivatePoseInfo(std::string_view character_id) {
    using enum PrivatePoseEtcInfo::Type;
    switch (OwnMotionsOf(character_id)) {
        case OwnMotions::PoseAndNods: return {.is_has_pose = true, .is_has_yes_no = true};
        case OwnMotions::Pose: return {.is_has_pose = true};
        case OwnMotions::ActionAndNods: return {.is_has_action = true, .is_has_yes_no = true};
        // The flags are in the order of declaration: action, pose, switch, nods.
        case OwnMotions::All: return {true, true, true, true, {}};
        case OwnMotions::AllAndMore: return {true, true, true, true, {{Pose, "01", "a"}}};
        case OwnMotions::Scenes:
            // The two "_end" motions set terminate_motion, so she stays in their last pose; after
            // the "_str" motions she returns to idle.
            return {.etcs = {{OneShot, "01", "a_str"}, {OneShot, "02", "a_end", true}, {OneShot, "03", "b_str"}, {OneShot, "04", "b_end"}}};
        case OwnMotions::Nothing: break;
    }
    return {};
}

// Names count from 1, indices from 0: "p18_e02" is parsed as 2 and gives 1. Text that isn't a
// number, zero and negative numbers all become 0 first and so give -1, like a name without "_e".
int CharacterManager_Commu::GetPrivateEtcPoseIndex(std::string_view pose_name) {
    const size_t place = pose_name.rfind("_e");
    if (place == pose_name.npos) return -1;
    return std::max(Numbers::ParseInt(pose_name.substr(place + 2)).value_or(0), 0) - 1;
}

// ---- bundles ----

std::string_view CharacterManager_Commu::GetCategoryShortName(Category category) {
    switch (category) {
        case Category::Cute: return "cut";
        case Category::Cool: return "col";
        case Category::Passion: return "pas";
        default: return "";
    }
}

namespace {
// The category part is dropped along with its underscore if there is no short name.
std::string BundleStart(CharacterCommuMotionCategory category) {
    const std::string_view shortName = CharacterManager_Commu::GetCategoryShortName(category);
    return shortName.empty() ? "chr_anim_com" : "chr_anim_com_" + std::string(shortName);
}
}  // namespace

// The pose loses its first letter only if a variation precedes it. For Cute, "a" and "p05" the
// name is "chr_anim_com_cut_a_05" plus the extension; with an empty variation it is
// "chr_anim_com_cut_p05". An empty pose adds nothing, so the name then ends with the variation.
std::string CharacterManager_Commu::GetBundleName(Category category, std::string_view variation, std::string_view pose) {
    std::string name = BundleStart(category);
    if (!variation.empty()) {
        name.append("_").append(variation);
        if (!pose.empty()) pose.remove_prefix(1);
    }
    if (!pose.empty()) name.append("_").append(pose);
    return name.append(Bundle::Extension);
}

// The variation follows the 19 of the costume pose without a separator: Cool and "3" give
// "chr_anim_com_col_193" plus the extension.
std::string CharacterManager_Commu::GetBundleNameCostume(Category category, std::string_view variation) {
    return BundleStart(category).append("_19").append(variation).append(Bundle::Extension);
}

// IDs that become equal through RemoveV2FromCharacterID share one bundle.
std::string CharacterManager_Commu::GetBundleNamePrivate(std::string_view character_id) {
    return std::string("chr_anim_com_").append(RemoveV2FromCharacterID(character_id)).append(Bundle::Extension);
}

}  // namespace Ovra
