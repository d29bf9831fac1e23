/*
 * Works out whether a story plays in cinema mode and keeps the player's choice in the preferences.
 * Init combines that choice with what the story allows, Change flips the current mode and stores
 * it, and both then have ADVMenuManager redraw the button.
 */
#include "story/flow/ADVCinemaCtrlLogic.h"

#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "session/CommuSettings.h"
#include "story/engine/CommuUtility.h"
#include "story/flow/ADVMenuManager.h"

namespace Ovra::ADVCinemaCtrlLogic {

bool GetCurrentSetting() { return Preferences::GetInt(PlayerPrefsKey::CommuCinemaMode) != 0; }

void SaveSetting(bool isCinema) {
    Preferences::SetInt(PlayerPrefsKey::CommuCinemaMode, isCinema);
    Preferences::Save();
}

static bool IsOffered(CommuScenarioType type) {
    using enum CommuScenarioType;
    return type == MemorialStory || type == CardEpisode || type == CardBlst || type == MainStory || type == Event || type == Special;
}

void Init() {
    // All three conditions must hold. The result isn't saved, so a story without voices turns the
    // mode off for itself but leaves the stored choice for the next one.
    CommuSettings::CinemaMode = CommuSettings::isVoice && IsOffered(CommuUtility::GetScenarioInfo().ScenarioType) && GetCurrentSetting();
    ADVMenuManager::Instance()->ShowCinemaMode();
}

void Change() {
    CommuSettings::CinemaMode = !CommuSettings::CinemaMode;
    SaveSetting(CommuSettings::CinemaMode);
    ADVMenuManager::Instance()->ShowCinemaMode();
}

}  // namespace Ovra::ADVCinemaCtrlLogic
