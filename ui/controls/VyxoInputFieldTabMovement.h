// An ordered list of input fields that knows which one is being edited.
#pragma once
#include "engine/toolkit/InputField.h"

namespace Vyxo::Components {

class VyxoInputFieldTabMovement : public SceneBehaviour {
    COMPONENT(VyxoInputFieldTabMovement, SceneBehaviour)
public:
    bool TabInputLoop = true;
    std::vector<Ref<InputField>> InputFieldList;

    void SetSelectFieldInputIndex(int index);
    int GetSelectFieldInputIndex();  // -1 if none of them is selected
    void SetInputFieldText(int index, std::string text) { InputFieldList.at(index)->SetText(std::move(text)); }
    std::string GetInputFieldText(int index) const { return InputFieldList.at(index)->Text(); }

private:
    bool Has(int index) const { return index >= 0 && index < int(InputFieldList.size()) && InputFieldList[index]; }

    int currentSelectIndex_ = -1;
};

}  // namespace Vyxo::Components
