// The part of Tailor that finds the function for each piece.
#include "tools/figures/clothes/Outfit.h"


namespace tools::figures {

void Tailor::Put(const JsonValue& told) {
    const Details piece(told);
    const std::string_view kind = piece["piece"].Text();
    if (kind == "top") Top(piece);
    else if (kind == "sleeves") Sleeves(piece), hasSleeves_ = true;
    else if (kind == "skirt") Skirt(piece);
    else if (kind == "legs") Legs(piece);
    else if (kind == "socks") Socks(piece);
    else if (kind == "shoes") Shoes(piece);
    else if (kind == "gloves") Gloves(piece);
    else if (kind == "collar") Collar(piece);
    else if (kind == "belt") Belt(piece);
    else if (kind == "patch") Patch(piece);
    else if (kind == "frill") Frill(piece);
    else if (kind == "cape") Cape(piece);
    else if (kind == "drop") Drop(piece);
    else if (kind == "line") Line(piece);
    else Tie(piece);
    piece.CheckAsked();
}

}  // namespace tools::figures
