// Small things that rooms' texts are made of.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Maths.h"
#include "tools/synth/Text.h"

namespace rooms {

std::vector<std::string> Split(const std::string& text, char at);
Vector3 ReadVector(const synth::TextLine& line, const std::string& text);

std::string Short(float number);
std::string Triple(Vector3 v);
void WriteFile(const std::string& path, std::string_view bytes);

}  // namespace rooms
