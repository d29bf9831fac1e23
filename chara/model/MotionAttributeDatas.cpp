/*
 * Translates between the texts in the motion table and the enums for columns and categories.
 * ParamsOf turns the column names into a list of Params once, and Cell then finds a cell by
 * comparing enums instead of strings.
 */
#include "chara/model/MotionAttributeDatas.h"

#include <algorithm>

DESCRIBE(Ovra::CharaInternal::MotionAttributeDataCharacter, FIELDS(values))
DESCRIBE(Ovra::CharaInternal::MotionAttributeDatas, FIELDS(date, means, characters))

namespace Ovra::CharaInternal {

DESCRIBE_ENUM(MotionAttributeDataCharacter::Param, CharacterId, CommuCategory, LumethWalkCategory)

namespace {
// The order must match CharacterCommuMotionCategory, as positions and enum values are cast to each
// other.
constexpr std::string_view ShortNames[] = {"cut", "col", "pas"};
}

MotionAttributeDataCharacter::Params MotionAttributeDataCharacter::ParamsOf(const ColumnNames& means) {
    Params params;
    for (const std::string& name : means) {
        // Each name gets an entry, None if unknown, so that positions in the list stay equal to
        // column numbers.
        Param& found = params.emplace_back(Param::None);
        for (int param = 0; param < int(Param::Num); ++param)
            if (Utility::NameOf(Param(param)) == name) found = Param(param);
    }
    return params;
}

CharacterCommuMotionCategory MotionAttributeDataCharacter::ShortNameToCharacterCommuMotionCategory(std::string_view text) {
    const auto found = std::ranges::find(ShortNames, text);
    return found == std::end(ShortNames) ? CharacterCommuMotionCategory::None : CharacterCommuMotionCategory(found - std::begin(ShortNames));
}

void MotionAttributeDataCharacter::SetCategory(const ColumnNames& means, Param param, CharacterCommuMotionCategory category) {
    // None and values out of range are ignored, which leaves the old cell as it is.
    if (category > CharacterCommuMotionCategory::None && category < CharacterCommuMotionCategory::Num)
        set_string_value(means, param, ShortNames[int(category)]);
}

std::string_view MotionAttributeDataCharacter::Cell(const Params& params, Param param) const {
    const size_t column = std::ranges::find(params, param) - params.begin();
    // A missing column or a row that is too short gives an empty text. The view points into this
    // row, so it must not outlive it.
    return column < params.size() && column < values.size() ? std::string_view(values[column]) : std::string_view();
}

}  // namespace Ovra::CharaInternal
