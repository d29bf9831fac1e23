// The order of a list of producers, and the popup to choose it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/community/FriendParameter.h"

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}

namespace Ovra {

enum class FriendSort { None = -1, Plv, LoginDate, RegistDate, LP, Num };

// What the date in a list means: that of the friendship, or of the request.
enum class FriendDate { Registered, Applied };

// Stable: producers with equal values keep the order by user id, the larger first, whichever way the list runs.
void SortFriends(std::vector<Lumeth::FriendParameter>& friends, FriendSort sort, bool isAscending, FriendDate date);
std::string FriendSortKey(FriendSort sort, FriendDate date);  // of its name
std::string FriendSortValue(const Lumeth::FriendParameter& who, FriendSort sort, FriendDate date);

class FriendSortContent : public ViewPopupContentBase {
    COMPONENT(FriendSortContent, ViewPopupContentBase)
public:
    using FriendSort = Ovra::FriendSort;

    Ref<Vyxo::CustomGUI::VyxoToggle> RegistDate;      // the caller names it
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> goToggle;   // its ids are the sorts
    FriendSort sortType = FriendSort::Plv, resultType = FriendSort::Plv;

    // Passes the chosen order on once it has closed, unless it was cancelled.
    static Ref<FriendSortContent> ShowPopup(FriendSort present, FriendDate date, std::function<void(FriendSort)> onChosen);
    void SetSortType(FriendSort beforeSort, std::string_view item);

    void Initialize() override;
    void OnClickButton(int iButtonID) override;
};

}  // namespace Ovra
