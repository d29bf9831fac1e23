// Missions that have been completed, and their rewards. So far a list of how many.
#pragma once
#include <span>

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/wire/Missions.h"

namespace Ovra::MissionCompleteContent {

inline Routine AllLoadRewardIcon(std::vector<Connection::MissionStatus>) { co_return; }
inline Ref<CommonPopupWindow> ShowPopup(std::span<const Connection::MissionStatus> missions, HiddenCallback iOnHiddenCallback = {},
                                        DestroyCallback iOnDestroyCallback = {}) {
    const auto texts = TextManager::Instance();
    return PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, texts->GetText("mission_complete"),
                                                      texts->GetText("mission_complete_text", int(missions.size())), std::move(iOnHiddenCallback),
                                                      std::move(iOnDestroyCallback));
}

}  // namespace Ovra::MissionCompleteContent
