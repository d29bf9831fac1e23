/*
 * Answers clicks on the home's buttons, by opening a popup, a web page or another view, and
 * decides which buttons carry a mark for news. The marks come from cached dates and flags, which
 * IsNew and HasNews read without asking the server. Several popups get a callback that updates the
 * mark when they close. Such a callback holds a Ref to its button and tests it first, because the
 * button may be gone by then.
 */
#include "home/screen/HomeButtons.h"

#include "frame/data/TimeUtility.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "home/screen/MobilePopup.h"
#include "home/screen/ScheduleBoardPopup.h"
#include "net/Connection.h"
#include "net/web/WebViewContent.h"
#include "screens/community/CommunityContent.h"
#include "screens/missions/MissionContent.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"
#include "wire/Events.h"

namespace Ovra::Lumeth::Home {

using Date = Connection::LastUpdateDateType;
using Stamp = TimeUtility::NewIconTimeStampType;

namespace {

// MissionButton, MailBlogButton and TrainingButton don't call this in their click handlers.
void PlayDecide() { SystemSounds::Play(SEType::Decide); }

}  // namespace

// ---- friends and lounges ----

bool FriendButton::IsNew() { return CommunityContent::IsNewColleague() || CommunityContent::IsNewLounge(); }

// The mark is worked out again when the popup closes, so it stays if only colleagues or only
// lounges were looked at and the other still has news.
void FriendButton::OnClick() {
    PlayDecide();
    PopupManager::Instance()->ShowCommonPopup("Home/CommunityContent", [self = Ref(this)](PopupAnswer) {
        if (self) self->ShowNews();
        return true;
    });
}

// ---- missions ----

bool MissionButton::HasNews() const { return MissionContent::IsNew(); }

void MissionButton::OnClick() { StartRoutine(MissionAPICall()); }

// The lock lasts until the routine ends, so a second tap can't start another fetch while the first
// is under way. If the fetch brings nothing, no popup opens.
Routine MissionButton::MissionAPICall() {
    const TouchLock lock;
    if (const auto missions = co_await MissionContent::Fetch())
        MissionContent::ShowPopUp(*missions, [self = Ref(this)](PopupAnswer) {
            if (self) self->ShowNews();
            return true;
        });
}

// ---- news ----

bool InformationButton::IsNew() {
    // New means updated after the player last read the news. With a stamp of 10:00 and an update
    // at 12:00 the mark shows; reading at 12:30 moves the stamp past it. Equal times are not new.
    return TimeUtility::GetNewIconTimeStamp(Stamp::Infomation) < GameData::Instance()->GetLastUpdateDate(Date::Announce);
}

void InformationButton::OnClick() {
    PlayDecide();
    const auto news = WebViewContent::ShowNews();
    if (!news) return;
    news->Window->OnHiddenCallback = [self = Ref(this), news](PopupAnswer) {
        // Only a page that was really displayed counts as read; if it failed to load, the mark
        // stays.
        if (news->HasShownPage()) TimeUtility::SetNewIconTimeStamp(Stamp::Infomation, TimeUtility::GetNowTime());
        if (self) self->ShowNews();
        return true;
    };
}

// ---- presents ----

bool PresentButton::IsNew() { return GameData::Instance()->GetLastUpdateDate(Date::Present) != DateTime(); }

// The mark goes off at the click, not when the popup closes, and without asking IsNew.
void PresentButton::OnClick() {
    PlayDecide();
    SetNewBadge(false);
    PopupManager::Instance()->ShowCommonPopup("Home/Present/PresentBoxContent");
}

// ---- mails and blogs ----

void MailBlogButton::OnStart() {
    LumethButtonBase::OnStart();
    GameData::Instance()->onNews.Add(this, [this] { ShowNews(); });
}

bool MailBlogButton::HasNews() const { return MobilePopup::GetFlagExistNewMail() || MobilePopup::GetFlagExistNewBlog(); }

// Opens the blogs only if they alone have something new. With new mail, with both or with neither,
// the mails open.
void MailBlogButton::OnClick() {
    MobilePopup::Show(!MobilePopup::GetFlagExistNewMail() && MobilePopup::GetFlagExistNewBlog() ? MobilePopup::Mode::BlogList
                                                                                                : MobilePopup::Mode::MailList);
}

// ---- of single rooms ----

void ScheduleButton::OnClick() {
    PlayDecide();
    ScheduleBoardPopup::ShowPopup([self = Ref(this)](PopupAnswer) {
        if (self) self->SetNewBadge(false);
        return true;
    });
}

// Asks first; only Ok leaves the home for the gallery.
void GalleryButton::OnClick() {
    PlayDecide();
    KeyPopup::Show("gallery_popup_title_00", "gallery_popup_msg_00", MessagePopupButtonType::OkCancel, {}, [](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) ViewManager::Instance()->JumpView(ViewType::Gallery);
        return true;
    });
}

void CostumeButton::OnClick() {
    PlayDecide();
    KeyPopup::Show("costumecheck_popup_title_00", "costumecheck_popup_msg_00", MessagePopupButtonType::OkCancel);
}

void TrainingButton::OnClick() { KeyPopup::Show("トレーニング予定地", "home_training_popup_title", MessagePopupButtonType::Close); }

}  // namespace Ovra::Lumeth::Home

// Each button class needs its entry here, as no code above calls the OnClick methods directly.
DESCRIBE(Ovra::Lumeth::Home::FriendButton, HANDLERS(OnClick))
DESCRIBE(Ovra::Lumeth::Home::MissionButton, HANDLERS(OnClick))
DESCRIBE(Ovra::Lumeth::Home::InformationButton, HANDLERS(OnClick))
DESCRIBE(Ovra::Lumeth::Home::PresentButton, HANDLERS(OnClick))
DESCRIBE(Ovra::Lumeth::Home::MailBlogButton, HANDLERS(OnClick))
DESCRIBE(Ovra::Lumeth::Home::ScheduleButton, HANDLERS(OnClick))
DESCRIBE(Ovra::Lumeth::Home::CostumeButton, HANDLERS(OnClick))
DESCRIBE(Ovra::Lumeth::Home::TrainingButton, HANDLERS(OnClick))
DESCRIBE(Ovra::Lumeth::Home::GalleryButton, HANDLERS(OnClick))
