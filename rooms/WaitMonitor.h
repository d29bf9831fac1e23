// Counts what is still loading in the home. When the player moves to another room, the view stays covered until all is done.
#pragma once
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::Home {

class WaitMonitor : public Vyxo::SceneBehaviourSingleton<WaitMonitor> {
    COMPONENT(WaitMonitor, SceneBehaviour)
public:
    static void Add(const Object* object);  // needs one Remove for each Add
    static void Remove(const Object* object, float delay_time = 0);  // seconds
    static bool IsNeedWait();  // also without a monitor
    static Routine Settled();  // waits until nothing is left, 5 seconds at most
    // Add now, Remove at the end of the scope.
    struct Hold {
        explicit Hold(const Object* who) : who(who) { Add(who); }
        Hold(const Hold&) = delete;
        ~Hold() { Remove(who); }
        const Object* who;
    };
    static void Clear();

    void OnDestroyed() override { waitObjList_.clear(); }

private:
    Routine RemoveLater(Ref<const Object> object, float delay_time);

    std::vector<Ref<const Object>> waitObjList_;
};

}  // namespace Ovra::Lumeth::Home
