// The prizes in the box for coin draws, and the rewards for the number of coins used.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Events.h"

class Sprite;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class CoinGashaRemunerationContent : public ViewPopupContentBase {
    COMPONENT(CoinGashaRemunerationContent, ViewPopupContentBase)
public:
    static constexpr const char* BlueprintPath = "Event/CoinGashaRemunerationContent";

    Ref<Vyxo::CustomGUI::VyxoScroll> GashaScroll, CoinScroll;

    // isAtNext: opens the tab of the rewards for used coins, and scrolls to the first reward that the player hasn't received.
    static void ShowPopup(std::shared_ptr<Connection::GetCoinGashaRewardListReply> rewards, int consumption, Asset<Sprite> stamp, bool isAtNext);

    void Initialize() override;

private:
    void ShowElement(Ref<SceneObject> element, const std::vector<Connection::EventRewardItemStatus>& rewards, bool isReceived,
                     const std::string& footer) const;

    std::shared_ptr<Connection::GetCoinGashaRewardListReply> rewards_;
    Asset<Sprite> stamp_;  // marks received rewards
    int consumption_ = 0;
    bool isAtNext_ = false;
};

}  // namespace Ovra
