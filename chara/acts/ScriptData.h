// An act script as it is stored: tables whose columns are named once, so files may omit columns. Importer converts it to a
// Script. Tools that write act scripts use the same records.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "chara/acts/ActTypes.h"

namespace Ovra::CharaLumethActScript::Internal {

using Texts = std::vector<std::string>;

namespace Utility {
// The value of a column. The default if the column or the value is missing, or isn't a number.
std::string get_string_value(const Texts& means, const Texts& values, std::string_view param, std::string_view default_value = {});
float get_float_value(const Texts& means, const Texts& values, std::string_view param, float default_value = 0);
void set_string_value(const Texts& means, Texts& values, std::string_view param, std::string value);
void set_float_value(const Texts& means, Texts& values, std::string_view param, float value);
}  // namespace Utility

enum class TrackColumn { TrackName, MotionName };
enum class TrackCommandColumn { Frame, Command, Param0, Param1, Param2 };
enum class ActColumn { ActName };
enum class ActCommandColumn { Command, Param0, Param1, Param2 };
enum class ItemPlaceColumn { PlaceName, AttachJoint, PositionX, PositionY, PositionZ, RotationX, RotationY, RotationZ };
ENUM_NAMES(TrackColumn)
ENUM_NAMES(TrackCommandColumn)
ENUM_NAMES(ActColumn)
ENUM_NAMES(ActCommandColumn)
ENUM_NAMES(ItemPlaceColumn)

// All columns in their order.
template <class Column>
Texts CreateMeans() {
    Texts means;
    for (const EnumInfo::Value& value : DescribeEnum(Column()).values) means.push_back(value.name);
    return means;
}

// One record of such a list, read and written by the names of the columns.
struct Row {
    RECORD(Row)
    Texts vals;

    template <class Column> std::string Get(const Texts& means, Column column) const {
        return Utility::get_string_value(means, vals, DescribeEnum(column).NameOf(int(column)));
    }
    template <class Column> float GetNumber(const Texts& means, Column column) const {
        return Utility::get_float_value(means, vals, DescribeEnum(column).NameOf(int(column)));
    }
    template <class Column> void Set(const Texts& means, Column column, std::string value) {
        Utility::set_string_value(means, vals, DescribeEnum(column).NameOf(int(column)), std::move(value));
    }
    template <class Column> void SetNumber(const Texts& means, Column column, float value) {
        Utility::set_float_value(means, vals, DescribeEnum(column).NameOf(int(column)), value);
    }
};

struct Rows {  // commands in their order
    RECORD(Rows)
    std::vector<Row> cmds;
};

// ---- frames and words of a track ----

struct Frame {
    TrackFrameSpace space = TrackFrameSpace::InLoop;
    float frame = 0;  // 60 in a second
};
Frame ScriptStringToFrame(std::string_view text);  // "30", "a30"
std::string FrameToScriptString(Frame frame);
TrackCommandType ShortNameToTrackCommandType(std::string_view name);
std::string_view ShortNameOf(TrackCommandType type);

// ---- the lists ----

struct DataTrack : Row {
    RECORD_OF(DataTrack, Row)
    Rows cmds;
};
struct DataTracks {
    RECORD(DataTracks)
    Texts means, command_means;
    std::vector<DataTrack> tracks;
};

struct DataActAttributes {  // as pairs of name and value
    RECORD(DataActAttributes)
    std::vector<Row> vals;
};
struct DataAct : Row {
    RECORD_OF(DataAct, Row)
    Rows cmds;
    DataActAttributes attrs;
};
struct DataActs {  // of acts, and of touch reactions
    RECORD(DataActs)
    Texts means, command_means;
    std::vector<DataAct> acts;
};

struct DataSoundTable {
    RECORD(DataSoundTable)
    std::string name;
    Texts vals;  // the sound for each character in the columns
};
struct DataSoundTables {
    RECORD(DataSoundTables)
    std::vector<DataSoundTable> tables;
};
struct DataCharaTable {
    RECORD(DataCharaTable)
    std::string name;
    std::vector<int> vals;  // places in the columns
};
struct DataCharaTables {
    RECORD(DataCharaTables)
    std::vector<DataCharaTable> tables;
};
struct DataTables {
    RECORD(DataTables)
    Texts means;  // the characters
    DataSoundTables sounds;
    DataCharaTables disable_charas, enable_charas;
};

struct DataItemPlaces {
    RECORD(DataItemPlaces)
    Texts means;
    std::vector<Row> item_places;
};

struct Data {
    RECORD(Data)
    std::string date, kind;
    DataTracks tracks;
    DataActs acts;
    std::optional<DataActs> touch_reactions;
    std::optional<DataTables> tables;
    std::optional<DataItemPlaces> item_places;
};

}  // namespace Ovra::CharaLumethActScript::Internal
