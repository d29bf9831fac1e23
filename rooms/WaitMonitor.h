// What in the home is still loading or settling. While there is anything, a moved room stays behind its mask.
#pragma once
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::Home {

class WaitMonitor : public Vyxo::SceneBehaviourSingleton<WaitMonitor> {
    COMPONENT(WaitMonitor, SceneBehaviour)
public:
    static void Add(const Object* object);  // each time needs its own removal
    static void Remove(const Object* object, float delay_time = 0);  // seconds
    static bool IsNeedWait();  // also without a monitor
    static Routine Settled();  // until there is nothing, or it has taken too long to wait for
    // Until the end of a routine, however it comes.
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
