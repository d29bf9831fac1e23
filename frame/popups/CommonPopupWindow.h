// The window of almost every popup: a title, tabs, a content and up to three buttons.
#pragma once
#include "engine/core/SceneObject.h"
#include "frame/popups/PopupBase.h"
#include "ui/core/AreaLock.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra {

class PopupContentBase;

enum class PopupHeaderType { Gold, Mini, None };
enum class PopupButtonType { White, Red };
enum class PopupButtonClickSE { None, Decide, Cancel };
ENUM_NAMES(PopupHeaderType)
ENUM_NAMES(PopupButtonType)
ENUM_NAMES(PopupButtonClickSE)

struct PopupButtonInfo {
    RECORD(PopupButtonInfo)
    PopupAnswer ID = PopupAnswer::None;
    PopupButtonType Type = PopupButtonType::White;
    PopupButtonClickSE ClickSE = PopupButtonClickSE::Decide;
    std::string TextKey = "common_popup_btn_close";
    bool Enable = true;
};

struct TabContentInfo {
    RECORD(TabContentInfo)
    std::string TabTextKey;
    Ref<SceneObject> TabContentObject;  // shown while the tab is selected
};

class CommonPopupWindow : public PopupBase {
    COMPONENT(CommonPopupWindow, PopupBase)
public:
    using PopupHeaderType = Ovra::PopupHeaderType;
    using PopupButtonType = Ovra::PopupButtonType;
    using PopupButtonClickSE = Ovra::PopupButtonClickSE;
    using PopupButtonInfo = Ovra::PopupButtonInfo;
    using TabContentInfo = Ovra::TabContentInfo;

    Ref<SceneObject> WindowObject, HeaderObject, FooterObject, ContentObject;
    Ref<PopupContentBase> Content;

    void SetContent(PopupContentBase* iContent);
    void SetTitle(std::string_view iTitle, PopupHeaderType iType);
    void SetButtonInfoList(std::vector<PopupButtonInfo> iButtonInfoList);  // three at most
    Ref<Vyxo::CustomGUI::VyxoButton> GetButton(int iButtonIndex) const;
    Ref<Vyxo::CustomGUI::VyxoButton> GetButton(PopupAnswer answer) const;  // null if no button gives this answer
    void SetButtonEnable(PopupAnswer answer, bool iEnable);
    void SetTabContentInfoList(std::vector<TabContentInfo> iTabContentInfoList, int iInitSelectIndex);  // four at most
    int GetSelectTabIndex() const;
    void Refresh();  // fits the window's size to its content

    bool TakesTouches() const;
    bool IsInFront() const;  // whether it is open, with no other open popup in front of it; otherwise its buttons don't react
    void ClickDefaultBackKey();
    void OnClickButton(int iButtonIndex);
    void OnChangeSelectTab(int iSelectTabID, int iPrevTabID);

    void Initialize() override;
    Routine Appear() override;
    void OnActiveStep() override;
    void Terminate() override;

private:
    void ChangeSelectTab(int id);

    std::vector<PopupButtonInfo> buttonInfoList_;
    std::vector<TabContentInfo> tabContentInfoList_;
};

// Blocks touches and the back key on a popup while the lock exists. Hold it from a click until the player has seen the result.
struct WindowLock : AreaLock {
    explicit WindowLock(const Ref<CommonPopupWindow>& window) : AreaLock(window->WindowObject) {}
};

}  // namespace Ovra
