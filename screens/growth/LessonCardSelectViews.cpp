/*
 * Builds the two card lists from which a lesson or a master lesson is chosen. Both start with the
 * base class's list, drop the cards that have nothing left to gain, and pass the chosen card's id
 * on to the matching lesson view. A card id handed in on opening is stored before the base class
 * initializes.
 */
#include "screens/growth/LessonCardSelectViews.h"

#include "shell/popups/PopupUtility.h"

namespace Ovra::Lumeth {

using PopupUtility::How2SlideType;

bool CanLearn(const Connection::CardStatus& card) {
    // An N card counts by level alone: at full level it is out, whatever its skill level. A card
    // of another rarity at level 60 of 60 with skill 3 of 10 stays in.
    return card.level < card.level_max || (card.rarity != Connection::Rarity::N && card.skill_level < card.skill_level_max);
}
// A card with an ex_type is out even below its highest master rank.
bool CanMaster(const Connection::CardStatus& card) { return card.master_rank < card.master_rank_max && card.ex_type == Connection::ExType::None; }

// ---- lessons ----

Routine IdolNormalLessonCardSelectView::OnInitialize() {
    // The id is optional; without one the member keeps the value it had.
    if (const auto* id = Given<std::string>()) InitDisplayCardResourceID = *id;
    return CardSelectViewBase::OnInitialize();
}
Routine IdolNormalLessonCardSelectView::OnUpdateCoroutine() { return PopupUtility::CheckAndShowHow2SlidePopup(How2SlideType::Lesson, {}); }

std::vector<Connection::CardStatus> IdolNormalLessonCardSelectView::_CreateCardList() {
    std::vector<CardStatus> cards = CardSelectViewBase::_CreateCardList();
    std::erase_if(cards, [](const CardStatus& card) { return !CanLearn(card); });
    return cards;
}
void IdolNormalLessonCardSelectView::_OnSelectCard(const std::string& iCardID) { JumpView(Ovra::ViewType::IdolNormalLesson, iCardID); }

// ---- master lessons ----

Routine BrevantLessonCardSelectView::OnInitialize() {
    if (const auto* id = Given<std::string>()) InitDisplayCardResourceID = *id;
    return CardSelectViewBase::OnInitialize();
}
Routine BrevantLessonCardSelectView::OnUpdateCoroutine() { return PopupUtility::CheckAndShowHow2SlidePopup(How2SlideType::MasterLesson, {}); }

std::vector<Connection::CardStatus> BrevantLessonCardSelectView::_CreateCardList() {
    std::vector<CardStatus> cards = CardSelectViewBase::_CreateCardList();
    std::erase_if(cards, [](const CardStatus& card) { return !CanMaster(card); });
    return cards;
}
void BrevantLessonCardSelectView::_OnSelectCard(const std::string& iCardID) { JumpView(Ovra::ViewType::BrevantLesson, iCardID); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolNormalLessonCardSelectView)
DESCRIBE(Ovra::Lumeth::BrevantLessonCardSelectView)
