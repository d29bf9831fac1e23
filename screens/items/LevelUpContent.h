// Shows the producer's new level, and what it changes.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class LevelUpContent : public ViewPopupContentBase {
    COMPONENT(LevelUpContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Common/LevelUpContent";

    Ref<SceneObject> goWindow_;  // holds the rows Lv, Vital, Friend and LiveTicket
    Asset<SceneObject> goEffect_;

    // Takes each value before and after the new level. bTicketWarning: live tickets were lost, because the player has the maximum.
    static Ref<LevelUpContent> ShowPopup(int iPrevLv, int iAfterLv, int iPrevVital, int iAfterVital, int iPrevFriend, int iAfterFriend,
                                         int iPrevLiveTicket, int iAfterLiveTicket, bool bTicketWarning, HiddenCallback iOnHiddenCallback = {},
                                         DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;

private:
    void ShowRow(std::string_view row, int before, int after, std::string_view keyWhenSame) const;

    Ref<SceneObject> goPlayEffect_;
};

}  // namespace Ovra
