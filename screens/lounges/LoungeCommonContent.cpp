/*
 * Lets the master remove a member, hand the lounge over, or accept or turn down an applicant. Run
 * opens the popup and stores the action, the person and the sort order in it before the shared
 * LoungeActionContent::Run takes over. Initialize, ActionTexts and Send all work from these stored
 * fields, so the fields have to be set first.
 */
#include "screens/lounges/LoungeCommonContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "ui/core/Extensions.h"

namespace Ovra {

RoutineOf<LoungeActionResult> LoungeCommonContent::Run(PopupType type, Lumeth::FriendParameter param, FriendSort sort) {
    const auto content = PopupManager::Instance()->ShowContent<LoungeCommonContent>("Lounge/LoungeCommonContent");
    content->popupType_ = type;
    content->friendParam_ = std::move(param);
    content->sortItem_ = sort;
    return LoungeActionContent::Run(content);
}

const LoungeActionContent::Texts& LoungeCommonContent::ActionTexts() const {
    // The rows are indexed by the value of PopupType and must keep its order. None is -1 and has
    // no row.
    static constexpr Texts texts[int(PopupType::Num)] = {
        {"lounge_member_pu_00", "lounge_member_pu_01", "lounge_member_pu_03", "lounge_member_pu_04"},
        {"lounge_member_pu_05", "lounge_member_pu_06", "lounge_member_pu_05", "lounge_member_pu_09"},
        {"lounge_member_pu_10", "lounge_member_pu_11", "lounge_member_pu_13", "lounge_member_pu_14"},
        {"lounge_member_pu_15", "lounge_member_pu_16", "lounge_member_pu_18", "lounge_member_pu_19"},
    };
    return texts[int(popupType_)];
}

void LoungeCommonContent::Initialize() {
    Lumeth::ProducerRow::ShowWho(Vyxo::GetGUI(goProfile), friendParam_, *SpritePack::Load("PRankSpritePack"), false);
    // FriendSort::None leaves the title untouched.
    if (sortItem_ != FriendSort::None)
        Vyxo::GetGUI(goSortTitle)
            .SetText(TextOf(FriendSortKey(sortItem_, FriendDate::Registered)) + " " +
                     FriendSortValue(friendParam_, sortItem_, FriendDate::Registered));
    SetPopupText(goText);
    ViewPopupContentBase::Initialize();
}

RoutineOf<LoungeActionResult> LoungeCommonContent::Send() {
    const auto server = ConnectionManager::Instance();
    // The two ids are not interchangeable: handing over the lounge goes by user_id, the other
    // calls by LoungeUserId.
    const std::string &member = friendParam_.LoungeUserId, &user = friendParam_.user_id;
    switch (popupType_) {
        case PopupType::MasterAssingn:
            co_return {.Success = bool(co_await server->Request([&](auto& call) { return call.AssignLoungeMaster({user}); }))};
        case PopupType::Approval: co_return {.Success = bool(co_await server->Request([&](auto& call) { return call.AcceptJoinLounge({member}); }))};
        // Kick and Reject share this request, so an applicant is turned down by the same call that
        // removes a member. A new PopupType without a case of its own would end up here too.
        default: co_return {.Success = bool(co_await server->Request([&](auto& call) { return call.KickLoungeUser({member}); }))};
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeCommonContent, FIELDS(goProfile, goSortTitle, goText))
