/*
 * Builds state machines from JSON text, sends them events and compares the state they reach with a
 * string. The fixture loads a text, clones the object from it and then steps whole frames. The
 * actions write their entries and exits into a shared trace, and reading the trace empties it, so
 * each check sees only what happened since the one before. Events are queued by Send and take
 * effect in the next frame, so a check without a frame in between still shows the old state.
 */
#include "engine/core/Log.h"
#include "engine/data/Template.h"
#include "engine/motion/StateMachine.h"
#include "tests/engine/motion/Figure.h"
#include "tests/support/Failures.h"

namespace {

// Records what happens to it, and sends events while it is being entered.
struct NoteAction : StateAction {
    VARIANT_RECORD(NoteAction, StateAction)
    std::string name;
    // Sent in this order from inside OnEnter, so several events can be waiting while the state is
    // still being entered.
    std::vector<std::string> sends;
    // Ends the entry from within OnEnter, which lets the machine pass through the state in a
    // single frame.
    bool finishes = false;
    // Holds either a plain number or a link to a variable of the machine, depending on what the
    // text gives.
    Bound<int> count = 5;
    int entries = 0;

    void OnReset() override { trace.push_back(name + ".reset"); }
    // The name goes into the trace before anything is sent or finished, so the trace shows entries
    // in their true order. The entry is kept so that a test can finish it later, even after the
    // state has been left.
    void OnEnter(StateEntry entry) override {
        trace.push_back(name);
        last[name] = entry;
        ++entries;
        for (const std::string& event : sends) Send(event);
        if (finishes) entry.Finish();
    }
    void OnExit() override { trace.push_back("-" + name); }
    // Keyed by the action's name and overwritten by the next entry. A test that needs an older
    // entry must copy it first. The map is static, so it also outlives a single test.
    static inline std::map<std::string, StateEntry> last;
};

// Fails in its first step and then counts on until the limit. On its way out it leaves both counts
// in the trace, ordinary steps first and fixed steps second.
struct StepAction : StateAction {
    VARIANT_RECORD(StepAction, StateAction)
    Bound<float> until = 3;
    int steps = 0, fixed = 0;
    void OnPrepare() override { AskForFixedSteps(); }
    void OnEnter(StateEntry) override { steps = fixed = 0; }
    void OnStep() override {
        // The count goes up before the throw, so the next call sees 2 and gets past this line.
        if (++steps == 1) throw std::runtime_error("expected by the test");
        if (float(steps) >= until) Finish();
    }
    void OnFixedStep() override { ++fixed; }
    void OnExit() override { trace.push_back(std::to_string(steps) + "/" + std::to_string(fixed)); }
};

// Plays rows like a story: each sends the event that leads to the next row, the last one sends "end".
class Rows : public SceneBehaviour {
    COMPONENT(Rows, SceneBehaviour)
public:
    // Rows count from 0, so with last = 300 Execute runs 301 times and Proceed 300 times.
    int row = 0, last = 300;
    void Execute() { Host()->Get<StateMachine>()->Send(row == last ? "end" : "next"); }
    void Proceed() { ++row; }
};

struct Machines : Motion {
    SceneObject* object = nullptr;
    StateMachine* machine = nullptr;
    // The trace is cleared last, so that nothing the actions note while the object is being built
    // gets into the first check.
    void Load(std::string_view text) {
        Asset<SceneObject> root = Template::FromText(text, "Story");
        object = Clone(root.Get());
        machine = object->Get<StateMachine>();
        trace.clear();
    }
    // Gives "Load: load" if something was traced during the frames or before them, and just "Load"
    // if not.
    std::string After(int frames) {
        Frames(frames);
        std::string text = machine->State();
        if (const std::string traced = Traced(); !traced.empty()) text += ": " + traced;
        return text;
    }
};

// Play leads to itself on FINISHED, so a finish too many would show up as "-cut cut". Both Menu
// and Hidden handle "late", so a "late" that outlived Menu would move the machine on from Hidden
// to Play.
constexpr std::string_view download = R"({"StateMachine": {"start": "Idle", "states": [
    {"name": "Idle", "on": {"next": "Load"}},
    {"name": "Load", "actions": [{"type": "NoteAction", "name": "load"}], "on": {"FINISHED": "Play", "error": "Ask"}},
    {"name": "Ask", "actions": [{"type": "NoteAction", "name": "ask"}], "on": {"retry": "Load"}},
    {"name": "Play", "actions": [{"type": "NoteAction", "name": "cut"}], "on": {"auto": "Pass", "tap": "Menu", "FINISHED": "Play"}},
    {"name": "Pass", "actions": [{"type": "NoteAction", "name": "pass", "finishes": true}], "on": {"FINISHED": "Play", "tap": "Pass"}},
    {"name": "Menu", "actions": [{"type": "NoteAction", "name": "menu", "sends": ["hide", "late"]}], "on": {"hide": "Hidden", "late": "Play"}},
    {"name": "Hidden", "actions": [{"type": "NoteAction", "name": "hidden"}], "on": {"late": "Play", "show": "Play"}}
]}})";

TEST_F(Machines, AFinishBelongsToItsEntry) {
    Load(download);
    EXPECT_EQ(After(2), "Idle");
    machine->Send("next");
    EXPECT_EQ(machine->State(), "Idle") << "never inside the call";
    EXPECT_EQ(After(1), "Load: load");

    // A copy, because entering Load again replaces the stored entry.
    const StateEntry first = NoteAction::last["load"];
    machine->Send("error");
    first.Finish();  // a failed load also finishes, but the error was sent first
    EXPECT_EQ(After(1), "Ask: -load ask");
    machine->Send("retry");
    EXPECT_EQ(After(1), "Load: -ask load");
    EXPECT_TRUE(first.IsOver());
    first.Finish();  // the old download ends while the new one runs
    EXPECT_EQ(After(2), "Load");
    NoteAction::last["load"].Finish();
    // The second finish must not reach Play, which would leave and enter itself again.
    NoteAction::last["load"].Finish();
    EXPECT_EQ(After(1), "Play: -load cut");
}

TEST_F(Machines, EventsFromOutsideMeetAMachineAtRest) {
    Load(download);
    Frames(1);
    machine->Send("next");
    // Queued behind "next", so it is handled when Load has already been entered, and both changes
    // happen in one frame.
    machine->Send("FINISHED");  // has the same effect as if the state's actions had finished
    EXPECT_EQ(After(1), "Play: load -load cut");

    // "auto" leads to Pass, which finishes at once and leads back to Play. Play handles the "tap", not Pass.
    machine->Send("auto");
    // Menu sends "hide" and "late" while it is entered. "hide" leads to Hidden, and "late" is then
    // dropped although Hidden has a way out for it.
    machine->Send("tap");
    EXPECT_EQ(After(1), "Hidden: -cut pass -pass cut -cut menu -menu hidden") << "and what the menu raised after its way out is dropped";
    // Hidden has no way out for this event. It is passed over and doesn't hold up the "show"
    // behind it.
    machine->Send("unknown");
    machine->Send("show");
    EXPECT_EQ(After(1), "Play: -hidden cut");

    // A second "show" arrives after the state that handles it has been left, so it does nothing.
    machine->Send("show");
    object->SetActive(false);
    machine->Send("tap");
    EXPECT_EQ(After(5), "Play") << "hidden, it keeps what comes";
    object->SetActive(true);
    EXPECT_EQ(After(1), "Hidden: -cut menu -menu hidden");
    // After this only the trace may be read, because After would reach through the pointer to the
    // destroyed machine.
    DestroyNow(object);
    EXPECT_EQ(Traced(), "") << "destruction is no way out";
}

TEST_F(Machines, ThreeHundredRowsInOneFrame) {
    // Execute has "finishes": false, so that only "next" or "end" leads out of it. Proceed leaves
    // this out and moves on by FINISHED. No start is named, so the machine begins in the first
    // state, Idle.
    constexpr std::string_view rows = R"({"Rows": {}, "StateMachine": {"states": [
        {"name": "Idle", "on": {"next": "Execute"}},
        {"name": "Execute", "actions": [{"type": "CallAction", "component": "Rows", "operation": "Execute", "finishes": false}],
         "on": {"next": "Proceed", "end": "End"}},
        {"name": "Proceed", "actions": [{"type": "CallAction", "operation": "Proceed"}], "on": {"FINISHED": "Execute"}},
        {"name": "End"}]}})";
    Load(rows);
    // Takes 602 changes of state: one into Execute, two for each of the 300 rows and one into End.
    machine->Send("next");
    EXPECT_EQ(After(1), "End");
    EXPECT_EQ(object->Get<Rows>()->row, 300);

    Load(rows);
    object->Get<Rows>()->last = 12'000;  // too many changes of state for one frame: the machine continues in the next one
    machine->Send("next");
    Log::SetSilent(true);
    EXPECT_NE(After(1), "End");
    EXPECT_EQ(After(5), "End");
    Log::SetSilent(false);
}

TEST_F(Machines, ActionsKeepTheirFieldsAndReadVariablesThroughTheirParameters) {
    const ExpectedFailure expected("expected by the test");
    constexpr std::string_view text = R"({
        "StateMachine": {"variables": {"int": {"Times": 2}, "float": {"Wait": 4}, "object": {"Child": "Child"}}, "states": [
            {"name": "A", "actions": [{"type": "NoteAction", "name": "a", "count": {"variable": "Times"}},
                                      {"type": "NoteAction", "name": "b", "count": 7}], "on": {"again": "A", "step": "B"}},
            {"name": "B", "actions": [{"type": "StepAction", "until": {"variable": "Wait"}}], "on": {"FINISHED": "C"}},
            {"name": "C", "actions": [{"type": "ActivateAction", "target": {"variable": "Child"}, "active": false},
                                      {"type": "PlaceAction", "target": {"name": "Child"}, "position": [1, 2, 3]},
                                      {"type": "WaitSecondsAction", "seconds": 0.1}], "on": {"FINISHED": "D"}},
            {"name": "D"}]},
        "children": [{"name": "Child"}]})";
    Load(text);
    machine->Set("Wait", 5.0f);
    EXPECT_FALSE(machine->Has<int>("Wait")) << "a variable is known by type and name";
    EXPECT_EQ(After(1), "A: a b");
    auto& a = static_cast<NoteAction&>(*machine->states[0].actions[0]);
    auto& b = static_cast<NoteAction&>(*machine->states[0].actions[1]);
    EXPECT_EQ(a.count + b.count, 9);
    // Writing to a linked count changes the variable itself, so Times becomes 3. The plain count
    // of b changes only in b and is still 8 after the state has been entered again.
    a.count = 3;
    b.count = 8;
    EXPECT_EQ(machine->Get<int>("Times"), 3);
    machine->Send("again");
    EXPECT_EQ(After(1), "A: -a -b a b");
    EXPECT_EQ(a.entries, 2);
    EXPECT_EQ(b.count, 8);

    Log::SetSilent(true);
    machine->Send("step");
    // The result is ignored on purpose: it takes "-a -b" out of the trace, so that the next check
    // sees only the step counts. Wait was set to 5 above, hence five steps.
    After(1);
    EXPECT_EQ(After(5), "C: 5/4") << "a failed step is called again";
    Log::SetSilent(false);
    EXPECT_FALSE(object->Find("Child")->IsActive());
    EXPECT_EQ(object->Find("Child")->place.LocalPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(After(10), "D");

    // The clone needs actions of its own, and its variable must point to its own child instead of
    // the original's.
    SceneObject* copy = Clone(object);
    EXPECT_NE(copy->Get<StateMachine>()->states[0].actions[0], machine->states[0].actions[0]);
    EXPECT_EQ(copy->Get<StateMachine>()->Get<Ref<SceneObject>>("Child"), copy->Find("Child"));
}

}  // namespace

// The fields named here can be set from the text. The counter of entries isn't among them.
DESCRIBE(NoteAction, FIELDS(name, sends, finishes, count))
DESCRIBE(StepAction, FIELDS(until))
DESCRIBE(Rows, FIELDS(row, last), HANDLERS(Execute, Proceed))
