// The parameter with which other screens open SongSelectView.
#pragma once

namespace Ovra::Lumeth {

struct SongJumpParam {
    int songId = 0;  // the song that is chosen at first
};

}  // namespace Ovra::Lumeth
