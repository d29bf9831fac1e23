// A picture with a text, for example an item that the player has received.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"

class Image;
class Text;

namespace Ovra {

class SimpleIconAndTextContent : public ViewPopupContentBase {
    COMPONENT(SimpleIconAndTextContent, ViewPopupContentBase)
public:
    Ref<Image> irIcon_, irBadge_;  // irBadge_ is to the left of irIcon_, and hidden unless the caller shows it
    Ref<Text> irText_, irWarningText_;
    Ref<SceneObject> irWarning_, irPivotRect_;  // irPivotRect_ contains the pictures and irText_

    // Null if the popup can't be opened. Raises an error if there is no PopupManager.
    static Ref<SimpleIconAndTextContent> ShowPopup(std::string_view iTitleKey, const Asset<Sprite>& iSprite, std::string_view iText,
                                                   std::string_view iWarning = {}, HiddenCallback iOnHiddenCallback = {},
                                                   DestroyCallback iOnDestroyCallback = {});
};

}  // namespace Ovra
