// The home's rooms: places, paths, camera, and what depends on the date and the time of day.
#include <gtest/gtest.h>

#include <set>

#include "chara/acts/LumethActPointData.h"
#include "chara/acts/LumethPath.h"
#include "chara/acts/LumethPathData.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Maths.h"
#include "engine/core/Placement.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/Window.h"
#include "home/scene/LumethCamera.h"
#include "rooms/Mirror.h"
#include "rooms/RoomManager.h"
#include "rooms/RoomPictures.h"
#include "tests/support/Pictures.h"

namespace Ovra {
namespace {

using Lumeth::LumethActPointData;
using Lumeth::LumethPath;
using Lumeth::LumethPathData;
using PointType = LumethActPointData::PointType;

// Builds a small room of points and paths below root_. Way gives its points by name to Init, which
// looks them up in points_, so the points have to be placed before it.
class RoomWays : public testing::Test {
protected:
    // Also enters the point in points_ under its name; a second point of the same name would
    // replace the first there.
    LumethActPointData* Place(const char* name, PointType type, Vector3 at, float turn = 0) {
        auto* point = SceneObject::Create(name, root_)->Add<LumethActPointData>();
        point->actPointName = name;
        point->pointType = type;
        point->Place().SetPosition(at);
        point->Place().SetEuler({0, turn, 0});
        points_[name] = point;
        return point;
    }
    // Nodes and end points are given from "door" to "entry" in both cases. With isBack, Init turns
    // the path round and adds "_reverse" to its name.
    LumethPath* Way(std::vector<Vector3> nodes, bool isBack) {
        auto* data = SceneObject::Create("way", root_)->Add<LumethPathData>();
        data->pathName = "door_sofa";
        data->startActPointName = "door";
        data->endActPointName = "entry";
        data->nodes = std::move(nodes);
        auto* path = SceneObject::Create("path", root_)->Add<LumethPath>();
        path->Init(*data, points_, isBack);
        return path;
    }
    // The points and paths are below root_, so destroying it ends them too.
    ~RoomWays() override { DestroyNow(root_); }

    SceneObject* root_ = SceneObject::Create("room");
    LumethPath::ActPoints points_;
};

TEST_F(RoomWays, AreWalkedBothWays) {
    auto* door = Place("door", PointType::RoomEntry, {4, 0, 0});
    auto* entry = Place("entry", PointType::SitEntry_L, {0, 0, 0});
    LumethPath* way = Way({{4, 0, 0}, {2, 0, 0}, {0, 0, 0}}, false);
    EXPECT_EQ(way->GetPathName(), "door_sofa");
    EXPECT_EQ(way->GetStartActPoint(), door);
    EXPECT_EQ(way->GetEndActPoint(), entry);
    EXPECT_NEAR(way->GetTotalLengthOfPath(), 4, 0.01f);
    // Distances count from the path's start at x = 4, so 1 along it is x = 3.
    EXPECT_NEAR(way->GetPositionByDistance(1).x, 3, 0.02f);
    // A distance beyond the length of 4 is held at the end of the path.
    EXPECT_NEAR(way->GetPositionByDistance(99).x, 0, 0.01f);
    // The direction must also exist at both ends, where there is no node before or after.
    EXPECT_NEAR(way->GetDirectionByRate(0).x, -1, 0.01f);
    EXPECT_NEAR(way->GetDirectionByRate(1).x, -1, 0.01f);

    LumethPath* back = Way({{4, 0, 0}, {2, 0, 1}, {0, 0, 0}}, true);
    EXPECT_EQ(back->GetPathName(), "door_sofa_reverse");
    EXPECT_EQ(back->GetStartActPoint(), entry);
    EXPECT_NEAR(back->GetPositionByRate(0).x, 0, 0.01f);
    // The two straight pieces between the nodes measure √5 ≈ 2.24 each, 4.47 together, and a curve
    // through the nodes can't be shorter.
    EXPECT_GT(back->GetTotalLengthOfPath(), 4.4f);  // the path has a bend
    EXPECT_NEAR(Maths::Length(back->GetDirectionByRate(0.5f)), 1, 1e-4f);
}

TEST_F(RoomWays, EntriesStandBesideTheirSeats) {
    auto* seat = Place("sofa", PointType::Sit, {1, 0, 2}, 180);
    auto* entry = Place("entry", PointType::SitEntry_L, {9, 9, 9});
    EXPECT_FALSE(entry->SnapToSitPoint());  // the entry belongs to no seat yet
    entry->Host()->SetParent(seat->Host(), false);
    EXPECT_TRUE(entry->SnapToSitPoint());
    // The seat is turned by 180 degrees, so an offset of 0.49 and 0.34 along its own axes is
    // subtracted from its place (1, 0, 2). The entry's own position (9, 9, 9) no longer counts.
    EXPECT_NEAR(Maths::Distance(entry->Place().Position(), {1 - 0.49f, 0, 2 - 0.34f}), 0, 1e-3f);
    EXPECT_EQ(entry->GetSitDownActPoint(), seat);
    EXPECT_EQ(seat->GetSitEntryActPoint(), entry);
    // Goes from the path's end to its entry and from there to the seat. No "door" was placed here,
    // so Init also copes with a start point that is missing from points_.
    EXPECT_EQ(Way({{4, 0, 0}, {0, 0, 0}}, false)->GetEndPointSitDownTransform(), seat->Host());
}

TEST(RoomCamera, TurnsWithinItsLimits) {
    SceneObject* host = SceneObject::Create("camera");
    host->place.SetEuler({5, 10, 0});
    host->Add<Camera>()->fieldOfView = 38;
    auto* camera = host->Add<Lumeth::Home::LumethCamera>();
    camera->parameter.panRange = 30;
    camera->OnStep();
    EXPECT_NEAR(host->place.Euler().y, 10, 1e-3f);  // OnStep does nothing without enableControl
    camera->enableControl = true;
    // A pan of 7 is held at 1. panRange is the whole width, half of it to each side of the first
    // direction: 10 + 30 / 2 = 25. The zoom rate of 3 is held at 1 in the same way, which is the
    // smallest field of view.
    camera->SetPan(7);
    camera->SetZoomRate(3);
    camera->OnStep();
    EXPECT_NEAR(host->place.Euler().y, 25, 1e-3f);
    EXPECT_EQ(camera->engineCamera->fieldOfView, camera->parameter.fieldOfViewMin);

    SceneObject* idol = SceneObject::Create("idol");
    // Seen from the origin this is about -3.4 degrees, 13.4 from the middle at 10 and therefore
    // within the 15 allowed.
    idol->place.SetPosition({-0.3f, 0, 5});
    camera->SetTracking(idol, 0);
    // The camera follows gradually; 600 steps let it arrive.
    for (int frame = 0; frame < 600; ++frame) camera->OnStep();
    EXPECT_NEAR(host->place.PointToLocal(idol->place.Position()).x, 0, 0.01f);
    // About -79 degrees, far beyond the limit of 10 - 15 = -5, so the pan stops at its end, -1.
    idol->place.SetPosition({-5, 0, 1});  // further than the camera can turn
    for (int frame = 0; frame < 600; ++frame) camera->OnStep();
    EXPECT_NEAR(camera->PanRate(), -1, 1e-4f);
    camera->ResetZoom();
    // ResetZoom returns to the value that the Camera had before LumethCamera was added.
    EXPECT_EQ(camera->engineCamera->fieldOfView, 38);
    DestroyNow(idol);
    DestroyNow(host);
}

struct Mirrors : Pictured {
    void TearDown() override {
        Pictured::TearDown();
        Window::Close();  // with an open window, all later tests would draw
    }
};
TEST_F(Mirrors, FitAChangedWindow) {
    SceneObject::Create("characters")->Add<CharacterManager>();
    SceneObject* room = SceneObject::Create("room");
    SceneObject::Create("camera", room)->Add<Camera>();
    auto* wall = SceneObject::Create("wall", room)->Add<MeshShape>();
    wall->SetMaterial(Material::Make("Room/Mirror"));
    room->Add<Mirror>();
    // Asks the wall for its material each time, because OwnMaterials replaces it between the
    // calls.
    const auto width = [&] {
        Frames(5);  // the picture isn't renewed in every frame
        const Texture* picture = wall->FirstMaterial()->Texture("_Reflection");
        return picture ? picture->Width() : 0;
    };
    EXPECT_EQ(width(), 320);
    // Done before the resizing, so the new picture must reach the material that the wall has now,
    // not the one it had at the start.
    wall->OwnMaterials();  // other code may replace a shape's materials
    Window::Resize(960, 720);
    // The picture is a quarter as wide as the window: 960 / 4 = 240.
    EXPECT_EQ(width(), 240);
}

TEST(Rooms, TimesOfDay) {
    // The hours lie on both sides of each change: daytime is 6 to 15, evening 16 to 18. Hours
    // outside the day count as night and don't wrap round: 30 isn't taken as 6.
    const std::pair<int, TimeOfDay> hours[] = {
        {5, TimeOfDay::Night},    {6, TimeOfDay::Daytime}, {15, TimeOfDay::Daytime}, {16, TimeOfDay::Evening},
        {18, TimeOfDay::Evening}, {19, TimeOfDay::Night},  {-1, TimeOfDay::Night},   {30, TimeOfDay::Night},
    };
    for (const auto& [hour, time] : hours) EXPECT_EQ(RoomManager::Hour2TimeOfDay(hour), time) << hour;

    RoomSettings::Param room;
    room.envSound = {.normal = {"ambi", "day"}, .night = {"ambi", ""}};
    // The night sound has no cue name, so the normal one is used instead.
    EXPECT_EQ(room.GetEnvSound(TimeOfDay::Night).cueName, "day");
    room.envSound.night.cueName = "night";
    EXPECT_EQ(room.GetEnvSound(TimeOfDay::Night).cueName, "night");
    // No evening sound was set, which also leads to the normal one, even now that the night has
    // its own.
    EXPECT_EQ(room.GetEnvSound(TimeOfDay::Evening).cueName, "day");

    const RoomManager::CreateParam param{.room_id = 3, .time_of_day = TimeOfDay::Night};
    // The room's number is filled up to three digits, and the time of day is added only if the
    // second argument asks for it.
    EXPECT_EQ(RoomManager::GetRoomSceneName(param, true), "room003_night");
    EXPECT_EQ(RoomManager::GetRoomSceneName(param, false), "room003");
}

TEST(Rooms, EachDayHasAnotherThingOnTheDesk) {
    const std::vector<std::string> things{"cactus", "cat", "globe"};
    RoomManager::RoomSettingData data;
    std::set<std::string> seen;
    for (int day = 1; day <= 3; ++day) {
        // The first call on a new day chooses and returns true; a later one on the same day keeps
        // the choice and returns false.
        EXPECT_TRUE(data.Renew(DateTime(2021, 5, day, 9), things));
        EXPECT_FALSE(data.Renew(DateTime(2021, 5, day, 23), things));
        EXPECT_TRUE(data.todaysWhiteBoardId >= 0 && data.todaysWhiteBoardId < 3);
        seen.insert(data.todaysDesktopObjectId);
    }
    // Things already used are left out of the draw, so three days must show all three although
    // each choice is random.
    EXPECT_EQ(seen.size(), 3);
    EXPECT_TRUE(data.Renew(DateTime(2021, 5, 4), things));  // all things have been used: the choice begins again
    // The list of used things was emptied before the new choice was entered, so it holds that one
    // alone.
    EXPECT_EQ(data.usedDeskObjects, std::vector{data.todaysDesktopObjectId});
    EXPECT_FALSE(data.Renew(DateTime(2021, 5, 5), {}));  // an empty list: nothing is chosen yet, so the next call does it
    EXPECT_TRUE(data.Renew(DateTime(2021, 5, 5), things));
}

TEST(Rooms, PicturesOfTheDay) {
    using namespace Lumeth::Home;
    // The periods overlap from 2 May until the first one's end on 3 May, so the order of
    // preference shows.
    const std::vector<PosterData> posters{
        {DateTime(2021, 5, 1), DateTime(2021, 5, 3, 12, 30), "a"},
        {DateTime(2021, 5, 2), DateTime(2021, 5, 9), "b"},
    };
    const auto hangs = [&](DateTime now) {
        const PosterData* poster = PosterObject::Find(posters, now);
        return poster ? poster->resourceId : "none";
    };
    EXPECT_EQ(hangs(DateTime(2021, 4, 30, 23, 59)), "none");
    // Both posters are valid at this time, and "a" is taken.
    EXPECT_EQ(hangs(DateTime(2021, 5, 3, 12, 30, 59)), "a");  // the whole minute 12:30 belongs to this poster
    EXPECT_EQ(hangs(DateTime(2021, 5, 3, 12, 31)), "b");

    WhiteboardTable table;
    // Room004 has two entries for the same numbers, and Find takes the first.
    table.sheets = {{"room004", {{12, 24, "tree"}, {12, 24, "late"}}}, {"room002", {{1, 1, "sun"}}}};
    EXPECT_EQ(table.Find("room004", 12, 24), "tree");
    // Only room002 has an entry for 1, 1. Find doesn't look in other rooms' sheets and gives an
    // empty string.
    EXPECT_EQ(table.Find("room004", 1, 1), "");
}

}  // namespace
}  // namespace Ovra
