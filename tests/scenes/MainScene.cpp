/*
 * Describes the two recording classes of the main scene, without fields.
 */
#include "tests/scenes/MainScene.h"

DESCRIBE(Ovra::TraceView)
DESCRIBE(Ovra::TraceViews)
