// For how many times its price a tour's live or job is played, while the event is boosted.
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
    std::vector<Ref<Text>> Texts;  // what is held and what it takes: two titles, two values
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> BoostMagnificationsToggleGroup;

    // ---- set before it opens ----
    int Possesion = 0, MaxPossesion = 0;  // stamina or tickets
    int BaseUsed = 0;                     // once
    bool IsEventCourse = false;           // it takes tickets
    std::vector<int> BoostMagnifications; // rising

    int Magnification() const;

    void Initialize() override;
    void OnClickButton(int iButtonID) override;
    void OnChangeBoost(int iSelectedId, int iPrevId);

private:
    void ShowPossession();
    void _RefreshBoost();
    Routine _RecoverStamina();
};

}  // namespace Ovra
