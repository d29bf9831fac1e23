/*
 * Runs the splash as a small state machine. OnStart begins to load the main scene but holds its
 * activation, and OnStep counts timer_ down through the phases while it blends the text's colour.
 * Once the last phase is over and the load has come far enough, quitScene lets the held scene
 * start.
 */
#include "shell/boot/BootLoader.h"

#include "engine/toolkit/Text.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/SettingUtility.h"
#include "frame/data/UserSetting.h"
#include "shell/boot/EarlyAdopter.h"

namespace Ovra {
namespace {

constexpr Color Black{0, 0, 0, 1}, White{1, 1, 1, 1};
constexpr Color Colors[] = {Black, White, White, Black};  // the text's colours: at the start, between the three phases, and at the end
// LongestStep caps what one frame takes off the timer: a frame of 0.3 s counts as 0.05 s, so a
// hitch during loading can't swallow a phase.
constexpr float LongestStep = 0.05f, LoadedEnough = 0.899999f;

void ApplyRotation() {
    using enum UserSetting::LandscapeRotationMode;
    const UserSetting::SystemSetting setting = UserSetting::LoadSystemSetting();
    switch (setting.landscapeRotationMode) {
        case Right: SettingUtility::SetScreenRotation(ScreenRotationMode::LandscapeRight); break;
        case Left: SettingUtility::SetScreenRotation(ScreenRotationMode::LandscapeLeft); break;
        case Auto: SettingUtility::SetScreenRotation(ScreenRotationMode::Auto); break;
    }
    SettingUtility::UseReversePortraitScreen(setting.portraitRotationMode == UserSetting::PortraitRotationMode::Reverse);
}

}  // namespace

void BootLoader::OnWake() {
    splashed = false;
    text->color = Black;
    text->Place().SetLocalScale({textScale, textScale, textScale});
    times_ = {attack, sustain, release};
    alive_ = true;
}

void BootLoader::OnStart() {
    asyncOp_ = Scenes::LoadInBackground("Lumeth");
    // Without the hold, the scene could take over as soon as it is loaded and cut the splash
    // short.
    asyncOp_->HoldActivation(true);
    ApplyRotation();
}

void BootLoader::OnStep() {
    if (!alive_) return;
    if (mode_ == Hold && !Touches::All().empty()) {
        // With no time left, the block below moves on to FadeOut in this same step. It then lasts
        // half of release, 0.3 s by default.
        timer_ = 0;
        times_[FadeOut] = release * 0.5f;
    }
    timer_ -= std::min(EarlyAdopter::deltaTime, LongestStep);
    if (timer_ <= 0) {
        // timer_ starts at 0, so the first step already leads from Before to FadeIn.
        if (++mode_ == Over) {
            done_ = true;
            if (asyncOp_->Progress() > LoadedEnough) return quitScene();
            mode_ = FadeOut;  // still loading: stays black for another FadeOut phase, then checks again
        }
        timer_ = delta_ = times_[mode_];
    }
    // Falls from 1 to 0 over a phase: in FadeIn the text goes from Colors[0] to Colors[1]. After
    // done_ it stays 0, which gives Colors[3], black.
    const float share = done_ ? 0 : timer_ / delta_;
    text->color = Colors[mode_ + 1] * (1 - share) + Colors[mode_] * share;
}

void BootLoader::quitScene() {
    splashed = true;
    alive_ = false;
    asyncOp_->HoldActivation(false);
}

}  // namespace Ovra

DESCRIBE(Ovra::BootLoader, FIELDS(text, textScale, attack, sustain, release))
