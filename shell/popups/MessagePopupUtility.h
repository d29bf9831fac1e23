// Message popups that several screens share.
#pragma once
#include <functional>
#include <string>

#include "frame/popups/PopupBase.h"

namespace Ovra::MessagePopupUtility {

void ShowNgWordPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowDownloadErrorPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowConnectedZelqidPopup();  // tells that the account is linked to an account service, and can open the service's page

// Asks the player to accept the terms, with a button to read them. After a refusal the player can go back to the question or leave.
struct TermsQuestion {
    std::string messageKey, leaveKey;  // text keys of the question and of the button that leaves
    std::function<void()> onAccept, onLeave;
};
void ShowTermsPopup(TermsQuestion question);

}  // namespace Ovra::MessagePopupUtility
