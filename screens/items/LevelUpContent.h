// The producer has risen to a new level, and what comes with it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class LevelUpContent : public ViewPopupContentBase {
    COMPONENT(LevelUpContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Common/LevelUpContent";

    Ref<SceneObject> goWindow_;    // with the rows Lv, Vital, Friend and LiveTicket
    Asset<SceneObject> goEffect_;

    // Each value before and after. The warning is shown if live tickets were lost for lack of room.
    static Ref<LevelUpContent> ShowPopup(int iPrevLv, int iAfterLv, int iPrevVital, int iAfterVital, int iPrevFriend, int iAfterFriend,
                                         int iPrevLiveTicket, int iAfterLiveTicket, bool bTicketWarning, HiddenCallback iOnHiddenCallback = {},
                                         DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void OnClickButton(int iButtonID) override;

private:
    void ShowRow(std::string_view row, int before, int after, std::string_view keyWhenSame) const;

    Ref<SceneObject> goPlayEffect_;
};

}  // namespace Ovra
