// Finds clothes that could be taken for skin. Outfit.h declares these functions.
#include "tools/figures/clothes/Outfit.h"

namespace tools::figures {

namespace {

// A colour in the space "Oklab", in which distances are about as large as they look.
struct Seen {
    float light, red, yellow;  // red: below 0 it is green; yellow: below 0 it is blue

    explicit Seen(const Color& c) {
        const auto linear = [](float part) { return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f); };
        const float r = linear(c.r), g = linear(c.g), b = linear(c.b);
        const float l = std::cbrt(0.41222f * r + 0.53633f * g + 0.05145f * b), m = std::cbrt(0.21190f * r + 0.68070f * g + 0.10740f * b),
                    s = std::cbrt(0.08830f * r + 0.28172f * g + 0.62998f * b);
        light = 0.21045f * l + 0.79362f * m - 0.00407f * s;
        red = 1.97800f * l - 2.42859f * m + 0.45059f * s;
        yellow = 0.02590f * l + 0.78277f * m - 0.80868f * s;
    }
};

}  // namespace

bool LookAlike(const Color& cloth, const Color& other) {
    const Color lamp(1, 0.80f, 0.58f);                   // in warm light, white and pale pink are nearly the same
    constexpr float least = 0.028f, lightCounts = 0.4f;  // skin, too, is light in one place and dark in another
    const Seen a(cloth * lamp), b(other * lamp);
    return std::hypot((a.light - b.light) * lightCounts, a.red - b.red, a.yellow - b.yellow) < least;
}

std::set<int> PiecesInFront(const Outfit& outfit) {
    std::set<int> found;
    // Belly and chest.
    for (const auto& [low, high] : {std::pair(1.015f, 1.060f), {1.085f, 1.140f}}) {
        std::map<int, int> seen;  // at how many points each piece lies outermost
        constexpr int rows = 5, columns = 9;
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column) {
                const float height = Maths::Lerp(low, high, float(row) / (rows - 1)), angle = Maths::Lerp(-0.9f, 0.9f, float(column) / (columns - 1));
                if (const int piece = outfit.PieceAt(angle, height); piece >= 0) ++seen[piece];
            }
        for (const auto& [piece, count] : seen)
            if (count * 2 > rows * columns) found.insert(piece);
    }
    return found;
}

}  // namespace tools::figures
