// Asks whether one costume is to take another's place.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

namespace Ovra {

class SwapCostumeContent : public ViewPopupContentBase {
    COMPONENT(SwapCostumeContent, ViewPopupContentBase)
public:
    // ---- set right after it was opened ----
    std::string MessageTextKey;
    Connection::CostumeStatus FromCostumeStatus, ToCostumeStatus;

    void Initialize() override;
};

}  // namespace Ovra
