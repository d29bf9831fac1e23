// How the materials of models look in pictures: see LookOf in PosedFigure.h.
#include "tools/figures/painting/PosedFigure.h"

#include <map>
#include <stdexcept>

#include "tools/figures/clothes/Prints.h"

namespace tools::figures {

static const std::map<std::string_view, Look>& Looks() {
    // Each look holds a pointer to its print and stays in a static table, so what PrintOf returns
    // must live as long as the program.
    const auto cloth = [](std::string_view print, float gloss = 0) { return Look{.texture = &PrintOf(print), .repeats = true, .gloss = gloss}; };
    Look blossoms = cloth("blossoms");
    // Shrinks the whole print to a single pixel, which gives one colour to stand for it where the
    // pattern is blurred.
    blossoms.blurred = Maths::ToColor(blossoms.texture->Scaled(1, 1).pixels[0]);
    const Look eye{.isUnlit = true, .width = 0, .glints = true, .through = 0.45f};
    static const std::map<std::string_view, Look> looks{
        {"figures/mat_skin_body", {.stuff = Stuff::Skin}},
        {"figures/mat_face_head", {.stuff = Stuff::Face}},
        {"figures/mat_line", {.isUnlit = true, .width = 0, .through = 0.5f}},
        {"own/mat_hair", {.stuff = Stuff::Hair}},
        {"figures/mat_ornament", {.rim = 0.25f}},  // dark hairbands would have white dashes
        {"own/mat_eye_r", eye},
        {"own/mat_eye_l", eye},
        {"figures/mat_own", cloth("folds")},
        {"figures/mat_cloth", cloth("folds")},
        {"figures/mat_cloth_gloss", cloth("folds", 0.35f)},
        {"figures/mat_cloth_plaid", cloth("plaid")},
        {"figures/mat_cloth_dots", cloth("dots")},
        {"figures/mat_cloth_stripes", cloth("stripes")},
        {"figures/mat_cloth_knit", cloth("knit")},
        {"figures/mat_cloth_blossoms", blossoms},
        {"figures/mat_cloth_span", {.isSpangled = true}},
        {"figures/mat_cloth_glow", {.isUnlit = true}},
    };
    return looks;
}

// Painted once for each idol's id and then reused, so a changed iris under the same id isn't seen.
// Looks keep pointers to these pictures; a std::map doesn't move its entries when others are
// added, so they stay valid.
static const Picture& IrisOf(const Idol& idol) {
    static std::map<std::string, Picture> known;
    const auto [found, isNew] = known.try_emplace(idol.id);
    if (isNew) found->second = PaintIris(idol.iris, 192, 2);
    return found->second;
}

Look LookOf(std::string_view material, const Idol& idol) {
    const auto known = Looks().find(material);
    // Each material needs an entry in Looks, even if it is an empty one; there is no usual look to
    // fall back on.
    if (known == Looks().end()) throw std::runtime_error("tools/figures/painting/Materials.cpp: add " + std::string(material));
    // A copy, since what follows depends on the idol and must not get into the table that all
    // idols share.
    Look look = known->second;
    if (look.stuff == Stuff::Skin || look.stuff == Stuff::Face) {
        // In bright pictures, pale skin would look like chalk.
        const Color rosy = Maths::Lerp(Color(1, 0.976f, 0.953f), Color(1, 1, 1), idol.face.tan);
        // Raises green and blue and leaves red. With a tan of 0, they grow by 1.104 * 0.976 = 1.08
        // and 1.143 * 0.953 = 1.09; with a tan of 1, by the full 1.10 and 1.14.
        look.color = idol.skin * Color(1, 255 / 231.0f, 255 / 223.0f) * rosy;
    }
    if (material == "figures/mat_own") look.color = idol.color;
    if (look.stuff == Stuff::Hair) look.shine = idol.hair.shineColor;
    if (look.glints) look.texture = &IrisOf(idol);
    return look;
}

}  // namespace tools::figures
