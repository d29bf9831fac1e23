/*
 * Leads one lounge action from the question to its outcome. Run waits for the click, calls the
 * derived class's Send on Ok, closes the question and shows the closing message.
 */
#include "screens/lounges/LoungeActionContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void LoungeActionContent::SetPopupText(SceneObject* question) {
    const Texts& texts = ActionTexts();
    if (!texts.title) return;
    TitleTextKey = texts.title;
    Vyxo::GetGUI(question).SetText(TextOf(texts.message));
}

RoutineOf<LoungeActionResult> LoungeActionContent::Run(Ref<LoungeActionContent> question) {
    // Still read after the question has closed, so ActionTexts must return something that outlives
    // the popup, such as a static.
    const Texts& texts = question->ActionTexts();
    const PopupAnswer answer = co_await ClickOn(question);
    LoungeActionResult result;
    if (answer == PopupAnswer::Ok) {
        const WindowLock lock(question->Window);  // the question stays until the reply has come, so nothing behind it takes touches
        result = co_await question->Send();
        result.endTransmission = true;
    }
    if (!co_await Close(question, answer)) throw GiveUp();

    // A player who was accepted at once gets no closing message, even if doneTitle is set.
    const bool hasJoined = result.endStatus == Connection::LoungeUserState::Accepted;
    if (result.Success && !hasJoined && texts.doneTitle &&
        co_await AnswerTo(KeyPopup::Show(texts.doneTitle, texts.doneMessage, MessagePopupButtonType::Ok)) == PopupAnswer::None)
        throw GiveUp();
    co_return result;
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeActionContent)
