#include "engine/motion/Tween.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <deque>
#include <limits>

#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Log.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"

namespace {

using Call = Tween::Call;

constexpr double Endless = std::numeric_limits<double>::infinity();

// What two tweens may dispute about. The numbers of one value are told apart: x can be taken over alone.
enum class Value : uint8_t { Position, Rotation, Scale, Pivot, Size, Number, None };
enum class Moved : uint8_t {
    Position, LocalPosition, AnchoredPosition, Rotation, LocalRotation, Scale, Pivot, Size, Field, Number, Sequence, Shake,
};

Value ValueOf(Moved kind) {
    switch (kind) {
        case Moved::Position: case Moved::LocalPosition: case Moved::AnchoredPosition: return Value::Position;
        case Moved::Rotation: case Moved::LocalRotation: return Value::Rotation;
        case Moved::Scale: return Value::Scale;
        case Moved::Pivot: return Value::Pivot;
        case Moved::Size: return Value::Size;
        case Moved::Field: case Moved::Number: return Value::Number;
        case Moved::Sequence: case Moved::Shake: return Value::None;
    }
    return Value::None;
}

struct Item {
    double at;
    uint64_t tween;  // none: a call
    Ref<Object> target;
    Call call;
    bool hasBegun = false;
};

// Where a shaken object is pulled to, one swing after the other.
struct Swings {
    float strength = 0;
    int count = 1, now = 0;
    Vector3 from, to;
};

struct Run {
    uint32_t generation = 1;
    bool isOver = true, isPaused = false;
    bool isPart = false;    // of a sequence, which moves it
    bool isFresh = true;    // shows its start in the next step
    bool hasBegun = false;  // has read its start value
    Moved kind{};
    Turn turn{};
    uint8_t mask = 0;  // the numbers that it writes
    Ease ease;
    float seconds = 0;
    double time = 0;
    Ref<Object> target;
    void* field = nullptr;
    NameId name;
    Quaternion startRotation;
    Vector3 start, end;
    std::function<float()> get;
    std::function<void(float)> set;
    Call onStart, onWrite, onEnd;
    std::vector<Item> items;
    Swings swings;

    SceneObject& Host() const { return static_cast<SceneObject&>(*target); }
};

uint32_t shakeSeed = 1;
float Random() {  // -1..1
    shakeSeed = shakeSeed * 1664525u + 1013904223u;
    return float(shakeSeed >> 8) / float(1 << 23) - 1;
}

}  // namespace

class Tweens {
public:
    static Tweens& Get() {
        static auto* tweens = new Tweens;
        return *tweens;
    }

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
        run.seconds = std::max(seconds, 0.0f);
        run.ease = ease;
        run.end = end;
        run.mask = mask;
        return Tween(uint64_t(run.generation) << 32 | (place + 1));
    }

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
        for (size_t i = 0; i < active_.size(); ++i) {
            Run& run = runs_[active_[i]];
            if (run.isOver || run.isPaused || run.isPart) continue;
            if (!std::exchange(run.isFresh, false)) run.time += delta;
            ShowAt(run, run.time);
        }
        // Only here are places given back, so a tween can end while its own calls are under way.
        std::erase_if(active_, [&](uint32_t place) {
            Run& run = runs_[place];
            if (!run.isOver) return false;
            const uint32_t generation = run.generation + 1;
            run = Run();
            run.generation = generation;
            free_.push_back(place);
            return true;
        });
    }

    void Complete(Run& run) {
        if (!Begin(run)) return;
        if (run.kind == Moved::Sequence) {
            PlayItems(run, Endless);
            if (run.isOver) return;
        } else {
            Write(run, 1, true);
            Tell(run.onWrite, run);
        }
        End(run);
    }

    void PutOnShakes() {
        for (size_t i = 0; i < active_.size(); ++i) {
            const Run& run = runs_[active_[i]];
            if (run.kind != Moved::Shake || run.isOver || !run.hasBegun || !run.target) continue;
            Placement& place = run.Host().place;
            Shaken shaken{static_cast<SceneObject*>(run.target.Get()), place.LocalPosition(), {}, {}};
            if (Rectangle* rect = place.Rect()) shaken.anchored = rect->AnchoredPosition();
            place.SetLocalPosition(shaken.position + OffsetOf(run));
            shaken.away = place.LocalPosition();
            shaken_.push_back(shaken);
        }
    }
    void TakeOffShakes() {
        for (; !shaken_.empty(); shaken_.pop_back()) {
            const Shaken& shaken = shaken_.back();
            if (!shaken.object || shaken.object->place.LocalPosition() != shaken.away) continue;  // placed anew while drawn
            Placement& place = shaken.object->place;
            // Each by what is stored, so that nothing drifts.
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

    // What it raises costs this call only. False when the tween ended in it.
    static bool Tell(Call& call, Run& run) {
        if (!call) return true;
        Call now = std::move(call);  // it may be replaced while it runs
        call = nullptr;
        try {
            now();
        } catch (...) {
            LogFailure("tween", run.target.Get());
        }
        if (!call) call = std::move(now);
        return !run.isOver;
    }

    // Its turn has come. False when it is over instead.
    bool Begin(Run& run) {
        if (run.kind != Moved::Sequence && !run.target) run.isOver = true;
        if (run.isOver || run.hasBegun) return !run.isOver;
        run.hasBegun = true;
        if (!Tell(run.onStart, run)) return false;
        ReadStart(run);
        // From now on this one writes the value.
        const Value value = ValueOf(run.kind);
        if (value == Value::None || (run.kind == Moved::Number && run.name == 0)) return true;
        for (uint32_t place : active_) {
            Run& other = runs_[place];
            if (&other != &run && other.hasBegun && !other.isOver && other.target == run.target && ValueOf(other.kind) == value &&
                other.name == run.name && other.field == run.field)
                other.mask &= ~run.mask;
        }
        return true;
    }

    void ShowAt(Run& run, double time) {
        if (!Begin(run)) return;
        if (run.kind == Moved::Sequence) {
            PlayItems(run, time);
            if (run.isOver || !Tell(run.onWrite, run)) return;
            for (const Item& item : run.items)
                if (!item.hasBegun || Find(item.tween)) return;
            return End(run);
        }
        run.time = time;
        const bool isEnd = time >= run.seconds;
        Write(run, isEnd ? 1 : run.ease(float(time / run.seconds)), isEnd);
        if (Tell(run.onWrite, run) && isEnd) End(run);
    }

    void End(Run& run) {
        run.isOver = true;
        Tell(run.onEnd, run);
    }

    static double LengthOf(const Run& run) {
        if (run.kind != Moved::Sequence) return run.seconds;
        double length = 0;
        for (const Item& item : run.items) {
            const Run* part = Find(item.tween);
            length = std::max(length, item.at + (part ? LengthOf(*part) : 0));
        }
        return length;
    }

    // With everything that it moved gone, nobody can want its calls.
    static bool HasLostAll(const Run& sequence) {
        bool hasTargets = false;
        for (const Item& item : sequence.items) {
            if (item.target) return false;
            hasTargets = hasTargets || item.target.Serial();
        }
        return hasTargets;
    }

    // All that begins or ends up to a time happens in its order, so that each part sets out from where the last one led.
    void PlayItems(Run& sequence, double time) {
        while (true) {
            if (HasLostAll(sequence)) {
                sequence.isOver = true;
                return;
            }
            size_t next = sequence.items.size();
            double nextAt = Endless;
            bool isEnd = false;
            for (size_t i = 0; i < sequence.items.size(); ++i) {
                const Item& item = sequence.items[i];
                const Run* part = Find(item.tween);
                if (item.hasBegun && !part) continue;
                const double at = item.hasBegun ? item.at + LengthOf(*part) : item.at;
                if (at > time || at > nextAt || (at == nextAt && next < sequence.items.size() && (isEnd || !item.hasBegun))) continue;
                next = i;
                nextAt = at;
                isEnd = item.hasBegun;
            }
            if (next == sequence.items.size()) break;
            Item& item = sequence.items[next];
            item.hasBegun = true;
            if (Run* part = Find(item.tween)) {
                if (isEnd) Complete(*part);
                else Begin(*part);
            } else if (Call call = std::move(item.call)) {
                Tell(call, sequence);
            }
            if (sequence.isOver) return;
        }
        for (size_t i = 0; i < sequence.items.size() && !sequence.isOver; ++i) {
            const Item& item = sequence.items[i];
            if (Run* part = Find(item.tween); part && item.hasBegun && !part->isPaused) ShowAt(*part, time - item.at);
        }
    }

    // ---- values ----

    static void ReadStart(Run& run) {
        if (run.kind == Moved::Sequence) return;
        if (run.kind == Moved::Field) {
            std::memcpy(&run.start.x, run.field, sizeof(float));
            return;
        }
        if (run.kind == Moved::Number) {
            run.start.x = run.get ? run.get() : 0;
            return;
        }
        const Placement& place = run.Host().place;
        switch (run.kind) {
            case Moved::Position: run.start = place.Position(); return;
            case Moved::LocalPosition: run.start = place.LocalPosition(); return;
            case Moved::AnchoredPosition: run.start = place.Rect()->AnchoredPosition(); return;
            case Moved::Scale: run.start = place.LocalScale(); return;
            case Moved::Pivot: run.start = place.Rect()->Pivot(); return;
            case Moved::Size: run.start = place.Rect()->SizeDelta(); return;
            case Moved::Rotation:
                run.startRotation = place.Rotation();
                run.start = Maths::EulerAngles(run.startRotation);
                return;
            case Moved::LocalRotation:
                run.startRotation = place.LocalRotation();
                run.start = Maths::EulerAngles(run.startRotation);
                return;
            default: return;
        }
    }

    static Quaternion RotationAt(const Run& run, float t, bool isEnd) {
        switch (run.turn) {
            case Turn::Full: return Maths::Euler(isEnd ? run.end : run.start + (run.end - run.start) * t);
            case Turn::ByWorld: return Maths::Euler(run.end * t) * run.startRotation;
            case Turn::ByOwn: return run.startRotation * Maths::Euler(run.end * t);
            case Turn::Shortest: break;
        }
        const Quaternion end = Maths::Euler(run.end);
        if (isEnd) return end;
        Quaternion way = Maths::Inverse(run.startRotation) * end;
        if (way.w < 0) way = {-way.x, -way.y, -way.z, -way.w};
        const Vector3 axis{way.x, way.y, way.z};
        return run.startRotation * Maths::AngleAxis(2 * std::atan2(Maths::Length(axis), way.w) * Maths::ToDegrees * t, axis);
    }

    static void Write(Run& run, float t, bool isEnd) {
        if (run.kind == Moved::Shake) return Swing(run);
        if (!run.mask) return;
        const Vector3 value = isEnd ? run.end : run.start + (run.end - run.start) * t;
        if (run.kind == Moved::Field) {
            std::memcpy(run.field, &value.x, sizeof(float));
            return;
        }
        if (run.kind == Moved::Number) {
            if (run.set) run.set(value.x);
            return;
        }
        Placement& place = run.Host().place;
        const auto mixed = [&](Vector3 now) {
            return Vector3(run.mask & 1 ? value.x : now.x, run.mask & 2 ? value.y : now.y, run.mask & 4 ? value.z : now.z);
        };
        switch (run.kind) {
            case Moved::Position: return place.SetPosition(mixed(place.Position()));
            case Moved::LocalPosition: return place.SetLocalPosition(mixed(place.LocalPosition()));
            case Moved::AnchoredPosition: return place.Rect()->SetAnchoredPosition(Vector2(mixed(place.Rect()->AnchoredPosition())));
            case Moved::Scale: return place.SetLocalScale(mixed(place.LocalScale()));
            case Moved::Pivot: return place.Rect()->SetPivot(Vector2(value));
            case Moved::Size: return place.Rect()->SetSizeDelta(Vector2(value));
            case Moved::Rotation: return place.SetRotation(RotationAt(run, t, isEnd));
            case Moved::LocalRotation: return place.SetLocalRotation(RotationAt(run, t, isEnd));
            default: return;
        }
    }

    // ---- shakes ----

    // Each swing goes roughly back across the middle, a little less far than the one before.
    static void Swing(Run& run) {
        Swings& swings = run.swings;
        const int wanted = run.seconds > 0 ? int(run.time / run.seconds * (swings.count + 1)) : swings.count;
        for (; swings.now <= std::min(wanted, swings.count); ++swings.now) {
            swings.from = swings.to;
            if (swings.now == swings.count) {
                swings.to = {};
                continue;
            }
            const Vector3 back = swings.from == Vector3() ? Vector3(Random(), Random(), Random()) : -swings.from;
            const Vector3 turned = Maths::Euler(Random() * 45, Random() * 45, Random() * 45) * back;
            const float reach = swings.strength * float(swings.count - swings.now) / float(swings.count);
            const float largest = std::max({std::abs(turned.x), std::abs(turned.y), std::abs(turned.z), 1e-6f});
            swings.to = turned * (reach / largest);
        }
    }
    static Vector3 OffsetOf(const Run& run) {
        if (run.seconds <= 0) return {};
        const double place = run.time / run.seconds * (run.swings.count + 1);
        const float t = Ease(EaseType::InOutSine)(Maths::Clamp01(float(place - std::floor(place))));
        return run.swings.from + (run.swings.to - run.swings.from) * t;
    }

    std::deque<Run> runs_;  // stay where they are
    std::vector<uint32_t> active_, free_;
    std::vector<Shaken> shaken_;
};

static const bool isStepped = [] {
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
    return Tweens::Make(Moved::LocalPosition, object, seconds, ease, {end, 0, 0}, 1);
}
Tween Tween::LocalY(SceneObject* object, float end, float seconds, Ease ease) {
    return Tweens::Make(Moved::LocalPosition, object, seconds, ease, {0, end, 0}, 2);
}
Tween Tween::LocalZ(SceneObject* object, float end, float seconds, Ease ease) {
    return Tweens::Make(Moved::LocalPosition, object, seconds, ease, {0, 0, end}, 4);
}
Tween Tween::Scale(SceneObject* object, Vector3 end, float seconds, Ease ease) {
    return Tweens::Make(Moved::Scale, object, seconds, ease, end, 7);
}

static Tween Turned(Moved kind, SceneObject* object, Vector3 degrees, float seconds, Ease ease, Turn turn) {
    const Tween tween = Tweens::Make(kind, object, seconds, ease, degrees);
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
Tween Tween::Pivot(SceneObject* object, Vector2 end, float seconds, Ease ease) {
    return OfRectangle(Moved::Pivot, object, end, seconds, ease, 3);
}
Tween Tween::Size(SceneObject* object, Vector2 end, float seconds, Ease ease) {
    return OfRectangle(Moved::Size, object, end, seconds, ease, 3);
}

Tween Tween::Alpha(SceneBehaviour* component, float end, float seconds, Ease ease) {
    if (!component) return {};
    const Field* field = component->Class().FindField("alpha");
    size_t offset = 0;
    if (!field) {
        field = component->Class().FindField("color");
        offset = offsetof(Color, a);
    }
    if (!field || field->type->kind != (offset ? Kind::Color : Kind::Float)) {
        Log::Once(Log::Level::Warning, std::string("a ") + component->Class().name + " has no alpha");
        return {};
    }
    const Tween tween = Tweens::Make(Moved::Field, component, seconds, ease, {end, 0, 0});
    Tweens::Find(tween)->field = static_cast<char*>(field->In(static_cast<Object*>(component))) + offset;
    return tween;
}

Tween Tween::Number(Object* owner, std::function<float()> get, std::function<void(float)> set, float end, float seconds, Ease ease,
                    NameId name) {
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
void Tween::SeedShakes(uint32_t seed) { shakeSeed = seed; }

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
    if (Run* run = Tweens::Find(*this)) run->isPaused = false;
}
void Tween::Complete() const {
    if (Run* run = Tweens::Find(*this)) Tweens::Get().Complete(*run);
}
void Tween::Drop() const {
    Run* run = Tweens::Find(*this);
    if (!run) return;
    run->isOver = true;
    for (const Item& item : run->items)
        if (Run* part = Tweens::Find(item.tween)) part->isOver = true;
}
bool Tween::IsOver() const { return !Tweens::Find(*this); }

Sequence::Sequence() : Tween(Tweens::Make(Moved::Sequence, nullptr, 0, {})) {}

Sequence& Sequence::At(float seconds, const Tween& tween) {
    Run *run = Tweens::Find(*this), *part = Tweens::Find(tween);
    if (!run || !part || run == part) return *this;
    part->isPart = true;
    run->items.push_back({seconds, Tweens::IdOf(tween), part->target, {}});
    return *this;
}
Sequence& Sequence::At(float seconds, Call call) {
    if (Run* run = Tweens::Find(*this)) run->items.push_back({seconds, 0, {}, std::move(call)});
    return *this;
}
