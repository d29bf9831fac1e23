/*
 * Moves values over time. Make puts each tween into a slot of the one Tweens object, and the
 * functions of Tween and Sequence find that slot again through the id in the handle. In each frame
 * StepAll advances the time of a tween and ShowAt writes its value, with Begin before the first
 * write and End after the last. A sequence takes the same path, but plays its parts and calls in
 * order of time through PlayItems. Shakes are instead laid over the objects' places for layout and
 * drawing, then taken off. Callbacks may create or end tweens in the middle of all this, which
 * decides much of the order below.
 */
#include "engine/motion/Tween.h"

#include <algorithm>
#include <deque>
#include <limits>
#include <optional>
#include <utility>

#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/motion/TweenRun.h"

using Call = Tween::Call;
using Moved = TweenRun::Moved;
using Run = TweenRun;
using Item = TweenRun::Item;

// Later than the time of any item, so Complete can play a whole sequence through PlayItems.
static constexpr double Endless = std::numeric_limits<double>::infinity();

class Tweens {
public:
    // Created on first use and never destroyed, so it is there for static initializers and for
    // handles used during shutdown.
    static Tweens& Get() {
        static auto* tweens = new Tweens;
        return *tweens;
    }

    // Returns an empty handle without a target, except for a sequence, which has none of its own.
    // The id holds the slot's generation in the upper 32 bits and the slot's index plus 1 in the
    // lower: slot 2 in generation 5 gives 0x500000003. Because of the plus 1, no tween has the id
    // 0 of an empty handle.
    static Tween Make(Moved kind, Object* target, float seconds, Ease ease, Vector3 end = {}, uint8_t mask = 1) {
        if (!target && kind != Moved::Sequence) return {};
        Tweens& all = Get();
        uint32_t place = uint32_t(all.runs_.size());
        if (all.free_.empty()) {
            all.runs_.emplace_back();
        } else {
            place = all.free_.back();
            all.free_.pop_back();
        }
        all.active_.push_back(place);
        Run& run = all.runs_[place];
        run.isOver = false;
        run.kind = kind;
        run.target = target;
        // A negative duration becomes 0, and such a tween ends at its first step.
        run.seconds = std::max(seconds, 0.0f);
        run.ease = ease;
        run.end = end;
        run.mask = mask;
        return Tween(uint64_t(run.generation) << 32 | (place + 1));
    }

    // Gives null for an empty handle, for a tween that is over, and for a slot that has been given
    // to another tween since, whose generation differs. Here place is still the index plus 1.
    static Run* Find(uint64_t id) {
        const size_t place = uint32_t(id);
        if (!id || place > Get().runs_.size()) return nullptr;
        Run& run = Get().runs_[place - 1];
        return run.generation == id >> 32 && !run.isOver ? &run : nullptr;
    }
    static Run* Find(const Tween& tween) { return Find(tween.id_); }
    static uint64_t IdOf(const Tween& tween) { return tween.id_; }

    void StepAll() {
        const double delta = FrameTime::Delta();
        // Goes by index, as callbacks may append to active_. Tweens added meanwhile are reached in
        // the same frame.
        for (size_t i = 0; i < active_.size(); ++i) {
            Run& run = runs_[active_[i]];
            // Parts are moved by their sequence, at its time.
            if (run.isOver || run.isPaused || run.isPart) continue;
            // A fresh tween is first shown without adding this frame's delta, as it didn't exist
            // during that time.
            if (!std::exchange(run.isFresh, false)) run.time += delta;
            ShowAt(run, run.time);
        }
        // Slots are freed only here, so a tween may end during its own callbacks.
        std::erase_if(active_, [&](uint32_t place) {
            Run& run = runs_[place];
            if (!run.isOver) return false;
            const uint32_t generation = run.generation + 1;
            // Resetting the slot also releases what the callbacks have captured. The generation
            // must outlive the reset and grow, or old handles would find the slot's next tween.
            run = Run();
            run.generation = generation;
            free_.push_back(place);
            return true;
        });
    }

    // Begins the tween first if needed, so onStart runs and the start value is read even if it has
    // never been stepped.
    void Complete(Run& run) {
        if (!Begin(run)) return;
        if (run.kind == Moved::Sequence) {
            PlayItems(run, Endless);
            if (run.isOver) return;
        } else {
            run.Write(1, true);
            Tell(run.onWrite, run);
        }
        End(run);
    }

    // Ends the tween, and all parts of a sequence, without their callbacks.
    static void Drop(Run& run) {
        // Set before the parts are visited, so the sequence already counts as over while they are
        // dropped.
        run.isOver = true;
        for (const Item& item : run.items)
            if (Run* part = Find(item.tween)) Drop(*part);
    }

    void PutOnShakes() {
        for (size_t i = 0; i < active_.size(); ++i) {
            const Run& run = runs_[active_[i]];
            if (run.kind != Moved::Shake || run.isOver || !run.hasBegun || !run.target) continue;
            Placement& place = run.Place();
            // Several shakes of one object add up, and each records the place that the one before
            // it has left: from x = 10, offsets of 1 and 2 record 10 and 11, and the object is
            // drawn at 13.
            Shaken shaken{static_cast<SceneObject*>(run.target.Get()), place.LocalPosition(), {}, {}};
            if (Rectangle* rect = place.Rect()) shaken.anchored = rect->AnchoredPosition();
            place.SetLocalPosition(shaken.position + run.ShakenBy());
            shaken.away = place.LocalPosition();
            shaken_.push_back(shaken);
        }
    }
    void TakeOffShakes() {
        // Goes backwards, as each record fits only the place left by its own shake: 13 goes back
        // to 11, then 11 to 10. From the front, the first record would expect 11, find 13 and be
        // skipped.
        for (; !shaken_.empty(); shaken_.pop_back()) {
            const Shaken& shaken = shaken_.back();
            if (!shaken.object || shaken.object->place.LocalPosition() != shaken.away) continue;  // destroyed or moved meanwhile
            Placement& place = shaken.object->place;
            // Restores stored values instead of subtracting, so that rounding errors don't add up.
            if (Rectangle* rect = place.Rect()) rect->SetAnchoredPosition(shaken.anchored);
            else place.SetLocalPosition(shaken.position);
        }
    }

private:
    struct Shaken {
        Ref<SceneObject> object;
        Vector3 position;
        Vector2 anchored;
        Vector3 away;
    };

    // Runs a callback. An exception ends only this callback. False if the tween has ended meanwhile.
    static bool Tell(Call& call, Run& run) {
        if (!call) return true;
        Call now = std::move(call);  // it may be replaced while it runs
        call = nullptr;
        try {
            now();
        } catch (...) {
            LogFailure("tween", run.target.Get());
        }
        // Puts the callback back for the next time, as onWrite runs repeatedly, unless it has set
        // a new one for itself.
        if (!call) call = std::move(now);
        return !run.isOver;
    }

    // On the first call for a tween, runs its onStart and reads the start value. False if the tween has ended.
    bool Begin(Run& run) {
        // A tween whose target has been destroyed ends here, before any callback.
        if (run.kind != Moved::Sequence && !run.target) run.isOver = true;
        if (run.isOver || run.hasBegun) return !run.isOver;
        // Set before onStart, so that a callback that completes its own tween doesn't begin it
        // again. As ReadStart comes after onStart, the callback can still set the value to start
        // from.
        run.hasBegun = true;
        if (!Tell(run.onStart, run)) return false;
        run.ReadStart();
        // Earlier tweens of the same value no longer write it.
        const TweenRun::Disputed value = run.Value();
        // Numbers without a name are never matched with each other, even if they have the same
        // owner.
        if (value == TweenRun::Disputed::None || (run.kind == Moved::Number && run.name == 0)) return true;
        for (uint32_t place : active_) {
            Run& other = runs_[place];
            if (&other != &run && other.hasBegun && !other.isOver && other.target == run.target && other.Value() == value && other.name == run.name &&
                other.field == run.field)
                other.mask &= ~run.mask;
        }
        return true;
    }

    // Shows the tween at a time counted from its own beginning. StepAll calls this for single
    // tweens and sequences, ShowItems for parts.
    void ShowAt(Run& run, double time) {
        if (!Begin(run)) return;
        if (run.kind == Moved::Sequence) {
            PlayItems(run, time);
            if (run.isOver || !Tell(run.onWrite, run)) return;
            // The sequence goes on while an item has yet to begin or a part still runs, including
            // those that onWrite has just added. One without items ends at its first step, so they
            // must be added before that.
            for (const Item& item : run.items)
                if (!item.hasBegun || Find(item.tween)) return;
            return End(run);
        }
        run.time = time;
        // With a duration of 0 this is true at once, so the division below never has 0 as its
        // divisor. The end is written as exactly 1, whatever the ease function would give.
        const bool isEnd = time >= run.seconds;
        run.Write(isEnd ? 1 : run.ease(float(time / run.seconds)), isEnd);
        if (Tell(run.onWrite, run) && isEnd) End(run);
    }

    void End(Run& run) {
        // Set before onEnd, so the callback sees its tween as over and can't end it a second time
        // through its handle.
        run.isOver = true;
        Tell(run.onEnd, run);
    }

    // A sequence lasts until its latest item ends, counting nested sequences; calls and parts that
    // are over add no length. A part of 2 seconds at 1 and a call at 2.5 give 3.
    static double LengthOf(const Run& run) {
        if (run.kind != Moved::Sequence) return run.seconds;
        double length = 0;
        for (const Item& item : run.items) {
            const Run* part = Find(item.tween);
            length = std::max(length, item.at + (part ? LengthOf(*part) : 0));
        }
        return length;
    }

    // Whether all objects that the sequence moves are gone. Its callbacks aren't needed then.
    static bool HasLostAll(const Run& sequence) {
        bool hasTargets = false;
        for (const Item& item : sequence.items) {
            if (item.target) return false;
            // The serial tells an item whose object is gone from one that never had an object,
            // such as a call. A sequence of calls alone must keep running.
            hasTargets = hasTargets || item.target.Serial();
        }
        return hasTargets;
    }

    // A part of a sequence begins or ends.
    struct Moment {
        size_t item;
        double at;
        bool isEnd;
    };
    // The sequence's next one until `time`. If several are at the same time, ends come before beginnings, so that a part can start where another one
    // has ended.
    static std::optional<Moment> NextMoment(const Run& sequence, double time) {
        std::optional<Moment> next;
        const auto order = [](const Moment& moment) { return std::pair(moment.at, !moment.isEnd); };
        for (size_t i = 0; i < sequence.items.size(); ++i) {
            const Item& item = sequence.items[i];
            const Run* part = Find(item.tween);
            if (item.hasBegun && !part) continue;  // it is over
            const Moment moment{i, item.hasBegun ? item.at + LengthOf(*part) : item.at, item.hasBegun};
            // At equal times, false sorts before true, so an end wins; among equals the item added
            // first stays. With A from 0 to 1, B at 1 and a frame that jumps to 1.5, the order is
            // A begins, A ends, B begins. B thus reads its start value after A has written its
            // end.
            if (moment.at <= time && (!next || order(moment) < order(*next))) next = moment;
        }
        return next;
    }

    // Plays all moments up to `time` one by one, then moves the parts still running. The next
    // moment is searched anew each time, as a callback may have added items or ended parts.
    void PlayItems(Run& sequence, double time) {
        while (!HasLostAll(sequence)) {
            const std::optional<Moment> next = NextMoment(sequence, time);
            if (!next) return ShowItems(sequence, time);
            Item& item = sequence.items[next->item];
            // Marked before anything runs, so that the next search finds the item's end, or
            // nothing more for a call.
            item.hasBegun = true;
            if (Run* part = Find(item.tween)) {
                if (next->isEnd) Complete(*part);
                else Begin(*part);
            } else if (Call call = std::move(item.call)) {
                Tell(call, sequence);
            }
            if (sequence.isOver) return;
        }
        // None of the objects is left, so the rest is given up without callbacks.
        Drop(sequence);
    }

    // Moves the parts that run at this time.
    void ShowItems(Run& sequence, double time) {
        for (size_t i = 0; i < sequence.items.size() && !sequence.isOver; ++i) {
            const Item& item = sequence.items[i];
            // A part counts from its own place in the sequence: at 2.5 seconds, a part at 2 is
            // shown at 0.5.
            if (Run* part = Find(item.tween); part && item.hasBegun && !part->isPaused) ShowAt(*part, time - item.at);
        }
    }

    std::deque<Run> runs_;  // a deque, as references to them must stay valid when callbacks add tweens
    std::vector<uint32_t> active_, free_;
    std::vector<Shaken> shaken_;
};

// Registers the three steps during static initialization. The order -1000 puts the shakes on, and
// takes them off, ahead of functions with larger orders in the same phases.
static const bool isTweenStepped = [] {
    using FrameLoop::Phase;
    FrameLoop::Add(Phase::Tweens, [] { Tweens::Get().StepAll(); });
    FrameLoop::Add(Phase::Layout, [] { Tweens::Get().PutOnShakes(); }, -1000);
    FrameLoop::Add(Phase::AfterDrawing, [] { Tweens::Get().TakeOffShakes(); }, -1000);
    return true;
}();

// ---- what callers see ----

Tween Tween::Position(SceneObject* object, Vector3 end, float seconds, Ease ease) {
    return Tweens::Make(Moved::Position, object, seconds, ease, end, 7);
}
Tween Tween::LocalPosition(SceneObject* object, Vector3 end, float seconds, Ease ease) {
    return Tweens::Make(Moved::LocalPosition, object, seconds, ease, end, 7);
}
Tween Tween::LocalX(SceneObject* object, float end, float seconds, Ease ease) {
    // Mask bit 1 stands for x, 2 for y; the zeros for the other axes are only fillers.
    return Tweens::Make(Moved::LocalPosition, object, seconds, ease, {end, 0, 0}, 1);
}
Tween Tween::LocalY(SceneObject* object, float end, float seconds, Ease ease) {
    return Tweens::Make(Moved::LocalPosition, object, seconds, ease, {0, end, 0}, 2);
}
Tween Tween::Scale(SceneObject* object, Vector3 end, float seconds, Ease ease) { return Tweens::Make(Moved::Scale, object, seconds, ease, end, 7); }

static Tween Turned(Moved kind, SceneObject* object, Vector3 degrees, float seconds, Ease ease, Turn turn) {
    const Tween tween = Tweens::Make(kind, object, seconds, ease, degrees);
    // There is no run if the object was null.
    if (Run* run = Tweens::Find(tween)) run->turn = turn;
    return tween;
}
Tween Tween::Rotation(SceneObject* object, Vector3 degrees, float seconds, Ease ease, Turn turn) {
    return Turned(Moved::Rotation, object, degrees, seconds, ease, turn);
}
Tween Tween::LocalRotation(SceneObject* object, Vector3 degrees, float seconds, Ease ease, Turn turn) {
    return Turned(Moved::LocalRotation, object, degrees, seconds, ease, turn);
}

static Tween OfRectangle(Moved kind, SceneObject* object, Vector2 end, float seconds, Ease ease, uint8_t mask) {
    if (object) object->place.MakeRect();
    return Tweens::Make(kind, object, seconds, ease, end, mask);
}
Tween Tween::AnchoredPosition(SceneObject* object, Vector2 end, float seconds, Ease ease) {
    return OfRectangle(Moved::AnchoredPosition, object, end, seconds, ease, 3);
}
Tween Tween::AnchoredX(SceneObject* object, float end, float seconds, Ease ease) {
    return OfRectangle(Moved::AnchoredPosition, object, {end, 0}, seconds, ease, 1);
}
Tween Tween::AnchoredY(SceneObject* object, float end, float seconds, Ease ease) {
    return OfRectangle(Moved::AnchoredPosition, object, {0, end}, seconds, ease, 2);
}
Tween Tween::Pivot(SceneObject* object, Vector2 end, float seconds, Ease ease) { return OfRectangle(Moved::Pivot, object, end, seconds, ease, 3); }
Tween Tween::Size(SceneObject* object, Vector2 end, float seconds, Ease ease) { return OfRectangle(Moved::Size, object, end, seconds, ease, 3); }

Tween Tween::Alpha(SceneBehaviour* component, float end, float seconds, Ease ease) {
    if (!component) return {};
    const Field* field = component->Class().FindField("alpha");
    size_t offset = 0;
    if (!field) {
        field = component->Class().FindField("color");
        offset = offsetof(Color, a);
    }
    // The offset also tells which field was found: 0 means `alpha`, which must be a float,
    // anything else `color`. This relies on `a` not being the first member of Color.
    if (!field || field->type->kind != (offset ? Kind::Color : Kind::Float)) {
        Log::Once(Log::Level::Warning, std::string("a ") + component->Class().name + " has no alpha");
        return {};
    }
    const Tween tween = Tweens::Make(Moved::Field, component, seconds, ease, {end, 0, 0});
    // Needs no check for null, as the component exists and Make has therefore just created a run.
    // Begin compares this address to find older tweens of the same alpha.
    Tweens::Find(tween)->field = static_cast<char*>(field->In(static_cast<Object*>(component))) + offset;
    return tween;
}

Tween Tween::Number(Object* owner, std::function<float()> get, std::function<void(float)> set, float end, float seconds, Ease ease, NameId name) {
    const Tween tween = Tweens::Make(Moved::Number, owner, seconds, ease, {end, 0, 0});
    if (Run* run = Tweens::Find(tween)) {
        run->get = std::move(get);
        run->set = std::move(set);
        run->name = name;
    }
    return tween;
}

Tween Tween::Shake(SceneObject* object, float seconds, float strength, int swings) {
    const Tween tween = Tweens::Make(Moved::Shake, object, seconds, {});
    if (Run* run = Tweens::Find(tween)) {
        run->swings.strength = strength;
        run->swings.count = std::max(swings, 1);
    }
    return tween;
}
void Tween::SeedShakes(uint32_t seed) { TweenRun::shakeSeed = seed; }

Tween& Tween::OnStart(Call call) {
    if (Run* run = Tweens::Find(*this)) run->onStart = std::move(call);
    return *this;
}
Tween& Tween::OnWrite(Call call) {
    if (Run* run = Tweens::Find(*this)) run->onWrite = std::move(call);
    return *this;
}
Tween& Tween::OnEnd(Call call) {
    if (Run* run = Tweens::Find(*this)) run->onEnd = std::move(call);
    return *this;
}

void Tween::Pause() const {
    if (Run* run = Tweens::Find(*this)) run->isPaused = true;
}
void Tween::GoOn() const {
    // A single tween continues where it stopped, as its time stood still. A part jumps to where
    // its sequence is by now.
    if (Run* run = Tweens::Find(*this)) run->isPaused = false;
}
void Tween::Complete() const {
    if (Run* run = Tweens::Find(*this)) Tweens::Get().Complete(*run);
}
void Tween::Drop() const {
    if (Run* run = Tweens::Find(*this)) Tweens::Drop(*run);
}
bool Tween::IsOver() const { return !Tweens::Find(*this); }

Sequence::Sequence() : Tween(Tweens::Make(Moved::Sequence, nullptr, 0, {})) {}

Sequence& Sequence::At(float seconds, const Tween& tween) {
    Run *run = Tweens::Find(*this), *part = Tweens::Find(tween);
    if (!run || !part || run == part) return *this;
    // From now on StepAll leaves the tween to the sequence.
    part->isPart = true;
    // The target is kept in the item too, as HasLostAll needs it even after the part's slot has
    // been freed.
    run->items.push_back({seconds, Tweens::IdOf(tween), part->target, {}});
    return *this;
}
Sequence& Sequence::At(float seconds, Call call) {
    // The id 0 finds no tween, which makes PlayItems run the call instead.
    if (Run* run = Tweens::Find(*this)) run->items.push_back({seconds, 0, {}, std::move(call)});
    return *this;
}
