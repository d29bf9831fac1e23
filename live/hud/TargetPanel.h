// The row of targets that notes fly to, before a dark ground.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "session/GameModes.h"
#include "wire/Enums.h"

class ClipPlayer;

namespace Ovra::Live {

class SpritePool;

class TargetPanel {
public:
    enum class AnimationType {
        FadeIn, FadeInImmediately, FadeOut, FadeOutImmediately, SpecialAppealPrepare, SpecialAppealHit, SpecialAppealFailed
    };
    enum class Status { Hide, Normal, SpecialAppeal };

    struct Look {
        int lane = 2;  // 1, 2, 4 or 6
        bool isPortrait = false;
        NoteDesignType noteDesign = NoteDesignType::Default;
        Connection::IdolType songType = Connection::IdolType::None;
        bool expandTarget6 = false;  // six lanes use the width of a wide screen
    };
    // `rows` is a Live/Targets; only the row for that number of lanes is shown. The dark background is next to it in the scene.
    void Initialize(SceneObject& rows, const SpritePool& sprites, const Look& look);

    // On the canvas, before the row is widened. At least two: a single lane gets a second one next to it.
    const std::vector<Vector2>& GetTargetPosition() const { return targetPosList_; }
    float ExpandW() const { return expandW_; }
    void Fit();  // to the screen; after each change of the window

    void Animate(AnimationType type);
    void EndAnimation();  // jumps to the end of the animation
    Status GetStatus() const { return status_; }
    void EnableHoldParticle(int lane, bool enable);  // for a tenth of a second
    void ShowCalibrationMeasuringInfo(bool show);
    void Update();  // every frame

private:
    struct Target {
        Ref<SceneObject> holdEffectA, holdEffectB;
        Ref<ClipPlayer> shine;
        float holdTimer = 0;
    };

    Ref<SceneObject> row_;
    Ref<ClipPlayer> animation_, animationBlack_;
    std::vector<Target> targets_;  // with effects; empty for a single lane
    std::vector<Vector2> targetPosList_;
    bool isWide_ = false;
    float width_ = 0, expandW_ = 1;
    Status status_ = Status::Hide;
};

}  // namespace Ovra::Live
