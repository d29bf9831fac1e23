/*
 * Plays scripts of touches and mouse moves on a small table of objects and compares the events
 * that reach their components with an expected text. Pressed and Dragged pass their events to
 * Noting, which adds them to the shared trace; PointerTable::Play parts the frames with bars and
 * returns the trace as text. A case thus fixes the order of the events, which of them share a
 * frame and which object gets them.
 */
#include "engine/toolkit/Pointer.h"

#include "tests/support/TouchScreen.h"

namespace {

// Records its events, such as "button.down"; "list.drag20" also has the movement in x.
class Noting : public SceneBehaviour {
    COMPONENT(Noting, SceneBehaviour)
public:
    void Note(const char* what, const PointerEvent& event) {
        std::string line = Host()->Name() + "." + what;
        if (std::string_view(what) == "drag" || std::string_view(what) == "begin") line += std::to_string(int(event.movement.x));
        trace.push_back(line);
    }
};

// Pressed takes the events of a button, Dragged those of a list.
class Pressed : public Noting, public IPointerEnter, public IPointerExit, public IPointerDown, public IPointerUp, public IPointerClick {
    COMPONENT(Pressed, Noting)
public:
    void OnPointerEnter(const PointerEvent& event) override { Note("enter", event); }
    void OnPointerExit(const PointerEvent& event) override { Note("exit", event); }
    void OnPointerDown(const PointerEvent& event) override { Note("down", event); }
    void OnPointerUp(const PointerEvent& event) override { Note("up", event); }
    void OnPointerClick(const PointerEvent& event) override { Note("click", event); }
};
class Dragged : public Noting, public IBeginDrag, public IDrag, public IEndDrag {
    COMPONENT(Dragged, Noting)
public:
    void OnBeginDrag(const PointerEvent& event) override { Note("begin", event); }
    void OnDrag(const PointerEvent& event) override { Note("drag", event); }
    void OnEndDrag(const PointerEvent& event) override { Note("end", event); }
};

// A list 400 wide that holds a button at its left end, and a second button beside the list.
class PointerTable : public TouchScreen {
protected:
    void SetUp() override {
        TouchScreen::SetUp();
        list_ = Place("list", root, {0, 0, 400, 100});
        // The button lies within the list and takes no drags itself, so a pull that begins on it
        // can go to the list.
        button_ = Place("button", list_, {0, 0, 100, 100});
        other_ = Place("other", root, {500, 0, 100, 100});
        list_->Add<Dragged>();
        button_->Add<Pressed>();
        other_->Add<Pressed>();
    }
    // Runs a script to its end, one frame at a time, and calls meanwhile once the given number of
    // frames has passed. The name hides TouchScreen's Play, so the tests of this class get the
    // text with bars.
    std::string Play(std::string_view script, const std::function<void()>& meanwhile = nullptr, int after = 2) {
        InputScript::Play(script);
        for (int frame = 0; InputScript::IsPlaying(); ++frame) {
            if (meanwhile && frame == after) meanwhile();
            Frames(1);
            // A bar is added only behind an event, so idle frames leave no mark and two bars never
            // meet. The one at the end is taken off after the loop.
            if (!trace.empty() && trace.back() != "|") trace.push_back("|");
        }
        if (!trace.empty()) trace.pop_back();
        return Traced();
    }
    SceneObject *list_, *button_, *other_;
};

}  // namespace
DESCRIBE(Noting)
DESCRIBE(Pressed)
DESCRIBE(Dragged)

TEST_F(PointerTable, GivesEachEventInItsOrder) {
    // In these cases a move of 15 still ends in a click, while 20 makes the list begin a drag; the
    // button then gets its up at once and no click. Where nothing takes drags, even a move of 40
    // leaves the click.
    const struct {
        const char* name;
        // Moves within one frame are joined: from 70 to 75 and on to 90 gives a single
        // list.drag20.
        const char* script;
        // Reads the fixture's members when called, not when the table is built, so it acts on the
        // objects of the latest SetUp. Where the list is hidden or disabled, the script waits 2
        // frames after its first move, so that the change falls in a frame without movement.
        std::function<void()> meanwhile;  // called before the third frame
        // After a lock or under a popup, the button gets its exit at once but its up only when the
        // finger lifts. A hidden or disabled button gets both at once, a destroyed one nothing
        // more. None of them gets a click.
        const char* events;               // bars separate frames; frames without events are left out
    } cases[] = {
        {"a tap within a frame", "press 0 50 50; lift 0; wait 3", nullptr, "button.enter button.down | button.up button.click button.exit"},
        {"the mouse stays over", "hover 50 50; wait 1; press mouse 50 50; wait 1; lift mouse; wait 2; leave; wait 1", nullptr,
         "button.enter | button.down | button.up button.click | button.exit"},
        {"a finger slides off and back", "press 0 50 50; wait 1; move 0 60 150; wait 1; move 0 60 50; wait 1; lift 0; wait 1", nullptr,
         "button.enter button.down | button.exit button.up list.begin10 list.drag10 | button.enter list.drag0 | list.end button.exit"},
        {"a small movement is still a click", "press 0 50 50; wait 1; move 0 65 50; wait 1; lift 0; wait 1", nullptr,
         "button.enter button.down | button.up button.click button.exit"},
        {"a pull at a button moves the list", "press 0 50 50; wait 1; move 0 70 50; wait 1; move 0 75 50; move 0 90 50; wait 2; lift 0; wait 1",
         nullptr, "button.enter button.down | button.up list.begin20 list.drag20 | list.drag20 | list.end button.exit"},
        {"a flick ends in the frame in which it moves", "press 0 50 50; wait 1; move 0 90 50; lift 0; wait 1", nullptr,
         "button.enter button.down | button.up list.begin40 list.drag40 list.end button.exit"},
        {"nothing there takes drags", "press 0 550 50; wait 1; move 0 590 50; wait 1; lift 0; wait 1", nullptr,
         "other.enter other.down | other.up other.click other.exit"},
        {"released elsewhere", "press 0 550 50; wait 1; move 0 50 50; wait 1; lift 0; wait 1", nullptr,
         "other.enter other.down | other.exit button.enter | other.up button.exit"},
        {"a cancelled touch", "press 0 50 50; wait 1; cancel 0; wait 1", nullptr, "button.enter button.down | button.up button.exit"},
        {"two fingers", "press 3 50 50; press 7 550 50; wait 1; lift 7; wait 1; lift 3; wait 1", nullptr,
         "button.enter button.down other.enter other.down | other.up other.click other.exit | button.up button.click button.exit"},

        {"locked during a press", "press 0 50 50; wait 4; lift 0; wait 1", [this] { group->takesTouches = false; },
         "button.enter button.down | button.exit | button.up"},
        {"locked during a drag", "press 0 50 50; wait 1; move 0 70 50; wait 1; move 0 80 50; wait 1; lift 0; wait 1",
         [this] { group->takesTouches = false; },
         "button.enter button.down | button.up list.begin20 list.drag20 | button.exit list.drag10 | list.end"},
        {"a popup opens over a long press", "press 0 50 50; wait 4; lift 0; wait 1",
         [this] { Place("popup", root, {0, 0, 999, 700})->Add<Pressed>(); },
         "button.enter button.down | button.exit popup.enter | button.up popup.exit"},
        {"hidden during a press", "press 0 50 50; wait 4; lift 0; wait 1", [this] { button_->SetActive(false); },
         "button.enter button.down | button.up button.exit"},
        {"disabled during a press", "press 0 50 50; wait 4; lift 0; wait 1", [this] { button_->Get<Pressed>()->SetEnabled(false); },
         "button.enter button.down | button.up button.exit"},
        {"hidden during a drag", "press 0 150 50; wait 1; move 0 190 50; wait 2; move 0 250 50; wait 1; lift 0; wait 1",
         [this] { list_->SetActive(false); }, "list.begin40 list.drag40 | list.end"},
        {"disabled during a drag", "press 0 150 50; wait 1; move 0 190 50; wait 2; move 0 250 50; wait 1; lift 0; wait 1",
         [this] { list_->Get<Dragged>()->SetEnabled(false); }, "list.begin40 list.drag40 | list.end"},
        {"destroyed during a press", "press 0 50 50; wait 4; lift 0; wait 1", [this] { Destroy(button_); }, "button.enter button.down"},
    };
    for (const auto& item : cases) {
        SCOPED_TRACE(item.name);
        // Builds the table anew for each case, since the cases lock, hide or destroy what the next
        // one needs.
        SetUp();
        EXPECT_EQ(Play(item.script, item.meanwhile), item.events);
    }
}

TEST_F(PointerTable, EventsClimbPastWhatDoesNotRunAndReachEveryComponentBeside) {
    // The icon covers the button, but its only Pressed is disabled, so the touch climbs to the
    // parent. The button itself gets a second Pressed, and each event reaches both before the next
    // event follows.
    Place("icon", button_, {0, 0, 100, 100})->Add<Pressed>()->SetEnabled(false);
    button_->Add<Pressed>();
    EXPECT_EQ(Play("tap 50 50"),
              "button.enter button.enter button.down button.down | "
              "button.up button.up button.click button.click button.exit button.exit");
    EXPECT_EQ(Pointer::Selected(), button_);
    // An x of 150 is past the button, which ends at 100, but still on the list. The list takes no
    // presses, so the tap clears the selection.
    Play("tap 150 50");
    EXPECT_EQ(Pointer::Selected(), nullptr);
}
