#include "ui/core/SystemSounds.h"

namespace Ovra {
DESCRIBE_ENUM(SEType, None, Decide, Cancel, DecideLevel, Work_gauge, Work_item_get, Ticket_w, Get_item)
}
