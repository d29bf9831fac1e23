// One offer of selection tickets. The player buys tickets for paid jewels, and exchanges each for a card.
#pragma once
#include "screens/gasha/GashaUtility.h"
#include "shell/views/ViewBase.h"
#include "wire/Items.h"

class Text;

namespace Ovra::Lumeth {

class GashaBanners;

//   JumpView(ViewType::SelectionTicket, mst_sales_ticket_price_id);     as int or string
class SelectionTicketView : public ViewBase {
    COMPONENT(SelectionTicketView, ViewBase)
public:
    Ref<SceneObject> irMaintenance_, irPanel_, irTicketExpiredPanel_;
    Ref<Text> irJewelPayment_, irJewelFree_, irPeriod_, irTicketAmount_, irTicketExpiredDate_;
    Ref<GashaBanners> banners_;

    static int ReadOffer(const std::any& parameter);  // the mst_sales_ticket_price_id; 0 if the parameter has none
    static std::string GetExpiredTimeText(DateTime end, DateTime now);

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;
    void OnJumpViewing(Ovra::ViewType to) override;

private:
    Routine InitializeTicketStatus();
    bool OnListError(int code);
    Routine InitializePanel();
    void Leave();
    void Reload();
    void ShowJewels() const;
    void ShowBuyButton(bool isLeft, bool isOnSale) const;
    void ShowTickets(const Connection::ItemStatus* ticket);

    void OnClickSelectionDetail();
    void OnClickCardDetail();
    void OnClickTicketBuyButton();
    void OnClickUseTicketButton();
    Routine _BuyJewel();
    Routine _BuyTicket();
    Routine RunUseSelectionTicket(int cardId);

    int salesTicketPriceId_ = 0, ticketNum_ = 0;
    std::optional<Connection::SalesTicketPriceStatus> salesTicketPriceStatus_;
    std::optional<Connection::SelectionTicketStatus> selectionTicketStatus_;
    bool isMaintenance_ = false;
    GashaUtility::Sequence sequenceArgs_;
};

}  // namespace Ovra::Lumeth
