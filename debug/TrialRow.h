// Adds a button to a trial's list, by copying the row in its template.
#pragma once
#include <functional>
#include <string>

#include "engine/toolkit/Grid.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

inline void AddTrialRow(const Ref<SceneObject>& row, SceneObject* list, std::string_view text, std::string_view detail,
                        std::function<void()> onClick) {
    const auto gui = Vyxo::GetGUI(Clone(row.Get(), list));
    gui.GO->SetName(std::string(text));
    gui.SetActive(true);
    gui.GetGUI("Text").SetText(text);
    gui.VyxoButton->SetOnClickEvent(std::move(onClick));
    if (detail.empty()) return;
    gui.GetGUI("Detail").SetText(detail);  // lists with details scroll, so their height is set below
    Grid& grid = *list->Get<Grid>();
    grid.cellSize.x = list->place.Rect()->Width() - 2 * grid.padding.left;
    list->place.Rect()->SetSizeDelta({0, float(list->Children().size()) * (grid.cellSize.y + grid.spacing.y)});
}
inline void AddTrialRow(const Ref<SceneObject>& row, SceneObject* list, std::string_view text, std::function<void()> onClick) {
    AddTrialRow(row, list, text, {}, std::move(onClick));
}

}  // namespace Ovra
