// Plays some 2D effects: ./play --View.Initialize=Trials/Effects/Effects
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra {

class EffectTrial : public ViewBase {
    COMPONENT(EffectTrial, ViewBase)
public:
    Ref<SceneObject> row, rows;  // row is copied into rows for each effect

protected:
    Routine OnInitialize() override;

private:
    Routine Play(std::string control, bool isReversed);
};

}  // namespace Ovra
