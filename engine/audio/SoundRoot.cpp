/*
 * Describes two scene components, one of which logs on each step how many blocks have come late
 * since its previous step.
 */
#include "engine/audio/SoundRoot.h"

#include "engine/audio/SoundSystem.h"
#include "engine/core/Log.h"

DESCRIBE(SoundRoot, FIELDS(settingsPath))
DESCRIBE(SoundErrors)

void SoundErrors::OnStep() {
    const int late = SoundSystem::LateBlocks();
    if (late > reported_) Log::Warning("long sounds were decoded too late: " + std::to_string(late - reported_) + " blocks were silent");
    reported_ = late;
}
