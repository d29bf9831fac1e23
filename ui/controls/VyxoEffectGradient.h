// Colours an image or text with a gradient, which replaces its colour.
#pragma once
#include "engine/toolkit/Element.h"

namespace Vyxo::Components {

class VyxoEffectGradient : public MeshModifier {
    COMPONENT(VyxoEffectGradient, MeshModifier)
public:
    // Call Rebuild after a change.
    bool VerticalEffect = true;
    Color32 TopColor{255, 255, 255, 255};  // without VerticalEffect, the left colour
    Color32 BottomColor{0, 0, 0, 255};     // without VerticalEffect, the right colour

    void Modify(ElementMesh& mesh) override;
};

}  // namespace Vyxo::Components
