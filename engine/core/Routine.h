// Long work written as one function: a coroutine that is started on a component and resumes frame by frame.
//
//   Routine TitleView::Open() {
//       co_await Seconds(0.5f);
//       co_await Until([&] { return !popup_ || popup_->IsClosed(); });
//       co_await Fade(1);              // awaits another routine in place: it runs as a part of this one
//   }
//   StartRoutine(Open());
//
// A RoutineOf<T> ends with `co_return value;`, and awaiting it in place gives that value.
//
// A started routine runs at once to its first wait. It is stopped when its component is destroyed or its object switched off.
// Take parameters by value. A lambda that is a routine must not capture anything, unless the lambda outlives the routine.
#pragma once
#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Object.h"

class SceneBehaviour;
class RoutineRun;
template <class T> class RoutineOf;

// What a routine waits for. It is stored in the suspended coroutine, so it needs no allocation of its own.
class Wait {
public:
    enum class Kind : uint8_t { Frame, Time, EndOfFrame, Condition };
    explicit Wait(Kind kind) : kind(kind) {}
    virtual ~Wait() = default;
    virtual bool IsOver() = 0;
    virtual void Block() {}  // called by RunToEnd: blocks until the awaited work, such as a job on another thread, is done
    const Kind kind;
    std::exception_ptr failure;  // the exception that IsOver threw
};

// Thrown to end a routine and those that await it, without an error in the log, for example when the player has been told the reason.
struct GiveUp {};

class [[nodiscard]] Routine {
public:
    struct Promise;
    struct promise_type;

    Routine() = default;
    explicit Routine(Promise& promise) : promise_(&promise) {}
    Routine(Routine&& other) noexcept : promise_(std::exchange(other.promise_, nullptr)), run_(std::move(other.run_)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(promise_, other.promise_);
        std::swap(run_, other.run_);
        return *this;
    }
    ~Routine();

    // Runs the routine without a component. Each call continues to the next wait, but not past a condition that isn't true yet.
    // Returns whether the routine still runs.
    bool Step();
    // Runs all steps. Doesn't wait for frames and times, but blocks until awaited work, such as a job on another thread, is done.
    void RunToEnd();

    explicit operator bool() const { return promise_ || run_; }

private:
    friend class RoutineRun;
    friend struct RoutineCall;
    template <class T> friend class RoutineOf;
    Promise* promise_ = nullptr;
    std::shared_ptr<RoutineRun> run_;  // set by Step and RunToEnd
};

// A handle to a started routine. It can be used safely when it is empty, and after the routine has ended.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : run_(std::move(run)) {}
    bool IsRunning() const;
    bool IsDone() const { return !IsRunning(); }
    bool WasStopped() const;  // before it was finished
    // Destroys the routine at once, or at its next wait if it stops itself. Routines that await it continue in the next routine phase.
    void Stop();

private:
    friend struct HandleWait;
    std::shared_ptr<RoutineRun> run_;
};

// Runs one started routine and the routines that it awaits in place.
class RoutineRun : public std::enable_shared_from_this<RoutineRun> {
public:
    RoutineRun(Routine routine, SceneBehaviour* owner);
    ~RoutineRun();

    void Resume();  // runs to the next wait or the end
    bool IsWaitOver() { return !wait_ || wait_->IsOver(); }
    void Stop();
    bool IsRunning() const { return !hasEnded_; }

private:
    friend struct RoutineCall;
    friend struct Routine::Promise;
    friend struct HandleWait;
    friend class Routine;
    friend class RoutineHandle;
    friend class Routines;
    template <class> friend struct WaitFor;

    void Finish(bool stopped);

    Routine::Promise *root_, *current_;
    Wait* wait_ = nullptr;
    SceneBehaviour* owner_;
    std::exception_ptr error_;
    std::vector<std::shared_ptr<RoutineRun>> waiters_;
    uint64_t endedIn_ = 0;  // how many routine phases had begun when it ended
    bool hasEnded_ = false, wasStopped_ = false, isResuming_ = false, isStopping_ = false, isHeard_ = false;
};

// All started routines, in the order of their start. The frame loop steps them.
class Routines {
public:
    static RoutineHandle Start(Routine routine, SceneBehaviour& owner);
    static void StopAll(const SceneBehaviour& owner);
    static void Step();        // the routine phase
    static void EndOfFrame();  // resumes those that wait for the end of the frame
    static uint64_t EndsOfFrame();
    static size_t Count();

private:
    static void Walk(bool endOfFrame);
};

// ---- waits ----

// Suspends the routine until `wait` is over.
template <class W>
struct WaitFor {
    W wait;
    // If the condition is already true, or the time is 0, the routine continues at once.
    bool await_ready() { return (wait.kind == Wait::Kind::Condition || wait.kind == Wait::Kind::Time) && wait.IsOver(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> handle) {
        handle.promise().run->wait_ = &wait;
    }
    void await_resume() {
        if (wait.failure) std::rethrow_exception(wait.failure);
    }
};

struct FrameWait final : Wait {
    explicit FrameWait(int frames);
    bool IsOver() override;
    uint64_t until;
};
struct EndOfFrameWait final : Wait {
    EndOfFrameWait() : Wait(Kind::EndOfFrame), after(Routines::EndsOfFrame()) {}
    bool IsOver() override { return Routines::EndsOfFrame() > after; }
    uint64_t after;
};
struct TimeWait final : Wait {
    TimeWait(double seconds, bool real);
    bool IsOver() override;
    double until;
    bool real;
};
template <class F>
struct ConditionWait final : Wait {
    explicit ConditionWait(F condition) : Wait(Kind::Condition), condition(std::move(condition)) {}
    bool IsOver() override { return condition(); }
    F condition;
};
// Waits for anything with IsDone(). If it also has Wait(), RunToEnd calls that.
template <class T>
struct DoneWait final : Wait {
    explicit DoneWait(T thing) : Wait(Kind::Condition), thing(std::move(thing)) {}
    bool IsOver() override {
        if constexpr (requires { thing.IsDone(); }) return thing.IsDone();
        else return !thing || thing->IsDone();
    }
    void Block() override {
        if constexpr (requires { thing.Wait(); }) thing.Wait();
        else if constexpr (requires { thing->Wait(); }) {
            if (thing) thing->Wait();
        }
    }
    T thing;
};

inline FrameWait NextFrame() { return FrameWait(1); }
inline FrameWait Frames(int count) { return FrameWait(count); }
inline EndOfFrameWait EndOfFrame() { return {}; }
inline TimeWait Seconds(double seconds) { return TimeWait(seconds, false); }
inline TimeWait RealSeconds(double seconds) { return TimeWait(seconds, true); }
template <class F> ConditionWait<F> Until(F condition) { return ConditionWait<F>(std::move(condition)); }
template <class F> auto While(F condition) {
    return Until([condition = std::move(condition)]() mutable { return !condition(); });
}

// Waits for a started routine. Gives false if the routine was stopped or the handle is empty; throws the routine's exception, if any.
struct HandleWait final : Wait {
    explicit HandleWait(RoutineHandle handle) : Wait(Kind::Condition), handle(std::move(handle)) {}
    bool IsOver() override;
    bool await_ready() { return !handle.IsRunning(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> awaiting) {
        Suspend(*awaiting.promise().run);
    }
    void Suspend(RoutineRun& awaiting);
    bool await_resume();
    RoutineHandle handle;
};

// Awaits a routine in place: it runs as a part of the one that awaits it.
struct RoutineCall {
    Routine routine;
    bool await_ready() const { return !routine.promise_; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> parent) {
        Begin(parent.promise());
    }
    void Begin(Routine::Promise& parent);
    void await_resume();
};

struct Routine::Promise {
    Promise() = default;
    // For a member function, `first` is its object. An Object, or one with weak_from_this, stays in memory as long as the routine.
    template <class First, class... Rest>
    explicit Promise(First& first, Rest&...) {
        using T = std::remove_cv_t<First>;
        if constexpr (std::is_base_of_v<Object, T>) memory = Asset<Object>(const_cast<T*>(&first));
        else if constexpr (requires { first.weak_from_this(); }) shared = first.weak_from_this().lock();
    }

    std::suspend_always initial_suspend() noexcept { return {}; }
    struct Final {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> handle) noexcept {
            handle.promise().run->current_ = handle.promise().parent;
        }
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }

    RoutineCall await_transform(Routine routine) { return {std::move(routine)}; }
    template <class T> auto await_transform(RoutineOf<T> routine) { return typename RoutineOf<T>::Call{{std::move(routine)}}; }
    HandleWait await_transform(RoutineHandle handle) { return HandleWait(std::move(handle)); }
    template <class T>
    auto await_transform(T&& thing) {
        using D = std::decay_t<T>;
        if constexpr (std::is_base_of_v<Wait, D>) return WaitFor<D>{std::forward<T>(thing)};
        else return WaitFor<DoneWait<D>>{DoneWait<D>(std::forward<T>(thing))};
    }

    std::coroutine_handle<> coroutine;
    RoutineRun* run = nullptr;
    Promise* parent = nullptr;
    std::exception_ptr error;
    Asset<Object> memory;
    std::shared_ptr<const void> shared;
};

struct Routine::promise_type : Promise {
    using Promise::Promise;
    Routine get_return_object() {
        coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
        return Routine(*this);
    }
    void return_void() {}
};

template <class T>
class [[nodiscard]] RoutineOf : public Routine {
public:
    struct promise_type : Promise {
        using Promise::Promise;
        RoutineOf get_return_object() {
            coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
            return RoutineOf(*this);
        }
        void return_value(T result) { value = std::move(result); }
        std::optional<T> value;
    };
    struct Call : RoutineCall {
        T await_resume() {
            RoutineCall::await_resume();
            return std::move(*static_cast<promise_type&>(*routine.promise_).value);
        }
    };

private:
    using Routine::Routine;
};
