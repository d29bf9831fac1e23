// Sells special draws of ten cards for paid jewels. The number of draws is limited, and the first ones cost less.
#pragma once
#include "screens/gasha/GashaSalesView.h"

namespace Ovra::Lumeth {

class WrapupGashaView : public GashaSalesView {
    COMPONENT(WrapupGashaView, GashaSalesView)
public:
    void OnClickButtonGasha10Time(Category category);

protected:
    Routine OnInitialize() override;

private:
    Routine InitializeGashaPanel(const Connection::GashaStatus& status);
};

}  // namespace Ovra::Lumeth
