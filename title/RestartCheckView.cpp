#include "title/RestartCheckView.h"

#include <algorithm>

#include "catalog/JobUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "catalog/purse/BuyJewel.h"
#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "live/core/PlayLog.h"
#include "live/core/RhythmGameResult.h"
#include "net/ConnectionManager.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "session/LiveUserSetting.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"
#include "wire/Cards.h"
#include "wire/ErrorCodes.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {
namespace {

using Live::PlayLog;

// How many whole seconds of the recorded live were played. If it is 0, the server refunds the cost.
int SecondsPlayed() {
    PlayLog record;
    record.SetMode(PlayLog::Mode::Resume);
    return int(std::max(record.GetLastRecordTime(), 0.0));
}

}  // namespace

// ---- the checks ----

Routine RestartCheckView::OnInitialize() {
    RestoreLastLiveSetting();
    PlayLog::TakeOver();
    co_await GameData::Instance()->ReportEnds();
    co_await CheckLounge();
    if (BuyJewel::IsUnsettled()) questions_.push_back(BuyJewel::Settle);
    next_ = PrepareResult().value_or(defaultNextView_);
    if (next_ == defaultNextView_) {
        co_await CheckLive();
        co_await CheckJob();
    }
    if (!questions_.empty()) co_return;
    const auto loading = UIManager::Instance()->NowLoading;
    if (next_ == defaultNextView_ && loading->DisplayLoadingType != LoadingType::Comic) {  // the home has its own loading screen, a comic
        loading->Hidden(0.2f);
        co_await loading->WaitAnimation();
    }
    JumpView(next_);
}

// The song list opens at the last live's song, unless none was played or the song is no longer there.
void RestartCheckView::RestoreLastLiveSetting() {
    GameData::LastLiveSetting last = GameData::Instance()->lastLiveSetting;
    last.Restore();
    const auto* song = SongUtility::GetStatus(last.songId);
    const bool wasPlayed = last.gameMode == Live::GameMode::MVMode || last.course != Connection::LiveCourse::None;
    if (!song || !wasPlayed) return;
    last.selectedSongType = int(song->song_type);
    GameData::Instance()->lastLiveSetting = last;
}

Routine RestartCheckView::CheckLounge() {
    const auto self = ProfileUtility::GetSelf();
    if (!self || self->lounge_id.empty()) co_return;
    const auto manager = ConnectionManager::Instance();
    const auto isShown = [](int errorCode) { return errorCode != Connection::Error::LoungeUnattached; };  // no lounge: nothing to tell
    const auto reply = co_await manager->Request(&Connection::ServerCalls::GetSelfLounge, isShown);
    if (reply && reply->lounge.is_deleted) {
        questions_.push_back([this] { return Tell("common_popup_error_title", "lounge_error_03"); });
        co_await manager->Request(&Connection::ServerCalls::LeaveLounge);
    }
}

Routine RestartCheckView::CheckLive() {
    const auto reply = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::GetPendingData);
    if (reply) pending_ = reply->pending_song;
    const auto tellRecordIsKept = [this] { return Tell("title_live_restart_00", "title_live_restart_kept"); };
    if (pending_.mst_song_id <= 0) {
        if (!PlayLog::IsExist()) co_return;
        if (reply) PlayLog::Delete();  // for the server, the live is over
        else questions_.push_back(tellRecordIsKept);
    } else if (pending_.is_expired || !HasRecord()) {
        questions_.push_back([this]() -> Routine {
            co_await Tell("title_live_restart_03", pending_.is_expired ? "title_live_restart_05" : "title_live_restart_04");
            co_await CancelLive();
        });
    } else if (!connection_->GetSongListFromCache()) {
        questions_.push_back(tellRecordIsKept);  // can't be resumed without the song list
    } else if (!SongUtility::GetStatus(pending_.mst_song_id)) {
        co_await CancelLive();
    } else {
        GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
        last.guest = pending_.user_summary;
        last.guestIdolType = int(pending_.guest_idol_type);
        questions_.push_back([this] { return AskForLive(); });
    }
}

bool RestartCheckView::HasRecord() const {
    const auto live = MakeAsset<Live::LiveSceneParameterData>();
    if (!PlayLog::GetSetting(*live)) return false;
    const auto mode = live->screenMode == Live::ScreenMode::Landscape ? Connection::LiveMode::Horizontal : Connection::LiveMode::Vertical;
    return pending_.mst_song_id == live->songId && pending_.course == live->rhythmGameData.course && pending_.mode == mode &&
           pending_.guest_user_id == live->rhythmGameData.guestUserId;
}

Routine RestartCheckView::CheckJob() {
    const auto ticket = JobUtility::GetJobStartData();
    if (!ticket) {  // the reply to a job's start may have been lost: then the server refunds the job
        co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::CancelJob);
        co_return;
    }
    const auto jobs = connection_->GetJobListFromCache();
    if (!jobs) co_return;  // without the job list, the player is asked at a later login
    const auto has = [&](const std::vector<Connection::JobStatus>& list) {
        return std::ranges::find(list, ticket->JobMstId, &Connection::JobStatus::mst_job_id) != list.end();
    };
    if (has(jobs->job_list) || has(jobs->job_special_list)) {
        questions_.push_back([this] { return AskForJob(); });
    } else {
        questions_.push_back([this]() -> Routine {
            co_await Tell("title_job_restart_03", "title_job_restart_04");
            co_await CancelJob();
        });
    }
}

// ---- what is asked ----

Routine RestartCheckView::OnBeginView() {
    Sonex::SoundManager::Instance()->stopBGM();  // DownLoadView may have started music
    co_return;
}

Routine RestartCheckView::OnUpdateCoroutine() {
    const TouchLock lock;
    for (const auto& ask : questions_) co_await ask();
    JumpView(next_);
}

void RestartCheckView::OnJumpViewing(Ovra::ViewType to) {
    if (to == defaultNextView_) UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
}

// Throws GiveUp if a change of screens closes the popup before the player has answered.
static RoutineOf<PopupAnswer> Ask(const char* titleKey, const char* messageKey, MessagePopupButtonType buttons) {
    const PopupAnswer answer = co_await AnswerTo(KeyPopup::Show(titleKey, messageKey, buttons));
    if (answer == PopupAnswer::None) throw GiveUp();
    co_return answer;
}

Routine RestartCheckView::Tell(const char* titleKey, const char* messageKey) { co_await Ask(titleKey, messageKey, MessagePopupButtonType::Ok); }

// Asks whether to resume, and if not, whether to cancel for good. Returns only once the player has answered the second question with yes.
Routine RestartCheckView::AskToResume(const char* titleKey, const char* resumeKey, const char* cancelKey, void (RestartCheckView::*resume)()) {
    for (bool isSure = false; !isSure;) {
        if (co_await Ask(titleKey, resumeKey, MessagePopupButtonType::YesNo) == PopupAnswer::Ok) {
            (this->*resume)();
            throw GiveUp();  // ends OnUpdateCoroutine, which would open the home
        }
        isSure = co_await Ask(titleKey, cancelKey, MessagePopupButtonType::YesNo) == PopupAnswer::Ok;
    }
}

Routine RestartCheckView::AskForLive() {
    co_await AskToResume("title_live_restart_00", "title_live_restart_01_b", "title_live_restart_02_b", &RestartCheckView::ResumeLive);
    co_await CancelLive();
}

Routine RestartCheckView::AskForJob() {
    co_await AskToResume("title_job_restart_00", "title_job_restart_01", "title_job_restart_02", &RestartCheckView::ResumeJob);
    co_await CancelJob();
}

// ---- resuming and cancelling ----

// Deletes the record even if the server refuses the report: if the live is still pending then, the next login reports it again.
Routine RestartCheckView::CancelLive() {
    const auto manager = ConnectionManager::Instance();
    const int seconds = HasRecord() ? SecondsPlayed() : 0;
    if (pending_.is_rehearsal) co_await manager->Request([&](auto& connection) { return connection.BreakRehearsal({.seconds = seconds}); });
    else co_await manager->Request([&](auto& connection) { return connection.BreakSong({.seconds = seconds}); });
    PlayLog::Delete();
}

// If the server hasn't answered the report of a finished live or job, returns the result screen, which sends the report again.
// Gives that screen the live's result and parameters.
std::optional<Ovra::ViewType> RestartCheckView::PrepareResult() {
    if (PlayLog::GetEnd(*Resources::Get<Live::RhythmGameResultData>("Live/RhythmGameResult"))) {
        ApplyRecord();
        return Ovra::ViewType::LiveResult;
    }
    const auto job = JobUtility::GetJobStartData();
    return job && !job->report.empty() ? std::optional(Ovra::ViewType::JobResult) : std::nullopt;
}

Live::LiveSceneParameterData& RestartCheckView::ApplyRecord() {
    auto* parameter = Scenes::FindFirst<Live::LiveSceneParameter>();
    Live::LiveSceneParameterData& live = *parameter->data;  // the live's scenes read the same object
    PlayLog::GetSetting(live);
    live.use = true;

    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    const auto* song = SongUtility::GetStatus(live.songId);
    last.isRehearsal = live.playMode == Live::PlayMode::Rehearsal;
    last.course = live.rhythmGameData.course;
    last.songId = live.songId;
    last.screenMode = live.screenMode;
    last.selectedSongType = int(song ? song->song_type : Connection::SongType::Normal);

    UserSetting::CopyInLiveParam(*parameter);
    return live;
}

void RestartCheckView::ResumeLive() {
    Live::LiveSceneParameterData& live = ApplyRecord();
    live.rhythmGameData.inputMode = Live::InputMode::Resume;
    Scenes::Load("LiveLoader");
}

void RestartCheckView::ResumeJob() {
    CommuSettings::SetStory(JobUtility::GetJobStartData(), CommuType::jobexec);
    Scenes::LoadInBackground("LumethCommu");
}

// Deletes the ticket first: if CancelJob fails, the next login finds no ticket and calls it again.
Routine RestartCheckView::CancelJob() {
    JobUtility::DeleteJobSetting();
    co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::CancelJob);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::RestartCheckView)
