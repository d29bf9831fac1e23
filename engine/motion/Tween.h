// Changes a value over time.
//
//   Tween::Alpha(panel, 1, 0.5f).OnEnd([=] { ... });
//   co_await Tween::Position(camera, point, 2, EaseType::InOutSine);
//
// Tweens write their values in the frame's phase Tweens, on scaled time. A Tween object is only a handle: if it is empty or its
// tween has finished, its functions do nothing. A tween whose target is destroyed ends without running callbacks.
#pragma once
#include <functional>

#include "engine/core/NameId.h"
#include "engine/core/Object.h"
#include "engine/core/Vector.h"
#include "engine/motion/Ease.h"

class SceneBehaviour;
class SceneObject;

enum class Turn : uint8_t {
    Shortest,  // turns to the angles, the shortest way
    Full,      // turns to the angles, through all degrees between, even beyond 360
    ByWorld,   // turns by the angles, about the world's axes or, in LocalRotation, the parent's
    ByOwn,     // turns by the angles, about the object's own axes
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

    // These change the object's rectangle.
    static Tween AnchoredPosition(SceneObject* object, Vector2 end, float seconds, Ease ease = Default);
    static Tween AnchoredX(SceneObject* object, float end, float seconds, Ease ease = Default);
    static Tween AnchoredY(SceneObject* object, float end, float seconds, Ease ease = Default);
    static Tween Pivot(SceneObject* object, Vector2 end, float seconds, Ease ease = Default);
    static Tween Size(SceneObject* object, Vector2 end, float seconds, Ease ease = Default);

    // Changes the alpha of an element, a sprite or a group.
    static Tween Alpha(SceneBehaviour* component, float end, float seconds, Ease ease = Default);
    // Changes any number; destroying `owner` ends the tween. Of several with the same owner and name (not empty), only the latest writes.
    static Tween Number(Object* owner, std::function<float()> get, std::function<void(float)> set, float end, float seconds, Ease ease = Default,
                        NameId name = {});

    // Adds an offset to the object's place, only during layout and drawing; other code reads and writes the place without it.
    // Strength is the largest distance on an axis, fading to 0.
    static Tween Shake(SceneObject* object, float seconds, float strength, int swings);
    static void SeedShakes(uint32_t seed);

    Tween& OnStart(Call call);  // when the tween begins, before its first write
    Tween& OnWrite(Call call);  // after each write
    Tween& OnEnd(Call call);

    void Pause() const;
    void GoOn() const;
    void Complete() const;  // writes the end value and runs the callbacks at once, even before the first step
    void Drop() const;      // ends the tween without running callbacks; the value stays as it is
    bool IsOver() const;
    bool IsDone() const { return IsOver(); }  // for routines that wait for it
    explicit operator bool() const { return !IsOver(); }

protected:
    friend class Tweens;
    explicit Tween(uint64_t id) : id_(id) {}
    uint64_t id_ = 0;
};

// Tweens and calls at given times, which are paused, completed or dropped together. More can be added until the sequence is
// over. When all objects that its tweens move have been destroyed, the sequence ends without further calls.
class Sequence : public Tween {
public:
    Sequence();
    Sequence& At(float seconds, const Tween& tween);
    Sequence& At(float seconds, Call call);
};
