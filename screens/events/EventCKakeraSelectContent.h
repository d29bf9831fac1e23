// Asks for a multiplier before the event's song is played. It multiplies the song's price in kakera and the points.
#pragma once
#include <array>

#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class EventCKakeraSelectContent : public ViewPopupContentBase {
    COMPONENT(EventCKakeraSelectContent, ViewPopupContentBase)
public:
    static constexpr std::array DefaultMagnificationValue_{1, 2, 4, 0, 0};

    Ref<Text> irUserKakeraTitle_, irUserKakeraValue_, irConsumeKakeraTitle_, irConsumeKakeraValue_, irWarnningText_;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irMagnificationToggle_;
    std::vector<Ref<Text>> irMagnificationValues_;  // one for each toggle

    static Ref<EventCKakeraSelectContent> ShowPopup(int iBaseConsumeKakeraNum, int iUserKakeraNum, HiddenCallback iOnHiddenCallback = {},
                                                    DestroyCallback iOnDestroyCallback = {});
    int GetCurrentMagnification() const;  // valid once the popup is open

    void Initialize() override;
    void OnChangeToggleGroup(int iSelectedId, int iPrevId);

private:
    int selectedToggleId_ = 0, userKakeraNum_ = 0, baseConsumeKakeraNum_ = 0, consumeKakeraNum_ = 0;
    std::vector<int> magnificationTable_;
};

class EventCStaminaSelectContent : public ViewPopupContentBase {
    COMPONENT(EventCStaminaSelectContent, ViewPopupContentBase)
};

}  // namespace Ovra
