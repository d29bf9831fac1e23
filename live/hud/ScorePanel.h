// The score of a live, in digits of its rank's look, and the rank itself.
#pragma once
#include <array>

#include "live/hud/ClipPart.h"
#include "session/GameModes.h"

class Image;
class Sprite;

namespace Ovra::Live {

class SpritePool;

class ScorePanel {
public:
    static constexpr int KETA = 7;  // digits

    void Initialize(SceneObject& panel, const SpritePool& sprites);

    // Points from a running hold are shown white for a frame.
    void SetScore(int score, ScoreRank rank, bool isHold);
    void Show(bool instant);
    void Hide(bool instant) { fade_.Hide(instant); }
    void Update();

private:
    using Digits = std::array<Asset<Sprite>, 10>;
    void Draw();
    void ShowRank();

    ClipPart fade_;
    std::array<Ref<Image>, KETA> digits_;  // the units first
    std::array<Digits, 6> scoreSprites_;   // by rank
    Digits scoreWhiteSprites_;
    std::array<Asset<Sprite>, 6> rankSprites_;
    Ref<Image> rankImage_, rankFlash_;
    Ref<ClipPlayer> rankAnimation_;
    Ref<SceneObject> rankEffect_;
    int score_ = 0;
    ScoreRank rank_ = ScoreRank::E;
    bool isRankUp_ = false, isHold_ = false, needRedraw_ = true;
};

}  // namespace Ovra::Live
