/*
 * Converts between the text cells of a stored act script and typed values. Row's functions go
 * through Utility, which finds a cell by looking up its column's name in the table's means. Frames
 * and command types each have a pair of converters, one for reading and one for writing.
 */
#include "chara/acts/ScriptData.h"

#include <algorithm>

#include "engine/core/Numbers.h"

namespace Ovra::CharaLumethActScript::Internal {
namespace {

// In the order of TrackCommandType.
constexpr std::string_view ShortNames[] = {
    "nop", "exp", "eye", "chek", "lip", "s_itm", "h_itm", "p_ita", "p_snd", "p_vic", "s_snd", "c_bgm", "look", "tch", "wk_mt",
};
// Only the count is checked. ShortNames is indexed by the enum's value in both directions, so two
// names in the wrong order would compile and swap their commands.
static_assert(std::size(ShortNames) == size_t(TrackCommandType::Num));

}  // namespace

DESCRIBE_ENUM(TrackColumn, TrackName, MotionName)
DESCRIBE_ENUM(TrackCommandColumn, Frame, Command, Param0, Param1, Param2)
DESCRIBE_ENUM(ActColumn, ActName)
DESCRIBE_ENUM(ActCommandColumn, Command, Param0, Param1, Param2)
DESCRIBE_ENUM(ItemPlaceColumn, PlaceName, AttachJoint, PositionX, PositionY, PositionZ, RotationX, RotationY, RotationZ)

namespace Utility {

std::string get_string_value(const Texts& means, const Texts& values, std::string_view param, std::string_view default_value) {
    // A row may end early: with means {Frame, Command, Param0} and values {"30", "exp"}, Param0 is
    // at place 2 and yields the default. A cell that is present but empty is returned as it is.
    const size_t place = std::ranges::find(means, param) - means.begin();
    return place < means.size() && place < values.size() ? values[place] : std::string(default_value);
}

float get_float_value(const Texts& means, const Texts& values, std::string_view param, float default_value) {
    return Numbers::ParseFloat(get_string_value(means, values, param)).value_or(default_value);
}

void set_string_value(const Texts& means, Texts& values, std::string_view param, std::string value) {
    const size_t place = std::ranges::find(means, param) - means.begin();
    // Without such a column the value is dropped silently, so means has to be complete before rows
    // are filled.
    if (place == means.size()) return;
    // Cells skipped here become empty strings and count as present from then on: get_string_value
    // returns "" for them, not its default.
    if (place >= values.size()) values.resize(place + 1);
    values[place] = std::move(value);
}

void set_float_value(const Texts& means, Texts& values, std::string_view param, float value) {
    set_string_value(means, values, param, Numbers::ToText(value));
}

}  // namespace Utility

Frame ScriptStringToFrame(std::string_view text) {
    Frame frame;
    if (text.starts_with('a')) {
        frame.space = TrackFrameSpace::Absolute;
        text.remove_prefix(1);
    }
    // An unreadable number becomes frame 0, but an "a" before it still makes the space Absolute.
    frame.frame = Numbers::ParseFloat(text).value_or(0);
    return frame;
}

std::string FrameToScriptString(Frame frame) { return (frame.space == TrackFrameSpace::Absolute ? "a" : "") + Numbers::ToText(frame.frame); }

TrackCommandType ShortNameToTrackCommandType(std::string_view name) {
    const auto found = std::ranges::find(ShortNames, name);
    return found == std::end(ShortNames) ? TrackCommandType::None : TrackCommandType(found - ShortNames);
}

// None gives "" and not "nop". Read back, "" isn't among ShortNames and becomes None again.
std::string_view ShortNameOf(TrackCommandType type) {
    return type > TrackCommandType::None && type < TrackCommandType::Num ? ShortNames[int(type)] : "";
}

}  // namespace Ovra::CharaLumethActScript::Internal

// DataTrack and DataAct leave out vals, which they inherit from Row.
DESCRIBE(Ovra::CharaLumethActScript::Internal::Row, FIELDS(vals))
DESCRIBE(Ovra::CharaLumethActScript::Internal::Rows, FIELDS(cmds))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataTrack, FIELDS(cmds))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataTracks, FIELDS(means, command_means, tracks))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataActAttributes, FIELDS(vals))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataAct, FIELDS(cmds, attrs))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataActs, FIELDS(means, command_means, acts))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataSoundTable, FIELDS(name, vals))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataSoundTables, FIELDS(tables))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataCharaTable, FIELDS(name, vals))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataCharaTables, FIELDS(tables))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataTables, FIELDS(means, sounds, disable_charas, enable_charas))
DESCRIBE(Ovra::CharaLumethActScript::Internal::DataItemPlaces, FIELDS(means, item_places))
DESCRIBE(Ovra::CharaLumethActScript::Internal::Data, FIELDS(date, kind, tracks, acts, touch_reactions, tables, item_places))
