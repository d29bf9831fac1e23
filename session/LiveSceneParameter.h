// The parameters of a live. Screens set them, then load the scene "LiveLoader". The screens and the live share one LiveSceneParameterData.
#pragma once
#include <array>
#include <span>
#include <string>

#include "engine/core/SceneBehaviour.h"
#include "frame/data/LiveModes.h"
#include "frame/data/ViewType.h"
#include "session/GameModes.h"
#include "wire/Enums.h"

namespace Ovra::Live {

class ByteReader;
class ByteWriter;

struct RhythmGameParameterData {
    RECORD(RhythmGameParameterData)
    static constexpr int VER = 33;  // version of the format that Serialize writes

    Connection::LiveCourse course = Connection::LiveCourse::None;
    int lane = 2;        // 1 (calibration), 2, 4 or 6
    int difficulty = 0;  // 0 to 3
    std::array<int, 6> rankThreshold{};
    float speedMul = 1;
    NoteDesignType noteDesign = NoteDesignType::Default;
    float noteDelay = 0;  // milliseconds
    TapSeType seType = TapSeType::Default;
    bool touchSe = true;
    bool timingLine = false;
    bool expandTarget6 = false;
    InputMode inputMode = InputMode::Manual;
    ViewType exRetuenView = ViewType::SongSelect;  // the screen after a tutorial or calibration
    int appeal = 0, life = 0;                      // both include the guest; appeal also includes the support members
    std::array<int, 5> unitCardIds{};
    std::string guestUserId;
    int guestCardId = 0;
    int guestCenterEffectAttribute = 0, guestCenterEffectIdolType = 0, guestCenterEffectValue = 0;
    bool boundEffect = true;
    bool invincible = false;
    bool evalSe = true;
    bool first = false, returnToDebugMenu = false, dispTapDiff = false;

    // Index into tables by number of lanes: 0, 1, 2 for 2, 4, 6 lanes and 3 for a single one.
    int laneIndex() const { return lane < 2 ? 3 : lane / 2 - 1; }

    void Reset();  // keeps some members, such as the course
    void Serialize(ByteWriter& writer) const;
    void Deserialize(ByteReader& reader);
};

class LiveSceneParameterData : public Object {
    OBJECT(LiveSceneParameterData, void)
public:
    static constexpr int VER = 134;  // version of the format that Serialize writes

    GameMode gameMode = GameMode::MVMode;
    ScreenMode screenMode = ScreenMode::Landscape;
    LandscapeDirection landscapeDirection = LandscapeDirection::Normal;
    VisualMode liveVisualMode = VisualMode::Normal3D, mvVisualMode = VisualMode::Normal3D;
    PortraitCameraMode portraitCameraMode = PortraitCameraMode::Mix;
    PlayMode playMode = PlayMode::Normal;
    SpecialDirection specialDirection = SpecialDirection::None;
    int songId = 0;
    float bgmVolume = 0.5f, seVolume = 0.5f, tapVolume = 0.5f;
    float soundDelay = -30;  // milliseconds
    float bg2dBright = 0.85f;
    Color32 bg2dBlendColor{0, 0, 25, 255};
    float bg3dBright = 1;
    bool bg3dAlwaysFiltered = false;
    int numIdol = 5;
    std::array<int, 5> idolIds{};
    std::array<std::string, 5> costumeName{"ex", "ex", "ex", "ex", "ex"};
    std::array<int, 5> costumeNumber{1, 1, 1, 1, 1};
    SpecialAppealTreatment specialAppealTreatment = SpecialAppealTreatment::Game;
    bool use = false;  // most callers set it, MainLoop clears it, and nothing reads it
    RhythmGameParameterData rhythmGameData;
    bool httpsLoad = false;
    bool MVLyricOFF = false, MVTitleOFF = false;

    void Reset();

    // The play record stores the parameters in this format. Deserialize also reads older versions. It returns 0 if the bytes end too early
    // or a list is too long; the members are useless then.
    std::string Serialize() const;
    int Deserialize(std::span<const uint8_t> bytes);  // returns the number of bytes read
};

class LiveSceneParameter : public SceneBehaviour {
    COMPONENT(LiveSceneParameter, SceneBehaviour)
public:
    Asset<LiveSceneParameterData> data;

    void OnWake() override {
        if (!data) data = MakeAsset<LiveSceneParameterData>();
    }
};

}  // namespace Ovra::Live
