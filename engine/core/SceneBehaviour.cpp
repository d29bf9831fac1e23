/*
 * Gives components access to their host object and passes changes of their enabled flag to World,
 * which decides whether they run.
 */
#include "engine/core/SceneBehaviour.h"

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"

const ClassInfo& SceneBehaviour::Info() {
    static const ClassInfo info = fields::Build("SceneBehaviour", nullptr, sizeof(SceneBehaviour), {});
    return info;
}
static const fields::Registration registered(&SceneBehaviour::Info);

SceneBehaviour::~SceneBehaviour() = default;

SceneObject* SceneBehaviour::Host() const {
    // A component without a host raises an error here, and so in Place too.
    if (!host_) RaiseNone(typeid(SceneObject).name());
    return host_;
}

Placement& SceneBehaviour::Place() const { return Host()->place; }

void SceneBehaviour::SetEnabled(bool enabled) {
    if (isEnabled_ == enabled) return;
    isEnabled_ = enabled;
    if (host_) World::Get().UpdateRunning(*this);
}

bool SceneBehaviour::IsDoomed() const { return isDoomed_ || !host_ || host_->IsDoomed(); }

// The component's own enabled flag doesn't count: a disabled one can still run routines while its
// object is active.
bool SceneBehaviour::CanRunRoutines() const { return host_ && host_->IsActiveInTree(); }

void fields::RunHandlerRoutine(Object& self, Routine routine) {
    // Only components have frames to wait in. For other objects the routine runs to its end within
    // this call.
    if (auto* component = dynamic_cast<SceneBehaviour*>(&self)) component->StartRoutine(std::move(routine));
    else routine.RunToEnd();
}
