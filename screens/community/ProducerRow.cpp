/*
 * Fills the parts that rows of producers have in common, in scene objects that the caller passes
 * in. The functions keep no state of their own, so a list combines those it needs and calls them
 * again when a row has to show another producer. ShowWho draws the card through ShowCard, which
 * also serves for a single icon.
 */
#include "screens/community/ProducerRow.h"

#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "screens/cards/CardIconM.h"
#include "screens/lounges/LoungeButton.h"
#include "screens/missions/Achievement.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth::ProducerRow {

using Vyxo::VyxoGUI;

void ShowCard(const VyxoGUI& icon, const Connection::CardStatus& card, bool isBeforeAwake, bool isValidLongPress) {
    const auto shown = icon.GetComponent<CardIconM>();
    shown->Initialize();
    shown->ValidLongPress = isValidLongPress;
    // A card without a resource_id counts as no card, and the icon gets an empty CardParam.
    CardParam param = card.resource_id.empty() ? CardParam() : CardParam(card, true);
    // The flag can only take the awakened look away; it never gives it to a card that lacks it.
    if (isBeforeAwake) param.Awakening = false;
    shown->SetCardParam(param);
}

void ShowWho(const VyxoGUI& row, const Connection::UserSummary& who, const SpritePack& ranks, bool isValidLongPress) {
    row.GetGUI("Name").SetPlainText(who.name);
    row.GetGUI("Achievement").GetComponent<Achievement>()->SetAchievementID(who.mst_achievement_id);
    ranks.Paste(int(who.producer_rank), row.GetGUI("PRank").Image);
    ShowCard(row.GetGUI("Idol"), who.favorite_card, who.favorite_card_before_awake, isValidLongPress);
}

void ShowComment(const VyxoGUI& row, std::string_view comment) { GeneralUtility::SetTextRestrictByWidth(row.GetGUI("Comment/Text"), comment); }

void ShowSortStatus(const VyxoGUI& row, const FriendParameter& who, FriendSort sort, FriendDate date) {
    // The child keeps whatever it showed before.
    if (sort == FriendSort::None) return;
    const std::string what = TextOf(FriendSortKey(sort, date));
    // The level's label is used as it is, while the other labels are first put into the text
    // common_parts_02.
    row.GetGUI("SortStatus").SetText((sort == FriendSort::Plv ? what : TextOf("common_parts_02", what)) + " " + FriendSortValue(who, sort, date));
}

void ShowLounge(const VyxoGUI& row, const FriendParameter& who, FriendSort sort, LoungeTransition from, std::function<void()> onInvited) {
    const LoungeParameter lounge{who.lounge_id, who.lounge_name, who.lounge_user_state, from};
    row.GetGUI("LoungeButton")
        .GetComponent<LoungeButton>()
        ->InitSetting(lounge, who, sort, [told = std::move(onInvited)](LoungeButton::Outcome what) {
            // Other outcomes are dropped. onInvited has to hold a function, since calling an empty
            // std::function throws.
            if (what == LoungeButton::Invited) told();
        });
}

void SetButton(const VyxoGUI& button, std::string_view textKey, std::function<void()> onClick) {
    button.VyxoButton->SetText(textKey);
    button.VyxoButton->Refresh();
    button.VyxoButton->SetOnClickEvent(std::move(onClick));
}

}  // namespace Ovra::Lumeth::ProducerRow
