// A popup that remembers on which screen it was opened.
#pragma once
#include "frame/data/ViewType.h"
#include "frame/popups/PopupBase.h"

namespace Ovra {

class FooterPopupBase : public PopupBase {
    COMPONENT(FooterPopupBase, PopupBase)
public:
    ViewType JumpViewType = ViewType::Initialize;

    void Initialize() override;
};

}  // namespace Ovra
