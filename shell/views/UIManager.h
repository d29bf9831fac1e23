// The screen frame around the views: background, header, footer, view area, filter and loading screen. It also locks touch
// input.
#pragma once
#include "shell/views/UIFilter.h"
#include "shell/views/UINowLoading.h"
#include "shell/views/UIView.h"
#include "ui/core/TouchGate.h"

namespace Ovra {

class UIFooter;
class UIHeader;

class UIManager : public Vyxo::SceneBehaviourSingleton<UIManager, TouchGate> {
    COMPONENT(UIManager, TouchGate)
public:
    Ref<SceneObject> BackgroundObject;
    Ref<UIHeader> Header;
    Ref<UIFooter> Footer;
    Ref<UIView> View;
    Ref<UIFilter> Filter;
    Ref<UINowLoading> NowLoading;  // made by Initialize

    void Initialize();

    Routine WaitUIAnim();
    bool IsAnimUI() const;

    void SetBackgroundActive(bool iActiveFlg);
    void OnClickBackButton();  // called by the header's back button and the back key

    void OnStep() override;
};

}  // namespace Ovra
