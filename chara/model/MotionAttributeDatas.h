// The table "chara_motion": the category (cute, cool, passion) of each idol's motions in stories and of her walk at home.
#pragma once
#include "chara/model/CharacterCommuMotionCategory.h"
#include "chara/model/TableRow.h"

namespace Ovra::CharaInternal {

// One idol's row. The cells are plain texts in `values`, and the row doesn't know its columns:
// every access needs the table's column names or the Params made from them. Params fit only the
// names they were made from, so make them anew when the names change.
struct MotionAttributeDataCharacter : TableRow {
    RECORD(MotionAttributeDataCharacter)
    enum class Param { None = -1, CharacterId, CommuCategory, LumethWalkCategory, Num };
    using Params = std::vector<Param>;  // the meaning of each column: faster than comparing names

    MotionAttributeDataCharacter() = default;
    // Creates the given number of empty cells.
    explicit MotionAttributeDataCharacter(int value_count) { values.resize(value_count); }
    // Lists the names of the Param values, for a new table.
    static ColumnNames CreateMeans() { return ColumnNamesOf<Param>(); }
    static Params ParamsOf(const ColumnNames& means);

    void SetCharacterId(const ColumnNames& means, std::string_view id) { set_string_value(means, Param::CharacterId, id); }
    std::string GetCharacterId(const ColumnNames& means) const { return get_string_value(means, Param::CharacterId, ""); }
    // Empty if the column or the cell is missing, like the form with names.
    std::string GetCharacterId(const Params& params) const { return std::string(Cell(params, Param::CharacterId)); }

    void SetCommuCategory(const ColumnNames& means, CharacterCommuMotionCategory category) { SetCategory(means, Param::CommuCategory, category); }
    CharacterCommuMotionCategory GetCommuCategory(const ColumnNames& means) const { return GetCategory(means, Param::CommuCategory); }
    // The cell's text is looked up among the short names, so "pas", the third, gives the category
    // with value 2. A missing cell gives None.
    CharacterCommuMotionCategory GetCommuCategory(const Params& params) const {
        return ShortNameToCharacterCommuMotionCategory(Cell(params, Param::CommuCategory));
    }
    // An unknown text counts as no category, just like an empty cell.
    bool HasCommuCategory(const ColumnNames& means) const { return GetCommuCategory(means) != CharacterCommuMotionCategory::None; }
    void SetLumethWalkCategory(const ColumnNames& means, CharacterCommuMotionCategory category) {
        SetCategory(means, Param::LumethWalkCategory, category);
    }
    CharacterCommuMotionCategory GetLumethWalkCategory(const ColumnNames& means) const { return GetCategory(means, Param::LumethWalkCategory); }
    bool HasLumethWalkCategory(const ColumnNames& means) const { return GetLumethWalkCategory(means) != CharacterCommuMotionCategory::None; }

    // Reads "cut", "col" and "pas". None for other texts.
    static CharacterCommuMotionCategory ShortNameToCharacterCommuMotionCategory(std::string_view text);

private:
    // The default "" isn't a short name, so a missing value ends as None.
    CharacterCommuMotionCategory GetCategory(const ColumnNames& means, Param param) const {
        return ShortNameToCharacterCommuMotionCategory(get_string_value(means, param, ""));
    }
    void SetCategory(const ColumnNames& means, Param param, CharacterCommuMotionCategory category);
    // Finds the column by its position in params and reads the same position in `values`.
    std::string_view Cell(const Params& params, Param param) const;
};
ENUM_NAMES(MotionAttributeDataCharacter::Param)

struct MotionAttributeDatas {
    RECORD(MotionAttributeDatas)
    std::string date;
    // The name at position i describes the cell at position i in the rows.
    ColumnNames means;
    // Lookups by id take the first row that matches, so a second row for the same idol has no
    // effect.
    std::vector<MotionAttributeDataCharacter> characters;

    // PartsAssembler treats a table without columns or rows as a failed load.
    bool IsValid() const { return !means.empty() && !characters.empty(); }
};

}  // namespace Ovra::CharaInternal
