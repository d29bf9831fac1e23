#include "engine/draw/LineShape.h"

#include "engine/core/Maths.h"
#include "engine/core/Placement.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Shapes.h"

namespace {

// From a point of the line to the strip's edge, if the strip is 2 wide. `before` and `after` are the unit vectors across the two segments
// that meet at the point; at the line's ends one of them is missing and zero. At bends the result is longer than 1, so that the strip
// keeps its width. It is zero where the line turns straight back.
Vector3 CornerOf(Vector3 before, Vector3 after) {
    constexpr float SmallestCosine = 0.4f;  // limits how far the corners of sharp bends stick out
    const Vector3 middle = Maths::Normalize(before + after);
    const float cosine = Maths::Dot(middle, after == Vector3() ? before : after);  // of half the angle of the bend
    return middle / std::max(cosine, SmallestCosine);
}

}  // namespace

DESCRIBE(LineShape, FIELDS(points, isInWorld, startWidth, endWidth, startColor, endColor))

Material* LineShape::PlainMaterial() const {
    static const Asset<Material> plain = Material::Make("Engine/UnlitClear");
    return plain.Get();
}

Box LineShape::WorldBounds() const {
    if (points.empty()) return {Place().Position(), {}};
    Vector3 min = points[0], max = min;
    for (const Vector3& p : points) {
        min = {std::min(min.x, p.x), std::min(min.y, p.y), std::min(min.z, p.z)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y), std::max(max.z, p.z)};
    }
    const float half = std::max(startWidth, endWidth) / 2;
    Box box = Box::FromMinMax(min, max);
    if (!isInWorld) box = Moved(box, Place().ToWorld());
    box.extents += {half, half, half};
    return box;
}

void LineShape::DrawPart(int, Material& material, int pass) {
    if (points.size() < 2 || !Graphics::Use(material, pass)) return;
    static std::vector<BatchVertex> vertices;  // static, so that drawing allocates no memory
    static std::vector<uint32_t> triangles;
    vertices.clear();
    triangles.clear();
    const View& view = Graphics::CurrentView();
    const auto world = [&](size_t i) { return isInWorld ? points[i] : Place().PointToWorld(points[i]); };
    Vector3 corner;
    for (size_t i = 0; i < points.size(); ++i) {
        const Vector3 here = world(i);
        const Vector3 sight = view.isOrthographic ? view.ahead : here - view.position;
        const auto across = [&](Vector3 segment) { return Maths::Normalize(Maths::Cross(segment, sight)); };
        const Vector3 before = i > 0 ? across(here - world(i - 1)) : Vector3();
        const Vector3 after = i + 1 < points.size() ? across(world(i + 1) - here) : Vector3();
        if (const Vector3 found = CornerOf(before, after); found != Vector3()) corner = found;  // otherwise that of the previous point stays
        const float t = float(i) / float(points.size() - 1);
        const Vector3 half = corner * ((startWidth + (endWidth - startWidth) * t) / 2);
        const Color32 color = Maths::ToColor32(Maths::Lerp(startColor, endColor, t));
        vertices.push_back({here - half, color, {t, 0}});
        vertices.push_back({here + half, color, {t, 1}});
        if (i > 0)
            for (uint32_t vertex : {0, 1, 2, 2, 1, 3}) triangles.push_back(uint32_t(i * 2 - 2) + vertex);
    }
    Graphics::DrawNow(vertices, triangles, Matrix());
}
