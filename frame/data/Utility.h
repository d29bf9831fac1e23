// Reads and changes table rows, each given as two lists: the names of the columns, and their values as text. Column names are
// the names of an enumeration's values. Setting a value never adds a column.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Numbers.h"

namespace Ovra::Utility {

using Columns = std::vector<std::string>;

// The value of the first column with that name; null if there is none.
template <class List>
auto FindValue(const Columns& means, List& values, std::string_view name) -> decltype(values.data()) {
    for (size_t i = 0; i < means.size() && i < values.size(); ++i)
        if (means[i] == name) return &values[i];
    return nullptr;
}

template <class Column>
std::string_view NameOf(Column param) {
    const char* name = DescribeEnum(param).NameOf(int64_t(param));
    return name ? name : "";
}

template <class Column>
std::string get_string_value(const Columns& means, const Columns& values, Column param, std::string_view default_value) {
    const std::string* value = FindValue(means, values, NameOf(param));
    return value ? *value : std::string(default_value);
}

template <class Column>
float get_float_value(const Columns& means, const Columns& values, Column param, float default_value) {
    const std::string* value = FindValue(means, values, NameOf(param));
    return value ? Numbers::ParseFloat(*value).value_or(default_value) : default_value;
}

template <class Column>
void set_string_value(const Columns& means, Columns& values, Column param, std::string_view value) {
    if (std::string* old = FindValue(means, values, NameOf(param))) *old = value;
}

template <class Column>
void set_float_value(const Columns& means, Columns& values, Column param, float value) {
    set_string_value(means, values, param, Numbers::ToText(value));
}

}  // namespace Ovra::Utility
