// Splits long lists into pages. The cursor holds the place of the last entry sent, and the next page starts after it, even if
// entries were added, removed or read in between.
#pragma once
#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace StandIn {

// The sort key of an entry, unique within its list.
struct Place {
    std::string date;
    int number = 0;

    auto operator<=>(const Place&) const = default;
    std::string Cursor() const;
    static std::optional<Place> Of(const std::string& cursor);
};

int NumberOf(const std::string& id);  // 17 for "present-17"

struct PageWish {
    const std::string& cursor;  // "": from the beginning
    size_t size;
    bool isAscending = false;
};

// Returns one page of the entries, and in `next` the cursor for the page after it. On the last page `next` stays empty.
template <class T, class PlaceOf>
std::vector<T> Page(std::vector<T> all, const PageWish& wish, std::string& next, PlaceOf placeOf) {
    const auto isBefore = [&](const Place& a, const Place& b) { return wish.isAscending ? a < b : b < a; };
    if (const auto last = Place::Of(wish.cursor)) std::erase_if(all, [&](const T& one) { return !isBefore(*last, placeOf(one)); });
    std::ranges::sort(all, isBefore, placeOf);
    if (all.size() <= wish.size) return all;
    all.erase(all.begin() + ptrdiff_t(wish.size), all.end());
    next = placeOf(all.back()).Cursor();
    return all;
}

}  // namespace StandIn
