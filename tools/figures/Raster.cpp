/*
 * Draws triangles in software, with depth, cartoon shading and outlines, on a grid that is
 * fineness times as large as the picture each way. SetView fixes the camera and the light, Draw
 * adds one mesh at a time, and Finish averages blocks of pixels into the picture. Draw calls share
 * depth_, pixels_ and through_, so their order matters: hair lets through only what was drawn
 * before it. Clear empties these three but keeps the view.
 */
#include "tools/figures/Raster.h"

#include <cstring>

namespace Figures {

Raster::Raster(int width, int height, int fineness) : width_(width * fineness), height_(height * fineness), fineness_(fineness) {
    // The cast comes before the product, so that large pictures don't overflow an int.
    depth_.resize(size_t(width_) * height_);
    pixels_.resize(depth_.size());
    through_.resize(depth_.size());
    SetView({});
}

// Depth is kept as 1 / distance, so 0 means endlessly far and anything drawn is nearer.
void Raster::Clear() {
    std::fill(depth_.begin(), depth_.end(), 0.0f);
    std::memset(static_cast<void*>(pixels_.data()), 0, pixels_.size() * sizeof(Color32));
    std::memset(static_cast<void*>(through_.data()), 0, through_.size() * sizeof(Color32));
}

void Raster::SetView(const View& view) {
    view_ = view;
    ahead_ = Maths::Normalize(view.target - view.eye);
    const Quaternion roll = Maths::AngleAxis(view.tilt, ahead_);
    // Fails to give a direction if the view goes straight up or down, or if eye and target are the
    // same place.
    right_ = roll * Maths::Normalize(Maths::Cross({0, 1, 0}, ahead_));
    up_ = Maths::Cross(ahead_, right_);
    view_.light = Maths::Normalize(view.light);
    const float distance = Maths::Distance(view.eye, view.target);
    // Half of what the picture shows at distance 1. With a height of 2 and a distance of 4 it is
    // 0.25; on 1000 rows scale_ becomes 2000, and a point 1 above the target lands 1 / 4 * 2000 =
    // 500 rows up, at the upper edge. Without a height, degrees is the full angle from bottom to
    // top.
    const float half = view.height > 0 ? view.height / 2 / distance : std::tan(view.degrees * 0.5f * Maths::ToRadians);
    scale_ = height_ / 2.0f / half;
}

Raster::Corner Raster::Project(Vector3 at, float lift) const {
    const Vector3 way = at - view_.eye;
    // Points beside or behind the eye are treated as 0.05 ahead of it, which avoids a division by
    // zero. lift must stay below that. It changes the depth only, not the place: at a distance of
    // 2, a lift of 0.01 gives 1 / 1.99 and wins against 1 / 2.
    const float away = std::max(Maths::Dot(way, ahead_), 0.05f);
    const float w = 1 / away;
    return {width_ / 2.0f + Maths::Dot(way, right_) * w * scale_, height_ / 2.0f - Maths::Dot(way, up_) * w * scale_, 1 / (away - lift)};
}

// Counted in pixels of the finished picture, from its upper left corner.
Vector2 Raster::OnPicture(Vector3 at) const {
    const Corner corner = Project(at, 0);
    return {corner.x / fineness_, corner.y / fineness_};
}

void Raster::Draw(const Triangles& t) {
    const Look& look = t.look;
    const size_t count = t.at.size();
    std::vector<Corner> corners(count);
    // Row by row, from one edge to the other. Neighbours find the same place for the edge that they share, so there are no gaps.
    const auto fill = [&](int a, int b, int c, auto&& paint) {
        const Corner &p = corners[a], &q = corners[b], &r = corners[c];
        // Twice the area, with a sign for the direction of turning. The shares below are divided
        // by it, so they come out right for both directions.
        const float area = (q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x);
        if (area == 0) return;
        // Only the pointers are sorted by height; p, q and r keep their order, because paint
        // expects the shares in it.
        const Corner *top = &p, *middle = &q, *bottom = &r;
        if (middle->y < top->y) std::swap(top, middle);
        if (bottom->y < middle->y) std::swap(middle, bottom);
        if (middle->y < top->y) std::swap(top, middle);
        // Finds the first pixel whose middle lies past the edge: 2.3 gives 2, as 2.5 is past it,
        // and 2.7 gives 3. Start and end use the same rule, so a pixel on a shared edge goes to
        // one triangle.
        const auto firstAfter = [](float at, int size) { return int(std::clamp(at + 0.5f, 0.0f, float(size))); };
        const int from = firstAfter(top->y, height_), to = firstAfter(bottom->y, height_);
        const auto slope = [](const Corner* upper, const Corner* lower) { return lower->y > upper->y ? (lower->x - upper->x) / (lower->y - upper->y) : 0; };
        const float longSlope = slope(top, bottom), upperSlope = slope(top, middle), lowerSlope = slope(middle, bottom);
        // Shares of the second and third corner grow evenly along the row.
        const float inverse = 1 / area, stepB = (r.y - p.y) * inverse, stepC = -(q.y - p.y) * inverse, stepW = stepB * (q.w - p.w) + stepC * (r.w - p.w);
        for (int y = from; y < to; ++y) {
            const float at = y + 0.5f, one = top->x + (at - top->y) * longSlope;
            const float other = at <= middle->y ? top->x + (at - top->y) * upperSlope : middle->x + (at - middle->y) * lowerSlope;
            const int left = firstAfter(std::min(one, other), width_), right = firstAfter(std::max(one, other), width_);
            if (left >= right) continue;
            const float px = left + 0.5f - p.x, py = at - p.y;
            const float b1 = (px * (r.y - p.y) - (r.x - p.x) * py) * inverse, c1 = ((q.x - p.x) * py - (q.y - p.y) * px) * inverse;
            const float firstW = p.w + b1 * (q.w - p.w) + c1 * (r.w - p.w);
            const size_t row = size_t(y) * width_;
            for (int x = left; x < right; ++x) {
                const float steps = float(x - left), w = firstW + steps * stepW;
                float& depth = depth_[row + x];
                // Larger is nearer. At equal depth, what was painted first stays.
                if (w <= depth) continue;
                // Shares on the screen aren't shares on the surface. Halfway between corners at
                // distances 1 and 4, w is 0.625, and the far corner's share is 0.5 * 0.25 / 0.625
                // = 0.2.
                const float away = 1 / w, sb = (b1 + steps * stepB) * q.w * away, sc = (c1 + steps * stepC) * r.w * away;
                // paint returns false where the pixel shouldn't hide what comes later.
                if (paint(row + x, 1 - sb - sc, sb, sc)) depth = w;
            }
        }
    };
    const auto isFacing = [&](uint32_t a, uint32_t b, uint32_t c) {
        return (corners[b].x - corners[a].x) * (corners[c].y - corners[a].y) - (corners[b].y - corners[a].y) * (corners[c].x - corners[a].x) > 0;
    };
    const auto byte = [](float value) { return uint8_t(std::clamp(value * 255 + 0.5f, 0.0f, 255.0f)); };

    for (size_t i = 0; i < count; ++i) corners[i] = Project(t.at[i], look.lift);
    // The nearest first, so that little is painted that doesn't stay; what is clear in parts keeps its order.
    std::vector<std::pair<float, uint32_t>> order;
    for (uint32_t i = 0; i + 2 < t.indices.size(); i += 3)
        if (look.isTwoSided || isFacing(t.indices[i], t.indices[i + 1], t.indices[i + 2])) order.emplace_back(-corners[t.indices[i]].w, i);
    // Sorted by the first corner only, which is enough to save work; the depth test decides what
    // is seen.
    if (!look.texture) std::sort(order.begin(), order.end());
    for (const auto& [nearness, i] : order) {
        const uint32_t a = t.indices[i], b = t.indices[i + 1], c = t.indices[i + 2];
        const bool facing = isFacing(a, b, c);
        fill(int(a), int(b), int(c), [&](size_t pixel, float sa, float sb, float sc) {
            Color color = look.color;
            // The alpha of vertex colours is left out here, as it sets the width of outlines.
            if (!t.colors.empty()) {
                const Color &ca = t.colors[a], &cb = t.colors[b], &cc = t.colors[c];
                color.r *= ca.r * sa + cb.r * sb + cc.r * sc;
                color.g *= ca.g * sa + cb.g * sb + cc.g * sc;
                color.b *= ca.b * sa + cb.b * sb + cc.b * sc;
            }
            if (look.texture) {
                const Vector2 place = t.places[a] * sa + t.places[b] * sb + t.places[c] * sc;
                color = color * look.texture->Sample(place * look.tiling + look.offset, look.repeats);
                if (color.a < 0.02f) return false;
                if (look.glints) {
                    // The lid's shadow, then two lights that stay toward the lamp.
                    const float shade = 1 - 0.24f * Maths::Clamp01((place.y - 0.62f) / 0.3f);
                    color = {color.r * shade, color.g * (shade * 0.95f + 0.05f * shade * shade), color.b * (shade * 0.9f + 0.1f), color.a};
                    // The offset is compared with the one that keeps the texture centred, and the
                    // lights follow 60% of the difference. With a tiling of 1 and an offset of 0.1
                    // the texture moves to 0.4, the lights only to 0.44.
                    const Vector2 middle = Vector2(0.5f, 0.5f) - (look.offset - (Vector2(0.5f, 0.5f) - Vector2(0.5f, 0.5f) * look.tiling)) * 0.6f;
                    const auto spot = [&](float x, float y, float size) {
                        const float d = Maths::Length(place - middle - Vector2(x, y)) / size;
                        return Maths::Clamp01((1.12f - d) / 0.24f);
                    };
                    const float glint = std::min(1.0f, spot(-0.105f, 0.135f, 0.078f) + 0.85f * spot(0.105f, -0.135f, 0.036f) + 0.6f * spot(-0.02f, 0.21f, 0.022f));
                    color = Maths::Lerp(color, Color(1, 1, 1, color.a), glint);
                }
            }
            if (!look.isUnlit) {
                Vector3 normal = t.normals[a] * sa + t.normals[b] * sb + t.normals[c] * sc;
                // The tiny addend prevents a division by zero where normals cancel out.
                normal = normal * ((facing ? 1 : -1) / std::sqrt(Maths::Dot(normal, normal) + 1e-12f));
                const float light = Maths::Dot(normal, view_.light);
                // Light and shade meet in a narrow band, from -0.02 to 0.12, smoothed in the next
                // line.
                float lit = Maths::Clamp01((light + 0.02f) / 0.14f);
                lit = facing ? lit * lit * (3 - 2 * lit) : 0;  // inner sides lie in shade
                // 0 where the surface faces the viewer, 1 at its outline.
                const float rim = 1 + Maths::Dot(normal, ahead_);
                const float edge = Maths::Clamp01((rim - 0.62f) / 0.18f) * view_.rim.a * (0.35f + 0.65f * lit);
                const Color base = color;
                color.r = color.r * (look.shade.r + (1 - look.shade.r) * lit) + edge * view_.rim.r * color.r;
                color.g = color.g * (look.shade.g + (1 - look.shade.g) * lit) + edge * view_.rim.g * color.g;
                color.b = color.b * (look.shade.b + (1 - look.shade.b) * lit) + edge * view_.rim.b * color.b;
                float more = 0;
                if (look.isHair) {
                    // A band around the head that keeps its height, frayed along the strands.
                    const float across = t.places[a].x * sa + t.places[b].x * sb + t.places[c].x * sc;
                    // Hair needs places for its vertices even without a texture, since the strands
                    // run along them.
                    const float fray = std::sin(across * 60) * 0.5f + std::sin(across * 162 + 1.3f) * 0.3f, height = std::abs(Maths::Dot(normal, up_) - 0.42f + fray * 0.035f);
                    const auto step = [](float from, float to, float v) { v = Maths::Clamp01((v - from) / (to - from)); return v * v * (3 - 2 * v); };
                    // The first step runs backward: full up to 0.045 from the band's middle, gone
                    // at 0.10.
                    more = step(0.10f, 0.045f, height) * step(0.25f, 0.7f, -Maths::Dot(normal, ahead_)) * 0.8f;
                }
                if (look.gloss > 0) {
                    // The view's direction, mirrored by the surface; it shines where this points
                    // upward or toward the light.
                    const Vector3 back = ahead_ - normal * (2 * Maths::Dot(ahead_, normal));
                    more += look.gloss * (Maths::Clamp01((back.y - 0.35f) / 0.2f) * 0.7f + Maths::Clamp01((Maths::Dot(back, view_.light) - 0.75f) / 0.2f));
                }
                if (look.isSpangled && !t.places.empty()) {
                    // Each little plate shines from one direction.
                    const Vector2 place = t.places[a] * sa + t.places[b] * sb + t.places[c] * sc;
                    // A number between 0 and 1 that looks random but stays the same for each
                    // plate. Only those above 0.72 shine.
                    const float x = std::floor(place.x * 16), y = std::floor(place.y * 16), wild = std::sin(x * 12.99f + y * 78.23f) * 43758.5f;
                    more += 0.55f * Maths::Clamp01((wild - std::floor(wild) - 0.72f) * 4) * (0.3f + 0.7f * lit);
                }
                // Uses the colour from before shading, so highlights keep their tint in the shade.
                if (more > 0) color.r += more * (base.r * 0.55f + 0.1f), color.g += more * (base.g * 0.55f + 0.1f), color.b += more * (base.b * 0.55f + 0.1f);
            }
            Color32& under = pixels_[pixel];
            if (color.a >= 0.98f) {
                under = {byte(color.r), byte(color.g), byte(color.b), 255};
                // Opaque things other than hair note their colour in through_, or clear it, and
                // hair mixes in what it finds there.
                if (look.isHair) {
                    if (const Color32 seen = through_[pixel]; seen.a) under = Maths::ToColor32(Maths::Lerp(Maths::ToColor(under), Maths::ToColor({seen.r, seen.g, seen.b, 255}), seen.a / 255.0f));
                } else through_[pixel] = look.through > 0 ? Color32{under.r, under.g, under.b, byte(look.through)} : Color32{};
                return true;
            }
            const float rest = 1 - color.a;
            under = {byte(color.r * color.a + under.r * rest / 255), byte(color.g * color.a + under.g * rest / 255),
                     byte(color.b * color.a + under.b * rest / 255), byte(color.a + under.a * rest / 255)};
            // Parts that are half clear or more leave the depth as it was.
            return color.a > 0.5f;
        });
    }
    // Most of what outlines would cover is covered by now.
    if (look.width > 0) {
        // At hard edges normals may part and would tear the outline open; smooth directions are
        // used if the mesh has them.
        const std::vector<Vector3>& ways = t.smooth.empty() ? t.normals : t.smooth;
        for (size_t i = 0; i < count; ++i) {
            const float away = Maths::Dot(t.at[i] - view_.eye, ahead_);
            // Grows with the distance between 0.875 and 6.25, so lines look about equally wide
            // there.
            const float wide = look.width * (t.colors.empty() ? 1 : t.colors[i].a) * std::clamp(away * 0.4f, 0.35f, 2.5f);
            // Overwrites the corners, so this has to come after the surfaces; isFacing and fill
            // now see the swollen shape. The negative lift sets it slightly back.
            corners[i] = Project(t.at[i] + ways[i] * wide, -0.0004f);
        }
        for (size_t i = 0; i + 2 < t.indices.size(); i += 3) {
            const uint32_t a = t.indices[i], b = t.indices[i + 1], c = t.indices[i + 2];
            // Only the far side of the swollen shape is painted. The mesh hides it except around
            // its edges, where it shows as a line.
            if (isFacing(a, b, c)) continue;
            const Color own = t.colors.empty() ? Color(1, 1, 1, 1) : t.colors[a];
            const auto tone = [](float line, float color) { return line * 0.4f + color * color * 0.5f * 0.6f; };
            const Color32 line{byte(tone(look.outline.r, own.r * look.color.r)), byte(tone(look.outline.g, own.g * look.color.g)), byte(tone(look.outline.b, own.b * look.color.b)), 255};
            fill(int(a), int(b), int(c), [&](size_t pixel, float, float, float) { return pixels_[pixel] = line, true; });
        }
    }
}

Picture Raster::Finish() const {
    const int columns = width_ / fineness_, rows = height_ / fineness_, share = fineness_ * fineness_;
    Picture picture(columns, rows);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            int r = 0, g = 0, b = 0, a = 0;
            for (int y = 0; y < fineness_; ++y) {
                const Color32* pixel = &pixels_[size_t(row * fineness_ + y) * width_ + column * fineness_];
                // Weighted by alpha, so empty pixels don't darken the edges. Of four pixels, two
                // opaque with 200 and two empty, the colour stays 200 and the alpha becomes 510 /
                // 4 = 127.
                for (int x = 0; x < fineness_; ++x, ++pixel) r += pixel->r * pixel->a, g += pixel->g * pixel->a, b += pixel->b * pixel->a, a += pixel->a;
            }
            // Blocks in which nothing was drawn are skipped, as there would be a division by zero.
            if (a) picture.At(column, row) = {uint8_t((r + a / 2) / a), uint8_t((g + a / 2) / a), uint8_t((b + a / 2) / a), uint8_t(a / share)};
        }
    return picture;
}

}  // namespace Figures
