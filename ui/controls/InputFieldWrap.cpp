#include "ui/controls/InputFieldWrap.h"

#include "engine/core/SceneObject.h"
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
    _inputField->clean = [this](const std::string& typed) { return useCheckInputText ? InputUtility::CheckInputText(typed) : typed; };
    _inputField->onChanged.Add(this, [this](std::string typed) { onValueChanged(std::move(typed)); });
    return *_inputField;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::InputFieldWrap, FIELDS(textComponent, characterLimit, contentType, lineType, useCheckInputText, onValueChanged))
