// For a character in mode Test: records the clip that she plays as a CharacterMotion, 60 frames a second, and plays the motion in the
// file "motion.txt".
#pragma once
#include "chara/model/CharacterMotion.h"
#include "chara/model/Step.h"

namespace Ovra {

class Character;
class CharacterActorTest;

namespace CharaInternal {

class CharacterMotionPlayer {
public:
    enum class STEP { None = -1, Idle, BakeMotion, PlayBakedMotion, Num };

    explicit CharacterMotionPlayer(Character* chr) : chr_(chr) {}

    // These do nothing unless the character has a CharacterActorTest.
    void StartBake();
    void Play();  // in a loop, until StopPlay
    void StopPlay();
    bool IsBaking() const { return step_.get_current() == STEP::BakeMotion; }
    bool IsPlaying() const { return step_.get_current() == STEP::PlayBakedMotion; }

    // Called by the character, after its actor, FaceCtrl and TurnFace.
    void Execute(float delta_time);
    void LateExecute(float delta_time);

private:
    CharacterActorTest* Actor() const;
    void StopBake();
    void SetAnimatorsEnabled(bool is_enable);

    Ref<Character> chr_;
    Step<STEP> step_{STEP::None};
    CharacterMotion motion_;
    int playCount_ = 0;
};

}  // namespace CharaInternal
}  // namespace Ovra
