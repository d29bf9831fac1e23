/*
 * Describes ViewConnecter to the engine, with InitView as its listed field.
 */
#include "frame/boot/ViewConnecter.h"

DESCRIBE(Ovra::Lumeth::ViewConnecter, FIELDS(InitView))
