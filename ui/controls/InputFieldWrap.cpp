#include "ui/controls/InputFieldWrap.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Text.h"
#include "ui/controls/InputUtility.h"

namespace Ovra::Lumeth {

InputField& InputFieldWrap::inputField() {
    if (_inputField) return *_inputField;
    _inputField = Host()->GetOrAdd<InputField>();
    _inputField->textElement = textComponent;
    _inputField->content = contentType;
    _inputField->lines = lineType;
    _inputField->limit = characterLimit;
    _inputField->onChanged.Add(this, [this](std::string typed) { OnTyped(std::move(typed)); });
    return *_inputField;
}

void InputFieldWrap::OnTyped(std::string typed) {
    if (useCheckInputText) typed = InputUtility::CheckInputText(typed);
    if (characterLimit > 0) typed = Strings::Cut(typed, 0, characterLimit);  // cleaned, some signs take more room
    _inputField->SetText(typed);
    onValueChanged(std::move(typed));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::InputFieldWrap, FIELDS(textComponent, characterLimit, contentType, lineType, useCheckInputText, onValueChanged))
