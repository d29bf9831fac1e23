/*
 * Describes the backlog component, naming no fields for it.
 */
#include "story/flow/ADVBacklogManager.h"

DESCRIBE(Ovra::ADVBacklogManager)
