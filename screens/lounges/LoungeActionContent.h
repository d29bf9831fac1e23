// Base of the popups that ask before something is done in a lounge, do it and tell how it went.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Enums.h"

namespace Ovra {

struct LoungeActionResult {
    bool endTransmission = false;  // the server has been asked; not when the player thought better of it
    bool Success = false;
    Connection::LoungeUserState endStatus = Connection::LoungeUserState::None;  // the player's, after she applied
};

class LoungeActionContent : public ViewPopupContentBase {
    COMPONENT(LoungeActionContent, ViewPopupContentBase)
public:
    // Called once, when the last popup that follows from this one has gone, with the button that closed it.
    using DoneCallback = std::function<void(int id, const LoungeActionResult& result)>;

    void OnClickButton(int iButtonID) override;

protected:
    struct Texts {
        const char *title, *message, *doneTitle, *doneMessage;  // none: those of the template, or nothing is told
    };

    LoungeActionContent() = default;
    virtual RoutineOf<bool> Send() { co_return false; }  // whether it is done
    virtual const Texts& ActionTexts() const = 0;
    void SetCallbacks(HiddenCallback onHidden, DoneCallback onDone);
    void SetPopupText(SceneObject* question);

    std::shared_ptr<LoungeActionResult> result_ = std::make_shared<LoungeActionResult>();  // outlives the popup

private:
    Routine StartApi();
    void OpenMessagePopup();

    HiddenCallback onHidden_;  // these two belong to the last popup that follows
    DoneCallback onDone_;
};

}  // namespace Ovra
