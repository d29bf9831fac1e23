/*
 * Presents the outcome of a normal lesson: the experience bar moves, a new level is announced, the
 * values count up, and a new skill level follows. The base class starts _UpdateResult and, after a
 * touch, stops it and calls _CancelUpdate. Both share progressStatus_, which records how far the
 * presentation has come, so that a skip plays only the effects that are still due.
 */
#include "screens/growth/IdolNormalLessonResultView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/LumethSoundManager.h"
#include "engine/core/FrameTime.h"
#include "frame/data/TextManager.h"
#include "screens/growth/LessonCardSelectViews.h"
#include "screens/results/ResultNotices.h"
#include "shell/views/Effect2dGenerator.h"
#include "shell/views/ViewManager.h"
#include "sound/RepeatingSound.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

using CardUtility::GetLv;
using CardUtility::GetTotalExp;
using Connection::Rarity;

namespace {

// Time for the bar to cross a whole level; a part takes its share. Gaining 50 in a level that
// spans 200 takes 0.6 seconds.
constexpr float LevelSeconds = 2.4f;
// Indexes into ParameterTextList, so the order here must match the order of the rows there.
struct NormalLessonRow {
    enum { Exp, Level, Life, Vocal, Dance, Visual, SkillName, SkillLevel, Skill, NextExp, NoSkill };
};
// Positions in EffectBlueprintList. PlayEffect adds 1 when the maximum is reached, so the level
// uses 0 and 1 and the skill uses 2 and 3.
enum Effect { LevelUp, SkillUp = 2 };

}  // namespace

Routine IdolNormalLessonResultView::OnInitialize() {
    // The base steps read the reply, so they run only if there is one; otherwise Take has already
    // opened the list of cards.
    if (Take(reply_, Ovra::ViewType::IdolNormalLessonCardSelect)) co_await IdolLessonResultViewBase::OnInitialize();
}

Routine IdolNormalLessonResultView::_InitializeResult() {
    const Connection::CardStatus &before = reply_->before_card_status, &after = reply_->after_card_status;
    co_await LumethSoundManager::Instance()->LoadIdolVoice(after.mst_idol_id, IdolVoiceType::Lesson);
    // Only a new level changes these three values. Without one nothing is queued, and the count-up
    // later ends at once.
    if (reply_->level_up) {
        CountUp(NormalLessonRow::Vocal, before.vocal, after.vocal);
        CountUp(NormalLessonRow::Dance, before.dance, after.dance);
        CountUp(NormalLessonRow::Visual, before.visual, after.visual);
    } else {
        Value(NormalLessonRow::Vocal).SetText("{0:#,0}", after.vocal);
        Value(NormalLessonRow::Dance).SetText("{0:#,0}", after.dance);
        Value(NormalLessonRow::Visual).SetText("{0:#,0}", after.visual);
    }
    const bool hasSkill = after.rarity != Rarity::N;
    Value(NormalLessonRow::Exp).SetText(Vyxo::NumberFormat(after.exp - before.exp));
    // Starts from the old level with the gain beside it: 10 to 12 of 40 reads 10/40(+2), until
    // ShowLevel turns it into 12/40(+2).
    Value(NormalLessonRow::Level).SetText(_GetParamString(before.level, after.level_max, after.level - before.level));
    Value(NormalLessonRow::Life).SetText("{0:#,0}", after.life);
    Value(NormalLessonRow::SkillName).SetText(CardUtility::GetSkillName(after));
    Value(NormalLessonRow::SkillLevel)
        .SetText(hasSkill ? _GetParamString(before.skill_level, after.skill_level_max, after.skill_level - before.skill_level) : "---");
    Value(NormalLessonRow::Skill).SetText(CardUtility::GetSkillDescription(after));
    Value(NormalLessonRow::Skill).SetActive(hasSkill);
    if (after.skill_level == before.skill_level) Value(NormalLessonRow::Skill).SetFontColor(Vyxo::ToColor(0x43304F));
    ParameterTextList.at(NormalLessonRow::NoSkill)->SetActive(!hasSkill);

    ViewManager::Instance()->ClearViewStack(CanLearn(after) ? Ovra::ViewType::IdolNormalLessonEffect : Ovra::ViewType::IdolNormalLesson);
    // A card that was already at its highest level gets that level as the cap, which shows a full
    // bar. Setting progressStatus_ to 1 then skips the gauge sound and the bar's movement.
    _SetNextExpBar(float(before.exp), before.level >= before.level_max ? before.level : after.level_max);
    if (before.level >= before.level_max) progressStatus_ = 1;
}

// ---- the bar ----

void IdolNormalLessonResultView::_SetNextExpBar(float iExp, int iMaxLv) {
    // With a level that runs from 1000 to 1200, 1050 experience fills a quarter of the bar and
    // leaves 150 to go. At the cap the bar is full and the division isn't evaluated.
    const int level = std::min(GetLv(int(iExp)), iMaxLv);
    const int begin = GetTotalExp(level), end = GetTotalExp(level + 1);
    const bool isLast = level == iMaxLv;
    Vyxo::GetGUI(NextExpBarObject).SetShare(isLast ? 1 : (iExp - float(begin)) / float(end - begin));
    Vyxo::GetGUI(ParameterTextList.at(NormalLessonRow::NextExp))
        .SetText(isLast ? TextOf("idol_nml_lsn_msg_3") : TextOf("idol_nml_lsn_msg_4", end - int(iExp)));
}

// Moves the bar to iToExp at a constant speed, but not beyond the end of the level.
Routine IdolNormalLessonResultView::_AdvanceExp(int iFromExp, int iToExp) {
    // Covers one level only; a gain across levels needs a call for each level shown.
    const int level = GetLv(iFromExp), begin = GetTotalExp(level), end = GetTotalExp(level + 1);
    iToExp = std::min(iToExp, end);
    const float duration = float(iToExp - iFromExp) / float(end - begin) * LevelSeconds;
    // If there is nothing to gain, the duration is 0 and the loop is skipped, which also avoids
    // dividing by it.
    for (float elapsed = 0; elapsed < duration;) {
        co_await NextFrame();
        elapsed = std::min(elapsed + FrameTime::Delta(), duration);
        _SetNextExpBar(float(iFromExp) + elapsed / duration * float(iToExp - iFromExp), cardStatus_.level_max);
    }
    // Sets the exact target, free of float rounding.
    _SetNextExpBar(float(iToExp), cardStatus_.level_max);
}

// ---- the presentation ----

void IdolNormalLessonResultView::ShowLevel() {
    Value(NormalLessonRow::Level)
        .SetText(_GetParamString(cardStatus_.level, cardStatus_.level_max, cardStatus_.level - reply_->before_card_status.level));
}
void IdolNormalLessonResultView::ShowSkill() {
    Value(NormalLessonRow::SkillLevel)
        .SetText(
            _GetParamString(cardStatus_.skill_level, cardStatus_.skill_level_max, cardStatus_.skill_level - reply_->before_card_status.skill_level));
}

void IdolNormalLessonResultView::PlayEffect(int kind, bool isLast) const {
    Effect2dGenerator::Instance()->Play(EffectBlueprintList.at(size_t(kind + isLast)).Get(),
                                        Effect2dGenerator::MiddleOf(*Host()->Find("Body/Result")));
}

Routine IdolNormalLessonResultView::_UpdateResult() {
    const Connection::CardStatus &before = reply_->before_card_status, &after = reply_->after_card_status;
    const auto sounds = LumethSoundManager::Instance();
    sounds->PlayIdolVoice(after.mst_idol_id, IdolVoiceType::Lesson, Format("success_00{0}", reply_->lesson_result));
    const bool isLast = after.level == after.level_max;
    std::optional<Sonex::RepeatingSound> gauge;
    if (progressStatus_ == 0) gauge.emplace("se_system", "lesson_gauge");
    if (reply_->level_up) {
        // Fills the rest of the old level. If the card ends at its highest level, it stops 1
        // short: for a limit of 1200 at 1199, so the bar stays in the old level until the lines
        // below show it full.
        co_await _AdvanceExp(before.exp, GetTotalExp(before.level + 1) - isLast);
        if (isLast) {
            co_await NextFrame();
            _SetNextExpBar(float(GetTotalExp(after.level_max)), after.level_max);
        }
        // From here on the new level counts as announced, so a skip won't play its effect again.
        progressStatus_ = 1;
        ShowLevel();
        PlayEffect(LevelUp, isLast);
        SystemSounds::PlayOneShot("level_up");
        // Levels in between are passed over: from 10 to 13, the bar finishes level 10 and then
        // moves from the start of level 13.
        if (!isLast) co_await _AdvanceExp(GetTotalExp(after.level), after.exp);
    } else if (progressStatus_ == 0) {
        // There is no level to announce, so the status can change before the bar moves.
        progressStatus_ = 1;
        co_await _AdvanceExp(before.exp, after.exp);
    }
    // Ends the gauge sound before the count-up starts its own.
    gauge.reset();
    co_await _CountUpUpdate();
    progressStatus_ = 2;
    if (reply_->skill_level_up) {
        ShowSkill();
        PlayEffect(SkillUp, after.skill_level == after.skill_level_max);
        SystemSounds::PlayOneShot("level_up");
    }
    // Must come before the mission notices. The base then lets this routine run on; otherwise a
    // touch would stop it, and _CancelUpdate would start the notices a second time.
    _EndUpdate();
    co_await ResultNotices::PlayMission(reply_->mission_list);
}

// Sets the final values, then makes up for what was skipped. After a touch during the count-up the
// status is 1, so only a new skill level is still announced.
Routine IdolNormalLessonResultView::_CancelUpdate() {
    co_await IdolLessonResultViewBase::_CancelUpdate();
    _SetNextExpBar(float(cardStatus_.exp), cardStatus_.level_max);
    ShowLevel();
    const bool isLevelNew = progressStatus_ == 0 && reply_->level_up, isSkillNew = progressStatus_ <= 1 && reply_->skill_level_up;
    // One sound serves both effects, even if level and skill rise together.
    if (isLevelNew || isSkillNew) SystemSounds::PlayOneShot("level_up");
    if (isLevelNew) PlayEffect(LevelUp, cardStatus_.level == cardStatus_.level_max);
    if (isSkillNew) {
        ShowSkill();
        PlayEffect(SkillUp, cardStatus_.skill_level == cardStatus_.skill_level_max);
    }
    // The stopped routine hadn't reached its notices yet, so they are played here.
    co_await ResultNotices::PlayMission(reply_->mission_list);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolNormalLessonResultView, FIELDS(NextExpBarObject, EffectBlueprintList))
