// The large card icon, for example in units and lessons.
//
//   { "name": "Centre", "use": "UI/Cards/CardIconL" }
//   CardUtility::SetIconL(GetGUI(this, "Centre").GO, card, true);
#pragma once
#include <optional>

#include "screens/cards/CardIconBase.h"

namespace Ovra {

struct CardIconLOption : CardIconOption {
    bool Center = false;  // marks the unit's first idol
};

class CardIconL : public CardIconBase {
    COMPONENT(CardIconL, CardIconBase)
public:
    using DisplayOption = CardIconLOption;

    Ref<SceneObject> Center;

    std::optional<DisplayOption> Option;  // created by Initialize, used by each SetCardParam

    void Initialize();
    void SetCardParam(const CardParam& iCardParam);

    void OnStart() override { Initialize(); }
};

}  // namespace Ovra
