/*
 * Takes the typed name from the field to the device's preferences. OnDecied locks the input and
 * asks for confirmation, and a yes starts _SetSelfProfile, which has the server look for forbidden
 * words and stores the name if there are none. A refusal or error unlocks the input again.
 */
#include "screens/community/NameInput.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Strings.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/NameInputContent.h"
#include "ui/controls/InputFieldWrap.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {

NameInputContent& NameInput::Content() const { return *Host()->Get<NameInputContent>(); }

// The Ok button needs text as well as an unlocked field: SetEnable(true) on an empty field lets
// the player type, but leaves Ok disabled.
void NameInput::SetEnable(bool enable) const {
    irInputtField->inputField().SetEnabled(enable);
    Content().Window->SetButtonEnable(PopupAnswer::Ok, enable && !irInputtField->text().empty());
}

void NameInput::OnEndEdit() {
    const std::string typed = irInputtField->text();
    size_t begin = 0;
    // begin follows next only past blanks. For two blanks and "Ann" it becomes 1, then 2; reading
    // the A moves next to 3 but leaves begin at 2, so "Ann" remains. A text of blanks alone
    // becomes empty.
    for (size_t next = 0; next < typed.size() && Strings::IsSpace(Strings::Next(typed, next));) begin = next;
    if (begin > 0) irInputtField->SetText(typed.substr(begin));
    SetEnable(true);
}

void NameInput::OnDecied() {
    const std::string name = irInputtField->text();
    if (name.empty()) return;
    SystemSounds::Play(SEType::Decide);
    SetEnable(false);
    MessagePopupParam question;
    question.Title = TextOf("tutorial_name_input_10");
    question.Message = TextOf("tutorial_name_input_11", name);
    question.ButtonType = MessagePopupButtonType::Custom;
    question.CustomButtonList = {{.ID = PopupAnswer::Cancel, .ClickSE = PopupButtonClickSE::Cancel, .TextKey = "tutorial_name_input_13"},
                                 {.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "tutorial_name_input_12"}};
    // The component may be gone when the answer comes, hence the check of self. The copied name is
    // the one that was confirmed.
    PopupManager::Instance()->ShowMessagePopup(question, {}, [self = Ref<NameInput>(this), name](PopupAnswer answer) {
        if (!self) return;
        if (answer == PopupAnswer::Ok) self->StartRoutine(self->_SetSelfProfile(name));
        else self->SetEnable(true);
    });
}

Routine NameInput::_SetSelfProfile(std::string iName) {
    const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.CheckNGWord({iName}); });
    if (!reply) {  // the error has been shown already
        SetEnable(true);
        co_return;
    }
    if (!reply->has_ng_word) {
        Preferences::SetString(PlayerPrefsKey::TutorialUserName, iName);
        Preferences::Save();
        Content().Hidden(PopupAnswer::Cancel);
        co_return;
    }
    constexpr int wordIsForbidden = -40002;
    MessagePopupParam notice;
    notice.Title = TextOf("common_popup_error_title");
    // The request itself succeeded, so no error has been shown yet, and the message is looked up
    // by its code.
    notice.Message = ConnectionManager::Instance()->GetErrorMessage(wordIsForbidden);
    notice.ButtonType = MessagePopupButtonType::Custom;
    notice.CustomButtonList = {{.ID = PopupAnswer::Cancel, .ClickSE = PopupButtonClickSE::Cancel}};
    PopupManager::Instance()->ShowMessagePopup(notice);
    SetEnable(true);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::NameInput, FIELDS(irInputtField), HANDLERS(OnEndEdit))
