/*
 * Lists the fields that describe a path to the engine.
 */
#include "chara/acts/LumethPathData.h"

DESCRIBE(Ovra::Lumeth::LumethPathData, FIELDS(pathName, startActPointName, endActPointName, nodes))
