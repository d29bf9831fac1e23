/*
 * Follows coroutines from start to end: waiting, returning values, failing, being stopped, and
 * releasing what they hold. Runner's member functions are the routines; they write to the shared
 * `trace`, and their Lock objects show when a coroutine's locals are built and destroyed.
 * StartRoutine() runs a routine up to its first wait before it returns the handle, and Frames()
 * resumes it from there. A routine that uses its own `handle` must therefore wait once first, so
 * that the test can store the handle.
 */
#include "engine/core/Afterwards.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "tests/support/Failures.h"
#include "tests/support/Recorder.h"

namespace {

class Runner : public SceneBehaviour {
    COMPONENT(Runner, SceneBehaviour)
public:
    struct Lock {
        explicit Lock(const char* name) : name(name) { trace.push_back(std::string("+") + name); }
        ~Lock() { trace.push_back(std::string("-") + name); }
        const char* name;
    };
    // With 0 frames it ends without waiting. `text` is read at the end, through the component
    // whose member function this is.
    Routine Inner(int frames) {
        Lock lock("inner");
        for (int i = 0; i < frames; ++i) co_await NextFrame();
        trace.push_back(text);
    }
    Routine Outer(int frames) {
        Lock lock("outer");
        co_await Inner(frames);
        trace.push_back("done");
    }
    // Returns a type that can't be copied, so the value has to be moved out to the awaiting
    // routine.
    RoutineOf<std::unique_ptr<int>> Sum(int a, int b) {
        Lock lock("sum");
        co_await NextFrame();
        if (b < 0) throw std::runtime_error("none");
        co_return std::make_unique<int>(a + b);
    }
    Routine Add(int b) {
        // The unique_ptr is a temporary that lasts to the end of this statement, so the number is
        // copied out of it here.
        const int inner = *co_await Sum(1, b);
        trace.push_back(std::to_string(*co_await Sum(inner, b)));
    }
    Routine WaitFor(RoutineHandle other) {
        bool finished = co_await other;
        trace.push_back(finished ? "finished" : "stopped");
    }
    Routine Fail() {
        co_await NextFrame();
        throw std::runtime_error("on purpose");
    }
    Routine Catch() {
        try {
            co_await Fail();
        } catch (const std::runtime_error& error) {
            trace.push_back(error.what());
        }
    }
    Routine StopItself() {
        // Stopping takes effect at the next wait: the rest of the current stretch still runs,
        // since a running coroutine can't be destroyed under its own feet.
        handle.Stop();
        trace.push_back("still here");
        co_await NextFrame();
        trace.push_back("never");
    }
    Routine StopItselfAndFail() {
        co_await NextFrame();
        handle.Stop();
        throw std::runtime_error("too late");
    }
    Routine LetGo() {
        // Called while a routine runs, Afterwards() puts the function off until that routine has
        // paused. Stopping at once would destroy locals still in use by the callers up the chain.
        Afterwards([this] { handle.Stop(), trace.push_back("gone"); });
        trace.push_back("still here");
        co_return;
    }
    Routine UseAndLetGo() {
        Lock lock("used");
        StartRoutine(LetGo());
        trace.push_back("in use");
        co_await NextFrame();
        trace.push_back("never");
    }
    Routine Timed() {
        co_await Seconds(0);
        trace.push_back("at once");
        co_await Seconds(0.05);
        trace.push_back("3 frames");
        co_await Until([this] { return flag; });
        trace.push_back("flag");
    }
    Routine Again(int left) {
        co_await NextFrame();
        // Starts a successor from within a resumed routine, so the set of routines changes while
        // the frame goes through it.
        if (left > 0) StartRoutine(Again(left - 1));
    }
    std::string text = "member";
    RoutineHandle handle;
    bool flag = false;
};

class Routines_ : public World0 {
protected:
    Runner* a_ = nullptr;
    Runner* b_ = nullptr;
    void SetUp() override {
        World0::SetUp();
        a_ = SceneObject::Create("a")->Add<Runner>();
        b_ = SceneObject::Create("b")->Add<Runner>();
        Frames(1);
    }
};

}  // namespace
DESCRIBE(Runner)

TEST_F(Routines_, RunInPlaceAndReleaseWhatTheyHold) {
    a_->StartRoutine(a_->Outer(0));
    // Outer(0) has no wait that lasts, so it completes inside StartRoutine(). Inner's lock goes
    // before Outer continues.
    EXPECT_EQ(Traced(), "+outer +inner member -inner done -outer");
    RoutineHandle handle = a_->StartRoutine(a_->Outer(2));
    b_->StartRoutine(b_->WaitFor(handle));
    Frames(2);
    EXPECT_EQ(Traced(), "+outer +inner member -inner done -outer finished");

    handle = a_->StartRoutine(a_->Outer(9));
    b_->StartRoutine(b_->WaitFor(handle));
    handle.Stop();
    // Stop() destroys the waiting coroutines at once, the innermost first, and skips their
    // remaining code. The routine waiting for them hears of it in the next frame.
    EXPECT_EQ(Traced(), "+outer +inner -inner -outer");
    EXPECT_TRUE(handle.WasStopped());
    Frames(1);
    EXPECT_EQ(Traced(), "stopped");
}

TEST_F(Routines_, GiveBackAValue) {
    a_->StartRoutine(a_->Add(2));
    Frames(2);
    // Sum(1, 2) gives 3 and Sum(3, 2) gives 5. Each Sum takes one frame and releases its lock
    // before Add goes on.
    EXPECT_EQ(Traced(), "+sum -sum +sum -sum 5");

    const ExpectedFailure expected("none");
    a_->StartRoutine(a_->Add(-1));
    Frames(1);
    // The exception leaves Sum and then Add, which never reaches its trace; the lock is still
    // released on the way.
    EXPECT_EQ(Traced(), "+sum -sum");

    a_->StartRoutine(a_->Sum(1, 2)).Stop();
    EXPECT_EQ(Traced(), "+sum -sum");
}

TEST_F(Routines_, EndWithTheirOwner) {
    RoutineHandle handle = a_->StartRoutine(a_->Outer(9));
    a_->SetEnabled(false);
    Frames(1);
    // Disabling the component leaves its routine running; deactivating the object stops it. On an
    // inactive object a routine doesn't even begin, so no lock is traced.
    EXPECT_TRUE(handle.IsRunning());
    a_->Host()->SetActive(false);
    EXPECT_EQ(Traced(), "+outer +inner -inner -outer");
    EXPECT_FALSE(a_->StartRoutine(a_->Outer(1)).IsRunning());
    EXPECT_EQ(Traced(), "");
    // b runs a routine that is a member function of c. It goes on after c is destroyed, and can still read c's fields.
    Runner* c = SceneObject::Create("c")->Add<Runner>();
    // The routine is owned by b, on which it was started, although `this` inside it is c.
    b_->StartRoutine(c->Inner(3));
    Ref<Runner> gone(c);
    DestroyNow(c->Host());
    Frames(3);
    EXPECT_EQ(gone, nullptr);
    EXPECT_EQ(Traced(), "+inner member -inner");
}

TEST_F(Routines_, FailAndStopInOrder) {
    const ExpectedFailure expected("on purpose");
    a_->StartRoutine(a_->Catch());
    a_->StartRoutine(a_->Fail());
    Frames(2);
    // Catch() handles its own failure and traces it, while the uncaught one of Fail() goes to
    // `expected`.
    EXPECT_EQ(Traced(), "on purpose");
    struct Local {
        static Routine Begin(Ref<Runner> a) {
            // Gives StartRoutine() time to return, so that `handle` is set when StopItself() uses
            // it.
            co_await NextFrame();
            co_await a->StopItself();
        }
    };
    a_->handle = a_->StartRoutine(Local::Begin(a_));
    Frames(2);
    EXPECT_EQ(Traced(), "still here");
    a_->StartRoutine(a_->Timed());
    Frames(2);
    EXPECT_EQ(Traced(), "at once");
    Frames(1);
    a_->flag = true;
    Frames(1);
    EXPECT_EQ(Traced(), "3 frames flag");
    a_->StartRoutine(a_->Again(1000));
    // Again(1000) begins a chain of 1001 routines that wait one frame each, so 1002 frames outlast
    // them all.
    Frames(1002);
    EXPECT_EQ(Routines::Count(), 0u);
}

TEST_F(Routines_, ReportAFailureAfterTheyHaveStoppedThemselves) {
    const ExpectedFailure expected("too late");
    a_->handle = a_->StartRoutine(a_->StopItselfAndFail());
    Frames(1);
    EXPECT_TRUE(a_->handle.WasStopped());
}

TEST_F(Routines_, LoseNothingWhileTheyRun) {
    struct Local {
        static Routine Begin(Ref<Runner> a) {
            co_await NextFrame();
            co_await a->UseAndLetGo();
        }
    };
    a_->handle = a_->StartRoutine(Local::Begin(a_));
    Frames(2);
    // "gone" comes last: the stop waits until UseAndLetGo() has paused, so its lock is still held
    // at "in use". Outside any routine, Afterwards() calls its function immediately.
    EXPECT_EQ(Traced(), "+used still here in use -used gone");
    Afterwards([] { trace.push_back("at once"); });
    EXPECT_EQ(Traced(), "at once");
}

TEST_F(Routines_, CanBeSteppedByHand) {
    Routine routine = a_->Outer(2);
    EXPECT_TRUE(routine.Step());
    EXPECT_TRUE(routine.Step());
    // Two steps reach the two waits, and the third ends the routine and returns false.
    EXPECT_FALSE(routine.Step());
    EXPECT_EQ(Traced(), "+outer +inner member -inner done -outer");
    a_->Outer(50).RunToEnd();
    EXPECT_EQ(Traced(), "+outer +inner member -inner done -outer");
    Routine waiting = a_->Timed();
    EXPECT_TRUE(waiting.Step());
    EXPECT_TRUE(waiting.Step());
    EXPECT_TRUE(waiting.Step());
    // By hand, the routine passes Seconds(0.05) without a call of Frames(), but Until() holds it
    // while `flag` is false.
    EXPECT_EQ(Traced(), "at once 3 frames");
    // Nothing sets `flag` during the run, so the routine can't end; RunToEnd() throws rather than
    // loop forever.
    EXPECT_THROW(a_->Timed().RunToEnd(), std::runtime_error);
    EXPECT_THROW(a_->Fail().RunToEnd(), std::runtime_error);
}
