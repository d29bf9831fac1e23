/*
 * Starts and ends the skills of the unit's cards and answers what the active ones change. Each
 * place has one entry in states_, so at most one skill per card is active. In Normal mode OnUpdate
 * writes these states by chance and time; in the other modes ReplaySkill does so from a record.
 * The functions for score, combo, life and judgement only read them, through AnyActive. Init must
 * come before skills can run, as displays_ and sounds_ are used without a test; the play log is
 * optional.
 */
#include "live/core/SkillMgr.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"
#include "live/core/PlayLog.h"
#include "session/LiveSceneParameter.h"

namespace Ovra::Live {

void SkillMgr::Init(GameDisplays& displays, LiveSounds& sounds) {
    displays_ = &displays;
    sounds_ = &sounds;
    states_ = {};
}

void SkillMgr::SetParameter(const LiveSceneParameterData& param, std::vector<std::optional<Card>> cards) {
    // Only the address is kept, so the data must outlive its use here. The cards are owned by this
    // class.
    param_ = &param;
    cards_ = std::move(cards);
    // Each index into cards_ is also used for states_, so cards beyond its five entries are cut
    // off.
    cards_.resize(std::min(cards_.size(), states_.size()));
    probabilityUp_ = {};
    const auto add = [&](int attribute, int idolType, int value) {
        // Effects of other kinds, or with a type outside the array, are ignored. Values for the
        // same type add up.
        if (CenterEffect(attribute) == CenterEffect::Probability && idolType >= 0 && idolType < int(probabilityUp_.size()))
            probabilityUp_[idolType] += float(value);
    };
    // Of the unit's own cards only the one at place 0 gives its center effect; the guest's is
    // added to it.
    if (!cards_.empty() && cards_[0]) {
        const Connection::CenterEffect& effect = cards_[0]->status.center_effect;
        add(effect.attribute, int(effect.idol_type), effect.value);
    }
    const RhythmGameParameterData& game = param.rhythmGameData;
    add(game.guestCenterEffectAttribute, game.guestCenterEffectIdolType, game.guestCenterEffectValue);
}

void SkillMgr::SetEnableSchedule(double startTime, double beginSpTime, double endSpTime, double endTime) {
    // Without a valid appeal both of its times become startTime. The first window is then empty
    // and the second covers the whole live: 0, 0, 0, 120 gives [0, 0) and [0, 120). With an appeal
    // from 60 to 75 the windows are [0, 60) and [75, 120).
    const bool hasAppeal = startTime < beginSpTime && beginSpTime < endSpTime;
    startTime_ = startTime;
    beginSpTime_ = hasAppeal ? beginSpTime : startTime;
    endSpTime_ = hasAppeal ? endSpTime : startTime;
    endTime_ = endTime;
}

void SkillMgr::SetMode(Mode mode) {
    const bool wasResuming = std::exchange(mode_, mode) == Mode::Resume;
    if (!wasResuming || mode != Mode::Normal) return;
    // While a live is being resumed, ReplaySkill doesn't show the skills. Those that are still active are shown now.
    for (int idol = 0; idol < int(cards_.size()); ++idol)
        if (const SkillState& state = states_[idol]; state.active) displays_->ShowSkill(idol, SkillType(GetSkill(idol, state.skillIndex)->effect_id));
}

void SkillMgr::OnReset(double time) {
    prevCheckTime_ = time;
    states_ = {};
}

void SkillMgr::OnUpdate(double time) {
    // Has to stand before the return below, which also leaves in Resume mode.
    if (mode_ == Mode::Resume) prevCheckTime_ = time;  // the skills of this second have had their chance before the interruption
    if (!param_ || param_->playMode != PlayMode::Normal || mode_ != Mode::Normal || cards_.empty()) return;
    // Passes once for each whole second: after a check at 12.98, 13.01 passes and 13.02 doesn't.
    // If a slow frame jumps from 12.9 to 15.1, only second 15 is checked and the two before it are
    // lost.
    if (int64_t(time) <= int64_t(prevCheckTime_)) return;
    for (int idol = 0; idol < int(cards_.size()); ++idol) {
        if (!cards_[idol]) continue;
        // Expiring comes first, so that a card whose skill ends now can start another in the same
        // second.
        Expire(idol, time);
        if (IsEnabledAt(time)) Roll(idol, time);
    }
    prevCheckTime_ = time;
}

bool SkillMgr::IsEnabledAt(double time) const { return (startTime_ <= time && time < beginSpTime_) || (endSpTime_ <= time && time < endTime_); }

float SkillMgr::ProbabilityUp(Connection::IdolType type) const {
    const int index = int(type);
    // The general value counts for each type, and a type's own value is added: 20 for all and 30
    // for the card's type give 50. Index 0 is left out of the second part, or it would count
    // twice.
    return probabilityUp_[0] + (index >= 1 && index < int(probabilityUp_.size()) ? probabilityUp_[index] : 0);
}

void SkillMgr::Expire(int idol, double time) {
    SkillState& state = states_[idol];
    if (!state.active) return;
    // The skill's start is a whole second in Normal mode. One that begins at 20 and lasts 5 s ends
    // with the first check after 25, usually that of second 25 itself. The log gets the exact end,
    // not the time of the frame.
    const double end = state.beginTime + GetSkill(idol, state.skillIndex)->duration;
    if (time > end) {
        state.active = false;
        if (playLog_) playLog_->OnSkillEvent(PlayLog::EventType::SkillOff, end, idol, -1, int(SkillType::None));
        displays_->ShowSkill(idol, SkillType::None);
    } else if (time >= endTime_) {
        // After endTime_ only the display is cleared. The state stays active, so the skill keeps
        // its effect until it expires.
        displays_->ShowSkill(idol, SkillType::None);
    }
}

void SkillMgr::Roll(int idol, double time) {
    SkillState& state = states_[idol];
    const float up = ProbabilityUp(cards_[idol]->idolType);
    const auto& skills = cards_[idol]->status.card_skill_list;
    // Skills are tried in the order of the list, and the first one that starts ends the loop. A
    // card whose skill is still active doesn't roll at all.
    for (int i = 0; i < int(skills.size()) && !state.active; ++i) {
        const Connection::CardSkill* skill = GetSkill(idol, i);
        // Chances come at multiples of the interval in the live's time, not counted from the last
        // skill: an interval of 7 gives 7, 14, 21. The test for 0 also prevents a division by
        // zero.
        if (!skill || skill->interval <= 0 || int64_t(time) % skill->interval != 0) continue;
        // The bonus raises the probability in proportion: 40 with a bonus of 50 becomes 40 * 1.5 =
        // 60 percent.
        if (Random::Float(0, 100) > float(skill->probability) * (up / 100 + 1)) continue;
        // The start is set to the whole second, so the duration doesn't depend on when in that
        // second the frame came.
        state = {true, i, std::floor(time)};
        if (playLog_) playLog_->OnSkillEvent(PlayLog::EventType::SkillOn, state.beginTime, idol, i, skill->effect_id);
        displays_->ShowSkill(idol, SkillType(skill->effect_id));
        sounds_->PlaySE(LiveSE::Skill);
    }
}

void SkillMgr::ReplaySkill(double time, int idolIdx, int skillIndex, bool on) {
    if (mode_ == Mode::Normal) return;  // OnUpdate has already switched the skill; the play record only reports this back
    if (idolIdx < 0 || idolIdx >= int(cards_.size()) || !cards_[idolIdx]) return;
    const Connection::CardSkill* skill = on ? GetSkill(idolIdx, skillIndex) : nullptr;
    if (on && !skill) return;
    SkillState& state = states_[idolIdx];
    state.active = on;
    if (on) {
        // Expire doesn't run in the modes that get here. It needs this time once Resume has
        // changed to Normal, to end a skill that was still active.
        state.beginTime = time;
        state.skillIndex = skillIndex;
    }
    if (mode_ != Mode::Resume) displays_->ShowSkill(idolIdx, on ? SkillType(skill->effect_id) : SkillType::None);
}

const Connection::CardSkill* SkillMgr::GetSkill(int idolIndex, int skillIndex) const {
    if (idolIndex < 0 || idolIndex >= int(cards_.size()) || !cards_[idolIndex]) return nullptr;
    const auto& skills = cards_[idolIndex]->status.card_skill_list;
    if (skillIndex < 0 || skillIndex >= int(skills.size())) return nullptr;
    // Kinds outside the known range give null, so neither Roll nor ReplaySkill can start such a
    // skill.
    const int kind = skills[skillIndex].effect_id;
    return kind > int(SkillType::None) && kind <= int(SkillType::JudgeRaising) ? &skills[skillIndex] : nullptr;
}

int SkillMgr::GetAppeal() const { return param_ ? param_->rhythmGameData.appeal : 0; }
int SkillMgr::GetLifeMax() const { return param_ ? param_->rhythmGameData.life : 0; }

template <class F>
bool SkillMgr::AnyActive(SkillType type, F&& accepts) const {
    for (int idol = 0; idol < int(cards_.size()); ++idol) {
        if (!states_[idol].active || !cards_[idol]) continue;
        const Connection::CardSkill* skill = GetSkill(idol, states_[idol].skillIndex);
        // `accepts` sees only active skills of the right type, and the search stops at the first
        // one it takes.
        if (skill && SkillType(skill->effect_id) == type && accepts(*skill)) return true;
    }
    return false;
}

int SkillMgr::Strongest(SkillType type, std::optional<Evaluation> eva) const {
    int strongest = 0;
    AnyActive(type, [&](const Connection::CardSkill& skill) {
        if (!eva || CheckEvaluation(EvaluationCondition(skill.evaluation), *eva)) strongest = std::max(strongest, skill.value);
        // Always refusing makes AnyActive visit each matching skill instead of stopping early.
        // Values of 10 and 25 give 25, not 35; values below 0 leave the result at 0. Without `eva`
        // the skills' conditions aren't tested.
        return false;
    });
    return strongest;
}

float SkillMgr::AdjustScore(float score, Evaluation eva) const {
    const int value = Strongest(SkillType::ScoreUp, eva);
    // A value is a percentage on top: 10 turns 200 points into 220.
    return value > 0 ? float(value) * score / 100 + score : score;
}

float SkillMgr::AdjustComboBonus(float comboBonus) const {
    // No judgement is passed, so a condition set on such a skill has no effect here.
    const int value = Strongest(SkillType::ComboBonus, {});
    return value > 0 ? float(value) * comboBonus / 100 + comboBonus : comboBonus;
}

int SkillMgr::LifeRecover(Evaluation eva) const { return Strongest(SkillType::LifeRecover, eva); }

bool SkillMgr::IsNoDamage() const {
    return AnyActive(SkillType::DamageGuard, [](auto&) { return true; });
}

bool SkillMgr::IsComboContinue(Evaluation eva) const {
    const auto accepts = [&](auto& skill) { return CheckEvaluation(EvaluationCondition(skill.evaluation), eva); };
    // GREAT, PERFECT and BOMBED keep the combo without a skill; other judgements need an active
    // one that accepts them.
    return AnyActive(SkillType::ComboContinue, accepts) || eva == Evaluation::GREAT || eva == Evaluation::PERFECT || eva == Evaluation::BOMBED;
}

Evaluation SkillMgr::OverwriteEvaluation(Evaluation eva) const {
    const auto accepts = [&](auto& skill) { return CheckEvaluation(EvaluationCondition(skill.evaluation), eva); };
    // The condition is tested against the judgement as it came in. The skill's value plays no
    // part, as the result is PERFECT in each case.
    return AnyActive(SkillType::JudgeRaising, accepts) ? Evaluation::PERFECT : eva;
}

bool SkillMgr::CheckEvaluation(EvaluationCondition condition, Evaluation eva) {
    // Both ends are included, so UnderGreat accepts GREAT too. The ranges depend on the order of
    // the values in Evaluation; reordering them changes which judgements skills accept.
    const auto between = [&](Evaluation from, Evaluation to) { return from <= eva && eva <= to; };
    switch (condition) {
        case EvaluationCondition::All: return true;
        case EvaluationCondition::Perfect: return eva == Evaluation::PERFECT;
        case EvaluationCondition::OverGreat: return between(Evaluation::GREAT, Evaluation::PERFECT);
        case EvaluationCondition::Great: return eva == Evaluation::GREAT;
        case EvaluationCondition::UnderGreat: return between(Evaluation::SLOW, Evaluation::GREAT);
        case EvaluationCondition::NotBadAndMiss: return between(Evaluation::MISS, Evaluation::FAST);
        case EvaluationCondition::NotBad: return between(Evaluation::SLOW, Evaluation::FAST);
    }
    // Conditions come from card data by a cast, so a value outside the enum can arrive here. It
    // accepts nothing.
    return false;
}

}  // namespace Ovra::Live
