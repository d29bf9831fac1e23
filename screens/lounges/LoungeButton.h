// A button beside a producer's name: opens the producer's lounge or, if there is none, invites the producer into the player's lounge.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "screens/community/FriendSortContent.h"
#include "screens/lounges/LoungeParameter.h"

namespace Ovra::Lumeth {

class LoungeButton : public SceneBehaviour {
    COMPONENT(LoungeButton, SceneBehaviour)
public:
    enum Outcome { Invited, NotInvited, Opens };  // Opens: the producer's lounge opens
    using ClickCallback = std::function<void(Outcome)>;

    void InitSetting(LoungeParameter lparam, FriendParameter param, FriendSort sort, ClickCallback iOnClickCallback = {});
    void OnClick();

private:
    LoungeParameter lParam_;
    FriendParameter param_;
    FriendSort sort_ = FriendSort::Plv;
    ClickCallback onClickCallBack_;
};

}  // namespace Ovra::Lumeth
