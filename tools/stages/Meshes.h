// The meshes of a stage, with their light.
#pragma once
#include "tools/stages/StageLight.h"

namespace tools::stages {

// grain: the longest edge near the middle. origin: what becomes 0,0,0 in the mesh
LitMesh MakeLitMesh(const Stage& stage, const std::vector<shapes::Face>& faces, const StageLight& light, float grain, Vector3 origin = {});
LitMesh MakeReflection(const Stage& stage);  // of shining things, in the deck
LitMesh MakeHalos(const Stage& stage);
enum class Mirrored { No, Yes };  // Yes: as the deck reflects it
LitMesh MakePanel(const Stage& stage, const std::string& picture, Mirrored mirrored);
LitMesh MakeScreen(const Stage& stage);
LitMesh MakeSeats(const Seats& seats);  // four corners: both ends of the first row, then both ends of the last one
LitMesh MakeBeam(const Beam& beam);     // a flat strip along -x

}  // namespace tools::stages
