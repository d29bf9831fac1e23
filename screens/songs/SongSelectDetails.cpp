// A part of SongSelectView: today's event, and the popups that only inform the player.
#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "catalog/EventCommon.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/core/AtEnd.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/MessagePopupContent.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/songs/LivePointContent.h"
#include "screens/songs/SongInformationContent.h"
#include "screens/songs/SongRankingContent.h"
#include "screens/songs/SongRewardContent.h"
#include "screens/songs/SongSelectView.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"
#include "wire/Lives.h"

namespace Ovra::Lumeth {

using Connection::EventScheduleType;
using Connection::EventType;

// Each early return leaves isKakeraEvent_ unset, and the screen then treats all songs as normal
// ones. This must finish before the first RefreshSongUI, which reads the event's fields.
Routine SongSelectView::InitializeEvent() {
    const auto event = EventCommon::GetTodayStatus();
    irEventBtn_->SetActive(event.has_value());
    if (!event) co_return;
    eventScheduleType_ = EventCommon::GetTodayScheduleType();
    if (eventScheduleType_ != EventScheduleType::None) {
        const std::string icon = EventCommon::GetScheduleTypeIconName(eventScheduleType_);
        co_await SpriteAssetManager::LoadSpriteAsset(icon, icon, [this](const Asset<Sprite>& sprite) { eventBonusSprite_ = sprite; }, true);
    }
    // Copies the type, because event ends with this routine while the button stays.
    irEventBtn_->Get<OvraButton>()->SetOnClickEvent([this, type = event->event_type] { JumpView(EventCommon::EventType2ViewType(type)); });

    const auto live = connection_->GetEventLiveInfoFromCache();
    const auto items = connection_->GetEventMacaroonFromCache();
    // Only this type of event has items to pay with, and an event id of 0 counts as no live
    // information.
    if (event->event_type != EventType::Macaroon || !live || live->event_live_info.mst_event_id == 0) co_return;
    currentEventInfo_ = live->event_live_info;
    if (!items) co_return;
    userKakeraStatus_ = items->event_macaroon;
    // Set only once both the event's live information and the player's items are there, since the
    // cost checks need the two together.
    isKakeraEvent_ = true;
    const std::string name = TextOf("eventview_event_c_item_shortname");
    const auto count = Vyxo::GetGUI(eventItemCount.Get());
    count.SetActive(true);
    count.GetGUI("Title").SetText(TextOf("eventview_event_c_pu_possession_item_title", name));
    count.GetGUI("Value").SetText("{0:#,0}", userKakeraStatus_.amount);
    if (const auto icon = count.GetGUI("Icon").Image)
        EventCommon::AttachKakeraIconSprite(currentEventInfo_.mst_event_id, EventCommon::KakeraType::SmallIcon, icon);
    Vyxo::GetGUI(eventLiveButtonDetail.Get()).SetText(TextOf("live_select_22", name));
    co_await NextFrame();
}

void SongSelectView::OnLPBtn() {
    const auto self = ProfileUtility::GetSelf();
    if (!self || IsLock()) return;
    Lock();
    // The popup gets Unlocking() to release the lock later. If it doesn't open, nobody would do
    // so, hence the UnLock here. The other popups of this part follow the same pattern.
    if (!LivePointContent::ShowPopup(self->lp_list, self->lp, {}, Unlocking())) UnLock();
}

void SongSelectView::OnSongInfoBtn() {
    if (!SelectedSong() || IsLock()) return;
    Lock();
    if (!SongInformationContent::ShowPopup(selectedSong_, {}, Unlocking())) UnLock();
}

void SongSelectView::OnSongRewardBtn() {
    // A video has no course whose rewards could be shown.
    if (!SelectedSong() || IsMV() || IsLock()) return;
    Lock();
    StartRoutine(StartShowSongReward());
}

Routine SongSelectView::StartShowSongReward() {
    // Releases the lock on every way out, also when the request fails. That is why the popup below
    // needs no Unlocking().
    const AtEnd unlocked([this] { UnLock(); });
    const auto reply =
        co_await ConnectionManager::Instance()->Request([this](auto& server) { return server.GetCourse({selectedSong_, OpenCourse()}); });
    if (!reply) co_return;
    // The icons are loaded first, because the popup attaches them to its buttons while it is being
    // filled.
    co_await ItemUtility::LoadIconSprite(SongRewardContent::GetItems(reply->course_reward));
    // Waiting for the answer keeps the routine alive, and with it the lock.
    co_await AnswerTo(SongRewardContent::ShowPopup(selectedSong_, reply->course, reply->course_reward));
}

void SongSelectView::OnSongRankingBtn() {
    if (!SelectedSong() || IsMV() || IsLock()) return;
    Lock();
    if (!SongRankingContent::ShowPopup(selectedSong_, OpenCourse(), {}, {}, Unlocking())) UnLock();
}

void SongSelectView::OnPlayInfoBtn() {
    // Besides the lock, the kept reference prevents a second popup while the first one still
    // exists.
    if (IsLock() || playInfoPopup_) return;
    Lock();
    MessagePopupParam param;
    param.SizeType = MessagePopupSizeType::Large;
    param.Title = TextOf("live_info_03_popup_title");
    param.Message = TextOf("live_info_03_popup_message");
    param.MessageFontSize = 20;
    param.MessageTextAnchor = TextAnchor::UpperLeft;
    playInfoPopup_ = PopupManager::Instance()->ShowMessagePopup(std::move(param), {}, Unlocking());
    if (!playInfoPopup_) UnLock();
}

}  // namespace Ovra::Lumeth
