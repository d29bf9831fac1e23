// The variants of the header.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra {

enum class HeaderGroupType { None = -1, Global, Title, Event };
ENUM_NAMES(HeaderGroupType)

}  // namespace Ovra
