// What a live is started with. Screens fill in the record, then change the scene; the components of all scenes share it.
#pragma once
#include <array>
#include <string>

#include "engine/core/SceneBehaviour.h"
#include "live/core/LiveModes.h"
#include "net/wire/Enums.h"

namespace Ovra::Live {

struct RhythmGameParameterData {
    RECORD(RhythmGameParameterData)
    Connection::LiveCourse course = Connection::LiveCourse::None;
    int lane = 2;
    int difficulty = 0;
    float speedMul = 1;
    int noteDesign = 0;
    float noteDelay = 0;  // milliseconds
    int seType = 0;
    bool touchSe = true;
    bool timingLine = false;
    bool expandTarget6 = false;
};

class LiveSceneParameterData : public Object {
    OBJECT(LiveSceneParameterData, void)
public:
    GameMode gameMode = GameMode::MVMode;
    ScreenMode screenMode = ScreenMode::Landscape;
    LandscapeDirection landscapeDirection = LandscapeDirection::Normal;
    // MainLoop takes mvVisualMode for GameMode::MVMode and liveVisualMode for the other modes.
    VisualMode liveVisualMode = VisualMode::Normal3D, mvVisualMode = VisualMode::Normal3D;
    PortraitCameraMode portraitCameraMode = PortraitCameraMode::Mix;
    PlayMode playMode = PlayMode::Normal;
    SpecialDirection specialDirection = SpecialDirection::None;
    int songId = 0;
    // LiveSoundDirector turns these into whole levels from 0 to 10, so 0.5 becomes 5. Effects and
    // touch sounds set below 0.1 aren't played.
    float bgmVolume = 0.5f, seVolume = 0.5f, tapVolume = 0.5f;
    // Handed to the clock in seconds: -30 becomes -0.03.
    float soundDelay = -30;  // milliseconds
    float bg2dBright = 0.85f;
    Color32 bg2dBlendColor{0, 0, 25, 255};
    float bg3dBright = 1;
    int numIdol = 5;
    std::array<int, 5> idolIds{};
    std::array<std::string, 5> costumeName{"ex", "ex", "ex", "ex", "ex"};
    std::array<int, 5> costumeNumber{1, 1, 1, 1, 1};
    bool use = false;  // waits for a live to play it
    RhythmGameParameterData rhythmGameData;
    // Read when a title or lyric event arrives, so a change takes effect from the next event on.
    bool MVLyricOFF = false, MVTitleOFF = false;
};

class LiveSceneParameter : public SceneBehaviour {
    COMPONENT(LiveSceneParameter, SceneBehaviour)
public:
    Asset<LiveSceneParameterData> data;

    // Makes a record with default values only if none has been set before, so data isn't null
    // afterwards and a record that was already handed over is kept.
    void OnWake() override {
        if (!data) data = MakeAsset<LiveSceneParameterData>();
    }
};

}  // namespace Ovra::Live
