/*
 * Builds an index from text lists in the animation controller's bundle, so that a clip's name
 * leads to the bundle that has it. CreateAnimBundleContentsAsync must finish before the lookups
 * find anything, and ReleaseAnimBundleContents empties the index again. The walks don't depend on
 * it: the constructor builds them from fixed measures, and only finding their bundle needs the
 * index.
 */
#include "chara/actors/CharacterManager_Lumeth.h"

#include <algorithm>

#include "chara/model/CharacterCommuMotionCategory.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Strings.h"
#include "engine/data/AssetKinds.h"

namespace Ovra {
namespace {

// In the order of CharaLumeth_AnimDivision, whose values index the lists read from these. A new
// entry needs its place in both.
constexpr const char* Lists[] = {"chr_anim_zoq_stand", "chr_anim_zoq_sit", "chr_anim_zoq_grp", "chr_anim_zoq_chr",
                                 "chr_anim_login",     "chr_anim_view",    "chr_anim_zoq_test"};

// The measures are the distances of start, loop and end, the loop's length in frames, then the
// distances of the first and last step. Clip names are joined from stance, part and ending, such
// as "zoq_standd_walk_str_cut01".
CharaInternal::MoveAnimSet MakeWalk(const char* name, const char* stance, const char* ending, std::array<float, 6> measures) {
    CharaInternal::MoveAnimSet set(name);
    set.stance = stance;
    const auto clip = [&](const char* part) { return set.stance + "_walk" + part + ending; };
    set.anim_name_start = clip("_str_");
    set.anim_name_loop = clip("_lop_");
    set.anim_name_end = clip("_end_");
    float loopFrames;
    std::tie(set.start_distance, set.loop_distance, set.end_distance, loopFrames, set.first_step_distance, set.last_step_distance) =
        std::tuple_cat(measures);
    // Frames at 60 per second become seconds: 67 frames are about 1.12 s.
    set.loop_duration = loopFrames / 60;
    set.Create();
    return set;
}

}  // namespace

CharacterManager_Lumeth::CharacterManager_Lumeth(CharacterManager& manager) : manager_(manager) {
    // GetMoveAnimationSet picks the first three by index, so their order is fixed. The fourth is
    // reached only by its name.
    moveAnimSets_ = {
        MakeWalk("Cute", "zoq_standd", "cut01", {0.9400239f, 1.27274f, 0.7570891f, 67, 0.3456805f, 0.5260301f}),
        MakeWalk("Cool", "zoq_standd", "col01", {0.8791016f, 1.13061f, 0.7634907f, 71, 0.3671535f, 0.4267448f}),
        MakeWalk("Passion", "zoq_standd", "pas01", {0.7963356f, 1.28073f, 0.847441f, 61, 0.3456805f, 0.5260301f}),
        MakeWalk("hakomochi", "zoq_stdcry", "ver01", {0.8745848f, 1.181f, 2.267387f, 76, 0.268231f, 0.4394264f}),
    };
}

Routine CharacterManager_Lumeth::CreateAnimBundleContentsAsync(bool showsProgress) {
    constexpr auto mode = CharacterDescriptor::Mode::Lumeth;
    if (!isAnimBundleContentsListLoaded_) {
        if (!manager_.IsAnimatorControllerBundleLoaded(mode)) co_await manager_.LoadAnimatorControllerBundleAsync(mode, showsProgress);
        if (const Asset<Bundle> bundle = manager_.GetAnimatorControllerBundle(mode)) {
            // ReadContents appends, so leftovers would list clips twice.
            animBundleContentsList_ = {};
            for (size_t i = 0; i < std::size(Lists); ++i)
                if (const auto list = bundle->Get<TextAsset>(std::string(Lists[i]) + ".bundle_contents"))
                    ReadContents(list->Text(), animBundleContentsList_[i]);
            // Set only if the bundle was there; otherwise the next call tries again. A missing
            // list just leaves its division empty.
            isAnimBundleContentsListLoaded_ = true;
        }
    }
    // Waits a frame even if the lists were already loaded.
    co_await NextFrame();
}

void CharacterManager_Lumeth::ReleaseAnimBundleContents() {
    animBundleContentsList_ = {};
    isAnimBundleContentsListLoaded_ = false;
}

void CharacterManager_Lumeth::ReadContents(std::string_view text, Contents& contents) {
    const auto next = [](std::string_view& rest, std::string_view separators) {
        // Skips leading separators, so repeated spaces and blank lines do no harm. If nothing else
        // is left, the piece is empty, which ends the loop over clips.
        rest.remove_prefix(std::min(rest.find_first_not_of(separators), rest.size()));
        const std::string_view piece = rest.substr(0, rest.find_first_of(separators));
        rest.remove_prefix(piece.size());
        return piece;
    };
    while (!text.empty()) {
        std::string_view line = next(text, "\r\n");
        const std::string_view bundle = next(line, " ");
        if (bundle.empty()) continue;
        // A bundle named on several lines collects the clips of them all; one without clips still
        // gets an entry.
        std::vector<std::string>& clips = contents[std::string(bundle)];
        for (std::string_view clip = next(line, " "); !clip.empty(); clip = next(line, " ")) clips.emplace_back(clip);
    }
}

// Searches the divisions in order, and the first bundle with the clip wins.
std::string CharacterManager_Lumeth::FindBundleContainsAnim(std::string_view anim) const {
    for (const Contents& contents : animBundleContentsList_)
        for (const auto& [bundle, clips] : contents)
            if (std::ranges::count(clips, anim)) return bundle;
    return {};
}

std::vector<std::string> CharacterManager_Lumeth::GetAllBundleNames(CharaLumeth_AnimDivision division) const {
    std::vector<std::string> names;
    // None is -1 and becomes a huge number as size_t, so this one test rejects it as well as Num.
    if (size_t(division) < animBundleContentsList_.size())
        for (const auto& [bundle, clips] : animBundleContentsList_[size_t(division)]) names.push_back(bundle);
    return names;
}

// Points into the index, so the result must not be used after ReleaseAnimBundleContents or a
// reload.
const std::vector<std::string>* CharacterManager_Lumeth::GetBundleContent(const std::string& bundle_name) const {
    for (const Contents& contents : animBundleContentsList_)
        if (const auto* clips = contents.Find(bundle_name)) return clips;
    return nullptr;
}

const CharaInternal::MoveAnimSet* CharacterManager_Lumeth::FindMoveAnimationSet(std::string_view name) const {
    const auto found = std::ranges::find(moveAnimSets_, name, &MoveAnimSet::name);
    return found == moveAnimSets_.end() ? nullptr : &*found;
}

// Any category other than Cool and Passion gets the Cute walk, so there is always a result.
const CharaInternal::MoveAnimSet& CharacterManager_Lumeth::GetMoveAnimationSet(const std::string& character_id) const {
    switch (manager_.GetLumethWalkMotionCategory(character_id)) {
        case CharacterCommuMotionCategory::Cool: return moveAnimSets_[1];
        case CharacterCommuMotionCategory::Passion: return moveAnimSets_[2];
        default: return moveAnimSets_[0];
    }
}

}  // namespace Ovra
