#include "ui/controls/VyxoInputFieldTabMovement.h"

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Pointer.h"

namespace Vyxo::Components {

void VyxoInputFieldTabMovement::SetSelectFieldInputIndex(int index) {
    if (!Has(index)) return;
    Pointer::Select(InputFieldList[index]->Host());
    currentSelectIndex_ = index;
}

int VyxoInputFieldTabMovement::GetSelectFieldInputIndex() {
    SceneObject* selected = Pointer::Selected();
    if (currentSelectIndex_ >= 0 && (!Has(currentSelectIndex_) || InputFieldList[currentSelectIndex_]->Host() != selected)) currentSelectIndex_ = -1;
    for (int i = 0; selected && currentSelectIndex_ < 0 && i < int(InputFieldList.size()); ++i)
        if (Has(i) && InputFieldList[i]->Host() == selected) currentSelectIndex_ = i;
    return currentSelectIndex_;
}

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoInputFieldTabMovement, FIELDS(TabInputLoop, InputFieldList))
