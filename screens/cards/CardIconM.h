// The medium card icon, for example in lists and rewards. It can show one of the card's values below the picture.
//
//   { "name": "Card", "use": "UI/Cards/CardIconM" }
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
    bool ToTicket = false;    // a duplicate, which becomes a master piece of its rarity
    bool SelectUnit = false;  // the card is in another slot of the unit that the player is changing
    bool SelectSlot = false;  // the card is in the slot that the player is changing
    bool NewIcon = false;

    void SetSortType(SortType iSortType);  // chooses the value that icons show in a list with this order
};

class CardIconM : public CardIconBase {
    COMPONENT(CardIconM, CardIconBase)
public:
    using DisplayOption = CardIconMOption;

    Asset<Sprite> UnknownCardSprite;             // shown if the icon has no card
    std::vector<Ref<SceneObject>> ParamList;     // the row below the picture, then its two texts: the value's name and the value
    std::vector<Ref<SceneObject>> ToTicketList;  // the marks' parent, then N, R, SR, SSR
    Ref<SceneObject> SelectUnit, SelectSlot, NewIcon, FlashObject;
    Ref<Vyxo::Components::VyxoGUIAnimationController> FlashAnimation;

    std::optional<DisplayOption> Option;  // created by Initialize, used by each SetCardParam

    void Initialize();
    void SetCardParam(const CardParam& iCardParam);

    void OnStart() override { Initialize(); }

private:
    void ShowParam(const CardParam& card);
    void ShowFlash(bool isOn);
};

}  // namespace Ovra
