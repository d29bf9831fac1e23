/*
 * Converts between CharacterID and the codes used in text, and handles the suffix of second
 * models. The enum's described names serve as the only table for both directions, so a model
 * missing there is unknown to the lookups.
 */
#include "chara/runtime/CharacterID.h"

namespace Ovra {
namespace {
constexpr std::string_view SecondModel = "_v2";
}

DESCRIBE_ENUM(CharacterID, None, C001mir, C002tov, C003sel, C004ayu, C005rin, C006cal, C007noe, C008fen, C009hik, C010dor, C011lun, C012pel, C013sor,
              C014yuz, C015bre, C016kae, C017orl, C018chi, C019ves, C020tam, C021isa, C022nag, C023wyn, C024elo, C024elo_v2, C026mar, C027jol,
              C028suz, C028suz_v2, C030odi, C031han, C032qui, C033ros, C034ire, C035kot, C036tha, C037zin, C038meb, C039gre, C040say, C041alb,
              C042ner, C043koh, C044lie, C045ume, C046fay, C047dan, C048shi, C049emb, C050viv, C051ama, C052per, C052per_v2, C054jun, C901kei,
              C902saw, C908rit, Num)

std::string CharacterIdToString(CharacterID id) {
    const char* name = DescribeEnum(id).NameOf(int64_t(id));
    // A number without a name comes back as digits, such as "100".
    if (!name) return std::to_string(int64_t(id));
    // "C001mir" becomes "001mir", while "None" has no C and stays whole.
    return name[0] == 'C' ? name + 1 : name;
}

CharacterID StringToCharacterId(std::string_view code) {
    // The prefix also keeps "None" from matching, as it is sought as "CNone".
    const std::string name = "C" + std::string(code);
    for (const EnumInfo::Value& value : DescribeEnum(CharacterID()).values)
        if (value.name == name) return CharacterID(value.number);
    return CharacterID::None;
}

// "024elo" gives true, but "024elo_v2" gives false, since the suffix is added again.
bool IsExistV2Character(std::string_view code) { return StringToCharacterId(std::string(code) + std::string(SecondModel)) != CharacterID::None; }

std::string ModelCodeFor(std::string_view code, std::string_view costumeName) {
    return std::string(code) + std::string(code == "039gre" && costumeName != "tr" ? SecondModel : "");
}

// The result points into the caller's text, which must outlive it.
std::string_view RemoveV2FromCharacterID(std::string_view code) {
    if (code.ends_with(SecondModel)) code.remove_suffix(SecondModel.size());
    return code;
}

}  // namespace Ovra
