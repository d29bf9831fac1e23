// Helpers for lists and maps of any kind.
#pragma once
#include <algorithm>
#include <cstddef>
#include <iterator>
#include <ranges>
#include <stdexcept>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/draw/Sprite.h"

namespace Ovra::Live::UtilTervel {

template <std::ranges::range List> auto ToList(List&& source) {
    std::vector<std::ranges::range_value_t<List>> list;
    for (auto&& element : source) list.push_back(element);
    return list;
}
template <std::ranges::range List, class Fits> auto FindAll(const List& source, Fits&& fits) { return ToList(source | std::views::filter(fits)); }
// The first element that fits, or a default value. `fits` is called for all elements.
template <std::ranges::range List, class Fits> auto Find(const List& source, Fits&& fits) {
    const auto all = FindAll(source, fits);
    return all.empty() ? std::ranges::range_value_t<List>() : all.front();
}
inline Asset<Sprite> FindSprite(const std::vector<Asset<Sprite>>& sprites, std::string_view name) {
    return Find(sprites, [&](const Asset<Sprite>& sprite) { return sprite->Name() == name; });
}

template <std::ranges::range List, class Fits> int FindIndexOrValue(const List& source, Fits&& fits, int value) {
    const auto found = std::ranges::find_if(source, fits);
    return found == std::ranges::end(source) ? value : int(std::ranges::distance(std::ranges::begin(source), found));
}
template <std::ranges::range List, class Fits> int FindIndex(const List& source, Fits&& fits) {
    const int index = FindIndexOrValue(source, fits, -1);
    if (index < 0) throw std::out_of_range("No element fits");
    return index;
}

// Pairs of an index and its element. Loop over the result only once: a second loop continues the indices.
template <std::ranges::range List> auto Indexing(const List& source) {
    return source | std::views::transform([number = 0](const auto& element) mutable { return std::pair(number++, element); });
}
template <std::ranges::range List, class Converter> auto Convert(const List& source, Converter converter) {
    return source | std::views::transform(std::move(converter));
}

template <class Map> typename Map::mapped_type GetValueOrDefault(const Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

// Expand lengthens a list that is shorter than `length`, Shrink cuts one that is longer.
template <class T> std::vector<T> Expand(std::vector<T> list, size_t length, const T& newValue) {
    if (list.size() < length) list.resize(length, newValue);
    return list;
}
template <class T> std::vector<T> Shrink(std::vector<T> list, size_t length) {
    if (list.size() > length) list.resize(length);
    return list;
}
template <class T> std::vector<T> SubArray(const std::vector<T>& list, size_t start, size_t length) {
    if (start > list.size() || length > list.size() - start) throw std::out_of_range("The list ends before");
    return {list.begin() + std::ptrdiff_t(start), list.begin() + std::ptrdiff_t(start + length)};
}

}  // namespace Ovra::Live::UtilTervel
