/*
 * Only describes AdvVoiceDLContent to the engine, without fields or handlers.
 */
#include "story/flow/AdvVoiceDLContent.h"

DESCRIBE(Ovra::AdvVoiceDLContent)
