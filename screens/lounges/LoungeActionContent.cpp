#include "screens/lounges/LoungeActionContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/FollowWith.h"
#include "frame/popups/KeyPopup.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void LoungeActionContent::SetCallbacks(HiddenCallback onHidden, DoneCallback onDone) {
    Window->OnHiddenCallback = std::move(onHidden);
    Window->OnDestroyCallback = [onDone = std::move(onDone), result = result_](PopupAnswer answer) {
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
    const Texts& texts = ActionTexts();
    const bool hasJoined = result_->endStatus == Connection::LoungeUserState::Accepted;
    if (result_->Success && !hasJoined && texts.doneTitle)
        FollowWith(*Window, [&texts] { return KeyPopup::Show(texts.doneTitle, texts.doneMessage, MessagePopupButtonType::Ok); });
    Hidden(PopupAnswer::Ok);
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeActionContent)
