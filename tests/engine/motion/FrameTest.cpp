// Animation in complete frames: what the picture shows, and that nothing is allocated.
#include "engine/motion/SpriteMotion.h"
#include "tests/engine/motion/Figure.h"
#include "tests/support/Allocations.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

// Sets another pose in its late step, which comes after the animation.
class Skipper : public SceneBehaviour {
    COMPONENT(Skipper, SceneBehaviour)
public:
    bool skips = false;
    void OnLateStep() override {
        // The exchange clears the flag as it reads it, so one request gives one jump.
        if (!std::exchange(skips, false)) return;
        const auto player = Host()->Get<StateController>();
        player->Play("far");
        // Play alone doesn't change the pose. Evaluate puts it on the nodes at once, so the
        // position read next is the new one.
        player->Evaluate();
        seen = Host()->Find("Bone")->place.Position();
    }
    Vector3 seen;
};

struct MotionPictures : Pictured {};

TEST_F(MotionPictures, APoseEvaluatedInALateStepIsInTheSamePicture) {
    SceneObject* figure = SceneObject::Create("Figure");
    MeshShape* square = MakeSquare({}, {100, 100}, Colored("Engine/Unlit", {1, 0, 0}));
    square->Host()->SetName("Bone");
    square->Host()->SetParent(figure);
    MakeFlatCamera()->background = {0, 0, 0, 1};
    Asset<Clip> near = Clip::Make("near", 1), far = Clip::Make("far", 1);
    // A key is a time and three numbers. With a single key, the clip holds the square at x 0
    // throughout, and the other clip holds it at x 300.
    near->AddTrack({.node = "Bone", .keys = {0, 0, 0, 50}});
    far->AddTrack({.node = "Bone", .keys = {0, 300, 0, 50}});
    auto* player = figure->Add<StateController>();
    player->SetController(Controller::Make("graph", {.layer = "Base", .states = {{"near", near}, {"far", far}}}));
    auto* skipper = figure->Add<Skipper>();
    Frames(2);
    EXPECT_TRUE(IsColor(Shown(640, 360), {1, 0, 0}));
    skipper->skips = true;
    // With the player off, only the Evaluate in the late step can still bring the square to x 300,
    // which is 640 + 300 = 940 on the screen.
    player->SetEnabled(false);
    Frames(1);
    EXPECT_EQ(skipper->seen, Vector3(300, 0, 50));
    EXPECT_TRUE(IsColor(Shown(940, 360), {1, 0, 0}));
    EXPECT_TRUE(IsColor(Shown(640, 360), {0, 0, 0}));
}

struct MotionFrames : Motion {};

TEST_F(MotionFrames, SteadyOnesAllocateNothing) {
    std::vector<Tween> tweens;
    float value = 0;
    for (int i = 0; i < 5; ++i) {
        SceneObject* copy = Clone(figure);
        auto* player = copy->Add<StateController>();
        player->SetController(
            Controller::Make("graph", {.layer = "Base", .states = {{"a", MakeClip("a", 0.3f, true, 0, 1)}, {"b", MakeClip("b", 0.4f, true, 0, 1)}}}));
        copy->Get<Ears>()->onEnd = nullptr;
        Frames(1);
        // Copies 1 and 3 blend for 10 s while the others stay in one state, so both ways of
        // playing are measured.
        if (i % 2) player->Blend("b", 10);
        copy->Add<ClipPlayer>()->Add(MakeClip("c", 0.5f, true, 0, 1));
        copy->Get<ClipPlayer>()->Play();
        tweens.push_back(Tween::LocalRotation(copy, {0, 720, 0}, 10, EaseType::InOutBack, Turn::Full));
        tweens.push_back(Tween::Number(copy, [&] { return value; }, [&](float v) { value = v; }, 1, 10));
        tweens.push_back(Tween::Shake(copy, 10, 1, 50));
        Sequence sequence;
        sequence.At(0, Tween::Scale(copy, {2, 2, 2}, 5)).At(1, Tween::LocalX(copy, 2, 6));
    }
    // Each clip's end adds to the trace. Without room made beforehand, the growing vector would
    // count as an allocation.
    trace.reserve(1000);
    // These frames let everything start up. At 60 frames a second, all 220 last about 3.7 s, so
    // the 10 s blends and tweens run during the whole count.
    Frames(100);
    const size_t before = AllocationCount();
    Frames(120);
    EXPECT_EQ(AllocationCount() - before, 0u);
    EXPECT_FALSE(tweens[0].IsOver());
}

}  // namespace

DESCRIBE(Skipper)
