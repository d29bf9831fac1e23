#include "home/scene/LumethADVSetting.h"

#include "frame/scenes/GameData.h"
#include "frame/scenes/SceneTransitionManager.h"
#include "frame/views/UIManager.h"
#include "home/scene/LumethManager.h"
#include "screens/community/ProfileUtility.h"
#include "story/engine/CommuSettings.h"

namespace Ovra::Lumeth::Home {
namespace {

SceneTransitionManager::TID FirstStep(AdvKind kind) {
    using enum SceneTransitionTable::TID;
    switch (kind) {
        case AdvKind::MainIntro: return MainIntro;
        case AdvKind::MainLiveBefore: return MainBeforeLive;
        case AdvKind::MainLiveAfter: return MainAfterLive;
        case AdvKind::MainBlog: return MainBlogAdv;
        case AdvKind::Event: return EventAdv;
        case AdvKind::SsrCostumeBlog: return SsrGetAdv;
    }
    return LumethHome;
}

}  // namespace

Routine LumethADVSetting::StartAdvRoutine(AdvKind adv_kind, bool is_voice) {
    GameData& data = *GameData::Instance();
    if (const auto manager = LumethManager::Instance()) manager->disableRaycastCounter = 2;
    const auto before = CommuSettings::lumethAdvScenario;
    auto ticket = std::make_shared<LumethADVScenario>();
    ticket->scenarioFileName = data.contactInfo.advScenarioName;
    ticket->ScenarioType = adv_kind == AdvKind::Event ? CommuScenarioType::Event : CommuScenarioType::MainStory;
    ticket->ProducerNameWithoutP = ProfileUtility::GetProducerName();
    ticket->maimStoryId = before ? before->maimStoryId : 0;
    CommuSettings::lumethAdvScenario = ticket;
    CommuSettings::isVoice = is_voice;
    CommuSettings::commuType = adv_kind == AdvKind::MainLiveAfter ? CommuType::from_live : CommuType::from_lumeth;
    if (adv_kind <= AdvKind::MainBlog) data.playMainStoryId = data.contactInfo.mstMainStoryId;
    if (adv_kind == AdvKind::MainLiveAfter) co_return;

    const auto filter = UIManager::Instance()->Filter;
    filter->Show(0.2f);
    if (const auto manager = LumethManager::Instance()) co_await manager->StartRoutine(manager->Exit(false));
    co_await filter->WaitAnimation();
    SceneTransitionManager::SetStartTransitionId(FirstStep(adv_kind));
    SceneTransitionManager::LoadScene();
}

}  // namespace Ovra::Lumeth::Home
