#include "tools/stories/Flow.h"

#include <algorithm>
#include <set>
#include <tuple>

#include "tools/shared/NoSuch.h"

namespace tools::stories {

namespace {

using Rows = std::vector<Ovra::Sequences>;
using Fail = std::function<void(const std::string& what, int line)>;

struct Next {
    size_t row;
    int points = 0, line = 0;  // as in Jump
    bool isWrong = false;
};

// For each row, where the story can go on. Raises an error if a label is missing or there twice.
std::vector<std::vector<Next>> FollowJumps(const Rows& rows, const Flow& flow, const Fail& fail) {
    std::map<std::string, size_t> labels;
    for (size_t row = 0; row < rows.size(); ++row)
        if (const std::string& command = rows[row].command; command.starts_with('*') && !labels.emplace(command, row).second)
            fail("the label \"" + command.substr(1) + "\" is there twice", flow.lines[row]);
    const auto nameOf = [](const auto& label) { return std::string_view(label.first).substr(1); };
    std::vector<std::vector<Next>> next(rows.size());
    for (size_t row = 0; row < rows.size(); ++row) next[row].push_back({row + 1});
    for (const auto& [row, jumps] : flow.jumps) {
        next[row].clear();
        for (const Jump& jump : jumps) {
            const auto label = labels.find(jump.label);
            if (label == labels.end()) fail(NoSuch("label", jump.label.substr(1), labels, nameOf), jump.line ? jump.line : flow.lines[row]);
            next[row].push_back({label->second, jump.points, jump.line, jump.isWrong});
        }
    }
    return next;
}

// Checks that every row can be reached, and that the end can be reached from each.
void CheckEnds(const Rows& rows, const Flow& flow, const std::vector<std::vector<Next>>& next, const Fail& fail) {
    std::vector<char> isRead(rows.size()), ends(rows.size());
    isRead[0] = ends.back() = true;
    // A skip in the tutorial's story leads there.
    for (size_t row = 0; row < rows.size(); ++row) isRead[row] |= rows[row].command.starts_with("*tuto_skip_");
    for (bool changes = true; changes;) {
        changes = false;
        for (size_t row = 0; row + 1 < rows.size(); ++row)
            for (const Next& to : next[row]) {
                if (isRead[row] && !isRead[to.row]) isRead[to.row] = changes = true;
                if (ends[to.row] && !ends[row]) ends[row] = changes = true;
            }
    }
    if (const auto unread = std::ranges::find(isRead, false); unread < isRead.end() - 1)
        fail("this is never reached: what stands above jumps elsewhere", flow.lines[size_t(unread - isRead.begin())]);
    for (size_t row = rows.size(); row-- > 0;)
        if (!ends[row]) fail("endless loop: nothing leads from here to the story's end", flow.lines[row]);
}

// One way through the story, from its beginning to a row.
struct Way {
    size_t row = 0;
    int points = 0, line = 0;  // line: the text's line with the latest answer
    bool hasErred = false;
    bool isTold = false;  // a `result good` or the like is set, so points don't matter
};

// With fewer points than the lowest result needs, the story would end without a result.
void CheckResult(const Way& way, const Fail& fail) {
    constexpr int Bad = 5, Perfect = 20;
    if (way.isTold) return;
    if (way.points < Bad) fail("the worst answers must bring at least " + std::to_string(Bad) + " points, or the story has no result", way.line);
    if (way.points >= Perfect && way.hasErred) fail("the result would be perfect after a wrong answer: give fewer points", way.line);
}

void CheckPoints(const Rows& rows, const std::vector<std::vector<Next>>& next, const Fail& fail) {
    constexpr int Most = 100;  // so that loops end
    std::vector<Way> ways{{}};
    std::set<std::tuple<size_t, int, bool, bool>> followed;
    while (!ways.empty()) {
        const Way way = ways.back();
        ways.pop_back();
        if (!followed.emplace(way.row, way.points, way.hasErred, way.isTold).second) continue;
        if (way.row == rows.size()) {
            CheckResult(way, fail);
            continue;
        }
        const bool isTold = rows[way.row].command == "result_type" ? rows[way.row].arg1 != "1" : way.isTold;
        for (const Next& to : next[way.row]) {
            const int points = std::clamp(way.points + to.points, -Most, Most);
            ways.push_back({to.row, points, to.line ? to.line : way.line, way.hasErred || to.isWrong, isTold});
        }
    }
}

}  // namespace

void CheckFlow(const Rows& rows, const Flow& flow, bool needsResult, const Fail& fail) {
    const auto next = FollowJumps(rows, flow, fail);
    CheckEnds(rows, flow, next, fail);
    if (needsResult) CheckPoints(rows, next, fail);
}

}  // namespace tools::stories
