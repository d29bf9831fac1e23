// The models and settings that one 3D figure is created from, and the objects created: for a dancer of a live or any other character.
#pragma once
#include <memory>
#include <string>

#include "engine/core/Object.h"

class StateController;

namespace Ovra {

namespace BoneLib {
class JointBodyHead;
}
namespace ModelLib {
class CharacterDrawer;
}

namespace Live {

struct DanceIdolInfo {
    std::string name;
    std::string headName, bodyName;  // of the models in their bundles
    std::string idolID;              // whose physique it has
    std::string facialID;            // whose face
    bool EyeTracking = false;        // her eyes can follow something
    bool onLive = false;             // on a live's stage, where second models of heads are used
    float danceDelay = 0;            // seconds

    std::shared_ptr<BoneLib::JointBodyHead> model;  // none until she is built
    Ref<StateController> anim;
    Ref<ModelLib::CharacterDrawer> drawer;

    // All but the delay, which belongs to the position on stage.
    void CopyIdolSpecificDataOnly(const DanceIdolInfo& from) {
        const float delay = danceDelay;
        *this = from;
        danceDelay = delay;
    }
};

}  // namespace Live
}  // namespace Ovra
