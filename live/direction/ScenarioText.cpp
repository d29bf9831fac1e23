/*
 * Converts one JSON object into an EventScenarioData. ReadEvent fills in the members that don't
 * depend on the type, then ReadByType adds or overrides those that do. A missing member gets a
 * default, while a malformed number, flag or list raises std::invalid_argument through Fail, so
 * the caller has to catch it for each event or give up the text. The times are left to the caller.
 * The dancer is the one value that passes from event to event, through the caller's variable.
 */
#include "live/direction/ScenarioText.h"

#include <algorithm>

#include "chara/runtime/FaceCtrl.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "live/core/NoteMgr.h"

namespace Ovra::Live::ScenarioText {

namespace {

using Ev = EventScenarioData;

// The param of a LIP_CHANGE whose str is empty or isn't in FaceCtrl::lipChar.
constexpr int UnknownLip = 50;
// The position of a name is the value of its StageTarget, so both must have the same order. The
// assertion below compares just the number of entries and doesn't notice two that are swapped.
constexpr std::string_view StageTargets[] = {
    "GLOBAL_COLOR", "IDOL_LIGHT0", "IDOL_LIGHT1", "IDOL_LIGHT2",  "IDOL_LIGHT3",  "IDOL_LIGHT4",  "LIGHT_BLOOM",  "DOF",       "LT_SPOT_01",
    "LT_SPOT_02",   "LT_SPOT_03",  "LT_SEARCH",   "LT_GOBO",      "LTMAP_FLOOR",  "LTMAP_CENTER", "EFF_PFALL",    "EFF_LAZER", "EFF_CANON",
    "EFF_SAVON",    "EFF_BRUST",   "LED_SCREEN",  "EFF_AP_PFALL", "EFF_AP_LAZER", "EFF_AP_CANON", "EFF_AP_BRUST", "ACT_OBJ"};
static_assert(std::size(StageTargets) == size_t(StageTarget::Count));

// Older texts use these names of types instead of STAGE_CONTROL.
constexpr std::string_view OldStageNames[] = {
    "STAGE_NOPARAM",       "STAGE_COLOR2",       "STAGE_COLOR",           "IDOL_COLOR2",          "STAGE_TEXTURE",
    "STAGE_COLOR_TEXTURE", "STAGE_COLOR_MOTION", "STAGE_CONTROL_TEXTURE", "STAGE_CONTROL_MOTION",
};

[[noreturn]] void Fail(const std::string& what) { throw std::invalid_argument(what); }
std::string Quoted(std::string_view text) { return "\"" + std::string(text) + "\""; }

// A missing member counts as false. The letter case doesn't matter, but other spellings such as
// "1" or "yes" raise an error.
bool Flag(const JsonValue& value) {
    if (!value) return false;
    const std::string text = Strings::Lower(value.Text());
    if (text != "true" && text != "false") Fail(Quoted(value.Text()) + " is neither true nor false");
    return text == "true";
}
std::string Text(const JsonValue& value) { return value ? std::string(value.Text()) : std::string(); }

JsonValue List(const JsonValue& value) {
    if (!value.IsList()) Fail(Quoted(value.Key()) + " is not a list");
    return value;
}
// A missing member gives an empty list; a member that is no list raises an error.
std::vector<int> Ints(const JsonValue& value) {
    std::vector<int> list;
    if (value)
        for (const JsonValue& entry : List(value)) list.push_back(int(Int(entry).value_or(0)));
    return list;
}

// Reads three or four numbers with commas between them. Further ones are ignored.
std::vector<float> Floats(std::string_view text) {
    std::vector<float> numbers;
    // The end of the text closes the last piece just as a comma does. "1, 0.5, 0" has 9 characters
    // and gives the pieces 0 to 1, 2 to 6 and 7 to 9; then from is 10 and the loop ends.
    for (size_t from = 0, to; from <= text.size(); from = to + 1) {
        to = std::min(text.find(',', from), text.size());
        // Checked before parsing, so whatever follows the fourth comma may even be no number.
        if (numbers.size() == 4) break;
        const auto number = Numbers::ParseFloat(text.substr(from, to - from));
        if (!number) Fail(Quoted(text) + " is not a list of numbers");
        numbers.push_back(*number);
    }
    if (numbers.size() < 3) Fail(Quoted(text) + " has fewer than three numbers");
    return numbers;
}

// Returns the position of the name, or `without` if it isn't listed. The comparison is exact,
// letter case included.
template <class Names>
int IndexOf(const Names& names, std::string_view name, int without) {
    const auto found = std::ranges::find(names, name);
    return found == std::end(names) ? without : int(found - std::begin(names));
}

int ReadType(const JsonValue& value) {
    std::string name = Text(value);
    // The order of the list matters. STAGE_COLOR2 has to come before STAGE_COLOR, or it would end
    // as STAGE_CONTROL2. STAGE_COLOR_TEXTURE first becomes STAGE_CONTROL_TEXTURE through
    // STAGE_COLOR, and the later entry of that name then shortens it to STAGE_CONTROL.
    for (const std::string_view old : OldStageNames) name = Strings::Replace(name, old, "STAGE_CONTROL");
    return Ev::getTypeIndex(name);
}

// The target selects the table of names, so the same index means different triggers for different
// targets. A missing or unknown name gives 0.
int ReadTrigger(const JsonValue& value, StageTarget target) {
    const std::string name = Text(value);
    if (target == StageTarget::LTMAP_FLOOR) return IndexOf(Ev::TrigerNamesLTM, name, 0);
    if (target == StageTarget::ACT_OBJ) return IndexOf(Ev::TrigerNamesACT, name, 0);
    return IndexOf(Ev::TrigerNames, name, 0);
}

VjParam ReadVjParam(const JsonValue& value) {
    VjParam vj;
    if (!value) return vj;
    if (!value.IsObject()) Fail("\"vjparam\" is not an object");
    if (value["use"]) vj.use = Flag(value["use"]);
    if (value["renderTex"]) vj.renderTex = Flag(value["renderTex"]);
    // Passes the present value as the fallback, so a member that the text leaves out keeps the
    // default of VjParam.
    const auto read = [&](const char* name, int& into) { into = int(Int(value[name]).value_or(into)); };
    read("col", vj.col), read("row", vj.row), read("begin", vj.begin), read("speed", vj.speed);
    if (value["color"]) vj.color = ReadColor(value["color"].Text());
    return vj;
}

// Reads a list of four colours. If the list has another length, all four are white.
std::array<Color, 4> ReadColors(const JsonValue& value) {
    constexpr Color White{1, 1, 1, 1};
    std::array<Color, 4> colors{White, White, White, White};
    if (List(value).Size() != colors.size()) return colors;
    for (size_t i = 0; i < colors.size(); ++i) {
        colors[i] = ReadColor(value[i].Text());
        // These colours are opaque whatever the text says: "1, 0, 0, 0.5" becomes 1, 0, 0, 1.
        colors[i].a = 1;
    }
    return colors;
}

// Entries after the fifth are ignored. Unlike in ReadColors, a list that is too short raises an
// error.
std::array<bool, 5> ReadMute(const JsonValue& value) {
    std::array<bool, 5> sings{};
    if (List(value).Size() < sings.size()) Fail("\"mute\" has fewer than five entries");
    for (size_t i = 0; i < sings.size(); ++i) sings[i] = Flag(value[i]);
    return sings;
}

// Reads the members that only certain types of events use.
void ReadByType(Ev& ev, const JsonValue& element) {
    // Read before the type is looked at, so a malformed param raises an error even for a type that
    // doesn't use it.
    const int param = int(Int(element["param"]).value_or(0));
    const std::string str = Text(element["str"]), info = Text(element["info"]);
    switch (ev.type) {
        case Ev::CLIGHT_COLOR:
        case Ev::CLIGHT:
        case Ev::TITLE_IN:
        case Ev::CUT_IN:
        case Ev::CUT_IN_WITH_NAME:
        case Ev::CUT_IN_DIRECT:
        case Ev::CUT_IN_DIRECT_WN:
        case Ev::VOICE:
        case Ev::SHOUT_IN:
        case Ev::SHOUT_FADEOUT:
        case Ev::SET_GOAL_DOWN:
        case Ev::SET_GOAL_UP:
        case Ev::CLIGHT_NUM100:
        case Ev::MUSIC:
        case Ev::MUSIC_NON_ADJUST:
        case Ev::CAMERA_CHANGE:
        case Ev::CAMERA_CHG_SET_A_PARAM:
        case Ev::CAMERA_CHG_SET_B_PARAM:
        case Ev::CAMERA_CHG_SET_AB_PARAM:
        case Ev::CAMERA_RANGE:
        case Ev::SONG_SWITCH:
        case Ev::UP_CAMERA_SET:
        case Ev::MAYA_LOOK_IDOL:
        case Ev::CLIGHT_UO_RATIO:
        case Ev::LAG_CHANGE:
        case Ev::OTEFURI_IN: ev.param = param; break;
        case Ev::LYRIC_IN: ev.str = NoteMgr::UnicodeEscape(str); break;
        case Ev::MARQUEE:
        case Ev::CLIGHT_RGB: ev.str = str; break;
        case Ev::MESSAGE:
        case Ev::MESSAGE_WAIT_EVA:
        case Ev::MESSAGE_DOWN_SKIP:
        // Shares the reading of the message with MESSAGE2, which itself takes no param.
        case Ev::MESSAGE_UP_SKIP: ev.param = param; [[fallthrough]];
        case Ev::MESSAGE2:
            // Kept as JSON text, not as separate strings.
            if (element["message"]) ev.msgs = element["message"].Write();
            break;
        // For this type the length stands in param; it replaces what ReadEvent took from duration.
        case Ev::AMBIENT255: ev.duration = param; break;
        case Ev::LIP_CHANGE:
            // Lip and face events belong to fixed tracks, so the track from the text or the
            // default is overridden.
            ev.track = Ev::LIP_TRACK;
            ev.info = info;
            // Without str, param keeps its initial value; an empty str is a different case and
            // gives UnknownLip.
            if (element["str"]) ev.param = str.empty() ? UnknownLip : IndexOf(FaceCtrl::lipChar, str, UnknownLip);
            break;
        case Ev::FACE_CHANGE:
            ev.track = Ev::FACE_TRACK;
            ev.param = IndexOf(FaceCtrl::facialMenu, str, 0);
            break;
        case Ev::EYE_DIR_CHANGE:
            // The direction may be given by name or by number. If str is present it wins, and an
            // unknown name gives 0 without a look at param.
            ev.param = element["str"] ? IndexOf(Ev::eyeTypes, str, 0) : param;
            ev.eye_x = float(Number(element["eye_x"]).value_or(0));
            ev.eye_y = float(Number(element["eye_y"]).value_or(0));
            break;
        case Ev::SET_FORMATION:
            ev.param = param;
            ev.info = info;
            break;
        default: break;
    }
}

}  // namespace

// Tells a missing member from a malformed one: the first gives none, so that callers can use
// value_or for their default, the second raises an error.
std::optional<int64_t> Int(const JsonValue& value) {
    if (!value) return {};
    const auto number = Numbers::ParseLong(value.Text());
    if (!number) Fail(Quoted(value.Text()) + " is not a whole number");
    return number;
}

std::optional<double> Number(const JsonValue& value) {
    if (!value) return {};
    const auto number = Numbers::ParseDouble(value.Text());
    if (!number) Fail(Quoted(value.Text()) + " is not a number");
    return number;
}

// Without a fourth number the colour is opaque: "1, 0.5, 0" gives 1, 0.5, 0, 1.
Color ReadColor(std::string_view text) {
    const std::vector<float> numbers = Floats(text);
    return {numbers[0], numbers[1], numbers[2], numbers.size() > 3 ? numbers[3] : 1};
}

// Takes the same text as ReadColor, but a missing fourth number becomes 0 here, not 1.
Vector4 ReadFormationEntry(std::string_view text) {
    const std::vector<float> numbers = Floats(text);
    return {numbers[0], numbers[1], numbers[2], numbers.size() > 3 ? numbers[3] : 0};
}

// Names are tried first, then numbers: "led_screen" and "20" both give LED_SCREEN. The number
// isn't compared with StageTarget::Count.
std::optional<StageTarget> FindTarget(std::string_view name) {
    const std::string upper = Strings::Upper(name);
    if (const int place = IndexOf(StageTargets, upper, -1); place >= 0) return StageTarget(place);
    if (const auto number = Numbers::ParseInt(name)) return StageTarget(*number);
    return {};
}

// Empty for a value outside the table, which FindTarget can return for a number. The cast to
// size_t makes negative values large, so one comparison covers both ends.
std::string_view NameOf(StageTarget target) { return size_t(target) < std::size(StageTargets) ? StageTargets[size_t(target)] : std::string_view(); }

EventScenarioData ReadEvent(const JsonValue& element, int defaultTrack, int& idol, std::span<const TexTargetName> texs) {
    if (!element.IsObject()) Fail("an order must be an object");
    Ev ev;
    ev.track = int(Int(element["track"]).value_or(defaultTrack));
    ev.type = ReadType(element["type"]);
    ev.duration = Int(element["duration"]).value_or(0);
    ev.on = int(Int(element["switch"]).value_or(0));
    ev.on2 = int(Int(element["switch2"]).value_or(0));
    ev.camCut = int(Int(element["camCut"]).value_or(-1));
    // Falls back to the caller's value and writes the result back, which is how the dancer carries
    // over to the next event.
    idol = int(Int(element["idol"]).value_or(idol));
    ev.idol = idol;
    if (const JsonValue target = element["target"]) {
        const auto found = FindTarget(target.Text());
        if (!found) Fail(Quoted(target.Text()) + " is not a target of the stage");
        ev.target = *found;
    }
    // Needs ev.target, so the target has to be read before this.
    ev.trig = ReadTrigger(element["triger"], ev.target);
    ev.vjparam = ReadVjParam(element["vjparam"]);
    ev.speed = float(Number(element["speed"]).value_or(1));
    if (element["color"]) ev.col = ReadColor(element["color"].Text());
    if (element["color2"]) ev.col2 = ReadColor(element["color2"].Text());
    if (element["cols"]) ev.cols = ReadColors(element["cols"]);
    if (element["mute"]) ev.mute = ReadMute(element["mute"]);
    if (const JsonValue texture = element["texture"]) {
        const auto found = std::ranges::find(texs, texture.Text(), &TexTargetName::name);
        // The first entry with this name counts. Empty and unlisted names give -1, as does a
        // missing member.
        ev.texInx = texture.Text().empty() || found == texs.end() ? -1 : int(found - texs.begin());
    } else {
        ev.texInx = -1;
    }
    ev.appeal = Flag(element["appeal"]);
    // An explicit cheeklv wins; otherwise cheek stands for level 2 or 0. The fallback is evaluated
    // in any case, so a malformed cheek raises an error even beside a cheeklv.
    ev.cheeklv = int(Int(element["cheeklv"]).value_or(Flag(element["cheek"]) ? 2 : 0));
    ev.eyeclose = Flag(element["eyeclose"]);
    ev.talking = Flag(element["talking"]);
    if (element["formation"])
        for (const JsonValue& entry : List(element["formation"])) ev.formation.push_back(ReadFormationEntry(entry.Text()));
    ev.clratio = Ints(element["cl_ratio"]);
    ev.clcols = Ints(element["cl_colors"]);
    // Comes last because it overrides the track and duration set above for some types.
    ReadByType(ev, element);
    return ev;
}

}  // namespace Ovra::Live::ScenarioText
