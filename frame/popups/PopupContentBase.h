// Base of what stands in a common popup window.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra {

class CommonPopupWindow;

class PopupContentBase : public SceneBehaviour {
    COMPONENT(PopupContentBase, SceneBehaviour)
public:
    Ref<CommonPopupWindow> Window;  // that holds it
    int ClickButtonID = 0;          // the last one clicked

    // ---- called by the window, in this order ----

    virtual void Initialize() {}      // not to be seen yet
    virtual void Run() {}             // it has appeared
    virtual void ContentUpdate() {}   // every frame while it is open
    virtual void OnClickButton(int iButtonID);           // of the footer; closes the window
    virtual void OnClickBackKey();                       // clicks the first button
    virtual void OnChangeContentTab(int iTabIndex) {}
    virtual void Terminate() {}       // it has disappeared

    void Hidden(int iID);  // asks to close the window
    void FillOrClose(Routine filling);  // runs what it can't be shown without: when that gives up, the window closes
};

}  // namespace Ovra
