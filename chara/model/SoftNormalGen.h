// Gives a figure's meshes one smooth direction for each place, for outlines and rim light: where hard edges meet, a place has
// several vertices with normals of their own. The meshes as they were come back when the component goes.
#pragma once
#include <memory>

#include "engine/core/SceneBehaviour.h"

namespace Ovra {

class SoftNormalCore;

class SoftNormalGen : public SceneBehaviour {
    COMPONENT(SoftNormalGen, SceneBehaviour)
public:
    SoftNormalGen();
    ~SoftNormalGen() override;

    void init(int idolIdx);  // once; which of the spotlights is hers

    void OnDestroyed() override;

private:
    std::unique_ptr<SoftNormalCore> core;
};

}  // namespace Ovra
