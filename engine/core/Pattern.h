// A regular expression that is searched for anywhere in a text. Groups may have names: (?<name>...). Any thread may use it.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Pattern {
    struct Code;

public:
    enum class Case { Exact, Ignored };

    // One match. Group 0 is its whole text; a group that matched nothing is empty.
    class Match {
    public:
        size_t begin = 0, end = 0;  // in bytes

        const std::string& Text() const { return groups_[0]; }
        const std::string& Group(size_t number) const;
        const std::string& Group(std::string_view name) const;

    private:
        friend class Pattern;
        std::shared_ptr<const Code> code_;
        std::vector<std::string> groups_;
    };

    explicit Pattern(std::string_view expression, Case letters = Case::Exact);  // throws if the expression has a mistake

    bool IsIn(std::string_view text) const;
    std::optional<Match> Find(std::string_view text, size_t from = 0) const;
    std::vector<Match> FindAll(std::string_view text) const;
    std::string Replace(std::string_view text, std::string_view by) const;  // replaces every match by the plain text `by`
    std::vector<std::string> Split(std::string_view text) const;

private:
    std::shared_ptr<const Code> code_;
};
