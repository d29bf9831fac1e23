/*
 * Starts a story by connecting the state graph, the scenario loader and the sound, and takes them
 * down at its end. OnStart must call initialize first, because StartCommu uses the graph and
 * loader found there. The graph waits for "next", which is sent only once sound and loader are
 * ready. At the end, GoOn chooses the next scene, and subclasses can override it.
 */
#include "story/flow/LumethCommuHandler.h"

#include "chara/runtime/CharacterManager.h"
#include "engine/core/Scenes.h"
#include "engine/motion/StateMachine.h"
#include "rooms/RoomManager.h"
#include "session/CommuSettings.h"
#include "shell/boot/ViewConnecter.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "sound/SoundManager.h"
#include "story/actors/ADV2DBGManager.h"
#include "story/actors/RoomActors.h"
#include "story/engine/LumethScenarioLoader.h"
#include "story/flow/ADVManager.h"

using namespace Ovra;
using Sonex::SoundManager;

void LumethCommuHandler::OnStart() {
    initialize();
    StartRoutine(StartCommu());
}

void LumethCommuHandler::initialize() {
    fsm = ADVManager::Instance()->scenarioFSM;
    lumethScenarioLoader = fsm->Host()->Get<LumethScenarioLoader>();
    lumethScenarioLoader->tch = this;
    ADVManager::Instance()->Initialize();
}

Routine LumethCommuHandler::StartCommu() {
    co_await SoundManager::Instance()->initialize();
    ADVManager::Instance()->WatchSoundOutput();
    co_await lumethScenarioLoader->initialize();
    CommuSettings::scenarioName = CommuSettings::lumethAdvScenario->scenarioFileName;
    fsm->Send("next");
}

void LumethCommuHandler::end() {
    // The sounds are stopped before their data is unloaded. GoOn comes last, so the story's
    // resources are released before the next scene is requested.
    const auto sounds = SoundManager::Instance();
    sounds->stopAll();
    sounds->UnloadCommuSound();
    sounds->UnloadBGMInstAll();
    ADVManager::Instance()->End();
    CharacterManager::Instance()->ReleaseResources();
    RoomManager::UnloadRoomScene(RoomOfStories);
    ADV2DBGManager::Clear();
    GoOn();
}

void LumethCommuHandler::GoOn() { SceneTransitionManager::LoadScene(); }

void ArchiveStoryCommuHandler::GoOn() {
    using enum SceneTransitionTable::TID;
    // In these two steps the story is followed by a live or another story, so the normal
    // transition goes on. Otherwise the view must be set before the scene "Lumeth" is loaded, so
    // that it can open with the list of stories.
    const auto step = SceneTransitionManager::GetCurrentTransitionId();
    if (step == MainBeforeLiveForStorySelect || step == MainAfterLiveForStorySelect) return LumethCommuHandler::GoOn();
    Lumeth::ViewConnecter::Instance()->InitView = ViewType::StorySelect;
    Scenes::LoadInBackground("Lumeth");
}

DESCRIBE(LumethCommuHandler)
DESCRIBE(Ovra::LiveCommuHandler)
DESCRIBE(Ovra::ArchiveStoryCommuHandler)
