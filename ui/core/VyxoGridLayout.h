// Fills its area with a grid of equal elements. It doesn't scroll: the number of elements depends on the area's size.
//
//   grid_->RefreshEvent.Add(this, [this](Vyxo::CustomGUI::VyxoGridLayout* grid) { ... grid->GetElement(i) ... });
#pragma once
#include "engine/core/Event.h"
#include "ui/controls/VyxoCustomGUIBase.h"
#include "ui/core/VyxoCloneSceneObjectManager.h"

namespace Vyxo::CustomGUI {

class VyxoGridLayout : public VyxoCustomGUIBase {
    COMPONENT(VyxoGridLayout, VyxoCustomGUIBase)
public:
    Ref<SceneObject> GridElementObject;         // the blueprint
    Ref<SceneObject> ElementLayoutObject;       // its size decides how many elements there are
    AxisType ElementAxis = AxisType::Vertical;  // Horizontal fills row by row
    ElementStartCornerType ElementCorner = ElementStartCornerType::UpperLeft;
    VerticalType VerticalAlignment = VerticalType::Top;
    HorizontalType HorizontalAlignment = HorizontalType::Left;
    Event<Ref<VyxoGridLayout>> RefreshEvent;  // after each layout

    void RefreshElement(bool iForceReset);
    SceneObject* GetElement(int iElementIndex) const;  // null if out of range
    int GetElementVal() const { return mCloneManager.ElementVal(); }
    VyxoCloneSceneObjectManager& GetCloneManager() { return mCloneManager; }

protected:
    void OnInitialize() override { RefreshElement(true); }

private:
    void Layout();

    VyxoCloneSceneObjectManager mCloneManager;
};

}  // namespace Vyxo::CustomGUI
