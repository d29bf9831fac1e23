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
        Contact,  // the player talks with one idol
        None,
    };

    struct ChrCreateParam {
        int idolId = 0;  // 0: a random one
        int roomId = 0;
        bool isFix = false, isNavi = false;
        std::string actPoint, actId, costume;  // no actId: a random act, with its place and costume; no costume: a random one
        int costumeNumber = 0;
        TextPriority textPriority = TextPriority::Normal;
    };

    bool enableAutoEntry = true;         // random idols enter while the player is in the room
    bool enableInitialLot = true;        // an empty room starts with one or more random idols
    bool useCharacterScheduler = false;  // idols come in turn (LumethCharacterScheduler), and their models are kept until the room changes
    bool enableLeaveRoomControl = true;  // after a while idols neither come nor leave
    int disableRaycastCounter = 0;       // the number of frames for which idols still get no touches

    // ---- life ----

    Routine Init(int room_id);
    Routine Resume(int room_id);  // after another screen was open
    Routine Exit(bool force);     // force: without waiting for the end of Init
    bool IsInitialized() const { return life_ == Life::Runs; }
    bool IsExitingNow() const { return life_ == Life::Ends; }
    bool IsInDeactive() const { return isInDeactive_; }  // another screen is open
    void SetShown(bool value);                           // hiding stops the loading of a room; Resume starts it again

    // ---- modes ----

    void ChangeModeRequest(Mode new_mode);  // ignored while the room changes or a talk is about to begin
    Mode GetCurrentMode() const { return currentMode_; }
    bool IsPopupOpen() const;
    bool IsTextCovered() const;  // by a popup, or by an open group of the footer's buttons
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
    bool SameoneIsTalking(int room_id) const;                // somebody reacts to a touch
    bool IsAnotherSpeaking(int room_id, int idol_id) const;  // somebody else speaks, or will answer a touch
    bool SameoneIsAttracting(int room_id) const;
    const ArrangementData* FindEvent(int room_id) const;  // the data of the first idol there who has something to tell, or null
    bool IsStoryWaiting(int room_id) const;               // an idol there has a chapter of a story to tell
    void StopAllCharacterVoice();                         // who still waits to speak does so afterwards
    void StopAllCharacterSE();
    void RequestLeaveRoomAllCharacters();
    Routine CreateCharacter(ChrCreateParam param);
    Routine CreateSetCharacters(std::vector<ChrCreateParam> list);
    bool IsCreatingActSetCharacters() const { return isCreatingActSetCharacters_; }
    void OnResumeSub();     // restarts the sounds with PlayChance::Room in the idols' acts
    void SetOthersAside();  // hides all but the idol who talks, until she has finished

    LumethIdolArrangement* IdolArrangement() const { return idolArrangement_.get(); }  // null before the first room and after Exit
    LumethNavi* Navi() const { return lumethNavi_; }
    bool IsActPointReserved(int room_id, std::string_view actpoint) const;
    int NumberOfReservedSameActPointGroup(int room_id, std::string_view actpoint) const;
    int NumberOfReservedActPointGroup(int room_id, int group_id) const;

    float GetLeaveRoomTime() const;  // seconds after which an idol who enters now may leave
    bool EnableLeaveRoom() const;

    // ---- others ----

    void StartAdv(AdvKind adv_kind, bool enable_se);  // first asks whether to play the story with voices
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
    static std::vector<ArrangementDataPtr> ChooseEntries(int room_id, bool include_act_set);

    Mode currentMode_ = Mode::HUD, nextMode_ = Mode::None;
    enum class Life { Begins, Runs, Ends, Over } life_ = Life::Begins;
    bool isMoveRoomNow_ = false, isCreatingActSetCharacters_ = false, isInDeactive_ = false;
    Ref<LumethUI> lumethUI_;
    Ref<LumethNavi> lumethNavi_;
    std::vector<Ref<LumethRoom>> rooms_;
    std::vector<Ref<LumethCharacter>> characters_;  // the idols, then the navigator
    std::unique_ptr<LumethIdolArrangement> idolArrangement_;
    Ref<LumethRoom> currentRoom_;
    RoutineHandle moving_, entering_;
    int requestedRoomId_ = 0;  // the room that is to be opened; 0: none
    int contactingIdolId_ = 0;
    float roomEntryInterval_ = 0, roomElapsedTime_ = 0;

    friend class LumethCharacter;
};

}  // namespace Ovra::Lumeth::Home
