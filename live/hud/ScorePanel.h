// The score of a live, in digits whose look depends on the rank, and the rank itself.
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

    // isHold: the points come from a running hold, and the score is shown white for one frame.
    void SetScore(int score, ScoreRank rank, bool isHold);
    void Show(bool instant);
    void Hide(bool instant) { fade_.Hide(instant); }
    void Update();

private:
    using Digits = std::array<Asset<Sprite>, 10>;
    void Draw();
    void ShowRank();

    ClipPart fade_;
    std::array<Ref<Image>, KETA> digits_;  // the last digit first
    std::array<Digits, 6> scoreSprites_;   // a set of digits for each rank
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
