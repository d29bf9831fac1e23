// The player's home: the screen over the 3D home, which it brings up and leaves behind when another screen opens.
#pragma once
#include "frame/views/ViewBase.h"

namespace Ovra::Lumeth {

class HomeView : public ViewBase {
    COMPONENT(HomeView, ViewBase)
public:
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnTerminate() override;
};

}  // namespace Ovra::Lumeth
