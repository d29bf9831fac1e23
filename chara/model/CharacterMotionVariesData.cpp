/*
 * Stores the variation flags of a bundle as text in named columns and reads them back, and lists
 * the fields and enum names that the stored tables use.
 */
#include "chara/model/CharacterMotionVariesData.h"

DESCRIBE(Ovra::CharacterMotionVarieBundleData, FIELDS(means, vals))
DESCRIBE(Ovra::CharacterMotionVarieCategoryData, FIELDS(category, means, bundles))
DESCRIBE(Ovra::CharacterMotionVariesData, FIELDS(date, kind, categories))

namespace Ovra {

// These names also serve as texts in the stored tables, so renaming a value cuts it off from data
// saved before.
DESCRIBE_ENUM(CharacterMotionVarieBundleData::Param, BundleName, Varie)
DESCRIBE_ENUM(AnimBundleVarie, Normal, Reduction)
DESCRIBE_ENUM(AnimBundleCategory, Dance, Lumeth, Commu, Login, View, Etc, Pose2D, Unknown)

void CharacterMotionVarieBundleData::SetHasVarie(AnimBundleVarie varie_type, bool has_varie) {
    Utility::set_string_value(means, vals, varie_type, has_varie ? "o" : "");
}

bool CharacterMotionVarieBundleData::HasVarie(AnimBundleVarie varie_type, bool default_value) const {
    const std::string* value = Utility::FindValue(means, vals, Utility::NameOf(varie_type));
    // Tells a missing entry, which gives default_value, from a stored one, where any text at all
    // counts as true, not just "o".
    return value ? !value->empty() : default_value;
}

}  // namespace Ovra
