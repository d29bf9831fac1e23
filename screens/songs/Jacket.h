// The picture of one song in the carousel.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Lumeth::SongSelect {

class Jacket : public SceneBehaviour {
    COMPONENT(Jacket, SceneBehaviour)
public:
    int songId = 0;

    void SetSongId(int id);
};

}  // namespace Ovra::Lumeth::SongSelect
