// Lets the player choose one of up to four options.
#pragma once
#include <span>

#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class SimpleToggleGroupContent : public ViewPopupContentBase {
    COMPONENT(SimpleToggleGroupContent, ViewPopupContentBase)
public:
    static constexpr int toggleMax = 4;

    // The callbacks read the choice with GetSelectToggleId. Null if the popup can't be opened. Raises an error without a PopupManager.
    static Ref<SimpleToggleGroupContent> ShowPopup(std::string_view iTitleKey, std::string_view iSubTitleKey,
                                                   std::span<const std::string> iToggleNameKey, std::vector<PopupButtonInfo> iButtonInfoList = {},
                                                   int iSelectToggleId = 0, HiddenCallback iOnHiddenCallback = {},
                                                   DestroyCallback iOnDestroyCallback = {});

    int GetSelectToggleId() const { return selectToggleId_; }
    void OnChangeToggle(int iSelectToggleId, int iPrevToggleId);

private:
    int selectToggleId_ = 0;
};

}  // namespace Ovra
