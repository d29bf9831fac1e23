/*
 * Tracks the life up to the maximum that the skills give, and reports it to the displays as a
 * percentage. Init must come first, since it sets the displays, then SetParameter, which keeps a
 * pointer to the SkillMgr that later judgements ask for recovery and protection.
 */
#include "live/core/LifeMgr.h"

#include <algorithm>

#include "live/core/SkillMgr.h"
#include "session/LiveSceneParameter.h"

namespace Ovra::Live {

namespace {
struct Damage {
    float bad, miss;
};
constexpr Damage Damages[4][4] = {
    // by number of lanes (2, 4, 6, 1) and difficulty
    {{5, 10}, {10, 15}, {10, 15}, {10, 15}},
    {{8, 13}, {8, 13}, {8, 13}, {8, 13}},
    {{10, 15}, {15, 20}, {15, 20}, {15, 20}},
    {},
};
}  // namespace

void LifeMgr::Init(GameDisplays& displays) {
    displays_ = &displays;
    life_ = lifeMax_ = 1;
}

void LifeMgr::SetParameter(const LiveSceneParameterData& param, const SkillMgr& skillMgr) {
    skillMgr_ = &skillMgr;
    life_ = lifeMax_ = float(skillMgr.GetLifeMax());
    laneIndex_ = param.rhythmGameData.laneIndex();
    difficulty_ = std::clamp(param.rhythmGameData.difficulty, 0, 3);
    Show(true);
}

void LifeMgr::EffectEvaluation(Evaluation eva) {
    // Recovery is added before damage and the limits are applied last: at a full 100, recovering 5
    // and losing 15 leaves 90, not 85.
    life_ += float(skillMgr_->LifeRecover(eva));
    const bool hurts = eva == Evaluation::MISS || eva == Evaluation::SLOW || eva == Evaluation::FAST;
    if (hurts && !skillMgr_->IsNoDamage()) {
        const Damage& damage = Damages[laneIndex_][difficulty_];
        life_ -= eva == Evaluation::MISS ? damage.miss : damage.bad;
    }
    life_ = std::max(std::min(life_, lifeMax_), 0.0f);
    // Instant only when the life has run out.
    Show(life_ <= 0);
}

void LifeMgr::Recover(float val) {
    life_ = std::min(life_ + val, lifeMax_);
    Show(true);
}

void LifeMgr::Show(bool instant) { displays_->SetLife(lifeMax_ > 0 ? life_ * 100 / lifeMax_ : 0, instant); }

}  // namespace Ovra::Live
