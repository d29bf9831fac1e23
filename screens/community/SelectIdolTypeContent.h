// Lets the player choose which card a list shows for each producer.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class SelectIdolTypeContent : public ViewPopupContentBase {
    COMPONENT(SelectIdolTypeContent, ViewPopupContentBase)
public:
    enum class Sort { None = -1, Favarit, All, Princess, Fairy, Angel, Num };  // the favourite card, or the one lent for an idol type

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> goToggle;  // its ids are Sort values
    Sort sortType = Sort::Favarit, resultType = Sort::Favarit;

    static void ShowPopup(Sort present, std::function<void(Sort)> onChosen);  // onChosen isn't called if the player cancels
    void SetSortType(Sort beforeSort) { sortType = resultType = beforeSort; }

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
};

}  // namespace Ovra
