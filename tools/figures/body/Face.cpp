#include "tools/figures/body/Face.h"

#include <map>
#include <stdexcept>

#include "tools/figures/form/Skeleton.h"

namespace tools::figures {

namespace {

constexpr float EyeMiddle = 0.0405f, NoseHeight = 0.0530f;

float EyeHeight(const FaceCut& cut) { return 0.0800f + cut.grown * 0.0062f; }
float MouthHeight(const FaceCut& cut) { return 0.0305f - cut.grown * 0.0012f; }

float Power(float value, float exponent) { return std::copysign(std::pow(std::abs(value), exponent), value); }

}  // namespace

MouthMove RestingMouth(std::string_view name) {
    static const std::map<std::string_view, MouthMove> mouths{
        {"soft", {.width = 1.05f, .corners = 0.0018f}},
        {"calm", {.width = 0.90f, .corners = 0.0002f}},
        {"smile", {.width = 1.25f, .corners = 0.0036f}},
        {"beam", {.width = 1.45f, .corners = 0.0054f}},
        {"grin", {.width = 1.25f, .open = 0.0072f, .corners = 0.0034f, .squareness = 0.15f}},
        {"cat", {.width = 1.12f, .corners = 0.0020f, .wave = -0.0015f}},
        {"smirk", {.width = 1.20f, .corners = 0.0048f, .skew = 1}},
        {"pout", {.width = 0.62f, .corners = -0.0032f}},
        {"stern", {.width = 1.10f, .corners = -0.0018f}},
        {"shy", {.width = 0.66f, .corners = 0.0008f}},
        {"parted", {.width = 0.62f, .open = 0.0042f, .top = 0.0010f}}};
    const auto found = mouths.find(name);
    if (found == mouths.end()) throw std::runtime_error("there is no resting mouth \"" + std::string(name) + "\"");
    return found->second;
}

HeadShape::HeadShape(const FaceCut& cut) {
    const float r = (cut.round - 0.5f) * (cut.round < 0.5f ? 0.75f : 1), j = cut.jaw;
    width_ = {{0, 0.0045f + j * 0.0028f}, {0.0035f, 0.0180f + r * 0.0076f + j * 0.0058f}, {0.012f, 0.0350f + r * 0.0160f + j * 0.0078f},
              {0.024f, 0.0540f + r * 0.0205f + j * 0.0070f}, {0.042f, 0.0712f + r * 0.0178f + j * 0.0036f}, {0.064f, 0.0815f + r * 0.0110f},
              {0.090f, 0.0845f + r * 0.0034f}, {0.118f, 0.0868f}, {0.145f, 0.0872f}, {0.170f, 0.0835f},
              {0.192f, 0.0740f}, {0.210f, 0.0590f}, {0.223f, 0.0400f}, {0.230f, 0.0190f}, {0.232f, 0.001f}};
    front_ = {{0, 0.0515f}, {0.005f, 0.0615f}, {0.013f, 0.0662f}, {0.022f, 0.0672f}, {0.032f, 0.0700f}, {0.045f, 0.0726f}, {0.060f, 0.0734f},
              {0.078f, 0.0722f}, {0.095f, 0.0738f}, {0.125f, 0.0785f}, {0.155f, 0.0770f}, {0.180f, 0.0695f}, {0.203f, 0.0550f}, {0.220f, 0.0380f},
              {0.230f, 0.0200f}, {0.232f, 0.007f}};
    back_ = {{0, 0.042f},       {0.003f, 0.029f},  {0.008f, 0.013f},  {0.015f, -0.001f}, {0.025f, -0.013f}, {0.037f, -0.022f},
             {0.050f, -0.034f}, {0.066f, -0.058f}, {0.090f, -0.083f}, {0.120f, -0.098f}, {0.150f, -0.100f}, {0.178f, -0.090f},
             {0.202f, -0.068f}, {0.220f, -0.040f}, {0.230f, -0.014f}, {0.232f, 0.005f}};
    widest_ = {{0, 0.045f}, {0.004f, 0.029f}, {0.012f, 0.016f}, {0.024f, 0.0085f}, {0.040f, 0.006f}};  // toward the chin, it lies further in front
    nose_ = cut.nose;
}

Vector3 HeadShape::Plain(float angle, float height) const {
    const float s = std::sin(angle), c = std::cos(angle);
    const float middle = widest_(height), depth = c > 0 ? front_(height) - middle : middle - back_(height);
    const float flat = SmoothStep(0.030f, 0.055f, height) * SmoothStep(0.125f, 0.095f, height);  // else eyes would slant when seen from above
    return {width_(height) * Power(s, 0.92f), Chin + height, middle + depth * Power(c, c > 0 ? 0.9f - 0.34f * flat : 1)};
}

Vector3 HeadShape::At(float angle, float height) const {
    Vector3 at = Plain(angle, height);
    if (std::abs(angle) < 1.2f && height < 0.1f) {
        const auto near = [&](float y, float w, float h) {
            const float a = at.x / w, b = (height - y) / h;
            return std::exp(-0.5f * (a * a + b * b));
        };
        at.z += nose_ * (0.0066f * near(NoseHeight, 0.0044f, 0.0052f) + 0.0022f * near(0.066f, 0.0052f, 0.011f)) + 0.0022f * near(0.030f, 0.012f, 0.006f);
    }
    return at;
}

float HeadShape::AngleOf(float x, float height) const {
    return std::asin(std::clamp(Power(x / width_(height), 1 / 0.92f), -1.0f, 1.0f));
}

Vector3 HeadShape::Normal(float angle, float height) const {
    constexpr float step = 0.004f;
    const Vector3 around = Plain(angle + 0.03f, height) - Plain(angle - 0.03f, height);
    const Vector3 up = Plain(angle, std::min(height + step, Top)) - Plain(angle, std::max(height - step, 0.0f));
    return Maths::Normalize(Maths::Cross(around, up) * 1e4f);
}

Vector3 HeadShape::OnFront(float x, float height, float lift) const {
    const float angle = AngleOf(x, height);
    return At(angle, height) + Normal(angle, height) * lift;
}

Vector3 HeadShape::Toward(Vector3 way, float lift) const {
    way = Maths::Normalize(way);
    float low = 0, high = 0.2f;
    for (int step = 0; step < 18; ++step) {
        const float middle = (low + high) / 2;
        const Vector3 p = Middle + way * middle;
        const float height = p.y - Chin;
        bool inside = height > 0 && height < Top;
        if (inside) {
            const float middle = widest_(height), x = p.x / width_(height), z = (p.z - middle) / ((p.z > middle ? front_(height) : back_(height)) - middle);
            inside = x * x + z * z < 1;
        }
        inside ? low = middle : high = middle;
    }
    return Middle + way * (low + lift);
}

namespace {

// The edges of an eye's opening, in metres from its middle. `s` goes from the inner corner (-1) to the outer one (1).
class Lids {
public:
    Lids(const FaceCut& cut, const EyeMove& move) : cut_(cut), move_(move) {}

    Vector2 Upper(float s) const {
        const float high = 0.0208f * cut_.eyeHeight, arch = high * (1 + move_.upper) * Round(s - (0.14f * cut_.eyeTilt - 0.10f) * (1 - s * s), 2.2f);
        const float lid = high * (1.32f - 0.80f * cut_.lid) * (1 + 2 * std::max(0.0f, move_.upper)) + 0.0040f * cut_.eyeTilt * cut_.lid * s;
        const float open = arch / std::pow(1 + std::pow(arch / lid, 6.0f), 1 / 6.0f);  // the lower one of both, with a soft corner
        return At(s, open + move_.tilt * -0.0045f * s);
    }
    Vector2 Lower(float s) const {
        return At(s, -0.0166f * cut_.eyeHeight * (1 - move_.lower) * (1 - 0.36f * cut_.under) * Round(s + (0.20f * cut_.eyeTilt - 0.05f) * (1 - s * s), 2.5f));
    }
    Vector2 AwayFromEye(float s) const {  // a vector of length 1 that leaves the upper lid upward, at the corners sideways
        const Vector2 along = Upper(std::min(s + 0.05f, 1.0f)) - Upper(std::max(s - 0.05f, -1.0f));
        return Vector2(-along.y, along.x) / Maths::Length(along);
    }

private:
    // An arch, steep at the inner corner and pointed at the outer one.
    static float Round(float s, float power) {
        return std::pow(std::max(0.0f, 1 - std::pow(std::min(std::abs(s), 1.0f), power)), s < 0 ? 0.48f : 0.48f + 0.22f * s * s);
    }
    Vector2 At(float s, float open) const {
        // Heavy lids close to flat arcs, round eyes to high ones, and slanting eyes keep some of their slant.
        const float arc = move_.bow > 0 ? 0.45f + 0.95f * cut_.eyeHeight - 0.6f * cut_.lid : 1.3f;
        const float closed = move_.line * cut_.eyeHeight + move_.bow * (1 - s * s) * arc;
        const float tilt = cut_.eyeTilt * 0.0056f * (1 - 0.3f * move_.close) * s;
        return {s * 0.0234f * cut_.eyeWidth * (1 - 0.04f * move_.close), open + (closed - open) * move_.close + tilt};
    }
    const FaceCut& cut_;
    const EyeMove& move_;
};

class Mouth {
public:
    Mouth(const FaceCut& cut, const std::optional<MouthMove>& move) : cut_(cut), move_(move.value_or(cut.rest)) {}
    Vector2 Upper(float s) const { return At(s, move_.top * Bow(s, 2)); }
    Vector2 Lower(float s) const { return At(s, -move_.open * Bow(s, 2 + 2.5f * move_.squareness)); }
    float Open() const { return move_.open + move_.top; }

private:
    static float Bow(float s, float power) { return std::pow(std::max(0.0f, 1 - std::pow(std::min(std::abs(s), 1.0f), power)), 0.62f); }
    Vector2 At(float s, float open) const {
        const float side = move_.skew == 0 ? 1 : Maths::Clamp01(0.5f + 0.8f * s * move_.skew);
        const float own = Maths::Lerp(cut_.mouth, 1.0f, 0.5f * Maths::Clamp01(Open() / 0.010f));  // small mouths open wide, too
        const float wave = move_.wave < 0 ? 2 * std::abs(std::sin(s * Maths::Pi)) - 1 : std::cos(s * 3 * Maths::Pi);
        const float line = (move_.corners * side * own + 0.0010f) * s * s - 0.0004f * (1 - s * s) + move_.wave * wave;
        return {s * 0.0130f * own * move_.width, line + open - move_.drop};
    }
    const FaceCut& cut_;
    const MouthMove move_;
};

class FaceMaker {
public:
    FaceMaker(const FaceCut& cut, const Expression& expression, bool isShape)
        : cut_(cut), shape_(cut), expression_(expression), isShape_(isShape), lids_{{cut, expression.eyes[0]}, {cut, expression.eyes[1]}},
          mouth_(cut, expression.mouth) {}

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
        Marks();
        for (Vertex& vertex : solid_.vertices) Drop(vertex.at), vertex.weights = Bones::Atama;
        return std::move(solid_);
    }

private:
    // `p` is measured from the eye's middle; its x goes outward.
    Vector2 OfEye(int side, Vector2 p) const {
        const float out = side ? 1.0f : -1.0f;
        return {out * (EyeMiddle * cut_.eyeApart + p.x), EyeHeight(cut_) + p.y};
    }
    Vector2 OfMouth(Vector2 p) const { return {p.x, MouthHeight(cut_) + p.y}; }
    static float Across(float t) { return t - 0.5f - 0.5f * std::cos(t * Maths::Pi); }  // from -1 to 1 along the lips, in smaller steps at the corners

    int Put(Vector2 at, float lift, const Color& color, bool isFlat = false) {
        Vertex vertex(shape_.OnFront(at.x, at.y, lift));
        vertex.color = color;
        if (!isFlat && !isShape_) vertex.normal = Shading(shape_.AngleOf(at.x, at.y), at.y);
        vertex.color.a = 0;
        return solid_.Add(vertex);
    }

    // The jaw of an open mouth turns down and back. Without that, the lower lip would stand out like a fish's.
    void Drop(Vector3& at) const {
        const float below = MouthHeight(cut_) - (at.y - HeadShape::Chin),
                    share = SmoothStep(-0.001f, 0.013f, below) * SmoothStep(0.075f, 0.020f, std::abs(at.x)) * SmoothStep(0.0f, 0.04f, at.z);
        at += Vector3(0, -0.20f, -0.42f) * (mouth_.Open() * share);
    }

    // Straight behind a place on the skin, so that the rim of an eye is hidden from the front. From the side, its white seems to go on.
    int PutBehind(Vector2 at) {
        const int own = Put(at, 0, {0.96f, 0.93f, 0.96f});
        solid_.vertices[own].at.z -= 0.0075f;
        return own;
    }

    // Normals come from a simpler shape than the face, to avoid unwanted shadows.
    Vector3 Shading(float angle, float height) const {
        const Vector3 own = shape_.Normal(angle, height), round = Maths::Normalize(shape_.Plain(angle, height) - Vector3(0, HeadShape::Chin + 0.080f, -0.035f));
        const float share = 0.30f * SmoothStep(0.008f, 0.030f, height);  // at the front of the chin, only `round` counts
        const Vector3 front = own * share + round * (1 - share), level{own.x, 0.1f, own.z};
        const float below = SmoothStep(1.2f, 1.7f, std::abs(angle)) * SmoothStep(0.065f, 0.045f, height);  // below the ears the head is lit like the neck
        return Maths::Normalize(front + (level - front) * below);
    }

    // The skin is a grid around the head. Columns count from the front, negative ones to her left; rows from the chin up.
    static constexpr float Angles[] = {0, 3.5f, 6.5f, 9, 11.5f, 16, 21, 26, 31, 36, 41, 45.5f, 50, 56, 63.5f, 72, 83, 97, 114, 134, 156, 180};  // degrees
    static constexpr float RowHeights[] = {0,       0.003f,  0.0075f, 0.013f, 0.018f,  0.0225f, 0.0265f, 0.0305f, 0.0345f, 0.0395f,
                                           0.0440f, 0.0485f, 0.053f,  0.058f, 0.0645f, 0.0690f, 0.0735f, 0.0780f, 0.0825f, 0.0870f,
                                           0.0915f, 0.0960f, 0.104f,  0.117f, 0.132f,  0.150f,  0.170f,  0.190f};
    static constexpr int Half = int(std::size(Angles)) - 1, Columns = Half * 2, Rows = int(std::size(RowHeights));
    struct Block {
        int left, right, bottom, top;
        bool Has(int row, int column) const { return row >= bottom && row < top && column >= left && column < right; }
    };
    static constexpr Block EyeHoles[] = {{-12, -4, 14, 21}, {4, 12, 14, 21}}, MouthHole{-3, 3, 6, 8};
    static int Place(int row, int column) { return row * Columns + (column + Columns) % Columns; }
    static float AngleAt(int column) { return (column <= Half ? Angles[column] : -Angles[Columns - column]) * Maths::ToRadians; }

    // How far the grid moves, so that it fits the openings of eyes and mouth. The farther a vertex is from them, the less it moves.
    std::vector<Vector2> Bent() const {
        std::vector<Vector2> moves(size_t(Rows) * Columns);
        std::vector<bool> isFixed(moves.size());
        const auto fit = [&](const Block& hole, const auto& opening) {
            // The hole's border, from the middle of its right side on.
            const auto& [left, right, bottom, top] = hole;
            std::vector<std::pair<int, int>> border;
            for (int r = (bottom + top) / 2; r < top; ++r) border.emplace_back(r, right);
            for (int c = right; c > left; --c) border.emplace_back(top, c);
            for (int r = top; r > bottom; --r) border.emplace_back(r, left);
            for (int c = left; c < right; ++c) border.emplace_back(bottom, c);
            for (int r = bottom; r < (bottom + top) / 2; ++r) border.emplace_back(r, right);
            for (size_t i = 0; i < border.size(); ++i) {
                const auto& [row, column] = border[i];
                const Vector2 to = opening(float(i) / border.size());
                const int own = Place(row, column);
                moves[own] = {shape_.AngleOf(to.x, to.y) - AngleAt(own % Columns), to.y - RowHeights[row]};
                isFixed[own] = true;
            }
        };
        const auto around = [](float turn, const auto& lids) {
            const float angle = turn * 2 * Maths::Pi, s = std::cos(angle);
            const float spread = Power(s, 0.8f);
            return std::sin(angle) >= 0 ? lids.Upper(spread) : lids.Lower(spread);
        };
        fit(EyeHoles[1], [&](float turn) { return OfEye(1, around(turn, lids_[1])); });
        fit(EyeHoles[0], [&](float turn) { return OfEye(0, around(0.5f - turn + (turn > 0.5f), lids_[0])); });
        fit(MouthHole, [&](float turn) { return OfMouth(around(turn, mouth_)); });
        for (int row = 0; row < Rows; ++row)
            for (int column = 0; column < Columns; ++column)
                if (row < 2 || row > 25 || std::abs(AngleAt(column)) > 80 * Maths::ToRadians) isFixed[Place(row, column)] = true;
        for (int step = 0; step < 60; ++step)
            for (int row = 1; row + 1 < Rows; ++row)
                for (int column = 0; column < Columns; ++column) {
                    const int own = Place(row, column);
                    if (isFixed[own]) continue;
                    moves[own] = (moves[Place(row - 1, column)] + moves[Place(row + 1, column)]) * 0.155f +
                                 (moves[Place(row, column - 1)] + moves[Place(row, column + 1)]) * 0.34f;
                }
        return moves;
    }

    // The skin blushes on the cheeks, and lies in the shadow of her hair on the forehead and beside the cheeks.
    Color SkinAt(float x, float angle, float height) const {
        const auto near = [&](float cx, float cy, float w, float h) {
            const float a = (x - cx) / w, b = (height - cy) / h;
            return std::abs(angle) < 1.5f ? std::exp(-0.5f * (a * a + b * b)) : 0;
        };
        const float blush = cut_.blush * (near(0.051f, CheekHeight, 0.012f, 0.0065f) + near(-0.051f, CheekHeight, 0.012f, 0.0065f));
        const Color skin = Maths::Lerp(cut_.skin, Color(1, 0.62f, 0.60f), std::min(blush * 0.30f, 0.75f));
        constexpr float last = std::tuple_size_v<HairEdge> - 1;
        const float across = std::clamp(x * 100 + last / 2, 0.0f, last - 0.01f),
                    begins = Maths::Lerp(cut_.hairShadow[int(across)], cut_.hairShadow[int(across) + 1], across - int(across));
        const float above = SmoothStep(begins - 0.003f, begins + 0.003f, height),
                    beside = 0.8f * SmoothStep(0.95f, 1.3f, std::abs(angle)) * SmoothStep(0.02f, 0.05f, height);
        return Maths::Lerp(skin, skin * Color(0.94f, 0.76f, 0.77f), std::max(above, beside));
    }

    void Skin() {
        const std::vector<Vector2> moves = Bent();
        for (int row = 0; row < Rows; ++row)
            for (int column = 0; column < Columns; ++column) {
                const Vector2 move = moves[Place(row, column)];
                const float angle = AngleAt(column) + move.x, height = RowHeights[row] + move.y;
                Vertex& vertex = solid_.vertices.emplace_back(shape_.At(angle, height));
                if (isShape_) continue;
                vertex.normal = Shading(angle, height);
                vertex.color = SkinAt(vertex.at.x, angle, height);
                vertex.color.a = 0.6f + 0.4f * SmoothStep(0, 0.03f, height);  // a thinner outline at the chin
                vertex.place = {vertex.at.x / 0.2f + 0.5f, height / HeadShape::Top};
            }
        // For each column, from the front to the back: the row above which hair covers the skull.
        constexpr int bare[] = {27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 26, 26, 25, 24, 19, 15, 15};
        static_assert(std::size(bare) == Half);
        for (int row = 0; row + 1 < Rows; ++row)
            for (int column = 0; column < Columns; ++column) {
                const int fromFront = column >= Half ? column - Columns : column;
                const bool isOpen = EyeHoles[0].Has(row, fromFront) || EyeHoles[1].Has(row, fromFront) || MouthHole.Has(row, fromFront);
                if (!isOpen && row < bare[std::min(column, Columns - 1 - column)])
                    solid_.Quad(Place(row, column), Place(row, column + 1), Place(row + 1, column + 1), Place(row + 1, column));
            }
        std::vector<int> lowest;
        for (int column = 0; column < Columns; ++column) lowest.push_back(Place(0, column));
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
            high.across = (high.at - low.at) / 2, low.across = -high.across;
        }
        Band(lower, upper, isMirrored, material);
    }

    void Lashes(int side) {
        const Lids& lids = lids_[side];
        const bool isMirrored = side == 0;
        const float close = expression_.eyes[side].close, thick = cut_.lash;
        constexpr int steps = 18;
        const Color rim = Maths::Lerp(cut_.skin, Color(0.9f, 0.55f, 0.52f), 0.4f), end = Maths::Lerp(cut_.lashColor, Color(0.62f, 0.28f, 0.28f), 0.45f);
        std::vector<int> inner, edge, outer;
        const auto colorAt = [&](float s) {
            return Maths::Lerp(Maths::Lerp(rim, cut_.lashColor, SmoothStep(-1.0f, -0.85f, s)), end, SmoothStep(0.75f, 1.2f, s));
        };
        for (int i = 0; i <= steps; ++i) {
            const float s = -std::cos(float(i) / steps * Maths::Pi);
            const Vector2 at = lids.Upper(s);
            const float height = (0.0008f + 0.0044f * SmoothStep(-1.05f, 0.45f, s)) * thick * (1 - 0.2f * close);
            inner.push_back(PutBehind(OfEye(side, at + Vector2(0, -0.0004f))));
            edge.push_back(Put(OfEye(side, at + Vector2(0, -0.0005f)), 0.0009f, colorAt(s)));
            outer.push_back(Put(OfEye(side, at + lids.AwayFromEye(std::min(s, 0.72f)) * height), 0.0013f, colorAt(s)));
        }
        Band(inner, edge, isMirrored);
        // They end in a point that curves up.
        const Vector2 corner = lids.Upper(1) - Vector2(0, 0.0005f), above = lids.Upper(1) + lids.AwayFromEye(0.72f) * (0.0052f * thick * (1 - 0.2f * close));
        const Vector2 tip = corner + Vector2(0.0090f, 0.0046f + 0.0018f * cut_.eyeTilt - 0.0062f * close) * thick;
        for (const float t : {0.3f, 0.65f, 1.0f}) {
            const Vector2 bow(0, -0.0012f * std::sin(t * Maths::Pi));
            edge.push_back(Put(OfEye(side, corner + (tip - corner) * t + bow), 0.0010f, colorAt(1 + 0.2f * t)));
            outer.push_back(Put(OfEye(side, above + (tip - above) * t + bow), 0.0013f, colorAt(1 + 0.2f * t)));
        }
        Line(edge, outer, isMirrored);

        // Below the eye: a fine line from its middle to the outer corner.
        const Color soft = Maths::Lerp(cut_.lashColor, Color(0.72f, 0.36f, 0.34f), 0.45f);
        std::vector<int> back, low, high;
        for (int i = 0; i <= steps; ++i) {
            const float s = -std::cos(float(i) / steps * Maths::Pi);
            const Vector2 at = lids.Lower(s);
            const float height = 0.0012f * SmoothStep(0.0f, 0.8f, s) * thick * (1 - close);
            const Color color = Maths::Lerp(rim, soft, SmoothStep(0.1f, 0.5f, s));
            back.push_back(PutBehind(OfEye(side, at)));
            high.push_back(Put(OfEye(side, at + Vector2(0, 0.00015f)), 0.0005f, Maths::Lerp(rim, color, 0.4f)));
            low.push_back(Put(OfEye(side, at + Vector2(height * s * 0.6f, -height)), 0.0006f, color));
        }
        Line(low, high, isMirrored, FaceSkin);
        Band(high, back, isMirrored);

        // Long lashes also show below the outer corner.
        if (thick > 1.2f)
            for (const float s : {0.48f, 0.72f}) {
                const Vector2 at = lids.Lower(s), end = at + Vector2(0.0016f + 0.0022f * s, -0.0030f) * thick;
                const int a = Put(OfEye(side, at + Vector2(-0.0013f, 0)), 0.0007f, soft), b = Put(OfEye(side, at + Vector2(0.0013f, 0.0009f)), 0.0007f, soft);
                const int c = Put(OfEye(side, end), 0.0007f, soft);
                isMirrored ? solid_.Triangle(a, b, c, FaceLines) : solid_.Triangle(a, c, b, FaceLines);
            }

        // The fold above the lid.
        const Color fold = Maths::Lerp(cut_.skin, Color(0.62f, 0.32f, 0.30f), 0.75f);
        std::vector<int> under, over;
        for (int i = 0; i <= 8; ++i) {
            const float t = i / 8.0f, s = -0.45f + t * 1.20f, height = 0.00045f * std::sin(t * Maths::Pi);
            const Vector2 at = lids.Upper(s) + Vector2(0, (0.0078f - 0.0014f * t) * (0.7f + 0.3f * thick) - 0.0022f * close);
            under.push_back(Put(OfEye(side, at - Vector2(0, height)), 0.0005f, fold));
            over.push_back(Put(OfEye(side, at + Vector2(0, height)), 0.0005f, fold));
        }
        Line(under, over, isMirrored, FaceSkin);  // it doesn't show through hair
    }

    void Brow(int side) {
        const EyeMove& move = expression_.eyes[side];
        std::vector<int> under, over;
        constexpr int steps = 12;
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps, s = t * 2 - 1;
            const float arch = (0.0048f * cut_.browArch + move.browBend) * (1 - s * s);
            const Vector2 at{0.0015f + s * 0.0185f * cut_.browWide,
                             0.0335f + cut_.browUp * 0.003f + arch + (cut_.browTilt * 0.003f + move.browTilt) * s + move.browUp - 0.0015f * t};
            const float height = 0.0019f * cut_.brow * SmoothStep(-0.06f, 0.18f, t) * (1 - 0.85f * t * t);  // blunt inside, pointed outside
            under.push_back(Put(OfEye(side, at - Vector2(0, height)), 0.0010f, cut_.browColor));
            over.push_back(Put(OfEye(side, at + Vector2(0, height)), 0.0010f, cut_.browColor));
        }
        Line(under, over, side == 0);
    }

    void Lips() {
        const Color line{0.42f, 0.14f, 0.16f}, red{0.86f, 0.34f, 0.40f}, white{1, 0.98f, 0.97f};
        const float open = Maths::Clamp01(mouth_.Open() / 0.004f);
        constexpr int steps = 14;
        std::vector<int> under, over, back, top;
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps, s = Across(t);
            const Vector2 at = mouth_.Upper(s);
            const float height = 0.00115f * (0.25f + 0.75f * std::sqrt(std::sin(t * 3.14f))) * (1 - 0.35f * open);
            back.push_back(Put(OfMouth(at), -0.0068f, line));
            under.push_back(Put(OfMouth(at - Vector2(0, height * (1 - open))), 0.0006f, line));
            over.push_back(Put(OfMouth(at + Vector2(0, height)), 0.0006f, line));
            if (cut_.lips > 0)
                top.push_back(Put(OfMouth(at + Vector2(0, height + 0.0016f * std::sin(t * Maths::Pi) * (1 - 0.45f * std::exp(-30 * s * s)))), 0.0005f,
                                  Maths::Lerp(cut_.skin, red, cut_.lips)));
        }
        Band(back, under, false);
        Line(under, over, false, FaceSkin);
        if (cut_.lips > 0) Band(over, top, false);
        const Color soft = Maths::Lerp(Maths::Lerp(cut_.skin, Color(0.80f, 0.38f, 0.36f), 0.85f), red, cut_.lips);
        std::vector<int> low, high, deep;
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps, s = Across(t);
            const Vector2 at = mouth_.Lower(s);
            const float height = (0.0010f * open + (cut_.lips > 0 ? 0.0026f : 0)) * std::sqrt(std::sin(t * 3.14f));
            deep.push_back(Put(OfMouth(at), -0.0068f, soft));
            high.push_back(Put(OfMouth(at + Vector2(0, 0.0011f * open * std::sin(t * Maths::Pi))), 0.0006f, soft));
            low.push_back(Put(OfMouth(at - Vector2(0, height)), 0.0005f, Maths::Lerp(cut_.skin, soft, std::max(cut_.lips, 0.1f))));
        }
        Band(low, high, false);
        Band(high, deep, false);
        // A small shadow below the lower lip.
        const Color shade = Maths::Lerp(cut_.skin, Color(0.88f, 0.58f, 0.55f), 0.6f);
        const float below = mouth_.Lower(0).y - 0.0050f;
        Patch({{-0.0030f, below}, {0, below - 0.00045f}, {0.0030f, below}, {0, below + 0.0001f}}, 0.0004f, shade, true);
        if (cut_.fang) {
            const Vector2 at = mouth_.Upper(0.5f) - Vector2(0, 0.0004f);
            const float edge = 0.0007f - 0.0010f * open;  // a closed mouth's fang needs an outline
            Patch({at - Vector2(0.0014f + edge, 0), at - Vector2(0, 0.0033f + edge), at + Vector2(0.0016f + edge, 0.0003f)}, 0.0008f, line, true);
            Patch({at - Vector2(0.0014f, 0), at - Vector2(0, 0.0033f), at + Vector2(0.0016f, 0.0003f)}, 0.0011f, white, true, FaceLines);
        }
    }

    // A flat piece of colour on the skin: a convex outline, counterclockwise, from the middle of the face and above the chin or the mouth.
    void Patch(const std::vector<Vector2>& outline, float lift, const Color& color, bool isOfMouth = false, int material = FaceSkin) {
        std::vector<int> corners;
        for (const Vector2 at : outline) corners.push_back(Put(isOfMouth ? OfMouth(at) : at, lift, color));
        for (size_t i = 1; i + 1 < corners.size(); ++i) solid_.Triangle(corners[0], corners[i], corners[i + 1], material);
    }
    void Dot(Vector2 at, float radius, const Color& color) {
        std::vector<Vector2> outline;
        for (int i = 0; i < 6; ++i) outline.push_back(at + Vector2(std::cos(i * Maths::Pi / 3), std::sin(i * Maths::Pi / 3)) * radius);
        Patch(outline, 0.0006f, color);
    }

    void Marks() {
        const Color brown = cut_.skin * Color(0.42f, 0.27f, 0.24f), freckle = cut_.skin * Color(0.84f, 0.62f, 0.52f);
        if (cut_.mole != Vector2()) Dot(cut_.mole * 0.001f, 0.0013f, brown);
        if (cut_.freckles)
            for (float side : {-1.0f, 1.0f})
                for (const Vector2 at :
                     {Vector2(0.026f, 0.0545f), Vector2(0.0335f, 0.0510f), Vector2(0.0415f, 0.0545f), Vector2(0.0300f, 0.0475f), Vector2(0.0395f, 0.0475f)})
                    Dot({at.x * side, at.y}, 0.0012f, freckle);
        if (cut_.plaster) {
            const Vector2 middle{0.048f, 0.0465f}, along{0.0115f, 0.0045f}, up{-0.0017f, 0.0044f};
            constexpr float edges[] = {-1, -0.36f, 0.36f, 1};
            for (int i = 0; i < 3; ++i) {
                const Vector2 from = middle + along * edges[i], to = middle + along * edges[i + 1];
                Patch({from - up, to - up, to + up, from + up}, 0.0010f, i == 1 ? Color(1, 0.95f, 0.88f) : Color(0.97f, 0.74f, 0.55f), false, FaceLines);
            }
        }
    }

    // Behind the lips: a dark surface, the tongue and the upper teeth.
    void Inside() {
        const Color dark{0.42f, 0.12f, 0.16f}, tongue{0.93f, 0.50f, 0.50f}, white{1, 0.98f, 0.97f};
        constexpr int steps = 14;
        std::vector<int> top, bottom, toothTop, toothBottom, tongueTop, tongueBottom;
        const float open = mouth_.Open(), teeth = std::min(0.0032f, open * 0.28f);
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps, s = Across(t), in = s * 0.97f;
            const Vector2 upper = mouth_.Upper(in), lower = mouth_.Lower(in);
            top.push_back(Put(OfMouth(upper + Vector2(0, 0.0006f)), -0.0070f, dark));
            bottom.push_back(Put(OfMouth(lower - Vector2(0, 0.0006f)), -0.0070f, dark));
            const float room = upper.y - lower.y;
            // The teeth don't reach the corners of the mouth, nor the upper lip: else they would look like fangs from a distance.
            const Vector2 tooth = mouth_.Upper(in * 0.74f) - Vector2(0, std::min(0.0012f, open * 0.1f));
            toothTop.push_back(Put(OfMouth(tooth), -0.0030f, white));
            toothBottom.push_back(Put(OfMouth(tooth - Vector2(0, teeth * std::sqrt(std::max(0.0f, 1 - in * in)))), -0.0030f, white));
            const float hump = std::min(open * 0.42f, room * 0.8f) * std::sqrt(std::max(0.0f, 1 - in * in * 1.15f));
            tongueBottom.push_back(Put(OfMouth(lower * Vector2(0.85f, 1) - Vector2(0, 0.0003f)), -0.0034f, tongue));
            tongueTop.push_back(Put(OfMouth(lower * Vector2(0.85f, 1) + Vector2(0, hump)), -0.0034f, tongue));
        }
        Band(bottom, top, false);
        Band(toothBottom, toothTop, false, FaceLines);  // white on all skins
        Band(tongueBottom, tongueTop, false);
    }

    void Nose() {
        const Color shade = Maths::Lerp(cut_.skin, Color(0.80f, 0.45f, 0.42f), 0.6f);
        const float y = NoseHeight - 0.0058f, wide = 0.0018f * cut_.nose;
        Patch({{-wide, y}, {0.0002f, y - 0.0010f}, {wide + 0.0004f, y}, {0.0002f, y + 0.0004f}}, 0.0011f, shade);
    }

    void Ear(int side) {
        const float out = side ? 1.0f : -1.0f;
        constexpr int around = 12, rings = 4;
        const Color inner = Maths::Lerp(cut_.skin, Color(0.90f, 0.52f, 0.48f), 0.7f);
        std::vector<int> last;
        constexpr float widths[rings] = {0.55f, 1, 0.84f, 0.56f}, lifts[rings] = {-0.008f, 0.004f, 0.0090f, 0.0022f};
        const Vector3 middle = shape_.At(out * 96 * Maths::ToRadians, 0.076f) - Vector3(out * 0.003f, 0, 0.005f);
        const Quaternion turn = Maths::AngleAxis(out * 22, {0, 1, 0});
        for (int ring = 0; ring < rings; ++ring) {
            std::vector<int> next;
            for (int i = 0; i < around; ++i) {
                const float angle = 2 * Maths::Pi * i / around, c = std::cos(angle), d = std::sin(angle);
                const float wide = (0.0125f + 0.0035f * d) * widths[ring] * cut_.ears;
                Vertex vertex(middle + turn * Vector3(out * lifts[ring], d * 0.0225f * widths[ring] * cut_.ears + 0.002f, -c * wide - 0.004f));
                vertex.color = ring == 3 ? Maths::Lerp(cut_.skin, inner, SmoothStep(-0.9f, 0.4f, d)) : cut_.skin;  // darkest below the upper edge
                vertex.color.a = ring == 3 ? 0 : 0.8f;
                next.push_back(solid_.Add(vertex));
            }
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

Solid MakeEyes(const FaceCut& cut) {
    const HeadShape shape(cut);
    Solid solid;
    constexpr int steps = 5;
    for (int side = 1; side >= 0; --side) {
        const float out = side ? 1.0f : -1.0f;
        solid.AddRows(steps + 1, steps + 1, false, side ? 0 : 1, [&](int row, int column) {
            // Round and a little larger than the opening: eyes also show through hair, where corners would be seen.
            const float a = 2.0f * column / steps - 1, b = 2.0f * row / steps - 1;
            const float u = 0.5f * a * std::sqrt(1 - b * b * 0.36f), v = 0.47f * b * std::sqrt(1 - a * a * 0.36f);
            const float x = out * (EyeMiddle * cut.eyeApart - 0.0010f) + u * EyeTexture.x * cut.eyeWidth, y = EyeHeight(cut) + v * EyeTexture.y * cut.eyeHeight;
            const float hollow = (1 - a * a) * (1 - b * b);  // from the side, a hollow iris seems to turn toward the viewer
            Vertex vertex(shape.OnFront(x, y, -0.0024f - 0.0032f * hollow), Bones::Atama);
            vertex.normal = {0, 0, 1};
            vertex.place = {0.5f - u, 0.5f + v};  // the texture's x goes to the viewer's right, which is at -x
            vertex.color.a = 0;
            return vertex;
        });
    }
    return solid;
}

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
        mouth("mouth_a", {.width = 1.44f, .open = 0.0168f, .corners = 0.0034f, .top = 0.0010f});
        mouth("mouth_i", {.width = 1.46f, .open = 0.0060f, .corners = 0.0036f, .top = 0.0006f, .squareness = 0.6f});
        mouth("mouth_u", {.width = 0.66f, .open = 0.0064f, .top = 0.0014f});
        mouth("mouth_e", {.width = 1.40f, .open = 0.0104f, .corners = 0.0034f, .top = 0.0006f, .squareness = 0.4f});
        mouth("mouth_o", {.width = 0.90f, .open = 0.0132f, .corners = 0.0008f, .top = 0.0024f});
        mouth("mouth_n", {.width = 0.86f, .corners = 0.0004f});
        mouth("mouth_smile", {.width = 1.42f, .corners = 0.0058f});
        mouth("mouth_laugh", {.width = 1.66f, .open = 0.0176f, .corners = 0.0036f, .top = 0.0004f, .squareness = 0.2f});
        mouth("mouth_down", {.width = 1.22f, .corners = -0.0072f});
        mouth("mouth_pout", {.width = 0.50f, .corners = -0.0032f});
        mouth("mouth_teeth", {.width = 1.15f, .open = 0.0040f, .corners = -0.0012f, .top = 0.0012f, .squareness = 1});
        mouth("mouth_wave", {.width = 1.15f, .wave = 0.0012f});
        mouth("mouth_cat", {.width = 1.15f, .corners = 0.0022f, .wave = -0.0018f});
        mouth("mouth_smirk", {.width = 1.25f, .corners = 0.0058f, .skew = 1});
        const EyeMove shut{.close = 1}, open{}, happy{.close = 1, .bow = 0.0062f, .line = -0.0030f};
        eyes("eye_shut_r", open, shut);
        eyes("eye_shut_l", shut, open);
        eyes("eye_happy_r", open, happy);
        eyes("eye_happy_l", happy, open);
        both("eye_wide", {.upper = 0.18f, .lower = -0.08f});
        both("eye_half", {.upper = -0.66f});
        both("eye_squint", {.lower = 0.62f});
        both("eye_angry", {.upper = -0.28f, .tilt = -2.1f});
        both("eye_sad", {.upper = -0.26f, .tilt = 2.0f});
        both("eye_narrow", {.upper = -0.42f, .lower = 0.36f});
        both("brow_up", {.browUp = 0.0070f});
        both("brow_down", {.browUp = -0.0055f});
        both("brow_angry", {.browUp = -0.0046f, .browTilt = 0.0108f, .browBend = -0.001f});
        both("brow_sad", {.browUp = -0.0004f, .browTilt = -0.0104f, .browBend = -0.002f});
        eyes("brow_up_r", open, {.browUp = 0.0050f});
        eyes("brow_up_l", {.browUp = 0.0050f}, open);
        both("brow_arch", {.browUp = 0.0010f, .browBend = 0.0022f});
        both("eye_pain", {.close = 1, .bow = -0.0005f, .line = -0.0035f, .browUp = -0.0028f, .browTilt = 0.0020f});
        return all;
    }();
    return moves;
}

}  // namespace tools::figures
