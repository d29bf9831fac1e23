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
    SceneObject* shaken = target_ == "camera" ? stage->mainCamera->Host()
                          : target_ == "mw"   ? stage->Find("Message")
                          : target_ == "bg2d" ? stage->bgCanvas->Host()->Find("BG")
                                              : nullptr;
    if (!shaken) throw std::invalid_argument("not found");
    Tween::Shake(shaken, float(to - from_cut) / 60, strength_, vibrate_);
}

}  // namespace Ovra
