// What a song is about.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Image;
class Text;

namespace Ovra {

class SongInformationContent : public ViewPopupContentBase {
    COMPONENT(SongInformationContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "SongSelect/SongInformationContent";

    // The template must set all three references, as ShowPopup writes to them directly.
    Ref<Text> irKomidashi_, irDesc_;
    Ref<Image> irJacket_;

    // The song is fixed at the opening; showing another one takes another call.
    static Ref<SongInformationContent> ShowPopup(int iSongId, HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
};

}  // namespace Ovra
