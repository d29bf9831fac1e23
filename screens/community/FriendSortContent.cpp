/*
 * Sorts producers, supplies the texts for each order, and lets the player pick one in a popup.
 * ShowPopup passes the present order to SetSortType, Initialize selects the matching toggle, and
 * OnClickButton stores the result, which the window's callback hands to the caller on Ok.
 * FriendDate runs through all of it, because it decides which date RegistDate stands for.
 */
#include "screens/community/FriendSortContent.h"

#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/ListOrder.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"

namespace Ovra {

using Lumeth::FriendParameter;

namespace {

// Sorting and display both take the date from here, so the value shown is the one sorted by.
const std::string& DateOf(const FriendParameter& who, FriendDate date) { return date == FriendDate::Registered ? who.create_date : who.actionDate; }

}  // namespace

void SortFriends(std::vector<FriendParameter>& friends, FriendSort sort, bool isAscending, FriendDate date) {
    // Has to come first: the stable sorts below keep this order among equal values. Ids are
    // compared as text, so "9" comes before "10". Of two producers at level 5, "a2" precedes "a1"
    // whether the levels ascend or descend.
    std::ranges::sort(friends, std::greater(), &FriendParameter::user_id);
    const auto by = [&](auto keyOf) {
        if (isAscending) std::ranges::stable_sort(friends, {}, keyOf);
        else std::ranges::stable_sort(friends, std::greater(), keyOf);
    };
    switch (sort) {
        case FriendSort::Plv: return by(&FriendParameter::level);
        case FriendSort::LP: return by(&FriendParameter::lp);
        case FriendSort::LoginDate: return by([](const FriendParameter& who) { return TimeUtility::GetDateTime(who.last_login_date); });
        case FriendSort::RegistDate: return by([date](const FriendParameter& who) { return TimeUtility::GetDateTime(DateOf(who, date)); });
        // Without a valid order the list stays sorted by id.
        default: return;
    }
}

std::string FriendSortKey(FriendSort sort, FriendDate date) {
    switch (sort) {
        case FriendSort::Plv: return "community_f_001";
        case FriendSort::LoginDate: return "community_f_002";
        case FriendSort::RegistDate: return date == FriendDate::Registered ? "community_f_003" : "community_f_004";
        case FriendSort::LP: return "community_f_005";
        default: return "";
    }
}

std::string FriendSortValue(const FriendParameter& who, FriendSort sort, FriendDate date) {
    switch (sort) {
        case FriendSort::Plv: return std::to_string(who.level);
        case FriendSort::LoginDate: return TimeUtility::GetTimeDifferenceText(who.last_login_date);
        case FriendSort::RegistDate:
            // A registration shows the day only; a request shows the time as well but no year.
            return TimeUtility::LocalTime(DateOf(who, date)).Text(date == FriendDate::Registered ? "yyyy/MM/dd" : "MM/dd HH:mm");
        case FriendSort::LP: return Vyxo::NumberFormat(who.lp);
        default: return "";
    }
}

void ShowFriendOrder(Vyxo::CustomGUI::VyxoToggle& order, FriendSort sort) {
    // The toggle's object must carry a ListOrder component.
    order.Host()->Get<ListOrder>()->SetDates(sort == FriendSort::LoginDate || sort == FriendSort::RegistDate);
}

// ---- the popup ----

Ref<FriendSortContent> FriendSortContent::ShowPopup(FriendSort present, FriendDate date, std::function<void(FriendSort)> onChosen) {
    const auto content = PopupManager::Instance()->ShowContent<FriendSortContent>("Friend/FriendSortContent");
    if (!content) return nullptr;
    content->SetSortType(present, FriendSortKey(FriendSort::RegistDate, date));
    content->Window->OnDestroyCallback = [content, onChosen = std::move(onChosen)](PopupAnswer answer) {
        // resultType is read only now, after OnClickButton has set it.
        if (answer == PopupAnswer::Ok) onChosen(content->resultType);
    };
    return content;
}

void FriendSortContent::SetSortType(FriendSort beforeSort, std::string_view item) {
    // Both get the present order, so the result is valid even before a button is pressed.
    sortType = resultType = beforeSort;
    RegistDate->SetText(item);
    RegistDate->Refresh();
}

void FriendSortContent::Initialize() {
    // Reads sortType, so SetSortType has to run earlier; otherwise Plv would be selected.
    goToggle->Select(int(sortType));
    ViewPopupContentBase::Initialize();
}

void FriendSortContent::OnClickButton(PopupAnswer answer) {
    // Must be set before Hidden, since the closing callback reads it. If the present order is LP
    // and the player picks LoginDate, Ok gives LoginDate and any other answer gives LP.
    resultType = answer == PopupAnswer::Ok ? FriendSort(goToggle->SelectToggleID) : sortType;
    Hidden(answer);
}

}  // namespace Ovra

DESCRIBE(Ovra::FriendSortContent, FIELDS(RegistDate, goToggle))
