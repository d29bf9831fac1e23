#include "ui/core/NestBlueprint.h"

DESCRIBE(Ovra::NestBlueprintSceneBehaviour)
DESCRIBE(Ovra::NestBlueprintAssets, FIELDS(NestBlueprintList))
