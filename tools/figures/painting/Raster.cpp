/*
 * Turns meshes of triangles into a picture with outlines and shadows, and leaves the colouring to
 * the end. Begin aims the view and a second raster that looks from the light's side; Draw fills
 * that one with what casts shadows and this one with facets, then outlines; Finish colours the
 * touched pixels, tidies them and empties the buffers. A sample holds a reciprocal distance,
 * larger being nearer, and an owner: 0 for nothing, a facet's index plus one, or a negative number
 * for an outline. The order of these calls matters, as colours are found from the owners and
 * depths of the finished scene.
 */
#include "tools/figures/painting/Raster.h"

#include <optional>
#include <utility>

#include "tools/rooms/Tone.h"

namespace tools::figures {

// By which factor outlines are wider at this distance.
static float WidthAt(float distance) { return std::clamp(distance * 0.4f, 0.35f, 2.5f); }

// An outline's colour, as 0xRRGGBB. own: that of the surface; pale: 0..1
static int LineColor(const Look& look, const Color& own, float pale) {
    const float ink = look.stuff == Stuff::Hair ? 0.22f : 0.4f;
    const auto tone = [&](float line, float color) {
        // With pale 0, a white surface with a black line gets 0.3, stored as 77; with pale 1 it
        // gets 0.8 of its own colour, stored as 204. Squaring the colour makes lines on dark
        // surfaces darker still.
        const float dark = line * ink + color * color * (0.5f - ink / 2);
        return int(std::clamp((dark + (color * 0.8f - dark) * pale) * 255 + 0.5f, 0.0f, 255.0f));
    };
    return tone(look.outline.r, own.r) << 16 | tone(look.outline.g, own.g) << 8 | tone(look.outline.b, own.b);
}

// The sun's raster is cleared before it is aimed, because Clear finds the old samples by the old
// width. This raster's own samples were emptied by Finish.
void Raster::Begin(int width, int height, const View& view) {
    constexpr int sunSize = 800;
    Aim(width, height, view);
    if (!sun_) sun_ = std::make_unique<Raster>();
    sun_->Clear();
    // The division by scale_ gives back view.height, so a view 2 metres high makes the sun's view
    // 1.4 * 2 + 0.5 = 3.3 metres high. The margin lets things just outside the picture cast
    // shadows into it.
    const float seen = 1.4f * float(height_) / scale_ * Maths::Distance(view.eye, view.target);  // metres
    sun_->Aim(sunSize, sunSize, {.eye = view.target + view_.light * 10, .target = view.target, .height = 0.5f + seen});
}

void Raster::Aim(int width, int height, const View& view) {
    constexpr size_t spare = Square;  // loops read four samples or a row of a square at once, also beyond the last sample
    width_ = width * Fineness;
    height_ = height * Fineness;
    // The buffers grow but never shrink. Another width gives samples other places, so they must
    // hold zeros whenever the raster is aimed.
    if (const size_t samples = size_t(width_) * height_ + spare; samples > depths_.size()) {
        depths_.resize(samples);
        owners_.resize(samples);
    }
    squares_ = (width_ + Square - 1) / Square;
    // Zero means that nothing covers a square yet, so IsHidden rejects no triangle before the
    // first Survey.
    farthest_.assign(size_t(squares_) * ((height_ + Square - 1) / Square), 0.0f);
    view_ = view;
    view_.light = Maths::Normalize(view.light);
    ahead_ = Maths::Normalize(view.target - view.eye);
    // A view straight up or down has no cross product with the vertical axis, so the eye must not
    // be right above or below its target.
    right_ = Maths::AngleAxis(view.tilt, ahead_) * Maths::Normalize(Maths::Cross({0, 1, 0}, ahead_));
    up_ = Maths::Cross(ahead_, right_);
    const float distance = Maths::Distance(view.eye, view.target);
    // Samples per metre at a distance of one metre. With 1600 rows and a view 2 metres high from 4
    // metres away it is 3200, so one metre at the target spans 800 samples.
    scale_ = height_ / (view.height / distance);
    toRim_ = Maths::Normalize(Vector2(Maths::Dot(view_.light, right_), -0.35f)) * (scale_ * 0.0042f);
    reach_ = 4 + int(Look().width * WidthAt(distance) * scale_ / distance);
}

// lift: by how many metres it is treated as nearer than it is
Raster::Corner Raster::Project(Vector3 at, float lift) const {
    // The lift changes the depth but not the place in the picture: at 2 metres, a lift of -0.01
    // stores 1 / 2.01 instead of 1 / 2, which loses against an unlifted surface there. The lower
    // limit keeps points beside or behind the eye from dividing by zero or being mirrored. A lift
    // has to stay below the distance.
    const Vector3 from = at - view_.eye;
    const float distance = std::max(Maths::Dot(from, ahead_), 0.05f), w = 1 / distance;
    return {width_ / 2.0f + Maths::Dot(from, right_) * w * scale_, height_ / 2.0f - Maths::Dot(from, up_) * w * scale_, 1 / (distance - lift)};
}

Vector2 Raster::PixelAt(Vector3 at) const {
    const Corner sample = Project(at, 0);
    return Vector2(sample.x, sample.y) / Fineness;
}

// The size holds at the target's distance: in a picture of 800 pixels for 2 metres it is 134
// pixels.
FacePlace Raster::FaceOf(Vector3 head) const { return {PixelAt(head + FaceMiddle), 0.335f / view_.height * (height_ / Fineness)}; }

bool Raster::IsShaded(Vector3 at) const {
    const Corner sample = sun_->Project(at, 0);
    const auto isWithin = [](float pixel, int size) { return pixel > -1 && pixel < float(size); };
    // Points outside of the sun's picture count as lit. Values between -1 and 0 pass because the
    // conversion to int below turns them into 0.
    if (!isWithin(sample.x, sun_->width_) || !isWithin(sample.y, sun_->height_)) return false;
    // An empty sample holds 0, which is never greater than a point's w, so it gives no shade.
    return sun_->depths_[size_t(int(sample.y)) * sun_->width_ + int(sample.x)] > sample.w;
}

void Raster::Box::Add(const Box& other) {
    left = std::min(left, other.left);
    top = std::min(top, other.top);
    right = std::max(right, other.right);
    bottom = std::max(bottom, other.bottom);
}

// second and third say how much the weights of b and c grow per sample to the right and down; a
// has the rest. For a (0, 0), b (4, 0) and c (0, 4) they are (0.25, 0) and (0, 0.25), so at (1, 1)
// the weights are 0.5, 0.25 and 0.25. Corners that run clockwise on the screen face the viewer.
// Without area, both gradients are zero and a's values hold everywhere.
Raster::Facet::Facet(const Shape& shape) : first(shape.a), secondW(shape.b.w), thirdW(shape.c.w) {
    const auto& [a, b, c] = shape;
    const float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x), inverse = area == 0 ? 0 : 1 / area;
    second = Vector2(c.y - a.y, a.x - c.x) * inverse;
    third = Vector2(a.y - b.y, b.x - a.x) * inverse;
    isFacing = area > 0;
}

// Reciprocal distances, unlike distances, change evenly across a flat triangle on the screen, so
// one slope is enough for all its samples.
Vector2 Raster::Facet::Slope() const {
    const float toSecond = secondW - first.w, toThird = thirdW - first.w;
    return {second.x * toSecond + third.x * toThird, second.y * toSecond + third.y * toThird};
}

// Stores the smallest w of each square that the box touches, that is, its farthest sample. In the
// last column, a square may reach past the row's end and read samples of the next row; that can
// only lower the result, so IsHidden then skips less.
void Raster::Survey(const Box& box) {
    for (int row = box.top / Square; row * Square < box.bottom; ++row)
        for (int column = box.left / Square; column * Square < box.right; ++column) {
            Four least = std::numeric_limits<float>::max();
            for (int y = row * Square; y < std::min((row + 1) * Square, height_); ++y)
                for (int x = 0; x < Square; x += 4) {
                    Four depths;
                    std::memcpy(&depths, &depths_[size_t(y) * width_ + column * Square + x], sizeof depths);
                    least = depths < least ? depths : least;
                }
            farthest_[size_t(row) * squares_ + column] = std::min({least[0], least[1], least[2], least[3]});
        }
}

// Expects the w of the nearest corner. Depths only come nearer while a scene is drawn, so values
// from an earlier Survey are too low at worst: a triangle may be filled in vain, but none is lost.
// Equal depths count as hidden, as FillRow wouldn't draw them either.
bool Raster::IsHidden(const Box& box, float w) const {
    for (int row = box.top / Square; row * Square < box.bottom; ++row)
        for (int column = box.left / Square; column * Square < box.right; ++column)
            if (farthest_[size_t(row) * squares_ + column] < w) return false;
    return true;
}

// Fills a triangle row by row, from one edge to the other. Neighbouring triangles compute their common edge in the same way, so there are no gaps.
FAST Raster::Box Raster::Fill(const Facet& facet, const Shape& shape, int owner) {
    const auto& [a, b, c] = shape;
    const Corner *top = &a, *middle = &b, *bottom = &c;
    // These three swaps sort the corners by height; a, b and c keep their order, which the facet's
    // slope relies on.
    if (middle->y < top->y) std::swap(top, middle);
    if (bottom->y < middle->y) std::swap(middle, bottom);
    if (middle->y < top->y) std::swap(top, middle);
    // The first sample whose centre lies beyond an edge: 2 for an edge at 2.3, and 3 for one at
    // 2.6. As it starts one triangle and ends its neighbour, a centre on their common edge goes to
    // just one of them.
    const auto firstAfter = [](float at, int size) { return int(std::clamp(at + 0.5f, 0.0f, float(size))); };
    const Box box{firstAfter(std::min({a.x, b.x, c.x}), width_), firstAfter(top->y, height_), firstAfter(std::max({a.x, b.x, c.x}), width_),
                  firstAfter(bottom->y, height_)};
    if (box.left >= box.right || box.top >= box.bottom || IsHidden(box, std::max({a.w, b.w, c.w}))) return {};
    const auto slope = [](const Corner* upper, const Corner* lower) {
        // A level edge has no slope; 0 avoids the division, and no row needs to follow such an
        // edge.
        return lower->y > upper->y ? (lower->x - upper->x) / (lower->y - upper->y) : 0;
    };
    const float longSlope = slope(top, bottom), upperSlope = slope(top, middle), lowerSlope = slope(middle, bottom);
    const Vector2 slopeW = facet.Slope();
    constexpr Four steps{0, 1, 2, 3};
    const auto firstAfterAll = [&](Four x) {
        x = x + 0.5f > 0 ? x + 0.5f : 0;
        return __builtin_convertvector(x < float(width_) ? x : float(width_), Owners);
    };
    for (int first = box.top; first < box.bottom; first += 4) {  // both edges of four rows at once
        const Four at = steps + (first + 0.5f), one = top->x + (at - top->y) * longSlope;
        // The long edge runs from top to bottom, and opposite it lie the two short ones, which
        // meet at the middle corner. Which side is the left one is found by comparing both for
        // each row.
        const Four other = at <= middle->y ? top->x + (at - top->y) * upperSlope : middle->x + (at - middle->y) * lowerSlope;
        const Owners lefts = firstAfterAll(one < other ? one : other), rights = firstAfterAll(one < other ? other : one);
        // Each row starts anew from corner a instead of adding to the row before, so rounding
        // errors don't pile up down the triangle.
        const Four starts = a.w + (__builtin_convertvector(lefts, Four) + (0.5f - a.x)) * slopeW.x + (at - a.y) * slopeW.y;
        for (int i = 0; i < std::min(4, box.bottom - first); ++i)
            FillRow(size_t(first + i) * width_ + lefts[i], rights[i] - lefts[i], starts[i] + steps * slopeW.x, slopeW.x * 4, owner);
    }
    return box;
}

// w: that of the first four samples; step: how much it grows until the next four
inline void Raster::FillRow(size_t first, int count, Four w, float step, int owner) {
    // A count of zero or less draws nothing, which happens where a row passes between two centres.
    for (int i = 0; i < count; i += 4, w += step) {
        float* const depths = &depths_[first + i];
        int* const owners = &owners_[first + i];
        Four depth;
        std::memcpy(&depth, depths, sizeof depth);
        // The second condition masks samples past the row's end: with a count of 6, the second
        // round may change its first two. Ties keep the earlier owner.
        const Owners nearer = (w > depth) & (Owners{0, 1, 2, 3} < count - i);
        if (!__builtin_reduce_or(nearer)) continue;
        Owners before;
        std::memcpy(&before, owners, sizeof before);
        depth = nearer ? w : depth;
        before = nearer ? Owners(owner) : before;
        // All four samples are written back, the masked ones with their old values. Past the last
        // row this touches the spare samples that Aim adds.
        std::memcpy(depths, &depth, sizeof depth);
        std::memcpy(owners, &before, sizeof before);
    }
}

// Runs on the sun's raster. Both sides of a triangle cast shadows, as its facing isn't tested.
void Raster::Cast(const Triangles& t) {
    std::vector<Corner> corners(t.at.size());
    for (size_t i = 0; i < corners.size(); ++i) corners[i] = Project(t.at[i], -2 * t.SunkAt(i));  // lower layers cast no shadows on upper ones
    for (const auto& [look, indices] : t.surfaces) {
        if (look.isUnlit) continue;
        for (size_t i = 0; i + 2 < indices.size(); i += 3) {
            const Shape shape(corners, &indices[i]);
            // The complement is negative even for a kind with the value 0, so it can't be taken
            // for an empty sample.
            touched_.Add(Fill(Facet(shape), shape, ~int(look.stuff)));
        }
    }
}

void Raster::Draw(Triangles triangles) {
    // This must precede the move in the next line, which takes the triangles away.
    sun_->Cast(triangles);
    const Triangles& t = drawn_.emplace_back(std::move(triangles));
    std::vector<Corner> corners(t.at.size());
    // Sunk layers are pushed back fully where they face the eye and hardly at all where they are
    // seen edge-on.
    for (size_t i = 0; i < corners.size(); ++i) corners[i] = Project(t.at[i], -t.SunkAt(i) * std::abs(Maths::Dot(t.normals[i], ahead_)));
    Box all;
    for (const bool isFacing : {true, false}) {  // front faces come first: what lies behind them can then be skipped
        for (size_t surface = 0; surface < t.surfaces.size(); ++surface) {
            const auto& [look, indices] = t.surfaces[surface];
            if (!isFacing && !look.isTwoSided) continue;
            // Hair overwrites the owners of what it covers, so those are saved first.
            if (look.stuff == Stuff::Hair && behind_.empty()) KeepCovered();
            for (size_t i = 0; i + 2 < indices.size(); i += 3) {
                const Shape shape(corners, &indices[i]);
                Facet facet(shape);
                if (facet.isFacing != isFacing) continue;
                facet.mesh = int(drawn_.size()) - 1;
                facet.surface = int(surface);
                std::copy_n(&indices[i], 3, facet.corners);
                facets_.push_back(facet);
                // The facet was just added, so the size is its index plus one, which leaves 0 for
                // empty samples.
                const Box box = Fill(facet, shape, int(facets_.size()));
                all.Add(box);
                // The box stops growing once owners have been copied, because the copy's rows are
                // as wide as the box was then.
                if (look.through > 0 && behind_.empty()) through_.Add(box);
            }
        }
        if (isFacing) Survey(all);
    }
    touched_.Add(all);
    DrawOutlines(t);
}

// Called before the first hair is drawn.
void Raster::KeepCovered() {
    // Rows are stored without gaps, so the sample at (x, y) is found at (y - top) * (right - left)
    // + x - left.
    for (int y = through_.top; y < through_.bottom; ++y)
        behind_.insert(behind_.end(), &owners_[size_t(y) * width_ + through_.left], &owners_[size_t(y) * width_ + through_.right]);
}

// Draws a swollen copy of the mesh, of which only the triangles turned away from the eye are
// filled. The surface itself lies before them, so they show as a rim around it.
void Raster::DrawOutlines(const Triangles& t) {
    std::vector<Corner> corners(t.at.size());
    std::vector<float> paler(t.at.size());
    for (const auto& [look, indices] : t.surfaces) {
        if (look.width <= 0) continue;
        for (size_t i = 0; i < corners.size(); ++i) {
            // The alpha of a vertex's colour scales the line; at 0 there is none, as the minimum
            // width below shrinks to nothing as well.
            const float distance = Maths::Dot(t.at[i] - view_.eye, ahead_), width = look.width * t.colors[i].a * WidthAt(distance);
            // Outlines that are thinner than a pixel would break into dots: they are drawn wider, and paler.
            const float shown = std::max(width, 1.7f * distance / scale_ * std::min(t.colors[i].a * 4, 1.0f));
            // A line of 0.5 mm that is drawn 1 mm wide gets 0.5, halfway to the pale colour.
            paler[i] = 1 - width / std::max(shown, 1e-6f);
            corners[i] = Project(t.at[i] + t.smooth[i] * shown, -t.FoldAt(i) - t.SunkAt(i));
        }
        for (size_t i = 0; i + 2 < indices.size(); i += 3) {
            const Shape shape(corners, &indices[i]);
            const Facet facet(shape);
            if (!facet.isFacing) touched_.Add(Fill(facet, shape, ~LineColor(look, t.colors[indices[i]] * look.color, paler[indices[i]])));
        }
    }
}

// Empties just the touched box, so its cost follows what was drawn and not the picture's size. It
// needs the width with which the samples were written. The depths of the squares stay until the
// next Aim.
void Raster::Clear() {
    for (int y = touched_.top; y < touched_.bottom; ++y) {
        const size_t from = size_t(y) * width_ + touched_.left, count = touched_.right - touched_.left;
        std::fill_n(&depths_[from], count, 0.0f);
        std::fill_n(&owners_[from], count, 0);
    }
    drawn_.clear();
    facets_.clear();
    behind_.clear();
    touched_ = through_ = {};
}

Color32 Raster::PixelOf(int column, int row) {
    static_assert(Fineness == 2);
    const int *upper = &owners_[size_t(row) * 2 * width_ + column * 2], *lower = upper + width_;
    const int count = (upper[0] != 0) + (upper[1] != 0) + (lower[0] != 0) + (lower[1] != 0);
    if (!count) return {};
    // The places are the centres of the four samples. Empty ones have to come back as zeros, since
    // all four are summed below.
    const Tones all = ColorsOf({upper[0], upper[1], lower[0], lower[1]}, Four{0.5f, 1.5f, 0.5f, 1.5f} + float(column * 2),
                               Four{0.5f, 0.5f, 1.5f, 1.5f} + float(row * 2));
    // The sum is divided by the covered samples alone, so edges don't darken; the alpha tells the
    // coverage. With three of four covered, the share is 85 and the alpha 191.
    const float share = 255.0f / count;
    const auto byte = [&](Four v) { return uint8_t((v[0] + v[1] + v[2] + v[3]) * share + 0.5f); };
    return {byte(all.r), byte(all.g), byte(all.b), uint8_t(255 * count / 4)};
}

static constexpr std::pair<int, int> Sides[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};  // right and down

// The pixel that lies so far to the right of another one and below it, or -1 outside of the picture.
int Raster::PixelBeside(int pixel, int right, int below) const {
    // Columns are checked apart from rows, or a step to the right from the last column would land
    // in the next row.
    const int width = width_ / Fineness, x = pixel % width + right, y = pixel / width + below;
    return x >= 0 && y >= 0 && x < width && y < height_ / Fineness ? y * width + x : -1;
}

size_t Raster::SampleOf(int pixel) const {
    const int width = width_ / Fineness;
    // The upper left sample stands for its pixel: with 200 samples in a row, pixel 105 is the
    // sixth of the second row and gives sample 2 * 200 + 10 = 410.
    return size_t(pixel / width) * Fineness * width_ + pixel % width * Fineness;
}

// All pixels of the shadow to which this one belongs.
std::vector<int> Raster::CollectShadow(int first) {
    // The list is also the queue of pixels whose neighbours are still to be visited. Marking a
    // pixel as it is added keeps it from being added twice.
    std::vector<int> shadow{first};
    shadows_[first] = Shadow::Collected;
    for (size_t i = 0; i < shadow.size(); ++i)
        for (const auto& [right, below] : Sides) {
            const int next = PixelBeside(shadow[i], right, below);
            if (next < 0 || shadows_[next] != Shadow::Cast) continue;
            shadows_[next] = Shadow::Collected;
            shadow.push_back(next);
        }
    return shadow;
}

// Whether a shadow's pixel has light on this side, and nothing near there that stands out before the surface and could cast the shadow.
bool Raster::IsOpen(int pixel, int right, int below) const {
    constexpr int reach = 8;
    const int owner = owners_[SampleOf(pixel)];
    // Outlines and empty samples have no facet whose plane could be continued.
    if (owner <= 0) return false;
    for (int i = 1; i <= reach; ++i) {
        const int next = PixelBeside(pixel, i * right, i * below);
        if (next < 0 || shadows_[next] == Shadow::Unclear) return false;
        const size_t sample = SampleOf(next);
        // Continues the plane of the pixel's triangle to the neighbour, to compare it with what is
        // really seen there.
        const float surface = facets_[owner - 1].DepthAt(Four(float(sample % width_) + 0.5f), Four(float(sample / width_) + 0.5f))[0];
        // The allowance grows with each step, as curved surfaces leave the plane: five pixels away
        // it is 6 mm, so something 1 cm before the plane closes this side.
        if (1 / surface - 1 / depths_[sample] > 0.003f + 0.0006f * i) return false;
    }
    return true;
}

bool Raster::IsCloth(int pixel) const {
    const int owner = owners_[SampleOf(pixel)];
    if (owner <= 0) return false;
    const Facet& facet = facets_[owner - 1];
    return drawn_[facet.mesh].surfaces[facet.surface].look.stuff == Stuff::Cloth;
}

// A small shadow looks like a stain if viewers don't see what casts it, since light lies around it. The smallest ones on cloth always do.
bool Raster::IsStain(const std::vector<int>& shadow) const {
    constexpr float largest = 0.001f, leastOnCloth = 0.0004f;  // square metres
    // If a pixel is 2.5 mm wide, a shadow of more than 160 pixels stays, and one on cloth with
    // fewer than 64 goes without a look at its edge.
    const float size = float(shadow.size()) * PixelSize() * PixelSize();
    if (size >= largest) return false;
    if (size < leastOnCloth && IsCloth(shadow[0])) return true;
    int edge = 0, open = 0;
    for (const int pixel : shadow)
        for (const auto& [right, below] : Sides) {
            const int next = PixelBeside(pixel, right, below);
            // Shadows that touch are collected as one, so a collected neighbour belongs to this
            // shadow and the side between them is no edge.
            if (next >= 0 && shadows_[next] == Shadow::Collected) continue;
            ++edge;
            open += IsOpen(pixel, right, below);
        }
    // Sides are counted, not pixels: a single pixel has four, of which three must be open.
    return float(open) > 0.6f * float(edge);
}

void Raster::RemoveStains(Picture& picture) {
    for (int i = 0; i < int(shadows_.size()); ++i) {
        // Shadows that were judged and kept stay marked as collected, so none is judged again from
        // its other pixels.
        if (shadows_[i] != Shadow::Cast) continue;
        const std::vector<int> shadow = CollectShadow(i);
        if (!IsStain(shadow)) continue;
        // The whole shadow is marked before its first pixel is coloured again.
        for (const int pixel : shadow) shadows_[pixel] = Shadow::LeftOut;
        for (const int pixel : shadow) picture.pixels[pixel] = PixelOf(pixel % picture.width, pixel / picture.width);
    }
}

// The colours of tiny triangles, as in the seams of bent cloth, can be dark. This paints over specks of one or two pixels.
void Raster::RemoveSpecks(Picture& picture) const {
    const auto lightAt = [&](int x, int y) {
        const Color32& pixel = picture.At(x, y);
        return (2 * pixel.r + 5 * pixel.g + pixel.b) / 8;
    };
    // The mean colour of the cloth around a pixel, if that is a speck: nearly all around it is lighter, and alike.
    const auto clothAround = [&](int x, int y) -> std::optional<Color32> {
        constexpr int darker = 9, alike = 30;
        const int least = lightAt(x, y) + darker;
        const auto isDark = [&](int right, int below) { return lightAt(x + right, y + below) < least; };
        // Two dark neighbours leave at most six lighter ones, fewer than the seven required below.
        if (isDark(-1, 0) && isDark(1, 0)) return {};  // true for most pixels, so this saves time
        int count = 0, darkest = 255, lightest = 0, red = 0, green = 0, blue = 0;
        for (int i = 0; i < 9; ++i) {
            const int right = i % 3 - 1, below = i / 3 - 1, light = lightAt(x + right, y + below);
            if (isDark(right, below) || !IsCloth((y + below) * picture.width + x + right)) continue;
            const Color32& pixel = picture.At(x + right, y + below);
            ++count;
            darkest = std::min(darkest, light);
            lightest = std::max(lightest, light);
            red += pixel.r;
            green += pixel.g;
            blue += pixel.b;
        }
        // The pixel itself counts as dark, so of nine at most eight remain. Asking for seven
        // allows one dark neighbour, which lets specks of two pixels pass.
        if (count < 7 || lightest - darkest > alike) return {};
        return Color32{uint8_t(red / count), uint8_t(green / count), uint8_t(blue / count), picture.At(x, y).a};
    };
    std::vector<std::pair<Color32*, Color32>> specks;  // painted over later, so that each is compared with the original pixels around it
    // The limits keep all eight neighbours inside the touched box: for samples 0 to 20, y runs
    // from 1 to 8.
    for (int y = touched_.top / Fineness + 1; (y + 2) * Fineness <= touched_.bottom; ++y)
        for (int x = touched_.left / Fineness + 1; (x + 2) * Fineness <= touched_.right; ++x)
            if (const std::optional<Color32> cloth = clothAround(x, y)) specks.emplace_back(&picture.At(x, y), *cloth);
    for (const auto& [speck, cloth] : specks) *speck = cloth;
}

Picture Raster::Finish() {
    Picture picture(width_ / Fineness, height_ / Fineness);
    // The marks of the last picture must be gone before the first pixel is coloured.
    shadows_.assign(picture.pixels.size(), Shadow::Unclear);
    for (int row = touched_.top / 2; row * 2 < touched_.bottom; ++row)
        for (int column = touched_.left / 2; column * 2 < touched_.right; ++column) picture.At(column, row) = PixelOf(column, row);
    // Stains go first, so that specks are sought among the final colours. Both steps look up
    // owners and facets, which is why Clear comes last.
    RemoveStains(picture);
    RemoveSpecks(picture);
    Clear();
    return picture;
}

}  // namespace tools::figures
