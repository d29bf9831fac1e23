/*
 * Builds the mesh of a head without hair, and its eyes, from a few curves and the numbers in a
 * FaceCut and an Expression. HeadShape is the bare surface, addressed by angle and height above
 * the chin; Lids and Mouth give the edges of the openings as flat curves seen from the front.
 * FaceMaker bends a grid of skin to those edges, then lays the other parts on or behind the
 * surface through Put. Skin has to run first, since it numbers its vertices from 0. An Expression
 * moves vertices but doesn't change which ones are added: parts that vanish shrink to no size.
 */
#include "tools/figures/Face.h"

#include "tools/figures/Skeleton.h"

namespace Figures {

namespace {

// Heights are above the chin, EyeMiddle is the distance from the face's centre line. The grid in
// Skin is laid out around them: its row 7 lies exactly at MouthHeight, and the eye's rows span
// 0.0735 to 0.1015. If these move, the rows should follow, or the grid gets bent more.
constexpr float EyeHeight = 0.0865f, EyeMiddle = 0.0400f, MouthHeight = 0.0335f;

// Keeps the sign, since std::pow gives NaN for a negative base with a fractional exponent.
// Power(-0.5, 0.92) is about -0.53.
float Power(float value, float exponent) { return std::copysign(std::pow(std::abs(value), exponent), value); }

}  // namespace

// Each pair is a height above the chin and the value there, in metres. A `round` of 0.5 makes r
// zero. From 0 to 1, half the width at height 0.024 grows from 50.3 to 59.3 mm, while the points
// from 0.118 upward don't depend on it.
HeadShape::HeadShape(const FaceCut& cut) {
    const float r = cut.round - 0.5f;
    width_ = {{0, 0.008f}, {0.0035f, 0.0225f + r * 0.004f}, {0.012f, 0.0375f + r * 0.007f}, {0.024f, 0.0548f + r * 0.009f}, {0.042f, 0.0700f + r * 0.008f},
              {0.064f, 0.0796f + r * 0.005f}, {0.090f, 0.0842f + r * 0.002f}, {0.118f, 0.0868f}, {0.145f, 0.0872f}, {0.170f, 0.0835f},
              {0.192f, 0.0740f}, {0.210f, 0.0590f}, {0.223f, 0.0400f}, {0.230f, 0.0190f}, {0.232f, 0.001f}};
    front_ = {{0, 0.0570f}, {0.006f, 0.0650f}, {0.016f, 0.0685f}, {0.026f, 0.0685f}, {0.036f, 0.0705f}, {0.050f, 0.0732f}, {0.070f, 0.0740f},
              {0.088f, 0.0732f}, {0.105f, 0.0750f}, {0.130f, 0.0785f}, {0.155f, 0.0770f}, {0.180f, 0.0695f}, {0.203f, 0.0550f}, {0.220f, 0.0380f},
              {0.230f, 0.0200f}, {0.232f, 0.007f}};
    back_ = {{0, 0.010f}, {0.010f, 0.002f}, {0.022f, -0.009f}, {0.036f, -0.021f}, {0.050f, -0.034f}, {0.066f, -0.058f}, {0.090f, -0.083f}, {0.120f, -0.098f},
             {0.150f, -0.100f}, {0.178f, -0.090f}, {0.202f, -0.068f}, {0.220f, -0.040f}, {0.230f, -0.014f}, {0.232f, 0.005f}};
    // These values have to lie between back_ and front_ at every height: Plain uses the distances
    // to both as depths, and Toward divides by them.
    widest_ = {{0, 0.045f}, {0.004f, 0.029f}, {0.012f, 0.016f}, {0.024f, 0.0085f}, {0.040f, 0.006f}};  // toward the chin, the widest place lies further in front
}

// Each height is a rounded outline made of two halves with different depths. Both halves give z =
// middle where the cosine is 0, so they join at the sides without a step. Exponents below 1 make
// the outline a little fuller than an ellipse.
Vector3 HeadShape::Plain(float angle, float height) const {
    const float s = std::sin(angle), c = std::cos(angle);
    const float middle = widest_(height), depth = c > 0 ? front_(height) - middle : middle - back_(height);
    return {width_(height) * Power(s, 0.92f), Chin + height, middle + depth * Power(c, c > 0 ? 0.9f : 1)};
}

Vector3 HeadShape::At(float angle, float height) const {
    Vector3 at = Plain(angle, height);
    // The bumps depend on x and height, and x is near 0 at the back of the head too. Without the
    // limit on the angle, a nose would also grow there.
    if (std::abs(angle) < 1.2f && height < 0.1f) {
        const auto near = [&](float y, float w, float h) {
            const float a = at.x / w, b = (height - y) / h;
            return std::exp(-0.5f * (a * a + b * b));
        };
        // From left to right: the tip of the nose, 6.8 mm at height 0.0595, its bridge above, and
        // a soft swelling around the mouth.
        at.z += 0.0068f * near(0.0595f, 0.0046f, 0.0058f) + 0.0018f * near(0.072f, 0.0055f, 0.011f) + 0.0016f * near(0.031f, 0.012f, 0.008f);
    }
    return at;
}

// The inverse of Plain's x, for the front half only: the result lies between -90 and 90 degrees.
// An x beyond the head's width is clamped to the side instead of giving NaN. The exponent has to
// stay the reciprocal of the one in Plain, or vertices would miss the x they were meant for.
float HeadShape::AngleOf(float x, float height) const {
    return std::asin(std::clamp(Power(x / width_(height), 1 / 0.92f), -1.0f, 1.0f));
}

// Taken from Plain, so that nose and lips don't tilt whatever is lifted along it.
Vector3 HeadShape::Normal(float angle, float height) const {
    constexpr float step = 0.004f;
    const Vector3 around = Plain(angle + 0.03f, height) - Plain(angle - 0.03f, height);
    // At the chin and the crown one of the two heights is clamped, which leaves a one-sided
    // difference rather than a point outside the curves.
    const Vector3 up = Plain(angle, std::min(height + step, Top)) - Plain(angle, std::max(height - step, 0.0f));
    // `around` goes toward +x at the front and `up` goes upward, so this order of the product
    // points out of the head. The product is tiny, about 0.005 * 0.008 = 0.00004 at the front,
    // hence the factor before normalizing.
    return Maths::Normalize(Maths::Cross(around, up) * 1e4f);
}

Vector3 HeadShape::OnFront(float x, float height, float lift) const {
    const float angle = AngleOf(x, height);
    return At(angle, height) + Normal(angle, height) * lift;
}

// Finds the surface by halving an interval along the ray. It needs Middle to be inside and the
// surface no more than 0.2 m away. After 18 steps the error is below 0.001 mm. The nose isn't
// considered, and a ray that goes down ends at the height of the chin.
Vector3 HeadShape::Toward(Vector3 way, float lift) const {
    way = Maths::Normalize(way);
    float low = 0, high = 0.2f;
    for (int step = 0; step < 18; ++step) {
        const float middle = (low + high) / 2;
        const Vector3 p = Middle + way * middle;
        const float height = p.y - Chin;
        bool inside = height > 0 && height < Top;
        if (inside) {
            // This `middle` is the z of the widest place and hides the distance of the same name,
            // which is used again after the block.
            const float middle = widest_(height), x = p.x / width_(height), z = (p.z - middle) / ((p.z > middle ? front_(height) : back_(height)) - middle);
            inside = x * x + z * z < 1;
        }
        inside ? low = middle : high = middle;
    }
    // `low` is the last distance known to be inside, so without lift the point doesn't lie outside
    // the tested shape.
    return Middle + way * (low + lift);
}

namespace {

// The edges of an eye's opening, in metres from its middle. `s` goes from the inner corner (-1) to the outer one (1).
class Lids {
public:
    // Keeps references only: the cut and the move must outlive this object.
    Lids(const FaceCut& cut, const EyeMove& move) : cut_(cut), move_(move) {}

    // Half the width of the opening, because s runs from -1 to 1.
    float Width() const { return 0.0222f * cut_.eyeWidth; }
    Vector2 Upper(float s) const {
        // The shift moves the highest point outward to about s = 0.12, and is 0 at both corners,
        // so these stay where they are. An `upper` of -0.66 leaves 0.34 of the usual 20 mm, thus
        // 6.8 mm above the middle.
        const float open = 0.0200f * cut_.eyeHeight * (1 + move_.upper) * Round(s - 0.12f * (1 - s * s), 2.5f);
        return At(s, open + move_.tilt * -0.0045f * s);
    }
    Vector2 Lower(float s) const {
        const float open = -0.0178f * cut_.eyeHeight * (1 - move_.lower) * Round(s, 2.3f);
        return At(s, open);
    }

private:
    // Height of a rounded arch: 1 in the middle, 0 at the corners; a higher power makes it boxier.
    // Both clamps keep std::pow from a negative base when s is slightly beyond 1.
    static float Round(float s, float power) { return std::pow(std::max(0.0f, 1 - std::pow(std::min(std::abs(s), 1.0f), power)), 0.5f); }
    // Blends from the open edge to the closed line. At close = 1 `open` drops out, so both lids
    // land on the same curve and no slit remains. With the default bow and line, its corners are 5
    // mm below the eye's middle and its centre 5 + 3.5 * 1.3 = 9.55 mm.
    Vector2 At(float s, float open) const {
        const float closed = move_.line * cut_.eyeHeight + move_.bow * (1 - s * s) * 1.3f;
        const float tilt = (cut_.eyeTilt * 0.0042f) * s;
        const float bulge = 1 - 0.04f * move_.close;
        return {s * Width() * bulge, open + (closed - open) * move_.close + tilt};
    }
    const FaceCut& cut_;
    const EyeMove& move_;
};

// The lips' edges, with s from -1 at the left corner (-x) to 1 at the right one. Like Lids it
// keeps references only, and it has the same Upper and Lower, which lets `around` in Skin serve
// both.
class Mouth {
public:
    Mouth(const FaceCut& cut, const MouthMove& move) : cut_(cut), move_(move) {}
    Vector2 Upper(float s) const { return At(s, move_.top * Bow(s, 2)); }
    Vector2 Lower(float s) const { return At(s, -move_.open * Bow(s, 2 + 2.5f * move_.squareness)); }
    float Open() const { return move_.open + move_.top; }

private:
    // Is 0 at s = -1 and 1 for any power, so the lips meet at the corners however far the mouth is
    // open.
    static float Bow(float s, float power) { return std::pow(std::max(0.0f, 1 - std::pow(std::min(std::abs(s), 1.0f), power)), 0.62f); }
    Vector2 At(float s, float open) const {
        // With skew = 1, s = 1 gives 1.3, clamped to 1, and s = -1 gives -0.3, clamped to 0: only
        // the right corner takes part in `corners`.
        const float side = move_.skew == 0 ? 1 : Maths::Clamp01(0.5f + 0.8f * s * move_.skew);
        // Even at rest the corners are 1.4 mm up and the middle 0.4 mm down, a faint smile. The
        // wave has crests at s = 0 and at two thirds to each side; a negative one turns them into
        // dips.
        const float line = (move_.corners * side + 0.0014f) * s * s - 0.0004f * (1 - s * s) + move_.wave * std::cos(s * 3 * Maths::Pi);
        return {s * 0.0130f * cut_.mouth * move_.width, line + open - move_.drop};
    }
    const FaceCut& cut_;
    const MouthMove& move_;
};

class FaceMaker {
public:
    // Keeps references to cut and expression, so both have to live until Make is done.
    FaceMaker(const FaceCut& cut, const Expression& expression, bool isShape)
        : cut_(cut), shape_(cut), expression_(expression), isShape_(isShape), lids_{{cut, expression.eyes[0]}, {cut, expression.eyes[1]}}, mouth_(cut, expression.mouth) {}

    // Can be called once: it moves the finished solid out. The weights come at the end, so that
    // they reach the vertices of every part.
    Solid Make() {
        Skin();
        for (int side = 0; side < 2; ++side) {
            Lashes(side);
            Brow(side);
            Ear(side);
        }
        Lips();
        Inside();
        Nose();
        for (Vertex& vertex : solid_.vertices) vertex.weights = Bones::Atama;
        return std::move(solid_);
    }

private:
    // `p` is measured from the eye's middle; its x goes outward.
    Vector2 OfEye(int side, Vector2 p) const {
        // Side 0 is the left eye at -x, side 1 the right one. Mirroring x turns the winding of
        // polygons around, which is why the parts of side 0 are built with isMirrored. eyeLow is
        // added, so a negative value lowers the eye, and the brow with it.
        const float out = side ? 1.0f : -1.0f;
        return {out * (EyeMiddle * cut_.eyeApart + p.x), EyeHeight + cut_.eyeLow + p.y};
    }
    Vector2 OfMouth(Vector2 p) const { return {p.x, MouthHeight + p.y}; }

    // Takes a point as seen from the front and puts it on the face, `lift` metres outward; a
    // negative lift goes below the skin. Alpha is the outline's thickness, as in Skin, and 0
    // leaves these small parts without one.
    int Put(Vector2 at, float lift, const Color& color, bool isFlat = false) {
        Vertex vertex(shape_.OnFront(at.x, at.y, lift));
        vertex.color = color;
        if (!isFlat && !isShape_) vertex.normal = Shading(shape_.AngleOf(at.x, at.y), at.y);
        vertex.color.a = 0;
        return solid_.Add(vertex);
    }

    // Normals come from a simpler shape than the face, to avoid unwanted shadows.
    Vector3 Shading(float angle, float height) const {
        // `round` points away from a fixed place inside the head, as on a ball. Over most of the
        // face it counts for 55 % and the surface's own normal for 45 %.
        const Vector3 own = shape_.Normal(angle, height), round = Maths::Normalize(shape_.Plain(angle, height) - Vector3(0, HeadShape::Chin + 0.095f, -0.03f));
        // The second step has its edges in falling order, so it is 1 below a height of 0.035 and 0
        // above 0.060. Where `below` reaches 1, only the own normal counts and is turned downward.
        const float below = SmoothStep(1.4f, 1.9f, std::abs(angle)) * SmoothStep(0.060f, 0.035f, height);  // darkens the head below the ears
        const float share = std::max(below, 0.45f * SmoothStep(0.008f, 0.030f, height));  // at the front of the chin, only `round` counts
        return Maths::Normalize(own * share + round * (1 - share) - Vector3(0, below, 0));
    }

    void Skin() {
        // Degrees from the front for one half of the head, fine across eyes and mouth and coarse
        // at the back. The 23 angles make 22 steps on each side, thus 44 columns.
        constexpr float half[] = {0, 3.5f, 7, 10.5f, 14, 17.5f, 21, 24.5f, 28, 31.5f, 35, 38.5f, 42, 48, 55, 63, 72, 83, 97, 114, 134, 156, 180};
        constexpr int Half = int(std::size(half)) - 1, columns = Half * 2;
        constexpr float rows[] = {0, 0.003f, 0.0075f, 0.013f, 0.019f, 0.025f, 0.0295f, 0.0335f, 0.0375f, 0.043f, 0.049f, 0.055f, 0.061f, 0.067f,
                                  0.0735f, 0.0775f, 0.0815f, 0.0855f, 0.0895f, 0.0935f, 0.0975f, 0.1015f, 0.108f, 0.115f, 0.123f, 0.133f, 0.145f,
                                  0.158f, 0.172f, 0.186f, 0.199f, 0.211f, 0.221f, 0.228f, 0.2315f};
        constexpr int count = int(std::size(rows));
        // Rows and columns are indices into the two tables above: columns 4 to 12 are 14 to 42
        // degrees. A value inserted into a table shifts these numbers, and `bare` below as well.
        constexpr int EyeLeft = 4, EyeRight = 12, EyeBottom = 14, EyeTop = 21;  // the part of the grid that an eye's opening takes
        constexpr int MouthWide = 3, MouthBottom = 6, MouthTop = 8;
        // Columns beyond the back count down on the other side: column 43 is -3.5 degrees. `place`
        // wraps around, so column -1 is also 43 and the grid closes without a seam.
        const auto angleAt = [&](int column) { return (column <= Half ? half[column] : -half[columns - column]) * Maths::ToRadians; };
        const auto place = [&](int row, int column) { return row * columns + (column + columns) % columns; };

        // Bends the grid to fit the openings of eyes and mouth. The farther a vertex is from them, the less it moves.
        std::vector<Vector2> moves(size_t(count) * columns);
        std::vector<bool> isFixed(moves.size());
        // The angle comes from AngleOf, as in Put, so a pinned vertex has the same x and height as
        // the lash or lip vertex at that point of the edge.
        const auto pin = [&](int row, int column, Vector2 to) {
            const float angle = shape_.AngleOf(to.x, to.y);
            moves[place(row, column)] = {angle - angleAt((column + columns) % columns), to.y - rows[row]};
            isFixed[place(row, column)] = true;
        };
        // Walks the border once, counterclockwise in rows and columns, and passes `at` the share
        // of the way already gone. An eye's border has 2 * (8 + 7) = 30 vertices, the mouth's 16.
        const auto block = [&](int left, int right, int bottom, int top, auto&& at) {
            // Moves the vertices of the block's border to the opening's edge, beginning in the middle of the right side.
            std::vector<std::pair<int, int>> edge;
            for (int r = (bottom + top) / 2; r < top; ++r) edge.emplace_back(r, right);
            for (int c = right; c > left; --c) edge.emplace_back(top, c);
            for (int r = top; r > bottom; --r) edge.emplace_back(r, left);
            for (int c = left; c < right; ++c) edge.emplace_back(bottom, c);
            for (int r = bottom; r < (bottom + top) / 2; ++r) edge.emplace_back(r, right);
            for (size_t i = 0; i < edge.size(); ++i) pin(edge[i].first, edge[i].second, at(float(i) / edge.size(), edge[i].second));
        };
        // Turns 0 to 1 into a way around the opening: 0 is s = 1, a quarter the middle of the
        // upper edge, a half s = -1. The exponent moves vertices toward the corners, where the
        // edge bends most: a cosine of 0.5 becomes 0.57.
        const auto around = [](float turn, const auto& lids) {
            const float angle = turn * 2 * Maths::Pi, s = std::cos(angle);
            const float spread = Power(s, 0.8f);
            return std::sin(angle) >= 0 ? lids.Upper(spread) : lids.Lower(spread);
        };
        block(EyeLeft, EyeRight, EyeBottom, EyeTop, [&](float turn, int) { return OfEye(1, around(turn, lids_[1])); });
        // On the left eye the block's right side is the inner corner, and s runs outward, so the
        // turn is mirrored: 0 becomes 0.5, 0.25 stays at the top, and 0.75 becomes -0.25 + 1 =
        // 0.75, still at the bottom.
        block(columns - EyeRight, columns - EyeLeft, EyeBottom, EyeTop, [&](float turn, int) { return OfEye(0, around(0.5f - turn + (turn > 0.5f), lids_[0])); });
        block(-MouthWide, MouthWide, MouthBottom, MouthTop, [&](float turn, int) { return OfMouth(around(turn, mouth_)); });
        // Holds the chin's two lowest rows, the rows above 27 and everything beyond 80 degrees in
        // place, so that expressions move only the front of the face.
        for (int row = 0; row < count; ++row)
            for (int column = 0; column < columns; ++column)
                if (row < 2 || row > 27 || std::abs(angleAt(column)) > 80 * Maths::ToRadians) isFixed[place(row, column)] = true;
        // Each free vertex takes 0.99 of the mean of its four neighbours' moves, over and over,
        // which spreads the pinned moves and lets them fade with distance. Values are replaced in
        // place, so new ones already count within the same step. The first and last row are left
        // out because they lack a neighbour.
        for (int step = 0; step < 60; ++step)
            for (int row = 1; row + 1 < count; ++row)
                for (int column = 0; column < columns; ++column) {
                    const int own = place(row, column);
                    if (isFixed[own]) continue;
                    moves[own] = (moves[place(row - 1, column)] + moves[place(row + 1, column)] + moves[place(row, column - 1)] + moves[place(row, column + 1)]) * 0.2475f;
                }

        for (int row = 0; row < count; ++row)
            for (int column = 0; column < columns; ++column) {
                const Vector2 move = moves[place(row, column)];
                const float angle = angleAt(column) + move.x, height = rows[row] + move.y;
                // Vertices are added in the order of `place`, so its results are valid indices as
                // long as solid_ was empty before.
                Vertex& vertex = solid_.vertices.emplace_back(shape_.At(angle, height));
                if (isShape_) continue;
                vertex.normal = Shading(angle, height);
                const float x = vertex.at.x;
                // The limit on the angle keeps the blush off the back of the head, where x has the
                // same values.
                const auto near = [&](float cx, float cy, float w, float h) {
                    const float a = (x - cx) / w, b = (height - cy) / h;
                    return std::abs(angle) < 1.5f ? std::exp(-0.5f * (a * a + b * b)) : 0;
                };
                // In the middle of a cheek this is 0.5, which makes 0.5 * 0.55, or about 28 % of
                // the way to pink.
                const float blush = 0.5f * (near(0.050f, 0.0615f, 0.011f, 0.006f) + near(-0.050f, 0.0615f, 0.011f, 0.006f));
                vertex.color = Maths::Lerp(cut_.skin, Color(1, 0.62f, 0.60f), blush * 0.55f);
                vertex.color.a = 0.6f + 0.4f * SmoothStep(0, 0.03f, height);  // a thinner outline at the chin
                // The face's middle is at 0.5 across; half the widest place, 0.0872 m, reaches
                // 0.936.
                vertex.place = {x / 0.2f + 0.5f, height / HeadShape::Top};
            }
        // Tells whether the polygon between this row and column and the next ones lies in an
        // opening. It goes by indices alone, not by the moved positions, so the polygons are the
        // same in all expressions.
        const auto isOpen = [&](int row, int column) {
            const int signedColumn = column >= Half ? column - columns : column;
            if (row >= EyeBottom && row < EyeTop && ((signedColumn >= EyeLeft && signedColumn < EyeRight) || (signedColumn >= -EyeRight && signedColumn < -EyeLeft))) return true;
            return row >= MouthBottom && row < MouthTop && signedColumn >= -MouthWide && signedColumn < MouthWide;
        };
        // For each column, from the front to the back: the row above which hair covers the skull.
        constexpr int bare[] = {30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 30, 28, 28, 27, 24, 17, 13, 13};
        // One entry for each pair of mirrored polygons: polygon 0, right of the middle, and
        // polygon 43, left of it, both use bare[0].
        static_assert(std::size(bare) == Half);
        for (int row = 0; row + 1 < count; ++row)
            for (int column = 0; column < columns; ++column)
                if (!isOpen(row, column) && row < bare[std::min(column, columns - 1 - column)]) solid_.Quad(place(row, column), place(row, column + 1), place(row + 1, column + 1), place(row + 1, column));
        std::vector<int> lowest;
        for (int column = 0; column < columns; ++column) lowest.push_back(place(0, column));
        solid_.Cap(lowest, true, FaceSkin);
        solid_.DropUnused();
    }

    // A band between two rows of vertices. isMirrored: the rows run toward -x.
    void Band(const std::vector<int>& lower, const std::vector<int>& upper, bool isMirrored, int material = FaceSkin) {
        for (size_t i = 0; i + 1 < lower.size(); ++i)
            isMirrored ? solid_.Quad(upper[i], upper[i + 1], lower[i + 1], lower[i], material)
                       : solid_.Quad(lower[i], lower[i + 1], upper[i + 1], upper[i], material);
    }

    // A band that is drawn wider where it would be thinner than a pixel.
    void Line(const std::vector<int>& lower, const std::vector<int>& upper, bool isMirrored, int material = FaceLines) {
        for (size_t i = 0; i < lower.size(); ++i) {
            Vertex &low = solid_.vertices[lower[i]], &high = solid_.vertices[upper[i]];
            // Each vertex gets half the way across the line, pointing away from its partner, as
            // the direction in which to widen it. The positions must be final by now.
            high.across = (high.at - low.at) / 2, low.across = -high.across;
        }
        Band(lower, upper, isMirrored, material);
    }

    void Lashes(int side) {
        const Lids& lids = lids_[side];
        const bool isMirrored = side == 0;
        const EyeMove& move = expression_.eyes[side];
        constexpr int steps = 20;
        const float thick = cut_.lash;
        std::vector<int> inner, edge, outer, tip;
        for (int i = 0; i <= steps; ++i) {
            // Ends at s = 0.996, just short of the outer corner, where the wing takes over. The
            // spacing is closer toward the corners.
            const float t = float(i) / steps, s = -std::cos(t * 3.05f) * 1.0f;
            const Vector2 at = lids.Upper(s);
            // The lashes point away from the opening: up, at the corners also sideways.
            const float lean = 0.55f * s * s * s;
            const float closing = 1 - 0.15f * move.close;
            // From 1.4 mm at the inner corner to 5 mm from s = 0.1 onward, for a usual lash. The
            // wing then adds up to 3.6 mm outward, and rises less when the eye closes.
            const float height = (0.0014f + 0.0036f * SmoothStep(-1.0f, 0.1f, s)) * thick * closing;
            const float wing = SmoothStep(0.62f, 1.0f, s) * 0.0036f * thick;
            const float side_ = SmoothStep(-0.7f, -1.0f, s) * -0.0004f;
            const Vector2 up{lean * height * 1.2f + wing + side_, height * (1 - 0.25f * s * s * s * s) + wing * (0.25f + 0.5f * (1 - move.close))};
            // The inner row lies 3.5 mm below the skin, deeper than the eye's surface at 2.6 mm in
            // MakeEyes. So the lid has a visible thickness and no gap opens between it and the
            // eye.
            inner.push_back(Put(OfEye(side, at + Vector2(0, -0.0004f)), -0.0035f, cut_.lashColor * 0.9f));
            edge.push_back(Put(OfEye(side, at + Vector2(0, -0.0005f)), 0.0009f, cut_.lashColor));
            outer.push_back(Put(OfEye(side, at + up), 0.0013f, cut_.lashColor));
        }
        Band(inner, edge, isMirrored);
        Line(edge, outer, isMirrored);
        // Two single lashes at the outer corner.
        for (int flick = 0; flick < 2; ++flick) {
            const float s = flick ? 0.86f : 0.985f;
            const Vector2 at = lids.Upper(s), far = flick ? Vector2(0.0052f, 0.0040f) : Vector2(0.0058f, 0.0012f);
            const float bent = 1 - 0.8f * move.close;
            // A closing eye turns these lashes down: the upper one rises 4 mm when open, and 4 *
            // 0.2 - 1.2 = -0.4 mm when closed.
            const Vector2 end = at + Vector2(far.x, far.y * bent - 0.0012f * move.close) * thick;
            const int a = Put(OfEye(side, at + Vector2(-0.0012f, 0.0006f)), 0.0012f, cut_.lashColor), b = Put(OfEye(side, at + Vector2(0.0012f, -0.0016f)), 0.0012f, cut_.lashColor);
            const int c = Put(OfEye(side, end), 0.0012f, cut_.lashColor);
            isMirrored ? solid_.Triangle(a, c, b, FaceLines) : solid_.Triangle(b, c, a, FaceLines);
        }
        // At the lower lid, a fine dark line from its middle to the outer corner.
        const Color soft = Maths::Lerp(cut_.lashColor, cut_.skin, 0.25f), rim = Maths::Lerp(cut_.skin, Color(0.9f, 0.55f, 0.52f), 0.4f);
        std::vector<int> back, low, high;
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps, s = -std::cos(t * 3.1f);
            const Vector2 at = lids.Lower(s);
            // Zero up to s = -0.35 and for a closed eye. The vertices are added all the same, with
            // no height between them.
            const float height = 0.0009f * SmoothStep(-0.35f, 0.55f, s) * thick * (1 - move.close);
            back.push_back(Put(OfEye(side, at), -0.0035f, rim));
            high.push_back(Put(OfEye(side, at + Vector2(0, 0.00015f)), 0.0005f, s > 0.05f ? soft : rim));
            low.push_back(Put(OfEye(side, at + Vector2(height * s * 0.5f, -height)), 0.0006f, s > 0.05f ? soft : rim));
        }
        Line(low, high, isMirrored, FaceSkin);
        Band(high, back, isMirrored);
        // The fold above the lid.
        const Color fold = Maths::Lerp(cut_.skin, Color(0.62f, 0.32f, 0.30f), 0.75f);
        std::vector<int> under, over;
        for (int i = 0; i <= 10; ++i) {
            // Spans s = -0.45 to 0.80 and follows the upper lid, 7.4 mm above it at the inner end
            // and 6 mm at the outer one for usual lashes. The sine lets both ends run out to a
            // point.
            const float t = i / 10.0f, s = -0.45f + t * 1.25f;
            const Vector2 at = lids.Upper(s) + Vector2(0.0006f * s, (0.0074f - 0.0014f * t) * (0.75f + 0.25f * thick) - 0.0022f * move.close);
            const float height = 0.00042f * std::sin(t * Maths::Pi);
            under.push_back(Put(OfEye(side, at - Vector2(0, height)), 0.0005f, fold));
            over.push_back(Put(OfEye(side, at + Vector2(0, height)), 0.0005f, fold));
        }
        Line(under, over, isMirrored);
    }

    void Brow(int side) {
        const EyeMove& move = expression_.eyes[side];
        std::vector<int> under, middle, over;
        constexpr int steps = 12;
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps, s = t * 2 - 1;
            // The brow is measured from the eye's middle, not from the lids, so closing the eye
            // doesn't pull it along. A tilt above 0 lifts the outer end and lowers the inner one.
            const float arch = 0.0046f * (1 - s * s) + move.browBend * (1 - s * s);
            const Vector2 at{-0.0160f + t * 0.0360f, 0.0345f + cut_.browLow + arch + (cut_.browTilt * 0.003f + move.browTilt) * s + move.browUp - 0.0015f * t};
            // Thickest at t = 0.37, nearer the nose, since 0.37 to the power 0.7 is 0.5. Only the
            // last of the 13 points is above 0.97, which makes the outer end thin.
            const float height = 0.00165f * cut_.brow * (0.35f + 0.65f * std::sin(std::pow(t, 0.7f) * Maths::Pi)) * (t > 0.97f ? 0.3f : 1);
            under.push_back(Put(OfEye(side, at - Vector2(0, height)), 0.0010f, cut_.browColor));
            over.push_back(Put(OfEye(side, at + Vector2(0, height)), 0.0010f, cut_.browColor));
        }
        Line(under, over, side == 0);
    }

    void Lips() {
        const Color line{0.42f, 0.14f, 0.16f};
        // Reaches 1 when the lips are 4 mm apart.
        const float open = Maths::Clamp01(mouth_.Open() / 0.004f);
        constexpr int steps = 14;
        std::vector<int> under, over, back;
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps, s = -std::cos(t * Maths::Pi);
            const Vector2 at = mouth_.Upper(s);
            const float height = 0.00120f * (0.45f + 0.55f * std::sin(t * Maths::Pi)) * (1 - 0.35f * open);
            back.push_back(Put(OfMouth(at), -0.004f, line));
            // On a closed mouth the line covers both sides of the edge. As the mouth opens, its
            // lower half shrinks to nothing, so it doesn't hang into the opening.
            under.push_back(Put(OfMouth(at - Vector2(0, height * (1 - open))), 0.0006f, line));
            over.push_back(Put(OfMouth(at + Vector2(0, height)), 0.0006f, line));
        }
        Band(back, under, false);
        Line(under, over, false, FaceSkin);
        const Color soft = Maths::Lerp(cut_.skin, Color(0.80f, 0.38f, 0.36f), 0.85f);
        std::vector<int> low, high, deep;
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps, s = -std::cos(t * Maths::Pi);
            const Vector2 at = mouth_.Lower(s);
            // With closed lips this has no height, and the upper lip's line alone draws the mouth.
            const float height = 0.00050f * std::sin(t * Maths::Pi) * open;
            deep.push_back(Put(OfMouth(at), -0.004f, soft));
            high.push_back(Put(OfMouth(at + Vector2(0, height * 0.5f)), 0.0005f, soft));
            low.push_back(Put(OfMouth(at - Vector2(0, height)), 0.0005f, soft));
        }
        Band(low, high, false);
        Band(high, deep, false);
        // A small shadow below the lower lip.
        const Color shade = Maths::Lerp(cut_.skin, Color(0.88f, 0.58f, 0.55f), 0.6f);
        // Hangs 4.8 mm below the middle of the lower lip and so goes down with it when the mouth
        // opens.
        const float below = mouth_.Lower(0).y - 0.0048f;
        const int a = Put(OfMouth({-0.0030f, below}), 0.0004f, shade), b = Put(OfMouth({0, below - 0.00045f}), 0.0004f, shade);
        const int c = Put(OfMouth({0.0030f, below}), 0.0004f, shade), d = Put(OfMouth({0, below + 0.0001f}), 0.0004f, shade);
        solid_.Quad(a, b, c, d);
    }

    // Behind the lips: a dark surface, the tongue and the upper teeth.
    void Inside() {
        const Color dark{0.42f, 0.12f, 0.16f}, tongue{0.93f, 0.50f, 0.50f}, white{1, 0.98f, 0.97f};
        constexpr int steps = 14;
        std::vector<int> top, bottom, toothTop, toothBottom, tongueTop, tongueBottom;
        // At most 3.2 mm: mouth_a opens 14 + 1.8 = 15.8 mm and reaches that limit, mouth_i opens
        // 5.6 mm and shows about 1.6 mm. On a closed mouth the teeth have no height.
        const float open = mouth_.Open(), teeth = std::min(0.0032f, open * 0.28f);
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps, s = -std::cos(t * Maths::Pi), in = s * 0.97f;
            const Vector2 upper = mouth_.Upper(in), lower = mouth_.Lower(in);
            // The lifts set what covers what: teeth at -3 mm, the tongue at -3.4 and the dark
            // surface at -4.2, behind the lips' inner edge at -4. The dark one also reaches 0.6 mm
            // past both lips, so no gap shows at the edge.
            top.push_back(Put(OfMouth(upper + Vector2(0, 0.0006f)), -0.0042f, dark));
            bottom.push_back(Put(OfMouth(lower - Vector2(0, 0.0006f)), -0.0042f, dark));
            const float room = upper.y - lower.y;
            // The teeth don't reach the corners of the mouth, nor the upper lip: else they would look like fangs from a distance.
            const Vector2 tooth = mouth_.Upper(in * 0.74f) - Vector2(0, std::min(0.0012f, open * 0.1f));
            toothTop.push_back(Put(OfMouth(tooth), -0.0030f, white));
            toothBottom.push_back(Put(OfMouth(tooth - Vector2(0, teeth * std::sqrt(std::max(0.0f, 1 - in * in)))), -0.0030f, white));
            // The middle is limited by 42 % of the opening, the sides by 80 % of the room there,
            // so the tongue doesn't reach the upper lip. It flattens out at 0.93 to each side.
            const float hump = std::min(open * 0.42f, room * 0.8f) * std::sqrt(std::max(0.0f, 1 - in * in * 1.15f));
            tongueBottom.push_back(Put(OfMouth(lower * Vector2(0.85f, 1) - Vector2(0, 0.0003f)), -0.0034f, tongue));
            tongueTop.push_back(Put(OfMouth(lower * Vector2(0.85f, 1) + Vector2(0, hump)), -0.0034f, tongue));
        }
        Band(bottom, top, false);
        Band(toothBottom, toothTop, false);
        Band(tongueBottom, tongueTop, false);
    }

    // A small shadow, 3 mm wide, just under the tip that HeadShape::At raises. It doesn't depend
    // on the expression.
    void Nose() {
        const Color shade = Maths::Lerp(cut_.skin, Color(0.80f, 0.45f, 0.42f), 0.55f);
        const auto put = [&](float x, float y) { return Put({x, y}, 0.0006f, shade); };
        const int a = put(-0.0013f, 0.0535f), b = put(0.0002f, 0.0526f), c = put(0.0017f, 0.0535f), d = put(0.0002f, 0.0540f);
        solid_.Quad(a, b, c, d);
    }

    void Ear(int side) {
        const float out = side ? 1.0f : -1.0f;
        constexpr int around = 12, rings = 4;
        const Color inner = Maths::Lerp(cut_.skin, Color(0.92f, 0.58f, 0.54f), 0.45f);
        std::vector<int> last;
        // Ring by ring: the first lies inside the head to hide the joint, the second is the
        // widest, the third stands out farthest, and the last sinks back to form the hollow, which
        // gets the inner colour.
        constexpr float widths[rings] = {0.55f, 1, 0.86f, 0.45f}, lifts[rings] = {-0.008f, 0.004f, 0.0085f, 0.0035f};
        const Vector3 middle = shape_.At(out * 96 * Maths::ToRadians, 0.078f) + Vector3(out * 0.001f, 0, 0);
        const Quaternion turn = Maths::AngleAxis(out * 22, {0, 1, 0});
        for (int ring = 0; ring < rings; ++ring) {
            std::vector<int> next;
            for (int i = 0; i < around; ++i) {
                const float angle = 2 * Maths::Pi * i / around, c = std::cos(angle), d = std::sin(angle);
                // 16 mm at the top and 9 mm at the bottom, before the ring's own share.
                const float wide = (0.0125f + 0.0035f * d) * widths[ring];
                Vertex vertex(middle + turn * Vector3(out * lifts[ring], d * 0.0225f * widths[ring] + 0.002f, -c * wide - 0.004f));
                vertex.color = ring == 3 ? inner : cut_.skin;
                vertex.color.a = ring == 3 ? 0 : 0.8f;
                next.push_back(solid_.Add(vertex));
            }
            // The left ear's rings run the other way round as seen from outside, so the two are
            // swapped to keep its polygons facing outward.
            if (ring) side ? solid_.Bridge(last, next, true) : solid_.Bridge(next, last, true);
            last = next;
        }
        solid_.Cap(last, side == 0);
    }

    const FaceCut& cut_;
    HeadShape shape_;
    const Expression& expression_;
    const bool isShape_;
    Lids lids_[2];
    Mouth mouth_;
    Solid solid_;
};

}  // namespace

Solid MakeFace(const FaceCut& cut, const Expression& expression, bool isShape) { return FaceMaker(cut, expression, isShape).Make(); }

// Places a grid of 7 x 7 vertices for each eye. The middle of each is computed as in
// FaceMaker::OfEye, and the two must stay alike, or the irises would slip out of the openings. It
// takes no expression: the lids close in front of it.
Solid MakeEyes(const FaceCut& cut) {
    const HeadShape shape(cut);
    Solid solid;
    constexpr int steps = 6;
    for (int side = 1; side >= 0; --side) {
        const float out = side ? 1.0f : -1.0f;
        const int first = int(solid.vertices.size());
        for (int row = 0; row <= steps; ++row)
            for (int column = 0; column <= steps; ++column) {
                // Round and a little larger than the opening: eyes also show through hair, where corners would be seen.
                const float a = 2.0f * column / steps - 1, b = 2.0f * row / steps - 1;
                // At the middle of a side the root is 1, at a corner 0.8, which pulls the corner
                // in to 0.4 across. The largest half width, 25 mm, is a little more than the lids'
                // 22.2.
                const float u = 0.5f * a * std::sqrt(1 - b * b * 0.36f), v = 0.47f * b * std::sqrt(1 - a * a * 0.36f);
                const float x = out * EyeMiddle * cut.eyeApart + u * EyeTexture.x * cut.eyeWidth, y = EyeHeight + cut.eyeLow + v * EyeTexture.y * cut.eyeHeight;
                // 2.6 mm below the skin: behind the lids' front edges, yet in front of their inner
                // ones.
                Vertex vertex(shape.OnFront(x, y, -0.0026f), Bones::Atama);
                // All normals point straight ahead, so the eyes are lit evenly in spite of their
                // curve.
                vertex.normal = {0, 0, 1};
                vertex.place = {0.5f - u, 0.5f + v};  // the texture's x goes to the viewer's right, which is at -x
                vertex.color.a = 0;
                solid.Add(vertex);
            }
        for (int row = 0; row < steps; ++row)
            for (int column = 0; column < steps; ++column) {
                // x isn't mirrored between the eyes, unlike in OfEye, so both use the same winding
                // and neither texture is flipped.
                const int a = first + row * (steps + 1) + column;
                solid.Quad(a, a + 1, a + steps + 2, a + steps + 1, side ? 0 : 1);
            }
    }
    return solid;
}

// Built at the first call and kept, so references to it stay valid. New entries must not shift the
// others, because they are found by number. Each entry moves either the mouth or the eyes and
// brows and leaves the rest at its defaults, so one of each kind can be combined.
const std::vector<FaceMove>& FaceMoves() {
    static const std::vector<FaceMove> moves = [] {
        std::vector<FaceMove> all;
        const auto mouth = [&](const char* name, MouthMove move) {
            Expression expression;
            expression.mouth = move;
            all.push_back({name, expression});
        };
        const auto eyes = [&](const char* name, EyeMove left, EyeMove right) { all.push_back({name, {{left, right}, {}}}); };
        const auto both = [&](const char* name, EyeMove move) { eyes(name, move, move); };
        mouth("mouth_a", {.width = 1.18f, .open = 0.0140f, .corners = 0.0008f, .top = 0.0018f});
        mouth("mouth_i", {.width = 1.36f, .open = 0.0050f, .corners = 0.0012f, .top = 0.0006f, .squareness = 0.6f});
        mouth("mouth_u", {.width = 0.56f, .open = 0.0054f, .top = 0.0014f});
        mouth("mouth_e", {.width = 1.22f, .open = 0.0090f, .corners = 0.0008f, .top = 0.0010f, .squareness = 0.5f});
        mouth("mouth_o", {.width = 0.78f, .open = 0.0112f, .top = 0.0022f});
        mouth("mouth_n", {.width = 0.86f, .corners = 0.0004f});
        mouth("mouth_smile", {.width = 1.26f, .corners = 0.0042f});
        mouth("mouth_laugh", {.width = 1.58f, .open = 0.0136f, .corners = 0.0032f, .top = 0.0004f, .squareness = 0.25f});
        mouth("mouth_down", {.width = 0.95f, .corners = -0.0038f});
        mouth("mouth_pout", {.width = 0.55f, .corners = -0.0014f});
        mouth("mouth_teeth", {.width = 1.15f, .open = 0.0040f, .corners = -0.0012f, .top = 0.0012f, .squareness = 1});
        mouth("mouth_wave", {.width = 1.05f, .wave = 0.0009f});
        mouth("mouth_cat", {.width = 1.05f, .corners = 0.0016f, .wave = -0.0011f});
        mouth("mouth_smirk", {.width = 1.12f, .corners = 0.0040f, .skew = 1});
        // `happy` closes to an arch: the middle is at 6.2 * 1.3 - 3 = 5.1 mm above the eye's
        // middle and the corners 3 mm below, whereas `shut` hangs down in the middle.
        const EyeMove shut{.close = 1}, open{}, happy{.close = 1, .bow = 0.0062f, .line = -0.0030f};
        // The left eye comes first in the arguments, so the eye that shuts here is the right one.
        eyes("eye_shut_r", open, shut);
        eyes("eye_shut_l", shut, open);
        eyes("eye_happy_r", open, happy);
        eyes("eye_happy_l", happy, open);
        both("eye_wide", {.upper = 0.14f, .lower = -0.06f});
        both("eye_half", {.upper = -0.66f});
        both("eye_squint", {.lower = 0.62f});
        both("eye_angry", {.upper = -0.24f, .tilt = -1.7f});
        both("eye_sad", {.upper = -0.22f, .tilt = 1.6f});
        both("eye_narrow", {.upper = -0.42f, .lower = 0.36f});
        both("brow_up", {.browUp = 0.0045f});
        both("brow_down", {.browUp = -0.0040f});
        both("brow_angry", {.browUp = -0.0022f, .browTilt = 0.0062f, .browBend = -0.001f});
        both("brow_sad", {.browUp = 0.0002f, .browTilt = -0.0060f, .browBend = -0.002f});
        eyes("brow_up_r", open, {.browUp = 0.0050f});
        eyes("brow_up_l", {.browUp = 0.0050f}, open);
        both("brow_arch", {.browUp = 0.0010f, .browBend = 0.0022f});
        both("eye_pain", {.close = 1, .bow = -0.0005f, .line = -0.0035f, .browUp = -0.0028f, .browTilt = 0.0020f});
        return all;
    }();
    return moves;
}

}  // namespace Figures
