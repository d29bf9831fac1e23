/*
 * Shows the cards that a selection ticket can buy, in one tab per rarity, and reports the card
 * that the player takes. ShowPopup stores the cards, the ticket count and the callback, which must
 * be in place before Initialize sorts them. SortCardFunc splits list_ into the tab lists, ShowTab
 * sizes the scroll list from the current one, and RefreshElementEvent fills its rows. A press on a
 * row leads to AskToTake, which runs the callback and closes the popup. Meanwhile _PanelUpdate
 * changes alpha_, and ContentUpdate applies it to the rows.
 */
#include "screens/gasha/SelectionCardListContent.h"

#include "catalog/CardUtility.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/Connection.h"
#include "screens/cards/CardIconM.h"
#include "screens/gasha/SelectionCardSortFilterContent.h"
#include "screens/items/SimpleItemUseContent.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Cards.h"

namespace Ovra {

using Connection::CardStatus;

namespace {

// Indexed by tab, so the order must match RarityTab. Cards of other rarities appear in no tab.
constexpr Connection::Rarity tab2Rarity_[] = {Connection::Rarity::R, Connection::Rarity::SR, Connection::Rarity::SSR};
constexpr float FadeSeconds = 1, RestSeconds = 5;

}  // namespace

// Returns null if the popup can't be shown. With an iTicketNum of 0 the cards can be viewed but
// not taken.
Ref<SelectionCardListContent> SelectionCardListContent::ShowPopup(std::vector<CardStatus> iCardList, int iTicketNum,
                                                                  std::function<void(int)> iOnUseCallback, HiddenCallback iOnHiddenCallback,
                                                                  DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<SelectionCardListContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->list_ = std::move(iCardList);
    content->ticketNum_ = iTicketNum;
    content->onUseCallback_ = std::move(iOnUseCallback);
    return content;
}

void SelectionCardListContent::Initialize() {
    ViewPopupContentBase::Initialize();
    raritySp_ = SpritePack::Load("CardRaritySpritePack");
    // Must come before ShowTab, which counts the cards of the sorted tab lists.
    SortCardFunc();
    irScroll_->Host()->SetActive(!list_.empty());
    ShowTab();
    StartRoutine(_PanelUpdate());
}

void SelectionCardListContent::SortCardFunc() {
    static constexpr const char* names[] = {"common_param_04", "common_param_00", "common_param_01", "common_param_02"};
    const auto cards = Connection::Connection::Instance()->GetCardListFromCache();
    // Starts from list_ each time, not from the tab lists, so cards left out by an earlier filter
    // can return. Without a cached card list, it sorts against an empty one.
    const std::vector<CardStatus> sorted =
        filterInfo_->Sort(list_, cards ? std::span<const CardStatus>(cards->card_list) : std::span<const CardStatus>());
    for (size_t tab = 0; tab < tab2RarityList_.size(); ++tab) {
        tab2RarityList_[tab].clear();
        for (const CardStatus& card : sorted)
            if (card.rarity == tab2Rarity_[tab]) tab2RarityList_[tab].push_back(card);
    }
    irSortText->text = TextOf(names[size_t(filterInfo_->IdolStatus)]);
}

void SelectionCardListContent::ShowTab() {
    const int count = int(tab2RarityList_[size_t(SelectTabIndex)].size());
    irScroll_->SetScrollItemVal(count);
    irScroll_->SetScrollPosition(0);
    irNoIdolText->SetActive(count == 0);
}

void SelectionCardListContent::OnChangeContentTab(int iTabIndex) {
    // The index selects a tab list, so a value outside the tabs is dropped before it is stored.
    if (iTabIndex < 0 || iTabIndex >= int(RarityTab::Num)) return;
    ViewPopupContentBase::OnChangeContentTab(iTabIndex);
    ShowTab();
}

void SelectionCardListContent::OnClickSortButton() {
    // The Ref lets the callback notice that this popup has gone before the answer arrives.
    SelectionCardSortFilterContent::ShowPopup(filterInfo_, {}, [self = Ref<SelectionCardListContent>(this)](PopupAnswer answer) {
        if (answer != PopupAnswer::Ok || !self) return;
        self->SortCardFunc();
        self->ShowTab();
    });
}

// ---- rows ----

void SelectionCardListContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const auto& cards = tab2RarityList_[size_t(SelectTabIndex)];
    // A negative index becomes a huge size_t, so this one test rejects it as well.
    if (size_t(iElementIndex) >= cards.size()) return;
    const CardStatus& card = cards[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject);
    if (const auto icon = row.GetGUI("CardIconM").GetComponent<CardIconM>()) {
        icon->Initialize();
        icon->SetCardParam(CardParam(card, true));
    }
    row.GetGUI("Name").SetText(CardUtility::GetName(card.mst_card_id));
    row.GetGUI("Album").SetText(CardUtility::GetStatus(card.mst_card_id) ? TextOf("selection_125") : "");
    // Each rarity has two neighbouring sprites, the awakened one second: a rarity value of 3 gives
    // 5 for a plain card and 6 for an awakened one.
    raritySp_->Paste(int(card.rarity) * 2 - (card.is_awakened ? 0 : 1), row.GetGUI("Rarity").Image);
    const auto show = [&](std::string_view path, int value) { row.GetGUI(path).SetText(TextOf("common_value_0", value)); };
    show("Status/Panel0/Appeal/Value", CardUtility::GetTotalAppeal(card));
    row.GetGUI("Status/Panel0/CenterEffect/Desc").SetText(CardUtility::GetCenterEffectDescription(card));
    show("Status/Panel1/Life/Text", card.life);
    show("Status/Panel1/Vocal/Text", card.vocal);
    show("Status/Panel1/Dance/Text", card.dance);
    show("Status/Panel1/Visual/Text", card.visual);
    ShowPanels(iElementObject);
    // Captures the id by value, because card refers to a tab list that SortCardFunc clears.
    row.VyxoButton->SetOnClickEvent([this, id = card.mst_card_id] { AskToTake(id); });
}

// Without tickets there is no Ok button, only Close and a notice, so the callback can't be
// reached. With tickets, a card that GetStatus finds adds a warning naming its rarity.
void SelectionCardListContent::AskToTake(int cardId) {
    std::vector<PopupButtonInfo> buttons{KeyPopup::White(PopupAnswer::Cancel, ticketNum_ > 0 ? "common_popup_btn_cancel" : "common_popup_btn_close")};
    if (ticketNum_ > 0) buttons.push_back(KeyPopup::Red(PopupAnswer::Ok, "selection_124"));
    const auto* known = CardUtility::GetStatus(cardId);
    const std::string warning = ticketNum_ <= 0 ? TextOf("selection_123")
                                : known         ? TextOf("selection_126", TextOf(Format("idol_common_lsn_rarity_{0}", int(known->rarity))))
                                                : "";
    const auto popup = SimpleItemUseContent::ShowPopup(
        "selection_120", TextOf("selection_121", CardUtility::GetName(cardId)), TextOf("selection_122"), TextOf("common_unit_006", ""), ticketNum_, 1,
        warning, false, std::move(buttons), {}, [self = Ref<SelectionCardListContent>(this), cardId](PopupAnswer chosen) {
            if (chosen != PopupAnswer::Ok || !self) return;
            self->onUseCallback_(cardId);
            // The choice has already gone out through onUseCallback_, so the popup itself closes
            // with Cancel.
            self->Hidden(PopupAnswer::Cancel);
        });
    const auto& cards = tab2RarityList_[size_t(SelectTabIndex)];
    const auto card = std::ranges::find(cards, cardId, &CardStatus::mst_card_id);
    if (popup && card != cards.end()) popup->ShowCard(*card);
}

// ---- values ----

Routine SelectionCardListContent::_PanelUpdate() {
    // Never ends by itself: it rests 5 seconds, fades for 1, and then fades back the other way. At
    // 0.25 seconds into a fade-out, alpha_ is 0.75, so panel 0 shows at 0.75 and panel 1 at 0.25.
    for (bool fadesOut = true;; fadesOut = !fadesOut) {
        co_await RealSeconds(RestSeconds);
        for (float time = 0; time < FadeSeconds; time += FrameTime::Delta()) {
            alpha_ = fadesOut ? 1 - time / FadeSeconds : time / FadeSeconds;
            co_await NextFrame();
        }
        // Frames seldom land exactly on the end: after a last step at 0.98 seconds alpha_ would
        // stay at 0.02 for the whole rest.
        alpha_ = fadesOut ? 0 : 1;
    }
}

void SelectionCardListContent::ShowPanels(SceneObject* row) const {
    for (int i = 0; i < 2; ++i)
        if (const auto panel = Vyxo::GetGUI(row, "Status/Panel{0}", i)) panel.SetAlpha(i == 0 ? alpha_ : 1 - alpha_);
}

void SelectionCardListContent::ContentUpdate() {
    for (const auto& row : irScroll_->GetManagedElementList()) ShowPanels(row.Get());
}

}  // namespace Ovra

DESCRIBE(Ovra::SelectionCardListContent, FIELDS(irScroll_, irNoIdolText, irSortText), HANDLERS(OnClickSortButton, RefreshElementEvent))
