// Two arrows that turn pages, and the number of the present page.
#pragma once
#include "engine/core/Event.h"
#include "ui/core/VyxoGUI.h"

namespace Ovra {

class CommonSelectDisplay : public SceneBehaviour {
    COMPONENT(CommonSelectDisplay, SceneBehaviour)
public:
    int SelectPageIndex = 0, PageValue = 1;  // call Refresh after a change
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
