// The main menu at the bottom of the screen.
#pragma once
#include <array>

#include "shell/views/UIDisplayGroupBase.h"
#include "shell/views/UIFooterButtonGroupBase.h"

namespace Vyxo::Components {
class VyxoGUIAnimationController;
}

namespace Ovra {

class UIFooter : public UIDisplayGroupBase {
    COMPONENT(UIFooter, UIDisplayGroupBase)
public:
    // Initialize stands for a button that opens a group of buttons instead of a screen.
    static constexpr std::array RootButtonViewTypeList{
        ViewType::Home, ViewType::Initialize, ViewType::Initialize, ViewType::SongSelect, ViewType::JobSelect, ViewType::Gasha, ViewType::Navi,
    };

    std::vector<Ref<SceneObject>> RootButtonObjectList;
    Ref<SceneObject> SubButtonSceneObject;                      // holds the groups; its animation "Out" plays after a click in a group
    Ref<SceneObject> SubButtonOpenCancelTouchObject;            // takes the touches beside an open group: they close it
    std::vector<Ref<UIFooterButtonGroupBase>> ButtonGroupList;  // index: the root button; null or missing if the button has no group

    void Reset() override;
    void Refresh();  // updates all buttons for the current screen
    void FadeIn(float iFadeTime) { Fade(1, iFadeTime); }
    void FadeOut(float iFadeTime) { Fade(0, iFadeTime); }
    bool IsShowSubButton() const { return openSubButtonIndex_ != -1; }

    void OnClickButton(int iButtonIndex);
    void OnClickCloseSubButton();

private:
    UIFooterButtonGroupBase* Group(int index) const;
    bool Opens(int button, ViewType type) const;  // whether the button or its group opens this screen
    ViewType MarkedViewType() const;              // the screen whose button is marked
    void Fade(float alpha, float time);
    void ShowShade(bool shows) const;  // the shade behind an open group
    void SetButtonStatus(ViewType iRootViewType, bool iNewUpdate);
    void OpenSubButton(int index);
    void CloseSubButton();
    void OnCloseSubButtonGroup(ViewType iJumpViewType);
    void CancelSubButtonGroupAnimation();

    int openSubButtonIndex_ = -1;
    Ref<Vyxo::Components::VyxoGUIAnimationController> animController_;
};

}  // namespace Ovra
