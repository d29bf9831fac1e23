/*
 * Fills two scroll lists from one server reply: the prizes in the box and the rewards for used
 * coins. ShowPopup stores the data and picks the tab, and Initialize then connects the lists to
 * it. Both lists draw their elements through ShowElement and differ in the footer and in when an
 * element counts as received.
 */
#include "screens/events/coins/CoinGashaRemunerationContent.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/CardIconM.h"
#include "screens/events/EventRewards.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

// Turns the index of a reward into the row to scroll to.
constexpr int RewardsInRow = 2;

void CoinGashaRemunerationContent::ShowPopup(std::shared_ptr<Connection::GetCoinGashaRewardListReply> rewards, int consumption, Asset<Sprite> stamp,
                                             bool isAtNext) {
    const auto content = PopupManager::Instance()->ShowContent<CoinGashaRemunerationContent>(BlueprintPath);
    if (!content) return;
    content->rewards_ = std::move(rewards);
    content->consumption_ = consumption;
    content->stamp_ = std::move(stamp);
    content->isAtNext_ = isAtNext;
    // The base class's tab index is set here, before Initialize runs; tab 0 holds the rewards for
    // used coins.
    if (isAtNext) content->SelectTabIndex = 0;
}

void CoinGashaRemunerationContent::Initialize() {
    // Both references point into the reply that rewards_ owns. The callbacks below keep using them
    // after Initialize has returned, so rewards_ must not be replaced while the popup is open.
    const auto& box = rewards_->event_coin_gasha_reward_list;
    const auto& used = rewards_->event_coin_consumption_list;
    GashaScroll->RefreshElementCallback.Add(this, [this, &box](int item, int, Ref<SceneObject> element) {
        const auto& reward = box[size_t(item)];
        // An endless prize has no stock to count, so it gets a fixed text and is never marked as
        // received.
        if (reward.is_infinity) ShowElement(element, reward.event_coin_gasha_reward_item_list, false, TextOf("eventview_cngsh_pop_msg_02"));
        else
            ShowElement(element, reward.event_coin_gasha_reward_item_list, reward.stock == reward.max_stock,
                        Format("{0}/{1}", reward.stock, reward.max_stock));
    });
    CoinScroll->RefreshElementCallback.Add(this, [this, &used](int item, int, Ref<SceneObject> element) {
        const auto& reward = used[size_t(item)];
        // A received reward shows its own goal as the progress, so the count doesn't run past it.
        // With 250 coins used, a received goal of 100 reads "100/100" and an open goal of 500
        // reads "250/500".
        ShowElement(element, reward.event_coin_gasha_reward_item_list, reward.is_received,
                    Format("{0:#,0}/{1:#,0}", reward.is_received ? reward.consumption : consumption_, reward.consumption));
    });
    // The counts are set after the callbacks, so an element that is refreshed at once can already
    // be filled.
    GashaScroll->SetScrollItemVal(int(box.size()));
    CoinScroll->SetScrollItemVal(int(used.size()));
    if (isAtNext_) {
        const auto next = std::ranges::find(used, false, &Connection::MstCoinGashaConsumptionRewardStatus::is_received);
        // The integer division gives the row: index 5 is in row 2. If every reward has been
        // received, the list starts at row 0.
        CoinScroll->SetFittingPosition(next == used.end() ? 0 : int(next - used.begin()) / RewardsInRow, 0, 0);
    }
    ViewPopupContentBase::Initialize();
}

void CoinGashaRemunerationContent::ShowElement(Ref<SceneObject> element, const std::vector<Connection::EventRewardItemStatus>& rewards,
                                               bool isReceived, const std::string& footer) const {
    const auto row = Vyxo::GetGUI(element.Get());
    EventRewards::Show(rewards.empty() ? nullptr : &rewards.front(), *row.GetGUI("Icon").Image, *row.GetGUI("Card").GetComponent<CardIconM>());
    row.GetGUI("Infomation").SetText(rewards.empty() ? "" : EventRewards::NameOf(rewards.front()));
    row.GetGUI("FooterText").SetText(footer);
    row.GetGUI("GetFilter").SetActive(isReceived);
    // Without a stamp, the element keeps the picture it came with.
    if (stamp_) row.GetGUI("GetFilter/Icon").Image->sprite = stamp_;
}

}  // namespace Ovra

DESCRIBE(Ovra::CoinGashaRemunerationContent, FIELDS(GashaScroll, CoinScroll))
