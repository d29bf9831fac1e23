// How a rhythm game is set up: its pictures, its field, its rules.
#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "engine/core/Format.h"
#include "engine/draw/Screen.h"
#include "frame/data/UserSetting.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/NoteFieldParts.h"
#include "live/core/RhythmGameMgr.h"
#include "live/core/SequencePlayer.h"
#include "live/hud/PausePopup.h"
#include "live/hud/SpritePool.h"
#include "screens/cards/CardUtility.h"
#include "screens/cards/IdolUtility.h"
#include "screens/songs/SongUtility.h"
#include "title/MachineUtility.h"

namespace Ovra::Live {

namespace {

constexpr float AppearWidth = 0.5f;  // of the lanes where notes appear

std::string TitleBundle(const std::string& songId) { return "songname_" + songId; }
std::string IconBundle(const Connection::CardStatus& card) { return "icon_" + card.resource_id; }

Asset<Sprite> LoadSprite(const AssetBundleDownloader& downloader, const std::string& bundle, const std::string& sprite) {
    const auto* download = downloader.Result[bundle];
    return download && download->Asset ? AssetBundles::AssetBundleManager::GetResource<Sprite>(download->Asset, bundle + "#" + sprite) : nullptr;
}

}  // namespace

RhythmGameMgr::Rules::Rules(const LaneGeometry& lanes, NoteField& field, GameDisplays& displays, LiveSounds& sounds)
    : judge({lanes, score, life, skills, field, displays, sounds}), input(playLog, judge, skills, life) {
    score.Init(displays);
    life.Init(displays);
    skills.Init(displays, sounds);
    skills.SetPlayLog(&playLog);
}

void RhythmGameMgr::SetInitializeParameter(Asset<LiveSceneParameterData> param, Asset<RhythmGameResultData> result) {
    param_ = std::move(param);
    result_ = std::move(result);
    if (!HasSong()) return;
    songName_ = SongUtility::GetName(param_->songId);
    const Connection::SongStatus* song = SongUtility::GetStatus(param_->songId);
    if (!song) return;
    songStrId_ = song->resource_id;
    songType_ = song->idol_type;
    const int course = int(param_->rhythmGameData.course);
    const auto level = std::ranges::find(song->course_list, course, &Connection::CourseStatus::course_id);
    if (course && level != song->course_list.end()) songLv_ = level->level;
}

std::vector<std::optional<SkillMgr::Card>> RhythmGameMgr::Cards() const {
    const auto owned = CardUtility::GetStatusList();
    std::vector<std::optional<SkillMgr::Card>> cards;
    for (const int id : param_->rhythmGameData.unitCardIds) {
        auto& card = cards.emplace_back();
        const auto found = std::ranges::find(owned, id, &Connection::CardStatus::mst_card_id);
        if (found == owned.end()) continue;
        const Connection::IdolStatus* idol = IdolUtility::GetStatus(found->mst_idol_id);
        card = {*found, idol ? idol->idol_type : Connection::IdolType::None};
    }
    return cards;
}

void RhythmGameMgr::LoadInit(AssetBundleDownloader& downloader) {
    if (!HasSong()) return;
    std::vector<std::string> files{TitleBundle(songStrId_)};
    for (const auto& card : Cards())
        if (card && card->status.mst_idol_id > 0) files.push_back(IconBundle(card->status));
    downloader.AddFile(files);
}

Routine RhythmGameMgr::LoadData(const AssetBundleDownloader& downloader) {
    panel_ = Host();
    const SpritePool sprites(*panel_->Ancestor(2)->Find("SpritePool"));
    hud_.Initialize(*panel_, sprites);
    hud_.hasInformation = hud_.hasScore = param_->playMode == PlayMode::Normal;
    hud_.hasCombo = HasSong();
    const bool canPause = param_->playMode == PlayMode::Normal || param_->playMode == PlayMode::Rehearsal;
    pauseButton_.Initialize(*panel_->Find("PauseButton"), sprites, canPause ? PauseButton::Mode::Normal : PauseButton::Mode::Skip);
    pauseButton_.Hide(true);
    if (HasSong()) ShowTitleAndIcons(downloader);
    SetUpField();
    SetUpRules();
    co_return;
}

// What there isn't stays empty.
void RhythmGameMgr::ShowTitleAndIcons(const AssetBundleDownloader& downloader) {
    const std::string title = TitleBundle(songStrId_);
    hud_.SetTitle(LoadSprite(downloader, title, "songname_1"), LoadSprite(downloader, title, "songname_2"));
    const auto cards = Cards();
    for (int i = 0; i < int(cards.size()); ++i) {
        if (!cards[i]) continue;
        const Connection::CardStatus& card = cards[i]->status;
        const std::string name = Format("{0}_{1}_m", card.resource_id, int(card.is_awakened));
        Asset<Sprite> icon = LoadSprite(downloader, IconBundle(card), name);
        hud_.SetIcon(i, icon ? icon : LoadSprite(downloader, IconBundle(card), "icon_" + name));
    }
}

void RhythmGameMgr::SetUpField() {
    SceneObject& root = *panel_->Ancestor(3);
    const int lane = param_->rhythmGameData.lane;
    SceneObject& sprites = *root.Find("UICamera/SpritePool");
    const RhythmGameParameterData& game = param_->rhythmGameData;
    hud_.targets.Initialize(*root.Find("PreCamera/TargetCanvas/GamePanel/Target"), SpritePool(sprites),
                            {lane, param_->screenMode == ScreenMode::Portrait, game.noteDesign, songType_, game.expandTarget6});
    lanes_.maxLane = lane;
    FitLanes();
    Screen::Changed().Add(this, [this] { FitLanes(); });

    field_ = MakeNoteField({.noteLayer = *root.Find("PreCamera/NoteCanvas/GamePanel/NoteTopPanel"),
                            .effectLayer = *root.Find("UICamera/EffectCanvas/GamePanel/EffectTopPanel"),
                            .sprites = sprites,
                            .lanes = lanes_,
                            .noteDesign = param_->rhythmGameData.noteDesign,
                            .songType = songType_,
                            .visualMode = param_->liveVisualMode});
}

// All that moves on the field goes by the lanes.
void RhythmGameMgr::FitLanes() {
    hud_.targets.Fit();
    const float startY = panel_->Ancestor(3)->Find("PreCamera/TargetCanvas/GamePanel/Start")->place.LocalPosition().y;
    std::vector<LaneGeometry::LanePoints> points;
    for (const Vector2 target : hud_.targets.GetTargetPosition()) points.push_back({{target.x * AppearWidth, startY, 1}, {target.x, target.y, 0}});
    lanes_.SetPosInfo(points, 1, hud_.targets.ExpandW(), 0, param_->playMode == PlayMode::Calibration);
}

void RhythmGameMgr::SetUpRules() {
    rules_ = std::make_unique<Rules>(lanes_, *field_, hud_, *LiveSoundDirector::instance);
    rules_->skills.SetParameter(*param_, Cards());
    rules_->life.SetParameter(*param_, rules_->skills);
    rules_->score.SetParameter(*param_, rules_->skills);
    rules_->score.SetScoreFactor(songLv_, MainLoop::player->noteMgr);
    rules_->judge.SetParameter(*param_);
    rules_->judge.deviceNoteDelay = MachineUtility::GetNoteDelay() / 1000.0;
    noteDelayForCalibration_ = UserSetting::LoadLiveSetting().timing;
    rules_->judge.onSpecialAppeal = [this] { SpecialAppeal(); };
}

// Who makes the events of this live, and whether they are written down.
void RhythmGameMgr::SetUpRecord() {
    PlayLog& log = rules_->playLog;
    switch (param_->rhythmGameData.inputMode) {
        case InputMode::Manual:
            if (param_->playMode == PlayMode::Normal || param_->playMode == PlayMode::Rehearsal) {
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
            rules_->skills.SetMode(SkillMgr::Mode::Resume);
            log.SetMode(PlayLog::Mode::Resume);
            break;
        case InputMode::Auto:
        case InputMode::AutoWithLog: break;
    }
}

}  // namespace Ovra::Live
