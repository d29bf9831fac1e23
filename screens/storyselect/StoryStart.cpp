/*
 * Turns a choice in the archive into a running story. Each starter covers the screen, builds a
 * ticket that names the scenario and its kind, stores the ticket in CommuSettings and then changes
 * the scene. The ticket is the only thing handed to CommuSettings, so it has to be complete before
 * the scene loads. The reward part shows popups strictly one after another, each awaited until it
 * is answered, and clears the shown rewards from GameData.
 */
#include "screens/storyselect/StoryStart.h"

#include "catalog/CardUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Format.h"
#include "engine/core/Scenes.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "frame/popups/SimpleIconAndTextContent.h"
#include "net/Connection.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "shell/views/UIManager.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchLock.h"
#include "wire/Events.h"
#include "wire/Stories.h"

namespace Ovra::StoryUtility {
namespace {

using Connection::Chapter;

// Covers the screen. Does nothing in scenes without a UIManager.
Routine Cover() {
    const auto frame = UIManager::Instance();
    if (!frame) co_return;
    frame->Filter->Show(0.4f);
    co_await frame->Filter->WaitAnimation();
}

// Adds what all kinds of story share, the producer's name and the wish for voices, so callers fill
// in only the scenario and its ids. The type archive_story is the same for every ticket made here.
void SetTicket(LumethADVScenario ticket, bool voice) {
    ticket.ProducerNameWithoutP = ProfileUtility::GetProducerName();
    ticket.wantsVoices = voice;
    CommuSettings::SetStory(std::make_shared<LumethADVScenario>(std::move(ticket)), CommuType::archive_story);
}

Routine Play(LumethADVScenario ticket, bool voice) {
    SetTicket(std::move(ticket), voice);
    co_await Scenes::LoadInBackground("LumethCommu");
}

}  // namespace

Routine PlayMainStory(MainStoryStatus iMainStory, bool iVoice) {
    co_await Cover();
    const int story = iMainStory.mst_main_story_id;
    LumethADVScenario ticket{.scenarioFileName = GetMainStoryTitleBundleName(story, iMainStory.chapter),
                             .ScenarioType = CommuScenarioType::MainStory,
                             .maimStoryId = iMainStory.number};
    // These two chapters have only the story scene to load. The others store the same ticket but
    // leave through SceneTransitionManager, which needs playMainStoryId and the transition id set
    // before LoadScene.
    if (iMainStory.chapter == Chapter::Prologue || iMainStory.chapter == Chapter::Blog) {
        co_await Play(std::move(ticket), iVoice);
        co_return;
    }
    SetTicket(std::move(ticket), iVoice);
    GameData::Instance()->playMainStoryId = story;
    SceneTransitionManager::SetStartTransitionId(SceneTransitionManager::TID::MainBeforeLiveForStorySelect);
    SceneTransitionManager::LoadScene();
    co_await EndOfFrame();
}

Routine PlayMemorialStory(MemorialStatus iMemorial, bool iVoice) {
    co_await Cover();
    // clang-format off
    co_await Play({.scenarioFileName = iMemorial.scenario_id,
                   .ScenarioType = CommuScenarioType::MemorialStory,
                   .memorialId = iMemorial.mst_memorial_id},
                  iVoice);
    // clang-format on
}

// Takes the scenario name by value because the two callers pass a temporary string, which would be
// gone by the time the routine resumes after a wait.
static Routine PlayCardStory(int card, std::string scenario, CommuScenarioType type, bool voice) {
    // An empty name means there is no story to play. The test comes before Cover, as otherwise the
    // screen would stay covered with no scene to follow.
    if (scenario.empty()) co_return;
    co_await Cover();
    co_await Play({.scenarioFileName = scenario, .ScenarioType = type, .cardId = card}, voice);
}
Routine PlayEpisodeStory(EpisodeStatus iEpisode, bool iVoice) {
    return PlayCardStory(iEpisode.mst_card_id, GetEpisodeTitleBundleName(iEpisode.mst_card_id), CommuScenarioType::CardEpisode, iVoice);
}
Routine PlayBlogStory(CostumeAdvStatus iBlog, bool iVoice) {
    return PlayCardStory(iBlog.mst_card_id, GetBlogTitleBundleName(iBlog.mst_card_id), CommuScenarioType::CardBlst, iVoice);
}

Routine PlayEventStory(int iEventId, int storyNumber, bool iVoice) {
    const TouchLock lock;  // also keeps EventCommon::ShowPresents from opening its popup before the story starts
    co_await Cover();
    // Only the bundle name is clamped: for storyNumber -1 it is built with 0, while the ticket
    // still carries -1.
    co_await Play({.scenarioFileName = GetEventStoryTitleBundleName(iEventId, std::max(storyNumber, 0)),
                   .ScenarioType = CommuScenarioType::Event,
                   .eventId = iEventId,
                   .eventStoryNumber = storyNumber},
                  iVoice);
}

Routine PlayExtraStory(int iExtraId, int storyNumber, std::string resourceName, bool iVoice) {
    co_await Cover();
    co_await Play({.scenarioFileName = GetExtraStoryTitleBundleName(iExtraId, resourceName, storyNumber),
                   .ScenarioType = CommuScenarioType::Special,
                   .specialId = iExtraId,
                   .specialStoryNumber = storyNumber},
                  iVoice);
}

// ---- rewards ----

Routine _ShowItemBounsPopup(int iItemId, Connection::ItemType iType, int num) {
    const std::string message = TextOf("story_popup_msg_02", ItemUtility::GetName(iItemId), num, ItemUtility::GetUnitByTypeId(iType));
    const auto icon = ItemUtility::GetIconSpriteData(iItemId);
    // The sprite is read from the icon two lines below, so the routine waits until it is loaded.
    // The sound follows the wait and so starts together with the popup.
    co_await SpriteAssetManager::WaitFor({icon});
    SystemSounds::Play("get_item");
    co_await AnswerTo(SimpleIconAndTextContent::ShowPopup("story_popup_title_02", icon->sprite, message));
}

Routine _ShowItmBonusPopupList(std::vector<RewardItemStatus> rewardItemList) {
    // Ids of 0 or less are no items and get no popup. A list with the ids 0, 12 and 7 shows two
    // popups, 12 first.
    for (const RewardItemStatus& reward : rewardItemList)
        if (reward.mst_item_id > 0) co_await _ShowItemBounsPopup(reward.mst_item_id, reward.item_type, reward.amount);
}

Routine ShowEventStoryPopup(int, std::function<void()> yesCallback, std::function<void()> noCallback) {
    const TouchLock lock;
    auto& untold = GameData::Instance()->rewardList;
    // Loops over a copy, because the routine is suspended while each popup is open and a change to
    // the shared list in that time would invalidate the iterators.
    for (const GameData::RewardData& reward : std::vector(untold)) co_await _ShowItmBonusPopupList(reward.storyRewards);
    std::erase_if(untold, [](const GameData::RewardData& reward) { return !reward.storyRewards.empty(); });  // the home shows the other rewards
    constexpr int firstStory = 1;
    const PopupAnswer answer = co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(
        MessagePopupSizeType::Small, MessagePopupButtonType::YesNo, TextOf("story_event_title"), TextOf("story_event_popup_msg_02", firstStory)));
    // An empty callback is skipped, and an answer other than Ok or Cancel calls neither. The touch
    // lock is still held during the callback and for one more frame.
    if (answer == PopupAnswer::Ok && yesCallback) yesCallback();
    if (answer == PopupAnswer::Cancel && noCallback) noCallback();
    co_await NextFrame();
}

}  // namespace Ovra::StoryUtility
