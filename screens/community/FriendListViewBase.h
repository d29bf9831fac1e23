// Lists of producers: the player's friends, those who have sent the player a friend request, and those to whom the player has sent one.
#pragma once
#include "assets/SpritePack.h"
#include "frame/data/TimeUtility.h"
#include "screens/community/FriendCommonContent.h"
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Vyxo {
class VyxoGUI;
}
namespace Vyxo::CustomGUI {
class VyxoButton;
class VyxoScroll;
class VyxoToggle;
}  // namespace Vyxo::CustomGUI

namespace Ovra::Lumeth {

// Common part of the three lists. A subclass passes the relation to request and the meaning of its
// date to the constructor, and implements Source, CounterText and ShowActions. One that marks new
// entries also overrides OnInitialize to go through OpenWithMarks.
class FriendListViewBase : public ViewBase {
    COMPONENT(FriendListViewBase, ViewBase)
public:
    Ref<Vyxo::CustomGUI::VyxoButton> goSortButton;
    Ref<Vyxo::CustomGUI::VyxoToggle> goOrderButton;  // on: ascending order
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    // goNothing is shown in place of rows when the list is empty; goCounter displays
    // CounterText().
    Ref<SceneObject> goNothing, goCounter;

    void OnClickSort();
    void OnClickOrder();
    // Fills iElementObject with the row at iElementIndex; the page index is ignored.
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

protected:
    using PopupType = FriendCommonContent::PopupType;
    using DoneCallback = FriendCommonContent::DoneCallback;

    // Both values are fixed for the life of the view. listed selects what is requested from the
    // server, date what FriendSort::RegistDate sorts by and shows.
    FriendListViewBase(Connection::FriendState listed, FriendDate date) : listed_(listed), date_(date) {}

    Routine OnInitialize() override;
    Routine OpenWithMarks(TimeUtility::NewIconTimeStampType kind);
    // Has to return the part of dataFriendList_ that belongs to the listed relation. It is a
    // reference into that member, so the next GetFriend replaces its contents.
    virtual const std::vector<Connection::FriendStatus>& Source() const = 0;
    // Called after the rows have been built, so an override may use the size of friendParameters_.
    virtual std::string CounterText() const = 0;
    // Called last for a row. who refers to an element of friendParameters_, so click handlers must
    // copy what they need from it.
    virtual void ShowActions(const Vyxo::VyxoGUI& row, const FriendParameter& who) = 0;

    Routine FriendReload();
    void ShowCounter();
    void Remove(const std::string& userId);  // removes the producer's row, but doesn't call the server
    void MarkNew(const Vyxo::VyxoGUI& row, const FriendParameter& who) const;
    void ShowAction(PopupType type, const FriendParameter& who, DoneCallback onDone);

    // Replaced as a whole by GetFriend. Remove leaves it alone, so it can still contain a request
    // whose row has gone.
    Connection::GetFriendListReply dataFriendList_;
    // The rows in display order: an index from the scroll is an index into this vector.
    std::vector<FriendParameter> friendParameters_;
    DateTime newDate_;  // producers whose actionDate is later are marked as new

private:
    Routine GetFriend();
    void _ParseItemParameter();
    // Applies the remembered order to the rows, the two controls and the scroll. Needed whenever
    // the rows have been rebuilt, even if the order is the same.
    void ChangeSortType();
    void ShowControls();

    struct Order {
        FriendSort sort = FriendSort::Plv;
        bool isAscending = true;
    };
    // The order isn't a field of the view. Read and write it through this reference, so that a
    // change is remembered.
    Order& Chosen() { return Remembered<Order>(); }

    const Connection::FriendState listed_;
    const FriendDate date_;
    Asset<SpritePack> pRankSpritePack_;
};

class FriendListView : public FriendListViewBase {
    COMPONENT(FriendListView, FriendListViewBase)
public:
    // Registered makes the date order use the day the producer joined the game, although
    // actionDate holds the day the friendship began.
    FriendListView() : FriendListViewBase(Connection::FriendState::Accepted, FriendDate::Registered) {}

protected:
    Routine OnInitialize() override;
    const std::vector<Connection::FriendStatus>& Source() const override { return dataFriendList_.friend_list; }
    std::string CounterText() const override;
    void ShowActions(const Vyxo::VyxoGUI& row, const FriendParameter& who) override;
};

// Requests that the player has sent, and can withdraw.
class ApplyingListView : public FriendListViewBase {
    COMPONENT(ApplyingListView, FriendListViewBase)
public:
    ApplyingListView() : FriendListViewBase(Connection::FriendState::Sent, FriendDate::Applied) {}

protected:
    const std::vector<Connection::FriendStatus>& Source() const override { return dataFriendList_.sent_request_list; }
    std::string CounterText() const override;
    void ShowActions(const Vyxo::VyxoGUI& row, const FriendParameter& who) override;
};

// Requests that the player has received.
class PendingListView : public FriendListViewBase {
    COMPONENT(PendingListView, FriendListViewBase)
public:
    PendingListView() : FriendListViewBase(Connection::FriendState::Received, FriendDate::Applied) {}

protected:
    Routine OnInitialize() override;
    const std::vector<Connection::FriendStatus>& Source() const override { return dataFriendList_.received_request_list; }
    std::string CounterText() const override;
    void ShowActions(const Vyxo::VyxoGUI& row, const FriendParameter& who) override;

private:
    // type is Approval or Reject. The row disappears only if the server call succeeded.
    void Answer(PopupType type, const FriendParameter& who);
};

}  // namespace Ovra::Lumeth
