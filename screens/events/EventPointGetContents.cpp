/*
 * Runs the popups that count up an event's points after a live or job, and the popups for rewards
 * reached on the way. ShowPopup() stores the results in the content, and Initialize() turns them
 * into amounts to count, so the results have to be there first. The count waits until
 * LoadRewards() has the list. From then on OnStep() drives everything: it counts, opens a popup
 * when a reward is reached, waits until that popup is gone and counts on. The derived classes add
 * their own texts and choose the reward popup.
 */
#include "screens/events/EventPointGetContents.h"

#include "engine/core/FrameTime.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/cards/CardIconM.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "wire/Events.h"

namespace Ovra {

using Connection::EventRewardItemStatus;

namespace {

// Builds the text key from the event's letter and a name: "d" and "get_reward_pu_comp" give
// "eventview_event_d_get_reward_pu_comp". The values fill the placeholders of that text.
template <class... Values>
std::string PointText(std::string_view letter, std::string_view name, const Values&... values) {
    return TextOf(Format("eventview_event_{0}_{1}", letter, name), values...);
}
std::string Number(int number, const char* unit) { return Vyxo::NumberFormat(number) + unit; }
// Uses the number with 個 when the text lookup gives nothing, so that the amount is still visible.
std::string Pieces(int number) {
    const std::string text = TextOf("common_unit_piece", number);
    return text.empty() ? Number(number, "個") : text;
}
bool Closes(PopupAnswer) { return true; }

}  // namespace

// ---- counting ----

void EventPointGetContentBase::Initialize() {
    enStep_ = enSTEP::INITIALIZE;
    ViewPopupContentBase::Initialize();
    StartRoutine(LoadRewards());
    const auto& items = replyResultMacaroon_;
    const auto& points = replyResultEventPoint_;
    // The second value is the signed difference: 30 before and 25 after gives {30, -5}, which
    // counts down to 25.
    count_.kakera = {items.before_macaroon, items.after_macaroon - items.before_macaroon};
    count_.points = {points.before_event_point, points.after_event_point - points.before_event_point};
    enStep_ = enSTEP::SETTING;
    _UpdateDisplay();
}

// The list goes into an optional, so that OnStep() can tell an empty list from no list. An empty
// one still starts the count; without one the step stays at SETTING and nothing is counted.
Routine EventPointGetContentBase::LoadRewards() {
    if (const auto reply = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::GetEventRankingRewardList)) {
        replyMstEventRankingPointRewardStatus_ = reply->event_ranking_point_reward_list;
        co_return;
    }
    // No list of rewards: shows the final amounts at once.
    for (auto* amount : {&count_.kakera, &count_.points}) *amount = {amount->shown + amount->left, 0};
    _UpdateDisplay();
}

// Does the work that belongs to entering a step, so later changes of enStep_ have to go through
// here. COUNT is entered again after each reward popup, and Begin() then resets the time that the
// stopped count left over. The sound exists only during COUNT. Asking for the current step does
// nothing, which makes repeated calls with COUNT_END harmless.
void EventPointGetContentBase::_ChangeStep(enSTEP step) {
    if (step == enStep_) return;
    enStep_ = step;
    if (step == enSTEP::COUNT) {
        count_.Begin();
        if (!countUpSE_) countUpSE_.emplace("se_system", "count_up");
    } else if (step == enSTEP::REWARD_POPUP || step == enSTEP::COUNT_END) {
        countUpSE_.reset();
    }
}

// Makes at most one change of step per call, then refreshes the texts. Steps without a case, such
// as COUNT_END, return early and leave the display as it is.
void EventPointGetContentBase::OnStep() {
    switch (enStep_) {
        case enSTEP::SETTING:
            if (!replyMstEventRankingPointRewardStatus_) break;
            count_.rewards = *replyMstEventRankingPointRewardStatus_;
            return _ChangeStep(enSTEP::START_WAIT);
        case enSTEP::START_WAIT: _ChangeStep(enSTEP::COUNT); break;
        case enSTEP::COUNT: _UpdateStepCount(); break;
        case enSTEP::REWARD_POPUP:
            // Nothing here clears popupReward_, so the wait relies on the reference testing as
            // null once the window is gone. If no popup was opened, it is null already and the
            // count goes on.
            if (!popupReward_) _ChangeStep(enSTEP::START_WAIT);
            break;
        default: return;
    }
    _UpdateDisplay();
}

// Checks for the end before counting, so that a reward reached by the very last step still gets
// its popup; COUNT_END follows when COUNT is entered again. Example with skipping, from 90 to 120
// points and rewards at 100 and 110: the count jumps to 100, shows a popup, jumps to 110, shows
// another, then jumps to 120.
void EventPointGetContentBase::_UpdateStepCount() {
    if (_IsCountEnd()) return _ChangeStep(enSTEP::COUNT_END);
    const PointReward* reached = count_.Count(FrameTime::Delta(), bSkip_);
    if (!reached) return;
    _ChangeStep(enSTEP::REWARD_POPUP);
    const auto& items = reached->event_ranking_point_reward_item_list;
    // Only the first item of a reward is shown. A reward without items gives null, which lets the
    // count continue without a popup.
    popupReward_ = items.empty() ? nullptr : ShowReward(items.front());
}

void EventPointGetContentBase::_UpdateDisplay() {
    const Connection::ResultEventPoint& points = replyResultEventPoint_;
    m_textPointNumBefore->text = Number(points.before_event_point, "pt");
    m_textPointNum->text = Number(count_.points.shown, "pt");
    m_textPointAddNum->text = _ChangeAddNumberToString(points.after_event_point - points.before_event_point);
    // Before the list has arrived, Next() would return null and the popup would claim that all
    // rewards are reached. An empty list that did arrive passes through the first condition.
    if (enStep_ > enSTEP::SETTING || !count_.rewards.empty()) ShowNextReward();
}

// The missing points change with each counted point, but the name and picture are set only when
// the next reward changes. With 90 points shown and a reward at 100, the first text gets 10.
void EventPointGetContentBase::ShowNextReward() {
    const PointReward* next = count_.Next();
    m_textNextRewardPoint->text = next ? PointText(Letter(), "reward_detail_pu_nextpt", count_.PointsToNext()) : "";
    // A null shownReward_ can mean "nothing shown yet" or "all reached". hasShown_ separates the
    // two; without it, a player who starts beyond the last reward would never get the completion
    // text.
    if (std::exchange(hasShown_, true) && next == shownReward_) return;
    shownReward_ = next;
    m_textNextRewardComplete->text = next ? "" : PointText(Letter(), "get_reward_pu_comp");
    const auto* items = next ? &next->event_ranking_point_reward_item_list : nullptr;
    m_textNextRewardName->text =
        EventRewards::Show(items && !items->empty() ? &items->front() : nullptr, *m_imageNextRewardIcon, *m_imageNextRewardIconCard);
}

std::string EventPointGetContentBase::_ChangeAddNumberToString(int number) {
    // The plus sign is part of the pattern, while a minus comes from the number itself. Zero
    // counts as a gain and is shown as +0.
    return Format(number < 0 ? "(<color=#FF0098>{0:#,0}</color>)" : "(<color=#2800FF>+{0:#,0}</color>)", number);
}

void EventPointGetContentBase::OnClickButton(PopupAnswer answer) {
    _ChangeStep(enSTEP::COUNT_END);  // stops the count, so that no reward popup opens later
    ViewPopupContentBase::OnClickButton(answer);
}

// Covers a popup that is closed without a button, so that the sound and the count end here too.
void EventPointGetContentBase::Terminate() {
    _ChangeStep(enSTEP::COUNT_END);
    ViewPopupContentBase::Terminate();
}

// ---- event C ----

Ref<EventCKakeraAndPointGetContent> EventCKakeraAndPointGetContent::ShowPopup(std::span<const PointReward>,
                                                                              const Connection::ResultMacaroon& iMacaroon,
                                                                              const Connection::ResultEventPoint& iPoint,
                                                                              HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<EventCKakeraAndPointGetContent>(
        "Event/EventCKakeraAndPointGetContent", std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    // Without a content there is nowhere to store the results, so the caller gets null.
    if (!content) return nullptr;
    content->replyResultMacaroon_ = iMacaroon;
    content->replyResultEventPoint_ = iPoint;
    return content;
}

// Only the middle number follows the count; the number before and the difference come straight
// from the result. The base then refreshes the points and the next reward.
void EventCKakeraAndPointGetContent::_UpdateDisplay() {
    const Connection::ResultMacaroon& items = replyResultMacaroon_;
    m_textKakeraNumBefore->text = Pieces(items.before_macaroon);
    m_textKakeraNum->text = Pieces(count_.kakera.shown);
    m_textKakeraAddNum->text = _ChangeAddNumberToString(items.after_macaroon - items.before_macaroon);
    EventPointGetContentBase::_UpdateDisplay();
}

Ref<CommonPopupWindow> EventCKakeraAndPointGetContent::ShowReward(const EventRewardItemStatus& reward) {
    return EventCGetPointRewardContent::ShowPopup(reward, Closes);
}

// ---- event D ----

Ref<EventDPointGetContent> EventDPointGetContent::ShowPopup(std::span<const PointReward>, const Connection::ResultEventPoint& iPoint,
                                                            HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<EventDPointGetContent>("Event/EventD/EventDPointGetContent",
                                                                                      std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->replyResultEventPoint_ = iPoint;
    return content;
}

Ref<CommonPopupWindow> EventDPointGetContent::ShowReward(const EventRewardItemStatus& reward) {
    return EventDGetPointRewardContent::ShowPopup(reward, Closes);
}

// ---- a reward that has been reached ----

Ref<CommonPopupWindow> EventGetPointRewardContentBase::Open(std::string_view path, std::string_view letter, const EventRewardItemStatus& reward,
                                                            HiddenCallback onHidden, DestroyCallback onDestroyed) {
    const auto window = PopupManager::Instance()->ShowCommonPopup(path, std::move(onHidden), std::move(onDestroyed));
    auto* content = window ? window->ContentObject->GetBelow<EventGetPointRewardContentBase>() : nullptr;
    // Still returns the window when it has no content of this type, because the caller waits for
    // the window to go away. Null means that no window was opened.
    if (!content) return window;
    SystemSounds::Play("get_item");
    std::string name = EventRewards::Show(&reward, *content->m_imageIcon, *content->m_imageCardIcon);
    // An item id takes precedence: a reward with both ids is treated as an item, and one with
    // neither gets its plain name and no warning.
    const bool isCard = !reward.mst_item_id && reward.mst_card_id;
    if (isCard) {
        name = PointText(letter, "reward_element_card_name", name);
        EventRewards::CardMarks{content->m_objIdolTypeIconList, content->m_objRarityList}.Show(reward);
    }
    content->m_textRewardName->text = name;
    // The text is cleared for items and for cards below rank 1, so that no text from the layout
    // remains.
    content->m_textMasterRank->text = isCard && reward.master_rank >= 1 ? PointText(letter, "reward_element_card_rank", reward.master_rank) : "";
    content->m_textWarning->text = isCard               ? PointText(letter, "get_ptreward_pu_warning_01")
                                   : reward.mst_item_id ? PointText(letter, "get_ptreward_pu_warning_02")
                                                        : "";
    return window;
}

Ref<CommonPopupWindow> EventCGetPointRewardContent::ShowPopup(const EventRewardItemStatus& iReward, HiddenCallback iOnHiddenCallback,
                                                              DestroyCallback iOnDestroyCallback) {
    return Open("Event/EventCGetPointRewardContent", "c", iReward, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}
Ref<CommonPopupWindow> EventDGetPointRewardContent::ShowPopup(const EventRewardItemStatus& iReward, HiddenCallback iOnHiddenCallback,
                                                              DestroyCallback iOnDestroyCallback) {
    return Open("Event/EventD/EventDGetPointRewardContent", "d", iReward, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

}  // namespace Ovra

// These lists name members of the classes, so a renamed or removed member has to be changed here
// as well. Derived classes list only what they add to the base.
DESCRIBE(Ovra::EventPointGetContentBase,
         FIELDS(m_textPointNumBefore, m_textPointNum, m_textPointAddNum, m_textNextRewardPoint, m_textNextRewardName, m_textNextRewardComplete,
                m_imageNextRewardIcon, m_imageNextRewardIconCard),
         HANDLERS(OnSkipFlag))
DESCRIBE(Ovra::EventCKakeraAndPointGetContent, FIELDS(m_textKakeraNumBefore, m_textKakeraNum, m_textKakeraAddNum))
DESCRIBE(Ovra::EventDPointGetContent)
DESCRIBE(Ovra::EventGetPointRewardContentBase,
         FIELDS(m_imageIcon, m_imageCardIcon, m_textRewardName, m_textMasterRank, m_textWarning, m_objIdolTypeIconList, m_objRarityList))
DESCRIBE(Ovra::EventCGetPointRewardContent)
DESCRIBE(Ovra::EventDGetPointRewardContent)
