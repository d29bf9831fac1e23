/*
 * Prepares and runs the top screen of an event. OnInitialize finds the event of this Kind, loads
 * its schedule, pictures and presents, and fills the screen through ShowState; OnUpdateCoroutine
 * then shows the rules and the presents. If there is no such event, eventStatus_ stays empty and
 * both routines stop early. currentDayNo_ is the index of the day on the board: the cursor buttons
 * change it and ShowSchedule redraws from it. A derived screen changes single steps by overriding
 * the virtual methods.
 */
#include "screens/events/EventAView.h"

#include <algorithm>

#include "catalog/JobUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "screens/events/EventARewardContent.h"
#include "screens/events/EventPopups.h"
#include "screens/events/EventScheduleContent.h"
#include "screens/missions/MissionContent.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/OvraButton.h"

namespace Ovra::Lumeth {

// The key is a prefix chosen by Kind() plus the name, so a derived screen can have its own text
// under the same name.
std::string EventAView::EventText(std::string_view name) const { return TextOf(EventCommon::GetInfoTextPrefix(Kind()) + std::string(name)); }
std::string EventAView::EventText(std::string_view name, const std::string& serverTime) const {
    return TextOfTime(EventCommon::GetInfoTextPrefix(Kind()) + std::string(name), TimeUtility::LocalTime(serverTime));
}

// ---- preparing ----

Routine EventAView::OnInitialize() {
    for (const char* part : {"Head", "Body", "Upper"}) FitWidth(*Host()->Find(part));
    co_await FetchEvent();
    if (!eventStatus_) {
        EventCommon::ShowEventEndPopup(*this);
        co_return;
    }
    eventScheduleStatusList_ = (co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetEventScheduleList))->event_schedule_list;
    // Must finish before ShowPictures and ShowState, which take their sprites from bindingUI.
    co_await bindingUI->DownloadAndAttachUI({EventCommon::bundleName_event_common, EventCommon::GetAssetBundleName(eventStatus_->mst_event_id)});
    co_await EventCommon::FetchPresents(*eventStatus_);
    ShowPictures();
    // A negative day number becomes 0, because currentDayNo_ is used as an index.
    currentDayNo_ = std::max(EventCommon::GetCurrentDayNo(eventScheduleStatusList_), 0);
    co_await FetchState();
    const bool isHeld = EventCommon::IsNowBetween(eventStatus_->begin_date, eventStatus_->end_date);
    // Only remembered here; OnUpdateCoroutine opens the popup later. After the event the rules no
    // longer open by themselves.
    isShowRulePopup_ = isHeld && EventCommon::AreRulesNew(eventStatus_->mst_event_id, EventCommon::IsBoosted(*eventStatus_));
    ShowState(isHeld);
    EventCommon::PlayBGM(Music());
}

Routine EventAView::FetchEvent() {
    const auto reply = co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetEventList);
    // Takes the first event of this kind in the list.
    const auto event = std::ranges::find(reply->event_list, Kind(), &Connection::EventStatus::event_type);
    if (event != reply->event_list.end()) eventStatus_ = *event;
}

void EventAView::ShowPictures() {
    const struct {
        ButtonId button;
        const char* picture;
    } pictures[] = {{ButtonId::Reward, RewardPicture()},
                    {ButtonId::Mission, "eventpic_btn_mission"},
                    {ButtonId::Rule, "eventpic_btn_rule"},
                    {ButtonId::Help, "eventpic_btn_help"}};
    for (const auto& [button, picture] : pictures) Button(button)->SetImage(bindingUI->SpriteList[picture]);
}

// ---- what it shows ----

std::string EventAView::DurationText(bool isHeld) const { return isHeld ? EventText("period", eventStatus_->end_date) : EventText("period_after"); }

void EventAView::ShowState(bool isHeld) {
    irTexts[size_t(TextId::Duration)]->text = DurationText(isHeld);
    goEventEnd->SetActive(!isHeld);
    goMissionNewBadge->SetActive(MissionContent::IsNew());
    goJobButtonInvalid->SetActive(!JobUtility::IsOpen());
    // Mission and Reward aren't in this list, so they are not switched off when the event is over.
    // Job also needs JobUtility to be open.
    for (const ButtonId id : {ButtonId::Schedule, ButtonId::Job, ButtonId::Live, ButtonId::Rule, ButtonId::Help}) {
        Button(id)->SetEnable(isHeld && (id != ButtonId::Job || JobUtility::IsOpen()));
        Button(id)->Refresh();
    }
    ShowSchedule();
}

void EventAView::ShowSchedule() {
    const auto& days = eventScheduleStatusList_;
    const int count = int(days.size());
    // With three days, index 0 shows only the right arrow, index 1 both and index 2 only the left
    // one. An empty schedule hides both, since 0 > 0 and 0 < -1 are false.
    Button(ButtonId::ScheduleLeft)->Host()->SetActive(currentDayNo_ > 0);
    Button(ButtonId::ScheduleRight)->Host()->SetActive(currentDayNo_ < count - 1);
    const auto* day = currentDayNo_ < count ? &days[size_t(currentDayNo_)] : nullptr;  // null if the schedule is empty
    // A day without its own picture gets the general board, and so does an empty schedule.
    SetSprite(ImageId::Schedule, day && !day->resource_id.empty() ? day->resource_id : "eventpic_board_all");
    SetSprite(ImageId::ScheduleDay, EventCommon::GetDayPictureName(currentDayNo_, count));
    // Without a day, the start of the event itself gives the date.
    const DateTime date = TimeUtility::LocalTime(day ? day->begin_date : eventStatus_->begin_date);
    irTexts[size_t(TextId::ScheduleDate)]->text = TextOf("eventview_event_date_detail", date.Month(), date.Day());
}

void EventAView::SetSprite(ImageId image, const std::string& name) { irImages[size_t(image)]->sprite = bindingUI->SpriteList[name]; }

// ---- after opening ----

Routine EventAView::OnUpdateCoroutine() {
    if (!eventStatus_) co_return;
    // Waiting here keeps the presents back until the rules routine has finished.
    if (isShowRulePopup_) co_await EventCommon::ShowRulePopup(*eventStatus_, false);
    co_await EventCommon::ShowPresents();
}

// ---- buttons ----

void EventAView::OnScheduleCursorButton(int direction) {
    // The index stops at both ends: with three days, a step right from 2 gives 3, which is cut
    // back to 2. The inner max keeps the upper limit at 0 for an empty schedule, because
    // std::clamp must not get an upper limit below the lower one.
    currentDayNo_ = std::clamp(currentDayNo_ + (direction == 0 ? -1 : 1), 0, std::max(int(eventScheduleStatusList_.size()) - 1, 0));
    ShowSchedule();
}
void EventAView::OnScheduleButton() { EventScheduleContent::ShowPopup(Kind(), eventScheduleStatusList_, bindingUI); }
void EventAView::OnJobButton() { JumpView(Ovra::ViewType::JobSelect); }
void EventAView::OnLiveButton() { JumpView(Ovra::ViewType::SongSelect); }
void EventAView::OnMissionButton() { EventCommon::ShowMissionPopup(*this, goMissionNewBadge); }
// The registered handler only forwards to a virtual method, so EventBView can open something else
// from the same button.
void EventAView::OnRewardButton() { ShowRewards(); }
void EventAView::ShowRewards() { EventARewardContent::ShowPopup(); }
void EventAView::OnRuleButton() { StartRoutine(EventCommon::ShowRulePopup(*eventStatus_, true)); }
void EventAView::OnHelpButton() { WebViewContent::ShowPopup("eventview_event_help_pu", WebviewUrl::GetEventHelp(eventStatus_->mst_event_id)); }
void EventAView::OnDebugButtonClick(int buttonIdx) {
    constexpr int ShowPresentsAgain = 2;
    if (buttonIdx == ShowPresentsAgain) StartRoutine(EventCommon::ShowLoginBonusPopup(connection_->freeCache.presents->login_bonus_item_list, 0));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::EventAView, FIELDS(irImages, irTexts, irButtons, goEventEnd, goMissionNewBadge, goJobButtonInvalid, bindingUI),
         HANDLERS(OnScheduleCursorButton, OnScheduleButton, OnJobButton, OnLiveButton, OnMissionButton, OnRewardButton, OnRuleButton,
                  OnHelpButton, OnDebugButtonClick))
