// The row of targets that notes fly to, and the dark background behind it.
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
    enum class AnimationType { FadeIn, FadeInImmediately, FadeOut, FadeOutImmediately, SpecialAppealPrepare, SpecialAppealHit, SpecialAppealFailed };
    enum class Status { Hide, Normal, SpecialAppeal };

    struct Look {
        int lane = 2;  // number of lanes: 1, 2, 4 or 6
        bool isPortrait = false;
        NoteDesignType noteDesign = NoteDesignType::Default;
        Connection::IdolType songType = Connection::IdolType::None;
        bool expandTarget6 = false;  // six lanes use the width of a wide screen
    };
    // `rows` is a copy of the template Live/Targets, beside the dark background "BlackPanel". Only the row for `look` is shown.
    void Initialize(SceneObject& rows, const SpritePool& sprites, const Look& look);

    // The targets' positions on the canvas if ExpandW is 1. For a single lane, a second position next to its target is added.
    const std::vector<Vector2>& GetTargetPosition() const { return targetPosList_; }
    float ExpandW() const { return expandW_; }
    void Fit();  // fits the row to the screen; call it after each change of the window's size

    void Animate(AnimationType type);
    void EndAnimation();  // jumps to the end of the animation
    Status GetStatus() const { return status_; }
    void EnableHoldParticle(int lane, bool enable);  // the particles are switched off again after a tenth of a second
    void ShowCalibrationMeasuringInfo(bool show);
    void Update();

private:
    struct Target {
        Ref<SceneObject> holdEffectA, holdEffectB;
        Ref<ClipPlayer> shine;
        float holdTimer = 0;
    };

    Ref<SceneObject> row_;
    Ref<ClipPlayer> animation_, animationBlack_;
    std::vector<Target> targets_;  // the effects of each target; empty if there is only one lane
    std::vector<Vector2> targetPosList_;
    bool isWide_ = false;
    float width_ = 0, expandW_ = 1;
    Status status_ = Status::Hide;
};

}  // namespace Ovra::Live
