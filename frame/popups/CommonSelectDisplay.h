// Turns pages with two arrows and tells which one is shown.
#pragma once
#include "engine/core/Event.h"
#include "ui/core/VyxoGUI.h"

namespace Ovra {

class CommonSelectDisplay : public SceneBehaviour {
    COMPONENT(CommonSelectDisplay, SceneBehaviour)
public:
    int SelectPageIndex = 0, PageValue = 1;  // shown with the next Refresh
    bool DisplayIndexFlg = true;
    Event<int> OnChangePageCallback;

    void Initialize();
    void Refresh();
    void OnClickMove(bool iNextButton);

private:
    Vyxo::VyxoGUI arrowGUIList_[2];  // left and right
    Vyxo::VyxoGUI pageText_;
};

}  // namespace Ovra
