// What the rules show to the player beside the notes. This one shows nothing.
#pragma once
#include "session/GameModes.h"

namespace Ovra::Live {

// What a card's skill does while it lasts; the server's effect_id.
enum class SkillType { None, ScoreUp, ComboBonus, LifeRecover, DamageGuard, ComboContinue, JudgeRaising };

class GameDisplays {
public:
    virtual ~GameDisplays() = default;

    virtual void SetScore(int score, ScoreRank rank, bool isHold) {}  // isHold: points of a hold that goes on
    virtual void SetCombo(int combo) {}
    virtual void SetEvaluation(Evaluation eva, int points) {}
    virtual void SetLife(float percent, bool instant) {}
    virtual void ShowSkill(int idol, SkillType skill) {}          // None: it is over
    virtual void EnableHoldParticle(int lane, bool enable) {}     // on the target row, for a moment
};

}  // namespace Ovra::Live
