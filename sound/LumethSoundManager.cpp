/*
 * Turns an SEType into a cue sheet and a cue and hands them to SoundManager; without a
 * SoundManager, or for SEType::None, nothing is played.
 */
#include "sound/LumethSoundManager.h"

#include "sound/SoundManager.h"

namespace Ovra {

void LumethSoundManager::PlaySE(SEType iSEType, bool iOneShotFlg) {
    // Indexed by the SEType's number, so the entries must keep the order of that enum.
    static constexpr std::pair<std::string_view, std::string_view> Cues[] = {
        {}, {"first_install", "decide"}, {"first_install", "cancel"}, {"se_system", "decide_level"}, {"se_system", "work_gauge"},
        {"se_system", "work_item_get"}, {"se_system", "gacha_w_ticket"}, {"se_system", "get_item"}};
    const auto sounds = Sonex::SoundManager::Instance();
    if (!sounds || iSEType == SEType::None) return;
    const auto [sheet, cue] = Cues[int(iSEType)];
    if (iOneShotFlg) sounds->playOneShot(sheet, cue);
    else sounds->playDirectSE(sheet, cue);
}

}  // namespace Ovra

DESCRIBE(Ovra::LumethSoundManager)
