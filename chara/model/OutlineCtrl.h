// A developers' toggle for the outlines of figures.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra {

class OutlineCtrl : public SceneBehaviour {
    COMPONENT(OutlineCtrl, SceneBehaviour)
public:
    void OnStart() override;
};

}  // namespace Ovra
