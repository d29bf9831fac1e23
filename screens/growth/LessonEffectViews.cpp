/*
 * Turns a lesson's reply into the parameters of its animation and runs it to the end. When the
 * effect can't be created, the routine simply finishes without playing anything.
 */
#include "screens/growth/LessonEffectViews.h"

#include "catalog/LumethSoundManager.h"
#include "screens/growth/LessonEffect.h"

namespace Ovra::Lumeth {

Routine IdolNormalLessonEffectView::RunEffect() {
    constexpr int Great = 2;
    const bool isGreat = Reply().lesson_result == Great;
    const int idol = Reply().after_card_status.mst_idol_id;
    const auto sounds = LumethSoundManager::Instance();
    // Loaded before the animation starts, so the voice is ready when the result callback plays it.
    co_await sounds->LoadIdolVoice(idol, IdolVoiceType::Lesson);
    const auto effect = Create<LessonEffect>();
    if (!effect) co_return;
    // The callback copies what it captures, so it doesn't lean on this routine's locals.
    effect->SetParameter({isGreat, Reply().skill_level_up, TextureOf(Reply().after_card_status),
                          [=] { sounds->PlayIdolVoice(idol, IdolVoiceType::Lesson, isGreat ? "success_004" : "success_003"); }});
    co_await effect->Run();
}

Routine BrevantLessonEffectView::RunEffect() {
    const auto effect = Create<MasterLessonEffect>();
    if (!effect) co_return;
    effect->CurrentMasterRank = Reply().before_card.master_rank;
    // The reply holds ranks, not the rise: from 1 to 3 gives 2.
    effect->UpRankVal = Reply().after_card.master_rank - Reply().before_card.master_rank;
    effect->CardTexture = TextureOf(Reply().after_card);
    co_await effect->Run();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolNormalLessonEffectView)
DESCRIBE(Ovra::Lumeth::BrevantLessonEffectView)
