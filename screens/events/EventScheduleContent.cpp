/*
 * Fills a popup with the days of an event and scrolls to the current one. ShowPopup creates the
 * content and hands it the event's type, the days and the pictures. Initialize then sets the
 * warnings and the scroll list, which calls RefreshElementEvent to fill the element of a day.
 */
#include "screens/events/EventScheduleContent.h"

#include <algorithm>

#include "catalog/EventCommon.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using Lumeth::EventCommon::GetInfoTextPrefix;

// Has to match the number of elements the list puts in a row, since it converts a day into a row.
constexpr int DaysInRow = 2;

Ref<EventScheduleContent> EventScheduleContent::ShowPopup(Connection::EventType eventType, std::vector<Connection::EventScheduleStatus> days,
                                                          Ref<BindingAssetBundleUI> bindingUI) {
    // ShowTime has its own layout; any other type uses "B".
    const char* letter = eventType == Connection::EventType::ShowTime ? "A" : "B";
    const auto content = PopupManager::Instance()->ShowContent<EventScheduleContent>(std::string(BlueprintPath) + letter);
    if (!content) return nullptr;
    // Initialize reads these fields, so they must be set before it runs.
    content->eventType_ = eventType;
    content->days_ = std::move(days);
    content->bindingUI_ = bindingUI;
    content->TitleTextKey = GetInfoTextPrefix(eventType) + "schedule_title";
    return content;
}

void EventScheduleContent::Initialize() {
    ViewPopupContentBase::Initialize();
    irText[size_t(TextId::Warning0)]->text = TextOf(GetInfoTextPrefix(eventType_) + "warning_01");
    irText[size_t(TextId::Warning1)]->text = TextOf(GetInfoTextPrefix(eventType_) + "warning_02");
    irScroll_->RefreshElementCallback.Add(this, [this](int item, int page, Ref<SceneObject> element) { RefreshElementEvent(item, page, element); });
    irScroll_->SetScrollItemVal(int(days_.size()));
    // The count above is in days, but the position is in rows: day index 5 gives row 2. A negative
    // day number, when no day is current, becomes 0 and shows the top.
    irScroll_->SetFittingPosition(std::max(Lumeth::EventCommon::GetCurrentDayNo(days_), 0) / DaysInRow, 0, 0);
}

void EventScheduleContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // Also rejects a negative index, which the cast makes huge.
    if (size_t(iElementIndex) >= days_.size()) return;
    const Connection::EventScheduleStatus& day = days_[size_t(iElementIndex)];
    const auto element = Vyxo::GetGUI(iElementObject.Get());
    // A day without a picture of its own gets the common board.
    element.GetGUI("Bg").Image->sprite = GetSprite(day.resource_id.empty() ? "eventpic_board_all" : day.resource_id);
    element.GetGUI("DayImage").Image->sprite = GetSprite(Lumeth::EventCommon::GetDayPictureName(iElementIndex, int(days_.size())));
    const DateTime date = TimeUtility::LocalTime(day.begin_date);
    element.GetGUI("Date").SetText(TextOf("eventview_event_date_detail", date.Month(), date.Day()));
    element.GetGUI("Past").SetActive(day.is_finished);
    element.GetGUI("Achieved").Image->sprite = GetSprite("end_mark");
    element.GetGUI("Achieved").SetActive(day.is_finished);
}

}  // namespace Ovra

DESCRIBE(Ovra::EventScheduleContent, FIELDS(irScroll_, irText))
