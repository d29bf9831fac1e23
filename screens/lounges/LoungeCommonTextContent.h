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

    static Ref<LoungeCommonTextContent> ShowPopup(PopupType type, const std::string& loungeId, DoneCallback onDone = {},
                                                  HiddenCallback iOnHiddenCallback = {});

    void Initialize() override;
    void onClickBreakupCheck();

protected:
    RoutineOf<bool> Send() override;
    const Texts& ActionTexts() const override;

private:
    PopupType popupType_ = PopupType::None;
    std::string dataLoungeId_;
};

}  // namespace Ovra
