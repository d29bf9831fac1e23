// Colours an element from one edge to the other, whatever its own colour.
#pragma once
#include "engine/toolkit/Element.h"

namespace Vyxo::Components {

class VyxoEffectGradient : public MeshModifier {
    COMPONENT(VyxoEffectGradient, MeshModifier)
public:
    // Call Rebuild after a change.
    bool VerticalEffect = true;
    Color32 TopColor{255, 255, 255, 255};  // of a horizontal one the left
    Color32 BottomColor{0, 0, 0, 255};     // the right

    void Modify(ElementMesh& mesh) override;
};

}  // namespace Vyxo::Components
