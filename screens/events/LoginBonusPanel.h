// A panel with a login present for each day. Unlike LoginBonusEffect, it isn't animated.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "wire/Events.h"

class Image;

namespace Ovra::Lumeth::LoginBonus {

struct IconImageInfo {
    RECORD(IconImageInfo)
    Ref<Image> bonusIcon, getIcon;  // the present, and the mark "received"
};

class LoginBonusPanel : public SceneBehaviour {
    COMPONENT(LoginBonusPanel, SceneBehaviour)
public:
    std::vector<IconImageInfo> rewardIcon;  // by day

    // The first day is 0; the item's picture must be in the sprite cache.
    void SetRewardData(int targetDay, const Connection::LoginBonusItemStatus& itemStatus);
};

}  // namespace Ovra::Lumeth::LoginBonus
