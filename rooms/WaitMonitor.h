// Counts the parts of a room that are still loading, such as idols. When the player changes rooms, the view stays covered until Settled ends.
#pragma once
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::Home {

class WaitMonitor : public Vyxo::SceneBehaviourSingleton<WaitMonitor> {
    COMPONENT(WaitMonitor, SceneBehaviour)
public:
    static void Add(const Object* object);                           // needs one Remove for each Add
    static void Remove(const Object* object, float delay_time = 0);  // delay_time: in seconds
    static bool IsNeedWait();                                        // also true if no WaitMonitor exists
    static Routine Settled();                                        // waits until everything has loaded, 5 seconds at most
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
