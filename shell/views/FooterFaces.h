// A button of the footer has two faces, "InActive" and "Active", each a button of its own: one of them is shown.
#pragma once
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::FooterFaces {

inline void SetClick(SceneObject* button, const std::function<void()>& onClick) {
    for (const char* face : {"InActive", "Active"}) Vyxo::GetGUI(button, face).VyxoButton->SetOnClickEvent(onClick);
}

inline void Show(SceneObject* button, bool isSelected, bool isEnabled) {
    Vyxo::GetGUI(button, "InActive").SetActive(!isSelected);
    Vyxo::GetGUI(button, "Active").SetActive(isSelected);
    const auto face = Vyxo::GetGUI(button, isSelected ? "Active" : "InActive").VyxoButton;
    face->SetEnable(isEnabled);
    face->Refresh();
}

}  // namespace Ovra::FooterFaces
