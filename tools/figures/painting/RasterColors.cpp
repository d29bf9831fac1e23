// How Raster colours what it has drawn: see Raster.h.
#include "tools/figures/hair/Strands.h"
#include "tools/figures/painting/Raster.h"
#include "tools/rooms/Tone.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace Game {  // numbers that the game's shaders use, too
#include "content/Shaders/Custom/Figure/Numbers.glsl"
}

namespace {

using Four = Raster::Four;
using Tones = Raster::Tones;
Four Clamp(Four v) { return v = v > 0 ? v : 0, v < 1 ? v : 1; }
Four Step(float from, float to, Four v) { return v = Clamp((v - from) * (1 / (to - from))), v * v * (3 - 2 * v); }
Four Most(const Tones& t) { return __builtin_elementwise_max(__builtin_elementwise_max(t.r, t.g), __builtin_elementwise_max(t.b, Four(0.05f))); }

// The colour of a texture; of eyes, with their highlights.
Color TextureAt(const Look& look, Vector2 uv) {
    Color color = look.texture->Sample(uv + look.offset, look.repeats);
    if (!look.glints) return color;
    // The upper lid's shadow, then highlights, which move less than the iris.
    const float aside = uv.x - 0.5f, edge = Game::LidShadow - Game::LidShadowBow * aside * aside, soft = 0.5f / Game::LidShadowEdge;
    color = color * Maths::Lerp(Color(1, 1, 1), Color(0.93f, 0.83f, 0.83f), SmoothStep(edge - soft, edge + soft, uv.y));  // as in Eye.part
    const Vector2 middle = Vector2(0.5f, 0.5f) - look.offset * Game::GlintFollows;
    const auto spot = [&](float x, float y, float width, float height) {  // leans to the right
        const Vector2 from = uv - middle - Vector2(x, y);
        return Maths::Clamp01((1.10f - std::hypot((from.x - Game::GlintLean * from.y) / width, from.y / height)) / 0.2f);
    };
    const float glint = spot(Game::GlintX, Game::GlintY, Game::GlintWide, Game::GlintHigh) +
                        Game::SparkLight * spot(Game::SparkX, Game::SparkY, Game::SparkWide, Game::SparkHigh) +
                        0.75f * spot(0.075f, 0.215f, 0.022f, 0.030f);
    return Maths::Lerp(color, Color(1, 1, 1, color.a), std::min(1.0f, glint));
}

// Edges and inner sides of hair are deep: darker, and more of their own hue, which is redder unless it is green or blue.
void Darken(Tones& hair, Four deep) {
    const Four most = 1 / Most(hair);
    const Tones own{hair.r * most, hair.g * most, hair.b * most};
    hair.r *= 1 - deep * (Game::DeepLoss - Game::DeepHue * own.r);
    hair.b *= 1 - deep * (Game::DeepLoss - Game::DeepHue * own.b);
    const Four yellow = __builtin_elementwise_min(own.r, own.g) - own.b;
    hair.g *=
        1 - deep * (Game::DeepLoss - Game::DeepHue * own.g + Game::DeepGreen * Clamp(__builtin_elementwise_max((own.r - own.g) * 4 - 0.6f, yellow)));
}

// Directions at four samples.
struct Directions {
    Four x, y, z;
    Four Along(Vector3 axis) const { return x * axis.x + y * axis.y + z * axis.z; }
};

// What smooth cloth mirrors: the sky and the light. sight: the direction in which the camera looks
Four GlossOf(const Directions& normals, Vector3 sight, Vector3 light) {
    const Four turned = 2 * normals.Along(sight), toSky = sight.y - normals.y * turned,
               toLight = Maths::Dot(sight, light) - normals.Along(light) * turned;
    return Clamp((toSky - Game::SkyFrom) * Game::GlossEdge) * Game::SkyLight + Clamp((toLight - Game::LightFrom) * Game::GlossEdge);
}

// Little round plates. A random third of them shines.
Four SpanglesAt(Four across, Four up, Four lit) {
    const Four column = __builtin_elementwise_floor(across), row = __builtin_elementwise_floor(up);
    Four wild = __builtin_elementwise_sin(column * 12.99f + row * 78.23f) * 43758.5f;
    wild -= __builtin_elementwise_floor(wild);
    // Random, so that the plates form no rows.
    const Four shift = wild * 1.3f - 1.08f, x = across - column - 0.5f + shift, y = up - row - 0.5f - shift;
    return 0.9f * Step(0.24f, 0.05f, x * x + y * y) * Clamp((wild - 0.66f) * 3) * (0.3f + 0.7f * lit);
}

// The samples of a triangle: interpolates what its corners have.
struct Interpolation {
    const uint32_t (&corners)[3];
    Four second, third;  // the weights of these corners

    Four operator()(const auto& values, auto part) const {
        const float first = values[corners[0]].*part;
        return first + second * (values[corners[1]].*part - first) + third * (values[corners[2]].*part - first);
    }
};
float Mean(Four v) { return (v[0] + v[1] + v[2] + v[3]) / 4; }

Directions NormalsOf(const Triangles& t, const Interpolation& mix) {
    const Four x = mix(t.normals, &Vector3::x), y = mix(t.normals, &Vector3::y), z = mix(t.normals, &Vector3::z);
    const Four scale = 1 / __builtin_elementwise_sqrt(x * x + y * y + z * z + 1e-12f);
    return {x * scale, y * scale, z * scale};
}

// The colour of a surface, without light. faded: how far its pattern can't be seen
Tones PaintOf(const Triangles& t, const Look& look, const Interpolation& mix, float faded) {
    Tones color{mix(t.colors, &Color::r) * look.color.r, mix(t.colors, &Color::g) * look.color.g, mix(t.colors, &Color::b) * look.color.b};
    if (!look.texture) return color;
    const Four across = mix(t.uvs, &Vector2::x), up = mix(t.uvs, &Vector2::y);
    Color painted;
    for (int i = 0; i < 4; ++i) {
        if (look.glints) painted = TextureAt(look, {across[i], up[i]});  // eyes are fine, cloth isn't
        else if (i == 0) painted = Maths::Lerp(TextureAt(look, {Mean(across), Mean(up)}), look.blurred, faded);
        color.r[i] *= painted.r;
        color.g[i] *= painted.g;
        color.b[i] *= painted.b;
    }
    return color;
}

struct Lighting {
    Four lit, border;  // 0 in the shade .. 1 in the light; 1 on the border between both
    Four shine, band;  // of smooth cloth, and of hair
    Four edge;         // light from behind
};

// strand: see StrandAt; ahead: how far the hair is turned away from the viewer
void ShadeHair(Tones& color, Lighting& light, const Color& strand, Four ahead) {
    light.lit *= 1 - Game::StrandShade * strand.g;
    light.band =
        Game::BandLight * strand.r * Step(Game::BandBegins, Game::BandFull, -ahead) * (Game::BandInShade + (1 - Game::BandInShade) * light.lit);
    // The inner side of long hair is less dark than in the game: in pictures, it would look like hair of another colour.
    const Four inner = Clamp((ahead - 0.05f) * 6);
    Darken(color, 1 - (1 - Game::LineDepth * strand.b * (1 - 0.6f * inner)) * (1 - 0.4f * Game::InnerDepth * inner));
    light.lit = __builtin_elementwise_max(light.lit, 0.3f * inner);
}

// What is special to each kind of stuff.
struct Shading {
    Stuff stuff;
    Color cool, warm;  // factors for what lies in shade: usually, and where it is golden (see Golden)
    float pure;        // how much more strongly shade has the surface's own hue than light has it
    float around;      // how far the surroundings colour what lies in shade
    float edge;        // how much light from behind it takes
};
constexpr Shading Shadings[] = {
    {Stuff::Cloth, {0.86f, 0.79f, 0.93f}, {0.99f, 0.83f, 0.84f}, 0.34f, 1.0f, 0.8f},
    {Stuff::Skin, {0.98f, 0.83f, 0.83f}, {0.84f, 0.78f, 0.77f}, 0, 0.5f, 0.8f},
    {Stuff::Face, {0.98f, 0.83f, 0.83f}, {0.84f, 0.78f, 0.77f}, 0, 0.3f, 0.4f},
    {Stuff::Hair, {0.88f, 0.80f, 0.95f}, {0.99f, 0.88f, 0.90f}, 0.34f, 1.0f, 0.8f},
    {Stuff::Thing, {0.86f, 0.79f, 0.93f}, {0.99f, 0.83f, 0.84f}, 0.34f, 1.0f, 0.8f},
};
static_assert(std::ranges::all_of(Shadings, [](const Shading& row) { return &row == &Shadings[int(row.stuff)]; }), "rows are in the order of Stuff");

// 0..1: how warm the shade of a colour is. That of yellow and orange is warm, else it would be brown; so is that of pink cloth, else it would be
// violet. Pale skin has pink shade, which would look like stains on darker skin.
Four Golden(const Tones& color, Four most, Stuff stuff) {
    if (stuff == Stuff::Skin || stuff == Stuff::Face) return Clamp((0.80f - color.b / most) * 3.3f);
    const Four yellow = (__builtin_elementwise_min(color.r, color.g * 1.3f) - color.b) / most;
    const Four golden = Clamp(yellow * 1.6f) * Clamp((color.r - color.g) / most * 11 + 0.35f);
    if (stuff == Stuff::Hair) return golden;
    return __builtin_elementwise_max(0.5f * Clamp((color.r - __builtin_elementwise_max(color.g, color.b)) / most * 6), golden);
}

// As Shading::pure, for one colour of hair. With the usual one, the shade of cool hair would be grey, and that of yellow hair khaki. On red and brown
// hair, more hue would look like stains.
Four PureInHair(const Tones& color, Four most, float usual) {
    const Four redAndGreen = __builtin_elementwise_min(color.r, color.g), least = __builtin_elementwise_min(redAndGreen, color.b) / most;
    const Four isCool = Clamp((1 - color.r / most) * 10), isYellow = Clamp(((redAndGreen - color.b) / most - 0.2f) * 5);
    return usual + (Game::ShadePure / (1 - least + Game::ShadePale) - usual) * __builtin_elementwise_max(isCool, isYellow);
}

// The surface's colour with all light on it. On skin, the border between light and shade is warm.
Tones Lightened(const Tones& color, const Look& look, const Lighting& light, const View& view) {
    const Shading& shading = Shadings[int(look.stuff)];
    const Four most = Most(color), golden = Golden(color, most, look.stuff);
    const Color around = Maths::Lerp(Color(1, 1, 1), view.shade, shading.around);
    const Four pure = look.stuff == Stuff::Hair ? PureInHair(color, most, shading.pure) : Four(shading.pure);
    const auto tone = [&](Four own, float Color::* part, float redness) {
        const Four hue = own / most, shade = shading.cool.*part + (shading.warm.*part - shading.cool.*part) * golden;
        const Four dark = own * shade * (around.*part) * (1 - pure + pure * hue);
        Four plain = dark + (own - dark) * light.lit;
        plain -= light.border * (1 - 0.7f * golden) * redness * own;
        plain += own * light.shine * 0.55f + light.shine * 0.1f;
        plain += light.band * (1 - plain) * (hue + (look.shine.*part - hue) * look.shine.a);
        // Without this, dark hair would have a halo, and dark fingers would have white edges.
        const Four taken = look.stuff == Stuff::Cloth || look.stuff == Stuff::Thing ? Four(1) : hue * (0.30f + 0.70f * most);
        return Clamp(plain + light.edge * (1 - plain) * taken * (view.rim.*part) * shading.edge);
    };
    return {tone(color.r, &Color::r, 0), tone(color.g, &Color::g, 0.10f), tone(color.b, &Color::b, 0.12f)};
}

}  // namespace

// How much light reaches a place: 0 none .. 1 all. On her, only what is near casts shadows: those of far arms and heads would look like stains.
FAST float Raster::Sunlit(Vector3 at, Stuff stuff) const {
    const Corner middle = sun_->Project(at, 0);
    constexpr int reach = 3;
    constexpr float edge = 5;
    if (middle.x < edge || middle.y < edge || middle.x >= sun_->width_ - edge || middle.y >= sun_->height_ - edge) return 1;
    const float own = 1 / middle.w, least = stuff == Stuff::Hair ? 0.020f : stuff == Stuff::Face ? 0.002f : 0.008f, nearest = 1 / (own - least);
    // The samples lie in a slanting square, so that the shadow's border has no steps.
    const auto sampleAt = [&](int right, int below) {
        return size_t(middle.y + 1.1f * below - 0.3f * right) * sun_->width_ + size_t(middle.x + 1.1f * right + 0.3f * below);
    };
    const auto isOpen = [&](int right, int below) { return sun_->depths_[sampleAt(right, below)] <= nearest; };
    if (isOpen(-reach, -reach) && isOpen(reach, -reach) && isOpen(0, 0) && isOpen(-reach, reach) && isOpen(reach, reach)) return 1;
    float hidden = 0;
    for (int y = -reach; y <= reach; y += 2)
        for (int x = -reach; x <= reach; x += 2) {
            if (isOpen(x, y)) continue;
            const float gap = own - 1 / sun_->depths_[sampleAt(x, y)];
            const Stuff by = Stuff(~sun_->owners_[sampleAt(x, y)]);
            // Shadows of the rims of glasses would look like scratches.
            if (stuff == Stuff::Face && (by == Stuff::Face || by == Stuff::Cloth)) continue;
            const auto [full, none] = stuff == Stuff::Thing                       ? std::pair(0.30f, 1.00f)
                                      : by == Stuff::Hair && stuff == Stuff::Face ? std::pair(0.03f, 0.09f)
                                      : by == Stuff::Hair                         ? std::pair(0.02f, 0.05f)  // long locks would throw streaks
                                      : stuff == Stuff::Cloth                     ? std::pair(0.05f, 0.09f)
                                                                                  : std::pair(0.07f, 0.20f);
            const float depth = stuff == Stuff::Hair ? 0.4f : 1;  // hair is only dimmed: darker shadows would look like stains
            hidden += SmoothStep(least, least + 0.008f, gap) * SmoothStep(none, full, gap) * depth;
        }
    return 1 - SmoothStep(0.2f, 0.8f, hidden / 16);
}

// How much light reaches a surface that faces it: 0 none .. 1 all. Notes whether the pixel lies in a shadow, for RemoveStains().
// lit: how far the surface faces the light
float Raster::LightOn(const Look& look, Vector3 at, Vector3 normal, float lit, size_t pixel) {
    Shadow& shadow = shadows_[pixel];
    if (shadow == Shadow::LeftOut) return 1;
    // Where light falls on cloth or skin at a low angle, these would cast shadows on themselves, which look like stains.
    const float slant = look.stuff == Stuff::Face ? 0 : 1 - std::clamp(Maths::Dot(normal, view_.light), 0.0f, 1.0f);
    const float sunlit = Sunlit(at + normal * (0.003f + 0.013f * slant * slant), look.stuff);
    if (look.stuff != Stuff::Hair && look.stuff != Stuff::Thing) shadow = sunlit < 0.97f ? Shadow::Cast : lit < 0.5f ? Shadow::Unclear : Shadow::None;
    return sunlit;
}

// Light from behind makes a line along the edges of what stands clear of its surroundings.
Four Raster::RimAt(Four x, Four y, Four w) const {
    constexpr float clear = 0.10f;  // metres
    const Owners columns = __builtin_convertvector(x + toRim_.x * w, Owners), rows = __builtin_convertvector(y + toRim_.y * w, Owners);
    const Four limit = w / (1 + clear * w);
    Four rim = 0;
    for (int i = 0; i < 4; ++i)
        if (columns[i] >= 0 && rows[i] >= 0 && columns[i] < width_ && rows[i] < height_ && depths_[size_t(rows[i]) * width_ + columns[i]] < limit[i])
            rim[i] = 1;
    return rim;
}

Four Raster::Facet::DepthAt(Four x, Four y) const { return first.w + (x - first.x) * Slope().x + (y - first.y) * Slope().y; }

void Raster::Facet::SharesAt(Four x, Four y, Four& ofSecond, Four& ofThird) const {
    const Four right = x - first.x, down = y - first.y;
    const Four b = right * second.x + down * second.y, c = right * third.x + down * third.y;
    const Four distance = 1 / (first.w + b * (secondW - first.w) + c * (thirdW - first.w));
    ofSecond = b * secondW * distance;
    ofThird = c * thirdW * distance;
}

float Raster::Facet::EvennessOf(const std::vector<Vector2>& uvs) const {
    const Vector2 toSecond = uvs[corners[1]] - uvs[corners[0]], toThird = uvs[corners[2]] - uvs[corners[0]];
    const Vector2 right = toSecond * second.x + toThird * third.x, down = toSecond * second.y + toThird * third.y;  // how uv changes per sample
    return 2 * std::abs(right.x * down.y - right.y * down.x) / (Maths::Dot(right, right) + Maths::Dot(down, down) + 1e-12f);
}

FAST Tones Raster::Shade(const Facet& facet, Four x, Four y) {
    const Triangles& t = drawn_[facet.mesh];
    const Look& look = t.surfaces[facet.surface].look;
    Interpolation mix{facet.corners, {}, {}};
    facet.SharesAt(x, y, mix.second, mix.third);
    // Blossoms that are seen from the side would look like scratches. Cloth is plain there, and on its inner side.
    const float faded = look.blurred.a > 0 ? facet.isFacing ? SmoothStep(0.60f, 0.40f, facet.EvennessOf(t.uvs)) : 1 : 0;
    Tones color = PaintOf(t, look, mix, faded);
    if (look.isUnlit) return {Clamp(color.r), Clamp(color.g), Clamp(color.b)};

    const bool isHair = look.stuff == Stuff::Hair, isFace = look.stuff == Stuff::Face;
    Directions normals = NormalsOf(t, mix);
    // In a little fold, cloth shows its back, although it faces the viewer all around. There, the light is that of its front.
    const bool isFront = facet.isFacing || (look.stuff == Stuff::Cloth && Mean(normals.Along(ahead_)) < -0.2f);
    if (!isFront) normals = {-normals.x, -normals.y, -normals.z};
    const Four ahead = normals.Along(ahead_);
    Lighting light{};
    if (isFront) {  // backs lie in shadow
        // Faces are lit more from the front.
        const Vector3 toLight = isFace ? Maths::Normalize(view_.light - ahead_ * 1.3f) : view_.light;
        light.lit = isHair ? Step(-0.40f, 0.16f, normals.Along(toLight)) : Step(-0.02f, 0.10f, normals.Along(toLight));
        if (isFace || look.stuff == Stuff::Skin) light.border = light.lit * (1 - light.lit) * 4;
        if (__builtin_reduce_max(light.lit) > 0) {
            const Vector3 at(Mean(mix(t.at, &Vector3::x)), Mean(mix(t.at, &Vector3::y)), Mean(mix(t.at, &Vector3::z)));
            const size_t pixel = size_t(int(y[0]) / Fineness) * (width_ / Fineness) + int(x[0]) / Fineness;
            light.lit *= LightOn(look, at, {normals.x[0], normals.y[0], normals.z[0]}, Mean(light.lit), pixel);
        }
    }
    const Four w = facet.DepthAt(x, y);
    light.edge = RimAt(x, y, w) * view_.rim.a * look.rim;
    if (look.stuff == Stuff::Thing) light.edge *= 1 - RimAt(x - 3 * toRim_.x * w, y - 3 * toRim_.y * w, w);  // thin stems would be nothing but edge
    if (isHair) {
        const Four above = mix(t.uvs, &Vector2::y) + (normals.Along(up_) - Game::BandHeight) * Game::BandMoves;
        ShadeHair(color, light, StrandAt(Mean(mix(t.uvs, &Vector2::x)), Mean(above)), ahead);
    }
    if (look.gloss > 0) light.shine += look.gloss * GlossOf(normals, ahead_, view_.light);
    if (look.isSpangled) light.shine += SpanglesAt(mix(t.uvs, &Vector2::x) * 22, mix(t.uvs, &Vector2::y) * 22, light.lit);
    return Lightened(color, look, light, view_);
}

void Raster::LetThrough(Tones& hair, Owners which, Four x, Four y) {
    for (int i = 0; i < 4; ++i) {
        if (!which[i] || !through_.Has(int(x[i]), int(y[i]))) continue;
        const int owner = behind_[size_t(int(y[i]) - through_.top) * (through_.right - through_.left) + int(x[i]) - through_.left];
        if (owner <= 0) continue;
        const Facet& facet = facets_[owner - 1];
        const float share = drawn_[facet.mesh].surfaces[facet.surface].look.through;
        if (share <= 0) continue;
        const Tones seen = Shade(facet, x, y);
        for (Four Tones::* part : {&Tones::r, &Tones::g, &Tones::b}) (hair.*part)[i] += ((seen.*part)[i] - (hair.*part)[i]) * share;
    }
}

// An outline's colour. Lines between locks of hair or between fingers are softer than those around them.
Tones Raster::LineAt(int owner, Owners which, Four across, Four down) {
    const int i = which[0] ? 0 : which[1] ? 1 : which[2] ? 2 : 3, x = int(across[i]), y = int(down[i]);
    const Color line(float(~owner >> 16) / 255, float(~owner >> 8 & 255) / 255, float(~owner & 255) / 255);
    struct {
        int count = 0;
        Color color;   // of the last one
    } locks, fingers;  // beside the line
    int eyes = 0;
    for (const auto& [right, below] : {std::pair(-reach_, 0), {reach_, 0}, {0, -reach_}, {0, reach_}}) {
        const int other = touched_.Has(x + right, y + below) ? owners_[size_t(y + below) * width_ + x + right] : 0;
        if (other <= 0) continue;
        const Facet& facet = facets_[other - 1];
        const Triangles& t = drawn_[facet.mesh];
        const Look& look = t.surfaces[facet.surface].look;
        const Color color = t.colors[facet.corners[0]] * look.color;
        eyes += look.through > 0;
        if (look.stuff == Stuff::Hair) locks = {locks.count + 1, color};
        if (t.FoldAt(facet.corners[0]) == Triangles::FingerFold) fingers = {fingers.count + 1, color};
    }
    const Color soft = locks.count >= 3     ? Maths::Lerp(line, locks.color * Color(0.76f, 0.67f, 0.82f), 0.74f)
                       : fingers.count >= 3 ? Maths::Lerp(line, fingers.color * Color(0.80f, 0.58f, 0.56f), 0.60f)
                                            : line;
    Tones tones{soft.r, soft.g, soft.b};
    if (locks.count || eyes == 4) LetThrough(tones, which, across, down);
    return tones;
}

// Whether two triangles meet in one surface. Within a pixel, their colours hardly differ.
bool Raster::AreJoined(const Facet& one, const Facet& other) {
    if (one.mesh != other.mesh || one.surface != other.surface || one.isFacing != other.isFacing) return false;
    return std::ranges::any_of(one.corners, [&](uint32_t corner) { return std::ranges::count(other.corners, corner) > 0; });
}

// The colours of one pixel's samples. Samples that show the same triangle, or one beside it, are computed together.
Tones Raster::ColorsOf(Owners owners, Four x, Four y) {
    const auto of = [&](int owner, Owners which, Four across, Four down) {
        const Facet& facet = facets_[owner - 1];
        Tones tones = Shade(facet, across, down);
        if (drawn_[facet.mesh].surfaces[facet.surface].look.stuff == Stuff::Hair) LetThrough(tones, which, across, down);
        return tones;
    };
    if (const Owners same = owners == owners[0]; owners[0] > 0 && __builtin_reduce_and(same)) return of(owners[0], same, x, y);
    Tones all{};
    for (int i = 0; i < 4; ++i) {
        const int owner = owners[i];
        if (!owner) continue;
        const Owners own = owners == owner;
        Owners same = own;
        for (int other = i + 1; owner > 0 && other < 4; ++other)
            if (owners[other] > 0 && !own[other] && AreJoined(facets_[owner - 1], facets_[owners[other] - 1])) same[other] = -1;
        // Outside of its triangle, a colour could be anything, so the samples beside it get that of the first one.
        const Tones tones = owner > 0 ? of(owner, same, own ? x : x[i], own ? y : y[i]) : LineAt(owner, same, x, y);
        all = {same ? tones.r : all.r, same ? tones.g : all.g, same ? tones.b : all.b};
        owners &= ~same;
    }
    return all;
}

}  // namespace tools::figures
