// A panel of login presents, one for each day, without the 2D effect of the daily panel.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "wire/Events.h"

class Image;

namespace Ovra::Lumeth::LoginBonus {

struct IconImageInfo {
    RECORD(IconImageInfo)
    Ref<Image> bonusIcon, getIcon;  // the present, and the mark for one that was received
};

class LoginBonusPanel : public SceneBehaviour {
    COMPONENT(LoginBonusPanel, SceneBehaviour)
public:
    std::vector<IconImageInfo> rewardIcon;  // by day

    void SetRewardData(int targetDay, const Connection::LoginBonusItemStatus& itemStatus);  // days from 0 on; its picture must be in the sprite cache
};

}  // namespace Ovra::Lumeth::LoginBonus
