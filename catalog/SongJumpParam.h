// What other screens hand to the song select.
#pragma once

namespace Ovra::Lumeth {

struct SongJumpParam {
    int songId = 0;  // the song that is chosen at first
};

constexpr int SongFilterAllSongs = 8;

}  // namespace Ovra::Lumeth
