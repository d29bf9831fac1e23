// One event of a live's direction: what the stage, the sound or the game must do at a certain time.
#pragma once
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Texture.h"
#include "live/core/EventData.h"

namespace Ovra::Live {

// The part of the stage that an event switches, colours or moves.
enum class StageTarget : int {
    GLOBAL_COLOR,
    IDOL_LIGHT0,
    IDOL_LIGHT1,
    IDOL_LIGHT2,
    IDOL_LIGHT3,
    IDOL_LIGHT4,
    LIGHT_BLOOM,
    DOF,
    LT_SPOT_01,
    LT_SPOT_02,
    LT_SPOT_03,
    LT_SEARCH,
    LT_GOBO,
    LTMAP_FLOOR,
    LTMAP_CENTER,
    EFF_PFALL,
    EFF_LAZER,
    EFF_CANON,
    EFF_SAVON,
    EFF_BRUST,
    LED_SCREEN,
    EFF_AP_PFALL,
    EFF_AP_LAZER,
    EFF_AP_CANON,
    EFF_AP_BRUST,
    ACT_OBJ,
    Count,
};

// What the LED screen shows: the cells of a picture one after the other or, with renderTex, the stage itself.
struct VjParam {
    bool use = false, renderTex = false;
    int col = 8, row = 4, begin = 0, speed = 16;
    Color color{0, 0, 0, 0};
    bool operator==(const VjParam&) const = default;
};

struct EventScenarioData : EventData {
    enum Track { EVENT_TRACK = 5, CLIGHT_TRACK, LYRIC_TRACK, LIP_TRACK, FACE_TRACK, CAMERA_TRACK, EYE_TRACK, STAGE_TRACK, MUTE_TRACK };
    enum Type {
        NONE = -1,
        CLIGHT_COLOR,
        CLIGHT,
        TITLE_IN,
        TITLE_LEAVE,
        CUT_IN,
        CUT_IN_WITH_NAME,
        CUT_IN_DIRECT,
        CUT_IN_DIRECT_WN,
        CUT_LEAVE,
        SKILL_IN,
        SKILL_LEAVE,
        LYRIC_IN,
        LYRIC_LEAVE,
        VOICE,
        SHOUT_IN,
        SHOUT_FADEOUT,
        MARQUEE,
        PAUSE,
        CONTINUE,
        EVENT,
        MESSAGE,
        MESSAGE_WAIT_EVA,
        MESSAGE_DOWN_SKIP,
        MESSAGE_UP_SKIP,
        MESSAGE2,
        MESSAGE2_CLOSE,
        TUTORIAL_GAME,
        SET_GOAL_DOWN,
        CONDITION_SEEK_DOWN,
        SET_GOAL_UP,
        CONDITION_SEEK_UP,
        CLIGHT_NUM100,
        CLIGHT_NUM_AUTO,
        AMBIENT255,
        MUSIC,
        CALIBRATION,
        CALIBRATION_DIALOG,
        MUSIC_NON_ADJUST,
        INTER_START,
        INTER_START_NO_VOICE,
        INTER_END,
        FINE_START,
        FINE_START_NO_VOICE,
        LIP_CHANGE,
        CLIGHT_RGB,
        FACE_CHANGE,
        CAMERA_CHANGE,
        CAMERA_CHG_SET_A_PARAM,
        CAMERA_CHG_SET_B_PARAM,
        CAMERA_CHG_SET_AB_PARAM,
        EYE_DIR_CHANGE,
        STAGE_CONTROL,
        SET_FORMATION,
        APPEAL_START,
        APPEAL_POSE,
        APPEAL_END,
        UI_IN,
        UI_OUT,
        CAMERA_RANGE,
        SONG_SWITCH,
        MAYA_CAMERA_TGT,
        UP_CAMERA_SET,
        MAYA_LOOK_IDOL,
        CLIGHT_NUM_RATIO,
        CLIGHT_COLORS,
        CLIGHT_UO_RATIO,
        LAG_CHANGE,
        OTEFURI_IN,
    };
    // Which parameters an event of the stage has. This depends on its target (GetTargetCommand).
    enum StageParam {
        STAGE_NOPARAM,
        STAGE_COLOR,
        STAGE_COLOR4,
        IDOL_COLOR2,
        STAGE_TEXTURE,
        STAGE_COLOR_TEXTURE,
        STAGE_COLOR_MOTION,
        STAGE_MOTION,
        STAGE_PARAM_TEXTURE,
        STAGE_COLOR_TEXTURE_MOTION,
    };

    static const std::array<std::string_view, OTEFURI_IN + 1> names;
    static const std::array<std::string_view, 5> TrigerNames;
    static const std::array<std::string_view, 3> TrigerNamesLTM;
    static const std::array<std::string_view, 2> TrigerNamesACT;
    static const std::array<std::string_view, 6> CameraTypes, eyeTypes;
    static int getTypeIndex(std::string_view name);  // NONE if there is no type of exactly this name
    static StageParam GetTargetCommand(StageTarget target);

    int type = CLIGHT_COLOR;
    int param = 0;
    StageTarget target = StageTarget::GLOBAL_COLOR;
    int64_t duration = 0;  // ticks
    std::string str, info;
    std::string msgs;  // a list, kept as JSON text
    int on = 1, on2 = 1;
    Color col{1, 1, 1, 1}, col2{1, 1, 1, 1};
    std::optional<std::array<Color, 4>> cols;
    Asset<Texture> tex;
    int texInx = 0;  // index in ScenarioScrObj::texs; -1: none
    int trig = 0;    // index into the target's list of triggers
    float speed = 1;
    int idol = 0;                             // position of the dancer, from 0 on; in CAMERA_RANGE from 1 on, and 0 means none
    std::optional<std::array<bool, 5>> mute;  // SONG_SWITCH: who sings
    bool addf = false;
    float eye_x = 0, eye_y = 0;
    // For each dancer: x, y, z, and the rotation in degrees. If as many places follow, the dancers reach these after `duration`.
    std::vector<Vector4> formation;
    bool appeal = false;  // belongs to the gorgeous special appeal: the first dancer's solo after a full combo
    int cheeklv = 0;
    bool eyeclose = false, talking = false;
    bool delay = false;  // runs when the gorgeous appeal starts, not at absTime
    std::vector<int> clratio, clcols;
    int camCut = -1;
    std::optional<VjParam> vjparam;

    EventScenarioData() { track = EVENT_TRACK; }

    // For editors: a copy. Its time, track, appeal, delay, cheeklv, eyeclose and talking are reset.
    EventScenarioData Duplicate() const;
    // Takes the content of another event; time, track, target, idol and delay stay, and vjparam if the other event has none.
    void CopyForPaste(const EventScenarioData& ev);
};
using ScenarioEvent = std::shared_ptr<EventScenarioData>;

// One cut of the animated camera.
struct CameraCutData {
    ScenarioEvent range;      // whom it frames, and how
    ScenarioEvent formation;  // null: the dancers keep their places
};

}  // namespace Ovra::Live
