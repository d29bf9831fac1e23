// The table of the idols' story poses: named sets with a variation for each pose, and which idol uses which set.
#pragma once
#include "chara/model/CharacterCommuMotionCategory.h"
#include "chara/model/TableRow.h"

namespace Ovra::CharaCommuPoseSet::Internal {

using CharaInternal::ColumnNames;

struct DataSet : CharaInternal::TableRow {
    RECORD(DataSet)
    enum class Param { None = -1, SetName, Category, Num };  // the table also has a column for each pose
    std::string GetSetName(const ColumnNames& means) const { return get_string_value(means, Param::SetName, ""); }
    CharacterCommuMotionCategory GetCategory(const ColumnNames& means) const;             // the table stores the category as a name or a number
    std::string GetPoseVariation(const ColumnNames& means, std::string_view pose) const;  // empty if the set lacks the pose
};
ENUM_NAMES(DataSet::Param)

struct DataSets {
    RECORD(DataSets)
    ColumnNames means;
    std::vector<DataSet> sets;
};

struct DataAssign : CharaInternal::TableRow {
    RECORD(DataAssign)
    enum class Param { None = -1, CharacterId, SetName, Num };
    std::string GetCharacterID(const ColumnNames& means) const { return get_string_value(means, Param::CharacterId, ""); }
    std::string GetSetName(const ColumnNames& means) const { return get_string_value(means, Param::SetName, ""); }
};
ENUM_NAMES(DataAssign::Param)

struct DataAssigns {
    RECORD(DataAssigns)
    ColumnNames means;
    std::vector<DataAssign> assigns;
};

struct Data {
    RECORD(Data)
    std::string date, kind;
    DataSets sets;
    DataAssigns assigns;
};

}  // namespace Ovra::CharaCommuPoseSet::Internal
