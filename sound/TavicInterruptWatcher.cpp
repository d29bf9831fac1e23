/*
 * Compares the state of the sound output with that of the step before, and calls a listener only
 * when it has changed.
 */
#include "sound/TavicInterruptWatcher.h"

#include "engine/audio/SoundSystem.h"

namespace Sonex {

void TavicInterruptWatcher::Clear() {
    OnStopped = OnResumed = {};
    IsSoundStoppedPrev = false;
}

void TavicInterruptWatcher::OnStep() {
    const bool isStopped = SoundSystem::IsOutputStopped();
    if (isStopped == IsSoundStoppedPrev) return;
    IsSoundStoppedPrev = isStopped;
    // Calls a copy, so the action may call Clear or replace itself while it runs.
    if (const auto action = isStopped ? OnStopped : OnResumed) action();
}

}  // namespace Sonex

DESCRIBE(Sonex::TavicInterruptWatcher)
