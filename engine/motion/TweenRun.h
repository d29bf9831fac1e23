// A running tween: what it moves, from where to where, and its callbacks. Only Tween.cpp and TweenRun.cpp use it.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/motion/Tween.h"

struct TweenRun {
    enum class Moved : uint8_t {
        Position,
        LocalPosition,
        AnchoredPosition,
        Rotation,
        LocalRotation,
        Scale,
        Pivot,
        Size,
        Field,
        Number,
        Sequence,
        Shake,
    };
    // Values that only the latest tween writes. Of a vector, x, y and z count separately. A Tween::Number counts only if it has a name.
    enum class Disputed : uint8_t { Position, Rotation, Scale, Pivot, Size, Number, None };

    // A part of a sequence.
    struct Item {
        double at;
        uint64_t tween;  // its id; 0: the item is `call`, not a tween
        Ref<Object> target;
        Tween::Call call;
        bool hasBegun = false;
    };
    // The swings of a shake, one after the other. The present one moves the object from the offset `from` to the offset `to`.
    struct Swings {
        float strength = 0;
        int count = 1, now = 0;
        Vector3 from, to;
    };

    Disputed Value() const;
    Placement& Place() const { return static_cast<SceneObject&>(*target).place; }  // only for a target that is a SceneObject
    void ReadStart();
    void Write(float t, bool isEnd);
    Vector3 ShakenBy() const;

    uint32_t generation = 1;
    bool isOver = true, isPaused = false;
    bool isPart = false;    // belongs to a sequence, which advances its time
    bool isFresh = true;    // shows its start in the next step
    bool hasBegun = false;  // has read its start value
    Moved kind{};
    Turn turn{};
    uint8_t mask = 0;  // what it still writes: the sum of 1, 2 and 4 for x, y and z; 1 for a rotation or number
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
    Tween::Call onStart, onWrite, onEnd;
    std::vector<Item> items;
    Swings swings;

    static uint32_t shakeSeed;

private:
    Quaternion RotationAt(float t, bool isEnd) const;
    void Swing();
};
