// Base of the parts that slide in and out sideways: header, footer and view area.
#pragma once
#include <functional>

#include "shell/views/UIBase.h"

namespace Ovra {

class UIDisplayGroupBase : public UIBase {
    COMPONENT(UIDisplayGroupBase, UIBase)
public:
    void Show(float iAnimationTime, bool iReverseFlg) override;
    void Hidden(float iAnimationTime, bool iReverseFlg) override;
    Routine WaitAnimation() override;

protected:
    UIDisplayGroupBase() = default;
    void SlideIn(float time, bool isReversed, std::function<void()> onEnd);
    void SlideOut(float time, bool isReversed, std::function<void()> onEnd);

private:
    void Slide(float from, float to, float time, std::function<void()> onEnd);
};

}  // namespace Ovra
