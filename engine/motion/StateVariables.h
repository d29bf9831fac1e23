// The variables of a state machine, by type and name, and the parameters of actions, which may refer to them.
//
//   "variables": { "float": { "TextWait": 0 }, "object": { "UI/Message": "../Canvas/Message" } }
//   "actions": [ { "type": "WaitSecondsAction", "seconds": 0.5 },
//                { "type": "WaitFramesAction", "frames": { "variable": "TextWait" } } ]
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Fields.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/SceneObject.h"

class StateMachine;

struct StateVariables {
    RECORD(StateVariables)
    template <class T> using Named = OrderedMap<std::string, T>;

    Named<std::string> texts;
    Named<int> ints;
    Named<float> floats;
    Named<Flag> flags;
    Named<Vector3> vectors;
    Named<Quaternion> rotations;
    Named<Ref<SceneObject>> objects;

    template <class T> auto& Of() {
        if constexpr (std::is_same_v<T, std::string>) return texts;
        else if constexpr (std::is_same_v<T, int>) return ints;
        else if constexpr (std::is_same_v<T, float>) return floats;
        else if constexpr (std::is_same_v<T, bool>) return flags;
        else if constexpr (std::is_same_v<T, Vector3>) return vectors;
        else if constexpr (std::is_same_v<T, Quaternion>) return rotations;
        else if constexpr (std::is_same_v<T, Ref<SceneObject>>) return objects;
        else static_assert(!sizeof(T), "no variable is of this type");
    }
};

// The base of all parameters that may be bound to a variable.
struct BoundBase {
    RECORD(BoundBase)
    std::string variable;  // empty: the parameter has its own value

protected:
    friend class StateMachine;
    StateVariables* Variables() const;  // the machine's variables; null if there is no machine
    Ref<StateMachine> machine_;
};

// A parameter of an action: its own value, or a variable of its machine that is read and written through it.
template <class T>
struct Bound : BoundBase {
    RECORD_OF(Bound, BoundBase)
    T value{};

    Bound() = default;
    Bound(T value) : value(std::move(value)) {}
    Bound(const char* text)
        requires std::is_same_v<T, std::string>
        : value(text) {}

    // A parameter that is bound to an unknown variable gives its own value.
    T Get() const {
        StateVariables* variables = variable.empty() ? nullptr : Variables();
        const auto* found = variables ? variables->Of<T>().Find(variable) : nullptr;
        return found ? T(*found) : value;
    }
    void Set(T now) {
        StateVariables* variables = variable.empty() ? nullptr : Variables();
        if (variables) variables->Of<T>()[variable] = std::move(now);
        else value = std::move(now);
    }
    operator T() const { return Get(); }
    Bound& operator=(T now) {
        Set(std::move(now));
        return *this;
    }
    Bound& operator=(const char* text)
        requires std::is_same_v<T, std::string>
    {
        Set(text);
        return *this;
    }
};

template <class T>
const ClassInfo& Bound<T>::Info() {
    DESCRIBE_BODY("Bound", FIELDS(value))
}
