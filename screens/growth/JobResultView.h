// What a job has brought. The server learns of the job's end first; then the values count up, and whatever else has come of
// it follows, until OK leads back. A touch ends the counting, or opens the boxes at once.
#pragma once
#include <functional>
#include <optional>

#include "screens/growth/JobSelectView.h"
#include "screens/results/LiveResultReward.h"
#include "shell/views/ViewBase.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth {

class JobResultView : public ViewBase {
    COMPONENT(JobResultView, ViewBase)
public:
    // Panels: "Value" or "Num" is what there is, "Add/Value" what comes to it, "Max" and "Attention" tell of limits.
    Ref<SceneObject> goPlv, goExp, goMonny, goLiveTicket, goAffection, goFan, goLumethFan;
    Ref<SceneObject> goMemorial, goPRank, goReward, goOK, goIdol;

    void onClickOk();
    void OnClickViewReturn() override;  // once there is nothing more to come

protected:
    Routine OnInitialize() override;
    void OnUpdate() override;
    Routine OnUpdateCoroutine() override;

private:
    using Exp = LiveResult::LiveResultReward::Exp;
    using Show = std::function<void(int64_t)>;

    Routine FinishJob();
    void SetJobResultInfo();

    // ---- what counts up ----
    Routine CountUp();
    Routine Count(int64_t before, int64_t after, int64_t gain, Show show);
    Routine ShowLevelUp();
    void ReloadExp(const Exp& exp, bool toScale) const;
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
    Routine PlayStory();
    void Leave(Ovra::ViewType to, std::any parameter = {});

    std::optional<Connection::FinishJobReply> dataFinishJobReply_;
    JobSelectView::Type tab_ = JobSelectView::Normal;  // where the job was chosen
    int beforeLiveTicket_ = 0;  // then also those that a new level has brought
    bool isTicketLost_ = false;  // no room for all of them
    bool isTouched_ = false, isLeaving_ = false;
};

}  // namespace Ovra::Lumeth
