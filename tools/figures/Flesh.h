// The form of the body without hands and feet: trunk, neck, arms and legs, which flow into each other.
#pragma once
#include "engine/core/Maths.h"

namespace Figures {

// About how far a place is outside the body at rest, in metres; below 0: it is inside.
float AboveFlesh(Vector3 at);
float AboveTrunk(Vector3 at);  // the same without arms
// The nearest place on the surface.
Vector3 OnFlesh(Vector3 at);
// The direction in which the surface faces.
Vector3 WayOut(Vector3 at);

}  // namespace Figures
