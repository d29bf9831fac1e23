/*
 * Shows the results held in the shared parameter, one per element, and offers to draw the same
 * number again. OnInitialize loads the pictures before it fills the elements. OnUpdateCoroutine
 * then holds off taps for a moment and opens the reward popups one after the other. A new draw
 * writes its reply into the same parameter and leaves through the animation screen.
 */
#include "screens/events/coins/CoinGashaResultView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/ItemUtility.h"
#include "engine/core/Format.h"
#include "frame/popups/AnswerTo.h"
#include "screens/cards/CardIcons.h"
#include "screens/events/EventPopups.h"
#include "screens/events/EventRewards.h"
#include "screens/events/coins/CoinGashaGetRemunerationContent.h"
#include "screens/events/coins/CoinGashaView.h"
#include "screens/items/ItemDetailContent.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"

namespace Ovra::Lumeth {

Routine CoinGashaResultView::OnInitialize() {
    param_ = TakeCoinGashaParam(*this);
    if (!param_) co_return;
    co_await LoadPictures();
    // The layout sets the number of slots: the loop ends at the first name that isn't found. With
    // three results, Element0 to Element2 are shown and the others hidden. ShowResult runs only
    // for slots below Count(), since it indexes the list without a check.
    for (int slot = 0; const auto element = Vyxo::GetGUI(ElementGroupObject.Get()).GetGUI(Format("Element{0}", slot)); ++slot) {
        element.SetActive(slot < Count());
        if (slot < Count()) ShowResult(slot);
    }
    ShowAgainButton();
}

void CoinGashaResultView::ShowAgainButton() const {
    const auto& machine = param_->CoinGashaStatus;
    // The button works only if the coins cover as many draws as last time. After 5 draws at a
    // price of 10, 50 coins are enough, but 49 give 4 draws and disable it.
    AgainButton->SetEnable(CoinGashaView::DrawsFor(machine.coin_amount, machine.draw1_coin_value) >= Count());
    AgainButton->Refresh();
}

Routine CoinGashaResultView::LoadPictures() const {
    std::vector<int> items;
    std::vector<std::string> cards;
    const auto collect = [&](const auto& results) {
        for (const auto& result : results)
            for (const auto& item : result.event_coin_gasha_reward_item_list) {
                if (item.mst_item_id && !std::ranges::count(items, item.mst_item_id)) items.push_back(item.mst_item_id);
                if (!item.resource_id.empty()) cards.push_back(item.resource_id);
            }
    };
    collect(param_->CastGashaReply.coin_gasha_result_list);
    // The reward popups opened later need their pictures too.
    collect(param_->CastGashaReply.coin_consumption_reward_result_list);
    co_await ItemUtility::LoadIconSprite(items);
    if (!cards.empty()) co_await CardUtility::LoadCardIconSprite(cards, "m");
}

void CoinGashaResultView::ShowResult(int slot) {
    const auto& items = param_->CastGashaReply.coin_gasha_result_list[size_t(slot)].event_coin_gasha_reward_item_list;
    // The element stays visible with whatever its layout holds.
    if (items.empty()) return;
    const auto element = Vyxo::GetGUI(ElementGroupObject.Get()).GetGUI(Format("Element{0}", slot));
    const auto& item = items.front();
    const bool isItem = item.mst_item_id != 0;
    element.GetGUI("ItemIcon").SetActive(isItem);
    element.GetGUI("CardIcon").SetActive(!isItem);
    element.GetGUI("Name").SetText(EventRewards::NameOf(item));
    // A card ends here, so it gets no long press; the popup for that takes an item id.
    if (!isItem) return CardUtility::SetIconL(element.GetGUI("CardIcon").GO, EventRewards::CardOf(item), false);
    ItemUtility::AttachIconSprite(item.mst_item_id, element.GetGUI("ItemIcon").Image);
    // The id is copied because item points into CastGashaReply, which the next draw overwrites.
    element.VyxoButton->SetOnLongPressEvent([this, id = item.mst_item_id] { OnLongTouchIcon(id); });
}

Routine CoinGashaResultView::OnBeginView() {
    EventCommon::PlayBGM("caravan_top");
    co_return;
}

Routine CoinGashaResultView::OnUpdateCoroutine() {
    {
        const TouchLock lock;  // so that a late tap doesn't hit "Draw again", which spends coins without asking
        // The lock ends with this block, before the popups below, which need the player's taps.
        co_await RealSeconds(1);
    }
    for (const auto& reward : param_->CastGashaReply.coin_consumption_reward_result_list) {
        // Waits for the answer to one popup before opening the next, so they don't pile up.
        co_await AnswerTo(CoinGashaGetRemunerationContent::ShowPopup(reward));
    }
}

// Removes this screen from the view stack, so that the back button never returns to an old result.
Routine CoinGashaResultView::OnTerminate() {
    ViewManager::Instance()->ClearViewStack(Ovra::ViewType::CoinGashaResult);
    co_return;
}

// ---- buttons ----

void CoinGashaResultView::OnClickAgain() { StartRoutine(DrawAgain()); }

Routine CoinGashaResultView::DrawAgain() {
    co_await DrawForCoins(param_, Count());
    // DrawForCoins has stored the new coin amount by now, so the button is checked again. After a
    // failed request nothing has changed, and the player can retry.
    ShowAgainButton();
}

void CoinGashaResultView::OnClickOK() {
    // Takes the earlier CoinGasha off the stack before opening it anew. The event id goes along as
    // the argument, which spares that screen the search through the event list.
    ViewManager::Instance()->ClearViewStack(Ovra::ViewType::CoinGasha);
    JumpView(Ovra::ViewType::CoinGasha, param_->EventID);
    UIManager::Instance()->Filter->Show(0.4f);
}

void CoinGashaResultView::OnLongTouchIcon(int itemId) {
    PlaySystemSE(SEType::Decide);
    ItemDetailContent::ShowPopup(itemId);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CoinGashaResultView, FIELDS(ElementGroupObject, AgainButton), HANDLERS(OnClickAgain, OnClickOK))
