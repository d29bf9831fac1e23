// Motions that need no text of their own, since they are made from poses: into a pose and back, staying in it, and nodding.
#pragma once
#include "tools/figures/poses/MotionBook.h"

namespace tools::figures {

std::vector<std::string> HoldingPoses(const MotionBook& book);  // those in which something is held, such as "hold_cup"

Motion Between(const PoseValues& from, const PoseValues& to, float seconds);
Motion Nod(const PoseValues& from);
Motion ShakeHead(const PoseValues& from);
Motion Staying(const MotionBook& book, const std::string& pose);  // the motion POSE_lop from the texts, or a calm one
// The motion NAME_act from the texts. If there is none, a motion that goes into the pose and, after a moment, back to rest.
Motion Visit(const MotionBook& book, const std::string& name);
Motion Into(const MotionBook& book, const std::string& action, const std::string& pose);  // an action that ends in a pose instead of at rest

}  // namespace tools::figures
