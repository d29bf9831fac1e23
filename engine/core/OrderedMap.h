// A map that keeps the order in which its keys were added.
#pragma once
#include <charconv>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

// Keeps the entries in a vector, in the order they were added, and beside it a hash map from key
// to index. Lookups go through the hash map and iteration through the vector, so both must change
// together. Adding or removing entries can move others in memory: pointers and references from
// Find, operator[] or At hold only until then. Keys seen while iterating must not be changed,
// since the hash map would keep the old ones.
template <class K, class V>
class OrderedMap {
public:
    using Key = K;
    using Value = V;
    using value_type = std::pair<K, V>;

    size_t size() const { return items_.size(); }
    bool empty() const { return items_.empty(); }
    void clear() {
        items_.clear();
        places_.clear();
    }
    auto begin() { return items_.begin(); }
    auto end() { return items_.end(); }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

    V* Find(const K& key) {
        auto place = places_.find(key);
        return place == places_.end() ? nullptr : &items_[place->second].second;
    }
    const V* Find(const K& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const K& key) const { return places_.contains(key); }
    V& operator[](const K& key) {
        auto [place, isNew] = places_.try_emplace(key, items_.size());
        if (isNew) items_.emplace_back(key, V());
        return items_[place->second].second;
    }
    bool Remove(const K& key) {
        auto place = places_.find(key);
        if (place == places_.end()) return false;
        size_t index = place->second;
        places_.erase(place);
        items_.erase(items_.begin() + index);
        // Entries behind the gap have moved down by one: with a, b, c at 0, 1, 2, removing b takes
        // c from 2 to 1. This visits the whole map.
        for (auto& [other, at] : places_)
            if (at > index) --at;
        return true;
    }

    // For described fields (Fields.h): in JSON, MessagePack and templates, keys are read and written as text.
    value_type& At(size_t index) { return items_[index]; }
    const value_type& At(size_t index) const { return items_[index]; }
    V& Insert(std::string_view key) {
        if constexpr (std::is_constructible_v<K, std::string_view>) return (*this)[K(key)];
        else {
            // Stays 0 if the text doesn't start with a number or the number is too large.
            long long number = 0;
            std::from_chars(key.data(), key.data() + key.size(), number);
            return (*this)[K(number)];
        }
    }
    std::string KeyText(size_t index) const {
        if constexpr (std::is_constructible_v<std::string, K>) return std::string(items_[index].first);
        else return std::to_string((long long)items_[index].first);
    }

private:
    std::vector<value_type> items_;
    std::unordered_map<K, size_t> places_;
};
