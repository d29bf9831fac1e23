/*
 * Serves as a short stop between scenes: OnInitialize reports what has ended, runs the step's
 * enter function, then loads a scene or jumps to a view, depending on the step's target. Both of
 * its paths wait for the end of the frame before they set CancelView.
 */
#include "home/screen/SceneTransitionView.h"

#include "catalog/ProfileUtility.h"
#include "engine/core/Scenes.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "shell/views/UIManager.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using TargetScene = SceneTransitionTable::TargetScene;

Routine SceneTransitionView::OnInitialize() {
    if (SceneTransitionManager::GetCurrentTransitionId() == SceneTransitionTable::TID::None) {
        co_await EndOfFrame();
        CancelView = true;
        co_return;
    }
    const auto transitions = SceneTransitionManager::Instance();
    // Read before the waits below, so the choice stays the same even if the enter function changes
    // the current step.
    const TargetScene target = transitions->GetTargetScene();
    const auto data = GameData::Instance();
    co_await data->ReportEnds();  // the home shows the rewards
    co_await transitions->ExecEnterFunc();

    switch (target) {
        case TargetScene::ADV: Scenes::LoadInBackground("LumethCommu"); break;
        case TargetScene::Live: Scenes::Load("LiveLoader"); break;
        case TargetScene::StorySelect: JumpView(Ovra::ViewType::StorySelect); break;
        case TargetScene::EventView: JumpView(data->contactInfo.eventViewType, true); break;
        default: JumpHome();
    }
    co_await EndOfFrame();
    CancelView = true;
}

// If there are new fans, the map may have grown, so OfferView opens before the home.
void SceneTransitionView::JumpHome() {
    const auto self = ProfileUtility::GetSelf();
    // With prevHomeVisitFan at 1000, a profile with 1200 fans opens Offer; 1000 fans, or no
    // profile, open Home.
    const bool hasNewFans = self && self->lumeth_fan > GameData::Instance()->prevHomeVisitFan;
    // OnJumpViewing does this only for Home, so the way to Offer needs it here.
    UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
    JumpView(hasNewFans ? Ovra::ViewType::Offer : Ovra::ViewType::Home);
}

void SceneTransitionView::OnJumpViewing(Ovra::ViewType to) {
    if (to == Ovra::ViewType::Home) UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::SceneTransitionView)
