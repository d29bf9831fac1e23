// One button in a CommonPopupParam.
#pragma once
#include <string>

namespace Ovra {

struct DisplayButtonInfo {
    std::string Text;  // a text key
    int ButtonID = 0;
    bool Enable = true;
};

}  // namespace Ovra
