// Returns to TutorialCtrlView after each of the tutorial's stories.
#pragma once
#include "story/flow/LumethCommuHandler.h"

namespace Ovra {

class TutorialCommuHandler : public LumethCommuHandler {
    COMPONENT(TutorialCommuHandler, LumethCommuHandler)
protected:
    void GoOn() override;
};

}  // namespace Ovra
