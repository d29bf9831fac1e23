// Sets up the input field of its object. The field cuts typed text to characterLimit and, with useCheckInputText, also cleans it.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/InputField.h"

namespace Ovra::Lumeth {

class InputFieldWrap : public SceneBehaviour {
    COMPONENT(InputFieldWrap, SceneBehaviour)
public:
    Ref<Text> textComponent;
    int characterLimit = 0;  // 0 for none
    InputContent contentType = InputContent::Standard;
    InputLines lineType = InputLines::Single;
    bool useCheckInputText = true;
    Event<std::string> onValueChanged;  // the cleaned text, after each change by the player

    InputField& inputField();
    const std::string& text() { return inputField().Text(); }
    void SetText(std::string text) { inputField().SetText(std::move(text)); }

    void OnWake() override { inputField(); }

private:
    Ref<InputField> inputField_;
};

}  // namespace Ovra::Lumeth
