/*
 * Runs a particle effect through frames and through simulated time, and compares the number of
 * living particles with rate times lifetime. The fixture makes particles that stay on one spot
 * with fixed size and life, so that counts and pixels can be foreseen. A last test picks colours
 * from steps with given shares.
 */
#include "engine/draw/Particles.h"

#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

class ParticleEffects : public Pictured {
protected:
    void SetUp() override {
        Pictured::SetUp();
        camera_ = MakeFlatCamera();
        object_ = SceneObject::Create("effect");
        object_->place.SetPosition({0, 0, 50});
        particles_ = object_->Add<Particles>();
        particles_->form = EmitterForm::Point;
        particles_->speedMin = particles_->speedMax = 0;
        // One unit is one pixel here, so the particles reach 20 pixels from the middle of the
        // screen at (640, 360): x = 650 is inside and 670 is outside.
        particles_->sizeMin = particles_->sizeMax = 40;
        particles_->lifeMin = particles_->lifeMax = 0.5f;
        particles_->rate = 60;
        particles_->startColor = Color(1, 0, 0);
    }
    Camera* camera_;
    SceneObject* object_;
    Particles* particles_;
};

}  // namespace

TEST_F(ParticleEffects, EmitLiveAndPause) {
    Frames(2);
    EXPECT_TRUE(particles_->IsPlaying());
    EXPECT_TRUE(IsColor(Shown(650, 370), {1, 0, 0}));
    EXPECT_FALSE(IsColor(Shown(670, 360), {1, 0, 0}));
    Frames(100);
    // 60 particles a second that live for half a second leave 30 alive. The tolerance allows for
    // births and deaths at the edge of a frame.
    EXPECT_NEAR(double(particles_->Count()), 30, 2);

    particles_->Pause();
    const size_t count = particles_->Count();
    Frames(10);
    EXPECT_EQ(particles_->Count(), count);
    particles_->Play();
    FrameTime::SetScale(0);
    Frames(10);
    EXPECT_EQ(particles_->Count(), count) << "stands still with scaled time";
    FrameTime::SetScale(1);
    particles_->emits = false;
    // One second is twice the lifetime, so all are gone, yet the effect goes on playing.
    Frames(60);
    EXPECT_EQ(particles_->Count(), 0u);
    EXPECT_TRUE(particles_->IsPlaying());

    particles_->emits = true;
    Frames(10);
    object_->SetActive(false);
    object_->SetActive(true);
    EXPECT_EQ(particles_->Count(), 0u) << "begins anew";
    EXPECT_TRUE(particles_->IsPlaying());
    object_->SetActive(false);
    particles_->playsOnActivation = false;
    object_->SetActive(true);
    EXPECT_FALSE(particles_->IsPlaying());
}

TEST_F(ParticleEffects, SimulatedTimeIsWhereItGoesOn) {
    // Longer than the whole test, so no particle dies and the count is simply time * 60: 120 after
    // 2 seconds and 150 after 30 more frames.
    particles_->lifeMin = particles_->lifeMax = 100;
    particles_->Simulate(2);
    EXPECT_FALSE(particles_->IsPlaying());
    EXPECT_NEAR(double(particles_->Count()), 120, 2);
    particles_->Play();
    Frames(30);
    EXPECT_NEAR(particles_->Time(), 2.5f, 0.05f);
    EXPECT_NEAR(double(particles_->Count()), 150, 3);
    particles_->maxCount = 10;
    particles_->Simulate(2);
    EXPECT_EQ(particles_->Count(), 10u);
    particles_->Simulate(1e9f);  // ends in spite of such a time
}

TEST(ParticleColorsTest, EachStepHasItsShare) {
    ParticleColors colors;
    colors.steps = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, {1, 1, 1}};
    // The ends are running totals, not widths: 0.3 lies above 0.25 and below 0.5, so it picks the
    // second colour.
    colors.ends = {0.25f, 0.5f, 0.75f, 1};
    EXPECT_EQ(colors.Pick(0), Color(1, 0, 0));
    EXPECT_EQ(colors.Pick(0.3f), Color(0, 1, 0));
    EXPECT_EQ(colors.Pick(0.999f), Color(1, 1, 1));
}
