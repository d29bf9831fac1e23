// Popup contents without code of their own. No template uses them.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class TestContent : public ViewPopupContentBase {
    COMPONENT(TestContent, ViewPopupContentBase)
public:
    int ABC = 0;
};

namespace Lumeth {
class LPDetailContent : public ViewPopupContentBase {
    COMPONENT(LPDetailContent, ViewPopupContentBase)
};
}  // namespace Lumeth

}  // namespace Ovra
