// The displays that the game's rules update, apart from the notes. This base class shows nothing.
#pragma once
#include "session/GameModes.h"

namespace Ovra::Live {

// What a card's skill does while it lasts. The server sends these values as effect_id.
enum class SkillType { None, ScoreUp, ComboBonus, LifeRecover, DamageGuard, ComboContinue, JudgeRaising };

class GameDisplays {
public:
    virtual ~GameDisplays() = default;

    virtual void SetScore(int score, ScoreRank rank, bool isHold) {}  // isHold: the new points are from a running hold
    virtual void SetCombo(int combo) {}
    virtual void SetEvaluation(Evaluation eva, int points) {}
    virtual void SetLife(float percent, bool instant) {}
    virtual void ShowSkill(int idol, SkillType skill) {}       // None: hides the idol's skill
    virtual void EnableHoldParticle(int lane, bool enable) {}  // shows a target's hold effect for a moment, or hides it
};

}  // namespace Ovra::Live
