// Base of IdolCardSelectView, IdolNormalLessonCardSelectView and BrevantLessonCardSelectView: players choose one of their cards.
//
//   class LessonCardSelectView : public CardSelectViewBase {
//       COMPONENT(LessonCardSelectView, CardSelectViewBase)
//   protected:
//       std::vector<CardStatus> _CreateCardList() override;       the cards to choose from; by default all
//       void _OnSelectCard(const std::string& iCardID) override;
//       std::string_view SaveFilterKey() const override { return PlayerPrefsKey::IdolNormalLessonFilter; }
//       ...
//   };
//
// The screen's template has a child CardSelectDisplay, which uses "UI/Cards/CardSelectDisplay". Overrides of OnInitialize and
// OnTerminate must await or return the base's.
#pragma once
#include "screens/cards/CardSelectDisplay.h"
#include "shell/views/ViewBase.h"

namespace Ovra::Lumeth {

class CardSelectViewBase : public ViewBase {
    COMPONENT(CardSelectViewBase, ViewBase)
public:
    // The list opens at this card's page; set it before the base's OnInitialize. Without this card, it opens as the player left it.
    std::string InitDisplayCardResourceID;

protected:
    using CardStatus = Connection::CardStatus;

    CardSelectViewBase() = default;
    virtual std::vector<CardStatus> _CreateCardList();
    virtual void _OnSelectCard(const std::string& iCardID) = 0;                       // iCardID: the resource id
    virtual void _OnRefreshCard(CardIconM& iCardIcon, const std::string& iCardID) {}  // may set marks in the icon's Option
    // Keys under which the filter and the order are stored; empty: not stored.
    virtual std::string_view SaveFilterKey() const = 0;
    virtual std::string_view SaveSortKey() const = 0;
    virtual SortType DefaultSortType() const = 0;
    virtual bool DefaultSortDesc() const = 0;

    Routine OnInitialize() override;
    Routine OnTerminate() override;

private:
    Ref<CardSelectDisplay> cardSelectDisplay_;
};

// The order of a list. It is stored as one number: SortType + 1, negative if ascending. Read returns nullopt for any other number.
struct StoredSort {
    SortType type;
    bool isDesc;

    int Number() const { return (int(type) + 1) * (isDesc ? 1 : -1); }
    static std::optional<StoredSort> Read(int number);
};

}  // namespace Ovra::Lumeth
