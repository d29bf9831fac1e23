/*
 * Translates the text details of a hairdo into the HairStyle from which hair is made. Named
 * choices become pointers to rows of shared tables, which the style doesn't own and which must
 * outlive it. Most numbers fall back to the values that a new style already has. The main colour
 * has to be read before that of the tip, whose default derives from it.
 */
#include "tools/figures/hair/HairStyle.h"

#include "engine/core/Maths.h"
#include "tools/figures/hair/BackHair.h"
#include "tools/figures/hair/Fringes.h"
#include "tools/figures/hair/Headwear.h"
#include "tools/figures/hair/Tails.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

HairStyle ReadHairStyle(const Details& text, int seed, const Color& own) {
    HairStyle style;
    style.seed = seed;
    style.color = text.ColorOf("color", FromHex("#8A5A48"));
    // The default lies 18% of the way to white: a channel of 0.5 becomes 0.59.
    style.tip = text.ColorOf("tip", Maths::Lerp(style.color, Color(1, 1, 1), 0.18f));
    style.fringe = &text.RowOf("fringe", Fringes);
    style.cut = &text.RowOf("cut", HairCuts);
    style.tails = &text.RowOf("tails", TailKinds);
    style.ornament = &text.RowOf("ornament", HeadwearKinds);
    style.isMirrored = text.Flag("isMirrored");
    style.side = text.Number("side", style.side);
    style.back = text.Number("back", style.back);
    style.volume = text.Number("volume", style.volume);
    style.wave = text.Number("wave", style.wave);
    style.flick = text.Number("flick", style.flick);
    style.tailLength = text.Number("tailLength", style.tailLength);
    style.tailWidth = text.Number("tailWidth", style.tailWidth);
    style.high = text.Number("high", style.high);
    // The fraction is cut off: 2.9 gives 2.
    style.strays = int(text.Number("strays", 0));
    style.tufts = text.Flag("tufts");
    style.sprout = text.Flag("sprout");
    style.ribbon = text.ColorOf("ribbon", style.ribbon);
    style.ornamentColor = text.ColorOf("ornamentColor", own);
    text.CheckAsked();
    return style;
}

}  // namespace tools::figures
