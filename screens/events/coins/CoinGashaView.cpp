/*
 * Shows the player's coins and the price of a draw, and sends draws to the server. OnInitialize
 * fetches the state, loads the pictures and only then fills the screen, as each step needs what
 * the one before it got. A draw goes through DrawForCoins, which the result screen uses as well;
 * it puts the reply into the shared parameter and opens the animation. InitializeUI runs again
 * after each draw to show the new amount.
 */
#include "screens/events/coins/CoinGashaView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/EventCommon.h"
#include "catalog/ItemUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "screens/events/coins/CoinGashaRemunerationContent.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/TouchLock.h"

namespace Ovra::Lumeth {

constexpr float FadeTime = 0.4f;

// The number of draws that the coins pay for, up to MostDraws: 57 coins at a price of 10 give 5 if
// the limit allows it. A price of 0, as in a status that was never filled, gives 0 instead of a
// division by zero.
int CoinGashaView::DrawsFor(int coins, int price) { return price > 0 ? std::min(coins / price, MostDraws) : 0; }

// ---- preparing ----

Routine CoinGashaView::OnInitialize() {
    const auto* event = Given<int>();
    // 0 stands for "no event given" and makes FetchState look for one.
    param_->EventID = event ? *event : 0;
    co_await FetchState();
    // The reward list is the last thing FetchState gets, and its early exits leave it null, so
    // this one check covers them all.
    if (!rewardListReply_) {  // there is no coin draw now
        CancelView = true;
        GeneralUtility::JumpTitle();
        co_return;
    }
    co_await LoadPictures();
    InitializeUI();
}

// The requests run in sequence because each needs an id from the one before: the event, its coin
// draw, then the status and rewards of that draw.
Routine CoinGashaView::FetchState() {
    const auto server = ConnectionManager::Instance();
    if (param_->EventID == 0) {  // when the player comes back, there is no argument: finds the event that has coins
        const auto reply = co_await server->Require(&Connection::ServerCalls::GetEventList);
        const auto event = std::ranges::find(reply->event_list, Connection::EventType::VantorLiveCollection, &Connection::EventStatus::event_type);
        if (event == reply->event_list.end()) co_return;
        param_->EventID = event->mst_event_id;
    }
    const auto event = co_await server->Require([this](auto& call) { return call.GetEventType2({param_->EventID}); });
    param_->PageEndData = event->data.page_end_date;
    if (event->mst_coin_gasha_id_list.empty()) co_return;
    // Just the first coin draw of the event is used.
    const int gasha = event->mst_coin_gasha_id_list.front();
    param_->CoinGashaStatus = (co_await server->Require([&](auto& call) { return call.GetCoinGasha({gasha}); }))->event_coin_gasha;
    if (!param_->CoinGashaStatus.mst_coin_gasha_id) co_return;
    rewardListReply_ = co_await server->Require([&](auto& call) { return call.GetCoinGashaRewardList({gasha}); });
}

Routine CoinGashaView::LoadPictures() {
    std::vector<int> items;
    std::vector<std::string> cards;
    const auto collect = [&](const auto& rewards) {
        for (const auto& reward : rewards) {
            if (reward.event_coin_gasha_reward_item_list.empty()) continue;
            // The popup shows only the first item of each reward, so the others need no picture.
            const auto& first = reward.event_coin_gasha_reward_item_list.front();
            if (first.mst_item_id && !std::ranges::count(items, first.mst_item_id)) items.push_back(first.mst_item_id);
            if (!first.resource_id.empty()) cards.push_back(first.resource_id);
        }
    };
    collect(rewardListReply_->event_coin_gasha_reward_list);
    collect(rewardListReply_->event_coin_consumption_list);
    co_await ItemUtility::LoadIconSprite(items);
    if (!cards.empty()) co_await CardUtility::LoadCardIconSprite(cards, "m");
    // One of the bundle names depends on the event id, which is known only after FetchState.
    co_await bindingUI->DownloadAndAttachUI({EventCommon::bundleName_event_common, EventCommon::GetCoinGashaAssetBundleName(param_->EventID)});
}

void CoinGashaView::InitializeUI() {
    const Connection::EventCoinGashaStatus& gasha = param_->CoinGashaStatus;
    // Kept as a member so that the button for many draws sends exactly the number it shows. With
    // 57 coins at a price of 10, and a limit of at least 5, it offers 5 draws for 50 coins.
    manyCount_ = DrawsFor(gasha.coin_amount, gasha.draw1_coin_value);
    const auto show = [this](TextId id, std::string_view key, const auto&... values) { TextList[size_t(id)]->text = TextOf(key, values...); };
    TextList[size_t(TextId::Period)]->text = TextOfTime("eventview_cngsh_msg_01", TimeUtility::LocalTime(param_->PageEndData));
    show(TextId::Coins, "eventview_cngsh_msg_03", gasha.coin_amount);
    show(TextId::Used, "eventview_cngsh_msg_03", gasha.coin_consumption);
    show(TextId::PriceOfOne, "eventview_cngsh_msg_03", gasha.draw1_coin_value);
    show(TextId::Many, "eventview_cngsh_btn_05", manyCount_);
    show(TextId::PriceOfMany, "eventview_cngsh_msg_03", manyCount_ * gasha.draw1_coin_value);
    ButtonList[size_t(ButtonId::One)]->SetEnable(manyCount_ > 0);
    ButtonList[size_t(ButtonId::One)]->Refresh();
    // Hidden at one draw, where it would do the same as the other button, and at none.
    ButtonList[size_t(ButtonId::Many)]->Host()->SetActive(manyCount_ > 1);
}

// ---- buttons ----

Routine DrawForCoins(CoinGashaParamPtr param, int times) {
    // Held until the routine ends, so that a second tap can't send another draw while the first is
    // under way.
    TouchLock lock;
    const auto reply = co_await ConnectionManager::Instance()->Request(
        [&](auto& server) { return server.CastCoinGasha({times, param->CoinGashaStatus.mst_coin_gasha_id}); });
    // Without a reply the parameter keeps its old contents and no other screen opens.
    if (!reply) co_return;
    // Stored before the jump, because the animation and the result both read the reply from this
    // shared object.
    param->CastGashaReply = *reply;
    param->CoinGashaStatus.coin_amount = reply->event_coin.amount;
    UIManager::Instance()->Filter->Show(FadeTime);
    ViewManager::Instance()->JumpView(ViewType::CoinGashaEffect, param);
}

Routine CoinGashaView::Draw(int times) {
    co_await DrawForCoins(param_, times);
    // Also runs after a failed request, where it shows the same values again.
    InitializeUI();
}

void CoinGashaView::OnClickOneTimeGasha() { StartRoutine(Draw(1)); }
void CoinGashaView::OnClickManyTimeGasha() { StartRoutine(Draw(manyCount_)); }

void CoinGashaView::ShowRemunerationPopup(bool next) {
    // The reward list was fetched when the screen opened, and draws don't update coin_consumption,
    // so the popup's progress and received marks both date from that time.
    CoinGashaRemunerationContent::ShowPopup(rewardListReply_, param_->CoinGashaStatus.coin_consumption, bindingUI->SpriteList["get_mark"], next);
}
void CoinGashaView::OnClickShowRemunerationPopup() { ShowRemunerationPopup(false); }
void CoinGashaView::OnClickShowNextRemunerationPopup() { ShowRemunerationPopup(true); }
void CoinGashaView::OnClickCardDetail() { WebViewContent::ShowPopup("eventview_event_reward_pu", WebviewUrl::GetEventCardDatail(param_->EventID)); }

void CoinGashaView::OnClickViewReturn() {
    UIManager::Instance()->Filter->Show(FadeTime);
    ViewBase::OnClickViewReturn();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CoinGashaView, FIELDS(ButtonList, TextList, bindingUI),
         HANDLERS(OnClickOneTimeGasha, OnClickManyTimeGasha, OnClickShowRemunerationPopup, OnClickShowNextRemunerationPopup, OnClickCardDetail))
