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
    bool fillsCentre = true;   // for sliced images: draws the middle part, too
    bool keepsAspect = false;  // for simple images: scales the sprite to fit into the rectangle without distorting it
    bool isPlainArea = false;  // if there is no sprite, the colour fills the rectangle
    float borderScale = 1;     // for sliced images: factor for the width of the borders
    float share = 1;           // of the width, from the left: the rest is cut off, as in a gauge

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
        float borderScale, share;
        bool operator==(const Built&) const = default;
    };
    Built Now() const;
    Built built_{};
};
