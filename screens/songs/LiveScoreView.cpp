/*
 * Shows the result of the last live and reports it to the server. OnInitialize leaves at once if
 * the live was not a rhythm game; otherwise it fills the panel through Show and then waits for
 * Report. Report sends one of two requests, depending on whether the player retired, and the play
 * log is deleted in the reply handler. The view to return to comes from the live scene parameter.
 */
#include "screens/songs/LiveScoreView.h"

#include "engine/data/Resources.h"
#include "live/core/LiveSceneParameter.h"
#include "live/core/PlayLog.h"
#include "live/core/RhythmGameResult.h"
#include "net/ConnectionManager.h"
#include "screens/songs/SongUtility.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {

using Live::Evaluation;

Asset<Live::LiveSceneParameterData> Parameter() { return Resources::Get<Live::LiveSceneParameterData>("Live/LiveSceneParameter"); }

}  // namespace

Routine LiveScoreView::OnInitialize() {
    if (Parameter()->gameMode != Live::GameMode::RhythmGame) {  // a video has no score
        // Cancels this view and jumps on before the result is even loaded.
        CancelView = true;
        OnClickViewReturn();
        co_return;
    }
    const auto result = Resources::Get<Live::RhythmGameResultData>("Live/RhythmGameResult");
    Vyxo::GetGUI(this, "Panel/Return").VyxoButton->SetOnClickEvent([this] { OnClickViewReturn(); });
    // The figures are shown first, so they do not wait for the server's reply. The result asset
    // stays alive in this routine while Report uses it by reference.
    Show(*result);
    co_await Report(*result);
}

Routine LiveScoreView::Report(const Live::RhythmGameResultData& result) {
    using Flag = Connection::Connection::MakeCacheFlag;
    const auto server = ConnectionManager::Instance();
    if (result.isRetired) {
        // The log is deleted only in the reply handler, so it is still there while the request is
        // under way. A retired live sends just its playing time.
        co_await server->Request<Connection::BreakSongReply>([&](auto& server) { return server.BreakSong({.seconds = result.playTime}); }, Flag::Self,
                                                             [](auto&) { Live::PlayLog::Delete(); });
    } else {
        const auto count = [&](Evaluation evaluation) { return result.evaluation[size_t(evaluation)]; };
        const Connection::FinishSongArgs args{
            .score = result.score,
            .score_rank = int(result.rank),
            .combo = result.combo,
            .max_combo = result.totalNotes,
            .count_list = {count(Evaluation::PERFECT), count(Evaluation::GREAT), count(Evaluation::GOOD), count(Evaluation::SLOW),
                           count(Evaluation::FAST), count(Evaluation::MISS)},
            .is_full_combo = result.isFullCombo,
            .seconds = result.playTime,
            .sp_appeal_success = result.specialAppealResult != Live::SpecialAppealResult::Failed};
        co_await server->Request<Connection::FinishSongReply>([&](auto& server) { return server.FinishSong(args); },
                                                              Flag::Self | Flag::CardList | Flag::IdolList | Flag::SongList,
                                                              [](auto&) { Live::PlayLog::Delete(); });
    }
}

void LiveScoreView::Show(const Live::RhythmGameResultData& result) {
    const auto panel = Vyxo::GetGUI(this, "Panel");
    panel.GetGUI("Song").SetText(SongUtility::GetName(Parameter()->songId));
    // The retired panel and the figures exclude each other, but the texts of both are filled in
    // either case.
    panel.GetGUI("Retired").SetActive(result.isRetired);
    SongUtility::AttachJacketSprite(SongUtility::GetResourceId(Parameter()->songId), panel.GetGUI("Retired/Jacket").Image.Get());
    panel.GetGUI("Figures").SetActive(!result.isRetired);
    const auto figures = panel.GetGUI("Figures");
    figures.GetGUI("Score").SetText(Vyxo::NumberFormat(result.score));
    figures.GetGUI("Rank").SetText(DescribeEnum(result.rank).NameOf(int(result.rank)));
    figures.GetGUI("Combo/Value").SetText("{0}", result.combo);
    figures.GetGUI("FullCombo").SetActive(result.isFullCombo);
    // The path of each count contains the described name of its evaluation, so the objects under
    // Counts must carry the same names.
    for (const Evaluation one : {Evaluation::PERFECT, Evaluation::GREAT, Evaluation::GOOD, Evaluation::FAST, Evaluation::SLOW, Evaluation::MISS})
        figures.GetGUI("Counts/{0}/Value", DescribeEnum(one).NameOf(int(one))).SetText("{0}", result.evaluation[size_t(one)]);
}

void LiveScoreView::OnClickViewReturn() { JumpView(Parameter()->rhythmGameData.exRetuenView); }

}  // namespace Ovra

DESCRIBE(Ovra::LiveScoreView)
