// For developers: plays single parts of the tutorial, in its own scene.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Lumeth::Tutorial {

class TutorialView : public SceneBehaviour {
    COMPONENT(TutorialView, SceneBehaviour)
public:
    // Values of iVal: 0, 2, 10, 11, 12: a story; 20: the popup that asks for the name; 21: a CutInPopup
    void OnTestPlay(int iVal);

    void OnStart() override;

private:
    Routine Prepare();
};

}  // namespace Ovra::Lumeth::Tutorial
