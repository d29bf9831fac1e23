// The navigator on menu screens: she says a line, and says it again when she is touched.
#pragma once
#include "catalog/SoundUtility.h"
#include "chara/runtime/UICharacter2d.h"
#include "frame/data/TextManager.h"

namespace Ovra::Navigator {

inline void Speak(SceneObject* place, SoundUtility::NaviVoice line) {
    if (const auto navi = UICharacter2d::Get(place)) {
        navi->SetText(TextOf(SoundUtility::GetNaviVoiceKey(line)));
        navi->RegistTouchEvent([line] { SoundUtility::PlayNaviVoiceIfQuiet(line); });
    }
    SoundUtility::PlayNaviVoice(line);
}

}  // namespace Ovra::Navigator
