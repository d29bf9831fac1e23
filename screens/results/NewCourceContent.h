// Tells the player that a course or a video of a song is unlocked.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"

class Image;
class Text;

namespace Ovra {

class NewCourceContent : public ViewPopupContentBase {
    COMPONENT(NewCourceContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Live/NewCourceContent";

    Ref<Image> irJacket_, irTypeIcon_;
    Ref<Text> irText_;

    static Ref<NewCourceContent> ShowPopup(const Asset<Sprite>& iJacket, const Asset<Sprite>& iType, std::string_view iText,
                                           HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
};

}  // namespace Ovra
