/*
 * Fades between two groups of texts and places each bonus right behind its number.
 */
#include "screens/units/GuestItem.h"

#include "engine/toolkit/Text.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

void GuestItem::StartFade(bool isAppeal) {
    constexpr float FadeTime = 1;
    for (const auto& text : appealTexts) Vyxo::GetGUI(text).AnimFadeTo(isAppeal ? 1 : 0, FadeTime);
    for (const auto& text : statusTexts) Vyxo::GetGUI(text).AnimFadeTo(isAppeal ? 0 : 1, FadeTime);
}

void GuestItem::ShowValue(int which, int value, int correction) {
    const auto number = Vyxo::GetGUI(values.at(size_t(which))), added = Vyxo::GetGUI(corrections.at(size_t(which)));
    auto& home = correctDefaultPositions_.at(size_t(which));
    // The first position is remembered because rows are filled repeatedly. With home at 100,
    // widths of 40 and then 60 give 140 and 160; measured from the moved text, the second would be
    // 200.
    if (!home) home = added.GetPosition();
    number.SetText("{0:#,0}", value);
    added.SetText("(+{0:#,0})", correction);
    added.SetPosition(home->x + number.Text->PreferredWidth(), home->y);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::GuestItem, FIELDS(appealTexts, statusTexts, values, corrections))
