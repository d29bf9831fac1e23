#include "net/ConnectionUtility.h"

#include "engine/data/Preferences.h"
#include "engine/data/ProtectedStore.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "frame/scenes/GeneralUtility.h"
#include "net/ConnectionManager.h"
#include "net/ErrorPopup.h"
#include "net/UserData.h"
#include "net/wire/Account.h"

namespace Ovra::ConnectionUtility {

Routine MakeCache(uint32_t flag, bool isRefresh, bool iErrorCheck, int iTryThr, std::string label) {
    const auto text = TextManager::Instance();
    for (int tries = iTryThr;;) {
        int errorCode = 0;
        co_await Connection::Connection::Instance()->MakeCache(flag, label, &errorCode);
        if (!iErrorCheck || errorCode == 0) {
            if (const auto user = UserData::Instance(); user && isRefresh) user->Refresh();
            co_return;
        }

        std::string message = ConnectionManager::Instance()->GetErrorMessage(errorCode);
        if (message.empty()) message = text->GetText("common_popup_error_msg_0", errorCode);
        message = text->GetText("common_popup_error_msg_1", message);
        if (tries < 1) {
            co_await ShowMessagePopupWaitDestroy(
                ErrorPopupParam(message, {{.ID = 0, .Type = PopupButtonType::Red, .TextKey = "common_popup_btn_title"}}));
            GeneralUtility::JumpTitle();
            co_await NextFrame();
            co_return;
        }
        constexpr int Title = 1, Retry = 0;
        int chosen = Retry;  // also when no popup can be opened: that is a try, too
        co_await ShowMessagePopupWaitDestroy(
            ErrorPopupParam(message, {{.ID = Title, .ClickSE = PopupButtonClickSE::Cancel, .TextKey = "common_popup_btn_title"},
                                      {.ID = Retry, .Type = PopupButtonType::Red, .TextKey = "common_popup_error_btn_0"}}),
            {}, [&chosen](int id) { chosen = id; });
        tries = chosen == Title ? 0 : tries - 1;  // the way to the title makes one last try
    }
}

bool IsUserRegisted() {
    return !Preferences::GetString(PlayerPrefsKey::LoginUserId).empty() &&
           ProtectedStore::Get(PlayerPrefsKey::LoginUserSecret).state != ProtectedStore::State::Absent;
}

bool IsTutorialFinished() {
    const auto connection = Connection::Connection::Instance();
    const auto self = connection ? connection->GetSelfFromCache() : nullptr;
    return self && self->is_tutorial_finished;
}

}  // namespace Ovra::ConnectionUtility
