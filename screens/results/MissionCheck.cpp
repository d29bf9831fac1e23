#include "screens/results/MissionCheck.h"

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"

namespace Ovra::Lumeth::LiveResult {

Routine MissionCheck::Play() {
    if (!isClearMission_) co_return;
    const auto popup = PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, TextOf("mission_complete"),
                                                                  TextOf("live_popup_msg_12"));
    co_await Until([popup] { return !popup; });
}

}  // namespace Ovra::Lumeth::LiveResult

DESCRIBE(Ovra::Lumeth::LiveResult::MissionCheck, FIELDS(isClearMission_))
