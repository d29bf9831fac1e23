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

    Ref<SceneObject> goWindow_;     // the icon, the gauge and its texts
    Ref<SceneObject> goTimelimit_;  // a note about a new ticket; shown until the player confirms it
    Ref<SceneObject> m_objFlipstageEffectLayer;

    static Ref<GashaTicketGaugeContent> ShowPopup(const Connection::ResultGashaMedal& iResult, HiddenCallback iOnHiddenCallback = {},
                                                  DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void Terminate() override;
    void OnClickButton(PopupAnswer) override { isClose_ = true; }
    void OnClickBackKey() override { isClose_ = true; }  // by default, the back key clicks one of the window's buttons; this window has none
    void onClickOkButton() { isClose_ = true; }

private:
    Routine _Play();
    void ShowPoints() const;
    void ShowAmount() const;
    void ShowWarning() const;
    void StartEffect();

    Connection::ResultGashaMedal resultGashaTicket_;
    float nowPt_ = 0, afterPt_ = 0;
    int barMax_ = 100, ticketMax_ = 10;  // barMax_: points for one ticket; ticketMax_: the most tickets that the player can have
    bool isNewTicket_ = false, isClose_ = true;
    std::shared_ptr<FlipstageEffectLayer> layerEffect_;
    Asset<SceneObject> objEffectBlueprint_;
    std::shared_ptr<TicketGetEffect> instanceEffect_;
};

}  // namespace Ovra
