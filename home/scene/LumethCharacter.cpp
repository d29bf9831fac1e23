#include "home/scene/LumethCharacter.h"

#include <algorithm>

#include "chara/actors/CharacterActorLumeth.h"
#include "chara/acts/ActSequence.h"
#include "chara/acts/LumethPath.h"
#include "chara/acts/TrackPlayer.h"
#include "chara/runtime/CharItemManager.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Log.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"
#include "engine/data/Resources.h"
#include "engine/draw/Pick.h"
#include "home/scene/IdolAppearanceIcon.h"
#include "home/scene/LumethCamera.h"
#include "home/scene/LumethCharacterStates.h"
#include "home/scene/LumethLog.h"
#include "home/scene/LumethManager.h"
#include "home/scene/LumethRoom.h"
#include "rooms/RoomManager.h"
#include "rooms/WaitMonitor.h"
#include "session/GameData.h"

namespace Ovra::Lumeth::Home {

using namespace CharaLumethActScript;
using Category = Connection::LumethContactCategoryType;
using PointType = LumethActPointData::PointType;

namespace {

constexpr float ConfirmTime = 3;         // seconds in which a second touch starts a story
constexpr float TouchIconTime = 1;
constexpr float BodyMiddle = 1, BodyHeight = 1.6f, BodyRadius = 0.3f;  // what takes touches
const RoomSettings::Costume PlainCostume{"pr", 1};

}  // namespace

LumethCharacter::LumethCharacter() = default;
LumethCharacter::~LumethCharacter() = default;

// ---- life ----

void LumethCharacter::Init(int idol_id) {
    mstIdolId = idol_id;
    arrangementData = std::make_shared<ArrangementData>(idol_id);
    AddLumethCharacterStates(*this, stateMachine);
    ClearAllEvents();
    RequestChangeState(StateID::None);
    isInitialized = true;
}

void LumethCharacter::OnDestroyed() {
    ClearAllEvents();
    stateMachine.Exit();
    isInitialized = false;
    if (character) {
        character->ReleaseByForce();
        RemoveVoices();
    }
}

Routine LumethCharacter::EntryRoom(ArrangementDataPtr param) {
    const int idol = mstIdolId, costume = arrangementData->mstCostumeId;
    *arrangementData = *param;
    arrangementData->mstIdolId = idol;
    arrangementData->mstCostumeId = costume;

    const auto manager = LumethManager::Instance();
    attachedRoom = manager->GetLumethRoom(arrangementData->entryRoomId);
    if (!attachedRoom) co_return;
    acceptableTouch = false;
    ChooseCostumes();

    if (attachedRoom == manager->GetCurrentRoom() && attachedRoom->roomId != 0) {
        LumethActPointData* point = attachedRoom->GetActPoint(arrangementData->targetActPoint);
        if (!point) {
            Log::Warning(resourceId + ": room " + std::to_string(attachedRoom->roomId) + " has no place \"" + arrangementData->targetActPoint + "\"");
            co_return;
        }
        const LumethPath* path = attachedRoom->GetLumethPath(point, true);
        targetPathName = path ? path->GetPathName() : "";
        isAttract = point->GetPointType() == PointType::Attract && !arrangementData->isNavi;
        if (!path && point->GetPointType() != PointType::Attract) arrangementData->isFix = true;

        co_await InitActor();
        if (model == Model::Aborted) co_return;
        if (actor) {
            const auto sequence = [this](const std::string& name) {
                const ActPtr act = FindAct(name);
                return act ? std::make_shared<const ActSequence>(*act) : nullptr;
            };
            actLoopSequence = sequence(arrangementData->targetActId);
            actLoopSequenceForReaction = sequence(arrangementData->reactionActId);
            const ActPtr act = FindAct(arrangementData->targetActId);
            isEnableTouchReaction = act && !act->GetPlayableTouchReactions(*character).empty();
        }
    }
    const bool isPlaced = arrangementData->entryRoomId != 0;
    RequestChangeState(isPlaced ? StateID::EntryRoom : StateID::Pool);
    if (isPlaced && manager->IdolArrangement()) manager->IdolArrangement()->AddData(arrangementData);
    IdolAppearanceIcon::Hide();
}

// What isn't named comes from the room's wardrobe; for a change, something else.
void LumethCharacter::ChooseCostumes() {
    ArrangementData& data = *arrangementData;
    if (!data.costumeName.empty()) {
        if (data.costumeNumber == 0) data.costumeNumber = 1;
        return;
    }
    const RoomSettings::Param* settings = RoomManager::GetRoomSettingParam(data.entryRoomId);
    std::vector<RoomSettings::Costume> wardrobe;
    if (settings && mstIdolId != StaffIdolId && mstIdolId != NaviIdolId) wardrobe = settings->costumes;
    if (wardrobe.empty()) wardrobe.push_back(PlainCostume);

    const auto first = wardrobe[Random::Int(0, int(wardrobe.size()))];
    data.costumeName = first.name;
    data.costumeNumber = first.number;
    if (!data.costumeName2.empty()) return;
    std::erase_if(wardrobe, [&](const auto& other) { return other.name == first.name && other.number == first.number; });
    const auto second = wardrobe.empty() ? first : wardrobe[Random::Int(0, int(wardrobe.size()))];
    data.costumeName2 = second.name;
    data.costumeNumber2 = second.number;
}

Routine LumethCharacter::LeaveRoomSub(bool needsSync) {
    std::exchange(costumeChange, {}).Stop();
    std::exchange(comingLater, {}).Stop();
    AbortInitActor();
    ClearAllEvents();
    if (const auto manager = LumethManager::Instance(); manager && manager->IdolArrangement()) manager->IdolArrangement()->RemoveData(mstIdolId);
    attachedRoom = nullptr;
    DestroyActor();
    if (!needsSync) co_await NextFrame();
    SetEvent(EventID::LeaveRoomFinished);
}

// ---- her model ----

Routine LumethCharacter::InitActor(bool uses_wait_monitor) {
    if (!isInitialized || model == Model::Coming || model == Model::Ready) co_return;
    initActor = StartRoutine(SetUpActor(uses_wait_monitor));
    try {
        co_await initActor;
    } catch (...) {  // the others come without her
        LogFailure("an idol of the home", this);
        LeaveRoomSub(true).RunToEnd();
        model = Model::Aborted;
        RequestChangeState(StateID::Pool);
        IdolAppearanceIcon::Hide();
        if (arrangementData->contactCategoryType != Category::None) comingLater = StartRoutine(ComeLater(std::make_shared<ArrangementData>(*arrangementData)));
    }
    initActor = {};
}

// Who has something to tell. Somebody else may have taken her place.
Routine LumethCharacter::ComeLater(ArrangementDataPtr param) {
    constexpr float Pause = 20;
    co_await Seconds(Pause);
    co_await While([&] { return WaitMonitor::IsNeedWait() || LumethManager::Instance()->IsActPointReserved(param->entryRoomId, param->targetActPoint); });
    co_await EntryRoom(param);
}

void LumethCharacter::AbortInitActor() {
    if (!initActor.IsRunning()) return;
    model = Model::Aborted;
    std::exchange(initActor, {}).Stop();
}

Routine LumethCharacter::SetUpActor(bool uses_wait_monitor) {
    model = Model::Coming;
    if (uses_wait_monitor) WaitMonitor::Add(this);

    std::vector<std::string> acts;
    for (const std::string& act : {arrangementData->targetActId, arrangementData->reactionActId})
        if (!act.empty()) acts.push_back(act);
    co_await LoadModel(acts);
    if (character) {
        for (const std::string& name : acts)
            if (const ActPtr act = FindAct(name))
                for (const std::string& item : act->GetCharItemAll())
                    if (!item.empty()) co_await CharItemManager::LoadCharItemAsync(item, false);
    }
    if (!character) {  // somebody else has ended her
        model = Model::Aborted;
        co_return;
    }
    auto* body = character->GetModel00Node()->Add<CapsuleCollider>();
    body->centre = {0, BodyMiddle, 0};
    body->radius = BodyRadius;
    body->height = BodyHeight;
    if (const auto blueprint = Resources::Get<SceneObject>("Lumeth/Home/Icon")) {
        icon = Clone(blueprint.Get(), character->Host())->Get<Icon>();
        icon->Init(*this);
    }
    co_await LoadVoices(acts);
    model = Model::Ready;
    co_await NextFrame();
}

Routine LumethCharacter::LoadModel(std::vector<std::string> acts) {
    CharacterDescriptor descriptor;
    const auto isForV2 = [this](const std::string& name) {
        const ActPtr act = FindAct(name);
        return act && act->IsForV2();
    };
    descriptor.id = resourceId + (std::ranges::any_of(acts, isForV2) ? "_v2" : "");
    descriptor.costumeName = arrangementData->costumeName;
    descriptor.costumeNumber = arrangementData->costumeNumber;
    descriptor.mode = CharacterDescriptor::Mode::Lumeth;
    descriptor.dispLoadProgressBar = false;
    descriptor.lumeth->script = attachedRoom->GetActScript();
    descriptor.lumeth->require_acts = acts;
    if (const ActPtr act = FindAct(arrangementData->targetActId)) descriptor.lumeth->move_anim_set_name = act->GetMoveAnimationSetName();

    character = CharacterManager::Instance()->CreateCharacter(descriptor);
    if (!character) throw GiveUp();
    const bool hasSlept = character->IsReady();
    co_await Until([this] { return !character || character->IsReady(); });
    if (!character) co_return;
    if (character->GetCreationResult() != CharacterResult::ID::Success) {
        character->ReleaseByForce();
        character = nullptr;
        throw GiveUp();  // she stays away this time
    }
    actor = character->GetActor<CharacterActorLumeth>();
    if (hasSlept) {  // she still has the acts of her last visit
        actor->DetachActs();
        actor->AttachAct(acts);
        co_await Until([this] { return !character || !character->IsReloadingAnimBundle(); });
        if (!character) co_return;
    }
    actor->SetTrackEventReceiver([self = Ref(this)](const TrackEvent& event) {
        if (self) self->TrackEventReceiver(event);
    });
    if (const LumethCamera* camera = attachedRoom->GetLumethCamera()) actor->SetMainCamera(camera->Host());
    character->Host()->SetParent(attachedRoom->GetRootTrans(), false);
}

void LumethCharacter::DestroyActor() {
    requestVisible = false;  // until the next one has her place
    WaitMonitor::Remove(this);
    StopVoice();
    DetachCharItemAll();
    if (icon) Destroy(icon->Host());
    if (character) {  // it may have ended by itself
        if (auto* body = character->GetModel00Node() ? character->GetModel00Node()->Get<CapsuleCollider>() : nullptr) Destroy(body);
        character->Release();
    }
    character = nullptr;
    actor = nullptr;
    RemoveVoices();
    if (model == Model::Ready) model = Model::None;
}

// ---- questions ----

bool LumethCharacter::IsActiveInRoom() const {
    const StateID state = GetCurrentStateID();
    return GetRoomId() != 0 && (state == StateID::LeaveRoom || state > StateID::Standby);
}

bool LumethCharacter::IsNowAttracting() const { return isAttract && GetCurrentStateID() >= StateID::AttractIn; }
bool LumethCharacter::IsNowIdlePose() const { return GetCharacterActor() && actor->IsNowIdlePose(); }
bool LumethCharacter::IsNowActLooped() const { return GetCharacterActor() && actor->IsNowActLooped(); }
bool LumethCharacter::IsNowTouchReaction() const { return GetCharacterActor() && actor->IsNowTouchReaction(); }
bool LumethCharacter::IsNowLoopMotion() const { return GetCharacterActor() && actor->IsNowTouchReactionEnable(); }
int LumethCharacter::GetRoomId() const { return attachedRoom ? attachedRoom->roomId : 0; }
SceneObject* LumethCharacter::GetPositionTrans() const { return character ? character->GetPositionNode() : nullptr; }

ActPtr LumethCharacter::FindAct(std::string_view name) const {
    return attachedRoom && attachedRoom->GetActScript() && !name.empty() ? attachedRoom->GetActScript()->FindAct(name) : nullptr;
}

// ---- place and motion ----

void LumethCharacter::SetPosition(Vector3 position) {
    if (character) character->SetPosition(position);
}
void LumethCharacter::SetAngleY(float degrees) {
    if (character) character->SetAngle(degrees);
}
void LumethCharacter::SetPosition(LumethActPointData* ap) {
    currentActPoint = ap;
    if (!ap) return;
    SetPosition(ap->Place().Position());
    SetAngleY(ap->Place().Euler().y);
}
void LumethCharacter::SetPosition(std::string_view actpoint_name) {
    if (attachedRoom) SetPosition(attachedRoom->GetActPoint(actpoint_name));
}
void LumethCharacter::StartMove(LumethPath* path) {
    if (GetCharacterActor() && path) actor->StartMove(path);
}
void LumethCharacter::PlayIdlePose() {
    if (GetCharacterActor()) actor->PlayIdlePose();
}
void LumethCharacter::ForceIdlePose() {
    if (GetCharacterActor()) actor->ForceIdlePose();
}
void LumethCharacter::PlayActSequence(std::string_view act_name, const std::shared_ptr<const ActSequence>& sequence) {
    if (GetCharacterActor() && sequence) actor->PlayAct(act_name, sequence);
}

void LumethCharacter::PlayComeIn(SceneObject* trans, std::string_view act_name, int loop_variation) {
    const RoomSettings::Common* settings = RoomManager::GetRoomSettingCommonParam();
    if (!GetCharacterActor() || !settings) return;
    const auto& offsets = settings->attractOffset;
    const Vector3 offset = act_name == "VEVidir_002" || act_name == "VEVidir_002_other" ? offsets.cool
                         : act_name == "VEVidir_003" ? offsets.passion : act_name == "ALL_info_001" ? offsets.velisa : offsets.cute;
    SetPosition(trans->place.PointToWorld(offset));
    SetAngleY(trans->place.Euler().y);
    actor->PlayAct(act_name, loop_variation);
}

void LumethCharacter::PlayRoomInTrack(std::string_view act_id) {
    const ActPtr act = FindAct(act_id);
    if (GetCharacterActor() && act && act->GetRoomInTrack()) actor->PlayRoomInTrack(*act->GetRoomInTrack());
}

void LumethCharacter::PlayTouchReaction() {
    if (!GetCharacterActor()) return;
    if (const ActPtr act = FindAct(actor->GetCurrentAct()))
        if (const auto reactions = act->GetPlayableTouchReactions(*character); !reactions.empty())
            if (const TouchReactionPtr& reaction = reactions[Random::Int(0, int(reactions.size()))]) actor->PlayTouchReaction(reaction->name);
    if (icon) icon->SetActiveDuration(Icon::Type::GayaTouch, true, TouchIconTime);
}

// ---- frames ----

void LumethCharacter::OnStep() {
    if (!isInitialized) return;
    ApplyVisibility();
    const auto manager = LumethManager::Instance();
    if (!manager || manager->IsInDeactive() || manager->IsMoveRoomNow() || manager->IsExitingNow() || manager->IsCreatingActSetCharacters()) return;
    if (const int contacting = manager->GetContactingIdolId()) {
        if (acceptableTouch) SetAcceptableTouch(false);
        if (contacting == mstIdolId) stateMachine.Update();
        return;
    }
    stateMachine.Update();
    if (!IsActiveInRoom()) return;
    enterRoomTime += FrameTime::Delta();
    if (!arrangementData->isFix && enterRoomTime > leaveRoomTime && !GetEvent(EventID::RequestGetOut) && manager->EnableLeaveRoom()) SetEvent(EventID::RequestGetOut);
    StepTouches();
}

void LumethCharacter::ApplyVisibility() {
    const bool isVisible = requestVisible && !isAside;
    if (!IsActorInitialized() || !character || character->IsVisible() == isVisible) return;
    character->SetVisible(isVisible);
    for (const Ref<SceneObject>& item : attachedCharItems)
        if (item) item->SetActive(isVisible);
}

void LumethCharacter::StepTouches() {
    const StateID state = GetCurrentStateID();
    const bool isTouchOnly = GetIconType() == Icon::Type::Touch;
    const bool refuses = (isTouchOnly && !IsNowLoopMotion()) || IsNowTouchReaction() || GetEvent(EventID::TouchReaction) || GetEvent(EventID::RequestContact) ||
                         GetEvent(EventID::RequestGetOut) || (state != StateID::Act && state != StateID::SitAct);
    if (refuses == acceptableTouch) SetAcceptableTouch(!refuses);
}

// ---- touches and balloons ----

void LumethCharacter::SetAcceptableTouch(bool value) {
    if (value && arrangementData->contactCategoryType == Category::None && !isEnableTouchReaction) return;
    acceptableTouch = value;
    SetBalloon(value);
}

Icon::Type LumethCharacter::GetIconType() const {
    switch (arrangementData->contactCategoryType) {
        case Category::None: return Icon::Type::Touch;
        case Category::Constant: return Icon::Type::Contact;
        case Category::MainStory: return Icon::Type::MainStory;
        case Category::EventStory:
        case Category::CostumeBlog:
        case Category::Blog: return Icon::Type::LumethAdv;
        default: return Icon::Type::None;
    }
}

void LumethCharacter::SetBalloon(bool active) {
    if (icon) icon->SetActive(GetIconType(), active);
}
void LumethCharacter::SetBalloonDuration(bool active, float duration) {
    if (icon) icon->SetActiveDuration(GetIconType(), active, duration);
}
void LumethCharacter::SetTouchReactionIcon(bool active) {
    if (icon) icon->SetActive(Icon::Type::GayaTouch, active);
}

bool LumethCharacter::OnHitRaycast() {
    if (!acceptableTouch) return false;
    const auto manager = LumethManager::Instance();
    // The first touch asks, the second tells the story.
    const auto story = [&](Icon::Type confirmation, AdvKind kind) {
        if (icon && icon->ActiveSelf(confirmation)) {
            GameData::Instance()->contactInfo.SetContactInfo(*arrangementData);
            manager->StartAdv(kind, true);
        } else if (icon) {
            icon->SetActiveDuration(confirmation, true, ConfirmTime);
            SetBalloonDuration(false, ConfirmTime);
        }
        return true;
    };
    switch (arrangementData->contactCategoryType) {
        case Category::None:
            if (!isEnableTouchReaction || IsNowTouchReaction() || manager->SameoneIsTalking(GetRoomId())) return false;
            SetTouchReactionIcon(true);
            SetEvent(EventID::TouchReaction);
            LumethLog::Instance()->AddTouchReactionCount();
            return true;
        case Category::Constant: RequestChangeState(StateID::Contact); return true;
        case Category::MainStory: return story(Icon::Type::ConfirmMain, AdvKind::MainIntro);
        case Category::EventStory: return story(Icon::Type::ConfirmAdv, AdvKind::Event);
        case Category::CostumeBlog: return story(Icon::Type::ConfirmAdv, AdvKind::SsrCostumeBlog);
        case Category::Blog: return story(Icon::Type::ConfirmAdv, AdvKind::MainBlog);
        default: return false;
    }
}

// ---- things in her hands ----

SceneObject* LumethCharacter::FindAttachedItem(const std::string& id) const {
    const auto found = std::ranges::find_if(attachedCharItems, [&](const Ref<SceneObject>& item) { return item && item->Name() == id; });
    return found == attachedCharItems.end() ? nullptr : found->Get();
}

void LumethCharacter::AttachCharItem(const std::shared_ptr<CharItem>& item) {
    if (!item || !GetCharacterActor()) return;
    SceneObject* object = FindAttachedItem(item->ItemId());
    if (!object) {
        object = item->AttachToActor(*actor);
        if (!object) return;
        attachedCharItems.push_back(object);
    }
    if (!character->IsVisible()) object->SetActive(false);
}

void LumethCharacter::DetachCharItem(const std::shared_ptr<CharItem>& item) {
    if (SceneObject* object = item ? FindAttachedItem(item->ItemId()) : nullptr) {
        std::erase(attachedCharItems, Ref<SceneObject>(object));
        if (GetCharacterActor()) actor->DetachItem(object);
        Destroy(object);
    }
}

void LumethCharacter::DetachCharItemAll() {
    for (const Ref<SceneObject>& item : std::exchange(attachedCharItems, {}))
        if (item) {
            if (GetCharacterActor()) actor->DetachItem(item);
            Destroy(item.Get());
        }
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethCharacter)
