#include "tools/stories/Flow.h"

#include <algorithm>
#include <array>

#include "tools/shared/NoSuch.h"

namespace tools::stories {

namespace {

using Rows = std::vector<Ovra::Sequences>;
using Fail = std::function<void(const std::string& what, int line)>;

struct Next {
    size_t row;
    int points = 0, line = 0;  // as in Jump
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
            next[row].push_back({label->second, jump.points, jump.line});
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

// With fewer points than the lowest result needs, the story would end without a result.
void CheckPoints(const Rows& rows, const std::vector<std::vector<Next>>& next, const Fail& fail) {
    constexpr int Bad = 5, Many = 1000000;
    struct End {
        int points = Many, line = 0;  // line: the text's line with the last answer before the end
    };
    // The fewest points that the answers from each row to the end bring. Index 1: once a `result good` or the like is set, points don't matter.
    std::vector<std::array<End, 2>> worst(rows.size() + 1);
    worst.back()[0].points = 0;
    for (bool changes = true; changes;) {
        changes = false;
        for (size_t row = rows.size(); row-- > 0;)
            for (const bool wasTold : {false, true}) {
                const bool isTold = rows[row].command == "result_type" ? rows[row].arg1 != "1" : wasTold;
                for (const Next& to : next[row]) {
                    const End& end = worst[to.row][isTold];
                    if (end.points + to.points >= worst[row][wasTold].points) continue;
                    worst[row][wasTold] = {end.points + to.points, end.line ? end.line : to.line};
                    changes = true;
                }
            }
    }
    if (worst[0][0].points < Bad)
        fail("the worst answers must bring at least " + std::to_string(Bad) + " points, or the story has no result", worst[0][0].line);
}

}  // namespace

void CheckFlow(const Rows& rows, const Flow& flow, bool needsResult, const Fail& fail) {
    const auto next = FollowJumps(rows, flow, fail);
    CheckEnds(rows, flow, next, fail);
    if (needsResult) CheckPoints(rows, next, fail);
}

}  // namespace tools::stories
