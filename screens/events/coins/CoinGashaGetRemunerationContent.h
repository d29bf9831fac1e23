// Shows a reward that the player gets for having used a certain number of coins.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Events.h"

class Image;
class Text;

namespace Ovra {

class CardIconM;

class CoinGashaGetRemunerationContent : public ViewPopupContentBase {
    COMPONENT(CoinGashaGetRemunerationContent, ViewPopupContentBase)
public:
    static constexpr const char* BlueprintPath = "Event/CoinGashaGetRemunerationContent";

    Ref<Text> MessageText, NameText;
    Ref<Image> Icon;
    Ref<CardIconM> Card;

    static Ref<CoinGashaGetRemunerationContent> ShowPopup(Connection::EventCoinConsumptionRewardResult reward);

    void Initialize() override;

private:
    Connection::EventCoinConsumptionRewardResult reward_;
};

}  // namespace Ovra
