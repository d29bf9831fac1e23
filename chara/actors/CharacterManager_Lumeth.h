// The motions for the home: which bundle has which clip, and how each idol walks.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "chara/model/MoveAnimSet.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Routine.h"

namespace Ovra {

class CharacterManager;

enum class CharaLumeth_AnimDivision { None = -1, Stand, Sit, Group, Chara, Login, View, Alpha2, Num };

class CharacterManager_Lumeth {
public:
    using MoveAnimSet = CharaInternal::MoveAnimSet;
    using Contents = OrderedMap<std::string, std::vector<std::string>>;  // the clips in each bundle

    explicit CharacterManager_Lumeth(CharacterManager& manager);

    // ---- the lists of clips, from the bundle of the home's animation controller ----

    Routine CreateAnimBundleContentsAsync(bool showsProgress);
    void ReleaseAnimBundleContents();
    std::string FindBundleContainsAnim(std::string_view anim) const;  // "" if no list has it
    std::vector<std::string> GetAllBundleNames(CharaLumeth_AnimDivision division) const;
    const std::vector<std::string>* GetBundleContent(const std::string& bundle_name) const;
    // Each line has a bundle and its clips, separated by spaces. Adds them to `contents`.
    static void ReadContents(std::string_view text, Contents& contents);

    // ---- walks ----

    const MoveAnimSet* FindMoveAnimationSet(std::string_view name) const;
    const MoveAnimSet& GetMoveAnimationSet(const std::string& character_id) const;  // the usual walk of this idol
    std::string GetMoveMotionBundleName(const MoveAnimSet& set) const { return FindBundleContainsAnim(set.anim_name_start); }

private:
    CharacterManager& manager_;
    std::array<Contents, size_t(CharaLumeth_AnimDivision::Num)> animBundleContentsList_;
    bool isAnimBundleContentsListLoaded_ = false;
    std::vector<MoveAnimSet> moveAnimSets_;  // cute, cool, passion, and one for carrying a box
};

}  // namespace Ovra
