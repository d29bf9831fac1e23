// The large card icon, of units, lessons and gashas.
//
//   "Centre": { "use": "UI/Cards/CardIconL" }
//   CardUtility::SetIconL(GetGUI(this, "Centre").GO, card, true);
#pragma once
#include <optional>

#include "screens/cards/CardIconBase.h"

namespace Ovra {

struct CardIconLOption : CardIconOption {
    bool ToTicket = false;  // what becomes of the card: a lesson ticket of its rarity
    bool Center = false;
};

class CardIconL : public CardIconBase {
    COMPONENT(CardIconL, CardIconBase)
public:
    using DisplayOption = CardIconLOption;

    std::vector<Ref<SceneObject>> ToTicketList;  // all of them; then N, R, SR, SSR
    Ref<SceneObject> Center;

    std::optional<DisplayOption> Option;  // there once it is initialised; holds for every card from then on

    void Initialize();
    void SetCardParam(const CardParam& iCardParam);

    void OnStart() override { Initialize(); }
};

}  // namespace Ovra
