// A row of a table about idols: a text for each column of the table's header.
#pragma once
#include "frame/data/Utility.h"

namespace Ovra::CharaInternal {

using ColumnNames = Utility::Columns;

struct TableRow {
    std::vector<std::string> values;

    bool IsValid() const { return !values.empty(); }

    template <class Param>
    std::string get_string_value(const ColumnNames& means, Param param, std::string_view default_value) const {
        return Utility::get_string_value(means, values, param, default_value);
    }
    template <class Param>
    int get_int_value(const ColumnNames& means, Param param, int default_value) const {
        const std::string* value = Utility::FindValue(means, values, Utility::NameOf(param));
        return value ? Numbers::ParseInt(*value).value_or(default_value) : default_value;
    }
    template <class Param>
    float get_float_value(const ColumnNames& means, Param param, float default_value) const {
        return Utility::get_float_value(means, values, param, default_value);
    }
    // These do nothing if the column doesn't exist.
    template <class Param>
    void set_string_value(const ColumnNames& means, Param param, std::string_view value) {
        Utility::set_string_value(means, values, param, value);
    }
    template <class Param>
    void set_int_value(const ColumnNames& means, Param param, int value) {
        set_string_value(means, param, std::to_string(value));
    }
    template <class Param>
    void set_float_value(const ColumnNames& means, Param param, float value) {
        Utility::set_float_value(means, values, param, value);
    }

    // The names of all columns, in their usual order.
    template <class Param>
    static ColumnNames ColumnNamesOf() {
        ColumnNames means;
        for (int param = 0; param < int(Param::Num); ++param) means.emplace_back(Utility::NameOf(Param(param)));
        return means;
    }
};

}  // namespace Ovra::CharaInternal
