// The popup that shows the theatre's fame, as a map and as a number.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Image;
class Text;

namespace Ovra {

class OfferContent : public ViewPopupContentBase {
    COMPONENT(OfferContent, ViewPopupContentBase)
public:
    static constexpr const char* BlueprintPath = "Offer/OfferContent";

    Ref<Image> irMap_;
    Ref<Text> irValue_;

    static Ref<OfferContent> ShowPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
    // Requests the theatre's fame, shows the popup, and ends when it is closed.
    static Routine ShowPopupRoutine(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Run() override;
};

}  // namespace Ovra
