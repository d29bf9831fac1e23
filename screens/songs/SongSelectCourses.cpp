// A part of SongSelectView: the choice of course or video, the buttons that open the next screen, and the download of the song.
#include <algorithm>

#include "catalog/ItemUtility.h"
#include "catalog/SongUtility.h"
#include "catalog/purse/RecoverStamina.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/Kept.h"
#include "net/UserData.h"
#include "screens/events/EventCKakeraSelectContent.h"
#include "screens/songs/CenterSongFrame.h"
#include "screens/songs/JacketManager.h"
#include "screens/songs/LiveTicketUseConfirmContent.h"
#include "screens/songs/SongSelectView.h"
#include "session/GameData.h"
#include "shell/popups/MessagePopupUtility.h"
#include "sound/SoundLoader.h"
#include "sound/SoundManager.h"
#include "ui/controls/OvraButton.h"
#include "ui/controls/OvraToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using Connection::LiveCourse;
using Live::GameMode;
using Live::ScreenMode;
using SongSelect::CenterSongFrame;
using Vyxo::CustomGUI::VyxoButton;
using Vyxo::CustomGUI::VyxoToggle;

namespace {

std::string Number(int value) { return TextOf("common_value_0", value); }

// Also switches the toggle off, so the selected one has to be set again after this, as ShowCourse
// does.
void SetOpen(VyxoToggle& toggle, bool isOpen) {
    toggle.Host()->SetActive(isOpen);
    toggle.SetEnable(isOpen);
    toggle.IsOn = false;
    toggle.Refresh();
}

void SetEnable(VyxoButton& button, bool isEnabled) {
    button.SetEnable(isEnabled);
    button.Refresh();
}

GameData::LastLiveSetting& LastLive() { return GameData::Instance()->lastLiveSetting; }

}  // namespace

// ---- courses and videos ----

LiveCourse SongSelectView::FirstCourse() const { return LiveCourse(CurrentGroup()->ToggleList.front()->ToggleID); }

// The chosen course, or the nearest easier one that is unlocked for the song. If none is, or the chosen video is missing: the easiest.
LiveCourse SongSelectView::OpenCourse() const {
    const Song* song = SelectedSong();
    // Without a song there is nothing to check against, so the wish is returned as it is.
    if (!song) return liveCourse_;
    const bool hasVideo = screenMode_ == ScreenMode::Landscape ? song->is_released_horizontal_mv : song->is_released_vertical_mv;
    if (liveCourse_ == LiveCourse::None && hasVideo) return LiveCourse::None;
    LiveCourse open = FirstCourse();
    // The last match wins, so the toggles must run from the easiest course to the hardest. With
    // toggles 1 to 4, choice 3 and released courses 1, 2 and 4, the result is 2.
    for (const auto& toggle : CurrentGroup()->ToggleList) {
        const int course = toggle->ToggleID;
        if (course <= int(liveCourse_) && std::ranges::count(song->released_course_list, course)) open = LiveCourse(course);
    }
    return open;
}

// The song in the middle stays there if it passes the filter in this course. If no song passes, the filter is suspended until the player
// chooses a course in which the song in the middle passes.
void SongSelectView::ChooseCourse(LiveCourse course) {
    const Song* song = SelectedSong();
    if (!song) return;
    liveCourse_ = course;
    auto& suspended = LastLive().suspendedFilter;  // kept for the way back from a live
    // The exchange empties the stored filter while it hands it over, so it is restored only once.
    if (suspended && SongSelect::IsKept(*song, Filter(*suspended), course)) filter_ = Filter(*std::exchange(suspended, {}));
    // False means that the filter leaves no song in this course. The filter then moves into the
    // suspended setting, and the list is built a second time from all songs of the tab.
    if (!RefreshSongList(song->mst_song_id)) {
        suspended = int(std::exchange(filter_, Filter::AllSongs));
        RefreshSongList(song->mst_song_id);
    }
    ShowFilterName();
    // RefreshSongList may have put another song in the middle, while song still points to the
    // former one. The preview is forced only if the two differ.
    RefreshSongUI(selectedSong_ != song->mst_song_id);
}

// Works in two steps: first every toggle is opened or closed and switched off, then the group
// selects the one for the open course. The opposite order would lose the selection.
void SongSelectView::ShowCourse(const Song& song) {
    // The index is the course number. Place 0 is skipped, and a place may be empty.
    for (size_t course = 1; course < irCourceToggle_.size(); ++course)
        if (irCourceToggle_[course]) SetOpen(*irCourceToggle_[course], std::ranges::count(song.released_course_list, int(course)) > 0);
    SetOpen(*irMVToggle_[size_t(ScreenMode::Landscape)], song.is_released_horizontal_mv);
    SetOpen(*irMVToggle_[size_t(ScreenMode::Portrait)], song.is_released_vertical_mv);
    // The icons were collected from the existing toggles only, so i isn't a course number. If
    // toggle 0 is empty, icon 0 belongs to toggle 1 and shows course_list[0]. The two must have
    // the same order.
    for (size_t i = 0; i < toggleOnClearIcons_.size(); ++i)
        toggleOnClearIcons_[i]->SetActive(i < song.course_list.size() && song.course_list[i].clear != 0);

    const ToggleGroup& group = CurrentGroup();
    group->Select(IsMV() ? LiveCouseMV_ : int(OpenCourse()));
    // The selected id must belong to a toggle of this group, because the result is used without a
    // test.
    const auto selected = std::ranges::find(group->ToggleList, group->SelectToggleID, [](const auto& toggle) { return toggle->ToggleID; });
    selectedEffect->SetParent((*selected)->Host(), false);

    // Cost, level, ranking and rewards belong to a course, so they are hidden for a video.
    for (SceneObject* figure : {irCost_->Host()->Parent(), irSongLv_->Host()->Parent(), rankingButton.Get(), songRewardButton.Get()})
        figure->SetActive(!IsMV());
    const Course* course = SelectedCourse();
    // Without a course status the texts and buttons below keep their former state.
    if (!course) return;
    irCost_->text = Number(course->cost);
    irSongLv_->text = GetSongLevelText(course->level);
    RefreshTicketButton();
    if (irKakeraBtn_ && isKakeraEvent_) SetEnable(*irKakeraBtn_, userKakeraStatus_.amount >= course->cost);
}

// Apart from ShowCourse, the change event of UserData calls this too, so the button follows the
// player's data without a redraw of the whole song.
void SongSelectView::RefreshTicketButton() {
    if (const Course* course = SelectedCourse()) SetEnable(*ticketButton, ItemUtility::GetLiveTicketAmount() >= course->cost);
}

void SongSelectView::OnChangeCourseToggleGroup(int iSelectedId, int) {
    // The video toggles share one id, which stands for no course. The orientation comes from
    // screenMode_.
    ChooseCourse(iSelectedId == LiveCouseMV_ ? LiveCourse::None : LiveCourse(iSelectedId));
}

void SongSelectView::OnChangeModeToggleGroupe(int iSelectedId, int) {
    // Set first, because OpenCourse looks at it to decide which video has to be released.
    screenMode_ = ScreenMode(iSelectedId);
    for (size_t mode = 0; mode < irCousePanel_.size(); ++mode) irCousePanel_[mode]->SetActive(mode == size_t(screenMode_));
    // A chosen video stays a video in the other orientation, while a chosen course falls back to
    // the easiest one of the new group.
    ChooseCourse(IsMV() ? LiveCourse::None : FirstCourse());
}

// ---- buttons ----

void SongSelectView::RefreshNextBtn() {
    const Song* song = SelectedSong();
    if (!song) return;
    const bool isLoaded = SongUtility::IsBGMFileExists(song->resource_id);
    const bool isMV = IsMV();
    const auto show = [&](NextBtn button, bool isShown) { irNextBtn_[size_t(button)]->SetActive(isShown); };
    const bool isForItems = !isMV && isUseKakeraSong_;
    show(NextBtn::Download, !isLoaded);
    show(NextBtn::MV, isLoaded && isMV);
    show(NextBtn::EventItem, isLoaded && isForItems);
    show(NextBtn::Cost, isLoaded && !isMV && !isForItems);
    // For a video the ticket button keeps its state.
    if (!isMV) ticketButton->Host()->SetActive(!isForItems);
}

int SongSelectView::GetRehearsalMoneyCost() {
    const auto settings = Connection::Kept(&Connection::Cache::getSettingReply);
    // Without the settings the price is unknown. INT_MAX then keeps rehearsals out of reach
    // instead of making them free.
    return settings ? settings->game_setting.rehearsal_cost : INT_MAX;
}

bool SongSelectView::IsRehearsalOK() {
    const auto user = UserData::Instance();
    return user->IsInitailized() && user->Money() >= GetRehearsalMoneyCost();
}

// Only disables buttons and never enables them again. The button in the MV group is left alone,
// because OnDecideRehearsalBtn asks no money for a video.
void SongSelectView::ShowRehearsal() {
    const bool isOK = IsRehearsalOK();
    if (!isOK) SetEnable(*irRehearsalBtn_, false);
    for (const auto& group : irNextBtn_) {
        const auto button = Vyxo::GetGUI(group.Get(), "Rehearsal");
        if (button && group->Name() != "MV" && !isOK) SetEnable(*button.VyxoButton, false);
    }
}

// ---- opening the next screen ----

void SongSelectView::SetLiveSetting() {
    GameData::LastLiveSetting& last = LastLive();
    // 0 means that no song is in the middle, and the stored one is kept.
    if (const int song = jackets_->GetCenterMstSongId()) last.songId = song;
    // Cleared for every live, so OnDecideRehearsalBtn has to set it after this call.
    last.isRehearsal = false;
    last.screenMode = screenMode_;
    // Stores the course that is really open for the song, which can be easier than liveCourse_.
    // Lane and difficulty are then read for that same course.
    last.course = OpenCourse();
    last.lane = couce2Setting_[size_t(last.course)].lane;
    last.difficulty = couce2Setting_[size_t(last.course)].difficulty;
    last.gameMode = IsMV() ? GameMode::MVMode : GameMode::RhythmGame;
}

void SongSelectView::Jump2GuestSelect() {
    SetLiveSetting();
    LastLive().guestList.clear();
    // Tells OnTerminate to let the music go on and StoreLastSetting not to write the live's
    // setting again.
    isToNext_ = true;
    JumpView(Ovra::ViewType::GuestSelect);
}

void SongSelectView::Jump2UnitSelect() {
    // The caller must have called SetLiveSetting already. Because of this flag it isn't repeated
    // on leaving, which would clear isRehearsal.
    isToNext_ = true;
    JumpView(Ovra::ViewType::UnitSelect);
}

void SongSelectView::OnDecideVitalBtn() {
    const Course* course = SelectedCourse();
    if (!course) return;
    // With too little vitality only the recovery is offered. Nothing here moves on to the guests
    // afterwards.
    if (UserData::Instance()->Vitality() < course->cost) StartRoutine(RecoveryPopupShowAndWait());
    else Jump2GuestSelect();
}

Routine SongSelectView::RecoveryPopupShowAndWait() { co_await RecoverStamina::Run(); }

void SongSelectView::OnDecideLiveTicketBtn() {
    const Course* course = SelectedCourse();
    if (!course) return;
    PlaySystemSE(SEType::Decide);
    const auto content = LiveTicketUseConfirmContent::ShowPopup(course->cost, {}, {}, currentEventInfo_.mst_event_id);
    if (!content) return;
    content->Window->OnDestroyCallback = [this, content](PopupAnswer answer) {
        if (answer != PopupAnswer::Ok || !content) return;
        // OnInitialize has set this to 0, so a live uses tickets only if this popup was answered
        // with Ok.
        LastLive().useLiveTicket = content->GetUseNum();
        Jump2GuestSelect();
    };
}

void SongSelectView::OnDecideEventItem() {
    const Course* course = isKakeraEvent_ ? SelectedCourse() : nullptr;
    if (!course) return;
    PlaySystemSE(SEType::Decide);
    // The button is disabled in this case too, but the amount is checked again before anything is
    // spent.
    if (userKakeraStatus_.amount < course->cost) return;
    // Without a boost there is nothing to choose, so the factor is 1 and the popup is skipped.
    if (!currentEventInfo_.is_boost) {
        LastLive().kakeraMagnification = 1;
        return Jump2GuestSelect();
    }
    const auto content = EventCKakeraSelectContent::ShowPopup(course->cost, userKakeraStatus_.amount);
    if (!content) return;
    content->Window->OnHiddenCallback = [this, content](PopupAnswer answer) {
        if (answer != PopupAnswer::Ok || !content) return true;
        LastLive().kakeraMagnification = content->GetCurrentMagnification();
        Jump2GuestSelect();
        return true;
    };
}

void SongSelectView::OnDecideMVBtn() {
    if (!SelectedSong() || !IsMV()) return;
    // A video goes straight to the unit without a choice of guest, so the guest of an earlier live
    // is dropped.
    LastLive().guest = {};
    SetLiveSetting();
    Jump2UnitSelect();
}

void SongSelectView::OnDecideRehearsalBtn() {
    // Money matters only for a course, not for a video.
    if (!SelectedSong() || (!IsMV() && !IsRehearsalOK())) return;
    SetLiveSetting();
    LastLive().isRehearsal = true;
    Jump2UnitSelect();
}

// ---- download of the song ----

void SongSelectView::OnDownloadBtn() {
    MessagePopupParam param;
    param.ButtonType = MessagePopupButtonType::YesNo;
    param.Title = TextOf("home_soundcheck_04");
    param.Message = TextOf("home_soundcheck_05");
    param.MessageTextAnchor = TextAnchor::MiddleCentre;
    PopupManager::Instance()->ShowMessagePopup(std::move(param), [this](PopupAnswer answer) {
        // The song is read when the player answers, not when the question is opened.
        if (answer == PopupAnswer::Ok) StartRoutine(Download(jackets_->GetCenterMstSongId()));
        return true;
    });
}

Routine SongSelectView::Download(int songId) {
    // Held by the routine until it ends, so the player can't move to another song during the
    // download.
    const TouchLock touches;
    const auto sounds = Sonex::SoundManager::Instance();
    const auto loader = sounds->Song3SoundLoader;
    loader->Clear();
    loader->CueSheetName = SongUtility::GetCueSheetName(songId);
    co_await loader->LoadSong3();
    // The download counts only if it ended without an error and its cue sheet could be registered.
    // The redraw then finds the music file and replaces the download button.
    if (loader->Error.empty() && sounds->AddCueSheet(loader->CueSheetName)) RefreshSongUI(true);
    else MessagePopupUtility::ShowDownloadErrorPopup();
}

}  // namespace Ovra::Lumeth
