/*
 * Keeps a list of the enabled texts, lays each one out without a width limit and turns it into a
 * mesh in its object's units. PrepareAll rebuilds only what has changed; DrawPart then draws the
 * finished mesh and notes the resolution that the next Prepare should use. A change of distance or
 * scale thus shows in the glyphs' sharpness one preparation later.
 */
#include "engine/toolkit/TextShape.h"

#include "engine/core/Maths.h"
#include "engine/core/Placement.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Shapes.h"
#include "engine/toolkit/GlyphStore.h"
#include "engine/toolkit/TextMesh.h"

DESCRIBE(TextShape, FIELDS(text, font, size, style, anchor, lineFactor, hasMarkup, color))

namespace {
std::vector<TextShape*>& RunningTexts() {
    // Never deleted, so that a shape disabled during the program's exit still finds the list.
    static auto* running = new std::vector<TextShape*>;
    return *running;
}
constexpr float FirstPixels = 32;  // a character's height in pixels until its text is first drawn
}  // namespace

void TextShape::OnEnabled() {
    Shape::OnEnabled();
    RunningTexts().push_back(this);
}
void TextShape::OnDisabled() {
    std::erase(RunningTexts(), this);
    Shape::OnDisabled();
}

void TextShape::PrepareAll() {
    for (TextShape* shape : RunningTexts()) shape->Prepare();
}

void TextShape::Prepare() {
    // Size 0.1 starts with 32 / 0.1 = 320 pixels per unit. The lower limit avoids a division by
    // zero.
    if (pixels_ <= 0) pixels_ = FirstPixels / std::max(size, 1e-4f);
    if (built_.glyphs == GlyphStore::Number() && built_.pixels == pixels_ && built_.anchor == anchor && built_.color == color &&
        built_.format == Format() && built_.text == text)
        return;
    // The store's number is noted before AddTo fetches glyphs. If it changes meanwhile, the next
    // Prepare sees a difference and builds again.
    built_ = {text, Format(), anchor, color, pixels_, GlyphStore::Number()};
    layout_.Set(text, built_.format);
    mesh_.vertices.clear();
    TextMesh{layout_, layout_.Lines().size(), anchor, {}, Maths::ToColor32(color), pixels_}.AddTo(mesh_);
}

Box TextShape::WorldBounds() const {
    Vector3 least, most;
    for (const BatchVertex& vertex : mesh_.vertices) {
        least = {std::min(least.x, vertex.position.x), std::min(least.y, vertex.position.y)};
        most = {std::max(most.x, vertex.position.x), std::max(most.y, vertex.position.y)};
    }
    return Moved(Box::FromMinMax(least, most), Place().ToWorld());
}

Material* TextShape::PlainMaterial() const {
    static const Asset<Material> plain = Material::Make("Engine/Sprite");
    return plain.Get();
}

void TextShape::DrawPart(int, Material& material, int pass) {
    const View& view = Graphics::CurrentView();
    const Matrix& world = Place().ToWorld();
    // At least the near distance, so that a text beside or behind the camera gives no zero or
    // negative divisor.
    const float ahead = view.isOrthographic ? 1 : std::max(Maths::Dot(Place().Position() - view.position, view.ahead), view.near);
    // Half the view's height times the projection's y scale gives pixels per world unit at this
    // distance; the length of the world matrix's y axis adds the object's scale.
    const float pixels = view.size.y / 2 * std::abs(view.projection.m[5]) / ahead * Maths::Length(Vector3(world.m[4], world.m[5], world.m[6]));
    // The resolution for the next drawing, in steps, so that a moving camera rarely causes a rebuild.
    pixels_ = std::exp2(std::ceil(std::log2(std::max(pixels, 1e-3f)) * 2) / 2);
    if (!mesh_.vertices.empty() && Graphics::Use(material, pass, &GlyphStore::Picture())) Graphics::DrawQuadsNow(mesh_.vertices, world);
}
