// Base of the lesson screens: the card, the tickets that the player can use, and two buttons.
//
//   class DanceLessonView : public IdolLessonViewBase {
//   protected:
//       void _InitializeLesson() override;                        _AddItem(...) for each kind of ticket; prepares the rows
//       void _RefreshParam() override;                            shows what the chosen tickets would do
//       Routine _StartLesson(std::vector<ItemInfo> used) override;  asks the player, calls the server, opens the next screen
//   };
#pragma once
#include <vector>

#include "screens/cards/CardParam.h"
#include "screens/growth/LessonItemItem.h"
#include "shell/views/ViewBase.h"

namespace Ovra {
class CardIconL;
}

namespace Ovra::Lumeth {

class IdolLessonViewBase : public ViewBase {
    COMPONENT(IdolLessonViewBase, ViewBase)
public:
    Ref<SceneObject> CardIconParent;  // a tap on the card returns to the list of cards
    Ref<Vyxo::CustomGUI::VyxoButton> ClearButton, LessonButton;

    void OnClickLesson();
    void OnClickClear();
    void OnClickViewReturn() override;  // returns to the list of cards, to the page with this card

protected:
    using ItemInfo = LessonItemInfo;

    IdolLessonViewBase() = default;
    Routine OnInitialize() override;
    virtual Ovra::ViewType CardSelect() const = 0;  // where the player chooses the card
    virtual void _InitializeLesson() {}
    virtual void _RefreshParam() {}
    virtual bool _IsEnableLesson() const { return true; }
    virtual Routine _StartLesson(std::vector<ItemInfo> iUseItemList) = 0;

    void _AddItem(int iItemMstID, int iBunchedValue, int iRarity);
    int _GetTotalBunchedValue() const;
    void Refresh();  // to be called after each change of the chosen tickets
    void Bind(LessonItemItem& row, std::string_view amountTextKey);
    void ShowCard();

    Ref<CardIconL> cardIcon_;
    Connection::CardStatus cardStatus_;
    CardParam cardParam_;
    std::vector<ItemInfo> itemInfoList_;

private:
    Routine RunLesson();

    static inline std::string lastCard_;  // resource id; kept for the return from screens that pass no card
};

}  // namespace Ovra::Lumeth
