// One button in a CommonPopupParam.
#pragma once
#include "frame/popups/PopupBase.h"

namespace Ovra {

struct DisplayButtonInfo {
    std::string Text;  // a text key
    PopupAnswer ButtonID = PopupAnswer::Cancel;
    bool Enable = true;
};

}  // namespace Ovra
