#include "screens/lounges/LoungeActionContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void LoungeActionContent::SetCallbacks(HiddenCallback onHidden, DoneCallback onDone) {
    onHidden_ = std::move(onHidden);
    onDone_ = std::move(onDone);
    Window->OnHiddenCallback = onHidden_;
    Window->OnDestroyCallback = [onDone = onDone_, result = result_](PopupAnswer answer) {
        if (onDone) onDone(answer, *result);
    };
}

void LoungeActionContent::SetPopupText(SceneObject* question) {
    const Texts& texts = ActionTexts();
    if (!texts.title) return;
    TitleTextKey = texts.title;
    Vyxo::GetGUI(question).SetText(TextOf(texts.message));
}

void LoungeActionContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Ok) StartRoutine(StartApi());
    else if (answer == PopupAnswer::Cancel) Hidden(answer);
}

Routine LoungeActionContent::StartApi() {
    const WindowLock lock(Window);
    result_->Success = co_await Send();
    result_->endTransmission = true;
    if (result_->Success && result_->endStatus != Connection::LoungeUserState::Accepted && ActionTexts().doneTitle) OpenMessagePopup();
    Hidden(PopupAnswer::Ok);
}

// The message opens when this popup has closed. It takes over the popup's callbacks, so they are called when the message closes.
void LoungeActionContent::OpenMessagePopup() {
    Window->OnHiddenCallback = nullptr;
    Window->OnDestroyCallback = [onHidden = onHidden_, onGone = Window->OnDestroyCallback, &done = ActionTexts()](PopupAnswer) {
        KeyPopup::Show(done.doneTitle, done.doneMessage, MessagePopupButtonType::Ok, onGone, onHidden);
    };
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeActionContent)
