// What one 3D figure is created from, and the objects created. For dancers of lives and for all other characters.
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
    std::string headName, bodyName;  // names of the models in their bundles
    std::string idolID;              // the idol whose physique the figure has
    std::string facialID;            // the idol whose facial expressions it has
    bool EyeTracking = false;        // whether the eyes can follow something
    bool onLive = false;             // whether the figure is for a live, which uses a head's second model if it exists
    float danceDelay = 0;            // seconds by which she dances behind the music; the song's event LAG_CHANGE turns this on

    std::shared_ptr<BoneLib::JointBodyHead> model;  // null at first; usable once its IsComplete() is true
    Ref<StateController> anim;
    Ref<ModelLib::CharacterDrawer> drawer;

    // Copies all but the delay, which belongs to the position on stage.
    void CopyIdolSpecificDataOnly(const DanceIdolInfo& from) {
        const float delay = danceDelay;
        *this = from;
        danceDelay = delay;
    }
};

}  // namespace Live
}  // namespace Ovra
