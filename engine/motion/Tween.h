// A value moved over time.
//
//   Tween::Alpha(panel, 1, 0.5f).OnEnd([=] { ... });
//   co_await Tween::Position(camera, point, 2, EaseType::InOutSine);
//
// It shows its start in this frame's tween phase and runs on scaled time, whoever started it. Handles are cheap to
// copy; those of what is over, and empty ones, are harmless. With its target destroyed, a tween ends without calls.
#pragma once
#include <functional>

#include "engine/core/NameId.h"
#include "engine/core/Object.h"
#include "engine/core/Vector.h"
#include "engine/motion/Ease.h"

class SceneBehaviour;
class SceneObject;

enum class Turn : uint8_t {
    Shortest,    // to the angles, the shortest way
    Full,        // to the angles, each run in full, beyond 360
    ByWorld,     // by the angles, about the world's axes
    ByOwn,       // by the angles, about its own axes
};

class Tween {
public:
    using Call = std::function<void()>;
    static constexpr EaseType Default = EaseType::OutQuad;

    Tween() = default;

    static Tween Position(SceneObject* object, Vector3 end, float seconds, Ease ease = Default);
    static Tween LocalPosition(SceneObject* object, Vector3 end, float seconds, Ease ease = Default);
    static Tween LocalX(SceneObject* object, float end, float seconds, Ease ease = Default);
    static Tween LocalY(SceneObject* object, float end, float seconds, Ease ease = Default);
    static Tween Rotation(SceneObject* object, Vector3 degrees, float seconds, Ease ease = Default, Turn turn = Turn::Shortest);
    static Tween LocalRotation(SceneObject* object, Vector3 degrees, float seconds, Ease ease = Default, Turn turn = Turn::Shortest);
    static Tween Scale(SceneObject* object, Vector3 end, float seconds, Ease ease = Default);

    // Of its rectangle.
    static Tween AnchoredPosition(SceneObject* object, Vector2 end, float seconds, Ease ease = Default);
    static Tween AnchoredX(SceneObject* object, float end, float seconds, Ease ease = Default);
    static Tween AnchoredY(SceneObject* object, float end, float seconds, Ease ease = Default);
    static Tween Pivot(SceneObject* object, Vector2 end, float seconds, Ease ease = Default);
    static Tween Size(SceneObject* object, Vector2 end, float seconds, Ease ease = Default);

    // Of an element, a sprite or a group.
    static Tween Alpha(SceneBehaviour* component, float end, float seconds, Ease ease = Default);
    // Any number. It belongs to its owner: with it, it ends. Of those with the same owner and name, the youngest writes.
    static Tween Number(Object* owner, std::function<float()> get, std::function<void(float)> set, float end, float seconds,
                        Ease ease = Default, NameId name = {});

    // An offset on top of the place, while pictures are drawn; code reads and writes the place without it.
    // Strength is the distance on every axis, fading to 0.
    static Tween Shake(SceneObject* object, float seconds, float strength, int swings);
    static void SeedShakes(uint32_t seed);

    Tween& OnStart(Call call);  // when its turn comes, before the first write
    Tween& OnWrite(Call call);  // after each one
    Tween& OnEnd(Call call);

    void Pause() const;
    void GoOn() const;
    void Complete() const;  // writes the end and makes the calls, inside this call, also before its first step
    void Drop() const;      // leaves the value where it is; no call
    bool IsOver() const;
    bool IsDone() const { return IsOver(); }  // for routines that wait for it
    explicit operator bool() const { return !IsOver(); }

protected:
    friend class Tweens;
    explicit Tween(uint64_t id) : id_(id) {}
    uint64_t id_ = 0;
};

// Tweens and calls at given times, paused, completed or dropped as one. They can be added until it is over. Once all
// that its tweens move has been destroyed, it ends without further calls.
class Sequence : public Tween {
public:
    Sequence();
    Sequence& At(float seconds, const Tween& tween);
    Sequence& At(float seconds, Call call);
};
