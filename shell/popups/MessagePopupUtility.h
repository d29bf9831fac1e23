// Messages that several screens show alike.
#pragma once
#include "frame/popups/PopupBase.h"

namespace Ovra::MessagePopupUtility {

void ShowVoiceDLPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowNgWordPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowDownloadErrorPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
void ShowConnectedZelqidPopup();  // the account belongs to an account service, whose page can be opened

}  // namespace Ovra::MessagePopupUtility
