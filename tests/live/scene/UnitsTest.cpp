/*
 * Loads songs into a live scene, lets them play and checks where the dancers stand and whether the
 * camera keeps to the song's time. The tests fill the shared parameters and set the visual mode
 * before they call Load, and leave if it failed fatally, as the objects they would use next come
 * from the loaded scene. PlayTo and Frames then move time on. Orders go in through
 * VisualManager3d, CameraCtrl and MainLoop::player, and the results are read from the live's idols
 * and the camera objects.
 */
#include "catalog/IdolUtility.h"
#include "catalog/SongUtility.h"
#include "chara/model/DanceIdolInfo.h"
#include "chara/model/JointBodyHead.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"
#include "live/core/LiveParams.h"
#include "live/direction/CamLookAt.h"
#include "live/direction/CameraCtrl.h"
#include "live/direction/VisualManager3d.h"
#include "tests/live/scene/LiveScene.h"

namespace Ovra::Live {

TEST_F(LiveScene, AnyFiveDanceInAnyDresses) {
    constexpr std::pair<const char*, int> dresses[] = {{"sr", 1}, {"sr", 101}, {"sr", 201}, {"ss", 1}, {"ex", 2}, {"tr", 1}};
    // The fixed seed gives the same draws in each run, so a unit that fails can be met again.
    Random::Seed(3);
    std::vector<Connection::IdolStatus> idols(IdolUtility::GetStatusList().begin(), IdolUtility::GetStatusList().end());
    for (const Connection::SongStatus& song : SongUtility::GetStatusList()) {
        LiveTrial::Fill(Param(), song.mst_song_id, 2, 0);
        Param().liveVisualMode = VisualMode::UltraSimple3D;
        std::string unit;
        for (size_t i = 0; i < Param().idolIds.size(); ++i) {
            // A partial shuffle: place i gets an idol from i or later, so nobody is in a unit
            // twice. For i = 2 the swap leaves 0 and 1 alone. The upper bound has to be exclusive,
            // here and for the dresses.
            std::swap(idols[i], idols[size_t(Random::Int(int(i), int(idols.size())))]);
            Param().idolIds[i] = idols[i].mst_idol_id;
            std::tie(Param().costumeName[i], Param().costumeNumber[i]) = dresses[Random::Int(0, std::size(dresses))];
            unit += idols[i].resource_id + " " + Param().costumeName[i] + std::to_string(Param().costumeNumber[i]) + ", ";
        }
        SCOPED_TRACE(unit);
        Load();
        // A fatal failure inside Load ends just that function, so the loop has to be left here.
        if (HasFatalFailure()) return;
        CutOff();
    }
}

TEST_F(LiveScene, DancersGoToTheirNextPlacesOrStay) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().liveVisualMode = VisualMode::UltraSimple3D;
    Load();
    if (HasFatalFailure()) return;
    PlayTo(0.3);
    EventScenarioData order;
    order.duration = 480;  // a beat
    // Adds five places to those already in the order. After the second call there are ten: 0 to 4,
    // where the dancers start, and 7 to 11, where they go.
    const auto stand = [&](float from) {
        for (int dancer = 0; dancer < 5; ++dancer) order.formation.push_back({from + float(dancer), 0, 0, 0});
        order.absTime = Now();
        VisualManager3d::instance->SetFormation(order);
    };
    const auto isAt = [](int dancer) { return LiveSettings::inst->live.idols[size_t(dancer)]->model->body->place.Position().x; };
    stand(0);
    Frames(10);
    for (int dancer = 0; dancer < 5; ++dancer) EXPECT_EQ(isAt(dancer), dancer) << "there is no second place for her";
    stand(7);
    Frames(10);
    // On the way after ten frames: dancer 2 is somewhere between 2 and 9, and at 9 once the next
    // fifty have passed.
    for (int dancer = 0; dancer < 5; ++dancer) EXPECT_TRUE(isAt(dancer) > float(dancer) && isAt(dancer) < float(dancer) + 7) << isAt(dancer);
    Frames(50);
    for (int dancer = 0; dancer < 5; ++dancer) EXPECT_EQ(isAt(dancer), dancer + 7);
}

TEST_F(LiveScene, TheCameraCutsInTheFrameOfTheOtherEvents) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().liveVisualMode = VisualMode::UltraSimple3D;
    Load();
    if (HasFatalFailure()) return;
    const StateController& camera = *Scenes::FindObject("Cameras/MayaCamera")->Get<StateController>();
    // How far the camera's motion is behind the song. A frame at 60 a second takes about 0.017, so
    // a cut that comes one frame late is already beyond the tolerance of 0.002.
    const auto late = [&] { return Now() - camera.Current().time; };
    PlayTo(5);
    EXPECT_NEAR(late(), 0, 0.002);

    VisualManager3d& stage = *VisualManager3d::instance;
    stage.RequestSpecialAppeal(SpecialAppealType::Gorgeous);
    Frames(10);
    // The appeal is ended by hand, ten frames after its start, and the camera must then be back at
    // the song's time and not where it left off.
    EventScenarioData end;
    end.type = EventScenarioData::APPEAL_END;
    stage.OnScenarioEvent(end);
    Frames(10);
    EXPECT_NEAR(late(), 0, 0.002) << "after an appeal";

    MainLoop::player->Seek(20);
    Frames(20);
    EXPECT_NEAR(late(), 0, 0.002) << "after a jump";
}

TEST_F(LiveScene, AtACutTheCameraThatFollowsADancerGoesWithHer) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().liveVisualMode = VisualMode::UltraSimple3D;
    Load();
    if (HasFatalFailure()) return;
    PlayTo(1);
    CameraCtrl::camCtrl->changeCameraByScript(0);
    const auto formation = std::make_shared<EventScenarioData>();
    formation->formation.assign(5, {3, 0, 0, 0});
    MainLoop::player->scenarioMgr.cameraCutNo[0].formation = formation;
    CamLookAt::inst->lastCamCut = -1;  // the cut is applied again
    // One frame has to do for both the dancers and the camera. A camera that read her place before
    // the formation moved her would still be at the old one.
    Frames(1);
    const Vector3 head = LiveSettings::inst->live.idols[0]->model->Atama->place.Position();
    // The dance may carry her head away from 3, hence the wide tolerance; the camera is measured
    // against the head itself.
    EXPECT_NEAR(head.x, 3, 0.5);
    EXPECT_NEAR(CameraCtrl::camCtrl->curCam()->Place().Position().x, head.x, 0.01);
}

TEST_F(LiveScene, TheCameraCutsOnTimeIfTheMusicStartsLate) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().liveVisualMode = VisualMode::UltraSimple3D;
    Param().soundDelay = -500;
    Load();
    if (HasFatalFailure()) return;
    const StateController& camera = *Scenes::FindObject("Cameras/MayaCamera")->Get<StateController>();
    PlayTo(1);
    EXPECT_NEAR(Now() - camera.Current().time, 0, 0.002);
}

TEST_F(LiveScene, InPortraitTheCameraDoesNotJumpAfterAPause) {
    LiveTrial::Fill(Param(), 1, 2, 0);
    Param().liveVisualMode = VisualMode::UltraSimple3D;
    Param().screenMode = ScreenMode::Portrait;
    Load();
    if (HasFatalFailure()) return;
    const SceneObject& camera = *CameraCtrl::camCtrl->curCam()->Host();
    PlayTo(10);  // she jumps
    // A copy, while `camera` is a reference and shows the new place after the frame. Just one
    // frame lies between the two, so 0.05 is the most the camera may move in it.
    const Vector3 before = camera.place.Position();
    MainLoop::player->Pause();
    MainLoop::player->Resume();
    Frames(1);
    EXPECT_LT(Maths::Distance(camera.place.Position(), before), 0.05f);
}

}  // namespace Ovra::Live
