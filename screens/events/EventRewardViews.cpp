/*
 * Shows the rewards of an event in three tabs, with one list on screen at a time. OnInitialize
 * turns the cached reply into rows and waits for their icons before it connects the scroll list
 * and opens tab 0. InitializeTab writes the player's points or rank and gives the list its row
 * heights; RefreshElementEvent then fills a row by its index, with SetIconAndName for a reward.
 * All of them depend on tab_, which selects the list, the layout child and the text keys, so it is
 * set first. The subclasses supply just the letter for text keys and the player's standing.
 */
#include "screens/events/EventRewardViews.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "catalog/EventCommon.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "net/Connection.h"
#include "screens/cards/CardIcons.h"
#include "screens/missions/Achievement.h"
#include "shell/views/UIManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::Lumeth {

using Connection::RankingReleaseState;
using Vyxo::VyxoGUI;

// Builds the key from the kind's letter and the name: "aggregate" in EventCRewardView gives
// "eventview_event_c_aggregate". The values are passed on to fill the text.
template <class... Values>
std::string EventRewardViewBase::EventTextOf(std::string_view name, const Values&... values) const {
    return TextOf(Format("eventview_event_{0}_{1}", Letter(), name), values...);
}

// Reads the cache anew at each call. Without a reply the result is 0 points and the state None, so
// InitializeTab can use it unchecked.
EventRewardViewBase::Standing EventCRewardView::Now() const {
    const auto event = connection_->freeCache.eventType3Reply;
    return event ? Standing{event->event_point.point, event->ranking_release_state} : Standing();
}
EventRewardViewBase::Standing EventDRewardView::Now() const {
    const auto event = connection_->freeCache.eventType4Reply;
    return event ? Standing{event->event_point.point, event->ranking_release_state} : Standing();
}

// ---- loading ----

Routine EventRewardViewBase::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    // May be null. The three lists then stay empty, and the tabs open without rows.
    reply_ = connection_->freeCache.getEventRankingRewardListReply;
    co_await bindingUI->DownloadAndAttachUI({EventCommon::bundleName_event_common});
    if (reply_) commonElementList_ = EventRewardRows::CreateCommonElementList(*reply_);
    // Must end before rows are filled, because SetIconAndName attaches icons without waiting for a
    // load.
    co_await CacheIcons();
    // Connected before InitializeTab sets the row count, so a row isn't asked for while there is
    // no handler.
    irScroll_->RefreshElementCallback.Add(this, [this](int item, int page, Ref<SceneObject> element) { RefreshElementEvent(item, page, element); });
    InitializeTab(0);
}

void EventRewardViewBase::OnClickViewReturn() {
    UIManager::Instance()->Filter->Show(0.4f);
    ViewBase::OnClickViewReturn();
}

// Gathers the ids of all three lists by kind, each id once, and then loads one kind after the
// other. A kind that doesn't occur starts no load.
Routine EventRewardViewBase::CacheIcons() {
    std::vector<int> items, achievements, costumes;
    std::vector<std::string> cards;
    const auto add = [](auto& list, const auto& value) {
        if (!std::ranges::count(list, value)) list.push_back(value);
    };
    for (const auto& list : commonElementList_)
        for (const CommonElement& element : list) {
            // Headings have id 0. Without this check they would fall into the last branch and be
            // loaded as costumes.
            if (!element.id) continue;
            if (element.elementType == ElementType::item) add(items, element.id);
            else if (element.elementType == ElementType::card) add(cards, element.resourceId);
            else if (element.elementType == ElementType::achievement) add(achievements, element.id);
            else add(costumes, element.id);
        }
    if (!items.empty()) co_await ItemUtility::LoadIconSprite(items);
    if (!cards.empty()) co_await CardUtility::LoadCardIconSprite(cards, "m");
    if (!achievements.empty()) co_await ProfileUtility::LoadAchivementSprite(achievements);
    if (!costumes.empty()) co_await CostumeUtility::LoadCostumeIconSprite(costumes, "m");
}

// ---- tabs ----

void EventRewardViewBase::OnChangeTab(int iTabId, int) { InitializeTab(iTabId); }

// Switches to a tab: first the standing at the top, then the row heights, then the scroll
// position. The steps after the first line rely on tab_ being valid.
void EventRewardViewBase::InitializeTab(int tab) {
    // Keeps the index for Shown() in range: -1 becomes 0, and 5 becomes 2.
    tab_ = std::clamp(tab, 0, int(commonElementList_.size()) - 1);
    const Standing now = Now();
    // Tab 0 gets a ranking here too but doesn't use it. It may be null, so the branches below test
    // tab_ before they read it.
    const auto& ranking = tab_ == 1 ? connection_->freeCache.myPointRanking : connection_->freeCache.myHighScoreRanking;
    txtLeftUpTitle->text = EventTextOf(Format("reward_view_tab_{0}_righttop_label", tab_));
    // This comes first, so a cached rank isn't shown while the ranks are being aggregated. A
    // missing ranking or a rank below 1 gives "---"; the last branch can therefore read the rank
    // without a check.
    if (tab_ > 0 && now.state == RankingReleaseState::Aggregate) txtLeftUpValue->text = EventTextOf("aggregate");
    else if (tab_ > 0 && (!ranking || ranking->rank < 1)) txtLeftUpValue->text = "---";
    else txtLeftUpValue->text = EventTextOf(Format("reward_view_tab_{0}_righttop_value", tab_), tab_ ? ranking->rank : now.points);

    const auto rows = std::make_shared<Vyxo::CustomGUI::VyxoPlacementItemManager>();
    // Rows are added in the order of Shown(), so a row's index is also the index of its element. A
    // heading is 45 high and a reward 128.
    for (const CommonElement& element : Shown())
        rows->AddItem(element.elementType == ElementType::rankUpperToLower ? RankHeight : RewardHeight, HeightInterval);
    irScroll_->SetScrollItemVal(int(Shown().size()), rows);
    // Lists for ranks start at the top. An empty list must leave here too, as the index computed
    // below would be -1.
    if (tab_ > 0 || Shown().empty()) return irScroll_->SetScrollPosition(0);
    const auto next = std::ranges::find(Shown(), false, &CommonElement::isReceived);
    // Goes to the first reward that hasn't been received. If all ten of a list are received, the
    // search ends at 10 and the limit makes it 9, the last row.
    irScroll_->SetFittingPosition(std::min(int(next - Shown().begin()), int(Shown().size()) - 1), 0, 0);
}

// ---- rows ----

void EventRewardViewBase::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // The cast turns a negative index into a huge one, so one comparison rejects both ends.
    if (!reply_ || size_t(iElementIndex) >= Shown().size()) return;
    const CommonElement& element = Shown()[size_t(iElementIndex)];
    const VyxoGUI row(iElementObject.Get());
    const bool isHead = element.elementType == ElementType::rankUpperToLower;
    // Sets the layouts of all tabs, not just the current one, so that nothing stays visible from
    // what the object showed before. In a heading all of them are off.
    for (int i = 0; i < int(commonElementList_.size()); ++i) row.GetGUI("RewardLayout{0}", i).SetActive(i == tab_ && !isHead);
    const VyxoGUI head = row.GetGUI("RankLayout"), layout = row.GetGUI("RewardLayout{0}", tab_);
    head.SetActive(isHead);
    if (isHead) {
        head.GetGUI("Text").SetText(EventTextOf("reward_element_receivable_rank_tab1", element.upperRank, element.lowerRank));
        head.GetGUI("Border").SetSprite(bindingUI->SpriteList["eventpic_border"]);
        return;
    }
    SetIconAndName(layout, element);
    // The points needed and the mark "received" exist in the list for points alone.
    if (tab_ > 0) return;
    // This layout has two branches, and whatever isn't an item uses "Card". SetIconAndName makes
    // the same choice, so the two must be changed together.
    const bool isItem = element.elementType == ElementType::item;
    layout.GetGUI("Item").SetActive(isItem);
    layout.GetGUI("Card").SetActive(!isItem);
    layout.GetGUI(isItem ? "Item/EventPt" : "Card/EventPt").SetText(EventTextOf("reward_element_receivable_eventpt", element.receivableValue));
    layout.GetGUI("Received/Mark").SetSprite(bindingUI->SpriteList["get_mark"]);
    layout.GetGUI("Received").SetActive(element.isReceived);
}

// Works in two steps: the tab and the kind decide which children hold the icon and the name, then
// the kind decides how they are filled. Headings don't get here, since RefreshElementEvent returns
// before.
void EventRewardViewBase::SetIconAndName(const VyxoGUI& gui, const CommonElement& element) const {
    VyxoGUI icon, name = tab_ ? gui.GetGUI("Name") : gui.GetGUI(element.elementType == ElementType::item ? "Item/Name" : "Card/Name");
    if (tab_ == 0) icon = gui.GetGUI(element.elementType == ElementType::item ? "Item/Icon" : "Card/CardIconM");
    else if (tab_ == 2) icon = gui.GetGUI("Achievement");
    else {
        const std::pair<ElementType, const char*> icons[] = {
            {ElementType::item, "ItemIcon"},
            {ElementType::card, "CardIconM"},
            {ElementType::costume, "CostumeIconM"},
            {ElementType::achievement, "DefaultAchievementIcon"},
        };
        // The layout for ranks by points has a child for each kind of icon. Just the one that
        // matches stays active, and it becomes the target for the code below.
        for (const auto& [kind, path] : icons) {
            const VyxoGUI one = gui.GetGUI(path);
            one.SetActive(kind == element.elementType);
            if (kind == element.elementType) icon = one;
        }
        gui.GetGUI("Warning").SetActive(element.elementType == ElementType::costume);
    }

    switch (element.elementType) {
        case ElementType::costume: {
            Connection::CostumeStatus costume;
            costume.mst_costume_id = element.id;
            costume.resource_id = element.resourceId;
            costume.mst_idol_id = element.idolId;
            CostumeUtility::SetIconM(icon.GO, costume, false);
            name.SetText(EventTextOf("reward_element_costume_name", CostumeUtility::GetName(element.id)));
            break;
        }
        case ElementType::card: {
            Connection::CardStatus card;
            card.mst_card_id = element.id;
            card.resource_id = element.resourceId;
            card.master_rank = element.masterRank;
            card.rarity = element.rarity;
            card.ex_type = element.exType;
            card.idol_type = element.idolType;
            CardUtility::SetIconM(icon.GO, card, false);
            std::string text = EventTextOf("reward_element_card_name", CardUtility::GetName(element.id));
            // A card with a master rank gets a second line for it; with rank 0 the name stands
            // alone.
            if (element.masterRank > 0) text += "\n" + EventTextOf("reward_element_card_rank", element.masterRank);
            name.SetText(text);
            break;
        }
        case ElementType::achievement:
            // Ranks by scores have their range in the reward's own row, while ranks by points have
            // it in a heading above.
            if (tab_ == 2) {
                gui.GetGUI("Rank").SetText(EventTextOf("reward_element_receivable_rank_tab2", element.upperRank, element.lowerRank));
                icon.GetComponent<Achievement>()->SetAchievementID(element.id);
            }
            name.SetText(EventTextOf("reward_element_achievement_name", ProfileUtility::GetAchivementNameText(element.id)));
            break;
        case ElementType::item:
            // The key ends with the number of the item's type: a type with the value 3 uses
            // "reward_element_item_name_3". A new type therefore needs its own text for each event
            // letter.
            name.SetText(
                EventTextOf(Format("reward_element_item_name_{0}", int(element.itemType)), ItemUtility::GetName(element.id), element.amount));
            icon.SetActive(true);
            ItemUtility::AttachIconSprite(element.id, icon.Image);
            break;
        case ElementType::rankUpperToLower: break;
    }
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::EventRewardViewBase, FIELDS(txtLeftUpTitle, txtLeftUpValue, irVyxoToggleGroup_, irScroll_, bindingUI), HANDLERS(OnChangeTab))
DESCRIBE(Ovra::Lumeth::EventCRewardView)
DESCRIBE(Ovra::Lumeth::EventDRewardView)
