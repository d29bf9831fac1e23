/*
 * Runs the notices as coroutines that suspend until the player has answered the popup they show.
 * PlayRankUp chains three steps: the effect with its sound and voice, the caller's showRank, then
 * the reward popup. The two story routines differ only in how they check the story and build their
 * texts; both end in AskForStory, which alone decides whether `go` is called. Parameters are taken
 * by value, because a coroutine keeps its own copies while the caller's objects may be gone after
 * the first suspension.
 */
#include "screens/results/ResultNotices.h"

#include <algorithm>

#include "assets/FlipstageEffectUtility.h"
#include "assets/SpritePack.h"
#include "catalog/ItemUtility.h"
#include "catalog/LumethSoundManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/draw/Afterimage.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "frame/popups/SimpleIconAndTextContent.h"
#include "net/Connection.h"
#include "screens/missions/MissionCompleteContent.h"
#include "screens/results/ResultEffects.h"
#include "sound/SoundManager.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchLock.h"
#include "wire/Events.h"

namespace Ovra::Lumeth::ResultNotices {
namespace {

constexpr double RankSeconds = 2.5;  // how long the new rank stays after its animation

Routine ShowRankReward(Connection::ProducerRank rank, Connection::RewardItemStatus reward) {
    SystemSounds::Play("get_item");
    const std::string text =
        ItemUtility::GetName(reward.mst_item_id) + "  " + Vyxo::NumberFormat(reward.amount) + ItemUtility::GetUnitByTypeId(reward.item_type);
    const auto popup = SimpleIconAndTextContent::ShowPopup("live_popup_title_01", nullptr, text, TextOf("live_popup_msg_02"));
    if (popup) {
        ItemUtility::AttachIconSprite(reward.mst_item_id, popup->irIcon_.Get());
        // Shows the new rank beside the reward.
        popup->irBadge_->Host()->SetActive(true);
        SpritePack::Load("PRankSpritePack")->Paste(int(rank), popup->irBadge_);
        // Puts the icon at the mirrored x of the badge, so the pair is centred around 0: a badge
        // at -80 moves the icon to 80.
        Vyxo::GetGUI(popup->irIcon_).SetPositionX(-Vyxo::GetGUI(popup->irBadge_).GetPosition().x);
    }
    co_await AnswerTo(popup);
}

Routine AskForStory(std::string title, std::string message, std::string goTextKey, std::function<void()> go) {
    SystemSounds::Play("get_item");
    MessagePopupParam param{.ButtonType = MessagePopupButtonType::Custom, .Title = std::move(title), .Message = std::move(message)};
    param.CustomButtonList = {{.ID = PopupAnswer::Cancel, .ClickSE = PopupButtonClickSE::Cancel, .TextKey = "common_popup_btn_close"},
                              {.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = std::move(goTextKey)}};
    // Any answer but Ok ends the routine without calling `go`. After `go` it still runs for one
    // more frame.
    if (co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(std::move(param))) == PopupAnswer::Ok) go();
    co_await NextFrame();
}

}  // namespace

static Routine PlayRankEffect(Asset<SceneObject> control, int idol, int rank) {
    using namespace FlipstageEffectUtility;
    const auto sounds = Sonex::SoundManager::Instance();
    sounds->pauseBGM(true);
    // Tied to this routine's scope, so the music comes back on the normal end and also if the
    // routine is destroyed in the middle of the effect.
    const AtEnd heard([sounds] {
        if (sounds) sounds->pauseBGM(false);
    });
    sounds->playDirectSE("se_result", "result_prank_up");
    LumethSoundManager::Instance()->PlayIdolVoice(idol, IdolVoiceType::Live, "result_rankup");
    SetLayerActive(OverView, true);
    co_await EndOfFrame();
    const auto effect = CreateEffect<PRankUpEffect>(control.Get(), OverView, false);
    if (effect) {
        effect->SetParameter({Connection::ProducerRank(rank)});
        co_await effect->Run();
        // The clock is read after Run has finished, so the length of the effect doesn't count: if
        // it ends at 10.0, the wait lasts until 12.5.
        const double end = FrameTime::RealTime() + RankSeconds;
        co_await Until([end] { return FrameTime::RealTime() >= end; });
    }
    // Comes before the layer is switched off, while the effect is still there to leave an image.
    Afterimage::Keep(0, 0.3f);
    SetLayerActive(OverView, false);
    DestroyEffect(effect);
}

Routine PlayRankUp(Asset<SceneObject> control, int idol, ResultUser result, std::function<void()> showRank) {
    co_await PlayRankEffect(std::move(control), idol, int(result.after_rank));
    if (showRank) showRank();
    co_await ShowRankReward(Connection::ProducerRank(result.after_rank), result.rank_reward);
}

Routine PlayMission(std::vector<MissionStatus> missions) {
    if (missions.empty()) co_return;
    // Declared outside the block, because the popup is needed after the lock is gone.
    Ref<CommonPopupWindow> shown;
    {
        // Held only while the icons load and the popup opens. If it lasted until AnswerTo, the
        // player couldn't touch the popup to close it.
        const TouchLock lock;  // the player can't leave before the popup opens
        co_await MissionCompleteContent::AllLoadRewardIcon(missions);
        shown = MissionCompleteContent::ShowPopup(missions);
    }
    co_await AnswerTo(shown);
}

// Ends without a popup and without calling `go` if the id is below 1, nothing is cached or the
// cached list lacks the story.
Routine PlayReleaseEventStory(int story, std::function<void()> go) {
    const auto known = Connection::Connection::Instance()->GetEventStoryListFromCache();
    if (story < 1 || !known) co_return;
    const auto& list = known->event_story_status_list;
    const auto released = std::ranges::find(list, story, &Connection::EventStoryStatus::mst_event_story_id);
    if (released != list.end())
        co_await AskForStory(TextOf("live_popup_title_10"), TextOf("live_popup_msg_10", released->number), "live_popup_msg_11", std::move(go));
}

// Needs no cached list, unlike the event stories: the id itself goes into the text.
Routine PlayReleaseStory(int story, std::function<void()> go) {
    if (story < 1) co_return;
    co_await AskForStory(TextOf("live_popup_title_00"), TextOf("live_popup_msg_00", story, ""), "live_popup_msg_01", std::move(go));
}

}  // namespace Ovra::Lumeth::ResultNotices
