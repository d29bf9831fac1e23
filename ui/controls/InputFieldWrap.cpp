/*
 * Creates and sets up the input field on first use, so it doesn't matter whether OnWake or a
 * caller comes first.
 */
#include "ui/controls/InputFieldWrap.h"

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Text.h"
#include "ui/controls/InputUtility.h"

namespace Ovra::Lumeth {

InputField& InputFieldWrap::inputField() {
    if (inputField_) return *inputField_;
    inputField_ = Host()->GetOrAdd<InputField>();
    inputField_->textElement = textComponent;
    // These settings are copied once, so later changes to them don't reach the field.
    // useCheckInputText is read at each cleaning instead.
    inputField_->content = contentType;
    inputField_->lines = lineType;
    inputField_->limit = characterLimit;
    inputField_->clean = [this](const std::string& typed) { return useCheckInputText ? InputUtility::CheckInputText(typed) : typed; };
    inputField_->onChanged.Add(this, [this](std::string typed) { onValueChanged(std::move(typed)); });
    return *inputField_;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::InputFieldWrap, FIELDS(textComponent, characterLimit, contentType, lineType, useCheckInputText, onValueChanged))
