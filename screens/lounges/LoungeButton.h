// A button beside a producer: opens their lounge, or invites them into the player's.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "screens/community/FriendSortContent.h"
#include "screens/lounges/LoungeParameter.h"

namespace Ovra::Lumeth {

class LoungeButton : public SceneBehaviour {
    COMPONENT(LoungeButton, SceneBehaviour)
public:
    using ClickCallback = std::function<void(int)>;  // 1: invited; 2: not invited; 3: their lounge opens

    void InitSetting(LoungeParameter lparam, FriendParameter param, FriendSort sort, ClickCallback iOnClickCallback = {});
    void OnClick();

private:
    LoungeParameter lParam_;
    FriendParameter param_;
    FriendSort sort_ = FriendSort::Plv;
    ClickCallback onClickCallBack_;
};

}  // namespace Ovra::Lumeth
