// A value with a "changed" flag: set by each assignment, reset by its owner.
#pragma once
#include <utility>

namespace Ovra {

template <class T>
struct PassiveProperty {
    bool isDirty = false;
    T _value{};

    PassiveProperty() = default;
    explicit PassiveProperty(T initial_value) : _value(std::move(initial_value)) {}

    const T& value() const { return _value; }
    // Sets the flag even if the value is the same.
    PassiveProperty& operator=(T value) {
        _value = std::move(value);
        isDirty = true;
        return *this;
    }
    void Reset() { isDirty = false; }
};

}  // namespace Ovra
