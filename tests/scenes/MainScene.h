// The main scene with views that record their events.
#pragma once
#include <gtest/gtest.h>

#include <map>

#include "engine/data/AssetStore.h"
#include "engine/toolkit/InputScript.h"
#include "engine/toolkit/Keys.h"
#include "frame/popups/PopupManager.h"
#include "shell/boot/ViewConnecter.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "tests/support/Recorder.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra {

// Writes the steps of its life to `trace` as screen and event, such as "Title.init", so that a
// test can compare the order of events across several screens.
class TraceView : public ViewBase {
    COMPONENT(TraceView, ViewBase)
public:
    // Extra steps for a screen, run right after its event is recorded. They are static, so a test
    // can set them before the view exists, and MainScene::SetUp() clears them so that they don't
    // reach the next test.
    static inline std::map<Ovra::ViewType, std::function<void(TraceView&)>> onInitialize, onBegin;
    static std::string NameOf(Ovra::ViewType type) { return DescribeEnum(type).NameOf(int(type)); }
    void Tell(const std::string& what) { trace.push_back(NameOf(ViewType) + "." + what); }

protected:
    Routine OnInitialize() override {
        Tell("init");
        if (const auto extra = onInitialize.find(ViewType); extra != onInitialize.end()) extra->second(*this);
        // The routine lasts into the next frame, so the trace shows whether the next step waits
        // for its end.
        co_await NextFrame();
    }
    Routine OnBeginView() override {
        Tell("begin");
        if (const auto extra = onBegin.find(ViewType); extra != onBegin.end()) extra->second(*this);
        co_return;
    }
    void OnUpdate() override {
        // Only the first update is told, or the trace would grow with the number of frames.
        if (!std::exchange(isUpdated_, true)) Tell("update");
    }
    void OnJumpViewing(Ovra::ViewType to) override { Tell("to" + NameOf(to)); }
    Routine OnEndView() override {
        Tell("end");
        co_await NextFrame();
    }
    Routine OnTerminate() override {
        Tell("term");
        co_return;
    }

private:
    bool isUpdated_ = false;
};

// Provides a TraceView for each screen. The functions in `flags` change the settings of these views.
class TraceViews : public ViewAssets {
    OBJECT(TraceViews, ViewAssets)
public:
    std::map<ViewType, std::function<void(ViewBase&)>> flags;

    // Makes the blueprint at the first request and then returns the same one. A function in
    // `flags` must therefore be set before its screen is first requested; later it has no effect.
    // A blueprint that a test puts into the map itself is returned unchanged.
    Asset<SceneObject> GetBlueprint(ViewType type) const override {
        auto& blueprint = blueprints[type];
        if (!blueprint) {
            blueprint = SceneObject::CreateTemplate(TraceView::NameOf(type));
            blueprint->place.MakeRect();
            ViewBase& view = *blueprint->Add<TraceView>();
            view.HeaderGroup = HeaderGroupType::Title;
            view.EnableBack = true;
            // Runs after the defaults above, so that it can override them.
            if (const auto own = flags.find(type); own != flags.end()) own->second(view);
        }
        return blueprint;
    }

    mutable std::map<ViewType, Asset<SceneObject>> blueprints;  // each is made when it is first requested
};

struct MainScene : World0 {
    void SetUp() override {
        World0::SetUp();
        InputScript::Reset();
        Keys::Reset();
        AssetStore::SetBuiltIn(nullptr);
        TraceView::onInitialize.clear();
        TraceView::onBegin.clear();
        assets = MakeAsset<TraceViews>();
        assets->flags[ViewType::Title] = [](ViewBase& view) { view.IgnoreJumpTitle = true; };
        Scenes::onLoaded.Add(&*assets, [this](const std::string& name, LoadMode) {
            if (name != "Lumeth") return;
            ViewManager::Instance()->mViewAssets = assets;
            // Emptying `opens` limits the choice to the load that Open() started. A later load of
            // the scene keeps its own first view.
            if (opens) Lumeth::ViewConnecter::Instance()->InitView = *std::exchange(opens, std::nullopt);
        });
    }
    void TearDown() override {
        // The world is torn down while the assets still exist, and only then are they released.
        World0::TearDown();
        assets = nullptr;
    }
    // Loads the main scene with this view, and waits until it takes touches.
    void Open(ViewType first) {
        // Must be set before the load, because the listener from SetUp() reads it once the scene
        // is loaded.
        opens = first;
        Scenes::Load("Lumeth");
        Settle();
        ASSERT_EQ(Current(), first);
        // Drops the events of the opening, so that the trace starts with what the test does.
        trace.clear();
    }
    // Steps frames until the scene is at rest. After `most` frames it records a failure, but the
    // test goes on.
    static void Settle(int most = 1200) {
        for (int i = 0; i < most && !IsAtRest(); ++i) Frames(1);
        EXPECT_TRUE(IsAtRest());
        Frames(2);
    }
    // The managers are checked first, since they may not exist while the scene loads. The count of
    // views matters because an old view can still be there when the new one is already current.
    static bool IsAtRest() {
        const auto views = ViewManager::Instance();
        const auto frame = UIManager::Instance();
        return views && frame && views->CurrentView() && !views->IsChanging() && frame->IsEnableCollisionUIDisplay() && !frame->IsAnimUI() &&
               Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal() == 0 && Scenes::FindAll<ViewBase>().size() == 1;
    }
    // Needs a current view, so ask IsAtRest() first while a scene may still be loading.
    static ViewType Current() { return ViewManager::Instance()->CurrentView()->ViewType; }
    static void PressBack() {
        InputScript::Play("key Escape");
        Frames(3);
    }

    Asset<TraceViews> assets;
    std::optional<ViewType> opens;
};

}  // namespace Ovra
