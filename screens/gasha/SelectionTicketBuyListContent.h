// What the purchase of a selection ticket has brought, and until when each thing is valid.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class SelectionTicketBuyListContent : public ViewPopupContentBase {
    COMPONENT(SelectionTicketBuyListContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "SelectionTicket/SelectionTicketBuyListContent";

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irWarning_;  // without a warning the popup is that much lower
    Ref<Text> irWarningText_;

    static Ref<SelectionTicketBuyListContent> ShowPopup(std::string_view iTitleKey, std::vector<Connection::ItemStatus> iList, std::string_view iWarning,
                                                        HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iGroupIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<Connection::ItemStatus> list_;
};

}  // namespace Ovra
