// All people with a 3D model: the idols, second models of some of them, and the theatre's staff.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Fields.h"

namespace Ovra {

// "C" followed by the idol's code.
enum class CharacterID {
    None = -1,
    C001mir = 1,
    C002tov,
    C003sel,
    C004ayu,
    C005rin,
    C006cal,
    C007noe,
    C008fen,
    C009hik,
    C010dor,
    C011lun,
    C012pel,
    C013sor,
    C014yuz,
    C015bre,
    C016kae,
    C017orl,
    C018chi,
    C019ves,
    C020tam,
    C021isa,
    C022nag,
    C023wyn,
    C024elo,
    C024elo_v2,
    C026mar,
    C027jol,
    C028suz,
    C028suz_v2,
    C030odi,
    C031han,
    C032qui,
    C033ros,
    C034ire,
    C035kot,
    C036tha,
    C037zin,
    C038meb,
    C039gre,
    C040say,
    C041alb,
    C042ner,
    C043koh,
    C044lie,
    C045ume,
    C046fay,
    C047dan,
    C048shi,
    C049emb,
    C050viv,
    C051ama,
    C052per,
    C052per_v2,
    C054jun,
    C901kei,
    C902saw,
    C908rit,
    Num,
};
ENUM_NAMES(CharacterID)

std::string CharacterIdToString(CharacterID id);         // the idol's code, such as "001mir"
CharacterID StringToCharacterId(std::string_view code);  // None for an unknown code
bool IsExistV2Character(std::string_view code);          // whether CharacterID lists her second model; that of 039gre isn't listed
// The code of the model that an idol uses with a costume. It is `code`, but 039gre uses her second model except in training wear.
std::string ModelCodeFor(std::string_view code, std::string_view costumeName);
std::string_view RemoveV2FromCharacterID(std::string_view code);

}  // namespace Ovra
