#include "ui/controls/VyxoInputFieldTabMovement.h"

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Pointer.h"

namespace Vyxo::Components {

void VyxoInputFieldTabMovement::SetSelectFieldInputIndex(int index) {
    if (!Has(index)) return;
    Pointer::Select(InputFieldList[index]->Host());
    mCurrentSelectIndex = index;
}

int VyxoInputFieldTabMovement::GetSelectFieldInputIndex() {
    SceneObject* selected = Pointer::Selected();
    if (mCurrentSelectIndex >= 0 && (!Has(mCurrentSelectIndex) || InputFieldList[mCurrentSelectIndex]->Host() != selected))
        mCurrentSelectIndex = -1;
    for (int i = 0; selected && mCurrentSelectIndex < 0 && i < int(InputFieldList.size()); ++i)
        if (Has(i) && InputFieldList[i]->Host() == selected) mCurrentSelectIndex = i;
    return mCurrentSelectIndex;
}

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoInputFieldTabMovement, FIELDS(TabInputLoop, InputFieldList))
