/*
 * Runs the 3D scene of the home: Init builds the rooms and idols, and OnStep then applies a
 * requested mode, hands a touch to the idol under it and lets more idols come in. A random entry
 * goes from StepEntry through CreateCharacter, where CompleteRequest fills the gaps and checks the
 * request, and Arrange turns it into the data that the idol's EntryRoom gets. Questions about who
 * is where are answered from characters_ or from idolArrangement_, which can be null. Init has to
 * fill rooms_ and characters_ before the rest is of use, and Exit destroys the idols again.
 */
#include "home/scene/LumethManager.h"

#include <algorithm>
#include <set>

#include "catalog/IdolUtility.h"
#include "catalog/StoryUtility.h"
#include "chara/acts/LumethPath.h"
#include "chara/acts/Script.h"
#include "chara/runtime/CharItemManager.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Pick.h"
#include "frame/popups/AdvVoiceDLContent.h"
#include "home/scene/ActArrangeManager.h"
#include "home/scene/IdolAppearanceIcon.h"
#include "home/scene/LumethActLot.h"
#include "home/scene/LumethBgMask.h"
#include "home/scene/LumethCamera.h"
#include "home/scene/LumethCharacter.h"
#include "home/scene/LumethCharacterScheduler.h"
#include "home/scene/LumethIdolLot.h"
#include "home/scene/LumethNavi.h"
#include "home/scene/LumethRoom.h"
#include "home/screen/LumethUI.h"
#include "rooms/RoomManager.h"
#include "rooms/RoomObjManager.h"
#include "rooms/WaitMonitor.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/InputManager.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth::Home {

using Category = Connection::LumethContactCategoryType;
using EventID = LumethCharacter::EventID;
using StateID = LumethCharacter::StateID;

namespace {

constexpr float DefaultLeaveTime = 20;  // seconds
constexpr float TrackingTime = 1;       // seconds in which the camera follows a touched idol

}  // namespace

// ---- life ----

Routine LumethManager::Init(int room_id) {
    co_await Until([] { return RoomManager::IsInitialized(); });
    const int count = RoomManager::GetRoomCount();
    // An id outside 1 to count falls back to room 1: with 4 rooms, both 0 and 5 open room 1.
    if (room_id < 1 || room_id > count) room_id = 1;
    GameData::Instance()->currentRoomID = room_id;
    LumethBGMPlayer::Instance()->ChangeRoom(room_id);
    currentMode_ = Mode::HUD;
    nextMode_ = Mode::None;
    lumethUI_ = LumethUI::Instance();
    lumethNavi_ = Host()->Get<LumethNavi>();

    std::vector<RoutineHandle> tables;  // loaded in parallel
    if (const auto lot = LumethIdolLot::Instance()) tables.push_back(lot->StartRoutine(lot->Init()));
    if (const auto lot = LumethActLot::Instance()) tables.push_back(lot->StartRoutine(lot->Init()));
    if (const auto acts = ActArrangeManager::Instance()) tables.push_back(acts->StartRoutine(acts->Init()));
    // Waiting starts only after all the tables have been started, so the wait is about as long as
    // the slowest one, not the sum. The rooms and idols below are made when the tables are done.
    for (const RoutineHandle& table : tables) co_await table;

    SceneObject* holder = SceneObject::Create("LumethRooms", Host());
    // Runs from 0 up to and including count, so that a room's place in rooms_ equals its id.
    // GetLumethRoom relies on this.
    for (int id = 0; id <= count; ++id) {
        rooms_.push_back(holder->Add<LumethRoom>());
        rooms_.back()->Init(id);
    }
    co_await Until([] { return CharacterManager::Instance()->IsInitialSetupDone(); });
    SceneObject::Create("LumethCharacters", Host());
    for (const Connection::IdolStatus& status : IdolUtility::GetStatusList()) AddCharacter(status.mst_idol_id, true);
    // The navigator comes last and isn't flagged as an idol, but lies in the same list, so loops
    // over characters_ meet her too.
    AddCharacter(NaviIdolId, false);

    if (const auto scheduler = LumethCharacterScheduler::Instance(); scheduler && useCharacterScheduler) {
        CharacterManager::Instance()->SetUseCache(true);
        auto& queue = scheduler->GetDispatchQueue();
        // The queue learns which room each idol was last arranged in before it starts. Idols it
        // doesn't know are skipped.
        for (const ArrangementDataPtr& data : GameData::Instance()->idolArrangement.paramList)
            if (auto* chara = queue.FindChara(LumethUtil::GetResourceId(data->mstIdolId))) chara->regident_room = data->entryRoomId;
        queue.Start();
    }
    MoveRoomRequest(room_id);
    disableRaycastCounter = 0;
    // From here on IsInitialized is true, and an Exit that waits for the end of Init may go on.
    life_ = Life::Runs;
    co_await NextFrame();
}

// Needs the "LumethCharacters" object, which Init creates just before the first call. The code and
// the flag are set before Init of the character, so that they are in place when it runs.
void LumethManager::AddCharacter(int idol_id, bool is_idol) {
    const std::string code = LumethUtil::GetResourceId(idol_id);
    auto* character = SceneObject::Create(code, Host()->Find("LumethCharacters"))->Add<LumethCharacter>();
    character->resourceId = code;
    character->flgIdol = is_idol;
    character->Init(idol_id);
    characters_.push_back(character);
}

void LumethManager::SetShown(bool value) {
    if (!value) StopMoving();
    LumethCamera::SetEnable(value);
}

Routine LumethManager::Resume(int room_id) {
    LumethBGMPlayer::Instance()->ChangeRoom(room_id);
    currentMode_ = Mode::HUD;
    nextMode_ = Mode::None;
    lumethUI_ = LumethUI::Instance();
    if (currentRoom_) {  // needed even if the room changes below: if the new one can't be loaded, the player stays here
        currentRoom_->PlayAmbience();
        OnResumeSub();
    }
    // A room that was requested but not opened yet wins over the argument: Resume(2) with room 3
    // still requested moves to room 3.
    if (requestedRoomId_ != 0) room_id = requestedRoomId_;
    // Without an open room the current id is 0, so a valid room_id then leads to a request as
    // well.
    if (GetCurrentRoomId() != room_id) MoveRoomRequest(room_id);
    if (LumethCamera* camera = currentRoom_ ? currentRoom_->GetLumethCamera() : nullptr) {
        camera->Host()->SetActive(true);
        CharacterManager::Instance()->RegisterCamera(camera->engineCamera);  // another screen may have registered its own
    }
    disableRaycastCounter = 0;
    co_await NextFrame();
}

void LumethManager::OnResumeSub() {
    for (const Ref<LumethCharacter>& character : characters_)
        if (character->GetCharacter()) character->GetCharacter()->OnResumeFromView();
}

Routine LumethManager::Exit(bool force) {
    if (useCharacterScheduler) CharacterManager::Instance()->SetUseCache(false);
    if (!force) co_await Until([this] { return life_ != Life::Begins; });
    // Relies on the order of Life: Ends and Over come after Runs, so a second call stops here.
    // Nothing below waits, so the clearing up runs through in one go.
    if (life_ >= Life::Ends) co_return;
    life_ = Life::Ends;
    // Both routines are stopped before the idols are destroyed, since they could otherwise go on
    // working with them.
    moving_.Stop();
    entering_.Stop();
    if (const auto sounds = Sonex::SoundManager::Instance()) {
        sounds->stopEnv();
        sounds->stopVoice();
    }
    // The idols go first, because they use the items, bundles and models that are released below.
    for (const Ref<LumethCharacter>& character : characters_)
        if (character) DestroyNow(character->Host());
    characters_.clear();
    CharItemManager::UnloadCharItemAll();
    CharItemManager::ReleaseBundleDataAll();
    CharacterManager::Instance()->ReleaseResources();
    RoomObjManager::UnloadRoomObjAll();
    RoomObjManager::ReleaseBundleDataAll();
    RoomManager::ReleaseBundleDataAll();
    // Comes after the releases, which are what leaves resources unused.
    Resources::FreeUnused();
    idolArrangement_ = nullptr;
    life_ = Life::Over;
}

// If no room is open yet, the requested one is named instead, as its scene may already be loading.
void LumethManager::OnDestroyed() { RoomManager::UnloadRoomScene(currentRoom_ ? GetCurrentRoomId() : requestedRoomId_); }

// ---- frames ----

void LumethManager::OnStep() {
    const auto views = ViewManager::Instance();
    // Only a known view other than Home counts as another screen; without a view manager or a
    // current view the home goes on.
    isInDeactive_ = views && views->CurrentView() && views->CurrentView()->ViewType != ViewType::Home;
    if (isInDeactive_) return;
    // Requests are applied at the start of a frame, so the steps below see the new mode at once.
    if (nextMode_ != Mode::None && lumethUI_) ApplyMode();
    // Runs before the counter below is lowered. After a popup has closed, two frames are therefore
    // still blocked: they see 2 and 1, and the third sees 0.
    if (currentMode_ == Mode::Lumeth) StepTouch();
    if (currentMode_ == Mode::Lumeth || currentMode_ == Mode::HUD) {
        // The time in the room stands still during a talk and behind another screen, so those
        // don't use up the time in which idols may come and leave.
        roomElapsedTime_ += FrameTime::Delta();
        StepEntry();
    }
    if (LumethCamera* camera = currentRoom_ ? currentRoom_->GetLumethCamera() : nullptr) camera->enableFlick = camera->enableZoom = !IsPopupOpen();
    // The touch that closes a popup must not reach an idol behind it.
    if (IsPopupOpen()) disableRaycastCounter = 2;
    else if (disableRaycastCounter > 0) --disableRaycastCounter;
}

// Acts when the first finger is lifted, not when it goes down, so that a flick of the camera can
// be told from a touch. The ray's hit leads from the collider up to a Character, and from there to
// the idol who owns it.
void LumethManager::StepTouch() {
    LumethCamera* camera = currentRoom_ ? currentRoom_->GetLumethCamera() : nullptr;
    const auto touches = InputManager::touches();
    if (!camera || touches.empty() || touches[0].phase != TouchPhase::Ended || camera->IsFlicking || IsPopupOpen() || disableRaycastCounter > 0 ||
        LumethBgMask::IsClosed())
        return;
    const PickHit hit = Pick(camera->engineCamera->RayThrough(touches[0].position));
    const auto* touched = hit.collider ? hit.collider->Host()->GetAbove<Character>() : nullptr;
    // The check of touched matters: an idol without a model returns null too, and would otherwise
    // match a ray that hit nobody.
    const auto found = std::ranges::find_if(characters_, [&](const Ref<LumethCharacter>& one) { return touched && one->GetCharacter() == touched; });
    // OnHitRaycast is where the idol gets the touch; the camera follows her only if she accepts
    // it.
    if (found != characters_.end() && (*found)->OnHitRaycast()) camera->SetTracking((*found)->GetPositionTrans(), TrackingTime);
}

// Lets idols enter while the player is in the room.
void LumethManager::StepEntry() {
    const RoomSettings::Common* settings = RoomManager::GetRoomSettingCommonParam();
    if (!enableAutoEntry || !currentRoom_ || !settings || WaitMonitor::IsNeedWait() || isMoveRoomNow_ || IsExitingNow() || IsPopupOpen() ||
        IsStoryWaiting(GetCurrentRoomId()))
        return;
    // Entries end for good once the limit is reached, until the elapsed time is set back.
    if (enableLeaveRoomControl && roomElapsedTime_ >= settings->roomEntryDisableTime) return;
    // The countdown runs only in frames that passed the checks above, so a popup or a waiting
    // story puts it on hold instead of letting it run out.
    if ((roomEntryInterval_ -= FrameTime::Delta()) > 0) return;
    if (currentRoom_->EnableSpawnIdol()) StartRoutine(CreateCharacter({.roomId = GetCurrentRoomId()}));
    // Set even if the room took nobody, so the next try comes after a full interval and not in the
    // next frame.
    roomEntryInterval_ = settings->roomEntryInterval;
}

// ---- modes ----

void LumethManager::ChangeModeRequest(Mode new_mode) {
    // Only notes the wish, and OnStep applies it. If HUD and then Lumeth are requested before
    // that, Lumeth wins; if Contact and then HUD, Contact stays.
    if (!isMoveRoomNow_ && lumethUI_ && nextMode_ != Mode::Contact) nextMode_ = new_mode;  // a requested talk can't be replaced
}

void LumethManager::ApplyMode() {
    // Moves both values on by one step: HUD with Lumeth waiting becomes before = HUD, current =
    // Lumeth, next = None. As nextMode_ is emptied before the screen is told, a request made from
    // that call is kept for the next frame.
    const Mode before = std::exchange(currentMode_, std::exchange(nextMode_, Mode::None));
    lumethUI_->OnChangeLumethMode(before, currentMode_);
    // The idols are touched only when a talk begins or ends. At its beginning the partner's number
    // is noted, and nobody is hidden yet; SetOthersAside does that. At its end all are shown
    // again.
    if (currentMode_ != Mode::Contact && before != Mode::Contact) return;
    contactingIdolId_ = 0;
    for (const Ref<LumethCharacter>& character : characters_) {
        if (currentMode_ != Mode::Contact) character->SetAside(false);
        else if (character->IsNowContacting()) contactingIdolId_ = character->mstIdolId;
    }
}

// Call it while an idol is in contact; with none, all of them would be put aside.
void LumethManager::SetOthersAside() {
    for (const Ref<LumethCharacter>& character : characters_) character->SetAside(!character->IsNowContacting());
}

bool LumethManager::IsPopupOpen() const {
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    return dialogs && dialogs->GetDialogVal() > 0;
}
bool LumethManager::IsTextCovered() const {
    const auto frame = UIManager::Instance();
    return IsPopupOpen() || (frame && frame->Footer->IsShowSubButton());
}

// ---- who is where ----

int LumethManager::GetCurrentRoomId() const { return currentRoom_ ? currentRoom_->roomId : 0; }
// Returns null for an id without a room. The sign is tested before the cast, which would turn a
// negative id into a huge number. Room 0 is a real entry here, while GetCurrentRoomId uses 0 for
// no room.
LumethRoom* LumethManager::GetLumethRoom(int room_id) const {
    return room_id >= 0 && size_t(room_id) < rooms_.size() ? rooms_[room_id].Get() : nullptr;
}

LumethCharacter* LumethManager::GetCharacter(int idol_id) const {
    const auto found = std::ranges::find_if(characters_, [&](const Ref<LumethCharacter>& one) { return one->mstIdolId == idol_id; });
    return found == characters_.end() ? nullptr : found->Get();
}

namespace {

// Leaves out idols that are gone or not initialized, so the tests needn't check for that. The
// result holds plain pointers: don't keep it across a wait, since Exit destroys the idols.
template <class F>
std::vector<LumethCharacter*> Choose(const std::vector<Ref<LumethCharacter>>& all, F&& test) {
    std::vector<LumethCharacter*> chosen;
    for (const Ref<LumethCharacter>& one : all)
        if (one && one->IsInitialized() && test(*one)) chosen.push_back(one);
    return chosen;
}
// Like Choose, but the test is run only for idols attached to the given room, so it may rely on
// GetRoom being set.
template <class F>
bool Any(const std::vector<Ref<LumethCharacter>>& all, int room_id, F&& test) {
    return std::ranges::any_of(all, [&](const Ref<LumethCharacter>& one) {
        return one && one->IsInitialized() && one->GetRoom() && one->GetRoomId() == room_id && test(*one);
    });
}

}  // namespace

// An idol is free if she has no room, or if she is in room 0 in the Pool state. One who is due to
// come later isn't free, even though she has no room yet.
std::vector<LumethCharacter*> LumethManager::GetFreeCharacterList() const {
    return Choose(characters_, [](const LumethCharacter& one) {
        return !one.ComesLater() && (!one.GetRoom() || (one.GetRoomId() == 0 && one.GetCurrentStateID() == StateID::Pool));
    });
}
std::vector<LumethCharacter*> LumethManager::GetInactiveCharacters() const {
    return Choose(characters_, [](const LumethCharacter& one) { return !one.IsActiveInRoom(); });
}
std::vector<LumethCharacter*> LumethManager::GetAttachedCharacters(int room_id) const {
    return Choose(characters_, [&](const LumethCharacter& one) { return one.GetRoom() && one.GetRoomId() == room_id; });
}

// Counts entries of the arrangement, while GetAttachedCharacters looks at the idols themselves, so
// the two can differ.
int LumethManager::GetAttachedIdolCount(int room_id) const {
    return idolArrangement_ ? int(std::ranges::count_if(idolArrangement_->paramList, [&](const auto& data) { return data->entryRoomId == room_id; }))
                            : 0;
}

// Covers more than walking: a move that is only requested, a touch reaction, attracting and a talk
// count as well. The asking idol passes her own number as ignore_id so as not to find herself.
bool LumethManager::SameoneIsWalking(int room_id, int ignore_id) const {
    return Any(characters_, room_id, [&](const LumethCharacter& one) {
        return one.mstIdolId != ignore_id &&
               (one.GetCurrentStateID() == StateID::Move || one.GetEvent(EventID::RequestMove) || one.GetEvent(EventID::TouchReaction) ||
                one.IsNowTouchReaction() || one.IsNowAttracting() || one.IsNowContacting());
    });
}
// The event covers a reaction that is still to come, the second test one that is running.
bool LumethManager::SameoneIsTalking(int room_id) const {
    return Any(characters_, room_id, [](const LumethCharacter& one) { return one.GetEvent(EventID::TouchReaction) || one.IsNowTouchReaction(); });
}
bool LumethManager::IsAnotherSpeaking(int room_id, int idol_id) const {
    return Any(characters_, room_id, [&](const LumethCharacter& one) {
        return one.mstIdolId != idol_id &&
               (one.GetEvent(EventID::NowVoicePlaying) || one.GetEvent(EventID::TouchReaction) || one.IsNowTouchReaction());
    });
}
bool LumethManager::SameoneIsAttracting(int room_id) const {
    return Any(characters_, room_id, [](const LumethCharacter& one) {
        const StateID state = one.GetCurrentStateID();
        // Depends on the order of StateID: a state added behind AttractIn counts as attracting
        // unless it is excluded here.
        return state >= StateID::AttractIn && state != StateID::AttractLeave && state != StateID::NaviLeave;  // idols who leave don't count
    });
}

// The order of paramList decides if several idols have something to tell. The pointer belongs to
// the arrangement, so don't keep it beyond that.
const ArrangementData* LumethManager::FindEvent(int room_id) const {
    if (idolArrangement_)
        for (const ArrangementDataPtr& data : idolArrangement_->paramList)
            if (data->mstIdolId != 0 && data->entryRoomId == room_id && data->contactCategoryType != Category::None) return data.get();
    return nullptr;
}

bool LumethManager::IsStoryWaiting(int room_id) const {
    const ArrangementData* data = FindEvent(room_id);
    return data && (data->contactCategoryType == Category::MainStory || data->contactCategoryType == Category::EventStory);
}

void LumethManager::StopAllCharacterVoice() {
    for (const Ref<LumethCharacter>& one : characters_)
        if (one->GetEvent(EventID::NowVoicePlaying)) one->StopVoice();
}
void LumethManager::StopAllCharacterSE() {
    for (const Ref<LumethCharacter>& one : characters_) one->StopSE();
}
// Idols who are leaving already aren't asked again, and those in the pool have no room to leave.
void LumethManager::RequestLeaveRoomAllCharacters() {
    for (const Ref<LumethCharacter>& one : characters_)
        if (one->GetCurrentStateID() != StateID::LeaveRoom && one->GetCurrentStateID() != StateID::Pool) one->RequestChangeState(StateID::LeaveRoom);
}

// ---- places that are taken ----

bool LumethManager::IsActPointReserved(int room_id, std::string_view actpoint) const {
    return idolArrangement_ && idolArrangement_->GetData(room_id, actpoint);
}

// Finds the group through one of its places. Group 0 means the place has no group, so the answer
// is 0, as it is for an unknown room or place.
int LumethManager::NumberOfReservedSameActPointGroup(int room_id, std::string_view actpoint) const {
    const LumethRoom* room = GetLumethRoom(room_id);
    const LumethActPointData* point = room ? room->GetActPoint(actpoint) : nullptr;
    return point && point->groupId != 0 ? room->NumberOfReservedActPoint(point->groupId) : 0;
}

int LumethManager::NumberOfReservedActPointGroup(int room_id, int group_id) const {
    const LumethRoom* room = GetLumethRoom(room_id);
    return room && room->IsInitialized() ? room->NumberOfReservedActPoint(group_id) : 0;
}

// ---- coming and going ----

float LumethManager::GetLeaveRoomTime() const {
    const RoomSettings::Common* settings = RoomManager::GetRoomSettingCommonParam();
    if (!enableLeaveRoomControl || !settings) return DefaultLeaveTime;
    // The longer the player has been here, the closer the time gets to the maximum. With 10 at
    // first, 30 at most and a limit of 100, an idol who enters after 50 seconds gets part 0.5, so
    // 20. A maximum of 0 keeps the initial time instead of sinking towards 0.
    const float part = settings->maxLeaveRoomTime == 0 ? 0 : Maths::InverseLerp(0, settings->roomEntryDisableTime, roomElapsedTime_);
    return Maths::Lerp(settings->initialLeaveRoomTime, settings->maxLeaveRoomTime, part);
}

// Uses the same limit as StepEntry, so coming and leaving end together and whoever is in the room
// then stays. Without settings leaving is allowed, though StepEntry lets nobody in.
bool LumethManager::EnableLeaveRoom() const {
    const RoomSettings::Common* settings = RoomManager::GetRoomSettingCommonParam();
    return !enableLeaveRoomControl || !settings || roomElapsedTime_ < settings->roomEntryDisableTime;
}

// Makes a new object for each request and doesn't enter it in idolArrangement_ itself; it is
// handed to EntryRoom.
ArrangementDataPtr LumethManager::Arrange(const ChrCreateParam& param) {
    const auto data = std::make_shared<ArrangementData>(param.idolId);
    data->entryRoomId = param.roomId;
    data->isFix = param.isFix;
    data->isNavi = param.isNavi;
    data->targetActId = param.actId;
    data->targetActPoint = param.actPoint;
    data->costumeName = param.costume;
    data->costumeNumber = param.costumeNumber;
    data->textPriority = param.textPriority;
    return data;
}

// Fills param in place, and may have changed it even if the answer is false, so don't use it after
// a failure. The idol is settled first, because the choice of an act depends on her.
bool LumethManager::CompleteRequest(ChrCreateParam& param) const {
    if (param.idolId == 0) param.idolId = LumethIdolLot::ExecLot(param.roomId, param.actId, "", 1);
    const LumethCharacter* character = GetCharacter(param.idolId);
    const LumethRoom* room = GetLumethRoom(param.roomId);
    // Only an idol in the Pool state can be sent in; one who is in a room or on her way is
    // refused.
    if (param.idolId == 0 || !character || !room || !room->GetActScript() || character->GetCurrentStateID() != StateID::Pool) return false;
    if (param.actId.empty()) {
        // A given place limits the choice of act, while null leaves it open. The chosen act then
        // sets the place and the costume too, replacing what the caller gave.
        const auto* act = LumethActLot::ExecLot(param.roomId, param.idolId, param.actPoint.empty() ? nullptr : &param.actPoint, false, false).act;
        if (!act) return false;
        param.actPoint = act->actPoint;
        param.actId = act->actId;
        param.costume = act->costume;
        param.costumeNumber = act->costumeNumber;
    }
    // Can't be tested earlier, as a random act brings its place with it.
    if (IsActPointReserved(param.roomId, param.actPoint)) return false;
    const auto acts = room->GetActScript()->GetPlayableActs(character->resourceId);
    return std::ranges::any_of(acts, [&](const auto& act) { return act->name == param.actId; }) &&
           ActArrangeManager::IsOwnCostume(param.idolId, param.costume, param.costumeNumber);
}

// Takes param by value: the routine waits before it uses the request, and needs its own copy to
// complete. A request that can't be met ends quietly, before the icon is shown.
Routine LumethManager::CreateCharacter(ChrCreateParam param) {
    if (const auto acts = ActArrangeManager::Instance(); acts && !ActArrangeManager::IsInitialized()) co_await acts->StartRoutine(acts->Init());
    if (!CompleteRequest(param)) co_return;
    IdolAppearanceIcon::Show(param.idolId);
    const Ref<LumethCharacter> character = GetCharacter(param.idolId);
    co_await character->StartRoutine(character->EntryRoom(Arrange(param)));
    co_await NextFrame();
}

Routine LumethManager::CreateSetCharacters(std::vector<ChrCreateParam> list) {
    std::set<int> idols;
    // All or nothing: the whole list is checked before the first idol enters. Places and acts must
    // be given, and no idol may appear twice, so a list with idols 3, 5 and 3 brings in nobody.
    // The number is compared after CompleteRequest, so a randomly chosen idol is checked too.
    for (ChrCreateParam& param : list)
        if (param.actPoint.empty() || param.actId.empty() || !CompleteRequest(param) || !idols.insert(param.idolId).second) co_return;
    // Stays set until the last idol's entry has ended, as they come in one after another.
    const FlagLock creating(isCreatingActSetCharacters_);
    for (const ChrCreateParam& param : list) {
        const Ref<LumethCharacter> character = GetCharacter(param.idolId);
        co_await character->StartRoutine(character->EntryRoom(Arrange(param)));
    }
}

// ---- stories ----

void LumethManager::StartAdv(AdvKind adv_kind, bool enable_se) {
    const auto game = GameData::Instance();
    const auto& contact = game->contactInfo;
    // If the first chapter is already released and read, a panel is offered instead of the intro.
    // The story's id is stored first, because GotoMainStory builds its name from it. Otherwise the
    // intro starts below.
    if (adv_kind == AdvKind::MainIntro) {
        const auto* status = StoryUtility::GetMainStoryStatus(contact.mstMainStoryId, Connection::Chapter(1));
        if (status && status->is_released && status->is_read) {
            game->playMainStoryId = contact.mstMainStoryId;
            if (lumethUI_) lumethUI_->OpenGoToMainStoryPanel();
            return;
        }
    }
    if (adv_kind == AdvKind::Event && contact.IsOver()) {
        if (lumethUI_) lumethUI_->OpenExpireEventPopup(true);
        return;
    }
    // Played only now, so the cases that end in a panel or popup don't make this sound.
    if (enable_se) SystemSounds::Play(SEType::Decide);
    // The kind is passed as an argument and not captured: the routine keeps a copy of its
    // arguments, but the lambda itself is gone after this statement. If Ask returns nothing, no
    // story starts.
    StartRoutine([](AdvKind kind) -> Routine {
        if (const auto voices = co_await AdvVoiceDLContent::Ask()) co_await LumethADVSetting::StartAdvRoutine(kind, *voices);
    }(adv_kind));
}

void LumethManager::GotoMainStory() {
    const auto game = GameData::Instance();
    // The id is padded to three digits: story 7 gives "main_befo_007".
    game->ContinueMainStory(Format("main_befo_{0:D3}", game->playMainStoryId));
    StartAdv(AdvKind::MainLiveBefore, false);
}

void LumethManager::RestartMainBGM() {
    const auto music = LumethBGMPlayer::Instance();
    music->StopSoundPlayerBGM();
    // The music follows the room that is open now; the id is 0 if there is none.
    music->ChangeRoom(GetCurrentRoomId());
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethManager, FIELDS(enableAutoEntry, enableInitialLot, useCharacterScheduler, enableLeaveRoomControl))
