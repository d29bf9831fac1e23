#include "ui/core/Values.h"

DESCRIBE(Vyxo::Values, FIELDS(IntValue, FloatValue, Vector2Value, Vector3Value, ColorValue))
DESCRIBE(Vyxo::MinMaxVector2, FIELDS(Min, Max))
