/*
 * Prepares a lesson screen for one card and keeps its buttons in step with the chosen tickets.
 * OnInitialize finds the card, lets the derived class add tickets, loads their icons and then
 * refreshes. Later changes of the tickets go through Refresh, which updates the preview before the
 * buttons. The lesson button hands copies of the chosen tickets to the derived class's
 * _StartLesson.
 */
#include "screens/growth/IdolLessonViewBase.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/ItemUtility.h"
#include "screens/cards/CardIconL.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"

namespace Ovra::Lumeth {

Routine IdolLessonViewBase::OnInitialize() {
    co_await NextFrame();
    FitWidth(*Host()->Find("Body"));
    // Without an id from the previous screen, the last one is used again. It is static, so the
    // lesson screens share it.
    if (const auto* id = Given<std::string>()) lastCard_ = *id;
    const auto* card = CardUtility::GetStatusFromResourceID(lastCard_);
    if (!card) {  // the player doesn't have this card: the list of cards opens in place of this screen
        const auto views = ViewManager::Instance();
        views->ClearViewStack(CardSelect());
        JumpView(CardSelect());
        views->ClearViewStack(ViewType);
        co_return;
    }
    cardStatus_ = *card;
    cardIcon_ = Vyxo::GetGUI(CardIconParent, "CardIconL").GetComponent<CardIconL>();
    cardIcon_->Initialize();
    cardIcon_->Option->Awakening = true;
    Vyxo::GetGUI(cardIcon_).VyxoButton->SetOnClickEvent([this] {
        PlaySystemSE(SEType::Cancel);
        OnClickViewReturn();
    });
    cardParam_ = CardParam(cardStatus_, false);
    // Runs after the card, icon and parameters are set, so the derived class can use them, and
    // before the icons load, because it decides which tickets are listed.
    _InitializeLesson();
    std::vector<int> items;
    for (const ItemInfo& item : itemInfoList_) items.push_back(item.Status.mst_item_id);
    co_await ItemUtility::LoadIconSprite(items);
    // The sprite data is read without a check, so the load above has to finish first.
    for (ItemInfo& item : itemInfoList_) item.IconImage = ItemUtility::GetIconSpriteData(item.Status.mst_item_id)->sprite;
    Refresh();
}

void IdolLessonViewBase::OnClickViewReturn() { ReturnView(cardStatus_.resource_id); }

void IdolLessonViewBase::ShowCard() { cardIcon_->SetCardParam(cardParam_); }

// ---- tickets ----

void IdolLessonViewBase::_AddItem(int iItemMstID, int iBunchedValue, int iRarity) {
    // A ticket for which the player has no status gets no entry.
    const auto* item = ItemUtility::GetStatus(iItemMstID);
    // A bunch size below 1 is raised to 1.
    if (item) itemInfoList_.push_back({*item, iRarity, ItemUtility::GetName(iItemMstID), nullptr, std::max(iBunchedValue, 1)});
}

int IdolLessonViewBase::_GetTotalBunchedValue() const {
    int sum = 0;
    for (const ItemInfo& item : itemInfoList_) sum += item.Bunches();
    return sum;
}

// The callback holds this, so the row must not call it after the screen is gone.
void IdolLessonViewBase::Bind(LessonItemItem& row, std::string_view amountTextKey) {
    row.AmountTextKey = amountTextKey;
    row.OnChangeUseValCallback = [this] { Refresh(); };
}

// The preview comes first, so _IsEnableLesson can rely on what _RefreshParam worked out. The
// lesson button needs both a chosen ticket and the derived class's consent.
void IdolLessonViewBase::Refresh() {
    _RefreshParam();
    const bool isChosen = std::ranges::any_of(itemInfoList_, [](const ItemInfo& item) { return item.UseVal > 0; });
    ClearButton->SetEnable(isChosen);
    LessonButton->SetEnable(isChosen && _IsEnableLesson());
    ClearButton->Refresh();
    LessonButton->Refresh();
}

void IdolLessonViewBase::OnClickClear() {
    for (ItemInfo& item : itemInfoList_) item.UseVal = 0;
    Refresh();
}

void IdolLessonViewBase::OnClickLesson() { StartRoutine(RunLesson()); }
// Copies the chosen tickets, so the derived class can keep them while it waits. Touches stay
// locked until _StartLesson is done.
Routine IdolLessonViewBase::RunLesson() {
    std::vector<ItemInfo> used;
    std::ranges::copy_if(itemInfoList_, std::back_inserter(used), [](const ItemInfo& item) { return item.UseVal > 0; });
    if (used.empty()) co_return;
    const TouchLock lock;
    co_await _StartLesson(std::move(used));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolLessonViewBase, FIELDS(CardIconParent, ClearButton, LessonButton), HANDLERS(OnClickLesson, OnClickClear))
