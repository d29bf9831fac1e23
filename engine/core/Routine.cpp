/*
 * Drives coroutines from wait to wait. A RoutineRun owns a root coroutine and knows the innermost
 * one now running and the wait that suspends it; Resume continues that one, and Finish destroys
 * the whole chain and sees to the runs that wait for it. Routines::Start puts runs in a shared
 * list, which Step and EndOfFrame walk, each for its own kinds of wait. Routine::Step and RunToEnd
 * drive a run outside that list, without a component. The shared state has no lock, so all of this
 * belongs on one thread.
 */
#include "engine/core/Routine.h"

#include "engine/core/Afterwards.h"
#include "engine/core/Event.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Log.h"
#include "engine/core/SceneBehaviour.h"

namespace {

struct Started {
    std::vector<std::shared_ptr<RoutineRun>> runs;
    uint64_t phases = 0;
    uint64_t endsOfFrame = 0;
    bool isWalking = false;
    int running = 0;  // depth of nested Resume calls
    std::vector<std::function<void()>> afterwards;

    static Started& All() {
        static auto* all = new Started;  // never freed: destructors of static objects may still stop routines
        return *all;
    }
};

constexpr int MostSteps = 100'000;  // RunToEnd throws if a routine takes more steps than this

}  // namespace

// ---- Routine ----

Routine::~Routine() {
    // Once Step has made a run, the run owns the coroutine. Before that, the promise is the only
    // way to it, and it is destroyed directly.
    if (run_) run_->Stop();
    else if (promise_) promise_->coroutine.destroy();
}

bool Routine::Step() {
    if (!run_) {
        if (!promise_) return false;
        // The move empties promise_, so that from here on the run alone owns the coroutine.
        auto run = std::make_shared<RoutineRun>(std::move(*this), nullptr);
        run_ = std::move(run);
        // Set before the first Resume: Step throws the error to its caller, so Finish must not log
        // it as well.
        run_->isHeard_ = true;
        run_->Resume();
    } else if (run_->IsRunning()) {
        Wait* wait = run_->wait_;
        // Waits for frames and times count as over without a check, as no frames pass here. Only a
        // condition is really asked.
        bool passes = wait && wait->kind != Wait::Kind::Condition;
        if (passes || run_->IsWaitOver()) run_->Resume();
    }
    // The exchange makes the error come out once; a further Step just returns false.
    if (run_->error_) std::rethrow_exception(std::exchange(run_->error_, nullptr));
    return run_->IsRunning();
}

void Routine::RunToEnd() {
    for (int steps = 0; Step(); ++steps) {
        if (steps == MostSteps) throw std::runtime_error("RunToEnd: the routine doesn't end");
        if (run_->wait_) run_->wait_->Block();
    }
}

// ---- RoutineHandle ----

bool RoutineHandle::IsRunning() const { return run_ && run_->IsRunning(); }
bool RoutineHandle::WasStopped() const { return run_ && run_->wasStopped_; }
void RoutineHandle::Stop() {
    // The copy keeps the run alive, since stopping may destroy the very object that holds this
    // handle.
    if (auto run = run_) run->Stop();
}

// ---- RoutineRun ----

RoutineRun::RoutineRun(Routine routine, SceneBehaviour* owner) : root_(std::exchange(routine.promise_, nullptr)), current_(root_), owner_(owner) {
    // An empty routine makes a run that has ended and was stopped from the beginning, so Resume
    // and Stop do nothing with it.
    if (root_) root_->run = this;
    else hasEnded_ = wasStopped_ = true;
}

RoutineRun::~RoutineRun() {
    if (root_) root_->coroutine.destroy();
}

void RoutineRun::Resume() {
    // A coroutine that is already running must not be resumed, so a call from within the routine
    // returns here.
    if (hasEnded_ || isResuming_) return;
    auto self = shared_from_this();
    Started& all = Started::All();
    ++all.running;
    isResuming_ = true;
    wait_ = nullptr;
    // Each pass resumes the innermost routine. If A awaits B in place, the first pass runs A until
    // Begin makes B current, the second runs B, and when B ends its final suspend makes A current
    // again for the third. If B waits for something, the loop ends, and the next Resume continues
    // in B.
    while (current_ && !wait_) {
        const Routine::Promise* const running = current_;
        running->coroutine.resume();
        if (!isStopping_) continue;
        // It has stopped itself, so nobody can catch its exception any more.
        if (running->error) Guarded("routine", owner_, [&] { std::rethrow_exception(running->error); });
        break;
    }
    isResuming_ = false;
    if (isStopping_) Finish(true);
    else if (!current_) {
        // Copied now, because Finish destroys the promise that holds it.
        error_ = root_->error;
        Finish(false);
    }
    // Only the outermost Resume makes the postponed calls, when no routine is in the middle of
    // running.
    if (--all.running == 0)
        for (const auto& call : std::exchange(all.afterwards, {})) Guarded("routine", nullptr, call);
}

void RoutineRun::Stop() {
    if (hasEnded_) return;
    if (isResuming_) isStopping_ = true;  // the call came from within the routine: it ends at its next wait
    else Finish(true);
}

// Destroying the root also destroys the routines that it awaits, as each is stored in the coroutine that awaits it.
void RoutineRun::Finish(bool stopped) {
    // Destroying the coroutine may drop the last other share of this run, so this one keeps it
    // alive to the end of the function.
    auto self = shared_from_this();
    // The state is final before the coroutine is destroyed: destructors in it may call Stop or ask
    // a handle, and Stop then returns at once.
    hasEnded_ = true;
    wasStopped_ = stopped;
    endedIn_ = Started::All().phases;
    wait_ = nullptr;
    current_ = nullptr;
    if (const auto root = std::exchange(root_, nullptr)) root->coroutine.destroy();
    auto waiters = std::move(waiters_);
    waiters_.clear();
    // With waiters, the error reaches them through HandleWait::await_resume. It is logged only if
    // nobody is there to receive it.
    if (error_ && waiters.empty() && !isHeard_) {
        try {
            std::rethrow_exception(error_);
        } catch (...) {
            LogFailure("routine", owner_);
        }
    }
    // The routines that wait for this one continue at once or, if it was stopped, in the next routine phase.
    if (!stopped && Started::All().isWalking)
        for (auto& waiter : waiters)
            if (waiter->IsRunning() && waiter->IsWaitOver()) waiter->Resume();
}

// ---- awaiting ----

void RoutineCall::Begin(Routine::Promise& parent) {
    // The child joins the parent's run and becomes its current routine. It doesn't start here: the
    // loop in Resume does that once the parent is suspended.
    Routine::Promise& promise = *routine.promise_;
    promise.run = parent.run;
    promise.parent = &parent;
    promise.run->current_ = &promise;
}

void RoutineCall::await_resume() {
    // Throws the child's error in the parent. If the parent doesn't catch it, its own promise
    // stores it, and so it climbs to the root.
    if (routine.promise_ && routine.promise_->error) std::rethrow_exception(routine.promise_->error);
}

// After a stop, the wait lasts until the phase counter moves on: for a routine stopped in phase 7,
// it is over from phase 8. An empty handle is over at once.
bool HandleWait::IsOver() { return !handle.IsRunning() && !(handle.WasStopped() && handle.run_->endedIn_ == Started::All().phases); }

void HandleWait::Suspend(RoutineRun& awaiting) {
    awaiting.wait_ = this;
    // await_ready has let only a running handle come this far, so run_ isn't null. Walk also asks
    // this wait as a condition, which covers runs that end outside a walk.
    handle.run_->waiters_.push_back(awaiting.shared_from_this());
}

bool HandleWait::await_resume() {
    if (!handle.run_) return false;
    if (handle.run_->error_) std::rethrow_exception(handle.run_->error_);
    return !handle.run_->wasStopped_;
}

// Waits for at least one frame: at frame 10, a count of 3 gives 13, and 0 or less gives 11.
FrameWait::FrameWait(int frames) : Wait(Kind::Frame), until(FrameTime::Count() + (frames > 0 ? frames : 1)) {}
bool FrameWait::IsOver() { return uint64_t(FrameTime::Count()) >= until; }

TimeWait::TimeWait(double seconds, bool real)
    : Wait(Kind::Time), until((real ? FrameTime::UnscaledTime() : FrameTime::Time()) + seconds), real(real) {}
bool TimeWait::IsOver() { return (real ? FrameTime::UnscaledTime() : FrameTime::Time()) >= until; }

// ---- Routines ----

RoutineHandle Routines::Start(Routine routine, SceneBehaviour& owner) {
    if (!owner.CanRunRoutines()) {
        Log::Warning("A routine was started on \"" + owner.Name() + "\", which is not active");
        auto run = std::make_shared<RoutineRun>(std::move(routine), &owner);
        run->isHeard_ = true;
        // Destroys the coroutine before its first line has run; the handle then reports that it
        // was stopped.
        run->Stop();
        return RoutineHandle(std::move(run));
    }
    auto run = std::make_shared<RoutineRun>(std::move(routine), &owner);
    // Listed before it runs, so that StopAll finds it even when its own first steps call that, and
    // so that it precedes the routines it starts.
    Started::All().runs.push_back(run);
    run->Resume();
    return RoutineHandle(std::move(run));
}

void Routines::StopAll(const SceneBehaviour& owner) {
    auto& runs = Started::All().runs;
    // Goes by index and holds its own share, because stopping runs destructors, which may start
    // routines and so make the vector grow.
    for (size_t i = 0; i < runs.size(); ++i)
        if (runs[i]->owner_ == &owner) std::shared_ptr(runs[i])->Stop();
}

void Afterwards(std::function<void()> call) {
    if (Started::All().running == 0) call();
    else Started::All().afterwards.push_back(std::move(call));
}

uint64_t Routines::EndsOfFrame() { return Started::All().endsOfFrame; }

size_t Routines::Count() {
    size_t count = 0;
    // Ended runs stay in the list until the next walk removes them, so the size of the list would
    // be too large.
    for (auto& run : Started::All().runs) count += run->IsRunning();
    return count;
}

void Routines::Step() {
    // Raised before the walk, so that routines waiting for one stopped in the last phase can
    // continue in this one.
    ++Started::All().phases;
    Walk(false);
}

void Routines::EndOfFrame() {
    // Also raised first: a wait made at count 4 is over at 5, while one made during this walk
    // stores 5 and lasts until the next.
    ++Started::All().endsOfFrame;
    Walk(true);
}

void Routines::Walk(bool endOfFrame) {
    Started& all = Started::All();
    all.isWalking = true;
    // Routines that this loop starts are left out: they have already run to their first wait.
    const size_t count = all.runs.size();
    for (size_t i = 0; i < count; ++i) {
        // Routines started meanwhile may move the list's pointers, but not the runs themselves, so
        // this one stays valid.
        RoutineRun* run = all.runs[i].get();
        if (run->hasEnded_ || run->isResuming_) continue;
        Wait* wait = run->wait_;
        if (wait && (wait->kind == Wait::Kind::EndOfFrame) != endOfFrame) continue;
        bool isOver = false;
        try {
            isOver = !wait || wait->IsOver();
        } catch (...) {
            wait->failure = std::current_exception();  // await_resume throws it again, in the routine
            isOver = true;
        }
        if (isOver) run->Resume();
    }
    // Removed only after the loop, as it goes by index.
    std::erase_if(all.runs, [](const auto& run) { return run->hasEnded_; });
    all.isWalking = false;
}
