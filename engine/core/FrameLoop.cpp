/*
 * Drives the program frame by frame. Each frame walks through the phases in the order of their
 * numbers, doing the engine's own work first, then the calls registered through Add, then
 * World::Bury. Run repeats this until the application is quitting, but doesn't call Shutdown,
 * which is left to its caller.
 */
#include "engine/core/FrameLoop.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/core/Application.h"
#include "engine/core/Clock.h"
#include "engine/core/Event.h"
#include "engine/core/FrameTime.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Routine.h"
#include "engine/core/World.h"

namespace Scenes {
void Change();
void Forget();
}  // namespace Scenes
namespace FrameTime {
void Begin();
}

namespace FrameLoop {
namespace {

struct Registered {
    std::function<void()> call;
    int order;
};
using Calls = std::array<std::vector<Registered>, size_t(Phase::Count)>;
// The lists are built on first use, so Add also works from the initialisers of globals in other
// source files.
Calls& All() {
    static Calls calls;
    return calls;
}

void RunRegistered(Phase phase) {
    for (const Registered& registered : All()[size_t(phase)]) {
        try {
            // Caught one by one, so a call that throws doesn't keep the later ones from running.
            registered.call();
        } catch (...) {
            LogFailure("frame", nullptr);
        }
    }
}

void RunCore(Phase phase) {
    World& world = World::Get();
    switch (phase) {
        case Phase::SceneChanges: return Scenes::Change();
        case Phase::Clocks: return FrameTime::Sample(world.TakeSceneChanged());
        case Phase::Results: return MainQueue::Run();
        case Phase::Starts:
        case Phase::LateStarts: return world.RunStarts();
        case Phase::FixedSteps:
            // The count is taken once, and a frame may run no fixed step or several.
            for (int steps = FrameTime::TakeFixedSteps(); steps > 0; --steps) world.RunSteps(World::Fixed);
            return;
        case Phase::Steps: return world.RunSteps(World::PerFrame);
        case Phase::Routines: return Routines::Step();
        case Phase::LateSteps: return world.RunSteps(World::Late);
        case Phase::Destruction:
        case Phase::LastDestruction: return world.EndDoomed();
        case Phase::EndOfFrame: return Routines::EndOfFrame();
        // A phase without engine work still gets its registered calls.
        default: return;
    }
}

void Notify(Application::Notice notice) {
    using enum Application::Notice;
    World& world = World::Get();
    switch (notice) {
        case FocusGained: return world.Tell([](SceneBehaviour& c) { c.OnFocus(true); });
        case FocusLost: return world.Tell([](SceneBehaviour& c) { c.OnFocus(false); });
        case Paused: return world.Tell([](SceneBehaviour& c) { c.OnPause(true); });
        case Resumed: return world.Tell([](SceneBehaviour& c) { c.OnPause(false); });
        case Quit: return world.Tell([](SceneBehaviour& c) { c.OnQuit(); });
    }
}

}  // namespace

void Add(Phase phase, std::function<void()> call, int order) {
    auto& calls = All()[size_t(phase)];
    // Finds the place after equal orders, so calls of the same order run as they were added: a new
    // 0 in 0, 0, 5 becomes the third. The search relies on the list staying sorted.
    auto place = std::ranges::upper_bound(calls, order, {}, &Registered::order);
    calls.insert(place, {std::move(call), order});
}

void Frame() {
    // Set here and not in Run, so that calling Frame directly is enough to pass on notices.
    Application::SetListener(Notify);
    FrameTime::Begin();
    for (size_t phase = 0; phase < size_t(Phase::Count); ++phase) {
        RunCore(Phase(phase));
        RunRegistered(Phase(phase));
        World::Get().Bury();
    }
}

void Run() {
    // Tested only between frames, so a quit during a frame lets its remaining phases run.
    while (!Application::IsQuitting()) {
        Frame();
        Clock::WaitForFrame(Application::FrameRate());
        if (Clock::HasSlept()) Application::PauseBriefly();
    }
}

void Shutdown() {
    Scenes::Forget();
    // Must come before Clear, while the world still holds the behaviours that are to get OnQuit.
    Notify(Application::Notice::Quit);
    World::Get().Clear();
}

}  // namespace FrameLoop
