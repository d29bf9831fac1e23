// The large card icon, of units, lessons and gashas.
//
//   "Centre": { "use": "UI/Cards/CardIconL" }
//   CardUtility::SetIconL(GetGUI(this, "Centre").GO, card, true);
#pragma once
#include <optional>

#include "screens/cards/CardIconBase.h"

namespace Ovra {

struct CardIconLOption : CardIconOption {
    bool ToTicket = false;  // marks that the card becomes a lesson ticket of its rarity
    bool Center = false;
};

class CardIconL : public CardIconBase {
    COMPONENT(CardIconL, CardIconBase)
public:
    using DisplayOption = CardIconLOption;

    std::vector<Ref<SceneObject>> ToTicketList;  // the parent of the others; then N, R, SR, SSR
    Ref<SceneObject> Center;

    std::optional<DisplayOption> Option;  // set by Initialize; applies to every later card

    void Initialize();
    void SetCardParam(const CardParam& iCardParam);

    void OnStart() override { Initialize(); }
};

}  // namespace Ovra
