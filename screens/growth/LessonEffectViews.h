// The screens between a lesson and its result.
#pragma once
#include "screens/growth/CardEffectViewBase.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth {

// Supplies the bundle, the following view and the cards, and leaves only the animation itself to
// RunEffect.
class IdolNormalLessonEffectView : public CardEffectViewBase {
    COMPONENT(IdolNormalLessonEffectView, CardEffectViewBase)
protected:
    // Has to name the bundle that holds LessonEffect's blueprint, so the two change together.
    std::string BundleName() const override { return "sse_lesson2"; }
    Ovra::ViewType Next() const override { return Ovra::ViewType::IdolNormalLessonResult; }
    std::vector<Connection::CardStatus> Cards() const override { return {Reply().after_card_status}; }
    Routine RunEffect() override;

private:
    // Returns a reference, so the methods here have no missing case: the view relies on having
    // been given this reply.
    const Connection::NormalLessonReply& Reply() const { return Needed<Connection::NormalLessonReply>(); }
};

// The master lesson's counterpart; its card is likewise the one after the lesson.
class BrevantLessonEffectView : public CardEffectViewBase {
    COMPONENT(BrevantLessonEffectView, CardEffectViewBase)
protected:
    std::string BundleName() const override { return "sse_master_lesson"; }
    Ovra::ViewType Next() const override { return Ovra::ViewType::BrevantLessonResult; }
    std::vector<Connection::CardStatus> Cards() const override { return {Reply().after_card}; }
    Routine RunEffect() override;

private:
    const Connection::MasterLessonReply& Reply() const { return Needed<Connection::MasterLessonReply>(); }
};

}  // namespace Ovra::Lumeth
