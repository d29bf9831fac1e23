// Tells the player that a song was bought. After button 1, SoundBuyContent opens SongSelectView with this song.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"

class Image;
class Text;

namespace Ovra {

class SoundBuyResult : public ViewPopupContentBase {
    COMPONENT(SoundBuyResult, ViewPopupContentBase)
public:
    Ref<Image> irJacket_, irTypeIcon_;
    Ref<Text> irText_;

    static Ref<SoundBuyResult> ShowPopup(std::string_view iResourceId, const Asset<Sprite>& iType, std::string_view iText,
                                         HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
};

}  // namespace Ovra
