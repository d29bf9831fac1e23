// Which part of the main story comes next. The server offers it at home, and the client names it as the condition for later ones.
#pragma once
#include <span>

#include "wire/Stories.h"

namespace Ovra::Connection {

// Null if the player has read all parts that are open. Chapters come before blogs, because the game announces only chapters.
inline const MainStoryStatus* NextMainStory(std::span<const MainStoryStatus> parts) {
    const MainStoryStatus* blog = nullptr;
    for (const MainStoryStatus& part : parts) {
        if (!part.is_released || part.is_read) continue;
        if (part.chapter != Chapter::Blog) return &part;
        if (!blog) blog = &part;
    }
    return blog;
}

}  // namespace Ovra::Connection
