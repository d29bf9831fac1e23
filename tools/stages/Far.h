// What lies far away from a stage: the sky, lights and hills.
#pragma once
#include "tools/shapes/Chance.h"
#include "tools/stages/LitMesh.h"

namespace tools::stages {

// Each reads a line of the stage's text.
void AddSky(LitMesh& far, const TextLine& line);
void AddLights(LitMesh& far, const TextLine& line, shapes::Chance& chance);
void AddRidge(LitMesh& far, const TextLine& line, shapes::Chance& chance);

}  // namespace tools::stages
