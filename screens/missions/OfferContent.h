// The map as it is now, and how well the theatre is known.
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
    // Asks the server first, and lasts until it is closed.
    static Routine ShowPopupRoutine(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Run() override;
};

}  // namespace Ovra
