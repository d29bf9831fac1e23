/*
 * Gives developers switches and readouts for a running scene. Button handlers flip a flag and pass
 * it on to scene objects, which are looked up only when needed because they may not be loaded yet.
 * The starter moves to another scene and keeps itself alive long enough to reveal two buttons
 * there. The rest reads the live's shared static objects every frame and has to cope with their
 * absence.
 */
#include "debug/DebugPanels.h"

#include "engine/core/Format.h"
#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Text.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/hud/BoundEffects.h"
#include "live/hud/TargetWaveRainbow.h"
#include "live/stage/BGBake.h"

namespace Ovra::Live {

void DebugPanelCtrl::ShowButtons() {
    for (SceneObject* child : Host()->Children()) child->SetActive(enableButtons);
}

void DebugPanelCtrl::on_click() {
    enableButtons = !enableButtons;
    ShowButtons();
}

void DebugPanelCtrl::on_BGBake() {
    enableBGBake = !enableBGBake;
    // Inside this class BGBake means the field, so the type of the same name is reached through
    // its namespace.
    if (!BGBake && Live::BGBake::bgbake) BGBake = Live::BGBake::bgbake->Host();  // a live's stage is loaded after its panels
    if (BGBake) BGBake->SetActive(enableBGBake);
}

void DebugPanelCtrl::on_BGCanvas() {
    enableBGCanvas = !enableBGCanvas;
    // If nothing is found, the flag has still changed, and the next click searches again.
    if (!BGCanvas) BGCanvas = Scenes::FindObject("BGCanvas");
    if (BGCanvas) BGCanvas->SetActive(enableBGCanvas);
}

Routine DebugStarter::Load() {
    // The routine belongs to this object, which must outlive the change of scene to go on looking
    // for the buttons.
    Host()->Keep();
    co_await NextFrame();
    Scenes::Load(Screen::Height() > Screen::Width() ? "Scene_qdm_t" : "Scene_qdm");
    // This uses up the field itself: from 10, the test sees 9 down to 0. Both buttons must be
    // found in the same frame.
    while (--retryLimit >= 0) {
        co_await NextFrame();
        SceneObject* pause = Scenes::FindObject("/Canvas/DebugUIs/PauseBtn");
        SceneObject* lights = Scenes::FindObject("/RithmPartTops/Canvas2/CLightBtn");
        if (!pause || !lights) continue;
        pause->SetActive(true);
        lights->SetActive(true);
        break;
    }
    Destroy(Host());
}

void GameInspector::onSparks(bool on) { BoundEffects::isActive = on; }
void GameInspector::onArcMarkers(bool on) {
    // Reaches the arcs found at this moment; one created later keeps its own settings until the
    // next toggle.
    for (TargetWaveRainbow* arc : Scenes::FindAll<TargetWaveRainbow>()) {
        arc->markerBlueprint = arcMarker;
        arc->showMarker = on;
    }
}

void GameInspector::OnStep() {
    if (LiveSoundDirector::instance) voiceDrift->text = Format("Voices: {0} ms", LiveSoundDirector::instance->GetMaxDiffSongAndBGM());
}

void SongPosition::OnStep() {
    if (!MainLoop::player) return;
    const double time = MainLoop::player->GetCurrentTime();
    Host()->Get<Text>()->text = Format("{0}  {1:F2} s", MainLoop::player->GetMeterString(time), time);
}

void GCKicker::OnStep() {
    if (GcOn) Resources::FreeUnused();
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::DebugPanelCtrl, FIELDS(BGBake, BGCanvas, enableButtons, enableBGBake, enableBGCanvas),
         HANDLERS(on_click, on_BGBake, on_BGCanvas))
DESCRIBE(Ovra::Live::DebugButton, HANDLERS(on_click))
DESCRIBE(Ovra::Live::DebugStarter, FIELDS(retryLimit))
DESCRIBE(Ovra::Live::GameInspector, FIELDS(voiceDrift, arcMarker), HANDLERS(onSparks, onArcMarkers))
DESCRIBE(Ovra::Live::SongPosition)
DESCRIBE(Ovra::Live::GCKicker, FIELDS(GcOn), HANDLERS(onToggle))
