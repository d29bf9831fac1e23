// DESCRIBE_WHOLE is a DESCRIBE whose list must name each member, or it doesn't compile. Use it for records that are sent or
// stored: with DESCRIBE, a forgotten member would never be written or read, without any error.
#pragma once
#include <utility>

#include "engine/core/Fields.h"

namespace fields {

struct AnyValue {
    template <class T> operator T() const;
};
template <class T, size_t... I>
constexpr bool IsMadeOf(std::index_sequence<I...>) {
    return requires { T{(void(I), AnyValue())...}; };
}
// Whether so many values can initialise the aggregate, but no more.
template <class T, size_t N>
constexpr bool HasMembers = IsMadeOf<T>(std::make_index_sequence<N>()) && !IsMadeOf<T>(std::make_index_sequence<N + 1>());

template <class T, size_t N>
ClassInfo DescribeWhole(const char* name, const Member (&members)[N]) {
    static_assert(HasMembers<T, N>, "the list doesn't name each member of the record");
    return [&]<size_t... I>(std::index_sequence<I...>) { return Describe<T>(name, {members[I]...}); }(std::make_index_sequence<N>());
}
template <class T>
ClassInfo DescribeWhole(const char* name, std::nullptr_t) {
    static_assert(HasMembers<T, 0>, "the list doesn't name each member of the record");
    return Describe<T>(name, {});
}

}  // namespace fields

#define DESCRIBE_WHOLE(T, ...)                                                     \
    const ClassInfo& T::Info() {                                                   \
        static const ClassInfo info = fields::DescribeWhole<T>(#T, {__VA_ARGS__}); \
        return info;                                                               \
    }                                                                              \
    static const fields::Registration FIELDS_JOIN(describedClass, __COUNTER__)(&T::Info);
