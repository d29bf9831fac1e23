/*
 * Lets the player choose items for a master lesson, previews the result and sends the request.
 * _InitializeLesson fills the item slots with what the player owns. _RefreshParam works out the
 * new rank, the parameters and each item's limit from the chosen amounts. _StartLesson asks for
 * confirmation, and only after a yes does it send the items and pass the reply to the effect
 * screen.
 */
#include "screens/growth/BrevantLessonView.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/cards/CardIconL.h"
#include "ui/core/Extensions.h"
#include "wire/Cards.h"

namespace Ovra {

using Connection::LessonTicket;

namespace Lumeth {

void BrevantLessonView::_InitializeLesson() {
    const auto settings = connection_->GetSettingFromCache();
    // The order must match ParamObjectList, which may have four entries at most.
    const int values[] = {cardStatus_.vocal, cardStatus_.dance, cardStatus_.visual, cardStatus_.life};
    for (size_t i = 0; i < ParamObjectList.size(); ++i) {
        Vyxo::GetGUI(ParamObjectList[i], "Before/Text").SetText("{0:#,0}", values[i]);
        // Nothing is chosen yet, so "After" starts with the same values as "Before".
        Vyxo::GetGUI(ParamObjectList[i], "After/Text").SetText("{0:#,0}", values[i]);
    }
    std::vector<LessonTicket> kinds;
    // The first config of the card's rarity that lists any items is used; later ones are ignored.
    for (const auto& config : settings->game_setting.master_lesson_config_list)
        if (kinds.empty() && config.rarity == cardStatus_.rarity) kinds = config.required_item_list;
    // Higher item IDs come first, and so get a slot first if there are more kinds than slots.
    std::ranges::stable_sort(kinds, std::greater<>(), &LessonTicket::mst_item_id);
    for (const LessonTicket& kind : kinds) {
        const auto* item = ItemUtility::GetStatus(kind.mst_item_id);
        // An item the player has none of takes up no slot. The last argument is always from 1 to
        // 4: ID 6 gives 6 % 4 + 1 = 3.
        if (item && item->amount > 0 && itemInfoList_.size() < mLessonItemList.size())
            _AddItem(kind.mst_item_id, kind.amount, kind.mst_item_id % 4 + 1);
    }
    for (size_t i = 0; i < mLessonItemList.size(); ++i) {
        Bind(*mLessonItemList[i], "idol_mst_lsn_msg_1");
        mLessonItemList[i]->Host()->SetActive(i < itemInfoList_.size());
    }
    Vyxo::GetGUI(this, "Body/ItemGroup/NoItemMessage").SetActive(itemInfoList_.empty());
}

void BrevantLessonView::_RefreshParam() {
    // One full bunch of items is worth one rank, so this is the number of ranks gained.
    const int ranks = _GetTotalBunchedValue();
    cardParam_.MasterRank = cardStatus_.master_rank + ranks;
    ShowCard();
    // With vocal 100, a bonus of 5 and 2 ranks, the preview shows 110. Life isn't in the list, so
    // its preview keeps the value from _InitializeLesson.
    const int after[] = {cardStatus_.vocal + ranks * cardStatus_.vocal_master_bonus, cardStatus_.dance + ranks * cardStatus_.dance_master_bonus,
                         cardStatus_.visual + ranks * cardStatus_.visual_master_bonus};
    for (size_t i = 0; i < std::size(after); ++i) Vyxo::GetGUI(ParamObjectList.at(i), "After/Text").SetText("{0:#,0}", after[i]);

    const int room = cardStatus_.master_rank_max - cardParam_.MasterRank;
    for (size_t i = 0; i < itemInfoList_.size(); ++i) {
        ItemInfo& item = itemInfoList_[i];
        // The item's own bunches are added back because room already has them taken off. With 10
        // to a bunch, 1 bunch chosen and room for 2 more ranks, the limit is 10 * (1 + 2) = 30, or
        // 25 if the player owns 25. Every item is updated, since choosing one leaves less room for
        // the others.
        item.MaxUseVal = std::min(item.BunchedValue * (item.Bunches() + room), item.Status.amount);
        mLessonItemList[i]->SetItemInfo(&item);
    }
}

Routine BrevantLessonView::_StartLesson(std::vector<ItemInfo> iUseItemList) {
    Connection::MasterLessonArgs args{.card_id = cardStatus_.card_id};
    const auto content = PopupManager::Instance()->ShowContent<MLConfirmContent>("Idol/MasterLesson/MLConfirmContent");
    if (!content) co_return;
    for (const ItemInfo& item : iUseItemList) {
        content->MaxRarity = std::max(content->MaxRarity, item.Rarity);
        content->DisplayItemInfoList.push_back({item.IconImage, item.Name, item.UseVal});
        args.ticket_list.push_back({item.Status.mst_item_id, item.UseVal});
    }
    // The popup is filled before this wait, and any answer but Ok leaves without sending a
    // request.
    if (co_await AnswerTo(content) != PopupAnswer::Ok) co_return;

    const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.MasterLesson(args); });
    if (!reply) co_return;
    // The card cache gets the new state before the next screen opens. The span presents the single
    // card as a list of one.
    Connection::Connection::Instance()->UpdateCardListCache(std::span(&reply->after_card, 1));
    JumpView(Ovra::ViewType::BrevantLessonEffect, *reply);
}

}  // namespace Lumeth

void MLConfirmContent::Initialize() {
    const auto gui = Vyxo::GetGUI(this);
    for (size_t i = 0; i < DisplayItemInfoList.size(); ++i) {
        const LessonDisplayItem& item = DisplayItemInfoList[i];
        // Rows count from 1: the first item goes to UseItem1. Only rows in use are switched on, so
        // the rest have to be hidden beforehand.
        const auto row = gui.GetGUI("ItemGroup/UseItem{0}", i + 1);
        row.SetActive(true);
        row.GetGUI("Icon").SetSprite(item.IconImage);
        row.GetGUI("UpGroup/Name").SetText(item.Name);
        row.GetGUI("DownGroup/NumText").SetText("{0:#,0}", item.UseVal);
    }
    // MaxRarity is the highest rarity among the chosen items; the warning appears from 2 up.
    gui.GetGUI("Warning").SetActive(MaxRarity > 1);
    gui.GetGUI("Warning/Message").SetText(TextOf("idol_mst_lsn_pop_msg_0", TextOf(Format("idol_common_lsn_rarity_{0}", MaxRarity))));
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::MLConfirmContent)
DESCRIBE(Ovra::Lumeth::BrevantLessonView, FIELDS(ParamObjectList, mLessonItemList))
