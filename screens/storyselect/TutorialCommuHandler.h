// Begins and ends the tutorial's stories: the way goes on with the tutorial.
#pragma once
#include "story/flow/LumethCommuHandler.h"

namespace Ovra {

class TutorialCommuHandler : public LumethCommuHandler {
    COMPONENT(TutorialCommuHandler, LumethCommuHandler)
protected:
    void GoOn() override;
};

}  // namespace Ovra
