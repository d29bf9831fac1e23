#include "tools/figures/body/FaceMaker.h"
#include "tools/figures/form/Skeleton.h"

namespace tools::figures {

namespace {

// The skin is a grid around the head. Columns count from the front, negative ones to her left; rows from the chin up.
constexpr float Angles[] = {0, 3.5f, 6.5f, 9, 11.5f, 16, 21, 26, 31, 36, 41, 45.5f, 50, 56, 63.5f, 72, 83, 97, 116, 146, 180};  // degrees
constexpr float RowHeights[] = {0,       0.003f,  0.0075f, 0.013f, 0.018f,  0.0225f, 0.0265f, 0.0305f, 0.0345f, 0.0395f,
                                0.0440f, 0.0485f, 0.053f,  0.058f, 0.0645f, 0.0690f, 0.0735f, 0.0780f, 0.0825f, 0.0870f,
                                0.0915f, 0.0960f, 0.104f,  0.117f, 0.132f,  0.150f,  0.170f,  0.190f};
constexpr int Half = int(std::size(Angles)) - 1, Columns = Half * 2, Rows = int(std::size(RowHeights));
struct Block {
    int left, right, bottom, top;
    bool Has(int row, int column) const { return row >= bottom && row < top && column >= left && column < right; }
};
constexpr Block EyeHoles[] = {{-12, -4, 14, 21}, {4, 12, 14, 21}}, MouthHole{-3, 3, 6, 8};
int CornerAt(int row, int column) { return row * Columns + (column + Columns) % Columns; }
float AngleAt(int column) { return (column <= Half ? Angles[column] : -Angles[Columns - column]) * Maths::ToRadians; }

// How far each corner of the grid moves. Those of the holes fit the openings of eyes and mouth; the farther others are from them, the less
// they move.
struct Moves {
    std::vector<Vector2> offsets = std::vector<Vector2>(size_t(Rows) * Columns);  // x: angle, y: height
    std::vector<bool> isFixed = std::vector<bool>(offsets.size());
};

// Moves the border of a hole. opening: the place at each share of the way around the opening
void Fit(Moves& moves, const HeadShape& head, const Block& hole, const std::function<Vector2(float turn)>& opening) {
    const auto& [left, right, bottom, top] = hole;
    std::vector<std::pair<int, int>> border;  // from the middle of its right side on
    for (int r = (bottom + top) / 2; r < top; ++r) border.emplace_back(r, right);
    for (int c = right; c > left; --c) border.emplace_back(top, c);
    for (int r = top; r > bottom; --r) border.emplace_back(r, left);
    for (int c = left; c < right; ++c) border.emplace_back(bottom, c);
    for (int r = bottom; r < (bottom + top) / 2; ++r) border.emplace_back(r, right);
    for (size_t i = 0; i < border.size(); ++i) {
        const auto& [row, column] = border[i];
        const Vector2 to = opening(float(i) / border.size());
        const int own = CornerAt(row, column);
        moves.offsets[own] = {head.AngleOf(to.x, to.y) - AngleAt(own % Columns), to.y - RowHeights[row]};
        moves.isFixed[own] = true;
    }
}

// An open mouth presses the skin between it and the chin together evenly, or the skin would fold over the lip. Wide mouths move all of it aside,
// too, and least at the chin: straight lines from the corners of the mouth to the chin would cross the lip.
void PressTogether(Moves& moves, const Block& mouth) {
    constexpr int chin = 1;  // the highest row that doesn't move
    for (int column = mouth.left; column <= mouth.right; ++column)
        for (int row = chin + 1; row < mouth.bottom; ++row) {
            const float up = (RowHeights[row] - RowHeights[chin]) / (RowHeights[mouth.bottom] - RowHeights[chin]);
            const Vector2 lip = moves.offsets[CornerAt(mouth.bottom, column)];
            moves.offsets[CornerAt(row, column)] = {lip.x * (1 - std::pow(1 - up, 3.0f)), lip.y * up};
            moves.isFixed[CornerAt(row, column)] = true;
        }
}

// The columns beside a wide mouth give way to it.
void KeepOrder(Moves& moves) {
    constexpr float narrowest = 0.3f;  // of their usual distance
    for (int row = 0; row < Rows; ++row)
        for (const int side : {-1, 1})
            for (int fromFront = 1; fromFront < Half; ++fromFront) {
                const int column = side * fromFront, own = CornerAt(row, column), inner = CornerAt(row, column - side);
                if (moves.isFixed[own]) continue;
                const float most = (1 - narrowest) * (Angles[fromFront] - Angles[fromFront - 1]) * Maths::ToRadians;  // nearer than at rest
                moves.offsets[own].x = side * std::max(side * moves.offsets[own].x, side * moves.offsets[inner].x - most);
            }
}

// The place on the edge of an eye or a mouth, at a share of the way around it.
template <class Opening>
Vector2 Around(const Opening& opening, float turn) {
    const float angle = turn * 2 * Maths::Pi, s = std::cos(angle), spread = std::copysign(std::pow(std::abs(s), 0.8f), s);
    return std::sin(angle) >= 0 ? opening.Upper(spread) : opening.Lower(spread);
}

// Lets the other corners go nearly as far as those around them, mostly as those beside them.
void MoveOthers(Moves& moves) {
    std::vector<Vector2>& all = moves.offsets;
    for (int step = 0; step < 60; ++step)
        for (int row = 1; row + 1 < Rows; ++row)
            for (int column = 0; column < Columns; ++column)
                if (const int own = CornerAt(row, column); !moves.isFixed[own])
                    all[own] = (all[CornerAt(row - 1, column)] + all[CornerAt(row + 1, column)]) * 0.155f +
                               (all[CornerAt(row, column - 1)] + all[CornerAt(row, column + 1)]) * 0.34f;
}

std::vector<Vector2> Bent(const FaceMaker& face) {
    Moves moves;
    Fit(moves, face.head, EyeHoles[1], [&](float turn) { return OfEye(face.cut, 1, Around(face.eyes[1], turn)); });
    // The left eye mirrors the right one, so the way around it runs backwards from its inner corner.
    Fit(moves, face.head, EyeHoles[0], [&](float turn) { return OfEye(face.cut, 0, Around(face.eyes[0], 0.5f - turn + (turn > 0.5f))); });
    Fit(moves, face.head, MouthHole, [&](float turn) { return OfMouth(face.cut, Around(face.mouth, turn)); });
    PressTogether(moves, MouthHole);
    for (int row = 0; row < Rows; ++row)  // chin, top, sides and back stay as they are
        for (int column = 0; column < Columns; ++column)
            if (row < 2 || row > 25 || std::abs(AngleAt(column)) > 80 * Maths::ToRadians) moves.isFixed[CornerAt(row, column)] = true;
    MoveOthers(moves);
    KeepOrder(moves);
    return moves.offsets;
}

// How much the skin is in the shadow of her hair, on the forehead and beside the cheeks.
float HairShadowAt(const FaceCut& cut, float x, float angle, float height) {
    constexpr float last = std::tuple_size_v<HairEdge> - 1;
    const float across = std::clamp(x * 100 + last / 2, 0.0f, last - 0.01f);  // an index of cut.hairShadow
    const float begins = Maths::Lerp(cut.hairShadow[int(across)], cut.hairShadow[int(across) + 1], across - int(across));
    const float above = SmoothStep(begins - 0.012f, begins + 0.012f, height);
    const float beside = 0.8f * SmoothStep(0.95f, 1.3f, std::abs(angle)) * SmoothStep(0.02f, 0.05f, height);
    return std::max(above, beside);
}

// The skin's colour, with the blush on the cheeks. shadow: see HairShadowAt()
Color SkinAt(const FaceCut& cut, float x, float angle, float height, float shadow) {
    const auto near = [&](float cx, float cy, float w, float h) {
        const float a = (x - cx) / w, b = (height - cy) / h;
        return std::abs(angle) < 1.5f ? std::exp(-0.5f * (a * a + b * b)) : 0;
    };
    const float blush = cut.blush * (near(0.051f, CheekHeight, 0.012f, 0.0065f) + near(-0.051f, CheekHeight, 0.012f, 0.0065f));
    const Color skin = Maths::Lerp(cut.skin, Color(1, 0.62f, 0.60f), std::min(blush * 0.30f, 0.75f));
    const Color shade = Maths::Lerp(Color(0.93f, 0.77f, 0.76f), Color(0.85f, 0.77f, 0.74f), cut.tan);  // a pink one would be a stain on dark skin
    return Maths::Lerp(skin, skin * shade, shadow);
}

void AddSkin(FaceMaker& face) {
    const std::vector<Vector2> moves = Bent(face);
    // Closing lids pull down the skin above them, with its colours. So the hair's shadow is painted for shut eyes. Otherwise a blink would pull
    // it down in streaks.
    const std::vector<Vector2> shut = face.isShape ? moves : Bent({face.cut, {.eyes = {{.close = 1}, {.close = 1}}}, true});
    for (int row = 0; row < Rows; ++row)
        for (int column = 0; column < Columns; ++column) {
            const Vector2 move = moves[CornerAt(row, column)];
            const float angle = AngleAt(column) + move.x, height = RowHeights[row] + move.y;
            Vertex& vertex = face.solid.vertices.emplace_back(face.head.At(angle, height));
            if (face.isShape) continue;
            vertex.normal = face.Shading(angle, height);
            const float outline = 0.6f + 0.4f * SmoothStep(0, 0.03f, height);  // thinner at the chin
            const float shadow = HairShadowAt(face.cut, vertex.at.x, angle, RowHeights[row] + shut[CornerAt(row, column)].y);
            vertex.Paint(SkinAt(face.cut, vertex.at.x, angle, height, shadow), outline);
            vertex.uv = {vertex.at.x / 0.2f + 0.5f, height / HeadShape::Top};
        }
    // For each column, from the front to the back: the row above which hair covers the skull.
    constexpr int bare[] = {27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 27, 26, 26, 25, 24, 18, 15};
    static_assert(std::size(bare) == Half);
    for (int row = 0; row + 1 < Rows; ++row)
        for (int column = 0; column < Columns; ++column) {
            const int fromFront = column >= Half ? column - Columns : column;
            const bool isOpen = EyeHoles[0].Has(row, fromFront) || EyeHoles[1].Has(row, fromFront) || MouthHole.Has(row, fromFront);
            if (!isOpen && row < bare[std::min(column, Columns - 1 - column)])
                face.solid.Quad(CornerAt(row, column), CornerAt(row, column + 1), CornerAt(row + 1, column + 1), CornerAt(row + 1, column));
        }
    std::vector<int> lowest;
    for (int column = 0; column < Columns; ++column) lowest.push_back(CornerAt(0, column));
    face.solid.Cap(lowest, Solid::First, FaceSkin);
    face.solid.DropUnused();
}

void AddNose(FaceMaker& face) {
    const Color shade = Maths::Lerp(face.cut.skin, Color(0.80f, 0.45f, 0.42f), 0.6f);
    const float y = HeadShape::Nose - 0.0058f, width = 0.0024f * face.cut.nose;
    face.Shade({0, y - 0.0002f}, Vector2(0.0052f, 0.0032f) * face.cut.nose, Maths::Lerp(face.cut.skin, shade, 0.45f));
    face.Patch({{-width, y}, {0.0002f, y - 0.0010f}, {width + 0.0004f, y}, {0.0002f, y + 0.0004f}}, 0.0014f, shade);
}

void AddDot(FaceMaker& face, Vector2 at, float radius, const Color& color) {
    std::vector<Vector2> outline;
    for (int i = 0; i < 6; ++i) outline.push_back(at + Vector2(std::cos(i * Maths::Pi / 3), std::sin(i * Maths::Pi / 3)) * radius);
    face.Patch(outline, 0.0006f, color);
}

void AddMarks(FaceMaker& face) {
    const Color brown = face.cut.skin * Color(0.42f, 0.27f, 0.24f), freckle = face.cut.skin * Color(0.84f, 0.62f, 0.52f);
    if (face.cut.mole != Vector2()) AddDot(face, face.cut.mole * 0.001f, 0.0013f, brown);
    if (face.cut.freckles)
        for (float sign : {-1.0f, 1.0f})
            for (const Vector2 at : {Vector2(0.026f, 0.0545f), Vector2(0.0335f, 0.0510f), Vector2(0.0415f, 0.0545f), Vector2(0.0300f, 0.0475f),
                                     Vector2(0.0395f, 0.0475f)})
                AddDot(face, {at.x * sign, at.y}, 0.0012f, freckle);
    if (face.cut.plaster) {
        const Vector2 middle{0.048f, 0.0465f}, length{0.0115f, 0.0045f}, up{-0.0017f, 0.0044f};
        constexpr float edges[] = {-1, -0.36f, 0.36f, 1};
        for (int i = 0; i < 3; ++i) {
            const Vector2 from = middle + length * edges[i], to = middle + length * edges[i + 1];
            face.Patch({from - up, to - up, to + up, from + up}, 0.0010f, i == 1 ? Color(1, 0.95f, 0.88f) : Color(0.97f, 0.74f, 0.55f), FaceLines);
        }
    }
}

void AddEar(FaceMaker& face, int side) {
    const float sign = Bones::SignOf(side);
    constexpr int around = 12, rings = 4;
    const Color inner = Maths::Lerp(face.cut.skin, Color(0.90f, 0.52f, 0.48f), 0.7f);
    constexpr float widths[rings] = {0.55f, 1, 0.84f, 0.56f}, lifts[rings] = {-0.008f, 0.004f, 0.0090f, 0.0022f};
    const Vector3 middle = face.head.At(sign * 96 * Maths::ToRadians, 0.076f) - Vector3(sign * 0.003f, 0, 0.005f);
    const Quaternion turn = Maths::AngleAxis(sign * 22, {0, 1, 0});
    Solid ear;
    const std::vector<int> hollow =
        ear.AddRows(rings, around, Solid::Closed, FaceSkin,
                    [&](int ring, int i) {
                        const float angle = 2 * Maths::Pi * i / around, c = std::cos(angle), d = std::sin(angle);
                        const float width = (0.0125f + 0.0035f * d) * widths[ring] * face.cut.ears;
                        Vertex vertex(middle +
                                      turn * Vector3(sign * lifts[ring], d * 0.0225f * widths[ring] * face.cut.ears + 0.002f, -c * width - 0.004f));
                        if (ring < 3) vertex.Paint(face.cut.skin, 0.8f);
                        else vertex.Paint(Maths::Lerp(face.cut.skin, inner, SmoothStep(-0.9f, 0.4f, d)), 0);  // darkest below the upper edge
                        return vertex;
                    })
            .back();
    ear.Cap(hollow, Solid::Last, FaceSkin);
    if (side == 0) ear.Flip();
    face.solid.Append(ear);
}

}  // namespace

Solid MakeFace(const FaceCut& cut, const Expression& expression, bool isShape) {
    FaceMaker face(cut, expression, isShape);
    AddSkin(face);
    for (int side = 0; side < 2; ++side) {
        AddLids(face, side);
        AddBrow(face, side);
        AddEar(face, side);
    }
    AddMouth(face);
    AddNose(face);
    AddMarks(face);
    DropJaw(face);
    for (Vertex& vertex : face.solid.vertices) vertex.weights = Bones::Head;
    return std::move(face.solid);
}

}  // namespace tools::figures
