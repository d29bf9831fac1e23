// Copies the player's settings into the parameters of a live.
#pragma once

namespace Ovra::Live {
class LiveSceneParameter;
}

namespace Ovra::UserSetting {

void CopyInLiveParam(Live::LiveSceneParameter& param);

}  // namespace Ovra::UserSetting
