/*
 * Turns a furnished room into a picture in two steps. The constructor of View projects the
 * triangles of all meshes, drops those that can't be seen and notes for each of four samples in a
 * pixel which facet is nearest. Take then colours these facets for one light, and can do so again
 * for another light with the same View, as that holds no colours. Both steps rely on numbers that
 * change evenly over the picture, such as 1 / distance, so a few additions and products give them
 * at each pixel. Framed stands apart: it sorts out faces, not meshes.
 */
#include "tools/rooms/Camera.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "tools/rooms/Tone.h"

namespace tools::rooms {
namespace {

using Four = float __attribute__((ext_vector_type(4)));  // one value for each sample of a pixel

// The right factor works first: the camera is turned to its target, then tilted about its line of
// sight. at and look must differ, or there is no direction.
Quaternion TurnOf(const Camera& camera) {
    const Vector3 ahead = Maths::Normalize(camera.look - camera.at);
    return Maths::AngleAxis(camera.tilt, ahead) * Maths::LookRotation(ahead);
}

// Half of what a camera sees, one metre away.
float HeightSeenBy(const Camera& camera) { return std::tan(camera.field * Maths::Pi / 360); }

}  // namespace

// A face is dropped only if all its corners lie outside the same border. One that passes a corner
// of the picture may therefore be kept though it isn't seen, but none that is seen gets lost.
std::vector<Face> Framed(const std::vector<Face>& faces, const Camera& camera, float width, const Depth& depth) {
    const Quaternion turn = TurnOf(camera);
    const float up = HeightSeenBy(camera), side = up * width;
    struct Border {  // a face isn't seen if all its corners lie before one
        Vector3 direction;
        float from;
    };
    std::vector<Border> borders{{turn * Vector3(0, 0, 1), depth.from}, {turn * Vector3(0, 0, -1), -depth.to}};
    // These four borders pass through the eye, so they start at 0 and their directions need no
    // unit length. With side 0.5, a corner 2 ahead and 1.2 to the left gives -1.2 + 2 * 0.5 = -0.2
    // and lies outside.
    for (const Vector3 inward : {Vector3(1, 0, side), Vector3(-1, 0, side), Vector3(0, 1, up), Vector3(0, -1, up)})
        borders.push_back({turn * inward, 0});
    std::vector<Face> framed;
    for (const Face& face : faces)
        if (std::ranges::none_of(borders, [&](const Border& border) {
                return std::ranges::all_of(face.corners,
                                           [&](const Corner& corner) { return Maths::Dot(corner.at - camera.at, border.direction) < border.from; });
            }))
            framed.push_back(face);
    return framed;
}

Sightlines::Sightlines(const Camera& camera, int width, int height) : eye(camera.at) {
    const Quaternion turn = TurnOf(camera);
    ahead = turn * Vector3(0, 0, 1);
    // With up 0.5 and a picture of 800 by 400, side is 1 and each pixel moves the line of sight by
    // 2 / 800 = 0.0025 to the right.
    const float up = HeightSeenBy(camera), side = up * float(width) / float(height);
    first = turn * Vector3(-side, up, 1);
    right = turn * Vector3(2 * side / float(width), 0, 0);
    down = turn * Vector3(0, -2 * up / float(height), 0);
}

// How a triangle lies on the picture.
struct View::Shape {
    struct Border {
        bool isLeft;
        float column, slope;  // where it meets the upper edge of the picture, and how far it moves to the right with each row
    };
    // Five are enough: the three edges, one cut at the near end of the depth and one at the far
    // end. Cut doesn't check for more.
    std::array<Border, 5> borders;
    int count = 0, top = 0, bottom;  // count: of its borders
    Linear nearness, second, third;  // see Facet

    // Only where a number is above 0 can the triangle be.
    void Cut(const Linear& number) {
        // Solves first + right * x + down * y > 0 for x. With -10, 2 and 1 this is a left border
        // at column 5 that moves by -0.5 with each row. A right of 0 becomes tiny, so that the
        // border lies far outside and a row is taken or left as a whole.
        const float right = number.right == 0 ? 1e-30f : number.right;
        borders[size_t(count++)] = {right > 0, -number.first / right, -number.down / right};
    }
};

// a, b, c: from the camera to its corners. Null if it isn't seen.
std::optional<View::Shape> View::ShapeOf(Vector3 a, Vector3 b, Vector3 c, bool isTwoSided, const Depth& depth) const {
    // Each product is at right angles to two corners. Divided by the volume, its product with a
    // place in the triangle is the share of the third corner: 1 there and 0 on the edge across
    // from it.
    const Vector3 toA = Maths::Cross(b, c), toB = Maths::Cross(c, a), toC = Maths::Cross(a, b);
    const float volume = Maths::Dot(a, toA);
    if (volume == 0 || (volume > 0 && !isTwoSided)) return {};  // its back isn't seen
    const auto distanceOf = [&](Vector3 at) { return Maths::Dot(at, lines.ahead); };
    const auto [least, most] = std::minmax({distanceOf(a), distanceOf(b), distanceOf(c)});
    if (most < depth.from || least > depth.to) return {};
    const auto linear = [&](Vector3 v) { return Linear{Maths::Dot(v, lines.first), Maths::Dot(v, lines.right), Maths::Dot(v, lines.down)}; };
    // The shares add up to 1 at the place where a line of sight meets the triangle. Along the line
    // itself, which is one metre deep, their sum is therefore 1 / distance, and each share comes
    // out multiplied by the same number.
    Shape shape{.bottom = height, .nearness = linear((toA + toB + toC) / volume)};
    shape.second = linear(toB / volume);
    shape.third = linear(toC / volume);
    // The sign of the volume tells which side is seen. Turning the edges by it makes the inside
    // positive for both sides.
    for (const Vector3 edge : {toA, toB, toC}) shape.Cut(linear(volume > 0 ? edge : -edge));
    const Linear& nearness = shape.nearness;
    // Nearness falls with distance, so the near cut keeps what is below 1 / from and the next one
    // what is above 1 / to.
    if (least < depth.from) shape.Cut({1 / depth.from - nearness.first, -nearness.right, -nearness.down});
    if (most > depth.to) shape.Cut({nearness.first - 1 / depth.to, nearness.right, nearness.down});
    // A corner beside or behind the eye has no row on the picture. All rows stay in question then,
    // and the borders alone limit the triangle.
    if (least <= 0) return shape;
    // at is a multiple of first + right * x + down * y. The product with below leaves only the
    // part with y, that with away only the part with first, so their quotient is the row y.
    const Vector3 below = Maths::Cross(lines.right, lines.first), away = Maths::Cross(lines.down, lines.right);
    const auto rowOf = [&](Vector3 at) { return std::clamp(Maths::Dot(at, below) / Maths::Dot(at, away), 0.0f, float(height)); };
    const auto [top, bottom] = std::minmax({rowOf(a), rowOf(b), rowOf(c)});
    shape.top = int(top);
    // bottom is the row after the last: a lowest corner at 12.3 gives 13, so that row 12 is still
    // filled.
    shape.bottom = std::min(int(bottom) + 1, height);
    return shape;
}

View::View(const std::vector<BakedMesh>& room, const Camera& camera, int width, int height, const Depth& depth, const std::vector<bool>& hidden)
    : width(width), height(height), lines(camera, width, height), seen_(size_t(width) * size_t(height) * Samples, -1) {
    std::vector<Shape> shapes;  // one for each facet
    for (size_t mesh = 0; mesh < room.size(); ++mesh)
        for (size_t part = 0; part < room[mesh].parts.size(); ++part) {
            const auto& [pattern, isTwoSided, corners] = room[mesh].parts[part];
            for (size_t i = 0; i < corners.size() && !room[mesh].parts[part].IsGlow(); i += 3) {
                const auto from = [&, first = &corners[i]](size_t corner) {
                    return Maths::Point(room[mesh].place, room[mesh].vertices[first[corner]].at) - lines.eye;
                };
                const std::optional<Shape> shape = ShapeOf(from(0), from(1), from(2), isTwoSided, depth);
                if (!shape) continue;
                // A shape and its facet are added together or not at all. Their common index is
                // the number that Fill writes into seen_.
                shapes.push_back(*shape);
                facets.push_back({int(mesh), int(part), int(i), shape->nearness, shape->second, shape->third});
            }
        }
    constexpr int rows = 32;  // so many are filled at a time, as their depths fit into the processor's cache
    for (int top = 0; top < height; top += rows) {
        const int bottom = std::min(top + rows, height);
        // Starts at 0, which means endlessly far away, so the first facet at a sample always wins.
        // It covers just these rows, so Fill counts its rows from top.
        std::vector<float> nearest(size_t(width) * size_t(bottom - top) * Samples);  // 1 / distance of what each sample shows
        for (size_t i = 0; i < shapes.size(); ++i) Fill(shapes[i], int(i), top, bottom, nearest);
    }
    // Has to come after the filling, which knows nothing of hidden pixels. With a width of 100,
    // pixel 205 is column 5 of row 2, and its samples are in rows 8 to 11 of seen_. An empty list
    // hides nothing.
    for (size_t i = 0; i < hidden.size(); ++i)
        for (size_t row = i / size_t(width) * Samples, end = row + Samples; hidden[i] && row < end; ++row)
            seen_[row * size_t(width) + i % size_t(width)] = -1;
}

// Works without branches, so that the compiler can treat many samples at once. __restrict promises
// that the two arrays don't overlap. At equal nearness the earlier facet stays.
FAST static void FillRow(float* __restrict nearest, int* __restrict seen, int count, float nearness, float step, int number) {
    for (int i = 0; i < count; ++i) {
        const float own = nearness + step * float(i);
        const bool isNearer = own > nearest[i];
        nearest[i] = isNearer ? own : nearest[i];
        seen[i] = isNearer ? number : seen[i];
    }
}

void View::Fill(const Shape& shape, int number, int top, int bottom, std::vector<float>& nearest) {
    constexpr Four right{Places[0].x, Places[1].x, Places[2].x, Places[3].x}, below{Places[0].y, Places[1].y, Places[2].y, Places[3].y};
    const Linear& nearness = shape.nearness;
    for (int y = std::max(top, shape.top); y < std::min(bottom, shape.bottom); ++y) {
        const Four down = float(y) + below;
        Four from = 0, to = float(width);
        for (int i = 0; i < shape.count; ++i) {
            const auto& [isLeft, column, slope] = shape.borders[size_t(i)];
            // Taking off the sample's own offset makes whole numbers stand for pixels: column i is
            // inside from the first whole number at or after the border.
            const Four at = column + slope * down - right;
            if (isLeft) from = __builtin_elementwise_max(from, at);
            else to = __builtin_elementwise_min(to, at);
        }
        // From 3.2 to 7.2 becomes 4 to 8, where 8 is no longer filled. A border shared by two
        // triangles thus ends one where the other begins. The limits also keep count from falling
        // below 0.
        from = __builtin_elementwise_min(__builtin_elementwise_ceil(from), Four(float(width)));
        to = __builtin_elementwise_max(__builtin_elementwise_ceil(to), from);
        for (int sample = 0; sample < Samples; ++sample) {
            const int first = int(from[sample]), count = int(to[sample]) - first;
            if (count == 0) continue;
            const auto at = [&](int row) { return (size_t(row) * Samples + size_t(sample)) * size_t(width) + size_t(first); };
            const float near = nearness.At(float(first) + right[sample], down[sample]);
            FillRow(&nearest[at(y - top)], &seen_[at(y)], count, near, nearness.right, number);
        }
    }
}

namespace {

// A facet's colours, by the formula of the shader Room/Surface.
class Coat {
public:
    Coat(const View::Facet& facet, const DrawnMesh& drawn) : light_(drawn.light), pattern_(drawn.patterns[size_t(facet.part)]) {
        // facet.corner counts in the baked part but is used on the drawn mesh, so both must list
        // their corners in the same order. patterns needs an entry for each part, even if it is
        // null.
        const uint32_t* const corner = &drawn.mesh->Triangles(facet.part)[size_t(facet.corner)];
        // The first corner speaks for the whole triangle. Without a chart the light is already in
        // the vertex colours, and At leaves out the light map.
        isLightInColors_ = drawn.baked.vertices[corner[0]].chart < 0;
        for (size_t i = 0; i < 3; ++i) {
            const Color& color = drawn.mesh->Colors()[corner[i]];
            colors_[i] = {color.r, color.g, color.b, color.a};
            patternAt_[i] = drawn.mesh->Coordinates(0)[corner[i]];
            lightAt_[i] = drawn.mesh->Coordinates(1)[corner[i]];
            normals_[i] = Maths::Direction(drawn.baked.place, drawn.mesh->Normals()[corner[i]]);
        }
    }

    Tone At(const View::Facet::Spot& spot, Vector3 sight) const {
        Tone color = spot.Mean(colors_);
        // Gloss travels in the alpha of the colours and is read before the pattern is multiplied
        // in, which would change it.
        const float gloss = color.w;
        if (pattern_) color *= ToneOf(pattern_->Sample(spot.Mean(patternAt_), true));
        if (gloss > 0) {
            // 0 where one looks straight at the surface, 1 along it. At 60 degrees edge is 0.5,
            // and an eighth of the gloss is added.
            const float edge = 1 - std::abs(Maths::Dot(Maths::Normalize(spot.Mean(normals_)), Maths::Normalize(sight)));
            color += gloss * edge * edge * edge;
        }
        if (!isLightInColors_) color *= ToneOf(light_.Sample(spot.Mean(lightAt_), false)) * LightMap::Brightest;
        color = __builtin_elementwise_min(color, Tone(1));
        // Lets Take count in sum.w how many samples hit something.
        color.w = 1;
        return color;
    }

private:
    const Picture& light_;
    const Picture* const pattern_;
    bool isLightInColors_;
    std::array<Tone, 3> colors_;
    std::array<Vector2, 3> patternAt_, lightAt_;
    std::array<Vector3, 3> normals_;
};

}  // namespace

Photo Take(const View& view, const std::vector<DrawnMesh>& room, bool isSharp) {
    Photo photo{Picture(view.width, view.height), std::vector<float>(size_t(view.width) * size_t(view.height)), view.lines};
    std::optional<Coat> coat;
    int last = -1;
    for (int y = 0; y < view.height; ++y)
        for (int x = 0; x < view.width; ++x) {
            const std::array<int, View::Samples> seen = view.At(x, y);
            // If all four samples show the same facet, only the middle of the pixel is computed.
            // With isSharp each sample is, so that patterns are averaged too.
            const bool isMixed = isSharp || std::ranges::count(seen, seen[0]) < View::Samples;  // otherwise, one colour is enough
            Tone sum = 0;
            float nearest = 0;
            for (size_t i = 0; i < (isMixed ? seen.size() : 1); ++i) {
                if (seen[i] < 0) continue;
                const View::Facet& facet = view.facets[size_t(seen[i])];
                // Neighbouring pixels often show the same facet, so its coat is kept until another
                // number comes up.
                if (seen[i] != std::exchange(last, seen[i])) coat.emplace(facet, room[size_t(facet.mesh)]);
                const Vector2 at = Vector2(float(x), float(y)) + (isMixed ? View::Places[i] : Vector2(0.5f, 0.5f));
                const View::Facet::Spot spot = facet.At(at.x, at.y);
                sum += coat->At(spot, view.lines.At(at.x, at.y));
                nearest = nearest == 0 ? spot.distance : std::min(nearest, spot.distance);
            }
            if (sum.w == 0) continue;
            // Only samples that hit something count, so edges don't darken toward an empty
            // background. Three of four give their mean colour and an alpha of 0.75.
            Tone color = sum / sum.w;
            color.w = isMixed ? sum.w / View::Samples : 1;
            photo.picture.At(x, y) = ToPixel(color);
            photo.distances[size_t(y) * size_t(view.width) + size_t(x)] = nearest;
        }
    return photo;
}

}  // namespace tools::rooms
