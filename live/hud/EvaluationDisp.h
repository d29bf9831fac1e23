// Shows the word for the latest judgement, and hides it after a while.
#pragma once
#include <array>

#include "engine/core/SceneObject.h"
#include "session/GameModes.h"

class ClipPlayer;
class Image;
class Sprite;

namespace Ovra::Live {

class SpritePool;

class EvaluationDisp {
public:
    using Evaluation = Live::Evaluation;

    void Initialize(SceneObject& object, const SpritePool& sprites);

    void Set(Evaluation eva);
    void SetDisp(bool isDisp) { isDisp_ = isDisp; }  // whether new judgements are shown
    void Update();

private:
    Ref<SceneObject> object_;
    Ref<Image> image_;
    Ref<ClipPlayer> animation_;
    std::array<Asset<Sprite>, 6> sprites_;
    bool isDisp_ = true;
};

}  // namespace Ovra::Live
