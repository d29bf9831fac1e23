// The popup for joining, leaving, taking over or deleting a lounge, and for declining an invitation.
#pragma once
#include "screens/lounges/LoungeActionContent.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
}

namespace Ovra {

class LoungeCommonTextContent : public LoungeActionContent {
    COMPONENT(LoungeCommonTextContent, LoungeActionContent)
public:
    // Leave takes back an application, Out ends the membership, Remove declines an invitation. Master: the player replaces an absent master.
    enum class PopupType { None = -1, Apply, Join, Leave, Out, Kick, Breakup, Remove, Master, Num };

    Ref<SceneObject> goText;
    Ref<Vyxo::CustomGUI::VyxoToggle> goCheck;  // only in the popup for Breakup: the master must tick it before pressing OK

    static RoutineOf<LoungeActionResult> Run(PopupType type, std::string loungeId);

    void Initialize() override;
    void onClickBreakupCheck();

private:
    const Texts& ActionTexts() const override;
    RoutineOf<LoungeActionResult> Send() override;

    PopupType popupType_ = PopupType::None;
    std::string dataLoungeId_;
};

}  // namespace Ovra
