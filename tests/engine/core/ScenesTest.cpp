/*
 * Checks when scene changes take effect and in what order the old and the new scene are told. A
 * provider turns scene names into Letter sources, and each of these builds a scene with one
 * Resident that writes its events to the shared `trace`. Loads are requests: Scenes::Load()
 * returns at once, and the next Frames() ends the old objects, wakes the new ones, raises onLoaded
 * and then starts them. The remaining tests cover background loading and searches by path.
 */
#include "engine/core/Scenes.h"
#include "tests/support/Recorder.h"

namespace {

class Resident : public SceneBehaviour {
    COMPONENT(Resident, SceneBehaviour)
public:
    void OnWake() override {
        Say("wake");
        if (Host()->Name() == "door") {
            // The load is merely noted here, so this object stays alive for the rest of the
            // callback and even receives its own "start".
            Scenes::Load("A");
            StartRoutine(Look());
        }
        // The listener is tied to this component and ends with it: after the change to B, A no
        // longer hears of loads.
        Scenes::onLoaded.Add(this, [this](std::string name, LoadMode) { Say("hears " + name); });
    }
    void OnStart() override { Say("start"); }
    // Adds "seen" if the ending object can still be found by its path. The expected texts contain
    // plain "gone", so it must be out of reach by then.
    void OnDestroyed() override { Say(Scenes::FindObject("/" + Host()->Name()) ? "gone, seen" : "gone"); }
    Routine Look() {
        co_await NextFrame();
        Say("never, since the next scene is here");
    }
    void OnQuit() override { Say("quits"); }
    void Say(const std::string& what) { trace.push_back(Host()->Name() + " " + what + ";"); }
    Routine Leave(std::string scene) {
        co_await NextFrame();
        Scenes::Load(scene);
        Say("asks");
        co_await EndOfFrame();
        Say("ends the frame");
        co_await NextFrame();
        Say("never resumes");
    }
};

// Each scene contains one component; "slow" takes three frames to load.
struct Letter : Scenes::Source {
    explicit Letter(std::string name) : name(std::move(name)) {}
    // For "slow" the first three calls answer false and the fourth true. Other names don't touch
    // the counter.
    bool IsReady() override { return name != "slow" || ++asked > 3; }
    bool Make(Scene& scene) override {
        Asset<SceneObject> root = SceneObject::CreateTemplate(name);
        root->Add<Resident>();
        // The component is added to a template, which doesn't wake; it wakes when the clone enters
        // the scene.
        CloneInto(root, scene);
        return true;
    }
    std::string name;
    int asked = 0;
};

class ScenesTest : public World0 {
protected:
    // Providers are added once for the whole suite. Doing it in SetUp() would add another for
    // every test.
    static void SetUpTestSuite() {
        Scenes::AddProvider([](std::string_view name) -> std::unique_ptr<Scenes::Source> {
            return name == "unknown" ? nullptr : std::make_unique<Letter>(std::string(name));
        });
    }
    void TearDown() override {
        World0::TearDown();
        Scenes::onLoaded.Clear();
    }
};

}  // namespace
DESCRIBE(Resident)

TEST_F(ScenesTest, AChangeWaitsForTheNextFrame) {
    Scenes::Load("A");
    Frames(1);
    EXPECT_EQ(Traced(), "A wake; A hears A; A start;");
    SceneObject* kept = SceneObject::Create("kept");
    kept->Keep();
    Resident* a = Scenes::FindFirst<Resident>();
    a->StartRoutine(a->Leave("B"));
    Frames(2);
    // In the first frame the routine asks and still reaches the end of the frame. In the second A
    // is gone before its routine could resume, so "never resumes" is missing.
    EXPECT_EQ(Traced(), "A asks; A ends the frame; A gone; B wake; B hears B; B start;");
    EXPECT_EQ(Scenes::FindObject("kept"), kept);
    // Keep() takes the object out of its scene, so it outlives the change and InScene() is null.
    EXPECT_EQ(kept->InScene(), nullptr);
    EXPECT_EQ(Scenes::Count(), 1u);

    auto failed = Scenes::Load("unknown");
    Frames(1);
    EXPECT_TRUE(failed->HasFailed());
    // A load that fails leaves the current scene in place.
    EXPECT_TRUE(Scenes::IsLoaded("B"));
}

TEST_F(ScenesTest, WhatAWakeAsksForIsTheNextFrames) {
    Scenes::Load("door");
    Frames(1);
    EXPECT_EQ(Traced(), "door wake; door hears door; door start;");
    Frames(1);
    EXPECT_EQ(Traced(), "door gone; A wake; A hears A; A start;");
    FrameLoop::Shutdown();
    EXPECT_EQ(Traced(), "A quits; A gone;");
}

TEST_F(ScenesTest, UnloadAndLoadOfOneNameInOneStep) {
    Scenes::Load("A");
    Scenes::Load("room", LoadMode::Additive);
    Frames(1);
    Traced();
    auto left = Scenes::Unload("room");
    // The scene counts as unloaded at once, though its objects end in the next frame. That lets
    // the same name be loaded again in the same step, and the old room is gone before the new one
    // wakes.
    EXPECT_FALSE(Scenes::IsLoaded("room"));
    Scenes::Load("room", LoadMode::Additive);
    Frames(1);
    EXPECT_TRUE(left->IsDone());
    EXPECT_TRUE(Scenes::IsLoaded("room"));
    EXPECT_EQ(Traced(), "room gone; room wake; A hears room; room hears room; room start;");
    EXPECT_EQ(Scenes::Active()->Name(), "A");
}

TEST_F(ScenesTest, ABackgroundLoadStopsBeforeItsActivation) {
    auto load = Scenes::LoadInBackground("slow");
    load->HoldActivation(true);
    Frames(6);
    // Six frames are more than the source needs, so loading is complete and waits at about 0.9 for
    // its activation.
    EXPECT_GT(load->Progress(), 0.899999f);
    EXPECT_FALSE(load->IsDone());
    load->HoldActivation(false);
    Frames(1);
    EXPECT_TRUE(load->IsDone());
    EXPECT_TRUE(Scenes::IsLoaded("slow"));
}

TEST_F(ScenesTest, WhatIsGivenUpOnItsWayNeverComes) {
    auto slow = Scenes::LoadInBackground("slow", LoadMode::Additive);
    Frames(1);
    // Marking the operation as done gives it up before its source is ready. The load behind it
    // must not be held up by that.
    slow->isDone = true;
    Scenes::Load("A", LoadMode::Additive);
    Frames(6);
    EXPECT_FALSE(Scenes::IsLoaded("slow"));
    EXPECT_TRUE(Scenes::IsLoaded("A"));
}

TEST_F(ScenesTest, SearchesTakeTheNextMatch) {
    SceneObject* first = SceneObject::Create("UICamera");
    SceneObject* second = SceneObject::Create("UICamera", first);
    SceneObject* panel = SceneObject::Create("Panel", second);
    // The first "UICamera" has no child "Panel", so the search has to go on to the second. A
    // leading slash ties the path to the top level, where that second one isn't, and a trailing
    // slash is ignored.
    EXPECT_EQ(Scenes::FindObject("UICamera/Panel"), panel);
    EXPECT_EQ(Scenes::FindObject("/UICamera/Panel"), nullptr);
    EXPECT_EQ(Scenes::FindObject("/UICamera/UICamera/Panel/"), panel);
    second->SetActive(false);
    // Searches through Scenes pass over inactive objects, while Find() on an object still reaches
    // them.
    EXPECT_EQ(Scenes::FindObject("UICamera/Panel"), nullptr);
    EXPECT_EQ(first->Find("UICamera/Panel"), panel);
}
