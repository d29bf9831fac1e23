// Tells of a present for coins that have been used.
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

    // With the popup's sound.
    static Ref<CoinGashaGetRemunerationContent> ShowPopup(Connection::EventCoinConsumptionRewardResult reward);

    void Initialize() override;

private:
    Connection::EventCoinConsumptionRewardResult reward_;
};

}  // namespace Ovra
