// An idol as a flat picture on the story's screen.
#pragma once
#include "engine/draw/Sprite.h"
#include "story/engine/ICutActorInterface.h"

class Bundle;

namespace Ovra {

struct ADVChara2dStandManager {
    static inline Asset<Sprite> LastLoadedSprite;
    // The bundle's picture whose file name begins with "chara2d", also kept in LastLoadedSprite; null if there is none.
    static Asset<Sprite> ExtractAssetbundle(Bundle* bundle);
};

class Job2DStandActor : public ICutActorInterface {  // shows the picture that was loaded last, or hides it
public:
    explicit Job2DStandActor(const Sequences& row) : ICutActorInterface(row), enable_(row.arg5) {}
    void onEnter() override;

private:
    std::string enable_;  // "on"; anything else hides it
};

}  // namespace Ovra
