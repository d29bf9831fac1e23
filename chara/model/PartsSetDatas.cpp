/*
 * Registers the records and fields of the costume table and converts a head model type to and from
 * its cell text. The setter writes to the column's fixed place in the row, while the getter looks
 * it up with the table's column names.
 */
#include "chara/model/PartsSetDatas.h"

#include <algorithm>

DESCRIBE(Ovra::CharaInternal::PartsSetDataCharacter, FIELDS(values))
DESCRIBE(Ovra::CharaInternal::PartsSetDataCharacters, FIELDS(means, characters))
DESCRIBE(Ovra::CharaInternal::PartsSetDataCostume, FIELDS(category, number, dir_post, characters))
DESCRIBE(Ovra::CharaInternal::PartsSetDatas, FIELDS(date, costumes))

namespace Ovra::CharaInternal {

DESCRIBE_ENUM(PartsSetDataCharacter::Param, CharacterId, BodyVariation, HeadModelType, HeadCategory, HeadNumber)

namespace {
// Indexed by HeadModelType from Default on, so the order must match: "cos" is 1, SameAsCostume.
constexpr std::string_view ShortSetNames[] = {"def", "cos", "imp"};
}

void PartsSetDataCharacter::SetHeadModelType(HeadModelType type) {
    if (type != HeadModelType::None) Cell(Param::HeadModelType) = ShortSetNames[int(type)];
}

PartsSetDataCharacter::HeadModelType PartsSetDataCharacter::GetHeadModelType(const ColumnNames& means) const {
    // An empty or unknown name becomes None.
    const auto found = std::ranges::find(ShortSetNames, get_string_value(means, Param::HeadModelType, ""));
    return found == std::end(ShortSetNames) ? HeadModelType::None : HeadModelType(found - std::begin(ShortSetNames));
}

}  // namespace Ovra::CharaInternal
