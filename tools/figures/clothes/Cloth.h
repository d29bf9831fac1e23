// The kinds and colours of cloth.
#pragma once
#include <string_view>

#include "engine/core/Vector.h"

namespace tools::figures {

enum Cloth { Skin, Fabric, OwnColor, Gloss, Plaid, Spangles, Glowing, Dots, Stripes, Knit, Blossoms };

// By these numbers: the words that follow a colour in content/figures/costumes.json, and the names of the materials.
constexpr struct {
    std::string_view word, material;
} Cloths[] = {{"", "skin_body"}, {"", "cloth"}, {"", "own"}, {"gloss", "cloth_gloss"}, {"plaid", "cloth_plaid"}, {"spangles", "cloth_span"},
              {"glow", "cloth_glow"}, {"dots", "cloth_dots"}, {"stripes", "cloth_stripes"}, {"knit", "cloth_knit"}, {"blossoms", "cloth_blossoms"}};

struct Dye {
    Color color;
    int material = Fabric;

    bool HasFolds() const { return material == Fabric || material == OwnColor || material == Gloss; }  // the others have patterns
    Vector2 PatternAt(float across, float down) const { return HasFolds() ? Vector2() : Vector2(across, down); }
};

}  // namespace tools::figures
