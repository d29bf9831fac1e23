// The clip events that are due in one step. They are gathered while the clips advance, and called in order of time once the pose is written.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/motion/Clip.h"

class ClipEvents {
public:
    // Adds the events after `from` and up to `to`. Both count the seconds that the clip has played, over all its passes. `hasLanded`:
    // after a jump to `from`, events at `from` count, too. `late`: seconds from the step's start until the clip was at `from`, for sorting.
    void Gather(const Clip& clip, double from, double to, bool hasLanded, double late = 0);

    // Calls the handlers of the gathered events on the object's components, then empties the list. Null: the object is gone.
    void Call(SceneObject* object);

private:
    struct Due {
        double at;
        NameId handler;
        Ref<Object> argument;
    };
    std::vector<Due> due_, calling_;
};
