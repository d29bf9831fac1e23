// The popup that shows a topic's text.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"

class Image;
class Text;

namespace Ovra {

// Has no state beyond its three widgets; ShowPopup writes to them without a test, so the popup's
// layout must connect all three.
class TopicContent : public ViewPopupContentBase {
    COMPONENT(TopicContent, ViewPopupContentBase)
public:
    Ref<Text> irTitle_, irBody_;
    Ref<Image> irThumb_;

    // Returns null if the popup could not be created.
    static Ref<TopicContent> ShowPopup(std::string_view iTitle, std::string_view iBody, const Asset<Sprite>& iSprite, HiddenCallback iOnHidden,
                                       DestroyCallback iOnDestroyed);
};

}  // namespace Ovra
