// The second panel of the result: the new ranks that this live has reached for the song's score, combo and clears, and their rewards.
#pragma once
#include "frame/popups/RewardListContent.h"
#include "screens/results/LiveResultPanel.h"
#include "screens/songs/SongRewardItemContent.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra::Lumeth::LiveResult {

class LiveResultSongReward : public LiveResultPanel {
    COMPONENT(LiveResultSongReward, LiveResultPanel)
public:
    using Goal = SongRewardItemContent::Goal;
    using Rank = SongRewardItemContent::Rank;
    using Targets = std::vector<Ref<Vyxo::CustomGUI::VyxoButton>>;  // one for each rank; its child "Icon" is the stamp of a reached rank

    Ref<Text> irHiScore_, irMaxCombo_, irClearNum_;
    Targets irScoreTarget_, irComboTarget_, irClearTarget_;
    Asset<SceneObject> openAnimBlueprint;

    Routine Initialize(Result iResult, Setting iSetting, Reply iFinishReply);
    bool IsNewSongReward() const { return isNewSongReward_; }  // if false, the panel isn't shown
    Routine Play();

    static bool HasRisen(const Connection::LiveResultReward& reward);
    static std::string VoiceLabel(const Connection::LiveResultReward& reward);  // empty if no rank has risen

private:
    struct Rise {
        int before, after;  // the rank before and after this live
        const Targets* targets;
    };
    std::array<Rise, 3> Rises() const;  // in the order of Goal
    template <class Use> void ForEachReward(const Connection::CourseRewardStatus& rewards, Use use) const;
    Connection::GetCourseReply KnownCourse(int course) const;
    void ShowCourse(const Connection::GetCourseReply& course);
    void ShowOldStamps();  // shows the stamps of ranks that earlier lives have reached
    std::vector<RewardListContent::RewardParamater> NewRewards() const;
    Routine StampNewRanks();

    Reply finishReply_;
    bool isNewSongReward_ = true;
    int centerIdolId_ = 0;
    std::vector<RewardListContent::RewardParamater> newRewards_;
    bool isEnd_ = false;  // true once Play has shown everything: then a tap on a rank shows its reward
};

}  // namespace Ovra::Lumeth::LiveResult
