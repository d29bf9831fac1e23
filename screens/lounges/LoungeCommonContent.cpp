#include "screens/lounges/LoungeCommonContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<LoungeCommonContent> LoungeCommonContent::ShowPopup(PopupType type, const Lumeth::FriendParameter& param, FriendSort sort, DoneCallback onDone,
                                                        HiddenCallback iOnHiddenCallback) {
    const auto content = PopupManager::Instance()->ShowContent<LoungeCommonContent>("Lounge/LoungeCommonContent");
    if (!content) return nullptr;
    content->popupType_ = type;
    content->friendParam_ = param;
    content->sortItem_ = sort;
    content->SetCallbacks(std::move(iOnHiddenCallback), std::move(onDone));
    return content;
}

const LoungeActionContent::Texts& LoungeCommonContent::ActionTexts() const {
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
    if (sortItem_ != FriendSort::None)
        Vyxo::GetGUI(goSortTitle).SetText(TextOf(FriendSortKey(sortItem_, FriendDate::Registered)) + " " +
                                          FriendSortValue(friendParam_, sortItem_, FriendDate::Registered));
    SetPopupText(goText);
    ViewPopupContentBase::Initialize();
}

RoutineOf<bool> LoungeCommonContent::Send() {
    const auto manager = ConnectionManager::Instance();
    const std::string &member = friendParam_.LoungeUserId, &user = friendParam_.user_id;
    switch (popupType_) {
        case PopupType::MasterAssingn: co_return bool(co_await manager->Request([&](auto& connection) { return connection.AssignLoungeMaster({user}); }));
        case PopupType::Approval: co_return bool(co_await manager->Request([&](auto& connection) { return connection.AcceptJoinLounge({member}); }));
        default: co_return bool(co_await manager->Request([&](auto& connection) { return connection.KickLoungeUser({member}); }));
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeCommonContent, FIELDS(goProfile, goSortTitle, goText))
