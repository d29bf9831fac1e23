// One tween on its way: what it moves, from where to where, and who wants to know. Only Tween.cpp uses it.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/motion/Tween.h"

struct TweenRun {
    enum class Moved : uint8_t {
        Position, LocalPosition, AnchoredPosition, Rotation, LocalRotation, Scale, Pivot, Size, Field, Number, Sequence, Shake,
    };
    // What two tweens may both move. The numbers of one value are told apart: x can be taken over alone.
    enum class Disputed : uint8_t { Position, Rotation, Scale, Pivot, Size, Number, None };

    // A part of a sequence.
    struct Item {
        double at;
        uint64_t tween;  // none: a call
        Ref<Object> target;
        Tween::Call call;
        bool hasBegun = false;
    };
    // Where a shaken object is pulled to, one swing after the other.
    struct Swings {
        float strength = 0;
        int count = 1, now = 0;
        Vector3 from, to;
    };

    Disputed Value() const;
    Placement& Place() const { return static_cast<SceneObject&>(*target).place; }  // of its target, when that is an object
    void ReadStart();
    void Write(float t, bool isEnd);
    Vector3 ShakenBy() const;

    uint32_t generation = 1;
    bool isOver = true, isPaused = false;
    bool isPart = false;    // of a sequence, which moves it
    bool isFresh = true;    // shows its start in the next step
    bool hasBegun = false;  // has read its start value
    Moved kind{};
    Turn turn{};
    uint8_t mask = 0;       // the numbers that it writes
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
