/*
 * Shows received stands, sent stands and friends as three tabs of one scroll list, and sends
 * stands from its rows. Initialize starts Appear, which loads the data, turns the three lists of
 * the reply into rows of one type and then shows a tab; until then, isLoaded_ keeps tab changes
 * away from the rows. After a stand was sent, the local data is changed instead of being loaded
 * again. If the player picks a profile, the popup closes with ToProfile, and ShowPopup's callback
 * gets the producer's id.
 */
#include "screens/community/FlowerStandContent.h"

#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/community/FriendCommonContent.h"
#include "screens/community/ProducerRow.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Account.h"

namespace Ovra {

using Lumeth::FriendParameter;
using Vyxo::GetGUI;

namespace {

constexpr int MostShown = 1'000'000;
constexpr int PageSize = 20;  // the server lists at most this many received stands, and as many sent ones
constexpr auto NewStands = TimeUtility::NewIconTimeStampType::FriendFlowerStand;

}  // namespace

void FlowerStandContent::ShowPopup(std::function<void(PopupAnswer answer, const std::string& producer)> onClosed) {
    const auto content = PopupManager::Instance()->ShowContent<FlowerStandContent>("Friend/FlowerStandContent");
    // The id is read at the time of closing; it is empty unless a profile button was tapped.
    if (content)
        content->Window->OnDestroyCallback = [content, onClosed = std::move(onClosed)](PopupAnswer answer) { onClosed(answer, content->targetId_); };
}

void FlowerStandContent::Initialize() {
    // Read before Appear replaces the stored date, as the marks depend on the old one.
    newDate_ = TimeUtility::GetNewIconTimeStamp(NewStands);
    pRankSpritePack_ = SpritePack::Load("PRankSpritePack");
    ViewPopupContentBase::Initialize();
    FillOrClose(Appear());
}

Routine FlowerStandContent::Appear() {
    // A local of the routine, so it is held across both requests until the routine ends.
    const AreaLock lock(Host());
    const auto manager = ConnectionManager::Instance();
    // Taken before the request, so a stand that arrives meanwhile still counts as new next time.
    const DateTime now = TimeUtility::GetNowTime();
    dataFlowerStandList_ = *co_await manager->Require([](auto& connection) { return connection.GetFlowerStandList({}); });
    bool isNew = false;
    // This second reply only decides the mark on the tab. Without it, or without an entry for
    // flower stands, isNew stays false and the popup goes on.
    if (const auto dates = co_await manager->Try(&Connection::ServerCalls::GetLastUpdateDateList)) {
        const auto& list = dates->last_update_date_list;
        const auto last =
            std::ranges::find(list, Connection::LastUpdateDateType::FlowerStand, &Connection::LastUpdateDateStatus::last_update_date_type);
        isNew = last != list.end() && newDate_ < TimeUtility::GetDateTime(last->last_update_date);
    }
    TimeUtility::SetNewIconTimeStamp(NewStands, now);
    _ParseItemParameter();
    isLoaded_ = true;
    // The tabs run against the order of Group: tab 0 is Friends (2 - 0), tab 1 is Sent and tab 2
    // is Received. The window is asked for its tab because OnChangeContentTab ignores changes
    // before isLoaded_ is set.
    ShowGroup(Group(int(Group::Friends) - Window->GetSelectTabIndex()));
    goTabNew->SetParent(&*Window->HeaderObject);  // so that it is drawn in front of the tab
    goTabNew->SetActive(isNew);
    SettingFlowerInfo();
}

void FlowerStandContent::_ParseItemParameter() {
    const auto fill = [this](Group group, const std::vector<Connection::FlowerStandStatus>& stands) {
        auto& rows = flowerGroupParameters_[size_t(group)];
        rows.clear();
        for (const auto& stand : stands) rows.push_back({FriendParameter(stand), stand.sent_date, stand.sendable});
    };
    fill(Group::Received, dataFlowerStandList_.received_flower_stand_list);
    fill(Group::Sent, dataFlowerStandList_.sent_flower_stand_list);
    auto& friends = flowerGroupParameters_[size_t(Group::Friends)];
    friends.clear();
    // Friends have no stand date. The empty text is never parsed, since RefreshElement reads the
    // date only in the other groups.
    for (const auto& known : dataFlowerStandList_.friend_list) friends.push_back({FriendParameter(known.target_user, ""), "", known.sendable});
}

// ---- tabs ----

void FlowerStandContent::OnChangeContentTab(int aTab) {
    ViewPopupContentBase::OnChangeContentTab(aTab);
    if (!isLoaded_) return;
    goTabNew->SetActive(false);
    // Rows drawn from here on compare with the present time, so stands received earlier lose their
    // mark once the tab changes.
    newDate_ = TimeUtility::GetNowTime();
    ShowGroup(Group(int(Group::Friends) - aTab));
}

void FlowerStandContent::ShowGroup(Group group) {
    currentTab_ = group;
    const int count = int(Shown().size());
    // All groups share this list, so it takes the new count, redraws its rows and goes back to the
    // top.
    scroll_->SetScrollItemVal(count);
    scroll_->ResetDisplay();
    scroll_->SetScrollPosition(0);
    goNoItemText->SetActive(count == 0);
    GetGUI(goNoItemText, "Text").SetText(TextOf(group == Group::Friends ? "community_f_list_mes" : "community_f_flower_14"));
    // Friends gets the received count here too, but the next line hides the text for that group.
    const int others = group == Group::Sent ? dataFlowerStandList_.other_sent_count : dataFlowerStandList_.other_received_count;
    goDetailText->SetActive(group != Group::Friends && others > 0);
    GetGUI(goDetailText).SetText(TextOf("community_f_flower_13", PageSize, others));
}

void FlowerStandContent::SettingFlowerInfo() const {
    const auto& count = dataFlowerStandList_.flower_stand_count;
    const std::string unit = TextOf("community_f_flower_10");
    // Capped for display only: 1,200,000 is shown as 1,000,000, while the stored count stays
    // exact.
    GetGUI(goSendText).SetText(std::to_string(std::min(count.send_count, MostShown)) + unit);
    GetGUI(goResText).SetText(std::to_string(std::min(count.recv_count, MostShown)) + unit);
    GetGUI(goAllText).SetText(TextOf("common_unit_013", std::min(count.all_recv_count, MostShown)));
}

// ---- rows ----

void FlowerStandContent::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) >= Shown().size()) return;
    const FlowerParameter& stand = Shown()[size_t(iElementIndex)];
    const auto row = GetGUI(iElementObject);
    Lumeth::ProducerRow::ShowWho(row, stand.Param, *pRankSpritePack_);
    Lumeth::ProducerRow::ShowComment(row, stand.Param.comment);
    row.GetGUI("PLv/Num").SetText("{0}", stand.Param.level);
    // The remainder gives a producer the same picture in each tab and on each redraw: with 5
    // pictures, a hash of 13 picks number 3. There must be at least one picture, since a remainder
    // by 0 is undefined.
    row.GetGUI("Stand").SetSprite(stands.at(std::hash<std::string>()(stand.Param.user_id) % stands.size()));
    const auto send = row.GetGUI("SendButton").VyxoButton;
    send->SetEnable(stand.Sendable);
    send->Refresh();
    send->SetOnClickEvent([this, who = stand.Param] { OnClickSendFlower(who); });
    row.GetGUI("ProfileButton").VyxoButton->SetOnClickEvent([this, id = stand.Param.user_id] {
        // Must be set before Hidden, because the callback run on closing reads it.
        targetId_ = id;
        Hidden(ToProfile);
    });
    const auto date = row.GetGUI("SortStatus");
    date.SetActive(currentTab_ != Group::Friends);
    row.GetGUI("New").SetActive(currentTab_ == Group::Received && newDate_ < TimeUtility::GetDateTime(stand.SendResDate));
    if (currentTab_ == Group::Friends) return;
    date.GetGUI("Status").SetText(TextOf(currentTab_ == Group::Sent ? "community_f_flower_12" : "community_f_flower_11"));
    date.GetGUI("Num").SetText(TimeUtility::LocalTime(stand.SendResDate).Text("MM/dd HH:mm"));
}

void FlowerStandContent::OnClickSendFlower(const FriendParameter& who) {
    // The id is copied into the lambda, because who is a reference and the answer comes after this
    // method has returned.
    FriendCommonContent::Start(FriendCommonContent::PopupType::Flower, who, [this, id = who.user_id](const FriendActionResult& result) {
        if (!result.Success) return;
        ++dataFlowerStandList_.flower_stand_count.send_count;
        SettingFlowerInfo();
        // The same producer can stand in several rows and groups, so each match is switched off,
        // not just the tapped row.
        for (auto& group : flowerGroupParameters_)
            for (FlowerParameter& stand : group)
                if (stand.Param.user_id == id) stand.Sendable = false;
        scroll_->ResetDisplay();
    });
}

}  // namespace Ovra

DESCRIBE(Ovra::FlowerStandContent, FIELDS(scroll_, stands, goSendText, goResText, goAllText, goDetailText, goNoItemText, goTabNew),
         HANDLERS(RefreshElement))
