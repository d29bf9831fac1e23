// How much the player needs a file. Each download must state it.
#pragma once

namespace Ovra {

enum class Wanted {
    Needed,    // after a failure, the player can go to the title, or retry if that may help
    OrBack,    // after a failure, the player can cancel (the caller then goes on without the file), or retry if that may help
    Optional,  // nobody is asked. Callers stop waiting when its download stalls, but it continues in the background
};

}  // namespace Ovra
