#include "title/Reseter.h"

#include "engine/audio/SoundSource.h"
#include "engine/core/Scenes.h"
#include "frame/data/SettingUtility.h"
#include "session/GameData.h"
#include "shell/boot/ViewConnecter.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "sound/CueSheetBook.h"

namespace Ovra {

Routine Reseter::Reset() {
    while (Scenes::Count() > 1) co_await NextFrame();
    SceneTransitionManager::Reset();
    GameData::Instance()->Reset();
    SettingUtility::SetSleepEnable(true);  // a story that was left may have switched it off
    Sonex::CueSheetBook().RemoveCuesheetAll();
    for (SoundSource* source : Scenes::FindAll<SoundSource>()) source->Pause(false);  // resumes those that outlive scenes
    Lumeth::ViewConnecter::Instance()->InitView = ViewType::Title;
    Scenes::LoadInBackground("Lumeth");
}

}  // namespace Ovra

DESCRIBE(Ovra::Reseter)
