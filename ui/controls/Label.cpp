/*
 * Describes Label, which adds no fields to those of VyxoText.
 */
#include "ui/controls/Label.h"

DESCRIBE(Ovra::Label)
