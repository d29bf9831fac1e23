// Sorting that keeps the order of equals. The library's own stable sort uses what it marks as deprecated.
#pragma once
#include <algorithm>
#include <functional>
#include <numeric>
#include <vector>

// As std::ranges::stable_sort: by what `of` makes of an item.
template <class Item, class Less = std::less<>, class Of = std::identity>
void SortStably(std::vector<Item>& items, Less less = {}, Of of = {}) {
    std::vector<uint32_t> order(items.size());
    std::iota(order.begin(), order.end(), 0u);
    std::sort(order.begin(), order.end(), [&](uint32_t a, uint32_t b) {
        if (std::invoke(less, std::invoke(of, items[a]), std::invoke(of, items[b]))) return true;
        return a < b && !std::invoke(less, std::invoke(of, items[b]), std::invoke(of, items[a]));
    });
    std::vector<Item> sorted;
    sorted.reserve(items.size());
    for (uint32_t place : order) sorted.push_back(std::move(items[place]));
    items.swap(sorted);
}
