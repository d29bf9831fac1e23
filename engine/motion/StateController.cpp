/*
 * Plays the states of a Controller's graph: it keeps their clocks, follows the moves between them,
 * blends, and writes the pose through a Rig. Play and Blend only leave a request, which the next
 * Move or Evaluate takes. Move then advances time, notes the records, shows the pose and calls the
 * clips' events last; Evaluate leaves out time and events. Need makes the Player on first use and
 * hands it a controller that has changed since.
 */
#include "engine/motion/StateController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/motion/ClipEvents.h"
#include "engine/motion/Rig.h"
#include "engine/motion/Stepped.h"

// Shared by all controllers: Pass gathers events into it, and Move calls them before it returns.
static ClipEvents controllerEvents;

// What plays, apart from the component's own fields. Its `controller` is the one last taken, which
// Need compares with the component's. During a blend `current` is the old state and `entered` the
// new one; otherwise only `current` counts.
struct StateController::Player {
    using When = Controller::Move::When;

    struct Playing {
        int state = -1;
        double time = 0, start = 0;
        bool isFresh = false;    // the next Pass doesn't advance it, so that its start is shown
        bool hasLanded = false;  // events exactly at its start are still due
        Rig::Cursors cursors;

        // A negative time counts as 0. The cursors go back to the beginning because the new state
        // has another clip or time.
        void Begin(int newState, double at) {
            state = newState;
            time = start = std::max(at, 0.0);
            isFresh = hasLanded = true;
            std::ranges::fill(cursors, 0);
        }
    };
    // A state to start at the next step or Evaluate; -1 means none.
    struct Request {
        int state = -1;
        float blend = 0;
        double at = 0;
    };

    StateController& owner;
    Asset<::Controller> controller;
    std::shared_ptr<const Controller::Graph> graph;
    Rig rig;
    std::vector<std::shared_ptr<Rig::Tied>> clips;  // one for each state; null if the state has no clip

    Playing current, entered;
    bool isBlending = false, isFromMix = false;  // isFromMix: this blend has interrupted another and begins from that one's mix
    float blendLength = 0;
    double blendTime = 0;
    Request request;
    StateRecord currentRecord, enteredRecord;
    std::vector<NameId> triggers, switches;  // those that are set now

    explicit Player(StateController& owner) : owner(owner) {}
    ~Player() { Leave(); }

    void Leave() {
        if (controller.Held()) std::erase(controller.Held()->players_, &owner);
    }

    // With the same graph, such as when only clips are replaced, state, times, triggers and
    // switches are kept and just the clips are looked at again. Otherwise all of it is dropped,
    // and the new graph's start state is requested like any other. Without a next controller
    // nothing is left to play.
    void Take(const Asset<::Controller>& next) {
        Leave();
        controller = next;
        const bool isSameGraph = next && next->graph_ == graph;
        if (next) next->players_.push_back(&owner);
        if (!isSameGraph) {
            graph = next ? next->graph_ : nullptr;
            clips.clear();
            rig.Forget();
            current = entered = {};
            isBlending = false;
            request = {};
            if (graph && !graph->states.empty()) request.state = graph->start;
            currentRecord = enteredRecord = {};
            triggers.clear();
            switches.clear();
        }
        TakeClips();
    }

    // ---- clips ----

    Clip* ClipOf(int state) const { return state >= 0 && clips[state] ? clips[state]->clip.Get() : nullptr; }
    // Also gives a state without a clip, or with an empty one, a length above 0, by which Passes
    // can divide.
    float LengthOf(int state) const {
        const Clip* clip = ClipOf(state);
        return std::max(clip ? clip->Length() : 0, Controller::ShortestState);
    }

    // Ties the clips that are new or replaced.
    void TakeClips() {
        if (!graph) return;
        clips.resize(graph->states.size());
        for (size_t i = 0; i < clips.size(); ++i) {
            Clip* clip = controller->ClipOf(int(i));
            // An unchanged clip keeps its tie.
            if (clip == (clips[i] ? clips[i]->clip.Get() : nullptr)) continue;
            clips[i] = nullptr;
            if (!clip) continue;
            // States with the same clip share one tie: if states 0 and 2 both play it, 2 takes
            // over what was made for 0.
            for (const auto& other : clips)
                if (other && other->clip == clip) clips[i] = other;
            if (!clips[i]) clips[i] = rig.Tie(*owner.Host(), *clip);
        }
        // The records hold clip and length, which may just have changed.
        if (current.state >= 0) NoteRecords();
    }

    void Bind() {
        rig.Forget();
        // TakeClips skips clips that are tied already, so all ties are removed to have them made
        // again.
        std::ranges::fill(clips, nullptr);
        TakeClips();
        if (isBlending) rig.BeginBlend(clips[entered.state].get(), false);
    }

    // ---- states ----

    bool Ask(NameId state, float blend, double at) {
        // An unknown state leaves an earlier request in place.
        const int found = controller ? controller->Find(state) : -1;
        if (found < 0) {
            Log::Once(Log::Level::Warning, "\"" + owner.Name() + "\" has no state \"" + state.Name() + "\"");
            return false;
        }
        request = {found, blend, at};
        return true;
    }

    // Blends from what is shown now, or cuts if there is no blend time or nothing plays yet.
    // `isBlending` is read twice before it is set, to learn whether this blend interrupts another.
    void Start(int state, float blend, double at) {
        if (blend > 0 && current.state >= 0) {
            rig.BeginBlend(clips[state].get(), isBlending);
            isFromMix = isBlending;
            isBlending = true;
            blendLength = blend;
            blendTime = 0;
            entered.Begin(state, at);
        } else {
            isBlending = false;
            current.Begin(state, at);
        }
    }

    void TakeRequest() {
        if (request.state < 0) return;
        const Request taken = std::exchange(request, {});
        Start(taken.state, taken.blend, taken.at);
    }

    bool IsSet(const std::vector<NameId>& names, NameId name) const { return std::ranges::find(names, name) != names.end(); }

    // With `atEnd`, the move to make when the current state ends; otherwise the first move that a trigger or switch causes now.
    const Controller::Move* FindMove(bool atEnd) {
        // The order of moves in the graph decides which one wins if several are possible.
        for (const Controller::Move& move : graph->moves) {
            if (move.from != current.state || (move.when == When::End) != atEnd) continue;
            if (atEnd || (move.when == When::On && IsSet(switches, move.name)) || (move.when == When::Off && !IsSet(switches, move.name)))
                return &move;
            if (move.when == When::Trigger && IsSet(triggers, move.name)) {
                // A trigger is used up only by the move it causes. Others stay set, for this state
                // or a later one.
                std::erase(triggers, move.name);
                return &move;
            }
        }
        return nullptr;
    }

    // A state started beyond its clip's length ends where it started: with a length of 1 and a
    // start at 1.5, the end is 1.5.
    double EndOf(const Playing& playing) const { return std::max<double>(LengthOf(playing.state), playing.start); }

    // Moves a state's clock and gathers the events it passes, though none after `until`. `late` is
    // how much of the step had gone by when the state began.
    void Pass(Playing& playing, double delta, double until = HUGE_VAL, double late = 0) {
        if (std::exchange(playing.isFresh, false)) return;
        const double from = playing.time;
        playing.time += delta;
        const Clip* clip = ClipOf(playing.state);
        // With no time passed, `hasLanded` stays set, so events at the start are still gathered by
        // the first step that moves.
        if (playing.time == from) return;
        if (clip) controllerEvents.Gather(*clip, from, std::min(playing.time, until), playing.hasLanded, late);
        playing.hasLanded = false;
    }

    // Moves that wait for a state's end are looked for once no blend is running. The new state may
    // have passed its end during the blend, and the loop below then makes up for that time. At
    // most 100 moves are made in a step, so a ring of very short states can't hold it up
    // endlessly.
    void Advance(double delta) {
        const Controller::Move* atEnd = nullptr;
        if (isBlending) {
            const bool isNew = entered.isFresh;
            Pass(current, delta);
            Pass(entered, delta);
            // The step that first shows the new state doesn't count, so the blend begins at 0.
            if (!isNew) blendTime += delta;
            if (blendTime < blendLength) return;
            EndBlend();
            atEnd = FindMove(true);
        } else {
            // Found before the clock moves: if the state is going to be left at its end, events
            // beyond that end must not be gathered.
            atEnd = FindMove(true);
            Pass(current, delta, atEnd ? EndOf(current) : HUGE_VAL);
        }
        // The next state starts with the time that has passed since the end of this one, and may itself end within that time.
        for (int moves = 0; atEnd && moves < 100; ++moves) {
            // With a length of 1, a time of 0.9 and a step of 0.25, the clock is at 1.15 and 0.15
            // is left. The next state advances by 0.15, and its events are 0.1 late.
            const double left = current.time - EndOf(current);
            // A state that hasn't advanced since its start isn't left yet, so it is shown at least
            // once.
            if (left < 0 || current.time == current.start) return;
            Start(atEnd->to, atEnd->blend, 0);
            Playing& next = isBlending ? entered : current;
            // Begin has marked it as fresh, which would make Pass skip the time that is left.
            next.isFresh = false;
            atEnd = isBlending ? nullptr : FindMove(true);
            Pass(next, left, atEnd ? EndOf(next) : HUGE_VAL, delta - left);
            // A blend of 0.1 with 0.15 left is over at once, and the new state's own end may
            // follow in this step.
            if (isBlending && (blendTime = left) >= blendLength) {
                EndBlend();
                atEnd = FindMove(true);
            }
        }
    }

    // The new state becomes the current one, with its time and cursors. What remains in `entered`
    // is overwritten by the next blend.
    void EndBlend() {
        std::swap(current, entered);
        isBlending = false;
    }

    // ---- the pose ----

    float PlaceOf(const Playing& playing) const {
        const Clip* clip = ClipOf(playing.state);
        if (!clip) return 0;
        const double length = clip->Length();
        // A looping clip shows its last moment, not its first, when a pass is exactly complete:
        // with a length of 2, time 4 gives 2 and time 5 gives 1. Without looping, the end is held.
        if (!clip->Loops() || length == 0 || playing.time <= length) return float(std::min(playing.time, length));
        const double place = std::fmod(playing.time, length);
        return float(place == 0 ? length : place);
    }

    // A blend that interrupted another has no single old clip, so the old side gets null. The
    // blend length can't be 0 here, since Start blends only with a length above 0. Without a
    // blend, a state that has no clip writes nothing.
    void Show() {
        const Rig::Tied* now = current.state >= 0 ? clips[current.state].get() : nullptr;
        if (isBlending) {
            rig.MixOld(isFromMix ? nullptr : now, PlaceOf(current), current.cursors);
            rig.MixNew(clips[entered.state].get(), PlaceOf(entered), entered.cursors, float(blendTime / blendLength));
            rig.WriteMix();
        } else if (now) {
            rig.Show(*now, PlaceOf(current), current.cursors);
        }
    }

    void Note(StateRecord& record, const Playing& playing) const {
        const Controller::State& state = graph->states[playing.state];
        record.name = state.id;
        record.nameInLayer = state.idInLayer;
        record.clip = ClipOf(playing.state);
        record.length = LengthOf(playing.state);
        record.time = playing.time;
    }
    void NoteRecords() {
        Note(currentRecord, current);
        Note(enteredRecord, isBlending ? entered : current);
    }
};

static const bool isControllerStepped = Stepped<StateController>::Register(FrameLoop::Phase::Animation, 0);

// Defined here because unique_ptr needs the complete Player, which the header only declares.
StateController::StateController() = default;
StateController::~StateController() = default;

// Templates set `controller` directly, and so does copying the component. So each call checks whether it has changed.
StateController::Player& StateController::Need() const {
    auto& self = const_cast<StateController&>(*this);
    if (!player_) self.player_ = std::make_unique<Player>(self);
    // Templates don't take their controller, so they have no graph and don't play.
    if (player_->controller.Held() != controller.Held() && Host() && !Host()->IsTemplate()) player_->Take(controller);
    return *player_;
}

void StateController::SetController(Asset<::Controller> next) {
    controller = std::move(next);
    Need();
}

void StateController::Bind() { Need().Bind(); }
void StateController::TakeClips() {
    if (IsAlive()) player_->TakeClips();
}

// Asks the controller itself, so no Player is needed and no warning is logged.
bool StateController::HasState(NameId state) const { return controller && controller->Find(state) >= 0; }
bool StateController::Play(NameId state, double atSeconds) { return Need().Ask(state, 0, atSeconds); }
bool StateController::PlayAtPass(NameId state, double passes) {
    Player& player = Need();
    if (!player.Ask(state, 0, 0)) return false;
    // The length is known only once Ask has found the state: 1.5 passes of a 2-second clip start
    // at second 3.
    player.request.at = passes * player.LengthOf(player.request.state);
    return true;
}
bool StateController::Blend(NameId state, float blendSeconds, double atSeconds) { return Need().Ask(state, blendSeconds, atSeconds); }

void StateController::Move(double delta) {
    Player& player = Need();
    if (!player.graph) return;
    // A request goes before triggers and switches. During a blend those have to wait, and a
    // trigger stays set meanwhile.
    if (player.request.state >= 0) player.TakeRequest();
    else if (!player.isBlending && player.current.state >= 0)
        if (const auto* move = player.FindMove(false)) player.Start(move->to, move->blend, 0);
    if (player.current.state < 0) return;
    // A negative speed stands still instead of playing backwards.
    player.Advance(delta * std::max(speed, 0.0f));
    player.NoteRecords();
    // Held here because no member may be used after Show.
    const Ref<SceneObject> host = Host();
    player.Show();  // may switch objects on, and their components may destroy this one
    controllerEvents.Call(host.Get());
}

void StateController::Evaluate() {
    Player& player = Need();
    // The state stays fresh, so the next step shows its start once more before time moves on.
    player.TakeRequest();
    if (player.current.state < 0) return;
    player.NoteRecords();
    player.Show();
}

const StateRecord& StateController::Current() const { return Need().currentRecord; }
const StateRecord& StateController::Entered() const { return Need().enteredRecord; }
bool StateController::IsBlending() const { return Need().isBlending; }

static bool Knows(const std::vector<NameId>& names, NameId name, const Object& who) {
    if (std::ranges::find(names, name) != names.end()) return true;
    Log::Once(Log::Level::Warning, "\"" + who.Name() + "\" has no trigger or switch \"" + name.Name() + "\"");
    return false;
}

void StateController::SetTrigger(NameId trigger) {
    Player& player = Need();
    // Setting a trigger again before it is used changes nothing; it causes one move.
    if (player.graph && Knows(player.graph->triggers, trigger, *this) && !player.IsSet(player.triggers, trigger)) player.triggers.push_back(trigger);
}
void StateController::ClearTrigger(NameId trigger) { std::erase(Need().triggers, trigger); }
void StateController::SetSwitch(NameId name, bool on) {
    Player& player = Need();
    if (!player.graph || !Knows(player.graph->switches, name, *this)) return;
    // Removing it first keeps a name from being listed twice when it is switched on again.
    std::erase(player.switches, name);
    if (on) player.switches.push_back(name);
}
bool StateController::IsOn(NameId name) const { return Need().IsSet(Need().switches, name); }

void StateController::OnWake() { Need(); }
void StateController::OnEnabled() { Stepped<StateController>::Add(*this); }
void StateController::OnDisabled() { Stepped<StateController>::Remove(*this); }

DESCRIBE(StateController, FIELDS(controller, speed, animatesWhenHidden, takesOverTravel))
