/*
 * Shows one message and waits for the player's answer if isClearMission_ is set, and otherwise
 * ends without waiting.
 */
#include "screens/results/MissionCheck.h"

#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"

namespace Ovra::Lumeth::LiveResult {

Routine MissionCheck::Play() {
    if (!isClearMission_) co_return;
    co_await AnswerTo(KeyPopup::Show("mission_complete", "live_popup_msg_12", MessagePopupButtonType::Ok));
}

}  // namespace Ovra::Lumeth::LiveResult

DESCRIBE(Ovra::Lumeth::LiveResult::MissionCheck, FIELDS(isClearMission_))
