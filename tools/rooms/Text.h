// Small things that rooms' texts are made of.
#pragma once
#include <string>

#include "engine/core/Maths.h"

namespace rooms {

std::string Short(float number);
std::string Triple(Vector3 v);

}  // namespace rooms
