/*
 * Decides which buttons of the popup get a mark, by comparing the dates of the latest changes in
 * GameData with the stored dates for the same kinds of news. The two static checks need no open
 * popup. Each button closes the popup before it jumps to its view.
 */
#include "screens/community/CommunityContent.h"

#include "frame/data/TimeUtility.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "wire/Account.h"

namespace Ovra {

using Date = Connection::LastUpdateDateType;
using Stamp = TimeUtility::NewIconTimeStampType;

namespace {

// Equal dates are not new: with 10:00 stored, a change at 10:01 counts and one at 10:00 doesn't.
bool IsNewer(Date date, Stamp seen) { return TimeUtility::GetNewIconTimeStamp(seen) < GameData::Instance()->GetLastUpdateDate(date); }

}  // namespace

bool CommunityContent::IsNewLounge() {
    return IsNewer(Date::LoungeInvitation, Stamp::LoungeInvite) || IsNewer(Date::LoungeApply, Stamp::LoungeRequest);
}
bool CommunityContent::IsNewColleague() {
    // CommentView and FlowerStandContent move their stored dates forward, which ends their share
    // in this mark.
    return IsNewer(Date::Friend, Stamp::Friend) || IsNewer(Date::FriendRequest, Stamp::FriendRequest) ||
           IsNewer(Date::FriendComment, Stamp::FriendComment) || IsNewer(Date::FlowerStand, Stamp::FriendFlowerStand);
}

void CommunityContent::Initialize() {
    ViewPopupContentBase::Initialize();
    loungeNewIcon->SetActive(IsNewLounge());
    colleagueNewIcon->SetActive(IsNewColleague());
}

void CommunityContent::OnFriendBtn() {
    PlayDecideSE();
    Hidden(PopupAnswer::Cancel);
    ViewManager::Instance()->JumpView(ViewType::Friend);
}

void CommunityContent::OnLoungeBtn() {
    PlayDecideSE();
    Hidden(PopupAnswer::Cancel);
    ViewManager::Instance()->JumpView(ViewType::LoungeTopCtrl);
}

}  // namespace Ovra

DESCRIBE(Ovra::CommunityContent, FIELDS(loungeNewIcon, colleagueNewIcon), HANDLERS(OnFriendBtn, OnLoungeBtn))
