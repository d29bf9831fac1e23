// Base of the popups for actions in lounges: they ask, send the request and show the result.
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
public:
    // Called once, when this popup and the message after it have closed. `answer`: the button that closed the last of them.
    using DoneCallback = std::function<void(PopupAnswer answer, const LoungeActionResult& result)>;

    void OnClickButton(PopupAnswer answer) override;

protected:
    struct Texts {
        const char *title, *message, *doneTitle, *doneMessage;  // null title: the template's texts; null doneTitle: no message afterwards
    };

    LoungeActionContent() = default;
    virtual RoutineOf<bool> Send() { co_return false; }  // sends the request; returns whether it has succeeded
    virtual const Texts& ActionTexts() const = 0;
    void SetCallbacks(HiddenCallback onHidden, DoneCallback onDone);
    void SetPopupText(SceneObject* question);

    std::shared_ptr<LoungeActionResult> result_ = std::make_shared<LoungeActionResult>();  // outlives the popup

private:
    Routine StartApi();
};

}  // namespace Ovra
