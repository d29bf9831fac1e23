/*
 * Registers the handlers by name, so that templates can call them.
 */
#include "sound/PlaySEComponent.h"

DESCRIBE(Ovra::Lumeth::PlaySEComponent, HANDLERS(PlaySE_Decide, PlaySE_Cancel, PlaySE))
