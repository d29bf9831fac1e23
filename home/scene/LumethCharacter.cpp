/*
 * Runs one idol of the home: her arrangement, her model and what touches do to her. EntryRoom
 * copies an arrangement, chooses costumes, loads the model through InitActor and then requests the
 * state she starts in; LeaveRoomSub takes all that down again. OnStep drives the state machine,
 * her visibility and the time of her stay. The loading routines share character_ and model_ with
 * the rest, and her model can vanish during a wait, so they check character_ again afterwards.
 */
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
#include "home/scene/LumethTextWindow.h"
#include "rooms/RoomManager.h"
#include "rooms/WaitMonitor.h"
#include "session/GameData.h"

namespace Ovra::Lumeth::Home {

using namespace CharaLumethActScript;
using Category = Connection::LumethContactCategoryType;
using PointType = LumethActPointData::PointType;

namespace {

constexpr float ConfirmTime = 3;  // for this many seconds after the first touch, a second touch starts the story
constexpr float TouchIconTime = 1;
constexpr float BodyMiddle = 1, BodyHeight = 1.6f, BodyRadius = 0.3f;  // the capsule that takes touches
const RoomSettings::Costume PlainCostume{"pr", 1};

}  // namespace

LumethCharacter::LumethCharacter() = default;
LumethCharacter::~LumethCharacter() = default;

// ---- life ----

void LumethCharacter::Init(int idol_id) {
    mstIdolId = idol_id;
    arrangementData_ = std::make_shared<ArrangementData>(idol_id);
    AddLumethCharacterStates(*this, stateMachine_);
    ClearAllEvents();
    RequestChangeState(StateID::None);
    // Until this is set, OnStep and InitActor return at once.
    isInitialized_ = true;
}

void LumethCharacter::OnDestroyed() {
    ClearAllEvents();
    stateMachine_.Exit();
    isInitialized_ = false;
    if (character_) {
        character_->ReleaseByForce();
        RemoveVoices();
    }
}

Routine LumethCharacter::EntryRoom(ArrangementDataPtr param) {
    // The idol and mstCostumeId stay with this character, so they are saved around the copy. The
    // copy goes into the existing object, so whoever shares the pointer sees the new values.
    const int idol = mstIdolId, costume = arrangementData_->mstCostumeId;
    *arrangementData_ = *param;
    arrangementData_->mstIdolId = idol;
    arrangementData_->mstCostumeId = costume;

    const auto manager = LumethManager::Instance();
    attachedRoom_ = manager->GetLumethRoom(arrangementData_->entryRoomId);
    if (!attachedRoom_) co_return;
    acceptableTouch_ = false;
    ChooseCostumes();

    // A model is loaded only for the room on view. In other rooms she has just her data and her
    // state.
    if (attachedRoom_ == manager->GetCurrentRoom() && attachedRoom_->roomId != 0) {
        LumethActPointData* point = attachedRoom_->GetActPoint(arrangementData_->targetActPoint);
        if (!point) {
            Log::Warning(resourceId + ": room " + std::to_string(attachedRoom_->roomId) + " has no place \"" + arrangementData_->targetActPoint +
                         "\"");
            co_return;
        }
        const LumethPath* path = attachedRoom_->GetLumethPath(point, true);
        targetPathName_ = path ? path->GetPathName() : "";
        isAttract_ = point->GetPointType() == PointType::Attract && !arrangementData_->isNavi;
        // With no path and a place that isn't for attracting, she is marked as fixed, so OnStep
        // doesn't ask her to leave when her time is up.
        if (!path && point->GetPointType() != PointType::Attract) arrangementData_->isFix = true;

        co_await InitActor();
        // InitActor catches failures and reports them through model_ alone. After a caught one she
        // has already left the room and Pool is requested, so EntryRoom must not be requested
        // below.
        if (model_ == Model::Aborted) co_return;
        if (actor_) {
            const auto sequence = [this](const std::string& name) {
                const ActPtr act = FindAct(name);
                return act ? std::make_shared<const ActSequence>(*act) : nullptr;
            };
            actLoopSequence_ = sequence(arrangementData_->targetActId);
            actLoopSequenceForReaction_ = sequence(arrangementData_->reactionActId);
            const ActPtr act = FindAct(arrangementData_->targetActId);
            // SetAcceptableTouch needs this: an idol with nothing to tell and no playable reaction
            // can't be touched.
            isEnableTouchReaction_ = act && !act->GetPlayableTouchReactions(*character_).empty();
        }
    }
    const bool isPlaced = arrangementData_->entryRoomId != 0;
    RequestChangeState(isPlaced ? StateID::EntryRoom : StateID::Pool);
    // LeaveRoomSub takes the entry out again, by the idol's id.
    if (isPlaced && manager->IdolArrangement()) manager->IdolArrangement()->AddData(arrangementData_);
    IdolAppearanceIcon::Hide();
}

// If no costume is named, chooses one of the room's costumes at random and, if possible, a different one for a later change.
void LumethCharacter::ChooseCostumes() {
    ArrangementData& data = *arrangementData_;
    if (!data.costumeName.empty()) {
        if (data.costumeNumber == 0) data.costumeNumber = 1;
        return;
    }
    const RoomSettings::Param* settings = RoomManager::GetRoomSettingParam(data.entryRoomId);
    std::vector<RoomSettings::Costume> wardrobe;
    // The staff and navi idols skip the room's costumes and get PlainCostume, as does everyone in
    // a room that lists none.
    if (settings && mstIdolId != StaffIdolId && mstIdolId != NaviIdolId) wardrobe = settings->costumes;
    if (wardrobe.empty()) wardrobe.push_back(PlainCostume);

    const auto first = wardrobe[Random::Int(0, int(wardrobe.size()))];
    data.costumeName = first.name;
    data.costumeNumber = first.number;
    if (!data.costumeName2.empty()) return;
    // Removes all equal entries, not just the one drawn. From A1, B1, A1 with A1 drawn, only B1 is
    // left; if nothing is left, the second costume is the first one again.
    std::erase_if(wardrobe, [&](const auto& other) { return other.name == first.name && other.number == first.number; });
    const auto second = wardrobe.empty() ? first : wardrobe[Random::Int(0, int(wardrobe.size()))];
    data.costumeName2 = second.name;
    data.costumeNumber2 = second.number;
}

Routine LumethCharacter::LeaveRoomSub(bool needsSync) {
    // Both routines are stopped before the teardown, so that neither brings back a model or an
    // entry afterwards.
    std::exchange(costumeChange_, {}).Stop();
    std::exchange(comingLater_, {}).Stop();
    // Must come before DestroyActor, because a running load still works with character_.
    AbortInitActor();
    ClearAllEvents();
    if (const auto manager = LumethManager::Instance(); manager && manager->IdolArrangement()) manager->IdolArrangement()->RemoveData(mstIdolId);
    attachedRoom_ = nullptr;
    DestroyActor();
    // With needsSync the routine has no wait at all, which lets InitActor run it to its end in one
    // go.
    if (!needsSync) co_await NextFrame();
    // Set last, since ClearAllEvents above would wipe it out.
    SetEvent(EventID::LeaveRoomFinished);
}

// ---- her model ----

Routine LumethCharacter::InitActor(bool uses_wait_monitor) {
    // A model that is loading or loaded is left alone. Aborted doesn't block, so a later entry can
    // try again.
    if (!isInitialized_ || model_ == Model::Coming || model_ == Model::Ready) co_return;
    // Started as a routine of its own, so AbortInitActor can stop it through the handle.
    initActor_ = StartRoutine(SetUpActor(uses_wait_monitor));
    try {
        co_await initActor_;
    } catch (...) {  // the other idols must still enter
        LogFailure("an idol of the home", this);
        // C++ allows no co_await in a catch block, so the routine is run to its end here.
        LeaveRoomSub(true).RunToEnd();
        // Left at Coming, model_ would make the next InitActor return without loading.
        model_ = Model::Aborted;
        RequestChangeState(StateID::Pool);
        IdolAppearanceIcon::Hide();
        // The retry gets its own copy, because the next EntryRoom overwrites arrangementData_.
        if (arrangementData_->contactCategoryType != Category::None)
            comingLater_ = StartRoutine(ComeLater(std::make_shared<ArrangementData>(*arrangementData_)));
    }
    initActor_ = {};
}

// Retries the entry of an idol who has something to tell, once her place is free.
Routine LumethCharacter::ComeLater(ArrangementDataPtr param) {
    constexpr float Pause = 20;
    co_await Seconds(Pause);
    co_await While(
        [&] { return WaitMonitor::IsNeedWait() || LumethManager::Instance()->IsActPointReserved(param->entryRoomId, param->targetActPoint); });
    co_await EntryRoom(param);
}

void LumethCharacter::AbortInitActor() {
    // Only a running load becomes Aborted; a model that is ready keeps its state for DestroyActor.
    if (!initActor_.IsRunning()) return;
    model_ = Model::Aborted;
    std::exchange(initActor_, {}).Stop();
}

Routine LumethCharacter::SetUpActor(bool uses_wait_monitor) {
    model_ = Model::Coming;
    if (uses_wait_monitor) WaitMonitor::Add(this);

    std::vector<std::string> acts;
    for (const std::string& act : {arrangementData_->targetActId, arrangementData_->reactionActId})
        if (!act.empty()) acts.push_back(act);
    co_await LoadModel(acts);
    if (character_) {
        // The items of both acts are loaded before she counts as ready. Each wait can outlast her
        // model, hence the check after the loop.
        for (const std::string& name : acts)
            if (const ActPtr act = FindAct(name))
                for (const std::string& item : act->GetCharItemAll())
                    if (!item.empty()) co_await CharItemManager::LoadCharItemAsync(item, false);
    }
    if (!character_) {  // her model was destroyed meanwhile
        model_ = Model::Aborted;
        co_return;
    }
    // A height of 1.6 around 1 spans 0.2 to 1.8 above her origin. DestroyActor removes the
    // capsule, so a model that is used again doesn't collect several.
    auto* body = character_->GetModel00Node()->Add<CapsuleCollider>();
    body->centre = {0, BodyMiddle, 0};
    body->radius = BodyRadius;
    body->height = BodyHeight;
    if (const auto blueprint = Resources::Get<SceneObject>("Lumeth/Home/Icon")) {
        icon_ = Clone(blueprint.Get(), character_->Host())->Get<Icon>();
        icon_->Init(*this);
    }
    co_await LoadVoices(acts);
    // Set only after items, balloons and voices are there, as InitActor and DestroyActor take
    // Ready for a complete model.
    model_ = Model::Ready;
    co_await NextFrame();
}

Routine LumethCharacter::LoadModel(std::vector<std::string> acts) {
    CharacterDescriptor descriptor;
    const auto isForV2 = [this](const std::string& name) {
        const ActPtr act = FindAct(name);
        return act && act->IsForV2();
    };
    // One act for V2 is enough to choose the _v2 model, which then plays the other act as well.
    descriptor.id = resourceId + (std::ranges::any_of(acts, isForV2) ? "_v2" : "");
    descriptor.costumeName = arrangementData_->costumeName;
    descriptor.costumeNumber = arrangementData_->costumeNumber;
    descriptor.mode = CharacterDescriptor::Mode::Lumeth;
    descriptor.dispLoadProgressBar = false;
    descriptor.lumeth->script = attachedRoom_->GetActScript();
    descriptor.lumeth->require_acts = acts;
    if (const ActPtr act = FindAct(arrangementData_->targetActId)) descriptor.lumeth->move_anim_set_name = act->GetMoveAnimationSetName();

    character_ = CharacterManager::Instance()->CreateCharacter(descriptor);
    // GiveUp ends in the catch block of InitActor, which clears her place and may plan a retry.
    if (!character_) throw GiveUp();
    // Read before the wait, because afterwards IsReady is true for a new character too.
    const bool hasSlept = character_->IsReady();
    // Also ends when the character is gone. That is no failure: the return below makes SetUpActor
    // set Aborted without an exception.
    co_await Until([this] { return !character_ || character_->IsReady(); });
    if (!character_) co_return;
    if (character_->GetCreationResult() != CharacterResult::ID::Success) {
        character_->ReleaseByForce();
        // Cleared before the throw, so DestroyActor doesn't release her a second time.
        character_ = nullptr;
        throw GiveUp();
    }
    actor_ = character_->GetActor<CharacterActorLumeth>();
    if (hasSlept) {  // she still has the acts of her previous visit
        actor_->DetachActs();
        actor_->AttachAct(acts);
        co_await Until([this] { return !character_ || !character_->IsReloadingAnimBundle(); });
        if (!character_) co_return;
    }
    // The receiver holds a Ref, so an event that comes after this component is destroyed is
    // dropped.
    actor_->SetTrackEventReceiver([self = Ref(this)](const TrackEvent& event) {
        if (self) self->TrackEventReceiver(event);
    });
    if (const LumethCamera* camera = attachedRoom_->GetLumethCamera()) actor_->SetMainCamera(camera->Host());
    character_->Host()->SetParent(attachedRoom_->GetRootTrans(), false);
}

void LumethCharacter::DestroyActor() {
    requestVisible_ = false;  // until the next model is in place
    // Takes back the Add of SetUpActor, also when the load was stopped halfway.
    WaitMonitor::Remove(this);
    StopVoice();
    loopSounds_ = {};
    // Has to run while actor_ is still set, since the items are detached through it.
    DetachCharItemAll();
    if (icon_) Destroy(icon_->Host());
    if (character_) {  // it may have been destroyed already
        if (const auto body = character_->GetModel00Node() ? character_->GetModel00Node()->Get<CapsuleCollider>() : nullptr) Destroy(body);
        character_->Release();
    }
    character_ = nullptr;
    actor_ = nullptr;
    RemoveVoices();
    // Aborted is kept, because EntryRoom reads it after InitActor returns.
    if (model_ == Model::Ready) model_ = Model::None;
}

// ---- questions ----

bool LumethCharacter::IsActiveInRoom() const {
    const StateID state = GetCurrentStateID();
    // Depends on the order of StateID: the states after Standby count, and LeaveRoom counts
    // wherever it stands.
    return GetRoomId() != 0 && (state == StateID::LeaveRoom || state > StateID::Standby);
}

bool LumethCharacter::IsNowAttracting() const { return isAttract_ && GetCurrentStateID() >= StateID::AttractIn; }
// GetCharacterActor guards actor_ here and in the methods below. Without an actor the questions
// answer false and the commands do nothing.
bool LumethCharacter::IsNowIdlePose() const { return GetCharacterActor() && actor_->IsNowIdlePose(); }
bool LumethCharacter::IsNowActLooped() const { return GetCharacterActor() && actor_->IsNowActLooped(); }
bool LumethCharacter::IsNowTouchReaction() const { return GetCharacterActor() && actor_->IsNowTouchReaction(); }
bool LumethCharacter::IsNowLoopMotion() const { return GetCharacterActor() && actor_->IsNowTouchReactionEnable(); }
int LumethCharacter::GetRoomId() const { return attachedRoom_ ? attachedRoom_->roomId : 0; }
SceneObject* LumethCharacter::GetPositionTrans() const { return character_ ? character_->GetPositionNode() : nullptr; }

ActPtr LumethCharacter::FindAct(std::string_view name) const {
    // An empty name, no room or no script gives null, which callers take as nothing to play.
    return attachedRoom_ && attachedRoom_->GetActScript() && !name.empty() ? attachedRoom_->GetActScript()->FindAct(name) : nullptr;
}

// ---- place and motion ----

void LumethCharacter::SetPosition(Vector3 position) {
    if (character_) character_->SetPosition(position);
}
void LumethCharacter::SetAngleY(float degrees) {
    if (character_) character_->SetAngle(degrees);
}
void LumethCharacter::SetPosition(LumethActPointData* ap) {
    // A null point still clears the current one, though she stays where she is.
    currentActPoint_ = ap;
    if (!ap) return;
    SetPosition(ap->Place().Position());
    SetAngleY(ap->Place().Euler().y);
}
void LumethCharacter::SetPosition(std::string_view actpoint_name) {
    if (attachedRoom_) SetPosition(attachedRoom_->GetActPoint(actpoint_name));
}
void LumethCharacter::StartMove(LumethPath* path) {
    if (GetCharacterActor() && path) actor_->StartMove(path);
}
void LumethCharacter::PlayIdlePose() {
    if (GetCharacterActor()) actor_->PlayIdlePose();
}
void LumethCharacter::ForceIdlePose() {
    if (GetCharacterActor()) actor_->ForceIdlePose();
}
void LumethCharacter::PlayActSequence(std::string_view act_name, const std::shared_ptr<const ActSequence>& sequence) {
    if (GetCharacterActor() && sequence) actor_->PlayAct(act_name, sequence);
}

void LumethCharacter::PlayComeIn(SceneObject* trans, std::string_view act_name, int loop_variation) {
    const RoomSettings::Common* settings = RoomManager::GetRoomSettingCommonParam();
    if (!GetCharacterActor() || !settings) return;
    const auto& offsets = settings->attractOffset;
    // The act's name picks the offset, and a name not listed here uses cute. The offset is in the
    // space of trans, so it turns with it.
    const Vector3 offset = act_name == "VEVidir_002" || act_name == "VEVidir_002_other" ? offsets.cool
                           : act_name == "VEVidir_003"                                  ? offsets.passion
                           : act_name == "ALL_info_001"                                 ? offsets.velisa
                                                                                        : offsets.cute;
    SetPosition(trans->place.PointToWorld(offset));
    SetAngleY(trans->place.Euler().y);
    actor_->PlayAct(act_name, loop_variation);
}

void LumethCharacter::PlayRoomInTrack(std::string_view act_id) {
    const ActPtr act = FindAct(act_id);
    if (GetCharacterActor() && act && act->GetRoomInTrack()) actor_->PlayRoomInTrack(*act->GetRoomInTrack());
}

void LumethCharacter::PlayTouchReaction() {
    if (!GetCharacterActor()) return;
    // Asks for the act she plays now, which needn't be the targetActId she entered with.
    if (const ActPtr act = FindAct(actor_->GetCurrentAct()))
        if (const auto reactions = act->GetPlayableTouchReactions(*character_); !reactions.empty())
            if (const TouchReactionPtr& reaction = reactions[Random::Int(0, int(reactions.size()))]) actor_->PlayTouchReaction(reaction->name);
    if (icon_) icon_->SetActiveDuration(Icon::Type::GayaTouch, true, TouchIconTime);
}

// ---- frames ----

void LumethCharacter::OnStep() {
    if (!isInitialized_) return;
    // Done before the checks below, so a change of visibility takes effect even while the manager
    // holds her still.
    ApplyVisibility();
    const auto manager = LumethManager::Instance();
    if (!manager || manager->IsInDeactive() || manager->IsMoveRoomNow() || manager->IsExitingNow() || manager->IsCreatingActSetCharacters()) return;
    // While an idol is in contact, only her own state machine goes on. The others wait without
    // balloons, and nobody's stay gets longer.
    if (const int contacting = manager->GetContactingIdolId()) {
        if (acceptableTouch_) SetAcceptableTouch(false);
        if (contacting == mstIdolId) stateMachine_.Update();
        return;
    }
    stateMachine_.Update();
    if (!IsActiveInRoom()) return;
    enterRoomTime_ += FrameTime::Delta();
    // If the manager lets nobody leave at the moment, the test simply comes again in the next
    // frame. A request already made isn't repeated.
    if (!arrangementData_->isFix && enterRoomTime_ > leaveRoomTime_ && !GetEvent(EventID::RequestGetOut) && manager->EnableLeaveRoom())
        SetEvent(EventID::RequestGetOut);
    StepTouches();
}

void LumethCharacter::ApplyVisibility() {
    const bool isVisible = requestVisible_ && !isAside_;
    // Compared with what the character really shows, so the items are switched only on a change.
    if (!IsActorInitialized() || !character_ || character_->IsVisible() == isVisible) return;
    character_->SetVisible(isVisible);
    for (const Ref<SceneObject>& item : attachedCharItems_)
        if (item) item->SetActive(isVisible);
}

// Decides whether she can be touched now. Only then is her balloon shown.
void LumethCharacter::StepTouches() {
    const LumethManager& manager = *LumethManager::Instance();
    const StateID state = GetCurrentStateID();
    const bool isTouchOnly = GetIconType() == Icon::Type::Touch;
    // An idol with only a touch balloon must also be in her loop motion, with nobody talking in
    // the room. The other conditions hold for all idols.
    const bool refuses = (isTouchOnly && (!IsNowLoopMotion() || manager.SameoneIsTalking(GetRoomId()))) || manager.SameoneIsAttracting(GetRoomId()) ||
                         GetEvent(EventID::RequestContact) || GetEvent(EventID::RequestGetOut) || (state != StateID::Act && state != StateID::SitAct);
    // Equal values mean the current setting is wrong: both true calls for switching touches off,
    // both false for switching them on.
    if (refuses == acceptableTouch_) SetAcceptableTouch(!refuses);
}

// ---- touches and balloons ----

void LumethCharacter::SetAcceptableTouch(bool value) {
    // Only switching on can be turned down here; switching off goes through in any case.
    if (value && arrangementData_->contactCategoryType == Category::None && !isEnableTouchReaction_) return;
    acceptableTouch_ = value;
    SetBalloon(value);
}

Icon::Type LumethCharacter::GetIconType() const {
    switch (arrangementData_->contactCategoryType) {
        case Category::None: return Icon::Type::Touch;
        case Category::Constant: return Icon::Type::Contact;
        case Category::MainStory: return Icon::Type::MainStory;
        case Category::EventStory:
        case Category::CostumeBlog:
        case Category::Blog: return Icon::Type::LumethAdv;
        // Icon ignores None, so such an idol gets no balloon.
        default: return Icon::Type::None;
    }
}

void LumethCharacter::SetBalloon(bool active) {
    if (icon_) icon_->SetActive(GetIconType(), active);
}
void LumethCharacter::SetBalloonDuration(bool active, float duration) {
    if (icon_) icon_->SetActiveDuration(GetIconType(), active, duration);
}
void LumethCharacter::SetTouchReactionIcon(bool active) {
    if (icon_) icon_->SetActive(Icon::Type::GayaTouch, active);
}

bool LumethCharacter::OnHitRaycast() {
    if (!acceptableTouch_) return false;
    const auto manager = LumethManager::Instance();
    // The first touch shows a question, the second one starts the story.
    const auto story = [&](Icon::Type confirmation, AdvKind kind) {
        // The visible question is the only memory of the first touch. Once Icon has hidden it
        // again, the next touch counts as a first one.
        if (icon_ && icon_->ActiveSelf(confirmation)) {
            // Filled before StartAdv, because StartAdvRoutine takes the story id from contactInfo.
            GameData::Instance()->contactInfo = *arrangementData_;
            manager->StartAdv(kind, true);
        } else if (icon_) {
            // Both balloons get the same time, so after 3 seconds the question goes and her usual
            // balloon returns together.
            icon_->SetActiveDuration(confirmation, true, ConfirmTime);
            SetBalloonDuration(false, ConfirmTime);
        }
        return true;
    };
    switch (arrangementData_->contactCategoryType) {
        case Category::None:
            StopVoice();
            manager->StopAllCharacterVoice();
            LumethTextWindow::Cancel();  // a line with a higher priority would hide her answer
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
    // An item's object may have been destroyed elsewhere, which leaves an empty Ref in the list.
    // The match relies on the object's name being the item's id.
    const auto found = std::ranges::find_if(attachedCharItems_, [&](const Ref<SceneObject>& item) { return item && item->Name() == id; });
    return found == attachedCharItems_.end() ? nullptr : found->Get();
}

void LumethCharacter::AttachCharItem(const std::shared_ptr<CharItem>& item) {
    if (!item || !GetCharacterActor()) return;
    SceneObject* object = FindAttachedItem(item->ItemId());
    // There is one object for each id, so attaching an item she already holds adds no second one.
    if (!object) {
        object = item->AttachToActor(*actor_);
        if (!object) return;
        attachedCharItems_.push_back(object);
    }
    // An item given to a hidden idol is hidden too; ApplyVisibility shows it along with her.
    if (!character_->IsVisible()) object->SetActive(false);
}

void LumethCharacter::DetachCharItem(const std::shared_ptr<CharItem>& item) {
    if (SceneObject* object = item ? FindAttachedItem(item->ItemId()) : nullptr) {
        // Taken off the list before it is destroyed, while the Ref still compares equal to it.
        std::erase(attachedCharItems_, Ref<SceneObject>(object));
        if (GetCharacterActor()) actor_->DetachItem(object);
        Destroy(object);
    }
}

void LumethCharacter::DetachCharItemAll() {
    // The exchange empties the list first, so the member holds none of these items while they are
    // being destroyed.
    for (const Ref<SceneObject>& item : std::exchange(attachedCharItems_, {}))
        if (item) {
            if (GetCharacterActor()) actor_->DetachItem(item);
            Destroy(item.Get());
        }
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethCharacter)
