#include "screens/growth/LessonEffectViews.h"

#include "screens/growth/LessonEffect.h"

namespace Ovra::Lumeth {

Routine IdolNormalLessonEffectView::RunEffect() {
    constexpr int Great = 2;
    const auto effect = Create<LessonEffect>();
    if (!effect) co_return;
    effect->SetParameter({Reply().lesson_result == Great, Reply().skill_level_up, TextureOf(Reply().after_card_status)});
    co_await effect->Run();
}

Routine BrevantLessonEffectView::RunEffect() {
    const auto effect = Create<MasterLessonEffect>();
    if (!effect) co_return;
    effect->CurrentMasterRank = Reply().before_card.master_rank;
    effect->UpRankVal = Reply().after_card.master_rank - Reply().before_card.master_rank;
    effect->CardTexture = TextureOf(Reply().after_card);
    co_await effect->Run();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolNormalLessonEffectView)
DESCRIBE(Ovra::Lumeth::BrevantLessonEffectView)
