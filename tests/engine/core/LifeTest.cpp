/*
 * Drives a small scene frame by frame and checks which callbacks run, in what order, and what
 * state they leave behind. Recorder components append "name.event" to the shared `trace`; Frames()
 * moves the world on, and Traced() hands over the collected text and empties the trace, so a
 * comparison covers what happened since the previous call. That is why some tests call Traced()
 * without looking at the result: it discards the events of their set-up. To change something in
 * the middle of a frame, a test sets `when` and `act` on a Recorder. The later tests use the same
 * world for copies, events, places, rectangles and error messages.
 */
#include "engine/core/SceneObject.h"
#include "tests/support/Failures.h"
#include "tests/support/Recorder.h"

namespace {

// Records its events, and calls a given function once, at a given event.
class Recorder : public SceneBehaviour {
    COMPONENT(Recorder, SceneBehaviour)
public:
    void OnWake() override {
        Note("wake");
        if (text == "guard") Destroy(Host());  // like a duplicate of an object that may exist only once
    }
    void OnEnabled() override { Note("on"); }
    void OnDisabled() override { Note("off"); }
    void OnStart() override { Note("start"); }
    void OnStep() override { Note("step"); }
    void OnLateStep() override { Note("late"); }
    void OnFixedStep() override { Note("fixed"); }
    void OnDestroyed() override { Note("gone"); }
    void Note(const std::string& what) {
        trace.push_back(Host()->Name() + "." + what);
        // The function is taken out of `act` before it is called, so events it causes on this same
        // component can't call it again. The temporary also keeps it alive if it destroys the
        // component that held it.
        if (what == when && act) std::exchange(act, nullptr)(*this);
    }
    std::string when, text;
    std::function<void(Recorder&)> act;
};

// The object is active from the start, so this call already traces "wake" and "on"; "start" waits
// for the next frame.
Recorder* Make(const char* name, SceneObject* parent = nullptr) { return SceneObject::Create(name, parent)->Add<Recorder>(); }

class Life : public World0 {};

}  // namespace
// A clone must carry `text`, or the copy of the "guard" template below would not destroy itself
// when it wakes.
DESCRIBE(Recorder, FIELDS(text))

TEST_F(Life, EachStageHasItsPlaceInTheFrame) {
    Recorder* a = Make("a");
    EXPECT_EQ(Traced(), "a.wake a.on");
    // b is switched on in a late step. It still starts in this frame, before the routine's EndOfFrame() returns.
    Recorder* b = Make("b");
    b->Host()->SetActive(false);
    Traced();
    a->when = "late";
    a->act = [b](Recorder&) { b->Host()->SetActive(true); };
    struct Local {
        // The Ref is a parameter taken by value, so it is kept in the coroutine's own frame.
        // Captures of a lambda would not be, and could be gone when the routine resumes.
        static Routine Wait(Ref<Recorder> b) {
            co_await EndOfFrame();
            trace.push_back(b->HasStarted() ? "end:started" : "end:not started");
            co_await NextFrame();
            trace.push_back("next");
        }
    };
    a->StartRoutine(Local::Wait(b));
    Frames(1);
    EXPECT_EQ(Traced(), "a.start a.fixed a.step a.late b.on b.start end:started");
    Frames(1);
    // "next" stands between the steps and the late steps: that is where routines waiting for
    // NextFrame() resume.
    EXPECT_EQ(Traced(), "a.fixed b.fixed a.step b.step next a.late b.late");
    // An object destroyed in a step still gets the frame's other steps, and ends with the frame. Parents end first, while their
    // children still exist.
    Make("c", a->Host());
    Frames(1);
    Traced();
    a->when = "step";
    a->act = [](Recorder& self) { Destroy(self.Host()); };
    Frames(1);
    EXPECT_EQ(Traced(), "a.fixed b.fixed c.fixed a.step b.step c.step a.late b.late c.late a.off c.off a.gone c.gone");
    Frames(1);
    EXPECT_EQ(Traced(), "b.fixed b.step b.late");
}

// Component a changes component b in one of five phases of a frame. The expected events are those of b, in this frame and the next.
TEST_F(Life, ChangesTakeEffectInTheFrameInWhichTheyAreMade) {
    // Static, so that the lambdas in the table can use it without a capture. It is a Ref because
    // some cases destroy the object behind it.
    static Ref<Recorder> b;
    struct Case {
        const char* name;
        std::function<void()> prepare, change;
        std::vector<const char*> events;  // one text for each phase in which the change is made, in the order of `phases`
    };
    // A "|" marks the end of a frame. In "wake on start | fixed step late |", b starts in the
    // frame of the change but gets its first steps in the next one.
    const char *made = "wake on start | fixed step late |", *on = "on late | fixed step late |";
    const char *afterStep = "fixed step off | |", *atEnd = "fixed step late off | |", *gone = "fixed step late off gone | |";
    // b was created after a, so a's callback comes before b's in the same phase. Switched off in
    // a's fixed step, b loses its own fixed step ("off | |"); switched off in a's step, it has had
    // the fixed step but loses the step ("fixed off | |"). Destroy() differs: whatever the phase,
    // b completes the frame.
    const Case cases[] = {
        {"made", [] { DestroyNow(b->Host()); }, [] { b = Make("b"); }, {made, made, made, made, "wake on | start fixed step late |"}},
        {"switched on",
         [] { b->Host()->SetActive(false); },
         [] { b->Host()->SetActive(true); },
         {"on step late | fixed step late |", on, on, "on | fixed step late |", "on | fixed step late |"}},
        {"enabled",
         [] { b->SetEnabled(false); },
         [] { b->SetEnabled(true); },
         {"on step late | fixed step late |", on, on, "on | fixed step late |", "on | fixed step late |"}},
        {"switched off", [] {}, [] { b->Host()->SetActive(false); }, {"off | |", "fixed off | |", afterStep, afterStep, atEnd}},
        {"disabled", [] {}, [] { b->SetEnabled(false); }, {"off | |", "fixed off | |", afterStep, afterStep, atEnd}},
        {"destroyed", [] {}, [] { Destroy(b->Host()); }, {gone, gone, gone, gone, gone}},
    };
    struct Local {
        static Routine Work(std::function<void()> change, bool atEnd) {
            if (atEnd) co_await EndOfFrame();
            else co_await NextFrame();
            change();
        }
    };
    const std::string phases[] = {"fixed", "step", "routine", "late", "end"};
    for (const Case& c : cases)
        for (size_t phase = 0; phase < 5; ++phase) {
            // Starts each of the 30 combinations in a fresh world. A b left from an earlier one
            // would add its own events to the trace.
            SetUp();
            Recorder* a = Make("a");
            b = Make("b");
            // Uses up the first "start" of both objects, so that a "start" seen later comes from
            // the change itself.
            Frames(1);
            c.prepare();
            trace.clear();
            // No event is called "routine" or "end", so in those two phases `act` stays unused and
            // the routine started below makes the change instead.
            a->when = phases[phase];
            a->act = [&](Recorder&) { c.change(); };
            if (phase == 2 || phase == 4) a->StartRoutine(Local::Work(c.change, phase == 4));
            for (int i = 0; i < 2; ++i) Frames(1), trace.push_back("|");
            // Leaves b's events and the frame marks, then cuts the prefix: "a.step b.step |"
            // becomes "step |".
            std::erase_if(trace, [](const std::string& line) { return line.starts_with("a."); });
            for (std::string& line : trace)
                if (line.starts_with("b.")) line.erase(0, 2);
            EXPECT_EQ(Traced(), c.events[phase]) << c.name << " in phase " << phases[phase];
        }
}

TEST_F(Life, DestroyedThingsStayReadableUntilTheirEnd) {
    SceneObject* parent = SceneObject::Create("parent");
    Ref<SceneObject> old = SceneObject::Create("row", parent);
    // Destroy() only dooms the object. Until the frame ends it keeps its place among the children,
    // so Find("row") still returns it rather than the newer namesake.
    Destroy(old);
    SceneObject* fresh = SceneObject::Create("row", parent);
    EXPECT_EQ(parent->Find("row"), old.Get());
    EXPECT_TRUE(old->IsDoomed());
    Frames(1);
    EXPECT_EQ(old, nullptr);
    EXPECT_EQ(parent->Find("row"), fresh);
    // A Ref to an ended object compares equal to nullptr, and using it throws instead of reading
    // freed memory.
    EXPECT_THROW(old->Name(), NoneError);

    // An object destroyed in OnWake gets no further event but OnDestroyed, and its children get none.
    Asset<SceneObject> original = SceneObject::CreateTemplate("twin");
    original->Add<Recorder>();
    SceneObject::Create("below", original)->Add<Recorder>();
    original->Get<Recorder>()->text = "guard";
    Clone(original.Get());
    // Neither "on" nor "below.wake" appears, and building the template traced nothing. The missing
    // "on" is also why no "off" precedes "gone" below.
    EXPECT_EQ(Traced(), "twin.wake");
    Frames(1);
    EXPECT_EQ(Traced(), "twin.gone");
    // A callback may destroy its own object at once; the rest of the callback still runs.
    Recorder* self = Make("self");
    Traced();
    self->when = "step";
    self->act = [](Recorder& r) {
        DestroyNow(r.Host());
        // Reads a field of the destroyed component: its memory has to last until the callback
        // returns.
        trace.push_back(r.when);
    };
    Frames(2);
    EXPECT_EQ(Traced(), "self.start self.fixed self.step self.off self.gone step");
}

TEST_F(Life, AFailureCostsOneCallback) {
    Recorder *a = Make("a"), *b = Make("b");
    Frames(1);
    Traced();
    a->when = "step";
    // Using an empty Ref throws inside a's step. The step was noted before that, so "a.step" is
    // still in the trace, followed by b's step and a's late step.
    a->act = [](Recorder&) { Ref<SceneObject>()->Name(); };
    const ExpectedFailure expected("In step of \"a\"");
    Frames(1);
    EXPECT_EQ(Traced(), "a.fixed b.fixed a.step b.step a.late b.late");
    (void)b;
}

TEST_F(Life, ComponentsAreSwitchedOneByOne) {
    Recorder* a = Make("a");
    Frames(1);
    Traced();
    a->SetEnabled(false);
    Frames(1);
    a->SetEnabled(true);
    a->Host()->SetActive(false);
    // The object is already inactive, so this traces nothing. Switching the object on again traces
    // nothing either, because the component itself is now disabled; hence three events for five
    // changes.
    a->SetEnabled(false);
    a->Host()->SetActive(true);
    EXPECT_EQ(Traced(), "a.off a.on a.off");
}

namespace {
struct Part {
    RECORD(Part)
    Ref<Recorder> who;
    int value = 0;
    std::shared_ptr<Part> more;
};
class Wired : public SceneBehaviour {
    COMPONENT(Wired, SceneBehaviour)
public:
    Ref<SceneObject> inside, outside;
    std::vector<Ref<Recorder>> many;
    Part part;
    Event<int> clicked;
    int number = 1;
    void Hear(int value) { heard = value; }
    int heard = 0;
};
}  // namespace
DESCRIBE(Part, FIELDS(who, value, more))
DESCRIBE(Wired, FIELDS(inside, outside, many, part, clicked, number), UNSTORED(heard), HANDLERS(Hear))

TEST_F(Life, SwitchedOffAndOnAgainEachIsFoundOnce) {
    Recorder *a = Make("a"), *b = Make("b"), *c = Make("c");
    b->SetEnabled(false);
    b->SetEnabled(true);
    // Switching b off and on moves it behind c, so the search follows the order of switching on,
    // not of creation.
    EXPECT_EQ(Scenes::FindAll<Recorder>(), (std::vector<Recorder*>{a, c, b}));
}

TEST_F(Life, EventsLetGoOfThoseWhoHaveEnded) {
    Event<> raised;
    const auto held = std::make_shared<int>();
    for (int i = 0; i < 100; ++i) {
        Recorder* listener = Make("short");
        // Every listener holds one more reference to `held`. If ended listeners stayed in the
        // event, the count would reach 101; the limit of 10 lets a few wait for their removal.
        raised.Add(listener, [held] {});
        DestroyNow(listener->Host());
    }
    EXPECT_LT(held.use_count(), 10);
}

TEST_F(Life, CopiesLeadIntoThemselves) {
    SceneObject* outside = SceneObject::Create("outside");
    Asset<SceneObject> original = SceneObject::CreateTemplate("menu");
    Wired* wired = original->Add<Wired>();
    SceneObject* child = SceneObject::Create("child", original);
    Recorder* recorder = child->Add<Recorder>();
    // A second component of the same type, so that references have to be matched by position and
    // not merely by type.
    child->Add<Recorder>();
    wired->inside = child;
    wired->outside = outside;
    wired->many = {recorder, child->GetAll<Recorder>()[1]};
    wired->part = {recorder, 7, std::make_shared<Part>(Part{recorder, 8, nullptr})};
    wired->number = 5;
    wired->clicked.Bind({Ref<Object>(wired), Wired::Info().FindHandler("Hear"), {}});
    wired->clicked.Add([](int) { ADD_FAILURE() << "code's listeners stay behind"; });
    EXPECT_EQ(Traced(), "");

    // A copy of a copy: references must lead into the newest tree, not into the template or the
    // copy between them.
    SceneObject* copy = Clone(Clone(original.Get()));
    Wired* twin = copy->Get<Wired>();
    EXPECT_EQ(twin->inside, copy->Child(0));
    EXPECT_EQ(twin->outside, outside);
    EXPECT_EQ(twin->many[1], copy->Child(0)->GetAll<Recorder>()[1]);
    EXPECT_EQ(twin->part.who, copy->Child(0)->Get<Recorder>());
    EXPECT_EQ(twin->part.value + twin->number, 12);
    EXPECT_EQ(twin->part.more->who, copy->Child(0)->Get<Recorder>());
    twin->part.more->value = 9;
    // The record behind the shared_ptr was copied as well, so writing 9 to the twin's leaves 8 in
    // the template.
    EXPECT_EQ(wired->part.more->value, 8);
    twin->clicked(42);
    // The bound handler now calls the twin, while the listener added from code was not copied and
    // so reports no failure.
    EXPECT_EQ(twin->heard, 42);
    EXPECT_EQ(wired->heard, 0);
    // Two clones with two Recorders each make four pairs. A component gets "wake" and "on" before
    // the next one wakes.
    EXPECT_EQ(Traced(), "child.wake child.on child.wake child.on child.wake child.on child.wake child.on");
}

TEST_F(Life, PlacesFollowTheirParents) {
    SceneObject* parent = SceneObject::Create("parent");
    SceneObject* child = SceneObject::Create("child", parent);
    child->place.SetLocalPosition({1, 0, 0});
    parent->place.SetLocalEuler({0, 90, 0});
    parent->place.SetLocalScale({2, 2, 2});
    // The child's (1, 0, 0) is doubled to (2, 0, 0) by the parent's scale, and its quarter turn
    // then takes right to backward: (0, 0, -2).
    EXPECT_NEAR(child->place.Position().z, -2, 1e-5);
    const auto version = child->place.Version();
    EXPECT_EQ(child->place.Version(), version);
    parent->place.SetLocalPosition({0, 5, 0});
    // A parent's move must change the child's version too, or a value cached by version would go
    // stale. Merely reading it changes nothing.
    EXPECT_NE(child->place.Version(), version);
    child->SetParent(nullptr);
    // Leaving the parent keeps the place in the world, so the parent's height of 5 and scale of 2
    // pass into the child's local values.
    EXPECT_NEAR(child->place.LocalPosition().y, 5, 1e-5);
    EXPECT_NEAR(child->place.LocalScale().x, 2, 1e-5);
    // A scale of 0 has no inverse, yet joining such a parent must not yield NaN.
    parent->place.SetLocalScale({0, 1, 1});
    child->SetParent(parent);
    EXPECT_FALSE(std::isnan(child->place.Position().x));
}

TEST_F(Life, RectanglesAreRightAtOnce) {
    SceneObject* screen = SceneObject::Create("screen");
    screen->place.MakeRect().SetSize({1280, 720});
    SceneObject* panel = SceneObject::Create("panel", screen);
    Rectangle& rect = *panel->place.Rect();
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetOffsetMin({10, 20});
    rect.SetOffsetMax({-30, -40});
    // The panel stretches with the screen: 1280 - 10 - 30 = 1240 and 720 - 20 - 40 = 660. Its
    // centre lies at (630, 350) from the corner, the screen's at (640, 360), hence the position
    // (-10, -10).
    EXPECT_EQ(rect.Size(), Vector2(1240, 660));
    EXPECT_EQ(panel->place.Position(), Vector3(-10, -10));
    screen->SetActive(false);
    screen->place.Rect()->SetSize({720, 1280});
    // Sizes follow even while the screen is inactive: 720 - 40 = 680 and 1280 - 60 = 1220.
    // Centring the panel then leaves (720 - 680) / 2 = 20 and (1280 - 1220) / 2 = 30 at the lower
    // left.
    EXPECT_EQ(rect.Size(), Vector2(680, 1220));
    panel->place.SetLocalPosition({0, 0, 0});
    EXPECT_EQ(rect.OffsetMin(), Vector2(20, 30));
    rect.SetPivot({0, 1});
    EXPECT_EQ(rect.Size(), Vector2(680, 1220));
}

TEST_F(Life, WhatIsMissingIsNamedWithItsPlaceAndUser) {
    SceneObject* inner = SceneObject::Create("inner", SceneObject::Create("outer"));
    const auto says = [](const std::string& what) {
        // The message has to end with the source file and line of the use, so a wrapper between
        // the caller and the check must pass the caller's position on.
        return ThrowsMessage<NoneError>(testing::MatchesRegex("\"outer/inner\" has no .*" + what + ", which tests/.*:[0-9]+ uses"));
    };
    EXPECT_THAT([&] { inner->Get<Recorder>()->SetEnabled(true); }, says("Recorder"));
    // Get() itself doesn't throw. The Ref tests as false, yet still knows what was looked for and
    // where, and tells it at the first use.
    const Ref<Recorder> kept = inner->Get<Recorder>();
    EXPECT_FALSE(kept);
    EXPECT_THAT([&] { kept->SetEnabled(true); }, says("Recorder"));
    EXPECT_THAT([&] { inner->Find("leaf")->SetActive(true); }, says("\"leaf\""));
}
