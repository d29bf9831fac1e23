// Animates one property of an object from one value to another.
#pragma once
#include <algorithm>

#include "ui/core/VyxoGUI.h"

namespace Vyxo::Components {

class VyxoAnimationBase {
public:
    virtual ~VyxoAnimationBase() = default;

    const VyxoGUI* Target = nullptr;
    Vyxo::Easing::VyxoEaseBase Easing;
    float ParamPosition = 0;  // the eased progress, which may leave 0..1

    // Sets the linear progress. Writes nothing if it hasn't changed, so that other code can set the property.
    void ChangePosition(float position) {
        position = std::clamp(position, 0.0f, 1.0f);
        if (position == position_) return;
        position_ = position;
        ParamPosition = Easing.Calculate(position);
        Refresh();
    }
    virtual void Refresh() = 0;  // sets the property; call it after changing BeginParam or EndParam

private:
    float position_ = 0;
};

template <class Value>
class VyxoAnimationTypeBase : public VyxoAnimationBase {
public:
    Value BeginParam{}, EndParam{}, CurrentParam{};

    void Refresh() final {
        if constexpr (std::is_same_v<Value, int>) CurrentParam = int(BeginParam + ParamPosition * float(EndParam - BeginParam));
        else if constexpr (std::is_same_v<Value, ::Color>) CurrentParam = BeginParam + (EndParam + BeginParam * -1) * ParamPosition;
        else CurrentParam = BeginParam + (EndParam - BeginParam) * ParamPosition;
        ChangeParameter();
    }

protected:
    virtual void ChangeParameter() = 0;
};

// Defines VyxoAnimationMoveX and so on.
#define ANIMATION(Kind, Value, Property)                                            \
    class VyxoAnimation##Kind final : public VyxoAnimationTypeBase<Value> {         \
    public:                                                                         \
        static Value Read(const VyxoGUI& target) { return target.Get##Property(); } \
                                                                                    \
    private:                                                                        \
        void ChangeParameter() override { Target->Set##Property(CurrentParam); }    \
    };
VYXO_ANIMATION_KINDS(ANIMATION)
#undef ANIMATION
using VyxoAnimationSizeWidth = VyxoAnimationWidth;
using VyxoAnimationSizeHeight = VyxoAnimationHeight;

}  // namespace Vyxo::Components
