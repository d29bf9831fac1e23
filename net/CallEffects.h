// Which cached replies each server call makes out of date. These are refreshed after the call, without the caller's help. What the reply
// itself contains or announces is up to the caller: new cards, a new chapter after a job, an event's new chapter after a live.
#pragma once
#include <cstdint>
#include <string_view>

namespace Ovra::Connection {

uint32_t ChangedBy(std::string_view method);  // by the bits of Connection::MakeCacheFlag

}  // namespace Ovra::Connection
