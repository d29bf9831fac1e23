/*
 * Shows the player's own rank above a scrolling list of all ranks. OnInitialize loads the sprites,
 * the rank list and the player's profile, then fills the upper part through SetUserRank and gives
 * the list its length. RefreshElement fills one row at a time from ranks_, so ranks_ and the
 * sprites have to be there before the list gets its length.
 */
#include "screens/community/ProducerRankView.h"

#include <algorithm>

#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

namespace {
constexpr const char* None = "------";
constexpr int LowestRank = 1;
}  // namespace

Routine ProducerRankView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    pRankSpritePack_ = SpritePack::Load("PRankSpritePack");
    const auto manager = ConnectionManager::Instance();
    ranks_ = (co_await manager->Require(&Connection::ServerCalls::GetProducerRankList))->producer_rank_list;
    // The profile serves only for the favourite card. If the request fails, the default reply
    // stays and the rest of the view is still shown.
    if (const auto profile = co_await manager->Try(&Connection::ServerCalls::GetSelfProfile)) getSelfProfile_ = *profile;
    SetUserRank();
    goScroll_->SetScrollItemVal(int(ranks_.size()));
}

void ProducerRankView::SetUserRank() {
    const auto self = ProfileUtility::GetSelf();
    const auto user = GetGUI(goUserRank);
    ProducerRow::ShowCard(GetGUI(goIdolIcon), getSelfProfile_.favorite_card, getSelfProfile_.favorite_card_before_awake);
    pRankSpritePack_->Paste(int(self->producer_rank), user.GetGUI("PRankImage").Image);
    user.GetGUI("PRank").SetText(ProfileUtility::GetProducerRank(int(self->producer_rank)));
    user.GetGUI("Pname").SetPlainText(self->name);
    user.GetGUI("Fun").SetText(ProfileUtility::GetFanText(self->lumeth_fan));
    user.GetGUI("NextRank").SetText(FansToNextRank());
}

std::string ProducerRankView::FansToNextRank() const {
    const auto self = ProfileUtility::GetSelf();
    // The next rank is looked up by its ID, not by its position in the list. With no entry for it,
    // as at the highest rank, dashes are shown.
    const auto next = std::ranges::find(ranks_, int(self->producer_rank) + 1, &Connection::ProducerRankStatus::mst_producer_rank_id);
    // If the next rank requires 15000 fans, a player with 12000 sees 3000. With 15200 the
    // difference is -200 and 0 is shown, since the fans can pass the mark while the rank is still
    // the old one.
    return next == ranks_.end() ? None : ProfileUtility::GetFanText(std::max<int64_t>(next->fan - self->lumeth_fan, 0));
}

void ProducerRankView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // The cast turns a negative index into a huge one, so this one comparison covers both ends.
    if (size_t(iElementIndex) >= ranks_.size()) return;
    const Connection::ProducerRankStatus& rank = ranks_[size_t(iElementIndex)];
    const bool isLowest = rank.mst_producer_rank_id == LowestRank;
    const auto row = GetGUI(iElementObject);
    pRankSpritePack_->Paste(rank.mst_producer_rank_id, row.GetGUI("PRankImage").Image);
    row.GetGUI("PRank").SetText(ProfileUtility::GetProducerRank(rank.mst_producer_rank_id));
    row.GetGUI("Reward").SetText(isLowest ? None
                                          : ItemUtility::GetName(rank.reward_item.mst_item_id, rank.reward_item.item_type, rank.reward_item.amount));
    row.GetGUI("Fun").SetText(isLowest ? None : ProfileUtility::GetFanText(rank.fan));
    row.GetGUI("GetReward").SetActive(!isLowest && rank.is_released);
}

void ProducerRankView::OnClickViewReturn() { ReturnView(ProfileUtility::GetSelf()->user_id); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ProducerRankView, FIELDS(goUserRank, goIdolIcon, goScroll_), HANDLERS(RefreshElement))
DESCRIBE(Ovra::Lumeth::ProducerRatingContent)
