#include "ui/core/VyxoText.h"

namespace Ovra {

using Vyxo::TextSource;

void VyxoText::SetText(std::string_view textKey) { text = TextSource::current->GetGUIText(textKey); }

void VyxoText::SetFormatted(std::string_view textKey, std::span<const FormatValue> arguments) {
    text = TextSource::current->GetText(textKey, arguments);
}

void VyxoText::OnStart() {
    if (UsebleNormalText) return;
    if (TextSource::current) SetText(TextKey);
    else text.clear();
}

}  // namespace Ovra

DESCRIBE(Ovra::VyxoText, FIELDS(TextKey, UsebleNormalText))
