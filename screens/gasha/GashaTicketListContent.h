// The player's tickets for a gasha, each with a button to use it. Sorted by expiry date; tickets without one come first.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

namespace Connection {
struct GashaStatus;
}

class GashaTicketListContent : public ViewPopupContentBase {
    COMPONENT(GashaTicketListContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Gasha/GashaTicketListContent";

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irEmpty;

    // iOnUseCallback is called with the ticket's mst_item_id after the player has confirmed its use.
    static Ref<GashaTicketListContent> ShowPopup(const Connection::GashaStatus& iGasha, std::function<void(int)> iOnUseCallback,
                                                 HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iGroupIndex, Ref<SceneObject> iElementObject);

private:
    void AskToUse(const Connection::ItemStatus& ticket);

    int gashaId_ = 0;
    std::vector<Connection::ItemStatus> list_;
    std::function<void(int)> onUseCallback_;
};

}  // namespace Ovra
