/*
 * Lists the suggested producers and offers to visit, comment on, befriend or invite them. The
 * reply is shared with GameData: OnInitialize takes it from there and asks the server only if
 * there is none, while ProducerUpdate replaces it in both places. ShowProducers turns the reply
 * into friendParameters_, from which RefreshElement fills the rows. The chosen idol type changes
 * only which card a row shows, not who is listed.
 */
#include "screens/community/ProducerSearchView.h"

#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "screens/community/SearchFriendContent.h"
#include "screens/community/SendCommentContent.h"
#include "screens/lounges/LoungeParameter.h"
#include "session/GameData.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/ListFade.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::Lumeth {

using PopupType = FriendCommonContent::PopupType;
using Vyxo::GetGUI;

Routine ProducerSearchView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    pRankSpritePack_ = SpritePack::Load("PRankSpritePack");
    const auto game = GameData::Instance();
    dataRecommendUserList_ = game->dataRecommendUserListReply;
    if (!dataRecommendUserList_) {
        co_await GetProducer();
        game->dataRecommendUserListReply = dataRecommendUserList_;
    }
    // The exchange empties dataSearchId, so that an ID is used once and not again the next time
    // the view opens.
    if (const std::string id = std::exchange(game->dataSearchId, ""); !id.empty()) StartRoutine(FriendConnectionUtility::SetSelfProfile(id));
    ShowIdolType();
    ShowProducers();
}

Routine ProducerSearchView::GetProducer() {
    dataRecommendUserList_ = co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetRecommendUserList);
}

Routine ProducerSearchView::ProducerUpdate() {
    // Keeps the lock until the routine ends, thus also during the request.
    const TouchLock lock;
    co_await GetProducer();
    GameData::Instance()->dataRecommendUserListReply = dataRecommendUserList_;
    FadeFromLastList();
    ShowProducers();
}

void ProducerSearchView::ShowProducers() {
    // The references that RefreshElement takes into this list end here, which is why its button
    // handlers hold copies.
    friendParameters_.clear();
    if (dataRecommendUserList_)
        for (const auto& user : dataRecommendUserList_->user_list) friendParameters_.emplace_back(user, "");
    goNothing->SetActive(friendParameters_.empty());
    scroll_->SetScrollItemVal(int(friendParameters_.size()));
    scroll_->ResetDisplay();
}

// ---- rows ----

void ProducerSearchView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) >= friendParameters_.size()) return;
    const FriendParameter& who = friendParameters_[size_t(iElementIndex)];
    const auto row = GetGUI(iElementObject);
    // WithCard changes a copy, so the favourite card in friendParameters_ is still there when the
    // player switches back to it.
    ProducerRow::ShowWho(row, WithCard(who), *pRankSpritePack_);
    ProducerRow::ShowComment(row, who.comment);
    ProducerRow::ShowSortStatus(row, who, FriendSort::Plv, FriendDate::Registered);
    // After an invitation the whole list is fetched again, as it is after a friend action that
    // reached the server.
    ProducerRow::ShowLounge(row, who, FriendSort::Plv, LoungeTransition::ProducerSearch, [this] { StartRoutine(ProducerUpdate()); });
    row.GetGUI("ProfileButton").VyxoButton->SetOnClickEvent([this, id = who.user_id] { JumpView(Ovra::ViewType::Profile, id); });
    ProducerRow::SetButton(row.GetGUI("FirstButton"), "community_f_psearch_01", [who] { SendCommentContent::ShowPopup(who); });
    ProducerRow::SetButton(row.GetGUI("SecondButton"), who.is_friend ? "community_f_list_02" : "community_f_psearch_02",
                           [this, who] { ShowAction(who.is_friend ? PopupType::Remove : PopupType::Apply, who); });
}

// Unless the player has chosen to see favourite cards, replaces the favourite card by the one that the producer lends for the chosen type.
FriendParameter ProducerSearchView::WithCard(FriendParameter who) {
    using Connection::IdolType;
    const Sort sortType = Remembered<Sort>();
    if (sortType == Sort::Favarit) return who;
    // Maps by distance from Princess: Sort::Princess gives IdolType::Princess, and the value after
    // it gives the type after it. The types therefore need the same order in both enums.
    const IdolType type = sortType == Sort::All ? IdolType::All : IdolType(int(sortType) - int(Sort::Princess) + int(IdolType::Princess));
    const auto helper = std::ranges::find(who.helper_card_list, type, &Connection::HelperCardStatus::idol_type);
    // A producer who lends no card of this type gets an empty one, which ShowCard can handle.
    who.favorite_card = helper == who.helper_card_list.end() ? Connection::CardStatus() : helper->card;
    // The flag belongs to the favourite card and would otherwise take the awakened look from the
    // lent one.
    who.favorite_card_before_awake = false;
    return who;
}

void ProducerSearchView::ShowAction(PopupType type, const FriendParameter& who) {
    FriendCommonContent::Start(type, who, [this](const FriendActionResult& result) {
        // The test is endTransmission, not Success, so the list can be renewed even after an
        // action that failed.
        if (result.endTransmission) StartRoutine(ProducerUpdate());
    });
}

// ---- buttons ----

void ProducerSearchView::OnClickUpdate() {
    scroll_->SetScrollPosition(0);
    StartRoutine(ProducerUpdate());
}
void ProducerSearchView::OnClickSearch() { PopupManager::Instance()->ShowCommonPopup("Friend/SearchFriendContent"); }

void ProducerSearchView::OnClickIdolTypeChange() {
    SelectIdolTypeContent::ShowPopup(Remembered<Sort>(), [this](Sort chosen) {
        Remembered<Sort>() = chosen;
        ShowIdolType();
        // Drawing the rows again is enough, since the cards of each type are already in
        // helper_card_list.
        scroll_->ResetDisplay();
    });
}

void ProducerSearchView::ShowIdolType() {
    // Indexed by the value of Sort, so a new or moved value there needs the same change here.
    constexpr const char* names[] = {"community_f_psearch_05", "common_type_03", "common_type_00", "common_type_01", "common_type_02"};
    goIdolTypeButton_->SetText(names[int(Remembered<Sort>())]);
    goIdolTypeButton_->Refresh();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ProducerSearchView, FIELDS(scroll_, goNothing, goIdolTypeButton_),
         HANDLERS(OnClickUpdate, OnClickSearch, OnClickIdolTypeChange, RefreshElement))
