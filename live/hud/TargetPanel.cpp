/*
 * Picks the row of targets for the number of lanes, dresses it, and runs its clips and hold
 * effects. Initialize comes first: it fills the row, the players and the positions that the other
 * methods use. Fit then derives the row's stretch from the width stored there and can be repeated.
 * Animate sets the status and starts the clips, while Update counts down the timers that
 * EnableHoldParticle starts.
 */
#include "live/hud/TargetPanel.h"

#include <algorithm>
#include <string>

#include "engine/core/FrameTime.h"
#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "live/core/SceneTervel.h"
#include "live/hud/NoteDrawMgr.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

namespace {

constexpr float HoldSeconds = 0.1f;
constexpr Vector2 OneLaneStep{100, 0};
constexpr float MostExpansion = 1.25f, ShareOfScreen = 0.9f, TargetWidth = 150;

struct Motion {
    const char *row, *black;  // clips of the row of targets and of the dark background
    TargetPanel::Status after;
};
Motion MotionOf(TargetPanel::AnimationType type) {
    using enum TargetPanel::AnimationType;
    using enum TargetPanel::Status;
    switch (type) {
        case FadeIn: return {"SpFadeIn", "BlackPanelFadeIn", Normal};
        case FadeInImmediately: return {"SpFadeInImm", "BlackPanelFadeIn", Normal};
        case FadeOut: return {"SpFadeOut", "BlackPanelFadeOut", Hide};
        case FadeOutImmediately: return {"SpFadeOutImm", "BlackPanelFadeOutImm", Hide};
        case SpecialAppealPrepare: return {"SpMove", nullptr, SpecialAppeal};
        case SpecialAppealHit: return {"SpHit", "BlackPanelFadeOut", Hide};
        default: return {"SpFailed", "BlackPanelFadeIn", Normal};
    }
}

}  // namespace

void TargetPanel::Initialize(SceneObject& rows, const SpritePool& sprites, const Look& look) {
    // Portrait uses the same row whatever the number of lanes is; otherwise six lanes give
    // "Target6".
    const std::string name = look.isPortrait ? "Target2P" : "Target" + std::to_string(look.lane);
    for (SceneObject* row : rows.Children()) row->SetActive(row->Name() == name);
    row_ = rows.Find(name);
    animation_ = row_->Get<ClipPlayer>();
    animationBlack_ = rows.Parent()->Find("BlackPanel")->Get<ClipPlayer>();

    const auto sprite = sprites.Get("Target" + std::string(NoteDrawMgr::DesignSuffix(look.noteDesign, look.songType)));
    targets_.clear();
    targetPosList_.clear();
    for (int i = 0; i < look.lane; ++i) {
        SceneObject* target = row_->Find("Lanes/Target" + std::to_string(i));
        target->Find("Image")->Get<Image>()->sprite = sprite;
        // Measured before Fit changes the row's width, so these positions belong to a stretch of
        // 1.
        targetPosList_.push_back(UtilTervel::GetPositionInCanvas(*target));
        // With one lane the list stays empty. Animate, EndAnimation and the hold effects then do
        // nothing, and the status stays Hide.
        if (look.lane > 1)
            targets_.push_back({target->Find("Image/HoldEffectA"), target->Find("Image/HoldEffectB"), target->Find("Image")->Get<ClipPlayer>()});
    }
    // The extra position also gives Fit a distance other than 0 to divide by.
    if (look.lane == 1) targetPosList_.push_back(targetPosList_[0] + OneLaneStep);
    for (int i = 0; i < int(targets_.size()); ++i) EnableHoldParticle(i, false);
    status_ = Status::Hide;

    isWide_ = look.expandTarget6 && look.lane == 6 && !look.isPortrait;
    // Fit starts from this unstretched width each time, so repeated calls don't add up.
    width_ = row_->place.Rect()->Local().width;
    Fit();
}

void TargetPanel::Fit() {
    const float screen = Canvas::Of(*row_)->Root().Place().Rect()->Local().width;
    const float outer = targetPosList_.back().x - targetPosList_.front().x;
    // A width_ of 1200 on a screen of 1600 gives 1600 * 0.9 / 1200 = 1.2. A screen of 2000 would
    // give 1.5, which is cut to 1.25.
    expandW_ = isWide_ ? std::clamp(screen * ShareOfScreen / width_, 1.0f, MostExpansion) : 1;
    // The outer targets' distance, once stretched, plus one target's width must not exceed the
    // screen. With 1000 for both screen and distance, the limit is 0.85, so even a row that isn't
    // wide can shrink.
    expandW_ = std::min(expandW_, (screen - TargetWidth) / outer);  // so that all targets fit into a narrow window
    Rectangle& rect = *row_->place.Rect();
    rect.SetSizeDelta({width_ * expandW_, rect.SizeDelta().y});  // the targets move with the row's width
}

void TargetPanel::Animate(AnimationType type) {
    if (targets_.empty()) return;
    const Motion motion = MotionOf(type);
    // The status changes as the clip starts, not when it ends, so EndAnimation needn't touch it.
    status_ = motion.after;
    animation_->Stop();
    animation_->Play(motion.row);
    // SpecialAppealPrepare has no clip for the background, which is left as it is.
    if (motion.black) animationBlack_->Play(motion.black);
    if (type == AnimationType::FadeIn)
        for (Target& target : targets_) target.shine->Play("TargetShine" + std::to_string(Random::Int(0, 3)));
}

void TargetPanel::EndAnimation() {
    if (targets_.empty()) return;
    UtilTervel::SeekEnd(*animation_);
    UtilTervel::SeekEnd(*animationBlack_);
}

void TargetPanel::EnableHoldParticle(int lane, bool enable) {
    if (lane < 0 || lane >= int(targets_.size())) return;
    Target& target = targets_[lane];
    // Another call with true restarts the countdown, so a hold that repeats it within 0.1 seconds
    // keeps its effects on. The value -1 marks a timer that isn't running.
    target.holdTimer = enable ? HoldSeconds : -1;
    target.holdEffectA->SetActive(enable);
    target.holdEffectB->SetActive(enable);
}

void TargetPanel::ShowCalibrationMeasuringInfo(bool show) {
    if (SceneObject* info = row_->Find("InfoBase")) info->SetActive(show);
}

void TargetPanel::Update() {
    for (int lane = 0; lane < int(targets_.size()); ++lane) {
        float& timer = targets_[lane].holdTimer;
        // Idle timers fail the first test and aren't counted down. With frames of 0.04 seconds,
        // 0.1 becomes 0.06, 0.02 and then -0.02, so the effects end in the third frame.
        if (timer >= 0 && (timer -= FrameTime::Delta()) < 0) EnableHoldParticle(lane, false);
    }
}

}  // namespace Ovra::Live
