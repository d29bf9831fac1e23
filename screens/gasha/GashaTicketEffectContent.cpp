/*
 * Opens a popup that closes itself with Cancel, either when ContentUpdate sees a touch go down or
 * when a button answers Cancel. Both ways end in Hidden, so the callbacks given to ShowPopup see
 * the same answer.
 */
#include "screens/gasha/GashaTicketEffectContent.h"

#include "engine/toolkit/Touches.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

Ref<GashaTicketEffectContent> GashaTicketEffectContent::ShowPopup(const Connection::ResultGashaMedal&, HiddenCallback iOnHiddenCallback,
                                                                  DestroyCallback iOnDestroyCallback) {
    return PopupManager::Instance()->ShowContent<GashaTicketEffectContent>(BlueprintPath, std::move(iOnHiddenCallback),
                                                                           std::move(iOnDestroyCallback));
}

void GashaTicketEffectContent::ContentUpdate() {
    if (Touches::IsDown(0)) Hidden(PopupAnswer::Cancel);
}

void GashaTicketEffectContent::OnClickButton(PopupAnswer answer) {
    // Any other answer is ignored and leaves the popup open.
    if (answer == PopupAnswer::Cancel) Hidden(answer);
}

}  // namespace Ovra

DESCRIBE(Ovra::GashaTicketEffectContent)
