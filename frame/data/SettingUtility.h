// How the device shows the game: its orientation, resolution, frame rate and sleep. The quality profiles and the
// player's settings decide, this applies.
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
inline Event<> on3dQualityChanged;  // resolution mode or anti-aliasing, after the change

void Initialize();  // once, when the program has started
const std::string& GetDeviceModel();
int GetNativeScreenWidth();  // in pixels, as it was at the start
int GetNativeScreenHeight();

// ---- orientation ----

// Auto with a last side keeps that side for ten frames before the screen turns freely.
void SetScreenRotation(ScreenRotationMode mode, ScreenOrientation lastOrientation = ScreenOrientation::Unknown);
void UseReversePortraitScreen(bool use);  // portrait upside down
bool WhetherUseReversePortraitScreen();

// ---- resolution of the 3D scenes ----

void SetScreenResolution(int height);  // with the display's shape
void Set3dResolutionAndMSAA(ResolutionMode mode, int msaaLevel);
void Set3dResolutionMode(ResolutionMode mode);
ResolutionMode Get3dResolutionMode();
void SetMsaaLevel(int level);  // holds from the next change of the resolution on
int GetMsaaLevel();
constexpr float GetSmallRenderTargetScale() { return 0.5f; }
float GetCurrentRenderTargetScale();
void SetForceDisablePostEffect(bool disable);
bool IsForceDisablePostEffect();

// ---- frames ----

void SetTargetFrameRate(int rate);
int GetTargetFrameRate();
float GetTargetFrameTime();  // seconds
void SetVSyncCount(int count);  // kept only, as is UseRealtime
int GetVSyncCount();
void SetUseRealtime(bool use);
bool WhetherUseRealtime();

// ---- sleep of the screen ----

constexpr int NeverSleep = -1, SystemSleep = -2;
void SetSleepEnable(bool enabled);
void SetSleepTimeoutSecond(int seconds);
int GetSleepTimeoutSecond();
// Keeps what is set now, until it is brought back. Each has its own: a story's loading screen shows beside the main one's.
void PushSleepTimeoutSecond();
void PopSleepTimeoutSecond();

// ---- lives ----

void SetMVVisualModeLimit(Live::VisualMode mode);  // the best that MVs may have; None while undecided
Live::VisualMode GetMVVisualModeLimit();
void SetTutorialVisualMode(Live::VisualMode mode);
Live::VisualMode GetTutorialVisualMode();
void SetDanceLagEnableAtLightweightMode(bool enable);
bool IsDanceLagEnabledAtLightweightMode();
void SetUseScriptableObject(bool use);
bool WhetherUseScriptableObject();

}  // namespace SettingUtility
}  // namespace Ovra
