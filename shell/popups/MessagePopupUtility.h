// Message popups that several screens share.
#pragma once
#include <functional>
#include <string>

#include "frame/popups/PopupBase.h"

namespace Ovra::MessagePopupUtility {

void ShowVoiceDLPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowNgWordPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowDownloadErrorPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowConnectedZelqidPopup();  // the account belongs to an account service, whose page can be opened

// Asks the player to accept the terms, with a button to read them. After a refusal the player can go back to the question or leave.
struct TermsQuestion {
    std::string messageKey, leaveKey;  // the second names the button that leads away
    std::function<void()> onAccept, onLeave;
};
void ShowTermsPopup(TermsQuestion question);

}  // namespace Ovra::MessagePopupUtility
