// The top screen of each kind of event.
#pragma once
#include "frame/data/ViewType.h"
#include "wire/Enums.h"

namespace Ovra::Lumeth::EventCommon {

constexpr ViewType EventType2ViewType(Connection::EventType iEventType) {
    constexpr ViewType table[] = {ViewType::Home, ViewType::EventA, ViewType::EventB, ViewType::EventC, ViewType::EventD};
    static_assert(std::size(table) == size_t(Connection::EventType::Num));
    return size_t(iEventType) < std::size(table) ? table[size_t(iEventType)] : ViewType::Home;
}

}  // namespace Ovra::Lumeth::EventCommon
