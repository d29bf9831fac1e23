// Random touches and keys for the command `monkey` of test scripts.
#pragma once
#include <random>
#include <string>

// Returns commands of InputScript.h. Most of them touch an object that handles touches; its path then follows as a remark.
std::string RandomInput(std::mt19937& chance);
