// What the buttons of a profile do.
#include "catalog/ProfileUtility.h"
#include "engine/device/System.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/PickerParams.h"
#include "screens/community/BirthDaySettingContent.h"
#include "screens/community/NameSettingContent.h"
#include "screens/community/ProfileViewImpl.h"
#include "screens/community/SendCommentContent.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/core/TouchLock.h"

namespace Ovra::Lumeth {

// ---- edits ----

void ProfileViewImpl::ClickNameChangeButton() {
    const auto content = PopupManager::Instance()->ShowContent<NameSettingContent>("Navi/Profile/NameSettingContent");
    if (!content) return;
    // Set only once the popup exists, because it is the popup's OnDestroyCallback that leads to
    // OnEdited, which clears it again.
    lookReturnKey = true;
    content->InputName = profileParameter_.Pname;
    // edited is a copy of the whole profile, but the second function carries over the name alone,
    // so the other fields keep the values that the server has. The result goes back to
    // TextSettingContent, which leaves the popup open on false.
    content->Send = [this](const std::string& name) {
        ProfileParameter edited = profileParameter_;
        edited.Pname = name;
        return ProfileEdit(std::move(edited), [](auto& saved, const auto& edited) { saved.name = edited.name; });
    };
    // TextSettingContent closes with Ok only after Send has returned true, so Ok means here that
    // the name is saved.
    content->Window->OnDestroyCallback = [this](PopupAnswer answer) { OnEdited(answer == PopupAnswer::Ok, "profile_popup_name_03"); };
}

void ProfileViewImpl::ClickBirthDayChangeButton() {
    const auto content = PopupManager::Instance()->ShowContent<BirthDaySettingContent>("Navi/Profile/BirthDaySettingContent");
    if (!content) return;
    lookReturnKey = true;
    content->nowMonth = profileParameter_.BirthMonth;
    content->nowDay = profileParameter_.BirthDay;
    content->toggleBirthday->IsOn = profileParameter_.EnableBirthDay;
    // Unlike the name, the birthday is sent after its popup has closed. The callback therefore
    // holds content to read the chosen values from it, and a failed request can't leave the popup
    // open for another try.
    content->Window->OnDestroyCallback = [this, content](PopupAnswer) {
        // Without a change nothing is sent; OnEdited only resets lookReturnKey, and the empty key
        // isn't used.
        if (!content->onChange) return OnEdited(false, "");
        ProfileParameter edited = profileParameter_;
        edited.EnableBirthDay = content->toggleBirthday->IsOn;
        edited.BirthMonth = content->nowMonth;
        edited.BirthDay = content->nowDay;
        StartRoutine(SaveBirthday(std::move(edited)));
    };
}

Routine ProfileViewImpl::SaveBirthday(ProfileParameter edited) {
    // The date and whether others may see it are saved in one edit, so neither can be stored
    // without the other.
    const Edit edit = [](auto& saved, const auto& edited) { saved.birthday = edited.birthday, saved.is_birthday_public = edited.is_birthday_public; };
    OnEdited(co_await ProfileEdit(std::move(edited), edit), "profile_popup_birthday_02");
}

void ProfileViewImpl::ClickCommentEditButton() {
    const auto content = PopupManager::Instance()->ShowContent<CommentSettingContent>("Navi/Profile/CommentSettingContent");
    if (!content) return;
    lookReturnKey = true;
    content->InputComment = profileParameter_.Comment;
    // Works as for the name: only the comment is carried over, and false keeps the popup open with
    // the typed text.
    content->Send = [this](const std::string& comment) {
        ProfileParameter edited = profileParameter_;
        edited.Comment = comment;
        return ProfileEdit(std::move(edited), [](auto& saved, const auto& edited) { saved.comment = edited.comment; });
    };
    content->Window->OnDestroyCallback = [this](PopupAnswer answer) { OnEdited(answer == PopupAnswer::Ok, "profile_cmt_popup_msg_03"); };
}

// The edit is applied to the profile that the server has now, since the reply to an earlier edit may have been lost.
RoutineOf<bool> ProfileViewImpl::ProfileEdit(ProfileParameter edited, Edit edit) {
    const TouchLock lock;
    // Both captures are references. They hold because the parameters of this routine live until it
    // ends, and it waits here for the change to finish.
    if (!co_await ProfileUtility::ChangeSelfProfile([&](auto& saved) { edit(saved, edited.Changes()); })) co_return false;
    // Reached only after the server took the edit. After a failure the profile in memory stays as
    // it was, and the next edit starts from the old values.
    profileParameter_ = edited;
    co_return true;
}

void ProfileViewImpl::OnEdited(bool isSaved, std::string_view textKey) {
    // After a save lookReturnKey stays true until the notice is answered, and only then are the
    // new values shown. Without a save there is no notice, so it becomes false at once.
    lookReturnKey = isSaved;
    if (isSaved)
        KeyPopup::Show("", textKey, MessagePopupButtonType::Ok, {}, [this](PopupAnswer) {
            SetProfileData();
            lookReturnKey = false;
            return true;
        });
}

void ProfileViewImpl::ClickGameIdCopyButton() {
    System::SetClipboard(profileParameter_.GameId);
    KeyPopup::Show("", "profile_id_copy_msg_00", MessagePopupButtonType::Close);
}

// ---- cards: another screen lets the player choose, then the profile opens anew ----

void ProfileViewImpl::ChangeIdolButton() {
    // Only the present choice and the texts are handed over; SaveObject tells which of the
    // profile's cards the choice is for.
    const FavoriteCardSelectSendParam choice{
        .SelectCardID = profileParameter_.favaritCard.resource_id,
        .IsAwakening = profileParameter_.IsFavoriteAwakened(),
        .PopupTitleTextKey = "profile_change_favorite_00",
        .PopupMessageTextKey = "profile_change_favorite_01",
        .SaveObject = ProfileView::ChangeIdolEnum::Favorite,
    };
    ViewManager::Instance()->JumpView(ViewType::IdolFavoriteCardSelect, choice);
}

void ProfileViewImpl::ChangeGuestIdolButton(int id) {
    if (!IsOwn()) return;
    // id is used as an index without a check, so the buttons must pass only positions that
    // SlotTypes has. Helper gives null if no card is set for that type.
    const auto* card = profileParameter_.Helper(SlotTypes[id]);
    const std::string present = card ? card->resource_id : "";
    // SaveObject is id + 1: slot 0 becomes the enum's value 1, and slot 2 becomes 3. The guest
    // values of ChangeIdolEnum must therefore start at 1 and follow the order of SlotTypes.
    const CardSelectSendParam choice{
        .SelectCardID = present,
        .UnitSelectCardIDList = {present},
        .PopupTitleTextKey = "profile_change_guest_00",
        .PopupMessageTextKey = "profile_change_guest_01",
        .SaveObject = ProfileView::ChangeIdolEnum(id + 1),
        .IdolSettingFilterPrefsKey = std::string(PlayerPrefsKey::IdolGuestSettingFilter),
        .IdolSettingSortPrefsKey = std::string(PlayerPrefsKey::IdolGuestSettingSort),
    };
    ViewManager::Instance()->JumpView(ViewType::IdolCardSelect, choice);
}

// ---- another producer ----

void ProfileViewImpl::OnClickRelease() {
    lookReturnKey = true;
    // The present friend state decides what the one button does, so friend_state has to be kept up
    // to date after each action, as the callback does.
    const auto action = FriendCommonContent::ActionFor(dataGuestProfile_.friend_state);
    FriendCommonContent::Start(action, FriendParameter(profileParameter_), [this](const FriendActionResult& result) {
        // Comes before the check of Success, so that lookReturnKey is also reset when the action
        // failed or was given up.
        lookReturnKey = false;
        if (!result.Success) return;
        dataGuestProfile_.friend_state = result.endFriendType;
        // With no list in GameData, ProducerSearchView asks the server for a new one when it next
        // opens.
        GameData::Instance()->dataRecommendUserListReply = nullptr;  // it has the old friend state
        SetProfileData();
    });
}

void ProfileViewImpl::OnClickSendFlower() {
    lookReturnKey = true;
    FriendCommonContent::Start(FriendCommonContent::PopupType::Flower, FriendParameter(profileParameter_), [this](const FriendActionResult& result) {
        lookReturnKey = false;
        if (!result.Success) return;
        // Notes the sent flower in the profile at hand, so that ShowOther can draw the new state
        // without another request. The friend state is unchanged, and the suggestions in GameData
        // can stay.
        dataGuestProfile_.sendable = false;
        ShowOther();
    });
}

void ProfileViewImpl::OnClickCommnet() {
    lookReturnKey = true;
    // A comment changes nothing in the profile shown, so the callback only resets lookReturnKey.
    SendCommentContent::ShowPopup(FriendParameter(profileParameter_), [this] { lookReturnKey = false; });
}

}  // namespace Ovra::Lumeth
