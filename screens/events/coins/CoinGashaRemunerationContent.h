// What the box of a draw for coins holds, and what coins that have been used bring besides.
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

    // With isAtNext it opens at the next reward for used coins.
    static void ShowPopup(std::shared_ptr<Connection::GetCoinGashaRewardListReply> rewards, int consumption, Asset<Sprite> stamp, bool isAtNext);

    void Initialize() override;

private:
    void ShowElement(Ref<SceneObject> element, const std::vector<Connection::EventRewardItemStatus>& rewards, bool isReceived, const std::string& footer) const;

    std::shared_ptr<Connection::GetCoinGashaRewardListReply> rewards_;
    Asset<Sprite> stamp_;  // on what has been received
    int consumption_ = 0;
    bool isAtNext_ = false;
};

}  // namespace Ovra
