/*
 * Hands the popup's button clicks to the NameInput on the same scene object, which decides when
 * the popup closes.
 */
#include "screens/community/NameInputContent.h"

#include "frame/popups/PopupManager.h"
#include "screens/community/NameInput.h"

namespace Ovra::Lumeth {

Ref<NameInputContent> NameInputContent::ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    return PopupManager::Instance()->ShowContent<NameInputContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

void NameInputContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // Ok stays disabled until NameInput::OnEndEdit finds text in the field.
    Window->SetButtonEnable(PopupAnswer::Ok, false);
}

void NameInputContent::OnClickButton(PopupAnswer) {
    if (const auto input = Host()->Get<NameInput>()) input->OnDecied();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::NameInputContent)
