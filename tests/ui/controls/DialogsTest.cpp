/*
 * Checks the life of dialogs: their numbers, their order by priority, and how they are hidden and
 * removed. Popup writes each stage with its number to the trace, so the order of calls can be
 * compared as one text. The system works over frames: showing or hiding only makes a request, and
 * the frames run afterwards carry it out. Tests that look at a status between two stages therefore
 * count frames exactly.
 */
#include <gtest/gtest.h>

#include "tests/support/Failures.h"
#include "tests/support/TouchScreen.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/VyxoGUI.h"

using namespace Vyxo::Dialog;

namespace {

class Popup : public VyxoDialogBase {
    COMPONENT(Popup, VyxoDialogBase)
public:
    void Initialize() override {
        // Throws before writing "init", so a failed dialog leaves no such entry in the trace.
        if (fails) throw std::runtime_error("no content");
        Tell("init");
    }
    Routine Appear() override {
        Tell("appear");
        // Appearing lasts two frames and disappearing one, which gives the tests time to see these
        // states.
        co_await Frames(2);
    }
    Routine Disappear() override {
        Tell("disappear");
        co_await NextFrame();
    }
    void Terminate() override { Tell("term"); }
    void Tell(const char* what) { trace.push_back(what + std::to_string(DialogID)); }
    bool fails = false;
};

}  // namespace
DESCRIBE(Popup)

struct Dialogs : TouchScreen {
    void SetUp() override {
        TouchScreen::SetUp();
        system = root->Add<VyxoDialogSystem>();
        system->DialogParentObject = Place("dialogs", root, {0, 0, 1280, 720}, false);
        system->HiddenEvent.Add([this](uint32_t id) {
            trace.push_back("hidden" + std::to_string(id));
            // By the time the event comes, the dialog must already count as not shown.
            EXPECT_FALSE(system->IsShowDialog(id));
        });
    }
    // Makes a popup and hands it to the system, which numbers dialogs from 0 in the order of these
    // calls. The object stays inactive until its turn comes.
    Popup* Show(uint32_t priority) {
        SceneObject* object = Place("popup", root, {0, 0, 100, 100});
        object->Add<Popup>();
        return static_cast<Popup*>(system->ShowDialog(object, priority));
    }
    VyxoDialogSystem* system = nullptr;
};

TEST_F(Dialogs, LiveFromAppearingToBeingGone) {
    // An object without a dialog component is refused and uses up no number: the next dialog is
    // still 0.
    EXPECT_FALSE(system->ShowDialog(Place("no dialog", root, {}), 1));
    Ref<Popup> popup = Show(1);
    EXPECT_EQ(popup->Host()->Name(), "Dialog0");
    EXPECT_FALSE(popup->Host()->IsActive());
    Frames(1);
    EXPECT_EQ(popup->Status, DialogStatus::Appear);
    system->HiddenDialog(popup);  // the popup finishes appearing before it disappears
    bool waited = false;
    const auto wait = [](VyxoDialogSystem* system, bool* waited) -> Routine {
        co_await system->WaitHiddenDialog(0);
        *waited = true;
    };
    root->Get<Canvas>()->StartRoutine(wait(system, &waited));
    Frames(12);
    EXPECT_EQ(Traced(), "init0 appear0 disappear0 term0 hidden0");
    EXPECT_TRUE(waited);
    // The object is destroyed with its dialog, which empties the Ref.
    EXPECT_FALSE(popup);
    EXPECT_EQ(system->GetDialogVal(), 0);
}

TEST_F(Dialogs, UrgentOnesGoFirstAndHoldOthersBack) {
    Show(5);
    Show(10);
    Show(10);
    Frames(1);
    // The two of priority 10 start together, though the one of priority 5 was shown first.
    EXPECT_EQ(system->GetShowDialogList(DialogStatus::Appear).size(), 2u);
    Frames(1);  // no dialog is active yet, so the third one needn't wait
    EXPECT_EQ(system->GetShowDialogList(DialogStatus::Appear).size(), 3u);
    Frames(8);
    // Of two with the same priority, the later one is in front.
    EXPECT_EQ(system->GetForegroundDialog()->DialogID, 2u);

    Show(7);
    Frames(3);
    // Priority 7 has to wait as long as dialogs of priority 10 are active. The one of priority 5
    // doesn't hold it back.
    EXPECT_EQ(system->GetDialog(3)->Status, DialogStatus::Init);
    EXPECT_EQ(system->GetForegroundDialog(DialogStatus::Active)->DialogID, 2u);
    trace.clear();
    system->HiddenDialog(2);
    system->HiddenDialog(1);
    Frames(1);
    // Dialogs that are disappearing still hold others back, so the waiting one starts a frame
    // later.
    EXPECT_EQ(system->GetDialog(3)->Status, DialogStatus::Init);
    Frames(1);
    EXPECT_EQ(system->GetDialog(3)->Status, DialogStatus::Appear);
    system->HiddenAllDialog();
    Frames(12);
    EXPECT_EQ(system->GetDialogVal(), 0);
}

TEST_F(Dialogs, OneThatWaitsForAnAnswerIsNeitherSeenNorTouched) {
    const Ref<Popup> list = Show(1), question = Show(1);
    Frames(8);
    const Vyxo::VyxoGUI gui(list->Host());
    gui.SetAlpha(1);  // Popup doesn't fade by itself, so the system must hide it
    // The list is hidden while the question lies in front of it. It then counts as hidden at once
    // but lives on, invisible and untouchable, until the question is gone too.
    system->HiddenDialog(list->DialogID);
    Frames(8);
    EXPECT_FALSE(system->IsShowDialog(list->DialogID));
    EXPECT_EQ(gui.GetAlpha(), 0);
    EXPECT_FALSE(gui.IsEnableCollision());
    system->HiddenDialog(question->DialogID);
    Frames(8);
    EXPECT_FALSE(list);
}

TEST_F(Dialogs, TouchesDontFallThroughOneThatCloses) {
    const Ref<Popup> behind = Show(1), front = Show(1);
    Frames(8);
    const Vector2 point(50, 50);
    EXPECT_EQ(Pointer::Topmost(point), front->Host());
    // Even when the closing dialog takes no touches itself, the one behind it must not receive
    // them until the front one is gone.
    Vyxo::VyxoGUI(front->Host()).SetEnableCollision(false);
    system->HiddenDialog(front->DialogID);
    Frames(1);
    EXPECT_EQ(front->Status, DialogStatus::Dissapear);
    EXPECT_NE(Pointer::Topmost(point), behind->Host());
    Frames(3);
    EXPECT_FALSE(front);
    EXPECT_EQ(Pointer::Topmost(point), behind->Host());
}

TEST_F(Dialogs, OnesThatFailOrAreDestroyedAreToldAsGone) {
    const ExpectedFailure expected("no content");
    // The flag is set in time because Initialize runs only in a later frame.
    Show(1)->fails = true;
    DestroyNow(Show(1)->Host());
    Frames(5);
    // The destroyed dialog can't be terminated any more and is only reported. The failed one is
    // terminated and then reported.
    EXPECT_EQ(Traced(), "hidden1 term0 hidden0");
    EXPECT_EQ(system->GetDialogVal(), 0);
}
