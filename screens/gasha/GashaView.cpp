/*
 * Runs the tabbed sales screen: it loads the gashas on sale, fills one panel per tab and turns
 * button presses into draws. A Category picks the gasha to sell, while a GashaType is the index
 * into tabObjects_ and mainPanelObjects_. The panels are filled first, since that decides which
 * tabs are active, and StartTab relies on it before SetTab shows one panel. Draws go through
 * sequenceArgs_, which also holds the list, and its result decides whether the screen moves on to
 * the lottery.
 */
#include "screens/gasha/GashaView.h"

#include <algorithm>

#include "catalog/GashaCommon.h"
#include "catalog/ItemUtility.h"
#include "engine/draw/Afterimage.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/gasha/GashaBanners.h"
#include "screens/gasha/GashaTicketListContent.h"
#include "shell/popups/PopupUtility.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "wire/Items.h"

namespace Ovra::Lumeth {

using Connection::GashaStatus;

namespace {

// MostDraws is both the cap for medal draws and the count sent by the ten-draw buttons, whose
// price is draw10_jewel_value, so changing it alone would part the count from the price.
constexpr int MostDraws = 10, MedalsForDraw = 1;

}  // namespace

// main sells the plain one and ten draws, daily a single draw limited per day, and gift a ten-draw
// limited in total. Invalid as gift means that the panel has none.
struct GashaView::JewelPanel {
    GashaType tab;
    Category main, daily, gift;
    bool hasTickets;
};

Routine GashaView::OnInitialize() {
    FitNarrow(*Host()->Find("Body"));
    if (!co_await InitializeGashaStatus()) co_return;
    co_await InitializePanel();
}

// Must run after the panels are initialized, because they set which tabs are active. The range
// check comes before the value is used as an index, so a missing or out-of-range argument falls
// back to Platinum.
GashaView::GashaType GashaView::StartTab() const {
    const auto* asked = Given<GashaType>();
    const GashaType tab = asked && *asked >= GashaType::Begin && *asked < GashaType::End ? *asked : GashaType::Platinum;
    if (tabObjects_[size_t(tab)]->IsActive()) return tab;
    // This tab has nothing on sale, so the first tab that has something is opened instead, or Platinum if none has.
    const auto sold = std::ranges::find_if(tabObjects_, [](const auto& other) { return other->IsActive(); });
    // The position in tabObjects_ is the tab: if the entries 0 and 1 are inactive and 2 is active,
    // the result is GashaType(2).
    return sold == tabObjects_.end() ? GashaType::Platinum : GashaType(sold - tabObjects_.begin());
}

Routine GashaView::OnUpdateCoroutine() {
    if (isMaintenance_) co_return;
    // From here on SetTab starts the help itself. The help of the first tab was held back until
    // now, so it is started here, and the handle is kept so that a tab change can stop it.
    isStarted_ = true;
    helping_ = StartRoutine(ShowHelp(currentGashaType_));
    co_await helping_;
}

Routine GashaView::ShowHelp(GashaType tab) const {
    using enum PopupUtility::How2SlideType;
    if (tab == GashaType::Platinum) co_await PopupUtility::CheckAndShowHow2SlidePopup(PlatinumGasha, {});
    if (tab == GashaType::Medal) co_await PopupUtility::CheckAndShowHow2SlidePopup(MedalGasha, {});
}

// ---- tabs ----

void GashaView::OnChangeToggleGroup(int selected, int) {
    Afterimage::Keep(0, 0.2f);  // fades from one tab to the other, since their colours differ
    SetTab(GashaType(selected));
}

// The tab is used as an index without a check, so it must lie below End, and the order of
// categories must match GashaType.
void GashaView::SetTab(GashaType tab) {
    static constexpr Category categories[] = {Category::Platinum, Category::Medal, Category::Type, Category::Ticket, Category::Ex};
    const Category category = categories[size_t(tab)];
    for (size_t i = 0; i < mainPanelObjects_.size(); ++i) mainPanelObjects_[i]->SetActive(i == size_t(tab));
    irJewelPanel_->SetActive(tab != GashaType::Medal);
    currentGashaType_ = tab;
    helping_.Stop();  // the help of the previous tab
    if (isStarted_) helping_ = StartRoutine(ShowHelp(tab));
    const auto gashas = GashaUtility::GetStatusList(*sequenceArgs_);
    // Comes before the loop that asks IsNew, so that the badges already take the opened tab into
    // account.
    GashaUtility::MarkAsSeen(gashas, category);
    for (size_t i = 0; i < tabObjects_.size(); ++i) Vyxo::GetGUI(tabObjects_[i], "New").SetActive(GashaUtility::IsNew(gashas, categories[i]));
    const GashaStatus* status = Status(category);
    banners_->Select(status ? status->mst_gasha_id : 0);
}

// ---- panels ----

Routine GashaView::InitializePanel() {
    irTab_->Host()->SetActive(!isMaintenance_);
    irMaintenance_->SetActive(isMaintenance_);
    irJewelPanel_->SetActive(!isMaintenance_);
    // Hides the panels until SetTab shows one. During maintenance it is never reached, so none
    // appears, and banner 0 stands for no gasha.
    for (const auto& panel : mainPanelObjects_) panel->SetActive(false);
    banners_->Select(0);
    if (isMaintenance_) co_return;
    RefreshJewelCount();
    using enum Category;
    co_await InitializeJewelGashaPanel({GashaType::Platinum, Platinum, Platinum1L, PlatinumLGift, true});
    co_await InitializeMedalGashaPanel();
    co_await InitializeJewelGashaPanel({GashaType::Type, Type, Type1L, Invalid, false});
    co_await InitializeJewelGashaPanel({GashaType::Ticket, Ticket, Ticket1L, Invalid, false});
    co_await InitializeJewelGashaPanel({GashaType::Ex, Ex, Ex1L, Invalid, false});
    // Needs the tabs set by the five calls above.
    const GashaType start = StartTab();
    irTab_->Select(int(start));
    SetTab(start);
}

Routine GashaView::InitializeJewelGashaPanel(const JewelPanel& asked) {
    // The copy lives in the coroutine, so it doesn't depend on the caller's object while the
    // routine waits. The click handlers below copy it once more, because they outlive the routine.
    const JewelPanel kind = asked;
    const GashaStatus* status = Status(kind.main);
    tabObjects_[size_t(kind.tab)]->SetActive(status);
    if (!status) co_return;
    const auto panel = Vyxo::GetGUI(mainPanelObjects_[size_t(kind.tab)]);
    co_await InitializeGashaImage(panel.GetGUI("Detail/Logo").Image, status->mst_gasha_id);

    panel.GetGUI("CardDetailButton").VyxoButton->SetOnClickEvent([this, kind] { OnClickCardDetail(kind.main); });
    panel.GetGUI("GashaDetailButton").VyxoButton->SetOnClickEvent([this, kind] { OnClickGashaDetail(kind.main); });
    const auto tickets = panel.GetGUI("TicketButton");
    tickets.SetActive(kind.hasTickets);
    if (kind.hasTickets) {
        tickets.VyxoButton->SetOnClickEvent([this, kind] { OnClickTicketDetail(kind.main); });
        // Without usable tickets the button stays visible but disabled.
        tickets.VyxoButton->SetEnable(!status->ticket_item_list.empty());
    }
    ShowEndDate(panel.GetGUI("Detail/DateTime/Expired"), *status);

    // Either pointer may be null, which hides its button. Invalid is never looked up.
    const GashaStatus *daily = Status(kind.daily), *gift = kind.gift == Category::Invalid ? nullptr : Status(kind.gift);
    const auto dailyButton = panel.GetGUI("CastPanel/Daily1Btn"), giftButton = panel.GetGUI("CastPanel/GiftBtn");
    dailyButton.SetActive(daily);
    if (daily) {
        // With a daily_limit of 1, a today_count of 0 leaves the button enabled, and 1 disables
        // it.
        InitializeLimitedButton(dailyButton, daily, daily->today_count < daily->daily_limit, "gasha_08", 1, daily->draw1_jewel_value);
        dailyButton.VyxoButton->SetOnClickEvent([this, kind] { OnClickButtonGasha1Time(kind.daily); });
    }
    giftButton.SetActive(gift);
    if (gift) {
        // Compares the totals instead of today's count, so this offer doesn't come back the next
        // day. The title shows the limit, but a press still asks for MostDraws draws.
        InitializeLimitedButton(giftButton, gift, gift->total_count < gift->total_limit, "gasha_21", gift->total_limit, gift->draw10_jewel_value);
        giftButton.VyxoButton->SetOnClickEvent([this, kind] { OnClickButtonGasha10Time(kind.gift); });
    }

    const auto once = panel.GetGUI("CastPanel/1timeBtn"), ten = panel.GetGUI("CastPanel/10TimeBtn");
    once.GetGUI("Detail/Text-Count").SetText(TextOf("common_unit_005", status->draw1_jewel_value));
    once.VyxoButton->SetOnClickEvent([this, kind] { OnClickButtonGasha1Time(kind.main); });
    ten.GetGUI("Text-Title").SetText(TextOf("gasha_09", MostDraws));
    ten.GetGUI("Detail/Text-Count").SetText(TextOf("common_unit_005", status->draw10_jewel_value));
    ten.VyxoButton->SetOnClickEvent([this, kind] { OnClickButtonGasha10Time(kind.main); });
}

// Fills the button of a draw that can be made only a limited number of times. If isLeft is false, the button is disabled.
void GashaView::InitializeLimitedButton(const Vyxo::VyxoGUI& button, const GashaStatus* status, bool isLeft, std::string_view titleKey, int amount,
                                        int price) {
    button.GetGUI("Text-Title").SetText(TextOf(titleKey, amount, amount));
    button.GetGUI("Detail/Text-Count").SetText(TextOf("common_unit_005", price));
    // The price and the notice that replaces it are never shown together.
    button.GetGUI("Detail").SetActive(isLeft);
    button.GetGUI("Text-Already").SetActive(!isLeft);
    button.VyxoButton->SetEnable(isLeft);
    button.VyxoButton->Refresh();
}

Routine GashaView::InitializeMedalGashaPanel() {
    const GashaStatus* status = Status(Category::Medal);
    tabObjects_[size_t(GashaType::Medal)]->SetActive(status);
    if (!status) co_return;
    co_await InitializeGashaImage(irMedalLogo_, status->mst_gasha_id);
    irMedalDetail_->text = TextOf("gasha_ticket_message");
    const auto panel = Vyxo::GetGUI(mainPanelObjects_[size_t(GashaType::Medal)]);
    panel.GetGUI("GashaDetailButton").VyxoButton->SetOnClickEvent([this] { OnClickGashaDetail(Category::Medal); });
    RefreshMedalCount();
}

// With 7 medals the second button offers 7 draws for 7 medals, and with 25 it stops at 10 draws.
// With 1 it is hidden, as it would repeat the single draw, and with 0 the single button is
// disabled too.
void GashaView::RefreshMedalCount() {
    const int medals = ItemUtility::GetGashaMedalAmount(), draws = std::min(medals / MedalsForDraw, MostDraws);
    irMedalNum_->text = TextOf("common_unit_006", medals);
    const auto once = Vyxo::GetGUI(irMedal1TimeBtn_), any = Vyxo::GetGUI(irMedalAnyTimeBtn_);
    once.GetGUI("Detail/Text-Count").SetText(TextOf("common_unit_006", MedalsForDraw));
    irMedal1TimeBtn_->SetEnable(medals > 0);
    any.SetActive(draws > MedalsForDraw);
    any.GetGUI("Text-Title").SetText(TextOf("gasha_12", draws));
    any.GetGUI("Detail/Text-Count").SetText(TextOf("common_unit_006", draws * MedalsForDraw));
}

// ---- draws ----

void GashaView::OnClickButtonGasha1Time(Category category) {
    const GashaStatus* status = Status(category);
    // The gift is refused because it is sold only as a ten-draw.
    if (status && category != Category::PlatinumLGift) StartRoutine(RunExecuteCastGasha(status->mst_gasha_id, 1));
}

void GashaView::OnClickButtonGasha10Time(Category category) {
    using enum Category;
    const GashaStatus* status = Status(category);
    // The daily offers are single draws, so they are refused here, as the gift is above.
    if (status && category != Platinum1L && category != Type1L && category != Ticket1L && category != Ex1L)
        StartRoutine(RunExecuteCastGasha(status->mst_gasha_id, MostDraws));
}

void GashaView::OnClickButtoMedalGasha(GashaCountIndex index) {
    const GashaStatus* status = Status(Category::Medal);
    // Counts the medals again at the press. Medals can stand for draws because MedalsForDraw is 1;
    // at another price this would need the division from RefreshMedalCount.
    const int count = index == GashaCountIndex::AnyTimes ? std::min(ItemUtility::GetGashaMedalAmount(), MostDraws) : 1;
    if (status) StartRoutine(RunExecuteCastGasha(status->mst_gasha_id, count));
}

void GashaView::OnClickTicketDetail(Category category) {
    const GashaStatus* status = Status(category);
    if (!status) return;
    // The callback keeps the id, not the status pointer, since the player picks a ticket later.
    GashaTicketListContent::ShowPopup(*status,
                                      [this, gasha = status->mst_gasha_id](int ticket) { StartRoutine(RunExecuteCastGashaByTicket(gasha, ticket)); });
}

// The lock is held until the routine ends, so it covers the whole call. If the result is neither a
// success nor an error, no draw was made and the screen stays as it is.
Routine GashaView::RunExecuteCastGashaByTicket(int gashaId, int ticketItemId) {
    const TouchLock lock;
    co_await GashaUtility::UpdateCastGashaByTicket(sequenceArgs_, gashaId, ticketItemId);
    if (sequenceArgs_->IsSuccess()) GoToLottery();
    else if (sequenceArgs_->IsError()) JumpView(Ovra::ViewType::Gasha, currentGashaType_);  // reloads this screen: the tickets may have changed
}

DESCRIBE_ENUM(GashaView::GashaCountIndex, Once, AnyTimes)

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::GashaView,
         FIELDS(irTab_, irJewelPanel_, irMedalLogo_, irMedalDetail_, irMedalNum_, irMedal1TimeBtn_, irMedalAnyTimeBtn_, tabObjects_),
         HANDLERS(OnChangeToggleGroup, OnClickButtoMedalGasha))
