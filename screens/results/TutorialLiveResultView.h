// The result of the tutorial's live. It isn't reported to the server: the rewards are always the same, and include the first cards.
#pragma once
#include "screens/results/ResultViewBase.h"

namespace Ovra::Lumeth::LiveResult {

class TutorialLiveResultView : public ResultViewBase {
    COMPONENT(TutorialLiveResultView, ResultViewBase)
public:
    static Connection::LivePlayRank CalcPlayRank(int iScore);
    static Connection::LiveResultRank CalcComboRank(int iCombo);
    static Connection::FinishSongReply MakeReply(const Live::RhythmGameResultData& result, const Live::LiveSceneParameterData& setting);

protected:
    Routine OnInitialize() override;
    Routine Play() override;

private:
    void TakeFirstCards(const Live::LiveSceneParameterData& setting) const;

    Routine PlayReward();
    Routine PlayFan();
    Routine AskToAdjust();
};

}  // namespace Ovra::Lumeth::LiveResult
