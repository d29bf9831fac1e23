/*
 * Runs the screen of one offer, from loading it to buying tickets and exchanging them.
 * OnInitialize reads the offer id, loads the offer and its ticket into two optionals, and then
 * fills the panel, whose button handlers read those optionals. A purchase updates the panel in
 * place from the reply, while a successful exchange moves on to the lottery view. If either of
 * these requests fails, the screen is opened again and loads its state anew. During maintenance
 * the panel is hidden and its buttons get no handlers.
 */
#include "screens/gasha/SelectionTicketView.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "catalog/purse/BuyJewel.h"
#include "engine/core/Numbers.h"
#include "engine/toolkit/Text.h"
#include "frame/data/SequenceManager.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "screens/gasha/GashaBanners.h"
#include "screens/gasha/GashaSalesView.h"
#include "screens/gasha/SelectionCardListContent.h"
#include "screens/gasha/SelectionTicketBuyListContent.h"
#include "screens/items/SimpleItemUseContent.h"
#include "shell/popups/PopupUtility.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "wire/ErrorCodes.h"

namespace Ovra::Lumeth {

using Server = Connection::Connection;
using Connection::ItemStatus;
using GashaUtility::GashaResult;

// Accepts an int or a std::string. The pointer form of any_cast gives null for a different type,
// even for a const char*, and the result is then 0. Text that can't be parsed and negative numbers
// such as -5 also become 0, so callers have a single value to test for.
int SelectionTicketView::ReadOffer(const std::any& parameter) {
    if (const int* number = std::any_cast<int>(&parameter)) return std::max(*number, 0);
    const auto* text = std::any_cast<std::string>(&parameter);
    return text ? std::max(Numbers::ParseInt(*text).value_or(0), 0) : 0;
}

Routine SelectionTicketView::OnInitialize() {
    FitNarrow(*Host()->Find("Body"));
    salesTicketPriceId_ = ReadOffer(Given());
    if (salesTicketPriceId_ == 0) {
        Leave();
        co_return;
    }
    GashaSalesView::PlayMusic();
    // The parts of sequenceArgs_ must exist before InitializeTicketStatus, because OnListError
    // writes to list. RunUseSelectionTicket later uses the same object for the exchange.
    sequenceArgs_ = std::make_shared<GashaUtility::SequenceArgs>();
    sequenceArgs_->argument = std::make_shared<GashaUtility::ExecuteArgument>(
        GashaUtility::ExecuteArgument{.gashaMstId = salesTicketPriceId_, .gashaType = GashaUtility::GashaType::Selection});
    sequenceArgs_->result = std::make_shared<GashaUtility::ExecuteResult>();
    sequenceArgs_->list = std::make_shared<GashaUtility::ExecuteList>();
    co_await InitializeTicketStatus();
    const bool hasNews = connection_->changeDateFlag || connection_->updateAssetFlag || connection_->updateMasterDataFlag;
    // A missing offer is accepted during maintenance, when a failed list request is the reason for
    // it. Past this test, InitializePanel can dereference salesTicketPriceStatus_, since it
    // returns early in maintenance.
    if (hasNews || (!salesTicketPriceStatus_ && !isMaintenance_)) {
        Leave();
        co_return;
    }
    co_await InitializePanel();
}

void SelectionTicketView::Leave() { JumpView(Ovra::ViewType::SceneTransition); }

Routine SelectionTicketView::OnBeginView() {
    SequenceManager::Instance()->OnViewStart(SequenceManager::Mode::Gasha);
    co_return;
}

Routine SelectionTicketView::OnUpdateCoroutine() {
    if (!isMaintenance_) co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Selection, {});
}

void SelectionTicketView::OnJumpViewing(Ovra::ViewType to) {
    if (to == Ovra::ViewType::GashaLottery) UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
}

// ---- the offer ----

bool SelectionTicketView::OnListError(int code) {
    sequenceArgs_->list->isSuccess = false;
    sequenceArgs_->list->errorCode = code;
    // Both list requests report their errors here. The maintenance code alone keeps the screen
    // open without an offer; for another code isMaintenance_ is false, and OnInitialize leaves if
    // the offer wasn't loaded.
    isMaintenance_ = code == Connection::Error::SelectionTicketShopMaintenance;
    return !isMaintenance_;
}

// Loads in two steps: the offer by its id, then the status of the selection ticket in that offer.
// An early return leaves the later optionals empty, and the callers decide by that: no offer
// closes the screen, no ticket disables two buttons.
Routine SelectionTicketView::InitializeTicketStatus() {
    const auto server = ConnectionManager::Instance();
    const auto onError = [this](int code) { return OnListError(code); };
    const auto prices = co_await server->Require(&Server::GetSalesTicketPriceList, onError);
    if (!prices) co_return;
    const auto& offers = prices->sales_ticket_price_list;
    const auto found = std::ranges::find(offers, salesTicketPriceId_, &Connection::SalesTicketPriceStatus::mst_sales_ticket_price_id);
    if (found == offers.end()) co_return;
    // found points into the reply, which ends with this routine, so the offer is copied to the
    // member.
    salesTicketPriceStatus_ = *found;
    const auto& items = salesTicketPriceStatus_->item_list;
    const auto ticket = std::ranges::find(items, Connection::ItemType::SelectionTicket, &ItemStatus::item_type);
    // The offer is already stored at this point, so one without a selection ticket can still be
    // shown and bought.
    if (ticket == items.end()) co_return;
    const auto tickets = co_await server->Require(&Server::GetSelectionTicketList, onError);
    if (!tickets) co_return;
    // The first status with the same item id is kept; the test for an empty optional stops a later
    // match from replacing it.
    for (const auto& status : tickets->selection_ticket_list)
        if (status.ticket_item.mst_item_id == ticket->mst_item_id && !selectionTicketStatus_) selectionTicketStatus_ = status;
}

Routine SelectionTicketView::InitializePanel() {
    const int id = salesTicketPriceId_;
    // Loading comes before the early return because the maintenance state selects a banner too,
    // number 0.
    co_await banners_->Load(id, Format("selection{0:D5}", id), "selection_bg_*****_*_*");
    irMaintenance_->SetActive(isMaintenance_);
    irPanel_->SetActive(!isMaintenance_);
    banners_->Select(isMaintenance_ ? 0 : id);
    if (isMaintenance_) co_return;
    ShowJewels();

    const auto& offer = *salesTicketPriceStatus_;
    const auto panel = Vyxo::GetGUI(irPanel_), buy = panel.GetGUI("BuyTicketButton"), cards = panel.GetGUI("CardDetailButton"),
               use = panel.GetGUI("UseTicketButton");
    cards.VyxoButton->SetOnClickEvent([this] { OnClickCardDetail(); });
    panel.GetGUI("SelectionDetailButton").VyxoButton->SetOnClickEvent([this] { OnClickSelectionDetail(); });
    buy.VyxoButton->SetOnClickEvent([this] { OnClickTicketBuyButton(); });
    use.VyxoButton->SetOnClickEvent([this] { OnClickUseTicketButton(); });
    // An offer without a selection ticket has no cards to show.
    cards.VyxoButton->SetEnable(selectionTicketStatus_.has_value());
    // OnClickUseTicketButton and OnClickCardDetail dereference selectionTicketStatus_, so both
    // buttons are disabled while it is empty.
    use.VyxoButton->SetEnable(selectionTicketStatus_.has_value());
    buy.GetGUI("Text-Title").SetText(TextOf("selection_04"));
    buy.GetGUI("Detail/Text-Count").SetText(TextOf("common_unit_005", offer.price));
    const DateTime end = TimeUtility::LocalTime(offer.end_date);
    irPeriod_->text = TextOfTime("selection_14", end);
    ShowBuyButton(offer.count < offer.limit, offer.is_within_time);
    ShowTickets(selectionTicketStatus_ ? &selectionTicketStatus_->ticket_item : nullptr);
}

// Reads the amounts at the time of the call, so it has to be called again after a change;
// _BuyJewel and _BuyTicket do that.
void SelectionTicketView::ShowJewels() const {
    irJewelPayment_->text = TextOf("common_unit_005", ItemUtility::GetPaymentQuilvarJewelAmount());
    irJewelFree_->text = TextOf("common_unit_005", ItemUtility::GetFreeQuilvarJewelAmount());
}

// isLeft chooses between the price and the text for a used-up offer, while isOnSale affects just
// the button. With count 3 of limit 3 the price is hidden; with 2 of 3 outside the sales time it
// stays visible, but the button is disabled.
void SelectionTicketView::ShowBuyButton(bool isLeft, bool isOnSale) const {
    const auto buy = Vyxo::GetGUI(irPanel_.Get(), "BuyTicketButton");
    buy.GetGUI("Detail").SetActive(isLeft);
    buy.GetGUI("Text-Already").SetActive(!isLeft);
    buy.VyxoButton->SetEnable(isLeft && isOnSale);
}

// A null ticket counts as zero tickets. ticketNum_ is updated here together with the text, so the
// card list popup later gets the same number that the screen shows.
void SelectionTicketView::ShowTickets(const ItemStatus* ticket) {
    ticketNum_ = ticket ? ticket->amount : 0;
    irTicketAmount_->text = TextOf("selection_07", ticketNum_);
    irTicketExpiredPanel_->SetActive(ticketNum_ > 0);
    // ticket may be null, and then ticketNum_ is 0, so this return also guards the access to
    // expire_date below.
    if (ticketNum_ == 0) return;
    const std::string& end = ticket->expire_date;
    irTicketExpiredDate_->text = end.empty() ? TextOf("selection_303") : GetExpiredTimeText(TimeUtility::GetDateTime(end), TimeUtility::GetNowTime());
}

// The remainders by 24 and 60 drop what a larger unit covers: 190800 seconds are 53 hours, so the
// text with days gets 2 days and 53 % 24 = 5 hours. The texts without days show one unit, rounded
// down: 5400 seconds give 1 hour and leave out the 30 minutes. An end in the past gives 0, not a
// negative number.
std::string SelectionTicketView::GetExpiredTimeText(DateTime end, DateTime now) {
    const TimeSpan rest = end - now;
    const auto seconds = int64_t(rest.TotalSeconds());
    const int hours = int(seconds / 3600 % 24), minutes = int(seconds / 60 % 60);
    if (rest.TotalSeconds() <= 0) return TextOf("selection_25", 0);
    if (rest.TotalDays() > 1) return TextOf("selection_22", int(rest.TotalDays()), hours);
    if (hours >= 1) return TextOf("selection_23", hours);
    if (minutes >= 1) return TextOf("selection_24", minutes);
    return TextOf("selection_25", int(seconds % 60));
}

// ---- buying ----

void SelectionTicketView::OnClickTicketBuyButton() {
    const int price = salesTicketPriceStatus_->price, paid = ItemUtility::GetPaymentQuilvarJewelAmount();
    // Free jewels don't count towards the price. With a price of 300 and 200 paid jewels, isShort
    // is true: the popup gets an extra text, and its Ok button leads to _BuyJewel instead of
    // _BuyTicket.
    const bool isShort = price > paid;
    const std::string jewel = TextOf("gasha_popup_word_00");
    SimpleItemUseContent::ShowPopup(
        "selection_00", TextOf("selection_10", price, TextOf("selection_01")), jewel, TextOf("common_unit_005", ""), paid, price,
        isShort ? TextOf("selection_11", jewel) : "", true,
        {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_cancel"), KeyPopup::Red(PopupAnswer::Ok, isShort ? "selection_20" : "selection_21")},
        {}, [self = Ref<SelectionTicketView>(this), isShort](PopupAnswer chosen) {
            // The answer comes later, so self is tested before use. isShort is a copy from when
            // the popup opened, so the routine matches the button label that the player saw, even
            // if the amount of jewels has changed since.
            if (chosen == PopupAnswer::Ok && self) self->StartRoutine(isShort ? self->_BuyJewel() : self->_BuyTicket());
        });
}

// Doesn't go on to buy the ticket. The player presses the buy button again, which compares the
// price with the new amount.
Routine SelectionTicketView::_BuyJewel() {
    co_await BuyJewel::Run();
    ShowJewels();
}

Routine SelectionTicketView::_BuyTicket() {
    // As a local of the coroutine, the lock lasts across the co_await and is released at either
    // exit.
    const TouchLock lock;
    const Connection::BuyTicketArgs args{.mst_sales_ticket_price_id = salesTicketPriceId_};
    const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& server) { return server.BuyTicket(args); });
    if (!reply) {
        Reload();
        co_return;
    }
    ShowJewels();
    const auto& offer = reply->sales_ticket_price;
    // Looks in the reply for the ticket that this screen shows. Without a ticket status nothing
    // matches, and held is the end iterator.
    const auto held = std::ranges::find_if(reply->item_list, [this](const ItemStatus& item) {
        return selectionTicketStatus_ && item.mst_item_id == selectionTicketStatus_->ticket_item.mst_item_id;
    });
    // If a ticket was bought, the button stays disabled until the screen is reopened.
    ShowBuyButton(offer.count < offer.limit, held == reply->item_list.end());
    if (held != reply->item_list.end()) {
        // This has to come before the loop below, which overwrites the amounts in the reply. With
        // 5 tickets held and 1 just bought, the screen shows 5 and the popup 1.
        selectionTicketStatus_->ticket_item = *held;
        ShowTickets(&*held);
    }
    salesTicketPriceStatus_->count = offer.count;
    // The reply has the amounts that the player holds now; the popup shows what was just bought.
    for (ItemStatus& item : reply->item_list)
        if (const auto bought = std::ranges::find(offer.item_list, item.mst_item_id, &ItemStatus::mst_item_id); bought != offer.item_list.end())
            item.amount = bought->amount;
    // An item that the offer doesn't list appears with the amount from the reply.
    SelectionTicketBuyListContent::ShowPopup("selection_300", reply->item_list, TextOf("selection_304"));
}

// ---- taking a card ----

void SelectionTicketView::OnClickUseTicketButton() {
    SelectionCardListContent::ShowPopup(selectionTicketStatus_->card_list, ticketNum_,
                                        [this](int card) { StartRoutine(RunUseSelectionTicket(card)); });
}

Routine SelectionTicketView::RunUseSelectionTicket(int cardId) {
    const TouchLock lock;
    const Connection::UseSelectionTicketArgs args{.mst_selection_ticket_id = selectionTicketStatus_->mst_selection_ticket_id, .mst_card_id = cardId};
    // The outcome is read from sequenceArgs_ and not from a return value. On success the same
    // object goes to the lottery view as its parameter.
    co_await GashaUtility::ExecuteUseSelectionTicket(sequenceArgs_, args);
    if (sequenceArgs_->IsSuccess()) JumpView(GashaUtility::GetGashaLotteryViewType(), sequenceArgs_);
    else Reload();
}

// Opens the screen again, and removes the old one from the view stack.
void SelectionTicketView::Reload() {
    // The id goes along as an int, which ReadOffer accepts, so the new screen shows the same
    // offer.
    JumpView(Ovra::ViewType::SelectionTicket, salesTicketPriceId_);
    ViewManager::Instance()->ClearViewStack(Ovra::ViewType::SelectionTicket);
}

// ---- web pages ----

void SelectionTicketView::OnClickSelectionDetail() {
    const int id = salesTicketPriceId_;
    WebViewContent::ShowPopup(
        "selection_03", {{"selection_17", WebviewUrl::GetSelectionTicketNotes(id)}, {"selection_16", WebviewUrl::GetSelectionTicketDetail(id)}}, 1);
}

void SelectionTicketView::OnClickCardDetail() {
    WebViewContent::ShowPopup("selection_02", WebviewUrl::GetSelectionTicketCard(selectionTicketStatus_->mst_selection_ticket_id));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::SelectionTicketView, FIELDS(irMaintenance_, irPanel_, irTicketExpiredPanel_, irJewelPayment_, irJewelFree_, irPeriod_,
                                                   irTicketAmount_, irTicketExpiredDate_, banners_))
