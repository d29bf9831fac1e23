/*
 * Reads cells of the story pose table by column: the category becomes an enum value, and a
 * variation comes from the column named after its pose.
 */
#include "chara/actors/CharaCommuPoseSet.h"

namespace Ovra::CharaCommuPoseSet::Internal {

DESCRIBE_ENUM(DataSet::Param, SetName, Category)
DESCRIBE_ENUM(DataAssign::Param, CharacterId, SetName)

CharacterCommuMotionCategory DataSet::GetCategory(const ColumnNames& means) const {
    // Static, so the names are set up once. A cell that NumberOf can't read becomes -1.
    static const EnumInfo names{"CharacterCommuMotionCategory", {{"Cute", 0}, {"Cool", 1}, {"Passion", 2}}};
    return CharacterCommuMotionCategory(names.NumberOf(get_string_value(means, Param::Category, "")).value_or(-1));
}

std::string DataSet::GetPoseVariation(const ColumnNames& means, std::string_view pose) const {
    const std::string* value = Utility::FindValue(means, values, pose);
    return value ? *value : std::string();
}

}  // namespace Ovra::CharaCommuPoseSet::Internal

// The inherited values go by the name "vals" in the data.
DESCRIBE(Ovra::CharaCommuPoseSet::Internal::DataSet, FIELD_AS(values, "vals"))
DESCRIBE(Ovra::CharaCommuPoseSet::Internal::DataSets, FIELDS(means, sets))
DESCRIBE(Ovra::CharaCommuPoseSet::Internal::DataAssign, FIELD_AS(values, "vals"))
DESCRIBE(Ovra::CharaCommuPoseSet::Internal::DataAssigns, FIELDS(means, assigns))
DESCRIBE(Ovra::CharaCommuPoseSet::Internal::Data, FIELDS(date, kind, sets, assigns))
