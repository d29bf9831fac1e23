// The order of a list of producers, and the popup to choose it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/community/FriendParameter.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

enum class FriendSort { None = -1, Plv, LoginDate, RegistDate, LP, Num };

// Which date FriendSort::RegistDate means: when the producer joined the game, or when the request was sent.
enum class FriendDate { Registered, Applied };

// Producers with equal values are sorted by user id, always in descending order.
void SortFriends(std::vector<Lumeth::FriendParameter>& friends, FriendSort sort, bool isAscending, FriendDate date);
std::string FriendSortKey(FriendSort sort, FriendDate date);  // the text key of the order's name
std::string FriendSortValue(const Lumeth::FriendParameter& who, FriendSort sort, FriendDate date);
void ShowFriendOrder(Vyxo::CustomGUI::VyxoToggle& order, FriendSort sort);  // "Lowest first", but "Oldest first" for dates

class FriendSortContent : public ViewPopupContentBase {
    COMPONENT(FriendSortContent, ViewPopupContentBase)
public:
    using FriendSort = Ovra::FriendSort;

    Ref<Vyxo::CustomGUI::VyxoToggle> RegistDate;     // its text depends on FriendDate
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> goToggle;  // its ids are FriendSort values
    FriendSort sortType = FriendSort::Plv, resultType = FriendSort::Plv;

    // Calls onChosen when the popup has closed, unless the player cancelled.
    static Ref<FriendSortContent> ShowPopup(FriendSort present, FriendDate date, std::function<void(FriendSort)> onChosen);
    void SetSortType(FriendSort beforeSort, std::string_view item);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
};

}  // namespace Ovra
