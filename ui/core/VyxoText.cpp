/*
 * Fills the label with texts looked up in the current TextSource; both setters need one, while
 * ShowKey also copes without.
 */
#include "ui/core/VyxoText.h"

#include "engine/core/SceneObject.h"

namespace Ovra {

using Vyxo::TextSource;

void VyxoText::SetText(std::string_view textKey) { text = TextSource::current->GetGUIText(textKey); }

void VyxoText::SetFormatted(std::string_view textKey, std::span<const FormatValue> arguments) {
    text = TextSource::current->GetText(textKey, arguments);
}

void VyxoText::ShowKey() {
    if (TextSource::current) SetText(TextKey);
    else text.clear();
}

// ShowKey is virtual, so derived labels refresh in their own way.
void VyxoText::ShowKeysBelow(SceneObject& object) {
    for (VyxoText* label : object.GetAllBelow<VyxoText>()) label->ShowKey();
}

}  // namespace Ovra

DESCRIBE(Ovra::VyxoText, FIELDS(TextKey, UsebleNormalText))
