/*
 * Holds small displays for developers that write measured values into texts on the screen.
 * DebugSystemInfo looks up its parts in OnStart, is switched by onOpen and refreshes itself from
 * OnStep. DownloadsText rebuilds its lines at each step. DebugDispDof sends its line through
 * TellDof and empties it when disabled.
 */
#include "debug/DebugDisplays.h"

#include <stdexcept>

#include "assets/AssetBundleManager.h"
#include "engine/core/Application.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/draw/Camera.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "live/core/CanvasManager.h"
#include "live/direction/CameraCtrl.h"
#include "sound/SoundManager.h"
#include "story/actors/ADV2DBGManager.h"
#include "story/actors/CommuConfig.h"
#include "story/flow/CreationActions.h"

namespace Ovra {

void InfoText::OnStart() {
    dispText = Host()->Get<Text>();
    if (dispText) dispText->text.clear();
}

void DebugSystemInfo::OnStart() {
    Active = false;
    SceneObject* parent = Host()->Parent();
    SceneObject* ground = parent ? parent->Find("DebugTextBG") : nullptr;
    SceneObject* text = parent ? parent->Find("Text") : nullptr;
    if (ground) Image = ground->Get<::Image>();
    if (text) Text = text->Get<::Text>();
    if (!Image || !Text) throw std::runtime_error("not found");
    Image->SetEnabled(false);
    Text->SetEnabled(false);
    // Runs on while the display is in use; PrintFPS leaves the place's line empty as long as Find
    // returns nothing.
    StartRoutine(Commu2DBGList::Instance()->Load());
}

void DebugSystemInfo::PrintFPS() {
    using Sonex::SoundManager;
    const CommuBG2DRecord* place = Commu2DBGList::Instance()->Find(ADV2DBGManager::LastBg2dID);
    // The numbers aren't in order: {8}, the line about the place, is the last argument but stands
    // between {5} and {6}. The actual rate covers one frame: 0.02 seconds give 50.00.
    Text->text = Format("tget_fps:{0} act_fps:{1:F2} fixed_fps:{2:F2} \ncvault:{3:F2}\nmotion:{4}\nbg2d:{5}\n{8}\nsound KB:{6}\ncuesheet:{7}",
                        Application::TargetFrameRate(), 1 / FrameTime::Delta(), 1 / FrameTime::FixedDelta, lastCVaultVal,
                        Flowmark::Actions::CharacterCreateBeforeScript::poseCount, ADV2DBGManager::LastBg2dID, SoundManager::GetMemoryUsageKBytes(),
                        SoundManager::GetCuesheetLog(),
                        place ? Format("{0} Light: {1}, ambience: {2}", place->name, place->chara_light, place->ambient_cuename) : "");
}

void DebugSystemInfo::onOpen(bool on) {
    // Ignores calls that change nothing and those that come before OnStart has found the parts.
    if (!Text || !Image || Active == on) return;
    Active = on;
    Image->SetEnabled(on);
    Text->SetEnabled(on);
}

void DebugSystemInfo::OnStep() {
    // Unscaled time keeps the refresh at about once a second even when game time is slowed or
    // stopped.
    if (!Active || FrameTime::UnscaledTime() < next_) return;
    next_ = FrameTime::UnscaledTime() + 1;
    PrintFPS();
}

void DownloadsText::OnStep() {
    std::string lines;
    // A failed request keeps its line but shows no number; a progress of 0.456 reads as 46%.
    for (const auto& [name, progress, isFailed] : AssetBundles::AssetBundleManager::GetRequestInfo())
        lines += isFailed ? Format("{0} failed\n", name) : Format("{0} {1:F0}%\n", name, 100 * progress);
    Host()->Get<Text>()->text = std::move(lines);
}

static void TellDof(std::string text) {
    if (::Text* line = Live::CanvasManager::GetUIComponent<::Text>("DofText")) line->text = std::move(text);
}

// Without this, the last values would stay on the screen.
void DebugDispDof::OnDisabled() { TellDof(""); }

void DebugDispDof::OnStep() {
    const auto live = Live::CameraCtrl::camCtrl;
    const Camera* camera = live ? live->curCam() : Camera::Main();
    if (!camera) return;
    // With nearDistance 0.3 and z = 3 this gives 1 - 0.1 = 0.9.
    dof_z = 1 - camera->nearDistance / Place().Position().z;
    distance_from_camera = Maths::Distance(Place().Position(), camera->Place().Position());
    TellDof(Format("dof_z {0:F2}, {1:F2} away", dof_z, distance_from_camera));
}

// Overwrites whatever the described fields held before.
void DrawCameraCenterAxis::Init() {
    h_axis_length = v_axis_length = 0.5f;
    z_from_camera = 10;
    width = 2;
    color = {1, 0, 0, 0.1f};
}

}  // namespace Ovra

DESCRIBE(Ovra::InfoText)
DESCRIBE(Ovra::BatteryInfoObject)
DESCRIBE(Ovra::MemoryInfoObject)
DESCRIBE(Ovra::DebugSystemInfo, HANDLERS(PrintFPS, onOpen))
DESCRIBE(Ovra::DownloadsText)
DESCRIBE(Ovra::DebugDispDof)
DESCRIBE(Ovra::DrawCameraCenterAxis, FIELDS(h_axis_length, v_axis_length, z_from_camera, width, color))
