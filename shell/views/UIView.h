// The area that holds the current view.
#pragma once
#include "shell/views/UIDisplayGroupBase.h"

namespace Ovra {

class UIView : public UIDisplayGroupBase {
    COMPONENT(UIView, UIDisplayGroupBase)
public:
    void Show(float iAnimationTime, bool iReverseFlg) override;
    void Hidden(float iAnimationTime, bool iReverseFlg) override;
    void Reset() override;
};

}  // namespace Ovra
