#include "shell/boot/BootLoader.h"

#include "engine/toolkit/Text.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/SettingUtility.h"
#include "frame/data/UserSetting.h"
#include "shell/boot/EarlyAdopter.h"

namespace Ovra {
namespace {

constexpr Color Black{0, 0, 0, 1}, White{1, 1, 1, 1};
constexpr Color Colors[] = {Black, White, White, Black};  // at the ends of the phases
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
    times = {attack, sustain, release};
    alive = true;
}

void BootLoader::OnStart() {
    asyncOp = Scenes::LoadInBackground("Lumeth");
    asyncOp->HoldActivation(true);
    ApplyRotation();
}

void BootLoader::OnStep() {
    if (!alive) return;
    if (mode == Hold && !Touches::All().empty()) {
        timer = 0;
        times[FadeOut] = release * 0.5f;
    }
    timer -= std::min(EarlyAdopter::deltaTime, LongestStep);
    if (timer <= 0) {
        if (++mode == Over) {
            done = true;
            if (asyncOp->Progress() > LoadedEnough) return quitScene();
            mode = FadeOut;  // looks again after that time
        }
        timer = delta = times[mode];
    }
    const float share = done ? 0 : timer / delta;
    text->color = Colors[mode + 1] * (1 - share) + Colors[mode] * share;
}

void BootLoader::quitScene() {
    splashed = true;
    alive = false;
    asyncOp->HoldActivation(false);
}

}  // namespace Ovra

DESCRIBE(Ovra::BootLoader, FIELDS(text, textScale, attack, sustain, release))
