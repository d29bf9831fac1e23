/*
 * Runs a visit as a chain of small states. From EntryRoom an idol is either put at a fixed point
 * or sent to Standby, from where she walks in or calls the player; LeaveRoom finally returns her
 * to Pool. The states pass information on through event flags and data kept in the character: Take
 * clears a flag, while Has leaves it for a later state. The state objects are created once and
 * serve every visit, so Start must reset their own fields.
 */
#include "home/scene/LumethCharacterStates.h"

#include "chara/acts/LumethPath.h"
#include "engine/core/AtEnd.h"
#include "engine/core/FrameTime.h"
#include "home/scene/LumethCamera.h"
#include "home/scene/LumethManager.h"
#include "home/scene/LumethNavi.h"
#include "home/scene/LumethRoom.h"
#include "rooms/RoomManager.h"
#include "rooms/WaitMonitor.h"

namespace Ovra::Lumeth::Home {

using PointType = LumethActPointData::PointType;
using StateID = LumethCharacter::StateID;

bool LumethCharacterState::SomebodyElseIsWalking() const { return LumethManager::Instance()->SameoneIsWalking(chr.GetRoomId(), chr.mstIdolId); }
bool LumethCharacterState::IsRoomShown() const { return Room() && LumethManager::Instance()->GetCurrentRoom() == Room(); }

LumethActPointData* LumethCharacterState::AttractPoint() const {
    const auto points = Room()->GetActPointsWithType(PointType::Attract);
    return points.empty() ? nullptr : points[0];
}

// EnterRoom stays set until LeaveRoom takes it. So the door is heard on her first walk but not on
// the walk back, and LeaveRoom sounds it only for someone who was announced.
void LumethCharacterState::AnnounceEntry() {
    if (Has(EventID::EnterRoom)) return;
    Set(EventID::EnterRoom);
    chr.SoundPlayDoorSE();
}

void LumethCharacterState::JoinPool() { chr.attachedRoom_ = LumethManager::Instance()->GetLumethRoom(0); }

// A RequestGetOut left from an earlier stay would end her first act as soon as it loops.
void LumethCharacterState::BeginStay() {
    chr.ClearEvent(EventID::RequestGetOut);
    chr.currentActPoint_ = nullptr;
    chr.enterRoomTime_ = 0;
    if (!Data().isFix) chr.leaveRoomTime_ = LumethManager::Instance()->GetLeaveRoomTime();
}

namespace {

constexpr float SettlingTime = 0.5f;  // for this many seconds after an idol has begun to act, WaitMonitor still counts her as loading
constexpr float HiddenTime = 0.12f;   // seconds that a calling idol is hidden, since she is misplaced until her entry motion begins
constexpr float SilentSeconds = 7;    // the longest wait for her first line
constexpr double CostumeTime = 5;     // the least time that a whole change of costume takes, in real seconds
constexpr float CurtainTime = 1.5f;   // seconds until the curtain is closed
// The fallback for a room without settings.
constexpr Vector3 NaviOffset{0, 0, -1.1f};

using State = LumethCharacterState;

struct None : State {
    using State::State;
};

struct Pool : State {
    using State::State;
    void Start() override { JoinPool(); }
};

struct EntryRoom : State {
    using State::State;
    void Start() override {
        isEntry_ = false;
        BeginStay();
        Enter();
    }
    void Update() override {
        // Waits for the model, since SetPosition does nothing without one. The player may have
        // changed rooms meanwhile, hence the new check of the room below.
        if (!isEntry_ || !chr.IsActorInitialized()) return;
        if (!IsRoomShown()) return Go(StateID::Pool);
        const bool stands = Take(EventID::InitToBasicStand), sits = Take(EventID::InitToBasicSit);
        if (stands || sits) {
            chr.SetPosition(Data().targetActPoint);
            chr.SetVisible(true);
            return Go(stands ? StateID::BasicStand : StateID::BasicSit);
        }
        // Fixed idols have returned above and are still counted as loading; Acting removes them,
        // after a delay that lets them settle.
        WaitMonitor::Remove(&chr);
        if (!Take(EventID::InitToStandby)) return;
        const LumethPath* path = Room()->GetLumethPath(PathName());
        if (!path) return Go(StateID::LeaveRoom);
        chr.SetPosition(path->GetStartActPoint());
        chr.SetVisible(!chr.IsAttract() && !Data().isNavi);  // those who call appear before the camera
        Go(StateID::Standby);
    }

private:
    void Enter() {
        // isEntry_ stays false here, so Update does nothing, and loading must not wait for her.
        if (!IsRoomShown()) return WaitMonitor::Remove(&chr);
        chr.PlayRoomInTrack(Data().targetActId);
        if (Data().isFix) {
            const LumethActPointData* point = Room()->GetActPoint(Data().targetActPoint);
            if (!point) return;
            Set(point->GetPointType() == PointType::Sit ? EventID::InitToBasicSit : EventID::InitToBasicStand);
        } else {
            Set(EventID::InitToStandby);
            WaitMonitor::Remove(&chr);
        }
        isEntry_ = true;
    }
    bool isEntry_ = false;
};

struct LeaveRoom : State {
    using State::State;
    void Start() override {
        hasBegun_ = false;
        if (Take(EventID::EnterRoom)) chr.SoundPlayDoorSE();
    }
    void Update() override {
        // The first Update starts the removal and the later ones wait for LeaveRoomFinished;
        // exchange returns the old value, so the routine is started once per visit.
        if (!std::exchange(hasBegun_, true)) chr.StartRoutine(chr.LeaveRoomSub(false));
        else if (Take(EventID::LeaveRoomFinished)) Go(StateID::Pool);
    }

private:
    bool hasBegun_ = false;
};

struct Standby : State {
    using State::State;
    void Update() override {
        // Holds back callers and walkers alike until the room's paths are free. Calling goes
        // before news, and news before an ordinary walk; without any of them she keeps waiting.
        if (SomebodyElseIsWalking()) return;
        if (chr.IsAttract()) {
            Set(EventID::RequestAttract);
            Go(StateID::AttractIn);
        } else if (Data().isNavi) {
            Set(EventID::RequestNavi);
            Go(StateID::NaviIn);
        } else if (!PathName().empty()) {
            Set(EventID::RequestMove);
            Go(StateID::Move);
        }
    }
};

struct Move : State {
    using State::State;
    void Start() override {
        Take(EventID::RequestMove);
        const LumethActPointData* from = CurrentPoint();
        const bool comesIn = from && from->GetPointType() == PointType::RoomEntry;
        // Her present point gives the direction: from a RoomEntry she takes the path named
        // PathName, from any other point, or none, the one with "_reverse" added.
        targetPath_ = Room()->GetLumethPath(PathName() + (comesIn ? "" : "_reverse"));
        chr.StartMove(targetPath_);
        if (from && from->GetPointType() == PointType::CostumeChange) Room()->CurtainOpen();
        AnnounceEntry();
    }
    void Update() override {
        // The idle pose is the sign that the walk is over.
        if (chr.IsNowIdlePose()) Set(EventID::MoveEnd);
        if (Take(EventID::TouchReaction)) chr.SetTouchReactionIcon(false);
        if (!Take(EventID::MoveEnd)) return;
        LumethActPointData* end = targetPath_ ? targetPath_->GetEndActPoint() : nullptr;
        // A missing path or end point counts as the door, so she leaves. This also means that end
        // isn't null after the next check.
        const PointType type = end ? end->GetPointType() : PointType::RoomEntry;
        if (type == PointType::RoomEntry || type == PointType::GoThrough) return Go(StateID::LeaveRoom);
        if (end->IsSitEntry()) {
            SetCurrentPoint(end->GetSitDownActPoint());
            return Go(StateID::BasicSit);
        }
        SetCurrentPoint(end);
        Go(type == PointType::CostumeChange ? StateID::CostumeChange : StateID::BasicStand);
    }

private:
    Ref<LumethPath> targetPath_;
};

// The state between two acts: she stands or sits.
template <StateID ActIn>
struct Basic : State {
    using State::State;
    // Without RequestGetOut this state lasts only until its first Update, which starts the act.
    // The request is read with Has because Acting needs it to stop, and this state needs it again
    // to send her walking; BeginStay clears it for the next stay.
    void Update() override {
        if (!Has(EventID::RequestGetOut)) Go(ActIn);
        else if (!PathName().empty() && !SomebodyElseIsWalking()) {
            Set(EventID::RequestMove);
            Go(StateID::Move);
        }
    }
};

template <StateID ActOut>
struct Acting : State {
    using State::State;
    void Start() override {
        WaitMonitor::Remove(&chr, SettlingTime);
        if (Data().targetActId.empty()) Go(ActOut);
        else chr.PlayActSequence(Data().targetActId, Sequence());
    }
    void Update() override {
        if (Take(EventID::TouchReaction)) return chr.PlayTouchReaction();
        // She breaks off only in the loop of her act and never during a touch reaction. While
        // another idol walks she goes on acting, instead of standing idle in the basic state until
        // the way is free.
        if (chr.IsNowActLooped() && !chr.IsNowTouchReaction() && Has(EventID::RequestGetOut) && !SomebodyElseIsWalking()) Go(ActOut);
    }
};

struct CostumeChange : State {
    using State::State;
    void Start() override { SetCostumeChange(chr.StartRoutine(Change(&chr, this))); }

private:
    // Runs in place of an Update and requests the next state itself. If the new model comes, the
    // curtain stays closed at the end, and Move opens it when she walks away from this point.
    static Routine Change(Ref<LumethCharacter> chr, CostumeChange* state) {
        const double start = FrameTime::RealTime();
        const Ref<LumethRoom> room = state->Room();
        const AtEnd done([&] {  // if her new model doesn't come, nobody else opens the curtain
            if (room && chr && !chr->IsActorInitialized()) room->CurtainOpen();
        });
        room->CurtainClose();
        co_await Seconds(CurtainTime);  // the curtain must be closed before she changes
        chr->DestroyActor();
        co_await NextFrame();
        ArrangementData& data = chr->Arrangement();
        // Without a second costume her data stay as they are, but the model is still rebuilt.
        if (!data.costumeName2.empty()) {
            data.costumeName = data.costumeName2;
            data.costumeNumber = data.costumeNumber2;
        }
        co_await chr->InitActor(false);
        if (!chr->IsActorInitialized()) co_return;
        chr->SetPosition(state->CurrentPoint());
        chr->SetVisible(true);
        // Counted from the start of the routine: if curtain and loading took 3.5 seconds, she
        // waits 1.5 more; if they took 6, she doesn't wait.
        co_await Until([start] { return FrameTime::RealTime() >= start + CostumeTime; });
        // Makes BasicStand send her out on the reverse path instead of starting an act.
        chr->SetEvent(EventID::RequestGetOut);
        chr->RequestChangeState(StateID::BasicStand);
    }
};

// ---- idols who call the player, and the navigator with her news: the same steps ----

template <StateID Next>
struct In : State {
    using State::State;
    static constexpr bool IsNavi = Next == StateID::Navi;
    // Does all its work at once and moves on. A room without an Attract point gets no entry motion
    // and no tracking, but the sequence still continues with Next.
    void Start() override {
        Take(IsNavi ? EventID::RequestNavi : EventID::RequestAttract);
        WaitMonitor::Remove(&chr);
        LumethManager::Instance()->StopAllCharacterVoice();  // so that only she is heard
        LumethActPointData* point = AttractPoint();
        if (point) chr.PlayComeIn(point->Host(), Data().targetActId, 0);
        AnnounceEntry();
        if (LumethCamera* camera = Room()->GetLumethCamera(); camera && point) {
            camera->SetTracking(point->Host(), 0);  // where she will stand: she still walks outside the picture
            const RoomSettings::Param* settings = RoomManager::GetRoomSettingParam(chr.GetRoomId());
            if (IsNavi) camera->SetTrackingOffset(settings ? settings->naviCameraOffset : NaviOffset);
        }
        Go(Next);
    }
};

// Waits for her line to begin, then for it to end, then for her act to reach its loop, with at
// most one step per Update. A line from second 1 to second 5 gives Waits, Speaks from 1, Ends from
// 5. If nothing is heard for 7 seconds, Waits goes straight to Ends, and a line that starts later
// is no longer waited for.
template <StateID Next>
struct Calling : State {
    using State::State;
    static constexpr bool IsNavi = Next == StateID::NaviOut;
    void Start() override {
        phase_ = Phase::Waits;
        LumethNavi* navi = IsNavi ? LumethManager::Instance()->Navi() : nullptr;
        if (!navi) return;
        navi->OpenPopup();
        navi->SaveNoticeHistory();
    }
    void Update() override {
        // EntryRoom has left her hidden; this is where she is shown.
        if (stateTime > HiddenTime) chr.SetVisible(true);
        const bool speaks = Has(EventID::NowVoicePlaying);
        if (phase_ == Phase::Waits) phase_ = stateTime > SilentSeconds ? Phase::Ends : speaks ? Phase::Speaks : Phase::Waits;
        else if (phase_ == Phase::Speaks && !speaks) phase_ = Phase::Ends;
        else if (phase_ == Phase::Ends && chr.IsNowActLooped()) Go(Next);
    }

private:
    enum class Phase { Waits, Speaks, Ends } phase_ = Phase::Waits;
};

// Lets her finish in the idle pose before Leave starts the walk, and releases the camera from her.
template <StateID Next>
struct Out : State {
    using State::State;
    void Start() override {
        chr.PlayIdlePose();
        if (LumethNavi* navi = Next == StateID::NaviLeave ? LumethManager::Instance()->Navi() : nullptr) navi->ClosePopup();
        if (LumethCamera* camera = Room()->GetLumethCamera()) {
            camera->SetTracking(nullptr, 0);
            camera->centering = true;  // turns back to the middle while she leaves
        }
    }
    void Update() override {
        if (chr.IsNowIdlePose()) Go(Next);
    }
};

template <bool IsNavi>
struct Leave : State {
    using State::State;
    void Start() override { chr.StartMove(Room()->GetAttractPath(true)); }
    void Update() override {
        if (!chr.IsNowIdlePose()) return;
        Go(StateID::LeaveRoom);
        if (LumethNavi* navi = IsNavi ? LumethManager::Instance()->Navi() : nullptr) {
            navi->ClosePopup();
            navi->NoticeCompleted();
        }
    }
    // Ends the centering that Out began. Done here rather than in Update, so that it doesn't
    // depend on her finishing the walk; she may have no room by then.
    void End() override {
        if (LumethCamera* camera = Room() ? Room()->GetLumethCamera() : nullptr) camera->centering = false;
    }
};

}  // namespace

// The template arguments are the wiring: Basic and Acting name each other, so she alternates
// between them, and the calling states form a chain from In to Leave. In, Calling and Out also
// tell from Next whether she is the navigator, so changing that argument changes what they do, not
// only where they lead.
void AddLumethCharacterStates(LumethCharacter& character, StateMachine<StateID>& machine) {
    machine.Add(StateID::None, std::make_unique<None>(character));
    machine.Add(StateID::Pool, std::make_unique<Pool>(character));
    machine.Add(StateID::EntryRoom, std::make_unique<EntryRoom>(character));
    machine.Add(StateID::LeaveRoom, std::make_unique<LeaveRoom>(character));
    machine.Add(StateID::Standby, std::make_unique<Standby>(character));
    machine.Add(StateID::Move, std::make_unique<Move>(character));
    machine.Add(StateID::BasicStand, std::make_unique<Basic<StateID::Act>>(character));
    machine.Add(StateID::Act, std::make_unique<Acting<StateID::BasicStand>>(character));
    machine.Add(StateID::BasicSit, std::make_unique<Basic<StateID::SitAct>>(character));
    machine.Add(StateID::SitAct, std::make_unique<Acting<StateID::BasicSit>>(character));
    machine.Add(StateID::Contact, MakeContactState(character));
    machine.Add(StateID::CostumeChange, std::make_unique<CostumeChange>(character));
    machine.Add(StateID::AttractIn, std::make_unique<In<StateID::Attract>>(character));
    machine.Add(StateID::Attract, std::make_unique<Calling<StateID::AttractOut>>(character));
    machine.Add(StateID::AttractOut, std::make_unique<Out<StateID::AttractLeave>>(character));
    machine.Add(StateID::AttractLeave, std::make_unique<Leave<false>>(character));
    machine.Add(StateID::NaviIn, std::make_unique<In<StateID::Navi>>(character));
    machine.Add(StateID::Navi, std::make_unique<Calling<StateID::NaviOut>>(character));
    machine.Add(StateID::NaviOut, std::make_unique<Out<StateID::NaviLeave>>(character));
    machine.Add(StateID::NaviLeave, std::make_unique<Leave<true>>(character));
}

}  // namespace Ovra::Lumeth::Home
