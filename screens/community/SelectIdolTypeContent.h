// Asks which of their cards a list of producers shows.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class SelectIdolTypeContent : public ViewPopupContentBase {
    COMPONENT(SelectIdolTypeContent, ViewPopupContentBase)
public:
    enum class Sort { None = -1, Favarit, All, Princess, Fairy, Angel, Num };  // the favourite, or that lent for songs of a type

    Ref<Vyxo::CustomGUI::VyxoToggleGroup> goToggle;  // its ids are the sorts
    Sort sortType = Sort::Favarit, resultType = Sort::Favarit;

    static void ShowPopup(Sort present, std::function<void(Sort)> onChosen);  // not when it is cancelled
    void SetSortType(Sort beforeSort) { sortType = resultType = beforeSort; }

    void Initialize() override;
    void OnClickButton(int iButtonID) override;
};

}  // namespace Ovra
