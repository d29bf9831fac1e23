// The form of the body without hands and feet: trunk, neck, arms and legs, which flow into each other.
#pragma once
#include "engine/core/Maths.h"

namespace tools::figures {

// About how far a place is outside the body at rest, in metres; below 0, it is inside.
float AboveFlesh(Vector3 at);
// The nearest place on its surface.
Vector3 OnFlesh(Vector3 at);

enum class Flesh { Trunk, Arm, Leg };  // the trunk includes the neck and both legs

// The place where a ray from inside one of these forms leaves it.
Vector3 EndOf(Flesh form, Vector3 from, Vector3 way);

}  // namespace tools::figures
