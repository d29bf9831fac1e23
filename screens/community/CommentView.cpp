/*
 * Loads the comments sent to the player and shows each in a row with its sender, age and buttons.
 * OnInitialize takes the date stored before, has GetComments load the list, and then stores a new
 * date. GetComments can run again from a row's lounge action; it leaves the dates alone, so the
 * marks for new comments stay.
 */
#include "screens/community/CommentView.h"

#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "screens/community/SendCommentContent.h"
#include "screens/lounges/LoungeParameter.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::Lumeth {

Routine CommentView::OnInitialize() {
    constexpr auto Stamp = TimeUtility::NewIconTimeStampType::FriendComment;
    // Kept in a member, because the stored date is replaced below while the rows still compare
    // with the old one.
    newDate_ = TimeUtility::GetNewIconTimeStamp(Stamp);
    // Taken before the request, so a comment that arrives during it is later than the stored date
    // and still counts as new next time.
    const DateTime now = TimeUtility::GetNowTime();
    FitWidth(*Host()->Find("Body"));
    pRankSpritePack_ = SpritePack::Load("PRankSpritePack");
    co_await GetComments();
    TimeUtility::SetNewIconTimeStamp(Stamp, now);
}

Routine CommentView::GetComments() {
    comments_ = (co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetCommentList))->comment_list;
    goNothing->SetActive(comments_.empty());
    scroll_->SetScrollItemVal(int(comments_.size()));
}

void CommentView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) >= comments_.size()) return;
    const Connection::CommentStatus& comment = comments_[size_t(iElementIndex)];
    const FriendParameter sender(comment.sender_user_summary, "");
    const auto row = Vyxo::GetGUI(iElementObject);
    ProducerRow::ShowWho(row, sender, *pRankSpritePack_);
    row.GetGUI("SortStatus").SetPlainText(comment.text);
    row.GetGUI("PLv").SetText(TextOf("community_f_001") + " " + std::to_string(sender.level));
    row.GetGUI("Date").SetText(TimeUtility::GetTimeDifferenceText(comment.create_date));
    // The lambda holds its own copy of sender, since a tap comes long after this method has
    // returned.
    ProducerRow::SetButton(row.GetGUI("SecondButton"), "community_f_comment_01", [sender] { SendCommentContent::ShowPopup(sender); });
    row.GetGUI("ProfileButton").VyxoButton->SetOnClickEvent([this, id = sender.user_id] { JumpView(ViewType::Profile, id); });
    ProducerRow::ShowLounge(row, sender, FriendSort::Plv, LoungeTransition::UserList, [this] { StartRoutine(GetComments()); });
    row.GetGUI("New").SetActive(newDate_ < TimeUtility::GetDateTime(comment.create_date));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CommentView, FIELDS(scroll_, goNothing), HANDLERS(RefreshElement))
