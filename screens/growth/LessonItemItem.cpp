/*
 * Shows one kind of ticket and lets the player set the amount by buttons or from a list of
 * numbers. The row edits the caller's item info in place, so SetItemInfo must come before any
 * click. Both ways of choosing end in SetUseVal, which stores the amount before it tells the
 * listener.
 */
#include "screens/growth/LessonItemItem.h"

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/cards/ItemPickerContent.h"
#include "ui/controls/VyxoButton.h"

namespace Ovra::Lumeth {

void LessonItemItem::SetItemInfo(ItemInfo* iItemInfo) {
    itemInfo_ = iItemInfo;
    const ItemInfo& info = *iItemInfo;
    IconImage->sprite = info.IconImage;
    NameText->text = info.Name;
    AmountText->text = TextOf(AmountTextKey, info.Status.amount);
    BunchedText->text = info.BunchedValue > 1 ? Format("× {0}", info.BunchedValue) : "";
    UseValText->text = std::to_string(info.UseVal);
    MinusButton->SetEnable(info.UseVal > 0);
    // A whole further bunch must fit: with 20 used, bunches of 10 and a limit of 25, plus is off.
    PlusButton->SetEnable(info.UseVal + info.BunchedValue <= info.Limit());
    MinusButton->Refresh();
    PlusButton->Refresh();
}

void LessonItemItem::OnClickButton(int iPlusVal) {
    const int value = itemInfo_->UseVal + iPlusVal * itemInfo_->BunchedValue;
    if (value >= 0 && value <= itemInfo_->Limit()) SetUseVal(value);
}

void LessonItemItem::OnClickNumber() {
    std::vector<std::string> numbers;
    // Bunches of 10 and a limit of 25 list 0, 10 and 20. BunchedValue must be above 0, or the loop
    // never ends.
    for (int value = 0; value == 0 || value <= itemInfo_->Limit(); value += itemInfo_->BunchedValue) numbers.push_back(std::to_string(value));
    ItemPickerContent::Show(std::move(numbers), itemInfo_->Bunches(), [self = Ref(this)](int chosen) {
        // The answer is a position in the list, so 2 means 20 here; a negative one changes
        // nothing, and the row may be gone by then.
        if (self && chosen >= 0) self->SetUseVal(chosen * self->itemInfo_->BunchedValue);
    });
}

void LessonItemItem::SetUseVal(int value) {
    itemInfo_->UseVal = value;
    UseValText->text = std::to_string(value);
    if (const auto tell = OnChangeUseValCallback) tell();  // a copy, since the call may replace the callback
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LessonItemItem,
         FIELDS(IconImage, NameText, AmountText, UseValText, BunchedText, MinusButton, PlusButton), HANDLERS(OnClickButton, OnClickNumber))
