// Shows any texture, also one that a camera draws into (Target).
#pragma once
#include "engine/toolkit/Element.h"

class Picture : public Element {
    COMPONENT(Picture, Element)
public:
    Asset<::Texture> texture;  // null: nothing is drawn
    Rect part{0, 0, 1, 1};     // the part of the texture that is shown, in texture coordinates

    Vector2 PreferredSize() override;

protected:
    bool HasChanged(float pixels) override;
    Texture* Build(ElementMesh& mesh, float pixels) override;

private:
    Ref<::Texture> builtTexture_;
    Rect builtPart_;
};
