/*
 * Lists the player's items of one kind, with a button in each row that leads to where the item is
 * used. OnInitialize takes the kind and first fetches what the gasha buttons need. ShowItems then
 * turns the cached items into itemParameters_ through Parse, and the scroll list asks
 * RefreshElement to fill its rows from there. SetUse gives each button its action. A change of tab
 * or the use of a stamina item runs ShowItems again, so the rows are rebuilt and not patched.
 */
#include "screens/items/ItemDetailView.h"

#include <algorithm>

#include "catalog/GashaStatusDisplayCategory.h"
#include "catalog/ItemUtility.h"
#include "catalog/purse/RecoverStamina.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/ErrorCodes.h"
#include "wire/Items.h"

namespace Ovra::Lumeth {

using Connection::ItemType;
using Category = GashaStatusDisplayCategory;

namespace {

// The largest amount written out in full, and the year from which an expiry date counts as none.
constexpr int MostShown = 99999, NeverExpires = 2099;

// Keys of the texts for one kind of items; `header` is the beginning of two keys.
struct Kind {
    const char *header, *unit, *maxUnit, *buttonKey;
};
const Kind& KindOf(ItemDetailView::ItemState state, int tab) {
    // Indexed by the value of ItemState, so the entries must stay in the order of that enum.
    static constexpr Kind kinds[] = {{"item_consume_", "common_unit_005", "common_unit_005", "item_03"},
                                     {"item_awake_", "common_unit_005", "common_unit_005", "item_03"},
                                     {"item_lesson_", "common_unit_006", "common_unit_006", "item_03"},
                                     {"item_gasha_", "common_unit_006", "common_unit_006", "item_06"},
                                     {"item_live_", "common_unit_006", "common_unit_006", "item_04"}};
    static constexpr Kind masterLesson{"item_lesson_", "common_unit_005", "common_unit_006", "item_03"};
    // The second tab of lesson tickets is the one exception to the table, since its amounts use a
    // different unit.
    return state == ItemDetailView::ItemState::LessonTicket && tab == 1 ? masterLesson : kinds[int(state)];
}

// Decides in which list an item appears. Types not named here appear in none, and the tab matters
// only for lesson tickets.
bool IsOf(ItemType type, ItemDetailView::ItemState state, int tab) {
    using enum ItemDetailView::ItemState;
    switch (type) {
        case ItemType::Recover: return state == ConsumeItem;
        case ItemType::Awaking: return state == AwakeItem;
        case ItemType::Lesson: return state == LessonTicket && tab == 0;
        case ItemType::MasterLesson: return state == LessonTicket && tab == 1;
        case ItemType::GashaTicket:
        case ItemType::SelectionTicket: return state == GachaTicket;
        case ItemType::LiveTicket: return state == LiveTicket;
        default: return false;
    }
}

}  // namespace

// Takes the time as a parameter and touches no member, so the result depends on the arguments
// alone.
std::vector<ItemDetailView::ItemDetailParameter> ItemDetailView::Parse(std::span<const ItemStatus> items, ItemState state, int tab, DateTime now) {
    std::vector<ItemDetailParameter> rows;
    for (const ItemStatus& item : items) {
        // Each date stands for one piece of the item, so every date in the past takes one away: 5
        // pieces with 2 expired dates leave 3, and an item with none left gets no row.
        const auto expired =
            std::ranges::count_if(item.expire_date_list, [&](const std::string& date) { return TimeUtility::GetEndTime(date) < now; });
        const int amount = item.amount - int(expired);
        if (amount > 0 && IsOf(item.item_type, state, tab)) rows.push_back({item, amount});
    }
    std::ranges::stable_sort(rows, {}, [](const ItemDetailParameter& row) { return row.status.sort_id; });
    return rows;
}

Routine ItemDetailView::OnInitialize() {
    // Without a given kind the default of the member stays.
    if (const auto* kind = Given<ItemState>()) itemState_ = *kind;
    FitWidth(*Host()->Find("Body"));
    // Has to finish before ShowItems, because the buttons of the rows look up the sales and gashas
    // that it fetches.
    co_await _CheckSelectionTicketStatus();
    // The beginning of the key is joined with its end, for example item_gasha_ and title to
    // item_gasha_title.
    HeaderTitleKey = std::string(KindOf(itemState_, 0).header) + "title";
    HeaderExplanationKey = std::string(KindOf(itemState_, 0).header) + "desc";
    const bool hasTabs = itemState_ == ItemState::LessonTicket;
    goTabGroup->Host()->SetActive(hasTabs);
    goTabGroup->Select(Tab());
    Rectangle& list = *scroll_->Place().Rect();
    // Lowers the upper edge of the list by the height of the tabs, so that they do not cover the
    // first row: a top offset of -100 with tabs of 80 becomes -180.
    if (hasTabs) list.SetOffsetMax(list.OffsetMax() - Vector2(0, Vyxo::GetGUI(goTabGroup).GetHeight()));
    ShowItems();
}

void ItemDetailView::ShowItems() {
    const auto kept = ItemUtility::GetStatusList();
    // A copy, since the amounts of live tickets are replaced below and the cached list must stay
    // as it is.
    std::vector<ItemStatus> items(kept.begin(), kept.end());
    for (ItemStatus& item : items)
        if (item.item_type == ItemType::LiveTicket) item.amount = ItemUtility::GetLiveTicketAmount();  // the cached amount may be old
    itemParameters_ = Parse(items, itemState_, Tab(), TimeUtility::GetNowTime());
    goNoItem->SetActive(itemParameters_.empty());
    Vyxo::GetGUI(goNoItem, "Text").SetText(TextOf(Tab() == 1 ? "item_mes_01" : "item_mes_02"));
    // The number of rows is set before the display is reset, so that the list asks for rows that
    // exist.
    scroll_->SetScrollItemVal(int(itemParameters_.size()));
    scroll_->ResetDisplay();
}

void ItemDetailView::onChangeToggle(int iSelect, int) {
    Tab() = iSelect;
    ShowItems();
    // The new tab may have fewer rows than the old position needs, so the list starts at the top.
    scroll_->SetScrollPosition(0);
}

// ---- a row ----

void ItemDetailView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // The cast turns a negative index into a huge one, so this one test covers both ends.
    if (size_t(iElementIndex) >= itemParameters_.size()) return;
    const auto& [item, amount] = itemParameters_[size_t(iElementIndex)];
    const Kind& kind = KindOf(itemState_, Tab());
    const auto row = Vyxo::GetGUI(iElementObject);
    row.GetGUI("Name").SetText(item.name);
    row.GetGUI("Detail").SetText(ItemUtility::GetDesc(item.mst_item_id));
    // A maximum of 0 means that there is no limit, so neither it nor the warning is shown.
    row.GetGUI("MaxNum").SetActive(item.max_amount != 0);
    row.GetGUI("Warning").SetActive(item.max_amount != 0);
    ItemUtility::AttachIconSprite(item.mst_item_id, row.GetGUI("Item").Image);

    const DateTime end = TimeUtility::GetEndTime(item.expire_date).ToLocal();
    // The year is taken after the change to local time, like the date that is shown.
    const bool expires = end.Year() < NeverExpires;
    row.GetGUI("Time").SetText(expires ? TextOf("item_07", end.Text("yyyy"), end.Text("MM"), end.Text("dd"), end.Text("HH"), end.Text("mm")) : "");

    // Live tickets show their real amount even above the limit. Other items stop at 99999, so
    // 120000 of them appear as 99999 inside the text common_unit_016.
    const int most = itemState_ == ItemState::LiveTicket ? amount : MostShown;
    row.GetGUI("Num").SetText(amount > MostShown ? TextOf(kind.unit, TextOf("common_unit_016", most)) : TextOf(kind.unit, amount));
    row.GetGUI("MaxNum").SetText(TextOf("item_01") + " " + TextOf(kind.maxUnit, item.max_amount));

    const auto button = row.GetGUI("PrevButton");
    button.GetGUI("Text").SetText(TextOf(kind.buttonKey));
    // The row object may have shown another item before. Its button is enabled again and loses its
    // old action, or one click could run both.
    button.VyxoButton->SetEnable(true);
    button.VyxoButton->ClearOnClickEvent();
    SetUse(*button.VyxoButton, item);
    button.VyxoButton->Refresh();
}

// Items with a screen of their own jump there, a stamina item is used on the spot, and the rest
// are treated as gasha tickets.
void ItemDetailView::SetUse(Button& button, const ItemStatus& item) {
    const auto jump = [&](Ovra::ViewType view) { button.SetOnClickEvent([this, view] { JumpView(view); }); };
    switch (item.item_type) {
        case ItemType::Recover:
            // At full stamina the item would be wasted, so the button is disabled.
            button.SetEnable(!UserData::Instance()->IsMaxVitality());
            // The handler holds a copy of the item, because ShowItems replaces the list that the
            // reference points into.
            button.SetOnClickEvent([this, item] { StartRoutine(StartRecoverStamina(item)); });
            return;
        case ItemType::Awaking: return jump(Ovra::ViewType::IdolAwakening);
        case ItemType::Lesson: return jump(Ovra::ViewType::IdolNormalLessonCardSelect);
        case ItemType::MasterLesson: return jump(Ovra::ViewType::BrevantLessonCardSelect);
        case ItemType::LiveTicket: return jump(Ovra::ViewType::SongSelect);
        default: return SetGashaJump(button, item);
    }
}

Routine ItemDetailView::StartRecoverStamina(ItemStatus item) {
    // Held until the routine ends, so it covers both the use of the item and the rebuilding of the
    // rows.
    const TouchLock lock;
    co_await RecoverStamina::_UseStaminaItem(item);
    // The amount has changed, and with full stamina the buttons have to be disabled.
    ShowItems();
}

// ---- tickets of gashas ----

void ItemDetailView::SetGashaJump(Button& button, const ItemStatus& item) {
    const int id = item.mst_item_id;
    if (item.item_type == ItemType::SelectionTicket) {
        // Filled by _CheckSelectionTicketStatus. A ticket that is not on sale there has nowhere to
        // lead, so its button is disabled.
        const auto sale = ticketItemId2SalesId_.find(id);
        button.SetEnable(sale != ticketItemId2SalesId_.end());
        // The iterator may be read only if the ticket was found, which the enabled state tells
        // here.
        if (button.Enable()) button.SetOnClickEvent([this, sales = sale->second] { JumpView(Ovra::ViewType::SelectionTicket, sales); });
        return;
    }
    // The reply has to stay in a variable, since the span below only points into its list. Without
    // a reply the span is empty and the button is disabled.
    const auto reply = connection_->GetGashaListFromCache();
    const auto gashas = reply ? std::span<const Connection::GashaStatus>(reply->gasha_list) : std::span<const Connection::GashaStatus>();
    // A gasha that names the ticket as the price of its draws is preferred. Only if there is none
    // do the lists of further tickets count.
    auto found = std::ranges::find_if(gashas, [&](auto& gasha) { return gasha.draw1_mst_item_id == id || gasha.draw10_mst_item_id == id; });
    if (found == gashas.end())
        found =
            std::ranges::find_if(gashas, [&](auto& gasha) { return std::ranges::count(gasha.ticket_item_list, id, &ItemStatus::mst_item_id) > 0; });
    button.SetEnable(found != gashas.end());
    if (found == gashas.end()) return;
    // Copied out now, because the handler runs later, when the cached list may have been replaced.
    const auto category = Category(found->display_category);
    button.SetOnClickEvent([this, id, category] {
        // The campaign screen is told the item, for example mst_item_id=12, while the usual gasha
        // screen is told which tab to open.
        if (category == Category::Campaign) JumpView(Ovra::ViewType::CampaignGasha, Format("mst_item_id={0}", id));
        else JumpView(Ovra::ViewType::Gasha, LobbyTabOf(category));
    });
}

Routine ItemDetailView::_CheckSelectionTicketStatus() {
    // The other kinds have no gasha buttons and need no request.
    if (itemState_ != ItemState::GachaTicket) co_return;
    const auto server = ConnectionManager::Instance();
    co_await server->TryRefresh(Connection::Connection::MakeCacheFlag::GashaList);  // the cached gashas may not list the player's newest tickets
    // Without a selection ticket the prices are of no use, so the request is saved.
    if (std::ranges::count(ItemUtility::GetStatusList(), ItemType::SelectionTicket, &ItemStatus::item_type) == 0) co_return;
    // During the shop's maintenance no error is shown: the tickets' buttons are disabled.
    const auto reply = co_await server->Request(&Connection::ServerCalls::GetSalesTicketPriceList,
                                                [](int code) { return code != Connection::Error::SelectionTicketShopMaintenance; });
    // The map stays empty then, which disables the buttons of all selection tickets.
    if (!reply) co_return;
    for (const auto& sale : reply->sales_ticket_price_list) {
        const auto ticket = std::ranges::find(sale.item_list, ItemType::SelectionTicket, &ItemStatus::item_type);
        // If several sales take the same ticket, the first one in the reply is kept.
        if (ticket != sale.item_list.end()) ticketItemId2SalesId_.try_emplace(ticket->mst_item_id, sale.mst_sales_ticket_price_id);
    }
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ItemDetailView, FIELDS(scroll_, goNoItem, goTabGroup), HANDLERS(RefreshElement, onChangeToggle))
