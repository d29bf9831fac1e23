// What a live has changed beyond the numbers: the producer's rank, the song's courses and videos, missions and stories.
#include <algorithm>
#include <utility>

#include "engine/core/FrameTime.h"
#include "engine/core/SceneObject.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "frame/popups/SimpleIconAndTextContent.h"
#include "frame/scenes/GameData.h"
#include "screens/items/ItemUtility.h"
#include "screens/missions/MissionCompleteContent.h"
#include "screens/results/LiveResultPlayScore.h"
#include "screens/results/LiveResultView.h"
#include "screens/results/NewCourceContent.h"
#include "screens/results/ResultEffects.h"
#include "screens/songs/SongUtility.h"
#include "screens/storyselect/StoryUtility.h"
#include "sound/LumethSoundManager.h"
#include "sound/SoundManager.h"
#include "ui/effects/FlipstageEffectUtility.h"

namespace Ovra::Lumeth::LiveResult {

using Connection::EventStoryStatus;
using Connection::ProducerRank;

namespace {

constexpr double RankSeconds = 2.5;  // it stays to be seen

template <class... Values>
std::string TextOf(std::string_view key, const Values&... values) {
    return TextManager::Instance()->GetText(key, values...);
}

// A released story: now, or later.
Ref<CommonPopupWindow> ShowStoryPopup(std::string title, std::string message, std::string goTextKey, std::function<void()> go) {
    LumethSoundManager::Instance()->PlaySE("get_item");
    MessagePopupParam param{.ButtonType = MessagePopupButtonType::Custom, .Title = std::move(title), .Message = std::move(message)};
    param.CustomButtonList = {{.ID = 0, .ClickSE = PopupButtonClickSE::Cancel, .TextKey = "common_popup_btn_close"},
                              {.ID = 1, .Type = PopupButtonType::Red, .TextKey = std::move(goTextKey)}};
    return PopupManager::Instance()->ShowMessagePopup(std::move(param), {}, [go = std::move(go)](int id) {
        if (id == 1) go();
    });
}

}  // namespace

Routine LiveResultView::PlayRankUp() {
    using namespace FlipstageEffectUtility;
    if (!finishReplay_->result_user.rank_up || !rankUpBlueprint_) co_return;
    const auto sounds = Sonex::SoundManager::Instance();
    sounds->pauseBGM(true);
    sounds->playDirectSE("se_result", "result_prank_up");
    LumethSoundManager::Instance()->PlayIdolVoice(centerIdolId, IdolVoiceType::Live, "result_rankup");
    SetLayerActive(OverView, true);
    co_await EndOfFrame();
    showAnimation = CreateEffect<PRankUpEffect>(rankUpBlueprint_.Get(), OverView, false);
    if (showAnimation) {
        showAnimation->SetParameter({ProducerRank(finishReplay_->result_user.after_rank)});
        co_await showAnimation->Run();
        const double end = FrameTime::RealTime() + RankSeconds;
        co_await Until([end] { return FrameTime::RealTime() >= end; });
    }
    sounds->pauseBGM(false);
    co_await ProducerRankUpRewardPopup();
}

Routine LiveResultView::ProducerRankUpRewardPopup() {
    using namespace FlipstageEffectUtility;
    const Connection::RewardItemStatus& reward = finishReplay_->result_user.rank_reward;
    SetLayerActive(OverView, false);
    DestroyEffect(std::exchange(showAnimation, nullptr));
    LumethSoundManager::Instance()->PlaySE("get_item");
    const std::string text = ItemUtility::GetName(reward.mst_item_id) + "  " + std::to_string(reward.amount) + ItemUtility::GetUnitByTypeId(reward.item_type);
    const auto popup = SimpleIconAndTextContent::ShowPopup("live_popup_title_01", nullptr, text, TextOf("live_popup_msg_02"));
    if (popup) ItemUtility::AttachIconSprite(reward.mst_item_id, popup->irIcon_.Get());
    co_await Until([popup] { return !popup; });
}

// First the video, then each course.
Routine LiveResultView::PlayReleaseSong() {
    const auto* song = SongUtility::GetStatus(songId);
    if (!song) co_return;
    std::vector<std::string> released;
    if (releases.horizontalMV) released.push_back("live_course_08");
    if (releases.verticalMV) released.push_back("live_course_07");
    for (const int course : releases.courses) released.push_back(Format("live_course_0{0}", course));
    const std::string name = SongUtility::GetName(songId);
    const auto jacket = SongUtility::GetJacketSpriteData(songId);
    const auto types = SpritePack::Load("IdolTypeSpritePack");
    const auto type = types->Get(int(song->idol_type));
    for (const std::string& what : released) {
        const auto popup = NewCourceContent::ShowPopup(jacket ? jacket->sprite : nullptr, type, TextOf("live_course_release_03", name, TextOf(what)));
        co_await Until([popup] { return !popup; });
    }
}

Routine LiveResultView::PlayMission() {
    const auto& missions = finishReplay_->mission_list;
    if (missions.empty()) co_return;
    co_await MissionCompleteContent::AllLoadRewardIcon(missions);
    const auto popup = MissionCompleteContent::ShowPopup(missions);
    co_await Until([popup] { return !popup; });
}

Routine LiveResultView::PlayReleaseEventStory() {
    const int id = finishReplay_->release_mst_event_story_id, event = finishReplay_->mst_event_id;
    if (id < 1) co_return;
    const auto stories = mConnection->GetEventStoryListFromCache();
    if (!stories) co_return;
    const auto story = std::ranges::find(stories->event_story_status_list, id, &EventStoryStatus::mst_event_story_id);
    if (story == stories->event_story_status_list.end()) co_return;
    const auto popup = ShowStoryPopup(TextOf("live_popup_title_10"), TextOf("live_popup_msg_10", story->number), "live_popup_msg_11", [this, event] {
        isEventStoryJump = true;
        JumpView(Ovra::ViewType::StorySelect, StoryEventSelect::StoryJumpParam{event});
        irLiveResultPlayScore_->StopPlayScoreTitleAnimation();
    });
    co_await Until([popup] { return !popup; });
    co_await NextFrame();
}

Routine LiveResultView::PlayReleaseStory() {
    const int id = finishReplay_->release_mst_main_story_id;
    if (isEventStoryJump || id < 1) co_return;
    const auto popup = ShowStoryPopup(TextOf("live_popup_title_00"), TextOf("live_popup_msg_00", id, ""), "live_popup_msg_01", [this] {
        isHomeJump_ = true;
        GameData::Instance()->currentRoomID = finishReplay_->mst_room_id;
        JumpView(Ovra::ViewType::SceneTransition);
    });
    co_await Until([popup] { return !popup; });
    co_await NextFrame();
}

}  // namespace Ovra::Lumeth::LiveResult
