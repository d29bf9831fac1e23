// A named piece of a texture.
#pragma once
#include <vector>

#include "engine/draw/Texture.h"

struct Borders {
    float left = 0, bottom = 0, right = 0, top = 0;  // in pixels
    constexpr bool operator==(const Borders&) const = default;
};

class Sprite : public Object {
    OBJECT(Sprite, void)
public:
    static constexpr float DefaultPixelsPerUnit = 100;

    Sprite() = default;  // the empty sprite is valid and draws nothing
    // Without a rectangle, the sprite is all of the texture. The pivot is a fraction of the rectangle.
    static Asset<Sprite> Make(std::string name, Asset<::Texture> texture, Vector2 pivot = {0.5f, 0.5f});
    static Asset<Sprite> Make(std::string name, Asset<::Texture> texture, Rect rect, Vector2 pivot = {0.5f, 0.5f},
                              float pixelsPerUnit = DefaultPixelsPerUnit, Borders borders = {});

    ::Texture* Texture() const { return texture_.Get(); }
    const Asset<::Texture>& TextureAsset() const { return texture_; }
    const ::Rect& Rect() const { return rect_; }  // in pixels
    Vector2 Size() const { return {rect_.width, rect_.height}; }
    Vector2 Pivot() const { return pivot_; }
    float PixelsPerUnit() const { return pixelsPerUnit_; }
    const ::Borders& Borders() const { return borders_; }
    ::Rect Coordinates() const;  // the rectangle as texture coordinates

    // The outline: points in units from the pivot, their texture coordinates, and triangles. It is a plain rectangle
    // unless SetOutline has set another.
    const std::vector<Vector2>& Vertices() const;
    const std::vector<Vector2>& VertexCoordinates() const;
    const std::vector<uint16_t>& Triangles() const;
    void SetOutline(std::vector<Vector2> vertices, std::vector<Vector2> coordinates, std::vector<uint16_t> triangles);

private:
    void NeedOutline() const;

    Asset<::Texture> texture_;
    ::Rect rect_;
    Vector2 pivot_{0.5f, 0.5f};
    float pixelsPerUnit_ = DefaultPixelsPerUnit;
    ::Borders borders_;
    mutable std::vector<Vector2> vertices_, coordinates_;
    mutable std::vector<uint16_t> triangles_;
};
