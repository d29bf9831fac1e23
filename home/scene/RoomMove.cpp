// Changes the home's room: the idols leave, the new room is loaded behind LumethBgMask, and its idols enter.
#include <algorithm>
#include <set>

#include "catalog/CostumeUtility.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Application.h"
#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "home/scene/LumethActLot.h"
#include "home/scene/LumethBgMask.h"
#include "home/scene/LumethCamera.h"
#include "home/scene/LumethCharacter.h"
#include "home/scene/LumethCharacterScheduler.h"
#include "home/scene/LumethIdolLot.h"
#include "home/scene/LumethManager.h"
#include "home/scene/LumethNavi.h"
#include "home/scene/LumethRoom.h"
#include "home/scene/LumethTextWindow.h"
#include "home/screen/LumethUI.h"
#include "live/stage/DofLx.h"
#include "rooms/RoomManager.h"
#include "rooms/WaitMonitor.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "sound/SoundManager.h"

namespace Ovra::Lumeth::Home {
namespace {

constexpr int EntranceRoom = 2;
constexpr float MaskTime = 0.2f, UnmaskTime = 0.5f;

void Take(ArrangementData& data, const std::string& point, const std::string& act, const std::string& costume, int number) {
    data.targetActPoint = point;
    data.targetActId = act;
    data.costumeName = costume;
    data.costumeNumber = number;
}

}  // namespace

void LumethManager::MoveRoomRequest(int next_room_id) {
    StopMoving();
    requestedRoomId_ = next_room_id;
    moving_ = StartRoutine(MoveRoom(next_room_id));
}

// Stops a change of rooms. If the old room is gone already, also removes the parts of the new one that are loaded.
void LumethManager::StopMoving() {
    moving_.Stop();
    if (requestedRoomId_ == 0 || (currentRoom_ && GetCurrentRoomId() != requestedRoomId_)) return;
    EmptyRoom();
    currentRoom_ = nullptr;
    RoomManager::UnloadRoomScene(requestedRoomId_);
}

Routine LumethManager::MoveRoom(int next) {
    if (next == 0 || !GetLumethRoom(next)) co_return;
    const auto game = GameData::Instance();
    if (GetCurrentRoomId() == EntranceRoom) game->isFromEntrance = true;
    if (lumethUI_) lumethUI_->OnStartMoveRoom();
    if (const auto mask = LumethBgMask::Instance())
        mask->FadeOut(MaskTime, std::exchange(game->isFromEntrance, false) ? LumethBgMask::ImageType::Entrance : LumethBgMask::ImageType::Normal,
                      true);
    co_await ChangeRoom(next);
    if (lumethUI_) lumethUI_->OnFinishMoveRoom();
    if (!currentRoom_) co_return ChangeModeRequest(Mode::HUD);  // without a room, the player can leave by header and footer
    // The player may have stayed in the old room.
    game->currentRoomID = GetCurrentRoomId();
    LumethBGMPlayer::Instance()->ChangeRoom(game->currentRoomID);
    co_await WaitMonitor::Settled();
    if (const auto mask = LumethBgMask::Instance()) mask->FadeIn(UnmaskTime);
}

// Keeps the old room until the files of the new one are downloaded.
Routine LumethManager::ChangeRoom(int next) {
    constexpr double Patience = 5;  // seconds
    const Application::FullSpeed loading;
    const FlagLock moving(isMoveRoomNow_);
    RoutineHandle buttons = StartRoutine(ShowButtonsIfSlow());
    const AtEnd there([&] { buttons.Stop(); });
    if (currentRoom_) co_await Seconds(MaskTime);  // until LumethBgMask covers the screen
    GameData::Instance()->UpdateDateTimeInfo();
    next = co_await FetchRoom(next);
    requestedRoomId_ = next;
    if (next == 0) co_return;

    GameData::Instance()->currentRoomID = next;
    const bool reload_room = GetCurrentRoomId() != next;
    EmptyRoom();
    try {
        if (reload_room) co_await BuildRoom(next);
    } catch (...) {  // even without a room the player can go on to other screens
        LogFailure("the change of rooms", this);
    }
    buttons.Stop();  // the waits below have time limits, so the player needs no way out
    if (currentRoom_) {
        entering_ = StartRoutine(EnterAll(next, reload_room));
        const double late = FrameTime::RealTime() + Patience;
        co_await Until([&] { return entering_.IsDone() || FrameTime::RealTime() > late; });  // idols who take longer enter later
    }
    for (const Ref<LumethCharacter>& character : characters_)
        if (!character->GetRoom()) character->EntryRoom(std::make_shared<ArrangementData>(character->mstIdolId)).RunToEnd();

    if (const auto* settings = RoomManager::GetRoomSettingCommonParam()) roomEntryInterval_ = settings->roomEntryInterval;
    co_await Resources::FreeUnused();
    if (Camera* camera = currentRoom_ ? currentRoom_->GetCamera() : nullptr) {
        if (const auto focus = camera->Host()->Get<Live::DofLx>()) focus->SetDofEnable(false);
        camera->SetEnabled(true);
    }
    if (!currentRoom_) co_return;
    currentRoom_->PlayAmbience();
    requestedRoomId_ = 0;
}

// Returns the fetched room, or 0 if fetching failed. If `wish` fails while no room is open, tries the others, then `wish` again.
RoutineOf<int> LumethManager::FetchRoom(int wish) {
    if (wish == GetCurrentRoomId() || co_await GetLumethRoom(wish)->Fetch(Wanted::OrBack)) co_return wish;
    if (currentRoom_) co_return 0;
    for (int other = 1; GetLumethRoom(other); ++other)
        if (co_await GetLumethRoom(other)->Fetch(Wanted::Optional)) co_return other;
    co_return co_await GetLumethRoom(wish)->Fetch(Wanted::Needed) ? wish : 0;
}

void LumethManager::EmptyRoom() {
    entering_.Stop();
    WaitMonitor::Clear();
    if (const auto sounds = Sonex::SoundManager::Instance()) {
        sounds->stopEnv();
        sounds->stopVoice();
    }
    for (const Ref<LumethCharacter>& character : characters_) {
        character->StopVoice();
        character->StopSE();
        character->LeaveRoomSub(true).RunToEnd();
    }
    LumethTextWindow::Cancel();
    if (lumethNavi_) lumethNavi_->ClosePopup();
}

Routine LumethManager::BuildRoom(int next) {
    if (useCharacterScheduler) CharacterManager::Instance()->ClearCache();
    if (const Ref<LumethRoom> old = std::exchange(currentRoom_, nullptr)) old->DestroyRoomSceneImplSync();
    const Ref<LumethRoom> room = GetLumethRoom(next);
    co_await room->CreateRoomSceneImpl();
    currentRoom_ = room;
    if (const auto scheduler = LumethCharacterScheduler::Instance(); scheduler && useCharacterScheduler)
        scheduler->GetDispatchQueue().ChangeRoom(next);
    roomElapsedTime_ = 0;
}

Routine LumethManager::EnterAll(int room_id, bool isNew) {
    const WaitMonitor::Hold waiting(this);
    const auto game = GameData::Instance();
    idolArrangement_ = std::make_unique<LumethIdolArrangement>();
    idolArrangement_->bookingList = game->idolArrangement.bookingList;
    for (const ArrangementDataPtr& entry : std::vector(game->idolArrangement.paramList)) co_await EnterArranged(entry, room_id);
    const bool hasNavigator = isNew && co_await EnterNavigator(room_id);
    if (enableInitialLot && GetAttachedIdolCount(room_id) == 0) co_await EnterByLot(room_id, hasNavigator);
}

// Lets an idol enter if the server has placed her in this room. If it has placed her in another one, only notes that she is there.
Routine LumethManager::EnterArranged(ArrangementDataPtr entry, int room_id) {
    const Ref<LumethCharacter> character = GetCharacter(entry->mstIdolId);
    if (!character) co_return;
    if (entry->entryRoomId == room_id) {
        if (entry->targetActPoint.empty()) entry->targetActId.clear();
        if (entry->targetActId.empty()) {
            const auto* act =
                LumethActLot::ExecLot(room_id, entry->mstIdolId, entry->targetActPoint.empty() ? nullptr : &entry->targetActPoint, true, false).act;
            if (!act) co_return;
            Take(*entry, act->actPoint, act->actId, act->costume, act->costumeNumber);
        }
        if (entry->mstCostumeId != 0) {
            const auto* costume = CostumeUtility::GetStatus(entry->mstCostumeId);
            if (!costume) co_return;
            entry->costumeName = costume->costume_name;
            entry->costumeNumber = costume->costume_number;
        }
    }
    co_await character->StartRoutine(character->EntryRoom(entry));
}

RoutineOf<bool> LumethManager::EnterNavigator(int room_id) {
    const Ref<LumethCharacter> character = GetCharacter(NaviIdolId);
    if (!lumethNavi_ || !character || IsStoryWaiting(room_id) || idolArrangement_->IsBooking(NaviIdolId)) co_return false;
    co_await lumethNavi_->StartRoutine(lumethNavi_->UpdateNoticeData());
    const auto points = currentRoom_->GetActPointsWithType(LumethActPointData::PointType::Attract);
    if (!lumethNavi_->Notice().naviStatus || points.empty()) co_return false;
    co_await character->StartRoutine(character->EntryRoom(Arrange({
        .idolId = NaviIdolId,
        .roomId = room_id,
        .isNavi = true,
        .actPoint = points[0]->actPointName,
        .actId = "ALL_info_001",
        .costume = "pr",
        .costumeNumber = 1,
        .textPriority = TextPriority::Navi,
    })));
    co_return true;
}

// Lets the idols enter that ChooseEntries has chosen. Tries again if it has chosen nobody, or if the camera would see none of them.
Routine LumethManager::EnterByLot(int room_id, bool navigator_entered) {
    constexpr int Attempts = 10;
    const auto isSeen = [&](const ArrangementDataPtr& entry) { return currentRoom_->IsInPicture(entry->targetActPoint); };
    std::vector<ArrangementDataPtr> entries;
    for (int i = 0; i < Attempts && std::ranges::none_of(entries, isSeen); ++i)
        if (auto chosen = ChooseEntries(room_id, !navigator_entered); !chosen.empty()) entries = std::move(chosen);
    for (const ArrangementDataPtr& entry : entries) {
        const Ref<LumethCharacter> character = GetCharacter(entry->mstIdolId);
        co_await character->StartRoutine(character->EntryRoom(entry));
    }
}

// Chooses one idol at random, or several who act together: nobody if one of these is missing.
std::vector<ArrangementDataPtr> LumethManager::ChooseEntries(int room_id, bool include_act_set) {
    const int idol = LumethIdolLot::ExecLot(room_id, "", "", 1);
    if (idol == 0) return {};
    const auto [act, set] = LumethActLot::ExecLot(room_id, idol, nullptr, true, include_act_set);
    std::vector<ArrangementDataPtr> entries;
    const auto add = [&](int id, const auto& part) {
        entries.push_back(Arrange({.idolId = id, .roomId = room_id, .isFix = true}));
        Take(*entries.back(), part.actPoint, part.actId, part.costume, part.costumeNumber);
    };
    if (act) add(idol, *act);
    if (set) {
        add(idol, set->data[0]);
        std::set<int> idols{idol};
        for (size_t i = 1; i < set->data.size(); ++i) {
            const auto& part = set->data[i];
            if (part.actPoint.empty()) continue;
            const int other = LumethIdolLot::ExecLot(room_id, part.actId, part.costume, part.costumeNumber);
            if (other == 0 || !idols.insert(other).second) return {};
            add(other, part);
        }
    }
    return entries;
}

// LumethBgMask covers the room's buttons. If the room takes long, shows header and footer, so that the player can leave.
Routine LumethManager::ShowButtonsIfSlow() {
    constexpr double Patience = 5;
    co_await RealSeconds(Patience);
    if (currentMode_ == Mode::Lumeth) nextMode_ = Mode::HUD;
}

}  // namespace Ovra::Lumeth::Home
