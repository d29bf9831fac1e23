// The screen that leads a new player through the game: so far its steps, with which other screens hand back to it.
#pragma once

namespace Ovra::Lumeth {

struct TutorialCtrlView {
    enum class Step { Begin, Befo, NoteExplain, Middle, Live, Result, Adjust, After, Finish };
};

}  // namespace Ovra::Lumeth
