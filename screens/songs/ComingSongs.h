// The places in the row of jackets that the player's songs leave free. They show the covers of songs that the main story will bring.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"

namespace Ovra::Lumeth::SongSelect {

class ComingSongs : public SceneBehaviour {
    COMPONENT(ComingSongs, SceneBehaviour)
public:
    std::vector<Ref<SceneObject>> left, right;  // the places, from the middle outward

    void Show(int songs);  // songs: how many are in the row; 0 hides the covers
};

}  // namespace Ovra::Lumeth::SongSelect
