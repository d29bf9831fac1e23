// The one order of a frame. What draws, moves and sounds registers itself in a phase.
#pragma once
#include <functional>

namespace FrameLoop {

enum class Phase {
    SceneChanges,   // loads and unloads, in the order asked for
    Clocks,
    Results,        // of workers, requests and devices; focus, pause
    Input,          // and pointer events
    Starts,
    FixedSteps,     // 60 per scaled second; several when late
    Steps,
    StateMachines,
    Routines,
    Animation,
    Tweens,
    LateSteps,
    LateStarts,     // of what has come to life since
    Destruction,
    Sounds,         // those asked for in this frame are handed over
    Layout,
    Drawing,
    AfterDrawing,
    EndOfFrame,     // routines that wait for it
    LastDestruction,
    Count
};

// Called in that phase of every frame, after the core's own work there; smaller orders first.
void Add(Phase phase, std::function<void()> call, int order = 0);

void Frame();  // one frame
void Run();    // until the program quits, at its target rate

// Ends everything as at exit: quit, destroyed, scenes gone. Tests call it between cases.
void Shutdown();

}  // namespace FrameLoop
