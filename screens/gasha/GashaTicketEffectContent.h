// Shows a new gasha ticket until the player touches the screen.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

namespace Ovra {

class GashaTicketEffectContent : public ViewPopupContentBase {
    COMPONENT(GashaTicketEffectContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Common/GashaTicketEffectContent";

    static Ref<GashaTicketEffectContent> ShowPopup(const Connection::ResultGashaMedal& iResult, HiddenCallback iOnHiddenCallback = {},
                                                   DestroyCallback iOnDestroyCallback = {});

    void ContentUpdate() override;
    void OnClickButton(PopupAnswer answer) override;
};

}  // namespace Ovra
