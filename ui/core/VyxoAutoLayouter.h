// Stacks the active children of its object in a column or row, and sets the object's length to their total length.
#pragma once
#include "engine/toolkit/LayoutGroup.h"
#include "ui/core/VyxoEngineSceneObjectUtility.h"

namespace Vyxo::Components {

class VyxoAutoLayouter : public LayoutGroup {
    COMPONENT(VyxoAutoLayouter, LayoutGroup)
public:
    Vyxo::AxisType AxisType = Vyxo::AxisType::Vertical;
    bool FlipFlg = false;  // stacks from the bottom upwards, or from the right to the left
    float Spacing = 0, HeaderMargin = 0, FooterMargin = 0;

    void Refresh();  // lays out this object, then those above it; also called every frame

    void OnStep() override { Refresh(); }
    void PlaceDown() override { Layout(); }

private:
    void Layout();
};

// Marks a child that keeps its own place.
class VyxoAutoLayouterIgnoreElement : public SceneBehaviour {
    COMPONENT(VyxoAutoLayouterIgnoreElement, SceneBehaviour)
};

}  // namespace Vyxo::Components
