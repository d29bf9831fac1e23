/*
 * Turns the focal length into a vertical angle: 35 mm gives about 36 degrees.
 */
#include "chara/runtime/CameraLens.h"

#include <cmath>

DESCRIBE(Ovra::CameraLens, FIELDS(focalLength))

float Ovra::CameraLens::FieldOfView() const { return 2 * std::atan(7.2f / (focalLength * 0.03937f * 16)) * 57.29578f; }
