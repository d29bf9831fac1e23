// For what lets go of things that routines use.
//
//   Afterwards([this] { tables = nullptr; });
#pragma once
#include <functional>

// At once; within a routine, when the outermost one that runs has come to its wait or its end.
void Afterwards(std::function<void()> call);
