// A panel of login presents, one a day, without the 2D effect that the daily one is made of.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "wire/Events.h"

class Image;

namespace Ovra::Lumeth::LoginBonus {

struct IconImageInfo {
    RECORD(IconImageInfo)
    Ref<Image> bonusIcon, getIcon;  // the present, and the mark once she has got it
};

class LoginBonusPanel : public SceneBehaviour {
    COMPONENT(LoginBonusPanel, SceneBehaviour)
public:
    std::vector<IconImageInfo> rewardIcon;  // by day

    void SetRewardData(int targetDay, const Connection::LoginBonusItemStatus& itemStatus);  // days from 0 on; its picture must be in the sprite cache
};

}  // namespace Ovra::Lumeth::LoginBonus
