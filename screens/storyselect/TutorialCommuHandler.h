// Handler of the tutorial's stories: returns to the tutorial.
#pragma once
#include "story/flow/LumethCommuHandler.h"

namespace Ovra {

class TutorialCommuHandler : public LumethCommuHandler {
    COMPONENT(TutorialCommuHandler, LumethCommuHandler)
protected:
    void GoOn() override;
};

}  // namespace Ovra
