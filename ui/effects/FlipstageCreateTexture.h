// Card pictures are stored in pieces. This class joins the pieces of a picture into one texture, as effects need it.
#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Sprite.h"

namespace Ovra {

class FlipstageCreateTexture {
public:
    static constexpr const char* RenderTextureLayerName = "FlipstageTexture";

    struct CardLayoutRect {
        int x = 0, y = 0, w = 0, h = 0;  // from the lower left
    };
    struct CardLayout {
        int width = 0, height = 0;
        std::vector<CardLayoutRect> parts;
    };

    void Initialize();
    // Reads a template's size and the places of its children Parts00, Parts01, ...
    static CardLayout CreateCardLayout(const SceneObject* layout, int partCount);

    // The caller owns the texture. It is blank if there are too few sprites. iStartIndex selects one of several pictures in iCardSprites.
    Asset<Texture> CreateCardTextureFromRenderTexture(std::span<const Asset<Sprite>> iCardSprites, int iStartIndex, float iScale) const;
    Asset<Texture> CreateCardBgTextureFromRenderTexture(std::span<const Asset<Sprite>> iCardSprites, float iScale) const;
    Vector2 GetCardTextureSize() const { return {float(cardLayout_.width), float(cardLayout_.height)}; }
    Vector2 GetCardBgTextureSize() const { return {float(cardBgLayout_.width), float(cardBgLayout_.height)}; }

private:
    CardLayout cardLayout_{640, 800, {}}, cardBgLayout_{1280, 720, {}};
};

}  // namespace Ovra
