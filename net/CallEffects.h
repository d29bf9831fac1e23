// Which cached replies each server call makes out of date. They are refreshed after the call, with two exceptions, which callers handle: they
// copy new and changed cards from the reply to the cache, and they refresh the list of stories if the reply to a job or to an event's live
// announces a new chapter.
#pragma once
#include <cstdint>
#include <string_view>

namespace Ovra::Connection {

uint32_t ChangedBy(std::string_view method);  // as bits of Connection::MakeCacheFlag

}  // namespace Ovra::Connection
