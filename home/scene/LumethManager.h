// The 3D home: its rooms, the idols in them, and what the player does there.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "home/scene/LumethADVSetting.h"
#include "session/LumethIdolArrangement.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::Home {

class LumethCharacter;
class LumethNavi;
class LumethRoom;
class LumethUI;

class LumethManager : public Vyxo::SceneBehaviourSingleton<LumethManager> {
    COMPONENT(LumethManager, SceneBehaviour)
public:
    enum class Mode {
        HUD,      // the home's screen lies over the room
        Lumeth,   // the room alone: idols answer touches
        Contact,  // a talk with one of them
        None,
    };

    struct ChrCreateParam {
        int idolId = 0;  // 0: a random one
        int roomId = 0;
        bool isFix = false, isNavi = false;
        std::string actPoint, actId, costume;  // empty: by lot
        int costumeNumber = 0;
        TextPriority textPriority = TextPriority::Normal;
    };

    bool enableAutoEntry = true;          // idols enter by themselves
    bool enableInitialLot = true;         // an empty room starts with a random idol
    bool useCharacterScheduler = false;   // idols come in turn (LumethCharacterScheduler), and their models are kept
    bool enableLeaveRoomControl = true;   // after a while idols neither come nor leave
    int disableRaycastCounter = 0;        // frames in which touches don't reach the room

    // ---- life ----

    Routine Init(int room_id);
    Routine Resume(int room_id);  // another screen was open
    Routine Exit(bool force);     // force: without waiting for running actions
    bool IsInitialized() const { return life_ == Life::Runs; }
    bool IsExitingNow() const { return life_ == Life::Ends; }
    bool IsInDeactive() const { return isInDeactive_; }  // another screen is open
    void SetShown(bool value);  // while hidden nothing is built; a room that was being built starts again

    // ---- modes ----

    void ChangeModeRequest(Mode new_mode);  // ignored while the room changes
    Mode GetCurrentMode() const { return currentMode_; }
    bool IsPopupOpen() const;
    int GetContactingIdolId() const { return contactingIdolId_; }

    // ---- rooms ----

    void MoveRoomRequest(int next_room_id);
    bool IsMoveRoomNow() const { return isMoveRoomNow_; }
    LumethRoom* GetCurrentRoom() const { return currentRoom_; }
    int GetCurrentRoomId() const;
    LumethRoom* GetLumethRoom(int room_id) const;
    float GetRoomElapsedTime() const { return roomElapsedTime_; }

    // ---- idols ----

    const std::vector<Ref<LumethCharacter>>& GetCharacters() const { return characters_; }
    LumethCharacter* GetCharacter(int idol_id) const;
    std::vector<LumethCharacter*> GetFreeCharacterList() const;
    std::vector<LumethCharacter*> GetInactiveCharacters() const;
    std::vector<LumethCharacter*> GetAttachedCharacters(int room_id) const;
    int GetAttachedIdolCount(int room_id) const;
    bool SameoneIsWalking(int room_id, int ignore_id) const;
    bool SameoneIsTalking(int room_id) const;
    bool SameoneIsAttracting(int room_id) const;
    // The first idol there who has something to tell, or null.
    const ArrangementData* FindEvent(int room_id) const;
    bool IsStoryWaiting(int room_id) const;  // an idol there has a chapter of a story to tell
    void StopAllCharacterVoice();
    void StopAllCharacterSE();
    void RequestLeaveRoomAllCharacters();
    Routine CreateCharacter(ChrCreateParam param);
    Routine CreateSetCharacters(std::vector<ChrCreateParam> list);
    bool IsCreatingActSetCharacters() const { return isCreatingActSetCharacters_; }
    void OnResumeSub();  // sounds that belong to the room start again
    void SetOthersAside();  // hides all but the idol who talks, until she has finished

    LumethIdolArrangement* IdolArrangement() const { return idolArrangement_.get(); }  // none before the first room
    LumethNavi* Navi() const { return lumethNavi_; }
    bool IsActPointReserved(int room_id, std::string_view actpoint) const;
    int NumberOfReservedSameActPointGroup(int room_id, std::string_view actpoint) const;
    int NumberOfReservedActPointGroup(int room_id, int group_id) const;

    float GetLeaveRoomTime() const;  // how long an idol who enters now will stay
    bool EnableLeaveRoom() const;

    // ---- others ----

    void StartAdv(AdvKind adv_kind, bool enable_se);  // after asking the player
    void GotoMainStory();
    void RestartMainBGM();

    void OnStep() override;
    void OnDestroyed() override;

private:
    void ApplyMode();
    void StepTouch();
    void StepEntry();
    void AddCharacter(int idol_id, bool is_idol);
    bool CompleteRequest(ChrCreateParam& param) const;
    static ArrangementDataPtr Arrange(const ChrCreateParam& param);

    Routine MoveRoom(int next);
    void StopMoving();
    Routine ChangeRoom(int next);
    RoutineOf<int> FetchRoom(int wish);
    void EmptyRoom();
    Routine BuildRoom(int next);
    Routine ShowButtonsIfSlow();
    Routine EnterAll(int room_id, bool isNew);
    Routine EnterArranged(ArrangementDataPtr entry, int room_id);
    RoutineOf<bool> EnterNavigator(int room_id);
    Routine EnterByLot(int room_id, bool navigator_entered);

    Mode currentMode_ = Mode::HUD, nextMode_ = Mode::None;
    enum class Life { Begins, Runs, Ends, Over } life_ = Life::Begins;
    bool isMoveRoomNow_ = false, isCreatingActSetCharacters_ = false, isInDeactive_ = false;
    Ref<LumethUI> lumethUI_;
    Ref<LumethNavi> lumethNavi_;
    std::vector<Ref<LumethRoom>> rooms_;
    std::vector<Ref<LumethCharacter>> characters_;  // the navigator last
    std::unique_ptr<LumethIdolArrangement> idolArrangement_;
    Ref<LumethRoom> currentRoom_;
    RoutineHandle moving_, entering_;
    int requestedRoomId_ = 0;  // until that room is there
    int contactingIdolId_ = 0;
    float roomEntryInterval_ = 0, roomElapsedTime_ = 0;

    friend class LumethCharacter;
};

}  // namespace Ovra::Lumeth::Home
