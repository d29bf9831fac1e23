// Receives the animation's events and tells the character that a clip has ended.
#pragma once
#include "engine/core/SceneBehaviour.h"

class Clip;

namespace Ovra::CharaInternal {

class CharacterAnimationEvent : public SceneBehaviour {
    COMPONENT(CharacterAnimationEvent, SceneBehaviour)
public:
    void _AnimEvent_EndFrame(Ref<Clip> clip);  // events of clips call it by this name
};

}  // namespace Ovra::CharaInternal
