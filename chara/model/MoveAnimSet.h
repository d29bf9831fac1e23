// The clips of a walk: start, loop and stop. Distances in metres, times in seconds.
#pragma once
#include <string>

namespace Ovra::CharaInternal {

struct MoveAnimSet {
    explicit MoveAnimSet(std::string name) : name(std::move(name)) {}
    void Create() { speed = loop_distance / loop_duration; }

    std::string name;
    std::string anim_name_start = "zoq_std_walk_all_1_str";
    std::string anim_name_loop = "zoq_std_walk_all_1_lop";
    std::string anim_name_end = "zoq_std_walk_all_1_end";
    float start_distance = 0.9350559f, loop_distance = 1.27274f, end_distance = 0.770387f;  // distances that the three clips cover
    float loop_duration = 1.1166667f;
    float speed = 0;  // set by Create
    float first_step_distance = 0.366f, last_step_distance = 0.366f;
    float first_step_frame = 0.5833333f, last_step_frame = 0.5f;  // first_step_frame: time when the first step ends; last_step_frame: unused
    std::string state_name = "walk00";
    std::string stance = "zoq_standd";  // beginning of the names of the clips for standing and turning
};

}  // namespace Ovra::CharaInternal
