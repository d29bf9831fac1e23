/*
 * Shows what a master lesson did to a card, using the reply handed over by the screen before. The
 * rows are filled first, then the voice starts while vocal, dance and visual count up. Whether the
 * count runs out or the player cuts it short, _FinishUpdate comes last and shows the costume and
 * the mission notices.
 */
#include "screens/growth/BrevantLessonResultView.h"

#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "catalog/LumethSoundManager.h"
#include "engine/toolkit/Image.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "screens/growth/LessonResultCommon.h"
#include "screens/results/ResultNotices.h"
#include "shell/views/ViewManager.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

using Connection::Rarity;

namespace Lumeth {

namespace {
// These values are indices into ParameterTextList, so their order must match the order of that
// list.
enum Row { Level, Life, Vocal, Dance, Visual, SkillName, SkillLevel, Skill, NoSkill };
constexpr int FramesAfterTouch = 5;
}  // namespace

Routine BrevantLessonResultView::OnInitialize() {
    // reply_ has to be filled before the base class starts, because _GetCardStatus reads it
    // without a check.
    if (Take(reply_, Ovra::ViewType::BrevantLessonCardSelect)) co_await IdolLessonResultViewBase::OnInitialize();
}

Routine BrevantLessonResultView::_InitializeResult() {
    const Connection::CardStatus &before = reply_->before_card, &after = reply_->after_card;
    const auto sounds = LumethSoundManager::Instance();
    // PlayVoice makes the same choice between card and idol voice. The two must change together,
    // or it would ask for a voice that wasn't loaded here.
    if (after.rarity == Rarity::SSR) co_await sounds->LoadCardVoice(after.resource_id, true);
    else co_await sounds->LoadIdolVoice(after.mst_idol_id, IdolVoiceType::Lesson);
    CountUp(Vocal, before.vocal, after.vocal);
    CountUp(Dance, before.dance, after.dance);
    CountUp(Visual, before.visual, after.visual);
    // N cards have no skill: their level reads "---", and the NoSkill row takes the place of the
    // description.
    const bool hasSkill = after.rarity != Rarity::N;
    Value(Level).SetText("{0:#,0}", after.level);
    Value(Life).SetText("{0:#,0}", after.life);
    Value(SkillName).SetText(CardUtility::GetSkillName(after));
    Value(SkillLevel).SetText(hasSkill ? std::to_string(after.skill_level) : "---");
    Value(Skill).SetText(CardUtility::GetSkillDescription(after));
    Value(Skill).SetActive(hasSkill);
    ParameterTextList.at(NoSkill)->SetActive(!hasSkill);
    const bool isLast = after.master_rank == after.master_rank_max;
    ViewManager::Instance()->ClearViewStack(isLast ? Ovra::ViewType::BrevantLesson : Ovra::ViewType::BrevantLessonEffect);

    const auto blink = Vyxo::GetGUI(mResultCommon->MasterRankList.at(0), "BlinkImage");
    blink.SetActive(true);
    const auto fade = blink.GetComponent<Vyxo::Components::VyxoGUIAnimationController>();
    // The blinking of the first master rank image has no end; clearing Pause sets it going.
    fade->LoopType = Vyxo::Components::AnimationLoopType::Infinity;
    fade->Pause = false;
}

// Below SSR the cue is built from rarity and rank: an SR card at its highest rank plays
// "sr_master_max", an R or N card below it "nr_master".
void BrevantLessonResultView::PlayVoice() const {
    const auto sounds = LumethSoundManager::Instance();
    const bool isLast = cardStatus_.master_rank == cardStatus_.master_rank_max;
    if (cardStatus_.rarity == Rarity::SSR)
        sounds->PlayCardVoice(cardStatus_.resource_id, isLast ? CardVoiceType::MasterMax : CardVoiceType::Master, false);
    else
        sounds->PlayIdolVoice(cardStatus_.mst_idol_id, IdolVoiceType::Lesson,
                              Format("{0}_master{1}", cardStatus_.rarity == Rarity::SR ? "sr" : "nr", isLast ? "_max" : ""));
}

Routine BrevantLessonResultView::_UpdateResult() {
    PlayVoice();
    co_await _CountUpUpdate();
    _EndUpdate();
    co_await _FinishUpdate();
}

Routine BrevantLessonResultView::_CancelUpdate() {
    co_await Frames(FramesAfterTouch);
    co_await IdolLessonResultViewBase::_CancelUpdate();
    co_await _FinishUpdate();
}

// Each step is awaited, so the mission notices don't appear until the costume popup has been
// answered.
Routine BrevantLessonResultView::_FinishUpdate() {
    co_await _CheckGetCostume();
    co_await ResultNotices::PlayMission(reply_->mission_list);
}

Routine BrevantLessonResultView::_CheckGetCostume() {
    const Connection::RewardItemStatus& reward = reply_->reward_item;
    // The popup needs the highest rank and a reward that really is a costume; a reward whose
    // mst_costume_id is 0 is passed over.
    if (cardStatus_.master_rank != cardStatus_.master_rank_max || reward.amount <= 0 || reward.mst_costume_id <= 0) co_return;
    SystemSounds::Play("get_item");
    const auto content = PopupManager::Instance()->ShowContent<GetCostumeContent>("Idol/MasterLesson/GetCostumeContent");
    // The ID is set after ShowContent has returned, so this counts on Initialize, which reads it,
    // running later.
    if (content) content->CostumeID = reward.mst_costume_id;
    co_await AnswerTo(content);
}

}  // namespace Lumeth

void GetCostumeContent::Initialize() {
    // For costume 12 the title key is ld_costume_name_12. If the costume isn't known, the title is
    // still set but the icon is left as it was.
    TitleTextKey = Format("ld_costume_name_{0}", CostumeID);
    if (const auto* costume = CostumeUtility::GetStatus(CostumeID)) CostumeUtility::AttachCostumeIconSprite(costume->resource_id, IconImage, "m");
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::GetCostumeContent, FIELDS(IconImage))
DESCRIBE(Ovra::Lumeth::BrevantLessonResultView)
