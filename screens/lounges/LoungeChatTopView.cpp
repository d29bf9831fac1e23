/*
 * Runs the lounge's chat screen: it loads the lounge and the first page, then fetches older or
 * newer entries while the view is idle. Replies go into chat_, and ScrollReload turns that into
 * chatViewDataList_, the rows that RefreshChatElement draws by index. The footer, the date chip
 * and the player's own messages work on the same list, so changes to it have to end in
 * ScrollReload.
 */
#include "screens/lounges/LoungeChatTopView.h"

#include <algorithm>

#include "catalog/ProfileUtility.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/NameSettingContent.h"
#include "screens/community/ProducerRow.h"
#include "screens/lounges/LoungeSideMenu.h"
#include "screens/lounges/LoungeStampContent.h"
#include "screens/lounges/LoungeUtility.h"
#include "screens/lounges/LoungeWays.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

static DateTime Today() { return TimeUtility::GetNowTime().ToLocal().Date(); }

// ---- opening ----

Routine LoungeChatTopView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    const auto self = ProfileUtility::GetSelf();
    chat_ = LoungeChat(self ? self->user_id : "");
    // A caller that already has the lounge can pass it along and save the request.
    if (const auto* known = Given<Connection::GetSelfLoungeReply>()) dataGetSelfLoungeReply_ = *known;
    else co_await _CheckLounge();
    const auto page = hasLeft_ ? nullptr : co_await _GetLoungeComment();
    // The order tells two cases apart: a missing page for a player still in the lounge ends the
    // routine with GiveUp, while a player who has left only has the view cancelled.
    if (!page && !hasLeft_) throw GiveUp();
    if (!page) {
        CancelView = true;
        co_return;
    }
    chat_.ParseChatData(*page);
    const auto& lounge = dataGetSelfLoungeReply_.lounge;
    masterUserId_ = lounge.master_user_summary.user_id;
    GetGUI(irHeader, "Text").SetText(lounge.name);
    GetGUI(irHeaderTimer).SetAlpha(0);
    // Comes before the first rows, since ShowComment attaches these sprites to them.
    co_await LoungeUtility::LoadStampSprites(lounge.mst_stamp_id_list);
    ScrollReload(true);
}

Routine LoungeChatTopView::_CheckLounge() {
    // Lives in the coroutine's frame, so the lock holds through the wait for the reply.
    const TouchLock lock;
    const auto reply =
        co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetSelfLounge, [this](int code) { return GetError(code); });
    if (reply) dataGetSelfLoungeReply_ = *reply;
}

// Like LoungeWays::GetError, but also sets hasLeft_ if the player is no longer in the lounge.
bool LoungeChatTopView::GetError(int eCode) {
    const bool isOther = LoungeWays::GetError(eCode);
    // Once set, it stays set, whatever later errors bring.
    hasLeft_ |= !isOther;
    return isOther;
}

RoutineOf<std::shared_ptr<Connection::GetLoungeChatListReply>> LoungeChatTopView::_GetLoungeComment() {
    const TouchLock lock;
    // The cursor is empty on the first call, which gives the newest page; afterwards it points to
    // the next older one.
    co_return co_await ConnectionManager::Instance()->Request(
        [this](auto& connection) { return connection.GetLoungeChatList({chat_._historyCursor}); }, [this](int code) { return GetError(code); });
}

Routine LoungeChatTopView::OnBeginView() {
    using Menu = LoungeSideMenu;
    sideMenu_ = Menu::Open(irSideBlueprint.Get(), Host(), Menu::StartType::Normal, Menu::ButtonType::NoChat, dataGetSelfLoungeReply_.lounge);
    co_return;
}

// Loads one page at a time: an older page when the list reaches its top or is dragged at its top, else the newest page every few seconds.
Routine LoungeChatTopView::OnUpdateCoroutine() {
    float place = scroll_->GetScrollPosition(), seconds = 0;
    while (ViewStatus() == ViewStatusType::Idol) {
        co_await NextFrame();
        seconds += FrameTime::Delta();
        const float before = std::exchange(place, scroll_->GetScrollPosition());
        // Reaching the top counts once, in the frame when the position falls to 0. Resting there
        // loads nothing more unless the player drags, or the whole history would load page by
        // page.
        const bool isAtTop = place <= 0 && (before > 0 || scroll_->Scroll()->IsDragging()) && !chat_.allHistoryFlg;
        if (!isAtTop && seconds < RefreshSeconds) continue;
        co_await (isAtTop ? GetOlder() : GetNewest());
        // Reset after the reply, so the next refresh is a full interval away, also after an older
        // page or a failed request.
        seconds = 0;
    }
}

// Keeps the visible rows in place.
Routine LoungeChatTopView::GetOlder() {
    const auto reply = co_await _GetLoungeComment();
    if (!reply) co_return;
    // Must be taken before the new rows go in. If the maximum then grows from 1000 to 1900, a
    // position of 0 becomes 900, where the same rows are.
    const float length = scroll_->MaxScrollPosition();
    chat_.AddHistoryData(*reply);
    ScrollReload(false);
    scroll_->SetScrollPosition(scroll_->GetScrollPosition() + scroll_->MaxScrollPosition() - length);
}

Routine LoungeChatTopView::GetNewest() {
    // Asks with an empty cursor and leaves _historyCursor alone. Without a TouchLock, the player
    // can go on reading and writing during the wait.
    const auto reply = co_await ConnectionManager::Instance()->Try([](auto& connection) { return connection.GetLoungeChatList({}); });
    if (!reply) co_return;
    masterUserId_ = reply->lounge_master_user_id;
    // Has to be asked before ScrollReload replaces the rows it compares with. Only a player at the
    // end is taken to the new message; one who reads older rows isn't pulled away.
    const bool isAtEnd = IsAtEnd();
    // The new entries are merged first, whatever the date. The second test redraws the rows after
    // midnight, when yesterday's entries must lose the word for today.
    if (chat_.AddNewChatData(*reply) || today_ != Today()) ScrollReload(isAtEnd);
}

// ---- the footer ----

namespace {
constexpr float FooterTime = 0.4f, FooterHeight = 112;  // the height includes the campaign badges above the footer
}

void LoungeChatTopView::onClickFooterOff() {
    // OnUpdate calls this in every frame while goButton is pressed; the test lets only the first
    // call through.
    if (!enableFooter_) return;
    UIManager::Instance()->Footer->Hidden(FooterTime, false);
    SetFooter(false);
}

void LoungeChatTopView::onClickFooterOn() {
    if (enableFooter_) return;
    UIManager::Instance()->Footer->Show(FooterTime, true);
    SetFooter(true);
}

// The buttons stand on the footer and move with it. The list's margin changes, too, so that they don't cover the newest message.
void LoungeChatTopView::SetFooter(bool isShown) {
    enableFooter_ = isShown;
    irHiddenButton->SetActive(!isShown);
    GetGUI(irActions).AnimMoveYTo(isShown ? FooterHeight : 0, FooterTime);
    // Adds or takes away 112 relative to the present margin, so showing and hiding must alternate.
    // The enableFooter_ tests in both callers see to that; two calls in the same direction would
    // shift the margin for good.
    scroll_->FooterMargin += isShown ? FooterHeight : -FooterHeight;
    ScrollReload(IsAtEnd());
}

// ---- every frame ----

void LoungeChatTopView::OnUpdate() {
    if (goButton->Status() == Vyxo::CustomGUI::STATUS_PRESS) onClickFooterOff();
    ShowDay();
}

void LoungeChatTopView::ShowDay() {
    constexpr float FadeStep = 0.1f;
    const auto chip = GetGUI(irHeaderTimer);
    // Any movement since the last frame brings the date back to full alpha. It then loses 0.1 per
    // frame, so it is gone about ten frames after the list stops.
    if (const float position = scroll_->GetScrollPosition(); position != std::exchange(lastPosition_, position)) chip.SetAlpha(1);
    const float alpha = chip.GetAlpha();
    if (alpha <= 0) return;
    const int first = scroll_->GetGroupIndex();  // the first visible row
    // The index may be negative or lie past the rows; the chip then keeps its text and alpha for
    // this frame.
    if (first < 0 || size_t(first) >= chatViewDataList_.size()) return;
    chip.GetGUI("Text").SetText(chatViewDataList_[size_t(first)]._createDate.Text("MM/dd"));
    chip.SetAlpha(std::max(0.0f, alpha - FadeStep));
}

// ---- writing ----

void LoungeChatTopView::ClickCommentEditButton() {
    const auto content = PopupManager::Instance()->ShowContent<CommentSettingContent>("Lounge/LoungeCommentSettingContent");
    if (!content) return;
    // The result is true only if a reply came, so the popup can tell a sent text from a failed
    // one.
    content->Send = [this](const std::string& text) { return _SendComment({.message = text}); };
}

void LoungeChatTopView::ClickStampButton() {
    const auto content = PopupManager::Instance()->ShowContent<LoungeStampContent>("Lounge/LoungeStampContent");
    if (!content) return;
    content->_paramLoungeStamp = dataGetSelfLoungeReply_.lounge.mst_stamp_id_list;
    // Sends only if the popup ends with Ok; another answer drops the choice. The callback is no
    // coroutine and can't wait, so it starts a routine.
    content->Window->OnDestroyCallback = [this, content](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) StartRoutine(_SendComment({.mst_stamp_id = content->_dataSelectStamp, .is_stamp = true}));
    };
}

// arg is taken by value because the request's lambda refers to it during the wait, when the
// caller's object may be gone.
RoutineOf<bool> LoungeChatTopView::_SendComment(Connection::SendLoungeChatArgs arg) {
    const TouchLock lock;
    const auto reply =
        co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.SendLoungeChat(arg); }, LoungeWays::GetError);
    // Shows the message without waiting for the next refresh, and moves to the end even if the
    // player was reading older rows. If a refresh has already listed it, nothing is redrawn.
    if (reply && chat_.AddMyChatData(reply->lounge_chat)) ScrollReload(true);
    co_return bool(reply);
}

// ---- the list ----

bool LoungeChatTopView::IsAtEnd() const {
    const auto shown = scroll_->GetDisplayElementList();
    // With 30 rows, the list is at its end if row 29 is among those displayed. A list that
    // displays nothing counts as being at the end, so it opens at the newest message.
    return shown.empty() || size_t(shown.rbegin()->first) + 1 >= chatViewDataList_.size();
}

// The order matters: today_ and the rows come first, then their heights, and the position last,
// since the maximum depends on those heights. Row and height share one index, so both must be
// rebuilt together.
void LoungeChatTopView::ScrollReload(bool toEnd) {
    constexpr float Spacing = 8;
    today_ = Today();
    chatViewDataList_ = chat_.Rows(today_);
    const auto places = std::make_shared<Vyxo::CustomGUI::VyxoPlacementItemManager>();
    for (const ChatData& row : chatViewDataList_) places->AddItem(float(row._size), Spacing);
    scroll_->SetScrollItemVal(int(chatViewDataList_.size()), places);
    if (toEnd) scroll_->SetScrollPosition(scroll_->MaxScrollPosition());
    // Keeps ShowDay from taking the jump made here for scrolling by the player.
    lastPosition_ = scroll_->GetScrollPosition();
}

void LoungeChatTopView::RefreshChatElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // A negative index turns into a huge size_t and is rejected as well.
    if (size_t(iElementIndex) >= chatViewDataList_.size()) return;
    const ChatData& row = chatViewDataList_[size_t(iElementIndex)];
    const auto element = GetGUI(iElementObject);
    // The element may still show the kind of the row it held before, so all five are hidden before
    // one is switched on.
    for (const char* kind : {"ChatInfoElement", "ChatOtherComment", "ChatMyComment", "ChatMyStamp", "ChatOtherStamp"})
        element.GetGUI(kind).SetActive(false);
    if (row._ChatCommentType == ChatCommentType::Comment || row._ChatCommentType == ChatCommentType::Stamp) return ShowComment(element, row);

    const auto info = element.GetGUI("ChatInfoElement");
    const bool isHistory = row._ChatCommentType == ChatCommentType::History;
    const bool isToday = row._createDate.Date() == today_;
    const std::string text = isHistory ? row._message
                             : isToday ? TextOf("lounge_chat_today")
                                       : TextOf("common_value_0s1", row._createDate.Month(), row._createDate.Day());
    const auto shown = info.GetGUI("Text");
    shown.SetText(text);
    info.SetHeight(float(row._size));
    const auto back = info.GetGUI("Back"), time = back.GetGUI("Time");
    // Only news has a time of day; a date row hides it.
    time.SetActive(isHistory);
    time.SetText(row._createDate.Text("HH:mm"));
    // Measured after SetText, so the background fits the new text: a text 200 wide gives 260.
    back.SetWidth(shown.Text->PreferredWidth() + 60);
    info.SetActive(true);
}

void LoungeChatTopView::ShowComment(const Vyxo::VyxoGUI& element, const ChatData& row) const {
    constexpr float BubbleMargin = 44, NameHeight = 30;
    const bool isStamp = row._ChatCommentType == ChatCommentType::Stamp;
    const auto child = element.GetGUI(isStamp          ? (row._myMessage ? "ChatMyStamp" : "ChatOtherStamp")
                                      : row._myMessage ? "ChatMyComment"
                                                       : "ChatOtherComment");
    child.SetActive(true);
    child.GetGUI("Name").SetText(row._name);
    child.GetGUI("Master").SetActive(row._userid == masterUserId_);
    ProducerRow::ShowCard(child.GetGUI("IdolIcon"), row._cardStatus, row._cardAwakeBefore);
    if (isStamp) {
        LoungeUtility::AttachStampSprite(row._stampId, child.GetGUI("Stamp").Image);
        child.GetGUI("Time").SetText(row._createDate.Text("HH:mm"));
        return;
    }
    const auto bubble = child.GetGUI("Comment");
    const auto words = bubble.GetGUI("Comment");
    words.SetText(row._message);
    // The row's height includes the name above the bubble: 105 leaves 75 for one or two lines, and
    // 125 leaves 95 for three.
    bubble.SetSize({words.Text->PreferredWidth() + BubbleMargin, float(row._size) - NameHeight});
    bubble.GetGUI("Time").SetText(row._createDate.Text("HH:mm"));
}

// Doesn't use ReturnView, which would open LoungeTopCtrlView from the view stack, and that leads right back here.
void LoungeChatTopView::OnClickViewReturn() { LoungeWays::Leave(); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeChatTopView, FIELDS(irSideBlueprint, irHeader, irHeaderTimer, irActions, irHiddenButton, scroll_, goButton),
         HANDLERS(onClickFooterOn, ClickCommentEditButton, ClickStampButton, RefreshChatElement))
