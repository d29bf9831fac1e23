/*
 * Holds the settings in file-wide variables and hands those for the display on to Screen and
 * Application; the others are just kept for callers to read. Changes of the 3D resolution and
 * samples meet in Set3dResolutionAndMSAA, which skips repeated values and tells listeners
 * afterwards. Freeing the rotation from a given landscape side takes two passes through
 * SetScreenRotation: the first fixes that side and starts PerformanceController's countdown, the
 * second comes from its OnStep and selects Automatic.
 */
#include "frame/data/SettingUtility.h"

#include "engine/core/Application.h"
#include "engine/device/DeviceInfo.h"
#include "frame/data/PerformanceController.h"

namespace Ovra {

DESCRIBE_ENUM(ResolutionMode, None, Low, Middle, High)
DESCRIBE_ENUM(ScreenRotationMode, None, Auto, FixCurrentLandscapeDirection, LandscapeLeft, LandscapeRight)

namespace SettingUtility {
namespace {

// Matches the heights requested in Set3dResolutionAndMSAA: 1080 / 720 = 1.5.
constexpr float HighRenderTargetScale = 1.5f;
constexpr int FramesBeforeFreeRotation = 10;

std::string s_deviceModel;
IntVector2 nativeScreen;
// None differs from the modes that profiles use, so the first profile with a resolution isn't
// skipped as a repeat.
ResolutionMode s_resolutionMode = ResolutionMode::None;
int s_msaaLevel = 1, m_vSyncCount = 0;
std::vector<int> sleepTimeouts;
bool s_isForceDisablePostEffect = false, s_useScriptableObject = false, m_useRealtime = false;
bool m_useReversePortraitScreen = false, s_isDanceLagEnabledAtLightweightMode = true;
Live::VisualMode s_mvVisualModeLimit = Live::VisualMode::None, s_tutorialVisualMode = Live::VisualMode::None;

}  // namespace

void Initialize() {
    // Read before SequenceManager applies its first profile, which may request another resolution.
    nativeScreen = Screen::Pixels();
    s_deviceModel = DeviceInfo::Get().model;
    s_isDanceLagEnabledAtLightweightMode = true;
}

const std::string& GetDeviceModel() { return s_deviceModel; }
int GetNativeScreenWidth() { return nativeScreen.x; }
int GetNativeScreenHeight() { return nativeScreen.y; }

void SetScreenRotation(ScreenRotationMode mode, ScreenOrientation lastOrientation) {
    using enum ScreenOrientation;
    switch (mode) {
        case ScreenRotationMode::None: break;
        case ScreenRotationMode::LandscapeLeft: Screen::SetOrientation(LandscapeLeft); break;
        case ScreenRotationMode::LandscapeRight: Screen::SetOrientation(LandscapeRight); break;
        case ScreenRotationMode::FixCurrentLandscapeDirection:
            // Portrait also ends up as LandscapeLeft.
            Screen::SetOrientation(Screen::Orientation() == LandscapeRight ? LandscapeRight : LandscapeLeft);
            break;
        case ScreenRotationMode::Auto:
            // Without a landscape side the rotation is freed at once. The end of the countdown
            // arrives here too, with the default Unknown.
            if (lastOrientation != LandscapeLeft && lastOrientation != LandscapeRight) return Screen::SetOrientation(Automatic);
            Screen::SetOrientation(lastOrientation);
            if (auto controller = PerformanceController::Instance()) controller->SetDelayedLandscapeOrientationToAuto(FramesBeforeFreeRotation);
            break;
    }
}

void UseReversePortraitScreen(bool use) { m_useReversePortraitScreen = use; }
bool WhetherUseReversePortraitScreen() { return m_useReversePortraitScreen; }

void SetScreenResolution(int height) {
    // A logical screen of 2400 by 1440 and a height of 720 give 2400 * 0.5 = 1200; a fraction is
    // cut off.
    Screen::RequestResolution(int(Screen::Width() * (float(height) / Screen::Height())), height);
    onResolutionChanged();
}

void Set3dResolutionAndMSAA(ResolutionMode mode, int msaaLevel) {
    if (mode == s_resolutionMode && msaaLevel == s_msaaLevel) return;
    // Low and Middle request the same height of 720 and differ in GetCurrentRenderTargetScale.
    // Listeners of onResolutionChanged run in here, before the new mode is stored; those of
    // on3dQualityChanged see the new one.
    SetScreenResolution(mode == ResolutionMode::High ? 1080 : 720);
    s_resolutionMode = mode;
    s_msaaLevel = msaaLevel;
    Screen::SetSamples(msaaLevel);
    on3dQualityChanged();
}

void Set3dResolutionMode(ResolutionMode mode) {
    if (mode != s_resolutionMode) Set3dResolutionAndMSAA(mode, s_msaaLevel);
}

ResolutionMode Get3dResolutionMode() { return s_resolutionMode; }
void SetMsaaLevel(int level) { s_msaaLevel = level; }
int GetMsaaLevel() { return s_msaaLevel; }

float GetCurrentRenderTargetScale() {
    if (s_resolutionMode == ResolutionMode::High) return HighRenderTargetScale;
    // Middle and None both give 1.
    return s_resolutionMode == ResolutionMode::Low ? GetSmallRenderTargetScale() : 1;
}

void SetForceDisablePostEffect(bool disable) { s_isForceDisablePostEffect = disable; }
bool IsForceDisablePostEffect() { return s_isForceDisablePostEffect; }

void SetTargetFrameRate(int rate) { Application::SetTargetFrameRate(rate); }
int GetTargetFrameRate() { return Application::TargetFrameRate(); }
// A rate below 1 counts as 60, which also avoids a division by zero.
float GetTargetFrameTime() { return GetTargetFrameRate() < 1 ? 1 / 60.0f : 1.0f / GetTargetFrameRate(); }
void SetVSyncCount(int count) { m_vSyncCount = count; }
int GetVSyncCount() { return m_vSyncCount; }
void SetUseRealtime(bool use) { m_useRealtime = use; }
bool WhetherUseRealtime() { return m_useRealtime; }

void SetSleepEnable(bool enabled) { SetSleepTimeoutSecond(enabled ? SystemSleep : NeverSleep); }
void SetSleepTimeoutSecond(int seconds) { Screen::SetSleepTimeout(seconds); }
int GetSleepTimeoutSecond() { return Screen::SleepTimeout(); }
void PushSleepTimeoutSecond() { sleepTimeouts.push_back(GetSleepTimeoutSecond()); }
void PopSleepTimeoutSecond() {
    // More Pops than Pushes end at the system's own time-out.
    SetSleepTimeoutSecond(sleepTimeouts.empty() ? SystemSleep : sleepTimeouts.back());
    if (!sleepTimeouts.empty()) sleepTimeouts.pop_back();
}

// These setters raise no event, so a change is noticed when the value is next read.
void SetMVVisualModeLimit(Live::VisualMode mode) { s_mvVisualModeLimit = mode; }
Live::VisualMode GetMVVisualModeLimit() { return s_mvVisualModeLimit; }
void SetTutorialVisualMode(Live::VisualMode mode) { s_tutorialVisualMode = mode; }
Live::VisualMode GetTutorialVisualMode() { return s_tutorialVisualMode; }
void SetDanceLagEnableAtLightweightMode(bool enable) { s_isDanceLagEnabledAtLightweightMode = enable; }
bool IsDanceLagEnabledAtLightweightMode() { return s_isDanceLagEnabledAtLightweightMode; }
void SetUseScriptableObject(bool use) { s_useScriptableObject = use; }
bool WhetherUseScriptableObject() { return s_useScriptableObject; }

}  // namespace SettingUtility
}  // namespace Ovra
