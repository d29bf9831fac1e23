/*
 * Builds the names of the navigator's voice cues from one idol code, plays them, and reloads the
 * general cue sheets. PlayNaviVoice hands the sheet and cue names to SoundManager, and
 * PlayNaviVoiceIfQuiet calls it only when no voice is playing. LoadGenelalSound first unloads cue
 * sheets, then clears the general loader and lets it load and add its sheets again.
 */
#include "catalog/SoundUtility.h"

#include "engine/audio/SoundRegistry.h"
#include "engine/core/Format.h"
#include "session/GameData.h"
#include "sound/GeneralSoundLoader.h"
#include "sound/IdolCodes.h"

namespace Ovra::SoundUtility {

using Sonex::SoundManager;

std::string GetNaviCueSheetName() { return "system_navi_" + std::string(NaviIdolCode); }

std::string GetNaviVoiceKey(NaviVoice iVoice) {
    // The enum value is the index, so a new voice needs its cue name at the same position; the
    // assertion below compares only the counts, not the order.
    static constexpr std::string_view naviVoiceCueName[] = {
        "job_bonus_001",       "job_bonus_002",       "job_bonus_003",    "story_main_001",   "story_idol_001",
        "story_event_001",     "story_extra_004",     "navi_shop_001",    "navi_item_001",    "navi_support_001",
        "gallery_history_001", "panel_001",           "panel_002",        "panel_003",        "panel_clear_001",
        "lounge_001",          "friend_001",          "login_common_001", "login_common_002", "login_special_001",
        "login_special_002",   "lumeth_campaign_001", "lumeth_gasha_00",  "lumeth_panel_00",  "lumeth_offer_00",
        "lumeth_office_001",   "lumeth_office_002",   "pv_001",           "job_common_001"};
    static_assert(std::size(naviVoiceCueName) == size_t(NaviVoice::Num));
    // Num gives an empty name, and so does a negative value, which size_t turns into a huge one.
    if (size_t(iVoice) >= std::size(naviVoiceCueName)) return {};
    return Format("{0}_{1}_{2}", GetNaviCueSheetName(), naviVoiceCueName[size_t(iVoice)], NaviIdolCode);
}

void PlayNaviVoice(NaviVoice iVoice) { SoundManager::Instance()->playDirectVoice(GetNaviCueSheetName(), GetNaviVoiceKey(iVoice)); }

void PlayNaviVoiceIfQuiet(NaviVoice iVoice) {
    if (!SoundManager::Instance()->isPlayVoice()) PlayNaviVoice(iVoice);
}

bool IsPlaying(std::string_view iCueSheet, std::string_view iCueName, SoundManager::SOUND_SOURCE iSoundSource) {
    const auto sounds = SoundManager::Instance();
    const auto source = sounds->GetSoundSource(iSoundSource);
    // The source's names are read only if it's playing.
    return sounds->IsPlaying(iSoundSource) && source->CueSheetName() == iCueSheet && source->CueName() == iCueName;
}

Routine LoadGenelalSound() {
    const auto sounds = SoundManager::Instance();
    if (const auto game = GameData::Instance(); game->assetUpdated) {
        // first_install has the clicks and the music for downloads
        for (const std::string& name : SoundRegistry::Names())
            if (name != SoundManager::FirstInstallCuesheetName) sounds->removeCueSheet(name);
        // Cleared so that the next call takes the other branch unless the flag has been set again.
        game->assetUpdated = false;
    } else sounds->UnloadCuesheetAll();

    const auto loader = sounds->GeneralSoundLoader;
    loader->Clear();
    co_await loader->LoadAndAddAll();
}

}  // namespace Ovra::SoundUtility
