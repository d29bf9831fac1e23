/*
 * Lets the player search for a producer by ID, shows the one found and offers what can be done
 * next. SearchFriendContent asks for the ID and passes it to FriendConnectionUtility, which
 * fetches the profile and opens SearchFriendResultContent with it. That popup chooses its friend
 * button by friend_state. After a successful friend action or a lounge invitation it closes and
 * has the search screen behind it update its list.
 */
#include "screens/community/SearchFriendContent.h"

#include "catalog/ProfileUtility.h"
#include "engine/core/Strings.h"
#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "screens/community/ProducerSearchView.h"
#include "screens/community/SendCommentContent.h"
#include "screens/lounges/LoungeButton.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/InputFieldWrap.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"
#include "wire/ErrorCodes.h"

namespace Ovra {

using Connection::FriendState;
using Lumeth::FriendParameter;
using Vyxo::GetGUI;

namespace {

void TellOfSearch(std::string_view message) { KeyPopup::Show("community_f_popup_806", message, MessagePopupButtonType::Close); }

}  // namespace

// False means that the player has already been told here that nobody was found. Other codes give
// true, without a message from this function.
bool Lumeth::FriendConnectionUtility::GetError(int eCode) {
    if (eCode != Connection::Error::UserNotFound) return true;
    TellOfSearch("community_f_popup_807");
    return false;
}

// Despite its name, this changes nothing in the player's profile: it looks up the producer with
// this search ID. The result is true as soon as a profile has arrived.
RoutineOf<bool> Lumeth::FriendConnectionUtility::SetSelfProfile(std::string id) {
    const auto profile =
        co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.GetProfile({.search_user_id = id}); }, GetError);
    if (!profile) co_return false;
    const auto content = PopupManager::Instance()->ShowContent<SearchFriendResultContent>("Friend/SearchFriendResultContent");
    if (content) content->SetFriendData(*profile);
    co_return true;
}

// ---- the question ----

void SearchFriendContent::Initialize() {
    ViewPopupContentBase::Initialize();
    if (const auto self = ProfileUtility::GetSelf()) GetGUI(goMyId).SetText(self->search_id);
    // The field may be empty at the start, so the OK button has to be set once before anything is
    // typed.
    CheckInput();
}

void SearchFriendContent::CheckInput() { Window->SetButtonEnable(PopupAnswer::Ok, !goInputField->text().empty()); }

void SearchFriendContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Cancel) return Hidden(answer);
    if (answer != PopupAnswer::Ok) return;
    const std::string id = goInputField->text();
    // Typed letters are raised to capitals for the comparison, so ab12 is recognised as the
    // player's own AB12. The search itself gets the ID as it was typed.
    if (Strings::Upper(id) == GetGUI(goMyId).GetText()) TellOfSearch("community_f_popup_808");
    else StartRoutine(SetSelfProfile(id));
}

// If nobody is found, the popup stays open for another ID.
Routine SearchFriendContent::SetSelfProfile(std::string id) {
    // Held until the routine ends, and so during the wait for the server as well.
    const WindowLock lock(Window);
    if (co_await Lumeth::FriendConnectionUtility::SetSelfProfile(id)) Hidden(PopupAnswer::Ok);
}

// ---- the answer ----

// The list behind the popup may have this producer, too.
static void UpdateRecommended() {
    // If another screen is behind the popup, the cast gives null and nothing happens.
    if (auto* search = Cast<Lumeth::ProducerSearchView>(ViewManager::Instance()->CurrentView())) search->OnClickUpdate();
}

void SearchFriendResultContent::Initialize() {
    InitSetting();
    ViewPopupContentBase::Initialize();
}

void SearchFriendResultContent::InitSetting() {
    const FriendParameter who(dataProfile_);
    const auto profile = GetGUI(goProfile);
    Lumeth::ProducerRow::ShowWho(profile, who, *SpritePack::Load("PRankSpritePack"));
    Lumeth::ProducerRow::ShowComment(profile, who.comment);
    profile.GetGUI("SortStatus").SetText(TextOf("community_f_001") + " " + std::to_string(who.level));
    Lumeth::LoungeParameter lounge{who.lounge_id, who.lounge_name, who.lounge_user_state, Lumeth::LoungeTransition::ProducerSearch};
    // This is the search ID, not the user ID that FriendParameter contains.
    lounge.searchUserId = dataProfile_.search_id;
    // The button can report back after the popup has gone, so the callback holds a Ref and checks
    // it before use.
    profile.GetGUI("LoungeButton").GetComponent<Lumeth::LoungeButton>()->InitSetting(lounge, who, FriendSort::Plv, [self = Ref(this)](auto what) {
        // NotInvited leaves the popup open. Any other result closes it, but only Invited updates
        // the list.
        if (!self || what == Lumeth::LoungeButton::NotInvited) return;
        self->Hidden(PopupAnswer::Cancel);
        if (what == Lumeth::LoungeButton::Invited) UpdateRecommended();
    });
    // Shown only while this producer's own request is waiting for the player's answer.
    goFriendText->SetActive(dataProfile_.friend_state == FriendState::Received);
    // The callback takes a copy of who, which is local and gone by the time of a click.
    Lumeth::ProducerRow::SetButton(GetGUI(goCommentButton), "community_f_list_01", [who] { SendCommentContent::ShowPopup(who); });

    using PopupType = FriendCommonContent::PopupType;
    const auto offer = [this](const char* textKey, PopupType type) {
        Lumeth::ProducerRow::SetButton(GetGUI(goFriendButton), textKey, [this, type] { ShowAction(type); });
    };
    // The label and the action are chosen together, so they can't disagree: Received, for
    // instance, offers Approval. An unknown state leaves the button as it is.
    switch (dataProfile_.friend_state) {
        case FriendState::None: return offer("community_f_psearch_02", PopupType::Apply);
        case FriendState::Sent: return offer("community_f_apply_02", PopupType::Cancel);
        case FriendState::Received: return offer("community_f_pend_01", PopupType::Approval);
        case FriendState::Accepted: return offer("community_f_list_02", PopupType::Remove);
        default: return;
    }
}

void SearchFriendResultContent::ShowAction(FriendCommonContent::PopupType type) {
    FriendCommonContent::Start(type, FriendParameter(dataProfile_), [self = Ref(this)](const FriendActionResult& result) {
        // After a failure the popup stays open, so the player can try again.
        if (!self || !result.Success) return;
        self->Hidden(PopupAnswer::Cancel);
        UpdateRecommended();
    });
}

void SearchFriendResultContent::onClickProfile() {
    GameData::Instance()->dataSearchId = dataProfile_.search_id;
    // The user ID goes along as text, one of the forms of argument that ProfileView accepts.
    ViewManager::Instance()->JumpView(ViewType::Profile, dataProfile_.user_id);
    Hidden(PopupAnswer::Cancel);
}

}  // namespace Ovra

DESCRIBE(Ovra::SearchFriendContent, FIELDS(goMyId, goInputField), HANDLERS(CheckInput))
DESCRIBE(Ovra::SearchFriendResultContent, FIELDS(goProfile, goFriendButton, goCommentButton, goFriendText), HANDLERS(onClickProfile))
