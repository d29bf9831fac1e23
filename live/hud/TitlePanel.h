// The song's title, shown when the song begins.
#pragma once
#include "live/hud/ClipPart.h"

class Sprite;

namespace Ovra::Live {

class TitlePanel {
public:
    void Initialize(SceneObject& panel);
    void SetTitle(Asset<Sprite> first, Asset<Sprite> second);  // a sprite for each line; `second` or both may be null

    void Show() { fade_.Show(false); }
    void Hide(bool instant) { fade_.Hide(instant); }
    void Update() { fade_.Update(); }

private:
    ClipPart fade_;
};

}  // namespace Ovra::Live
