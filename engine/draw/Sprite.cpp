/*
 * Makes sprites from a rectangle of a texture and supplies the outline to draw them with. The
 * plain outline is made when one of the three getters first asks for it and is then kept.
 * SetOutline stores another in the same vectors, which NeedOutline leaves alone as long as there
 * are vertices.
 */
#include "engine/draw/Sprite.h"

DESCRIBE(Sprite)

Asset<Sprite> Sprite::Make(std::string name, Asset<::Texture> texture, Vector2 pivot) {
    const ::Rect all{0, 0, texture ? float(texture->Width()) : 0, texture ? float(texture->Height()) : 0};
    return Make(std::move(name), std::move(texture), all, pivot);
}

Asset<Sprite> Sprite::Make(std::string name, Asset<::Texture> texture, ::Rect rect, Vector2 pivot, float pixelsPerUnit, ::Borders borders) {
    Asset<Sprite> sprite(new Sprite);
    sprite->SetName(std::move(name));
    sprite->texture_ = std::move(texture);
    sprite->rect_ = rect;
    sprite->pivot_ = pivot;
    // NeedOutline divides by this value, so it must be above zero.
    sprite->pixelsPerUnit_ = pixelsPerUnit > 0 ? pixelsPerUnit : DefaultPixelsPerUnit;
    sprite->borders_ = borders;
    return sprite;
}

::Rect Sprite::Coordinates() const {
    if (!texture_) return {0, 0, 1, 1};
    const Vector2 size = texture_->Size();
    // A rectangle of 32 x 64 at x = 32 in a texture of 128 x 64 gives x 0.25, width 0.25 and
    // height 1.
    return {rect_.x / size.x, rect_.y / size.y, rect_.width / size.x, rect_.height / size.y};
}

void Sprite::NeedOutline() const {
    if (!vertices_.empty() || rect_.width <= 0 || rect_.height <= 0) return;
    // 200 x 100 pixels at 100 per unit with a centred pivot reach from (-1, -0.5) to (1, 0.5).
    const Vector2 size = Size() / pixelsPerUnit_, low = size * pivot_ * -1, high = low + size;
    const ::Rect part = Coordinates();
    const Vector2 from = part.Min(), to = part.Max();
    vertices_ = {low, {low.x, high.y}, high, {high.x, low.y}};
    coordinates_ = {from, {from.x, to.y}, to, {to.x, from.y}};
    triangles_ = {0, 1, 2, 0, 2, 3};
}

const std::vector<Vector2>& Sprite::Vertices() const {
    NeedOutline();
    return vertices_;
}
const std::vector<Vector2>& Sprite::VertexCoordinates() const {
    NeedOutline();
    return coordinates_;
}
const std::vector<uint16_t>& Sprite::Triangles() const {
    NeedOutline();
    return triangles_;
}

void Sprite::SetOutline(std::vector<Vector2> vertices, std::vector<Vector2> coordinates, std::vector<uint16_t> triangles) {
    // An outline that doesn't fit together is ignored and the old one stays. An empty one passes,
    // and the next getter makes the rectangle again.
    const bool isFine = vertices.size() == coordinates.size() && triangles.size() % 3 == 0 &&
                        std::ranges::all_of(triangles, [&](uint16_t index) { return index < vertices.size(); });
    if (!isFine) return;
    vertices_ = std::move(vertices);
    coordinates_ = std::move(coordinates);
    triangles_ = std::move(triangles);
}
