/*
 * Applies DESCRIBE to TraceView and TraceViews and defines nothing itself.
 */
#include "tests/frame/MainScene.h"

DESCRIBE(Ovra::TraceView)
DESCRIBE(Ovra::TraceViews)
