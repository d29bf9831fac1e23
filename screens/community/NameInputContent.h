// Asks a new player for the producer's name. It is stored on the device, and sent to the server at the end of the tutorial.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra::Lumeth {

class NameInputContent : public ViewPopupContentBase {
    COMPONENT(NameInputContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Tutorial/NameInputContent";

    static Ref<NameInputContent> ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;  // closes only with a name that the server accepts
};

}  // namespace Ovra::Lumeth
