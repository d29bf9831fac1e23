// Asks a new player for the producer's name; it is kept on the device until the tutorial is over.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra::Lumeth {

class NameInputContent : public ViewPopupContentBase {
    COMPONENT(NameInputContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Tutorial/NameInputContent";

    static Ref<NameInputContent> ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback);

    void Initialize() override;
    void OnClickButton(int iButtonID) override;  // closes only with a name that the server accepts
};

}  // namespace Ovra::Lumeth
