// The player's idols: look-ups and names.
//
// Look-ups return data of the cached server reply, which is valid until the next refresh: copy what must last.
#pragma once
#include <span>
#include <string>
#include <string_view>

#include "engine/core/Format.h"
#include "wire/Common.h"

namespace Ovra::IdolUtility {

std::span<const Connection::IdolStatus> GetStatusList();
const Connection::IdolStatus* GetStatus(int iMstId);  // none when the player's list lacks it
std::string GetResourceId(int iMstId);                // then empty

// Empty without a text manager.
std::string GetText_(std::string_view iKey, std::span<const FormatValue> iParam);
template <class... Values>
std::string GetText_(std::string_view iKey, const Values&... values) {
    const std::initializer_list<FormatValue> list{FormatValue(values)...};
    return GetText_(iKey, std::span(list.begin(), list.size()));
}

std::string GetFullName(int iId);
std::string GetFullName(std::string_view idle6id);  // by her code, or by the id of a card, which begins with it
std::string GetFullNameHiragana(int iId);
std::string GetIdolRarityString(Connection::Rarity typeid_);

}  // namespace Ovra::IdolUtility
