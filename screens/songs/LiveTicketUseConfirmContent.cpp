/*
 * Offers multiples of a live's ticket cost as rows of a list and reports how many tickets the
 * chosen row uses. ShowPopup checks the tickets, opens the popup and stores the choices, which
 * Initialize then turns into rows. Tapping a row changes selected_ and redraws the list, and
 * GetUseNum derives its result from that index.
 */
#include "screens/songs/LiveTicketUseConfirmContent.h"

#include "catalog/EventCommon.h"
#include "catalog/ItemUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/Connection.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Events.h"

namespace Ovra {

// Tickets that don't pay for a whole multiple are ignored: 75 tickets at cost 30 give the scales 1
// and 2, while 1000 tickets would give 33 and are cut to `most`. A cost of 0 counts as 1 here,
// which avoids a division by zero.
std::vector<LiveTicketUseConfirmContent::TicketParamater> LiveTicketUseConfirmContent::Choices(int tickets, int cost, int most) {
    std::vector<TicketParamater> list;
    for (int scale = 1; scale <= std::min(tickets / std::max(cost, 1), most); ++scale) list.push_back({scale});
    return list;
}

Ref<LiveTicketUseConfirmContent> LiveTicketUseConfirmContent::ShowPopup(int iCost, HiddenCallback iOnHiddenCallback,
                                                                        DestroyCallback iOnDestroyCallback, int eventMstId) {
    const int tickets = ItemUtility::GetLiveTicketAmount();
    if (tickets < iCost) {
        KeyPopup::Show("live_use_ticket_popup_title_00", "live_use_ticket_popup_msg_02", MessagePopupButtonType::Close);
        return nullptr;
    }
    const auto content = PopupManager::Instance()->ShowContent<LiveTicketUseConfirmContent>(BlueprintPath, std::move(iOnHiddenCallback),
                                                                                            std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->cost_ = iCost;
    content->eventMasterId_ = eventMstId;
    // Initialize reads list_, so it has to run after this line.
    content->list_ = Choices(tickets, iCost, LocalData::Instance()->GetInt("param_ticket_scale_max", 10));
    return content;
}

void LiveTicketUseConfirmContent::Initialize() {
    ViewPopupContentBase::Initialize();
    if (list_.empty()) return;
    // The largest multiple is chosen at first. It is the last row, hence the scrolling to the end
    // below.
    selected_ = int(list_.size()) - 1;
    irScroll_->RefreshElementCallback.Add(this,
                                          [this](int item, int page, const Ref<SceneObject>& element) { RefreshElementEvent(item, page, element); });
    irScroll_->SetScrollItemVal(int(list_.size()));
    irScroll_->SetScrollPosition(irScroll_->MaxScrollPosition());
}

void LiveTicketUseConfirmContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const auto row = Vyxo::GetGUI(iElementObject.Get());
    const int scale = list_.at(size_t(iElementIndex)).scale;
    const auto text = row.GetGUI("Text");
    if (text) text.SetText(TextOf("live_use_ticket_popup_msg_00", cost_, scale, cost_ * scale));
    row.GetGUI("Selected").SetActive(iElementIndex == selected_);
    if (eventMasterId_ != 0) {
        const auto items = row.GetGUI("Kakera");
        items.SetActive(true);
        if (text) text.SetPositionX(-100);
        Lumeth::EventCommon::AttachKakeraIconSprite(eventMasterId_, Lumeth::EventCommon::KakeraType::OddsIcon, items.Image);
        // The event's ratio multiplies the scale: scale 3 at ratio 2 shows 6. Without cached event
        // data the text is left as it is.
        if (const auto live = Connection::Connection::Instance()->GetEventLiveInfoFromCache())
            items.GetGUI("KakeraMag").SetText(TextOf("eventview_event_c_pu_ticket_magnification_value", scale * live->event_live_info.ratio));
    }
    if (row.VyxoButton)
        row.VyxoButton->SetOnClickEvent([this, iElementIndex] {
            selected_ = iElementIndex;
            irScroll_->ResetDisplay();
        });
}

// Gives 0 when there are no choices, because selected_ is then out of range. Otherwise scale 2 at
// cost 30 gives 60.
int LiveTicketUseConfirmContent::GetUseNum() const {
    return selected_ >= 0 && selected_ < int(list_.size()) ? list_[size_t(selected_)].scale * cost_ : 0;
}

}  // namespace Ovra

DESCRIBE(Ovra::LiveTicketUseConfirmContent, FIELDS(irScroll_))
