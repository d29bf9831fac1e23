#include "tools/shared/NoSuch.h"

#include <algorithm>

namespace tools {

// How many letters must be added, left out, replaced, or exchanged with the next one, to change one word into another.
static size_t SlipsBetween(std::string_view from, std::string_view to) {
    std::vector<std::vector<size_t>> slips(from.size() + 1, std::vector<size_t>(to.size() + 1));  // between the first letters of both
    for (size_t i = 0; i <= from.size(); ++i)
        for (size_t k = 0; k <= to.size(); ++k) {
            size_t& fewest = slips[i][k];
            if (i == 0 || k == 0) {
                fewest = i + k;
                continue;
            }
            fewest = std::min({slips[i - 1][k] + 1, slips[i][k - 1] + 1, slips[i - 1][k - 1] + (from[i - 1] != to[k - 1])});
            const bool isExchanged = i > 1 && k > 1 && from[i - 1] == to[k - 2] && from[i - 2] == to[k - 1];
            if (isExchanged) fewest = std::min(fewest, slips[i - 2][k - 2] + 1);
        }
    return slips.back().back();
}

std::string_view MeantName(std::string_view name, const std::vector<std::string_view>& known) {
    const size_t most = std::max<size_t>(name.size() / 3, name.size() > 2);  // longer words can have more slips
    size_t fewest = most + 1;
    std::string_view meant;
    for (const std::string_view other : known)
        if (const size_t slips = SlipsBetween(name, other); slips < fewest) {
            fewest = slips;
            meant = other;
        }
    return meant;
}

}  // namespace tools
