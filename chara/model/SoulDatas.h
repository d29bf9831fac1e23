// The table "chara_soul": each idol's physique. CharacterSoul is one row of it in usable form.
#pragma once
#include <limits>

#include "chara/model/TableRow.h"

namespace Ovra::CharaInternal {

// A colour in whole numbers, where a negative part means that the part is missing.
struct SoulDataColor3i {
    int r = 0, g = 0, b = 0;  // 0..255

    // Only declared here, because the type is still incomplete inside its own body; the definition
    // follows the struct.
    static const SoulDataColor3i s_invalid_value;
    // One missing part makes the whole colour invalid: {255, 120, -1} fails. The upper end is not
    // checked, so 300 passes.
    bool IsValid() const { return r >= 0 && g >= 0 && b >= 0; }
    std::string ToString() const;  // "r,g,b"
    // Writes `color` only when it returns true, so a caller can put a default there first.
    static bool TryParse(std::string_view text, SoulDataColor3i& color);
    // Comparing with s_invalid_value is stricter than !IsValid(): {-1, 5, 5} is invalid but not
    // equal to it.
    bool operator==(const SoulDataColor3i&) const = default;
};
inline constexpr SoulDataColor3i SoulDataColor3i::s_invalid_value{-1, -1, -1};

// One idol's row of cells. Most accessors take the table's column names, so the same `means` must
// be used for writing a row and for reading it.
struct SoulDataCharacter : TableRow {
    RECORD(SoulDataCharacter)
    enum class Param {
        // Starting at -1 puts CharacterId at 0, which makes each value a column place in the
        // standard order.
        None = -1,
        CharacterId,
        BodyScale,
        BodySize,
        // Red, green and blue must stay next to each other in this order, here and in the two
        // colours below, because GetColor and SetColor reach green and blue by adding 1 and 2.
        CheekReddenColorR,
        CheekReddenColorG,
        CheekReddenColorB,
        CheekReddenIntensity,
        SkinColorR,
        SkinColorG,
        SkinColorB,
        InherentColorR,
        InherentColorG,
        InherentColorB,
        SwayBreastStiffness,
        SwayBreastDrag,
        SwayBreastFollow,
        SwayBreastGravity,
        // Equals the number of columns, 17, as long as it stays last and no value above is set by
        // hand.
        Num,
    };

    // Leaves the row's size as TableRow makes it; the constructor below sets the number of cells.
    SoulDataCharacter() = default;
    explicit SoulDataCharacter(int value_count) { values.resize(value_count); }
    // Builds the column names from Param, so adding a value there also concerns the list of names
    // in DESCRIBE_ENUM.
    static ColumnNames CreateMeans() { return ColumnNamesOf<Param>(); }

    // A colour in one cell, "r,g,b".
    SoulDataColor3i get_color3i_value(const ColumnNames& means, Param param, const SoulDataColor3i& default_value) const;
    // Fills a single cell, such as "255,120,90", which get_color3i_value reads back. SetColor
    // spreads a colour over three cells instead, so the two forms can't be mixed for one column.
    void set_color3i_value(const ColumnNames& means, Param param, const SoulDataColor3i& value) { set_string_value(means, param, value.ToString()); }

    void SetCharacterId(const ColumnNames& means, std::string_view id) { set_string_value(means, Param::CharacterId, id); }
    std::string GetCharacterId(const ColumnNames& means) const { return get_string_value(means, Param::CharacterId, ""); }

    // A missing number is read as NaN, a missing part of a colour as -1, a missing body scale as 1.
    void SetBodyScale(const ColumnNames& means, float value) { set_float_value(means, Param::BodyScale, value); }
    // The default is 1 and not NaN, so a caller can multiply by the result even when the cell is
    // missing.
    float GetBodyScale(const ColumnNames& means) const { return get_float_value(means, Param::BodyScale, 1); }
    bool HasBodyScale(const ColumnNames& means) const { return IsNumber(GetBodyScale(means)); }
    void SetBodySize(const ColumnNames& means, float value) { set_float_value(means, Param::BodySize, value); }
    float GetBodySize(const ColumnNames& means) const { return Number(means, Param::BodySize); }
    bool HasBodySize(const ColumnNames& means) const { return IsNumber(GetBodySize(means)); }

    // Passes only the red column; SetColor finds the other two.
    void SetCheekReddenColor(const ColumnNames& means, const SoulDataColor3i& color) { SetColor(means, Param::CheekReddenColorR, color); }
    SoulDataColor3i GetCheekReddenColor(const ColumnNames& means) const { return GetColor(means, Param::CheekReddenColorR); }
    // Needs all three cells, since a missing one is read as -1.
    bool HasCheekReddenColor(const ColumnNames& means) const { return GetCheekReddenColor(means).IsValid(); }
    void SetCheekReddenIntensity(const ColumnNames& means, float value) { set_float_value(means, Param::CheekReddenIntensity, value); }
    float GetCheekReddenIntensity(const ColumnNames& means) const { return Number(means, Param::CheekReddenIntensity); }
    bool HasCheekReddenIntensity(const ColumnNames& means) const { return IsNumber(GetCheekReddenIntensity(means)); }
    void SetSkinColor(const ColumnNames& means, const SoulDataColor3i& color) { SetColor(means, Param::SkinColorR, color); }
    SoulDataColor3i GetSkinColor(const ColumnNames& means) const { return GetColor(means, Param::SkinColorR); }
    bool HasSkinColor(const ColumnNames& means) const { return GetSkinColor(means).IsValid(); }
    void SetInherentColor(const ColumnNames& means, const SoulDataColor3i& color) { SetColor(means, Param::InherentColorR, color); }
    SoulDataColor3i GetInherentColor(const ColumnNames& means) const { return GetColor(means, Param::InherentColorR); }
    bool HasInherentColor(const ColumnNames& means) const { return GetInherentColor(means).IsValid(); }

    void SetSwayBreastStiffness(const ColumnNames& means, float value) { set_float_value(means, Param::SwayBreastStiffness, value); }
    // NaN spreads through any arithmetic, so call the matching Has method before using this value;
    // the same holds for the other getters that use Number.
    float GetSwayBreastStiffness(const ColumnNames& means) const { return Number(means, Param::SwayBreastStiffness); }
    bool HasSwayBreastStiffness(const ColumnNames& means) const { return IsNumber(GetSwayBreastStiffness(means)); }
    void SetSwayBreastDrag(const ColumnNames& means, float value) { set_float_value(means, Param::SwayBreastDrag, value); }
    float GetSwayBreastDrag(const ColumnNames& means) const { return Number(means, Param::SwayBreastDrag); }
    bool HasSwayBreastDrag(const ColumnNames& means) const { return IsNumber(GetSwayBreastDrag(means)); }
    void SetSwayBreastFollow(const ColumnNames& means, float value) { set_float_value(means, Param::SwayBreastFollow, value); }
    float GetSwayBreastFollow(const ColumnNames& means) const { return Number(means, Param::SwayBreastFollow); }
    bool HasSwayBreastFollow(const ColumnNames& means) const { return IsNumber(GetSwayBreastFollow(means)); }
    void SetSwayBreastGravity(const ColumnNames& means, float value) { set_float_value(means, Param::SwayBreastGravity, value); }
    float GetSwayBreastGravity(const ColumnNames& means) const { return Number(means, Param::SwayBreastGravity); }
    bool HasSwayBreastGravity(const ColumnNames& means) const { return IsNumber(GetSwayBreastGravity(means)); }

private:
    // NaN is the one value that is not equal to itself. Compiler options that assume there are no
    // NaNs would break this test.
    static bool IsNumber(float value) { return value == value; }
    // NaN marks a missing number because any ordinary default, such as 0 or -1, could also be a
    // real setting.
    float Number(const ColumnNames& means, Param param) const { return get_float_value(means, param, std::numeric_limits<float>::quiet_NaN()); }
    // `red` is the column of the red part; the next two in Param are green and blue.
    SoulDataColor3i GetColor(const ColumnNames& means, Param red) const;
    // Writes the parts unchecked, so an invalid colour stores its negative parts, and GetColor
    // then returns them as missing.
    void SetColor(const ColumnNames& means, Param red, const SoulDataColor3i& color);
};
ENUM_NAMES(SoulDataCharacter::Param)

struct SoulDatas {
    RECORD(SoulDatas)
    std::string date;
    // The column names shared by all rows in `characters`; pass this to their accessors.
    ColumnNames means;
    std::vector<SoulDataCharacter> characters;

    // Rows can't be read without column names, so both must be present.
    bool IsValid() const { return !means.empty() && !characters.empty(); }
};

}  // namespace Ovra::CharaInternal
