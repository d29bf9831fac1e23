// Lists of the cards that lessons, or master lessons, can still improve.
#pragma once
#include "frame/data/PlayerPrefsKey.h"
#include "screens/cards/CardSelectViewBase.h"

namespace Ovra::Lumeth {

// Narrows the base class's list to cards that pass CanLearn; choosing one opens the lesson with
// its id.
class IdolNormalLessonCardSelectView : public CardSelectViewBase {
    COMPONENT(IdolNormalLessonCardSelectView, CardSelectViewBase)
protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;
    std::vector<CardStatus> _CreateCardList() override;
    void _OnSelectCard(const std::string& iCardID) override;
    // The filter and sort keys differ from those of the master lesson list, so the choices stored
    // for one list leave the other alone.
    std::string_view SaveFilterKey() const override { return PlayerPrefsKey::IdolNormalLessonFilter; }
    std::string_view SaveSortKey() const override { return PlayerPrefsKey::IdolNormalLessonSort; }
    // Together with the descending order below, this puts the rarest cards first.
    SortType DefaultSortType() const override { return SortType::Rarity; }
    bool DefaultSortDesc() const override { return true; }
};

// The same arrangement for cards that pass CanMaster, with its own target view, keys and default
// sort.
class BrevantLessonCardSelectView : public CardSelectViewBase {
    COMPONENT(BrevantLessonCardSelectView, CardSelectViewBase)
protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;
    std::vector<CardStatus> _CreateCardList() override;
    void _OnSelectCard(const std::string& iCardID) override;
    std::string_view SaveFilterKey() const override { return PlayerPrefsKey::BrevantLessonFilter; }
    std::string_view SaveSortKey() const override { return PlayerPrefsKey::BrevantLessonSort; }
    // Also descending, so the highest master ranks lead, though cards already at their maximum
    // have been dropped from the list.
    SortType DefaultSortType() const override { return SortType::MasterRank; }
    bool DefaultSortDesc() const override { return true; }
};

// Whether lessons, or master lessons, can still improve the card.
bool CanLearn(const Connection::CardStatus& card);
bool CanMaster(const Connection::CardStatus& card);

}  // namespace Ovra::Lumeth
