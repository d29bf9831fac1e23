// A picture with a text: something gained, say.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"

class Image;
class Text;

namespace Ovra {

class SimpleIconAndTextContent : public ViewPopupContentBase {
    COMPONENT(SimpleIconAndTextContent, ViewPopupContentBase)
public:
    Ref<Image> irIcon_, irBadge_;  // the second one only where a screen shows it, to the left
    Ref<Text> irText_, irWarningText_;
    Ref<SceneObject> irWarning_, irPivotRect_;  // the latter holds picture and text

    // None when it can't be opened.
    static Ref<SimpleIconAndTextContent> ShowPopup(std::string_view iTitleKey, const Asset<Sprite>& iSprite, std::string_view iText,
                                                   std::string_view iWarning = {}, HiddenCallback iOnHiddenCallback = {},
                                                   DestroyCallback iOnDestroyCallback = {});
};

}  // namespace Ovra
