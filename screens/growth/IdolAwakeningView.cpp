/*
 * Builds the list of cards that can still be awakened, shows it in two tabs, and sends the chosen
 * card to the server. OnInitialize fills both lists once from cached data, and later the tab
 * handler and the row filler only read them. A tap on a row starts a routine that shows the
 * confirm popup, waits for the answer, makes the request, updates the card cache and opens the
 * effect screen with the reply. The popup class at the end draws the card and its costs from
 * fields that the routine fills in.
 */
#include "screens/growth/IdolAwakeningView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/ItemUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/cards/CardIconM.h"
#include "screens/growth/IdolAwakeningEffectView.h"
#include "screens/items/ItemDetailContent.h"
#include "shell/popups/PopupUtility.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Cards.h"

namespace Ovra {

using Connection::CardStatus;
using Connection::ItemStatus;

namespace Lumeth {

namespace {
// A row has this many item icons. Its children are numbered from 1, so index 0 maps to ItemIcon1.
constexpr int ItemSlots = 3;
}

// Matches each card to the first recipe with the same rarity and idol type, then pairs the
// recipe's items with the player's. A card that lacks items but has a status for each of them
// stays in the list with its flag off.
std::vector<IdolAwakeningView::AwakeningCardInfo> IdolAwakeningView::List(std::span<const CardStatus> cards, std::span<const ItemStatus> items,
                                                                          std::span<const Connection::AwakeningConfig> recipes) {
    std::vector<AwakeningCardInfo> list;
    for (const CardStatus& card : cards) {
        const auto recipe =
            std::ranges::find_if(recipes, [&](auto& recipe) { return recipe.rarity == card.rarity && recipe.idol_type == card.idol_type; });
        if (card.is_awakened || recipe == recipes.end()) continue;
        // The flag starts from the gauge alone; the loop below can only turn it off. With a full
        // gauge, 5 needed and 3 owned, it ends false.
        AwakeningCardInfo info{.CardStatus = card, .EnableAwakeningFlg = card.awakening_gauge >= card.awakening_gauge_max};
        for (const Connection::LessonTicket& need : recipe->required_item_list) {
            const auto item = std::ranges::find(items, need.mst_item_id, &ItemStatus::mst_item_id);
            // Stopping early leaves fewer entries than the recipe has, and the size check below
            // then drops the card. If the second of three items has no status, known is 1, not 3.
            // An item with a status and an amount of 0 passes here and only clears the flag.
            if (item == items.end()) break;
            info.RequireItemInfoList.push_back({need.mst_item_id, need.amount, item->amount});
            info.EnableAwakeningFlg &= item->amount >= need.amount;
        }
        const size_t known = info.RequireItemInfoList.size();
        // The test for more than 0 also leaves out cards whose recipe asks for no items.
        if (known > 0 && known == recipe->required_item_list.size()) list.push_back(std::move(info));
    }
    // Tuples compare from left to right and std::greater puts the larger first: ties on the gauge
    // go to the higher rarity, then level, then the later creation date, then the higher card id.
    // The gauge counts as points, not as a share of its maximum.
    std::ranges::stable_sort(list, std::greater<>(), [](const AwakeningCardInfo& info) {
        const CardStatus& card = info.CardStatus;
        return std::tuple(card.awakening_gauge, card.rarity, card.level, TimeUtility::GetDateTime(card.create_date).Ticks(), card.mst_card_id);
    });
    return list;
}

Routine IdolAwakeningView::OnInitialize() {
    co_await NextFrame();
    FitWidth(*Host()->Find("Body"));
    const auto settings = connection_->GetSettingFromCache();
    auto& [ready, all] = awakeningCardInfoList_;
    // Without cached settings there are no recipes, so both lists stay empty and the tabs show
    // their message for an empty list.
    if (settings) all = List(CardUtility::GetStatusList(), ItemUtility::GetStatusList(), settings->game_setting.awakening_config_list);
    // Copies in order, so the first tab keeps the sorting of List.
    std::ranges::copy_if(all, std::back_inserter(ready), &AwakeningCardInfo::EnableAwakeningFlg);
    // Counts the player's awakened cards too, so this total can be larger than the second tab's
    // list.
    allCardVal_ = int(CardUtility::GetStatusList().size());
    // Has to come after both lists and the total are filled, since it reads them. The -1 stands
    // for no previous tab; OnChangeTab ignores that argument.
    OnChangeTab(Tab->SelectToggleID, -1);
}

Routine IdolAwakeningView::OnUpdateCoroutine() { return PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Awake, {}); }

// The toggle id is used directly as the index into the two lists, so at() throws for an id other
// than 0 or 1.
void IdolAwakeningView::OnChangeTab(int iSelectToggleID, int) {
    const int count = int(awakeningCardInfoList_.at(size_t(iSelectToggleID)).size());
    Scroll->SetScrollItemVal(count);
    Scroll->ResetDisplay();
    Scroll->SetScrollPosition(0);
    NoneMessageText->Host()->Parent()->SetActive(count == 0);
    // The key ends in the tab's index, 0 or 1. The key ending in 2 is the count line below, not a
    // message for a tab.
    NoneMessageText->text = TextOf(Format("idol_awk_lsn_msg_{0}", iSelectToggleID));
    CardValueText->text = TextOf("idol_awk_lsn_msg_2", count, allCardVal_);
}

void IdolAwakeningView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const auto& list = awakeningCardInfoList_.at(size_t(Tab->SelectToggleID));
    // An index past the end of the current tab's list leaves the row as it is.
    if (size_t(iElementIndex) >= list.size()) return;
    const AwakeningCardInfo& info = list[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject);
    // Drops the old handler first, so a row object that is filled again can't start the awakening
    // of the card it showed before. The handler refers to the member list and looks the card up at
    // the tap, so the lists must not be changed while rows are bound to them.
    const auto bind = [&](const Vyxo::VyxoGUI& button) {
        button.VyxoButton->ClearOnClickEvent();
        if (info.EnableAwakeningFlg)
            button.VyxoButton->SetOnClickEvent([this, &list, iElementIndex] { StartRoutine(_AwakeningLesson(list.at(size_t(iElementIndex)))); });
    };
    const auto icon = row.GetGUI("CardIconM").GetComponent<CardIconM>();
    icon->Initialize();
    icon->Option->DisplayParam = CardIconMOption::DisplayParamType::AwakeningPt;
    icon->SetCardParam(CardParam(info.CardStatus, false));
    Vyxo::GetGUI(icon).VyxoButton->ClearOnClickEvent();
    row.GetGUI("Name").SetText(CardUtility::GetName(info.CardStatus));

    for (int i = 0; i < ItemSlots; ++i) {
        const auto slot = row.GetGUI("IconGroup/ItemIcon{0}", i + 1);
        const bool isUsed = i < int(info.RequireItemInfoList.size());
        slot.SetActive(isUsed);
        if (!isUsed) continue;
        const RequireItemInfo& item = info.RequireItemInfoList[size_t(i)];
        // Owned before needed: 1200 owned and 50 needed gives 1,200/50. The color below changes
        // only when the player has too few, not when the amounts are equal.
        slot.GetGUI("PointGroup/Text").SetText("{0:#,0}/{1:#,0}", item.PossessVal, item.UseVal);
        slot.GetGUI("PointGroup/Text").SetFontColor(Vyxo::ToColor(item.PossessVal < item.UseVal ? 0xFF3B6B : 0x43304F));
        ItemUtility::AttachIconSprite(item.ItemID, slot.GetGUI("Image").Image);
        // A tap on an item icon does the same as the row's button; a long press shows the item
        // instead.
        bind(slot);
        slot.VyxoButton->SetOnLongPressEvent([this, id = item.ItemID] { _OnLongPressItem(id); });
    }
    const auto awaken = row.GetGUI("Button");
    awaken.VyxoButton->SetEnable(info.EnableAwakeningFlg);
    bind(awaken);
    awaken.VyxoButton->Refresh();
}

// Keeps the list from scrolling while the item popup is open. Each path out must enable it again:
// at once if no popup opened, otherwise when the popup is destroyed.
void IdolAwakeningView::_OnLongPressItem(int item) {
    Scroll->SetEnable(false);
    const auto content = ItemDetailContent::ShowPopup(item);
    if (!content) return Scroll->SetEnable(true);
    // Captures the scroll reference rather than this, and checks it, because the popup can outlive
    // the list.
    content->Window->OnDestroyCallback = [scroll = Scroll](PopupAnswer) {
        if (scroll) scroll->SetEnable(true);
    };
}

// Takes the card by value, because the routine waits several times and must not depend on the list
// meanwhile. It ends without a change if there is no popup, no Ok or no reply.
Routine IdolAwakeningView::_AwakeningLesson(AwakeningCardInfo card) {
    std::vector<int> items;
    for (const RequireItemInfo& item : card.RequireItemInfoList) items.push_back(item.ItemID);
    const auto content = PopupManager::Instance()->ShowContent<ALConfirmContent>("Idol/AwakeningLesson/ALConfirmContent");
    if (!content) co_return;
    // ALConfirmContent::Initialize reads these fields, so they must be set before it runs. Ids and
    // amounts are paired by index and come from the same list in the same order.
    content->CardStatus = card.CardStatus;
    content->UseItemStatusList = items;
    for (const RequireItemInfo& item : card.RequireItemInfoList) content->AmountList.push_back(item.UseVal);
    if (co_await AnswerTo(content) != PopupAnswer::Ok) co_return;

    // Taken only after the answer, since the popup needs touches. It then covers the request, so a
    // second tap can't send it again, and ends with the routine.
    const TouchLock lock;
    const auto reply = co_await ConnectionManager::Instance()->Request(
        [&](auto& connection) { return connection.AwakeLesson({.card_id = card.CardStatus.card_id}); });
    if (!reply) co_return;
    // Put the awakened card in the cache before the jump, so that screens opened from here on read
    // the new state.
    Connection::Connection::Instance()->UpdateCardListCache(std::span(&reply->after_card, 1));
    JumpView(Ovra::ViewType::IdolAwakeningEffect, IdolAwakeningEffectView::ParamInfo{items, *reply});
}

}  // namespace Lumeth

// Needs the card and both item lists to be filled in. AmountList must be at least as long as
// UseItemStatusList, since it is read at the same index without a check.
void ALConfirmContent::Initialize() {
    ViewPopupContentBase::Initialize();
    std::vector<Image*> parts;
    for (int i = 0; i < 6; ++i) parts.push_back(Vyxo::GetGUI(CardObject, "Parts{0}", i).Image);
    CardUtility::AttachCardSprite(CardStatus.resource_id, CardStatus.is_awakened, true, parts);
    for (size_t i = 0; i < ItemIconImageList.size(); ++i) {
        const bool isUsed = i < UseItemStatusList.size();
        // Hides the parent, so the amount next to an unused icon disappears with it.
        ItemIconImageList[i]->Host()->Parent()->SetActive(isUsed);
        if (!isUsed) continue;
        ItemUtility::AttachIconSprite(UseItemStatusList[i], ItemIconImageList[i]);
        Vyxo::GetGUI(ItemIconImageList[i]->Host()->Parent(), "Count").SetText("{0:#,0}", AmountList[i]);
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::ALConfirmContent, FIELDS(CardObject, ItemIconImageList))
DESCRIBE(Ovra::Lumeth::IdolAwakeningView, FIELDS(Tab, Scroll, NoneMessageText, CardValueText), HANDLERS(OnChangeTab, RefreshElement))
