/*
 * Only describes the type, without fields; its drag handler is empty.
 */
#include "engine/toolkit/DragSink.h"

DESCRIBE(DragSink)
