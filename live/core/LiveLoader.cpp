/*
 * Prepares the parameters of special modes and leads from the screens to the live's scene. The
 * three static setters share one preset and then overwrite what differs, so the preset must be
 * applied first. Launch runs as a routine from OnStart: it reads the parameters from the scene's
 * LiveSceneParameter, frees memory, sets the display's rotation and starts loading the scene that
 * matches the mode and orientation.
 */
#include "live/core/LiveLoader.h"

#include "engine/core/Application.h"
#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/MachineUtility.h"
#include "live/core/MainLoop.h"

namespace Ovra::Live {

namespace {

constexpr int TutorialSongId = 34;
constexpr float ScreensFade = 0.3f;
constexpr int MostWaits = 10;  // frames to wait at most until the screens' assets are freed

void ClearCards(RhythmGameParameterData& game) {
    game.unitCardIds = {};
    game.guestCardId = 0;
}

void SetParameterOfPreset(LiveSceneParameterData& param, int lane) {
    param.gameMode = GameMode::RhythmGame;
    param.screenMode = ScreenMode::Landscape;
    param.liveVisualMode = VisualMode::Simple2D;
    param.mvVisualMode = VisualMode::Normal3D;
    param.soundDelay = float(MachineUtility::GetSoundDelay());
    param.rhythmGameData.course = Connection::LiveCourse::None;
    param.rhythmGameData.lane = lane;
    // Only a starting value: the analyze mode raises it to 3 after the preset.
    param.rhythmGameData.difficulty = 0;
    ClearCards(param.rhythmGameData);
}

const char* SceneOf(const LiveSceneParameterData& param) {
    // Tested before the orientation, since this scene is used for both.
    if (param.gameMode == GameMode::LiveExperience) return "Experience";
    return param.screenMode == ScreenMode::Portrait ? "Live_tate" : "Live_yoko";
}

}  // namespace

void LiveLoader::SetParameterToCalibrationMode(LiveSceneParameterData& paramData) {
    SetParameterOfPreset(paramData, 1);
    paramData.rhythmGameData.noteDelay = 0;  // it will be measured
    paramData.songId = paramData.numIdol = 0;
    paramData.playMode = PlayMode::Calibration;
    paramData.specialAppealTreatment = SpecialAppealTreatment::Game;
}

void LiveLoader::SetParameterToTutorialMode(LiveSceneParameterData& paramData, TutorialParameterSettingMode paramMode) {
    const bool hasSong = paramMode == TutorialParameterSettingMode::Song;
    SetParameterOfPreset(paramData, hasSong ? 2 : 4);
    paramData.rhythmGameData.noteDelay = float(MachineUtility::GetNoteDelay());
    paramData.songId = hasSong ? TutorialSongId : 0;
    paramData.numIdol = hasSong ? 5 : 0;
    paramData.playMode = hasSong ? PlayMode::TutorialSong : PlayMode::TutorialExplain;
}

void LiveLoader::SetParameterToAnalyzeMode(LiveSceneParameterData& paramData) {
    SetParameterOfPreset(paramData, 6);
    paramData.rhythmGameData.difficulty = 3;
    paramData.rhythmGameData.noteDelay = float(MachineUtility::GetNoteDelay());
    paramData.songId = paramData.numIdol = 0;
    // Launch leaves the cards alone in Normal mode, so this mode relies on the preset to have
    // cleared them.
    paramData.playMode = PlayMode::Normal;
    paramData.specialAppealTreatment = SpecialAppealTreatment::Game;
}

Routine LiveLoader::Launch() {
    LiveSceneParameterData& param = *Host()->Get<LiveSceneParameter>()->data;
    // Cards count only in normal lives: rehearsals, story lives and the other modes start without
    // them, whatever was chosen before.
    if (param.playMode != PlayMode::Normal) ClearCards(param.rhythmGameData);
    const int64_t before = Application::MemoryInUse();
    // One pass may not be enough to free the assets. The loop ends once the memory in use falls
    // below its starting value, and after ten passes the live starts anyway.
    for (int waits = 0; waits < MostWaits; ++waits) {
        co_await Resources::FreeUnused();
        if (Application::MemoryInUse() < before) break;
    }
    if (param.screenMode == ScreenMode::Portrait) co_await Seconds(ScreensFade);  // the screen must be black before the picture is turned
    Touches::SetMultiTouch(true);
    MainLoop::SetDisplayRotation(MainLoop::RotationState::Playing, param);
    Scenes::LoadInBackground(SceneOf(param));  // so the scene's first frame doesn't wait for pictures
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::LiveLoader)
