// Plays the animation of a coin draw, then opens its result.
#pragma once
#include "screens/events/coins/CoinGashaParam.h"
#include "shell/views/ViewBase.h"

namespace Ovra {

class CoinGashaEffect;

namespace Lumeth {

class CoinGashaEffectView : public ViewBase {
    COMPONENT(CoinGashaEffectView, ViewBase)
protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    void OnUpdate() override;
    Routine OnTerminate() override;

private:
    std::vector<Connection::EventRewardItemStatus> Drawn() const;  // the first item of each result
    Routine RunEffect();

    CoinGashaParamPtr param_;
    Asset<SceneObject> effectBlueprint_;
    std::shared_ptr<CoinGashaEffect> effect_;
    RoutineHandle presenting_;
    bool isEffectFinished_ = false;
};

}  // namespace Lumeth
}  // namespace Ovra
