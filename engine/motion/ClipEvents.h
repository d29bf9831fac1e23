// The events of clips that one step has passed: gathered while times move on, called in their order once the pose stands.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/motion/Clip.h"

class ClipEvents {
public:
    // Those in (from, to], in seconds since the start of a clip that may have looped, `late` seconds into the step.
    // A landing counts what lies exactly there too; beyond the end of a clip that doesn't loop, that is its end.
    void Gather(const Clip& clip, double from, double to, bool hasLanded, double late = 0);

    // Calls the handlers of those names on the object's components, and forgets all.
    void Call(SceneObject& object);

private:
    struct Due {
        double at;
        NameId handler;
        Ref<Object> argument;
    };
    std::vector<Due> due_, calling_;
};
