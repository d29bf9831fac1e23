// Base of the popups for actions in lounges: the player confirms the action, the server executes it, and a message tells the outcome.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Enums.h"

namespace Ovra {

struct LoungeActionResult {
    bool endTransmission = false;  // the request was sent; false if the player cancelled
    bool Success = false;
    Connection::LoungeUserState endStatus = Connection::LoungeUserState::None;  // the player's new state after a request to join
};

class LoungeActionContent : public ViewPopupContentBase {
    COMPONENT(LoungeActionContent, ViewPopupContentBase)
protected:
    struct Texts {
        const char *title, *message, *doneTitle, *doneMessage;  // null title: the template's texts; null doneTitle: no message afterwards
    };

    LoungeActionContent() = default;
    // Returns when all popups have closed. If a change of screens closes them, the routines that wait for the result end.
    static RoutineOf<LoungeActionResult> Run(Ref<LoungeActionContent> question);
    virtual const Texts& ActionTexts() const = 0;
    virtual RoutineOf<LoungeActionResult> Send() = 0;
    void SetPopupText(SceneObject* question);
};

}  // namespace Ovra
