/*
 * Describes the component with InitView as its one listed field.
 */
#include "shell/boot/ViewConnecter.h"

DESCRIBE(Ovra::Lumeth::ViewConnecter, FIELDS(InitView))
