#include "live/direction/EventScenarioData.h"

#include <algorithm>

namespace Ovra::Live {

const std::array<std::string_view, EventScenarioData::OTEFURI_IN + 1> EventScenarioData::names{
    "CLIGHT_COLOR", "CLIGHT", "TITLE_IN", "TITLE_LEAVE", "CUT_IN", "CUT_IN_WITH_NAME", "CUT_IN_DIRECT", "CUT_IN_DIRECT_WN",
    "CUT_LEAVE", "SKILL_IN", "SKILL_LEAVE", "LYRIC_IN", "LYRIC_LEAVE", "VOICE", "SHOUT_IN", "SHOUT_FADEOUT", "MARQUEE", "PAUSE",
    "CONTINUE", "EVENT", "MESSAGE", "MESSAGE_WAIT_EVA", "MESSAGE_DOWN_SKIP", "MESSAGE_UP_SKIP", "MESSAGE2", "MESSAGE2_CLOSE",
    "TUTORIAL_GAME", "SET_GOAL_DOWN", "CONDITION_SEEK_DOWN", "SET_GOAL_UP", "CONDITION_SEEK_UP", "CLIGHT_NUM100", "CLIGHT_NUM_AUTO",
    "AMBIENT255", "MUSIC", "CALIBRATION", "CALIBRATION_DIALOG", "MUSIC_NON_ADJUST", "INTER_START", "INTER_START_NO_VOICE",
    "INTER_END", "FINE_START", "FINE_START_NO_VOICE", "LIP_CHANGE", "CLIGHT_RGB", "FACE_CHANGE", "CAMERA_CHANGE",
    "CAMERA_CHG_SET_A_PARAM", "CAMERA_CHG_SET_B_PARAM", "CAMERA_CHG_SET_AB_PARAM", "EYE_DIR_CHANGE", "STAGE_CONTROL",
    "SET_FORMATION", "APPEAL_START", "APPEAL_POSE", "APPEAL_END", "UI_IN", "UI_OUT", "CAMERA_RANGE", "SONG_SWITCH",
    "MAYA_CAMERA_TGT", "UP_CAMERA_SET", "MAYA_LOOK_IDOL", "CLIGHT_NUM_RATIO", "CLIGHT_COLORS", "CLIGHT_UO_RATIO", "LAG_CHANGE",
    "OTEFURI_IN",
};

int EventScenarioData::getTypeIndex(std::string_view name) {
    const auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? NONE : int(found - names.begin());
}

}  // namespace Ovra::Live
