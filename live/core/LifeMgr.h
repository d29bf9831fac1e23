// The player's life. Misses and bad judgements reduce it, skills restore it. Who loses it all in a normal live can pay jewels to go on.
#pragma once
#include "live/core/GameDisplays.h"

namespace Ovra::Live {

class LiveSceneParameterData;
class SkillMgr;

class LifeMgr {
public:
    void Init(GameDisplays& displays);
    void SetParameter(const LiveSceneParameterData& param, const SkillMgr& skillMgr);

    void EffectEvaluation(Evaluation eva);
    void Recover(float val);
    bool IsAlive() const { return life_ > 0; }
    float life() const { return life_; }
    float lifeMax() const { return lifeMax_; }

private:
    void Show(bool instant);

    GameDisplays* displays_ = nullptr;
    const SkillMgr* skillMgr_ = nullptr;
    float life_ = 1, lifeMax_ = 1;
    int laneIndex_ = 0, difficulty_ = 0;
};

}  // namespace Ovra::Live
