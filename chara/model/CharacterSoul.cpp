/*
 * Fills a character's physical values from a table row and turns them into text. Each value
 * carries its own validity flag: cells that can't be used leave it unset, so callers can fall back
 * with ValueOr, and ToString shows a placeholder.
 */
#include "chara/model/CharacterSoul.h"

#include "chara/model/SoulDatas.h"

namespace Ovra {

namespace {

// With one overload for each type, the ToString template below can call Text without knowing what
// T is.
std::string Text(const std::string& text) { return text; }
std::string Text(float number) { return Numbers::ToText(number); }
std::string Text(const Color& color) { return "(" + Text(color.r) + ", " + Text(color.g) + ", " + Text(color.b) + ", " + Text(color.a) + ")"; }

}  // namespace

template <class T>
std::string CharacterSoul::Value<T>::ToString() const {
    return isValid ? Text(_value) : "-----";
}
// The body of ToString is visible in this file alone, so each type in use must be instantiated
// here. Another T would compile elsewhere but fail to link.
template struct CharacterSoul::Value<std::string>;
template struct CharacterSoul::Value<float>;
template struct CharacterSoul::Value<Color>;

CharacterSoul::CharacterSoul(std::string_view id) { characterId = std::string(id); }

CharacterSoul::CharacterSoul(std::string_view id, const CharaInternal::SoulDataCharacter& row, const std::vector<std::string>& means)
    : CharacterSoul(id) {
    const auto number = [&](Value<float>& value, float read) {
        // False only for NaN, which isn't equal to itself. Such a number leaves the value as it
        // was.
        if (read == read) value = read;
    };
    const auto color = [&](Value<Color>& value, const CharaInternal::SoulDataColor3i& read) {
        // Maps 0 to 255 onto 0 to 1, for example 51 to 0.2. The cast comes first, as an integer
        // division would give 0 for anything below 255.
        if (read.IsValid()) value = Color(float(read.r) / 255, float(read.g) / 255, float(read.b) / 255);
    };
    // Set before reading, so a row without a usable scale still gives a known scale of 1. The
    // other values stay unknown in that case.
    bodyScale = 1;
    number(bodyScale, row.GetBodyScale(means));
    number(bodySize, row.GetBodySize(means));
    color(cheekReddenColor, row.GetCheekReddenColor(means));
    number(cheekReddenIntensity, row.GetCheekReddenIntensity(means));
    color(skinColor, row.GetSkinColor(means));
    color(inherentColor, row.GetInherentColor(means));
    number(swayBreastStiffness, row.GetSwayBreastStiffness(means));
    number(swayBreastDrag, row.GetSwayBreastDrag(means));
    number(swayBreastFollow, row.GetSwayBreastFollow(means));
    number(swayBreastGravity, row.GetSwayBreastGravity(means));
}

// Resets the id as well, not just the measurements.
void CharacterSoul::create_common() { *this = CharacterSoul(); }

}  // namespace Ovra
