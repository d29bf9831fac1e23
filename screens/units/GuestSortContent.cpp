/*
 * Edits two sort choices in a popup and remembers what they were when it opened. ShowPopup stores
 * the caller's choices in the new content, Initialize copies them as the baseline and shows them
 * on the toggles, and each toggle handler overwrites one choice. IsChanged then compares the
 * choices with that baseline.
 */
#include "screens/units/GuestSortContent.h"

#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<GuestSortContent> GuestSortContent::ShowPopup(TypeSort iTypeSort, ParamterSort iParameterSort, HiddenCallback iOnHiddenCallback,
                                                  DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<GuestSortContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->typeSort_ = iTypeSort;
    content->parameterSort_ = iParameterSort;
    return content;
}

void GuestSortContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // Needs the values that ShowPopup stores after ShowContent returns. Copied any earlier, the
    // defaults would become the baseline.
    prevTypeSort_ = typeSort_;
    prevParameterSort_ = parameterSort_;
    Vyxo::GetGUI(this, "Type/ToggleGroup").VyxoToggleGroup->Select(int(typeSort_));
    Vyxo::GetGUI(this, "Paramter/ToggleGroup").VyxoToggleGroup->Select(int(parameterSort_));
}

void GuestSortContent::OnChangeTypeToggle(int iSelectToggleID, int) {
    PlayDecideSE();
    typeSort_ = TypeSort(iSelectToggleID);
}
void GuestSortContent::OnChangeParamaterToggle(int iSelectToggleID, int) {
    PlayDecideSE();
    parameterSort_ = ParamterSort(iSelectToggleID);
}

}  // namespace Ovra

DESCRIBE(Ovra::GuestSortContent, HANDLERS(OnChangeTypeToggle, OnChangeParamaterToggle))
