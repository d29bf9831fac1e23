// The stored form of CharacterMotionVaries: a table of texts.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "chara/runtime/AnimBundleTypes.h"
#include "frame/data/Utility.h"

namespace Ovra {

namespace CharacterMotionVariesData_Utility = Utility;

// One row of the table: vals[i] is the cell below the column name means[i]. Cells are looked up by
// column name, so code shouldn't rely on a fixed column order.
struct CharacterMotionVarieBundleData {
    RECORD(CharacterMotionVarieBundleData)
    enum class Param { None = -1, BundleName, Varie, Num };

    std::vector<std::string> means;  // names of the columns: "BundleName", and the names of AnimBundleVarie
    std::vector<std::string> vals;   // the bundle's name, and "o" for each variation that exists

    CharacterMotionVarieBundleData() = default;
    // Starts with value_count empty cells. Pass the number of columns, so that each column has its
    // cell.
    CharacterMotionVarieBundleData(std::vector<std::string> means, int value_count) : means(std::move(means)), vals(value_count) {}

    void SetBundleName(std::string_view id) { Utility::set_string_value(means, vals, Param::BundleName, id); }
    std::string GetBundleName() const { return Utility::get_string_value(means, vals, Param::BundleName, ""); }
    void SetHasVarie(AnimBundleVarie varie_type, bool has_varie);
    bool HasVarie(AnimBundleVarie varie_type, bool default_value) const;
};
ENUM_NAMES(CharacterMotionVarieBundleData::Param)
ENUM_NAMES(AnimBundleVarie)
ENUM_NAMES(AnimBundleCategory)

struct CharacterMotionVarieCategoryData {
    RECORD(CharacterMotionVarieCategoryData)
    std::string category;  // a name of AnimBundleCategory
    std::vector<std::string> means;
    std::vector<CharacterMotionVarieBundleData> bundles;

    CharacterMotionVarieCategoryData() = default;
    // Inside the initializer, category is the enum parameter, which hides the text member of the
    // same name.
    explicit CharacterMotionVarieCategoryData(AnimBundleCategory category) : category(Utility::NameOf(category)) {}
    // A category without bundles counts as invalid even if its name is set.
    bool IsValid() const { return !category.empty() && !bundles.empty(); }
};

struct CharacterMotionVariesData {
    RECORD(CharacterMotionVariesData)
    std::string date, kind;
    std::vector<CharacterMotionVarieCategoryData> categories;
    // Looks just at whether there are categories; each category has an IsValid of its own.
    bool IsValid() const { return !categories.empty(); }
};

}  // namespace Ovra
