// An idol as a flat picture on the story's screen.
#pragma once
#include "engine/draw/Sprite.h"
#include "story/engine/ICutActorInterface.h"

class Bundle;

namespace Ovra {

struct ADVChara2dStandManager {
    static inline Asset<Sprite> LastLoadedSprite;
    static Asset<Sprite> ExtractAssetbundle(Bundle* bundle);  // none when the bundle holds no such picture
};

class Job2DStandActor : public ICutActorInterface {  // shows the one that was loaded last
public:
    explicit Job2DStandActor(const Sequences& row) : ICutActorInterface(row), enable_(row.arg5) {}
    void onEnter() override;

private:
    std::string enable_;  // "on", or anything else
};

}  // namespace Ovra
