// Asks how many live tickets to use for a live: more tickets give more rewards.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class LiveTicketUseConfirmContent : public ViewPopupContentBase {
    COMPONENT(LiveTicketUseConfirmContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "SongSelect/LiveTicketUseConfirmContent";

    struct TicketParamater {
        int scale;  // multiplier of the cost
    };

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;

    // If there are too few tickets for one live, tells the player, returns null and doesn't call the callbacks.
    // eventMstId: the present event if its items are among the rewards of lives, else 0.
    static Ref<LiveTicketUseConfirmContent> ShowPopup(int iCost, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback,
                                                      int eventMstId);
    static std::vector<TicketParamater> Choices(int tickets, int cost, int most);

    int GetUseNum() const;

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<TicketParamater> list_;
    int cost_ = 0, selected_ = 0, eventMasterId_ = 0;
};

}  // namespace Ovra
