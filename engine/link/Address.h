// Takes web addresses apart.
#pragma once
#include <string>
#include <string_view>

namespace Address {

std::string Scheme(std::string_view url);  // in small letters; "" when there is none
std::string Origin(const std::string& url);  // scheme, host and port; "" unless it is a web address
bool IsThisMachine(const std::string& url);
// What a link means on a page; "" for nonsense.
std::string Resolve(const std::string& page, const std::string& link);
std::string Decode(std::string_view text);  // %2B and the like

}  // namespace Address
