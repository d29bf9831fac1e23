/*
 * Registers the button's press and release events as described fields.
 */
#include "screens/songs/HoldButton.h"

DESCRIBE(Ovra::Lumeth::SongSelect::HoldButton, FIELDS(onPress, onRelease))
