// Lamps, effects and scenery follow the direction's orders.
#include "live/stage/StageMgr.h"

#include "chara/model/GlobalColorCtrl.h"
#include "engine/core/Maths.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/Particles.h"
#include "engine/motion/StateController.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/EventScenarioData.h"
#include "live/stage/LEDScreen.h"
#include "live/stage/SpotCtrl.h"
#include "tests/support/Recorder.h"

using namespace Ovra::Live;
using enum StageTarget;

// Start and end are 2 and 4, so time 3 is halfway: RGBA scales alpha too, to 0.2, while RGB
// reports alpha 1. Past the end the target colour holds. With equal start and end there is no span
// to divide by, and the target is returned even at time 1, before the start.
TEST(StageColors, GoFromOneToTheOther) {
    const Color from(0, 0, 0, 0), to(1, 0.5f, 0, 0.4f);
    const InterpolateColor fade(2, 4, LT_SPOT_01, from, to, false), atOnce(2, 2, LT_SPOT_01, from, to, false);
    EXPECT_EQ(fade.GetColorRGBA(3), to * 0.5f);
    EXPECT_EQ(fade.GetColorRGB(3), Color(0.5f, 0.25f, 0, 1));
    EXPECT_EQ(fade.GetColorRGBA(9), to);
    EXPECT_EQ(atOnce.GetColorRGB(1), to) << "with its own alpha";
}

namespace {

constexpr float Now = -1;  // seconds; a live begins at this time, before its song
constexpr Color Red(1, 0, 0), Blue(0, 0, 1), Black(0, 0, 0);

// The controller starts in the state one and goes to other when the trigger fires. There is no
// move back, so a test can see each change only once.
Asset<Controller> Moves(const char* one, const char* other, const char* trigger) {
    Controller::Graph graph{.layer = "Base Layer"};
    for (const char* name : {one, other}) graph.states.push_back({.name = name, .clip = Clip::Make(name, 4, true)});
    graph.moves.push_back({0, 1, Controller::Move::When::Trigger, trigger, 0});
    graph.triggers = {trigger};
    return Controller::Make("moves", graph);
}

// Builds a small stage whose groups are found by name, so everything below control has to exist
// before Init is called.
struct Stages : World0 {
    void SetUp() override {
        World0::SetUp();
        MainLoop::player = &player;
        colors = SceneObject::Create("colors")->Add<GlobalColorCtrl>();
        control = SceneObject::Create("Ts_Controll");
        lamp = Material::Make("Custom/Bg_Add_Spot", "lamp");
        lamp->SetQueue(3000);
        for (const char* group : {"lt_spot_01", "lt_search", "ltmap_floor", "stage_obj"}) SceneObject::Create(group, control);
        // Lamps of all groups begin with the same material; only the copies that each group gets
        // let them differ in colour.
        one = AddLamp("lt_spot_01", "lt_glow_beam1");
        two = AddLamp("lt_spot_01", "lt_glow_beam2");
        AddLamp("lt_search", "lt_glow_center");
        AddLamp("ltmap_floor", "ltmap_floor");
        search = AddMover("lt_search", Moves("lt_search_stop", "lt_search_x", "to_x"));
        floor = AddMover("ltmap_floor", Moves("ltmap_floor_stop", "ltmap_floor_rot", "rot"));
        piece = AddMover("stage_obj", Moves("fever", "normal", "normal"));
        paper = SceneObject::Create("paper", SceneObject::Create("eff_pfall_01", control))->Add<Particles>();
        jet = SceneObject::Create("jet", SceneObject::Create("eff_burst", control))->Add<Particles>();
        stage = SceneObject::Create("stage")->Add<StageMgr>();
        stage->Init();
        Frames(1);
    }
    void TearDown() override {
        // The player is a member of this fixture, so the global pointer must not outlive it.
        MainLoop::player = nullptr;
        World0::TearDown();
    }
    MeshShape* AddLamp(const char* group, const char* name) {
        auto* shape = SceneObject::Create(name, control->Find(group))->Add<MeshShape>();
        shape->SetMaterial(lamp);
        return shape;
    }
    StateController* AddMover(const char* group, Asset<Controller> controller) {
        auto* mover = SceneObject::Create("mover", control->Find(group))->Add<StateController>();
        mover->SetController(std::move(controller));
        return mover;
    }
    // An order that began `ago` seconds before now and lasts two seconds. Without a tempo, a chart has one beat a second.
    EventScenarioData Order(StageTarget target, float ago = 1) {
        EventScenarioData order;
        order.target = target;
        // By default the order runs from -2 to 0, which puts Now exactly in its middle. The
        // duration of 960 is two beats of 480.
        order.absTime = Now - ago;
        order.duration = 960;
        order.col = Red;
        return order;
    }
    void Give(const EventScenarioData& order, bool onSeek = false) { stage->StageTargetControl(order, onSeek); }
    // Reads the target's first entry, so the target must have lamps on this stage.
    Color ColorOf(StageTarget target) const { return stage->LampsOf(target)->front().mat->MainColor(); }
    bool IsIn(const StateController* mover, const char* state) const { return mover->Current().Is(state); }

    SequencePlayer player;
    GlobalColorCtrl* colors;
    SceneObject* control;
    Asset<Material> lamp;
    MeshShape *one, *two;
    StateController *search, *floor, *piece;
    Particles *paper, *jet;
    StageMgr* stage;
};

}  // namespace

TEST_F(Stages, LampsOfAGroupShareACopyOfTheirMaterial) {
    ASSERT_EQ(stage->LampsOf(LT_SPOT_01)->size(), 1u);
    EXPECT_EQ(one->FirstMaterial(), two->FirstMaterial());
    EXPECT_NE(one->FirstMaterial(), lamp.Get());
    EXPECT_EQ(one->FirstMaterial()->Queue(), 3001) << "beams come after their lamps";
    StageMgr::SetMaterials(*stage->LampsOf(LT_SPOT_01), Black);
    EXPECT_FALSE(one->IsEnabled());
    EXPECT_TRUE(two->IsEnabled()) << "only the first one is switched";
    EXPECT_NE(ColorOf(LT_SEARCH), Red);
}

TEST_F(Stages, ColorsFadeByTheSongsClock) {
    // A fade starts from the colour that the lamps have when the order comes, so half of this blue
    // and half of the order's red make (0.5, 0, 0.5).
    StageMgr::SetMaterials(*stage->LampsOf(LT_SPOT_01), Blue);
    Give(Order(LT_SPOT_01));
    stage->UpdateColor();
    EXPECT_EQ(ColorOf(LT_SPOT_01), Color(0.5f, 0, 0.5f));

    Give(Order(LT_SPOT_01, 5));  // ended long ago: applied once, but the order that still runs wins
    stage->UpdateColor();
    EXPECT_EQ(ColorOf(LT_SPOT_01), Color(0.5f, 0, 0.5f));
    // The ended order is dropped after its one application, which leaves the running fade.
    EXPECT_EQ(stage->Fades().size(), 1u);
    stage->ClearInterPolateColor();

    EventScenarioData off = Order(LT_SPOT_01, 5);
    // With on at 0 the order's red doesn't count: the lamps go to black, and black also disables
    // the shape.
    off.on = 0;
    Give(off);
    stage->UpdateColor();
    EXPECT_EQ(ColorOf(LT_SPOT_01), Black);
    EXPECT_FALSE(one->IsEnabled());

    // For the scene's colour, off means the neutral grey. Black as a factor would darken the
    // registered materials completely.
    off.target = GLOBAL_COLOR;
    colors->SetLumethColor(Red);
    Give(off);
    stage->UpdateColor();
    EXPECT_EQ(colors->GetLumethColor(), GlobalColorCtrl::Grey) << "a scene without colour is as it is";
    Give(Order(LT_SPOT_03));   // this stage has no such lamps
    Give(Order(IDOL_LIGHT2));  // there are no idols
    EXPECT_TRUE(stage->Fades().empty());
}

TEST_F(Stages, PartsMoveByTriggersAndTempo) {
    EventScenarioData order = Order(LT_SEARCH);
    Give(order);
    // A trigger is taken up while frames run, so states are read two frames after an order.
    Frames(2);
    EXPECT_TRUE(IsIn(search, "lt_search_stop")) << "trigger 0 is for the colour alone";
    order.trig = 2;
    Give(order);
    Frames(2);
    EXPECT_TRUE(IsIn(search, "lt_search_x"));

    order = Order(LTMAP_FLOOR);
    order.trig = 1;
    order.speed = 3;
    // On a seek, neither the trigger nor the speed of 3 is taken over; the same order given
    // normally does both.
    Give(order, true);
    Frames(2);
    EXPECT_TRUE(IsIn(floor, "ltmap_floor_stop"));
    EXPECT_EQ(floor->speed, 1) << "a jump through the song leaves it";
    Give(order);
    Frames(2);
    EXPECT_TRUE(IsIn(floor, "ltmap_floor_rot"));

    EXPECT_TRUE(IsIn(piece, "fever"));
    Give(Order(ACT_OBJ));
    Frames(2);
    EXPECT_TRUE(IsIn(piece, "normal")) << "here trigger 0 counts";

    // The speed is tempo / 60, here 150 / 60 = 2.5. The floor keeps the 3 that its own order gave
    // it.
    stage->SetAnimationSpeedAllByTempo(150);
    EXPECT_EQ(search->speed, 2.5f);
    EXPECT_EQ(piece->speed, 2.5f);
    EXPECT_EQ(floor->speed, 3);
}

TEST_F(Stages, EffectsAreSwitchedUnlessTheProfileHasNone) {
    // The two effects are switched in different ways: paper by its emits flag, jet by the activity
    // of its object.
    EXPECT_FALSE(paper->emits);
    EXPECT_FALSE(jet->Host()->IsActive());
    EventScenarioData order = Order(EFF_PFALL);
    order.cols = {Red, Blue, Black, Red};
    Give(order);
    EXPECT_TRUE(paper->emits);
    // The four colours have equal shares, so 0.4 lies in the second quarter, 0.25 to 0.5, and
    // gives the second colour unmixed.
    EXPECT_EQ(paper->startColor.Pick(0.4f), Blue);
    Give(Order(EFF_BRUST));
    EXPECT_TRUE(jet->Host()->IsActive());
    // The flag makes later orders go unheard. It doesn't stop what already runs, so paper still
    // emits after the order to end it.
    stage->particleOFF = true;
    order.on = 0;
    Give(order);
    EXPECT_TRUE(paper->emits);
}

TEST_F(Stages, BeamsFaceTheEyeAndFadeAtTheirEnds) {
    const SpotCtrl::Table table = SceneObject::Create("spots")->Add<SpotCtrl>()->ctrlBeamTable;
    // These are pairs of angle and intensity: 0.4 at 20, the full 1 at 100, then 1/3 at 170 and 0
    // at 180.
    constexpr Vector2 cases[] = {{20, 0.4f}, {170, 1.0f / 3}, {180, 0}, {100, 1}};
    for (const Vector2 one : cases) EXPECT_NEAR(SpotCtrl::ang2inten(one.x, table, 0, 5), one.y, 1e-5f) << one.x;
    // With the eye straight above, -90 degrees about x turn the front from z to y.
    EXPECT_NEAR(SpotCtrl::TurnToward({0, 1, 0}, {-1, 0, 0}), -90, 1e-3f);
    // SpotCtrl turns the front of a beam's quad to the eye, wherever the eye is.
    for (const Vector3 eye : {Vector3(2, 3, -4), {-5, 0.5f, 2}, {1, -2, 0.1f}}) {
        // A turn about x can't follow the eye's x, so the front is compared with the eye's
        // direction in the y-z plane. A dot product of 1 between unit vectors means the same
        // direction.
        const Vector3 front = Maths::AngleAxis(SpotCtrl::TurnToward(eye, {-1, 0, 0}), {1, 0, 0}) * Vector3(0, 0, 1);
        EXPECT_NEAR(Maths::Dot(front, Maths::Normalize(Vector3(0, eye.y, eye.z))), 1, 1e-4f);
    }
}
