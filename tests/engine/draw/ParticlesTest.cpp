#include "engine/draw/Particles.h"

#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

class ParticleEffects : public Pictured {
protected:
    void SetUp() override {
        Pictured::SetUp();
        camera = MakeFlatCamera();
        object = SceneObject::Create("effect");
        object->place.SetPosition({0, 0, 50});
        particles = object->Add<Particles>();
        particles->form = EmitterForm::Point;
        particles->speedMin = particles->speedMax = 0;
        particles->sizeMin = particles->sizeMax = 40;
        particles->lifeMin = particles->lifeMax = 0.5f;
        particles->rate = 60;
        particles->startColor = Color(1, 0, 0);
    }
    Camera* camera;
    SceneObject* object;
    Particles* particles;
};

}  // namespace

TEST_F(ParticleEffects, EmitLiveAndPause) {
    Frames(2);
    EXPECT_TRUE(particles->IsPlaying());
    EXPECT_TRUE(IsColor(Shown(650, 370), {1, 0, 0}));
    EXPECT_FALSE(IsColor(Shown(670, 360), {1, 0, 0}));
    Frames(100);
    EXPECT_NEAR(double(particles->Count()), 30, 2);

    particles->Pause();
    const size_t count = particles->Count();
    Frames(10);
    EXPECT_EQ(particles->Count(), count);
    particles->Play();
    FrameTime::SetScale(0);
    Frames(10);
    EXPECT_EQ(particles->Count(), count) << "stands still with scaled time";
    FrameTime::SetScale(1);
    particles->emits = false;
    Frames(60);
    EXPECT_EQ(particles->Count(), 0u);
    EXPECT_TRUE(particles->IsPlaying());

    particles->emits = true;
    Frames(10);
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(particles->Count(), 0u) << "begins anew";
    EXPECT_TRUE(particles->IsPlaying());
    object->SetActive(false);
    particles->playsOnActivation = false;
    object->SetActive(true);
    EXPECT_FALSE(particles->IsPlaying());
}

TEST_F(ParticleEffects, SimulatedTimeIsWhereItGoesOn) {
    particles->lifeMin = particles->lifeMax = 100;
    particles->Simulate(2);
    EXPECT_FALSE(particles->IsPlaying());
    EXPECT_NEAR(double(particles->Count()), 120, 2);
    particles->Play();
    Frames(30);
    EXPECT_NEAR(particles->Time(), 2.5f, 0.05f);
    EXPECT_NEAR(double(particles->Count()), 150, 3);
    particles->maxCount = 10;
    particles->Simulate(2);
    EXPECT_EQ(particles->Count(), 10u);
}

TEST(ParticleColorsTest, EachStepHasItsShare) {
    ParticleColors colors;
    colors.steps = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, {1, 1, 1}};
    colors.ends = {0.25f, 0.5f, 0.75f, 1};
    EXPECT_EQ(colors.Pick(0), Color(1, 0, 0));
    EXPECT_EQ(colors.Pick(0.3f), Color(0, 1, 0));
    EXPECT_EQ(colors.Pick(0.999f), Color(1, 1, 1));
}
