// The popup that shows one of the archive's small comics enlarged.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"

class Image;
class Text;

namespace Ovra {

class TopicHitokomaContent : public ViewPopupContentBase {
    COMPONENT(TopicHitokomaContent, ViewPopupContentBase)
public:
    Ref<Text> irTitle_;
    Ref<Image> irThumb_;

    static Ref<TopicHitokomaContent> ShowPopup(std::string_view iTitle, const Asset<Sprite>& iSprite, HiddenCallback iOnHidden,
                                               DestroyCallback iOnDestroyed);
};

}  // namespace Ovra
