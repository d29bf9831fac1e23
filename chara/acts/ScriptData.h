// An act script as it is stored: tables whose columns are named once, so files may omit columns. Importer converts it to a
// Script. tools/acts writes act scripts with the same structs.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "chara/acts/ActTypes.h"

namespace Ovra::CharaLumethActScript::Internal {

using Texts = std::vector<std::string>;

namespace Utility {
// `means` are the names of the columns, `param` is one of them. The default is returned for a missing value or an unreadable float.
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

// The names of all columns, in their order.
template <class Column>
Texts CreateMeans() {
    Texts means;
    for (const EnumInfo::Value& value : DescribeEnum(Column()).values) means.push_back(value.name);
    return means;
}

// One row of a table. The functions find a cell by the name of its column.
struct Row {
    RECORD(Row)
    Texts vals;

    template <class Column> std::string Get(const Texts& means, Column column) const {
        return Utility::get_string_value(means, vals, NameOf(column));
    }
    template <class Column> float GetNumber(const Texts& means, Column column) const { return Utility::get_float_value(means, vals, NameOf(column)); }
    template <class Column> void Set(const Texts& means, Column column, std::string value) {
        Utility::set_string_value(means, vals, NameOf(column), std::move(value));
    }
    template <class Column> void SetNumber(const Texts& means, Column column, float value) {
        Utility::set_float_value(means, vals, NameOf(column), value);
    }
};

struct Rows {  // the commands of a track, an act or a touch reaction, in their order
    RECORD(Rows)
    std::vector<Row> cmds;
};

// ---- frames and names of track commands ----

struct Frame {
    TrackFrameSpace space = TrackFrameSpace::InLoop;
    float frame = 0;  // 60 frames are a second
};
Frame ScriptStringToFrame(std::string_view text);  // "30", or "a30" for an Absolute frame
std::string FrameToScriptString(Frame frame);
TrackCommandType ShortNameToTrackCommandType(std::string_view name);
std::string_view ShortNameOf(TrackCommandType type);

// ---- the tables ----

struct DataTrack : Row {
    RECORD_OF(DataTrack, Row)
    Rows cmds;
};
struct DataTracks {
    RECORD(DataTracks)
    Texts means, command_means;
    std::vector<DataTrack> tracks;
};

struct DataActAttributes {  // each row is a name and a value
    RECORD(DataActAttributes)
    std::vector<Row> vals;
};
struct DataAct : Row {
    RECORD_OF(DataAct, Row)
    Rows cmds;
    DataActAttributes attrs;
};
struct DataActs {  // also for touch reactions
    RECORD(DataActs)
    Texts means, command_means;
    std::vector<DataAct> acts;
};

struct DataSoundTable {
    RECORD(DataSoundTable)
    std::string name;
    Texts vals;  // the sound for each of the characters in DataTables::means
};
struct DataSoundTables {
    RECORD(DataSoundTables)
    std::vector<DataSoundTable> tables;
};
struct DataCharaTable {
    RECORD(DataCharaTable)
    std::string name;
    std::vector<int> vals;  // indices into DataTables::means
};
struct DataCharaTables {
    RECORD(DataCharaTables)
    std::vector<DataCharaTable> tables;
};
struct DataTables {
    RECORD(DataTables)
    Texts means;  // the characters' codes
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
