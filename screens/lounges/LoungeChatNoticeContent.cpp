/*
 * Writes an on or off text into each row of the popup; _paramLoungeStatus has to be set before
 * Initialize runs.
 */
#include "screens/lounges/LoungeChatNoticeContent.h"

#include <algorithm>

#include "frame/data/TextManager.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void LoungeChatNoticeContent::Initialize() {
    using Connection::LoungeHistoryControlType;
    const auto& controls = _paramLoungeStatus.lounge_history_control_list;
    for (size_t i = 0; i < irItem.size(); ++i) {
        // Row 0 takes Basic and each further row the next enum value, so irItem must keep the
        // enum's order.
        const auto kind = LoungeHistoryControlType(int(LoungeHistoryControlType::Basic) + int(i));
        const auto control = std::ranges::find(controls, kind, &Connection::LoungeHistoryControlStatus::lounge_history_control_type);
        // A kind missing from the list counts as off.
        const bool isEnabled = control != controls.end() && control->is_enable;
        Vyxo::GetGUI(irItem[i]).SetText(TextOf(isEnabled ? "lounge_conf_pu_02" : "lounge_conf_pu_03"));
    }
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeChatNoticeContent, FIELDS(irItem))
