// A number that stands for a name until the program ends. Numbers begin at 1; 0 means no name.
#pragma once
#include <functional>
#include <string>
#include <string_view>

class NameId {
public:
    constexpr NameId() = default;
    constexpr NameId(int number) : number_(number) {}
    NameId(std::string_view name);
    NameId(const char* name) : NameId(std::string_view(name)) {}
    NameId(const std::string& name) : NameId(std::string_view(name)) {}

    constexpr operator int() const { return number_; }
    const std::string& Name() const;  // empty for 0 and for numbers that stand for no name

private:
    int number_ = 0;
};

template <>
struct std::hash<NameId> {
    size_t operator()(NameId id) const { return std::hash<int>()(id); }
};
