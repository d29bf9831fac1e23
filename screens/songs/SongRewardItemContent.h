// One reward of a song's course, and what it is given for.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Lives.h"

class Image;
class Text;

namespace Ovra {

class SongRewardItemContent : public ViewPopupContentBase {
    COMPONENT(SongRewardItemContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "SongSelect/SongRewardItemContent";
    enum class Rank { C, B, A, S, Num, Begin = C };
    enum class Goal { Score, Combo, Clear, Num, Begin = Score };

    Ref<Text> irKomidashi_, irTarget_, irItemText_;
    Ref<Image> irJacket_;

    static Ref<SongRewardItemContent> ShowPopup(Rank iRank, Goal iGoal, const Connection::SongRewardItem& iReward,
                                                HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    // ---- texts for all screens that show such rewards ----
    static std::string ButtonTextKey(Goal iGoal);
    static std::string GetTerms(const Connection::SongRewardItem& iReward, Goal iGoal);
    static std::string GetItemText(const Connection::RewardItemStatus& iReward);
};

// The lists of a course's rewards, indexed by Goal.
std::array<std::span<const Connection::SongRewardItem>, 3> RewardLists(const Connection::CourseRewardStatus& iReward);

}  // namespace Ovra
