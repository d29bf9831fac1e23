/*
 * Shoots rays at capsules to find the nearest one, and sets layers on a small tree of objects to
 * see how far each kind of reach goes. Colliders are found through the scene, so switching an
 * object off or destroying it changes the next pick without a frame in between.
 */
#include "engine/draw/Pick.h"

#include "engine/draw/Layers.h"
#include "tests/support/Recorder.h"

namespace {
class Picks : public World0 {};
}  // namespace

TEST_F(Picks, NearestCapsuleOfARay) {
    const auto make = [](Vector3 at) {
        auto* collider = SceneObject::Create("figure")->Add<CapsuleCollider>();
        collider->Host()->place.SetPosition(at);
        // The capsule spans y from 0.2 to 1.8, and its round ends begin at 0.5 and 1.5.
        collider->centre = {0, 1, 0};
        collider->radius = 0.3f;
        collider->height = 1.6f;
        return collider;
    };
    auto* far = make({0, 0, 10});
    auto* near = make({0, 0, 5});
    const auto hit = [](float x, float y) { return Pick({{x, y, 0}, {0, 0, 2}}).collider.Get(); };
    EXPECT_EQ(hit(0, 1), near);
    // The direction has length 2, but the distance is in scene units: 5 - 0.3 = 4.7.
    EXPECT_NEAR(Pick({{0, 1, 0}, {0, 0, 2}}).distance, 4.7f, 0.001f);
    EXPECT_EQ(hit(0.29f, 1), near);
    EXPECT_EQ(hit(0.31f, 1), nullptr);
    EXPECT_EQ(hit(0, 1.79f), near) << "the round end";
    // From the end's centre at y = 1.5 this is 0.25 aside and 0.29 up, about 0.38 away and so
    // beyond the radius.
    EXPECT_EQ(hit(0.25f, 1.79f), nullptr);
    EXPECT_EQ(hit(0, 0.19f), nullptr);
    near->Host()->SetActive(false);
    EXPECT_EQ(hit(0, 1), far);
    Destroy(far->Host());
    EXPECT_EQ(hit(0, 1), nullptr);
}

TEST_F(Picks, LayersReachAsFarAsAsked) {
    SceneObject* top = SceneObject::Create("top");
    SceneObject* child = SceneObject::Create("child", top);
    SceneObject* off = SceneObject::Create("off", top);
    SceneObject* below = SceneObject::Create("below", child);
    off->SetActive(false);
    const int ui = Layers::Find("UI"), note = Layers::Find("Note");
    // An unknown layer name changes nothing.
    Layers::Set(*top, "Unheard", Layers::Reach::WithActiveDescendants);
    EXPECT_EQ(top->Layer(), 0);
    Layers::Set(*top, "UI", Layers::Reach::WithActiveDescendants);
    EXPECT_EQ(below->Layer(), ui);
    EXPECT_EQ(off->Layer(), 0);
    // Reaches direct children, even inactive ones, but not the grandchild.
    Layers::Set(*top, "Note", Layers::Reach::WithChildren);
    EXPECT_EQ(off->Layer(), note);
    EXPECT_EQ(below->Layer(), ui);
    EXPECT_LT(Layers::FindSorting("Default"), Layers::FindSorting("Game Effect"));
    EXPECT_LT(Layers::FindSorting("Game Effect"), Layers::FindSorting("Top"));
}
