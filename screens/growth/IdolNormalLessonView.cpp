/*
 * Lets the player choose lesson tickets for a card, shows what they would bring, and sends them to
 * the server. Each figure comes from a plan built on the spot from the card, the settings, the
 * chosen items and the player's money. _RefreshParam stores the money that would be left in
 * useAfterMoney_; the rows, the confirmation and the check whether a lesson may start read it
 * there. After the player agrees, the reply updates the card cache and goes on to the effect view.
 * The popups take their values from fields that must be filled before their Initialize runs.
 */
#include "screens/growth/IdolNormalLessonView.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Cards.h"

namespace Ovra {

using Connection::ItemStatus;
using Connection::ItemType;
using Connection::Rarity;

namespace Lumeth {

// Dereferences settings_, so it may only be called after _InitializeLesson has fetched them.
NormalLessonPlan IdolNormalLessonView::Plan() { return {cardStatus_, settings_->game_setting, itemInfoList_, UserData::Instance()->Money()}; }

void IdolNormalLessonView::_InitializeLesson() {
    settings_ = connection_->GetSettingFromCache();
    recommendIgnoreFlg_ = cardStatus_.level < cardStatus_.level_max;  // at the highest level, only such tickets are of use
    FromTextList.at(0)->text = std::to_string(cardStatus_.level);
    FromTextList.at(1)->text = cardStatus_.rarity == Rarity::N ? "---" : std::to_string(cardStatus_.skill_level);
    FromTextList.at(2)->text = Vyxo::NumberFormat(UserData::Instance()->Money());

    // A copy, because sorting in place would reorder the list inside the shared settings.
    std::vector<Connection::LessonMoneyConfig> kinds = settings_->game_setting.lesson_money_config_list;
    // Highest rarity first and, within a rarity, the highest item id first: the pairs (2, 7), (3,
    // 5), (2, 9) come out as (3, 5), (2, 9), (2, 7).
    std::ranges::stable_sort(kinds, std::greater<>(), [](const auto& kind) { return std::pair(kind.rarity, kind.mst_item_id); });
    // Only tickets that the player holds get a row; an id without a status is skipped.
    for (const auto& kind : kinds)
        if (const auto* item = ItemUtility::GetStatus(kind.mst_item_id); item && item->item_type == ItemType::Lesson && item->amount > 0)
            _AddItem(kind.mst_item_id, 1, int(kind.rarity));
    Vyxo::GetGUI(this, "Body/ItemGroup/NoItemMessage").SetActive(itemInfoList_.empty());
    Scroll->SetScrollItemVal(int(itemInfoList_.size()));
}

void IdolNormalLessonView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // As size_t a negative index becomes a huge number, so this one test covers both ends.
    if (size_t(iElementIndex) >= itemInfoList_.size()) return;
    ItemInfo& item = itemInfoList_[size_t(iElementIndex)];
    const NormalLessonPlan plan = Plan();
    // The limit must not drop below what is already chosen: if the plan allows 2 but 3 are in use,
    // it stays 3.
    item.MaxUseVal = std::max(plan.GetMaxUseableItemVal(item), item.UseVal);
    const auto row = Vyxo::GetGUI(iElementObject).GetComponent<LessonItemItem>();
    Bind(*row, "idol_nml_lsn_msg_1");
    // The row gets the address of the list's own entry, so itemInfoList_ must keep its size while
    // the row uses it.
    row->SetItemInfo(&item);
    const int price = plan.PriceOf(item);
    // Compared with the money left after the present choice, not with the whole balance: with
    // 1,000 left, a price of 1,200 is coloured and one of 1,000 isn't.
    const char* colour = price > useAfterMoney_ ? "<color=#FF004F>{0}</color>" : "{0}";
    if (price > 0) row->AmountText->text = TextOf("idol_nml_lsn_msg_5", item.Status.amount, Format(colour, Vyxo::NumberFormat(price)));
}

void IdolNormalLessonView::_RefreshParam() {
    const NormalLessonPlan::Result result = Plan().Preview();
    // Can become negative: 5,000 less a cost of 6,000 gives -1,000, and _IsEnableLesson then
    // refuses the lesson. Exactly 0 is still allowed.
    useAfterMoney_ = UserData::Instance()->Money() - result.cost;
    const bool isLast = result.level >= cardStatus_.level_max;
    ToTextList.at(0)->text = Vyxo::NumberFormat(result.exp);
    ToTextList.at(1)->text = std::to_string(result.level);
    ToTextList.at(2)->text = isLast ? TextOf("idol_nml_lsn_msg_3") : Vyxo::NumberFormat(result.next);
    // A negative percentage means that there is no chance to show; 0 is shown as a number.
    ToTextList.at(3)->text = result.skillPercent < 0 ? "---" : TextOf("idol_nml_lsn_msg_2", result.skillPercent);
    ToTextList.at(4)->text = Vyxo::NumberFormat(useAfterMoney_);
    Vyxo::GetGUI(NextLvBarObject).SetShare(result.progress);
    ShowCard();
    // Comes after useAfterMoney_ has been set, because RefreshElement colours the prices by it.
    Scroll->ResetDisplay();
}

void IdolNormalLessonView::OnClickRecommend() {
    const auto content = PopupManager::Instance()->ShowContent<NLRecommendItemContent>("Idol/NormalLesson/NLRecommendItemContent");
    if (!content) return;
    content->TypeToggleGroup->SelectToggleID = recommendSelectIndex_;
    content->IgnoreSkillUpToggle->IsOn = recommendIgnoreFlg_;
    // Both choices are kept in members only after OK, so the next popup opens with them; after
    // another answer the tickets and the old choices stay as they were.
    content->Window->OnHiddenCallback = [this, content](PopupAnswer answer) {
        if (answer != PopupAnswer::Ok) return true;
        recommendSelectIndex_ = content->TypeToggleGroup->SelectToggleID;
        recommendIgnoreFlg_ = content->IgnoreSkillUpToggle->IsOn;
        Plan().Recommend(recommendSelectIndex_ != 0, recommendIgnoreFlg_);
        Refresh();
        return true;
    };
}

Routine IdolNormalLessonView::_StartLesson(std::vector<ItemInfo> iUseItemList) {
    Connection::NormalLessonArgs args{.card_id = cardStatus_.card_id};
    // Maps the item id of a ticket to its counter in the request. A ticket with another id would
    // be listed in the popup but not counted, so a new kind needs an entry here.
    const std::pair<int, int*> counts[] = {{200, &args.n_ticket}, {201, &args.r_ticket}, {202, &args.s_r_ticket}, {203, &args.s_s_r_ticket}};
    const auto content = PopupManager::Instance()->ShowContent<NLConfirmContent>("Idol/NormalLesson/NLConfirmContent");
    if (!content) co_return;
    content->BeforeMoney = UserData::Instance()->Money();
    content->AfterMoney = useAfterMoney_;
    content->LostExp = Plan().Preview().lost;
    for (const ItemInfo& item : iUseItemList) {
        content->MaxRarity = std::max(content->MaxRarity, item.Rarity);
        content->DisplayItemInfoList.push_back({item.IconImage, item.Name, item.UseVal});
        for (const auto& [id, count] : counts)
            if (id == item.Status.mst_item_id) *count += item.UseVal;
    }
    // Nothing has been sent up to here, so another answer leaves the tickets and the money
    // untouched.
    if (co_await AnswerTo(content) != PopupAnswer::Ok) co_return;

    const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.NormalLesson(args); });
    if (!reply) co_return;
    // The cache takes a list, so the single card is passed as a span of length 1. This happens
    // before the jump, so that the next view finds the card's new state.
    Connection::Connection::Instance()->UpdateCardListCache(std::span(&reply->after_card_status, 1));
    JumpView(Ovra::ViewType::IdolNormalLessonEffect, *reply);
}

}  // namespace Lumeth

// ---- its popups ----

void NLConfirmContent::Initialize() {
    ViewPopupContentBase::Initialize();
    const auto gui = Vyxo::GetGUI(this);
    int sum = 0;
    for (const LessonDisplayItem& item : DisplayItemInfoList) sum += item.UseVal;
    gui.GetGUI("TotalGroup/NumText").SetText(TextOf("idol_nml_lsn_pop_msg_1", sum, Lumeth::NormalLessonPlan::MostTickets));
    // With a highest rarity of 2 the warning appears and takes its name from
    // idol_common_lsn_rarity_2; with 1 or 0 it stays hidden.
    gui.GetGUI("Warning").SetActive(MaxRarity > 1);
    gui.GetGUI("Warning/Message").SetText(TextOf("idol_nml_lsn_pop_msg_0", TextOf(Format("idol_common_lsn_rarity_{0}", MaxRarity))));
    gui.GetGUI("Lost").SetActive(LostExp > 0);
    gui.GetGUI("Lost").SetText(TextOf("idol_nml_lsn_pop_lost", LostExp));
    gui.GetGUI("Money/Money").SetText(Vyxo::NumberFormat(BeforeMoney));
    gui.GetGUI("Money/After").SetText(Vyxo::NumberFormat(AfterMoney));
    Scroll->SetScrollItemVal(int(DisplayItemInfoList.size()));
}

void NLConfirmContent::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) >= DisplayItemInfoList.size()) return;
    const LessonDisplayItem& item = DisplayItemInfoList[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject);
    row.GetGUI("Icon").SetSprite(item.IconImage);
    row.GetGUI("UpGroup/Name").SetText(item.Name);
    row.GetGUI("DownGroup/NumText").SetText("{0:#,0}", item.UseVal);
}

void NLRecommendItemContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // The toggles are redrawn here to show the values that OnClickRecommend has put into them.
    TypeToggleGroup->Refresh();
    IgnoreSkillUpToggle->Refresh();
}

}  // namespace Ovra

DESCRIBE(Ovra::NLConfirmContent, FIELDS(Scroll), HANDLERS(RefreshElement))
DESCRIBE(Ovra::NLRecommendItemContent, FIELDS(TypeToggleGroup, IgnoreSkillUpToggle))
DESCRIBE(Ovra::Lumeth::IdolNormalLessonView, FIELDS(Scroll, FromTextList, ToTextList, NextLvBarObject), HANDLERS(RefreshElement, OnClickRecommend))
