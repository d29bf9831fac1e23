// Patterns of floors, walls and cloths: declared in Room.h and RoomFiles.h.
#include <cmath>
#include <map>

#include "tools/rooms/RoomFiles.h"
#include "tools/shared/Curve.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"

namespace tools::rooms {
namespace {

constexpr int Size = 512;

// Unsigned numbers may overflow here: they wrap around. The lowest 24 bits, which a float holds
// exactly, give a value from 0 to 1, both included.
float Hash(int x, int y, int seed) {
    uint32_t h = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u + uint32_t(seed) * 2246822519u;
    h = (h ^ (h >> 13)) * 1274126177u;
    return float((h ^ (h >> 16)) & 0xffffff) / float(0xffffff);
}
// A plain % keeps the sign: -1 % 8 is -1, but this gives 7. The period must be positive.
int Wrapped(int value, int period) { return ((value % period) + period) % period; }

// Smooth noise on a grid of `across` x `down` cells. It repeats without seams.
float Noise(float u, float v, int across, int down, int seed) {
    const float x = u * float(across), y = v * float(down);
    const int i = int(std::floor(x)), j = int(std::floor(y));
    const float fx = Smooth(x - float(i)), fy = Smooth(y - float(j));
    // Wrapping the grid's points removes the seam: with 4 cells, u = 0.9 lies between columns 3
    // and 4, and 4 is column 0 again.
    const auto at = [&](int a, int b) { return Hash(Wrapped(a, across), Wrapped(b, down), seed); };
    return Maths::Lerp(Maths::Lerp(at(i, j), at(i + 1, j), fx), Maths::Lerp(at(i, j + 1), at(i + 1, j + 1), fx), fy);
}
float Clouds(float u, float v, int across, int down, int seed) {
    // Each layer is twice as fine and half as strong as the one before. It uses the seeds from
    // seed to seed + 2.
    return (Noise(u, v, across, down, seed) * 4 + Noise(u, v, across * 2, down * 2, seed + 1) * 2 + Noise(u, v, across * 4, down * 4, seed + 2)) / 7;
}
float Fraction(float value) { return value - std::floor(value); }
// Goes from 0 to 1 where `value` passes the edge.
float Soft(float edge, float width, float value) { return Maths::Clamp01((value - edge) / width); }

Color Grey(float value) { return {value, value, value}; }
// Positive warmth raises red and lowers blue; negative does the reverse. 0.5 with warmth 0.1 gives
// 0.55, 0.5, 0.43.
Color Warm(float value, float warmth) { return {value * (1 + warmth), value, value * (1 - warmth * 1.4f)}; }

// Wood grain along u.
float WoodGrain(float u, float v, int lines, int seed) {
    // Shifting v by slow noise bends the lines. They are long because there are few cells along u
    // and many along v.
    const float bend = Clouds(u, v, 3, 4, seed) * 0.12f;
    return Clouds(u, Fraction(v + bend), 5, lines, seed + 5) * 0.7f + Noise(u, Fraction(v + bend), 8, lines * 4, seed + 9) * 0.3f;
}

// Rows of two boards each. Their tones and joints vary.
Color Boards(float u, float v, int rows, float gap, float contrast, int seed) {
    const int row = int(v * float(rows));
    // Each row starts elsewhere. Its boards meet at x = 0 and at the joint, which lies between 0.4
    // and 0.6.
    const float x = Fraction(u + Hash(row, 1, seed)), y = Fraction(v * float(rows)), joint = 0.5f + 0.2f * (Hash(row, 2, seed) - 0.5f);
    // Multiplying by rows turns distances along u into heights of a row, the unit of y, so gaps
    // are equally wide in both directions.
    const float end = std::min({std::abs(x), std::abs(x - joint), std::abs(1 - x)}) * float(rows), edge = std::min({y, 1 - y, end});
    // The tone also shifts the grain, so that it doesn't run on from one board into the next.
    const float tone = Hash(row, x < joint ? 3 : 4, seed),
                grain = WoodGrain(Fraction(u + tone), Fraction(v + tone * 0.37f), rows * 5, seed + row % 7);
    // The shadow is full up to 0.4 gaps from the edge and ends at 1.4. The shine lies between 1
    // and 4 gaps.
    const float shadow = 0.36f * (1 - Soft(gap * 0.4f, gap, edge)), shine = 0.04f * Soft(gap, gap, edge) * (1 - Soft(gap * 3, gap, edge));
    return Warm(1 - contrast * (0.55f * tone + 0.6f * grain) - shadow + shine, 0.03f * (tone - 0.5f));
}

float Petals(float x, float y, int count, float size) {
    const float angle = std::atan2(y, x), radius = std::sqrt(x * x + y * y);
    // The cosine's absolute value peaks `count` times in a full turn. Petals reach out to size,
    // the notches between them to 0.55 of it.
    return radius < size * (0.55f + 0.45f * std::abs(std::cos(angle * float(count) / 2))) ? 1.0f : 0.0f;
}

Color Plaster(float u, float v) { return Grey(1 - 0.05f * Clouds(u, v, 6, 6, 3) - 0.025f * Noise(u, v, 128, 128, 4)); }

// Growth rings close together, some of them dark.
Color Wood(float u, float v) {
    const float across = Fraction(v + Clouds(u, v, 2, 3, 11) * 0.10f);
    // Noise up to 0.72 gives no dark ring, 0.8 half of one, and 0.88 or more a full one.
    const float dark = Soft(0.72f, 0.16f, Noise(u, across, 2, 38, 14));
    return Warm(1 - 0.10f * Noise(u, across, 2, 26, 12) - 0.08f * Noise(u, across, 6, 170, 13) - 0.10f * dark, 0.02f);
}

Color Planks(float u, float v) { return Boards(u, v, 8, 0.02f, 0.26f, 21); }
Color Deck(float u, float v) { return Boards(u, v, 9, 0.045f, 0.34f, 33); }

Color Parquet(float u, float v) {
    const int i = int(u * 4), j = int(v * 4);
    const float x = Fraction(u * 4), y = Fraction(v * 4);
    const bool lies = (i + j) % 2;
    // a runs along the strips and b across them, and neighbouring blocks swap the two. At u = 0.3,
    // v = 0.11 the block is 1, 0, so a = 0.2, b = 0.44 and the strip is 2.
    const float a = lies ? x : y, b = lies ? y : x;
    const int strip = int(b * 5);
    // A strip is a fifth of a block wide, so its distances are divided by 5 to be comparable with
    // a.
    const float across = Fraction(b * 5), edge = std::min({across / 5, (1 - across) / 5, a, 1 - a});
    const float tone = Hash(i * 5 + strip, j * 9 + lies, 51);
    const float grain = WoodGrain(Fraction(a * 0.25f + tone), Fraction(b * 0.25f + tone * 0.7f), 40, 52);
    return Warm(1 - 0.15f * tone - 0.15f * grain - 0.26f * (1 - Soft(0.004f, 0.012f, edge)), 0.03f * (tone - 0.5f));
}

Color Tiles(float u, float v) {
    const float x = Fraction(u * 4), y = Fraction(v * 4), edge = std::min({x, y, 1 - x, 1 - y});
    const float tone = Hash(int(u * 4), int(v * 4), 61);
    // The joint fades out between 0.012 and 0.024 of a tile from the edge. A faint bright rim
    // follows, from 0.03 to 0.08.
    const float joint = 0.2f * (1 - Soft(0.012f, 0.012f, edge)), shine = 0.02f * Soft(0.03f, 0.01f, edge) * (1 - Soft(0.06f, 0.02f, edge));
    return Grey(1 - 0.05f * tone - 0.04f * Clouds(u, v, 9, 9, 62) - joint + shine);
}

Color Checks(float u, float v) {
    const float x = Fraction(u * 4), y = Fraction(v * 4), edge = std::min({x, y, 1 - x, 1 - y}), joint = 0.12f * (1 - Soft(0.008f, 0.012f, edge));
    const float tone = 0.05f * Hash(int(u * 4), int(v * 4), 65) + 0.05f * Clouds(u, v, 9, 9, 66) + joint;
    // The number of squares per side must be even; otherwise two of the same colour would meet at
    // the seam.
    return (int(u * 4) + int(v * 4)) % 2 ? Grey(1 - tone) : Color{0.70f - tone, 0.54f - tone, 0.47f - tone};
}

Color Brick(float u, float v) {
    const int row = int(v * 12);
    const float shift = row % 2 ? 0.5f : 0.0f, x = Fraction(u * 5 + shift), y = Fraction(v * 12);
    // A brick is 12 / 5 = 2.4 times as wide as high, so 2.2 makes joints nearly equal in both
    // directions. Wrapping gives a brick that crosses the seam one tone: in odd rows, u = 0.95
    // gives 5.25 and thus brick 0, as u = 0.05 does.
    const float edge = std::min({x * 2.2f, (1 - x) * 2.2f, y, 1 - y}), tone = Hash(Wrapped(int(std::floor(u * 5 + shift)), 5), row, 71);
    return Warm(1 - 0.2f * tone - 0.1f * Clouds(u, v, 24, 24, 72) - 0.2f * (1 - Soft(0.05f, 0.07f, edge)), 0.05f * (tone - 0.4f));
}

Color Weave(float u, float v) {
    const float x = u * 64, y = v * 64;
    const bool over = (int(x) + int(y)) % 2;
    // Threads along v and along u take turns on top, and each is brightest along its middle.
    const float thread = over ? std::sin(Fraction(x) * Maths::Pi) : std::sin(Fraction(y) * Maths::Pi);
    return Grey(0.86f + 0.12f * thread - 0.05f * Clouds(u, v, 10, 10, 81));
}

Color Knit(float u, float v) {
    // The term with x slants the stitches in opposite directions on both sides of a column's
    // middle, by 0.55 of a row at its edges.
    const float x = Fraction(u * 20), y = Fraction(v * 28 + std::abs(x - 0.5f) * 1.1f);
    return Grey(0.80f + 0.2f * std::sin(y * Maths::Pi) * std::sqrt(std::sin(Fraction(u * 40) * Maths::Pi)) - 0.04f * Noise(u, v, 90, 90, 85));
}

Color Carpet(float u, float v) { return Grey(0.98f - 0.13f * Noise(u, v, 170, 170, 91) - 0.07f * Clouds(u, v, 12, 12, 92)); }

Color Stripes(float u, float v) {
    const float x = Fraction(u * 8);
    // The wide stripe covers about the middle half of each period, with soft edges; the thin line
    // runs from 0.008 to 0.032.
    const float stripe = Soft(0.24f, 0.01f, x) * (1 - Soft(0.75f, 0.01f, x)), thin = std::abs(x - 0.02f) < 0.012f ? 1.0f : 0.0f;
    return Warm(0.975f - 0.055f * stripe - 0.07f * thin - 0.02f * Noise(u, v, 128, 128, 4), 0);
}

Color Dots(float u, float v) {
    // Odd rows are shifted by half a dot. As 12 is even, this also fits at the seam.
    const float y = v * 12, x = u * 12 + (int(y) % 2 ? 0.5f : 0.0f);
    const float dx = Fraction(x) - 0.5f, dy = Fraction(y) - 0.5f, radius = std::sqrt(dx * dx + dy * dy);
    return Grey(0.985f - 0.09f * (1 - Soft(0.13f, 0.03f, radius)) - 0.02f * Noise(u, v, 128, 128, 4));
}

Color Sprigs(float u, float v) {
    const float y = v * 6, x = u * 6 + (int(y) % 2 ? 0.5f : 0.0f);
    const float dx = Fraction(x) - 0.5f, dy = Fraction(y) - 0.5f;
    const float stem = std::abs(dx + 0.06f * std::sin(dy * 9)) < 0.012f && dy < 0.08f && dy > -0.3f ? 1.0f : 0.0f;
    // Scaling makes an ellipse, wider than high, and the term with dy tilts it. The other leaf
    // tilts the opposite way.
    const float left = std::hypot((dx + 0.1f) * 1.3f - dy * 0.4f, (dy + 0.12f) * 2.4f) < 0.1f;
    const float right = std::hypot((dx - 0.1f) * 1.3f + dy * 0.4f, (dy + 0.04f) * 2.4f) < 0.1f;
    const float bloom = Petals(dx, dy - 0.15f, 5, 0.13f), heart = std::hypot(dx, dy - 0.15f) < 0.035f ? 1.0f : 0.0f;
    const Color paper = Grey(0.985f - 0.02f * Noise(u, v, 128, 128, 4));
    // The maximum keeps places where stem and leaves overlap from getting darker.
    const float leaf = std::max({stem, left, right});
    // Leaves lose least green. Petals lose most green and turn pink; the heart, which lies within
    // them, gets some green back and loses blue, so it is yellowish.
    return {paper.r - 0.10f * leaf + 0.01f * bloom, paper.g - 0.03f * leaf - 0.10f * bloom + 0.05f * heart,
            paper.b - 0.10f * leaf - 0.06f * bloom - 0.08f * heart};
}

Color Grass(float u, float v) {
    // Two grids, stretched in opposite directions, give short strokes that cross.
    const float blade = Noise(u, v, 90, 170, 101) * 0.6f + Noise(u, v, 170, 90, 102) * 0.4f, patch = Clouds(u, v, 6, 6, 103);
    return Color{0.78f + 0.2f * patch - 0.3f * blade, 0.98f - 0.28f * blade, 0.75f + 0.1f * patch - 0.3f * blade};
}

// Rounded stones in rows.
Color Cobbles(float u, float v) {
    const float y = v * 12 + 0.12f * Noise(u, v, 14, 14, 111);
    // Noise can lift y above 12, so the row is wrapped: row 12 is row 0 beyond the seam.
    const int row = Wrapped(int(std::floor(y)), 12);
    const float x = u * 9 + Hash(row, 1, 112) + 0.12f * Noise(u, v, 18, 18, 113);
    const float across = 0.5f - std::abs(Fraction(x) - 0.5f), up = 0.5f - std::abs(Fraction(y) - 0.5f);
    // Rounds the corners with a radius of 0.2: it is 0.2 well inside the stone and 0.2 - 0.28 =
    // -0.08 in the cell's corner, where the joint is darkest.
    const float corner = 0.2f - std::hypot(std::max(0.0f, 0.2f - across), std::max(0.0f, 0.2f - up)), edge = std::min({across, up, corner});
    const float tone = Hash(Wrapped(int(std::floor(x)), 9), row, 114);
    return Warm(1 - 0.13f * tone - 0.07f * Clouds(u, v, 20, 20, 115) - 0.17f * (1 - Soft(0.01f, 0.11f, edge)), 0.04f * (tone - 0.5f));
}

// Half-round tiles. Each row lies on the one below it.
Color Rooftiles(float u, float v) {
    const int row = int(v * 6), column = int(u * 8);
    const float x = Fraction(u * 8), y = Fraction(v * 6), tone = Hash(column, row, 121);
    // The shadow's edge follows the tile's curve: it ends at y = 0.12 at the sides and 0.15 in the
    // middle.
    const float curve = std::sin(x * Maths::Pi), shadow = 0.30f * (1 - Soft(0.02f + 0.03f * curve, 0.10f, y));
    return Warm(0.62f + 0.34f * std::pow(curve, 0.6f) - 0.14f * tone - 0.06f * Clouds(u, v, 16, 16, 122) - shadow, 0.04f * (tone - 0.4f));
}

// A whole number of waves, 32, keeps the seam invisible.
Color Corrugated(float u, float v) { return Grey(0.88f + 0.11f * std::sin(u * 32 * 2 * Maths::Pi)); }

// The names are also those of the written files. They must start with a small letter and not be
// "view", as Paint takes those for pictures.
const std::map<std::string, Color (*)(float u, float v)> Patterns{
    {"plaster", Plaster}, {"wood", Wood},     {"planks", Planks}, {"deck", Deck},       {"parquet", Parquet},     {"tiles", Tiles},
    {"checks", Checks},   {"brick", Brick},   {"weave", Weave},   {"knit", Knit},       {"carpet", Carpet},       {"stripes", Stripes},
    {"dots", Dots},       {"sprigs", Sprigs}, {"grass", Grass},   {"cobbles", Cobbles}, {"rooftiles", Rooftiles}, {"corrugated", Corrugated}};

Picture Draw(Color (*pattern)(float u, float v), int size) {
    Picture picture(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            Color sum{0, 0, 0, 0};
            // Two samples on the pixel's diagonal soften edges. They lie inside the pixel, so u
            // and v stay between 0 and 1, and int(u * 4) in a pattern is at most 3. v grows
            // against the picture's rows.
            for (const float part : {0.25f, 0.75f}) sum = sum + pattern((float(x) + part) / float(size), 1 - (float(y) + part) / float(size)) * 0.5f;
            picture.At(x, y) = Maths::ToColor32(sum);
        }
    return picture;
}

}  // namespace

bool IsPattern(const std::string& name) { return Patterns.contains(name); }

// An unknown name throws std::out_of_range, so ask IsPattern first if it may be one.
Picture DrawPattern(const std::string& name, int size) { return Draw(Patterns.at(name), size); }

void WritePatterns(const std::string& output) {
    for (const auto& [name, pattern] : Patterns) {
        WriteFile(output + "/Rooms/" + name + ".png", Draw(pattern, Size).Png());
        // The patterns continue across their edges, so their textures are set to repeat.
        WriteFile(output + "/Rooms/" + name + ".json", JsonPart{{"wrap", "repeat"}});
    }
}

}  // namespace tools::rooms
