/*
 * Holds only the description of LoadTimeLogger, whose methods are all inline.
 */
#include "debug/LoadTimeLogger.h"

DESCRIBE(Ovra::LoadTimeLogger)
