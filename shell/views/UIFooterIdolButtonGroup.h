// The group of buttons that the footer's idol button opens: units, lessons, master lessons, awakening, cards.
#pragma once
#include <array>

#include "shell/views/UIFooterButtonGroupBase.h"

namespace Ovra {

class UIFooterIdolButtonGroup : public UIFooterButtonGroupBase {
    COMPONENT(UIFooterIdolButtonGroup, UIFooterButtonGroupBase)
public:
    static constexpr std::array SubButtonViewTypeList{
        ViewType::IdolUnitSetting, ViewType::IdolNormalLessonCardSelect, ViewType::BrevantLessonCardSelect, ViewType::IdolAwakening,
        ViewType::IdolCardList,
    };

    bool Opens(ViewType type) const override;
    void Refresh(ViewType iRootViewType) override;

protected:
    ViewType Follow(int iButtonIndex) override;
};

}  // namespace Ovra
