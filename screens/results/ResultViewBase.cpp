/*
 * Holds the steps that the result screens share, while a subclass puts them in order in its Play.
 * OnBeginView starts the music and Play; a panel then comes in with Enter, waits in WaitOK and
 * goes with Leave. WaitOK and OnClickOK work together through isPushOK_, which one sets and the
 * other clears.
 */
#include "screens/results/ResultViewBase.h"

#include "catalog/SongUtility.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Afterimage.h"
#include "screens/results/CountUp.h"
#include "screens/results/LiveResultFan.h"
#include "screens/results/LiveResultPlayScore.h"
#include "screens/results/LiveResultReward.h"
#include "session/LiveSceneParameter.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/SoftShow.h"

namespace Ovra::Lumeth::LiveResult {

namespace {
constexpr float SlideSeconds = 0.4f, EffectSeconds = 0.15f, OKSeconds = 0.15f;
}

std::string ResultViewBase::PlaceFor(const std::any&) const {
    return SongUtility::GetStageName(Host()->Get<Live::LiveSceneParameter>()->data->songId);
}

void ResultViewBase::OnWake() { FitWidth(*Host()->Find("Body")); }

Routine ResultViewBase::OnBeginView() {
    Sonex::SoundManager::Instance()->playDirectBGM("bgm_system", "live_result", 0, false);
    // Started as a routine of its own, so OnBeginView ends at once instead of lasting until the
    // player has seen all panels.
    StartRoutine(Play());
    co_return;
}

Routine ResultViewBase::OnEndView() {
    Sonex::SoundManager::Instance()->stopBGM();
    // While the filter is shown, the view ends without the afterimage and without the wait for it.
    const bool isSeen = !UIManager::Instance()->Filter->IsShow();
    if (isSeen) Afterimage::Keep(0, EffectSeconds);
    irLiveResultPlayScore_->StopPlayScoreTitleAnimation();
    if (isSeen) co_await Seconds(EffectSeconds);
}

Routine ResultViewBase::PlayScore() {
    co_await irLiveResultPlayScore_->Play();
    co_await WaitOK();
    Afterimage::Keep(0, EffectSeconds);
    irLiveResultPlayScore_->StopPlayScoreRankAnimation();
    co_await Seconds(EffectSeconds);
    co_await Leave(irLiveResultPlayScore_.Get());
}

Routine ResultViewBase::Enter(LiveResultPanel* panel) {
    panel->DisplayInitialize();
    const auto view = UIManager::Instance()->View;
    view->Show(SlideSeconds, false);
    co_await view->WaitAnimation();
}

Routine ResultViewBase::Leave(LiveResultPanel* panel) {
    const auto view = UIManager::Instance()->View;
    view->Hidden(SlideSeconds, false);
    co_await view->WaitAnimation();
    // Only after the slide, or the panel would vanish before it has moved out.
    panel->Host()->SetActive(false);
}

void ResultViewBase::SkipWith(LiveResultPanel* panel) {
    skipFilterButton->Host()->SetActive(true);
    // Handlers add up: after a second call, a tap reaches both panels. The lambda holds a plain
    // pointer, so the panel must live as long as the handler.
    skipFilterButton->OnClick.Add([panel] { panel->OnSkip(); });
}

Routine ResultViewBase::WaitOK() {
    co_await Seconds(SecondsBeforeOK);
    ShowSoftly(irOKBtn_, true, OKSeconds);
    // Set only after the delay and in the same step that shows the button, so a press can't come
    // between the two and be lost.
    isPushOK_ = true;
    co_await While([this] { return isPushOK_; });
}

void ResultViewBase::OnClickOK() {
    PlaySystemSE(SEType::Decide);
    ShowSoftly(irOKBtn_, false, OKSeconds);
    isPushOK_ = false;
}

}  // namespace Ovra::Lumeth::LiveResult

DESCRIBE(Ovra::Lumeth::LiveResult::ResultViewBase,
         FIELDS(irOKBtn_, skipFilterButton, irLiveResultPlayScore_, irLiveResultReward_, irLiveResultFan_), HANDLERS(OnClickOK))
