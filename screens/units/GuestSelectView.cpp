/*
 * Lists guests for the chosen song and stores the tapped one for the unit selection. ShowGuests
 * takes the full list from the server or from lastLiveSetting, Sort filters and orders the view's
 * own copy, and ShowList gives the count to the scroll, whose callback fills the rows. The full
 * list stays in lastLiveSetting, because Sort removes guests whom another filter may need again.
 * Order and rows use the same values, which include the song's bonus.
 */
#include "screens/units/GuestSelectView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/toolkit/Image.h"
#include "net/ConnectionManager.h"
#include "screens/cards/CardDetailContent.h"
#include "screens/cards/CardIconM.h"
#include "screens/missions/Achievement.h"
#include "screens/units/GuestItem.h"
#include "screens/units/UnitAppeal.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Lives.h"

namespace Ovra::Lumeth {
namespace {

using Connection::CardStatus;
using Connection::HelperCardStatus;
using Connection::UserSummary;
using Vyxo::GetGUI;

GameData::LastLiveSetting& Last() { return GameData::Instance()->lastLiveSetting; }

// The priority of cards, indexed by TypeSort and the card's idol type. Higher ones come first.
constexpr int sortType2CardTypePriority_[4][4] = {{0, 3, 2, 1}, {0, 1, 3, 2}, {0, 2, 1, 3}, {0, 1, 1, 1}};

}  // namespace

std::string GuestSelectView::PlaceFor(const std::any&) const { return SongUtility::GetStageName(Last().songId); }

Routine GuestSelectView::OnInitialize() {
    FitWidth(*body);
    if (ViewManager::Instance()->GetViewStack().empty()) EnableBack = false;
    if (const auto* song = SongUtility::GetStatus(Last().songId)) liveSong_ = *song;
    typeBonus_ = AppealRule::Load().typeBonus;
    // Types count from 1, the rows of the priority table from 0. Type 2 thus selects row 1, where
    // type 2 has the highest priority, 3.
    if (liveSong_.idol_type != Connection::IdolType::None) typeSort_ = TypeSort(int(liveSong_.idol_type) - 1);
    prankIconSpritePack_ = SpritePack::Load("PRankSpritePack", true);
    // Registered before ShowGuests, because the rows are filled through it.
    irScroll_->RefreshElementCallback.Add(this, [this](int item, int page, Ref<SceneObject> element) { RefreshElementEvent(item, page, element); });
    co_await ShowGuests(Last().guestList.empty());
}

Routine GuestSelectView::OnBeginView() {
    StartRoutine(ChangeStatus());
    co_return;
}

Routine GuestSelectView::ShowGuests(bool areOthers) {
    const TouchLock lock;  // prevents taps on the old guests while new ones are fetched
    co_await EndOfFrame();
    if (areOthers) {
        // The complete answer is stored before Sort shortens list_, so OnSortButton can start from
        // it again.
        Last().guestList = list_ = (co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetRandomGuestList))->guest_list;
    } else {
        list_ = Last().guestList;
        // A kept list comes back with its saved filter and order, which replace the type that
        // OnInitialize took from the song.
        typeSort_ = TypeSort(Last().guestFilterType);
        parameterSort_ = ParamterSort(Last().guestSortType);
    }
    Sort();
    std::vector<int> achievements;
    for (const UserSummary& guest : list_)
        if (!std::ranges::count(achievements, guest.mst_achievement_id)) achievements.push_back(guest.mst_achievement_id);
    // Each id is loaded once, and before ShowList, since a row sets its achievement while it is
    // filled.
    co_await ProfileUtility::LoadAchivementSprite(achievements);
    ShowList();
}

void GuestSelectView::ShowList() {
    empty->SetActive(list_.empty());
    irScroll_->SetScrollItemVal(int(list_.size()));
    irScroll_->SetScrollPosition(0);
}

// ---- order ----

const HelperCardStatus* GuestSelectView::GetTargetHelperCardStatus(const UserSummary& guest) const {
    // The result points into the guest's own list, so it must not be used after list_ is changed
    // or sorted.
    const auto found = std::ranges::find(guest.helper_card_list, TargetType(), &HelperCardStatus::idol_type);
    return found == guest.helper_card_list.end() ? nullptr : &*found;
}

UnitUtility::UnitParameter GuestSelectView::ParameterOf(const CardStatus& card) const {
    return UnitUtility::CalcCardParametar(card, int(liveSong_.idol_type), typeBonus_);
}

int GuestSelectView::SortedValue(const CardStatus& card) const {
    // Single values count with their bonus: vo 4,000 and voTB 1,200 are sorted as 5,200.
    const auto parameter = ParameterOf(card);
    switch (parameterSort_) {
        case ParamterSort::Vo: return parameter.vo + parameter.voTB;
        case ParamterSort::Da: return parameter.da + parameter.daTB;
        case ParamterSort::Vi: return parameter.vi + parameter.viTB;
        default: return parameter.GetTotalAppeal();
    }
}

// Also removes guests who lend no card for the chosen type.
void GuestSelectView::Sort() {
    // Must come before the sort, which uses the card of each guest without a check for null.
    std::erase_if(list_, [this](const UserSummary& guest) { return !GetTargetHelperCardStatus(guest); });
    std::ranges::sort(list_, std::greater(), [this](const UserSummary& guest) {
        const CardStatus& card = GetTargetHelperCardStatus(guest)->card;
        // Pairs compare the priority first and the value second. In row 0 a card of type 1 with
        // 5,000 gives (3, 5000) and goes before one of type 2 with 9,000, which gives (2, 9000).
        // The clamp keeps the index inside the table.
        return std::pair(sortType2CardTypePriority_[int(typeSort_)][std::clamp(int(card.idol_type), 0, 3)], SortedValue(card));
    });
}

// ---- rows ----

void GuestSelectView::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // Rows beyond the list are left alone; a negative index turns into a huge number by the cast
    // and is refused as well.
    if (size_t(iElementIndex) >= list_.size()) return;
    const UserSummary& guest = list_[size_t(iElementIndex)];
    const CardStatus& card = GetTargetHelperCardStatus(guest)->card;
    const auto parameter = ParameterOf(card);
    const auto row = GetGUI(iElementObject);
    row.GetGUI("Name").SetPlainText(guest.name);
    row.GetGUI("Achievement").GetComponent<Achievement>()->SetAchievementID(guest.mst_achievement_id);
    row.GetGUI("Friend").SetActive(guest.is_friend);
    prankIconSpritePack_->Paste(int(guest.producer_rank), row.GetGUI("Rank").Image);

    // A copy carries the values with bonus to the icon, so that list_ keeps the card's own values.
    CardStatus shown = card;
    shown.vocal = parameter.vo + parameter.voTB;
    shown.dance = parameter.da + parameter.daTB;
    shown.visual = parameter.vi + parameter.viTB;
    const auto icon = row.GetGUI("CardIconM").GetComponent<CardIconM>();
    icon->Initialize();
    // Relies on SortType listing the single values after TotalAppeal in the same order as
    // ParamterSort.
    icon->Option->SetSortType(SortType(int(SortType::TotalAppeal) + int(parameterSort_)));
    CardParam entry(shown, true);
    // Holds its own copy of the card, since list_ may have been replaced by the time of the press.
    entry.OverrideLongPress = [this, card](const CardParam&) {  // the details tell the card's own values, without the song's bonus
        PlaySystemSE(SEType::Decide);
        CardDetailContent::Show(card);
    };
    icon->SetCardParam(entry);

    row.GetGUI("Status/Appeal/Value").SetText("{0:#,0}", parameter.GetTotalAppeal());
    row.GetGUI("Status/CenterEffect/Desc").SetText(CardUtility::GetCenterEffectDescription(card));
    row.GetGUI("Status/Life/Text").SetText("{0:#,0}", parameter.life);
    const auto item = row.GetComponent<GuestItem>();
    // The number already contains the bonus, which is repeated in brackets: 5,200 and (+1,200).
    // The indices follow the order of GuestItem's lists.
    item->ShowValue(0, shown.vocal, parameter.voTB);
    item->ShowValue(1, shown.dance, parameter.daTB);
    item->ShowValue(2, shown.visual, parameter.viTB);
    for (const auto& button : {row.VyxoButton, GetGUI(icon).VyxoButton})  // the card icon covers part of the row's button
        button->SetOnClickEvent([this, iElementIndex] { Choose(list_[size_t(iElementIndex)]); });
}

void GuestSelectView::Choose(const UserSummary& guest) {
    PlaySystemSE(SEType::Decide);
    Last().guest = guest;
    // Type, filter and order are saved along with the guest, so that ShowGuests can restore the
    // filter and order when this view opens with a kept list.
    Last().guestIdolType = int(TargetType());
    Last().guestFilterType = int(typeSort_);
    Last().guestSortType = int(parameterSort_);
    JumpView(ViewType::UnitSelect);
}

Routine GuestSelectView::ChangeStatus() {
    // Has no end of its own and switches all managed rows together: the single values fade in
    // after 6 seconds, the appeal after 12, and so on.
    for (bool isAppeal = false;; isAppeal = !isAppeal) {
        co_await Seconds(6);
        for (const auto& element : irScroll_->GetManagedElementList()) GetGUI(element).GetComponent<GuestItem>()->StartFade(isAppeal);
    }
}

// ---- buttons ----

void GuestSelectView::OnSortButton() {
    PlaySystemSE(SEType::Decide);
    // The callback needs the content that ShowPopup returns only after the callback has been
    // passed in. The shared holder is captured empty and filled by the assignment.
    const auto content = std::make_shared<Ref<GuestSortContent>>();
    *content = GuestSortContent::ShowPopup(typeSort_, parameterSort_, [this, content](PopupAnswer answer) {
        if (answer != PopupAnswer::Ok || !(*content)->IsChanged()) return true;
        typeSort_ = (*content)->GetSelectedTypeSort();
        parameterSort_ = (*content)->GetSelectedParamterSort();
        // Starts from the full list again, because the previous Sort may have removed guests who
        // fit the new type.
        list_ = Last().guestList;
        Sort();
        ShowList();
        return true;
    });
}

// Fetches new guests but keeps the present filter and order.
void GuestSelectView::OnUpdateBtn() { StartRoutine(ShowGuests(true)); }

void GuestSelectView::OnClickViewReturn() {
    // An empty list makes the next opening fetch new guests instead of showing these again.
    Last().guestList.clear();
    PlaySystemSE(SEType::Cancel);
    ViewBase::OnClickViewReturn();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::GuestSelectView, FIELDS(body, empty, irScroll_), HANDLERS(OnSortButton, OnUpdateBtn))
