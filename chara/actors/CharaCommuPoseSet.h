// The table that gives each idol her story poses: named sets of variations, and who takes which.
#pragma once
#include "chara/model/CharacterCommuMotionCategory.h"
#include "chara/model/TableRow.h"

namespace Ovra::CharaCommuPoseSet::Internal {

using CharaInternal::ColumnNames;

struct DataSet : CharaInternal::TableRow {
    RECORD(DataSet)
    enum class Param { None = -1, SetName, Category, Num };  // and a column for each pose
    std::string GetSetName(const ColumnNames& means) const { return get_string_value(means, Param::SetName, ""); }
    CharacterCommuMotionCategory GetCategory(const ColumnNames& means) const;  // by its name or number
    std::string GetPoseVariation(const ColumnNames& means, std::string_view pose) const;  // empty when it has none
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
