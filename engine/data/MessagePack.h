// MessagePack to records and back. A record may be an array in field order or a map by name; integers may have any width.
// Any thread may use this.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Fields.h"

namespace MessagePack {

enum class Form { Arrays, Maps };

// False when the bytes are incomplete or malformed; the value must then not be used.
bool Read(std::string_view bytes, const TypeInfo& type, void* value);
std::string Write(const TypeInfo& type, const void* value, Form form = Form::Arrays);

template <class T>
std::optional<T> Read(std::string_view bytes) {
    T value{};
    if (!Read(bytes, fields::bareInfo<T>, &value)) return std::nullopt;
    return value;
}
template <class T>
std::string Write(const T& value, Form form = Form::Arrays) {
    return Write(fields::bareInfo<T>, &value, form);
}

}  // namespace MessagePack
