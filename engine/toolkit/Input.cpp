// Updates the input modules once a frame, in this order.
#include "engine/core/FrameLoop.h"
#include "engine/toolkit/InputScript.h"
#include "engine/toolkit/Keys.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/Touches.h"
#include "engine/toolkit/Typing.h"

static const bool isAdded = [] {
    FrameLoop::Add(FrameLoop::Phase::Input, [] {
        InputScript::Update();
        Touches::Update();
        Keys::Update();
        Typing::Update();
        Pointer::Update();
    });
    return true;
}();
