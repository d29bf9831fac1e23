/*
 * Asks the player to confirm a step concerning their own place in a lounge, then sends it. Run
 * stores the type and the lounge's id in the popup; ActionTexts and Send choose the texts and the
 * request by that type. The result tells the caller whether the request succeeded and, after
 * joining, which state the player is now in.
 */
#include "screens/lounges/LoungeCommonTextContent.h"

#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/lounges/LoungeWays.h"
#include "ui/controls/VyxoToggle.h"
#include "wire/Social.h"

namespace Ovra {

RoutineOf<LoungeActionResult> LoungeCommonTextContent::Run(PopupType type, std::string loungeId) {
    const auto content = PopupManager::Instance()->ShowContent<LoungeCommonTextContent>(
        type == PopupType::Breakup ? "Lounge/LoungeBreakupContent" : "Lounge/LoungeCommonTextContent");
    content->popupType_ = type;
    content->dataLoungeId_ = std::move(loungeId);
    return LoungeActionContent::Run(content);
}

const LoungeActionContent::Texts& LoungeCommonTextContent::ActionTexts() const {
    // The rows follow the values of PopupType. The two empty ones belong to Kick (4) and Breakup
    // (5), and keep Remove and Master at 6 and 7.
    static constexpr Texts texts[int(PopupType::Num)] = {
        {"lounge_join_pu_02", "lounge_join_pu_03", "lounge_join_pu_04", "lounge_join_pu_05"},
        {"lounge_join_pu_00", "lounge_join_pu_01", "lounge_join_pu_04", "lounge_join_pu_05"},
        {"lounge_join_pu_06", "lounge_join_pu_07", "lounge_join_pu_08", "lounge_join_pu_09"},
        {"lounge_exit_00", "lounge_exit_01", "lounge_exit_02", "lounge_exit_03"},
        {},
        {},
        {"lounge_invite_03", "lounge_invite_04", "lounge_invite_05", "lounge_invite_06"},
        {"lounge_mas_chenge_01", "lounge_mas_chenge_02", "lounge_mas_chenge_03", "lounge_mas_chenge_04"},
    };
    return texts[int(popupType_)];
}

void LoungeCommonTextContent::Initialize() {
    SetPopupText(goText);
    ViewPopupContentBase::Initialize();
    // Without a tick box there is nothing that has to hold OK back.
    if (!goCheck) return;
    goCheck->SetOn(false);
    // Called directly, so that OK starts disabled whether or not SetOn reports a change.
    onClickBreakupCheck();
}

void LoungeCommonTextContent::onClickBreakupCheck() { Window->SetButtonEnable(PopupAnswer::Ok, goCheck->IsOn); }

RoutineOf<LoungeActionResult> LoungeCommonTextContent::Send() {
    const auto manager = ConnectionManager::Instance();
    const auto filter = Lumeth::LoungeWays::GetError;
    const std::string& lounge = dataLoungeId_;
    switch (popupType_) {
        // Both types send the same request. The state in the reply tells whether the player is a
        // member already; LoungeDetailInfoView goes to the lounge's top if endStatus is Accepted.
        case PopupType::Apply:
        case PopupType::Join: {
            const auto reply = co_await manager->Request([&](auto& connection) { return connection.JoinLounge({lounge}); }, filter);
            if (!reply) co_return {};
            co_return {.Success = true, .endStatus = reply->lounge_user.lounge_user_state};
        }
        // LeaveLounge takes no lounge id, so taking back an application and ending a membership
        // are the same request. Only joining and declining an invitation use dataLoungeId_.
        case PopupType::Leave:
        case PopupType::Out: co_return {.Success = bool(co_await manager->Request(&Connection::ServerCalls::LeaveLounge, filter))};
        case PopupType::Breakup: co_return {.Success = bool(co_await manager->Request(&Connection::ServerCalls::DeleteLounge, filter))};
        case PopupType::Remove: {
            const auto reply = co_await manager->Request([&](auto& connection) { return connection.RemoveLoungeInvitation({lounge}); }, filter);
            co_return {.Success = bool(reply)};
        }
        case PopupType::Master: co_return {.Success = bool(co_await manager->Request(&Connection::ServerCalls::InheritLoungeMaster, filter))};
        default: co_return {};
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeCommonTextContent, FIELDS(goText, goCheck), HANDLERS(onClickBreakupCheck))
