// The popup for the items that a purchase of selection tickets gave, with their expiry dates.
#pragma once
#include "screens/gasha/GainListContent.h"
#include "wire/Common.h"

namespace Ovra {

class SelectionTicketBuyListContent : public GainListContent {
    COMPONENT(SelectionTicketBuyListContent, GainListContent)
public:
    static constexpr std::string_view BlueprintPath = "SelectionTicket/SelectionTicketBuyListContent";

    static Ref<SelectionTicketBuyListContent> ShowPopup(std::string_view iTitleKey, std::vector<Connection::ItemStatus> iList,
                                                        std::string_view iWarning, HiddenCallback iOnHiddenCallback = {},
                                                        DestroyCallback iOnDestroyCallback = {});

private:
    size_t Count() const override { return list_.size(); }
    void ShowRow(size_t index, const Vyxo::VyxoGUI& row) const override;

    std::vector<Connection::ItemStatus> list_;
};

}  // namespace Ovra
