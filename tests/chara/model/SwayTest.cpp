/*
 * Checks the sway physics on two levels. The SwayRules tests call the methods of a single bone and
 * its colliders directly, without running a frame, so that each result can be worked out by hand.
 * The Swaying tests build a SwayFigure and let the frame loop drive its managers, checking the
 * step length, penetration, coming to rest, allocations and wind.
 */
#include "chara/model/SwayWind.h"
#include "tests/chara/model/SwayFigure.h"
#include "tests/support/Allocations.h"
#include "tests/support/Recorder.h"

using namespace Ovra::BoneLib;

namespace {

::testing::AssertionResult IsNear(Vector3 value, Vector3 wanted, float tolerance = 1e-5f) {
    // The tolerance applies to the distance between the points, not to each coordinate. A NaN
    // fails the comparison and so fails the test.
    if (Maths::Distance(value, wanted) <= tolerance) return ::testing::AssertionSuccess();
    return ::testing::AssertionFailure() << "(" << value.x << ", " << value.y << ", " << value.z << ")";
}

// A bone of length 1 along x.
class SwayRules : public World0 {
protected:
    void SetUp() override {
        World0::SetUp();
        node_ = SceneObject::Create("bone");
        tip_ = SceneObject::Create("tip", node_);
        tip_->place.SetLocalPosition({1, 0, 0});
        bone_ = node_->Add<SwayBone>();
        // With all forces at zero, each test switches on just those that it wants to see.
        bone_->stiffnessForce = bone_->dragForce = bone_->followForce = 0;
        bone_->gravity = {};
        bone_->n_radius = 0.05f;
        // Called after the tip has been placed. A test that moves the tip by hand afterwards has
        // to call InitSub again.
        bone_->InitSub();
    }
    // The collider gets an object of its own without a parent, so the given place is in world
    // space and doesn't move with the bone.
    SwayCollider* AddCollider(SwayCollider::types type, float radius, Vector3 at = {}) {
        auto* collider = SceneObject::Create("body")->Add<SwayCollider>();
        collider->type = type;
        collider->n_radius = radius;
        collider->Place().SetLocalPosition(at);
        collider->SetScale();
        bone_->colliders.push_back({collider, "body", 0});
        // Needed after each change of the list, before the bone is tested against it.
        bone_->RefreshCollidersEnable();
        return collider;
    }

    SceneObject *node_, *tip_;
    SwayBone* bone_;
};

class Swaying : public World0 {};

}  // namespace

TEST_F(SwayRules, ATipKeepsItsSpeedWhileForcesGrowWithTheStep) {
    // The tip is at y = 0 now and was at -0.1, so without drag it travels another 0.1.
    bone_->prevTipPos = {1, -0.1f, 0};
    EXPECT_TRUE(IsNear(bone_->SwayMove(0.016f), {1, 0.1f, 0}));
    // SwayMove returns the new place without storing it in curTipPos, so this second move starts
    // from y = 0 again.
    bone_->prevTipPos = {1, -0.1f, 0};
    bone_->dragForce = 0.4f;
    bone_->gravity = {0, -0.01f, 0};
    // Drag takes 0.4 of the 0.1 and leaves 0.06. Gravity is meant for a step of 0.016 and grows
    // with the square of the step: (0.025 / 0.016)^2 = 2.44140625.
    EXPECT_TRUE(IsNear(bone_->SwayMove(0.025f), {1, 0.06f - 0.01f * 2.44140625f, 0}));

    // If the bone itself moves, its tip follows partly, without gaining speed.
    bone_->ResetTipPos();
    bone_->gravity = {};
    bone_->followForce = 0.4f;
    node_->place.SetLocalPosition({0, 0, 0.5f});
    // 0.4 of the bone's 0.5 is 0.2. The previous place is shifted by the same amount, so the
    // difference between the two, which is the speed, stays zero.
    EXPECT_TRUE(IsNear(bone_->SwayMove(0.016f), {1, 0, 0.2f}));
    EXPECT_TRUE(IsNear(bone_->prevTipPos, {1, 0, 0.2f}));
}

TEST_F(SwayRules, ABoneFollowsItsTipWithinItsLimits) {
    // The wanted place is five lengths away. Only its direction counts, since the tip must stay at
    // distance 1 from the bone.
    bone_->curTipPos = {0, 0, 5};
    bone_->FinishRotate();
    EXPECT_TRUE(IsNear(bone_->curTipPos, {0, 0, 1}));
    EXPECT_TRUE(IsNear(tip_->place.Position(), {0, 0, 1}));

    bone_->limitAngle = true;
    bone_->minYAngle = -20, bone_->maxYAngle = 20, bone_->minZAngle = -10, bone_->maxZAngle = 30;
    tip_->place.SetLocalPosition({-1, 0, 0});  // angle limits are measured from the -x axis
    // The rest pose has changed with the tip, so the bone's rotation and its stored values are set
    // up afresh.
    bone_->ResetRot();
    bone_->InitSub();
    bone_->curTipPos = Maths::Euler(0, 15, 0) * Vector3(-1, 0, 0);
    bone_->FinishRotate();
    EXPECT_TRUE(IsNear(tip_->place.Position(), Maths::Euler(0, 15, 0) * Vector3(-1, 0, 0))) << "inside, it points exactly there";
    // 80 degrees about z lies beyond the maximum of 30, so the bone stops at 30.
    bone_->curTipPos = Maths::Euler(0, 0, 80) * Vector3(-1, 0, 0);
    // A previous place far from the limit shows that FinishRotate overwrites it. Otherwise the tip
    // would keep a speed and press against the limit.
    bone_->prevTipPos = {};
    bone_->FinishRotate();
    const Vector3 held = Maths::Euler(0, 0, 30) * Vector3(-1, 0, 0);
    EXPECT_TRUE(IsNear(tip_->place.Position(), held));
    EXPECT_TRUE(IsNear(bone_->curTipPos, held) && IsNear(bone_->prevTipPos, held)) << "at rest against the limit";
}

TEST_F(SwayRules, CollidersPushTheTipOut) {
    SwayCollider* sphere = AddCollider(SwayCollider::types::Sphere, 0.2f, {1, 0, 0});
    // The radii add up: 0.2 of the sphere and 0.05 of the bone make 0.25, exactly the distance of
    // this tip.
    bone_->curTipPos = {1, 0.25f, 0};
    EXPECT_TRUE(sphere->Check(*bone_)) << "touching counts";
    EXPECT_TRUE(IsNear(sphere->newpos, {1, 0.25f, 0}));
    bone_->curTipPos = {1, 0.26f, 0};
    EXPECT_FALSE(sphere->Check(*bone_));

    SwayCollider* plane = AddCollider(SwayCollider::types::Plane, 0);
    plane->planeAxis = SwayCollider::typeaxis2::minusY;
    // The tip is 0.02 above the plane but needs 0.05, its own radius. Only y changes when it is
    // pushed out.
    bone_->curTipPos = {0.3f, 0.02f, 0.4f};
    EXPECT_TRUE(plane->Check(*bone_));
    EXPECT_TRUE(IsNear(plane->newpos, {0.3f, 0.05f, 0.4f}));
    plane->planeRotOn = true;
    // Half a turn about z swaps the sides, so the same tip is now pushed down to -0.05.
    plane->planeRotQ = Maths::Euler(0, 0, 180);
    EXPECT_TRUE(plane->Check(*bone_)) << "its other side is solid now";
    EXPECT_TRUE(IsNear(plane->newpos, {0.3f, -0.05f, 0.4f}));

    SwayCollider* bridge = AddCollider(SwayCollider::types::Bridge, 0.1f, {0, 1, 0});
    bridge->bridgetgt = SceneObject::Create("far");
    bridge->bridgetgt->place.SetLocalPosition({2, 1, 0});
    // The bridge runs from (0, 1, 0) to (2, 1, 0). This tip is 0.1 above that line and is lifted
    // to the sum of the radii, 0.1 + 0.05 = 0.15.
    bone_->curTipPos = {1.5f, 1.1f, 0};
    EXPECT_TRUE(bridge->Check(*bone_));
    EXPECT_TRUE(IsNear(bridge->newpos, {1.5f, 1.15f, 0}));
}

TEST_F(SwayRules, ALegHoldsASkirtOnItsSide) {
    SwayCollider* leg = AddCollider(SwayCollider::types::Capsule, 0.1f);
    // The capsule lies along x, from -1 to 1, so a tip at x = 0.5 meets its side and not a rounded
    // end.
    leg->distance = 2;
    bone_->isSkirt = true;
    bone_->SwayMove(0.016f);  // stores the panel's directions: x along the leg, y outward
    // Just below the middle line, so the shortest way out would lead down to y = -0.15. A skirt
    // panel must not slip through the leg to that side.
    bone_->curTipPos = {0.5f, -0.02f, 0};
    EXPECT_TRUE(leg->Check(*bone_));
    EXPECT_TRUE(IsNear(leg->newpos, {0.5f, 0.15f, 0})) << "out on the panel's side, though the other one is nearer";
    bone_->isSkirt = false;
    EXPECT_TRUE(leg->Check(*bone_));
    EXPECT_TRUE(IsNear(leg->newpos, {0.5f, -0.15f, 0}));
}

TEST_F(SwayRules, TheDeepestHitWinsAndTakesItsShareOfTheSpeed) {
    // Its reach is 0.1 + 0.05 = 0.15 and the tip is 0.05 from its centre, which makes a depth of
    // 0.1. The way out leads to y = -0.05 + 0.15 = 0.1.
    AddCollider(SwayCollider::types::Sphere, 0.1f, {1, -0.05f, 0});
    AddCollider(SwayCollider::types::Sphere, 0.1f, {1, 0, -0.12f})->on = true;
    bone_->HitMuteForce = true;
    bone_->HitMuteRate = 0.5f;
    bone_->prevTipPos = {1, 0.1f, 0};
    EXPECT_TRUE(IsNear(bone_->SwayHit({1, 0, 0}), {1, 0.1f, 0})) << "0.1 out of the first, 0.03 out of the second";
    // Putting the tip back to y = 0 makes the speed easy to follow: it came from 0.1, and a rate
    // of 0.5 leaves half of that, so the previous place moves to 0.05.
    bone_->curTipPos = {1, 0, 0};
    bone_->FinishRotate();
    EXPECT_TRUE(IsNear(bone_->prevTipPos, {1, 0.05f, 0}));
}

TEST_F(Swaying, AManagerStepsWhatHangsBelowIt) {
    SwayFigure figure;
    ASSERT_EQ(figure.managers.size(), 2u);
    // Two strands of four bones. The nodes at the ends are tips and not bones.
    EXPECT_EQ(figure.managers[0]->swayBones.size(), 8u) << "of the head";
    EXPECT_EQ(figure.managers[1]->swayBones.size(), 2u * SwayFigure::Panels);
    // The text of the figure gives its bones no stiffness, so they take it from their manager.
    EXPECT_EQ(figure.managers[1]->swayBones[0]->stiffnessForce, 0.004f) << "the manager's";
    SwayBone* first = figure.managers[1]->swayBones[0];
    // The text names the neighbour in one direction only; the way back is filled in during the
    // set-up.
    EXPECT_EQ(first->sideLink->sideLink2, first);

    SwayManager* manager = figure.managers[0];
    Frames(2);
    // After a long frame of 0.1 s the step is 0.025 s, a quarter of it. The short frame below must
    // keep to the upper limit as well.
    TestClock::Advance(Clock::Second / 10);
    FrameLoop::Frame();
    EXPECT_NEAR(manager->m_delta_time, 0.025f, 1e-4f);
    TestClock::Advance(Clock::Second / 200);
    FrameLoop::Frame();
    EXPECT_LE(manager->m_delta_time, SwayManager::MAX_DELTA);

    const Quaternion before = first->Place().LocalRotation();
    for (SwayManager* each : figure.managers) each->on = false;
    // The move would swing the skirt if the managers were still on. The rotations are compared
    // exactly, without any tolerance.
    figure.root->place.SetLocalPosition({0.3f, 0, 0});
    Frames(3);
    EXPECT_EQ(first->Place().LocalRotation(), before);
}

// Hair and skirt at different frame rates, through a dance with a raised leg, a stop and a jump to another place.
TEST_F(Swaying, StaysOutOfTheBodyAndComesToRest) {
    for (const int rate : {20, 30, 60}) {
        SwayFigure figure("figure" + std::to_string(rate));
        // Runs frames at the given rate, with the pose set before each one, and returns the
        // greatest depth seen. It also checks that no bone is stretched, with 0.1 % allowed for
        // rounding.
        const auto run = [&](float seconds, auto&& pose) {
            float deepest = 0;
            for (int i = 0; i < int(seconds * rate); ++i) {
                pose(float(i) / rate);
                FrameLoop::Frame();
                Clock::WaitForFrame(rate);
                deepest = std::max(deepest, figure.DeepestHit());
                for (const SwayBone* bone : figure.bones) {
                    const Vector3 tip = bone->curTipPos;
                    EXPECT_LT(Maths::Distance(tip, bone->Place().Position()), bone->swayLength * 1.001f);
                }
            }
            return deepest;
        };
        const auto still = [](float) {};
        // The speed of the quickest tip from one frame to the next, in metres per second.
        const auto speed = [&] {
            std::vector<Vector3> before;
            for (const SwayBone* bone : figure.bones) before.push_back(bone->tipTrs->place.Position());
            // int() cuts off the fraction in run, so 1.01 frames make sure of exactly one where 1
            // / rate might round down to none.
            run(1.01f / float(rate), still);
            float most = 0;
            for (size_t i = 0; i < before.size(); ++i) most = std::max(most, Maths::Distance(figure.bones[i]->tipTrs->place.Position(), before[i]));
            return most * float(rate);
        };
        const auto dance = [&](float t) {
            // 1.2 beats a second. The body sways and turns at half that pace, while it bobs twice
            // in each beat because of the absolute value.
            const float beat = t * 2 * Maths::Pi * 1.2f;
            figure.root->place.SetLocalPosition({0.25f * std::sin(beat / 2), 0.05f * std::abs(std::sin(beat)), 0});
            figure.root->place.SetLocalEuler({0, 60 * std::sin(beat / 2), 0});
            figure.head->place.SetLocalEuler({15 * std::sin(beat), 0, 10 * std::cos(beat)});
            // The leg swings between 0 and -70 degrees. The second factor is its rest rotation
            // from SwayFigure, without which its x axis would no longer point down.
            figure.legs[0]->place.SetLocalRotation(Maths::Euler(-35 - 35 * std::sin(beat), 0, 0) * Maths::AngleAxis(-90, {0, 0, 1}));
        };
        EXPECT_LT(run(2, still), 0.005f) << rate;
        EXPECT_LT(speed(), 0.01f) << "hangs still at " << rate;
        std::vector<Vector3> resting;
        for (const SwayBone* bone : figure.bones) resting.push_back(bone->curTipPos);
        EXPECT_LT(run(4, dance), 0.065f) << rate;
        // This isn't the pose from the start: at t = 0 the head is tilted by 10 degrees and the
        // left leg raised by 35.
        dance(0);
        run(3, still);
        EXPECT_LT(speed(), 0.06f) << rate;

        // A jump of the whole figure gives the tips no speed.
        figure.root->place.SetLocalPosition({3, 0, 5});
        figure.root->place.SetLocalEuler({0, 170, 0});
        run(0.1f, still);
        EXPECT_LT(speed(), 0.3f) << rate;
        // Each round makes a figure of its own, so the old one must be gone before the next
        // begins.
        figure.root->SetActive(false);
        Frames(1);
        DestroyNow(figure.root);
    }
}

TEST_F(Swaying, AllocatesNothing) {
    SwayFigure figure;
    const auto frames = [&](int count) {
        for (int i = 0; i < count; ++i) {
            figure.root->place.SetLocalPosition({0.1f * float(i % 5), 0, 0});
            Frames(1);
        }
    };
    // The first frames may still allocate, for instance to grow lists. After that the number must
    // stay the same although the figure moves.
    frames(5);
    const size_t before = AllocationCount();
    frames(10);
    EXPECT_EQ(AllocationCount(), before);
}

TEST_F(Swaying, WindsAddUp) {
    SwayFigure figure;
    auto* wind = SceneObject::Create("wind")->Add<SwayWind>();
    wind->power = 2;
    wind->direction = {1, 0, 0};
    wind->waveFreq = 1;
    wind->waveAmp = 0.5f;
    Frames(1);
    // Both start outside the expected range, so the first sample replaces them.
    float least = 9, most = 0;
    for (int i = 0; i < 60; ++i) Frames(1), least = std::min(least, wind->Strength()), most = std::max(most, wind->Strength());
    // The wave changes the power of 2 by half of it either way, which gives 1 to 3.
    EXPECT_NEAR(least, 1, 0.01f);
    EXPECT_NEAR(most, 3, 0.01f);
    wind->waveAmp = 0;
    wind->decay = 1;
    Frames(1);
    SwayManager* manager = figure.managers[0];
    // There are four places for winds, 0 to 3. The same wind may take two of them and then counts
    // twice.
    EXPECT_TRUE(manager->SetWind(wind, 0) && manager->SetWind(wind, 3) && !manager->SetWind(wind, 4));
    // At distance 1 a decay of 1 halves the strength of 2, and two winds of 1 add up to 2 again.
    EXPECT_TRUE(IsNear(manager->GetWind({0, 1, 0}), {2, 0, 0})) << "half as strong, twice";
    wind->type = SwayWind::Type::Point;
    EXPECT_TRUE(IsNear(manager->GetWind({0, 1, 0}), {0, 2, 0}));
    // At the wind's own place a point wind has no direction. The result must be zero there, not
    // NaN.
    EXPECT_TRUE(IsNear(manager->GetWind({}), {}));
}
