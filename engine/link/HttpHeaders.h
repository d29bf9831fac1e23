// The header lines of a request or response, in order. Upper and lower case in names don't matter.
#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class HttpHeaders {
public:
    void Add(std::string name, std::string value);
    void Set(std::string name, std::string value);  // replaces all lines of that name
    void Remove(std::string_view name);
    void Clear() { lines_.clear(); }

    const std::string* Find(std::string_view name) const;  // the first value, or null
    std::string Get(std::string_view name) const;          // the first value, or ""

    auto begin() const { return lines_.begin(); }
    auto end() const { return lines_.end(); }

private:
    std::vector<std::pair<std::string, std::string>> lines_;
};
