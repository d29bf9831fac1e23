/*
 * Starts tweens, sequences and shakes on the fixture's objects, steps a fixed number of frames and
 * checks the values they have reached. A frame lasts 1/60 second unless a rate is given. The first
 * frame of a tween only shows its start, so the middle of a one-second tween is read after 1 + 30
 * frames. Callbacks write into a shared trace that is emptied by reading it, which shows both
 * their order and that none came twice.
 */
#include "tests/engine/motion/Figure.h"

#include "engine/core/Log.h"
#include "engine/core/Maths.h"
#include "engine/draw/SpriteShape.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Image.h"
#include "tests/support/Failures.h"

namespace {

struct Tweens : Motion {
    // Allows a distance of 0.001, since turns and easing leave small rounding errors.
    static void Expect(Vector3 value, Vector3 wanted, const char* what) {
        EXPECT_LT(Maths::Distance(value, wanted), 1e-3f) << what << ": " << value.x << " " << value.y << " " << value.z;
    }
};

TEST_F(Tweens, ShowsItsStartThenMovesAndEndsExactly) {
    bone->place.SetLocalPosition({1, 2, 3});
    Tween tween = Tween::LocalX(bone, 5, 0.5f, EaseType::Linear);
    tween.OnStart([] { trace.push_back("start"); }).OnEnd([] { trace.push_back("end"); });
    EXPECT_FALSE(tween.IsOver());
    Frames(1);
    EXPECT_EQ(X(), 1);
    // 15 frames are 0.25 of 0.5 seconds, so x is halfway from 1 to 5.
    Frames(15);
    EXPECT_NEAR(X(), 3, 1e-4);
    tween.Pause();
    Frames(5);
    EXPECT_NEAR(X(), 3, 1e-4);
    tween.GoOn();
    // 15 frames would be left. One more makes sure that rounding in the summed time can't leave
    // the tween just short of its end.
    Frames(16);
    EXPECT_EQ(bone->place.LocalPosition(), Vector3(5, 2, 3));
    EXPECT_TRUE(tween.IsOver());
    EXPECT_EQ(Traced(), "start end");
    // Completing a tween that is over must not call OnEnd again, and an empty Tween must accept
    // the call too.
    tween.Complete();
    Tween().Complete();
    EXPECT_EQ(Traced(), "");
}

// A tween that is completed at any frame, even before its first, ends where it would have ended by itself.
TEST_F(Tweens, CompletedOrPlayedThroughItEndsAtTheSameValue) {
    // One kind of tween: make starts it with a given duration, read fetches the value it moves as
    // a vector, and end is where it has to arrive.
    struct Case {
        const char* name;
        std::function<Tween(SceneObject*, float)> make;
        std::function<Vector3(Placement&)> read;
        Vector3 end;
    };
    // Reads a turn as the direction in which the object's z axis points. This avoids comparing
    // angles, where 450 and 90 degrees mean the same facing.
    const auto rotation = [](Placement& p) { return p.Rotation() * Vector3(0, 0, 1); };
    // This ease overshoots its end before it settles, so stopping at the last value written
    // instead of the end would be noticed.
    const Ease back = EaseType::OutBack;
    const std::vector<Case> cases = {
        {"world position", [&](auto* o, float s) { return Tween::Position(o, {1, 2, 3}, s, back); }, [](auto& p) { return p.Position(); }, {1, 2, 3}},
        {"local position",
         [&](auto* o, float s) { return Tween::LocalPosition(o, {1, 2, 3}, s, back); },
         [](auto& p) { return p.LocalPosition(); },
         {1, 2, 3}},
        {"scale", [&](auto* o, float s) { return Tween::Scale(o, {2, 3, 4}, s); }, [](auto& p) { return p.LocalScale(); }, {2, 3, 4}},
        {"anchored y",
         [&](auto* o, float s) { return Tween::AnchoredY(o, -320, s); },
         [](auto& p) { return Vector3(p.Rect()->AnchoredPosition()); },
         {10, -320, 0}},
        {"pivot", [&](auto* o, float s) { return Tween::Pivot(o, {0, 1}, s); }, [](auto& p) { return Vector3(p.Rect()->Pivot()); }, {0, 1, 0}},
        {"size", [&](auto* o, float s) { return Tween::Size(o, {20, 30}, s); }, [](auto& p) { return Vector3(p.Rect()->SizeDelta()); }, {20, 30, 0}},
        {"turn, shortest", [&](auto* o, float s) { return Tween::Rotation(o, {0, 270, 0}, s, back); }, rotation, {-1, 0, 0}},
        {"turn, full", [&](auto* o, float s) { return Tween::Rotation(o, {0, 450, 0}, s, back, Turn::Full); }, rotation, {1, 0, 0}},
        // These two add to the object's initial rotation, which is 30 degrees about y.
        {"turn by world axes", [&](auto* o, float s) { return Tween::Rotation(o, {0, 60, 0}, s, back, Turn::ByWorld); }, rotation, {1, 0, 0}},
        {"turn by own axes", [&](auto* o, float s) { return Tween::Rotation(o, {-90, 0, 0}, s, back, Turn::ByOwn); }, rotation, {0, 1, 0}},
    };
    for (const Case& c : cases) {
        // Completed before the first frame, after the frame that shows the start, and on the way.
        // With 40 frames the tween needs no help, as 0.5 seconds take 31.
        for (int steps : {0, 1, 7, 40}) {
            SceneObject* object = SceneObject::Create("Object", figure);
            // Moves the parent away from the origin, so that world and local positions differ.
            figure->place.SetLocalPosition({5, 5, 5});
            object->place.SetEuler({0, 30, 0});
            // Picks the cases that need a rectangle: anchored y, pivot and size all end with z = 0
            // and aren't turns. The x of 10 set here must survive the tween of y, whose expected
            // end is {10, -320, 0}.
            if (c.end.z == 0 && std::string(c.name).find("turn") == std::string::npos) object->place.MakeRect().SetAnchoredPosition({10, 10});
            Tween tween = c.make(object, 0.5f);
            Frames(steps);
            if (steps < 30) tween.Complete();
            Expect(c.read(object->place), c.end, c.name);
            EXPECT_TRUE(tween.IsOver()) << c.name;
        }
    }
}

TEST_F(Tweens, TurnsGoTheWayTheirModeSays) {
    // Turns the bone for half of a one-second tween and returns where it then faces. Drop leaves
    // the bone as it is and keeps this tween from running on into the next case.
    const auto halfway = [&](Vector3 from, Vector3 degrees, Turn turn) {
        bone->place.SetEuler(from);
        Tween tween = Tween::Rotation(bone, degrees, 1, EaseType::Linear, turn);
        Frames(1 + 30);
        tween.Drop();
        return bone->place.Rotation() * Vector3(0, 0, 1);
    };
    // The short way from 350 to 10 is 20 degrees, and its middle is 0.
    Expect(halfway({0, 350, 0}, {0, 10, 0}, Turn::Shortest), {0, 0, 1}, "over 0");
    // The full way goes down from 350 to 10 through 340 degrees, and its middle is 180.
    Expect(halfway({0, 350, 0}, {0, 10, 0}, Turn::Full), {0, 0, -1}, "back over 180");
    Expect(halfway({0, 0, 0}, {0, 720, 0}, Turn::Full), {0, 0, 1}, "one of two rounds");
    Expect(halfway({0, 0, 0}, {0, 360, 0}, Turn::ByOwn), {0, 0, -1}, "half a round");
    // Tipped by 90 degrees about x, the bone looks straight down. A turn about the world's up axis
    // can't change that, while one about its own y axis would.
    Expect(halfway({90, 0, 0}, {0, 180, 0}, Turn::ByWorld), {0, -1, 0}, "about up, looking down");
}

TEST_F(Tweens, TheYoungerOneTakesTheValueOverAndNobodyWaitsForEver) {
    float value = 0;
    // Each fade starts from the value it finds. Both name the same object and the same "fade", and
    // the second ends the first.
    const auto fade = [&](float end, float seconds) {
        return Tween::Number(figure, [&] { return value; }, [&](float v) { value = v; }, end, seconds, EaseType::Linear, "fade");
    };
    Tween older = fade(1, 1).OnEnd([] { trace.push_back("older"); });
    Frames(1 + 30);
    // The older fade has reached 0.5 and stops there, but its OnEnd is still called, so code
    // waiting for it goes on. The younger one runs from 0.5 to 0 and stands at 0.25 after half its
    // time.
    fade(0, 1).OnEnd([] { trace.push_back("younger"); });
    Frames(1);
    EXPECT_NEAR(value, 0.5, 0.02);
    Frames(30);
    EXPECT_NEAR(value, 0.25, 0.02);
    EXPECT_TRUE(older.IsOver());
    Frames(31);
    EXPECT_EQ(value, 0);
    EXPECT_EQ(Traced(), "older younger");

    // A tween of x takes over only x from a tween of the whole position.
    Tween both = Tween::LocalPosition(bone, {10, 10, 0}, 1, EaseType::Linear);
    Frames(1);
    Tween::LocalX(bone, -10, 1, EaseType::Linear);
    Frames(1);
    // Would set x to 10 if the older tween still held it. Now it may write only the rest of the
    // position.
    both.Complete();
    EXPECT_LT(X(), 0.2f) << "x stays with the younger one";
    EXPECT_EQ(bone->place.LocalPosition().y, 10);
}

// The message window of stories does this: it moves down, changes the speaker's name and moves up again.
TEST_F(Tweens, ASequenceMovesOneValueThereAndBack) {
    // At 4 frames a second one frame lasts 0.25 seconds, as long as a whole part of the sequence,
    // so the steps fall together with the parts' borders.
    for (int rate : {4, 60}) {
        figure->place.MakeRect();
        bone->place.MakeRect().SetAnchoredPosition({0, -295});
        Sequence sequence;
        sequence.At(0, Tween::AnchoredY(bone, -320, 0.25f))
            .At(0.25f, [] { trace.push_back("name"); })
            .At(0.25f, Tween::AnchoredY(bone, -295, 0.25f))
            .OnEnd([&] { trace.push_back("end"); });
        FramesAt(rate, 1);
        EXPECT_EQ(bone->place.Rect()->AnchoredPosition().y, -295);
        if (rate == 60) {
            FramesAt(rate, 15);
            EXPECT_NEAR(bone->place.Rect()->AnchoredPosition().y, -320, 0.5);
            EXPECT_EQ(Traced(), "");
        }
        // At 60 the second part needs 15 more frames and gets 16. At 4 the whole sequence needs
        // two frames after the first and gets three.
        FramesAt(rate, rate == 60 ? 16 : 3);
        EXPECT_EQ(bone->place.Rect()->AnchoredPosition().y, -295);
        EXPECT_EQ(Traced(), "name end");
        EXPECT_TRUE(sequence.IsOver());
    }
    Sequence skipped;
    skipped.At(0, Tween::AnchoredY(bone, -320, 0.25f)).At(0.25f, [] { trace.push_back("name"); }).At(0.25f, Tween::AnchoredY(bone, -100, 1));
    // Completed before its first frame, it must still make the call in the middle and leave the
    // value of the last part.
    skipped.Complete();
    EXPECT_EQ(bone->place.Rect()->AnchoredPosition().y, -100);
    EXPECT_EQ(Traced(), "name");
}

TEST_F(Tweens, EndsWithoutCallsWithItsTargetAndSurvivesItsOwnCalls) {
    const ExpectedFailure expected("expected by the test");
    Tween orphan = Tween::LocalX(bone, 1, 1).OnEnd([] { trace.push_back("orphan"); });
    // An exception in OnWrite must not stop the tween: the scale still has to arrive at 2.
    Tween faulty = Tween::Scale(figure, {2, 2, 2}, 0.1f).OnWrite([] { throw std::runtime_error("expected by the test"); });
    Tween dropping = Tween::LocalX(figure, 1, 1).OnEnd([] { trace.push_back("dropped"); });
    // The callback refers to the variable itself, which therefore has to live until the frames
    // below have run.
    dropping.OnWrite([&] { dropping.Drop(); });
    Sequence sequence;
    sequence.At(0, Tween::LocalY(bone, 1, 0.05f)).At(0.1f, [] { trace.push_back("orphaned call"); });
    DestroyNow(bone);
    Log::SetSilent(true);
    Frames(10);
    Log::SetSilent(false);
    EXPECT_TRUE(orphan.IsOver() && dropping.IsOver() && faulty.IsOver());
    EXPECT_EQ(figure->place.LocalScale(), Vector3(2, 2, 2));
    EXPECT_EQ(Traced(), "");
}

// What the callbacks hold is freed with a sequence that doesn't reach its end.
TEST_F(Tweens, TheLastPartsGoWithTheirSequence) {
    for (const bool isDropped : {true, false}) {
        SceneObject* moved = SceneObject::Create("Moved", figure);
        // The callbacks hold copies of this pointer, and the weak one shows when the last copy is
        // gone. Both sequence variables are still in scope at that check, so a mere handle must
        // not keep the callbacks alive.
        auto held = std::make_shared<int>();
        const std::weak_ptr<int> watched = held;
        Sequence inner, outer;
        inner.At(0, Tween::LocalX(moved, 1, 1).OnEnd([held] {}));
        outer.At(0, inner).At(0, Tween::LocalY(moved, 1, 1).OnEnd([held] {}));
        held = nullptr;
        Frames(2);
        EXPECT_FALSE(watched.expired());
        if (isDropped) outer.Drop();
        else DestroyNow(moved);
        Frames(2);
        EXPECT_TRUE(watched.expired()) << (isDropped ? "dropped" : "its object is gone");
    }
}

// Code that reads or sets the camera's position doesn't notice the shake; only the drawn picture shows it.
TEST_F(Tweens, AShakeShowsOnlyWhileTheFrameIsDrawn) {
    // Static, because the callback added to the frame loop stays there after the test. The static
    // flag adds it only once, even if the test is repeated in the same process.
    static SceneObject* camera;
    static std::vector<Vector3> drawn;
    static const bool looks = [] {
        FrameLoop::Add(FrameLoop::Phase::Drawing, [] {
            if (camera) drawn.push_back(camera->place.Position());
        });
        return true;
    }();
    (void)looks;
    drawn.clear();
    camera = figure;
    figure->place.SetPosition({0.1f, 0.2f, 0.3f});
    Tween::SeedShakes(7);
    Tween shake = Tween::Shake(figure, 0.5f, 0.5f, 10);
    Tween::Shake(figure, 0.2f, 0.1f, 3);  // several shakes add up
    Vector3 placed{0.1f, 0.2f, 0.3f};
    float farthest = 0, last = 0;
    for (int i = 0; i < 31; ++i) {
        Frames(1);
        EXPECT_EQ(figure->place.Position(), placed);
        last = Maths::Distance(drawn.back(), placed);
        farthest = std::max(farthest, last);
        // Moves the object in the middle of the shake and updates the expected place with it. The
        // shake must not put the old position back afterwards.
        if (i == 15) figure->place.SetPosition(placed = {7, 8, 9});
    }
    EXPECT_GT(farthest, 0.3f);
    EXPECT_LT(farthest, 1.1f);
    Frames(1);
    EXPECT_TRUE(shake.IsOver());
    EXPECT_EQ(drawn.back(), placed);
    // Stops the callback from reading the object once the fixture has let go of it.
    camera = nullptr;
}

TEST_F(Tweens, FadesWhateverHasAnAlpha) {
    // The group and the shape sit on the same object, yet neither fade may take over the other.
    auto* group = bone->Add<Group>();
    auto* image = SceneObject::Create("image", bone)->Add<Image>();
    auto* shape = bone->Add<SpriteShape>();
    image->color = {0.5f, 0.5f, 0.5f, 0};
    for (SceneBehaviour* faded : std::initializer_list<SceneBehaviour*>{group, image, shape}) Tween::Alpha(faded, 0.25f, 0.1f);
    // A component without an alpha gives a tween that is already over, so nobody waits for it.
    EXPECT_TRUE(Tween::Alpha(figure->Get<Ears>(), 0, 1).IsOver());
    Frames(8);
    EXPECT_EQ(group->alpha, 0.25f);
    EXPECT_EQ(image->color, Color(0.5f, 0.5f, 0.5f, 0.25f));
    EXPECT_EQ(shape->color.a, 0.25f);
}

struct Waiter : SceneBehaviour {
    COMPONENT(Waiter, SceneBehaviour)
public:
    // The tween is taken by value, so the waiting routine keeps its own copy after the caller's
    // temporary is gone.
    Routine Wait(Tween tween) {
        co_await tween;
        trace.push_back("went on");
    }
};

TEST_F(Tweens, RoutinesCanWaitForIt) {
    Waiter* waiter = figure->Add<Waiter>();
    waiter->StartRoutine(waiter->Wait(Tween::LocalX(bone, 1, 0.1f)));
    // 0.1 seconds are six frames after the one that shows the start, so five frames are too few
    // and nine are enough.
    Frames(5);
    EXPECT_EQ(Traced(), "");
    Frames(4);
    EXPECT_EQ(Traced(), "went on");
}

}  // namespace

DESCRIBE(Waiter)
