/*
 * Plays short clips on a figure with one bone and compares the bone's place, the player's state
 * and the traced events after a counted number of frames. The numbers rest on 60 frames a second
 * and on the first frame after Play showing the clip's start, hence counts such as 1 + 15. Further
 * tests switch objects on or destroy them in the middle of playback, and check poses, curves and
 * paths by themselves.
 */
#include "tests/engine/motion/Figure.h"

#include "engine/core/Maths.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Path.h"
#include "engine/motion/Pose.h"

namespace {

// Adds a clip that ends, one of length 0 and one that repeats, with separate ranges of x, so that
// X() tells which one was applied. "Out" is played under the name "Gone", but its event still
// carries "Out".
struct Clips : Motion {
    ClipPlayer* player = nullptr;
    void SetUp() override {
        Motion::SetUp();
        player = figure->Add<ClipPlayer>();
        player->startsByItself = false;
        player->Add(MakeClip("In", 0.5f, false, 0, 1));
        player->Add(MakeClip("Out", 0, false, 7, 7), "Gone");
        player->Add(MakeClip("Blink", 0.5f, true, 10, 11));
        // Lets the new components have their first frame before the trace is cleared, so each test
        // begins with an empty one.
        Frames(1);
        trace.clear();
    }
};

TEST_F(Clips, PlaysToItsLastPoseAndIsOver) {
    EXPECT_TRUE(player->Play("In"));
    EXPECT_TRUE(player->IsPlaying());
    // 15 frames are 0.25 s, half of the clip, and x goes from 0 to 1.
    Frames(1 + 15);
    EXPECT_FLOAT_EQ(X(), 0.5f);
    player->Play("In");  // the clip continues instead of starting again
    Frames(1);
    EXPECT_GT(X(), 0.5f);
    // Now 31 frames have passed since the start, about 0.517 s, which is just beyond the end at
    // 0.5 s.
    Frames(15);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(X(), 1);
    // One event for two calls of Play. Traced() also empties the trace, as the next check of it
    // shows.
    EXPECT_EQ(Traced(), "In");

    player->Play("Gone");  // a clip of length 0 sets its values in the next frame and is over
    EXPECT_TRUE(player->IsPlaying());
    Frames(1);
    EXPECT_EQ(X(), 7);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(Traced(), "Out");
}

TEST_F(Clips, ADamagedLengthDoesntHoldItUp) {
    // A single frame spans more than 10^18 rounds of this clip, so stepping through them one by
    // one would hang.
    player->Add(MakeClip("Tiny", 1e-20f, true, 0, 1));
    player->Play("Tiny");
    Frames(2);
    EXPECT_TRUE(player->IsPlaying());
}

TEST_F(Clips, StopsReplacesAndJumpsToTheEnd) {
    player->Play("In");
    Frames(16);
    player->Stop();
    EXPECT_FALSE(player->IsPlaying());
    Frames(3);
    EXPECT_FLOAT_EQ(X(), 0.5f) << "the pose stays";
    player->Play("In");
    player->JumpToEnd();  // in the same step as Play
    // The next frame sets the last pose and still sends the event of the end.
    Frames(1);
    EXPECT_EQ(X(), 1);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(Traced(), "In");

    player->Play("In");
    player->Play("Blink");
    // Play without a fade switches the old clip off and gives the new one full weight at once.
    EXPECT_FALSE(player->Find("In")->isEnabled);
    EXPECT_EQ(player->Find("Blink")->weight, 1);
    // Eight frames at double speed are 0.267 s of 0.5 s, so x is 10 + 0.533.
    player->Find("Blink")->speed = 2;
    Frames(1 + 8);
    EXPECT_NEAR(X(), 10.533, 1e-3);
    Frames(60);
    EXPECT_TRUE(player->IsPlaying());
    // An unknown name is refused and leaves the current clip playing.
    EXPECT_FALSE(player->Play("Nothing"));
    EXPECT_TRUE(player->IsPlaying());
}

TEST_F(Clips, RestsWhileItsObjectIsInactive) {
    player->Play("In");
    Frames(1 + 6);
    // The clip's time stands still meanwhile: 6 + 6 active frames are 0.2 s of 0.5 s, so x is 0.4.
    figure->SetActive(false);
    Frames(60);
    EXPECT_TRUE(player->IsPlaying());
    figure->SetActive(true);
    Frames(6);
    EXPECT_NEAR(X(), 0.4, 1e-4);
}

TEST_F(Clips, CopiesKeepTheClipsAndStartByThemselves) {
    // The original has already had its first frame, so this setting doesn't start it any more,
    // while the copy begins to play right away.
    player->startsByItself = true;
    player->defaultClip = "Blink";
    SceneObject* copy = Clone(figure);
    EXPECT_TRUE(copy->Get<ClipPlayer>()->IsPlaying());
    EXPECT_FALSE(player->IsPlaying());
    Frames(1 + 6);
    EXPECT_NEAR(copy->Find("Bone")->place.LocalPosition().x, 10.2, 1e-4);
}

// Runs a test's function at the moment its object is switched on, which here happens while the
// player is still applying a clip.
class Switched : public SceneBehaviour {
    COMPONENT(Switched, SceneBehaviour)
public:
    std::function<void()> onEnabled;

protected:
    void OnEnabled() override {
        if (onEnabled) onEnabled();
    }
};

// The last key of a clip switches an object on, whose component does something to the player.
TEST_F(Clips, AnObjectThatIsSwitchedOnMayUseThePlayer) {
    bone->SetActive(false);
    auto* switched = bone->Add<Switched>();
    Asset<Clip> clip = Clip::Make("Show", 0.1f);
    // The bone switches on at 0.1 s, the same time as the event below, so the event is due in the
    // very step in which the callback changes the player.
    clip->AddTrack({.node = "Bone", .drive = Clip::Drive::Active, .shape = Clip::Shape::Stepped, .keys = {0, 0, 0.1f, 1}});
    clip->AddEvent(0.1f, "Ended", clip.Get());
    player->Add(clip);

    switched->onEnabled = [&] {
        // So many additions can make a growing container move its elements, which would break a
        // reference that the player held across the callback.
        for (int i = 0; i < 20; ++i) player->Add(MakeClip("More" + std::to_string(i), 1, false, 0, 1));
        player->Play("Blink");
    };
    player->Play("Show");
    Frames(10);
    EXPECT_TRUE(bone->IsActive());
    EXPECT_EQ(Traced(), "Show");
    EXPECT_TRUE(player->IsPlaying());
    EXPECT_TRUE(player->Find("Blink")->isEnabled);

    bone->SetActive(false);
    // This time the callback destroys the figure together with the player that is calling it. The
    // second player has to carry on undisturbed.
    switched->onEnabled = [&] { DestroyNow(figure); };
    SceneObject* other = SceneObject::Create("Other");
    other->Add<Ears>();
    auto* next = other->Add<ClipPlayer>();
    next->Add(MakeClip("Next", 0.1f, false, 0, 1));
    player->Play("Show");
    next->Play("Next");
    Frames(10);
    EXPECT_EQ(Traced(), "Next") << "events of the destroyed player reach nobody";
}

// A component whose fields a clip can change.
class Lens : public SceneBehaviour {
    COMPONENT(Lens, SceneBehaviour)
public:
    float focalLength = 35;
    int camCut = 0;
    bool isOn = false;
    double wide = 0;
};

TEST_F(Clips, DrivesWhateverATrackCanName) {
    Lens* lens = bone->Add<Lens>();
    SceneObject* child = SceneObject::Create("Child", bone);
    child->place.MakeRect();
    Asset<Clip> clip = Clip::Make("All", 1);
    using Drive = Clip::Drive;
    // Keys are one flat list in which a time is followed by its values. Here 20 at 0 s goes to 40
    // at 1 s, so 25 is expected at 0.25 s.
    clip->AddTrack({.node = "Bone", .drive = Drive::Field, .component = "Lens", .field = "focalLength", .keys = {0, 20, 1, 40}});
    clip->AddTrack(
        {.node = "Bone", .drive = Drive::Field, .component = "Lens", .field = "camCut", .shape = Clip::Shape::Stepped, .keys = {0, 1, 0.4f, 3}});
    clip->AddTrack({.node = "Bone", .drive = Drive::Field, .component = "Lens", .field = "isOn", .keys = {0, 1}});
    clip->AddTrack({.node = "Bone", .drive = Drive::Field, .component = "Lens", .field = "wide", .keys = {0, -2, 1, 0}});
    // AddTrack can't know which fields or nodes a figure has. This track and the next find no
    // target, and the others must work regardless.
    clip->AddTrack({.node = "Bone", .drive = Drive::Field, .component = "Lens", .field = "missing", .keys = {0, 1}});
    clip->AddTrack({.node = "Nowhere", .keys = {0, 1, 1, 1}});
    // The angles themselves are blended, which gives 90 degrees at 0.25 s. Blending rotations
    // would show no movement, as 0 and 360 degrees are the same rotation.
    clip->AddTrack({.node = "Bone", .drive = Drive::Angles, .keys = {0, 0, 0, 0, 1, 0, 360, 0}});
    clip->AddTrack({.node = "Bone", .drive = Drive::Scale, .shape = Clip::Shape::Smooth, .keys = {0, 1, 1, 1, 1, 3, 1, 1}});
    clip->AddTrack({.node = "Bone/Child", .drive = Drive::Size, .keys = {0, 10, 20, 1, 30, 40}});
    clip->AddTrack({.node = "Bone/Child", .drive = Drive::Active, .keys = {0, 1, 0.5f, 0}});
    // Without a drive a key needs a time and three values, as in the track for "Nowhere", so two
    // numbers are refused.
    EXPECT_FALSE(clip->AddTrack({.node = "Bone", .keys = {0, 1}}));
    player->Add(clip);
    player->Play("All");
    Frames(1 + 15);
    EXPECT_FLOAT_EQ(lens->focalLength, 25);
    EXPECT_EQ(lens->camCut, 1);
    EXPECT_TRUE(lens->isOn);
    EXPECT_NEAR(lens->wide, -1.5, 1e-4);
    EXPECT_NEAR((bone->place.LocalRotation() * Vector3(0, 0, 1)).x, 1, 1e-4) << "a quarter of a full turn";
    EXPECT_EQ(child->place.Rect()->SizeDelta(), Vector2(15, 25));
    EXPECT_TRUE(child->IsActive());
    // At 0.5 s the stepped value has passed its key at 0.4 s, the child is off, and the smooth
    // scale is halfway between 1 and 3.
    Frames(15);
    EXPECT_EQ(lens->camCut, 3);
    EXPECT_FALSE(child->IsActive());
    EXPECT_FLOAT_EQ(bone->place.LocalScale().x, 2);
}

TEST_F(Clips, APoseIsPutBackWholeOrInPart) {
    bone->place.SetLocalPosition({10, 0, 0});
    SceneObject* const nodes[] = {bone};
    // The pose is taken here, with x at 10 and no rotation.
    Pose pose(nodes);
    bone->place.SetLocalPosition({20, 0, 0});
    bone->place.SetLocalEuler({0, 90, 0});
    // Goes halfway from the current state to the kept one: x from 20 to 15, the angle from 90 to
    // 45.
    pose.Apply(0.5f);
    EXPECT_FLOAT_EQ(X(), 15);
    EXPECT_NEAR(bone->place.LocalEuler().y, 45, 1e-3);
    pose.Apply();
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(bone->place.LocalRotation(), Quaternion());
    DestroyNow(bone);
    // The pose still lists the destroyed bone and has to skip it.
    pose.Apply();
}

TEST(Curves, GoThroughTheirKeysAndStayAtTheirEnds) {
    Curve curve;
    EXPECT_EQ(curve.At(1), 0);
    // A key holds time, value, the slopes before and after it, and the shape of the stretch that
    // follows. From 2 to 3 both values are 5, but the slope of 4 lifts the middle by 4 / 8 to 5.5.
    curve.keys = {{0, 1, 0, 0, CurveShape::Linear}, {1, 3, 0, 0, CurveShape::Stepped}, {2, 5, 0, 4}, {3, 5, 0, 0}};
    const std::pair<float, float> cases[] = {{-1, 1}, {0.5f, 2}, {1, 3}, {1.9f, 3}, {2, 5}, {2.5f, 5.5f}, {9, 5}};
    for (auto [time, value] : cases) EXPECT_FLOAT_EQ(curve.At(time), value) << time;
}

TEST(Paths, EqualSharesAreEqualDistances) {
    // The straight distances are 4 + 6 + 5 = 15, so a curve through all points can't be shorter.
    const Vector3 points[] = {{0, 0, 0}, {4, 0, 0}, {10, 0, 0}, {10, 0, 5}};
    const Path path(points);
    EXPECT_GE(path.Length(), 15);
    EXPECT_LT(path.Length(), 17);
    // Shares outside 0 to 1 stay at the ends of the path.
    EXPECT_EQ(path.At(-1), points[0]);
    EXPECT_LT(Maths::Distance(path.At(2), points[3]), 1e-4f);
    Vector3 before = path.At(0);
    for (int i = 1; i <= 50; ++i) {
        const Vector3 now = path.At(i / 50.0f);
        // Equal shares must give nearly equal steps of about 0.3, although the points lie unevenly
        // apart.
        EXPECT_NEAR(Maths::Distance(before, now), path.Length() / 50, 0.03) << i;
        before = now;
    }
    // Paths without any length, from one point, equal points or none, must not divide by that
    // length.
    const Vector3 one[] = {{3, 4, 5}};
    EXPECT_EQ(Path(one).At(0.5f), one[0]);
    const Vector3 same[] = {{3, 4, 5}, {3, 4, 5}};
    EXPECT_EQ(Path(same).At(0.5f), one[0]);
    EXPECT_EQ(Path().At(0.5f), Vector3());
}

}  // namespace

DESCRIBE(Switched)
DESCRIBE(Lens, FIELDS(focalLength, camCut, isOn, wide))
