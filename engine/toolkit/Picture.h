// Shows any texture or target.
#pragma once
#include "engine/toolkit/Element.h"

class Picture : public Element {
    COMPONENT(Picture, Element)
public:
    Asset<::Texture> texture;       // none draws nothing
    Rect part{0, 0, 1, 1};          // of the texture that is shown

    Vector2 PreferredSize() override;

protected:
    bool HasChanged(float pixels) override;
    Texture* Build(ElementMesh& mesh, float pixels) override;

private:
    Ref<::Texture> builtTexture_;
    Rect builtPart_;
};
