// Base of the home's buttons: each has a mark for news, which shows once the screen is ready.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth::Home {

class LumethButtonBase : public SceneBehaviour {
    COMPONENT(LumethButtonBase, SceneBehaviour)
public:
    void SetNewBadge(bool value);

    void OnStart() override { StartRoutine(Start()); }

protected:
    LumethButtonBase() = default;
    virtual Routine Start();
    virtual bool HasNews() const { return false; }
    void ShowNews() { SetNewBadge(HasNews()); }

    Ref<SceneObject> newBadge_;
};

}  // namespace Ovra::Lumeth::Home
