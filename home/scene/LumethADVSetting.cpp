/*
 * Leaves the home for a story. StartAdvRoutine first writes the contact ticket and the story id,
 * then lets the filter fade in while the manager's exit runs, and at last sets the first
 * transition and loads the scene.
 */
#include "home/scene/LumethADVSetting.h"

#include "engine/draw/Afterimage.h"
#include "home/scene/LumethManager.h"
#include "home/screen/ProcessReward.h"
#include "session/GameData.h"
#include "shell/scenes/ContactTicket.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "shell/views/UIManager.h"

namespace Ovra::Lumeth::Home {
namespace {

SceneTransitionManager::TID FirstStep(AdvKind kind) {
    using enum SceneTransitionTable::TID;
    // AdvKind and TID share names such as MainIntro. The qualified labels are kinds, the bare
    // names returned are TIDs.
    switch (kind) {
        case AdvKind::MainIntro: return MainIntro;
        case AdvKind::MainLiveBefore: return MainBeforeLive;
        case AdvKind::MainBlog: return MainBlogAdv;
        case AdvKind::Event: return EventAdv;
        case AdvKind::SsrCostumeBlog: return SsrGetAdv;
    }
    return LumethHome;
}

}  // namespace

Routine LumethADVSetting::StartAdvRoutine(AdvKind adv_kind, bool is_voice) {
    GameData& data = *GameData::Instance();
    if (const auto rewards = ProcessReward::Instance()) rewards->Cancel();  // what they tell would be covered
    if (const auto manager = LumethManager::Instance()) manager->disableRaycastCounter = 2;
    SetContactTicket(adv_kind == AdvKind::Event ? CommuScenarioType::Event : CommuScenarioType::MainStory, CommuType::from_lumeth, is_voice);
    // Depends on the order of AdvKind: the three main story kinds come first, so Event and
    // SsrCostumeBlog leave the id alone.
    if (adv_kind <= AdvKind::MainBlog) data.playMainStoryId = data.contactInfo.mstMainStoryId;

    const auto filter = UIManager::Instance()->Filter;
    filter->Show(0.2f);
    Afterimage::Keep(0, 0.2f);  // the idols leave at once, before the filter hides them
    if (const auto manager = LumethManager::Instance()) co_await manager->StartRoutine(manager->Exit(false));
    co_await filter->WaitAnimation();
    SceneTransitionManager::SetStartTransitionId(FirstStep(adv_kind));
    SceneTransitionManager::LoadScene();
}

}  // namespace Ovra::Lumeth::Home
