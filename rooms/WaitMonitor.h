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
    static void Clear();

    void OnDestroyed() override { waitObjList.clear(); }

private:
    Routine RemoveLater(Ref<const Object> object, float delay_time);

    std::vector<Ref<const Object>> waitObjList;
};

}  // namespace Ovra::Lumeth::Home
