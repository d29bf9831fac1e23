// The films for the screens of stages: declared in Stage.h and StageFiles.h.
#include "tools/stages/StageFiles.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>

#include "tools/shared/WriteFile.h"

namespace tools::stages {

namespace {

// DrawFilm fills the sheet row by row, so frame 9 stands in column 1, row 1, both counted from 0.
// With these sizes the sheet is 1920 by 400 pixels.
constexpr int Columns = 8, Rows = 4;      // of frames
constexpr int Width = 240, Height = 100;  // of a frame, in pixels

// Swings once for each 1 that x grows. Where t enters with a whole factor, as in Wave(2 * t +
// phase), the swing at t = 1 meets the one at t = 0 and the film repeats without a jump; the phase
// is free.
float Wave(float x) { return std::sin(x * 2 * Maths::Pi); }
float Fraction(float x) { return x - std::floor(x); }
// Hashes the seed to a number from 0 up to, but not including, 1. Equal seeds give equal numbers,
// so a star or lantern keeps its traits from frame to frame without stored state. Only 24 bits are
// kept, as many as a float holds exactly; with more, the result could round up to 1.
float Chance(int seed) {
    uint32_t h = uint32_t(seed) * 2654435761u;
    h = (h ^ (h >> 15)) * 2246822519u;
    return float((h ^ (h >> 13)) >> 8) / float(1 << 24);
}

// One frame of a film. New colours are added to those already there, as light is. x runs from 0 to 2.4, y upwards from 0 to 1.
class Cell {
public:
    // Both axes are measured in heights of the frame, so discs come out round and 0.1 means ten
    // pixels in either direction.
    static constexpr float Right = float(Width) / Height;

    void Fill(const std::function<Color(Vector2)>& color) {
        for (int y = 0; y < Height; ++y)
            for (int x = 0; x < Width; ++x) At(x, y) = At(x, y) + color(Place(x, y));
    }
    // Draws a shape that lies between low and high: full colour where `distance` is 0, none beyond `reach`.
    void Light(Vector2 low, Vector2 high, float reach, const Color& color, const std::function<float(Vector2)>& distance) {
        // Only pixels in the shape's box, widened by the reach and cut to the frame, are visited.
        // A shape wholly outside gives an empty range, so films may let things start and end out
        // of view. A box that is too small would cut off the glow.
        const int left = std::max(0, int((low.x - reach) * Height)), right = std::min(Width - 1, int((high.x + reach) * Height) + 1);
        const int bottom = std::max(0, int((low.y - reach) * Height)), top = std::min(Height - 1, int((high.y + reach) * Height) + 1);
        for (int y = bottom; y <= top; ++y)
            for (int x = left; x <= right; ++x) {
                // The square lets the edge fade gently: at half the reach a quarter of the colour
                // is added. Pixels beyond the reach must be skipped, since squaring their negative
                // share would make them bright again.
                const float share = 1 - distance(Place(x, y)) / reach;
                if (share > 0) At(x, y) = At(x, y) + color * std::min(share * share, 1.0f);
            }
    }
    // soft: how wide the shape's soft edge is
    void Disc(Vector2 at, float radius, float soft, const Color& color) {
        // The box holds the full-coloured disc alone, since Light adds the soft edge itself. A
        // radius of 0 leaves a point of glow, as the stars in Comets use it.
        const Vector2 half(radius, radius);
        Light(at - half, at + half, soft, color, [=](Vector2 p) { return std::max(Maths::Distance(p, at) - radius, 0.0f); });
    }
    // The glow narrows evenly from `soft` at a to soft * endShare at b. With soft = 0.02 and
    // endShare = 0.1, it reaches 0.02 at a but 0.002 at b.
    void Line(Vector2 a, Vector2 b, float soft, const Color& color, float endShare = 1) {
        const Vector2 low(std::min(a.x, b.x), std::min(a.y, b.y)), high(std::max(a.x, b.x), std::max(a.y, b.y)), length = b - a;
        Light(low, high, soft, color, [=](Vector2 p) {
            // t is the place on the line nearest to p. Clamping it rounds off the ends, and the
            // small minimum keeps a line of no length from dividing by zero.
            const float t = Maths::Clamp01(Maths::Dot(p - a, length) / std::max(Maths::Dot(length, length), 1e-6f));
            // Dividing the distance by the width's share makes the glow thinner without a change
            // to `reach`. The minimum of 0.02 allows an endShare of 0, which would otherwise
            // divide by zero at b.
            return Maths::Distance(p, a + length * t) / Maths::Lerp(1, std::max(endShare, 0.02f), t);
        });
    }
    // The corners may run in either direction, but no two may coincide, because distances are
    // divided by the length of each edge.
    void Triangle(Vector2 a, Vector2 b, Vector2 c, const Color& color) {
        const auto side = [](Vector2 p, Vector2 from, Vector2 to) { return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x); };
        // The third corner tells which side of the edge from a to b is the inner one; the same
        // sign then holds for all three edges.
        const float sign = side(c, a, b) < 0 ? -1.0f : 1.0f;
        const auto outside = [=](Vector2 p, Vector2 from, Vector2 to) { return -side(p, from, to) * sign / Maths::Distance(from, to); };
        const Vector2 low(std::min({a.x, b.x, c.x}), std::min({a.y, b.y, c.y})), high(std::max({a.x, b.x, c.x}), std::max({a.y, b.y, c.y}));
        // Inside, all three values are negative, so the 0 wins and the colour is full. Outside,
        // the edge that p is farthest beyond decides.
        Light(low, high, 0.02f, color, [=](Vector2 p) { return std::max({outside(p, a, b), outside(p, b, c), outside(p, c, a), 0.0f}); });
    }
    void CopyTo(Picture& sheet, int column, int row) const {
        // Lifts the middle tones and leaves 0 and 1 in place: 0.5 becomes 0.5 / 1.125 * 1.25 =
        // 0.56, or 142 as a byte. Sums above 1 end at 255 and those slightly below 0 at 0, so
        // films may add too much light or take some away.
        const auto byte = [](float v) { return uint8_t(std::lround(255 * Maths::Clamp01(v / (1 + 0.25f * v) * 1.25f))); };
        for (int y = 0; y < Height; ++y)
            for (int x = 0; x < Width; ++x) {
                const Color& c = light_[size_t(y) * Width + x];
                // Turns the frame over, since y runs upwards in a cell but downwards in the sheet:
                // pixel (0, 0) of the frame in column 1, row 0 lands at (240, 99).
                sheet.At(column * Width + x, row * Height + Height - 1 - y) = {byte(c.r), byte(c.g), byte(c.b), 255};
            }
    }

private:
    // Takes the middle of the pixel. Both parts are divided by Height, which keeps the scale equal
    // on both axes.
    static Vector2 Place(int x, int y) { return {(float(x) + 0.5f) / Height, (float(y) + 0.5f) / Height}; }
    Color& At(int x, int y) { return light_[size_t(y) * Width + x]; }
    std::vector<Color> light_ = std::vector<Color>(size_t(Width) * Height);
};

// ---- films: t runs from 0 to 1, then the film repeats ----

// Paper planes with tails of light cross a sky of small stars.
void Comets(Cell& cell, float t) {
    cell.Fill([&](Vector2 p) {
        // The glow's middle lies below the lower edge, so only its upper part shows.
        const float glow = std::exp(-4.5f * Maths::Distance(p, {1.2f, -0.1f}));
        return Color(0.16f, 0.20f, 0.42f) * (0.55f - 0.3f * p.y) + Color(0.55f, 0.3f, 0.55f) * glow;
    });
    for (int i = 0; i < 70; ++i) {
        const float shine = 0.5f + 0.5f * Wave(t + Chance(i * 3 + 2));
        cell.Disc({Chance(i * 3) * Cell::Right, Chance(i * 3 + 1)}, 0, 0.018f + 0.012f * shine, Color(0.8f, 0.85f, 1) * shine);
    }
    constexpr int Count = 7;
    for (int i = 0; i < Count; ++i) {
        // Odd planes cross twice in a film and even ones once. The factors must stay whole, or the
        // planes would jump when the film repeats.
        const float progress = Fraction(t * (i % 2 ? 2.0f : 1.0f) + Chance(i + 200)), size = 0.07f + 0.1f * Chance(i + 300);
        const Vector2 from(-0.6f + Chance(i + 400) * 1.6f, -0.35f), ahead = Maths::Normalize(Vector2(1, 0.62f + 0.1f * Chance(i + 500)));
        const Vector2 head = from + ahead * (progress * 2.6f), side(-ahead.y, ahead.x);
        const Color tail = i % 3 == 0 ? Color(1, 0.55f, 0.85f) : i % 3 == 1 ? Color(0.5f, 0.8f, 1) : Color(1, 0.85f, 0.5f);
        // The line starts at the head, so its endShare of 0 draws the tail out to a point seven
        // sizes behind.
        cell.Line(head, head - ahead * (size * 7), size * 0.45f, tail * 0.8f, 0);
        const Vector2 tip = head + ahead * size, back = head - ahead * (size * 0.5f), wing = side * (size * 0.62f);
        // The two halves meet along the line from tip to head; their different colours make it
        // look like a fold.
        cell.Triangle(tip, back + wing, head, Color(1, 1, 1) * 0.95f);
        cell.Triangle(tip, head, back - wing, tail * 0.75f);
    }
}

// Lanterns rise over a harbour that mirrors them, before the lit windows of a town.
void Lanterns(Cell& cell, float t) {
    constexpr float Shore = 0.16f;
    cell.Fill([&](Vector2 p) {
        const float above = p.y - Shore, dusk = std::exp(-9 * std::abs(above));
        // The eighth power leaves thin bright crests with dark water between them. As t grows,
        // they move up towards the shore, two wavelengths in a film.
        const float ripple = above < 0 ? std::pow(0.5f + 0.5f * Wave(p.y * 17 + 0.25f * Wave(p.x * 1.3f + t) - t * 2), 8.0f) : 0;
        return Color(0.03f, 0.08f, 0.30f) * (above < 0 ? 0.6f : 1.1f - 0.5f * above) + Color(0.34f, 0.12f, 0.34f) * dusk +
               Color(0.04f, 0.10f, 0.22f) * ripple;
    });
    for (int i = 0; i < 60; ++i) {  // windows
        // The product of two chances is small more often than large, so the windows crowd near the
        // shore and few stand high.
        const Vector2 at(Chance(i * 3 + 400) * Cell::Right, Shore + 0.015f + 0.1f * Chance(i * 3 + 401) * Chance(i * 3 + 402));
        cell.Disc(at, 0.004f, 0.008f, Color(1, 0.72f, 0.36f) * (0.5f + 0.2f * Wave(2 * t + Chance(i))));
    }
    for (int i = 0; i < 20; ++i) {
        const float rise = Fraction(t + Chance(i * 5 + 1)), size = 0.035f + 0.055f * Chance(i * 5);
        const float x = Fraction(Chance(i * 5 + 2) + 0.02f * Wave(rise + Chance(i))) * Cell::Right, y = Shore + rise * 0.85f;
        // Fades in over the first eighth of the rise and out over the last fifth: at rise = 0.9
        // the second factor is 0.5. At both ends the light is 0, which hides the jump from the top
        // back to the shore.
        const float shine = std::min(rise * 8, 1.0f) * std::min((1 - rise) * 5, 1.0f) * (0.85f + 0.15f * Wave(3 * t + Chance(i * 7)));
        const Color light = Maths::Lerp(Color(1, 0.36f, 0.16f), Color(1, 0.74f, 0.28f), Chance(i * 5 + 3)) * shine;
        cell.Disc({x, y}, size * 0.6f, size * 2, light * 0.22f);
        const Vector2 half(size * 0.8f, size);
        // An upright oval: x is stretched by 1.25 before the length is taken, so the edge lies at
        // 0.8 * size sideways and at the full size upwards.
        cell.Light(Vector2(x, y) - half, Vector2(x, y) + half, size * 0.2f, light * 0.7f,
                   [&](Vector2 p) { return std::max(Maths::Length((p - Vector2(x, y)) * Vector2(1.25f, 1)) - size, 0.0f); });
        cell.Disc({x, y - size * 0.3f}, size * 0.1f, size * 0.7f, light * 0.5f);  // its flame
        for (int glint = 0; glint < 4; ++glint) {
            // Four strokes below the shore, each lower and narrower than the one before, stand for
            // the mirror image. They grow faint as the lantern rises and are gone at rise = 1.
            const Vector2 middle(x + 0.012f * Wave(2 * t + x + glint * 0.3f), Shore - 0.025f - 0.035f * float(glint)),
                half(size * (0.9f - 0.18f * float(glint)), 0);
            cell.Line(middle - half, middle + half, 0.014f, light * (0.55f * (1 - rise)));
        }
    }
}

constexpr Color Green(0.35f, 1, 0.6f), Pink(1, 0.4f, 0.6f), Violet(0.55f, 0.45f, 1);

// A line of light that turns twice between the edge and the flower, and a spark that runs along it.
void AddConductor(Cell& cell, float t, int number) {
    // Two numbers share each of the 15 rows, one from either side. `end` draws the rows together
    // around 0.5: number 0 starts at height 0.033 and arrives at 0.313.
    const float row = (float(number / 2) + 0.5f) / 15, turn = 0.15f + 0.75f * Chance(number + 50), end = 0.5f + (row - 0.5f) * 0.4f;
    // Odd numbers start at the left edge; even ones are mirrored and start at the right.
    const auto side = [&](float x) { return number % 2 ? x : Cell::Right - x; };
    // The middle piece goes as far sideways as it does up or down, so it slopes by 45 degrees. In
    // the row at height 0.5 nothing is left to climb and that piece has no length.
    const Vector2 corners[] = {{side(0), row}, {side(turn), row}, {side(turn + std::abs(row - end)), end}, {side(1.0f), end}};
    const Color color = number % 3 == 0 ? Pink : number % 3 == 1 ? Green : Violet;
    float length = 0;
    for (int k = 0; k < 3; ++k) {
        cell.Line(corners[k], corners[k + 1], 0.014f, color * 0.35f);
        length += Maths::Distance(corners[k], corners[k + 1]);
    }
    // The way is measured over all three pieces together, so the spark keeps its speed around the
    // corners.
    float distance = Fraction(t * 2 + Chance(number + 90)) * length;
    for (int k = 0; k < 3; ++k) {
        const float piece = Maths::Distance(corners[k], corners[k + 1]);
        const Vector2 spark = corners[k] + (corners[k + 1] - corners[k]) * (distance / piece);
        // Picks the one piece on which the spark is now. Once that piece is passed, the distance
        // is negative and the later ones fail the test. A piece without length fails too, so the
        // division by zero above is never drawn.
        if (distance >= 0 && distance < piece) cell.Disc(spark, 0.008f, 0.05f, color * 1.3f);
        distance -= piece;
    }
}

// Lines of light run to a flower that opens with every second beat.
void Circuit(Cell& cell, float t) {
    const Vector2 middle(Cell::Right / 2, 0.5f);
    cell.Fill([&](Vector2 p) { return Color(0.02f, 0.10f, 0.09f) + Color(0.10f, 0.05f, 0.22f) * Maths::Distance(p, middle); });
    for (int i = 0; i < 30; ++i) AddConductor(cell, t, i);
    // Jumps to 1 four times in a film and sinks back towards 0.6; halfway between two jumps it is
    // 0.7.
    const float open = 0.6f + 0.4f * std::pow(1 - Fraction(t * 4), 2.0f);
    for (int ring = 0; ring < 3; ++ring)
        for (int i = 0; i < 8; ++i) {
            // Each ring is set off by half a petal against the one before. Over the film the
            // flower turns by an eighth, which puts each petal where its neighbour was, so the
            // repeat doesn't show.
            const float angle = (float(i) + 0.5f * float(ring)) / 8 * 2 * Maths::Pi + t * 2 * Maths::Pi / 8;
            const float length = (0.42f - 0.1f * float(ring)) * open;
            const Vector2 outward(std::cos(angle), std::sin(angle)), side = Vector2(-outward.y, outward.x) * (length * 0.26f);
            const Vector2 foot = middle + outward * 0.04f, tip = middle + outward * length, belly = middle + outward * (length * 0.55f);
            const Color petal = ring == 0 ? Violet : ring == 1 ? Pink : Green;
            cell.Triangle(foot, belly + side, tip, petal * 0.34f);
            cell.Triangle(foot, belly - side, tip, petal * 0.22f);
        }
    cell.Disc(middle, 0.03f, 0.12f, Color(1, 1, 0.9f) * (0.5f + 0.5f * open));
}

// Sweets fall out of a thunderstorm; lightning strikes with every second beat. The sweets are few, slow and not very
// bright, since flicker could trigger seizures.
void Sweets(Cell& cell, float t) {
    const Vector2 middle(Cell::Right / 2, 0.35f);
    cell.Fill([&](Vector2 p) {
        const Vector2 offset = p - middle;
        // The count of rays must be whole: atan2 jumps from half a turn to minus half a turn on
        // the left side, and 14 whole waves hide that seam.
        const float ray = 0.5f + 0.5f * Wave(std::atan2(offset.y, offset.x) / (2 * Maths::Pi) * 14 + t * 2);
        return Maths::Lerp(Color(0.52f, 0.10f, 0.36f), Color(0.62f, 0.30f, 0.16f), ray) * (0.75f - 0.22f * Maths::Length(offset));
    });
    const float flash = std::pow(1 - Fraction(t * 4), 3.0f);
    // Runs from 0 to 3, since t stays below 1. It seeds the bolt, so the shape holds for eight
    // frames while the flash fades, then changes.
    const int strike = int(t * 4);
    Vector2 at(0.3f + 1.8f * Chance(strike * 11 + 3), 1.05f);
    for (int k = 0; k < 7; ++k) {
        // Seven steps of 0.16 lead from 1.05 down to -0.07, so the bolt spans the whole height.
        // Each step strays sideways by up to 0.21.
        const Vector2 next(at.x + (Chance(strike * 31 + k) - 0.5f) * 0.42f, at.y - 0.16f);
        cell.Line(at, next, 0.05f, Color(1, 0.95f, 0.55f) * (flash * 1.4f));
        at = next;
    }
    constexpr Color colors[] = {{1, 0.45f, 0.75f}, {1, 0.85f, 0.35f}, {0.45f, 0.85f, 1}, {0.7f, 1, 0.6f}};
    constexpr int Count = 11;
    for (int i = 0; i < Count; ++i) {
        // As 4 and 11 share no divisor, i * 4 % Count takes each value from 0 to 10 once. The
        // sweets are thus spread evenly over the height, with neighbours far apart: 0, 4, 8, 1 and
        // so on.
        const float fall = Fraction(t + float(i * 4 % Count) / Count), size = 0.06f + 0.05f * Chance(i * 7 + 1), angle = fall * 6 + float(i);
        const Vector2 sweet((float(i) + 0.5f) / Count * Cell::Right, 1.2f - 1.4f * fall);
        const Vector2 ahead(std::cos(angle), std::sin(angle)), side(-ahead.y, ahead.x);
        const Color color = colors[i % 4] * 0.5f;
        for (const float end : {-1.0f, 1.0f}) {  // the twisted ends of its paper
            const Vector2 edge = ahead * 1.9f * end;
            // A triangle for each end of the sweet, with its point inside the disc and its broad
            // side 1.9 sizes out.
            cell.Triangle(sweet + ahead * (size * 0.8f * end), sweet + (edge + side * 0.7f) * size, sweet + (edge - side * 0.7f) * size,
                          color * 0.7f);
        }
        cell.Disc(sweet, size * 0.85f, 0.02f, color);
        cell.Line(sweet - side * (size * 0.6f), sweet + side * (size * 0.6f), size * 0.35f, Color(0.2f, 0.2f, 0.2f));
    }
}

// Swallows fly past the lights of a town.
void Swallows(Cell& cell, float t) {
    cell.Fill([&](Vector2 p) {
        const float glow = 0.55f * std::exp(-6.5f * std::abs(p.y - 0.22f));
        return Color(0.05f, 0.12f, 0.30f) * (1.1f - 0.6f * p.y) + Color(0.85f, 0.42f, 0.25f) * glow;
    });
    // The sun is below the birds: since colours are added, a bird in front of it would be invisible.
    cell.Disc({1.75f, 0.22f}, 0.13f, 0.04f, Color(1, 0.72f, 0.42f) * 0.8f);
    // The same disc with a far wider edge makes the halo.
    cell.Disc({1.75f, 0.22f}, 0.13f, 0.4f, Color(0.6f, 0.35f, 0.3f) * 0.5f);
    constexpr Color lights[] = {{1, 0.85f, 0.5f}, {1, 0.5f, 0.4f}, {0.55f, 0.85f, 1}, {1, 1, 1}};
    for (int i = 0; i < 46; ++i) {
        // Nearer lights are longer, brighter and lower in the picture.
        const float near = Chance(i * 3), length = 0.1f + 0.7f * near, y = 0.22f - 0.2f * near + 0.02f * Chance(i * 3 + 1);
        // Runs from 3.3 down to -0.9. The longest streak is 0.8, so even its far end has left the
        // frame before it starts again on the right.
        const float x = Cell::Right + 0.9f - Fraction(t + Chance(i * 3 + 2)) * (Cell::Right + 1.8f);
        cell.Line({x, y}, {x + length, y}, 0.012f + 0.02f * near, lights[i % 4] * (0.5f + 0.5f * near), 0.1f);
    }
    for (int i = 0; i < 8; ++i) {
        const float size = 0.08f + 0.1f * Chance(i + 40), beat = Wave(t * 8 + Chance(i + 50)), rise = Wave(t + Chance(i + 60));
        // The birds are an eighth of the way apart, and i * 3 % 4 puts them at four heights in the
        // order 0, 3, 2, 1. They turn back at 2.8, where the tail, at most 0.26 long, is out of
        // view.
        const Vector2 bird(-0.4f + Fraction(t + float(i) / 8) * (Cell::Right + 0.8f), 0.54f + 0.1f * float(i * 3 % 4) + 0.04f * rise);
        const Color wing = i % 3 == 0 ? Color(0.55f, 0.85f, 1) : Color(0.9f, 0.95f, 1);
        // Gives points in the bird's own measure: x forwards, y to the side, in units of its size.
        const auto at = [&](float x, float y) { return bird + Vector2(x, y) * size; };
        cell.Line(at(0.5f, 0), at(-0.5f, 0), size * 0.2f, wing, 0.3f);
        for (const float side : {-1.0f, 1.0f}) {  // wings like sickles, and a long forked tail
            // The sign chooses the wing; the beat stretches it between 0.8 and 1.2 of its length.
            const float length = side * (1 + 0.2f * beat);
            cell.Triangle(at(0.3f, 0), at(0.35f, 0.5f * length), at(-0.1f, 0), wing * 0.8f);
            cell.Triangle(at(0.35f, 0.5f * length), at(-0.45f, 1.15f * length), at(-0.03f, 0.2f * length), wing * 0.8f);
            cell.Line(at(-0.4f, 0), at(-1.4f, 0.24f * side), size * 0.13f, wing * 0.7f, 0.4f);
        }
    }
}

// Envelopes sink through the rain, which makes rings on the water.
void Letters(Cell& cell, float t) {
    constexpr float Water = 0.2f;
    cell.Fill([&](Vector2 p) {
        const float window = std::exp(-9 * Maths::Distance(p, {0.55f, 0.7f})) + 0.7f * std::exp(-11 * Maths::Distance(p, {1.9f, 0.6f}));
        return Color(0.10f, 0.15f, 0.30f) * (1.05f - 0.35f * p.y) + Color(0.95f, 0.7f, 0.35f) * (window * 0.6f);
    });
    for (int i = 0; i < 110; ++i) {
        // Near drops fall faster, but always 2, 3 or 4 whole times in a film, so that it repeats
        // smoothly. Far drops end at the water's edge at 0.2, near ones towards the bottom of the
        // picture.
        const float near = Chance(i * 4), y = 1.15f - Fraction(t * float(2 + int(near * 3)) + Chance(i * 4 + 1)) * (1.15f - Water * (1 - near));
        const float x = Chance(i * 4 + 2) * (Cell::Right + 0.2f) - 0.1f + 0.06f * y;
        cell.Line({x, y}, {x + 0.012f, y + 0.06f + 0.08f * near}, 0.008f, Color(0.6f, 0.75f, 1) * (0.25f + 0.35f * near));
    }
    for (int i = 0; i < 14; ++i) {
        const float spread = Fraction(t * 2 + Chance(i + 500));
        const Vector2 at(Chance(i + 510) * Cell::Right, Water * (0.15f + 0.75f * Chance(i + 520)));
        // Stretching y by 3.2 flattens the ring, as water seen at a slant. It grows to 0.22 wide
        // and 0.07 high from its middle, within the box given here, and has faded out by then.
        cell.Light(at - Vector2(0.3f, 0.1f), at + Vector2(0.3f, 0.1f), 0.016f, Color(0.6f, 0.8f, 1) * (0.8f * (1 - spread)),
                   [=](Vector2 p) { return std::abs(Maths::Length((p - at) * Vector2(1, 3.2f)) - spread * 0.22f); });
    }
    for (int i = 0; i < 7; ++i) {
        const float fall = Fraction(t + Chance(i + 600)), size = 0.11f + 0.06f * Chance(i + 610), tilt = 0.35f * Wave(fall * 2 + Chance(i + 620));
        const Vector2 at(0.15f + Chance(i + 630) * 2.1f + 0.08f * Wave(fall * 2), 1.2f - fall * 1.15f);
        // The half axes of the envelope: x is `size` long, and y stands at a right angle to it
        // with 0.62 of that length.
        const Vector2 x = Vector2(std::cos(tilt), std::sin(tilt)) * size, y = Vector2(-x.y, x.x) * 0.62f;
        const float shine = std::min((1 - fall) * 5, 1.0f);
        const Color paper = Color(0.95f, 0.93f, 0.88f) * (0.8f * shine);
        const auto distance = [=](Vector2 p) {
            // Dividing by the lengths of the axes turns the dot products into plain distances
            // along the tilted paper.
            const float aside = std::abs(Maths::Dot(p - at, x)) / size, above = std::abs(Maths::Dot(p - at, y)) / (size * 0.62f);
            return std::max({aside - size, above - size * 0.62f, 0.0f});
        };
        // The box must hold the paper at any tilt: half its diagonal is 1.18 sizes, just under the
        // 1.2 here.
        cell.Light(at - Vector2(size, size) * 1.2f, at + Vector2(size, size) * 1.2f, 0.02f, paper * 0.6f, distance);
        cell.Triangle(at - x + y, at + x + y, at - y * 0.1f, paper * 0.5f);  // its flap
        // A negative colour takes light away, the one way to draw dark lines where colours are
        // only added. The seal below does the same with green and blue, which leaves red.
        for (const Vector2 corner : {at - x + y, at + x + y}) cell.Line(corner, at - y * 0.1f, 0.026f, Color(0.5f, 0.5f, 0.4f) * -shine);
        cell.Disc(at - y * 0.1f, size * 0.18f, 0.02f, Color(0.5f, -0.7f, -0.6f) * shine);  // its seal
    }
}

// How far a point is outside of the mask or in one of its holes for the eyes. p: from the mask's middle
float DistanceToMask(Vector2 p) {
    constexpr float HalfWidth = 0.38f;
    // The limit of 1 also keeps the square root below from going negative for points beyond the
    // ends.
    const float side = std::min(std::abs(p.x) / HalfWidth, 1.0f);  // 0 in the middle, 1 at the left and right ends, which are drawn out upwards
    // In the middle the mask reaches from -0.175 to 0.05. At the ends both edges have climbed to
    // about 0.2 and almost meet, which makes the points.
    const float top = 0.07f + 0.13f * side * side - 0.02f * std::exp(-60 * side * side), nose = 0.05f * std::exp(-28 * side * side);
    const float bottom = -0.125f * std::sqrt(1 - side * side) + 0.19f * side * side * side - nose;
    const auto inEye = [&](float sign) {
        const Vector2 offset = p - Vector2(sign * 0.135f, 0.012f);
        // Positive inside an eye, so that the hole counts as outside of the mask. The eye is half
        // as high as wide, and the term with offset.x raises its outer corner.
        return 0.08f - Maths::Length(offset * Vector2(1, 2) + Vector2(0, offset.x * sign * -0.8f));
    };
    return std::max({p.y - top, bottom - p.y, std::abs(p.x) - HalfWidth, inEye(-1), inEye(1), 0.0f});
}

// In front of a scarlet curtain, a mask turns its eyes; petals fall.
void Masque(Cell& cell, float t) {
    const Vector2 middle(Cell::Right / 2, 0.5f);
    const float beat = std::pow(1 - Fraction(t * 4), 2.0f);
    cell.Fill([&](Vector2 p) {
        const float fold = 0.5f + 0.5f * Wave(p.x * 3.3f + 0.08f * Wave(p.y * 0.7f + t)), side = std::abs(p.x - middle.x) / middle.x;
        const float glow = std::exp(-3 * Maths::Distance(p, middle));
        return Color(0.62f, 0.04f, 0.09f) * ((0.25f + 0.75f * fold) * (0.28f + 0.62f * side)) + Color(0.35f, 0.12f, 0.05f) * glow;
    });
    for (int i = 0; i < 24; ++i) {  // rays behind the mask
        // The rays move on by two places in a film, not one, because long and short ones alternate
        // and only every second place looks alike.
        const float angle = (float(i) + t * 2) / 24 * 2 * Maths::Pi, length = (i % 2 ? 0.46f : 0.38f) + 0.05f * beat;
        const Vector2 outward(std::cos(angle), std::sin(angle)), side = Vector2(-outward.y, outward.x) * 0.025f;
        // The mask is low in the middle, so rays that point upwards start nearer to its centre, at
        // 0.08 instead of 0.2.
        const Vector2 foot = middle + outward * (0.2f - 0.12f * std::max(outward.y, 0.0f));  // at the mask's edge
        cell.Triangle(middle + outward * length, foot + side, foot - side, i % 2 ? Color(1, 0.72f, 0.3f) * 0.75f : Color(1, 0.25f, 0.3f) * 0.8f);
    }
    const auto distance = [&](Vector2 p) { return DistanceToMask(p - middle); };
    cell.Light(middle - Vector2(0.4f, 0.24f), middle + Vector2(0.4f, 0.24f), 0.03f, Color(0.95f, 0.86f, 0.78f), distance);
    for (const float side : {-1.0f, 1.0f})
        cell.Disc(middle + Vector2(side * 0.135f + 0.03f * Wave(t), 0.015f), 0.01f, 0.035f, Color(1, 0.3f, 0.25f) * (0.6f + 0.6f * beat));
    for (int i = 0; i < 26; ++i) {  // petals
        const float fall = Fraction(t * float(1 + i % 2) + Chance(i * 9 + 700)), size = 0.025f + 0.035f * Chance(i * 9 + 701),
                    angle = fall * 9 + float(i);
        // Falls from 1.1 to -0.1. The largest petal reaches 0.06 from its middle, so its leap back
        // to the top, and the jump in its angle, happen out of view.
        const Vector2 at(Chance(i * 9 + 702) * Cell::Right + 0.12f * Wave(fall + Chance(i)), 1.1f - 1.2f * fall);
        const Vector2 ahead = Vector2(std::cos(angle), std::sin(angle)) * size, side(-ahead.y * 0.5f, ahead.x * 0.5f);
        cell.Triangle(at + ahead, at - ahead, at + side, Color(1, 0.2f, 0.28f) * 0.9f);
        cell.Triangle(at + ahead, at - ahead, at - side, Color(0.85f, 0.08f, 0.16f) * 0.9f);
    }
}

// Rings spread from the middle. Stages whose text names no "sheet" show this film.
void Rings(Cell& cell, float t) {
    for (int i = 0; i < 6; ++i) {
        // The six rings are a sixth of the way apart. Each fades to nothing at a radius of 1.5,
        // past the corners at 1.3, before it starts again in the middle.
        const float spread = Fraction(t + float(i) / 6);
        const auto distance = [=](Vector2 p) { return std::abs(Maths::Distance(p, {Cell::Right / 2, 0.5f}) - spread * 1.5f); };
        cell.Light({0, 0}, {Cell::Right, 1}, 0.07f, Color(1, 1, 1) * (1 - spread), distance);
    }
}

// The names are looked up by DrawFilm and also become part of the paths in WriteFilms, so renaming
// a film moves its bundle.
const std::map<std::string_view, void (*)(Cell&, float)> Films{
    {"comets", Comets},     {"lanterns", Lanterns}, {"circuit", Circuit}, {"sweets", Sweets},
    {"swallows", Swallows}, {"letters", Letters},   {"masque", Masque},   {"rings", Rings},
};

}  // namespace

// Draws each frame into a fresh cell, because drawing only adds light and the last frame would
// otherwise shine through. t is i / 32 and never reaches 1: frame 31 is followed by frame 0, which
// would look the same as t = 1.
Picture DrawFilm(std::string_view name) {
    const auto draw = FindNamed(Films, "film", name);
    Picture sheet(Columns * Width, Rows * Height);
    for (int i = 0; i < Columns * Rows; ++i) {
        Cell cell;
        draw(cell, float(i) / (Columns * Rows));
        cell.CopyTo(sheet, i % Columns, i / Columns);
    }
    return sheet;
}

// The film's name appears in both the bundle's folder and the picture: "comets" gives
// film_comets.engine3d and, inside it, film_comets.png.
void WriteFilms(const std::string& folder) {
    for (const auto& [name, draw] : Films) {
        const std::string film = "film_" + std::string(name);
        WriteFile(folder + "/" + film + ".engine3d/3dbg/stage/stage_common/Textures/vj/" + film + ".png", DrawFilm(name).Png());
    }
}

}  // namespace tools::stages
