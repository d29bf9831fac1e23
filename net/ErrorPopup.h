// Message popups that a routine waits for.
#pragma once
#include <memory>

#include "engine/core/Routine.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

// Ends when the popup has gone; at once, without any callback, when none can be opened.
Routine ShowMessagePopupWaitDestroy(MessagePopupParam iParam, HiddenCallback iOnHiddenCallback = {},
                                    DestroyCallback iOnDestroyCallback = {});

struct ErrorButton {
    enum Id { Close = 0, Title = 100, Retry = 200 };
};
// Tells of an error and waits for the choice; it stays as it is when no popup can be opened. The way to the title begins here,
// so that the button leads there also when the one who waits has ended meanwhile.
Routine AskAfterError(std::string message, std::vector<PopupButtonInfo> buttons, std::shared_ptr<int> choice);

// A small popup with the title of all errors.
MessagePopupParam ErrorPopupParam(std::string message, std::vector<PopupButtonInfo> buttons);

}  // namespace Ovra
