// What a file is to the player. Whoever asks for one says so; there is no default.
#pragma once

namespace Ovra {

enum class Wanted {
    Needed,    // nothing goes on without it: she is asked whether to try again, or leaves for the title
    OrBack,    // likewise, but where she comes from still stands: she may stay there
    Optional,  // all goes on without it. Nobody is asked, and waiting ends when its download stalls, sooner if all do; it may be there the next time
};

}  // namespace Ovra
