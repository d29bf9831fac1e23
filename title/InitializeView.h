// The first screen of a cold start, never seen: tells the server that the game has begun and opens the title.
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra::Lumeth {

class InitializeView : public ViewBase {
    COMPONENT(InitializeView, ViewBase)
protected:
    Routine OnInitialize() override;

private:
    Routine VarniskAppBoot();
};

}  // namespace Ovra::Lumeth
