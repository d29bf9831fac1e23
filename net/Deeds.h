// Which kept replies each call of the server makes out of date. Whoever sends one needn't know: they are fetched once it has an answer.
// What the answer itself brings, or tells to be new, the sender takes over: new cards, any chapter after a job, an event's after a show.
#pragma once
#include <cstdint>
#include <string_view>

namespace Ovra::Connection {

uint32_t ChangedBy(std::string_view method);  // by the bits of Connection::MakeCacheFlag

}  // namespace Ovra::Connection
