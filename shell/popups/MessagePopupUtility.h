// Messages that several screens show alike.
#pragma once
#include <functional>
#include <string>

#include "frame/popups/PopupBase.h"

namespace Ovra::MessagePopupUtility {

void ShowVoiceDLPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowNgWordPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowDownloadErrorPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowConnectedZelqidPopup();  // the account belongs to an account service, whose page can be opened

// The terms, which can be read from there. Who refuses chooses between going back to them and leaving.
struct TermsQuestion {
    std::string messageKey, leaveKey;  // the second names the button that leads away
    std::function<void()> onAccept, onLeave;
};
void ShowTermsPopup(TermsQuestion question);

}  // namespace Ovra::MessagePopupUtility
