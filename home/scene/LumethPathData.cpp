/*
 * Describes LumethPathData by its name, two end points and nodes.
 */
#include "home/scene/LumethPathData.h"

DESCRIBE(Ovra::Lumeth::LumethPathData, FIELDS(pathName, startActPointName, endActPointName, nodes))
