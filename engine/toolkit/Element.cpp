/*
 * Turns what an element draws into vertices in the canvas's plane, in two cached stages. BuildMesh
 * calls the subclass's Build and then the modifiers, and keeps the result in the object's own
 * units. Refresh, called with the canvas's Sight, first brings the place up to date, then has the
 * mesh built if needed, and at last transforms, shades and perhaps aligns the vertices. Each stage
 * compares its inputs with those of the last time, and Refresh reports whether anything looks
 * different.
 */
#include "engine/toolkit/Element.h"

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/CanvasTree.h"

DESCRIBE(Element, FIELDS(color, tint, material, takesTouches))
DESCRIBE(MeshModifier)

void ElementMesh::AddQuad(const Rect& place, const Rect& coordinates, Color32 color) {
    const Vector2 from = place.Min(), to = place.Max(), uv = coordinates.Min(), uvEnd = coordinates.Max();
    vertices.push_back({from, color, uv});
    vertices.push_back({{from.x, to.y}, color, {uv.x, uvEnd.y}});
    vertices.push_back({to, color, uvEnd});
    vertices.push_back({{to.x, from.y}, color, {uvEnd.x, uv.y}});
}

void MeshModifier::Rebuild() {
    // Marks the elements as stale, whether the modifier is running or not, so that switching it
    // off also removes its effect.
    if (Host())
        for (Element* element : Host()->GetAll<Element>()) element->Rebuild();
}

bool Element::BuildMesh(float pixels) {
    const Rectangle* rect = Place().Rect();
    const Rect area = rect ? rect->Local() : Rect();
    if (!isStale_ && color == builtColor_ && area == builtRect_ && !HasChanged(pixels)) return false;
    // Cleared before Build, so that a Rebuild called during the build still counts for the next
    // drawing.
    isStale_ = isModified_ = false;
    builtColor_ = color;
    builtRect_ = area;
    builtPixels_ = pixels;
    mesh_.vertices.clear();
    texture_ = Build(mesh_, pixels);
    // Modifiers run in the order of the components, each on the result of the one before.
    for (SceneBehaviour* component : Host()->Components())
        if (auto* modifier = Cast<MeshModifier>(component); modifier && modifier->IsRunning()) {
            isModified_ = true;
            modifier->Modify(mesh_);
        }
    return true;
}

namespace {
// Allows rounding errors: while a camera moves, the places relative to it are computed anew in each frame.
bool IsSamePlace(const Matrix& a, const Matrix& b) {
    // Entries 12 and up hold the position, which gets a wider tolerance than the axes before them.
    for (int i = 0; i < 16; ++i)
        if (std::abs(a.m[i] - b.m[i]) > (i < 12 ? 1e-5f : 2e-3f)) return false;
    return true;
}
}  // namespace

// Brings the mesh in the canvas's plane up to date; true when it looks different.
bool Element::Refresh(const Sight& sight, float alpha) {
    // True if the element missed at least one frame: in frame 10, last seen in 8 counts as
    // appearing, 9 doesn't.
    const bool appears = seenInFrame_ < sight.frame - 1;
    seenInFrame_ = sight.frame;
    bool hasMoved = false;
    if (const uint32_t version = Place().Version(); version != drawnVersion_ || appears) {
        drawnVersion_ = version;
        const Matrix place = sight.isWorld ? Place().ToWorld() : sight.fromWorld * Place().ToWorld();
        hasMoved = !IsSamePlace(place, place_);
        if (hasMoved) place_ = place;
    }

    // While an element moves or grows, its mesh is reused, so it moves smoothly. At rest, the mesh is built for the exact resolution.
    const Vector3 right{place_.m[0], place_.m[1], place_.m[2]}, up{place_.m[4], place_.m[5], place_.m[6]};
    bool rests = appears || !hasMoved;
    // The longer axis decides: a scale of 2 at 1.5 pixels per unit of the plane needs 3 pixels per
    // unit of the object.
    float pixels = sight.pixels * std::sqrt(std::max(Maths::Dot(right, right), Maths::Dot(up, up)));
    if (appears && pixels < sight.pixels) {  // it appears at a reduced scale, so it will probably grow
        // At scale 0.5 and 2 pixels per unit, the mesh is built for 2 instead of 1, so it can
        // serve while the element grows.
        pixels = sight.pixels;
        rests = false;
    }
    if (!rests && !appears && builtPixels_ > 0) pixels = builtPixels_;
    const bool isNew = BuildMesh(std::max(pixels, 0.01f));

    Color shade = tint;
    shade.a *= alpha;
    const Ref<::Material> with = material.Get();
    // Resting is compared too, since an element that comes to rest may have to be aligned to
    // pixels although nothing else changed.
    if (!isNew && !hasMoved && shade == drawnShade_ && rests == isResting_ && with == drawnMaterial_) return false;
    const bool wasEmpty = drawn_.empty();
    isResting_ = rests;
    drawnShade_ = shade;
    drawnMaterial_ = with;

    Matrix place = place_;
    if (rests && sight.isFixed && SnapsToPixels()) {
        // Only elements turned by multiples of 90 degrees can be aligned to pixels.
        const float slant = std::min(std::abs(right.x), std::abs(right.y)), length = std::max(std::abs(right.x), std::abs(right.y));
        if (slant <= 1e-3f * length) {
            // The distance from the canvas's corner in real pixels. At 10.3 pixels with a grid of
            // 2, the element moves by -0.3 / 2 = -0.15 units. One shift for the whole mesh keeps
            // its size.
            const float x = (place.m[12] - sight.corner.x) * sight.grid.x, y = (place.m[13] - sight.corner.y) * sight.grid.y;
            place.m[12] += (std::round(x) - x) / sight.grid.x;
            place.m[13] += (std::round(y) - y) / sight.grid.y;
        }
    }

    drawn_.resize(mesh_.vertices.size());
    const bool isShaded = !(shade == Color(1, 1, 1, 1));
    // The bounds start inside out, so the first vertex sets both corners. An empty mesh leaves
    // them that way.
    lowest_ = Vector2(1, 1) * std::numeric_limits<float>::max();
    highest_ = -lowest_;
    for (size_t i = 0; i < drawn_.size(); ++i) {
        const BatchVertex& from = mesh_.vertices[i];
        BatchVertex& to = drawn_[i];
        to.position = Maths::Point(place, from.position);
        to.coordinate = from.coordinate;
        to.color = isShaded ? Maths::ToColor32(Maths::ToColor(from.color) * shade) : from.color;
        lowest_ = {std::min(lowest_.x, to.position.x), std::min(lowest_.y, to.position.y)};
        highest_ = {std::max(highest_.x, to.position.x), std::max(highest_.y, to.position.y)};
    }
    // A mesh that was empty and still is looks the same, whatever else changed.
    return !(wasEmpty && drawn_.empty());
}
