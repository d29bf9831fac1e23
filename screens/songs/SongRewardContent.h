// The rewards that a song's course gives for scores, combos and clears.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/songs/SongRewardItemContent.h"

namespace Ovra {

class OvraButton;

class SongRewardContent : public ViewPopupContentBase {
    COMPONENT(SongRewardContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "SongSelect/SongRewardContent";
    using Goal = SongRewardItemContent::Goal;

    Ref<Text> irTitle_, irHiScore_, irMaxCombo_, irClearNum_;
    Ref<Image> irCourse_;
    std::vector<Ref<OvraButton>> irScoreTarget_, irComboTarget_, irClearTarget_;  // one for each rank

    static Ref<SongRewardContent> ShowPopup(int iSongId, const Connection::CourseStatus& iCourse, const Connection::CourseRewardStatus& iCourseReward,
                                            HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
    // The ids of the items, each once: those for clears, then for combos, then for scores.
    static std::vector<int> GetItems(const Connection::CourseRewardStatus& iCourseReward);

private:
    void ShowRewards(Goal goal, std::span<const Connection::SongRewardItem> rewards, std::span<const Ref<OvraButton>> buttons, int reached);
    Routine ShowDetail(int rank, Goal goal, Connection::SongRewardItem reward);
};

}  // namespace Ovra
