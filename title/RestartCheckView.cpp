#include "title/RestartCheckView.h"

#include <algorithm>

#include "catalog/JobUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/core/Scenes.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/KeyPopup.h"
#include "live/core/PlayLog.h"
#include "net/ConnectionManager.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "session/LiveUserSetting.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "wire/Account.h"
#include "wire/Cards.h"
#include "wire/ErrorCodes.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {
namespace {

using Live::PlayLog;
using MessagePopupButtonType::Ok;
using MessagePopupButtonType::YesNo;

constexpr int No = 1;

// How far the live was played whose record this is. The server gives back what one has cost that wasn't played at all.
int SecondsPlayed() {
    PlayLog record;
    record.SetMode(PlayLog::Mode::Resume);
    return int(std::max(record.GetLastRecordTime(), 0.0));
}

int FilterOfLastLive() { return Preferences::GetInt(PlayerPrefsKey::LastLiveSettingFiletr, 8); }
int SortOfLastLive() { return Preferences::GetInt(PlayerPrefsKey::LastLiveSettingSort, 0); }

}  // namespace

// ---- the checks ----

Routine RestartCheckView::OnInitialize() {
    RestoreLastLiveSetting();
    co_await CheckLounge();
    co_await CheckLive();
    co_await CheckJob();
    if (live_ == LiveState::None && !isJob_ && !isLoungeClose) {
        const auto loading = UIManager::Instance()->NowLoading;
        if (loading->DisplayLoadingType != LoadingType::Comic) {  // which comes next
            loading->Hidden(0.2f);
            co_await loading->WaitAnimation();
        }
        JumpView(defaultNextView_);
    }
    co_await NextFrame();
}

void RestartCheckView::RestoreLastLiveSetting() {
    const int songId = Preferences::GetInt(PlayerPrefsKey::LastLiveSettingSongId);
    const auto* song = SongUtility::GetStatus(songId);
    const auto data = GameData::Instance();
    if (!song || !data) return;
    const auto mode = Live::GameMode(Preferences::GetInt(PlayerPrefsKey::LastLiveSettingGameMode));
    const auto course = Connection::LiveCourse(Preferences::GetInt(PlayerPrefsKey::LastLiveSettingCource));
    if (mode != Live::GameMode::MVMode && course == Connection::LiveCourse::None) return;
    GameData::LastLiveSetting& last = data->lastLiveSetting;
    last.songId = songId;
    last.course = course;
    last.gameMode = mode;
    last.screenMode = Live::ScreenMode(Preferences::GetInt(PlayerPrefsKey::LastLiveSettingScreenMode));
    last.selectedSongType = int(song->song_type);
    last.selectedFilter = FilterOfLastLive();
    last.selectedSort = SortOfLastLive();
}

Routine RestartCheckView::CheckLounge() {
    const auto self = ProfileUtility::GetSelf();
    if (!self || self->lounge_id.empty()) co_return;
    const auto manager = ConnectionManager::Instance();
    co_await manager->Request<Connection::GetSelfLoungeReply>(
        [](auto& connection) { return connection.GetSelfLounge(); }, Connection::Connection::MakeCacheFlag::Self,
        [this](auto& reply) { isLoungeClose = reply.lounge.is_deleted; },
        [](int errorCode) { return errorCode != Connection::Error::LoungeUnattached; });
    if (isLoungeClose)
        co_await manager->Request<Connection::LeaveLoungeReply>([](auto& connection) { return connection.LeaveLounge(); },
                                                                Connection::Connection::MakeCacheFlag::Self);
    co_await NextFrame();
}

Routine RestartCheckView::CheckLive() {
    co_await ConnectionManager::Instance()->Request<Connection::GetPendingDataReply>(
        [](auto& connection) { return connection.GetPendingData(); }, 0, [this](auto& reply) {
            pending_ = reply.pending_song;
            isAnswered_ = true;
        });
    PlayLog::TakeOver();
    isLivePlayLog_ = PlayLog::IsExist();
    if (pending_.mst_song_id <= 0) {
        if (isLivePlayLog_ && isAnswered_) PlayLog::Delete();  // the server knows how it ended
        else if (isLivePlayLog_) live_ = LiveState::Kept;
        co_return;
    }
    live_ = Compare();
    if (live_ != LiveState::Resumable) co_return;
    if (SongUtility::GetStatus(pending_.mst_song_id)) {
        GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
        last.guest = pending_.user_summary;
        last.guestIdolType = int(pending_.guest_idol_type);
    } else {
        live_ = LiveState::None;
        co_await GiveUpLive(false);
    }
}

RestartCheckView::LiveState RestartCheckView::Compare() {
    if (pending_.is_expired) return LiveState::Expired;
    liveParam_ = MakeAsset<Live::LiveSceneParameterData>();
    if (!isLivePlayLog_ || !PlayLog::GetSetting(*liveParam_)) return LiveState::Failed;
    const auto mode = liveParam_->screenMode == Live::ScreenMode::Landscape ? Connection::LiveMode::Horizontal : Connection::LiveMode::Vertical;
    const bool isSame = pending_.mst_song_id == liveParam_->songId && pending_.course == liveParam_->rhythmGameData.course &&
                        pending_.mode == mode && pending_.guest_user_id == liveParam_->rhythmGameData.guestUserId;
    return isSame ? LiveState::Resumable : LiveState::Failed;
}

Routine RestartCheckView::CheckJob() {
    const auto ticket = JobUtility::GetJobStartData();
    if (!ticket) {  // if one has begun, its answer was lost: the server gives back what it has cost
        co_await ConnectionManager::Instance()->Request<Connection::CancelJobReply>([](auto& connection) { return connection.CancelJob(); });
        co_return;
    }
    isJob_ = true;
    const auto jobs = mConnection->GetJobListFromCache();
    const auto has = [&](const std::vector<Connection::JobStatus>& list) {
        return std::ranges::find(list, ticket->JobMstId, &Connection::JobStatus::mst_job_id) != list.end();
    };
    isJobFailure_ = !jobs || !(has(jobs->job_list) || has(jobs->job_special_list));
}

// ---- what is asked ----

Routine RestartCheckView::OnBeginView() {
    Sonex::SoundManager::Instance()->stopBGM();  // of a download; a live and a story have their own
    if (isLoungeClose) {
        const auto popup = KeyPopup::Show("common_popup_error_title", "lounge_error_03", Ok);
        if (popup) co_await Vyxo::Dialog::VyxoDialogSystem::Instance()->WaitHiddenDialog(popup->DialogID);
    }
    if (live_ != LiveState::None) ShowLivePopup();
    else if (isJob_) ShowJobPopup();
    else JumpView(defaultNextView_);
    co_await NextFrame();
}

void RestartCheckView::OnJumpViewing(Ovra::ViewType to) {
    if (to == defaultNextView_) UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
}

void RestartCheckView::ShowLivePopup() {
    if (live_ == LiveState::Resumable) return ShowLiveResumePopup();
    if (live_ == LiveState::Kept) {
        KeyPopup::Show("title_live_restart_00", "title_live_restart_kept", Ok, [this](int) { JumpView(defaultNextView_); });
        return;
    }
    KeyPopup::Show("title_live_restart_03", live_ == LiveState::Expired ? "title_live_restart_05" : "title_live_restart_04", Ok,
                   [this](int) { StartRoutine(GiveUpLive(true)); });
}

void RestartCheckView::ShowLiveResumePopup() {
    KeyPopup::Show("title_live_restart_00", "title_live_restart_01_b", YesNo,
                   [this](int id) { id == No ? ShowLiveGiveUpPopup() : ResumeLive(); });
}

void RestartCheckView::ShowLiveGiveUpPopup() {
    KeyPopup::Show("title_live_restart_00", "title_live_restart_02_b", YesNo, [this](int id) {
        if (id == No) ShowLiveResumePopup();
        else StartRoutine(GiveUpLive(true));
    });
}

void RestartCheckView::ShowJobPopup() {
    if (!isJobFailure_) return ShowJobResumePopup();
    JobUtility::DeleteJobSetting();
    KeyPopup::Show("title_job_restart_03", "title_job_restart_04", Ok, [this](int) { JumpView(defaultNextView_); });
}

void RestartCheckView::ShowJobResumePopup() {
    KeyPopup::Show("title_job_restart_00", "title_job_restart_01", YesNo, [this](int id) { id == No ? ShowJobGiveUpPopup() : ResumeJob(); });
}

void RestartCheckView::ShowJobGiveUpPopup() {
    KeyPopup::Show("title_job_restart_00", "title_job_restart_02", YesNo, [this](int id) {
        if (id == No) ShowJobResumePopup();
        else StartRoutine(CancelJob());
    });
}

// ---- what comes of it ----

// The record goes even when the server didn't hear of it: it will be asked about the live again.
Routine RestartCheckView::GiveUpLive(bool jumps) {
    const auto manager = ConnectionManager::Instance();
    const int seconds = live_ == LiveState::Failed ? 0 : SecondsPlayed();
    if (pending_.is_rehearsal)
        co_await manager->Request<Connection::BreakRehearsalReply>([=](auto& connection) { return connection.BreakRehearsal({.seconds = seconds}); });
    else co_await manager->Request<Connection::BreakSongReply>([=](auto& connection) { return connection.BreakSong({.seconds = seconds}); },
                                                                Connection::Connection::MakeCacheFlag::EventMacaroon);  // an event's items come back, too
    if (isLivePlayLog_) PlayLog::Delete();
    if (jumps) JumpView(defaultNextView_);
}

void RestartCheckView::ResumeLive() {
    auto* parameter = Scenes::FindFirst<Live::LiveSceneParameter>();
    Live::LiveSceneParameterData& live = *parameter->data;  // which the live's scenes read too
    PlayLog::GetSetting(live);
    live.use = true;
    live.playMode = pending_.is_rehearsal ? Live::PlayMode::Rehearsal : Live::PlayMode::Normal;

    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    const auto* song = SongUtility::GetStatus(live.songId);
    last.isRehearsal = pending_.is_rehearsal;
    last.course = live.rhythmGameData.course;
    last.songId = live.songId;
    last.screenMode = live.screenMode;
    last.selectedSongType = int(song ? song->song_type : Connection::SongType::Normal);
    last.selectedFilter = FilterOfLastLive();
    last.selectedSort = SortOfLastLive();

    UserSetting::CopyInLiveParam(*parameter);
    live.rhythmGameData.inputMode = Live::InputMode::Resume;
    Scenes::Load("LiveLoader");
}

void RestartCheckView::ResumeJob() {
    CommuSettings::SetStory(JobUtility::GetJobStartData(), CommuType::jobexec);
    Scenes::LoadInBackground("LumethCommu");
}

// Its ticket goes likewise.
Routine RestartCheckView::CancelJob() {
    co_await ConnectionManager::Instance()->Request<Connection::CancelJobReply>([](auto& connection) { return connection.CancelJob(); });
    JobUtility::DeleteJobSetting();
    JumpView(defaultNextView_);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::RestartCheckView)
