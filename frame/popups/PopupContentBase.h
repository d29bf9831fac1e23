// Base of the contents of a common popup window.
#pragma once
#include "frame/popups/PopupBase.h"

namespace Ovra {

class CommonPopupWindow;

class PopupContentBase : public SceneBehaviour {
    COMPONENT(PopupContentBase, SceneBehaviour)
public:
    Ref<CommonPopupWindow> Window;
    PopupAnswer ClickButtonID = PopupAnswer::Cancel;  // the last clicked button; only this class's OnClickButton sets it

    // ---- called by the window ----

    virtual void Initialize() {}                     // before the window is visible
    virtual void Run() {}                            // when the window has appeared
    virtual void ContentUpdate() {}                  // in every frame while the window is open, except those that call OnClickBackKey
    virtual void OnClickButton(PopupAnswer answer);  // for a button of the footer; by default calls Hidden
    virtual void OnClickBackKey();                   // see CommonPopupWindow::ClickDefaultBackKey
    virtual void OnChangeContentTab(int iTabIndex) {}
    virtual void Terminate() {}  // when the window has disappeared

    void Hidden(PopupAnswer answer = PopupAnswer::None);  // closes the window, unless its OnHiddenCallback returns false
    void FillOrClose(Routine filling);                    // runs a routine, and closes the window if the routine throws GiveUp
};

}  // namespace Ovra
