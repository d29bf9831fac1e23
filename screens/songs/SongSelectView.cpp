/*
 * Runs the screen on which the player picks a song and a course. OnInitialize loads the songs,
 * restores the last setting, builds the lists of the tabs and draws the first song. Later changes
 * of tab, filter, order or course pass through RefreshSongList, which decides selectedSong_, and
 * then RefreshSongUI, which draws that song and plays its preview. A selectedSong_ of 0 means that
 * the list is empty. liveCourse_ holds the player's wish, while OpenCourse gives what the song
 * really offers. The choice is stored when the screen ends or the game quits.
 */
#include "screens/songs/SongSelectView.h"

#include <algorithm>

#include "catalog/EventCommon.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "screens/songs/Carousel.h"
#include "screens/songs/CenterSongFrame.h"
#include "screens/songs/ComingSongs.h"
#include "screens/songs/JacketManager.h"
#include "screens/songs/LiveTicketPanel.h"
#include "screens/songs/SongFilterContent.h"
#include "session/GameData.h"
#include "shell/popups/PopupUtility.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/OvraButton.h"
#include "ui/controls/OvraToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"
#include "wire/Lives.h"

namespace Ovra::Lumeth {

using Connection::LiveCourse;
using Connection::SongType;
using Live::GameMode;
using Live::ScreenMode;
using SongSelect::Carousel;
using SongSelect::CenterSongFrame;
using SongSelect::JacketManager;

namespace {

// Turns a stored number into an enum value, with end excluded. With begin 1 and end 4, 3 is
// accepted, while 0 and 4 give otherwise.
template <class E>
constexpr E Within(int value, E begin, E end, E otherwise) {
    return value >= int(begin) && value < int(end) ? E(value) : otherwise;
}

}  // namespace

const Connection::SongStatus* SongSelectView::SelectedSong() const { return SongUtility::GetStatus(selectedSong_); }
// Asks for the open course and not for liveCourse_, so that cost, level and ranks fit the course
// on display. Callers must expect null.
const Connection::CourseStatus* SongSelectView::SelectedCourse() const { return SongUtility::GetCourseStatus(selectedSong_, int(OpenCourse())); }

// ---- opening and closing ----

// The stage of the song that it opens with.
std::string SongSelectView::PlaceFor(const std::any& jumpParam) const {
    // The pointer form of any_cast gives null for an empty or different parameter instead of
    // throwing. The song of the last live is used then, as it is for a songId of 0.
    const auto* jump = std::any_cast<SongJumpParam>(&jumpParam);
    return SongUtility::GetStageName(jump && jump->songId ? jump->songId : GameData::Instance()->lastLiveSetting.songId);
}

Routine SongSelectView::OnInitialize() {
    FitWidth(*body);
    jackets_ = JacketManager::Instance();
    // The view is locked for the length of a drag, so handlers that check IsLock ignore presses
    // while the row moves.
    Carousel::Instance()->SetBeginDragCallBack([this](int) {
        Lock();
        BeginDragCallBack();
    });
    Carousel::Instance()->SetEndDragCallBack([this](int songId) {
        UnLock();
        EndDragCallBack(songId);
    });
    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    // Tickets and the item factor apply to one live only. The handlers of the buttons set them
    // again if the player chooses them.
    last.useLiveTicket = last.kakeraMagnification = 0;
    last.isTourEvent = false;

    idolTypeSpritePack_ = SpritePack::Load("IdolTypeSpritePack");
    // Everything below works on the song list, so it has to be there before the jackets are loaded
    // and the setting is restored.
    co_await ConnectionManager::Instance()->RequireKept(&Connection::Cache::getSongListReply, &Connection::ServerCalls::GetSongList);
    co_await SongUtility::LoadJacketSprite(SongUtility::GetStatusList());
    for (const auto& toggle : irCourceToggle_)
        if (toggle) toggleOnClearIcons_.push_back(toggle->Host()->Find("clear"));
    for (const auto& icon : toggleOnClearIcons_) icon->SetActive(false);
    // One id for all video toggles: it says only that a video is chosen, not in which orientation.
    for (const auto& toggle : irMVToggle_) toggle->ToggleID = LiveCouseMV_;

    co_await CheckAndSetLastSetting();
    const auto self = ProfileUtility::GetSelf();
    irLP_->text = TextOf("common_value_0", self ? self->lp : 0);
    // Comes before RefreshSongUI, which needs the event to pick the price, the bonus and the
    // button.
    co_await InitializeEvent();
    ShowRehearsal();
    RefreshSongUI(false);
    UserData::Instance()->onChanged.Add(this, [this] { RefreshTicketButton(); });
}

Routine SongSelectView::OnUpdateCoroutine() { co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::SongSelect, {}); }

Routine SongSelectView::OnTerminate() {
    // On the way to the next screen the preview keeps playing.
    if (!isToNext_) Sonex::SoundManager::Instance()->stopBGM();
    StoreLastSetting();
    co_return;
}

void SongSelectView::OnQuit() { StoreLastSetting(); }

// ---- the last setting ----

void SongSelectView::StoreLastSetting() {
    // An empty list has no song to store, so the former setting remains.
    if (!selectedSong_) return;
    // When the player moves on, the button's handler has already written these values. Writing
    // them again would turn a rehearsal into a normal live.
    if (!isToNext_) SetLiveSetting();
    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    last.selectedFilter = int(filter_);
    last.selectedSort = int(sort_);
    last.selectedSongType = int(selectedSongType_);
    last.Store();
}

// Chooses the song that another screen has requested. If it isn't the previously chosen one, also resets course, orientation and order.
void SongSelectView::OverwriteLastSetting() {
    const auto* jump = Given<SongJumpParam>();
    const Song* song = jump ? SongUtility::GetStatus(jump->songId) : nullptr;
    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    // Without a request, or with an unknown song, the stored setting stays as it is.
    if (!song) return;
    last.gameMode = GameMode::RhythmGame;
    // The tab is set to the song's own type and the filter to all songs, so that neither hides the
    // requested song. The suspended filter is dropped too, or ChooseCourse could bring it back.
    last.selectedFilter = int(Filter::AllSongs);
    last.suspendedFilter.reset();
    last.selectedSongType = int(song->song_type);
    // Compared before songId is overwritten below.
    if (song->mst_song_id == last.songId) return;
    last.difficulty = 0;
    last.course = LiveCourse::TwoMixHorizontal;
    last.screenMode = ScreenMode::Landscape;
    last.songId = song->mst_song_id;
    last.selectedSort = int(Sort::Defalut);
}

// Whether the song is listed on the stored tab with the stored filter.
bool SongSelectView::IsListed(int songId) const {
    const Song* song = SongUtility::GetStatus(songId);
    // Uses the members and not the stored setting, so tab, filter and course must be restored
    // before the call.
    if (!song || song->song_type != selectedSongType_) return false;
    return SongUtility::IsOffered(*song) && SongSelect::IsKept(*song, filter_, liveCourse_);
}

Routine SongSelectView::CheckAndSetLastSetting() {
    OverwriteLastSetting();
    // A copy, taken after a request from another screen has been written into the setting.
    const GameData::LastLiveSetting last = GameData::Instance()->lastLiveSetting;
    selectedSongType_ = Within(last.selectedSongType, SongType::Normal, SongType(4), SongType::Normal);
    filter_ = Within(last.selectedFilter, Filter::Begin, Filter::Num, Filter::AllSongs);
    liveCourse_ = Within(int(last.course), LiveCourse::TwoMixVertical, LiveCourse::Num, LiveCourse::TwoMixHorizontal);
    // A video is stored through the game mode, since the range above doesn't let None through.
    if (last.gameMode == GameMode::MVMode) liveCourse_ = LiveCourse::None;
    // The stored song may have left its special tab. The screen then starts on the normal tab with
    // all songs and the first song, and sort_ and screenMode_ keep their initial values. The
    // normal tab needs no such check, because RefreshSongList falls back to its first song.
    if (selectedSongType_ != SongType::Normal && !IsListed(last.songId)) {
        selectedSongType_ = SongType::Normal;
        filter_ = Filter::AllSongs;
        co_return co_await InitializeSongList(0);
    }
    sort_ = Within(last.selectedSort, Sort::Begin, Sort::Num, Sort::Defalut);
    screenMode_ = Within(int(last.screenMode), ScreenMode::Landscape, ScreenMode(2), ScreenMode::Landscape);
    for (size_t mode = 0; mode < irCousePanel_.size(); ++mode) irCousePanel_[mode]->SetActive(mode == size_t(screenMode_));
    co_await InitializeSongList(last.songId);
}

// ---- the list ----

Routine SongSelectView::InitializeSongList(int songId) {
    modeToggleGroup->Select(int(screenMode_));
    for (const Song& song : SongUtility::GetStatusList()) {
        const size_t type = size_t(song.song_type);
        // A song without a released course can't be played, and a type without a place in
        // songTypeGroup_ has no tab.
        if (song.released_course_list.empty() || type == 0 || type >= songTypeGroup_.size()) continue;
        if (SongUtility::IsOffered(song)) songTypeGroup_[type].push_back(song);
    }
    const bool hasLimited = !songTypeGroup_[size_t(SongType::Limited)].empty(), hasEvent = !songTypeGroup_[size_t(SongType::Event)].empty();
    // There are three sets of tabs: 0 with limited songs only, 1 with event songs only, 2 with
    // both. If neither kind exists, none is chosen here.
    if (hasLimited || hasEvent) songTypeTab_ = irSongTiypTab[hasLimited && hasEvent ? 2 : hasEvent ? 1 : 0];
    for (const ToggleGroup& tabs : irSongTiypTab) tabs->Host()->SetActive(tabs == songTypeTab_);
    if (songTypeTab_) songTypeTab_->Select(int(selectedSongType_));
    RefreshSongList(songId);
    ShowFilterName();
    co_await NextFrame();
}

// The list depends only on tab, filter, order and course, not on the song in the middle.
bool SongSelectView::RefreshSongList(int songId) {
    SongSelect::Songs list = SongSelect::SongFilter(songTypeGroup_[size_t(selectedSongType_)], filter_, liveCourse_);
    const bool hasSongs = !list.empty();
    if (hasSongs) {
        SongSelect::SongSort(list, sort_, liveCourse_);
        const auto found = std::ranges::find(list, songId, &Song::mst_song_id);
        // A song that isn't listed gives the first place. In {7, 12, 9}, song 12 starts at 1 and
        // song 0 at 0.
        const int start = found == list.end() ? 0 : int(found - list.begin());
        const bool isWhole = selectedSongType_ == SongType::Normal && filter_ == Filter::AllSongs;
        const bool hasRoom = int(list.size()) < SongSelect::JacketManager::loopThr_;  // a longer row wraps around
        // The coming songs follow only the complete normal list, and only while the row is short
        // enough not to wrap. The size is read here because the list is moved away in the next
        // step.
        comingSongs_->Show(isWhole && hasRoom ? int(list.size()) : 0);
        jackets_->SetSongList(std::move(list), start);
    }
    // Read back from the jackets after they got the new list. With an empty list they keep their
    // old one, and the 0 makes the handlers that need a song do nothing.
    selectedSong_ = hasSongs ? jackets_->GetCenterMstSongId() : 0;
    irEmptyOffGroup_->SetActive(hasSongs);
    irEmptyOnGroup_->SetActive(!hasSongs);
    return hasSongs;
}

void SongSelectView::ShowFilterName() {
    if (!irFilterBtnText_) return;
    // The number has two digits: filter 3 gives live_select_sort_slt_03.
    irFilterBtnText_->text = TextOf(Format("live_select_sort_slt_{0:D2}", int(filter_)));
    // Seven characters fit in normal size, and from eight on the text shrinks.
    irFilterBtnText_->shrinks = Strings::Length(irFilterBtnText_->text) > 7;
}

void SongSelectView::OnChangeSongTypeToggleGroup(int iSelectedId, int) {
    if (iSelectedId < int(SongType::Normal) || iSelectedId > int(SongType::Event)) return;
    selectedSongType_ = SongType(iSelectedId);
    // The new tab has other songs, so it starts with its first one.
    RefreshSongList(0);
    RefreshSongUI(true);
}

void SongSelectView::OnSongFilterButton() {
    if (IsLock()) return;
    Lock();
    const auto content = SongFilterContent::ShowPopup(filter_, sort_, {}, Unlocking());
    if (!content) return UnLock();
    content->Window->OnHiddenCallback = [this, content](PopupAnswer answer) {
        if (answer != PopupAnswer::Ok || !content || !content->IsChanged()) return true;
        // The three former values are kept, because the new choice is tried on the real members
        // and may have to be undone.
        const Filter filter = std::exchange(filter_, content->GetSelectedFilter());
        const Sort sort = std::exchange(sort_, content->GetSelectedSort());
        const LiveCourse course = std::exchange(liveCourse_, OpenCourse());  // the player means the course that is displayed
        // Taken before the list changes, since both the attempt and the undoing need it.
        const int song = jackets_->GetCenterMstSongId();
        if (RefreshSongList(song)) {
            // The player has just chosen a filter, so an older suspended one must not return.
            GameData::Instance()->lastLiveSetting.suspendedFilter.reset();
            ShowFilterName();
            RefreshSongUI(false);
        } else {
            // No song passes the new choice. The attempt has already shown the empty state and set
            // selectedSong_ to 0, so restoring the members isn't enough and the list is built
            // again.
            filter_ = filter;
            sort_ = sort;
            liveCourse_ = course;
            RefreshSongList(song);
            KeyPopup::Show("live_select_07", "live_select_08", MessagePopupButtonType::Ok);
        }
        return true;
    };
}

// ---- the song in the middle ----

void SongSelectView::BeginDragCallBack() { CenterSongFrame::Instance()->Hide(); }

void SongSelectView::EndDragCallBack(int songId) {
    if (ViewStatus() > ViewStatusType::Idol) return;  // place and music are already those of the next screen
    selectedSong_ = songId;
    RefreshSongUI(true);
    CenterSongFrame::Instance()->Show();
}

void SongSelectView::RefreshSongUI(bool force) {
    const Song* song = SelectedSong();
    if (!song) return;
    // Comes before RefreshNextBtn, which uses it to choose between the item button and the normal
    // one.
    isUseKakeraSong_ = isKakeraEvent_ && song->mst_song_id == currentEventInfo_.mst_song_id;
    const auto price = Vyxo::GetGUI(irCost_->Host()->Parent(), "Title");
    price.SetText(TextOf(isUseKakeraSong_ ? "eventview_event_c_item_shortname" : "live_select_cost"));
    irSongName_->text = SongUtility::GetName(song->mst_song_id);
    constexpr float longestName = 600, beside = 144;  // beside: room for the icon and the button next to the name
    // Follows the name up to a limit: a name 400 wide gives 544, one of 800 gives 744.
    irSongName_->Host()->Parent()->place.Rect()->SetWidth(std::min(irSongName_->PreferredWidth(), longestName) + beside);
    idolTypeSpritePack_->Paste(int(song->idol_type), irSongType_);
    UIManager::Instance()->SetPlace(SongUtility::GetStageName(song->mst_song_id), ShowsPlace);
    SongUtility::PlaySongPreview(song->mst_song_id, force);
    // Opens the course toggles before the frame is drawn, and both use OpenCourse, so ranks and
    // toggles agree.
    ShowCourse(*song);
    RefreshNextBtn();
    RefreshSongFrameUI(*song);
    ticketPanel->Host()->SetActive(selectedSongType_ != SongType::Event);
    eventItemCount->SetActive(selectedSongType_ == SongType::Event && isKakeraEvent_);
}

void SongSelectView::RefreshSongFrameUI(const Song& song) {
    const Course* course = SelectedCourse();
    const auto frame = CenterSongFrame::Instance();
    // Without a course status the three ranks are 0. The download mark uses the same test as
    // RefreshNextBtn, so mark and button agree.
    frame->SetData({.type = song.idol_type,
                    .songLP = song.lp,
                    .isNew = !song.is_played,
                    .isDownload = !SongUtility::IsBGMFileExists(song.resource_id),
                    .scoreRank = course ? course->score_rank : 0,
                    .comboRank = course ? course->combo_rank : 0,
                    .clearRank = course ? course->clear_rank : 0,
                    .bonusSprite = EventCommon::CheckBonus4IdolType(song.idol_type, eventScheduleType_) ? eventBonusSprite_ : nullptr,
                    .songType = song.song_type});
    frame->SetDisplayType(IsMV() ? CenterSongFrame::DisplayType::MV : CenterSongFrame::DisplayType::Default);
    frame->Refresh();
}

std::string SongSelectView::GetSongLevelText(int level) {
    const auto data = LocalData::Instance();
    // The higher limit must be tested first, because such a level also passes the lower one. With
    // limits of 15 and 10, level 16 gets the first colour, 12 the second and 9 none.
    if (level >= data->GetInt("param_songlevel_high", 15)) return Format("<color=#C000EE>{0}</color>", level);
    if (level >= data->GetInt("param_songlevel_middle", 10)) return Format("<color=#FF0000>{0}</color>", level);
    return TextOf("common_value_0", level);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::SongSelectView,
         FIELDS(body, comingSongs_, irEmptyOffGroup_, irEmptyOnGroup_, irSongTiypTab, irFilterBtnText_, irCousePanel_, irCourceToggleGroup_,
                modeToggleGroup, irCourceToggle_, irMVToggle_, irNextBtn_, irSongName_, irSongType_, irLP_, irSongLv_, irCost_, selectedEffect,
                ticketButton, ticketPanel, rankingButton, songRewardButton, irEventBtn_, irKakeraBtn_, eventItemCount, irRehearsalBtn_,
                eventLiveButtonDetail),
         HANDLERS(OnChangeSongTypeToggleGroup, OnChangeCourseToggleGroup, OnChangeModeToggleGroupe, OnSongFilterButton, OnDecideVitalBtn,
                  OnDecideLiveTicketBtn, OnDecideEventItem, OnDecideMVBtn, OnDecideRehearsalBtn, OnDownloadBtn, OnLPBtn, OnSongInfoBtn,
                  OnSongRewardBtn, OnSongRankingBtn, OnPlayInfoBtn))
