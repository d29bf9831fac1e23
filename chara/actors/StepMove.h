// Lets an idol of the home walk along a path. She turns while she takes the first and the last step. If a turn is larger than 90 degrees,
// CharacterActorLumeth plays it before or after the walk instead.
#pragma once
#include <string>

#include "chara/actors/ActorTypes.h"
#include "chara/acts/LumethActPointData.h"
#include "chara/acts/LumethPath.h"
#include "chara/model/MoveAnimSet.h"
#include "chara/model/Step.h"
#include "engine/motion/Clip.h"

namespace Ovra {

class Character;
class CharacterActorLumeth;

namespace CharaInternal {

class StepMove {
public:
    enum class STEP { None = -1, StartTurn, MoveStart, MoveLoop, MoveEnd, GoalTurn, Done, Num };
    using LumethPath = Lumeth::LumethPath;
    using PointType = Lumeth::LumethActPointData::PointType;

    void Create(CharacterActorLumeth& actor, const MoveAnimSet& move_anim_set);
    void StartMove(LumethPath& path, const CharacterMoveOptions& options);
    void SetWalkingTurns(bool start, bool goal) {
        isWalkingTurnStart_ = start;
        isWalkingTurnGoal_ = goal;
    }
    void Execute(float delta_time);
    bool IsFinished() const { return step_.get_current() == STEP::Done; }

    // Whether she turns while walking: only if the turn is at most 90 degrees and not at a door.
    static bool IsWalkingTurnStart(const Character& chr, const LumethPath& path);
    static bool IsWalkingTurnGoal(const LumethPath& path);
    static PointType GetPathStartPointType(const LumethPath& path);
    static PointType GetPathEndPointType(const LumethPath& path);
    static float GetPathAngleByDistance(const LumethPath& path, float distance);  // angle about the up axis, in degrees

private:
    void CheckEnd(float delta_time);
    void Enter(STEP next);
    void Walk(STEP now, float delta_time);
    void Place(Vector3 position, float angle);
    void PlaceBody(Vector3 position, float angle);
    void ShortenOffset(float delta_time);
    bool IsLooping() const;
    float LoopGoal() const;

    CharacterActorLumeth* actor_ = nullptr;
    const MoveAnimSet* set_ = nullptr;
    std::string stateNameStart_, stateNameLoop_, stateNameEnd_;
    Ref<Clip> animClipLoop_;

    Ref<LumethPath> path_;
    Step<STEP> step_{STEP::None};
    float startAngle_ = 0, curDist_ = 0;
    bool fromStand_ = true, toStand_ = true;
    bool isWalkingTurnStart_ = false, isWalkingTurnGoal_ = false;
    Vector3 positionOffset_;  // from the path's start to where she stood, LongestOffset at most; shrinks to 0 while she walks
    float endAnimStartTime_ = 0, endStartDist_ = 0;
};

}  // namespace CharaInternal
}  // namespace Ovra
