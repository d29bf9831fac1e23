/*
 * Shows the current combo as digits, with a pulse when it grows and rays at round numbers. Set
 * stores the value and picks the clip, Draw fills the digits, and Update counts down the waits and
 * fades the rays. Update must run once per frame, since pulses are counted in frames.
 */
#include "live/hud/ComboDisp.h"

#include <algorithm>
#include <string>

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Image.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

namespace {

constexpr int MostShown = 9999;
constexpr int PulseFrames = 3, JustFrames = 12;
constexpr float JustSeconds = 1, JustFade = 0.8f;    // JustFade: opacity lost per second after JustSeconds
constexpr float RaysBegin = 0.3f, RaysGrow = 0.45f;  // their first size, and the seconds until they have their whole size

// True for 50, 100 and 200, but not for 150.
bool IsRound(int combo) { return combo == 50 || combo % 100 == 0; }

}  // namespace

void ComboDisp::Initialize(SceneObject& panel, const SpritePool& sprites) {
    fade_.Bind(panel, "ComboFadeIn", "ComboFadeOut");
    for (int i = 0; i < 10; ++i) comboSprites_[i] = sprites.Get("ComboNum" + std::to_string(i));
    for (int i = 0; i < KETA; ++i) digits_[i] = panel.Find("n" + std::to_string(i) + "/Sprite")->Get<Image>();
    justEffect_ = panel.Find("Effect01")->Get<Image>();
    justEffect_->Host()->SetActive(false);
    // A bound part counts as shown, so this really hides it.
    fade_.Hide(true);
}

void ComboDisp::Draw() {
    int rest = std::min(value_, MostShown);
    for (int i = 0; i < KETA; ++i, rest /= 10) {
        // Digits run from the ones upwards: 120 fills 0, 2, 1 and switches off the rest.
        digits_[i]->Host()->SetActive(rest > 0 || i == 0);
        digits_[i]->sprite = comboSprites_[rest % 10];
    }
}

void ComboDisp::Set(int combo) {
    value_ = combo;
    if (!isWholeDisp_) return;
    if (combo < 2) {
        fade_.Hide(true);
        justEffect_->Host()->SetActive(false);
        return;
    }
    Draw();
    if (IsRound(combo)) {
        fade_.ShowWith("ComboJustNum");
        pulseWait_ = JustFrames;
        justTime_ = JustSeconds;
        justEffect_->Host()->SetActive(true);
        justEffect_->color.a = 1;
    } else if (pulseWait_ == 0 || !fade_.IsShown()) {
        fade_.ShowWith("ComboNormal", false);
        // During the wait further hits change the digits without a new pulse. The maximum keeps a
        // longer wait from a round number.
        pulseWait_ = std::max(pulseWait_, PulseFrames);
    }
}

void ComboDisp::Show(bool instant) {
    if (value_ < 2 || !isWholeDisp_) return;
    Draw();
    fade_.Show(instant);
}

void ComboDisp::Update() {
    fade_.Update();
    if (pulseWait_ > 0) --pulseWait_;
    if (!justEffect_->Host()->IsActive()) return;
    justTime_ -= FrameTime::Delta();
    const float size = Maths::Lerp(RaysBegin, 1, (JustSeconds - justTime_) / RaysGrow);
    justEffect_->Host()->place.SetLocalScale({size, size, 1});
    // The time runs on below zero: at -0.5 the opacity is 0.6, and at -1.25 the rays are gone.
    justEffect_->color.a = Maths::Clamp01(justTime_ * JustFade + 1);
    if (justEffect_->color.a == 0) justEffect_->Host()->SetActive(false);
}

}  // namespace Ovra::Live
