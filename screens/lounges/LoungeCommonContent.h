// The popup for the master's actions on a member of the lounge or an applicant.
#pragma once
#include "screens/community/FriendSortContent.h"
#include "screens/lounges/LoungeActionContent.h"

namespace Ovra {

class LoungeCommonContent : public LoungeActionContent {
    COMPONENT(LoungeCommonContent, LoungeActionContent)
public:
    enum class PopupType { None = -1, Kick, MasterAssingn, Approval, Reject, Num };

    Ref<SceneObject> goProfile, goSortTitle, goText;

    static RoutineOf<LoungeActionResult> Run(PopupType type, Lumeth::FriendParameter param, FriendSort sort = FriendSort::LP);

    void Initialize() override;

private:
    const Texts& ActionTexts() const override;
    RoutineOf<LoungeActionResult> Send() override;

    PopupType popupType_ = PopupType::None;
    Lumeth::FriendParameter friendParam_;
    FriendSort sortItem_ = FriendSort::LP;
};

}  // namespace Ovra
