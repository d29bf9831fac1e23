// The footer's buttons for stories, one for each category of the archive.
#pragma once
#include "shell/views/UIFooterButtonGroupBase.h"

namespace Ovra {

class UIFooterCommuButtonGroup : public UIFooterButtonGroupBase {
    COMPONENT(UIFooterCommuButtonGroup, UIFooterButtonGroupBase)
public:
    bool Opens(ViewType type) const override { return type == ViewType::StorySelect; }
    void Refresh(ViewType iRootViewType) override;

protected:
    ViewType Follow(int iButtonIndex) override;
};

}  // namespace Ovra
