// Short forms that screens use everywhere; Vyxo::GetGUI and Vyxo::Extensions::GetGUI are the same.
#pragma once
#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Random.h"
#include "ui/core/VyxoGUI.h"

namespace Vyxo {
inline namespace Extensions {

// ---- finding; see VyxoGUI for paths ----

template <class... Arguments>
Ref<SceneObject> FindObject(SceneObject* self, const SearchPath& path, const Arguments&... arguments) {
    return VyxoGUI(self, path, arguments...).GO;
}
template <class... Arguments>
Ref<SceneObject> FindObject(const SceneBehaviour* behaviour, const SearchPath& path, const Arguments&... arguments) {
    return FindObject(behaviour->Host(), path, arguments...);
}
inline VyxoGUI GetGUI(SceneObject* self) { return self; }
inline VyxoGUI GetGUI(const SceneBehaviour* behaviour) { return behaviour->Host(); }
template <class... Arguments>
VyxoGUI GetGUI(SceneObject* self, const SearchPath& path, const Arguments&... arguments) {
    return {self, path, arguments...};
}
template <class... Arguments>
VyxoGUI GetGUI(const SceneBehaviour* behaviour, const SearchPath& path, const Arguments&... arguments) {
    return {behaviour->Host(), path, arguments...};
}

// ---- lists ----

template <class T>
void Shuffle(std::vector<T>& list) {
    for (int n = int(list.size()); n > 1; --n) std::swap(list[n - 1], list[Random::Int(0, n)]);
}
// Return the first element with the largest or smallest key. The list must not be empty.
template <class List, class Selector>
auto& FindMax(List& list, Selector keyOf) {
    return *std::ranges::max_element(list, {}, keyOf);
}
template <class List, class Selector>
auto& FindMin(List& list, Selector keyOf) {
    return *std::ranges::min_element(list, {}, keyOf);
}

// ---- numbers and colours ----

std::string NumberFormat(int64_t number);  // 1,234,567

template <class T>
constexpr T Clamp(T value, T min, T max) {
    return value < min ? min : value > max ? max : value;
}
constexpr int ToInt(bool value) { return value; }

// Wraps an index that has left the range: to the other end of the range or, if `over` is set, by the length of the range.
constexpr int Loop(int value, int min, int max, bool over) {
    if (value < min) return over ? value + max - min + 1 : max;
    if (value > max) return over ? value + min - max - 1 : min;
    return value;
}

Color ToColor(int color);  // 0xRRGGBB, or 0xRRGGBBAA with RR from 01 to 7F
constexpr bool IsGrayScale(Color color) { return color.r == color.g && color.g == color.b; }

// ---- markup that colours a text ----

std::string Coloring(std::string_view text, std::string_view color);
inline std::string Red(std::string_view text) { return Coloring(text, "red"); }
inline std::string Green(std::string_view text) { return Coloring(text, "green"); }
inline std::string Blue(std::string_view text) { return Coloring(text, "blue"); }
inline std::string Cyan(std::string_view text) { return Coloring(text, "cyan"); }
inline std::string Magenta(std::string_view text) { return Coloring(text, "magenta"); }
inline std::string Yellow(std::string_view text) { return Coloring(text, "yellow"); }

}  // namespace Extensions
}  // namespace Vyxo
