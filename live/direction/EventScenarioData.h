// One order of a live's direction: to the stage, the sound or the game.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "live/core/EventData.h"

namespace Ovra::Live {

struct EventScenarioData : EventData {
    enum Track { EVENT_TRACK = 5, CLIGHT_TRACK, LYRIC_TRACK, LIP_TRACK, FACE_TRACK, CAMERA_TRACK, EYE_TRACK, STAGE_TRACK, MUTE_TRACK };
    enum Type {
        NONE = -1, CLIGHT_COLOR, CLIGHT, TITLE_IN, TITLE_LEAVE, CUT_IN, CUT_IN_WITH_NAME, CUT_IN_DIRECT, CUT_IN_DIRECT_WN, CUT_LEAVE,
        SKILL_IN, SKILL_LEAVE, LYRIC_IN, LYRIC_LEAVE, VOICE, SHOUT_IN, SHOUT_FADEOUT, MARQUEE, PAUSE, CONTINUE, EVENT, MESSAGE,
        MESSAGE_WAIT_EVA, MESSAGE_DOWN_SKIP, MESSAGE_UP_SKIP, MESSAGE2, MESSAGE2_CLOSE, TUTORIAL_GAME, SET_GOAL_DOWN,
        CONDITION_SEEK_DOWN, SET_GOAL_UP, CONDITION_SEEK_UP, CLIGHT_NUM100, CLIGHT_NUM_AUTO, AMBIENT255, MUSIC, CALIBRATION,
        CALIBRATION_DIALOG, MUSIC_NON_ADJUST, INTER_START, INTER_START_NO_VOICE, INTER_END, FINE_START, FINE_START_NO_VOICE,
        LIP_CHANGE, CLIGHT_RGB, FACE_CHANGE, CAMERA_CHANGE, CAMERA_CHG_SET_A_PARAM, CAMERA_CHG_SET_B_PARAM,
        CAMERA_CHG_SET_AB_PARAM, EYE_DIR_CHANGE, STAGE_CONTROL, SET_FORMATION, APPEAL_START, APPEAL_POSE, APPEAL_END, UI_IN, UI_OUT,
        CAMERA_RANGE, SONG_SWITCH, MAYA_CAMERA_TGT, UP_CAMERA_SET, MAYA_LOOK_IDOL, CLIGHT_NUM_RATIO, CLIGHT_COLORS, CLIGHT_UO_RATIO,
        LAG_CHANGE, OTEFURI_IN,
    };
    static const std::array<std::string_view, OTEFURI_IN + 1> names;
    static int getTypeIndex(std::string_view name);  // NONE when there is none

    int type = CLIGHT_COLOR;
    int param = 0;
    int64_t duration = 0;  // ticks
    std::string str;
    std::optional<std::array<bool, 5>> mute;  // SONG_SWITCH: who sings

    EventScenarioData() { track = EVENT_TRACK; }
};

}  // namespace Ovra::Live
