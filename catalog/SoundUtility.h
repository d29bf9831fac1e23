// The voice lines of the navigator, who guides the player, and the sounds that every screen needs.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Routine.h"
#include "sound/SoundManager.h"

namespace Ovra::SoundUtility {

enum class NaviVoice {
    JobBonus1,
    JobBonus2,
    JobBonus3,
    StoryMain1,
    StoryIdol1,
    StoryEvent1,
    StoryExtra4,
    NaviShop1,
    NaviItem1,
    NaviSupport1,
    GalleryHistory1,
    Panel1,
    Panel2,
    Panel3,
    PanelClear1,
    Lounge1,
    Friend1,
    LoginCommon1,
    LoginCommon2,
    LoginSpecial1,
    LoginSpecial2,
    LumethCampaign1,
    LumethGasha1,
    LumethPanel1,
    LumethOffer1,
    LumethOffice1,
    LumethOffice2,
    PV1,
    JobCommon,
    Num,
    Begin = JobBonus1
};

std::string GetNaviCueSheetName();
void PlayNaviVoice(NaviVoice iVoice);
void PlayNaviVoiceIfQuiet(NaviVoice iVoice);    // does nothing while another voice plays
std::string GetNaviVoiceKey(NaviVoice iVoice);  // the name of the line's cue, which is also the key of the line's text; empty for Num

bool IsPlaying(std::string_view iCueSheet, std::string_view iCueName, Sonex::SoundManager::SOUND_SOURCE iSoundSource);

// Downloads missing and outdated general cue sheets, and registers all of them. Unregisters all others except "first_install".
Routine LoadGenelalSound();

}  // namespace Ovra::SoundUtility
