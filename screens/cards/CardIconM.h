// The medium card icon, of lists, units, rewards and friends, with one of the card's values below it.
//
//   "Card": { "use": "UI/Cards/CardIconM" }
//   icon->Initialize();
//   icon->Option->SetSortType(SortType::Vocal);
//   icon->SetCardParam(CardParam(card, false));
#pragma once
#include <optional>

#include "screens/cards/CardIconBase.h"
#include "screens/cards/SortType.h"

class Sprite;

namespace Vyxo::Components {
class VyxoGUIAnimationController;
}

namespace Ovra {

struct CardIconMOption : CardIconOption {
    enum class DisplayParamType { None, Lv, TotalAppeal, Vocal, Dance, Visual, Life, SkillLv, AwakeningPt };

    DisplayParamType DisplayParam = DisplayParamType::None;
    bool ToTicket = false;
    bool SelectUnit = false;  // the card is in the unit
    bool SelectSlot = false;  // it is in the slot that is being changed
    bool NewIcon = false;

    void SetSortType(SortType iSortType);  // shows what a list is sorted by
};

class CardIconM : public CardIconBase {
    COMPONENT(CardIconM, CardIconBase)
public:
    using DisplayOption = CardIconMOption;

    Asset<Sprite> UnknownCardSprite;              // shown until the card's picture is loaded
    std::vector<Ref<SceneObject>> ParamList;      // the line below the picture, its header, its value
    std::vector<Ref<SceneObject>> ToTicketList;   // the parent of the others; then N, R, SR, SSR
    Ref<SceneObject> SelectUnit, SelectSlot, NewIcon, FlashObject;
    Ref<Vyxo::Components::VyxoGUIAnimationController> FlashAnimation;

    std::optional<DisplayOption> Option;  // set by Initialize; applies to every later card

    void Initialize();
    void SetCardParam(const CardParam& iCardParam);

    void OnStart() override { Initialize(); }

private:
    void ShowParam(const CardParam& card);
    void ShowFlash(bool isOn);
};

}  // namespace Ovra
