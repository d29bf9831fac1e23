// Shows the points gained towards gasha tickets: the gauge fills up, and each full gauge gives a ticket.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

namespace Ovra {

class FlipstageEffectLayer;
class TicketGetEffect;

class GashaTicketGaugeContent : public ViewPopupContentBase {
    COMPONENT(GashaTicketGaugeContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Common/GashaTicketGaugeContent";

    Ref<SceneObject> goWindow_;     // texts and bar
    Ref<SceneObject> goTimelimit_;  // shown until the player has seen a new ticket
    Ref<SceneObject> m_objFlipstageEffectLayer;

    static Ref<GashaTicketGaugeContent> ShowPopup(const Connection::ResultGashaMedal& iResult, HiddenCallback iOnHiddenCallback = {},
                                                  DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void Terminate() override;
    void OnClickButton(int) override { isClose_ = true; }
    void OnClickBackKey() override { isClose_ = true; }  // the window has no button of its own
    void onClickOkButton() { isClose_ = true; }

private:
    Routine _Play();
    void ShowPoints() const;
    void ShowAmount() const;
    void ShowWarning() const;
    void StartEffect();

    Connection::ResultGashaMedal resultGashaTicket_;
    float nowPt_ = 0, afterPt_ = 0;
    int barMax_ = 100, ticketMax_ = 10;  // points for a ticket; tickets that can be held
    bool isNewTicket_ = false, isClose_ = true;
    std::shared_ptr<FlipstageEffectLayer> layerEffect_;
    Asset<SceneObject> objEffectBlueprint_;
    std::shared_ptr<TicketGetEffect> instanceEffect_;
};

}  // namespace Ovra
