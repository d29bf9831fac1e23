// Base of the home's buttons that have a mark for news. The mark is updated when LumethUI is initialized.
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
