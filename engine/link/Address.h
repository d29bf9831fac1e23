// Functions for web addresses.
#pragma once
#include <string>
#include <string_view>

namespace Address {

std::string Scheme(std::string_view url);    // in lower case; "" when there is none
std::string Origin(const std::string& url);  // scheme, host and port; "" unless it is a web address
bool IsThisMachine(const std::string& url);
// The address to which a link on a page leads; "" if it can't be resolved.
std::string Resolve(const std::string& page, const std::string& link);
std::string Decode(std::string_view text);  // replaces %2B and the like by their characters

}  // namespace Address
