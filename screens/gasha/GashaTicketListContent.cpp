/*
 * Lists tickets and passes the chosen one back to the owner; it doesn't draw by itself. ShowPopup
 * copies and sorts the tickets, Initialize tells the scroll how many rows there are, and the
 * scroll has each row filled through RefreshElementEvent. A row's use button leads to AskToUse,
 * which reports a confirmed ticket through onUseCallback_ and then closes the list.
 */
#include "screens/gasha/GashaTicketListContent.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "screens/gasha/GashaUtility.h"
#include "screens/items/SimpleItemUseContent.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Items.h"

namespace Ovra {

using Connection::ItemStatus;

Ref<GashaTicketListContent> GashaTicketListContent::ShowPopup(const Connection::GashaStatus& iGasha, std::function<void(int)> iOnUseCallback,
                                                              HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<GashaTicketListContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->gashaId_ = iGasha.mst_gasha_id;
    content->list_ = iGasha.ticket_item_list;
    // Compares the flag first, and false sorts before true, so tickets with a date come first and
    // those without one last. Dates are compared as text, so they must be written in a form whose
    // text order is their time order. Tickets with equal dates keep the order of the server's
    // list.
    std::ranges::stable_sort(content->list_, {}, [](const ItemStatus& ticket) { return std::pair(ticket.expire_date.empty(), ticket.expire_date); });
    content->onUseCallback_ = std::move(iOnUseCallback);
    return content;
}

void GashaTicketListContent::Initialize() {
    ViewPopupContentBase::Initialize();
    irEmpty->SetActive(list_.empty());
    irScroll_->Host()->SetActive(!list_.empty());
    // An empty list shows irEmpty in place of the scroll, which then needs no rows.
    if (list_.empty()) return;
    irScroll_->SetScrollItemVal(int(list_.size()));
    irScroll_->SetScrollPosition(0);
}

void GashaTicketListContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // A negative index becomes a huge size_t, so this one test covers both ends of the list.
    if (size_t(iElementIndex) >= list_.size()) return;
    const ItemStatus& ticket = list_[size_t(iElementIndex)];
    const int id = ticket.mst_item_id;
    const auto row = Vyxo::GetGUI(iElementObject);
    row.GetGUI("Name").SetText(ItemUtility::GetName(id));
    row.GetGUI("Detail").SetText(ItemUtility::GetDesc(id));
    row.GetGUI("Expired").SetText(TextOfTime("gasha_37", TimeUtility::LocalTime(ticket.expire_date)));
    row.GetGUI("Num").SetText(ItemUtility::GetUnitByTypeId(ticket.item_type, ticket.amount));
    ItemUtility::AttachIconSprite(id, row.GetGUI("Icon").Image);
    // The handler keeps its own copy of the ticket, so it doesn't depend on the reference into
    // list_.
    row.GetGUI("UseButtion").VyxoButton->SetOnClickEvent([this, ticket] { AskToUse(ticket); });
    row.GetGUI("ProvideButton").VyxoButton->SetOnClickEvent([this, id] {
        WebViewContent::ShowPopup("gasha_34", WebviewUrl::GetTicketGashaIdolRatio(gashaId_, id));
    });
}

void GashaTicketListContent::AskToUse(const ItemStatus& ticket) {
    const int id = ticket.mst_item_id;
    // The question shows how many tickets the player holds and a need of 1, since one ticket is
    // used at a time.
    SimpleItemUseContent::ShowPopup(
        ItemUtility::GetNameKey(id), TextOf("gasha_35", ItemUtility::GetName(id), GashaUtility::GetName(gashaId_)), TextOf("gasha_36"),
        ItemUtility::GetUnitByTypeId(ticket.item_type), ticket.amount, 1, "", false,
        {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_cancel"), KeyPopup::Red(PopupAnswer::Ok, "common_popup_btn_use")}, {},
        [self = Ref<GashaTicketListContent>(this), id](PopupAnswer chosen) {
            // The question is a popup of its own, so the list may be gone by the time it is
            // answered.
            if (chosen != PopupAnswer::Ok || !self) return;
            // The callback must not be empty, as calling an empty std::function throws.
            self->onUseCallback_(id);
            // The list closes with Cancel even after a use, so its hidden callback can't tell the
            // two apart; onUseCallback_ is what reports a use.
            self->Hidden(PopupAnswer::Cancel);
        });
}

}  // namespace Ovra

DESCRIBE(Ovra::GashaTicketListContent, FIELDS(irScroll_, irEmpty), HANDLERS(RefreshElementEvent))
