// Walks a home character along a path: sets out, goes on, and stops at its end. Small turns are made on the way; larger ones
// are the actor's, before and after.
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
        is_walking_turn_start = start;
        is_walking_turn_goal = goal;
    }
    void Execute(float delta_time);
    bool IsFinished() const { return step.get_current() == STEP::Done; }

    // Whether a turn is small enough to be made on the way.
    static bool IsWalkingTurnStart(const Character& chr, const LumethPath& path);
    static bool IsWalkingTurnGoal(const LumethPath& path);
    static PointType GetPathStartPointType(const LumethPath& path);
    static PointType GetPathEndPointType(const LumethPath& path);
    static float GetPathAngleByDistance(const LumethPath& path, float distance);  // degrees about the up axis

private:
    void Leave(float delta_time);
    void Enter(STEP next);
    void Walk(STEP now, float delta_time);
    void Place(Vector3 position, float angle);
    void PlaceBody(Vector3 position, float angle);
    void ShortenOffset(float delta_time);
    bool IsLooping() const;
    float LoopGoal() const;

    CharacterActorLumeth* actor = nullptr;
    const MoveAnimSet* set = nullptr;
    std::string state_name_start, state_name_loop, state_name_end;
    Ref<Clip> anim_clip_loop;

    Ref<LumethPath> path;
    Step<STEP> step{STEP::None};
    float start_angle = 0, cur_dist = 0;
    bool from_stand = true, to_stand = true;
    bool is_walking_turn_start = false, is_walking_turn_goal = false;
    Vector3 position_offset;  // she sets out beside the path, and joins it
    float end_anim_start_time = 0, end_start_dist = 0;
};

}  // namespace CharaInternal
}  // namespace Ovra
