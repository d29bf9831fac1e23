// Delays a call until no routine is being executed: for code that frees what routines use.
//
//   Afterwards([this] { tables = nullptr; });
#pragma once
#include <functional>

// Outside routines the call is made at once. Inside one, it is made when the outermost running routine reaches its next wait or its end.
void Afterwards(std::function<void()> call);
