// Asks for the multiplier of a tour's live or job, while the event is boosted. It multiplies the price and the points.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class EventDMagnificationSelectContent : public ViewPopupContentBase {
    COMPONENT(EventDMagnificationSelectContent, ViewPopupContentBase)
public:
    std::vector<Ref<Text>> Texts;  // two titles, then two values: what the player has, and the price
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> BoostMagnificationsToggleGroup;

    // ---- set before it opens ----
    int Possesion = 0, MaxPossesion = 0;   // in stamina or tickets; Possesion: what the player has; MaxPossesion: the most that a choice may cost
    int BaseUsed = 0;                      // the price for multiplier 1
    bool IsEventCourse = false;            // whether the price is in tickets, not stamina
    std::vector<int> BoostMagnifications;  // in ascending order

    int Magnification() const;

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
    void OnChangeBoost(int iSelectedId, int iPrevId);

private:
    void ShowPossession();
    void _RefreshBoost();
    Routine _RecoverStamina();
};

}  // namespace Ovra
