// Shows a sprite.
#pragma once
#include "engine/draw/Sprite.h"
#include "engine/toolkit/Element.h"

enum class ImageType : uint8_t { Simple, Sliced };  // sliced: borders keep their size, the rest stretches
ENUM_NAMES(ImageType)

class Image : public Element {
    COMPONENT(Image, Element)
public:
    Asset<::Sprite> sprite;
    ImageType type = ImageType::Simple;
    bool fillsCentre = true;     // of a sliced one
    bool keepsAspect = false;    // of a simple one: as large as fits
    bool isPlainArea = false;    // without a sprite, its colour fills the rectangle; otherwise nothing is drawn
    float borderScale = 1;       // borders are drawn so many times as wide as the sprite has them

    void TakeSpriteSize();
    Vector2 PreferredSize() override;

protected:
    bool HasChanged(float pixels) override;
    Texture* Build(ElementMesh& mesh, float pixels) override;

private:
    struct Built {
        Ref<::Sprite> sprite;
        ImageType type;
        bool fillsCentre, keepsAspect, isPlainArea;
        float borderScale;
        bool operator==(const Built&) const = default;
    };
    Built Now() const;
    Built built_{};
};
