// One idol of the home, or the navigator, whether she is in a room or not. Her model exists while she is in the room that is
// shown. Her states (LumethCharacterStates.h) lead her in, let her act and answer touches, and lead her out.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/Playback.h"
#include "engine/core/SceneObject.h"
#include "home/scene/Icon.h"
#include "home/scene/StateMachine.h"
#include "rooms/LumethUtil.h"
#include "session/LumethIdolArrangement.h"

namespace Ovra {

class CharItem;
class Character;
class CharacterActorLumeth;
namespace CharaLumethActScript {
struct Act;
struct ActSequence;
struct TrackEvent;
}  // namespace CharaLumethActScript
namespace Lumeth {
class LumethActPointData;
class LumethPath;
}  // namespace Lumeth

namespace Lumeth::Home {

class LumethRoom;

// An act repeats its loop every few seconds. Its sounds are played in the first round, and later only in some rounds, which are chosen at random.
class LoopSounds {
public:
    bool IsPlayed(float time);  // time: of the next sound, in seconds from the loop's start

private:
    float lastTime_ = -1;
    bool isLoopPlayed_ = true;
};

class LumethCharacter : public SceneBehaviour {
    COMPONENT(LumethCharacter, SceneBehaviour)
public:
    // clang-format off
    enum class StateID {
        None,
        Pool,       // in no room
        EntryRoom,  // appears in her room; while that isn't shown, she stays in this state
        LeaveRoom,
        Standby,    // waits at the start of her path while another idol walks, reacts to a touch, calls or talks
        Move,
        BasicStand, Act, BasicSit, SitAct,
        Contact,
        CostumeChange,
        AttractIn, Attract, AttractOut, AttractLeave,  // she calls the player
        NaviIn, Navi, NaviOut, NaviLeave,              // the navigator has news
    };
    // clang-format on
    enum class EventID {
        InitToBasicStand,
        InitToBasicSit,
        InitToStandby,
        RequestAttract,
        RequestNavi,
        TouchReaction,
        RequestMove,
        MoveEnd,
        RequestAct,
        RequestGetOut,
        AttractEnd,
        NaviEnd,
        EnterRoom,
        RequestContact,
        LeaveRoomFinished,
        NowVoicePlaying,
        None,
    };

    LumethCharacter();
    ~LumethCharacter() override;

    std::string resourceId;  // her code (LumethUtil::GetResourceId)
    bool flgIdol = false;    // false for the navigator
    int mstIdolId = 0;

    // ---- life ----

    void Init(int idol_id);
    bool IsInitialized() const { return isInitialized_; }
    bool ComesLater() const { return comingLater_.IsRunning(); }  // her entry has failed and will be retried
    Routine EntryRoom(ArrangementDataPtr param);
    Routine LeaveRoomSub(bool needsSync);  // removes her at once; without needsSync, the routine ends a frame later
    Routine InitActor(bool uses_wait_monitor = true);
    void AbortInitActor();
    void DestroyActor();

    // ---- states and what happens between them ----

    void RequestChangeState(StateID next_state) { stateMachine_.RequestChangeState(next_state); }
    StateID GetCurrentStateID() const { return stateMachine_.GetCurrentState(); }
    float GetCurrentStateProgressTime() const { return stateMachine_.GetCurrentStateProgressTime(); }
    void SetEvent(EventID id) { events_[size_t(id)] = true; }
    bool GetEvent(EventID id) const { return events_[size_t(id)]; }
    void ClearEvent(EventID id) { events_[size_t(id)] = false; }
    bool TakeEvent(EventID id) { return std::exchange(events_[size_t(id)], false); }
    void ClearAllEvents() { events_ = {}; }

    bool IsActiveInRoom() const;
    bool IsNowAttracting() const;
    bool IsNowContacting() const { return GetCurrentStateID() == StateID::Contact; }
    bool IsNowIdlePose() const;
    bool IsNowActLooped() const;
    bool IsNowTouchReaction() const;
    bool IsNowLoopMotion() const;  // her act allows touches now
    bool IsActorInitialized() const { return model_ == Model::Ready; }
    bool IsAttract() const { return isAttract_; }

    LumethRoom* GetRoom() const { return attachedRoom_; }
    int GetRoomId() const;  // 0: none
    Character* GetCharacter() const { return character_; }
    CharacterActorLumeth* GetCharacterActor() const { return character_ ? actor_ : nullptr; }
    SceneObject* GetPositionTrans() const;  // what a camera follows
    ArrangementData& Arrangement() { return *arrangementData_; }

    // ---- place and motion; without a model nothing happens ----

    void SetPosition(Vector3 position);
    void SetAngleY(float degrees);
    void SetPosition(LumethActPointData* ap);
    void SetPosition(std::string_view actpoint_name);
    void SetVisible(bool value) { requestVisible_ = value; }
    void SetAside(bool value) { isAside_ = value; }  // hidden while another idol talks with the player
    void StartMove(LumethPath* path);
    void PlayIdlePose();
    void ForceIdlePose();
    void PlayActSequence(std::string_view act_name, const std::shared_ptr<const CharaLumethActScript::ActSequence>& sequence);
    void PlayComeIn(SceneObject* trans, std::string_view act_name, int loop_variation);
    void PlayRoomInTrack(std::string_view act_id);
    void PlayTouchReaction();

    // ---- touches and balloons ----

    bool OnHitRaycast();  // returns whether she reacts to the touch
    void SetAcceptableTouch(bool value);
    Icon::Type GetIconType() const;
    void SetBalloon(bool active);
    void SetBalloonDuration(bool active, float duration);
    void SetTouchReactionIcon(bool active);

    // ---- things in her hands ----

    void AttachCharItem(const std::shared_ptr<CharItem>& item);
    void DetachCharItem(const std::shared_ptr<CharItem>& item);
    void DetachCharItemAll();

    // ---- voice and sound ----

    void TrackEventReceiver(const CharaLumethActScript::TrackEvent& tev);
    LumethUtil::SoundId GetLumethSoundId_Sub(const std::string& sheet_name_org, const std::string& voice_name_org) const;
    float PlayVoice_Sub(const LumethUtil::SoundId& sound, bool auto_mumble);  // returns its length in seconds
    void StopVoice();
    void StopSE();
    void SoundPlayDoorSE();

    void OnStep() override;
    void OnDestroyed() override;

private:
    friend struct LumethCharacterState;

    void ChooseCostumes();
    Routine SetUpActor(bool uses_wait_monitor);
    Routine LoadModel(std::vector<std::string> acts);
    Routine ComeLater(ArrangementDataPtr param);
    void ApplyVisibility();
    void StepTouches();
    std::shared_ptr<const CharaLumethActScript::Act> FindAct(std::string_view name) const;
    SceneObject* FindAttachedItem(const std::string& id) const;

    Routine LoadVoices(std::vector<std::string> acts);
    Routine LoadSystemVoice(std::string cuesheet);
    Routine LoadStoryVoice(std::string cuesheet);
    void RemoveVoices();
    std::vector<LumethUtil::SoundId> LinesOf(const std::string& sheet, const std::string& voice) const;
    bool MustWaitToSpeak() const;
    Routine Speak(std::string sheet, std::string voice, bool mumbles);
    Routine Mumble(float seconds);
    void SetLip(bool mumbles);

    bool isInitialized_ = false;
    enum class Model { None, Coming, Ready, Aborted } model_ = Model::None;
    bool requestVisible_ = false, isAside_ = false;
    bool acceptableTouch_ = false, isEnableTouchReaction_ = false;
    std::array<bool, size_t(EventID::None) + 1> events_{};
    Ref<LumethRoom> attachedRoom_;
    StateMachine<StateID> stateMachine_;
    Ref<LumethActPointData> currentActPoint_;
    float enterRoomTime_ = 0, leaveRoomTime_ = 0;  // enterRoomTime_: seconds since she entered; leaveRoomTime_: how long she stays at least
    std::vector<Ref<SceneObject>> attachedCharItems_;
    std::vector<std::string> addedCuesheet_;
    Ref<Icon> icon_;
    Ref<Character> character_;
    CharacterActorLumeth* actor_ = nullptr;  // belongs to character_, valid while that exists
    ArrangementDataPtr arrangementData_;
    bool isAttract_ = false;
    std::string targetPathName_;
    std::shared_ptr<const CharaLumethActScript::ActSequence> actLoopSequence_, actLoopSequenceForReaction_;
    RoutineHandle initActor_, comingLater_, costumeChange_, voice_, mumble_;
    Playback voicePlayBack_, sePlayBack_;
    LoopSounds loopSounds_;
};

}  // namespace Lumeth::Home
}  // namespace Ovra
