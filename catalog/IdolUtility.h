// The player's idols: look-ups and names.
//
// Returned pointers and spans are valid until the next refresh of the cached server reply: copy what you need longer.
#pragma once
#include <span>
#include <string>
#include <string_view>

#include "engine/core/Format.h"
#include "wire/Common.h"

namespace Ovra::IdolUtility {

std::span<const Connection::IdolStatus> GetStatusList();
const Connection::IdolStatus* GetStatus(int iMstId);  // null if the player's list lacks the idol
std::string GetResourceId(int iMstId);                // empty if the player's list lacks the idol

// Empty for an unknown key.
std::string GetText_(std::string_view iKey, std::span<const FormatValue> iParam);
template <class... Values>
std::string GetText_(std::string_view iKey, const Values&... values) {
    const std::initializer_list<FormatValue> list{FormatValue(values)...};
    return GetText_(iKey, std::span(list.begin(), list.size()));
}

std::string GetFullName(int iId);
std::string GetFullName(std::string_view idle6id);  // by the resource id of the idol or of one of her cards: both begin with her master id
std::string GetFullNameHiragana(int iId);
std::string GetIdolRarityString(Connection::Rarity typeid_);

}  // namespace Ovra::IdolUtility
