// The idols' codes, which are part of the names of sounds, pictures and models.
#pragma once
#include <string_view>

namespace Ovra {

constexpr bool IsOfStaff(std::string_view code) { return code.starts_with('9'); }  // of the theatre's staff, not an idol
constexpr std::string_view NaviIdolCode = "908rit";                                // the navigator, who isn't one of the player's idols

// The player's idols, in the order of their numbers.
constexpr std::string_view IdolCodes[] = {
    "001mir", "002tov", "003sel", "004ayu", "005rin", "006cal", "007noe", "008fen", "009hik", "010dor", "011lun", "012pel", "013sor",
    "014yuz", "015bre", "016kae", "017orl", "018chi", "019ves", "020tam", "021isa", "022nag", "023wyn", "024elo", "026mar", "027jol",
    "028suz", "030odi", "031han", "032qui", "033ros", "034ire", "035kot", "036tha", "037zin", "038meb", "039gre", "040say", "041alb",
    "042ner", "043koh", "044lie", "045ume", "046fay", "047dan", "048shi", "049emb", "050viv", "051ama", "052per", "054jun"};

// The first twin has no song tracks of her own. With her sister on stage she has the tracks of their duet, otherwise her sister's.
constexpr std::string_view TwinA = "042ner", TwinB = "045ume", TwinDuet = "042duo";

}  // namespace Ovra
