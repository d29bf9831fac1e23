/*
 * Runs the menu of the friend screens and marks the buttons behind which there is something new.
 * OnInitialize fetches the dates of the last changes into news_, and ShowMarks compares them with
 * the times of the player's visits, which the lists store when they open. OnButton then leads to
 * the chosen screen or opens the flower stand popup.
 */
#include "screens/community/FriendView.h"

#include <algorithm>

#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "screens/community/FlowerStandContent.h"
#include "screens/items/Navigator.h"
#include "session/GameData.h"
#include "shell/popups/PopupUtility.h"
#include "ui/controls/FitWidth.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using Date = Connection::LastUpdateDateType;
using Stamp = TimeUtility::NewIconTimeStampType;

Routine FriendView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    // Without a reply the marks are left as they are, and the view still opens.
    if (const auto reply = co_await ConnectionManager::Instance()->Try(&Connection::ServerCalls::GetLastUpdateDateList)) {
        news_ = *reply;
        ShowMarks();
    }
    co_await UICharacter2d::CreateNavi(irNaviT_, UICharacter2d::enNAVI::RECEIVING);
}

// The button's enum value serves as the index, so glItemBtn_ has to be in the order of
// FriendButton.
Ref<SceneObject> FriendView::Mark(FriendButton button) const { return glItemBtn_.at(size_t(button))->Find("New"); }

// Works from news_ and the stored visit times alone, so it can be repeated without a server call.
void FriendView::ShowMarks() const {
    constexpr struct {
        FriendButton button;
        Stamp seen;
        Date date;
    } marks[] = {{FriendButton::FriendList, Stamp::Friend, Date::Friend},
                 {FriendButton::PendingList, Stamp::FriendRequest, Date::FriendRequest},
                 {FriendButton::Comment, Stamp::FriendComment, Date::FriendComment},
                 {FriendButton::FlowerStandInfo, Stamp::FriendFlowerStand, Date::FlowerStand}};
    for (const auto& mark : marks) {
        const auto last = std::ranges::find(news_.last_update_date_list, mark.date, &Connection::LastUpdateDateStatus::last_update_date_type);
        // The test for end() comes first because last can't be read if the server sent no date of
        // this type; the mark is then off. Otherwise a visit at 9:00 and a change at 9:30 turn it
        // on, and a visit at 9:30 or later turns it off.
        Mark(mark.button)
            ->SetActive(last != news_.last_update_date_list.end() &&
                        TimeUtility::GetNewIconTimeStamp(mark.seen) < TimeUtility::GetDateTime(last->last_update_date));
    }
}

Routine FriendView::OnUpdateCoroutine() {
    Navigator::Speak(irNaviT_, SoundUtility::NaviVoice::Friend1);
    co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Friend, {});
}

void FriendView::OnButton(int which) {
    switch (FriendButton(which)) {
        case FriendButton::FriendList: return JumpView(Ovra::ViewType::FriendList);
        case FriendButton::ApplyingList: return JumpView(Ovra::ViewType::ApplyingList);
        case FriendButton::PendingList: return JumpView(Ovra::ViewType::PendingList);
        case FriendButton::Search:
            // Drops the previous recommendations and search id, so that the search screen doesn't
            // start with them.
            GameData::Instance()->dataRecommendUserListReply = nullptr;
            GameData::Instance()->dataSearchId.clear();
            return JumpView(Ovra::ViewType::ProducerSearch);
        case FriendButton::Comment: return JumpView(Ovra::ViewType::Comment);
        case FriendButton::FlowerStandInfo: return OpenFlowerStands();
        default: return;
    }
}

void FriendView::OpenFlowerStands() {
    FlowerStandContent::ShowPopup([this](PopupAnswer answer, const std::string& producer) {
        // Refreshes the marks whatever the answer was. news_ isn't fetched again, so only a newer
        // visit time can change them.
        ShowMarks();
        if (answer == FlowerStandContent::ToProfile) JumpView(Ovra::ViewType::Profile, producer);
    });
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::FriendView, FIELDS(glItemBtn_, irNaviT_), HANDLERS(OnButton))
