/*
 * Starts a tween that shakes the object named in the row, and then leaves it to run by itself.
 */
#include "story/actors/DOShakePosActor.h"

#include <stdexcept>

#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/toolkit/Canvas.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

static const CutRow doshakePos({"actor_doshake_pos"}, AddActor<DOShakePosActor>);

void DOShakePosActor::onEnter() {
    const auto stage = ADVManager::Instance();
    Ref<SceneObject> shaken;
    if (target_ == "camera") shaken = stage->mainCamera->Host();
    else if (target_ == "mw") shaken = stage->Find("Message");
    else if (target_ == "bg2d") shaken = stage->bgCanvas->Host()->Find("BG");
    // Any other target_ leaves shaken null and ends here too.
    if (!shaken) throw std::invalid_argument("not found");
    // The length is in frames, 60 a second: 90 frames shake for 1.5 seconds.
    Tween::Shake(shaken, float(to - from_cut) / 60, strength_, vibrate_);
}

}  // namespace Ovra
