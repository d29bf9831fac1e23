// Lets the player pick one text out of a list.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class ItemPickerContent : public ViewPopupContentBase {
    COMPONENT(ItemPickerContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;
    int SelectIndex = 0;
    std::vector<std::string> TextList;

    // The callback is called once, with the chosen index, or with -1 if the player cancels.
    static Ref<ItemPickerContent> Show(std::vector<std::string> iTextList, int iSelectIndex, std::function<void(int)> iFinishCallback);

    void Initialize() override;
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
};

}  // namespace Ovra
