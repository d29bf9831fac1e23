// The result of a job. First the job is reported to the server; then the values count up, followed by rewards and other news, until
// OK leads back. Touches shorten the counting and the opening of the reward boxes.
#pragma once
#include <functional>
#include <optional>

#include "catalog/ProfileUtility.h"
#include "screens/growth/JobSelectView.h"
#include "shell/views/ViewBase.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth {

class JobResultView : public ViewBase {
    COMPONENT(JobResultView, ViewBase)
public:
    // Children these panels can have: "Value" or "Num" (amount), "Add/Value" (gain), "Max" (at the maximum), "Attention" (gain partly lost).
    Ref<SceneObject> goPlv, goExp, goMonny, goLiveTicket, goAffection, goFan, goLumethFan;
    Ref<SceneObject> goMemorial, goPRank, goReward, goOK, goIdol;

    void onClickOk();
    void OnClickViewReturn() override;  // does nothing until everything has been shown

protected:
    Routine OnInitialize() override;
    void OnUpdate() override;
    Routine OnUpdateCoroutine() override;

private:
    using Show = std::function<void(int64_t)>;

    Routine FinishJob();
    void SetJobResultInfo();

    // ---- what counts up ----
    Routine CountUp();
    Routine Count(int64_t before, int64_t after, int64_t gain, Show show);
    Routine ShowLevelUp();
    void ReloadExp(const ProfileUtility::Exp& exp, bool toScale) const;
    void ReloadMoney(int64_t money) const;
    void ReloadLiveTicket(int64_t tickets) const;
    void ReloadAffection(int64_t affection) const;
    void ReloadFan(int64_t fans) const;
    void ReloadLumethFan(int64_t fans) const;

    // ---- what follows ----
    Routine PlayRankUp();
    Routine OpenReward();
    Routine ShowGashaPoint();
    Routine EventPopup();
    Routine PlayEventStory();
    Routine PlayStory();
    void Leave(Ovra::ViewType to, std::any parameter = {});

    std::optional<Connection::FinishJobReply> dataFinishJobReply_;
    JobSelectView::Type tab_ = JobSelectView::Normal;  // the tab from which the job was chosen
    int beforeLiveTicket_ = 0;                         // live tickets before the job; ShowLevelUp adds those for the new level
    bool isTicketLost_ = false;                        // some live tickets were lost, because the player can't hold more
    bool isTouched_ = false, isLeaving_ = false;
};

}  // namespace Ovra::Lumeth
