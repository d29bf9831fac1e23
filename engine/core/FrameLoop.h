// The order of the work in a frame. Drawing, animation, sound and the like register their work in a phase.
#pragma once
#include <functional>

namespace FrameLoop {

enum class Phase {
    SceneChanges,  // loads and unloads scenes, in the order of the requests
    Clocks,
    Results,  // results of workers, requests and devices; changes of focus and pause
    Input,    // window events, keys and touches
    Starts,
    FixedSteps,  // 60 in a second of scaled time (FrameTime.h); several after a long frame
    Steps,
    StateMachines,
    Routines,
    Animation,
    Tweens,
    LateSteps,
    LateStarts,  // the same as Starts, for components that have begun to run since then
    Destruction,
    Sounds,  // tells the mixer which sounds begin, change or stop
    Layout,
    Drawing,
    AfterDrawing,
    EndOfFrame,  // continues routines that wait for the end of the frame
    LastDestruction,
    Count
};

// The call is made in that phase of every frame, after the core's own work there. Smaller orders come first.
void Add(Phase phase, std::function<void()> call, int order = 0);

void Frame();
void Run();  // makes frames until the program quits, at Application::FrameRate

// For the program's exit, and between tests: calls OnQuit, then destroys all scenes and objects.
void Shutdown();

}  // namespace FrameLoop
