// A kind of ticket on a lesson screen, and the row in which the player says how many to use.
#pragma once
#include "engine/draw/Sprite.h"
#include "ui/core/NestBlueprint.h"
#include "wire/Common.h"

class Image;
class Text;

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra::Lumeth {

struct LessonItemInfo {
    Connection::ItemStatus Status;
    int Rarity = 0;  // 1 to 4
    std::string Name;
    Asset<Sprite> IconImage;
    int BunchedValue = 1;  // how many are used at a time
    int UseVal = 0;
    int MaxUseVal = -1;  // -1: all that the player has

    int Bunches() const { return UseVal / BunchedValue; }
    int Limit() const { return MaxUseVal < 0 ? Status.amount : MaxUseVal; }
};

class LessonItemItem : public NestBlueprintSceneBehaviour {
    COMPONENT(LessonItemItem, NestBlueprintSceneBehaviour)
public:
    using ItemInfo = LessonItemInfo;

    Ref<Image> IconImage;
    Ref<Text> NameText, AmountText, UseValText, BunchedText;
    Ref<Vyxo::CustomGUI::VyxoButton> MinusButton, PlusButton;
    std::function<void()> OnChangeUseValCallback;
    std::string AmountTextKey;

    void SetItemInfo(ItemInfo* iItemInfo);  // iItemInfo must live as long as the row
    void OnClickButton(int iPlusVal);       // adds this number of bunches
    void OnClickNumber();

private:
    void SetUseVal(int value);

    ItemInfo* itemInfo_ = nullptr;
};

}  // namespace Ovra::Lumeth
