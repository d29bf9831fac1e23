// A popup with a template of its own that opens over the main menu and remembers the screen behind it.
#pragma once
#include "frame/data/ViewType.h"
#include "frame/popups/PopupBase.h"

namespace Ovra {

class FooterPopupBase : public PopupBase {
    COMPONENT(FooterPopupBase, PopupBase)
public:
    ViewType JumpViewType = ViewType::Initialize;  // the screen that was there when it opened

    void Initialize() override;
};

}  // namespace Ovra
