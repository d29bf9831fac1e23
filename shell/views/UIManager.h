// The screen frame around the views: background, header, footer, view area, filter and loading screen. It also locks touch
// input.
#pragma once
#include "engine/toolkit/Image.h"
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
    Ref<Image> Place, LastPlace;  // the room behind the menus, and the one that it replaces
    Ref<UIHeader> Header;
    Ref<UIFooter> Footer;
    Ref<UIView> View;
    Ref<UIFilter> Filter;
    Ref<UINowLoading> NowLoading;  // made by Initialize

    void Initialize();

    Routine WaitUIAnim();
    bool IsAnimUI() const;

    void SetBackgroundActive(bool iActiveFlg);
    void SetPlace(const std::string& name, bool isClear);  // see ViewBase
    static Asset<Sprite> PictureOf(const std::string& place, bool isClear = true);
    void OnClickBackButton();  // called by the header's back button and the back key

    void OnStep() override;

private:
    std::string place_ = "lounge";
};

}  // namespace Ovra
