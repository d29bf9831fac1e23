// Base of the popups for actions in lounges: they ask, send the request and show the result.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Enums.h"

namespace Ovra {

struct LoungeActionResult {
    bool endTransmission = false;  // the request was sent; false if the player cancelled
    bool Success = false;
    Connection::LoungeUserState endStatus = Connection::LoungeUserState::None;  // the player's, after she applied
};

class LoungeActionContent : public ViewPopupContentBase {
    COMPONENT(LoungeActionContent, ViewPopupContentBase)
public:
    // Called once, after the last popup that follows this one has closed, with the button that closed it.
    using DoneCallback = std::function<void(int id, const LoungeActionResult& result)>;

    void OnClickButton(int iButtonID) override;

protected:
    struct Texts {
        const char *title, *message, *doneTitle, *doneMessage;  // null: the template's texts, or no message at the end
    };

    LoungeActionContent() = default;
    virtual RoutineOf<bool> Send() { co_return false; }  // returns whether it has succeeded
    virtual const Texts& ActionTexts() const = 0;
    void SetCallbacks(HiddenCallback onHidden, DoneCallback onDone);
    void SetPopupText(SceneObject* question);

    std::shared_ptr<LoungeActionResult> result_ = std::make_shared<LoungeActionResult>();  // outlives the popup

private:
    Routine StartApi();
    void OpenMessagePopup();

    HiddenCallback onHidden_;  // these two are passed on to the last popup that follows
    DoneCallback onDone_;
};

}  // namespace Ovra
