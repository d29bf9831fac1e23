/*
 * Invokes DESCRIBE once for the chart class, outside any namespace.
 */
#include "live/core/NoteScrObj.h"

DESCRIBE(Ovra::Live::NoteScrObj)
