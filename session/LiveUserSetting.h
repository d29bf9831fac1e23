// What the player's settings say about a live.
#pragma once

namespace Ovra::Live {
class LiveSceneParameter;
}

namespace Ovra::UserSetting {

void CopyInLiveParam(Live::LiveSceneParameter& param);  // that is about to start

}  // namespace Ovra::UserSetting
