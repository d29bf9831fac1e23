// How the song in the middle is played: its course or video, upright or not, and what pays for it.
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

std::string Number(int value) { return TextManager::Instance()->GetText("common_value_0", value); }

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

int SongSelectView::FirstCourse() const { return CurrentGroup()->ToggleList.front()->ToggleID; }

void SongSelectView::RefreshCourseToggle(bool inner) {
    const Song* song = SelectedSong();
    if (!song) return;
    selectedEffect->SetActive(false);
    for (size_t course = 1; course < irCourceToggle_.size(); ++course)
        if (irCourceToggle_[course]) SetOpen(*irCourceToggle_[course], std::ranges::count(song->released_course_list, int(course)) > 0);
    SetOpen(*irMVToggle_[size_t(ScreenMode::Landscape)], song->is_released_horizontal_mv);
    SetOpen(*irMVToggle_[size_t(ScreenMode::Portrait)], song->is_released_vertical_mv);
    for (size_t i = 0; i < toggleOnClearIcons.size(); ++i)
        toggleOnClearIcons[i]->SetActive(i < song->course_list.size() && song->course_list[i].clear != 0);
    if (!inner) RefreshSelectedToggle();
}

// From the present course down to one that is open. The first one of the group is the last resort.
bool SongSelectView::FindReleasedCourse() {
    const auto& toggles = CurrentGroup()->ToggleList;
    for (size_t i = 0; i < toggles.size(); ++i) {
        if (toggles[i]->ToggleID != int(liveCource_) || !toggles[i]->IsEnabled()) continue;
        if (toggles[i]->Enable()) return true;
        liveCource_ = LiveCourse(int(liveCource_) - 1);
        i = 0;  // the second one comes next
    }
    liveCource_ = LiveCourse(FirstCourse());
    return false;
}

void SongSelectView::RefreshSelectedToggle() {
    if (!SelectedSong()) return;
    const ToggleGroup& group = CurrentGroup();
    if (isMV_ && irMVToggle_[size_t(screenMode_)]->Enable()) {
        group->SelectToggleID = LiveCouseMV_;
    } else if (isMV_) {
        isMV_ = false;
        liveCource_ = LiveCourse(FirstCourse());
        group->SelectToggleID = int(liveCource_);
        CenterSongFrame::Instance()->SetDisplayType(CenterSongFrame::DisplayType::Default);
        RefreshNextBtn();
    } else {
        if (!FindReleasedCourse()) RefreshNextBtn();
        group->SelectToggleID = int(liveCource_);
    }
    group->Refresh();
    OnChangeCourseToggleGroup(group->SelectToggleID, 0);
    ShowCourseFigures(!isMV_);
    if (const Course* course = isMV_ ? nullptr : SelectedCourse()) ShowCost(*course, GetSongLevelText(course->level));
    CenterSongFrame::Instance()->Refresh();
}

void SongSelectView::ShowCourseFigures(bool isShown) {
    for (SceneObject* figure : {irCost_->Host()->Parent(), irSongLv_->Host()->Parent(), rankingButton.Get(), songRewardButton.Get()})
        figure->SetActive(isShown);
}

void SongSelectView::ShowCost(const Course& course, const std::string& level) {
    irCost_->text = Number(course.cost);
    irSongLv_->text = level;
    RefreshTicketButton();
    if (irKakeraBtn_ && isKakeraEvent) SetEnable(*irKakeraBtn_, userKakeraStatus_.amount >= course.cost);
}

void SongSelectView::RefreshTicketButton() {
    if (const Course* course = SelectedCourse()) SetEnable(*ticketButton, ItemUtility::GetLiveTicketAmount() >= course->cost);
}

void SongSelectView::OnChangeCourseToggleGroup(int iSelectedId, int iPrevId) {
    if (!SelectedSong()) return;
    const bool wasMV = isMV_;
    ShowCourseFigures(true);
    if (iSelectedId == LiveCouseMV_) {
        isMV_ = std::ranges::any_of(irMVToggle_, [](const auto& toggle) { return toggle->Enable(); });
        liveCource_ = isMV_ ? LiveCourse::None : LiveCourse(FirstCourse());
        ShowCourseFigures(!isMV_);
        if (const Course* course = isMV_ ? nullptr : SelectedCourse()) {
            ShowCost(*course, Number(course->level));
            CurrentGroup()->SelectToggleID = int(liveCource_);
        }
    } else if (iSelectedId > int(LiveCourse::None) && iSelectedId < int(LiveCourse::Num)) {
        isMV_ = false;
        liveCource_ = LiveCourse(iSelectedId);
        if (const Course* course = SelectedCourse()) ShowCost(*course, GetSongLevelText(course->level));
        RefreshSongFrameUI();
    }

    if (iSelectedId != iPrevId) {  // filters and orders look at the course
        const int song = selectedSong_;
        if (setAside_ && SongSelect::IsKept(*SelectedSong(), *setAside_, InView())) filter_ = *std::exchange(setAside_, {});
        if (!ShowSongList(song)) {  // the player has asked for a course of this song, not for none
            setAside_ = std::exchange(filter_, Filter::AllSongs);
            ShowSongList(song);
        }
        ShowFilterName();
        if (selectedSong_ != song) {
            // The song that came to the middle may not have that course open. The list stays as it is: another course would change it again.
            RefreshCourseToggle(true);
            if (!isMV_) FindReleasedCourse();
            CurrentGroup()->SelectToggleID = isMV_ ? LiveCouseMV_ : int(liveCource_);
            CurrentGroup()->Refresh();
            if (const Course* course = SelectedCourse()) ShowCost(*course, GetSongLevelText(course->level));
            ShowSong(*SelectedSong(), true);
            RefreshNextBtn();
            CenterSongFrame::Instance()->Refresh();
        }
    }
    if (isMV_ != wasMV) {
        RefreshNextBtn();
        CenterSongFrame::Instance()->SetDisplayType(isMV_ ? CenterSongFrame::DisplayType::MV : CenterSongFrame::DisplayType::Default);
        CenterSongFrame::Instance()->Refresh();
    }
    for (const auto& toggle : CurrentGroup()->ToggleList)
        if (toggle->ToggleID == CurrentGroup()->SelectToggleID) {
            selectedEffect->SetActive(true);
            selectedEffect->SetParent(toggle->Host(), false);
        }
}

void SongSelectView::OnChangeModeToggleGroupe(int iSelectedId, int iPrevId) {
    screenMode_ = iSelectedId == int(ScreenMode::Portrait) ? ScreenMode::Portrait : ScreenMode::Landscape;
    irCousePanel_[size_t(iSelectedId)]->SetActive(true);
    if (iPrevId != iSelectedId) irCousePanel_[size_t(iPrevId)]->SetActive(false);
    RefreshSelectedToggle();
}

// ---- buttons ----

void SongSelectView::RefreshNextBtn() {
    const Song* song = SelectedSong();
    if (!song) return;
    const bool isLoaded = SongUtility::IsBGMFileExists(song->resource_id);
    const auto show = [&](NextBtn button, bool isShown) { irNextBtn_[size_t(button)]->SetActive(isShown); };
    const bool isForItems = !isMV_ && isUseKakeraSong;
    show(NextBtn::Download, !isLoaded);
    show(NextBtn::MV, isLoaded && isMV_);
    show(NextBtn::EventItem, isLoaded && isForItems);
    show(NextBtn::Cost, isLoaded && !isMV_ && !isForItems);
    if (!isMV_) ticketButton->Host()->SetActive(!isForItems);
}

int SongSelectView::GetRehearsalMoneyCost() {
    const auto settings = Connection::Kept(&Connection::Cache::getSettingReply);
    return settings ? settings->game_setting.rehearsal_cost : INT_MAX;
}

bool SongSelectView::IsRehearsalOK() {
    const auto user = UserData::Instance();
    return user && user->IsInitailized() && user->Money() >= GetRehearsalMoneyCost();
}

void SongSelectView::ShowRehearsal() {
    const bool isOK = IsRehearsalOK();
    if (!isOK) SetEnable(*irRehearsalBtn_, false);
    for (const auto& group : irNextBtn_) {
        const auto button = Vyxo::GetGUI(group.Get(), "Rehearsal");
        if (button && group->Name() != "MV" && !isOK) SetEnable(*button.VyxoButton, false);
    }
}

// ---- on towards the live ----

bool SongSelectView::SetLiveSetting() {
    GameData::LastLiveSetting& last = LastLive();
    last.isRehearsal = false;
    if (const int song = jackets_->GetCenterMstSongId()) last.songId = song;
    last.lane = 2;
    last.difficulty = 0;
    last.screenMode = screenMode_;
    const bool hasCourse = liveCource_ > LiveCourse::None && liveCource_ < LiveCourse::Num;
    if (!hasCourse && !isMV_) return false;
    if (hasCourse) {
        last.lane = couce2Setting_[size_t(liveCource_)].lane;
        last.difficulty = couce2Setting_[size_t(liveCource_)].difficulty;
    }
    last.course = liveCource_;
    last.gameMode = hasCourse ? GameMode::RhythmGame : GameMode::MVMode;
    return true;
}

void SongSelectView::Jump2GuestSelect() {
    if (!SetLiveSetting()) return;
    LastLive().guestList.clear();
    isToNext_ = true;
    JumpView(Ovra::ViewType::GuestSelect);
}

void SongSelectView::Jump2UnitSelect() {
    isToNext_ = true;
    JumpView(Ovra::ViewType::UnitSelect);
}

void SongSelectView::OnDecideVitalBtn() {
    const Course* course = SelectedCourse();
    if (!course) return;
    if (GameData::Instance()->liveStamina.Now() < course->cost) StartRoutine(RecoveryPopupShowAndWait());
    else Jump2GuestSelect();
}

Routine SongSelectView::RecoveryPopupShowAndWait() { co_await RecoverStamina::Run(); }

void SongSelectView::OnDecideLiveTicketBtn() {
    const Course* course = SelectedCourse();
    if (!course) return;
    PlaySystemSE(SEType::Decide);
    const auto content = LiveTicketUseConfirmContent::ShowPopup(course->cost, {}, {}, currentEventInfo_.mst_event_id);
    if (!content) return;
    content->Window->OnDestroyCallback = [this, content](int id) {
        if (id != 1 || !content) return;
        LastLive().useLiveTicket = content->GetUseNum();
        Jump2GuestSelect();
    };
}

void SongSelectView::OnDecideEventItem() {
    const Course* course = isKakeraEvent ? SelectedCourse() : nullptr;
    if (!course) return;
    PlaySystemSE(SEType::Decide);
    if (userKakeraStatus_.amount < course->cost) return;
    if (!currentEventInfo_.is_boost) {
        LastLive().kakeraMagnification = 1;
        return Jump2GuestSelect();
    }
    const auto content = EventCKakeraSelectContent::ShowPopup(course->cost, userKakeraStatus_.amount);
    if (!content) return;
    content->Window->OnHiddenCallback = [this, content](int id) {
        if (id != 1 || !content) return true;
        LastLive().kakeraMagnification = content->GetCurrentMagnification();
        Jump2GuestSelect();
        return true;
    };
}

void SongSelectView::OnDecideMVBtn() {
    const Song* song = SelectedSong();
    if (!isMV_ || !song) return;
    LastLive().guest = {};
    const bool isReleased = screenMode_ == ScreenMode::Landscape ? song->is_released_horizontal_mv : song->is_released_vertical_mv;
    if (isReleased && SetLiveSetting()) Jump2UnitSelect();
}

void SongSelectView::OnDecideRehearsalBtn() {
    if ((!isMV_ && !IsRehearsalOK()) || !SetLiveSetting()) return;
    LastLive().isRehearsal = true;
    Jump2UnitSelect();
}

// ---- download of the song ----

void SongSelectView::OnDownloadBtn() {
    const auto texts = TextManager::Instance();
    MessagePopupParam param;
    param.ButtonType = MessagePopupButtonType::YesNo;
    param.Title = texts->GetText("home_soundcheck_04");
    param.Message = texts->GetText("home_soundcheck_05");
    param.MessageTextAnchor = TextAnchor::MiddleCentre;
    PopupManager::Instance()->ShowMessagePopup(std::move(param), [this](int id) {
        if (id == 0) StartRoutine(Download(jackets_->GetCenterMstSongId()));
        return true;
    });
}

Routine SongSelectView::Download(int songId) {
    const TouchLock touches;
    const auto sounds = Sonex::SoundManager::Instance();
    const auto loader = sounds->Song3SoundLoader;
    loader->Clear();
    loader->CueSheetName = SongUtility::GetCueSheetName(songId);
    co_await loader->LoadSong3();
    if (loader->Error.empty() && sounds->AddCueSheet(loader->CueSheetName)) RefreshSongUI(true);
    else MessagePopupUtility::ShowDownloadErrorPopup();
}

}  // namespace Ovra::Lumeth
