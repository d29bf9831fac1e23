// Asks for a unit's name.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

namespace Lumeth {
class InputFieldWrap;
}

class UnitNameEditContent : public ViewPopupContentBase {
    COMPONENT(UnitNameEditContent, ViewPopupContentBase)
public:
    static constexpr size_t LongestName = 20;  // in UTF-16 units, as the server counts

    Ref<Lumeth::InputFieldWrap> NameInputField;
    std::string UnitName;  // at first the present one; then, when it closes with 1, what was entered

    void Initialize() override;
    void OnChangeInputField();
    void OnClickButton(int iButtonID) override;
};

}  // namespace Ovra
