/*
 * Fills the popups for the next reward and for the event's card; the variants for the two kinds of
 * event differ in blueprint and in the letter within their text keys. The two kinds of popup take
 * their data at different times. A reward popup is filled by ShowPopup as soon as the content
 * exists, while a card popup only stores the card there and draws it later in Initialize. In both,
 * ShowPopup returns null if the content couldn't be made.
 */
#include "screens/events/EventDetailContents.h"

#include "assets/SpritePack.h"
#include "catalog/CardUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/CardIconM.h"
#include "ui/core/Extensions.h"

namespace Ovra {

using Connection::EventRewardCardStatus;
using Connection::EventRewardItemStatus;

// Letter c and name excard_not_achieved give the key eventview_event_c_excard_not_achieved, so
// each text used here must exist for both letters.
template <class... Values>
static std::string DetailText(std::string_view letter, std::string_view name, const Values&... values) {
    return TextOf(Format("eventview_event_{0}_{1}", letter, name), values...);
}

// ---- the next reward ----

void EventRewardDetailContentBase::Fill(std::string_view letter, std::span<const EventRewardItemStatus> items, int pointsLeft) {
    // Only the first item is shown, even if the list has more. With an empty list, Show gets a
    // null pointer, and the points are still written below.
    const EventRewardItemStatus* reward = items.empty() ? nullptr : &items.front();
    std::string name = EventRewards::Show(reward, *rewardIcon, *rewardCardIcon);
    // Cleared first, because only a card with a master rank writes it again.
    masterRank->text = "";
    // A reward counts as a card only if it has no item id. Its plain name is then wrapped in the
    // card text, and the marks for idol type and rarity are set, which items don't get.
    if (reward && !reward->mst_item_id && reward->mst_card_id) {
        name = DetailText(letter, "reward_element_card_name", name);
        if (reward->master_rank >= 1) masterRank->text = DetailText(letter, "reward_element_card_rank", reward->master_rank);
        EventRewards::CardMarks{m_objIdolTypeIconList, m_objRarityList}.Show(*reward);
    }
    rewardName->text = name;
    nextRewardPoint->text = DetailText(letter, "reward_detail_pu_nextpt", pointsLeft);
}

Ref<EventCRewardDetailContent> EventCRewardDetailContent::ShowPopup(std::span<const EventRewardItemStatus> iItemList, int iPointsLeft,
                                                                    HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<EventCRewardDetailContent>(
        "Event/EventCRewardDetailContent", std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    // Needs the finished content, as Fill writes straight into its icons and texts.
    if (content) content->Fill("c", iItemList, iPointsLeft);
    return content;
}

Ref<EventDRewardDetailContent> EventDRewardDetailContent::ShowPopup(std::span<const EventRewardItemStatus> iItemList, int iPointsLeft,
                                                                    HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<EventDRewardDetailContent>(
        "Event/EventD/EventDRewardDetailContent", std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (content) content->Fill("d", iItemList, iPointsLeft);
    return content;
}

// ---- the event's card ----

void EventEXCardCheckContentBase::Initialize() {
    ViewPopupContentBase::Initialize();
    // Without a valid card id the popup stays as its blueprint has it.
    if (card_.mst_card_id < 1) return;
    std::vector<Image*> parts;
    // Gathers Parts0 to Parts5 in this order, for AttachCardSprite to spread the picture over
    // them.
    for (int i = 0; i < 6; ++i) parts.push_back(Vyxo::GetGUI(irCard_.Get(), "Parts{0}", i).Image);
    SpritePack::Load("IdolTypeSpritePack")->Paste(int(card_.idol_type), irCardIdolType_);
    // The rarity's sprites are at the odd places of the pack: rarity 1 takes number 1, rarity 2
    // number 3, rarity 4 number 7.
    SpritePack::Load("CardRaritySpritePack")->Paste(2 * int(card_.rarity) - 1, irCardRarity_);
    irCardName_->text = CardUtility::GetName(card_.mst_card_id);
    CardUtility::AttachCardSprite(card_.resource_id, false, true, parts);
    // Three cases: a card not yet won says so, one won with master rank 0 shows nothing, and from
    // rank 1 on the rank is shown.
    if (!card_.is_acquired) irCurrentMasterRank_->text = DetailText(Letter(), "excard_not_achieved");
    else irCurrentMasterRank_->text = card_.master_rank < 1 ? "" : DetailText(Letter(), "reward_element_card_rank", card_.master_rank);
    // The points to the next rank appear only while there is a next one; otherwise the text is
    // emptied.
    irNextPt_->text = card_.is_next ? DetailText(Letter(), "pu_excard_next_rank_point", card_.next_rank_point) : "";
}

Ref<EventCEXCardCheckContent> EventCEXCardCheckContent::ShowPopup(const EventRewardCardStatus& iCard, HiddenCallback iOnHiddenCallback,
                                                                  DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<EventCEXCardCheckContent>("Event/EventCEXCardCheckContent",
                                                                                         std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    // Stored after ShowContent has returned, so Initialize has to run later than that to find the
    // card.
    if (content) content->card_ = iCard;
    return content;
}

Ref<EventDEXCardCheckContent> EventDEXCardCheckContent::ShowPopup(const EventRewardCardStatus& iCard, HiddenCallback iOnHiddenCallback,
                                                                  DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<EventDEXCardCheckContent>("Event/EventD/EventDEXCardCheckContent",
                                                                                         std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (content) content->card_ = iCard;
    return content;
}

}  // namespace Ovra

// The four concrete popups add no fields, so their bases list them all. card_ isn't among them,
// since ShowPopup sets it at run time.
DESCRIBE(Ovra::EventRewardDetailContentBase,
         FIELDS(rewardIcon, rewardCardIcon, rewardName, nextRewardPoint, masterRank, m_objIdolTypeIconList, m_objRarityList))
DESCRIBE(Ovra::EventCRewardDetailContent)
DESCRIBE(Ovra::EventDRewardDetailContent)
DESCRIBE(Ovra::EventEXCardCheckContentBase, FIELDS(irCurrentMasterRank_, irCardName_, irNextPt_, irCard_, irCardIdolType_, irCardRarity_))
DESCRIBE(Ovra::EventCEXCardCheckContent)
DESCRIBE(Ovra::EventDEXCardCheckContent)
