/*
 * Leads the player from the birthday question to the shop popup, and settles on the way what an
 * earlier purchase left open. Run asks for a birthday if none is registered; then Settle lets
 * PurchaseManager prepare and reports the outcome through Tell or ShowError. A note in the
 * preferences, written and deleted by SetUnsettled, marks an unsettled purchase and names its
 * account, so it's still known after a restart.
 */
#include "catalog/purse/BuyJewel.h"

#include "catalog/ProfileUtility.h"
#include "catalog/purse/BirthDayRegistContent.h"
#include "catalog/purse/BuyJewelContent.h"
#include "catalog/purse/PersonalUtility.h"
#include "catalog/purse/PurchaseManager.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "net/Connection.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"

namespace Ovra::BuyJewel {

using Purchase::ErrorCode;
using Purchase::PurchaseManager;
using State = PurchaseManager::PurchaseState;

namespace {

constexpr char Gap = '\n';  // separates the account's id from the id that players see, in the preference BuyJewelProcessing

Routine Tell(std::string title, std::string message) {
    co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, title, message));
}

Routine AskBirthday() {
    const auto content = PopupManager::Instance()->ShowContent<BirthDayRegistContent>("Common/BuyJewel/BirthDayRegistContent");
    if (!content) co_return;
    // The content's date is valid only after Ok, so any other answer registers nothing; Run
    // notices that by checking for the birthday again.
    content->Window->OnHiddenCallback = [content](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) PersonalUtility::RegistBirthDay(content->BirthYear, content->BirthMonth, content->BirthDay);
        return true;
    };
    co_await AnswerTo(content);
}

}  // namespace

ErrorText GetErrorMessage(int errorCode) {
    switch (errorCode) {
        case ErrorCode::VerifyReceiptDuplicated: return {TextOf("navi_buy_jewel_repurchase_title_2"), TextOf("navi_buy_jewel_repurchase_msg_2")};
        case ErrorCode::UserCancelled: return {"", TextOf("navi_buy_jewel_error_msg_02")};
        default: return {TextOf("navi_buy_jewel_error_title_03"), TextOf("navi_buy_jewel_error_msg_03", errorCode)};
    }
}

Routine ShowError() {
    const auto manager = PurchaseManager::Instance();
    const int code = manager->dispErrorCode;
    // Code 0 means that there's no error to show.
    if (code == 0) co_return;
    ErrorText text = GetErrorMessage(code);
    const bool isRefused =
        manager->purchaseState == State::DontRetryError && code >= ErrorCode::VerifyReceiptOffset && code != ErrorCode::VerifyReceiptDuplicated;
    if (isRefused) text.message = TextOf("navi_buy_jewel_error_msg_04", code);  // the usual text promises that the jewels will still come
    co_await Tell(text.title, text.message);
}

void SetUnsettled(bool isUnsettled) {
    if (isUnsettled)
        Preferences::SetString(PlayerPrefsKey::BuyJewelProcessing, UserData::Instance()->ID() + Gap + ProfileUtility::GetSelf()->search_id);
    else Preferences::DeleteKey(PlayerPrefsKey::BuyJewelProcessing);
    Preferences::Save();
}

Routine RefreshJewels() { return ConnectionManager::Instance()->Refresh(Connection::Connection::MakeCacheFlag::Jewel); }

bool IsUnsettled() { return Preferences::HasKey(PlayerPrefsKey::BuyJewelProcessing); }

Routine Settle() {
    const std::string note = Preferences::GetString(PlayerPrefsKey::BuyJewelProcessing);
    // Both parts are taken before SetUnsettled(false) can delete the note. Without a note both are
    // empty. If the note lacks a Gap, find returns npos, npos + 1 wraps round to 0, and both parts
    // are the whole text.
    const std::string buyer = note.substr(0, note.find(Gap)), shownId = note.substr(note.find(Gap) + 1);
    if (IsUnsettled()) co_await Tell(TextOf("navi_buy_jewel_repurchase_title_0"), TextOf("navi_buy_jewel_repurchase_msg_0"));

    const auto manager = PurchaseManager::Instance();
    co_await manager->Prepare();
    const State state = manager->purchaseState;
    // After these two states a note stays, so the next Settle announces the open purchase again.
    if (state != State::RetryError && state != State::PrepareFailed) SetUnsettled(false);
    co_await RefreshJewels();
    // If no buyer was noted, the purchase counts as the current account's own.
    const bool isHers = buyer.empty() || buyer == UserData::Instance()->ID();
    if (state == State::Finish)
        co_await Tell(TextOf("navi_buy_jewel_repurchase_title_1"),
                      isHers ? TextOf("navi_buy_jewel_repurchase_msg_1") : TextOf("navi_buy_jewel_repurchase_msg_other", shownId));
    else co_await ShowError();
}

Routine Run() {
    // Lives in the routine's frame, so it lasts through the waits below and is released at
    // whichever co_return ends Run.
    const TouchLock lock;
    if (!PersonalUtility::IsRegistBirthDay()) co_await AskBirthday();
    // The birthday popup may have been closed without an Ok.
    if (!PersonalUtility::IsRegistBirthDay()) co_return;
    co_await Settle();
    // Settle has already called ShowError for this state, so Run ends without opening the shop.
    if (PurchaseManager::Instance()->purchaseState == State::PrepareFailed) co_return;

    co_await AnswerTo(PopupManager::Instance()->ShowCommonPopup("Common/BuyJewel/BuyJewelContent"));
}

}  // namespace Ovra::BuyJewel
