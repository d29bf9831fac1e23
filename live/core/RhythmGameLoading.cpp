// How a rhythm game is set up: its pictures, note field, rules, lanes and play record.
#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/SongUtility.h"
#include "engine/draw/Screen.h"
#include "frame/data/MachineUtility.h"
#include "frame/data/PerformanceController.h"
#include "frame/data/UserSetting.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/NoteFieldParts.h"
#include "live/core/RhythmGameMgr.h"
#include "live/core/SequencePlayer.h"
#include "live/hud/PausePopup.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

namespace {

constexpr float AppearWidth = 0.5f;  // distance between lanes where notes appear, as a share of that at the targets

}  // namespace

// The parts refer to one another: `input` keeps references to four other members, so a Rules
// object must stay where it was made. The parameters of the live come later, in MakeRules.
RhythmGameMgr::Rules::Rules(const LaneGeometry& lanes, NoteField& field, GameDisplays& displays, LiveSounds& sounds)
    : judge({lanes, score, life, skills, field, displays, sounds}), input(playLog, judge, skills, life) {
    score.Init(displays);
    life.Init(displays);
    skills.Init(displays, sounds);
    skills.SetPlayLog(&playLog);
}

void RhythmGameMgr::SetInitializeParameter(Asset<LiveSceneParameterData> param, Asset<RhythmGameResultData> result) {
    // Comes first, as param_ is read below. `result` is copied here and moved only afterwards.
    LiveGame::SetInitializeParameter(std::move(param), result);
    result_ = std::move(result);
    const Connection::SongStatus* song = HasSong() ? SongUtility::GetStatus(param_->songId) : nullptr;
    if (!song) return;
    // The tutorial's live has no course set. It takes the level of TwoMixHorizontal, since without a level it would give no points.
    const auto course = param_->playMode == PlayMode::TutorialSong ? Connection::LiveCourse::TwoMixHorizontal : param_->rhythmGameData.course;
    if (const auto* status = SongUtility::GetCourseStatus(song, int(course))) songLv_ = status->level;
}

// The result has one entry for each id in unitCardIds, in the same order, so an index means the
// same slot in icons_ and on the display. If the second of three cards isn't owned, entry 1 is
// empty and the third card stays at 2.
std::vector<std::optional<SkillMgr::Card>> RhythmGameMgr::Cards() const {
    const auto owned = CardUtility::GetStatusList();
    std::vector<std::optional<SkillMgr::Card>> cards;
    for (const int id : param_->rhythmGameData.unitCardIds) {
        auto& card = cards.emplace_back();
        const auto found = std::ranges::find(owned, id, &Connection::CardStatus::mst_card_id);
        if (found == owned.end()) continue;
        const Connection::IdolStatus* idol = IdolUtility::GetStatus(found->mst_idol_id);
        // The card counts even if its idol has no status; its type is then None.
        card = {*found, idol ? idol->idol_type : Connection::IdolType::None};
    }
    return cards;
}

void RhythmGameMgr::LoadInit(AssetBundleDownloader& downloader) {
    LiveGame::LoadInit(downloader);
    if (!HasSong()) return;
    std::vector<std::string> icons;
    // LoadData looks for the pictures in these bundles, so both must get the bundle name from the
    // same function.
    for (const auto& card : Cards())
        if (card && card->status.mst_idol_id > 0) icons.push_back(CardUtility::GetCardIconBundleName(card->status));
    downloader.AddFile(icons);
}

// Missing pictures stay empty.
Routine RhythmGameMgr::LoadData(const AssetBundleDownloader& downloader) {
    title_ = LoadTitle(downloader);
    const auto cards = Cards();
    // icons_ isn't resized here, so it must have a place for each card of the unit.
    for (size_t i = 0; HasSong() && i < cards.size(); ++i) {
        if (!cards[i]) continue;
        const Connection::CardStatus& card = cards[i]->status;
        const std::string bundle = CardUtility::GetCardIconBundleName(card), name = CardUtility::GetCardIconSpritePath(card, "m");
        icons_[i] = LoadSprite(downloader, bundle, name);
        // A second try under another name: the same path with icon_ in front.
        if (!icons_[i]) icons_[i] = LoadSprite(downloader, bundle, "icon_" + name);
    }
    // Set after the pictures are in place, because UIInit passes them to the display. MainUpdate
    // calls UIInit in each frame, and it does nothing until this is true.
    isLoadComplete_ = true;
    co_return;
}

void RhythmGameMgr::UIInit() {
    if (!isLoadComplete_) return;
    panel_ = Host();
    const SpritePool sprites(*panel_->Ancestor(2)->Find("SpritePool"));
    hud_.Initialize(*panel_, sprites);
    hud_.hasInformation = hud_.hasScore = param_->playMode == PlayMode::Normal;
    hud_.hasCombo = HasSong();
    hud_.SetTitle(title_[0], title_[1]);
    for (size_t i = 0; i < icons_.size(); ++i)
        if (icons_[i]) hud_.SetIcon(int(i), icons_[i]);
    const bool canPause = param_->playMode == PlayMode::Normal || param_->playMode == PlayMode::Rehearsal;
    pauseButton_.Initialize(*panel_->Find("PauseButton"), sprites, canPause ? PauseButton::Mode::Normal : PauseButton::Mode::Skip);
    // Stays hidden until ShowUI brings it in with the rest of the display.
    pauseButton_.Hide(true);
    // The field comes first because MakeRules dereferences field_.
    MakeField();
    MakeRules();
    state_ = State::Init;
}

void RhythmGameMgr::MakeField() {
    SceneObject& root = *panel_->Ancestor(3);
    SceneObject& sprites = *root.Find("UICamera/SpritePool");
    const RhythmGameParameterData& game = param_->rhythmGameData;
    // Has to be right before play begins: OnNoteEvent drops notes outside this number of lanes,
    // and Play reads the keys by it.
    lanes_.maxLane = game.lane;
    hud_.targets.Initialize(*root.Find("PreCamera/TargetCanvas/GamePanel/Target"), SpritePool(sprites),
                            {game.lane, param_->screenMode == ScreenMode::Portrait, game.noteDesign, songType_, game.expandTarget6});
    // Without a PerformanceController, opaqueNotes is false.
    const auto performance = PerformanceController::Instance();
    field_ = MakeNoteField({.noteLayer = *root.Find("PreCamera/NoteCanvas/GamePanel/NoteTopPanel"),
                            .effectLayer = *root.Find("UICamera/EffectCanvas/GamePanel/EffectTopPanel"),
                            .sprites = sprites,
                            .lanes = lanes_,
                            .noteDesign = game.noteDesign,
                            .songType = songType_,
                            .visualMode = param_->liveVisualMode,
                            .appearMode = appearMode,
                            .opaqueNotes = performance && performance->AreNotesOpaque()});
}

void RhythmGameMgr::MakeRules() {
    rules_ = std::make_unique<Rules>(lanes_, *field_, hud_, *LiveSoundDirector::instance);
    // The skills get their parameters first, because life and score are given the skills along
    // with theirs.
    rules_->skills.SetParameter(*param_, Cards());
    rules_->life.SetParameter(*param_, rules_->skills);
    rules_->score.SetParameter(*param_, rules_->skills);
    rules_->judge.SetParameter(*param_);
    // From thousandths of a second to seconds: 40 becomes 0.04.
    rules_->judge.deviceNoteDelay = MachineUtility::GetNoteDelay() / 1000.0;
    rules_->judge.onSpecialAppeal = [this] { SpecialAppeal(); };
    noteDelayForCalibration_ = UserSetting::LoadLiveSetting().timing;
}

void RhythmGameMgr::Init() {
    // The notes come through OnReset, which may run later than UIInit. Until then MainUpdate calls
    // this method again in each frame.
    if (!noteMgr_) return;
    FitLanes();
    // A new screen size can move the targets and with them the lanes. The listener uses rules_,
    // which UIInit has made by now.
    Screen::Changed().Add(this, [this] {
        FitLanes();
        rules_->judge.Draw(GetDelayedCurrentTime());  // so that notes are redrawn during a pause, too
    });
    // OnReset doesn't take the chart itself until IsReady holds, so one that came earlier is taken
    // here.
    TakeChart();
    rules_->score.SetScoreFactor(songLv_, *noteMgr_);
    SetUpRecord();
    state_ = State::PreStart;
    timer_ = 0;
}

void RhythmGameMgr::FitLanes() {
    hud_.targets.Fit();
    const float startY = panel_->Ancestor(3)->Find("PreCamera/TargetCanvas/GamePanel/Start")->place.LocalPosition().y;
    std::vector<LaneGeometry::LanePoints> points;
    // Gives the lane two points: where its notes appear, then its target. For a target at x = 200
    // the notes appear at 200 * 0.5 = 100, so the lanes spread out towards the targets.
    for (const Vector2 target : hud_.targets.GetTargetPosition()) points.push_back({{target.x * AppearWidth, startY, 1}, {target.x, target.y, 0}});
    lanes_.SetPosInfo(points, hud_.targets.ExpandW(), param_->playMode == PlayMode::Calibration);
}

// Chooses where the events of this live come from, and whether they are recorded.
void RhythmGameMgr::SetUpRecord() {
    PlayLog& log = rules_->playLog;
    switch (param_->rhythmGameData.inputMode) {
        case InputMode::Manual:
            if (param_->playMode == PlayMode::Normal || param_->playMode == PlayMode::Rehearsal) {
                // The settings are saved only if no record exists yet, so those of an existing one
                // aren't overwritten here.
                if (!PlayLog::IsExist()) PlayLog::SaveSetting(*param_);
                log.SetMode(PlayLog::Mode::Record);
            } else {
                rules_->skills.SetMode(SkillMgr::Mode::Stop);
                log.SetMode(PlayLog::Mode::Through);
            }
            break;
        case InputMode::Replay:
            rules_->skills.SetMode(SkillMgr::Mode::Replay);
            log.SetMode(PlayLog::Mode::Play);
            break;
        case InputMode::Resume:
            // These two modes last only while the stored events are gone through. GoOnFromRecord
            // then changes them to Normal and Append.
            rules_->skills.SetMode(SkillMgr::Mode::Resume);
            log.SetMode(PlayLog::Mode::Resume);
            break;
        case InputMode::Auto:
        // Here the skills and the record keep the modes they began with.
        case InputMode::AutoWithLog: break;
    }
}

}  // namespace Ovra::Live
