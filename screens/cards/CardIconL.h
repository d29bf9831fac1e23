// The large card icon, for example in units and lessons.
//
//   { "name": "Centre", "use": "UI/Cards/CardIconL" }
//   CardUtility::SetIconL(GetGUI(this, "Centre").GO, card, true);
#pragma once
#include <optional>

#include "screens/cards/CardIconBase.h"

namespace Ovra {

struct CardIconLOption : CardIconOption {
    bool ToTicket = false;  // shows that a duplicate becomes a master piece of its rarity
    bool Center = false;
};

class CardIconL : public CardIconBase {
    COMPONENT(CardIconL, CardIconBase)
public:
    using DisplayOption = CardIconLOption;

    std::vector<Ref<SceneObject>> ToTicketList;  // the marks' parent, then N, R, SR, SSR
    Ref<SceneObject> Center;

    std::optional<DisplayOption> Option;  // created by Initialize, used by each SetCardParam

    void Initialize();
    void SetCardParam(const CardParam& iCardParam);

    void OnStart() override { Initialize(); }
};

}  // namespace Ovra
