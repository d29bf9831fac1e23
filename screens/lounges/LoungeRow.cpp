/*
 * Fills one list row with a lounge's type, texts, master and dates. It keeps no state: the caller
 * supplies the row, the lounge and the login time, and the children are found by name.
 */
#include "screens/lounges/LoungeRow.h"

#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "screens/community/ProducerRow.h"
#include "screens/lounges/LoungeCommonColor.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth::LoungeRow {

// The login time is a parameter because its source differs: the invitation list passes the
// master's last login, the search list the lounge's own field.
void Show(const Vyxo::VyxoGUI& row, const Connection::LoungeStatus& lounge, const std::string& lastLogin) {
    using LoungeCommonColorEx::Label;
    const auto& master = lounge.master_user_summary;
    const bool needsApproval = lounge.approval_type == Connection::LoungeApprovalType::Approval;
    // Both children are set on each call, so a row that showed another lounge before keeps no old
    // label. An approval type other than Approval appears as free.
    row.GetGUI("LoungeType/Apply").SetActive(needsApproval);
    row.GetGUI("LoungeType/Free").SetActive(!needsApproval);
    row.GetGUI("Name").SetText(lounge.name);
    GeneralUtility::SetTextRestrictByWidth(row.GetGUI("Comment/Text"), lounge.comment);
    ProducerRow::ShowCard(row.GetGUI("Idol"), master.favorite_card, master.favorite_card_before_awake);
    row.GetGUI("Text").SetText(Label("lounge_info_07"));
    row.GetGUI("Master").SetText(master.name);
    row.GetGUI("Member").SetText(Label("lounge_info_08") + " " +
                                 TextOf("common_header_00_01", lounge.lounge_user_count, lounge.lounge_user_limit_count));
    row.GetGUI("Login").SetText(Label("lounge_info_10") + " " + TimeUtility::GetTimeDifferenceText(lastLogin));
    // The creation date is converted to local time before it is formatted, so the day shown can
    // differ from the server's.
    row.GetGUI("Create").SetText(Label("lounge_info_09") + " " + TimeUtility::LocalTime(lounge.create_date).Text("yyyy/MM/dd"));
}

}  // namespace Ovra::Lumeth::LoungeRow
