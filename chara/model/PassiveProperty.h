// A value that remembers having been set, until its owner has passed it on and resets it.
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
    // Also by the same value again.
    PassiveProperty& operator=(T value) {
        _value = std::move(value);
        isDirty = true;
        return *this;
    }
    void Reset() { isDirty = false; }
};

}  // namespace Ovra
