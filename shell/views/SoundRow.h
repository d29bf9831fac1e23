// A sound's row in the settings: a volume, a slider and a button that mutes it.
#pragma once
#include "ui/controls/VyxoToggle.h"
#include "ui/core/Extensions.h"

namespace Ovra {

// Greys the row out while it is mute. on, off: paths of the icons to colour.
inline void ShowMute(const Vyxo::VyxoGUI& row, std::string_view on, std::string_view off) {
    const Color grey = Vyxo::ToColor(0xA0A0A0), dark = Vyxo::ToColor(0x282828);
    const bool isOn = row.GetGUI("MuteButton").VyxoToggle->IsOn;
    row.GetGUI("Volume").SetFontColor(isOn ? dark : grey);
    row.GetGUI("Slider/Track/Fill").SetActive(isOn);
    row.GetGUI("Slider/Track/Handle").SetImageColor({1, 1, 1, isOn ? 1 : 0.5f});
    for (const std::string_view icon : {on, off}) row.GetGUI(icon).SetImageColor(isOn ? dark : grey);
}

}  // namespace Ovra
