/*
 * Paints a looping film of 32 small pictures into one sheet. DrawSheet finds the drawing function
 * by name, runs it once per cell with a time t from 0 to just under 1, and copies each Cell to its
 * place. The functions add light to a Cell through Fill and the shapes, which share Light. For the
 * loop to close, motion must repeat when t grows by 1, so t is multiplied by whole numbers before
 * Wave or Part takes it.
 */
#include "tools/stages/Sheet.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <stdexcept>

namespace stages {

namespace {

constexpr int Columns = 8, Rows = 4, Width = 192, Height = 80;

float Wave(float x) { return std::sin(x * 2 * Maths::Pi); }
float Part(float x) { return x - std::floor(x); }
// A fixed number for each seed, from 0 to just below 1. As it doesn't depend on t, a star or
// lantern keeps its traits from cell to cell; real random numbers would make the film flicker.
float Chance(int seed) {
    uint32_t h = uint32_t(seed) * 2654435761u;
    h ^= h >> 15, h *= 2246822519u, h ^= h >> 13;
    return float(h >> 8) / float(1 << 24);
}

// Adds light upon light. x runs from 0 to 2.4, y from 0 to 1, upwards.
class Cell {
public:
    static constexpr float Wide = float(Width) / Height;

    void Fill(const std::function<Color(Vector2)>& color) {
        for (int y = 0; y < Height; ++y)
            for (int x = 0; x < Width; ++x) At(x, y) = At(x, y) + color(Place(x, y));
    }
    // How much of the colour a place takes, by its distance from the shape; 0 beyond `reach`.
    void Light(Vector2 low, Vector2 high, float reach, const Color& color, const std::function<float(Vector2)>& distance) {
        // Visits just the pixels that the light can reach: low.x 1, high.x 1 and reach 0.25 give
        // columns 60 to 101. Limits are cut at the picture's borders, so shapes may lie partly or
        // wholly outside.
        const int left = std::max(0, int((low.x - reach) * Height)), right = std::min(Width - 1, int((high.x + reach) * Height) + 1);
        const int bottom = std::max(0, int((low.y - reach) * Height)), top = std::min(Height - 1, int((high.y + reach) * Height) + 1);
        for (int y = bottom; y <= top; ++y)
            for (int x = left; x <= right; ++x) {
                // Squared so that the light falls off softly: halfway to `reach`, a quarter of the
                // colour is left.
                const float share = 1 - distance(Place(x, y)) / reach;
                if (share > 0) At(x, y) = At(x, y) + color * std::min(share * share, 1.0f);
            }
    }
    void Disc(Vector2 at, float radius, float soft, const Color& color) {
        Light(at - Vector2(radius, radius), at + Vector2(radius, radius), soft, color, [=](Vector2 p) { return std::max(Maths::Distance(p, at) - radius, 0.0f); });
    }
    void Ring(Vector2 at, float radius, float soft, const Color& color) {
        Light(at - Vector2(radius, radius), at + Vector2(radius, radius), soft, color, [=](Vector2 p) { return std::abs(Maths::Distance(p, at) - radius); });
    }
    void Line(Vector2 a, Vector2 b, float soft, const Color& color, float endShare = 1) {
        const Vector2 low(std::min(a.x, b.x), std::min(a.y, b.y)), high(std::max(a.x, b.x), std::max(a.y, b.y)), way = b - a;
        Light(low, high, soft, color, [=](Vector2 p) {
            // The nearest point of the line, kept between a and b. The divisor's lower limit
            // avoids a division by zero when both ends coincide.
            const float t = Maths::Clamp01(Maths::Dot(p - a, way) / std::max(Maths::Dot(way, way), 1e-6f));
            // Dividing the distance narrows the line toward b: with endShare 0, light reaches
            // about half as far in the middle and 2% as far at the end. Above 1 it would be cut
            // off by Light's box.
            return Maths::Distance(p, a + way * t) / Maths::Lerp(1, std::max(endShare, 0.02f), t);
        });
    }
    void Triangle(Vector2 a, Vector2 b, Vector2 c, const Color& color) {
        const auto side = [](Vector2 p, Vector2 from, Vector2 to) { return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x); };
        // This sign lets the corners come in either order, which the two halves of a petal in
        // Circuit need.
        const float turn = side(c, a, b) < 0 ? -1.0f : 1.0f;
        const Vector2 low(std::min({a.x, b.x, c.x}), std::min({a.y, b.y, c.y})), high(std::max({a.x, b.x, c.x}), std::max({a.y, b.y, c.y}));
        Light(low, high, 0.02f, color, [=](Vector2 p) {
            // Dividing by an edge's length turns the area into a distance from that edge, negative
            // on the inner side. Two equal corners would divide by zero.
            const float out = std::max({-side(p, a, b) * turn / Maths::Distance(a, b), -side(p, b, c) * turn / Maths::Distance(b, c), -side(p, c, a) * turn / Maths::Distance(c, a)});
            return std::max(out, 0.0f);
        });
    }
    void CopyTo(Figures::Picture& sheet, int column, int row) const {
        // Brightens the middle tones while 0 and 1 stay as they are: 0.5 becomes 0.56, thus 142.
        // Sums of light above 1 end at 255.
        const auto byte = [](float v) { return uint8_t(std::lround(255 * Maths::Clamp01(v / (1 + 0.25f * v) * 1.25f))); };
        for (int y = 0; y < Height; ++y)
            for (int x = 0; x < Width; ++x) {
                const Color& c = light_[size_t(y) * Width + x];
                // y runs upwards in a cell but downwards in the sheet, so y 0 lands in the last
                // row of the cell's block: row 79 for the top cells.
                sheet.At(column * Width + x, row * Height + Height - 1 - y) = {byte(c.r), byte(c.g), byte(c.b), 255};
            }
    }

private:
    // The centre of a pixel. Both axes are divided by Height, so circles stay round.
    static Vector2 Place(int x, int y) { return {(float(x) + 0.5f) / Height, (float(y) + 0.5f) / Height}; }
    Color& At(int x, int y) { return light_[size_t(y) * Width + x]; }
    std::vector<Color> light_ = std::vector<Color>(size_t(Width) * Height);
};

// ---- pictures: t runs from 0 to 1 and begins anew ----

// Folded darts with tails of light cross a sky of small stars.
void Comets(Cell& cell, float t) {
    cell.Fill([&](Vector2 p) {
        const float glow = std::exp(-4.5f * Maths::Distance(p, {1.2f, -0.1f}));
        return Color(0.16f, 0.20f, 0.42f) * (0.55f - 0.3f * p.y) + Color(0.55f, 0.3f, 0.55f) * glow;
    });
    for (int i = 0; i < 70; ++i) {
        const float shine = 0.5f + 0.5f * Wave(t + Chance(i * 3 + 2));
        cell.Disc({Chance(i * 3) * Cell::Wide, Chance(i * 3 + 1)}, 0, 0.018f + 0.012f * shine, Color(0.8f, 0.85f, 1) * shine);
    }
    constexpr int Count = 7;
    for (int i = 0; i < Count; ++i) {
        // Odd darts cross twice per film, even ones once; a factor such as 1.5 would make them
        // jump where the film starts again.
        const float way = Part(t * (i % 2 ? 2.0f : 1.0f) + Chance(i + 200)), size = 0.07f + 0.1f * Chance(i + 300);
        const Vector2 from(-0.6f + Chance(i + 400) * 1.6f, -0.35f), along = Maths::Normalize(Vector2(1, 0.62f + 0.1f * Chance(i + 500)));
        const Vector2 head = from + along * (way * 2.6f), side(-along.y, along.x);
        const Color tail = i % 3 == 0 ? Color(1, 0.55f, 0.85f) : i % 3 == 1 ? Color(0.5f, 0.8f, 1) : Color(1, 0.85f, 0.5f);
        cell.Line(head, head - along * (size * 7), size * 0.45f, tail * 0.8f, 0);
        const Vector2 tip = head + along * size, left = head - along * (size * 0.5f) + side * (size * 0.62f), right = head - along * (size * 0.5f) - side * (size * 0.62f);
        cell.Triangle(tip, left, head, Color(1, 1, 1) * 0.95f);
        cell.Triangle(tip, head, right, tail * 0.75f);
    }
}

// Lanterns rise over a harbour that mirrors them.
void Lanterns(Cell& cell, float t) {
    constexpr float Shore = 0.26f;
    cell.Fill([&](Vector2 p) {
        const float glow = std::exp(-7 * std::abs(p.y - Shore));
        const float ripple = p.y < Shore ? 0.35f * std::pow(0.5f + 0.5f * Wave(p.y * 13 + 0.35f * Wave(p.x * 1.7f + t) - t * 2), 6.0f) : 0;
        return Color(0.05f, 0.09f, 0.22f) * (1.1f - 0.5f * p.y) + Color(0.75f, 0.36f, 0.16f) * (glow * 0.6f + ripple * 0.5f);
    });
    for (int i = 0; i < 26; ++i) {
        const float depth = Chance(i * 5), way = Part(t + Chance(i * 5 + 1)), size = 0.022f + 0.055f * depth;
        const float x = Part(Chance(i * 5 + 2) + 0.02f * Wave(way + Chance(i))) * Cell::Wide, y = Shore - 0.05f + way * 0.9f;
        // Dark at both ends of the way, which hides the jump from the top back to the water: light
        // grows during the first eighth and fades during the last fifth.
        const float shine = std::min(way * 8, 1.0f) * std::min((1 - way) * 5, 1.0f) * (0.85f + 0.15f * Wave(3 * t + Chance(i * 7)));
        const Color light = Maths::Lerp(Color(1, 0.5f, 0.18f), Color(1, 0.8f, 0.45f), Chance(i * 5 + 3)) * shine;
        cell.Disc({x, y}, size * 0.7f, size * 2.4f, light * 0.3f);
        for (const float part : {-0.5f, 0.0f, 0.5f}) cell.Disc({x, y + size * part}, size * 0.62f, size * 0.3f, light * 0.27f);
        cell.Line({x, Shore - 0.02f}, {x + 0.02f * Wave(2 * t + x), Shore - 0.04f - 0.2f * (1 - way)}, size * 0.6f, light * 0.5f, 0.3f);
    }
}

// Lines of light run to a flower that opens with the beat.
void Circuit(Cell& cell, float t) {
    const Vector2 middle(Cell::Wide / 2, 0.5f);
    cell.Fill([&](Vector2 p) { return Color(0.02f, 0.10f, 0.09f) + Color(0.10f, 0.05f, 0.22f) * Maths::Distance(p, middle); });
    const Color green(0.35f, 1, 0.6f), pink(1, 0.4f, 0.6f), violet(0.55f, 0.45f, 1);
    for (int i = 0; i < 30; ++i) {
        const bool isLeft = i & 1;
        const float row = (float(i / 2) + 0.5f) / 15, turn = 0.15f + 0.75f * Chance(i + 50), end = 0.5f + (row - 0.5f) * 0.4f;
        const auto side = [&](float x) { return isLeft ? x : Cell::Wide - x; };
        const Vector2 corners[] = {{side(0), row}, {side(turn), row}, {side(turn + std::abs(row - end)), end}, {side(1.0f), end}};
        float lengths[3], sum = 0;
        for (int k = 0; k < 3; ++k) sum += lengths[k] = Maths::Distance(corners[k], corners[k + 1]);
        const Color own = i % 3 == 0 ? pink : i % 3 == 1 ? green : violet;
        for (int k = 0; k < 3; ++k) cell.Line(corners[k], corners[k + 1], 0.014f, own * 0.35f);
        // How far the spark has run along the three pieces. Each step takes off the length of the
        // piece just tested, so the spark is drawn on one piece only.
        float way = Part(t * 2 + Chance(i + 90)) * sum;
        for (int k = 0; k < 3; way -= lengths[k++])
            if (way >= 0 && way < lengths[k]) {
                const Vector2 at = corners[k] + (corners[k + 1] - corners[k]) * (way / lengths[k]);
                cell.Disc(at, 0.008f, 0.05f, own * 1.3f);
            }
    }
    // Jumps to 1 four times per film and then sinks toward 0.6; halfway between two beats it is
    // 0.7.
    const float open = 0.6f + 0.4f * std::pow(1 - Part(t * 4), 2.0f);
    for (int ring = 0; ring < 3; ++ring)
        for (int i = 0; i < 8; ++i) {
            // One film turns the flower by one petal, an eighth of a circle. As the eight petals
            // of a ring are alike, the last cell leads into the first.
            const float angle = (float(i) + 0.5f * float(ring)) / 8 * 2 * Maths::Pi + t * 2 * Maths::Pi / 8, reach = (0.42f - 0.1f * float(ring)) * open;
            const Vector2 out(std::cos(angle), std::sin(angle)), aside(-out.y, out.x);
            const Vector2 foot = middle + out * 0.04f, tip = middle + out * reach, belly = middle + out * (reach * 0.55f);
            const Color petal = ring == 0 ? violet : ring == 1 ? pink : green;
            cell.Triangle(foot, belly + aside * (reach * 0.26f), tip, petal * 0.34f);
            cell.Triangle(foot, belly - aside * (reach * 0.26f), tip, petal * 0.22f);
        }
    cell.Disc(middle, 0.03f, 0.12f, Color(1, 1, 0.9f) * (0.5f + 0.5f * open));
}

// Rings from the middle, for any song.
void Rings(Cell& cell, float t) {
    for (int i = 0; i < 6; ++i) {
        // The rings follow each other a sixth of the film apart, and each has faded to nothing
        // when it begins anew in the middle.
        const float way = Part(t + float(i) / 6);
        cell.Ring({Cell::Wide / 2, 0.5f}, way * 1.5f, 0.07f, Color(1, 1, 1) * (1 - way));
    }
}

const std::map<std::string, void (*)(Cell&, float)> Pictures{{"comets", Comets}, {"lanterns", Lanterns}, {"circuit", Circuit}, {"rings", Rings}};

}  // namespace

Figures::Picture DrawSheet(const std::string& name) {
    const auto found = Pictures.find(name);
    if (found == Pictures.end()) throw std::runtime_error("there is no picture \"" + name + "\" for screens");
    Figures::Picture sheet(Columns * Width, Rows * Height);
    for (int i = 0; i < Columns * Rows; ++i) {
        Cell cell;
        // Cell 9 gets t 9/32 and goes to column 1, row 1. The last gets 31/32 and not 1, which
        // would show the first picture twice. Each needs a new Cell, since drawing only adds
        // light.
        found->second(cell, float(i) / (Columns * Rows));
        cell.CopyTo(sheet, i % Columns, i / Columns);
    }
    return sheet;
}

}  // namespace stages
