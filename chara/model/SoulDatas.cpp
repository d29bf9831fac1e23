/*
 * Registers the physique table's records and converts colours between numbers and cells. A colour
 * is stored in one of two ways: as "r,g,b" text in one cell, or as three cells in neighbouring
 * columns.
 */
#include "chara/model/SoulDatas.h"

#include "engine/core/Strings.h"

DESCRIBE(Ovra::CharaInternal::SoulDataCharacter, FIELDS(values))
DESCRIBE(Ovra::CharaInternal::SoulDatas, FIELDS(date, means, characters))

namespace Ovra::CharaInternal {

DESCRIBE_ENUM(SoulDataCharacter::Param, CharacterId, BodyScale, BodySize, CheekReddenColorR, CheekReddenColorG, CheekReddenColorB,
              CheekReddenIntensity, SkinColorR, SkinColorG, SkinColorB, InherentColorR, InherentColorG, InherentColorB,
              SwayBreastStiffness, SwayBreastDrag, SwayBreastFollow, SwayBreastGravity)

std::string SoulDataColor3i::ToString() const { return std::to_string(r) + "," + std::to_string(g) + "," + std::to_string(b); }

bool SoulDataColor3i::TryParse(std::string_view text, SoulDataColor3i& color) {
    const std::vector<std::string> parts = Strings::Split(text, ",");
    // Parts after the third are ignored.
    if (parts.size() < 3) return false;
    const auto r = Numbers::ParseInt(parts[0]), g = Numbers::ParseInt(parts[1]), b = Numbers::ParseInt(parts[2]);
    // All three parts must parse before `color` is written, so a failure leaves it as it was.
    if (!r || !g || !b) return false;
    color = {*r, *g, *b};
    return true;
}

SoulDataColor3i SoulDataCharacter::get_color3i_value(const ColumnNames& means, Param param, const SoulDataColor3i& default_value) const {
    SoulDataColor3i color = default_value;
    // The result can be ignored: on failure, `color` still holds the default.
    SoulDataColor3i::TryParse(get_string_value(means, param, ""), color);
    return color;
}

SoulDataColor3i SoulDataCharacter::GetColor(const ColumnNames& means, Param red) const {
    // Counts on from the red column: SkinColorR is 7, so green is read from 8 and blue from 9.
    const auto channel = [&](int place) { return get_int_value(means, Param(int(red) + place), -1); };
    return {channel(0), channel(1), channel(2)};
}

void SoulDataCharacter::SetColor(const ColumnNames& means, Param red, const SoulDataColor3i& color) {
    set_int_value(means, red, color.r);
    set_int_value(means, Param(int(red) + 1), color.g);
    set_int_value(means, Param(int(red) + 2), color.b);
}

}  // namespace Ovra::CharaInternal
