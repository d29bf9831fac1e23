/*
 * Restores the stored filter and order, hands them to a CardSelectDisplay with the cards from
 * _CreateCardList, and stores the player's choices again when the screen ends. The two callbacks
 * lead from the display back to the subclass's _OnSelectCard and _OnRefreshCard. A subclass that
 * returns an empty key gets its defaults on each opening.
 */
#include "screens/cards/CardSelectViewBase.h"

#include <cstdlib>

#include "catalog/CardUtility.h"
#include "engine/data/Preferences.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

// For example, 3 gives type 2 descending and -3 gives type 2 ascending. 0 gives type -1 and is
// rejected, so OnInitialize can use 0 as the value for "nothing stored".
std::optional<StoredSort> StoredSort::Read(int number) {
    const int type = std::abs(number) - 1;
    if (type < 0 || type > int(SortType::Default)) return std::nullopt;
    return StoredSort{SortType(type), number > 0};
}

std::vector<Connection::CardStatus> CardSelectViewBase::_CreateCardList() {
    const auto cards = CardUtility::GetStatusList();
    return {cards.begin(), cards.end()};
}

Routine CardSelectViewBase::OnInitialize() {
    const std::string_view filterKey = SaveFilterKey(), sortKey = SaveSortKey();
    const auto filter = FilterType(filterKey.empty() ? -1 : Preferences::GetInt(filterKey, -1));
    const auto stored = sortKey.empty() ? std::nullopt : StoredSort::Read(Preferences::GetInt(sortKey, 0));
    const StoredSort sort = stored.value_or(StoredSort{DefaultSortType(), DefaultSortDesc()});
    const auto display = Vyxo::GetGUI(this, "CardSelectDisplay");
    FitScreen(*display.GO);
    co_await NextFrame();  // OnStart of the display must run first
    cardSelectDisplay_ = display.GetComponent<CardSelectDisplay>();
    std::vector<CardParam> cards;
    for (const CardStatus& card : _CreateCardList()) cards.emplace_back(card, false);
    cardSelectDisplay_->Initialize(
        std::move(cards), filter, sort.type, sort.isDesc, InitDisplayCardResourceID,
        [this](const CardParam& card) {
            if (card.CardID.empty()) return;
            // The page is noted before the subclass acts on the choice; OnInitialize passes it on
            // as the page to open.
            Remembered<int>() = cardSelectDisplay_->PageIndex();
            _OnSelectCard(card.CardID);
        },
        [this](CardIconM& icon, const CardParam& card) {
            if (!card.CardID.empty()) _OnRefreshCard(icon, card.CardID);
        },
        Remembered<int>());
}

Routine CardSelectViewBase::OnTerminate() {
    co_await NextFrame();
    // If the screen ends before OnInitialize has got its display, the stored values stay as they
    // were.
    if (!cardSelectDisplay_) co_return;
    if (const auto key = SaveFilterKey(); !key.empty()) Preferences::SetInt(key, int(cardSelectDisplay_->FilterType()));
    if (const auto key = SaveSortKey(); !key.empty())
        Preferences::SetInt(key, StoredSort{cardSelectDisplay_->SortType(), cardSelectDisplay_->DescFlg()}.Number());
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CardSelectViewBase)
