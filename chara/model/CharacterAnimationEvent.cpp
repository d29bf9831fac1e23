/*
 * Passes a clip's end-of-frame event on to the Character above the host object, and drops it if
 * there is none.
 */
#include "chara/model/CharacterAnimationEvent.h"

#include "chara/runtime/Character.h"
#include "engine/motion/Clip.h"

DESCRIBE(Ovra::CharaInternal::CharacterAnimationEvent, HANDLERS(_AnimEvent_EndFrame))

namespace Ovra::CharaInternal {

void CharacterAnimationEvent::_AnimEvent_EndFrame(Ref<Clip> clip) {
    if (Character* chr = Host()->GetAbove<Character>()) chr->OnAnimationEndFrame(clip);
}

}  // namespace Ovra::CharaInternal
