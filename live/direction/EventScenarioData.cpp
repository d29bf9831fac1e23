/*
 * Holds the name tables of the direction's events and the rules for copying events and for finding
 * a stage target's parameters. The tables turn numbers into the words of the text format and back,
 * so a position in a table is the value kept in an event. The two copying methods differ in whose
 * time and track survive: Duplicate resets them, CopyForPaste keeps those of the event pasted
 * onto.
 */
#include "live/direction/EventScenarioData.h"

#include <algorithm>

namespace Ovra::Live {

// Must list the names in the order of enum Type, as Type values index it directly. The array's
// size follows from OTEFURI_IN, so a forgotten name would still compile: the later ones would move
// up and the last would be empty.
const std::array<std::string_view, EventScenarioData::OTEFURI_IN + 1> EventScenarioData::names{
    "CLIGHT_COLOR",
    "CLIGHT",
    "TITLE_IN",
    "TITLE_LEAVE",
    "CUT_IN",
    "CUT_IN_WITH_NAME",
    "CUT_IN_DIRECT",
    "CUT_IN_DIRECT_WN",
    "CUT_LEAVE",
    "SKILL_IN",
    "SKILL_LEAVE",
    "LYRIC_IN",
    "LYRIC_LEAVE",
    "VOICE",
    "SHOUT_IN",
    "SHOUT_FADEOUT",
    "MARQUEE",
    "PAUSE",
    "CONTINUE",
    "EVENT",
    "MESSAGE",
    "MESSAGE_WAIT_EVA",
    "MESSAGE_DOWN_SKIP",
    "MESSAGE_UP_SKIP",
    "MESSAGE2",
    "MESSAGE2_CLOSE",
    "TUTORIAL_GAME",
    "SET_GOAL_DOWN",
    "CONDITION_SEEK_DOWN",
    "SET_GOAL_UP",
    "CONDITION_SEEK_UP",
    "CLIGHT_NUM100",
    "CLIGHT_NUM_AUTO",
    "AMBIENT255",
    "MUSIC",
    "CALIBRATION",
    "CALIBRATION_DIALOG",
    "MUSIC_NON_ADJUST",
    "INTER_START",
    "INTER_START_NO_VOICE",
    "INTER_END",
    "FINE_START",
    "FINE_START_NO_VOICE",
    "LIP_CHANGE",
    "CLIGHT_RGB",
    "FACE_CHANGE",
    "CAMERA_CHANGE",
    "CAMERA_CHG_SET_A_PARAM",
    "CAMERA_CHG_SET_B_PARAM",
    "CAMERA_CHG_SET_AB_PARAM",
    "EYE_DIR_CHANGE",
    "STAGE_CONTROL",
    "SET_FORMATION",
    "APPEAL_START",
    "APPEAL_POSE",
    "APPEAL_END",
    "UI_IN",
    "UI_OUT",
    "CAMERA_RANGE",
    "SONG_SWITCH",
    "MAYA_CAMERA_TGT",
    "UP_CAMERA_SET",
    "MAYA_LOOK_IDOL",
    "CLIGHT_NUM_RATIO",
    "CLIGHT_COLORS",
    "CLIGHT_UO_RATIO",
    "LAG_CHANGE",
    "OTEFURI_IN",
};

const std::array<std::string_view, 5> EventScenarioData::TrigerNames{"col_only", "to_stop", "to_x", "to_y", "to_rot"};
const std::array<std::string_view, 3> EventScenarioData::TrigerNamesLTM{"col_only", "rot", "stop"};
const std::array<std::string_view, 2> EventScenarioData::TrigerNamesACT{"normal", "fever"};
const std::array<std::string_view, 6> EventScenarioData::CameraTypes{
    "Free", "LookAtTgtPos", "LookAtIdolFace", "LookAtIdolBust", "LookAtIdolYFix", "LookAtIdolUp",
};
const std::array<std::string_view, 6> EventScenarioData::eyeTypes{"Front", "LookCamera", "LookRFinger", "BustDir", "Fixed", "FaceRelative"};

// Compares whole names: "CLIGHT" gives 1, although "CLIGHT_COLOR" at 0 begins with it.
int EventScenarioData::getTypeIndex(std::string_view name) {
    const auto found = std::ranges::find(names, name);
    return found == names.end() ? NONE : int(found - names.begin());
}

EventScenarioData::StageParam EventScenarioData::GetTargetCommand(StageTarget target) {
    using enum StageTarget;
    // Targets without a case of their own, such as DOF or LIGHT_BLOOM, have no parameters.
    switch (target) {
        case IDOL_LIGHT0:
        case IDOL_LIGHT1:
        case IDOL_LIGHT2:
        case IDOL_LIGHT3:
        case IDOL_LIGHT4: return IDOL_COLOR2;
        case GLOBAL_COLOR:
        case LT_SPOT_01:
        case LT_SPOT_02:
        case LT_SPOT_03:
        case LTMAP_CENTER:
        case EFF_LAZER:
        case EFF_AP_LAZER: return STAGE_COLOR;
        case LT_SEARCH:
        case LT_GOBO: return STAGE_COLOR_MOTION;
        case LTMAP_FLOOR: return STAGE_COLOR_TEXTURE_MOTION;
        case EFF_PFALL:
        case EFF_CANON: return STAGE_COLOR4;
        case LED_SCREEN: return STAGE_PARAM_TEXTURE;
        case ACT_OBJ: return STAGE_MOTION;
        default: return STAGE_NOPARAM;
    }
}

EventScenarioData EventScenarioData::Duplicate() const {
    EventScenarioData copy = *this;
    // Assigning through the base replaces the EventData part alone. The track becomes the default
    // of EventData, not EVENT_TRACK, because that is set in the constructor of EventScenarioData.
    static_cast<EventData&>(copy) = {};
    copy.appeal = copy.eyeclose = copy.talking = copy.delay = false;
    copy.cheeklv = 0;
    return copy;
}

// Starts from a full copy of the other event and puts back what must stay, so a field added later
// to EventScenarioData is pasted unless it is restored here.
void EventScenarioData::CopyForPaste(const EventScenarioData& ev) {
    EventScenarioData pasted = ev;
    static_cast<EventData&>(pasted) = *this;
    pasted.target = target;
    pasted.idol = idol;
    pasted.delay = delay;
    if (!ev.vjparam) pasted.vjparam = vjparam;
    *this = std::move(pasted);
}

}  // namespace Ovra::Live
