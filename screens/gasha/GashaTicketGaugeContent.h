// Points gained towards the next ticket for the gasha.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "net/wire/Common.h"

namespace Ovra {

class GashaTicketGaugeContent : public ViewPopupContentBase {
    COMPONENT(GashaTicketGaugeContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Common/GashaTicketGaugeContent";

    Ref<SceneObject> goWindow_;     // texts and bar
    Ref<SceneObject> goTimelimit_;  // while a new ticket waits to be noticed

    static Ref<GashaTicketGaugeContent> ShowPopup(const Connection::ResultGashaMedal& iResult, HiddenCallback iOnHiddenCallback = {},
                                                  DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void OnClickButton(int) override { isClose = true; }
    void onClickOkButton() { isClose = true; }

private:
    Routine Play();
    void ShowPoints(float points) const;

    Connection::ResultGashaMedal resutlGahsaTicket_;
    float nowPt_ = 0, afterPt_ = 0;
    int barMax_ = 100, ticketMax_ = 10;  // points for a ticket; tickets that can be held
    bool isNewTicket = false, isClose = true;
};

}  // namespace Ovra
