// Sells one special draw of ten: at a lower price at first, then as often as it is offered.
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
