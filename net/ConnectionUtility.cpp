#include "net/ConnectionUtility.h"

#include "engine/data/Preferences.h"
#include "engine/data/ProtectedStore.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "net/ConnectionManager.h"
#include "net/ErrorPopup.h"
#include "net/Kept.h"
#include "net/UserData.h"
#include "wire/Account.h"

namespace Ovra::ConnectionUtility {
namespace {
bool isUnknown = false;
}

// While a part of the game is closed, the others go on.
constexpr uint32_t Needed = Connection::Connection::MakeCacheFlag::Self | Connection::Connection::MakeCacheFlag::GameSetting;

Routine MakeCache(uint32_t flag, bool isRefresh, bool iErrorCheck, int iTryThr, std::string label) {
    const auto text = TextManager::Instance();
    for (int tries = iTryThr;; --tries) {
        int errorCode = 0;
        co_await Connection::Connection::Instance()->MakeCache(flag, label, &errorCode, Needed);
        if (!iErrorCheck || errorCode == 0) {
            if (const auto user = UserData::Instance(); user && isRefresh) user->Refresh();
            co_return;
        }

        std::string message = ConnectionManager::Instance()->GetErrorMessage(errorCode);
        if (message.empty()) message = text->GetText("common_popup_error_msg_2", errorCode);
        message = text->GetText("common_popup_error_msg_1", message);
        std::vector<PopupButtonInfo> buttons{{.ID = ErrorButton::Title, .Type = PopupButtonType::Red, .TextKey = "common_popup_btn_title"}};
        if (tries > 0) {
            buttons[0].Type = PopupButtonType::White;
            buttons[0].ClickSE = PopupButtonClickSE::Cancel;
            buttons.push_back({.ID = ErrorButton::Retry, .Type = PopupButtonType::Red, .TextKey = "common_popup_error_btn_0"});
        }
        const auto choice = std::make_shared<int>(tries > 0 ? ErrorButton::Retry : ErrorButton::Title);  // also when no popup can be opened
        co_await AskAfterError(std::move(message), std::move(buttons), choice);
        if (*choice == ErrorButton::Title) {
            co_await NextFrame();
            co_return;
        }
    }
}

bool StoreAccount(const std::string& userId, const std::string& secret) {
    using namespace PlayerPrefsKey;
    const bool isOther = userId != UserId() || secret != ProtectedStore::Get(LoginUserSecret).value;
    if (userId.empty() || secret.empty() || !ProtectedStore::Set(LoginUserSecret, secret)) return false;
    // It counts before the preferences' one, so an older one mustn't stay.
    if (!ProtectedStore::Set(LoginUserId, userId)) ProtectedStore::Delete(LoginUserId);
    Preferences::SetString(LoginUserId, userId);
    if (isOther)  // what the player before has answered and chosen isn't known of this one
        for (const std::string_view key : {BirthDaySetting, CurrentUnit, LastLiveSettingSongId, TutorialStep, TutorialUserName, TutorialSelectedIdolType, UserSearchId})
            Preferences::DeleteKey(key);
    Preferences::Save();
    isUnknown = false;
    return true;
}

// The protected store notices damage and has a copy; the preferences take any letter for a good one.
std::string UserId() {
    const std::string id = ProtectedStore::Get(PlayerPrefsKey::LoginUserId).value;
    return id.empty() ? Preferences::GetString(PlayerPrefsKey::LoginUserId) : id;
}

bool IsUserRegisted() {
    return !isUnknown && !UserId().empty() && ProtectedStore::Get(PlayerPrefsKey::LoginUserSecret).state != ProtectedStore::State::Absent;
}

void NoteUnknownAccount() { isUnknown = true; }
bool IsAccountUnknown() { return isUnknown; }
void TryAccountAgain() { isUnknown = false; }

bool IsTutorialFinished() {
    const auto self = Connection::Kept(&Connection::Cache::getSelfReply);
    return self && self->is_tutorial_finished;
}

}  // namespace Ovra::ConnectionUtility
