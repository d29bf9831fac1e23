/*
 * Loads the pictures of posters and white boards and turns clock hands. Both Show routines run
 * once from OnStart, so posters, room id and date must be set before that. Each chooses a name,
 * loads the texture from the bundle of that name and hands it to Apply; when nothing loads, the
 * picture in the scene stays.
 */
#include "rooms/RoomPictures.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetBundleManager.h"
#include "engine/core/Format.h"
#include "engine/draw/Shape.h"
#include "frame/data/TimeUtility.h"
#include "rooms/Room.h"
#include "rooms/WaitMonitor.h"

namespace Ovra::Lumeth::Home {
namespace {

// Whole minutes, so seconds don't count in Find: a poster that ends at 18:00:00 is still chosen at
// 18:00:59.
int64_t Minute(DateTime time) { return time.Ticks() / TimeSpan::Minute; }

// With `forAll`, changes the material that shapes share; otherwise only this shape's copy of it.
void Apply(SceneObject* object, const Asset<Texture>& texture, bool forAll) {
    const auto shape = object->Get<Shape>();
    Material* material = !shape ? nullptr : forAll ? shape->FirstMaterial() : shape->OwnMaterial();
    if (material && texture) material->SetMainTexture(texture);
}

}  // namespace

// ---- posters ----

const PosterData* PosterObject::Find(const std::vector<PosterData>& list, DateTime now) {
    const auto found = std::ranges::find_if(
        list, [&](const PosterData& data) { return Minute(data.startTime) <= Minute(now) && Minute(now) <= Minute(data.endTime); });
    return found == list.end() ? nullptr : &*found;
}

Routine PosterObject::Show() {
    const WaitMonitor::Hold waiting(this);
    const PosterData* data = Find(posterDataList_, TimeUtility::GetNowTime().ToLocal());
    if (!data || data->resourceId.empty()) co_return;
    // Copied before the wait, because AddPosterData can move the list's elements and leave data
    // dangling.
    const std::string name = data->resourceId, bundle = name + ".engine3d";
    if (AssetBundles::AssetBundleManager::GetFileSize(bundle) == 0) co_return;
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, bundle);
    co_await handle->LoadAssetAsync("Lumeth/PosterImage/" + name);
    // Only this poster's copy of the material changes, so others that share it keep their
    // pictures.
    Apply(Host(), handle->Get<Texture>(), false);
}

// ---- white boards ----

std::string WhiteboardTable::Find(std::string_view room_name, int month, int day) const {
    std::string name;
    for (const Sheet& sheet : sheets) {
        if (sheet.name != room_name) continue;
        const auto found = std::ranges::find_if(sheet.list, [&](const Param& param) { return param.month == month && param.day == day; });
        // The loop goes on after a match: if several sheets carry the room's name, the last one
        // with this date wins. Without a match the result is empty.
        if (found != sheet.list.end()) name = found->assetName;
    }
    return name;
}

Routine WhiteBoard::Show() {
    const WaitMonitor::Hold waiting(this);
    co_await ApplyDailyImage(targetMonth_, targetDay_);
    // newTex_ is still null if the date has no picture or its load has failed. Id 0 in room 4 then
    // gives room004_whiteboard_rand01.
    if (!newTex_) co_await ApplyRandomImage(RoomManager::Instance()->GetTodaysWhiteBoardId());
}

Routine WhiteBoard::ApplyDailyImage(int month, int day) {
    constexpr const char* Name = "lumeth_room_whiteboard_table";
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, std::string(Name) + ".engine3d");
    co_await handle->LoadAssetAsync(std::string("Lumeth/RoomSettings/") + Name);
    const auto table = handle->Get<WhiteboardTable>();
    const std::string name = table ? table->Find(Room::GetRoomName(roomId_), month, day) : std::string();
    if (!name.empty()) co_await ApplyImage(name);
}

Routine WhiteBoard::ApplyRandomImage(int tex_id) { co_await ApplyImage(Format("{0}_whiteboard_rand{1:D2}", Room::GetRoomName(roomId_), tex_id + 1)); }

Routine WhiteBoard::ApplyImage(std::string asset_name) {
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, asset_name + ".engine3d");
    co_await handle->LoadAssetAsync(Format("3dbg/room/{0}_obj/Textures/{1}", Room::GetRoomName(roomId_), asset_name));
    if (auto texture = handle->Get<Texture>()) newTex_ = texture;
    Apply(Host(), newTex_, true);
}

// ---- clocks ----

void ClockHand::OnStep() {
    // At 15:00, 0.625 of the day has passed; with 2 turns that is 1.25, of which fmod keeps 0.25,
    // so the hand stands at -90 degrees, on the three.
    Place().SetLocalEuler({0, 0, float(-360 * std::fmod(TimeUtility::GetNowTime().ToLocal().TimeOfDay().TotalDays() * turns, 1))});
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::PosterObject)
DESCRIBE(Ovra::Lumeth::Home::WhiteboardTable::Param, FIELDS(month, day, assetName))
DESCRIBE(Ovra::Lumeth::Home::WhiteboardTable::Sheet, FIELDS(name, list))
DESCRIBE(Ovra::Lumeth::Home::WhiteboardTable, FIELDS(sheets))
DESCRIBE(Ovra::Lumeth::Home::WhiteBoard)
DESCRIBE(Ovra::Lumeth::Home::ClockHand)
