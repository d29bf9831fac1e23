#include "tools/figures/clothes/Prints.h"

#include <map>

#include "engine/core/Format.h"
#include "tools/figures/form/Folds.h"
#include "tools/shared/Curve.h"
#include "tools/shared/WriteFile.h"

namespace tools::figures {

namespace {

constexpr int Size = 128;

// Paints a pattern. tone(x, y): how light the cloth is there; x goes from 0 to 1 across the pattern, y down
template <class Tone>
Picture Paint(Tone tone) {
    Picture print(Size, Size);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            const float shade = tone((x + 0.5f) / Size, (y + 0.5f) / Size);
            print.At(x, y) = Maths::ToColor32({std::pow(shade, 0.85f), shade, std::pow(shade, 0.85f)});  // darker places are a little rosy
        }
    return print;
}

// Rows of dots. Those of every second row lie between the dots of the others.
float DotsAt(float x, float y) {
    const auto distance = [&](float middle) { return Maths::Length(Vector2(x - middle, y - middle)); };
    return Maths::Lerp(0.89f, 1.0f, SmoothStep(0.16f, 0.13f, std::min(distance(0.25f), distance(0.75f))));
}

// Broad dark bands, with a pale and a thin dark thread between them.
float PlaidAt(float x, float y) {
    const auto line = [](float at, float middle, float half) { return SmoothStep(half + 0.010f, half - 0.010f, std::abs(at - middle)); };
    const auto threads = [&](float at) {
        return 1 - 0.16f * line(at, 0.20f, 0.17f) + 0.09f * line(at, 0.68f, 0.022f) - 0.07f * line(at, 0.50f, 0.016f);
    };
    return std::min(1.0f, 0.92f * threads(x) * threads(y));
}

float StripesAt(float, float y) { return Maths::Lerp(0.74f, 1.0f, SmoothStep(0.20f, 0.23f, std::abs(y - 0.5f))); }

// Columns of stitches that look like the letter V.
float KnitAt(float x, float y) {
    const float column = x * 6, across = std::abs(column - std::floor(column) - 0.5f) * 2, stitch = y * 8 + across * 0.7f;
    return 1 - 0.10f * SmoothStep(0.75f, 1, across) - 0.06f * SmoothStep(0.3f, 0.5f, std::abs(stitch - std::floor(stitch) - 0.5f));
}

// Blossoms of two sizes with five petals each.
float BlossomsAt(float x, float y) {
    float petals = 0, hearts = 0;
    constexpr struct {
        Vector2 middle;
        float size, turn;
    } blossoms[] = {{{0.28f, 0.30f}, 0.23f, 0.2f}, {{0.78f, 0.72f}, 0.17f, 0.9f}, {{0.74f, 0.16f}, 0.09f, 0.5f}};
    for (const auto& [middle, size, turn] : blossoms) {
        const Vector2 away = Vector2(x, y) - middle;
        const float distance = Maths::Length(away) / size, petal = std::abs(std::cos(2.5f * (std::atan2(away.y, away.x) + turn)));
        petals = std::max(petals, SmoothStep(0.06f, -0.06f, distance - (0.52f + 0.48f * std::pow(petal, 0.7f))));
        hearts = std::max(hearts, SmoothStep(0.28f, 0.18f, distance));
    }
    return 0.83f + 0.17f * petals - 0.14f * hearts;
}

const std::map<std::string_view, Picture>& Prints() {
    static const std::map<std::string_view, Picture> prints{
        {"dots", Paint(DotsAt)}, {"plaid", Paint(PlaidAt)},       {"stripes", Paint(StripesAt)},
        {"knit", Paint(KnitAt)}, {"blossoms", Paint(BlossomsAt)}, {"folds", FoldsPicture()},
    };
    return prints;
}

}  // namespace

const Picture& PrintOf(std::string_view name) { return Prints().at(name); }

void WritePrints(const std::string& folder) {
    for (const auto& [name, print] : Prints()) {
        const std::string file = Format("{0}/figures/{1}", folder, name);
        WriteFile(file + ".png", print.Png());
        WriteFile(file + ".json", JsonPart{{"wrap", "repeat"}});
    }
}

}  // namespace tools::figures
