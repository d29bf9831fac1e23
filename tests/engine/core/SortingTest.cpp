/*
 * Sorts a hundred pairs by number, highest first, and checks that pairs with equal numbers keep
 * the order in which they were added.
 */
#include "engine/core/Sorting.h"

#include <gmock/gmock.h>

TEST(Sorting, KeepsTheOrderOfEquals) {
    std::vector<std::pair<int, std::string>> items;
    for (int i = 0; i < 100; ++i) items.emplace_back(i % 3, std::to_string(i));
    SortStably(items, std::greater<>(), &std::pair<int, std::string>::first);
    EXPECT_TRUE(std::ranges::is_sorted(items, [](const auto& a, const auto& b) {
        return a.first != b.first ? a.first > b.first : std::stoi(a.second) < std::stoi(b.second);
    }));
    EXPECT_EQ(items.size(), 100u);
}
