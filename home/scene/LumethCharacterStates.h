// What an idol of the home does from her entry to her leaving, with a class for each state.
#pragma once
#include "chara/acts/LumethActPointData.h"
#include "home/scene/LumethCharacter.h"

namespace Ovra::Lumeth::Home {

void AddLumethCharacterStates(LumethCharacter& character, StateMachine<LumethCharacter::StateID>& machine);

// Base of the states. It has access to the character's private members.
struct LumethCharacterState : StateBase {
    using StateID = LumethCharacter::StateID;
    using EventID = LumethCharacter::EventID;

    explicit LumethCharacterState(LumethCharacter& character) : chr(character) {}

    LumethCharacter& chr;

protected:
    void Go(StateID next) { chr.RequestChangeState(next); }
    bool Take(EventID event) { return chr.TakeEvent(event); }
    bool Has(EventID event) const { return chr.GetEvent(event); }
    void Set(EventID event) { chr.SetEvent(event); }

    // True also while another idol calls the player, talks with the player or reacts to a touch.
    bool SomebodyElseIsWalking() const;
    bool IsRoomShown() const;
    LumethActPointData* AttractPoint() const;
    void AnnounceEntry();  // plays the sound of the door, once for each visit

    const ArrangementData& Data() const { return *chr.arrangementData_; }
    const Ref<LumethRoom>& Room() const { return chr.attachedRoom_; }
    const std::string& PathName() const { return chr.targetPathName_; }
    LumethActPointData* CurrentPoint() const { return chr.currentActPoint_; }
    void SetCurrentPoint(LumethActPointData* point) { chr.currentActPoint_ = point; }
    const auto& Sequence() const { return chr.actLoopSequence_; }
    const auto& ReactionSequence() const { return chr.actLoopSequenceForReaction_; }
    void JoinPool();
    void BeginStay();
    void SetCostumeChange(RoutineHandle change) { chr.costumeChange_ = std::move(change); }  // it is stopped when she leaves the room
};

// A talk with the player, with the other idols hidden (Contact.cpp).
std::unique_ptr<StateBase> MakeContactState(LumethCharacter& character);

}  // namespace Ovra::Lumeth::Home
