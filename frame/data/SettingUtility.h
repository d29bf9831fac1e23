// Stores and applies settings of the screen (orientation, resolution, frame rate, sleep) and of lives.
#pragma once
#include "engine/core/Event.h"
#include "engine/draw/Screen.h"
#include "frame/data/LiveModes.h"

namespace Ovra {

enum class ResolutionMode { None, Low, Middle, High };
enum class ScreenRotationMode { None, Auto, FixCurrentLandscapeDirection, LandscapeLeft, LandscapeRight };
ENUM_NAMES(ResolutionMode)
ENUM_NAMES(ScreenRotationMode)

namespace SettingUtility {

inline Event<> onResolutionChanged;
inline Event<> on3dQualityChanged;  // raised after a change of the resolution mode or the anti-aliasing

void Initialize();  // called once, when the program has started
const std::string& GetDeviceModel();
int GetNativeScreenWidth();  // in pixels, as it was at the start
int GetNativeScreenHeight();

// ---- orientation ----

// Auto selects `lastOrientation` if that is a landscape orientation, otherwise the landscape orientation that was used last.
void SetScreenRotation(ScreenRotationMode mode, ScreenOrientation lastOrientation = ScreenOrientation::Unknown);
void UseReversePortraitScreen(bool use);  // portrait upside down; only stores the value
bool WhetherUseReversePortraitScreen();

// ---- resolution of the 3D scenes ----

void SetScreenResolution(int height);  // the width follows from the logical screen's aspect ratio
void Set3dResolutionAndMSAA(ResolutionMode mode, int msaaLevel);
void Set3dResolutionMode(ResolutionMode mode);
ResolutionMode Get3dResolutionMode();
void SetMsaaLevel(int level);  // applied when Set3dResolutionMode next changes the mode
int GetMsaaLevel();
constexpr float GetSmallRenderTargetScale() { return 0.5f; }
float GetCurrentRenderTargetScale();
void SetForceDisablePostEffect(bool disable);
bool IsForceDisablePostEffect();

// ---- frames ----

void SetTargetFrameRate(int rate);
int GetTargetFrameRate();
float GetTargetFrameTime();     // seconds
void SetVSyncCount(int count);  // this and SetUseRealtime only store the value
int GetVSyncCount();
void SetUseRealtime(bool use);
bool WhetherUseRealtime();

// ---- sleep of the screen ----

constexpr int NeverSleep = -1, SystemSleep = -2;
void SetSleepEnable(bool enabled);
void SetSleepTimeoutSecond(int seconds);
int GetSleepTimeoutSecond();
// Push stores the present time-out, Pop restores it. Calls can nest.
void PushSleepTimeoutSecond();
void PopSleepTimeoutSecond();

// ---- lives ----

void SetMVVisualModeLimit(Live::VisualMode mode);  // the best mode that MVs may use; None: not known yet
Live::VisualMode GetMVVisualModeLimit();
void SetTutorialVisualMode(Live::VisualMode mode);
Live::VisualMode GetTutorialVisualMode();
void SetDanceLagEnableAtLightweightMode(bool enable);
bool IsDanceLagEnabledAtLightweightMode();
void SetUseScriptableObject(bool use);
bool WhetherUseScriptableObject();

}  // namespace SettingUtility
}  // namespace Ovra
