/*
 * Reports the outcome of a live to the server and leads the player on from there. OnInitialize
 * leaves at once in MVMode and otherwise sends one of the reports; only a finished live that the
 * server has accepted sets finishReply_, while the other paths jump to another view themselves.
 * With a reply, four panels load side by side, and Play then shows them in turn: score, song
 * rewards, earnings and fans. Live::PlayLog holds the bytes of a sent report so that it can be
 * repeated, and is deleted once the reply has been taken over.
 */
#include "screens/results/LiveResultView.h"

#include "assets/FlipstageEffectUtility.h"
#include "assets/InstanceCacheManager.h"
#include "catalog/EventCommon.h"
#include "catalog/LumethSoundManager.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/link/HttpRequest.h"
#include "frame/data/SequenceManager.h"
#include "live/core/PlayLog.h"
#include "net/ConnectionManager.h"
#include "net/RequestWriter.h"
#include "screens/gasha/GashaTicketGaugeContent.h"
#include "screens/results/LiveResultFan.h"
#include "screens/results/LiveResultPlayScore.h"
#include "screens/results/LiveResultReward.h"
#include "screens/results/LiveResultSongReward.h"
#include "screens/results/MissionCheck.h"
#include "screens/results/ResultEffects.h"
#include "session/GameData.h"
#include "session/LiveSceneParameter.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "wire/Account.h"
#include "wire/Methods.h"

namespace Ovra::Lumeth::LiveResult {

using Flag = Connection::Connection::MakeCacheFlag;
using Connection::BreakRehearsalArgs, Connection::BreakRehearsalReply, Connection::BreakSongArgs;
using Connection::BreakSongReply, Connection::EventType, Connection::FinishRehearsalArgs;
using Connection::FinishRehearsalReply, Connection::FinishSongArgs, Connection::FinishSongReply;
using Connection::SongStatus;

namespace {

// If an earlier report got no reply, sends the same bytes again. The server executes them only once.
template <class Args, class Reply>
Connection::Sent<Reply> Report(const Connection::Method::Call<Args, Reply>& method, const Args& args, const Live::RhythmGameResultData& result) {
    using namespace Connection::RequestWriter;
    // The saved bytes go out in place of args, so a value that has changed since, such as the
    // vitality, doesn't reach the server.
    if (const std::string report = Live::PlayLog::GetReport(); !report.empty()) return Connection::Sent<Reply>(SendAgain(method, report));
    const Connection::Sent<Reply> sent(Send(method, fields::bareInfo<Args>, &args, Connection::API::EntryPoint::Rpc));
    // Saved without waiting for the reply: if that gets lost, the next call finds the body and
    // takes the branch above.
    Live::PlayLog::SaveEnd(result, sent->Body());
    return sent;
}

// An error other than a connection error means that the server has answered, so the saved report
// is dropped and not repeated. After a connection error it's unknown whether the report arrived,
// so it stays for Report to send again. The result is true in both cases.
bool NoteRefusal(int errorCode) {
    if (!Connection::IsConnectionError(errorCode)) Live::PlayLog::DeleteEnd();
    return true;
}

// Gives 0 if there is no profile of the player.
int Vitality() {
    const auto self = ProfileUtility::GetSelf();
    return self ? self->vitality : 0;
}

}  // namespace

Routine LiveResultView::OnInitialize() {
    const auto sounds = Sonex::SoundManager::Instance();
    sounds->stopAll();
    const Setting liveData = Host()->Get<Live::LiveSceneParameter>()->data;
    const Result resultData = Host()->Get<Live::RhythmGameResult>()->data;
    songId_ = liveData->songId;
    // Nothing is reported in this mode, so no reply can tell whether the live belonged to a tour.
    // The setting is copied first because JumpController clears it.
    if (liveData->gameMode == Live::GameMode::MVMode) {
        isEventTour_ = GameData::Instance()->lastLiveSetting.isTourEvent;
        JumpController();
        co_return;
    }
    co_await APIRequestController(liveData, resultData);
    // Null after a rehearsal, a retired live or a refused report. These have already jumped to
    // another view, so nothing is loaded for the panels.
    if (!finishReply_) co_return;
    if (!finishReply_->result_idol_list.empty()) centerIdolId_ = finishReply_->result_idol_list.front().mst_idol_id;
    co_await SongUtility::LoadJacketSprite(SongUtility::GetStatusList());
    // LiveResultSongReward::Play speaks with this voice.
    co_await LumethSoundManager::Instance()->LoadIdolVoice(centerIdolId_, IdolVoiceType::Live);
    const RoutineHandle panels[] = {
        // all load at the same time
        StartRoutine(irLiveResultPlayScore_->Initialize(resultData, liveData, finishReply_)),
        StartRoutine(irLiveResultSongReared_->Initialize(resultData, liveData, finishReply_)),
        StartRoutine(irLiveResultReward_->Initialize(resultData, liveData, finishReply_)),
        StartRoutine(irLiveResultFan_->Initialize(resultData, liveData, finishReply_)),
    };
    // Waits in array order, but as all four are already running, the total is about that of the
    // slowest: 1, 3, 2 and 1 seconds take 3, not 7.
    for (const RoutineHandle& panel : panels) co_await panel;
    co_await Host()->Get<MissionCheck>()->Initialize();
    if (finishReply_->result_user.rank_up)
        co_await FlipstageEffectUtility::LoadRootControl("sse_prankup", [this](const auto& control) { rankUpBlueprint_ = control; });
    SequenceManager::Instance()->OnViewStart(SequenceManager::Mode::LiveResult);
}

// ---- the report ----

Routine LiveResultView::APIRequestController(Setting liveData, Result resultData) {
    const bool isRehearsal = GameData::Instance()->lastLiveSetting.isRehearsal;
    // Retiring is tested first, so a retired rehearsal goes to Break and not to RehearsalFinish.
    if (resultData->isRetired) co_await Break(resultData, isRehearsal);
    else if (isRehearsal) co_await RehearsalFinish(resultData);
    else co_await LiveFinish(liveData, resultData);
}

// The server has refused the report. If the live is still pending there, RestartCheckView offers to resume it from the play record.
void LiveResultView::OfferAgain() {
    // The play record is kept here, unlike on the other ways out, because the live may be resumed
    // from it.
    InstanceCacheManager::ClearAll();
    JumpView(Ovra::ViewType::RestartCheck);
    GameData::Instance()->lastLiveSetting.isTourEvent = false;
}

Routine LiveResultView::LiveFinish(Setting liveData, Result resultData) {
    const auto args = FinishArgs<FinishSongArgs>(*resultData, Vitality());
    // Has to be read before the request: Report saves a body, after which even a first report
    // would look like a repeated one.
    const bool isToldAgain = !Live::PlayLog::GetReport().empty();
    // Keeps the song as it was before this live, because FindReleases compares it with the reply's
    // song. In a repeat the cache may already hold the newer state, so the song in resultData is
    // left alone.
    if (const auto* song = SongUtility::GetStatus(songId_); song && !isToldAgain) resultData->song = *song;
    finishReply_ = co_await ConnectionManager::Instance()->Request(
        [&](auto&) { return Report(Connection::Method::LiveService::FinishSong, args, *resultData); }, NoteRefusal);
    if (!finishReply_) co_return OfferAgain();
    const FinishSongReply& reply = *finishReply_;
    isEventTour_ = reply.is_event_tour;
    // Without an earlier song there is nothing to compare, and no releases are noted.
    if (resultData->song.mst_song_id) releases_ = FindReleases(resultData->song, reply.song);
    // None of the cache updates below covers event stories, so a newly unlocked one calls for a
    // fresh list.
    uint32_t changed = reply.release_mst_event_story_id > 0 ? Flag::EventStoryList : 0;
    if (isToldAgain) {  // the cached lists may be newer than this repeated reply
        changed |= Flag::CardList | Flag::SongList | Flag::ItemList | Flag::IdolList;
    } else {
        connection_->UpdateCardListCache(reply.card_list);
        connection_->UpdateSongListCache(reply.song);
        connection_->UpdateMemorialListCache(reply.result_idol_list);
        connection_->UpdateItemListCache(reply.updated_item_list);
        connection_->UpdateIdolListCache(reply.updated_idol_list);
    }
    // A first report with no new event story leaves changed at 0 and needs no second request. A
    // repeat fetches four lists, or five with an event story.
    if (changed) co_await ConnectionManager::Instance()->Refresh(changed, "FinishSong");
    Live::PlayLog::Delete();  // not earlier: after an error above, the next login needs the play record
    irOKBtn_->SetActive(false);
}

Routine LiveResultView::RehearsalFinish(Result resultData) {
    // The reply stays local and finishReply_ stays null, which is how OnInitialize knows that no
    // panels follow.
    const auto args = FinishArgs<FinishRehearsalArgs>(*resultData, Vitality());
    const auto reply = co_await ConnectionManager::Instance()->Request(
        [&](auto&) { return Report(Connection::Method::LiveService::FinishRehearsal, args, *resultData); }, NoteRefusal);
    if (!reply) co_return OfferAgain();
    isEventTour_ = reply->is_event_tour;
    connection_->UpdateSongListCache(reply->song);
    Live::PlayLog::Delete();
    JumpController();
}

// Deletes the play record even if the server refuses the report.
Routine LiveResultView::Break(Result resultData, bool isRehearsal) {
    const auto server = ConnectionManager::Instance();
    const int vitality = Vitality();
    if (isRehearsal) {
        const auto reply =
            co_await server->Request([&](auto& call) { return call.BreakRehearsal(BreakArgs<BreakRehearsalArgs>(*resultData, vitality)); });
        // Without a reply this is false, and the player goes to the song selection.
        isEventTour_ = reply && reply->is_event_tour;
    } else {
        const auto reply = co_await server->Request([&](auto& call) { return call.BreakSong(BreakArgs<BreakSongArgs>(*resultData, vitality)); });
        isEventTour_ = reply && reply->is_event_tour;
    }
    Live::PlayLog::Delete();
    JumpController();
}

// isEventTour_ must be set before the call, as it alone picks the view. The flag in
// lastLiveSetting is cleared so that it doesn't carry over to a later live.
void LiveResultView::JumpController() {
    JumpView(isEventTour_ ? Ovra::ViewType::EventD : Ovra::ViewType::SongSelect);
    GameData::Instance()->lastLiveSetting.isTourEvent = false;
}

// ---- the panels ----

Routine LiveResultView::Play() {
    co_await UIManager::Instance()->Filter->WaitAnimation();
    Sonex::SoundManager::Instance()->playDirectSE("se_result", "live_success");
    // SkipWith is given each panel before that panel's routine begins, so a skip is tied to the
    // panel about to play.
    SkipWith(irLiveResultPlayScore_.Get());
    co_await PlayScore();
    SkipWith(irLiveResultSongReared_.Get());
    co_await PlaySongReward();
    SkipWith(irLiveResultReward_.Get());
    co_await PlayReward();
    SkipWith(irLiveResultFan_.Get());
    co_await PlayFan();
    // If the player has chosen to read a story, that is where they go, so the usual jump is left
    // out.
    if (!isHomeJump_ && !isEventStoryJump_) JumpController();
    co_await EndOfFrame();
}

Routine LiveResultView::PlaySongReward() {
    // Tested before Enter: the panel's Play would return at once, and the player would be asked
    // for OK on a panel with nothing new.
    if (!irLiveResultSongReared_->IsNewSongReward()) co_return;
    co_await Enter(irLiveResultSongReared_.Get());
    co_await irLiveResultSongReared_->Play();
    // The panel has played to its end, so there is nothing left to skip while waiting for OK.
    skipFilterButton->Host()->SetActive(false);
    co_await WaitOK();
    co_await Leave(irLiveResultSongReared_.Get());
    co_await NextFrame();
}

Routine LiveResultView::PlayReward() {
    co_await Enter(irLiveResultReward_.Get());
    co_await irLiveResultReward_->Play(false);
    skipFilterButton->Host()->SetActive(false);
    // The flag is set before the popup opens, so this view shows it at most once. No popup appears
    // if the live gave no points.
    if (!isGashaPopUpDisplayed_ && finishReply_->result_gasha_medal.get_point > 0) {
        isGashaPopUpDisplayed_ = true;
        GashaTicketGaugeContent::ShowPopup(finishReply_->result_gasha_medal);
    }
    co_await WaitOK();
    co_await Leave(irLiveResultReward_.Get());
}

Routine LiveResultView::PlayFan() {
    co_await Enter(irLiveResultFan_.Get());
    co_await irLiveResultFan_->Play();
    // Each step is awaited, so the messages about what was unlocked come one after another and
    // never overlap.
    co_await PlayRankUp();
    co_await PlayReleaseSong();
    co_await PlayMission();
    co_await Host()->Get<MissionCheck>()->Play();
    co_await PlayReleaseEventStory();
    co_await PlayReleaseStory();
    // Reading a story takes the place of the last OK; Play tests the same two flags before its own
    // jump.
    if (isHomeJump_ || isEventStoryJump_) co_return;
    skipFilterButton->Host()->SetActive(false);
    co_await WaitOK();
}

}  // namespace Ovra::Lumeth::LiveResult

DESCRIBE(Ovra::Lumeth::LiveResult::LiveResultView, FIELDS(irLiveResultSongReared_))
