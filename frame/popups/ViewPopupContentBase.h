// Base of contents that set the title, the buttons and the tabs of their window.
#pragma once
#include "frame/popups/CommonPopupWindow.h"
#include "frame/popups/PopupContentBase.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

class ViewPopupContentBase : public PopupContentBase {
    COMPONENT(ViewPopupContentBase, PopupContentBase)
public:
    // Set in the template, or by code before the window opens; later changes need a Refresh.
    PopupHeaderType HeaderType = PopupHeaderType::Gold;
    std::string TitleTextKey;
    std::vector<PopupButtonInfo> ButtonInfoList;
    int SelectTabIndex = 0;
    std::vector<TabContentInfo> TabContentInfoList;

    void Initialize() override;
    void OnChangeContentTab(int iTabIndex) override { SelectTabIndex = iTabIndex; }

    void Refresh();
    void PlaySystemSE(SEType type) { SystemSounds::Play(type); }
    void PlayDecideSE() { PlaySystemSE(SEType::Decide); }
    void PlayCancelSE() { PlaySystemSE(SEType::Cancel); }
};

}  // namespace Ovra
