/*
 * Registers the holder's three lists as fields and adds no behaviour.
 */
#include "shell/views/ViewExtension.h"

#include "engine/draw/Sprite.h"
#include "ui/core/VyxoText.h"

DESCRIBE(Ovra::ViewExtension, FIELDS(GOList, TextList, ImageList))
