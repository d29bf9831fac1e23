/*
 * Registers two content classes, one of them with its field ABC.
 */
#include "frame/popups/PlainContents.h"

DESCRIBE(Ovra::TestContent, FIELDS(ABC))
DESCRIBE(Ovra::Lumeth::LPDetailContent)
