/*
 * Writes places as cursors and reads them back; the number follows the last space, so the date may
 * contain spaces.
 */
#include "standin/Pages.h"

#include "engine/core/Numbers.h"

namespace StandIn {

std::string Place::Cursor() const { return date + " " + std::to_string(number); }

std::optional<Place> Place::Of(const std::string& cursor) {
    const size_t gap = cursor.rfind(' ');
    const auto number = gap == cursor.npos ? std::nullopt : Numbers::ParseInt(std::string_view(cursor).substr(gap + 1));
    return number ? std::optional(Place{cursor.substr(0, gap), *number}) : std::nullopt;
}

// Without a dash, npos + 1 is 0, and the whole id is read.
int NumberOf(const std::string& id) { return Numbers::ParseInt(std::string_view(id).substr(std::min(id.size(), id.find('-') + 1))).value_or(0); }

}  // namespace StandIn
